/** What Spurgeon took from others for his Treasury of David. Each extract is signed at its end. */
import { findBook } from '@core/bible/books';
import { normalizeAuthorName, splitNames } from '@core/citations/names';
import { groupBy } from '@core/groupBy';
import { type Block, plainText, runsOf, type Section } from '../book';
import { findQuoted } from '../quotedParagraphs';
import { isMan, rightNames } from '../rightNames';
import { curlQuotes } from '../typography';

const SPURGEON = 'C. H. Spurgeon';
/** A note on his source may follow. */
const INITIALS_OF_SPURGEON = /^C\. H\.(?: S\b.*)?$/;
/** The kinds of parts that a psalm has. Other headings, such as “Title”, stand amid one. */
const PARTS: [heading: RegExp, part: Part][] = [
  [/^(?:Explanatory Notes|Notes Relating)/, 'extracts'],
  [/^Hints/, 'outlines'],
  [/^(?:Overview|Exposition|Division)\b/, 'exposition'],
  [/^Works? upon\b/i, 'works'],
];
type Part = 'extracts' | 'outlines' | 'exposition' | 'works';
const OPENING = /^(?:Ver(?:ses?|\.) |Whole Psalm|Title\b)/;

/** Above the next outline, among Spurgeon's own. */
const BYLINE = /^Outlines .*\bby (?:Pastor )?(.+?)\.?$/i;

const WORD = '(?:\\p{Lu}[\\p{L}’]*\\p{Ll}(?:-\\p{Lu}\\p{Ll}+)?|(?:Dr|Ed|Gr|\\p{Lu})\\.)';
const LATER_WORD = `(?:${WORD}|\\p{Lu}(?!\\p{L})|de|von|van|der|of|a|and(?= \\p{Lu}))`;
const LEAD =
  '(?:(?:[Cc]ondensed |[Aa]bridged )?(?:[Ff]rom |[Qq]uoted by |[Bb]y )?(?:the French of |an? [Ss]ermon (?:by|of) |Sermons of )?)?';
const WORK =
  '(?:in|of|from|on|or|by|quoted|translated|entitled|Dean|(?:Arch)?[Bb]ishop)\\b|“|‘|\\[';
/** "Joseph Hart in one of his hymns speaks of night. To such this is precious." */
const NO_SENTENCE = '(?:(?!\\p{Ll}{3}[.?!]”? \\p{Lu}\\p{Ll}* \\p{Ll}).)*';
const AFTER_NAME = `(?:’s? [“‘\\p{Lu}].*|[,.;]? ?(?:${WORK}|[—( -]*\\d{2}|\\(|[A-Z]{1,3}\\.)${NO_SENTENCE})?[.,;]?(?<![:—])$`;
/** The stop of an initial or a title is not the end of a sentence. */
const BEFORE = /(?:(?<!(?<!\p{L})(?:\p{Lu}|Dr|Mr))\.|[?!:;,”’)\]—]|^) ?—?/gu;
const FULL_NAME = new RegExp(
  `^${LEAD}(${WORD}(?: ?${LATER_WORD}){1,4})(?!\\p{L})${AFTER_NAME}`,
  'u',
);
/** "Augustine." */
const SURNAME = new RegExp(`^${LEAD}(\\p{Lu}\\p{Ll}{2,})(?!\\p{L})${AFTER_NAME}`, 'u');
/** Capitalised words at the end of a sentence, and works without their author. */
const NO_SURNAME = /^(?:Baron|David|Dean|Ethiopia|Gebal|Heman|Hebrew|Joshua|Mishna|Talmud|Targum)$/;
const NO_NAME =
  /^(?:Am|And|As|By|Compare|For|From|In|June|Our|Practical|Read|See|So|That|Their|Thou|Thy|To|Whole)\b|^The (?!Venerable)/;
