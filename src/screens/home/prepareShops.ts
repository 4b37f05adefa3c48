import { savesData } from '@/router/nextScreens'
import { prefetch } from '@/services/http'
import { pickupDateTimeRulesService } from '@/services/repositories/rules'
import { shopRepository } from '@/services/repositories/shopRepository'
import { loadOrderDomain } from '@/store/orderDomain'
import { store } from '@/store/storeInstance'
import { isOn } from '@/store/toggles'

/** Sends the requests that the list of shops needs. */
function askForShops(): void {
  const knowsTimes = isOn('useNewShopsData')
  void shopRepository.findAllByChannel(undefined, undefined, knowsTimes)
  if (!knowsTimes) void pickupDateTimeRulesService.findAll()
}

/** Loads everything that the next screens need, so that the order button works at once. They retry after a failure. */
export async function prepareShops(): Promise<void> {
  await loadOrderDomain()
  if (!savesData()) prefetch(askForShops)
  // Reading the getter builds the catalog.
  setTimeout(() => store().getters.productCatalog)
}
