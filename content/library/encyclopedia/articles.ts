import { findBook, ONE_CHAPTER_BOOKS } from '@core/bible/books';
import { escapeRegExp } from '@core/text/escapeRegExp';
import { type ChildNode, isTag } from 'domhandler';
import { getElementsByTagName, textContent } from 'domutils';
import { parseDocument } from 'htmlparser2';
import { type Block, plainText, type Run, type Section } from '../book';
import { bookOfShortForm, expandShortForms } from '../shortForms';

export interface Article {
  term: string;
  html: string;
}

/**
 * Lists whose links lead elsewhere. They are read anew from their words: "1 John 3:22; 5:15", of
 * which the source links "John 3:22" and John 5:15, and at times "1" to the book before it; and
 * "Jud 7:16,19", of which it links Judges 7:16 and Revelation 7:2. Nor are the numbers of "1 Esdras"
 * and "2nd stone" verses.
 */
const MISLINKED = [
  /(?<![\d:.-])(?:<a class="ref" data-ref="[^"]+">)?(?:[123]|I{1,3})(?:<\/a>)? <a class="ref" data-ref="John [\d:]+">Joh [^<]*<\/a>(?:[,;] ?<a class="ref" data-ref="John [\d:]+">\d[^<]*<\/a>)*/g,
  /<a class="ref" data-ref="Judges [\d:]+">[^<]*<\/a>(?:[,;] ?<a class="ref" data-ref="[^"]*">[\d:-]+<\/a>)+/g,
  /<a class="ref" data-ref="[^"]*">\d<\/a>(?=(?:st|nd|rd|th)\b| (?:Chron|Esdras|Macc?)\b)/g,
];
/** "Ac 20:6-16; 21; 27": behind a semicolon stands another chapter, which is linked as a verse. */
const CHAPTER_AS_VERSE =
  /(?<=:\d[^<]*<\/a>; <a class="ref" data-ref="[^":]+ )\d+:(?!1")(\d+)(?=">\1(?:-\d+)?<\/a>)/g;
