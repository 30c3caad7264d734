/**
 * Which paragraphs of a man's book are cited as his. Only those are that the print shows as his own
 * prose: not advertisements, verse, Scripture, or what stands in quotation marks or brackets, or is
 * signed by another. Of these, no man is named but who signs them. What the print doesn't mark stands
 * in `unmarkedExtracts.ts`.
 */
import { normalizeAuthorName } from '@core/citations/names';
import type { IsScripture } from '../formats/scriptureWords';
import { type Block, plainText, runsOf, type Section } from './book';
import { isByOthers, isLine, isSermonText, isVerse, NUMBERED } from './paragraphKinds';
import { findQuoted, withDoubleMarks } from './quotedParagraphs';
import { isMan } from './rightNames';
import { titleOf } from './titles';
import { curlQuotes } from './typography';
import { findVerse } from './verseLines';

/** Their editor may set marks round the whole, and then what has none is his. */
const PRIVATE_PAPERS = /\b(?:journal|diary|letters?)\b/i;
/** "—Henry Martyn.", below the words or at their end, or "—M’CRIE, in the Record, p. 7." */
const SIGNATURE =
  /(?:^|[.?!”’] ?)—\s?(?:Rev\. )?((?:\p{Lu}[\p{L}.’]* ?){1,5})(?:of \p{Lu}\p{L}+\.?)?(?:, in \p{Lu}[^?!]*|(?:, (?:\p{Lu}\p{L}?\.)+)+)?$/u;
/** "—Taylor, page 317.", "—Smith, on the carnal man’s character." or "—Coverdale. First edition, 1535." */
const SOURCE =
  /[.?!] ?—\p{Lu}[\p{L}.’ ]{2,30}(?:, (?:on |[^?!“]{0,25}\d)[^?!“]{0,30}|\. [^.?!“]{0,40}\b1\d{3}\.|; who\b.*)$/su;
/** "History of Lamps, vol. ii. p. 334.", but neither below marks nor "See History of Lamps, p. 334." */
const WORK =
  /[.?!] ?(?:\p{Lu}[\p{L}’]*[.,]* (?:(?:and|of|on|the) )*){1,6}(?:[Vv]ol\. ?[ivxIVX\d]+[.,]* ?)?pp?\. ?\d[\d, –-]*\.$(?<!(?:”|\b(?:[Cc]f|[Cc]omp|[Ss]ee)\b)[^”]{0,90})/u;
/** "Birth.—College Life.—A Revolution." */
const SUMMARY = /\.—.*\.—/s;
/** "So it is. Lumen est—There is light.—Calvin.": he has said only the last of it. */
const TRANSLATED_SAYING = /[\d.:;?!] \p{Lu}[^.—“]*\p{L}\??—\p{L}[^.—“]+[.?]—[^—]*$/u;
const SIGNED_TWICE = /[.”] ?—.*[.”] ?—/s;
/** "Objection first. …", "Objec. 2. …", or "Obj." in the margin, and the author answers it below. */
const OBJECTION =
  /^\P{L}*Obj(?:ec(?:t(?:ion)?)?)?(?: \w+)?\. (?!.*\b(?:Ans(?:w(?:er)?)?|Solution)\b)/su;
const MARGIN_OBJECTION = /^Obj(?:ect)?\./;
/**
 * What leads up to a list of what others hold, and the author refutes: "This has been maintained on the
 * following grounds:", "The chief contentions of the critics are:", "The rest is late (Ames, Lamps, 181):"
 */
const OTHERS_LIST = new RegExp(
  [
    String.raw`\b(?:(?:has|have) been|is|are) (?:\w+ )?(?:alleged|argued|challenged|maintained|raised|urged)\b[^.]*(?:\. [^.]{0,40}\bthese are)?:$`,
    String.raw`\balleged \w+s\b[^.]*:$`,
    String.raw`\b(?:by|of) (?:the )?critics\b[^.]*:$`,
    String.raw`\b(?:says criticism|criticism (?:holds|says))\b[^.]*$`,
    String.raw`\(\p{Lu}\p{Ll}+, [^():]*\d[^():]*\):$`,
  ].join('|'),
  'u',
);
/** "The arguments in favor of this are:" may lead up to the author's own, unless he turns against them below. */
const REASONS =
  /(?:^|[.?!”)] )(?!But\b|On the other\b|[^.]*conclusive\b)[^.]*\b(?:arguments|grounds|reasons)\b[^.]*:$/;
const OPPOSED =
  /^(?:But\b|On the other hand\b|(?:\d+\. )?(?:Criticism of|Evidence against|Objections to)\b|These (?:\w+ )?(?:arguments|grounds|reasons) are\b)/;
const ITEM = /^\((?:\p{L}|\d{1,2})\)/u;
/** Whoever wrote it has written what is said in it. */
const DIALOGUE = /^Dialogue of\b/;
const LONGEST_VERSE = 500;

