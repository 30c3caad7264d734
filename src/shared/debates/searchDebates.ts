import {
  type Debate,
  type DebateContentItem,
  type DebateSitting,
  type DebateVerseCitation,
  debateFile,
  type LoadedDebate,
  type ScriptureUsageShard,
} from '@contract/debates';
import type { Printed } from '@contract/printed';
import { participantList, stringList } from '@core/debates/catalogText';
import { debateTextKind, normalizeDebateContent } from '@core/debates/readingText';
import { type DebateRef, parseDebateRef } from '@core/debates/references';
import { decodeScriptureCites } from '@core/debates/scriptureUsage';
import { oncePer } from '@core/oncePer';
import { asPrinted } from '@core/printed';
import { type Passage, readPassages } from '@core/search/passages';
import { isTermStopWord } from '@core/search/termStem';
import { LRUCache } from 'lru-cache';
import { contentUrl, fetchJsonOrNull } from '@/store/content';
import { debateCatalog } from './debateData';
import { debateTabs, loadDebate } from './loadDebate';
import { loadDebateVerseBook } from './ofVerse/debateVerseIndex';
import { type DebatePassageHit, rankDebatePassages } from './ranking';
import { printedPhrase } from './stems';
import { citesAny } from './typedQuery';

/** A paragraph, with its place in the reader. */
export interface DebateSearchItem extends Omit<DebateContentItem, 'type' | 'text'> {
  text: Printed;
  type?: string;
  /** The day, or the number of the letter. */
  ref?: number | string;
  sessionIndex: number;
  /** Absent where the reader doesn't show the paragraph. */
  paragraphIndex?: number;
}

export type DebateHit = DebatePassageHit<DebateSearchItem>;

/** Between the names of those who debated. */
const VERSUS = /\b(?:and|versus|vs?)\b\.?/g;

/** No query holds it. */
const BETWEEN_PARAGRAPHS = '\0';

/** So many letters tell a saying, which may go on in the next paragraph. */
const TELLING_LENGTH = 60;

/** Texts that are asked for at a time. */
const READ_AHEAD = 5;

/** The debates as they are searched, by the address of their text. All of the catalogue fit in. */
const texts = new LRUCache<string, string>({
  maxSize: 20_000_000,
  sizeCalculation: (text) => text.length + 1,
});

/** Where a debate has what was typed, from the best place on. */
const SCORES = { title: 4, record: 3, text: 2, wordsApart: 1, unnamedVerse: 0.1 };

/**
 * The debates that have what was typed, or cite the reference, the best first: those whose title or
 * catalogue record has it as it was typed, then those in whose text it stands most often, and last
 * those that have its words apart. An aborted search stops early, and its result is of no use.
 */
export async function searchDebates(query: string, signal?: AbortSignal): Promise<Debate[]> {
  const passages = readPassages(query);
  // "Ruth" does not stand in "truth".
  const phrase = new RegExp(`${/^\w/.test(query) ? '\\b' : ''}${printedPhrase(query).source}`);
  const typed = searchable(query).match(/[\p{L}\p{N}]+/gu) ?? [];
  const words = typed.filter((word) => !isTermStopWord(word));
  const unnamed = new Set((await citationsOn(passages)).map(({ debateId }) => debateId));
  const asWords = words.map((word) => new RegExp(`\\b${printedPhrase(word).source}`));

  async function scoreOf(debate: Debate): Promise<number> {
    if (phrase.test(searchable(debate.title))) return SCORES.title;
    const record = recordOf(debate);
    if (phrase.test(record) || isBetween(debate, query)) return SCORES.record;
    if (passages)
      return (
        (await citesOf(debate, passages)) || (unnamed.has(debate.id) ? SCORES.unnamedVerse : 0)
      );
    const text = await readText(debate);
    const places = text.match(new RegExp(phrase, 'g'))?.length ?? 0;
    if (places > 0) return SCORES.text + shareOf(places);
    const hasAll = (part: string) => asWords.every((word) => word.test(part));
    if (words.length < 2 || !hasAll(text)) return 0;
    // As the search within the debate finds them, or else it opens with nothing found.
    const together = text.split(BETWEEN_PARAGRAPHS).filter((part) => hasAll(part)).length;
    return together > 0 ? SCORES.wordsApart + shareOf(together) : 0;
  }

  const debates = debateCatalog();
  const scores: Promise<number>[] = [];
  const found: { debate: Debate; score: number }[] = [];
  for (const [index, debate] of debates.entries()) {
    if (signal?.aborted) break;
    scores.push(...debates.slice(scores.length, index + READ_AHEAD).map(scoreOf));
    const score = (await scores[index]) ?? 0;
    if (score > 0) found.push({ debate, score });
  }
  return found.sort((a, b) => b.score - a.score).map(({ debate }) => debate);
}

/** Grows with the count, and stays below 1. */
const shareOf = (count: number) => count / (count + 1);

/** "Gunning Denne", "Ballou vs. Kneeland" */
function isBetween({ participants }: Debate, query: string): boolean {
  const names = ` ${searchable(participantList(participants).join(' '))}`;
  const typed =
    searchable(query)
      .replace(VERSUS, ' ')
      .match(/\p{L}{2,}/gu) ?? [];
  return typed.length > 1 && typed.every((word) => names.includes(` ${word}`));
}

