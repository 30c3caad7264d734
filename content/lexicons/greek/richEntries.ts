/*
 * Makes the fuller entries for the commonest lemmas from what `build` has gathered, adding key
 * verses, word family, domains and principal parts. The UBS dictionary and the cross references
 * may both be absent; empty maps then stand in, which leaves the family and the domain empty.
 * `listed` must come sorted by frequency, as the lemmas are taken from its start.
 */
import type { GreekLexiconEntry, RichGreekEntries } from '@contract/lexicons';
import { books, greekCode } from '@core/bible/books';
import { PRINCIPAL_PARTS } from '@core/morphology/principalParts';
import type { Folder } from '../../step';
import { chooseKeyVerses, readVerseWeights } from '../keyVerses';
import type { GreekEntry } from './build';
import { listForms } from './corpus';
import { readWordRelations } from './domains';
import { transliterateLemma } from './transliterateLemma';

const LEMMAS = 387;
const MOST_RELATED = 8;

const bookNames = new Map(books.map((book) => [greekCode(book), book.name]));

/** The commonest lemmas with their key verses, domains and family. */
export function richEntries(
  listed: GreekEntry[],
  ubsGreek: Folder | undefined,
  crossReferences: Folder | undefined,
): RichGreekEntries {
  const relations = ubsGreek ? readWordRelations(ubsGreek) : new Map();
  const weights = crossReferences ? readVerseWeights(crossReferences) : new Map();
  const byLemma = new Map(listed.map((entry) => [entry.lemma, entry]));

  // The relations are sought by lemma first, then by number, in case the dictionary spells the
  // word otherwise. In `forms` each form keeps one parsing: `listForms` puts the commonest last,
  // and `Object.fromEntries` lets the last one win.
  function richEntry(entry: GreekEntry): GreekLexiconEntry {
    const { lemma, strongs, uses, printed } = entry;
    const found = relations.get(lemma) ?? relations.get(strongs);
    return {
      lemma,
      strongs,
      transliteration: transliterateLemma(lemma),
      glossShort: entry.gloss,
      definition: entry.definition.replace(/\n+/g, ' '),
      pos: entry.pos,
      occurrences: entry.count,
      distribution: bookCounts(entry),
      forms: Object.fromEntries(listForms(printed).map(({ form, parse }) => [form, parse])),
      keyVerses: chooseKeyVerses(uses, weights),
      relatedWords: relatedWords(found?.related ?? []),
      principalParts: principalParts(lemma),
      semanticDomain: found?.domains.join(' / ') ?? '',
    };
  }

  function relatedWords(lemmas: string[]): string[] {
    // Words that the list doesn't have are dropped. Sorting before the cut keeps the most frequent
    // ones, and a lemma without a number is printed without brackets.
    return lemmas
      .flatMap((lemma) => byLemma.get(lemma.normalize()) ?? [])
      .sort((a, b) => b.count - a.count)
      .slice(0, MOST_RELATED)
      .map(({ lemma, strongs, gloss }) => `${lemma}${strongs && ` (${strongs})`} — ${gloss}`);
  }

  // Only the entries are limited to the first lemmas; `byLemma` holds the whole list, so a related
  // word may be a rarer one.
  return Object.fromEntries(
    listed.slice(0, LEMMAS).map((entry) => [entry.lemma, richEntry(entry)]),
  );
}

/** The present of a deponent verb is the lemma itself. */
function principalParts(lemma: string): string[] | undefined {
  // A missing part, `null`, is shown as a dash; a lemma that isn't in the table has no parts at
  // all.
  return PRINCIPAL_PARTS[lemma]?.parts.map((part) => (part === '-' ? lemma : (part ?? '—')));
}

function bookCounts({ chapters }: GreekEntry): Record<string, number> {
  const counts: Record<string, number> = {};
  for (const [chapter, count] of chapters) {
    // Chapter names end in "_" and a number, so cutting there leaves the book's code: 4 uses in
    // chapter 1 and 2 in chapter 3 add up to 6.
    const book = bookNames.get(chapter.replace(/_.*/, '')) ?? '';
    counts[book] = (counts[book] ?? 0) + count;
  }
  return counts;
}
