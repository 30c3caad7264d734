import { isVersionId } from '@core/bible/versions';
import { kvStore } from '@/store/kvStore';
import { getPreferredVersion } from '../preferences';

const KEY = 'qm_popup_translation';

/** The version last chosen in the pop-up; until there is one, the preferred version. */
export function popupVersion(): string {
  const chosen = kvStore.getItem(KEY);
  return isVersionId(chosen) ? chosen : getPreferredVersion();
}

export function choosePopupVersion(id: string): void {
  kvStore.setItem(KEY, id);
}
