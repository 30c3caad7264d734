/** What to say where another service would bring the user's work to their other devices. */
export const KEPT_HERE =
  'Kept on this computer alone. No other device has a copy of your work, so save a backup elsewhere.';

/** By default the account lives on this machine, and nothing leaves it. A congregation's does not. */
export function isAccountLocal(): boolean {
  return globalThis.quillmeridianHost?.settings.accountService === '';
}
