import { logHomeNav, printPreviousHomeNavLog } from '../../utils/navigationLog';
import type { ModuleKey } from '../moduleRegistry';

/** The screen in front when the shell starts; null for the home dashboard. */
export function launchModule(): ModuleKey | null {
  printPreviousHomeNavLog();
  logHomeNav('launch', 'app', 'no saved workspace');
  return null;
}