function recordOf(debate: Debate): string {
  const { title, subtitle, description, date, location, propositions, claims = [] } = debate;
  const stated = typeof propositions === 'string' ? [propositions] : (propositions ?? []);
  const texts = [
    ...[title, subtitle, description, date, location],
    ...participantList(debate.participants),
    ...[debate.categories, debate.topics, debate.tags].flatMap(stringList),
    ...[...stated, ...claims].map((it) => (typeof it === 'string' ? it : it.text)),
  ];
  return searchable(texts.filter(Boolean).join(BETWEEN_PARAGRAPHS));
}

/** "The Lord's day" is printed with either apostrophe. */
function searchable(text: string): string {
  return text.toLowerCase().replaceAll('’', "'");
}

/** How often one of the passages is cited in what is printed of the debate. */
async function citesOf(debate: Debate, passages: readonly Passage[]): Promise<number> {
  const usage = await fetchJsonOrNull<ScriptureUsageShard>(
    debateFile('scripture-usage', debate.id),
  );
  const { cites = [], beside = [], speakers = [] } = usage ?? {};
  const all = decodeScriptureCites({ cites: [...cites, ...beside], speakers });
  return shareOf(all.filter((cite) => citesAny(passages, asPassage(cite))).length);
}

function asPassage({ book, chapter, verse, verseEnd }: DebateRef): Passage {
  return { book, chapter, verse: verse ?? undefined, rangeEnd: verseEnd ?? undefined };
}

/** What the debates say on the passages, also where a speaker gives the words of a verse without its place. */
async function citationsOn(passages: readonly Passage[] | null): Promise<DebateVerseCitation[]> {
  const names = new Set(passages?.map(({ book }) => book));
  const books = await Promise.all([...names].map(loadDebateVerseBook));
  return books.flatMap(Object.entries<DebateVerseCitation[]>).flatMap(([key, citations]) => {
    const ref = parseDebateRef(key);
    return passages && ref && citesAny(passages, asPassage(ref)) ? citations : [];
  });
}

async function readText(debate: Debate): Promise<string> {
  const address = contentUrl(debateFile('text', debate.id));
  const known = texts.get(address);
  if (known !== undefined) return known;
  const loaded = await loadDebate(debate);
  if (!loaded) return '';
  const text = searchable(paragraphsOf(loaded).join(BETWEEN_PARAGRAPHS));
  texts.set(address, text);
  return text;
}

function paragraphsOf(debate: LoadedDebate): string[] {
  const kind = debateTextKind(debate);
  const sittings = (kind !== 'unknown' && debate[kind]) || [];
  return sittings
    .flatMap(({ speeches = [], content = [] }) => [
      ...speeches.flatMap(({ paragraphs = [] }) => paragraphs),
      ...content,
    ])
    .map((it) => (typeof it === 'string' ? it : String(it.text ?? '')));
}

/**
 * The paragraphs of a debate in which every word of the query has a match, the best first. After those
 * that name a verse come those that only give its words.
 */
export async function searchInDebate(
  debate: Debate | LoadedDebate | string,
  query: string,
): Promise<DebateHit[]> {
  const loaded = isLoaded(debate) ? debate : await loadDebate(debate);
  if (!loaded) return [];
  const items = searchItemsOf(loaded);
  const hits = rankDebatePassages(items, query);
  const found = new Set(hits.map(({ itemIndex }) => itemIndex));
  const citations = await citationsOn(readPassages(query));
  const sayings = citations
    .filter(({ debateId }) => debateId === loaded.id)
    .flatMap(({ sides }) => sides.flatMap(({ printed }) => printed ?? []));
  const unnamed = items.flatMap((item, itemIndex) => {
    const place = found.has(itemIndex) ? undefined : placeOfSaying(item.text, sayings);
    return place ? { ...item, ...place, itemIndex, score: 0, near: false } : [];
  });
  return [...hits, ...unnamed];
}

function placeOfSaying(text: string, sayings: readonly string[]) {
  for (const saying of sayings) {
    const start = text.indexOf(saying.slice(0, TELLING_LENGTH));
    if (start >= 0) return { start, end: Math.min(text.length, start + saying.length) };
  }
  return undefined;
}

function isLoaded(debate: Debate | LoadedDebate | string): debate is LoadedDebate {
  return typeof debate === 'object' && '_loaded' in debate && debate._loaded;
}

const searchItemsOf = oncePer(debateSearchItems);

/** In the order of the text; of a sitting with speeches and a content list, the speeches first. */
export function debateSearchItems(debate: LoadedDebate): DebateSearchItem[] {
  const kind = debateTextKind(debate);
  if (kind === 'unknown') return [];
  return debateTabs(debate).flatMap((tab, sessionIndex) => {
    const fields = {
      sessions: { type: 'session', ref: tab.day, sessionIndex },
      letters: { type: 'letter', ref: tab.letterNumber, sessionIndex },
      transcript: { sessionIndex },
    }[kind];
    const toItem = (item: DebateContentItem, paragraphIndex?: number) => {
      const text = typeof item.text === 'string' ? item.text : asPrinted('');
      return { ...item, text, ...fields, paragraphIndex };
    };
    const hidden = hiddenSpeeches(debate[kind]?.[sessionIndex]);
    return [...hidden.map((item) => toItem(item)), ...(tab.content ?? []).map(toItem)];
  });
}

/** The reader shows a sitting's content list in place of its speeches. */
function hiddenSpeeches(sitting: DebateSitting | undefined): DebateContentItem[] {
  if (!sitting?.content || !sitting.speeches) return [];
  const [tab] = normalizeDebateContent({ sessions: [{ ...sitting, content: undefined }] });
  return tab?.content ?? [];
}
