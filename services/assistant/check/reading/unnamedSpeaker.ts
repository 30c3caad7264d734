/**
 * Whether somebody says quoted words who has no name, or might say them: "Then ask, “”", "When you feel like saying,
 * “”", "A woman came to Ames and asked, “”". Whoever else is named there doesn't, and no print need have them.
 */
import { SAYS, TO_SAY, WAS_SAID } from '@core/text/sayingVerbs';
import { NAME } from './names';

/** With what stands between it and the words, but not "Say the verse “”" */
const LAST_VERB = new RegExp(
  String.raw`^(?<before>.*)(?<verb>${SAYS}|${TO_SAY}|\b(?:hear|heard|hears|shouts?|thinks?|yells?)\b)(?<rest>[^.:;!?“]{0,40}[,:]|)\s*$`,
  'isu',
);
const HEARER = new RegExp(String.raw`^\s+(?:(?:un)?to\s+)?(?:the\s+)?${NAME}`, 'u');
/** Up to the subject of the last clause */
const CLAUSE_START =
  /^.*(?:[.:;!?,—(]|(?<!\p{L})(?<joint>after|and|as|because|before|but|if|or|so|that|then|when|whenever|where|while|who)(?!\p{L}))/isu;
/** "You", "our world", "many": what they say is in no book, but not "we read" or "we are told" */
const IS_READER =
  /^\W*(?:you|your|we|our|I|my|people|many|most|dad|daddy|mom|mum|mummy|grandma|grandpa)\b(?!.*\b(?:am|are|be|been|is|was|were)$)|\b(?:you|we|I)$/i;
const IS_SOMEBODY = /^\W*(?:an?|another|any\p{L}*|every\p{L}*|no|one|some\p{L}*)\b/iu;
const WAS = new RegExp(WAS_SAID, 'iu');
const IS_PRONOUN = /\b(?:he|she|it|they|this|that)\b/i;
/** "Ask", but not "asked", "asks" or "asking" */
const IS_TO_SAY = new RegExp(`^${TO_SAY}$`, 'iu');
const FROM_TEXT = /^(?:read|sang|sing|writ|wrote)/i;

/** `lead` stands before the words; `isKnown` tells of a text whether it names a man or a book. */
export function isUnnamed(
  lead: string,
  isKnown: (text: string) => boolean,
  isOfBible: boolean,
): boolean {
  const { before = '', verb = '', rest = '' } = LAST_VERB.exec(lead)?.groups ?? {};
  // "Tell God", but not "Say with Paul" or "Hear Paul"
  const others = /^hear/i.test(verb) ? rest : rest.replace(HEARER, '');
  if (!verb || FROM_TEXT.test(verb) || isKnown(others)) return false;
  const start = CLAUSE_START.exec(before);
  const joint = start?.groups?.joint?.toLowerCase() ?? '';
  const own = before.slice(start?.[0].length).trim();
  // "A woman came to Ames and asked", but "Like Ames, say"
  const subject = own || (joint && before.replace(/^.*[:;]/s, '').trim());
  // "I found a line by Edwards that says"
  if (isKnown(own) || (/^(?:that|who)$/.test(joint) && isKnown(subject))) return false;
  // "Lord, you have promised, “”"
  if (IS_READER.test(subject)) return !(WAS.test(verb) && /^you(?: have)?$/i.test(own));
  if (own && /^(?:if|when)/.test(joint)) return !WAS.test(verb) && !IS_PRONOUN.test(own);
  const isTold = !/\p{L}/u.test(subject.replace(/^(?:and|now|or|so|then|to)\b/i, ''));
  return (isTold && IS_TO_SAY.test(verb)) || (!isOfBible && IS_SOMEBODY.test(subject));
}
