/** Whom a sentence names as the speaker of the words that it quotes, in answers and in print. */
import { plainWords } from '@core/text/plainWords';
import { SAYS, TO_SAY } from '@core/text/sayingVerbs';
import { REFERENCE } from './hiddenReferences';

/** "in his own words", "Luther’s maxim" */
export const WORDING =
  'words?|sayings?|quot(?:ation|e)s?|maxims?|lines?|phrases?|sentences?|remarks?';
export const SAYING = String.raw`\b(?:${WORDING}|dictum|motto|proverb|verdict|conclusion|reply|advice|statement|cry|prayer|promise|paradox|rule|creed)\b`;

const CAPITAL = String.raw`(?:d[’'])?\p{Lu}[\p{L}\p{M}’'-]*\.?`;
/** One or more words with capitals: "Martin Luther", "John the Baptist". */
export const NAME = String.raw`(?<!\p{L})${CAPITAL}(?:\s+(?:(?:of|de|von|van|the|on the)\s+)?${CAPITAL})*`;
/** With its article: "the Nicene Creed". */
const nameAs = (group: string) => String.raw`(?<${group}>(?:\b[Tt]he\s+[*_]*)?${NAME})[*_]*`;
const ASIDE = String.raw`(?:\s*,(?:[^,.;:]|(?<=\b\p{Lu})\.){1,60},|\s*\([^()]{1,60}\))?`;
/** In "Peter at Pentecost" and "Jesus on the road to Emmaus" the second name is no speaker's. */
const WHERE = String.raw`\b(?:at|in|on|from|to|near|into|over|for|after)`;
const AT_NAME = String.raw`(?:\s+${WHERE}(?:\s+\p{Ll}+){0,4}?\s+${NAME})*`;
const IS_SUBJECT = String.raw`(?<!${WHERE}(?<!\bfor)\s+(?:the\s+)?(?:M(?:oun)?t\.?\s+)?)`;
/** "John stood up and", "Weeks later Boaz saw her, walked over and" */
const WHEN = String.raw`(?:\p{L}+\s+){0,3}(?:later|afterwards|then|once|days?|night|morning|evening|tears|\p{Ll}+ly)\s+`;
const BEGINS = String.raw`(?<=(?:^|[.!?;:,”"*|\n])[^\p{L}\n]*(?:${WHEN})?)(?!${WHEN}\p{Lu})`;
const DOES = String.raw`(?:,?\s+(?!and\b)[^\s.,;:!?“”"]+){1,20}\s+and`;
/** "also", "is reported to have", "used to" */
const ADVERBS = String.raw`(?:,?\s+(?:(?:is|was|liked?s?|loved?s?|used|dared?)\s+(?:\p{Ll}+\s+)?to(?:\s+have)?|who|further|often|(?:him|her|it)self|also|then|once|here|thus|so|has|had|does|did|can|could|will|would|may|might|must|\p{Ll}+ly))*`;
/** "said", "was heard to pray", "is said to have muttered" */
const SPEAKS = `(?:${SAYS}|(?<=\\bto\\s+)${TO_SAY}|\\bhas it\\b|(?<=\\b(?:said|reported|heard) to have\\s+)\\p{Ll}+)`;
const NAME_SAYS = `${IS_SUBJECT}${nameAs('name')}${ASIDE}${AT_NAME}${ADVERBS},?\\s+${SPEAKS}`;
const NAME_DOES_AND_SAYS = `${BEGINS}${nameAs('doer')}${DOES}${ADVERBS}\\s+${SAYS}`;
/** "Hebrews 11:7 describes Noah" */
const SPEAKS_OF = String.raw`\b(?:hold|describ|nam|call|recall|tell|told|remind|assur|urg|warn|command)`;
/** "says the writer to the Hebrews" */
const SAID_BY_NAME = `(?:(?!${SPEAKS_OF})${SAYS}|\\b(?:[Pp]ray|[Ss]ay|[Cc]ry|[Cc]onfess|[Ss]ing)(?=\\s+with)|\\b(?:[Aa]ccording to|words of|by(?! the (?:Word|Bible|Scriptures?)\\b)|quote))\\s+(?:with\\s+)?(?:the\\s+(?:\\p{Ll}+\\s+){1,4})?${nameAs('other')}`;
/** "Daniel’s answer", though "the answer" need be nobody's */
export const HIS_ANSWER = `(?:${SAYING}|\\b(?:answer|response|confession|declaration|testimony|plea|lament|greeting)\\b)`;
const NAMES_SAYING = `${nameAs('owner')}[’']s?\\s+(?:\\p{Ll}+\\s+){0,3}${HIS_ANSWER}`;
const BEFORE = new RegExp(
  [NAME_DOES_AND_SAYS, NAME_SAYS, SAID_BY_NAME, NAMES_SAYING].join('|'),
  'gu',
);
/** What follows a semicolon or the place of the words has a speaker of its own. */
const AFTER = new RegExp(
  `^(?:(?!${REFERENCE})[^\\p{L}:;])*(?:[—–][\\s*_]*${nameAs('signed')}|(?:(?:[Aa]s|[Ss]o|[Tt]hus|how|[Tt]h(?:ese|ose|is|at)|is|are|was|were|the|in|a)\\s+)*(?:${NAME_SAYS}|${SAID_BY_NAME}|${NAMES_SAYING}))`,
  'u',
);
/** "**Thomas:** “…”" */
const LABEL = new RegExp(
  String.raw`(?:^|\n)[^\p{L}\n]*${nameAs('name')}(?:\s*\([^()\n]*\))?:[*_\s]*$`,
  'u',
);
/** "“…” (Thomas)", "“…” → Thomas" */
const IN_BRACKETS = new RegExp(
  String.raw`^(?:(?!${REFERENCE})[^\p{L}\n])*[(→][\s*_]*${nameAs('name')}(?=[),]|\s*(?:\n|$))`,
  'u',
);
/** Not that of a "Bible class" */
const ANY = new RegExp(
  String.raw`${nameAs('name')}(?!\p{L})(?! (?:class|group|school|study)\b)`,
  'gu',
);

