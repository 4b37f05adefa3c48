import '@/shell/failedStart'
import '@/shell/pageMessages'
import { loadHttpClient } from '@/services/http'
import { nativeShell } from '@/services/native'
import { fetchStartupDataEarly, opensFrontPage } from '@/store/startupData'
import { loadTenantModules } from '@/store/tenants'

// First, as all other styles build on the kit's. Whoever needs these files asks again, and reports.
void import('@/ui/brandUi').catch(() => undefined)
// This file and what it needs is small: the server is asked while the application itself is still on its way.
// Native shells and the back office's frame say later for whom they start.
if (!nativeShell.isNative() && !window.name) fetchStartupDataEarly()
// Only the front page can be used before anything is asked that tells of the customer.
if (!opensFrontPage()) void loadHttpClient().catch(() => undefined)
loadTenantModules().catch(() => undefined)

const { startApplication } = await import('@/shell/start')
startApplication()
