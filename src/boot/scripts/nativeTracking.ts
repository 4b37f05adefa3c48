/*
 * Starts native tracking in the mobile app, once channel and tenant are set.
 */
import { startNativeTracking } from '../tracking'

if (window.CHANNEL_ALIAS === 'mobileApp' && window.TENANT_ID) startNativeTracking(window.TENANT_ID)
