const RIGHTS =
  'allow-scripts allow-forms allow-modals allow-popups allow-popups-to-escape-sandbox allow-downloads allow-pointer-lock'

/**
 * The `sandbox` of a framed web address. A page keeps its own cookies and storage, unless it comes from this app's
 * address: there they are the app's, tokens included.
 */
export const frameSandbox = (address: string) =>
  new URL(address).origin === location.origin ? RIGHTS : `${RIGHTS} allow-same-origin`
