/**
 * Who speaks in a text that has quotation marks: whoever the sentence around a speech names. Who "he"
 * is, is known where the original tells it, where he replies to somebody, and where a capital makes
 * him God. Else nobody is named.
 */
import { groupBy } from '@core/groupBy';
import {
  actorsAt,
  HE,
  leadsToSpeech,
  type Report,
  reportAfter,
  reportBefore,
  SOMEBODY,
} from './reports';

type Actors = Pick<Report, 'speakers' | 'hearers'>;

export interface Speech extends Actors {
  /** Where its words begin and end. */
  start: number;
  end: number;
  /** The speech that quotes it. */
  parent: Speech | undefined;
}

export interface Surroundings {
  /** Where a book names whoever speaks, as far as its original tells it. */
  placesOfSpeakers: (speech: Speech, previous: Speech | undefined) => number[];
  /** Whoever says "I" at a place outside the speeches. */
  writerAt: (place: number) => string[];
  /** Whether words of which nothing is reported can only be God's. */
  isByGod: (words: string) => boolean;
}

const NOTHING: Report = { speakers: [], hearers: [], isReply: false, isCommand: false };
/** "messengers", "Gibeonites", "Moses,Aaron" */
const ARE_SEVERAL =
  /,|^\p{Ll}+s$|(?:an|ee|ine|ite|Greek|Jew)s$|men$|people|crowd|council|family|multitude|Twelve|Israel|Judah/u;
const IS_PRONOUN =
  /^(?:he|she|they|i|we|you|who|it|him|them|me|us|this|those|so|his|all|an(?:other|yone)|every(?:one)?|some(?:body|one)?|many|more|none|ones?|others?|own|else|two|three|four|seven|ten)$/i;
/** ‘Rabbi’ and “day” are terms; a single mark that closes a speech stands behind its stop. */
const MARKS =
  /(?<=\p{L} )“\p{Ll}[^“”]+”|‘[^‘’“”.,:!?]+’(?!\p{L})|[“”‘]|(?<=[.,!?…—”])’|’(?=[!?;:”])/gu;
const SENTENCES = /(?<=[.!?])\s+(?=\S)/;
/** "Then he added," "For he thought," */
const GOES_ON = /^\s*(?:\p{L}+ )?(?:s?he|they) (?:also\b|(?:added|continued|thought|went on)\b)/iu;
/** A prophet speaks, and the LORD through him. */
const PASSES_ON = /^(?:this is what|thus says) the lord\b/i;
const LONGEST_LEAD = 100;

export function speechesIn(printed: string, surroundings: Surroundings): Speech[] {
  const text = withCapitalNames(printed);
  const speeches = findSpeeches(text);
  for (const siblings of groupBy(speeches, ({ parent }) => parent).values()) {
    nameSpeakers(text, siblings, surroundings);
  }
  return speeches;
}

/** Only names keep their capital. "He" is God, also in “…?” He asked, though not where a sentence begins. */
function withCapitalNames(text: string): string {
  const names = new Set(text.match(/(?<=\p{Ll} )\p{Lu}[\p{L}-]*/gu));
  return text.replace(/(?<=^|[.!?:”“‘’—]\s?)(?!(?<=[,!?]” )He [^“]*\.)\p{Lu}[\p{L}-]*/gu, (word) =>
    names.has(word) && !/^(?:He|His|Her|The|They|You|An?)$/.test(word) ? word : word.toLowerCase(),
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
        hearers: [],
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
function nameSpeakers(text: string, speeches: Speech[], surroundings: Surroundings): void {
  let last: Actors = { speakers: [], hearers: [] };
  let after: Report | undefined;
  for (const [at, speech] of speeches.entries()) {
    const previous = speeches[at - 1];
    const next = speeches[at + 1]?.start ?? speech.parent?.end ?? text.length;
    const above = text.slice(previous?.end ?? speech.parent?.start, speech.start).split(SENTENCES);
    const lead = above.at(-1) ?? '';
    const isDialogue = previous !== undefined && above.length === 1;
    // “You will not surely die,” the serpent told her. “For God knows …”
    const goesOn = isDialogue && after !== undefined;
    after = reportAfter(text.slice(speech.start, speech.end), text.slice(speech.end, next));
    const report = (goesOn ? undefined : reportBefore(lead)) ?? after;
    const isSame = isDialogue && (GOES_ON.test(lead) || (goesOn && !report));
    if (!isSame) {
      const { speakers: named, hearers: told, isReply } = report ?? NOTHING;
      const findNamed = () =>
        surroundings.placesOfSpeakers(speech, previous).flatMap((place) => actorsAt(text, place));
      const speakers = areKnown(named)
        ? named
        : findSpeakers(report ?? NOTHING, {
            parent: speech.parent,
            asked: isDialogue ? last.hearers : [],
            writer: surroundings.writerAt(speech.start),
            findNamed,
            isByGod: () => surroundings.isByGod(text.slice(speech.start + 1, speech.end)),
          });
      speech.hearers = areKnown(told) ? told : [];
      const isOther = `${last.speakers}` !== `${speakers}` && (speakers.length > 0 || isReply);
      const other = isOther ? last.speakers : speakers.length > 0 ? last.hearers : [];
      const hearers = speech.hearers.length === 0 && isDialogue ? other : speech.hearers;
      last = { speakers, hearers };
    }
    const isPassedOn = PASSES_ON.test(text.slice(speech.start + 1, speech.start + LONGEST_LEAD));
    speech.speakers = isPassedOn ? [...new Set([...last.speakers, 'LORD'])] : last.speakers;
  }
}

interface Clues {
  parent: Actors | undefined;
  /** To whom the speech before was said. */
  asked: string[];
  writer: string[];
  findNamed: () => string[];
  isByGod: () => boolean;
}

function findSpeakers({ speakers: [pronoun = ''], isReply, isCommand }: Report, clues: Clues) {
  const { parent, asked, writer, findNamed, isByGod } = clues;
  if (pronoun === SOMEBODY) return [];
  if (isCommand) return parent?.speakers ?? [];
  const found = [
    pronoun === 'I' ? (parent?.speakers ?? writer) : [],
    [...new Set(findNamed())],
    pronoun === 'You' ? [HE] : [],
    pronoun === 'you' ? (parent?.hearers ?? []) : [],
    isReply ? asked : [],
    !pronoun && isByGod() ? [HE] : [],
  ];
  const mayBe = (actors: string[]) => pronoun !== 'they' || ARE_SEVERAL.test(`${actors}`);
  return found.find((actors) => areKnown(actors) && mayBe(actors)) ?? [];
}

const areKnown = (actors: string[]) =>
  actors.length > 0 && !actors.some((it) => it !== HE && IS_PRONOUN.test(it));
