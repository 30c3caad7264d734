import { ABSENT_VERSE, type VerseReadings, type WitnessTable } from '@contract/editions';
import { commonWordMask, normalizeGreekForDiff } from '@core/text/commonWords';
import { plural } from '@core/text/plural';

/** A witness of a reading, as its chip shows it. */
export interface ShownWitness {
  label: string;
  /** With the hand, where a manuscript has more than one. */
  name: string;
  isEdition: boolean;
  link?: string;
}

const HANDS: Record<string, { mark: string; note: string }> = {
  '*': { mark: '*', note: ' (first hand)' },
  c: { mark: 'ᶜ', note: ' (corrected)' },
};

/** By its code in a reading: an id of the table, with "*" or "c" for one of its hands. */
export function describeWitness(code: string, witnesses: WitnessTable): ShownWitness {
  const hand = Object.hasOwn(witnesses, code) ? undefined : HANDS[code.at(-1) ?? ''];
  const id = hand ? code.slice(0, -1) : code;
  const { sig, name = id, kind, link } = witnesses[id] ?? {};
  return {
    label: `${sig ? `${sig} ` : ''}${id}${hand?.mark ?? ''}`,
    name: name + (hand?.note ?? ''),
    isEdition: kind === 'edition',
    link: link && isWebAddress(link) ? link : undefined,
  };
}

/** "2 readings · 4 manuscripts · 1 fragmentary" */
export function summarize({ r, f = [] }: VerseReadings, witnesses: WitnessTable): string {
  const codes = r.flatMap(({ w }) => w);
  const count = codes.filter((code) => !describeWitness(code, witnesses).isEdition).length;
  const manuscripts = plural(count, 'manuscript');
  const alone = count > 1 ? `all ${manuscripts} agree` : count > 0 ? manuscripts : 'editions only';
  const agreement = r.length > 1 ? `${r.length} readings · ${manuscripts}` : alone;
  return f.length > 0 ? `${agreement} · ${f.length} fragmentary` : agreement;
}

interface ReadingWord {
  text: string;
  /** The first reading lacks it at this place. */
  isDifferent: boolean;
  /** Its index in the book's glosses, or -1. */
  gloss: number;
}

/** The words of a reading beside the first one; none where the verse is absent. */
export function readingWords({ r }: VerseReadings, index: number): ReadingWord[] {
  const reading = r[index];
  if (!reading || reading.t === ABSENT_VERSE) return [];
  const words = reading.t.split(/\s+/).filter(Boolean);
  const keys = words.map(normalizeGreekForDiff);
  const first = (r[0]?.t ?? '').split(/\s+/).map(normalizeGreekForDiff).filter(Boolean);
  const isCommon = index > 0 ? commonWordMask(keys, first) : [];
  return words.map((text, place) => ({
    text,
    isDifferent: index > 0 && Boolean(keys[place]) && !isCommon[place],
    gloss: reading.g?.[place] ?? -1,
  }));
}

function isWebAddress(address: string): boolean {
  return /^https?:\/\//i.test(address) && URL.canParse(address);
}
