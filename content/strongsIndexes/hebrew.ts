/*
 * Builds the Hebrew counterpart of the Greek index, from a concordance that already groups the
 * occurrences by number. The master lexicon gives each number its headword and gloss, while the
 * occurrences give the verses and written forms.
 */
import type { HebrewMasterLexicon } from '@contract/lexicons';
import type { StrongsIndex, VerseKey } from '@contract/searchIndexes';
import { findBookByShortName } from '@core/bible/books';
import { foldForSearch } from '@core/text/foldForSearch';
import { readConcordance } from '../lexicons/hebrew/concordance';
import { Tally } from '../originals/tally';
import type { Folder } from '../step';
import { formCounts, numbersByForm, numbersOf } from './greek';

export function hebrewIndex(originals: Folder, lexicon: Folder): StrongsIndex {
  const master = readMaster(lexicon);
  const concordance = readConcordance(originals);
  const verses: Record<string, VerseKey[]> = {};
  const [forms, lemmas, numbers] = [new Tally(), new Tally(), new Tally()];
  for (const [strongs, { occurrences }] of concordance) {
    const entry = master.lexicon[strongs];
    // A number that the lexicon lacks is left out of the whole index, its totals included.
    if (!entry) continue;
    // Several occurrences in one verse give one key.
    verses[strongs] = [...new Set(occurrences.map(({ ref }) => readRef(ref)))];
    lemmas.add(entry.hebrew, strongs, occurrences.length);
    // The headword weighs as much as all its occurrences together, and each form adds one more.
    // With three occurrences whose forms all fold to the headword, that key counts 3 + 3 = 6 for
    // the number.
    numbers.add(foldForSearch(entry.hebrew), strongs, occurrences.length);
    for (const { form } of occurrences) {
      forms.add(strongs, form);
      numbers.add(foldForSearch(form), strongs);
    }
  }
  const entries = Object.keys(verses).map((strongs) => [
    strongs,
    master.lexicon[strongs]?.gloss ?? '',
  ]);
  return {
    meta: {
      totalStrongs: entries.length,
      totalOccurrences: forms.keys().reduce((sum, strongs) => sum + forms.total(strongs), 0),
    },
    lemmas: numbersOf(lemmas),
    verses,
    glosses: Object.fromEntries(entries),
    forms: formCounts(forms),
    surfaceForms: numbersByForm(numbers),
  };
}

/** The lexicon's words by their numbers. */
export function hebrewHeadwords(lexicon: Folder): Map<string, string> {
  const entries = Object.entries(readMaster(lexicon).lexicon);
  return new Map(entries.map(([strongs, { hebrew }]) => [strongs, hebrew]));
}

function readMaster(lexicon: Folder): HebrewMasterLexicon {
  return JSON.parse(lexicon.text('/lexicon/hebrew-lexicon-master.json'));
}

/** Reads "1 Sam 3:4". */
function readRef(ref: string): VerseKey {
  // The name runs up to the last space, so its own space does no harm: "1 Sam" and "3:4" give
  // "9:3:4".
  const [, name, place = ''] = /^(.+) (\d+:\d+)$/.exec(ref) ?? [];
  return `${findBookByShortName(name)?.id}:${place}`;
}
