/** One short, light knock; false where the device has none. */
export const vibrate = () => navigator.vibrate?.(15) ?? false
