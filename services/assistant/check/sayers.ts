/** Whom an answer's sentence names as the one who says its words. */
import { HAS_SAID, SAYS } from '@core/text/sayingVerbs';
import { NAME, type Name } from './names';
import type { Surroundings } from './surroundings';

/** Nobody speaks of whom only a place is named: "Jesus in Gethsemane prayed"; nor God in "He denies what God has said". */
const NO_PLACE = String.raw`(?<!\b(?:[Aa]t|[Bb]y|[Ff]rom|[Ii]n|[Nn]ear|[Oo]f|[Oo]n|[Tt]o|than|what|which|whom) (?:the )?)`;
/** "Moses told", "the serpent then said", "Paul often writes", "Browne, who finished the book, says" */
const NOUN = String.raw`(?!(?:and|he|she|they|of|is|are|was|were|had|has)\b)\p{Ll}+`;
const SUBJECT = String.raw`(?:\b[Tt]he (?:${NOUN} ){0,2}${NOUN}(?: of ${NAME})?|${NAME})`;
const BEFORE = new RegExp(
  String.raw`${NO_PLACE}(${SUBJECT})(?:, [^,“”]*,|,? who)?(?: (?!(?:and|he|she|they|is|are|was|were|be|been|being)\b)\p{Ll}+)? (?:${HAS_SAID}|(?<=\p{Ll}s )${SAYS})`,
  'gu',
);
/** "Peter saw the tears and said", "When the elder brother comes in he says" */
const SAID_LATER = new RegExp(
  String.raw`^(?:.*(?:,| when| where| until| because) )?.*?${NO_PLACE}(${SUBJECT})(?![’']| of\b)(?: (?!(?:he|she|they)\b)\p{L}+,?){1,12}? and (?:(?:he|she|they) )?${HAS_SAID}|\b(?:When|As|After|Once) (${SUBJECT})(?: \p{L}+,?){1,12}? (?:he|she|they) ${HAS_SAID}`,
  'u',
);
const HE_SAID = new RegExp(`\\b(?:he|she|they) ${HAS_SAID}`);
/** "Job’s wife:" */
const OF_SOMEBODY = new RegExp(
  String.raw`\p{Lu}\p{L}+[’']s (wife|husband|mother|father|brother|sister|son|daughter|servant|continuator|abridger|editor|friend|biographer)(?: ${HAS_SAID}[^“]*|\P{L}*)$`,
  'u',
);
/** "Memory verse, spoken by King Saul:", "David’s bold reply to Goliath –" */
const SPOKEN_BY = new RegExp(
  String.raw`\b(?:said|spoken) by (${SUBJECT})|(${NAME})[’']s (?:\p{Ll}+ )?(?:answer|challenge|command|confession|cry|plea|prayer|promise|question|reply|vow|words?)\b[^.“]*$`,
  'u',
);
/** “…,” said Thomas; “…,” the centurion said; “…” (Thomas) */
const AFTER = new RegExp(
  String.raw`“”\P{L}*(?:${HAS_SAID} (${SUBJECT})|(${SUBJECT}) (?:${HAS_SAID}|used to)|(?<=[(—–-]\P{L}*)(${NAME}))`,
  'u',
);

/** Whoever speaks in a sentence, which has “” for his words, but not whom he speaks to; none where it can't be told. */
export function sayersIn(sentence: string, personsIn: (text: string) => Name[]): Name[] {
  const [before = ''] = sentence.replace(/[*_]+/g, '').split('“”');
  const [, kin] = OF_SOMEBODY.exec(before) ?? [];
  if (kin) return [['the', kin]];
  const last = [...before.matchAll(BEFORE)].at(-1);
  // "When Philip asked him, he said": not Philip
  if (last && HE_SAID.test(before.slice(last.index + last[0].length))) return [];
  const subject =
    SPOKEN_BY.exec(before)?.slice(1).find(Boolean) ??
    last?.[1] ??
    SAID_LATER.exec(before)?.slice(1).find(Boolean);
  if (subject || personsIn(before).length > 0) {
    // "The king of Israel answered", "the elder brother said"
    const [, nouns] = /^[Tt]he ((?:\p{Ll}+ ?)+)(?=of |$)/u.exec(subject ?? '') ?? [];
    return [...(nouns ? [['the', ...nouns.trim().split(' ')]] : []), ...personsIn(subject ?? '')];
  }
  const [, ...after] = AFTER.exec(sentence) ?? [];
  return personsIn(after.find(Boolean) ?? '');
}

/** Whoever says quoted words, or else is named before them, or beside them. */
export function sayersOf(
  { fullClause, ownClause, names }: Surroundings,
  personsIn: (text: string) => Name[],
): readonly Name[] {
  // "Where Henry finds “…”, Barnes has another word"
  const [before = ''] = ownClause.split('“”');
  return (
    [sayersIn(ownClause, personsIn), personsIn(before), sayersIn(fullClause, personsIn)].find(
      (it) => it.length > 0,
    ) ?? names
  );
}
