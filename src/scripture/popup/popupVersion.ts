import { isVersionId } from '@core/bible/versions';
import { storedValue } from '@/store/storedValue';
import { getPreferredVersion } from '../preferences';

const stored = storedValue('qm_popup_translation', { fallback: '' });

/** The version last chosen in the pop-up; until there is one, the preferred version. */
export function popupVersion(): string {
  const chosen = stored.get();
  return isVersionId(chosen) ? chosen : getPreferredVersion();
}

export function choosePopupVersion(id: string): void {
  stored.set(id);
}
