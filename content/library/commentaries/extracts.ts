/** What Spurgeon took from others for his Treasury of David. Each extract is signed at its end. */
import { findBook } from '@core/bible/books';
import { normalizeAuthorName } from '@core/citations/names';
import { type Block, plainText, type Section } from '../book';
import { rightNames } from '../rightNames';
import { curlQuotes } from '../typography';

const SPURGEON = 'C. H. Spurgeon';
const EXTRACTS = /^Explanatory Notes/;
/** Others, such as “Title”, stand among the extracts. */
const OWN_PART = /^(?:Overview|Exposition|Division|Hints|Works? upon)\b/;
const OPENING = /^(?:Ver(?:ses?|\.) |Whole Psalm|Title\b)/;

/** Above the next outline, among Spurgeon's own. */
const BYLINE = /^Outlines .*\bby (?:Pastor )?(.+?)\.?$/i;

const WORD = '(?:\\p{Lu}[\\p{L}’]*\\p{Ll}(?:-\\p{Lu}\\p{Ll}+)?|(?:Dr|Ed|Gr|\\p{Lu})\\.)';
const LATER_WORD = `(?:${WORD}|\\p{Lu}(?!\\p{L})|de|von|van|der|of|a|and(?= \\p{Lu}))`;
const LEAD =
  '(?:(?:[Cc]ondensed |[Aa]bridged )?(?:[Ff]rom |[Qq]uoted by |By )?(?:the French of |an? [Ss]ermon (?:by|of) |Sermons of )?)?';
const WORK = '(?:in|of|from|on|or|by|quoted|translated|entitled)\\b|“|‘|\\[';
const AFTER_NAME = `(?:’s? [“‘\\p{Lu}].*|[,.;]? ?(?:${WORK}|[—( -]*\\d{2}|\\(|[A-Z]{1,3}\\.).*)?[.,;]?$`;
/** The stop of an initial is not the end of a sentence. */
const BEFORE = /(?:(?<!(?<!\p{L})\p{Lu})\.|[?!:;,”’)\]—]|^) ?—?/gu;
const FULL_NAME = new RegExp(
  `^${LEAD}(${WORD}(?: ?${LATER_WORD}){1,4})(?!\\p{L})${AFTER_NAME}`,
  'u',
);
/** "Augustine." */
const SURNAME = new RegExp(`^${LEAD}(\\p{Lu}\\p{Ll}{2,})(?!\\p{L})${AFTER_NAME}`, 'u');
/** Capitalised words at the end of a sentence, and works without their author. */
const NO_SURNAME = /^(?:Baron|David|Dean|Ethiopia|Gebal|Heman|Hebrew|Joshua|Mishna|Talmud|Targum)$/;
const NO_NAME =
  /^(?:Am|And|As|Compare|For|From|In|June|Our|Read|See|So|That|Their|Thou|Thy|To|Whole)\b|^The (?!Venerable)|\b(?:God|Jesus|Christ|Domino|Song|Psalms?|Psalter|Righteousness|Scriptures?|Bible|Commentary|Corinthians|Magazine|Margin|Meditations|Memoir|Music|Opinions|Paraphrase|Proverb|Sermons?|Speakers?|Symbols|Synopsis|Times|Translation|Treasury|Version)\b/;
const LONGEST_SIGNATURE = 170;

export function withExtractsSigned(sections: Section[]): Section[] {
  const texts = sections.flatMap(({ blocks }) => blocks.map(textOf));
  const words = new Set(texts.flatMap((text) => text.match(/(?<!\p{L})\p{Ll}{3,}/gu) ?? []));
  const isSurname = (name: string) =>
    !words.has(name.toLowerCase()) && !findBook(name) && !NO_SURNAME.test(name);
  const nameIn = (text: string) => fullNameIn(text) ?? signatureIn(text, SURNAME, isSurname);
  const names = rightNames(texts.flatMap((text) => nameIn(text) ?? []));
  return sections.map((section) => withExtracts(section, (text) => names.get(nameIn(text) ?? '')));
}

function withExtracts(section: Section, writerOf: (text: string) => string | undefined): Section {
  const blocks: Block[] = section.blocks.map((block) => ({ ...block }));
  let areExtracts = false;
  let extract: Block[] = [];
  for (const block of blocks) {
    if (block.type === 'h2')
      areExtracts = EXTRACTS.test(block.text) || (areExtracts && !OWN_PART.test(block.text));
    if (!areExtracts) continue;
    const text = textOf(block);
    if (block.type !== 'p' || OPENING.test(text)) extract = [];
    extract.push(block);
    const author = writerOf(text);
    for (const part of extract) part.author = author ?? '';
    if (author) extract = [];
  }
  signOutlines(blocks);
  return { ...section, blocks };
}

function signOutlines(blocks: Block[]): void {
  for (const [at, byline] of blocks.entries()) {
    const name = BYLINE.exec(textOf(byline))?.[1];
    if (!name) continue;
    const isNext = (block: Block) => block.type !== 'p' || OPENING.test(textOf(block));
    const next = blocks.findIndex((block, later) => later > at + 1 && isNext(block));
    const outline = blocks.slice(at, next < 0 ? undefined : next);
    for (const part of outline) part.author = normalizeAuthorName(name);
  }
}

function textOf(block: Block): string {
  return block.type === 'table' ? '' : curlQuotes(plainText(block.text)).trim();
}

function fullNameIn(text: string): string | undefined {
  if (/\bC\. ?H\. ?S\.\)?$/.test(text)) return SPURGEON;
  const name = signatureIn(text, FULL_NAME, (it) => it.includes(' '));
  return name && normalizeAuthorName(name);
}

function signatureIn(text: string, form: RegExp, isName: (name: string) => boolean) {
  const end = text.slice(-LONGEST_SIGNATURE);
  return [...end.matchAll(BEFORE)]
    .map(({ index, 0: mark }) => form.exec(end.slice(index + mark.length))?.[1])
    .map((name) => name?.replace(/’s\b.*/, ''))
    .find((name) => name && !NO_NAME.test(name) && isName(name));
}
