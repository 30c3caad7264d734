/*
 * Pairs the words of the Hebrew Old Testament with the Greek ones that render them, and writes
 * both directions to one JSON file. `pairWords` walks the Hebrew verses and collects, per Hebrew
 * number, the verses in which a Greek word stands for it; `build` ranks those pairs and turns them
 * round to get the Greek side. `readPlaces` then adds where the Septuagint has a Greek word at
 * all. Verses are passed about as indexes into `corpus.table.verses`, and the written `verses`
 * list keeps that order, so it can't be filtered or sorted by itself.
 */
import type { HebrewMorphemes } from '@contract/interlinear';
import type { SeptuagintFile } from '@contract/wordStudy';
import { type BookInfo, findBook } from '@core/bible/books';
import { hebrewToEnglishRef } from '@core/bible/versification';
import { addToGroup } from '@core/groupBy';
import { readBuiltSeptuagint } from '../../editions/greekText';
import type { Folder, StepContext } from '../../step';
import { type Corpus, readCorpus } from '../corpus';
import type { septuagint } from './step';

const METHOD =
  'No edition links the two texts word by word, so the links are inferred: each Hebrew word is paired with that word of the same verse in the Greek which stands most often where the Hebrew word does. The pairs come from the verses of the Septuagint, and from counts of MACULA Hebrew. Only nouns, verbs, adjectives and adverbs are paired. A word is left without a pair where another of the verse could as well be the one that is rendered.';

export function build({ outputOf, output }: StepContext<typeof septuagint>): void {
  const hebrewFiles = outputOf('originals/hebrew');
  const corpus = readCorpus(hebrewFiles, 'hebrew-ot');
  const newTestament = readCorpus(outputOf('originals/greek'), 'greek-nt');
  const greek = new Set(newTestament.table.strongs);
  const small = smallWordsOf(newTestament);
  const { books, verses } = corpus.table;
  const { uses, pairs } = pairWords(hebrewFiles, corpus, greek, small);

  const heb: SeptuagintFile['heb'] = {};
  const grk: SeptuagintFile['grk'] = {};
  for (const [number, found] of pairs) {
    const eq = [...found].map(([g, occ]) => ({ g, occ })).sort(byUses);
    // `occ` has an entry for each paired use, so a verse is repeated if the word is paired twice
    // there. With 10 uses, of which 6 and 2 are paired with two Greek words, `aligned` is 8 and
    // `words` is 10.
    const aligned = eq.reduce((sum, { occ }) => sum + occ.length, 0);
    heb[number] = { aligned, words: uses.get(number) ?? 0, eq };
    for (const { g, occ } of eq) {
      // A Greek word without a number in the New Testament is listed under its Hebrew word, but
      // gets no entry of its own.
      if (g.startsWith('form:')) continue;
      grk[g] ??= { from: [] };
      grk[g].from.push({ h: number, occ });
    }
  }
  for (const { from } of Object.values(grk)) from.sort(byUses);
  for (const [number, places] of readPlaces(outputOf('editions'), corpus)) {
    // Runs after the pairs are in, since it depends on which Greek words have an entry. Those get
    // a count of verses; other New Testament words that aren't small get the verses themselves and
    // an empty `from`.
    if (grk[number]) grk[number].verses = places.length;
    else if (greek.has(number) && !small.has(number)) grk[number] = { from: [], places };
  }

  const file: SeptuagintFile = {
    label: 'Inferred from the verses',
    method: METHOD,
    verses: verses.map(([book, chapter, verse]) => [books[book]?.name ?? '', chapter, verse]),
    heb,
    grk,
  };
  output.json('/data/wordstudy/lxx-bridge.json', file);
  console.log(
    `Septuagint: Greek words for ${Object.keys(heb).length} of ${uses.size} Hebrew ones, and Hebrew words for ${Object.keys(grk).length} Greek ones`,
  );
}

/** How often each Hebrew word stands in the text, and in which verses each Greek word renders it. */
function pairWords(
  hebrewFiles: Folder,
  corpus: Corpus,
  greek: ReadonlySet<string>,
  small: ReadonlySet<string>,
) {
  const { books, verses } = corpus.table;
  const chapters = new Map<string, HebrewMorphemes>();
  const uses = new Map<string, number>();
  const pairs = new Map<string, Map<string, number[]>>();
  for (const [index, [book, chapter, verse]] of verses.entries()) {
    const path = `/data/macula-hebrew/${books[book]?.code}_${chapter}.json`;
    const file = chapters.get(path) ?? (JSON.parse(hebrewFiles.text(path)) as HebrewMorphemes);
    chapters.set(path, file);
    // `at` has to count all words of the verse, because it also picks the word in the morpheme
    // file. Filtering before `entries()` would shift the two against each other.
    for (const [at, word] of corpus.wordsOf(index).entries()) {
      const number = corpus.numberOf(word);
      if (!number || !corpus.isRead(word)) continue;
      // Counted before the Greek is looked at, so that uses without a pair still show in the
      // total.
      uses.set(number, (uses.get(number) ?? 0) + 1);
      const rendered = file.verses[verse]?.[at]?.find(([, , lemma]) => lemma);
      if (!rendered || !corpus.isContent(word) || small.has(`G${rendered[3]}`)) continue;
      const [, , lemma, strongs] = rendered;
      const code = greek.has(`G${strongs}`) ? `G${strongs}` : `form:${lemma.normalize()}`;
      const ofNumber = pairs.get(number) ?? new Map<string, number[]>();
      pairs.set(number, ofNumber);
      addToGroup(ofNumber, code, index);
    }
  }
  return { uses, pairs };
}

/** Prepositions, pronouns and the like: by chance they stand beside every other word. */
function smallWordsOf({ table, numberOf, isContent }: Corpus): Set<string> {
  const counts = new Map<string, number>();
  for (const word of table.words.keys()) {
    const number = numberOf(word);
    // A number is small if more of its uses are function words than content words: 3 against 5
    // gives -2 and is small, while 4 against 4 gives 0 and is not.
    counts.set(number, (counts.get(number) ?? 0) + (isContent(word) ? 1 : -1));
  }
  return new Set([...counts].filter(([, count]) => count < 0).map(([number]) => number));
}

/** Where the Septuagint has each Greek word. */
function readPlaces(editions: Folder, { table }: Corpus): Map<string, number[]> {
  const septuagintAt = readBuiltSeptuagint(editions);
  const places = new Map<string, number[]>();
  for (const [at, [index, chapter, verse]] of table.verses.entries()) {
    const book = findBook(table.books[index]?.name) as BookInfo;
    if (hebrewToEnglishRef(book.name, chapter, verse).title) continue;
    // The set lets a verse count once for a number, however often the word is repeated in it.
    for (const number of new Set(septuagintAt({ book, chapter, verse }).map(({ s }) => s)))
      addToGroup(places, number, at);
  }
  return places;
}

function byUses(a: { occ: number[] }, b: { occ: number[] }): number {
  return b.occ.length - a.occ.length;
}
