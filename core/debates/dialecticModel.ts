/*
 * Builds the model of one debate's argument: which marked passages it holds, who speaks them and
 * which of them get a reply. Verified replies become links first, then placed tags become items,
 * and the two meet through the paragraph key, so a link belongs to whatever items share its
 * paragraph. The items are sorted before anything is cut from them, and the threads, the
 * unanswered lists and the ungrouped list take their order from that one array and hold the same
 * item objects. The tag helpers rely on `outline` for the words of a point and for the speech it
 * belongs to.
 */
import type {
  Debate,
  DebateTab,
  DebateTag,
  DebateTagIndex,
  OutlineAudit,
  RebuttalsFile,
  ScriptureUsageShard,
  TagCategory,
} from '@contract/debates';
import type { Printed } from '@contract/printed';
import { groupBy } from '../groupBy';
import { participantNames } from './catalogText';
import { outlinePoint, type SpeechPoint, speechOf } from './outline';
import { type DebateRef, formatVerseRange, tagVerses } from './references';
import { type VerifiedLink, verifiedReplies } from './replies';
import { decodeScriptureCites } from './scriptureUsage';
import { shownName, speakerKey, wordsBy } from './speakers';
import { type DebateSpeech, debateSpeeches, speechesByParagraph } from './speeches';
import { paragraphKey, placedTags } from './tagPlaces';
import { cleanDebateText } from './text';
import { topicsOf } from './topics';

export interface DialecticSide {
  key: string;
  name: string;
}

/** A point, and the words of the other debater that take it up. */
export interface DialecticLink extends VerifiedLink {
  /**
   * The `a` fields describe the point that is taken up, the `r` fields the reply to it.
   */
  aSpeech: string;
  aSpeaker: string;
  aKey: string;
  /** Only where the words of the point, or of the reply, are not the speaker's own. */
  aWordsBy?: string;
  rSpeaker: string;
  rKey: string;
  rWordsBy?: string;
}

/** A marked claim or objection with all that bears on it. */
export interface DialecticItem
  extends Pick<SpeechPoint, 'kind' | 'label' | 'text' | 'excerpt' | 'wordsBy'> {
  /** The tag's id. */
  key: string;
  tag: DebateTag;
  tab: number;
  para: number;
  speaker: string;
  skey: string;
  cat: TagCategory;
  role: 'claim' | 'counter';
  /** Citations in its paragraph, by whomever. */
  scripture: number;
  /**
   * Each reference stands here once, while `scripture` counts repeats: a paragraph that cites one
   * verse twice gives 2 there and a single entry here.
   */
  scriptureRefs: readonly string[];
  /**
   * These come from the tag itself, unlike the two fields above, which come from the whole
   * paragraph.
   */
  verses: DebateRef[];
  topics: string[];
  /** Links whose point stands in its paragraph. */
  out: readonly DialecticLink[];
  /** Links whose reply stands in its paragraph. */
  inn: readonly DialecticLink[];
  /**
   * True as soon as one link has its point in the paragraph, so two items of one paragraph are
   * answered or unanswered together.
   */
  answered: boolean;
  /** The proposition that it bears on. */
  group: string | null;
  page: number | string | null;
}

/** The passages that bear on one proposition, in printed order. */
export interface DialecticThread {
  id: string;
  label: string;
  /** The proposition's wording, where a second reading supported it. */
  verified: string | null;
  items: DialecticItem[];
  /**
   * Keyed by `skey`. A side with no passage in the thread has no entry, so a lookup can give
   * undefined.
   */
  bySide: Record<string, { items: DialecticItem[]; scripture: number; noLink: number }>;
  /**
   * Counts the answered items, not the link objects: an item with three replies adds 1. With
   * `noLink` it adds up to the number of items.
   */
  links: number;
  noLink: number;
  scripture: number;
  counters: number;
  first: DialecticItem;
}

export interface DialecticModel {
  sides: DialecticSide[];
  threads: DialecticThread[];
  ungrouped: DialecticItem[];
  items: DialecticItem[];
  /** By side, the passages that no verified link answers. */
  unanswered: Record<string, DialecticItem[]>;
  links: DialecticLink[];
  /** Links that touch no passage. */
  otherLinks: DialecticLink[];
  coverage: {
    items: number;
    threads: number;
    links: number;
    answered: number;
    unanswered: number;
    otherLinks: number;
    /**
     * Summed item by item, so the citations of a paragraph that holds two items are counted twice.
     */
    scripture: number;
  };
}

/**
 * Also decides which tags become items: a category without an entry here, such as `concession`,
 * has no role, and `findItems` drops its tags.
 */
const ROLES: Partial<Record<TagCategory, DialecticItem['role']>> = {
  premise: 'claim',
  conclusion: 'claim',
  proposition: 'claim',
  'hermeneutical-stance': 'claim',
  'counter-move': 'counter',
};

