/*
 * Builds groups of suggestions from a query and the chips picked so far. gatherSuggestions starts
 * its sources side by side: the group of the last chip, a typed passage, and the searches in
 * GENERAL. It yields the whole list again as parts arrive. Picking an item acts on the study,
 * opens a screen or sets chips; a new chip is then the context of a later run, in which ofLastChip
 * shows what lies behind it.
 */
import { findBook } from '@core/bible/books';
import { plainVerseText } from '@core/bible/verseMarkup';
import { parseVerseRef } from '@core/bible/verseReferences';
import { groupBy } from '@core/groupBy';
import { oneLine } from '@core/text/oneLine';
import { plural } from '@core/text/plural';
import { openScreen } from '@/kit/openScreen';
import { findVerseText } from '@/scripture/bibleService';
import { refHeading, refLabel } from '@/scripture/verseRef';
import { bibleSearchEngine } from '@/shared/search/bibleSearchEngine';
import { corpusIndex } from '@/shared/search/corpusIndex/corpusIndex';
import { booksForQuery } from '@/shared/search/corpusIndex/corpusTermIndex';
import { filterEntries } from '@/shared/search/tags/filterEntries';
import { peopleCounts, peopleEntries } from '@/shared/search/tags/peopleIndex';
import type { PeopleVocab } from '@/shared/search/tags/peopleNames';
import type { SourcePlace } from '@/shared/search/tags/sources';
import { entriesForTag, tagCounts } from '@/shared/search/tags/tagIndex';
import { failedTo } from '@/utils/errorReports';
import { sleep } from '@/utils/sleep';
import type { StudyActions } from '../actions';
import { readPlace } from '../verseTab';
import { findOriginalWords } from './originalWords';
import { searchWriting } from './writing';

/** What the suggestions are narrowed to, step by step. */
export interface SearchChip {
  kind: 'topic' | 'theme' | 'word' | 'tag' | 'person' | 'source';
  value: string;
  label: string;
  /** Of a topic or theme: "John 3:16". */
  refs?: readonly string[];
}

export interface Suggestion {
  label: string;
  meta?: string;
  pick(): void;
}

export interface SuggestionGroup {
  heading: string;
  items: Suggestion[];
}

interface SuggestionContext {
  /** Trimmed. */
  query: string;
  /**
   * The last one decides which group comes first. A source chip stands after the tag or person it
   * narrows, which is read back as the first.
   */
  chips: readonly SearchChip[];
  /**
   * Without it the People group stays empty and a person chip finds no entries.
   */
  people?: PeopleVocab;
  actions: StudyActions;
  setChips(chips: readonly SearchChip[]): void;
  /** Studies a typed passage. */
  study(typed: string): void;
}

type Entry = SourcePlace & { snippet: string };

const SOURCE_LABELS: Record<string, string> = {
  note: 'Notes',
  margin: 'Margins',
  library: 'Library notes',
  mystudy: 'My Study',
};
const SHORT_LIST = 6;
const LONG_LIST = 8;
const VERSE_META = 90;
const DOCUMENT_META = 80;
const SNIPPET = 120;
/** Enough of a document for its first letters to be left when its marks are taken out. */
const BEGINNING = 2000;

/** What is found by then comes together. After a start some sources first load their indexes. */
const WAIT_FOR_ALL_MS = 300;

/**
 * A typed passage is offered at once, and the rest as it is found, each kind in its own place. What is
 * quick comes together, so that little moves under the mouse.
 */
export async function* gatherSuggestions(
  context: SuggestionContext,
): AsyncGenerator<SuggestionGroup[]> {
  const { query, chips } = context;
  const passage = query ? passageGroup(context) : [];
  // With a chip set, the chip's group belongs above the passage, so the passage does not go ahead
  // alone.
  if (chips.length === 0 && passage.length > 0) yield passage;
  // The order here is the order of the groups. Each row is a promise or a list of promises, and
  // flat() makes one list of them. Without a query, only the chip's part, if any, and an empty
  // passage remain.
  const parts = [
    chips.length > 0 ? [ofLastChip(context)] : [],
    Promise.resolve(passage),
    query ? GENERAL.map((gather) => gather(context)) : [],
  ].flat();
  // One slot for each part, filled whenever it arrives, so a late part cannot change the order of
  // the others.
  const found = parts.map((): SuggestionGroup[] => []);
  // Each promise resolves to its own key in the map, which tells the race below which one to take
  // out.
  const waiting = new Map(
    parts.map((part, place) => {
      // One service that fails must not hide the others.
      const gathered = part.catch(failedTo('make suggestions', [])).then((groups) => {
        found[place] = groups.filter(({ items }) => items.length > 0);
        return place;
      });
      return [place, gathered];
    }),
  );
  // When every part is in before the time is up, the map is emptied and the loop below does not
  // run.
  const all = Promise.all(waiting.values()).then(() => waiting.clear());
  await Promise.race([all, sleep(WAIT_FOR_ALL_MS)]);
  yield found.flat();
  while (waiting.size > 0) {
    waiting.delete(await Promise.race(waiting.values()));
    yield found.flat();
  }
}

