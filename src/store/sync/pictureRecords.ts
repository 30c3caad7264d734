import { storedValue } from '../storedValue';

/** By path, the name of the file that the account holds, or why it holds none. */
export const accountPictures = storedValue('qm_study_pictures', { fallback: {} });

/** By path, the device whose notes mean another picture than the account's. */
export const differingPictures = storedValue('qm_study_pictures_differing', { fallback: {} });

export interface SettledPicture {
  name: string;
  /** Its time on this disk. */
  modified: number;
  /** It was sent, but another device's picture may still come first in the account's record. */
  isWaiting?: true;
}

/** By path, the file that was last the same here and at the account. */
export const settledPictures = storedValue('qm_notes_pictures', {
  fallback: {},
  normalize: (stored) => stored as Record<string, SettledPicture>,
});
