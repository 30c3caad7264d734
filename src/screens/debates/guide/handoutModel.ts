import type {
  Debate,
  DebateProposition,
  DebateTab,
  DebateTagIndex,
  ScriptureUsageShard,
} from '@contract/debates';
import { participantNames, plainTabTitle } from '@core/debates/catalogText';
import { tagProposition } from '@core/debates/dialecticModel';
import { type PropositionMap, propositionMap } from '@core/debates/propositionMap';
import { type ScriptureUnit, scriptureUsage } from '@core/debates/scriptureUsage';
import { isNamed, resolveSpeaker } from '@core/debates/speakers';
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

/** A question of the debate, with equally many points from either side. */
export interface HandoutQuestion {
  text: string;
  sides: { stand: 'Affirms' | 'Denies'; names: string; points: HandoutPoint[] }[];
}

export interface HandoutModel extends Pick<PropositionMap, 'propositions' | 'note'> {
  title: string;
  date: string;
  location: string;
  edition: Debate['edition'];
  questions: HandoutQuestion[];
  /** The points that are not listed. */
  more: number;
  contested: ScriptureUnit[];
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
  const contested = units.filter((unit) => unit.contested);
  return {
    title,
    date,
    location,
    edition,
    propositions,
    note,
    questions,
    more: points.length - listed.length,
    contested: contested.slice(0, MOST_CONTESTED),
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
    const own = byQuestion.get(id) ?? [];
    const affirming = own.filter(({ speaker }) => affirms(speaker, question, debate));
    const denying = own.filter((point) => !affirming.includes(point));
    const most = Math.min(MOST_POINTS, affirming.length, denying.length);
    if (most === 0) return [];
    return {
      text: oneLine(text),
      sides: [
        { stand: 'Affirms', names: affirmative, points: affirming.slice(0, most) },
        { stand: 'Denies', names: negative, points: denying.slice(0, most) },
      ],
    };
  });
}

/** An ally stands with the debater whom he helps. */
function affirms(speaker: string, { affirmative = '' }: DebateProposition, debate: Debate) {
  const partyOf = (name: string) => participantNames(debate).find((each) => isNamed(each, name));
  return partyOf(speaker) === partyOf(affirmative);
}

/** The premises and conclusions that a separate reading supported, in printed order. */
function verifiedPoints(
  debate: Debate,
  content: readonly DebateTab[],
  index: DebateTagIndex,
): MarkedPoint[] {
  return placedTags(index, debate.id)
    .flatMap((tag) => {
      const { category, sessionIndex: tab, paragraphIndex: para } = tag;
      const field = category === 'premise' ? 'premiseText' : 'conclusionText';
      if (category !== 'premise' && category !== 'conclusion') return [];
      const item = content[tab]?.content[para];
      const speaker = resolveSpeaker(item, debate);
      if (!speaker || !isVerifiedField(tag, field)) return [];
      const sitting = plainTabTitle(content[tab], tab);
      const text = oneLine(tag[field] ?? '');
      const page = item?.pageStart ?? item?.page;
      return { text, speaker, sitting, tab, para, page, question: tagProposition(tag) };
    })
    .sort((a, b) => a.tab - b.tab || a.para - b.para);
}