/**
 * Both picks pass on the text as typed, not the label, so its reading is left to the action. Text
 * that is no place gives no group.
 */
function passageGroup({ query, actions, study }: SuggestionContext): SuggestionGroup[] {
  const place = readPlace(query);
  if (!place) return [];
  const label = refHeading(refLabel(place));
  const items = [
    { label: `Study ${label}`, pick: () => study(query) },
    { label: `Go to ${label}`, pick: () => actions.goToVerse(query) },
  ];
  return [{ heading: 'Reference', items }];
}

/**
 * A topic, theme or word lists its verses; a source lists its results; a tag or person lists the
 * sources it occurs in. An empty query is part of every text, so a chip alone shows all it has.
 */
async function ofLastChip(context: SuggestionContext): Promise<SuggestionGroup[]> {
  const { chips, query, actions, setChips } = context;
  const last = chips.at(-1);
  if (!last) return [];
  const { kind, value, label, refs = [] } = last;
  const wanted = query.toLowerCase();
  const holds = (text: string) => text.toLowerCase().includes(wanted);

  if (kind === 'topic' || kind === 'theme' || kind === 'word') {
    const verses = kind === 'word' ? await corpusIndex.versesForStrongs(value) : refs;
    // A reference is kept if the query fits it as written or as its heading, since the two may be
    // spelled differently.
    const items = inBibleOrder(verses.filter((ref) => holds(ref) || holds(refHeading(ref)))).map(
      (place) => {
        // This label is the verse's and hides the chip's, which the heading after the loop uses.
        const label = refHeading(place);
        const meta = beginningOf(findVerseText(place.book, place.chapter, place.verse) ?? '');
        return { label, meta, pick: () => actions.goToVerse(refLabel(place)) };
      },
    );
    return [{ heading: `${label} — verses`, items }];
  }

  if (kind === 'source') {
    // A source chip holds no entries of its own: they come from the tag or person before it, and
    // are then cut down to the source and the query.
    const entries = chips[0] ? await entriesOf(chips[0], context) : [];
    const items = entries
      .filter(({ source, ref, snippet }) => source === value && (holds(ref) || holds(snippet)))
      .map((entry) => resultOf(entry, entry.snippet, entry.snippet, actions));
    return [{ heading: 'Results', items }];
  }

  const bySource = groupBy(await entriesOf(last, context), ({ source }) => source);
  const items = [...bySource].map(([source, entries]) => {
    const name = SOURCE_LABELS[source] ?? source;
    return {
      label: `in ${name}`,
      meta: String(entries.length),
      pick: () => setChips([...chips, { kind: 'source', value: source, label: name }]),
    };
  });
  return [{ heading: `${label} — where`, items }];
}

/**
 * Only tags and persons have entries here. The other kinds, and a person before the vocabulary is
 * there, give an empty list.
 */
async function entriesOf(
  { kind, value }: SearchChip,
  { people: vocab }: SuggestionContext,
): Promise<Entry[]> {
  if (kind === 'tag') return entriesForTag(value);
  if (kind !== 'person' || !vocab) return [];
  return filterEntries(await peopleEntries({ vocab }), { person: value });
}

/**
 * The meta is shown with the reference, while the snippet is handed on when the row is picked.
 * Writing gives them different lengths, 80 and 120 characters.
 */
function resultOf(
  { id, source, ref, nav }: SourcePlace,
  meta: string,
  snippet: string,
  actions: StudyActions,
): Suggestion {
  const result = { id, kind: 'result', source, title: ref, snippet, nav };
  return { label: ref, meta, pick: () => actions.gather(result) };
}

