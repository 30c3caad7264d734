/** The names with which the extracts in Spurgeon's Treasury of David are signed. */
import { findBook } from '@core/bible/books';
import { normalizeAuthorName, splitNames } from '@core/citations/names';
import { groupBy } from '@core/groupBy';
import { escapeRegExp } from '@core/text/escapeRegExp';
import { type Block, plainText, runsOf } from '../book';
import { isMan } from '../rightNames';
import { curlQuotes } from '../typography';

const SPURGEON = 'C. H. Spurgeon';
/** A note on his source may follow. */
const INITIALS_OF_SPURGEON = /^C\. H\.(?: S\b.*)?$/;
const WORD = '(?:\\p{Lu}[\\p{L}’]*\\p{Ll}(?:-\\p{Lu}\\p{Ll}+)?|(?:Dr|Ed|Gr|\\p{Lu})\\.)';
const LATER_WORD = `(?:${WORD}|\\p{Lu}(?!\\p{L})|de|von|van|der|of|a|and(?= \\p{Lu}))`;
const LEAD =
  '(?:(?:[Cc]ondensed |[Aa]bridged )?(?:[Ff]rom |[Qq]uoted by |[Bb]y )?(?:the French of |(?:an? )?(?:Funeral )?[Ss]ermon (?:by|of) |Sermons of )?)?';
const WORK =
  '(?:in|of|from|on|or|by|quoted|translated|entitled|Dean|Tutor|(?:Arch)?[Bb]ishop)\\b|“|‘|\\[';
/**
 * "Joseph Hart in one of his hymns speaks of night. To such this is precious.", nor "Kitto, on the other
 * hand, says that they are lilies."
 */
const NO_SENTENCE = '(?:(?!\\p{Ll}{3}[.?!]”? \\p{Lu}\\p{Ll}* \\p{Ll}| says ).)*';
const AFTER_NAME = `(?:’s? [“‘\\p{Lu}].*|[,.;]? ?(?:${WORK}|[—( -]*\\d{2}|\\(|[A-Z]{1,3}\\.)${NO_SENTENCE})?[.,;]?(?<![:—])$`;
/**
 * The stop of an initial or a title is not the end of a sentence, and initials behind a comma are a
 * degree: "Henry Hurst, A.M." A funeral sermon "for Rev. John Owen" isn't his. Three at the end are a
 * name, though no stop is printed before them.
 */
const BEFORE =
  /(?:(?<!(?<!\p{L})(?:\p{Lu}|Dr|Mr|for Rev))\.|,(?! ?(?:\p{Lu}\. ?){2}(?!\p{L}))|[?!:;”’)\]—]|^) ?—?|(?<![.,]) (?=(?:\p{Lu}\. ?){3}$)/gu;
const FULL_NAME = new RegExp(
  `^${LEAD}(${WORD}(?: ?${LATER_WORD}){1,6})(?!\\p{L})${AFTER_NAME}`,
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
  /\b(?:Assembly|Bible|Catechism|Christ|Commentary|Corinthians|God|Jesus|Journal|Magazine|Margin|Meditations|Memoir|Opinions|Paraphrase|Prologue|Psalms?|Psalter|Quiver|Righteousness|Scriptures?|Sermons?|Society|Song|Spectator|Symbols|Synopsis|Things|Translation|Treasury|Version)\b/;
const INITIALS = /^(?!D\. D|L\. L)(?:\p{Lu}\. ?){2,}$/u;
/** "Tertullian, quoted by Neale and Littledale": the words are the first one's. */
const QUOTER = /(?<=\p{L}.{0,3})[,;:]? quoted by .{3,80}$/u;
/** Whoever is named behind it has collected the extract: "Anon., in “Gleanings”; by William O’Neill" */
const ANONYMOUS = /\bAnon\./;
const LONGEST_SIGNATURE = 170;
const LABEL_AT_END = /(?<=[.,”)]) (?:Title|Whole Psalm)\b[^.]{0,40}\.?$/;

/**
 * Finds who signs a paragraph: undefined if nobody does, and empty where the name is doubtful. The
 * names that end the extracts tell which ones to expect elsewhere.
 */