export function withOthersWordsApart(section: Section): Section {
  const { blocks } = section;
  if (section.author && DIALOGUE.test(section.title)) return section;
  const texts = withDoubleMarks(
    blocks.map((block) => (block.type === 'p' ? curlQuotes(plainText(block.text)).trim() : '')),
  );
  const areVerse = findVerse(texts);
  const areQuoted = findQuoted(texts);
  const areOthers = findOthers(section, texts, areVerse, areQuoted);
  const areOwnProse = texts.map(
    (text, at) => !!text && !isLine(text) && !isVerse(text) && !areQuoted[at],
  );
  const signatures = signaturesBelow(blocks, texts);
  return {
    ...section,
    author: blocks.length > 0 && blocks.every(({ isAd }) => isAd) ? '' : section.author,
    blocks: blocks.map((block, at): Block => {
      const isQuotation = areVerse[at] || (areQuoted[at] && !NUMBERED.test(texts[at] ?? ''));
      if (block.author && isQuotation && followsProse(blocks, areOwnProse, at))
        return { ...block, author: '' };
      if (block.author || (block.type !== 'p' && !block.isAd)) return block;
      const text = texts[at] ?? '';
      const below = signatures[at];
      // Without marks, only the end may be by him who is named there.
      if (areOthers[at] || below) return { ...block, author: signatureIn(below ?? text) };
      return isSigned(text) ? { ...block, author: '' } : block;
    }),
  };
}

/** For each paragraph, the name below it. Of several in italics, such as mottoes, it signs all. */
function signaturesBelow(blocks: Block[], texts: string[]): (string | undefined)[] {
  const signatures: (string | undefined)[] = texts.map(() => undefined);
  for (const [at, text] of texts.entries()) {
    if (!text.startsWith('—') || !isSigned(text)) continue;
    const start = blocks.findLastIndex((block, other) => other < at && !isInItalics(block)) + 1;
    signatures.fill(text, Math.min(start, at - 1), at);
  }
  return signatures;
}

const isInItalics = (block: Block) =>
  block.type === 'p' && runsOf(block.text).every(({ em, text }) => em || !text.trim());

/** Which blocks another has written from beginning to end. */
function findOthers(
  { title, blocks, author }: Section,
  texts: string[],
  areVerse: boolean[],
  areQuoted: boolean[],
) {
  const isMostlyQuoted = areQuoted.filter(Boolean).length * 2 > blocks.length;
  const isWholeQuoted = !!author && PRIVATE_PAPERS.test(title) && isMostlyQuoted;
  const isPoem = !!author && texts.every((text, at) => areVerse[at] || isLine(text));
  const first = blocks.findIndex(({ type }) => type === 'p');
  return blocks.map((block, at) => {
    const text = texts[at] ?? '';
    return (
      block.author === '' ||
      block.isAd ||
      areQuoted[at] !== isWholeQuoted ||
      (areVerse[at] && !isPoem) ||
      isByOthers(text) ||
      isObjection(block, text) ||
      isInOthersList(blocks, texts, at) ||
      ((at === first || at === first + 1) && isSermonText(text))
    );
  });
}

function isObjection(block: Block, text: string): boolean {
  const runs = block.type === 'p' ? runsOf(block.text) : [];
  const note = runs.find((run) => run.note)?.note ?? '';
  return OBJECTION.test(text) || MARGIN_OBJECTION.test(plainText(note));
}

function isInOthersList(blocks: Block[], texts: string[], at: number): boolean {
  const isItem = (text = '') => ITEM.test(text);
  if (!isItem(texts[at])) return false;
  const start = texts.findLastIndex((text, other) => other < at && !isItem(text));
  const opening = texts[start] ?? '';
  if (OTHERS_LIST.test(opening)) return true;
  const below = blocks.find((_, other) => other > at && !isItem(texts[other]));
  const goesOn = below && below.type !== 'table' ? plainText(below.text) : '';
  return REASONS.test(opening) && OPPOSED.test(goesOn);
}

/** Who signs prose with a verse or a quotation below it has quoted them. */
function followsProse(blocks: Block[], areProse: boolean[], at: number): boolean {
  const start = blocks.findLastIndex(
    ({ author }, other) => other < at && author !== blocks[at]?.author,
  );
  return areProse.slice(start + 1, at).includes(true);
}

/** Whoever prints a verse as a paragraph, such as the text of his sermon, has not written it. */
export function withScriptureApart(section: Section, isScripture: IsScripture): Section {
  const texts = section.blocks.map((block) =>
    block.type === 'p' && !isComment(block) ? plainText(block.text) : '',
  );
  const areVerses = texts.map((text) => isScripture(text));
  for (const [at, text] of texts.entries()) {
    const isAmongVerses = areVerses[at - 1] !== false && areVerses[at + 1];
    if (isAmongVerses && text.length < LONGEST_VERSE) areVerses[at] ||= isScripture(text, true);
  }
  const blocks = section.blocks.map(
    (block, at): Block => (areVerses[at] ? { ...block, author: '' } : block),
  );
  return { ...section, blocks };
}

/** "He was in the world—Even from the creation." */
function isComment(block: Block): boolean {
  const [verse, comment] = block.type === 'p' ? runsOf(block.text) : [];
  return !!verse?.em && !!comment?.text.startsWith('—');
}

function isSigned(text: string): boolean {
  const isOnlyNamed = SUMMARY.test(text) || TRANSLATED_SAYING.test(text);
  return !isOnlyNamed && [SIGNATURE, SOURCE, WORK].some((end) => end.test(text));
}

function signatureIn(text: string): string {
  // "—Rev. J. Wesley’s Sermons."
  const signature = SIGNATURE.exec(text)?.[1]?.replace(/’s\b.*/, '') ?? '';
  const name = normalizeAuthorName(titleOf([signature]));
  return isMan(name) && !SIGNED_TWICE.test(text) ? name : '';
}