export function dialecticModel(
  debate: Debate,
  tabs: readonly DebateTab[] | null | undefined,
  index: DebateTagIndex,
  audit: OutlineAudit | null | undefined,
  scriptureShard: ScriptureUsageShard | null | undefined,
  rebuttals: RebuttalsFile | null | undefined,
): DialecticModel {
  const links = allLinks(debate, tabs, rebuttals);
  const found = findItems({ debate, tabs, index, audit, scriptureShard }, links);
  // The participants come before the speakers found in the tags, so a participant with no passage
  // still gets a side, and the participant's form of a name is met first.
  const sides = sidesNamed([...participantNames(debate), ...found.map(({ speaker }) => speaker)]);
  // Sorts in place, so `found` and `items` are one array. Tab goes before paragraph and paragraph
  // before position: tab 0, paragraph 7 precedes tab 1, paragraph 2. A tag without `spanStart`
  // counts as starting at 0. `threadsOf` needs this order for its first passages.
  const items = found.sort(
    (a, b) => a.tab - b.tab || a.para - b.para || (a.tag.spanStart ?? 0) - (b.tag.spanStart ?? 0),
  );
  const unanswered = items.filter((item) => !item.answered);
  const threads = threadsOf(items, debate);
  // Membership is tested by object identity, so `out` and `inn` must hold the very objects of
  // `links`. If a link were copied on the way, it would be listed among `otherLinks` as well.
  const touched = new Set(items.flatMap((item) => [...item.out, ...item.inn]));
  const otherLinks = links.filter((link) => !touched.has(link));
  return {
    sides,
    threads,
    ungrouped: items.filter((item) => !item.group),
    items,
    unanswered: Object.fromEntries(
      sides.map(({ key }) => [key, unanswered.filter(({ skey }) => skey === key)]),
    ),
    links,
    otherLinks,
    coverage: {
      items: items.length,
      threads: threads.length,
      links: links.length,
      answered: items.length - unanswered.length,
      unanswered: unanswered.length,
      otherLinks: otherLinks.length,
      scripture: sumScripture(items),
    },
  };
}

interface DebateData {
  debate: Debate;
  tabs: readonly DebateTab[] | null | undefined;
  index: DebateTagIndex;
  audit: OutlineAudit | null | undefined;
  scriptureShard: ScriptureUsageShard | null | undefined;
}

function findItems(
  { debate, tabs, index, audit, scriptureShard }: DebateData,
  links: DialecticLink[],
): DialecticItem[] {
  // One link is filed twice, under the paragraph of its point and under that of its reply, so it
  // can be `out` for one item and `inn` for another.
  const linksFrom = groupBy(links, (link) => paragraphKey(link.aTab, link.aPara));
  const linksTo = groupBy(links, (link) => paragraphKey(link.rTab, link.rPara));
  const cites = groupBy(decodeScriptureCites(scriptureShard), (cite) =>
    paragraphKey(cite.tab, cite.para),
  );
  const speeches = speechesByParagraph(debateSpeeches(debate, tabs));
  return placedTags(index, debate.id).flatMap((tag) => {
    const place = paragraphKey(tag.sessionIndex, tag.paragraphIndex);
    const role = ROLES[tag.category];
    const speech = speechOf(tag, speeches);
    const content = tabs?.[tag.sessionIndex]?.content;
    // The chain stops at the first missing part: a tag without a role, or one that `speechOf`
    // gives to no speech, yields no point and is dropped. A missing paragraph alone does not drop
    // it, as `outlinePoint` can fall back on the tag's own words.
    const point = role && speech && outlinePoint(tag, content?.[tag.paragraphIndex], audit);
    if (!point) return [];
    const cited = cites.get(place) ?? [];
    const out = linksFrom.get(place) ?? [];
    return {
      ...describeTag(tag, point, speech),
      role,
      scripture: cited.length,
      scriptureRefs: [...new Set(cited.map(formatVerseRange))],
      out,
      inn: linksTo.get(place) ?? [],
      answered: out.length > 0,
    };
  });
}

/** Each side once, by the first form of its name. */
function sidesNamed(names: string[]): DialecticModel['sides'] {
  // Names whose key comes out empty are dropped here, so they form no side.
  const sides = [...groupBy(names, speakerKey)].filter(([key]) => key);
  return sides.map(([key, [name = '']]) => ({ key, name: cleanDebateText(shownName(name)) }));
}

