import type { ModuleKey } from '@contract/navigation';
import { FRESH_SIGNIN_KEY, FRESH_SIGNIN_RESET_KEYS } from '@/store/account/freshSignIn';
import { ownedBySignedIn } from '@/store/account/owner';
import { kvStore } from '@/store/kvStore';
import { isMainWindow } from '@/store/platform';
import { tryTo } from '@/utils/errorReports';
import { logHomeNav, printPreviousHomeNavLog } from '@/utils/navigationLog';
import { crashGuard } from '../crashGuard';
import { canOpenModule, moduleRegistry } from '../moduleRegistry';
import { mapLegacyModule } from '../workspace/routing/request';
import { savedModuleInFront } from '../workspace/saved/savedWorkspace';

/** The screen in front when the shell starts; null for the home dashboard. */
export function launchModule(): ModuleKey | null {
  printPreviousHomeNavLog();
  try {
    resetAfterSignIn();
    const saved = savedModuleInFront();
    if (!saved) return startAtHome('no saved workspace');
    const key = mapLegacyModule(saved).moduleKey;
    if (canOpenModule(key) && !moduleRegistry[key].neverReopen) return key;
    return startAtHome(`not reopened saved=${saved} key=${key}`);
  } catch (error) {
    return startAtHome(`launch-state error ${(error as Error).message}`);
  }
}

/** The dock's layout stays: it is put away and brought back with the rest of an account's data. */
function resetAfterSignIn(): void {
  const isFresh = tryTo('read the mark of the sign-in', () =>
    localStorage.getItem(FRESH_SIGNIN_KEY),
  );
  if (!isFresh || !isMainWindow() || crashGuard().crashed) return;
  kvStore.setItems(FRESH_SIGNIN_RESET_KEYS.map((key) => [key, null]));
  // Until the account's own data is here, the next start resets again.
  if (ownedBySignedIn()) localStorage.removeItem(FRESH_SIGNIN_KEY);
}

function startAtHome(why: string): null {
  logHomeNav('launch', 'app', why);
  return null;
}
