import type { HebrewChapter } from '@contract/interlinear';
import type { WordSounds } from '@contract/searchIndexes';
import { withoutPunctuation } from '@core/morphology/greekForms';
import { transliterateGreek } from '@core/morphology/transliterateGreek';
import { transliterateHebrew } from '@core/morphology/transliterateHebrew';
import { soundKey } from '@core/morphology/words/transliterations';
import { Tally } from '../originals/tally';
import type { Folder } from '../step';
import { numbersByForm } from './greek';
import { greekWords } from './wordsByVerse';

export function greekSounds(originals: Folder, editions: Folder): WordSounds {
  const numbers = new Tally();
  for (const [, words] of greekWords(originals, editions))
    for (const { t, s } of words)
      numbers.add(soundKey(transliterateGreek(withoutPunctuation(t))), s);
  return numbersByForm(numbers);
}

/** "Adonai" is asked for as a word, and not for the name in whose place it is read. */
const NAME_OF_GOD = /^H306[89]$/;

/** Each word as it stands, and without its prefixes ("bereshit" and "reshit"), and as a headword. */
export function hebrewSounds(originals: Folder, headwords: Map<string, string>): WordSounds {
  const numbers = new Tally();
  const add = (sounds: string[], strongs: string) => {
    const sound = sounds.join('');
    // "hayəta" is also written "hayta".
    const short = sound.replace(/(?<=[aeiou][^aeiouə]+)ə/g, '');
    // Many write "malak" for "malakh".
    const hard = [sound, short].map((it) => it.replaceAll('kh', 'k'));
    for (const key of new Set([sound, short, ...hard].map(soundKey))) numbers.add(key, strongs);
  };
  for (const [strongs, word] of headwords)
    if (!NAME_OF_GOD.test(strongs)) add(transliterateHebrew(word), strongs);
  const chapters = originals.list().filter((path) => path.startsWith('data/hebrewOT/'));
  for (const path of chapters) {
    const { verses }: HebrewChapter = JSON.parse(originals.text(path));
    for (const { t, s, m } of verses.flatMap(({ words }) => words)) {
      if (!s || NAME_OF_GOD.test(s) || !/[\u05b0-\u05bb]/.test(t)) continue;
      const stem = m
        .slice(1)
        .split('/')
        .findLastIndex((part) => !part.startsWith('S'));
      const parts = transliterateHebrew(t, headwords.get(s), m);
      for (const from of new Set([0, Math.max(0, stem)])) add(parts.slice(from), s);
    }
  }
  return numbersByForm(numbers);
}
