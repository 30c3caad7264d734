/** The answer without a language model: verses and passages of the library, in their own words. */
import type { AssistantSource } from '@contract/assistantService';
import { isOnlyScripture } from '@core/bible/scriptureWords';
import { inQuotationMarks } from '@core/text/inQuotationMarks';
import { splitSentences } from '@core/text/sentences';
import type { Bible } from '../content/followBible';
import type { FoundPassage } from '../search/judgePassages';
import { ownWords } from '../search/quotedParts';
import type { LibrarySearch } from '../search/searchLibrary';
import { numbered, pieceOf, searchPassages, toSource, VERSES_QUOTED, versesOf } from './sources';

/** Few passages have a sentence that says something by itself. */
const [PASSAGES_READ, PASSAGES_QUOTED] = [30, 6];
/** A link from the answer finds its sentence by a quotation of up to 300 characters. */
const LONGEST_QUOTATION = 290;

const NOTHING_FOUND = 'The library has no passage on this question.';
const NOTHING_FOUND_IN_PART =
  'The Restoration writers of the library have no passage on this question.';
const NOTHING_QUOTED =
  'The library has passages that may speak of this question, but no sentence that can be quoted by itself. A search of the library shows them.';
const askAll = (isWhole: boolean) => (isWhole ? '' : ' “Whole library” asks all its books.');
export const nothingFound = (isWhole: boolean) =>
  (isWhole ? NOTHING_FOUND : NOTHING_FOUND_IN_PART) + askAll(isWhole);

export function createQuotedAnswers(library: LibrarySearch, bible: Bible) {
  const isInBible = (words: string) => bible.booksWith(words, 'KJV').length > 0;
  /** Print often leaves out its quotation marks, but it is not the author's own. */
  const isScripture = (sentence: string) =>
    [sentence, ownWords(sentence)].some((words) => isOnlyScripture(words, isInBible));

  /** Of what was found, the first that can be quoted as their authors' words. */
  function quotePassages(found: FoundPassage[], query: string) {
    const quoted: { passage: FoundPassage; words: string }[] = [];
    for (const passage of library.fitting(query, found)) {
      const words = library.excerpt(passage, query, LONGEST_QUOTATION);
      if (words && !splitSentences(words).some(isScripture)) quoted.push({ passage, words });
      if (quoted.length === PASSAGES_QUOTED) break;
    }
    return quoted;
  }

  function search(query: string, isWhole: boolean) {
    const found = searchPassages(library, query, isWhole, PASSAGES_READ);
    const verses = versesOf(query, bible, VERSES_QUOTED);
    return { found, verses, quoted: quotePassages(found, query) };
  }

  return {
    /** The answer with its sources. */
    find(query: string, isWhole: boolean, mode: string, whyNoModel: string) {
      const asked = search(query, isWhole);
      // Old books have other words for "baptize babies", but they speak of the verse that answers.
      const [verse] =
        asked.quoted.length + asked.verses.length === 0 ? library.versesOn(query) : [];
      const { found, verses, quoted } = verse ? search(verse, isWhole) : asked;
      const sources = numbered([...verses, ...quoted.map(({ passage }) => toSource(passage))]);
      const quotations = sources.map((source, i) => ({
        source,
        words: quoted[i - verses.length]?.words ?? source.text,
      }));
      const missing = found.length === 0 ? nothingFound(isWhole) : NOTHING_QUOTED + askAll(isWhole);
      const text = [
        ...(quotations.length > 0 ? [quotedAnswer(quotations, mode, whyNoModel)] : []),
        ...(quoted.length === 0 ? [missing] : []),
      ].join('\n\n');
      return { sources, text };
    },

    /** An answer from sources that the page may have already; empty where they have nothing to quote. */
    quoteFrom(
      found: FoundPassage[],
      sources: readonly AssistantSource[],
      query: string,
      mode: string,
      whyNoModel: string,
    ): string {
      const verses = sources.filter(({ kind }) => kind === 'verse').slice(0, VERSES_QUOTED);
      const quotations = [
        ...verses.map((source) => ({ source, words: source.text })),
        ...quotePassages(found, query).flatMap(({ passage, words }) =>
          sources.filter(({ text }) => text === passage.text).map((source) => ({ source, words })),
        ),
      ];
      return quotations.length > 0 ? quotedAnswer(quotations, mode, whyNoModel) : '';
    },
  };
}

export interface Quotation {
  source: AssistantSource;
  /** Words of the source, as they stand. */
  words: string;
}

/** In a sermon the first sentence is a note to its writer, and stays out of the text. */
export function quotedAnswer(quotations: Quotation[], mode: string, whyNoModel: string): string {
  const introduction = `${mode === 'sermon' ? 'Note: ' : ''}${whyNoModel}, so these are passages that the search finds, in their own words.`;
  const quoted = quotations.map(({ source, words }) => {
    const { n, kind, title, author, year } = source;
    const book = [author, `*${title}*`].filter(Boolean).join(', ');
    const dated = `${book}${year ? ` (${year})` : ''}`;
    const origin = kind === 'verse' ? title : dated + pieceOf(source);
    return `> ${inQuotationMarks(words)} [${n}]\n\n${origin}`;
  });
  return [introduction, ...quoted].join('\n\n');
}
