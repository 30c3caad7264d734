/** How an answer sets words as those of another. Each reference of its text is one character here. */
import { REFERENCE } from './hiddenReferences';
import { CAPITAL, NAME, type Name, namesOf, SAYING, SAYS } from './speakers';

export interface QuotationForm {
  /** Its group `words` are the words. */
  form: RegExp;
  isClaim?(found: Found): boolean;
}

interface Found {
  before: string;
  words: string;
  after: string;
  /** The paragraph before this one. */
  previous: string;
  isPerson(name: Name): boolean;
}

export const HAS_WORDS = new RegExp(String.raw`\p{L}|${REFERENCE}`, 'u');
const REFERENCES = String.raw`${REFERENCE}(?:(?:[\s,;&–-]|and)*${REFERENCE})*`;
/** "(KJV)" */
const VERSION = String.raw`(?:,?\s*\(?[A-Z]{2,9}\)?)?`;

/** Right after a quotation: "(John 3:16)", or the same on a line of its own. */
export const REFERENCES_AFTER = new RegExp(
  String.raw`^["”»*_)]*[.,;:!?]?(?:\s*\[\d+\])*[.,;:!?]?(?:[ \t]*[(—–-]*[ \t]*(?:(?:see|cf\.|from|in)\s+)?(?<beside>${REFERENCES})(?![*_]*\s*(?:[:—–]|${SAYS}))|[ \t]*\n[ \t>]*[(—–-]*[ \t]*(?<below>${REFERENCES})${VERSION}[).\s]*(?=\n|$))`,
  'u',
);

const WORDS = String.raw`(?<words>[^\s"“”„«»[(|*_:][^"“”„«»[(|\n]*?)`;
/** Of a sentence, or where its source is named. */
const END = String.raw`(?=[*_]*\s*(?:\[\d|[.!?](?:\s|$)|\(|\s[—–]\s|\||\n|$))`;
/** A line with what marks it as an item. */
const ITEM = String.raw`(?:^|\n)(?:(?!${REFERENCE})[^\p{L}\n"“”„«»#|])*`;
const SEPARATOR = String.raw`\s*(?:[:—–→=]|[-=]>|\s-\s)`;
const ADVERBS = String.raw`(?:,?\s+\p{Ll}+ly|\s+(?:also|then|once|here|has|had|does|did|further))*`;
const SUBJECT = String.raw`(?:\b(?:[Hh]e|[Ss]he|[Tt]hey|[Ii]t|who|and|text|verse|passage|writer|author|commentator|reformer|apostle|psalmist|prophet)|${CAPITAL}|${REFERENCE}\)?|,)`;
const SPEAKS = String.raw`${SUBJECT}${ADVERBS}\s+${SAYS}`;
const HIS_SAYING = String.raw`(?:\b(?:[Hh]is|[Hh]er|[Tt]heir)|\p{L}[’']s?)\s+(?:\p{Ll}+\s+){0,3}${SAYING}`;
const FEW_WORDS = String.raw`(?:[^.:;!?\n"“”„«»()]|\([^()\n]*\)){0,40}`;
/** "He observes:" */
const INTRODUCTION = String.raw`(?:${SPEAKS}|${HIS_SAYING})${FEW_WORDS}(?::|\b(?:this|thus|so|follows)\s*[—–])`;
const INTRODUCES = new RegExp(
  String.raw`(?:${INTRODUCTION}|${REFERENCE}\)?${FEW_WORDS}:)[*_\s]*$`,
  'u',
);

const IS_LEAD = new RegExp(
  String.raw`:[*_]*$|^[\s#*_>]*(?:${NAME}|\(?${REFERENCES}\)?${VERSION})[*_\s.]*$`,
  'u',
);
const IS_REFERENCE = new RegExp(String.raw`^[\s>(*_—–-]*${REFERENCES}${VERSION}[)*_.\s]*$`, 'u');
/** A paragraph that is all quotation, with what it says of itself. */
export const ORIGIN_IN_QUOTATION = new RegExp(
  String.raw`^(?<lead>\s*[*_(]*${REFERENCES}${VERSION}[)*_]*\s*[:—–-]?[*_]*\s*)?(?<words>[\s\S]*?)(?<origin>\s+[—–-]+\s*(?=[*_A-Z\d]|${REFERENCE})[^—–]*|[\s*_]*\(?${REFERENCES}${VERSION}[)*_.\s]*)?$`,
  'u',
);
const LONGEST_ORIGIN = 15;

const BULLET = String.raw`[ \t]*(?:[-*+•]|\d+[.)])[ \t]+`;
const IS_ITEM = new RegExp(String.raw`^${BULLET}|^\s*[>|]`);
const IS_SPEAKING = new RegExp(String.raw`${SPEAKS}:[*_\s]*$`, 'u');

const form = (source: string, flags = 'gu') => new RegExp(source, flags);

