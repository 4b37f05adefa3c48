import '@/shell/unhandledErrors'
import { startApplication } from '@/shell/start'

startApplication()
