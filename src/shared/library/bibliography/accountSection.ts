/** Hands the Account screen the section to open on, within this window. */
import { ignoreErrors } from '@/utils/ignoreErrors';

const KEY = 'qm_account_open_section';

export function openCitationPreferences(): void {
  ignoreErrors(() => sessionStorage.setItem(KEY, 'preferences'));
}

/** Gives it once. */
export function takeAccountOpenSection(): string | null {
  const section = sessionStorage.getItem(KEY);
  sessionStorage.removeItem(KEY);
  return section;
}
