import { tryTo } from '@/utils/errorReports';

/** Stands in the page's own storage from a sign-in until the shell has started afresh. */
export const FRESH_SIGNIN_KEY = 'qm_fresh_signin';

/** What a new sign-in starts without. */
export const FRESH_SIGNIN_RESET_KEYS = ['qm_session_panels'];

export function markFreshSignIn(): void {
  tryTo('mark the sign-in', () => localStorage.setItem(FRESH_SIGNIN_KEY, String(Date.now())));
}
