import { logHomeNav, printPreviousHomeNavLog } from '../../utils/navigationLog';
import { canOpenModule, type ModuleKey, NEVER_REOPEN } from '../moduleRegistry';
import { mapLegacyModule } from '../workspace/routing/request';
import { savedModuleInFront } from '../workspace/saved/savedWorkspace';

/** The screen in front when the shell starts; null for the home dashboard. */
export function launchModule(): ModuleKey | null {
  printPreviousHomeNavLog();
  try {
    const saved = savedModuleInFront();
    if (!saved) return startAtHome('no saved workspace');
    const key = mapLegacyModule(saved).moduleKey;
    if (canOpenModule(key) && !NEVER_REOPEN.includes(key)) return key;
    return startAtHome(`not reopened saved=${saved} key=${key}`);
  } catch (error) {
    return startAtHome(`launch-state error ${(error as Error).message}`);
  }
}

function startAtHome(why: string): null {
  logHomeNav('launch', 'app', why);
  return null;
}
