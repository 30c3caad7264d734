import type {
  Debate,
  DebateProposition,
  DebateTab,
  DebateTagIndex,
  ScriptureUsageShard,
  TagCategory,
} from '@contract/debates';
import { participantNames, plainTabTitle } from '@core/debates/catalogText';
import { tagProposition } from '@core/debates/dialecticModel';
import { type PropositionMap, propositionMap } from '@core/debates/propositionMap';
import { type ScriptureUnit, scriptureUsage } from '@core/debates/scriptureUsage';
import { isAddedInPrint, isNamed, resolveSpeaker } from '@core/debates/speakers';
import { placedTags } from '@core/debates/tagPlaces';
import { groupBy } from '@core/groupBy';
import { oneLine } from '@core/text/oneLine';
import { isVerifiedField } from '@/shared/debates/guideRecords';

/** Of a question, from either side. */
const MOST_POINTS = 2;
const MOST_CONTESTED = 30;

/** What a debater argues, in our words. */
export interface HandoutPoint {
  text: string;
  speaker: string;
  sitting: string;
  tab: number;
  para: number;
  page?: number | string | null;
}

type Stand = 'Affirms' | 'Denies' | 'Answers';

/** A question of the debate, with equally many points from either side. */
export interface HandoutQuestion {
  text: string;
  sides: { stand: Stand; names: string; points: HandoutPoint[] }[];
}

export interface HandoutModel extends Pick<PropositionMap, 'propositions' | 'note'> {
  title: string;
  date: string;
  location: string;
  edition: Debate['edition'];
  questions: HandoutQuestion[];
  /** The points that are not listed. */
  more: number;
  /** The most cited, in the order of the Bible. */
  contested: ScriptureUnit[];
  /** The contested passages that are not listed. */
  moreContested: number;
}

export function handoutModel(
  debate: Debate,
  content: readonly DebateTab[],
  index: DebateTagIndex,
  scripture: ScriptureUsageShard | null,
): HandoutModel {
  const { propositions, note } = propositionMap(debate, content, index);
  const { title, date = '', location = '', edition } = debate;
  const points = verifiedPoints(debate, content, index);
  const questions = questionsOf(debate, points);
  const listed = questions.flatMap(({ sides }) => sides.flatMap((side) => side.points));
  const { units } = scriptureUsage(scripture, participantNames(debate));
  const all = units.filter((unit) => unit.contested);
  const mostCited = new Set(all.toSorted((a, b) => b.total - a.total).slice(0, MOST_CONTESTED));
  return {
    title,
    date,
    location,
    edition,
    propositions,
    note,
    questions,
    more: points.length - listed.length,
    contested: all.filter((unit) => mostCited.has(unit)),
    moreContested: all.length - mostCited.size,
  };
}

type MarkedPoint = HandoutPoint & { question: string | null };

/** Those to which both sides speak. */
function questionsOf(debate: Debate, points: readonly MarkedPoint[]): HandoutQuestion[] {
  const { propositions = [], claims = [] } = debate;
  const asked = [...(Array.isArray(propositions) ? propositions : []), ...claims];
  const byQuestion = groupBy(points, ({ question }) => question);
  return asked.flatMap((question) => {
    if (typeof question === 'string') return [];
    const { id = '', text, affirmative = '', negative = '' } = question;
    const all = byQuestion.get(id) ?? [];
    // What was said goes before what was only printed.
    const own = [...all.filter(wasSaid), ...all.filter((point) => !wasSaid(point))];
    const affirming = own.filter(({ speaker }) => affirms(speaker, question, debate));
    const denying = own.filter((point) => !affirming.includes(point));
    const most = Math.min(MOST_POINTS, affirming.length, denying.length);
    if (most === 0) return [];
    return {
      text: oneLine(text),
      sides: [
        sideOf('Affirms', affirmative, affirming.slice(0, most)),
        sideOf(negative ? 'Denies' : 'Answers', negative, denying.slice(0, most)),
      ],
    };
  });
}

function wasSaid({ speaker }: HandoutPoint): boolean {
  return !isAddedInPrint(speaker);
}

/** Names also the allies whose points are listed: "Samuel Chandler, with Mr. Leigh". */
function sideOf(
  stand: Stand,
  holders: string,
  points: HandoutPoint[],
): HandoutQuestion['sides'][number] {
  const speakers = new Set(points.map(({ speaker }) => speaker));
  const allies = [...speakers].filter((speaker) => !isNamed(holders, speaker));
  const names = [holders, allies.join(' and ')].filter(Boolean).join(', with ');
  return { stand, names, points };
}

/** An ally stands with the debater whom he helps. */
function affirms(speaker: string, { affirmative = '' }: DebateProposition, debate: Debate) {
  const partyOf = (name: string) => participantNames(debate).find((each) => isNamed(each, name));
  return partyOf(speaker) === partyOf(affirmative);
}

/** What says in our words what a debater holds. */
const POINTS: Partial<Record<TagCategory, 'premiseText' | 'conclusionText' | 'propositionText'>> = {
  premise: 'premiseText',
  conclusion: 'conclusionText',
  proposition: 'propositionText',
};

/** Who only states what is in question takes no side with it. */
const IS_ASKED = /^Whether\b|\?$/;

/** The points that a separate reading supported, in printed order. */
function verifiedPoints(
  debate: Debate,
  content: readonly DebateTab[],
  index: DebateTagIndex,
): MarkedPoint[] {
  return placedTags(index, debate.id)
    .flatMap((tag) => {
      const { category, sessionIndex: tab, paragraphIndex: para } = tag;
      const field = POINTS[category];
      if (!field) return [];
      const item = content[tab]?.content[para];
      const speaker = isAddedInPrint(tag.speaker) ? tag.speaker : resolveSpeaker(item, debate);
      const text = oneLine(tag[field] ?? '');
      if (!speaker || !isVerifiedField(tag, field) || IS_ASKED.test(text)) return [];
      const sitting = plainTabTitle(content[tab], tab);
      const page = item?.pageStart ?? item?.page;
      return { text, speaker, sitting, tab, para, page, question: tagProposition(tag) };
    })
    .sort((a, b) => a.tab - b.tab || a.para - b.para);
}