/** What any query finds beside a passage, in this order. */
const GENERAL: ((context: SuggestionContext) => Promise<SuggestionGroup[]>)[] = [
  async (context) => {
    const topics = await corpusIndex.searchTopics(context.query, SHORT_LIST);
    return [{ heading: 'Topics', items: topicItems('topic', topics, context) }];
  },

  async (context) => {
    const themes = await corpusIndex.searchDebateTopics(context.query, SHORT_LIST);
    return [{ heading: 'Themes', items: topicItems('theme', themes, context) }];
  },

  async ({ query, actions }) => {
    const options = { translation: 'kjv', limit: LONG_LIST };
    const hits = await bibleSearchEngine.smartSearchAsync(query, options);
    const items = hits.map((hit) => {
      const label = refHeading(hit);
      const meta = beginningOf(hit.text);
      return { label, meta, pick: () => actions.goToVerse(label) };
    });
    return [{ heading: 'Verses', items }];
  },

  async ({ query }) => {
    const books = await booksForQuery(query, LONG_LIST);
    const items = books.map(({ bookId, bookTitle, occurrences }) => {
      const data = { openBookId: bookId, searchTerm: query };
      const pick = () => openScreen('LIBRARY', data, 'otherPane');
      return { label: bookTitle || bookId, meta: plural(occurrences, 'hit'), pick };
    });
    return [{ heading: 'Library', items }];
  },

  async ({ query, actions }) =>
    [...(await searchWriting(query))].map(([source, documents]) => ({
      heading: SOURCE_LABELS[source] ?? source,
      items: documents.map((document) => {
        const text = oneLine(document.text.slice(0, BEGINNING));
        return resultOf(document, text.slice(0, DOCUMENT_META), text.slice(0, SNIPPET), actions);
      }),
    })),

  async ({ query, actions, setChips }) => {
    const words = await findOriginalWords(query, SHORT_LIST);
    const items = words.map((word) => {
      const { strongs, lemma, gloss } = word;
      const label = lemma || strongs;
      return {
        label: gloss ? `${label} — ${gloss}` : label,
        meta: strongs,
        // The word opens and also becomes the chip, whose number later finds its verses.
        pick() {
          actions.openWord(word);
          setChips([{ kind: 'word', value: strongs, label }]);
        },
      };
    });
    return [{ heading: 'Words', items }];
  },

  async ({ query, setChips }) => {
    const found = (await tagCounts()).filter(({ tag }) => holdsQuery(tag, query));
    const items = found.map(({ tag, count }) => ({
      label: `#${tag}`,
      meta: plural(count, 'hit'),
      pick: () => setChips([{ kind: 'tag', value: tag, label: `#${tag}` }]),
    }));
    return [{ heading: 'Hashtags', items }];
  },

  async ({ query, people: vocab, setChips }) => {
    const all = vocab ? await peopleCounts({ vocab }) : [];
    const items = all
      .filter(({ person }) => holdsQuery(person, query))
      .map(({ person, count }) => ({
        label: person,
        meta: plural(count, 'mention'),
        pick: () => setChips([{ kind: 'person', value: person, label: person }]),
      }));
    return [{ heading: 'People', items }];
  },
];

/** The works list the verses of a topic by its parts, which are not shown here. */
function inBibleOrder(refs: readonly string[]) {
  // A reference that cannot be read falls out here, before the sort needs its parts.
  const places = refs.flatMap((ref) => parseVerseRef(ref) ?? []);
  // A book that is not found counts as 0, ahead of those with higher ids.
  const bookOf = ({ book }: { book: string }) => findBook(book)?.id ?? 0;
  // Chapters and verses are compared as numbers, not as text: John 3:2 comes before John 3:16.
  return places.sort((a, b) => bookOf(a) - bookOf(b) || a.chapter - b.chapter || a.verse - b.verse);
}

/**
 * Marks are taken out before the cut, so that none is sliced in half and the 90 characters are all
 * text.
 */
const beginningOf = (verse: string) => plainVerseText(verse).slice(0, VERSE_META);

function holdsQuery(name: string, query: string): boolean {
  return name.toLowerCase().includes(query.toLowerCase());
}

function topicItems(
  kind: 'topic' | 'theme',
  topics: readonly { topic: string; refs: string[] }[],
  { setChips }: SuggestionContext,
): Suggestion[] {
  return topics.map(({ topic, refs }) => ({
    label: topic,
    meta: plural(refs.length, 'verse'),
    // The references travel in the chip, so ofLastChip can list the verses without a second
    // search. The new list of one replaces the chips before it.
    pick: () => setChips([{ kind, value: topic, label: topic, refs }]),
  }));
}
