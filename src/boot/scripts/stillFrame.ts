import { askForFrontFiles } from '../frontFiles'
import { setFrontStage } from '../frontStage'

const frame = document.getElementById('stillFrame')
const { pathname, search } = window.location
const isPhone = window.CHANNEL_ALIAS === 'mobileBrowser'
// Who comes back from a login or a payment is on the way to another page.
const isArriving = !/[?&](code|id_token|status|secretShopId)=/.test(search)
if (frame && isPhone && isArriving && pathname === '/') setFrontStage(frame, window.TENANT_ID!)
const askForFiles = () =>
  askForFrontFiles(window.TENANT_MAPPING_DATA!, window.TENANT_ID!, window.CHANNEL_ALIAS)
// Customers see the picture first: nothing else is to take its place on a weak line.
const picture = frame?.querySelector('.picture')
if (picture) for (const end of ['load', 'error']) picture.addEventListener(end, askForFiles, { once: true })
else askForFiles()
