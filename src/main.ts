import '@/shell/failedStart'
import { nativeShell } from '@/services/native'
import { fetchStartupDataEarly } from '@/store/startupData'

// This file and what it needs is small: the server is asked while the application itself is still on its way.
// Native shells and the back office's frame say later for whom they start.
if (!nativeShell.isNative() && !window.name) fetchStartupDataEarly()

const { startApplication } = await import('@/shell/start')
startApplication()
