/** An answer's headings, items, rows and sentences. Each reference in these texts is one character. */
import { HAS_SAID } from '@core/text/sayingVerbs';
import { REFERENCE } from './hiddenReferences';

/** Not that of "W. H. Turton", "Dr. Ames", "cf." or a list's number. */
export const STOP = String.raw`(?<!\b(?:[A-Z]|Mrs?|Dr|St|Rev|Bro|Eld|Prof|cf|par)|(?:^|\n)\s*\d+)[.!?]`;
/** What still belongs to a sentence after its stop: “He is risen.” [2] (Luke 24:6) */
const AFTER_STOP = String.raw`["'”’*_\]]*(?:\s*(?:\[\d+\]|\([^()\n]*\)))*`;
const STARTS = [
  // "… (John 13:34); Give, and it shall be given"
  String.raw`(?<=\(${REFERENCE}[^()\n]*\);\s+)(?=[*_]*\p{Lu})`,
  // "… (John 13:34) And he adds", but not "In the garden (John 18) Judas"
  String.raw`(?<=\(${REFERENCE}[^()\n]*\)\s+)(?=(?:And|But|He|Her|Here|His|In|It|Not|Now|She|So|That|The|Then|There|These|They|This|We|What|Yet|You)\b)`,
  // "**Peace:** John 14:27 Peace I leave with you", "**Day 1 – John 16:33.** in the world ye shall have"
  String.raw`(?<=(?:^|\n)[\s*_>•+-]*\p{L}[^:\n]{0,40}(?::|\s[–—-])[*_]*\s+)(?=[*_]*${REFERENCE}[*_)]*[.:,]?[*_)]*\s+\p{L})`,
  // “…” – David, Psalm 23:1, and below it another one
  String.raw`(?<=(?:^|\n)\s*["“][^\n]*[^\s:,][ \t]*\n)(?=\s*(?:["“]|$))`,
  // "Genesis 1:1: …; John 1:1: …", "James 2:17 says …, while James 2:26 says …", but not "Psalm 23:1; 27:1: …"
  String.raw`(?<=;\s+)(?<!(?:^|\n)[^\p{L}\p{Co}]*${REFERENCE};\s+)(?=[*_]*${REFERENCE}[*_)]*(?::|\s[–—-]\s|,?\s(?:says|reads|has)\b))|(?<=[,;]\s+)(?=(?:and|but|while)\s${REFERENCE}\s(?:says|reads|has)\b)`,
  // "Jesus says in Matthew 5:44, …, and Paul says in Romans 12:20, …"
  String.raw`(?<=${REFERENCE}[^.!?\n]*[,;]\s+)(?=(?:(?:and|but|while|yet)\s)?(?:[\p{L}’]+\s){1,4}in\s${REFERENCE},\s)`,
  String.raw`(?<=${STOP}${AFTER_STOP}\s+)(?=[*_]*(?:\p{Lu}|${REFERENCE}))`,
  String.raw`(?<=\n)(?=\s*(?:[•+*#|-]|\d+[.)])\s)`,
  String.raw`(?<=(?:^|\n)(?:#[^\n]*|\*\*[^*\n]+\*\*)\n)`,
];
/** Also that of a list's item, or below a heading. */
export const SENTENCE_START = new RegExp(STARTS.join('|'), 'gu');

/** "II. ", but not "C. H. Spurgeon" */
const OUTLINE_NUMBER = String.raw`(?:[IVX]+|[A-H])[.)]\s(?![A-Z]\.)`;
/**
 * "## He came to himself", "II. He came to himself": an outline's own words, up to those that it sets
 * beside them.
 */
const HEADING = new RegExp(
  String.raw`^[ \t]*(?:#.*|\*\*\d+[.)]\s[^*\n]+\*\*(?=\s*\p{L})|[*_]*${OUTLINE_NUMBER}(?:(?!\s[—–-]\s|[:.!?][*_]*\s).)*)`,
  'u',
);

