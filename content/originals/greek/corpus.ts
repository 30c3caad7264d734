import type { InterlinearWord } from '@contract/interlinear';
import type {
  GreekRow,
  MorphDomainTable,
  MorphFeats,
  MorphFormsTable,
  MorphWordTable,
} from '@contract/morphology';
import { greekCode } from '@core/bible/books';
import { foldForSearch } from '@core/text/foldForSearch';
import { Indexer } from '../indexer';
import { Tally } from '../tally';
import { verseTable } from '../verseTable';
import type { Meaning } from './dictionary';
import type { PlacedWord } from './places';

export function wordTable(words: PlacedWord[]): MorphWordTable {
  const [lemmas, strongs] = [new Indexer<string>(), new Indexer<string>()];
  const feats = new Indexer<MorphFeats>();
  const { books, verses } = verseTable(words.map(({ at }) => at));
  const glosses = new Tally();
  const rows = words.map(({ word }): GreekRow => {
    glosses.add(word.s, word.g.toLowerCase());
    return [lemmas.indexOf(word.l), strongs.indexOf(word.s), feats.indexOf(word.feats)];
  });
  return {
    corpus: 'greek-nt',
    text: 'SBLGNT',
    books: books.map((book) => ({ name: book.name, code: greekCode(book) })),
    words: rows,
    lemmas: lemmas.values,
    strongs: strongs.values,
    // The words without a number have no meaning in common.
    glosses: strongs.values.map((number) => (number && glosses.usual(number)) || ''),
    feats: feats.values,
    verses,
  };
}

/** The word as it is printed, without the marks around it. */
export function formsTable(words: PlacedWord[]): MorphFormsTable {
  const forms = new Indexer<string>();
  const w = words.map(({ word }) => forms.indexOf(word.t.replace(/[^\p{L}\p{M}’]/gu, '')));
  return { forms: forms.values, w };
}

const LISTED_UNDER: Record<string, string> = { ἰδού: 'ὁράω', ἴδε: 'ὁράω' };
/** The dictionary lists ἱερόν under ἱερός, and Ἰερουσαλήμ under Ἱεροσόλυμα. */
const beginningOf = (lemma: string) => foldForSearch(lemma).slice(0, 2);

export function domainTable(
  words: PlacedWord[],
  dictionary: Meaning[],
  names: Record<string, string>,
  source: string,
): MorphDomainTable {
  const glosses = new Map(
    dictionary.flatMap(({ lemma, strongs, number, glosses, domain }) =>
      [...lemma.split(' ').map(beginningOf), lemma, ...strongs].map(
        (key) => [`${key} ${number}`, glosses.join(', ') || domain] as const,
      ),
    ),
  );
  // The trees also give a word what its idiom means, and now and then the number of another word.
  const glossOf = ({ s, l }: InterlinearWord, number: string) =>
    [s, l, LISTED_UNDER[l], beginningOf(l)]
      .map((key) => glosses.get(`${key} ${number}`))
      .find(Boolean);
  const domainOf = domainsByNumber(words);
  const entries = new Indexer<MorphDomainTable['entries'][number]>();
  const ln = words.map(({ word }) => {
    const found = (word.tree?.meanings ?? []).flatMap((number) => {
      const gloss = glossOf(word, number);
      return gloss ? entries.indexOf([number, domainOf(number), word.l, gloss]) : [];
    });
    return found.length > 1 ? found : (found[0] ?? -1);
  });
  return {
    words: words.length,
    ln,
    entries: entries.values,
    domains: Object.entries(names).sort(([a], [b]) => (a < b ? -1 : 1)),
    source,
  };
}

/**
 * The trees list a word's domains in an order of their own, so only a word with one meaning tells for
 * sure in which domain that lies. The others decide where there is no such word.
 */
function domainsByNumber(words: PlacedWord[]): (number: string) => string {
  const [sure, likely] = [new Tally(), new Tally()];
  for (const { word } of words) {
    const { meanings = [], domains = [] } = word.tree ?? {};
    const tally = meanings.length === 1 ? sure : likely;
    for (const number of meanings)
      for (const domain of domains)
        if (domain.startsWith(mainDomain(number))) tally.add(number, domain);
  }
  return (number) => sure.usual(number) ?? likely.usual(number) ?? mainDomain(number);
}

/** "33.38" lies in the domain "033". */
function mainDomain(number: string): string {
  return (number.split('.')[0] ?? '').padStart(3, '0');
}