/** A work, or the last words. */
const NO_PERSON =
  /\b(?:Assembly|Bible|Catechism|Christ|Commentary|Corinthians|God|Jesus|Journal|Magazine|Margin|Meditations|Memoir|Opinions|Paraphrase|Prologue|Psalms?|Psalter|Quiver|Righteousness|Scriptures?|Sermons?|Society|Song|Spectator|Symbols|Synopsis|Translation|Treasury|Version)\b/;
const INITIALS = /^(?!D\. D|L\. L)(?:\p{Lu}\. ?){2,}$/u;
/** "From the Life of Fagius, 1651." ends an extract as a name does. */
const WORK_AT_END =
  /\p{L}[.?!”’)]+ ?(?:—? ?(?:From|Quoted) |—“)[^.?!]{3,120}[.”’]+(?: ?\d[^.]*\.)?$/u;
/** John Collinges is another man. */
const NO_MISPRINTS = new Map([['John Collins', 'John Collins']]);
const LONGEST_SIGNATURE = 170;
const LABEL_AT_END = /(?<=[.,”)]) (?:Title|Whole Psalm)\b[^.]{0,40}\.?$/;

export function withExtractsSigned(sections: Section[]): Section[] {
  const texts = sections.flatMap(({ blocks }) => blocks.map(textOf));
  const words = new Set(texts.flatMap((text) => text.match(/(?<!\p{L})\p{Ll}{3,}/gu) ?? []));
  const isSurname = (name: string) =>
    !words.has(name.toLowerCase()) && !findBook(name) && !NO_SURNAME.test(name);
  const nameIn = (text: string) => fullNameIn(text) ?? signatureIn(text, SURNAME, isSurname);
  const printed = texts.flatMap((text) => nameIn(text) ?? []);
  const names = rightNames(printed, NO_MISPRINTS);
  const uses = groupBy(printed, (name) => name);
  const surnames = new Set(
    printed.filter((name) => isMan(name)).map((name) => name.split(' ').at(-1)),
  );
  /** What looks like a name, but signs only once, is often the extract's last word. */
  const isKnown = (name: string) =>
    (uses.get(name)?.length ?? 0) > 1 ||
    INITIALS.test(name) ||
    splitNames(name).every((one) => isMan(one) || surnames.has(one));
  const signers = new Set(
    sections.flatMap(({ blocks }) =>
      partsOf(blocks).flatMap((part, at) =>
        part === 'extracts' ? (nameIn(textOf(blocks[at] as Block)) ?? []) : [],
      ),
    ),
  );
  const givenNames = new Set([...signers].filter((it) => it.includes(' ')).map(firstWord));
  /** In Spurgeon's own parts, far more sentences than names end a paragraph. */
  const isSigner = (name: string) =>
    /^(?![IVX]\. )\p{Lu}\./u.test(name) || signers.has(name) || givenNames.has(firstWord(name));
  const signerIn = (text: string) =>
    fullNameIn(text, isSigner) ??
    signatureIn(text, SURNAME, (name) => signers.has(name) && text.endsWith(`${name}.`));

  /** Its signature, in italics, stands amid the paragraph, and another man's extract follows. */
  const isSignedWithin = (block: Block) => {
    const runs = block.type === 'p' ? runsOf(block.text) : [];
    const lastStart = textOf(block).length - LONGEST_SIGNATURE;
    return runs.some(({ em }, at) => {
      const text = em ? textOf({ type: 'p', text: runs.slice(0, at + 1) }) : '';
      const isEnd = /[.”]$/.test(text) && text.length < lastStart;
      return isEnd && !!fullNameIn(text.replace(LABEL_AT_END, ''), isMan);
    });
  };

  /** Spurgeon signs only his remark, "—John Gadsby. (We doubt it. C. H. S.)", or "translated by C. H. S." */
  const hasRemark = (text: string) =>
    [...text.matchAll(/\.(?= )|,(?= [^.]*C\. ?H\. ?S)/g)].some(({ index }) => {
      const start = text.slice(0, index + 1).replace(/[()]/g, '');
      const name = fullNameIn(start, (it) => signers.has(it));
      return name !== undefined && name !== SPURGEON;
    });

  return sections.map((section) =>
    withExtracts(section, (block, part) => {
      if (isSignedWithin(block)) return '';
      const text = textOf(block);
      const name = part === 'extracts' ? nameIn(text) : signerIn(text);
      if (name === SPURGEON && hasRemark(text)) return '';
      return name && (isKnown(name) ? (names.get(name) ?? name) : '');
    }),
  );
}

