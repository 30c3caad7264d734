/** What users are told of the pictures that notes show on any device of the account. */
import { emit, on } from '@contract/events';
import { type HeldPicture, LARGEST_PICTURE_BYTES } from '@contract/notePictures';
import { useSyncExternalStore } from 'react';
import { isAccountLocal } from '../account/localAccount';
import { findPicture } from '../notes/notePictures';
import { isNotesFolderSynced } from '../notes/notesStore';
import { useStored } from '../storedValue';
import { isHeld } from './pictureActions';
import { accountPictures, differingPictures, settledPictures } from './pictureRecords';
import { TOO_LARGE } from './syncStatus';

export const LARGEST_PICTURE = `${LARGEST_PICTURE_BYTES / 1_000_000} MB`;

const HELD: Record<HeldPicture, string> = {
  'too large': TOO_LARGE,
  'no room': 'no longer fits into your account',
};

/** The path at the account that a note means by the name of a picture; empty for an account of this machine. */
function pathAtAccount(name: string, noteFolder: string): string {
  if (isAccountLocal() || !isNotesFolderSynced()) return '';
  return findPicture(Object.keys(accountPictures.get()), name, noteFolder) ?? '';
}

/** Why a note shows a picture's name in its place. */
export function whyNotHere(name: string, noteFolder: string): string {
  const held = accountPictures.get()[pathAtAccount(name, noteFolder)];
  if (!held) return "this picture isn't on this device.";
  if (isHeld(held)) return `this picture ${HELD[held]}, so it stays on the device that has it.`;
  return 'this picture is on its way from your account.';
}

/** Says, under a picture that a note shows, that the note may mean another; empty where it can't. */
export function useDifferingText(name: string, noteFolder: string): string {
  const differing = useStored(differingPictures);
  const path = pathAtAccount(name, noteFolder);
  return differing[path] ? differingText(path) : '';
}

function differingText(path: string): string {
  return `"${path}" is another picture on your other devices: give one of them another name.`;
}

/** Another value once pictures have come from the account. */
export const usePictureArrivals = () => useStored(settledPictures);

let problem = '';

export function picturesExchanged(failure = ''): void {
  problem = failure;
  emit('qm-pictures-exchanged');
}

const onExchange = (listener: () => void) => on('qm-pictures-exchanged', listener);

/** In sentences, what does not follow the account, and why. */
export function usePicturesLeftOut(): string[] {
  const failure = useSyncExternalStore(onExchange, () => problem);
  const differing = useStored(differingPictures);
  if (failure) return [failure];
  return Object.entries(accountPictures.get()).flatMap(([path, name]) => {
    if (isHeld(name)) return `"${path}" ${HELD[name]}, so it stays on the device that has it.`;
    return differing[path] ? differingText(path) : [];
  });
}
