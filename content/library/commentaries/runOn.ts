/**
 * Barnes and Wesley come without paragraphs, and with a blank wherever a link or italics ended.
 * A paragraph begins here at each phrase of the verse that is explained.
 */
import type { Block } from '../book';
import { readVerseLabel } from './comments';
import { type Entry, headingOf, noteParagraph } from './entries';

/** A paragraph of this many characters ends with its sentence. */
const LONG_PARAGRAPH = 1100;
const SENTENCE_END =
  /(?<=(?:\b(?!comp\.|ver\.|chap\.|viz\.|vol\.)[a-z]{2,}|[A-Z][a-z]{4,}|[\d)] ?| )[.?!]["')]?) (?=["(]?[A-Z]|\(\d+\.?\))| (?=\([a-z]\) ")/;
const LIST_ITEM = /^(?:\(\d+\.?\)|\(a\) ")/;

function closeUp(text: string): string {
  return text.replace(/(?<!\.) +(?=[,.;:?!)])(?!\. \.)|(?<=\() +/g, '').replaceAll('--', '—');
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
  const text = entry.text.replaceAll('&c;', '&c.');
  const paragraphs = paragraphsOf(text, (sentence) => /^[^.]{1,160}? - /.test(sentence));
  return [headingOf(entry), ...paragraphs.map(closeUp).map(noteParagraph)];
}

function wordsOf(text: string): string {
  return ` ${text
    .toLowerCase()
    .match(/[a-z]+/g)
    ?.join(' ')} `;
}

/** `versesOf` gives the King James text, by which Barnes's quoted phrases are told from his own. */
export function barnesBlocks(entry: Entry, versesOf: (entry: Entry) => string): Block[] {
  const text = entry.text.replace(/No specific Barnes text on this verse\.\s*/g, '');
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
  const notes = blocksOf(text.slice(labelAt + (label?.length ?? 0)));
  // Without a heading of its own, a preface would count to the verse before it.
  const prefaceHeading: Block[] =
    preface.length > 0 && entry.first > 1 ? [{ type: 'h2', text: 'Introduction' }] : [];
  return [
    ...prefaceHeading,
    ...preface,
    ...(notes.length > 0 ? [headingOf(comment), ...notes] : []),
  ];
}