export const QUOTATION_FORMS: QuotationForm[] = [
  // From an earlier paragraph.
  { form: /^(?<words>[^"“”„«»]*[^\s"“”„«»])["”»](?!\p{L})/gu },
  // Up to its end, or that of the paragraph.
  {
    form: /(?:[“„«]|(?<!\S)["”»]|["”»](?![\s.,;:!?)\]|]|$))(?<words>[^"“”„«»]*)(?:["“”„«»]|$)/g,
  },
  { form: /(?<![\p{L}\p{N}])[‘'](?<words>(?:[^‘’'"“”]|(?<=\p{L})[’'](?=\p{L}))+)[’'](?!\p{L})/gu },
  {
    form: form(
      String.raw`(?<!\*)\*(?<words>[^*\s]+ [^*]+)\*(?!\*)(?=[\s.,;:)]*(?:\[\d|[(—–]*\s*${REFERENCE}))`,
    ),
  },
  // In a title most words have capitals.
  {
    form: form(
      String.raw`(?<!\*)\*(?<words>[^*\s]+(?: [^*\s]+){3,})\*(?!\*)(?=[^.!?\n]*(?:\[\d|${REFERENCE}))`,
    ),
    isClaim: ({ words }) =>
      (words.match(/(?<!\p{L})\p{Ll}/gu)?.length ?? 0) > words.split(' ').length / 2,
  },
  // A few words in bold are a heading or a term.
  { form: /\*\*(?<words>[^*\s]+(?: [^*\s]+){5,})\*\*(?=[\s.,;:)]*\[\d)/g },
  { form: form(String.raw`(?<=${SPEAKS}(?: that)?[,:]?\s)(\*\*?)(?<words>[^*\s]+ [^*]+)\1`) },
  { form: form(String.raw`(?<=${INTRODUCTION}[ \t]*[*_]*)${WORDS}${END}`) },
  {
    form: form(
      String.raw`(?<=\b(?:[Ii]n (?:(?:the|his|her|their)(?: own)? words(?: of [^,[\n]{2,40})?|${NAME}[’']s? (?:own )?words)|puts? it),\s)${WORDS}${END}`,
    ),
  },
  // "John 3:16: For God …"
  {
    form: form(
      String.raw`(?<=${ITEM}\(?${REFERENCES}\)?${VERSION}[*_]*(?:${SEPARATOR}|,?\s+${SAYS}[,:]|[*_:]\s*\n|(?<=[*_)])\s|\.?\s(?=\p{Lu}))[*_\s]*)${WORDS}${END}`,
    ),
  },
  // "Luther: A Christian …", "Ryle’s advice is short: Pray …"
  {
    form: form(
      String.raw`(?<=:[*_]*[ \t]+[*_]*|${ITEM}${NAME}[*_]*${SEPARATOR}[*_\s]*)(?=\p{Lu})${WORDS}${END}`,
    ),
    isClaim: (found) => namesWriter(found.before, found),
  },
  // Below "He observes:" or "Here is Ryle at his best:"
  {
    form: form(`^${WORDS}${END}`),
    isClaim: (found) =>
      !/^[#>|]/.test(found.words) &&
      !IS_ITEM.test(found.words) &&
      (INTRODUCES.test(found.previous) ||
        (/:[*_\s]*$/.test(found.previous) && namesWriter(found.previous, found))),
  },
  {
    form: form(String.raw`(?<=(?:^|\n)${BULLET}[*_]*)${WORDS}${END}`),
    isClaim: ({ previous, before }) => IS_SPEAKING.test(leadIn(`${previous}\n${before}`)),
  },
  {
    form: /(?<=^[ \t]*\|(?:[^\n]*\|)?[ \t]*)(?<words>[^\s|"“”„«»][^|"“”„«»\n]*?)(?=[ \t]*\|)/gm,
    isClaim: isClaimedCell,
  },
];

/** Whether the sentence before words that have a source's number names somebody. */
function namesWriter(before: string, { after, isPerson }: Found): boolean {
  const sentence =
    before
      .trimEnd()
      .split(/\n|[.!?]\s/)
      .at(-1) ?? '';
  return /^[^\n]*?\[\d/.test(after) && namesOf(sentence).some(isPerson);
}

/** Columns in which an answer speaks for itself. */
const OWN_COLUMN =
  /\b(?:teach|view|position|summar|mean|point|topic|theme|belie|argu|idea|context|note|comment|signific|expla|doctrine|subject|emphas|role|author|writer|who|source|book|name|year|date|work|title|stance|claim|practice|lesson|appli|question|reason|event|speaker)/i;

function isClaimedCell({ before, words, after }: Found): boolean {
  const lineStart = before.lastIndexOf('\n') + 1;
  const line = before.slice(lineStart) + words + (after.split('\n')[0] ?? '');
  const column = before.slice(lineStart).split('|').length - 1;
  const header = (before.split('\n')[0] ?? '').split('|')[column] ?? '';
  const own = words.replace(new RegExp(String.raw`\[\d+\]|${REFERENCE}|[*_]`, 'g'), '').trim();
  return (
    lineStart > 0 &&
    new RegExp(String.raw`\[\d|${REFERENCE}`).test(line) &&
    /\p{L}/u.test(own) &&
    !new RegExp(`^${NAME}$`, 'u').test(own) &&
    !OWN_COLUMN.test(header)
  );
}

/** What stands above a quotation and speaks of it: "He observes:", or a heading with his name. */
export function leadIn(above: string): string {
  const line =
    above.split('\n').findLast((text) => HAS_WORDS.test(text) && !IS_ITEM.test(text)) ?? '';
  return IS_LEAD.test(line) ? line : '';
}

/** What the paragraph after a quotation says of it: "— Romans 6:4", "Ann Ames, *On Mercy*" */
export function originIn(next: string): string {
  const text = next.trim();
  const isShort = text.split(/\s+/).length <= LONGEST_ORIGIN;
  return (isShort && !/["“„«#|\n]|^[-+*•\d]|[.!?:]$/.test(text)) || IS_REFERENCE.test(text)
    ? text
    : '';
}