/** "R. Serve the LORD", "**Q. What is prayer?**", but not "J. C. Ryle"; "A. …" answers a question. */
const VOICE = /^[\s*_>]*[B-Z]\.[*_]*\s+(?![A-Z]\.)/;

/** What a play tells its reader behind a name: "RUTH: (weeping) …", "ALL: *standing* …" */
export const CUE = String.raw`(?:[*_]*\([^()\ue000-\uf8ff]{1,60}\)[\s*_]+|[*_][\p{L} ]{1,40}[*_]\s+)?`;

/** "He observes: …", "Ryle opens with an old confession: …", "John – …", "Pilate said, The toll is paid" */
export const LEAD = new RegExp(
  String.raw`^[^:\n]*?(?:[\p{L}\p{N}][*_)]*:[*_]*\s|\s[—–-]\s|${HAS_SAID},\s+(?=\p{Lu}))(?=\P{L}*\p{L})`,
  'u',
);

/** In the language of the old Bibles */
export const IS_OLD = /\b(?:thee|thou|thy|thine|ye|unto|hath|doth|shalt|saith|\p{Ll}{3,}eth)\b/iu;

/** Whether a line is nothing but a heading. */
export const isHeading = (line: string) => /^\s*(?:#|\*\*[^*]+(?<!\.)\*\*\s*$)/.test(line);
export const isItem = (line: string) => /^\s*(?:[-+•]|\*\s|\d+[.)])/.test(line);
export const isRow = (line: string) => /^\s*\|/.test(line);

/** A heading, or a name with a book and its year */
const LONGEST_LABEL = 15;
export const isLabel = (text: string) => text.trim().split(/\s+/).length <= LONGEST_LABEL;

export interface Part {
  text: string;
  /** The line that has it. */
  line: string;
  /** Or it is a sentence, or a cell of a table. */
  isHeading: boolean;
}

/** Together they are the whole text. */
export function partsOf(text: string): Part[] {
  const isCatechism = /^\W*Q\. /m.test(text);
  return text.split(/(?<=\n)/).flatMap((line) => {
    const isAnswer = isCatechism && /^\W*A\. /.test(line);
    const [heading = ''] = isRow(line) || isAnswer ? [] : (HEADING.exec(line) ?? []);
    const rest = line.slice(heading.length);
    const [voice = ''] = VOICE.exec(rest) ?? [];
    const sentences = isRow(line)
      ? cellsOf(line)
      : [voice, ...sentencesOf(rest.slice(voice.length))];
    return [
      { text: heading, line, isHeading: true },
      ...sentences.map((sentence) => ({ text: sentence, line, isHeading: false })),
    ];
  });
}

/** Each with the bar that ends it. */
export const cellsOf = (row: string) => row.split(/(?<=\|)/);

/** Not closed yet, though it may have an apostrophe; nor does “‘Tis” begin one. */
const OPEN_SINGLE = /(?<!\p{L})‘(?:[^’]|’(?=\p{L}))*$/u;

/** “Fear not.” He went on. | “Rise and walk.” */
const BEFORE_QUOTATION = /(?<=\p{L}[.!?]\s+)(?=["“]\p{Lu})/u;

/** A quotation of several sentences stays whole, and a number or a reference alone is no sentence. */
export function sentencesOf(line: string): string[] {
  const sentences: string[] = [];
  let begun = '';
  for (const piece of line.split(SENTENCE_START).flatMap((it) => it.split(BEFORE_QUOTATION))) {
    begun += piece;
    const isQuotationOpen =
      (begun.match(/["“”]/g)?.length ?? 0) % 2 === 1 ||
      (OPEN_SINGLE.test(begun) && /’(?!\p{L})/u.test(line.slice(begun.length)));
    if (isQuotationOpen || !/\p{L}/u.test(begun)) continue;
    sentences.push(begun);
    begun = '';
  }
  return [...sentences, begun];
}
