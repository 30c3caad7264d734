/**
 * Barnes and Wesley come without paragraphs, and with a blank wherever a link or italics ended.
 * A paragraph begins here at each phrase of the verse that is explained.
 */
import type { Block } from '../book';
import { readVerseLabel } from './comments';
import { type Entry, headingOf, noteParagraph, wordsOf } from './entries';

/** A paragraph of this many characters ends with its sentence. */
const LONG_PARAGRAPH = 1100;
const SENTENCE_END =
  /(?<=(?:\b(?!comp\.|ver\.|chap\.|viz\.|vol\.)[a-z]{2,}|[A-Z][a-z]{4,}|[\d)] ?| )[.?!]["')]?) (?=["(]?[A-Z]|\(\d+\.?\))| (?=\([a-z]\) ")/;
const LIST_ITEM = /^(?:\(\d+\.?\)|\(a\) ")/;

function closeUp(text: string): string {
  return text
    .replace(/(?<!\.) +(?=[,.;:?!)])(?!\. \.)|(?<=\() +| (?="--)/g, '')
    .replaceAll('--', '—');
}

function paragraphsOf(text: string, isStart: (sentence: string) => boolean): string[] {
  const paragraphs: string[] = [];
  for (const sentence of text.trim().split(SENTENCE_END)) {
    const last = paragraphs.at(-1);
    if (last && last.length < LONG_PARAGRAPH && !isStart(sentence)) {
      paragraphs[paragraphs.length - 1] = `${last} ${sentence}`;
    } else if (sentence) paragraphs.push(sentence);
  }
  return paragraphs;
}

export function wesleyBlocks(entry: Entry): Block[] {
  const text = entry.text.replaceAll('&c;', '&c.').replace(/\{ ?/g, '(').replaceAll('}', ')');
  const paragraphs = paragraphsOf(text, (sentence) => /^[^.]{1,160}? - /.test(sentence));
  return [headingOf(entry), ...paragraphs.map(closeUp).map(noteParagraph)];
}

/** Rulings, a pedigree drawn with strokes, and signs for Hebrew words that the source lacks. */
const DEBRIS = [
  /={3,}|@(?=\w)| \(,?\)(?= )/g,
  /-{4,} DAVID-.*?Legal Son of -? ?-*/s,
  /Footnotes for Verse \d+\./g,
  / \^hebrew\^/g,
];

const MARGINAL_REFERENCE = /\([^\s()]{1,2}\)(?: *"[^"]*")?/g;
const REFERENCE = /(?:\d )?\b[A-Z][a-z]+ \d+:[\d:,-]+|\b(?:and|following|See)\b/g;

/** Many verses have only marginal references here, and no comment; some lead to that on another verse. */
function withPointer(comment: string): string {
  const own = comment.replace(MARGINAL_REFERENCE, '\0');
  if (/[a-z]{3}/.test(own.replace(REFERENCE, ''))) return comment;
  const [elsewhere = ''] = own.split('\0');
  return /\d/.test(elsewhere) ? `See the notes on ${elsewhere.replace(/^\s*See /, '').trim()}` : '';
}

/** "No entry from BARNES for this verse.", as an editor says. */
const NO_COMMENT = /\bNo (?:\w+ ){1,5}(?:on|for) this (?:\w+ )?verse\b/;

/** `versesOf` gives the King James text, by which Barnes's quoted phrases are told from his own. */
export function barnesBlocks(entry: Entry, versesOf: (entry: Entry) => string): Block[] {
  if (NO_COMMENT.test(entry.text)) return [];
  const text = DEBRIS.reduce((mended, lost) => mended.replace(lost, ''), entry.text).replace(
    /(?:the )?Barnes Notes on/g,
    'the notes on',
  );
  // A preface of the book or the chapter stands in the entry of its first verses.
  const labelAt = new RegExp(String.raw`\bVerses? ${entry.first}[.,-]`).exec(text)?.index ?? 0;
  const label = readVerseLabel(text.slice(labelAt));
  const comment = { ...entry, last: label?.last ?? entry.last };
  const verses = wordsOf(versesOf(comment));

  function leadOf(sentence: string): string {
    const lead = /^[A-Z][^.]{2,140}?(?= ?, (?:&c|etc)\.| \.)/.exec(sentence)?.[0];
    return lead && verses.includes(wordsOf(lead)) ? lead : '';
  }
  function blocksOf(part: string): Block[] {
    const isStart = (sentence: string) => leadOf(sentence) !== '' || LIST_ITEM.test(sentence);
    return paragraphsOf(part, isStart).map((paragraph) => {
      const lead = leadOf(paragraph);
      const rest = { text: closeUp(paragraph.slice(lead.length)) };
      return { type: 'p', text: lead ? [{ text: closeUp(lead), em: true }, rest] : [rest] };
    });
  }

  const preface = blocksOf(text.slice(0, labelAt));
  const notes = blocksOf(withPointer(text.slice(labelAt + (label?.length ?? 0))));
  // Without a heading of its own, a preface would count to the verse before it.
  const prefaceHeading: Block[] =
    preface.length > 0 && entry.first > 1 ? [{ type: 'h2', text: 'Introduction' }] : [];
  return [
    ...prefaceHeading,
    ...preface,
    ...(notes.length > 0 ? [headingOf(comment), ...notes] : []),
  ];
}
