import appconfig from '@/config/appconfig'
import { themeFor } from '@/config/themes'
import { createUi } from './vuetify'

/** The component kit in the colours of this visit's brand. */
export const brandUi = createUi(themeFor(appconfig.tenantId))
// Worked out once, here: the application may still be on its way.
void brandUi.theme.styles.value
