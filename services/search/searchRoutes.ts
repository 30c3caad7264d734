/*
 * Turns request fields into library searches and shapes what is found into replies. The routes
 * that search clean the question first and go through one helper, which bounds the number of
 * passages and hands the query to the library. The fullest route also asks the writer for an
 * answer, in the same request or announced for later, and gathers verses from that answer or from
 * the passages. Nothing is kept here between requests.
 */
import type { AccountSearchReply, LibraryCitation } from '@contract/searchService';
import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import { asPrinted, sentencesAround } from '@core/printed';
import { escapeHtml } from '@core/text/escapeHtml';
import { text } from '../account/fields';
import type { AnswerWriter } from '../assistant/answerWriter';
import type { BackEndRoutes } from '../backEnds/backEnds';
import type { Bible } from '../content/followBible';
import { describeBook, toCitation } from './citations';
import type { LibrarySearch } from './searchLibrary';

const USUAL_COUNT = 18;
/** What comes after that many letters is not searched for: it would keep all others waiting. */
const LONGEST_QUESTION = 2000;
/** As many as a page asks for to filter them. */
const MOST_PASSAGES = 600;
const LONGEST_BLURB = 300;
/** Those of the first passages are what the answer is about. */
const PASSAGES_WITH_SCRIPTURES = 8;
const MOST_SCRIPTURES = 12;

export function searchRoutes(
  library: LibrarySearch,
  writer: AnswerWriter,
  bible: Bible,
): BackEndRoutes {
  function search(query: string, count: unknown, author?: unknown, books?: string[]) {
    // `NaN` and 0 are both falsy, so a missing count, "abc" or 0.5 gives 18; -3 is raised to 1,
    // 7.9 becomes 7 and 5000 is cut to 600.
    const limit = Math.min(Math.max(Math.floor(Number(count)) || USUAL_COUNT, 1), MOST_PASSAGES);
    return library.search({ query, limit, author: authorOf(author), books });
  }

  return {
    'GET /'() {
      // The number is dropped, but if counting throws, no success is reported.
      library.count();
      return { success: true };
    },

    async 'POST /search-v2'(fields, { signal, mayUseModel }) {
      const { query, top_k, author, books } = fields;
      const question = questionIn(query);
      const start = performance.now();
      // Anything but a list means no choice of books; an empty list is passed on as it is.
      const wanted = Array.isArray(books) ? books : undefined;
      const found = search(question, top_k, author, wanted);
      const citations = found.map(toCitation);
      // Taken before the writer is consulted: `synthesis_time_ms` covers the wait for it, and also
      // the topics, corrections and counts worked out in the reply.
      const searched = performance.now();
      const isAsked = mayUseModel && found.length > 0;
      // Not awaited when the model is barred or nothing was found; `why_no_answer` then stays
      // undefined, as it does when the answer is to follow.
      const isAnswered = isAsked && (await writer.isReady());
      const isLater = fields.answer_later === true;
      const written =
        isAnswered && !isLater ? await writer.answerSearch(question, found, signal) : undefined;
      const answer = written?.answer ?? null;
      // Without an answer, or with an empty one, the verses come from the question and the first 8
      // passages.
      return {
        success: true,
        query: question,
        answer,
        answer_follows: isAnswered && isLater,
        why_no_answer: isAsked && !isAnswered ? writer.whyNotReady : written?.whyNone,
        quoted: written?.quoted ?? [],
        confidence: found[0]?.coverage ?? 0,
        scriptures: answer
          ? scripturesOf([citedWords(answer)], bible)
          : scripturesOf([question, ...textsOf(citations)], bible),
        follow_ups: [],
        topics: library.wordsOf(question),
        corrections: library.correctionsOf(question),
        missing_phrases: library.missingPhrasesOf(question),
        sub_queries: [],
        citations,
        sources_used: citations.length,
        passages_found: Math.max(
          citations.length,
          library.countAll(question, authorOf(author), wanted),
        ),
        search_time_ms: Math.round(searched - start),
        synthesis_time_ms: Math.round(performance.now() - searched),
      };
    },

    'POST /quick-search'({ query, top_k, limit }) {
      // 10 stands in only when both fields are null or missing; a `top_k` of "abc" ends as 18.
      const stories = search(questionIn(query), top_k ?? limit ?? 10).map(library.readStory);
      // One shared passage is enough to drop a story, and a dropped one marks nothing: of stories
      // 4-5, 5-6 and 6-7 the first and third stay. So fewer results than asked for may come back.
      const shown = new Set<number>();
      const results = stories.flatMap(({ passages: story, text: content }) => {
        const [first] = story;
        // Several passages of one story may have been found.
        if (!first || story.some(({ id }) => shown.has(id))) return [];
        for (const { id } of story) shown.add(id);
        const isByOne = story.every(({ author }) => author === first.author);
        const passage = { ...first, author: isByOne ? first.author : '' };
        return {
          ...toCitation(passage),
          title: passage.sectionTitle || passage.title,
          content,
          source: describeBook(passage),
        };
      });
      return { success: true, results };
    },

    'GET /stats'() {
      return {
        success: true,
        stats: { books: library.books().length, total_chunks: library.count() },
      };
    },
    'GET /books': () => ({ success: true, books: library.books() }),

    'GET /search'({ q, mode, limit }): AccountSearchReply {
      // Inner quotation marks go, so that phrase mode can wrap all the words as a single phrase.
      const words = questionIn(q ?? '')
        .replaceAll('"', ' ')
        .trim();
      const found = search(mode === 'phrase' ? `"${words}"` : words, limit);
      return {
        results: found.map((passage) => ({
          bookId: String(passage.bookId),
          title: passage.title,
          author: passage.bookAuthor,
          year: passage.year,
          category: passage.category,
          sectionIdx: passage.fileIndex,
          sectionTitle: passage.sectionTitle,
          sectionAuthor: passage.author,
          blurb: escapeHtml(
            library.excerpt(passage, words, LONGEST_BLURB) ||
              sentencesAround(asPrinted(passage.text), 0, 0, LONGEST_BLURB),
          ),
        })),
      };
    },
  };
}

const questionIn = (field: unknown) => text(field).slice(0, LONGEST_QUESTION);

const authorOf = (field: unknown) => (typeof field === 'string' ? field : '');

const textsOf = (citations: LibraryCitation[]) =>
  citations.slice(0, PASSAGES_WITH_SCRIPTURES).map((it) => it.text);

/** A printed text in a note may name verses that the answer does not speak of. */
const citedWords = (answer: string) => answer.replace(/“[^‹›]*”(?=›)/g, '');

/**
 * Whole chapters are left out: "John 3" goes, "John 3:16" stays. Repeats are removed before the
 * cut, so they use up none of the 12 places.
 */
function scripturesOf(texts: string[], { verseExists }: Bible): string[] {
  const refs = texts.flatMap((each) => findScriptureRefs(each, { verseExists }));
  const named = refs.filter(({ verse }) => verse).map(({ formatted }) => formatted);
  return [...new Set(named)].slice(0, MOST_SCRIPTURES);
}
