/** What is known here of the pictures that notes show on any device of the account. */
import { emit, on } from '@contract/events';
import { type HeldPicture, LARGEST_PICTURE_BYTES } from '@contract/notePictures';
import { useSyncExternalStore } from 'react';
import { isAccountLocal } from '../account/localAccount';
import { findPicture } from '../notes/notePictures';
import { storedValue } from '../storedValue';
import { isHeld } from './pictureActions';
import { TOO_LARGE } from './syncStatus';

/** By path, the name of the file that the account holds, or why it holds none. */
export const accountPictures = storedValue('qm_study_pictures', { fallback: {} });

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

export const LARGEST_PICTURE = `${LARGEST_PICTURE_BYTES / 1_000_000} MB`;

const HELD: Record<HeldPicture, string> = {
  'too large': TOO_LARGE,
  'no room': 'no longer fits into your account',
};

/** Why a note shows a picture's name in its place. */
export function whyNotHere(name: string, noteFolder: string): string {
  const pictures = accountPictures.get();
  const held = pictures[findPicture(Object.keys(pictures), name, noteFolder) ?? ''];
  if (!held || isAccountLocal()) return "this picture isn't on this device.";
  if (isHeld(held)) return `this picture ${HELD[held]}, so it stays on the device that has it.`;
  return 'this picture is on its way from your account.';
}

/** What the last exchange has found, and how many pictures have come since the start. */
let last = { arrivals: 0, differing: [] as string[], problem: '' };

export function picturesExchanged({ arrived = 0, differing = [] as string[], problem = '' }) {
  last = { arrivals: last.arrivals + arrived, differing, problem };
  emit('qm-pictures-exchanged');
}

const onExchange = (listener: () => void) => on('qm-pictures-exchanged', listener);

/** Another number whenever pictures have come from the account. */
export function usePictureArrivals(): number {
  return useSyncExternalStore(onExchange, () => last.arrivals);
}

/** In sentences, what does not follow the account, and why. */
export function usePicturesLeftOut(): string[] {
  const { differing, problem } = useSyncExternalStore(onExchange, () => last);
  if (problem) return [problem];
  const held = Object.entries(accountPictures.get()).flatMap(([path, name]) =>
    isHeld(name) ? `"${path}" ${HELD[name]}, so it stays on the device that has it.` : [],
  );
  const others = differing.map(
    (path) => `"${path}" is another picture on your other devices: give one of them another name.`,
  );
  return [...held, ...others];
}
