import { kvStore } from '@/store/kvStore';
import { ignoreErrors } from '@/utils/ignoreErrors';

const SWITCH_KEY = 'qm_dev_dock';

const sources = [
  () => new URLSearchParams(location.search).get('qm_dock'),
  () => kvStore.getItem(SWITCH_KEY),
  () => localStorage.getItem(SWITCH_KEY),
  () => globalThis.quillmeridianHost?.settings.devDock,
];

/** The dock is on unless the first source that says "1" or "0" says "0". */
export function dockModeEnabled(): boolean {
  const answers = sources.map((source) => ignoreErrors(source));
  return answers.find((answer) => answer === '1' || answer === '0') !== '0';
}
