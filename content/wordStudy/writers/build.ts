/*
 * Goes through the library paragraph by paragraph, finds the Greek and Hebrew words named there,
 * and files each passage that explains one under the word's number. The lexicons and corpora are
 * read first, since the word finder and the commentators are built from them. Two maps run through
 * all books: one counts the paragraphs that name a word, the other gathers its explanations.
 * Passages with a known writer also go to the commentators, with what verseOf gives for their
 * paragraph. The files are written only after the last book, when the groups are complete.
 */
import type { HebrewMasterLexicon, LemmaRow } from '@contract/lexicons';
import type { MorphCorpusId, MorphFormsTable } from '@contract/morphology';
import type { WriterPassage, WritersIndex } from '@contract/wordStudy';
import { VERSE_COUNTS_PATH } from '@core/bible/text';
import { createVerseExists } from '@core/bible/verseCounts';
import { addToGroup } from '@core/groupBy';
import { writerOf } from '@core/text/quotations';
import { pageOf, readBooks } from '../../people/books';
import type { Folder, StepContext } from '../../step';
import { readCorpus } from '../corpus';
import { createCommentators } from './commentators';
import { explanationsIn } from './explanations';
import { readMeanings } from './meanings';
import type { writers } from './step';
import { createWordFinder } from './wordFinder';
import { type Explanation, groupOf, groupWriters } from './writers';

const ENCYCLOPEDIA = 'international-standard-bible-encyclopaedia';

export function build({ outputOf, output }: StepContext<typeof writers>): void {
  const [library, bibles] = [outputOf('library'), outputOf('bibles')];
  const read = (folder: Folder, id: MorphCorpusId, inLatin: Map<string, string>) => ({
    corpus: readCorpus(folder, id),
    forms: JSON.parse(folder.text(`/data/morph/${id}-forms.json`)) as MorphFormsTable,
    inLatin,
  });
  const lemmas: LemmaRow[] = JSON.parse(
    outputOf('lexicons/greek').text('/data/greeklex/lemmas.json'),
  );
  const master: HebrewMasterLexicon = JSON.parse(
    outputOf('lexicons/hebrew').text('/lexicon/hebrew-lexicon-master.json'),
  );
  // The zeros after the G are dropped, so G0026 becomes G26, the form without padding that the
  // names of the written files have.
  const greek = read(
    outputOf('originals/greek'),
    'greek-nt',
    new Map(lemmas.map(([, strongs, translit]) => [strongs.replace(/^G0+/, 'G'), translit])),
  );
  const hebrew = read(
    outputOf('originals/hebrew'),
    'hebrew-ot',
    new Map(Object.values(master.lexicon).map(({ id, transliteration }) => [id, transliteration])),
  );
  const finder = createWordFinder(
    [greek, hebrew],
    readMeanings(outputOf('wordStudy/english'), outputOf('lexicons/hebrew')),
    readEnglishWords(bibles),
  );
  const counts = JSON.parse(bibles.text(VERSE_COUNTS_PATH));
  const commentators = createCommentators(
    { greek: greek.corpus, hebrew: hebrew.corpus },
    createVerseExists(() => counts),
  );

  const naming = new Map<string, number>();
  const explaining = new Map<string, Explanation[]>();
  for (const book of readBooks(library)) {
    const { record, version } = book;
    // Other books have too many words of other languages; these have few but well-known ones.
    const hasLatinLetters = book.slug === ENCYCLOPEDIA || groupOf(record) === 'restoration';
    const findWords = (text: string, heading: string) => [
      ...finder.inItsLetters(text),
      ...(hasLatinLetters ? finder.inLatinLetters(text, heading) : []),
    ];
    // Made anew for each book from its whole XML, so it may be asked only about paragraphs of that
    // same book.
    const verseOf = commentators.versesIn(library.text(record.xmlUrl), book.slug);
    for (const { title, paragraphs } of book.sections) {
      for (const paragraph of paragraphs) {
        const { pn, author, year, text } = paragraph;
        const named = findWords(text, title);
        // A paragraph counts once for a word, however often it names it: three mentions of G907
        // add 1.
        for (const key of new Set(named.map(({ key }) => key)))
          naming.set(key, (naming.get(key) ?? 0) + 1);
        for (const [key, quote] of explanationsIn(text, named)) {
          const page = pageOf(paragraph, quote);
          const passage: WriterPassage = {
            quote,
            title: record.shortTitle ?? record.title,
            year,
            page: page === undefined ? undefined : String(page),
            section: title || undefined,
            bookId: record.id,
            pn,
            bv: version,
            snippet: quote.slice(0, 60),
            book: book.slug,
          };
          // writerOf gets the place of the quote within the paragraph, so the quote has to be a
          // literal piece of the text; if it recurs, indexOf takes the first.
          const words = { text, index: text.indexOf(quote), length: quote.length, author };
          // He may only quote it.
          const writer = writerOf([words]) ?? '';
          // A passage without a writer is still filed, with an empty author, but it gives no
          // remark at a verse.
          addToGroup(explaining, key, { record, author: writer, passage });
          if (writer) commentators.add(key, passage, verseOf(pn));
        }
      }
    }
  }

  for (const [key, found] of explaining)
    output.json(`/data/wordstudy/writers/${key}.json`, groupWriters(found));
  const index: WritersIndex = {
    rows: Object.fromEntries(
      [...naming].map(([key, count]) => {
        // A word that is named in 12 paragraphs but explained in none gets the row [0, 12] and no
        // file of its own.
        const explained = explaining.get(key)?.length ?? 0;
        return [key, [explained, count]];
      }),
    ),
  };
  output.json('/data/wordstudy/writers-index.json', index);
  const remarks = commentators.file();
  output.json('/data/wordstudy/commentators.json', remarks);
  console.log(
    `The library explains ${explaining.size} of the ${naming.size} Greek and Hebrew words that it names, and comments on ${Object.keys(remarks.words).length} at a verse`,
  );
}

/** These are English too, though no English Bible has them. */
const ALSO_ENGLISH = ['analysis', 'pasch'];

/** All words of the English Bibles but those that begin with a capital. */
function readEnglishWords(bibles: Folder): Set<string> {
  const files = bibles.list().filter((path) => path.includes('/bibles/'));
  // Words under four letters are left out too. The word boundary keeps the "srael" of "Israel"
  // from counting; a word that is printed both ways is kept for its small-letter form.
  const words = files.flatMap((path) => bibles.text(path).match(/\b[a-z]{4,}\b/g) ?? []);
  return new Set([...words, ...ALSO_ENGLISH]);
}
