export { appUserRepository } from './appUserRepository'
export { capacityRulesRepository } from './capacityRulesRepository'
export { deliveryProviderService } from './deliveryProviderService'
export { featureToggleService } from './featureToggleService'
export { fileStaticRepository } from './fileStaticRepository'
export { groupOrderRepository } from './groupOrderRepository'
export { landingPageDataService } from './landingPageDataService'
export { newsletterService } from './newsletterService'
export { orderCorrespondenceRepository } from './orderCorrespondenceRepository'
export { orderRepository } from './orderRepository'
export {
  foreignOrderNumberService,
  funFactService,
  loyaltyEstimateService,
  monitoringAlarmService,
} from './orderTracking'
export { paymentsService } from './paymentsService'
export { personRepository } from './personRepository'
export { pickupAvailabilityRepository } from './pickupAvailabilityRepository'
export { productCatalogService } from './productCatalogService'
export { productTagsService } from './productTagsService'
export { recaptchaService } from './recaptchaService'
export { recommendationEngineService } from './recommendationEngineService'
export { pickupDateTimeRulesService, priceRulesService, targetGroupService } from './rules'
export { serverDataService } from './serverDataService'
export { shopRepository } from './shopRepository'
export { termsAndConditionsRepository } from './termsAndConditionsRepository'
export { upsellRulesRepository } from './upsellRulesRepository'
export { voucherRepository } from './voucherRepository'
