/*
 * Turns the matched words of a search into CSV text, and gives the file its name, edition and
 * citation. Hits are taken chapter by chapter: the words of a chapter come from getWords, and if
 * they did not come, from a table of printed forms. If that is missing as well, the rows are still
 * written with an empty Word column, and the chapter's hits are counted as incomplete. The other
 * columns come from the corpus itself.
 */
import type { MorphFormsTable } from '@contract/morphology';
import type { MorphHit } from '@contract/morphologySearch';
import { originalTextCredits } from '@core/citations/originalTextCredits';
import { groupBy } from '@core/groupBy';
import type { MorphCorpus } from '@core/morphology/corpus/indexCorpus';
import { hitReference } from '@core/morphology/corpus/runQuery';
import { type CsvCell, rowsToCsv } from '@core/text/csv';
import { fileNameOf } from '@core/text/fileName';
import { yieldToEventLoop } from '@/utils/slices';
import { loadStudyFile } from '../../loadStudyFile';
import type { GetVerseWords } from '../../verseWords';
import { englishVerse } from './openHit';

interface MorphCsv {
  text: string;
  /** Verses that could not be read, whose words are missing. */
  incomplete: number;
}

const HEADER = [
  'Reference',
  'Book',
  'Chapter',
  'Verse',
  'Word',
  'Lemma',
  "Strong's",
  'Parsing',
  'Gloss',
  'Edition',
];

const LONGEST_TITLE = 60;

/** One row for each matched word. */
export async function buildMorphCsv(
  corpus: MorphCorpus,
  hits: readonly MorphHit[],
  getWords: GetVerseWords,
  loadForms = () => loadStudyFile<MorphFormsTable>(`/data/morph/${corpus.corpus}-forms.json`),
): Promise<MorphCsv> {
  const rows: CsvCell[][] = [HEADER];
  let incomplete = 0;
  const byChapter = groupBy(hits, ({ book, chapter }) => `${book}:${chapter}`);
  for (const ofChapter of byChapter.values()) {
    const [first] = ofChapter;
    // A chapter that did not come is not asked for again by each of its verses.
    const isThere = !!first && (await getWords(corpus, first)) !== null;
    // The table is asked for only when a chapter's words are missing, so an export that can read
    // all its chapters never loads it.
    const forms = isThere ? null : await loadForms();
    if (!isThere && !forms) incomplete += ofChapter.length;
    for (const hit of ofChapter) {
      const words = isThere ? await getWords(corpus, hit) : null;
      const firstWord = corpus.verses[hit.verse]?.[3] ?? 0;
      for (const position of hit.positions) {
        // Positions count from the start of the verse, the corpus arrays from the start of the
        // corpus: position 3 in a verse whose first word is 1200 is word 1203.
        const word = firstWord + position;
        if (word >= corpus.lemmaOf.length) continue;
        // The table has two steps: w gives the number of a word's form, and forms the text under
        // that number.
        const form = words?.[position]?.t ?? forms?.forms[forms.w[word] ?? -1] ?? '';
        // The slashes inside a form are taken out, so "ab/cd" is written as "abcd".
        rows.push(wordRow(corpus, hit, word, form.replaceAll('/', '')));
      }
    }
    // Lets the page respond between chapters during a long export.
    await yieldToEventLoop();
  }
  return { text: rowsToCsv(rows), incomplete };
}

function wordRow(corpus: MorphCorpus, hit: MorphHit, word: number, form: string) {
  const { books, lemmas, lemmaOf, strongs, strongOf, glosses, parsingOf } = corpus;
  // One number leads to both the Strong's number and the gloss, so these two columns belong
  // together. Glosses may be absent, which leaves their column empty.
  const number = strongOf[word] ?? -1;
  // The Chapter and Verse columns follow the English numbering. Where the reference is marked as a
  // title, the word "title" stands in place of a verse number.
  const { chapter, verse, title } = englishVerse(corpus, hit);
  return [
    hitReference(corpus, hit),
    books[hit.book]?.name ?? '',
    chapter,
    title ? 'title' : (verse ?? ''),
    form,
    lemmas[lemmaOf[word] ?? -1] ?? '',
    strongs[number] ?? '',
    parsingText(corpus, parsingOf[word] ?? -1),
    glosses?.[number] ?? '',
    corpusEdition(corpus),
  ];
}

/** "preposition + noun common feminine singular absolute" */
function parsingText({ parsings, feats }: MorphCorpus, parsing: number): string {
  // A word can have several records, one for each of its parts; they are joined with a plus sign.
  // The language is taken out of each so that it does not appear in the text.
  const records = parsings[parsing]?.map((index) => {
    const { language, ...shown } = feats[index] ?? {};
    return Object.values(shown).join(' ');
  });
  return records?.join(' + ') ?? '';
}

/** "morphology-Aorist imperatives in Paul’s letters-SBLGNT.csv" */
export function morphCsvFileName(corpus: MorphCorpus, title: string): string {
  // Only the title is cut, to 60 characters; the prefix and the edition always stay whole.
  const name = fileNameOf(title, 'search').slice(0, LONGEST_TITLE);
  return `morphology-${name}-${corpusEdition(corpus)}.csv`;
}

export function corpusEdition({ text, hebrew }: MorphCorpus): string {
  // The corpus's own text name counts if it is one of these two; otherwise the language decides.
  return text === 'SBLGNT' || text === 'WLC' ? text : hebrew ? 'WLC' : 'SBLGNT';
}

export const corpusCitation = ({ corpus }: MorphCorpus) => originalTextCredits[corpus];
