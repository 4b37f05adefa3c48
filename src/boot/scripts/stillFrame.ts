import { askForFrontFiles } from '../frontFiles'
import { setFrontStage } from '../frontStage'

const frame = document.getElementById('stillFrame')
const { pathname, search } = window.location
const isPhone = window.CHANNEL_ALIAS === 'mobileBrowser'
// Customers who return from a login or a payment are led to another page, so the front page isn't shown.
const isArriving = !/[?&](code|id_token|status|secretShopId)=/.test(search)
if (frame && isPhone && isArriving && pathname === '/') setFrontStage(frame, window.TENANT_ID!)
const askForFiles = () =>
  askForFrontFiles(window.TENANT_MAPPING_DATA!, window.TENANT_ID!, window.CHANNEL_ALIAS)
// On a slow connection, the other files must not delay the picture.
const picture = frame?.querySelector('.picture')
if (picture) for (const end of ['load', 'error']) picture.addEventListener(end, askForFiles, { once: true })
else askForFiles()
