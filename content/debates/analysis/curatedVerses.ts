/** The verses over which both sides of a debate argue most, and what each makes of them. */
import type {
  DebateTag,
  DebateVerseCitation,
  DebateVerseIndex,
  DebateVerseSide,
} from '@contract/debates';
import { propositionName, tagProposition } from '@core/debates/dialecticModel';
import { formatVerseKey, tagVerses } from '@core/debates/references';
import { groupBy } from '@core/groupBy';
import { type AnalysedDebate, debateProperFirst, participantOf } from './analysedDebate';
import { CONTESTED_VERSES } from './contestedVerses';
import { checkedSentence } from './verseIndex';

/**
 * Counts verses, not contests: a verse that several debates dispute takes one of these places and
 * keeps the citations of them all.
 */
const MOST_VERSES = 60;
const LONGEST_USAGE = 310;

interface Contest {
  key: string;
  citation: DebateVerseCitation;
  /** How many sentences the side with fewer has on the verse. */
  weight: number;
}

/** A range counts for its first verse. */
export function curatedVerses(debates: readonly AnalysedDebate[]): DebateVerseIndex {
  // Sorted before the grouping, so the cut to MOST_VERSES keeps the most disputed verses, as long
  // as groupBy keeps keys in the order in which they first appear.
  const told = debates.flatMap(contestsOf).sort((a, b) => b.weight - a.weight);
  // Written contests follow the sorted ones, so a verse found in them alone gets a place only if
  // the computed contests leave room.
  const contests = [...told, ...debates.flatMap(writtenContests)];
  const byVerse = [...groupBy(contests, ({ key }) => key)].slice(0, MOST_VERSES);
  return Object.fromEntries(
    byVerse.map(([key, own]) => [key, own.map(({ citation }) => citation)]),
  );
}

/** Of each verse, the proposition on which both sides have most to say. */
function contestsOf(analysed: AnalysedDebate): Contest[] {
  const said = analysed.tags.map((tag) => {
    return { tag, tab: tag.sessionIndex ?? 0, speaker: tag.speaker };
  });
  const uses = debateProperFirst(analysed, said).flatMap(({ tag }) => {
    const verses = tagVerses(tag).filter(({ verse }) => verse);
    // The set makes a tag count once for a verse that it cites twice, and a tag without a checked
    // sentence counts for none, since there would be nothing to quote.
    const keys = new Set(checkedSentence(tag) ? verses.map(formatVerseKey) : []);
    return [...keys].map((key) => ({ key, tag }));
  });
  return [...groupBy(uses, ({ key }) => key)].flatMap(([key, own]) => {
    const tags = own.map(({ tag }) => tag);
    const contests = [...groupBy(tags, (tag) => tagProposition(tag) ?? '')].flatMap(
      ([id, members]) => contestOver(analysed, key, id, members),
    );
    // With 4 tags against 1 on one proposition (weight 1) and 3 against 2 on another (weight 2),
    // the second is kept. A debate thus gives a verse at most one computed contest.
    return contests.sort((a, b) => b.weight - a.weight).slice(0, 1);
  });
}

function contestOver(
  analysed: AnalysedDebate,
  key: string,
  id: string,
  tags: readonly DebateTag[],
): Contest[] {
  const partyOf = (name?: string) => participantOf(analysed.debate, name)?.name;
  // If no holder is found, the contest is dropped below: ofDebaters has only speakers with a
  // party, so none of them can equal undefined.
  const holder = partyOf(analysed.marks.propositions.find((each) => each.id === id)?.affirmative);
  const ofDebaters = tags.filter(({ speaker }) => partyOf(speaker));
  const affirmative = ofDebaters.filter(({ speaker }) => partyOf(speaker) === holder);
  const others = ofDebaters.filter(({ speaker }) => partyOf(speaker) !== holder);
  if (!affirmative.length || !others.length) return [];
  const usages = [usageOf(affirmative), usageOf(others)];
  const citation = citationOf(analysed, id, ofDebaters, usages);
  // The smaller count measures the dispute: 9 tags against 1 weigh 1, less than 3 against 3.
  return [{ key, citation, weight: Math.min(affirmative.length, others.length) }];
}

function writtenContests(analysed: AnalysedDebate): Contest[] {
  const { debate, tags } = analysed;
  const own = CONTESTED_VERSES.filter((contest) => debate.id === `deb-${contest.debate}`);
  return own.map(({ verse, proposition, sides }) => {
    const onVerse = tags.filter((tag) => tagVerses(tag).map(formatVerseKey).includes(verse));
    // Follows the order of the sides, not of the tags, so the check below finds the first name in
    // front exactly when that speaker has a tag on the verse.
    const marked = sides.flatMap(([name]) => onVerse.filter(({ speaker }) => speaker === name));
    const [[first]] = sides;
    if (marked[0]?.speaker !== first) throw new Error(`${first} has no mark on ${verse}`);
    const usages = sides.map(([name, summary]) => ({ name, summary }));
    return { key: verse, citation: citationOf(analysed, proposition, marked, usages), weight: 0 };
  });
}

type Usage = Pick<DebateVerseSide, 'name' | 'summary'>;

function citationOf(
  { debate, tabs }: AnalysedDebate,
  id: string,
  tags: readonly DebateTag[],
  usages: readonly Usage[],
): DebateVerseCitation {
  // Tags that all lie in session 2 give the title of tabs[2]; tags in sessions 2 and 3 give no
  // session. A missing index becomes -1, which finds no tab.
  const [sitting = -1, ...others] = new Set(tags.map(({ sessionIndex }) => sessionIndex));
  return {
    debateId: debate.id,
    debateTitle: debate.title,
    debateDate: debate.date,
    topic: propositionName(id, [debate]),
    session: others.length > 0 ? undefined : tabs[sitting]?.title,
    sides: usages.map((usage) => ({
      ...usage,
      position: participantOf(debate, usage.name)?.position ?? '',
    })),
  };
}

/** What the first speaker of a side says: a helper's words are not his. */
function usageOf(tags: readonly DebateTag[]): Usage {
  const speaker = tags[0]?.speaker ?? '';
  const own = tags.filter((tag) => tag.speaker === speaker);
  const sentences = [...new Set(own.map((tag) => checkedSentence(tag) ?? ''))];
  // The first sentence is kept whatever its length. One that doesn't fit is passed over, but a
  // later, shorter one may still go in: of 200, 150 and 80 characters, the first and third are
  // joined. Without a starting value reduce throws on an empty list, so callers must pass at least
  // one tag.
  const summary = sentences.reduce((text, sentence) =>
    text.length + sentence.length < LONGEST_USAGE ? `${text} ${sentence}` : text,
  );
  return { name: speaker, summary };
}
