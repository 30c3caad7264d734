/** Paragraphs that are set as quotations: with ">" before each line, or signed on the last one. */

import { countWords } from '../words/printedWords';
import { isItem } from './answerSentences';
import { hasText, REFERENCE, REFERENCES, VERSION } from './hiddenReferences';
import { NAME } from './names';
import { tellsOfSongs } from './quotingSentence';

/** "Tip: read it aloud", set as a quotation */
const IS_NOTE = /^[*_\s]*\p{Lu}\p{Ll}+(?: \p{Ll}+){0,2}:/u;
const HAS_PLACE = new RegExp(REFERENCE);
/** Of a hymn, in words */
const LONGEST_LINE = 12;
const IS_LETTER = /^\P{L}*(?:Dear|Hello|Hi) \p{Lu}/u;
/** "**A prayer**" on a line of its own, "John 3:16 (KJV):" or "J. C. Ryle:" */
const LEAD = String.raw`(?:\s*\*\*[^*\n]+\*\*[ \t]*\n)?(?:\s*[*_(]*(?:${REFERENCES}${VERSION}|${NAME}(?=[:*_]*\s*\n))[)*_]*\s*[:—–-]?[*_]*\s*)?`;
const ORIGIN = [
  // "— J. C. Ryle", "— the father of the child, Mark 9:24"
  String.raw`\s+[—–-]+\s*(?=[*_A-Z\d]|[^\n]*${REFERENCE})[^—–]*`,
  // "(John 3:16, KJV)"
  String.raw`[\s*_]*\(?${REFERENCES}${VERSION}[)*_.\s]*`,
  // "J. C. Ryle, *Practical Religion*", "(Ryle)"
  String.raw`\s*(?:\n[\s*_(~]*|\([*_]*|(?<=[.!?]\s+))(?!Amen)${NAME}(?:[*_]*,\s*[*_][^\n]*)?[)*_.\s]*`,
  // "(James Reeve, ISBE)"
  String.raw`\s*\n\s*\(${NAME},\s[^()\n]*\)[.\s]*`,
].join('|');
const PARTS = new RegExp(
  String.raw`^(?<lead>${LEAD})(?<words>[\s\S]*?)(?<origin>${ORIGIN})?$`,
  'u',
);
/** "*Numbers 22:33*", "(Charles Wesley) [8]", "AUGUSTINE, *Confessions*" */
const IS_SIGNATURE = new RegExp(
  String.raw`^[\s*_(—–-]*(?:${REFERENCES}|${NAME})(?:[*_]*,\s*[*_][^\n]*)?${VERSION}[)*_.\s]*(?:\[\d+\])*\s*$`,
  'u',
);

/** `namesOrigin` tells whether a line names a verse or a writer. */
export function isBlockQuotation(text: string, namesOrigin: (line: string) => boolean): boolean {
  const plain = asProse(text);
  const isSetApart = plain !== text || isSigned(text, namesOrigin);
  return isSetApart && !IS_NOTE.test(plain) && !IS_LETTER.test(plain);
}

const isItalic = (line: string) => /^\s*([*_])[^*_]+\1\s*$/.test(line);

const ASKS_TO_WRITE =
  /\b(?:compose|create|make|write)(?: (?:me|us))? (?:an?|another|the|our)(?: [\w-]+){0,2} (?:hymn|carol|song(?! ?sheet)|lyrics)\b/i;
/** "The hymn begins:", or a question for a hymn's words, and below that a line that runs on into the next one */
export function isStanza(text: string, previous: string, asked: string): boolean {
  const isAsked = tellsOfSongs(asked) && !ASKS_TO_WRITE.test(asked);
  const lines = text.split('\n').filter(hasText);
  const [lead = ''] = previous.split('\n').filter(hasText).slice(-1);
  return (
    (isAsked || /:[*_\s]*$/.test(lead) || (lines.length > 2 && lines.every(isItalic))) &&
    !HAS_PLACE.test(lead + text) &&
    lines.slice(0, -1).some((it) => /[\p{L},;][*_\s]*$/u.test(it)) &&
    lines.every(
      (it) =>
        /^[\s*_'’]*\p{Lu}(?:[^:|]|:(?=\s\p{Ll}))*$/u.test(it) &&
        !isItem(it) &&
        countWords(it) <= LONGEST_LINE,
    )
  );
}

function isSigned(paragraph: string, namesOrigin: (line: string) => boolean): boolean {
  const lines = paragraph.split('\n').filter(hasText);
  const last = lines.at(-1) ?? '';
  return (
    lines.length > 1 &&
    IS_SIGNATURE.test(last) &&
    // "With love in Christ,"
    !/,\s*$/.test(lines.at(-2) ?? '') &&
    !lines.some((it) => isItem(it) || it.startsWith('#')) &&
    namesOrigin(last)
  );
}

export function readBlockQuotation(text: string) {
  const { lead = '', words = '', origin = '' } = PARTS.exec(text)?.groups ?? {};
  return { lead, words, origin };
}

export const asProse = (text: string) => text.replace(/^\s*> ?/gm, '');
export const asQuotation = (prose: string) => prose.replace(/^(?=.*\S)/gm, '> ');
