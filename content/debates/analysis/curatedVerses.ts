/** The verses over which both sides of a debate argue most, and what each makes of them. */
import type { DebateTag, DebateVerseCitation, DebateVerseIndex } from '@contract/debates';
import { propositionLabel, tagProposition } from '@core/debates/dialecticModel';
import { formatVerseKey, tagVerses } from '@core/debates/references';
import { groupBy } from '@core/groupBy';
import { type AnalysedDebate, debateProperFirst, type Side } from './analysedDebate';
import { CONTESTED_VERSES } from './contestedVerses';
import { checkedSentence } from './verseIndex';

const MOST_VERSES = 60;
const LONGEST_USAGE = 310;
/** The ids of propositions are written without capitals. */
const NAMES =
  /\b(?:abraham|bible|christ|eden|gentiles?|god|hebrews|james|jews?|moses|scripture)\b/g;

interface Contest {
  key: string;
  citation: DebateVerseCitation;
  /** How many sentences the side with fewer has on the verse. */
  weight: number;
}

/** A range counts for its first verse. */
export function curatedVerses(debates: readonly AnalysedDebate[]): DebateVerseIndex {
  const told = debates.flatMap(contestsOf).sort((a, b) => b.weight - a.weight);
  const contests = [...told, ...debates.flatMap(writtenContests)];
  const byVerse = [...groupBy(contests, ({ key }) => key)].slice(0, MOST_VERSES);
  return Object.fromEntries(
    byVerse.map(([key, own]) => [key, own.map(({ citation }) => citation)]),
  );
}

function contestsOf(analysed: AnalysedDebate): Contest[] {
  const said = analysed.tags.map((tag) => ({ tag, tab: tag.sessionIndex ?? 0 }));
  const uses = debateProperFirst(analysed, said).flatMap(({ tag }) => {
    const verses = tagVerses(tag).filter(({ verse }) => verse);
    const keys = new Set(checkedSentence(tag) ? verses.map(formatVerseKey) : []);
    return [...keys].map((key) => ({ key, tag }));
  });
  return [...groupBy(uses, ({ key }) => key)].flatMap(([key, own]) => {
    const tagsOf = (side: Side) => own.map(({ tag }) => tag).filter((tag) => tag.side === side);
    const [affirmative, negative] = [tagsOf('affirmative'), tagsOf('negative')];
    if (!affirmative.length || !negative.length) return [];
    const citation = citationOf(analysed, affirmative, negative);
    return [{ key, citation, weight: Math.min(affirmative.length, negative.length) }];
  });
}

function writtenContests({ debate, tabs, tags }: AnalysedDebate): Contest[] {
  const own = CONTESTED_VERSES.filter((contest) => debate.id === `deb-${contest.debate}`);
  return own.map(({ verse, topic, affirmative, negative }) => {
    const isMarked = (tag: DebateTag) =>
      tag.speaker === affirmative[0] && tagVerses(tag).map(formatVerseKey).includes(verse);
    const sessionIndex = tags.find(isMarked)?.sessionIndex;
    if (sessionIndex === undefined) throw new Error(`${affirmative[0]} has no mark on ${verse}`);
    const citation: DebateVerseCitation = {
      debateId: debate.id,
      debateTitle: debate.title,
      debateDate: debate.date,
      topic,
      session: tabs[sessionIndex]?.title ?? '',
      sessionIndex,
      sides: [
        { name: affirmative[0], position: 'Affirmative', usage: affirmative[1] },
        { name: negative[0], position: 'Negative', usage: negative[1] },
      ],
    };
    return { key: verse, citation, weight: 0 };
  });
}

function citationOf(
  { debate, tabs }: AnalysedDebate,
  affirmative: readonly DebateTag[],
  negative: readonly DebateTag[],
): DebateVerseCitation {
  const [first] = affirmative;
  const label = propositionLabel((first && tagProposition(first)) ?? '').replace(NAMES, capitalise);
  return {
    debateId: debate.id,
    debateTitle: debate.title,
    debateDate: debate.date,
    topic: capitalise(label),
    session: tabs[first?.sessionIndex ?? 0]?.title ?? '',
    sessionIndex: first?.sessionIndex,
    sides: [sideWith(affirmative, 'Affirmative'), sideWith(negative, 'Negative')],
  };
}

function capitalise(words: string): string {
  return words.charAt(0).toUpperCase() + words.slice(1);
}

function sideWith(tags: readonly DebateTag[], position: string) {
  const sentences = [...new Set(tags.map((tag) => checkedSentence(tag) ?? ''))];
  const usage = sentences.reduce((text, sentence) =>
    text.length + sentence.length < LONGEST_USAGE ? `${text} ${sentence}` : text,
  );
  return { name: tags[0]?.speaker ?? '', position, usage };
}