export function createSignerFinder(paragraphs: { text: string; isExtract: boolean }[]) {
  const texts = paragraphs.map(({ text }) => text);
  const words = new Set(texts.flatMap((text) => text.match(/(?<!\p{L})\p{Ll}{3,}/gu) ?? []));
  const isSurname = (name: string) =>
    !words.has(name.toLowerCase()) && !findBook(name) && !NO_SURNAME.test(name);
  const nameIn = (text: string) => fullNameIn(text) ?? signatureIn(text, SURNAME, isSurname);
  const printed = texts.flatMap((text) => nameIn(text) ?? []);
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
    paragraphs.flatMap(({ text, isExtract }) => (isExtract ? (nameIn(text) ?? []) : [])),
  );
  const givenNames = new Set([...signers].filter((it) => it.includes(' ')).map(firstWord));
  /** In Spurgeon's own parts, far more sentences than names end a paragraph. */
  const isSigner = (name: string) =>
    /^(?![IVX]\. )\p{Lu}\./u.test(name) || signers.has(name) || givenNames.has(firstWord(name));
  const signerIn = (text: string) =>
    fullNameIn(text, isSigner) ??
    signatureIn(text, SURNAME, (name) => signers.has(name) && text.endsWith(`${name}.`));

  const fullNames = [...signers].filter((name) => name.includes(' ')).map(escapeRegExp);
  /** "He weeps. Thomas Adams. “Benedetti", "John Trapp, translated by C. H. S.", but not "John Trapp says" */
  const signature = new RegExp(
    `(?<=[.?!”)’—] ?[—(]? ?)(?:${fullNames.join('|')})(?![\\p{L}’]| \\p{Ll})`,
    'gu',
  );
  /** Another man's extract, or a remark of Spurgeon's, follows his name. */
  const hasOtherSigner = (text: string, last: string) =>
    [...text.matchAll(signature)].some(([name]) => !last.includes(name));

  return (block: Block, isExtract: boolean): string | undefined => {
    if (isSignedWithin(block)) return '';
    const text = textOf(block);
    const name = isExtract ? nameIn(text) : signerIn(text);
    const quoter = /\b[Qq]uoted by .{3,80}$/u.exec(text)?.[0];
    const isDoubtful = name
      ? quoter?.includes(name) ||
        hasOtherSigner(text, name) ||
        tellsOf(name, text) ||
        ANONYMOUS.test(text)
      : quoter !== undefined;
    if (isDoubtful) return '';
    return name && (isKnown(name) ? name : '');
  };
}

/** Its signature, in italics, stands amid the paragraph, and another man's extract follows. */
function isSignedWithin(block: Block): boolean {
  const runs = block.type === 'p' ? runsOf(block.text) : [];
  const lastStart = textOf(block).length - LONGEST_SIGNATURE;
  return runs.some(({ em }, at) => {
    const text = em ? textOf({ type: 'p', text: runs.slice(0, at + 1) }) : '';
    const isEnd = /[.”]$/.test(text) && text.length < lastStart;
    return isEnd && !!fullNameIn(text.replace(LABEL_AT_END, ''), isMan);
  });
}

/** "It is told of Luther that …": nobody speaks of himself by name. */
function tellsOf(name: string, text: string): boolean {
  const words = text.slice(0, -LONGEST_SIGNATURE).match(/\p{L}+/gu);
  return !!words?.includes(name.split(' ').at(-1) ?? '');
}

const firstWord = (name: string) => name.split(' ')[0] ?? '';

export function textOf(block?: Block): string {
  return !block || block.type === 'table' ? '' : curlQuotes(plainText(block.text)).trim();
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
  const end = text.replace(QUOTER, '.').slice(-LONGEST_SIGNATURE);
  return [...end.matchAll(BEFORE)]
    .map(({ index, 0: mark }) => form.exec(end.slice(index + mark.length))?.[1])
    .map((name) => name?.replace(/(?:’s| Poetry)\b.*/, ''))
    .find((name) => name && !NO_NAME.test(name) && !NO_PERSON.test(name) && isName(name));
}
