/*
 * Builds, for each Strong's number, the set of English stems that can stand for its meaning.
 * Counted Bible renderings come first, with the rare ones cut off; the lexicon's glosses are then
 * added to the Hebrew entries. `stemsIn` also serves the word finder, which looks for these stems
 * in the text beside a word, so both sides must be stemmed alike.
 */
import type { BdbEntry, HebrewMasterLexicon } from '@contract/lexicons';
import type { EnglishStemFile } from '@contract/wordStudy';
import { englishStem } from '@core/search/englishStem';
import { isContentWord } from '../../originals/english/smallWords';
import { Tally } from '../../originals/tally';
import type { Folder } from '../../step';

/** A rarer rendering fits one verse, and says little of the word. */
const LEAST_SHARE = 1 / 20;

/** The stems of the English words that render each Greek and Hebrew one, by Strong's number. */
export function readMeanings(english: Folder, hebrew: Folder): Map<string, ReadonlySet<string>> {
  const renderings = new Tally();
  for (const path of english.list().filter((path) => path.includes('/english/'))) {
    const { stems }: EnglishStemFile = JSON.parse(english.text(path));
    for (const [stem, rows] of Object.entries(stems))
      for (const [number, inNew, inOld] of rows) renderings.add(number, stem, inNew + inOld);
  }
  const meanings = new Map(
    renderings.keys().map((number) => {
      // Of 200 renderings in all, a stem needs at least 10: one with 10 stays, one with 9 goes.
      const least = renderings.total(number) * LEAST_SHARE;
      const usual = renderings.ranked(number).filter(([, count]) => count >= least);
      return [number, new Set(usual.map(([stem]) => stem))];
    }),
  );
  const master: HebrewMasterLexicon = JSON.parse(
    hebrew.text('/lexicon/hebrew-lexicon-master.json'),
  );
  const articles: Record<string, BdbEntry> = JSON.parse(hebrew.text('/lexicon/bdb.json'));
  for (const { id, gloss } of Object.values(master.lexicon)) {
    const glosses = [gloss, ...(articles[id]?.glosses ?? [])].join(' ');
    // Glosses join after the cut, so they stay however seldom a Bible uses them, and a number
    // without renderings still gets an entry.
    meanings.set(id, new Set([...(meanings.get(id) ?? []), ...stemsIn(glosses)]));
  }
  return meanings;
}

export function stemsIn(text: string): string[] {
  // The length test also drops the empty strings that `split` leaves at the edges, and the "s" of
  // "word's".
  const words = text.split(/[^\p{L}]+/u).filter((word) => word.length > 1 && isContentWord(word));
  return words.map(englishStem);
}
