import { logHomeNav } from '../../utils/navigationLog';

const RELOADED_AT_KEY = 'qm_account_switch_reload_at';
const SYNC_AFTER_KEY = 'qm_sync_after_account_switch';

/** A page whose data keeps switching must not reload in a loop. */
const QUIET_MS = 30_000;

/** Tells whether the page reloads. */
export function reloadAfterAccountSwitch(): boolean {
  const passed = Date.now() - Number(sessionStorage.getItem(RELOADED_AT_KEY));
  if (passed >= 0 && passed < QUIET_MS) {
    console.warn(
      '[account] local data switched again within 30 s of the last reload; not reloading again',
    );
    return false;
  }
  sessionStorage.setItem(RELOADED_AT_KEY, String(Date.now()));
  sessionStorage.setItem(SYNC_AFTER_KEY, '1');
  logHomeNav('reload:account-switch', 'app', 'local data switched to another account');
  location.reload();
  return true;
}

/** True once, in the page that such a reload has brought. */
export function takeSyncAfterSwitch(): boolean {
  const isDue = sessionStorage.getItem(SYNC_AFTER_KEY) === '1';
  sessionStorage.removeItem(SYNC_AFTER_KEY);
  return isDue;
}
