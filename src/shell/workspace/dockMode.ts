import { kvStore } from '@/store/kvStore';
import { tryTo } from '@/utils/errorReports';

const SWITCH_KEY = 'qm_dev_dock';

const sources = [
  () => new URLSearchParams(location.search).get('qm_dock'),
  () => kvStore.getItem(SWITCH_KEY),
  () => localStorage.getItem(SWITCH_KEY),
  () => globalThis.quillmeridianHost?.settings.devDock,
];

/** The dock is on unless the first source that says "1" or "0" says "0". */
export function dockModeEnabled(): boolean {
  const values = sources.map((source) => tryTo("read the dock's setting", source));
  return values.find((value) => value === '1' || value === '0') !== '0';
}
