/*
 * Answers questions about single verses from the dialectic model and the shard of scripture
 * citations: how often each verse is used, what each debater does with one verse, and which
 * paragraphs stand around a place. Tagged items and decoded citations are two separate sources,
 * brought together by verse key and speaker key. The functions keep no state and leave the model
 * as it is.
 */
import type { DebateTab, PrintedRefScheme, ScriptureUsageShard } from '@contract/debates';
import type { Printed } from '@contract/printed';
import { sentencesAround } from '../printed';
import type { DialecticItem, DialecticModel } from './dialecticModel';
import { verseKeyOrder, verseKeysOf } from './references';
import { decodeScriptureCites } from './scriptureUsage';
import { speakerKey, wordsBy } from './speakers';
import { cutText } from './text';

type Shard = ScriptureUsageShard | null | undefined;

/** The verses that the debate argues with, in Bible order. */
export function debateVerseCounts(
  model: DialecticModel,
  scriptureShard: Shard,
): { key: string; n: number }[] {
  // The two sources add up: a verse named by an item's tag and cited in the text of the same
  // paragraph counts for both.
  const uses = [
    ...model.items.map((item) => verseKeysOf(item.verses)),
    ...decodeScriptureCites(scriptureShard).map((cite) => verseKeysOf([cite])),
  ];
  const counts = new Map<string, number>();
  for (const key of uses.flat()) counts.set(key, (counts.get(key) ?? 0) + 1);
  // Equal orders are compared first because two infinite orders would subtract to NaN, which gives
  // a sort no usable answer.
  return [...counts]
    .map(([key, n]) => ({ key, n, order: verseKeyOrder(key) }))
    .sort((a, b) => (a.order === b.order ? 0 : a.order - b.order))
    .map(({ key, n }) => ({ key, n }));
}

interface VerseSpeaker {
  name: string;
  skey: string;
  points: DialecticItem[];
  /** One for each paragraph that cites the verse. */
  cites: {
    tab: number;
    para: number;
    t: Printed;
    by?: string;
    refScheme?: PrintedRefScheme;
    count: number;
  }[];
}

/** What each debater does with a verse; both sides are listed in any case. */
export function verseBySpeaker(
  model: DialecticModel,
  scriptureShard: Shard,
  tabs: readonly DebateTab[] | null | undefined,
  verseKey: string,
): { key: string; speakers: VerseSpeaker[] } {
  const speakers = new Map<string, VerseSpeaker>();
  // Makes an entry at first need, so a speaker who is not among the sides still appears, after
  // them.
  const speakerOf = (name: string): VerseSpeaker => {
    const skey = speakerKey(name);
    const speaker = speakers.get(skey) ?? { name, skey, points: [], cites: [] };
    speakers.set(skey, speaker);
    return speaker;
  };
  // Filled before any item or citation is read; this fixes the order of the sides and keeps a
  // silent one in the result.
  for (const { key, name } of model.sides) {
    speakers.set(key, { name, skey: key, points: [], cites: [] });
  }
  for (const item of model.items) {
    if (verseKeysOf(item.verses).includes(verseKey)) speakerOf(item.speaker).points.push(item);
  }
  for (const cite of decodeScriptureCites(scriptureShard)) {
    const { tab, para } = cite;
    const item = tabs?.[tab]?.content[para] ?? {};
    const { text } = item;
    if (typeof text !== 'string' || !verseKeysOf([cite]).includes(verseKey)) continue;
    const { cites } = speakerOf(cite.speaker);
    // A second citation in the same paragraph by the same speaker raises the count and keeps the
    // first excerpt: three citations give one entry with `count` 3.
    const known = cites.find((other) => other.tab === tab && other.para === para);
    if (known) known.count++;
    else {
      const words = sentencesAround(text, cite.start, cite.end);
      const by = wordsBy(cite.speaker, item, words);
      cites.push({ tab, para, t: words, by, refScheme: item.refScheme, count: 1 });
    }
  }
  return { key: verseKey, speakers: [...speakers.values()] };
}

interface ContextParagraph {
  para: number;
  speaker: string;
  text: string;
  refScheme: PrintedRefScheme;
}

/** A paragraph with its neighbours; null when there is none at the place. */
export function paragraphContext(
  tabs: readonly DebateTab[] | null | undefined,
  tab: number,
  para: number,
  max = 700,
) {
  const content = tabs?.[tab]?.content;
  if (!content?.[para]) return null;
  const read = (at: number): ContextParagraph | null => {
    const item = content[at];
    // Past either end there is no item, so paragraph 0 has null for `before`.
    if (typeof item?.text !== 'string') return null;
    const speaker = item.interjection?.speaker || item.speaker || '';
    const { text, refScheme = 'old-print' } = item;
    return { para: at, speaker, text: cutText(text, max), refScheme };
  };
  return { before: read(para - 1), at: read(para), after: read(para + 1) };
}
