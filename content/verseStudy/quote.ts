/*
 * Finds the full sentences behind a quotation of which only the first words are written down. The
 * catalogs and the debate tags are parsed once when the finder is made; commentary files are read
 * at each lookup, for the Bible book concerned. A quotation's work is looked for among the debates
 * and the library books, and then its opening words in that work's tagged passages or in its
 * comments on the verse. A work in neither catalog gives null, but a known work without those
 * words throws, so a slip in the opening words stops the caller.
 */
import {
  DEBATE_CATALOG_FILE,
  DEBATE_TAGS_FILE,
  type Debate,
  type DebateTagIndex,
} from '@contract/debates';
import { CATALOG_FILE, type CatalogBook } from '@contract/libraryCatalog';
import {
  bibleBookSlug,
  COMMENTARY_FOLDER,
  type CommentaryPopupIndex,
  type CommentaryTexts,
} from '@contract/verseIndex';
import type { DebateVoice } from '@contract/verseStudy';
import { joinPresent } from '@core/citations/pieces';
import { asPrinted, sentencesAround } from '@core/printed';
import type { StepContext } from '../step';
import type { Quotation } from './disputedVerse';

/** Finds the words of a quotation. Null when its work could not be built on this machine. */
export type Quote = (quotation: Quotation, verse: string) => DebateVoice | null;

/**
 * The four outputs must have been built before this is called, since three of them are read at
 * once.
 */
export function createQuote(outputOf: StepContext['outputOf']): Quote {
  const debates: Debate[] = JSON.parse(outputOf('debates/catalog').text(DEBATE_CATALOG_FILE));
  const marks: DebateTagIndex = JSON.parse(outputOf('debates/analysis').text(DEBATE_TAGS_FILE));
  const books: CatalogBook[] = JSON.parse(outputOf('library').text(CATALOG_FILE));
  const comments = outputOf('verseIndex');

  // Searches the tagged passages and not the whole debate, so a quotation can be found only where
  // a tag holds its opening words. The verse plays no part here.
  function fromDebate({ id, title, date = '' }: Debate, opening: string): DebateVoice | undefined {
    // The match is exact, in capitals, spelling and punctuation. The first tag that fits wins, so
    // an opening that occurs in several passages of a debate should be made longer.
    const tag = Object.values(marks.tags).find(
      ({ debateId, verbatimText }) => debateId === id && verbatimText?.includes(opening),
    );
    // A passage without a speaker cannot be credited to anybody and counts as not found, which
    // makes the caller throw.
    if (!tag?.speaker || !tag.verbatimText) return undefined;
    // Takes the first four digits in a row as the year, so a date such as "12 June 1653" gives
    // "1653". Without a date, or without such digits, the year is an empty string.
    const year = /\d{4}/.exec(date)?.[0] ?? '';
    const start = tag.verbatimText.indexOf(opening);
    const snippet = sentencesAround(tag.verbatimText, start, tag.verbatimText.length);
    // The person whose words they are comes before the one who speaks them, as when a speaker
    // reads out another's text.
    return { author: tag.wordsBy ?? tag.speaker, year, work: title, snippet };
  }

  // Looks up the comments on one verse in a pair of files for its Bible book: one says which
  // comments belong to which chapter and verse, the other holds their texts by work and position.
  // Gives undefined if this work has no comment there with the opening words.
  function fromCommentary(
    { year, title }: CatalogBook,
    { work, opening }: Quotation,
    verse: string,
  ): DebateVoice | undefined {
    // Takes a single verse only: "1 Peter 3:21" gives "1 Peter", "3" and "21". A range does not
    // match and leaves all three empty.
    const [, book = '', chapter = '', number = ''] = /^(.+) (\d+):(\d+)$/.exec(verse) ?? [];
    const file = `${COMMENTARY_FOLDER}${bibleBookSlug(book)}-index`;
    const { index, meta }: CommentaryPopupIndex = JSON.parse(comments.text(`${file}.json`));
    const texts: CommentaryTexts = JSON.parse(comments.text(`${file}-text.json`));
    // A chapter or verse without comments gives an empty list, and so ends as not found. Entries
    // that are not objects, or that belong to another work, are dropped by the step that follows.
    const found = (index[chapter]?.[number] ?? [])
      .flatMap((entry) => (typeof entry === 'object' && entry.book === work ? [entry] : []))
      .map(({ idx, author = meta[work]?.author }) => ({ author, text: texts[work]?.[idx] }))
      .find(({ text }) => text?.includes(opening));
    // Besides the missing entry, this settles for the compiler that the text is there.
    if (!found?.text) return undefined;
    const { author = '', text } = found;
    const snippet = sentencesAround(asPrinted(text), text.indexOf(opening));
    return {
      author,
      year: String(year ?? ''),
      work: title,
      snippet,
    };
  }

  // The place defaults to the verse under discussion. A quotation that names another place is
  // searched for there instead.
  return (quotation, verse) => {
    const { work, opening, on = verse } = quotation;
    const debate = debates.find(({ id }) => id === work);
    // A book is known by the address of its XML file, so the work must be the file's name without
    // its ending: "barnes-matthew-to-acts" stands for "/xml-v3/barnes-matthew-to-acts.xml".
    const book = books.find(({ xmlUrl }) => xmlUrl === `/xml-v3/${work}.xml`);
    // Null means that neither catalog has the work, which callers must expect where not everything
    // is built. It is kept apart from the error below, which means that the work is there and the
    // words are not.
    if (!debate && !book) return null;
    // A debate comes first if both catalogs should know the same name.
    const voice = debate
      ? fromDebate(debate, opening)
      : book && fromCommentary(book, quotation, on);
    if (!voice) throw new Error(`${work} does not say "${opening}" on ${on}`);
    // Words taken from another verse say so beside the year. Wesley is quoted on Acts 2:38 from
    // his note on Acts 22:16, so "on Acts 22:16" is joined to the year. The voice is copied, not
    // changed.
    return on === verse ? voice : { ...voice, year: joinPresent([voice.year, `on ${on}`]) };
  };
}
