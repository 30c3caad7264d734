/** Whom a sentence names as the speaker of the words that it quotes. */
import { plainWords } from '@core/text/plainWords';

const SAY_OFTEN =
  'say|says|said|saying|write|writes|wrote|writing|tell|tells|told|foretells|foretold|teach|teaches|taught|put|puts|hold|holds|held|speak|speaks|spoke|read|reads|cry|cries|cried|reply|replies|replied|begin|begins|began|note|notes|noted|sum|sums|go on|goes on|went on';
const SAY_ALSO =
  'add|admit|advis|affirm|answer|argu|ask|assert|assur|call|caution|claim|clos|command|comment|conclud|confess|confirm|contend|continu|counsel|declar|defin|describ|emphasi[sz]|exclaim|exhort|explain|insist|lament|maintain|observ|point|pray|preach|proclaim|promis|protest|reason|recall|record|remark|remind|report|respond|stat|stress|summari[sz]|testif|urg|warn';
/** "observes", "wrote", "put it" */
export const SAYS = String.raw`\b(?:${SAY_OFTEN}|(?:${SAY_ALSO})(?:ed|e|es|s|ing|y|ies|ied)?)\b`;
/** "in his own words", "Luther’s maxim" */
export const SAYING = String.raw`\b(?:words?|sayings?|maxim|dictum|motto|phrase|line|sentence|remark|verdict|conclusion|reply|advice|statement)\b`;

export const CAPITAL = String.raw`\p{Lu}[\p{L}\p{M}’'-]*\.?`;
/** One or more words with capitals: "Martin Luther". */
export const NAME = String.raw`(?<!\p{L})${CAPITAL}(?:\s+(?:(?:of|de|von|van)\s+)?${CAPITAL})*`;
const nameAs = (group: string) => `(?<${group}>${NAME})`;
const ASIDE = String.raw`(?:\s*,[^,.;:]{1,60},|\s*\([^()]{1,60}\))?`;
const ADVERBS = String.raw`(?:,?\s+(?:who|himself|herself|also|then|once|here|thus|so|has|had|does|did|\p{Ll}+ly))*`;
const NAME_SAYS = `${nameAs('name')}${ASIDE}${ADVERBS},?\\s+${SAYS}`;
const SAID_BY_NAME = `(?:${SAYS}|\\b(?:[Aa]ccording to|words of|by))\\s+${nameAs('other')}`;
const NAMES_SAYING = `${nameAs('owner')}[’']s?\\s+(?:\\p{Ll}+\\s+){0,3}${SAYING}`;
const BEFORE = new RegExp(`${NAME_SAYS}|${SAID_BY_NAME}|${NAMES_SAYING}`, 'gu');
/** "— Luther", ", as Luther says", "was the maxim of Luther" */
const AFTER = new RegExp(
  `^[^\\p{L}]*(?:[—–]\\s*${nameAs('signed')}|(?:(?:[Aa]s|[Ss]o|[Tt]hus|[Tt]h(?:ese|ose|is|at)|is|are|was|were|the|in|a)\\s+)*(?:${NAME_SAYS}|${SAID_BY_NAME}|${NAMES_SAYING}))`,
  'gu',
);
const ANY = new RegExp(nameAs('name'), 'gu');

/** They begin a sentence, or speak in it without being the writer of a book. */
const NOBODY = new Set(
  `a all an another any anyone as both but christian each either elsewhere even every everyone few first
  for god he her here his how i if in it its jehovah later lord many most neither next nobody none now
  once one other others our scripture scriptures second she some somebody someone spirit that the
  their then there these they third this those thus tradition we what when where who yet you yahweh
  bible writer author commentator preacher apostle prophet psalmist reformer gospel law word source
  passage verse text book chapter father heaven wisdom`.split(/\s+/),
);

export type Name = readonly string[];

/** Whoever is said to speak, in small letters: the last before the words, or else the first after them. */
export function speakersOf(before: string, after: string): Name[] {
  const speakers = namesIn(before, BEFORE);
  return speakers.length > 0 ? speakers.slice(-1) : namesIn(after, AFTER);
}

/** All that may be names. */
export const namesOf = (text: string): Name[] => namesIn(text, ANY);

function namesIn(text: string, form: RegExp): Name[] {
  return [...text.matchAll(form)].flatMap(({ groups }) => {
    const { name, other, owner, signed } = groups ?? {};
    const words = plainWords((name ?? other ?? owner ?? signed ?? '').replace(/[’']s?$/, ''));
    const known = words.split(' ').filter((word) => word && !NOBODY.has(word));
    return known.length > 0 ? [known] : [];
  });
}