/** In small letters, after its "the". */
export type Name = readonly string[];

/** All who may speak the words that follow: in "Henry explains Paul's words" either does. */
export const speakersBefore = (text: string): Name[] => [...text.matchAll(BEFORE)].flatMap(nameIn);

const TOLD = new RegExp(
  String.raw`(?:${SAYS}\s+(?:to|unto)|\b(?:tells?|told|promis(?:es|ed)|command(?:s|ed)|assur(?:es|ed)|warn(?:s|ed)))\s+${nameAs('name')}`,
  'gu',
);
/** "God said to Moses": all to whom somebody speaks. */
export const hearersIn = (text: string): Name[] => [...text.matchAll(TOLD)].flatMap(nameIn);

/** Whoever is said, right after the words, to have spoken them, and up to where it is said. */
export function speakerAfter(text: string): { names: Name[]; length: number } {
  const found = AFTER.exec(text);
  return { names: found ? nameIn(found) : [], length: found?.[0].length ?? 0 };
}

/** Whose name alone stands beside words: he spoke them, or they tell of him. */
export const namesBeside = (before: string, after: string): Name[] =>
  [LABEL.exec(before), IN_BRACKETS.exec(after)].flatMap((found) => (found ? nameIn(found) : []));

export const isNamed = (name: string, text: string) => plainWords(text).includes(` ${name} `);

/** All that may be names. */
export const namesOf = (text: string): Name[] => [...text.matchAll(ANY)].flatMap(nameIn);

function nameIn({ groups = {} }: RegExpExecArray): Name[] {
  const { name, doer, other, owner, signed } = groups;
  const written = name ?? doer ?? other ?? owner ?? signed ?? '';
  if (written === 'I') return [];
  const [first = '', ...others] = plainWords(written.replace(/[’']s?\.?$/, ''))
    .replaceAll(' the ', ' ')
    .trim()
    .split(' ');
  if (!first) return [];
  return [[...(/^the\s/i.test(written) ? ['the'] : []), first, ...others]];
}
