import type { HeldPicture } from '@contract/notePictures';

/** One picture, by the names of its files: here, at the account, and when both were last the same. */
interface Versions {
  mine?: string;
  theirs?: string;
  base?: string;
  /** The account may not have heard of the base yet, and so hold another device's first picture. */
  isWaiting?: boolean;
}

/** `leave` is for two pictures of one name, each of which stays on its device. */
export type PictureAction = 'keep' | 'send' | 'fetch' | 'leave';

export function chooseForPicture({ mine, theirs, base, isWaiting }: Versions): PictureAction {
  if (mine === theirs) return 'keep';
  if (!mine) return isHeld(theirs) ? 'keep' : 'fetch';
  if (isHeld(theirs)) return isHeld(mine) || mine === base ? 'keep' : 'send';
  if (!theirs || theirs === base) return 'send';
  return mine === base && !isWaiting && !isHeld(mine) ? 'fetch' : 'leave';
}

export function isHeld(name?: string): name is HeldPicture {
  return name === 'too large' || name === 'no room';
}
