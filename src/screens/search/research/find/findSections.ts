/** Computes the nine sections of a query, each shown as soon as it is there. */
import { peopleAvailable } from '@/shared/library/people/peopleIndex';
import { failedTo } from '@/utils/errorReports';
import {
  groupWriters,
  isReferenceWork,
  type LibraryBookHits,
  type StartingPoints,
  type WriterHits,
  whereToStart,
} from './books';
import { type DebateHits, debatesForQuery } from './debates';
import { type PersonHits, peopleForBooks, type TimelineHit, timelineForQuery } from './history';
import { classifyQuery } from './query';
import { rankScripture, type ScriptureHits } from './scripture';
import { type LibraryFilters, libraryQuery, researchLibrarySearch } from './searchLibrary';
import { findTopics, type TopicHits } from './topics';
import { findOriginalWords, type WordHit } from './words';

/** What each section finds, in the order in which they are shown. */
export interface SectionData {
  start: StartingPoints;
  scripture: ScriptureHits;
  words: WordHit[];
  topics: TopicHits;
  voices: WriterHits[];
  debates: DebateHits;
  people: PersonHits[];
  timeline: TimelineHit[];
  reference: LibraryBookHits[];
}

export type SectionId = keyof SectionData;

/**
 * The order of these keys is also the order of the sections in the CSV file, and sectionsWith
 * builds its states from them.
 */
export const SECTION_TITLES: Record<SectionId, string> = {
  start: 'Where to start',
  scripture: 'Scripture',
  words: 'Words in the original',
  topics: 'Topics',
  voices: 'In their own words',
  debates: 'Debates',
  people: 'People',
  timeline: 'Timeline',
  reference: 'Reference works',
};

export interface SectionState<Id extends SectionId = SectionId> {
  status: 'idle' | 'loading' | 'done' | 'error';
  /**
   * Null until the section is done, and null again after an error.
   */
  data: SectionData[Id] | null;
}

export type SectionStates = { [Id in SectionId]: SectionState<Id> };

interface SectionsRun {
  query: string;
  filters: LibraryFilters;
  isPhrase: boolean;
  signal: AbortSignal;
  /**
   * Called as each section ends, in whatever order they finish, and no longer once the signal is
   * aborted.
   */
  show<Id extends SectionId>(id: Id, state: SectionState<Id>): void;
}

/**
 * Gives each section the same status and no data.
 */
export function sectionsWith(status: 'idle' | 'loading'): SectionStates {
  const sections = Object.keys(SECTION_TITLES).map((id) => [id, { status, data: null }]);
  return Object.fromEntries(sections);
}

/** Ends when every section is there or has failed. */
export async function findSections(run: SectionsRun): Promise<void> {
  const { query, filters, isPhrase, signal } = run;

  // Catches the error of its own section, so that one failure is shown there and does not end the
  // wait for the others. After an abort both outcomes are dropped, which keeps an old search from
  // writing over a newer one.
  async function section<Id extends SectionId>(id: Id, find: Promise<SectionData[Id]>) {
    try {
      const data = await find;
      if (!signal.aborted) run.show(id, { status: 'done', data });
    } catch (error) {
      if (signal.aborted) return;
      console.warn('[research]', id, (error as Error).message);
      run.show(id, { status: 'error', data: null });
    }
  }

  const words = findOriginalWords(query);
  // The section for words gets the original promise, to show its error. What builds on the words
  // gets this one, and goes on with an empty list when they fail.
  const wordsOrNone = words.catch(failedTo('find the words', []));
  const topics = wordsOrNone.then((found) => findTopics(query, found));
  const scripture = Promise.all([
    wordsOrNone,
    topics.catch(failedTo('find the topics', null)),
  ]).then(async ([found, ofTopics]) => {
    const verses = await rankScripture(query, found, ofTopics);
    // Finding no verse may be due to the words having failed. Waiting for the original promise
    // then throws their error, so the section shows a failure and not an empty result; if the
    // words were found, this changes nothing.
    if (verses.items.length === 0) await words;
    return verses;
  });

  // Only a Strong's number has to wait for the words, because the gloss of the first one goes into
  // the library's query. Other queries go on at once with an empty gloss.
  const isNumber = classifyQuery(query).kind === 'strongs';
  const text = (isNumber ? wordsOrNone : Promise.resolve([])).then(([word]) =>
    libraryQuery(query, word?.gloss ?? ''),
  );
  // One search feeds the voices, reference works, starting points, people and timeline, so when it
  // fails, each of these that was started shows the error.
  const books = text.then((asked) =>
    researchLibrarySearch(asked, { ...filters, isPhrase, signal }),
  );
  // The debates wait for the verses, but do without them when finding them failed.
  const debates = Promise.all([text, scripture.catch(failedTo('find the verses', null))]).then(
    ([asked, verses]) => debatesForQuery(query, asked, verses, filters),
  );

  // Only an outright false from peopleAvailable leaves the people out; Promise.all takes that
  // false as a finished value.
  await Promise.all([
    section('words', words),
    section('topics', topics),
    section('scripture', scripture),
    section('voices', books.then(groupWriters)),
    section(
      'reference',
      books.then((found) => found.filter(isReferenceWork)),
    ),
    section('start', books.then(whereToStart)),
    peopleAvailable() !== false && section('people', books.then(peopleForBooks)),
    section(
      'timeline',
      books.then((found) => timelineForQuery(query, found)),
    ),
    section('debates', debates),
  ]);
}
