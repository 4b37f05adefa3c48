export { reloadWhenReachable } from '@/boot/reload'
