/** The books whose hit bar the user has dismissed, with the time of it. */
import type { BookId } from '@core/books/types';
import { storedValue } from '@/store/storedValue';

const hitsOff = storedValue('qm_library_hits_off', {
  fallback: {},
  event: 'qm-library-hits-off-changed',
});

export const subscribeHitsOff = hitsOff.subscribe;

export function isHitsOff(bookId?: BookId | null): boolean {
  return bookId != null && Boolean(hitsOff.get()[bookId]);
}

export function setHitsOff(bookId?: BookId | null): void {
  if (bookId == null) return;
  const now = Date.now();
  hitsOff.update((books) => ({ ...books, [bookId]: now }));
}

/** Only a fresh request, which has a time, brings the bar back: a restored tab does not. */
export function clearHitsOff(bookId?: BookId | null, requestTime?: number | null): void {
  if (!requestTime || !isHitsOff(bookId)) return;
  const left = hitsOff.update(({ [String(bookId)]: _cleared, ...others }) => others);
  if (Object.keys(left).length === 0) hitsOff.remove();
}
