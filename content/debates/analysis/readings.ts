/** The summaries and the replies, as far as a second reading supported them. */
import type { DebateSummaries, RebuttalsFile, SummarySentence } from '@contract/debates';
import { isAddedInPrint } from '@core/debates/speakers';
import { type DebateSpeech, debateSpeeches, speechesByParagraph } from '@core/debates/speeches';
import { paragraphKey } from '@core/debates/tagPlaces';
import { groupBy } from '@core/groupBy';
import type { MarkedSentence, Place } from '../marks/marks';
import { checkedWords, sentencesAt } from '../marks/places';
import type { AnalysedDebate } from './analysedDebate';

/**
 * These names and the runs below only go into the provenance of the two files; nothing is decided
 * by them.
 */
const READER = 'a first machine reading';
const CHECKER = 'a second one that saw only the paragraphs';
const REPLIES_RUN = { run: '1', date: '26 December 2026' };
const SUMMARIES_RUN = { run: '2', date: '28 December 2026' };

/** Null when there is none. */
export function summariesFile({ debate, tabs, marks }: AnalysedDebate): DebateSummaries | null {
  const speechAt = createSpeechFinder(debateSpeeches(debate, tabs));
  const speeches: DebateSummaries['speeches'] = {};
  const days: DebateSummaries['days'] = {};
  for (const { at, day, full, sentences } of marks.summaries) {
    // The result is dropped: the call is made for its check of the place, also where no sentence
    // of the summary is kept.
    checkedWords(tabs, at, `A summary of ${debate.id}`);
    // A sentence without a verdict falls away just like a doubtful one.
    const kept = sentences.filter(({ verdict }) => verdict === 'supported');
    const read = kept.map((sentence) => readSentence(sentence, at.tab));
    if (day) {
      // What is left of an overview may leave one side out.
      if (kept.length === sentences.length) days[at.tab] = read;
      // Stands outside the condition above, so it also looks at the supported sentences of an
      // overview that was not kept.
      for (const para of read.flatMap(({ p }) => p)) {
        if (isAddedInPrint(tabs[at.tab]?.content[para]?.speaker)) {
          throw new Error(`An overview of ${debate.id} rests on what was only added in print`);
        }
      }
      continue;
    }
    // A heading or a reply may break what was read as one speech.
    const bySpeech = groupBy(read, ({ p }) => speechWith(at.tab, p));
    for (const [speech, own] of bySpeech) {
      // Sentences that fit no single speech are grouped under undefined and left out.
      if (!speech) continue;
      // Of four sentences, three kept, or three in one speech and one in another, make no full
      // summary: all four must end up in this speech.
      const isFull = full && own.length === sentences.length;
      // Two summaries may fall into the same speech; the later sentences are then put behind the
      // earlier ones.
      const earlier = speeches[speech.id]?.s ?? [];
      speeches[speech.id] = { s: [...earlier, ...own], ...(isFull && { full }) };
    }
  }
  if (!Object.keys(speeches).length && !Object.keys(days).length) return null;
  const provenance = { generator: READER, verifier: CHECKER, ...SUMMARIES_RUN };
  return { v: 1, speeches, days, provenance };

  /** The reader shows no sentence that rests on more than one speech. */
  function speechWith(tab: number, paras: number[]): DebateSpeech | undefined {
    // The first paragraph settles the speech, and the others must lie within it: 4 and 6 do not
    // fit a speech from 3 to 5. Without paragraphs, -1 is looked up, which is the number of none.
    const speech = speechAt({ tab, para: paras[0] ?? -1 });
    return speech && paras.every((para) => para >= speech.first && para <= speech.last)
      ? speech
      : undefined;
  }

  function readSentence({ id, text, at }: MarkedSentence, tab: number): SummarySentence {
    const mark = `The sentence ${id} of ${debate.id}`;
    // The result keeps paragraph numbers without their tab, so a place in another tab would point
    // at the wrong paragraph.
    if (at.some((place) => place.tab !== tab)) throw new Error(`${mark} rests on another tab`);
    for (const place of at) checkedWords(tabs, place, mark);
    // Two places in the same paragraph give its number once.
    return { t: text, p: [...new Set(at.map(({ para }) => para))] };
  }
}

function createSpeechFinder(speeches: readonly DebateSpeech[]) {
  const byParagraph = speechesByParagraph(speeches);
  return ({ tab, para }: Pick<Place, 'tab' | 'para'>) => byParagraph.get(paragraphKey(tab, para));
}

/** Null when there is none. */
export function rebuttalsFile({ debate, tabs, marks }: AnalysedDebate): RebuttalsFile | null {
  const speechAt = createSpeechFinder(debateSpeeches(debate, tabs));
  const all = marks.replies.flatMap(({ id, point, reply, verdict }) => {
    const aQuote = sentencesAt(tabs, point, `The point of the reply ${id} of ${debate.id}`);
    const rQuote = sentencesAt(tabs, reply, `The reply ${id} of ${debate.id}`);
    const [said, answered] = [speechAt(point), speechAt(reply)];
    // Comes after the quotes are taken, so the places of replies that are dropped are read against
    // the text as well.
    if (verdict !== 'supported' || !said || !answered) return [];
    const { tab: aTab, para: aPara } = point;
    const { tab: rTab, para: rPara } = reply;
    const speeches = { aSpeech: said.id, rSpeech: answered.id };
    // The fields stand in the same order in each link, on which the comparison as JSON below
    // depends.
    return [{ ...speeches, aTab, aPara, aQuote, rTab, rPara, rQuote }];
  });
  // Two marks may stand in the same sentences.
  const links = [...new Map(all.map((link) => [JSON.stringify(link), link])).values()];
  const provenance = { proposer: READER, verifier: CHECKER, ...REPLIES_RUN };
  return links.length ? { v: 1, links, provenance } : null;
}