const firstWord = (name: string) => name.split(' ')[0] ?? '';

function partsOf(blocks: Block[]): (Part | undefined)[] {
  let part: Part | undefined;
  return blocks.map((block) => {
    const text = textOf(block);
    // Some of these headings are paragraphs in the source.
    if (block.type === 'h2' || /^WORKS? UPON\b/.test(text))
      part = PARTS.find(([heading]) => heading.test(text))?.[1] ?? part;
    return part;
  });
}

function withExtracts(
  section: Section,
  writerOf: (block: Block, part?: Part) => string | undefined,
): Section {
  const blocks: Block[] = section.blocks.map((block) => ({ ...block }));
  const parts = partsOf(blocks);
  let piece: Block[] = [];
  for (const [at, block] of blocks.entries()) {
    const part = parts[at];
    const text = textOf(block);
    // A list of books, among which extracts have strayed.
    if (part === 'works') {
      block.author = '';
      continue;
    }
    if (block.type !== 'p' || (part !== 'exposition' && OPENING.test(text))) piece = [];
    piece.push(block);
    const author = writerOf(block, part);
    if (part === 'exposition') {
      signComment(piece, author);
      continue;
    }
    const areExtracts = part === 'extracts';
    const isDoubtful = areExtracts && signsQuotation(piece, blocks[at + 1]);
    if (author || areExtracts) for (const it of piece) it.author = isDoubtful ? '' : (author ?? '');
    if (author !== undefined || (areExtracts && WORK_AT_END.test(text))) piece = [];
  }
  signOutlines(blocks);
  return { ...section, blocks };
}

/** An extract has one label. Where it goes on below a signed quotation, that man is only quoted. */
function signsQuotation(piece: Block[], next?: Block): boolean {
  const goesOn = next?.type === 'p' && !OPENING.test(textOf(next));
  return goesOn && !!findQuoted(piece.map(textOf)).at(-1);
}

/**
 * Where the heading between them was lost, extracts follow Spurgeon's own comment on a verse. Only
 * its beginning is surely his, and not even that where it is signed.
 */
function signComment([, first, ...others]: Block[], author?: string): void {
  const last = others.at(-1);
  if (!last && first && author) first.author = '';
  if (last && author) last.author = author;
  if (author || others.some((it) => it.author !== undefined))
    for (const it of others) it.author ??= '';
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

function fullNameIn(text: string, isName = (_name: string) => true): string | undefined {
  if (/\bC\. ?H\. ?S\.\)?$/.test(text)) return SPURGEON;
  const name = signatureIn(
    text,
    FULL_NAME,
    (it) => /[ .]\p{L}/u.test(it) && isName(normalizeAuthorName(it)),
  );
  return name && normalizeAuthorName(name).replace(INITIALS_OF_SPURGEON, SPURGEON);
}

function signatureIn(text: string, form: RegExp, isName: (name: string) => boolean) {
  const end = text.slice(-LONGEST_SIGNATURE);
  return [...end.matchAll(BEFORE)]
    .map(({ index, 0: mark }) => form.exec(end.slice(index + mark.length))?.[1])
    .map((name) => name?.replace(/(?:’s| Poetry)\b.*/, ''))
    .find((name) => name && !NO_NAME.test(name) && !NO_PERSON.test(name) && isName(name));
}
