/**
 * Gives the virtual module its type: a record of functions, each promising one text tree.
 */
declare module 'virtual:message-catalogs' {
  const catalogs: Record<string, () => Promise<{ default: import('./translator').TextTree }>>
  export default catalogs
}
