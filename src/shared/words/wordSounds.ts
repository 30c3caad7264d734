import { WORD_SOUNDS_FILES, type WordSounds } from '@contract/searchIndexes';
import { soundKey } from '@core/morphology/words/transliterations';
import type { Language } from '@core/text/wordLanguage';
import { contentFile } from '@/store/contentLoader';

const files = {
  greek: contentFile<WordSounds>(WORD_SOUNDS_FILES.greek),
  hebrew: contentFile<WordSounds>(WORD_SOUNDS_FILES.hebrew),
};

/**
 * The Strong's numbers of the words that have a form which sounds like the text: "goel" is one of the
 * Hebrew for "to redeem". Of several words each is looked up, and their likeliest numbers come first.
 */
export async function findNumbersBySound(text: string, language: Language): Promise<string[]> {
  const keys = text.split(/\s+/).map(soundKey);
  if (!keys.some(({ length }) => length > 1)) return [];
  const sounds = (await files[language].find()) ?? {};
  const found = keys.flatMap((key) => {
    const numbers = Object.hasOwn(sounds, key) ? sounds[key] : [];
    return (numbers ?? []).map((strongs, place) => ({ strongs, place }));
  });
  return [...new Set(found.sort((a, b) => a.place - b.place).map(({ strongs }) => strongs))];
}
