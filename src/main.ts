import '@/shell/failedStart'
import '@/shell/pageMessages'
import { loadHttpClient } from '@/services/http'
import { nativeShell } from '@/services/native'
import { fetchStartupDataEarly, opensFrontPage } from '@/store/startupData'
import { loadTenantModules } from '@/store/tenants'

// First, because all other styles build on the component kit's. A failure is reported where these files are imported again.
void import('@/ui/brandUi').catch(() => undefined)
// This file is small, so the first requests are sent while the application itself is still being loaded. Not in native shells
// and the back office's frame, where the tenant is only known later.
if (!nativeShell.isNative() && !window.name) fetchStartupDataEarly()
// The front page needs no HTTP client at first, because its requests carry no login. All other pages do.
if (!opensFrontPage()) void loadHttpClient().catch(() => undefined)
loadTenantModules().catch(() => undefined)

const { startApplication } = await import('@/shell/start')
startApplication()
