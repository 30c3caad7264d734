import { ABSENT_VERSE, type ManuscriptFragment } from '@contract/editions';
import { withoutPunctuation } from '@core/morphology/greekForms';
import { NO_VERSE } from '../editions/transcription';
import { readWitness, type WitnessWord } from './readWitness';
import { type createSpelling, type Form, formKey, plainForm, readForms } from './spelling';

export interface Reading {
  text: string;
  witnesses: string[];
}

/** A word in the spelling of the editions. */
interface SpelledWord {
  plain: string;
  /** The same for all spellings. */
  key: string;
  /** A pattern for what can have stood there, when the word or letters of it are lost. */
  pattern?: string;
}

type Spelling = ReturnType<typeof createSpelling>;

/** The verse stands, or is missing, in a hole: the editor infers it from the space. */
const INFERRED = /^[-+]~$/;

/** With more words lost, even a text that fits one reading alone says little. */
const MOST_LOST = 0.25;

/**
 * Puts the witnesses that have the same words in the same order under one reading. A damaged one is
 * put there when what is left fits no other reading, and else it is a fragment. Editions come with their
 * words, none where they lack the verse, and the manuscripts that reach it with its transcription.
 */
export function compareWitnesses(
  editions: Map<string, string[]>,
  manuscripts: Map<string, string>,
  spelling: Spelling,
): { readings: Reading[]; fragments: ManuscriptFragment[] } {
  const forms = readForms([...editions.values()].flat());
  const readings = new Map<string, Reading & { words: SpelledWord[] }>();
  const add = (witness: string, words: SpelledWord[], printed?: string) => {
    const text = printed ?? words.map(({ plain }) => spelling.show(plain, forms)).join(' ');
    const reading = readings.get(keyOf(words)) ?? {
      words,
      witnesses: [] as string[],
      text: text || ABSENT_VERSE,
    };
    readings.set(keyOf(words), reading);
    reading.witnesses.push(witness);
  };
  for (const [id, words] of editions) {
    const spelled = spellWords(words.map(printedWord), forms, spelling);
    add(id, spelled, words.map(withoutPunctuation).join(' '));
  }

  const fragments = new Map<string, string>();
  const damaged: Hand[] = [];
  for (const [id, verse] of manuscripts) {
    if (INFERRED.test(verse)) continue;
    const stages = readWitness(verse === NO_VERSE ? '' : verse);
    if (isTooDamaged(stages[0])) {
      fragments.set(id, fragmentText(stages[0] ?? []));
      continue;
    }
    for (const hand of handsOf(id, stages, forms, spelling)) {
      if (hand.words.some(({ pattern }) => pattern)) damaged.push(hand);
      else add(hand.witness, hand.words);
    }
  }
  for (const { id, witness, stage, words } of damaged) {
    const isSupplied = stage.some(({ isLost }) => isLost) && !readings.has(keyOf(words));
    const others = [...readings.keys()].filter((key) => key !== keyOf(words));
    const pattern = new RegExp(`^${words.map((word) => word.pattern ?? word.key).join('')}$`);
    if (isSupplied || others.some((key) => pattern.test(key))) {
      fragments.set(id, fragmentText(stage));
    } else add(witness, words);
  }
  for (const { witnesses } of readings.values()) witnesses.sort(byKind);
  return {
    readings: [...readings.values()].sort(byImportance),
    fragments: [...fragments].flatMap(([w, t]) => (hasLetters(t) ? { w, t } : [])),
  };
}

/** What one scribe of a manuscript left there: the first hand, or a corrector. */
interface Hand {
  id: string;
  /** "01*" or "01c" */
  witness: string;
  stage: WitnessWord[];
  words: SpelledWord[];
}

/** Corrections of the spelling alone make no difference. */
function handsOf(id: string, stages: WitnessWord[][], forms: Form[], spelling: Spelling): Hand[] {
  const texts = new Map(
    stages.toReversed().map((stage) => {
      const words = spellWords(stage, forms, spelling);
      return [keyOf(words), { stage, words }];
    }),
  );
  return [...texts.values()].toReversed().map(({ stage, words }) => {
    const hand = texts.size === 1 ? '' : stage === stages[0] ? '*' : 'c';
    return { id, witness: id + hand, stage, words };
  });
}

function isTooDamaged(words: WitnessWord[] = []): boolean {
  const lost = words.filter(({ isLost }) => isLost);
  return lost.some(({ text }) => !text) || lost.length > MOST_LOST * words.length;
}

function spellWords(words: WitnessWord[], forms: Form[], spelling: Spelling): SpelledWord[] {
  return words.map((word) => {
    const plain = spelling.spell(word, forms);
    const key = plain.split(' ').map(spelling.keyOf).join('');
    if (word.isLost) return { plain, key, pattern: '.*' };
    if (word.short || !word.seen.includes('.')) return { plain, key };
    return { plain, key, pattern: `(?:${key}|${formKey(word.seen)})` };
  });
}

/** "ιβʹ" is a number. */
function printedWord(word: string): WitnessWord {
  const text = plainForm(word);
  const found = { text, seen: text, isLost: false };
  return /[\u0374\u02b9]/.test(word) ? { ...found, short: 'number' } : found;
}

/** Words that are divided otherwise are the same. */
function keyOf(words: SpelledWord[]): string {
  return words.map(({ key }) => key).join('');
}

function hasLetters(fragment: string): boolean {
  return /\p{L}/u.test(fragment.replace(/\[.*?\]/g, ''));
}

/** Papyri, then parchments, then editions. */
function byKind(a: string, b: string): number {
  const rank = (code: string) => (/^P\d/.test(code) ? 0 : /^\d/.test(code) ? 1 : 2);
  return rank(a) - rank(b) || a.localeCompare(b, 'en', { numeric: true });
}

/** What most witnesses read comes first, but never that there is no verse: others differ from it. */
function byImportance(a: Reading, b: Reading): number {
  const isAbsent = ({ text }: Reading) => Number(text === ABSENT_VERSE);
  return isAbsent(a) - isAbsent(b) || b.witnesses.length - a.witnesses.length;
}

/** Lost letters in brackets, and "…" for lost words. */
function fragmentText(words: WitnessWord[]): string {
  const shown = words.map(({ text, seen, isLost }) =>
    isLost
      ? '…'
      : seen.replace(/\.+/g, (lost, at: number) => `[${text.slice(at, at + lost.length)}]`),
  );
  return shown
    .join(' ')
    .replace(/…(?: …)+/g, '…')
    .replace(/σ(?=\]?(?: |$))/g, 'ς');
}
