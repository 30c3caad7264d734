import type { BibleSearchResults } from '@contract/bibleSearch';
import type { CrossReferenceIndex } from '@contract/searchIndexes';
import { plainVerseText } from '@core/bible/verseMarkup';
import { parseVerseRef, refToVerseKey, verseKeyToRef } from '@core/bible/verseReferences';
import { findVerseText } from '@/scripture/bibleService';
import { smartSearchAsync } from '@/shared/search/bible/smartSearch';
import { topicsFile } from '@/shared/search/corpusIndex/verseFiles';
import { loadTSK } from '@/shared/search/meaning/crossReferences';
import { failedTo } from '@/utils/errorReports';
import { classifyQuery } from './query';
import type { TopicHits } from './topics';
import type { WordHit } from './words';

export interface ScriptureHits {
  /** How many verses were found; `items` are the best of them. */
  total: number;
  items: VerseHit[];
}

export interface VerseHit {
  ref: string;
  /** "Luke 10:25-37", where that was found, and this verse of it answers. */
  passage?: string;
  score: number;
  /** What has led to it. */
  why: string[];
  /** How many of the other best verses refer to it. */
  tsk?: number;
  /** In the King James Version; empty where that has no such verse. */
  text: string;
}

type Scored = Omit<VerseHit, 'ref' | 'text'>;
type ScoredVerses = Map<string, Scored>;

/** Above all that the cross references of a passage add up to. */
const ASKED = 1_000_000;
/** The best of the Bible's own search stand as they do there, before what a word or a topic adds. */
const BEST = { count: 10, score: 1000 };
const EVERY_VERSE = 40_000;
const SHOWN = 40;
const LINKED = 80;
const TOPICS = 6;

export async function rankScripture(
  query: string,
  words: WordHit[],
  topics: TopicHits | null,
): Promise<ScriptureHits> {
  const references = (await loadTSK()) ?? {};
  const verses: ScoredVerses = new Map();
  const asked = classifyQuery(query);
  const passage = asked.kind === 'passages' ? asked.refs : [];
  if (passage.length > 0) addPassage(verses, passage, references);
  else {
    // A word found by its sound has no score: "agape" is no slip for "agate".
    const isForeign = words.length > 0 && words.every(({ score }) => score === 0);
    if (asked.kind === 'words') addFound(verses, await searchBible(query, isForeign));
    addWords(verses, words);
    addTopics(verses, await topicVerses(topics));
    addCrossReferences(verses, references);
  }

  const ranked = rank(verses);
  const items = ranked
    .slice(0, passage.length + SHOWN)
    .map(([ref, verse]) => ({ ref, ...verse, text: kjvText(ref) }));
  return { total: ranked.length, items };
}

function add(
  verses: ScoredVerses,
  ref: string,
  score: number,
  reason: string,
  passage?: string,
): void {
  const verse = verses.get(ref) ?? { score: 0, why: [], passage };
  verses.set(ref, verse);
  verse.score += score;
  if (!verse.why.includes(reason)) verse.why.push(reason);
}

/** The verses that were asked for, and those to which they refer. */
function addPassage(
  verses: ScoredVerses,
  passage: string[],
  references: CrossReferenceIndex,
): void {
  const reason = passage.length > 1 ? 'the passage asked' : 'the verse asked';
  for (const [place, ref] of passage.entries()) add(verses, ref, ASKED - place, reason);
  for (const from of passage)
    for (const [place, key] of (references[refToVerseKey(from) ?? ''] ?? []).entries()) {
      const ref = verseKeyToRef(key);
      if (ref && !passage.includes(ref)) add(verses, ref, 100 - place, 'Treasury cross reference');
    }
}

function addFound(verses: ScoredVerses, found: Awaited<ReturnType<typeof searchBible>>): void {
  for (const [place, { ref, passage, reason }] of found.entries()) {
    const score = place < BEST.count ? BEST.score * (BEST.count - place) : 1 / place;
    if (!verses.has(ref)) add(verses, ref, score, reason, passage);
  }
}

function addWords(verses: ScoredVerses, words: WordHit[]): void {
  for (const [place, { verses: ofWord, lemma, strongs }] of words.entries()) {
    // The words that were found first count most, and those that stand everywhere least.
    const weight = (12 - Math.min(place, 11)) / 12;
    const score = weight * Math.min(1, 40 / ofWord.length) * 3;
    for (const ref of ofWord) add(verses, ref, score, lemma || strongs);
  }
}

function addTopics(verses: ScoredVerses, topics: Awaited<ReturnType<typeof topicVerses>>): void {
  for (const { name, score, verses: ofTopic } of topics)
    for (const ref of ofTopic)
      add(verses, ref, score * Math.min(1, 30 / ofTopic.length), `Nave’s: ${name}`);
}

async function searchBible(query: string, asTyped: boolean) {
  const hits: BibleSearchResults = await smartSearchAsync(query, { limit: EVERY_VERSE }).catch(
    failedTo('search the Bible', []),
  );
  if (asTyped && hits.corrections) return [];
  const words = hits.corrections ? `“${hits.searched}”` : 'the words asked';
  return hits.map(({ reference, answer, passage, has, matchedTopic }) => {
    const isThere = has === 'phrase' || (has === 'words' && !hits.lacksPhrase);
    const reason = isThere ? words : (matchedTopic ?? 'some of the words');
    return { ref: answer?.reference ?? reference, passage, reason };
  });
}

async function topicVerses(hits: TopicHits | null) {
  const topics = hits && (await topicsFile.find());
  const byName = new Map(Object.values(topics ?? {}).map((topic) => [topic.name, topic]));
  return (hits?.naves ?? []).slice(0, TOPICS).map(({ name, score }) => {
    return { name, score, verses: byName.get(name)?.verses ?? [] };
  });
}

/** The best verses that refer to each other rise. */
function addCrossReferences(verses: ScoredVerses, references: CrossReferenceIndex): void {
  const best = new Map(rank(verses).slice(0, LINKED));
  for (const ref of best.keys())
    for (const key of references[refToVerseKey(ref) ?? ''] ?? []) {
      const other = verseKeyToRef(key) ?? '';
      const verse = other === ref ? undefined : best.get(other);
      if (!verse) continue;
      verse.score += 0.5;
      verse.tsk = (verse.tsk ?? 0) + 1;
    }
}

const collator = new Intl.Collator();

function rank(verses: ScoredVerses): [ref: string, verse: Scored][] {
  return [...verses].sort(
    ([a, one], [b, other]) => other.score - one.score || collator.compare(a, b),
  );
}

function kjvText(ref: string): string {
  const place = parseVerseRef(ref);
  return plainVerseText(place && findVerseText(place.book, place.chapter, place.verse));
}
