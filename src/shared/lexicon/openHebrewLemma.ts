import { emit } from '@contract/events';

declare global {
  /** The word at which the Hebrew Lexicon opens, while no screen has taken it. */
  var __quillMeridian_openHebrewLemma: string | null | undefined;
}

/** Call this before opening the Hebrew Lexicon, which may be there already or is yet to load. */
export function requestHebrewLemma(strongs: string): void {
  globalThis.__quillMeridian_openHebrewLemma = strongs;
  emit('quillmeridian:openHebrewLemma', { strongs });
}

export function takeRequestedHebrewLemma(): string | null {
  const strongs = globalThis.__quillMeridian_openHebrewLemma ?? null;
  globalThis.__quillMeridian_openHebrewLemma = null;
  return strongs?.trim() || null;
}
