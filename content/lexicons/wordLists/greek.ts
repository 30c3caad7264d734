import type { BaseGreekEntry, LemmaRow, WordList } from '@contract/lexicons';
import { Tally } from '../../originals/tally';
import type { Folder } from '../../step';
import { readGreekLemmas } from '../greek/corpus';

const MOST_MEANINGS = 5;

/**
 * The lemmas of the New Testament with their gloss and what Liddell and Scott have, before the
 * forms: a reader that ignores accents then finds the lemma.
 */
export function greekWords(originals: Folder, lexicon: Folder, lsj: Folder | undefined): WordList {
  const rows: LemmaRow[] = JSON.parse(lexicon.text('/data/greeklex/lemmas.json'));
  const base: BaseGreekEntry[] = JSON.parse(lexicon.text('/data/greeklex/base.json'));
  const glosses = new Map([
    ...rows.map(([lemma, , , , gloss]) => [lemma, gloss] as const),
    ...base.map(({ lemma, gloss }) => [lemma, gloss] as const),
  ]);
  const meanings = lsj ? readMeanings(lsj) : new Map<string, string>();
  const words: WordList = {};
  for (const [lemma, gloss] of glosses) {
    const classical = meanings.get(lemma);
    const text = [gloss, classical && `LSJ: ${classical}`].filter(Boolean).join(' — ');
    if (text) words[lemma.toLowerCase()] = text;
  }
  // A form of several words is explained as the one that it most often is: αὐτοῦ is seldom "here".
  const wordOf = new Tally();
  for (const { lemma, printed } of readGreekLemmas(originals)) {
    for (const form of printed.keys()) {
      // A selected word loses its apostrophe.
      wordOf.add(form.toLowerCase().replace('’', ''), lemma, printed.total(form));
    }
  }
  for (const form of wordOf.keys()) {
    const lemma = wordOf.usual(form) ?? '';
    const gloss = glosses.get(lemma);
    if (gloss && form !== lemma.toLowerCase()) words[form] = `${lemma}: ${gloss}`;
  }
  return words;
}

/** The first meaning of each main sense. */
function readMeanings(lsj: Folder): Map<string, string> {
  const meanings = new Map<string, string>();
  for (const path of lsj.list().filter((name) => name.endsWith('.json'))) {
    const entries: { word: string; entry: string[] }[] = JSON.parse(lsj.text(path));
    for (const { word, entry } of entries) {
      const lemma = word
        .normalize('NFD')
        .replace(/[\u0304\u0306]/g, '')
        .normalize();
      const found = entry.flatMap((paragraph) => /@([^@]+)@/.exec(paragraph)?.[1] ?? []);
      const distinct = [...new Set(found.map((text) => text.replace(/[\s,;:.]+$/, '').trim()))];
      if (distinct.length > 0 && !meanings.has(lemma)) {
        meanings.set(lemma, distinct.slice(0, MOST_MEANINGS).join('; '));
      }
    }
  }
  return meanings;
}
