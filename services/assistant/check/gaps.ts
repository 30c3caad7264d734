/** What the print has where a quotation has "…" or something in [brackets]. */
import { plainWords } from '@core/text/plainWords';
import { CAPITAL_ADDED, findQuoted, hasNot, type TextAround } from './printedWords';

const GAP = /(…|\.{3,}|\.(?:\s\.){2,}|\[[^\]]*\])/;
/** From weak to strong */
const STOPS = [/,/, /[;:—]/, /[.!?]/];
/** "He [Peter] went out", "[Peter] went out" */
const AFTER_PRONOUN =
  /(?:^|\s)(?:he|him|his|it|its|she|her|they|them|their|th[eio]se|this|that)\W*$/i;
const EXPLAINS = /^(?:\p{Lu}|that is\b|i\.e\.|=)/u;
/** Of more words the first and the last */
const [LONGEST, SHOWN] = [8, 3];

/** "with ‘God rather than’ for ‘…’", "without ‘not’" */
export function changedGaps({ before, words, after }: TextAround, quoted: string): string[] {
  const parts = quoted.replace(CAPITAL_ADDED, '$1').split(GAP);
  const changes: string[] = [];
  let [read, rest] = [before, words];
  for (const [at, piece] of parts.entries()) {
    if (at % 2 === 1) continue;
    const place = hasLetters(piece) ? findQuoted(rest, piece) : undefined;
    const left = place ? rest.slice(0, place.index) : '';
    const change = changeOf(parts[at - 1] ?? '', left, read, place ? '' : rest + after);
    if (change) changes.push(change);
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
  const isExplained =
    EXPLAINS.test(added) && !hasNot(added) && AFTER_PRONOUN.test(isCut ? left : read);
  if (!hasLetters(added) || isThere || isExplained) return '';
  return isCut ? `with ‘${shortened(left)}’ for ‘${added}’` : `without ‘${added}’`;
}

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