/** Signs that the electronic text carries for rulings, for letters that it lacks, and from slips. */
const DEBRIS: [RegExp, string][] = [
  [/\0|\|\|\s*|={3,}|@|(?<!&)#|(?<!_)_(?!_)/g, ''],
  [/ \(\.\.\.\)/g, ''],
  [/ equals (?=")/g, ' = '],
  [/JL:Jump,"[^"]+"|\/JL|CS:(?:Greek|Hebrew)|\/CS|(?<!B)IT[+-]/g, ''],
  [/(?<=[.:])[^\s<&.:]*&gt;\.?/g, ''],
  [/(?<=\() ?\/(?:APC|LXX) /g, ''],
  [/ +\/(?:APC|LXX) /g, ' '],
  [/\b([12])(?=(?:Mac|Esdras)\b)/g, '$1 '],
  [/(?<=\w)\}/g, ''],
  [/~(?=he\b)/g, 't'],
  [/~/g, ''],
  [/\[ (?=\w)/g, '['],
  [/\bandis\b/g, 'and is'],
  [/(?<=been m)<\/p><p>(?=ade)/, ''],
  [/<\/p><p>(?=cluding that)/, ' con'],
  // A paragraph that was begun in mid-sentence, with a name.
  [/(?<= (?:of|the))<\/p><p>(?=[A-Z][a-z]+,? [a-z])/g, ' '],
];
/**
 * Lines of print that the electronic text has in another place of their article: what they stand
 * behind there, how many words they have, and what they stand behind in print.
 */
const MOVED_LINES: Record<string, [found: string, words: number, printed: string][]> = {
  'Candle; Candlestick': [['Eager', 11, 'judgment with']],
  'Cruel; Cruelty': [
    ['Kaiser', 13, 'finds them. It'],
    ['Kaiser', 14, 'But this answer'],
    ['that the in', 5, 'with all of its'],
    ['emphasizes, that the', 1, 'our own age, but'],
  ],
};
/**
 * Names of books, which the electronic text has shortened as in a reference also where they stand in a
 * sentence, and even where they are those of a person or a tribe: "the hand of Ru the Moabitess".
 */
const SHORTENED =
  /(?<![\p{L}\p{M}\d’'`-])(?:(?:Ac|Da|Eze|Ezr|Joe|Lu|Ru)|(?:Joh|Jud)(?!\.))(?![\p{L}\p{M}’'`(-]|\.? ?\d)/gu;
/** These are words of other languages too, or the beginnings of names: the words around them tell. */
const PERHAPS_SHORTENED =
  /(?<=\b(?:and|as|from|[Ii]n|of|than|that|to) )(?:Am|De|Ec|Es|Ex|Ge|Ho|Jon|La|Le|Mr|Mt|Na|Ne|Nu|Ob|Pr|Re)(?= \(|[,;)]| (?:also|and|are|as|by|compare|has|in|is|it|or|the|there|to|was|we|which)\b)/g;
const IS_DANIEL = /(?:[Bb]ook|[Pp]rophecy|[Vv]isions?|[Dd]reams?) of $/;
/** The letter Aleph, as in "'El". A quotation within another begins with "`" here, but for a few. */
const ALEPH = /(?<=^|[\s([—])'(?=\p{L})(?!(?:a|his|I|is|the|we)\b)/gu;
const OUTLINE_POINT = / (?=(?:\d+|[IVX]+)\. [A-Z])/g;
const LONGEST_POINT = 60;
const LONGEST_HEADING = 100;
const MAIN_HEADING = /^(?:[IVX]+\. [^.]*[a-z][^.]*|LITERATURE)[.:]$/;
const SUBHEADING = /^(?:\d+\.|\((?:\d+|[a-z])\)) [^.]*:$|^\(\d+\) [A-Z][^.]{0,50}\.$/;
const OUTLINE_LINE = /^(?:[IVX]+\.|\d+\.|\((?:\d+|[a-z])\)) .*[^.:;,]$|^LITERATURE$/;

export function articleSection({ term, html }: Article): Section {
  const text = DEBRIS.reduce(
    (mended, [lost, sign]) => mended.replace(lost, sign),
    withLinesInOrder(term, html),
  );
  const read = MISLINKED.reduce((links, list) => links.replace(list, withoutLinks), text).replace(
    CHAPTER_AS_VERSE,
    '$1:1',
  );
  const paragraphs = getElementsByTagName('p', parseDocument(read));
  const blocks: Block[] = [];
  let outline: Run[] | undefined;
  for (const runs of paragraphs.map(({ children }) => withOutlineInLines(children.map(runOf)))) {
    const text = plainText(runs).trim();
    const isShort = text.length < LONGEST_HEADING;
    const mayHead = isShort && runs.every(({ ref }) => !ref);
    if (!text) continue;
    if (isShort && OUTLINE_LINE.test(text)) {
      if (outline) outline.push({ text: '\n' }, ...runs);
      else blocks.push({ type: 'p', text: runs });
      outline ??= runs;
      continue;
    }
    outline = undefined;
    const heading = text.slice(0, -1);
    if (mayHead && MAIN_HEADING.test(text)) blocks.push({ type: 'h2', text: heading });
    else if (mayHead && SUBHEADING.test(text)) blocks.push({ type: 'h3', text: heading });
    else blocks.push({ type: 'p', text: runs });
  }
  return { title: articleTitle(term), blocks };
}

function withLinesInOrder(term: string, html: string): string {
  return (MOVED_LINES[term] ?? []).reduce((text, [found, words, printed]) => {
    const [, line = ''] =
      new RegExp(`${escapeRegExp(found)}((?: [^ <]+){${words}})`).exec(text) ?? [];
    if (!line || !text.includes(printed)) throw new Error(`${term} has no line behind "${found}"`);
    return text.replace(found + line, found).replace(printed, printed + line);
  }, html);
}

/** "1. Name 2. Object 3. Plan": with all its points on one line, a number would join the name before it. */
function withOutlineInLines(runs: Run[]): Run[] {
  const text = plainText(runs);
  const points = text.split(OUTLINE_POINT);
  if (points.length < 3 || text.length / points.length > LONGEST_POINT) return runs;
  return runs.map((run) => ({ ...run, text: run.text.replace(OUTLINE_POINT, '\n') }));
}

const withoutLinks = (list: string) => list.replace(/<[^>]+>/g, '');

function articleTitle(term: string): string {
  // The reader folds a section that is named like a Bible book into the one before it.
  const isBookName = findBook(term)?.name === term || /^(?:Peter|Timothy|Corinthians)$/.test(term);
  if (isBookName) return `${term} (article)`;
  return term.replace(/'S\b|(?<=\w )(?:And|In|Of|Or|The|To)\b/g, (small) => small.toLowerCase());
}

function runOf(node: ChildNode): Run {
  const text = textContent(node).replaceAll('--', '—');
  const link = isTag(node) ? node.attribs['data-ref'] : undefined;
  return link
    ? linkRun(text, link)
    : { text: withWholeNames(expandShortForms(text)).replace(ALEPH, '’') };
}

function withWholeNames(text: string): string {
  return text
    .replace(SHORTENED, (form, at: number) =>
      form === 'Da' && !IS_DANIEL.test(text.slice(0, at)) ? 'Dan' : (bookOfShortForm(form) ?? form),
    )
    .replace(PERHAPS_SHORTENED, (form) => bookOfShortForm(form) ?? form);
}

/** A link names one verse, even where its words are a whole chapter or a range. */
function linkRun(words: string, link: string): Run {
  const [, book = '', chapter, verse] = /^(.+) (\d+):(\d+)$/.exec(link) ?? [];
  const [, name, numbers = ''] = /^(.*[a-z]\.? )?(\d.*)$/.exec(words) ?? [];
  if (!book || !numbers) return { text: words };
  const text = name ? `${book.replace('Psalms', 'Psalm')} ${numbers}` : words;
  // "1" alone goes on with the verses of the chapter before it.
  const isFirstVerse = !name && /^1\b/.test(numbers);
  const isVerse = /^\d+:/.test(numbers) || isFirstVerse || ONE_CHAPTER_BOOKS.has(book);
  const place = verse === '1' && !isVerse ? chapter : `${chapter}:${verse}`;
  // Some are linked to a verse that they do not name.
  if (!`:${place}`.endsWith(`:${/^[\d:]+/.exec(numbers)?.[0]}`)) return { text };
  const end = /- ?((?:\d+:)?\d+)[a-z]?$/.exec(numbers)?.[1] ?? '';
  const isRange = end.includes(':') || Number(end) > Number(place?.split(':').at(-1));
  return { text, ref: `${book} ${place}${isRange ? `-${end}` : ''}` };
}
