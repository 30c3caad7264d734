/** Whether words stand in a printed text as somebody quotes them. */
import { plainWords, wordsAndStops } from '@core/text/plainWords';
import { spelledAlike } from '../../content/spelledAlike';

/** Also a gap that is to be filled in. */
const OMISSION = /…|_{2,}|\.{3,}|\.(?:\s\.){2,}|\[[^\]]*\]/;
const NO = `(?:not|no|nor|neither|never|none|nothing|nobody|cannot|without)`;
const HAS_NO = new RegExp(`\\b${NO}\\b`, 'i');
/** A "not" that reaches up to what follows it: no stop and no "but" ends it. */
const REACHING_NO = new RegExp(`(?:^| )${NO} (?:(?!but )[^,])*$`);
/** "The father … refused", where the text has "might have refused" */
const REACHING_DOUBT =
  / (?:if|unless|almost|hardly|(?:might|could|would|should)(?: [^ ,]+)? have) [^,]*$/;
/** "It is … faithfulness", where the text says something else of it, and has that in its next clause */
const ENDS_OPEN = / (?:am|is|are|was|were|be|of|by|in|with|for|from)$/;
/** "Money is the root": not where the text has "the love of money is". */
const HAS_SUBJECT = /^(?:(?!that|which|who)\S+ ){1,3}(?:is|are|was|were|shall|will|hath|has|had) /;
/** "ye have not, because …", "do violence to no man, …" */
const CLOSING_NO = new RegExp(`^(?: (?:to|by|of|in|with|for|from))? ${NO}(?: \\S+)? ,`);
export const SAYS_NO = new RegExp(
  String.raw`\b(?:${NO}|rather than|instead of|far from|den(?:y|ies|ied)|reject\w*|against|unless|except|fools?|if|when|whether|some)\b|n[’']t\b`,
  'i',
);
const ADDED = /\[([^\]]*\p{L}[^\]]*)\]/u;
/** "God [is] love" */
const JOINS = /^ (?:(?:and|that|then|is|are|was|were|am|be|the|an?|of|to|in|for|it) )+$/;
/** "He [Abraham] staggered", "[Abraham] staggered". An "and" goes on with whoever came before. */
const PRONOUN =
  '(?:he|him|his|she|her|its?|they|them|their|i|me|my|we|us|our|you|your|ye|thou|thee|thy|this|that|these|those|who|whom|which|whose|same|and)';
/** "He shall [not] die" */
const NARROWS = new RegExp(
  String.raw`\b(?:${NO}|except|almost|hardly|only|all|every|some|many|most|few|soon)\b`,
  'i',
);
/** As `spelledAlike` has them. */
const HELPS =
  '(?:am|is|are|was|were|be|been|do|doth|dost|does|did|ha(?:ve|s|th|d)|shal|shalt|wil|wilt|can|could|may|might|must|should|would|let us)';
/** Before words that a text denies: "neglect not", "no man can" and "know ye not that" don't. */
const DENIES = [
  // "thou shalt not …", ", not by …"
  `(?: ${HELPS}| ,| and| but| yet| or) not(?: by| able to)?(?: ,)?`,
  ' (?:no|nor|neither|never|none|nothing|cannot)',
  // "There is no God"
  ' (?:fool|he|they|wicked) (?:has |hath |have )?(?:sa(?:id|ys?|ith)) (?:in (?:his|their) hearts?|to (?:himself|themselves))(?: ,)?',
  ' not (?:said|written|taught) that',
  ' as (?:if|though)',
  // "They deny baptism to be …", "They suppose that …", "whether they think …"
  '(?<! (?:no|not|nobody|none|cannot|who)(?: \\S+){0,2}) (?:den(?:y|ies|ied)(?: ,[^,]* ,)?|suppose[sd]?|supposing|pretends?|pretended|imagine[sd]?|alleges?|alleged)(?: that)?',
  ' (?:they|others|some) (?:may |might |will |would )?(?:say|hold|think|teach|claim|affirm|pretend|imagine)(?: that)?',
  // "Saying that the resurrection is past already", "who reasons thus: …"
  ' (?:(?:saying|claiming) that|(?:reason|argue|object)s? thus(?: ,)?)',
  // "They who say …"
  ' (?:they|those|he|some|many|men|people) (?:who|that) (?:says?|holds?|teach|teaches|thinks?|claims?)(?: that)?',
  // "If we say that we have no sin", "how say some among you that there is …", "if there be no resurrection"
  ' if(?: (?:any man|any one|anyone|any)(?: (?:do|doth|does|should))?)?(?: (?:we|ye|you|i|a man|any man|anyone|someone) say(?:s|eth)?(?: that)?(?: ,)?)?',
  ' (?:say some among you|(?:some|certain)(?: [^ ,]+){0,3} (?:say|claim|affirm))(?: ,)?(?: that)?(?: we(?: do)? say)?(?: ,)?',
  ' (?:not to|refused? to|lest|avoid|abstain from)',
  // "neither shalt thou …"
  ` (?:nor|neither) ${HELPS} ${PRONOUN}`,
  // "no friendship without …" says that there is some
  '(?<! (?:no|not|never|cannot)(?: \\S+){0,3}) without',
  // "think not that …"
  `(?<! (?:know|known|knowing|wist|read|heard|ignorant)(?: ${PRONOUN})?) not (?:that|as though)`,
  // "It is not true, as some hold, that …", but not "nobody will deny that"
  '(?<! (?:not?|none|nobody|never|cannot|who)(?: \\S+){0,2}) (?:not true|untrue|false|den(?:y|ies|ied))(?:(?: ,[^,]*){1,2} ,)? that',
];
/** "Whether he meant it or not, …" */
const IS_DENIED = new RegExp(`(?:${DENIES.join('|')})$(?<! or not ,)`);
/** "No man hath seen God", "Neither water nor any other action can save" */
const IS_NOBODYS = / (?:no|none|neither|nor)(?: one ,)?(?: [^ ,]+){0,4}$/;
/** "Water can “save”" */
const IS_ASSERTED = /\b(?:can|could|do|does|has|have|is|are|may|shall|will)\s“”/;
const BEGINS_WITH_VERB = new RegExp(`^${HELPS} `);
/** "neglect not the gift", "disappoints us not", but not "children not accused" */
const ENDING_NOT = '(?:(?:me|us|you|thee|him|her|it|them) )?not (?!\\S+ed )';
/** "No man can come to me, except …", "not by faith only" */
const ENDING_EXCEPT =
  '(?:, )?(?:except|unless|save|saving|only|alone|besides?|apart from|without|until) ';
