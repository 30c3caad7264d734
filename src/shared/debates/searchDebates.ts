import {
  type Debate,
  type DebateContentItem,
  type DebateSitting,
  debateFile,
  type LoadedDebate,
  type ScriptureUsageShard,
} from '@contract/debates';
import { participantList, stringList } from '@core/debates/catalogText';
import { debateTextKind, normalizeDebateContent } from '@core/debates/readingText';
import { decodeScriptureCites } from '@core/debates/scriptureUsage';
import { oncePer } from '@core/oncePer';
import { type Passage, passagesMeet, readPassages } from '@core/search/passages';
import { LRUCache } from 'lru-cache';
import { contentUrl, fetchJsonOrNull } from '@/store/content';
import { debateCatalog } from './debateData';
import { debateTabs, loadDebate } from './loadDebate';
import { type DebatePassageHit, rankDebatePassages } from './ranking';
import { printedPhrase } from './stems';

/** A paragraph, with its place in the reader. */
export interface DebateSearchItem extends Omit<DebateContentItem, 'type' | 'text'> {
  text: string;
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

/** Texts that are asked for at a time. */
const READ_AHEAD = 5;

/** The debates as they are searched, by the address of their text. All of the catalogue fit in. */
const texts = new LRUCache<string, string>({
  maxSize: 20_000_000,
  sizeCalculation: (text) => text.length + 1,
});

/**
 * The debates whose catalogue record or text holds the words just as they are typed, or whose speakers
 * cite the reference, in the catalogue's order. An aborted search stops early, and its result is of no
 * use.
 */
export async function searchDebates(query: string, signal?: AbortSignal): Promise<Debate[]> {
  const words = printedPhrase(query);
  const passages = readPassages(query);
  const isInText = async (debate: Debate) =>
    passages ? citesAny(debate, passages) : words.test(await readText(debate));
  const isKnown = (debate: Debate) => isInRecord(debate, words) || isBetween(debate, query);
  const toRead = debateCatalog().filter((debate) => !isKnown(debate));
  const found = new Set<Debate>();
  const reads: Promise<boolean>[] = [];
  for (const [index, debate] of toRead.entries()) {
    if (signal?.aborted) break;
    reads.push(...toRead.slice(reads.length, index + READ_AHEAD).map(isInText));
    if (await reads[index]) found.add(debate);
  }
  return debateCatalog().filter((debate) => found.has(debate) || isKnown(debate));
}

/** "Gunning Denne", "Ballou vs. Kneeland" */
function isBetween({ participants }: Debate, query: string): boolean {
  const names = ` ${searchable(participantList(participants).join(' '))}`;
  const typed =
    searchable(query)
      .replace(VERSUS, ' ')
      .match(/\p{L}{2,}/gu) ?? [];
  return typed.length > 1 && typed.every((word) => names.includes(` ${word}`));
}

function isInRecord(debate: Debate, words: RegExp): boolean {
  const { title, subtitle, description, participants, propositions, claims = [] } = debate;
  const stated = typeof propositions === 'string' ? [propositions] : (propositions ?? []);
  const texts = [
    title,
    subtitle,
    description,
    ...participantList(participants),
    ...[debate.categories, debate.topics, debate.tags].flatMap(stringList),
    ...[...stated, ...claims].map((it) => (typeof it === 'string' ? it : it.text)),
  ];
  return texts.some((text) => text && words.test(searchable(text)));
}

/** "The Lord's day" is printed with either apostrophe. */
function searchable(text: string): string {
  return text.toLowerCase().replaceAll('’', "'");
}

async function citesAny(debate: Debate, passages: readonly Passage[]): Promise<boolean> {
  const usage = await fetchJsonOrNull<ScriptureUsageShard>(
    debateFile('scripture-usage', debate.id),
  );
  return decodeScriptureCites(usage).some(({ book, chapter, verse, verseEnd }) => {
    const cited = { book, chapter, verse: verse ?? undefined, rangeEnd: verseEnd ?? undefined };
    return passages.some((passage) => passagesMeet(passage, cited));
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

/** The paragraphs of a debate in which every word of the query has a match, the best first. */
export async function searchInDebate(
  debate: Debate | LoadedDebate | string,
  query: string,
): Promise<DebateHit[]> {
  const loaded = isLoaded(debate) ? debate : await loadDebate(debate);
  return loaded ? rankDebatePassages(searchItemsOf(loaded), query) : [];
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
      const text = typeof item.text === 'string' ? item.text : '';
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
