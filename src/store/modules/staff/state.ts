import type { Category, ProductSelection } from '@/domains2/orders/types'
import type { RawProductCatalog, StoredOrder } from '@/services/contracts'
import type { AzureIdentity, GoogleIdentity } from '@/services/staff/adminAuth'
import type { AdminHomePageLink } from '@/services/staff/adminHomeLinks'
import type { TenantSpecificData } from '@/store/modules/cart/state'

/** The staff member's shop. */
export interface AdminDetails {
  shopId?: string
  shopName?: string
}

/** An order that staff make for a customer. */
export interface StaffOrderForm {
  productSelections: ProductSelection[]
  shopData: { id?: string }
  pickupData: { pickupDate: string | null; pickupTime: string | null }
  customerDetails: { name: string; email: string; telephone: string }
  mustBeHeated: boolean
  specialNotes: string
  userConsent: boolean
  vouchersRedeemed: string[]
  tenantSpecificData: TenantSpecificData
  isPrepaid?: boolean
}

export interface BulkOrderEntry {
  /** How many of these orders to create, as typed. */
  amount: number | string
  orderData: StaffOrderForm
}

export interface StaffOrder extends Partial<StoredOrder> {
  extId: string
  /** A pending order that is late. */
  pendingOverdue?: boolean
  /** Authorises the shop's answer. */
  changeStatusToken?: string
}

/** A line of the staff's menus. */
export interface NavMenuItem {
  title: string
  /** Always below "/admin/". */
  url: string
  /** If it is missing, the entry is shown for all tenants. */
  showOnTenant?: readonly number[]
  /** The back office lists it in both menus. */
  bothMenuAppearance?: boolean
  pagePermission?: string
  icon?: string
  isHomeItem?: boolean
}

export const emptyOrderForm = (): StaffOrderForm => ({
  productSelections: [],
  shopData: {},
  pickupData: { pickupDate: null, pickupTime: null },
  customerDetails: { name: '', email: '', telephone: '' },
  mustBeHeated: false,
  specialNotes: '',
  userConsent: false,
  vouchersRedeemed: [],
  tenantSpecificData: {},
})

export const initialAdminState = () => ({
  persistedData: {
    jwtToken: null as string | null,
    jwtToken2: null as string | null,
    azureADLoginState: '',
    googleAuthLoginState: undefined as string | undefined,
    googleAuthState: { externalGoogleEmail: '', externalGoogleId: '' } as GoogleIdentity,
    adAuthState: { externalAzureId: '', userData: {}, roles: [] } as AzureIdentity,
    dateFilter: 'week',
    orderForm: emptyOrderForm(),
    orderFormBulk: [] as BulkOrderEntry[],
    products: { selectedProductId: null as string | null },
    catalogs: {
      selectedCatalogId: null as string | number | null,
      /** An edited page, kept for its preview. */
      tempCatalog: null as object | null,
      isCatalogPagesMainLoading: false,
    },
  },
  /** The page in the page editor. */
  selectedCatalog: null as Category | null,
  redirectUrl: null as string | null,
  adminDetails: null as AdminDetails | null,
  loadedOrders: [] as StaffOrder[],
  pendingOrders: [] as StaffOrder[],
  selectDepartmentId: null as number | null,
  catalogEditingState: false,
  productEditingState: false,
  productMassEditingState: false,
  indexOfEditingOrderFromBulk: 0,
  isNavBarOpen: false,
  navMenuItems: [] as NavMenuItem[],
  productCatalogByVersions: {} as Record<number, RawProductCatalog>,
  /** 0 for none. */
  selectedVersion: 0,
  isAdminTopMenuShown: true,
  adminHomePageLinks: [] as AdminHomePageLink[],
  productSnackBar: { message: '', isShown: false },
  isInitQelApp: true,
})

export type AdminState = ReturnType<typeof initialAdminState>