/** "No man cometh unto the Father, but by me", but not "not justified by works, but by faith" */
const ENDING_BUT =
  '(?:, )?but (?:by|of|through|one|me|him|such as|(?:he|they) (?:that|which|who)) ';
const HAS_NOBODY = /\b(?:no|none|nobody|nothing)\b/i;
/** "Except ye eat the flesh of the Son of man, ye have no life in you" */
const IS_CONDITION = / (?:except|unless) [^,]+(?:,[^,]+)?,$/;
const WORDS_BEFORE = 20;
/** "[F]or God so loved" */
const CAPITAL_ADDED = /\[(\p{L})\](?=\p{L})/gu;

/** An answer's sentence that says "not" itself may quote what the print denies. */
export const DENIAL = 'not';

/**
 * With words left out at "…", but never a "not" that they would then lack. `sentence` is the
 * one that quotes them: it may have the "not" itself.
 */
export function isQuotedFrom(text: string, quoted: string, sentence = ''): boolean {
  const parts = withoutOmissions(quoted).map((part) => spelledAlike(plainWords(part)).trim());
  if (!mayAdd(text, quoted)) return false;
  const words = parts.map((part) => part.replaceAll(' ', '(?: ,)* '));
  const mayLackNo = SAYS_NO.test(sentence);
  const pattern = new RegExp(
    `(?<=((?: \\S+){1,${WORDS_BEFORE}})) ${words.join('( (?:.*? )?)')}(?= (?!${ENDING_NOT}${mayLackNo ? '' : endingsOf(quoted)}))`,
    'g',
  );
  const [first = ''] = parts;
  const isCutOff =
    HAS_SUBJECT.test(first) && !plainWords(sentence).includes(` of ${first.split(' ')[0]} `);
  const isDenied = (before: string) =>
    IS_DENIED.test(before) ||
    (HAS_NO.test(quoted) && /^\P{L}*\p{Ll}/u.test(quoted) && IS_CONDITION.test(before)) ||
    (IS_NOBODYS.test(before) && (BEGINS_WITH_VERB.test(first) || IS_ASSERTED.test(sentence)));
  const isLost = (between: string, at: number) =>
    REACHING_NO.test(between) ||
    REACHING_DOUBT.test(between) ||
    CLOSING_NO.test(between) ||
    (between.includes(',') && ENDS_OPEN.test(` ${parts[at]}`));
  return [...` ,${spelledAlike(wordsAndStops(text))}`.matchAll(pattern)].some(
    ([, before = '', ...omitted]) =>
      (mayLackNo || !isDenied(before)) &&
      !(isCutOff && before.endsWith(' of')) &&
      !omitted.some(isLost),
  );
}

/** What may not follow words that say "no" */
const endingsOf = (quoted: string): string =>
  [
    // "There is none else, besides me there is no God"
    HAS_NO.test(quoted) && !/\belse\W*$/i.test(quoted) && ENDING_EXCEPT,
    HAS_NOBODY.test(quoted) && ENDING_BUT,
    // "The Lord GOD will do nothing, but he revealeth his secret"
    /\bnothing\W*$/i.test(quoted) && '(?:, )?but he ',
  ]
    .filter(Boolean)
    .map((ending) => `|${ending}`)
    .join('');

/** Whether all that is added in brackets joins words, explains a pronoun or stands for one. */
function mayAdd(text: string, quoted: string): boolean {
  return quoted
    .replace(CAPITAL_ADDED, '$1')
    .split(ADDED)
    .every((added, i, pieces) => {
      if (i % 2 === 0 || JOINS.test(plainWords(added))) return true;
      const last = plainWords(pieces[i - 1] ?? '').match(/(?:\S+ )?\S+(?= $)/)?.[0] ?? '';
      const next = plainWords(pieces[i + 1] ?? '').match(/\S+(?: \S+)?/)?.[0] ?? '';
      const explained = `(?:${PRONOUN}|${plainWords(added).trim()})`;
      const place = next ? ` ${explained} ${next} ` : ` ${last} ${explained} `;
      const isExplained =
        new RegExp(`(?:^| )${PRONOUN}$`).test(last) || new RegExp(place).test(plainWords(text));
      return isExplained && !NARROWS.test(added);
    });
}

export function withoutOmissions(quoted: string): string[] {
  return quoted
    .replace(CAPITAL_ADDED, '$1')
    .split(OMISSION)
    .filter((part) => /[\p{L}\p{N}]/u.test(part));
}

/** Before the words of each verse, or of an item, but not "the 318 trained men" */
export const VERSE_NUMBERS =
  /(?<![\p{L}\p{N}])(?:[([*_^]+\d{1,3}|[⁰¹²³⁴-⁹]+|(?<=(?:^|[^\p{L}\p{N}\s—–-])\s*)(?<!\d,)\d{1,3})[)\].*_^]*(?=\s*\p{L})/gu;
