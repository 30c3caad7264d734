/**
 * Looks in a book's file for what a source or a converter has left there, and no print ever had.
 * The build prints what is found, and a test accepts none.
 */
import {
  decodeXmlEntities,
  elementsOf,
  parseXmlAttributes,
  SECTION_TAG,
} from '@core/books/parse/xmlText';
import { oneLine } from '@core/text/oneLine';

const SIGNS: [kind: string, sign: RegExp][] = [
  [
    'markup',
    /[<>\ufffd\u0080-\u009f]|&(?:\w{2,}(?<!&c|&amp;c)|#\w+);|\[(?:Footnote|Illustration|Sidenote|Greek:|Pg )|Project Gutenberg|PG Editor|‹\/?[a-z]+[ ›]|Transcriber.s Note/,
  ],
  [
    'a code',
    /^[a-z]{3}\d? \d+:\d|\{\d+\}|\{[A-Z\d]+[:-]\d+\}|^\|\||={4,}|(?<![\p{L}\d_])_\p{L}[^_]*\p{L}_(?![\p{L}\d])|@@|##|#\(|\b\w+_\d+:\d/u,
  ],
  ['an editor’s remark', /electronic edition|\bNo (?:\w+ ){1,5}(?:on|for) this (?:\w+ )?verse\b/],
  ['an empty bracket', /\(\s*(?:[;,]\s+)*\)|\[\s*\]/],
  [
    'a lost reference',
    /(?:\(|\b(?:see|compare|in|of|with|from) )[;,] |\((?:compare|see(?: on)?) \)/i,
  ],
];
const BLOCK = /<(p|h2|h3)\b([^>]*)>/;
/** So many headings without a word between them are the lines of a title page. */
const MOST_HEADINGS = 6;
const LONGEST_ENTRY = 3000;
const INDEX_ENTRY = /\p{L}{3}[,.]? (?:pp?\. ?)?\d{1,3}(?=[,;.–-]|$)/gmu;

/** What the author or the printer has set so. */
const PRINTED = [
  // Where an editor shows the signs that he writes of.
  'markes [ ]',
  'in brackets [ ]',
];

export interface Leftover {
  kind: string;
  section: string;
  words: string;
}

export function leftoversIn(xml: string): Leftover[] {
  const sections = [...elementsOf(xml, SECTION_TAG)];
  return sections.flatMap(({ attributes, inner }, at) => {
    const { title = '', level = '', type } = parseXmlAttributes(attributes);
    const next = parseXmlAttributes(sections[at + 1]?.attributes ?? '');
    const headsOthers = (next.level ?? '') > level;
    const blocks = [...elementsOf(inner, BLOCK)].map((block) => ({
      isHeading: block.name !== 'p',
      text: decodeXmlEntities(
        block.inner.replace(/<[^>]*>/g, (tag) => (/^<\/?t[dr]/.test(tag) ? ' ' : '')),
      ),
    }));
    const found = blocks.flatMap(({ text }) => signsIn(text));
    if (blocks.length === 0 && type !== 'part' && !headsOthers)
      found.push(['an empty section', '']);
    const steps = blocks.map(({ isHeading }) => (isHeading ? 'h' : 'p')).join('');
    const stairs = steps.indexOf('h'.repeat(MOST_HEADINGS + 1));
    if (stairs >= 0) found.push(['a heading on each line', blocks[stairs]?.text ?? '']);
    return found.map(([kind, words]) => ({ kind, section: title, words: oneLine(words) }));
  });
}

function signsIn(text: string): [kind: string, words: string][] {
  const found = SIGNS.flatMap(([kind, sign]): [string, string][] => {
    const at = text.search(sign);
    const words = text.slice(Math.max(0, at - 30), at + 30);
    return at < 0 || PRINTED.some((printed) => words.includes(printed)) ? [] : [[kind, words]];
  });
  const line = text.split('\n').find((it) => it.length > LONGEST_ENTRY);
  const entries = line?.match(INDEX_ENTRY)?.length ?? 0;
  if (line && entries > line.length / 50)
    found.push(['an index in one paragraph', line.slice(0, 60)]);
  return found;
}
