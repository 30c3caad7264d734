/*
 * Settles what a small word means from its place in the verse, where the usual reading would
 * mislead. The tests run from the most particular to the general and the first that holds decides;
 * undefined leaves the word to the caller. Separated verb prefixes and "so" need the whole clause,
 * so their helpers work from the clause bounds and verb forms that the verse carries.
 */
import type { WordParse } from '@contract/latinAndGerman';
import { CLOSED_WORDS } from './closedWords';
import { clauseOf, type GermanVerse, type ParsedWord } from './verse';

/** Behind its verb, as in "hebe dein Bett auf". */
const PREFIX_MEANINGS: Record<string, string> = {
  ...{ ab: 'off', an: 'on', auf: 'up', aus: 'out', bei: 'by', durch: 'through', ein: 'in' },
  ...{ mit: 'along', nach: 'after', um: 'around', vor: 'before', zu: 'to' },
};

/** A small word that means something else here than elsewhere; undefined for any other. */
export function parseParticle(
  verse: GermanVerse,
  at: number,
  nextNoun: WordParse | undefined,
): ParsedWord | undefined {
  const { words, lower, forms } = verse;
  const word = lower[at] ?? '';
  const usual = CLOSED_WORDS.get(word)?.[0]?.parse;
  const particle = { pos: 'particle', lemma: word, indeclinable: true };
  // "auf daß"
  if (word === 'auf' && words[at + 1] === 'daß')
    return { parse: { ...particle, pos: 'conjunction' }, meanings: 'so' };
  const isInfinitive = ({ mood }: WordParse) => mood === 'infinitive';
  if (word === 'zu' && forms.verbs.get(words[at + 1] ?? '')?.some(isInfinitive))
    return { parse: particle, meanings: 'to' };
  if (word === 'nach' && nextNoun?.pos === 'proper_noun') return { parse: usual, meanings: 'to' };
  if (isPrefix(verse, at)) return { parse: particle, meanings: PREFIX_MEANINGS[word] };
  if (word === 'da' && /^(?:der|die|das|wer|so)$/.test(lower[at - 1] ?? ''))
    return { parse: usual, meanings: 'there' };
  return word === 'so' ? { parse: usual, meanings: meaningOfSo(verse, at) } : undefined;
}

/** Whether it belongs to a verb before it, at whose end it stands. */
function isPrefix(verse: GermanVerse, at: number): boolean {
  const { lower, endsClause, clauses, forms } = verse;
  const word = lower[at] ?? '';
  // A prefix closes its clause, but "und" or "bis" may follow it without a comma and counts as an
  // end too.
  const isLast =
    endsClause[at] || at === lower.length - 1 || /^(?:und|bis)$/.test(verse.words[at + 1] ?? '');
  if (PREFIX_MEANINGS[word] === undefined || !isLast) return false;
  const before = lower.slice(clauses[at]?.[0], at);
  // "von Anfang an"
  if (word === 'an' && before.some((other) => /^vo[nm]$/.test(other))) return true;
  // For "hebe dein Bett auf" the form "hebe" gives the lemma "heben", and "auf" + "heben" must be
  // a known separable verb. Infinitives and participles have no person and are passed over.
  return before.some((other) =>
    forms.verbs
      .get(other)
      ?.some(({ lemma, person }) => person && forms.separable.has(word + lemma)),
  );
}

/** "So ihr mich liebet, so haltet ihr meine Gebote", and "die, so da leben". */
function meaningOfSo(verse: GermanVerse, at: number): string {
  const { lower, clauses, forms } = verse;
  const [start = 0] = clauses[at] ?? [];
  const next = lower[at + 1] ?? '';
  const hasVerbNext = !!forms.verbs.get(next)?.some(({ person }) => person);
  const endsWithVerb = forms.verbs.has(clauseOf(verse, at, lower).at(-1) ?? '');
  const isFirst =
    at === start || (at === start + 1 && /^(?:und|denn|aber)$/.test(lower[start] ?? ''));
  // "So ihr mich liebet" opens its clause, has no verb next and ends with one, so it goes on to
  // the conditional readings; "so haltet ihr" stops here because "haltet" follows at once.
  if (!isFirst || hasVerbNext || !endsWithVerb) return 'so, then';
  // The word before may lie in the clause before, as "die" does in "die, so da leben".
  const isRelative = next === 'da' || /^(?:die|denen|alle|allen)$/.test(lower[at - 1] ?? '');
  if (isRelative) return 'who, that, which';
  return forms.adjectives.has(next) ? 'so' : 'if, so';
}
