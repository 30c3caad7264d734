import type { Debate, DebateTab, DebateTagIndex, ScriptureUsageShard } from '@contract/debates';
import { participantNames, plainTabTitle } from '@core/debates/catalogText';
import { type PropositionMap, propositionMap } from '@core/debates/propositionMap';
import { type ScriptureUnit, scriptureUsage } from '@core/debates/scriptureUsage';
import { resolveSpeaker, speakerKey } from '@core/debates/speakers';
import { placedTags } from '@core/debates/tagPlaces';
import { oneLine } from '@core/text/oneLine';
import { isVerifiedField } from '@/shared/debates/guideRecords';

const MOST_PREMISES = 12;
const MOST_CONCLUSIONS = 6;
const MOST_CONTESTED = 30;

export interface HandoutPoint {
  text: string;
  tab: number;
  para: number;
  sitting: string;
  page?: number | string | null;
}

export interface HandoutSide {
  name: string;
  premises: HandoutPoint[];
  conclusions: HandoutPoint[];
  /** The points that found no room. */
  more: number;
}

export interface HandoutModel extends Pick<PropositionMap, 'propositions' | 'note'> {
  title: string;
  date: string;
  location: string;
  edition: Debate['edition'];
  sides: HandoutSide[];
  contested: ScriptureUnit[];
}

export function handoutModel(
  debate: Debate,
  content: readonly DebateTab[],
  index: DebateTagIndex,
  scripture: ScriptureUsageShard | null,
): HandoutModel {
  const { propositions, note, speakers } = propositionMap(debate, content, index);
  const { title, date = '', location = '', edition } = debate;
  const sides = new Map(
    speakers.map(({ key, name }): [string, HandoutSide] => [
      key,
      { name, premises: [], conclusions: [], more: 0 },
    ]),
  );
  for (const { speaker, isPremise, point } of verifiedPoints(debate, content, index)) {
    const side = sides.get(speakerKey(speaker));
    if (!side) continue;
    const list = isPremise ? side.premises : side.conclusions;
    if (list.length < (isPremise ? MOST_PREMISES : MOST_CONCLUSIONS)) list.push(point);
    else side.more++;
  }
  const { units } = scriptureUsage(scripture, participantNames(debate));
  const contested = units.filter((unit) => unit.contested);
  return {
    title,
    date,
    location,
    edition,
    propositions,
    note,
    sides: [...sides.values()],
    contested: contested.slice(0, MOST_CONTESTED),
  };
}

/** The premises and conclusions that a separate reading supported, in printed order. */
function verifiedPoints(debate: Debate, content: readonly DebateTab[], index: DebateTagIndex) {
  return placedTags(index, debate.id)
    .flatMap((tag) => {
      const { category, sessionIndex: tab, paragraphIndex: para } = tag;
      const isPremise = category === 'premise';
      if (!isPremise && category !== 'conclusion') return [];
      const field = isPremise ? 'premiseText' : 'conclusionText';
      const item = content[tab]?.content[para];
      const speaker = resolveSpeaker(item, debate);
      if (!speaker || !isVerifiedField(tag, field)) return [];
      const sitting = plainTabTitle(content[tab], tab);
      const text = oneLine(tag[field] ?? '');
      const point = { text, tab, para, sitting, page: item?.pageStart ?? item?.page };
      return { speaker, isPremise, point };
    })
    .sort(({ point: a }, { point: b }) => a.tab - b.tab || a.para - b.para);
}
