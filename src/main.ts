import '@/shell/failedStart'
import { startApplication } from '@/shell/start'

startApplication()