function allLinks(
  debate: Debate,
  tabs: readonly DebateTab[] | null | undefined,
  rebuttals: RebuttalsFile | null | undefined,
): DialecticLink[] {
  // A link whose paragraph is not in `tabs` is kept; an empty item then stands in for the
  // paragraph.
  const signed = (speaker: string, tab: number, para: number, words: Printed) =>
    wordsBy(speaker, tabs?.[tab]?.content[para] ?? {}, words, speaker);
  // The speech in hand is that of the point, so its id and speaker fill the `a` fields, while the
  // replier is read from `link.reply`.
  return verifiedReplies(debate, tabs, rebuttals).speeches.flatMap(({ id, speaker, links }) =>
    links.map((link) => ({
      ...link,
      aSpeech: id,
      aSpeaker: speaker,
      aKey: speakerKey(speaker),
      aWordsBy: signed(speaker, link.aTab, link.aPara, link.aQuote),
      rSpeaker: link.reply.speaker,
      rKey: speakerKey(link.reply.speaker),
      rWordsBy: signed(link.reply.speaker, link.rTab, link.rPara, link.rQuote),
    })),
  );
}

/**
 * The speaker is taken from the speech and not from the tag, so items of one speech share one
 * `skey`. Topics are sought in the tag's words and in the excerpt together, as the excerpt may be
 * wider than the marked span.
 */
function describeTag(tag: DebateTag, point: SpeechPoint, speech: DebateSpeech) {
  const { tab, para, kind, label, text, excerpt, wordsBy } = point;
  return {
    key: tag.id,
    tag,
    tab,
    para,
    speaker: speech.speaker,
    skey: speakerKey(speech.speaker),
    cat: tag.category,
    kind,
    label,
    text,
    excerpt,
    wordsBy,
    verses: tagVerses(tag),
    topics: topicsOf(`${cleanDebateText(tag.verbatimText)} ${excerpt}`),
    group: tagProposition(tag),
    page: speech.page,
  };
}

/** The proposition that the tag states, aims at or bears on. */
export function tagProposition(
  tag: Pick<DebateTag, 'propositionId' | 'targetPropositionId' | 'affectsPropositionId'>,
): string | null {
  // An empty id is passed over like a missing one. With '' as `propositionId` and 'p_x' as
  // `targetPropositionId`, the result is 'p_x'.
  return tag.propositionId || tag.targetPropositionId || tag.affectsPropositionId || null;
}

/** "infant baptism" for "p_infant_baptism" */
function propositionLabel(id: string): string {
  return id.replace(/^p_/, '').replaceAll('_', ' ');
}

/**
 * The catalogue's sentence for a proposition. Debates may word it each in its own way: ours go before the
 * printed ones, and the shortest says it most generally.
 */
export function propositionName(id: string, debates: readonly Debate[]): string {
  const claims = debates.flatMap((debate) => debate.claims ?? []);
  // Entries that are not objects carry no id to match, so they are left out before the search.
  const printed = debates
    .flatMap((debate) => debate.propositions ?? [])
    .filter((it) => typeof it === 'object');
  // Each list is sorted by itself, so a claim of 40 letters still wins over a printed wording of
  // 12. The sort works on the new array that `map` makes and leaves the debates unchanged.
  const [name] = [claims, printed].flatMap((stated) =>
    stated
      .filter((it) => it.id === id)
      .map(({ text }) => text)
      .sort((a, b) => a.length - b.length),
  );
  return name ?? propositionLabel(id);
}

/** In the order of their first passages, as the items are in printed order. */
function threadsOf(items: readonly DialecticItem[], debate: Debate): DialecticThread[] {
  const threads: DialecticThread[] = [];
  for (const [id, members] of groupBy(items, (item) => item.group)) {
    const [first] = members;
    // Items without a proposition form a group under null. It makes no thread, and
    // `dialecticModel` returns those items as `ungrouped`.
    if (!id || !first) continue;
    // The kind matters: a proposition tag of kind 'excerpt' carries the words of the speech, not a
    // supported wording.
    const wording = members.find(({ cat, kind }) => cat === 'proposition' && kind === 'summary');
    const noLink = countUnanswered(members);
    threads.push({
      id,
      label: propositionName(id, [debate]),
      verified: wording?.text ?? null,
      items: members,
      bySide: sidesOf(members),
      links: members.length - noLink,
      noLink,
      scripture: sumScripture(members),
      counters: members.filter(({ role }) => role === 'counter').length,
      first,
    });
  }
  return threads;
}

function sidesOf(items: readonly DialecticItem[]): DialecticThread['bySide'] {
  const sides = [...groupBy(items, (item) => item.skey)];
  return Object.fromEntries(
    sides.map(([key, own]) => [
      key,
      { items: own, scripture: sumScripture(own), noLink: countUnanswered(own) },
    ]),
  );
}

function countUnanswered(items: readonly DialecticItem[]): number {
  return items.filter((item) => !item.answered).length;
}

function sumScripture(items: readonly DialecticItem[]): number {
  return items.reduce((sum, item) => sum + item.scripture, 0);
}
