/** What the print has where a quotation has "…" or something in [brackets]. */
import { plainWords } from '@core/text/plainWords';
import { countTelling, sharedTelling } from './likeness';
import { CAPITAL_ADDED, findQuoted, hasNot, type TextAround } from './printedWords';

const GAP = /(…|\.{3,}|\.(?:\s\.){2,}|\[[^\]]*\])/;
/** From weak to strong */
const STOPS = [/,/, /[;:—]/, /[.!?]/];
/** Of more words the first and the last */
const [LONGEST, SHOWN] = [8, 3];

export interface GapChange {
  /** "with ‘God rather than’ for ‘…’", "without ‘not’" */
  note: string;
  /** Whether the print says something else there: "Blessed are the [rich] in spirit" */
  isOther: boolean;
}

export function changedGaps({ before, words, after }: TextAround, quoted: string): GapChange[] {
  const parts = quoted.replace(CAPITAL_ADDED, '$1').split(GAP);
  const changes: GapChange[] = [];
  let [read, rest] = [before, words];
  for (const [at, piece] of parts.entries()) {
    if (at % 2 === 1) continue;
    const place = hasLetters(piece) ? findQuoted(rest, piece) : undefined;
    const left = place ? rest.slice(0, place.index) : '';
    const gap = parts[at - 1] ?? '';
    const note = changeOf(gap, left, read, place ? '' : rest + after);
    if (note) changes.push({ note, isOther: isOther(gap, left) });
    const end = place ? place.index + place.length : 0;
    read += rest.slice(0, end);
    rest = rest.slice(end);
  }
  return changes;
}

/** `left`: what the print has there, between what was `read` and what is `next`. */
function changeOf(gap: string, left: string, read: string, next: string): string {
  const isCut = hasLetters(left);
  if (!gap.startsWith('['))
    return gap && isCut && !isWhole(left) ? `with ‘${shortened(left)}’ for ‘…’` : '';
  const added = gap.slice(1, -1).trim();
  const own = plainWords(added);
  const isThere = isCut
    ? plainWords(left) === own
    : plainWords(next).startsWith(own) || plainWords(read).endsWith(own);
  if (!hasLetters(added) || isThere) return '';
  return isCut ? `with ‘${shortened(left)}’ for ‘${added}’` : `without ‘${added}’`;
}

/** But a name, a little word or another form only makes it plain. */
const isOther = (gap: string, left: string): boolean =>
  /^\[\s*\p{Ll}/u.test(gap) &&
  hasLetters(left) &&
  countTelling(gap) > 0 &&
  countTelling(left) > 0 &&
  sharedTelling(gap, left) === 0;

/**
 * Whether only whole clauses are left out: "God so loved the world, | that he gave his only begotten Son, | that
 * whosoever believeth", but not "lord of all, | and subject to none; a Christian man is servant of all, | and subject"
 */
function isWhole(left: string): boolean {
  const [clauses = '', end = ''] = left.split(/([,;:.!?—]\P{L}*$)/u);
  // "You are wearied, | but you did not say, ‘| There is no hope!"
  const isDenied = strengthOf(end) === 0 && hasNot(clauses);
  return end !== '' && strengthOf(end) >= strengthOf(clauses) && !isDenied;
}

const strengthOf = (text: string) => STOPS.findLastIndex((stop) => stop.test(text));

const hasLetters = (text: string) => /\p{L}/u.test(text);

function shortened(text: string): string {
  const words = text.replace(/^\P{L}+|\P{L}+$/gu, '').split(/\s+/);
  return words.length <= LONGEST
    ? words.join(' ')
    : `${words.slice(0, SHOWN).join(' ')} … ${words.slice(-SHOWN).join(' ')}`;
}
