import { setFrontStage } from '../frontStage'

const frame = document.getElementById('stillFrame')
const { pathname, search } = window.location
const isPhone = window.CHANNEL_ALIAS === 'mobileBrowser'
// Who comes back from a login or a payment is on the way to another page.
const isArriving = !/[?&](code|id_token|status|secretShopId)=/.test(search)
if (frame && isPhone && isArriving && pathname === '/') setFrontStage(frame, window.TENANT_ID!)
