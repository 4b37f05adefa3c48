import { savesData } from '@/router/nextScreens'
import { askAhead } from '@/services/http'
import { pickupDateTimeRulesService } from '@/services/repositories/rules'
import { shopRepository } from '@/services/repositories/shopRepository'
import { loadOrderDomain } from '@/store/orderDomain'
import { store } from '@/store/storeInstance'
import { isOn } from '@/store/toggles'

/** The questions of the list of shops. */
function askForShops(): void {
  const knowsTimes = isOn('useNewShopsData')
  void shopRepository.findAllByChannel(undefined, undefined, knowsTimes)
  if (!knowsTimes) void pickupDateTimeRulesService.findAll()
}

/** What the tap on the way to the shops would have to wait for. The screens behind it ask again, should this fail. */
export async function prepareShops(): Promise<void> {
  await loadOrderDomain()
  if (!savesData()) askAhead(askForShops)
  // Reading it builds it.
  setTimeout(() => store().getters.productCatalog)
}
