/**
 * Who speaks in a text that has quotation marks: whoever the sentence around a speech names. Who "he"
 * is, is known where he replies to somebody, and where a capital makes him God. Else nobody is named.
 */
import { groupBy } from '@core/groupBy';
import { HE, leadsToSpeech, type Report, reportAfter, reportBefore } from './reports';

export interface Speech extends Pick<Report, 'speakers'> {
  /** Where its words begin and end. */
  start: number;
  end: number;
  /** The speech that quotes it. */
  parent: Speech | undefined;
}

const IS_PRONOUN = /^(?:he|she|they|i|we|you|who|it|him|them|me|us|this|one|so|his)$/i;
/** ‘Rabbi’ is a term; a single mark that closes a speech stands behind its stop. */
const MARKS = /‘[^‘’“”.,:!?]+’(?!\p{L})|[“”‘]|(?<=[.,!?…—”])’/gu;
const SENTENCES = /(?<=[.!?])\s+(?=\S)/;
const LONGEST_LEAD = 100;

export function speechesIn(printed: string): Speech[] {
  const text = withCapitalNames(printed);
  const speeches = findSpeeches(text);
  for (const siblings of groupBy(speeches, ({ parent }) => parent).values()) {
    nameSpeakers(text, siblings);
  }
  return speeches;
}

/** Only names keep their capital. "He" is God, though not where a sentence begins. */
function withCapitalNames(text: string): string {
  const names = new Set(text.match(/(?<=\p{Ll} )\p{Lu}[\p{L}-]+/gu));
  return text.replace(/(?<=^|[.!?:”“‘’—]\s?)\p{Lu}[\p{L}-]*/gu, (word) =>
    names.has(word) && !/^(?:He|His|Her|The|They|An?)$/.test(word) ? word : word.toLowerCase(),
  );
}

function findSpeeches(text: string): Speech[] {
  const speeches: Speech[] = [];
  const open: Speech[] = [];
  for (const { index, 0: mark } of text.matchAll(MARKS)) {
    const last = open.at(-1);
    const lastMark = last && text[last.start];
    if (mark === '“' || mark === '‘') {
      const lead = text.slice(Math.max(0, index - LONGEST_LEAD), index);
      // A speech that goes on in the next chapter is opened there anew.
      if (lastMark === mark && !leadsToSpeech(lead.split(SENTENCES).at(-1) ?? '')) continue;
      if (last && lastMark === mark) {
        last.end = index;
        open.pop();
      }
      const speech = {
        start: index,
        end: text.length,
        speakers: [],
        parent: open.at(-1),
      };
      speeches.push(speech);
      open.push(speech);
    } else if (last && lastMark === (mark === '”' ? '“' : '‘')) {
      last.end = index + 1;
      open.pop();
    } else if (mark === '”') {
      for (const speech of open.splice(0)) speech.end = index + 1;
    }
  }
  return speeches;
}

/** Of speeches that follow each other. */
function nameSpeakers(text: string, speeches: Speech[]): void {
  let last: Report = { speakers: [], hearers: [], isReply: false };
  let after: Report | undefined;
  for (const [at, speech] of speeches.entries()) {
    const previous = speeches[at - 1];
    const next = speeches[at + 1]?.start ?? speech.parent?.end ?? text.length;
    const above = text.slice(previous?.end ?? speech.parent?.start, speech.start).split(SENTENCES);
    const isDialogue = previous !== undefined && above.length === 1;
    // “You will not surely die,” the serpent told her. “For God knows …”
    const goesOn = isDialogue && after !== undefined;
    after = reportAfter(text.slice(speech.start, speech.end), text.slice(speech.end, next));
    const report = (goesOn ? undefined : reportBefore(above.at(-1) ?? '')) ?? after;
    if (report || !goesOn) last = settlePronouns(report, last, isDialogue);
    speech.speakers = last.speakers;
  }
}

function settlePronouns(report: Report | undefined, last: Report, isDialogue: boolean): Report {
  const { isReply = false, speakers: named = [], hearers: told = [] } = report ?? {};
  const areKnown = (actors: string[]) =>
    actors.length > 0 && !actors.some((it) => it !== HE && IS_PRONOUN.test(it));
  const speakers = areKnown(named) ? named : isReply && isDialogue ? last.hearers : [];
  const other = `${last.speakers}` === `${speakers}` ? last.hearers : last.speakers;
  return { speakers, hearers: areKnown(told) ? told : isDialogue ? other : [], isReply };
}
