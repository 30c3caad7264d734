import type { InterlinearWord } from '@contract/interlinear';
import { dictionaryForm } from '@core/morphology/greekForms';
import { allVerses, type Bible, mapVerses } from '../formats/bible';
import { type DodsonEntry, readDodson } from '../lexicons/greek/dodson';
import { createFindEntry } from '../lexicons/greek/findEntry';
import { Tally } from '../originals/tally';
import type { Folder } from '../step';
import { usualWords } from './analyzeWords';
import { readTaggedKjtr } from './taggedKjtr';

const DECLINED = /^(N|A|ART|P|R)(?=-)/;

/**
 * Joins the words of the Received Text to their tags, which stand in the same order. Lemmas, numbers
 * and glosses become those that the SBL text has for the same form or lemma.
 */
export function tagReceivedText(
  text: Bible<string[]>,
  tags: Folder,
  sbl: Bible<InterlinearWord[]>,
  dodson: Folder,
): Bible<InterlinearWord[]> {
  const known = allVerses(sbl).flat();
  const byForm = new Map(usualWords(known).map((word) => [dictionaryForm(word.t, ''), word]));
  const numbers = new Map(known.map(({ l, s }) => [l, s]));
  const glosses = new Tally();
  for (const { l, g } of known) if (g) glosses.add(l, g);
  const findEntry = createFindEntry<DodsonEntry>(readDodson(dodson), numbers);

  const tagged = readTaggedKjtr(tags);
  return mapVerses(text, (texts, { book }) =>
    (tagged.get(book) ?? []).splice(0, texts.length).map((word, index) => {
      const t = texts[index] ?? '';
      const alike = byForm.get(dictionaryForm(t, ''));
      if (alike) return { ...alike, t, m: parsingOf(word, alike) };
      const s = numbers.get(word.l) ?? word.s;
      return { ...word, t, s, g: glosses.usual(word.l) ?? findEntry(word.l, s)?.brief ?? '' };
    }),
  );
}

/** The tags know the word's place, but not all parts of speech that we tell apart. */
function parsingOf(tagged: InterlinearWord, alike: InterlinearWord): string {
  const [pos] = DECLINED.exec(alike.m) ?? [];
  if (pos && DECLINED.test(tagged.m)) return tagged.m.replace(DECLINED, pos);
  return alike.m.startsWith('V') && tagged.m.startsWith('V') ? tagged.m : alike.m;
}
