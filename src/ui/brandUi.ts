import appconfig from '@/config/appconfig'
import { themeFor } from '@/config/themes'
import { createUi } from './vuetify'

/** Vuetify with the brand's theme. */
export const brandUi = createUi(themeFor(appconfig.tenantId))
// Calculate the styles now, while other files are still loading.
void brandUi.theme.styles.value
