import { findBrowser } from '@host/desktop/findBrowser';

/** Once, ahead of all runs: otherwise each of their hosts would set out to install it. */
export default function installBrowser(): void {
  findBrowser();
}
