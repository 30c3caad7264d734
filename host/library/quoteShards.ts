import type { LibraryShard } from '@contract/librarySearch';
import { decodeXmlEntities } from '@core/books/parse/xmlText';
import { searchTextOf } from '@core/books/searchText';
import { asPrinted, sentencesAround } from '@core/printed';
import { previewCut } from '@core/text/previewCut';
import { quotedSpans, writerOf } from '@core/text/quotations';
import { sentenceStarts } from '@core/text/sentences';
import { endOf, type Span, textOf } from '@core/text/spans';
import type { FoundWords } from './shards';

interface Paragraph extends Span {
  text: string;
  author: string;
}

const PARAGRAPH = /(?=<(?:p|h\d|verse|table)\b)/;
/** An excerpt that is mostly another's words stands under nobody's name. */
const MOST_OF_OTHERS = 0.5;
const SHORTEST = 120;
/** A longer one is a table of contents. */
const LONGEST_SENTENCE = 2000;
/** "Objection sixteenth." at the head of a paragraph says whose the rest is, and goes along with it. */
const LONGEST_LABEL = 25;
const AUTHOR = /^<p\b[^>]* author="([^"]*)"/;

/**
 * The whole sentences around the words that were found, of one paragraph and one man: some of a
 * section's paragraphs may be another's, and so is what a paragraph quotes at length.
 */
export function quoteShards(
  places: FoundWords[],
  section: string,
  author: string,
  room: number,
): LibraryShard[] {
  const paragraphs = paragraphsOf(section, author);
  const whole = paragraphs.map(({ text }) => text).join(' ');
  return places.map((place) => {
    const { text, terms, ...found } = place;
    const note = { text, index: 0, length: text.length, author };
    const paragraph = text === whole ? paragraphWith(found, paragraphs) : note;
    return { terms, ...quote(paragraph ?? note, found, room) };
  });
}

function paragraphsOf(section: string, author: string): Paragraph[] {
  let next = 0;
  return section.split(PARAGRAPH).flatMap((xml) => {
    const text = searchTextOf(xml);
    if (!text) return [];
    const index = next;
    next += text.length + 1;
    const own = AUTHOR.exec(xml)?.[1];
    const writer = own === undefined ? author : decodeXmlEntities(own);
    return { text, index, length: text.length, author: writer };
  });
}

const commonPart = (a: Span, b: Span) => Math.min(endOf(a), endOf(b)) - Math.max(a.index, b.index);

/** The one with the most of what was found. A heading or a line says little without the next. */
function paragraphWith(found: Span, paragraphs: Paragraph[]): Paragraph | undefined {
  const [most] = paragraphs
    .filter((it) => commonPart(it, found) > 0)
    .sort((a, b) => commonPart(b, found) - commonPart(a, found));
  if (!most) return undefined;
  let { text } = most;
  for (const next of paragraphs.slice(paragraphs.indexOf(most) + 1)) {
    if (text.length >= SHORTEST || next.author !== most.author) break;
    text += ` ${next.text}`;
  }
  return { ...most, text };
}

function quote({ text, index, author }: Paragraph, found: Span, room: number) {
  const start = Math.max(found.index - index, 0);
  const end = Math.min(endOf(found) - index, text.length);
  const speech = quotedSpans(text)
    .map((span) => ({ index: span.index + 1, length: span.length - 2 }))
    .find((span) => span.index <= start && end <= endOf(span));
  if (speech && sentenceStarts(textOf(text, speech)).length > 2) {
    const [from, to] = [start - speech.index, end - speech.index];
    const words = sentencesAround(asPrinted(textOf(text, speech)), from, to, room);
    return { text: words, author: writerOf([{ ...speech, text, author }]) ?? '' };
  }
  const sentences = sentencesAround(asPrinted(text), start, end, room);
  const first = text.indexOf(sentences);
  const from = first > LONGEST_LABEL ? first : 0;
  const words = text.slice(from, first + sentences.length);
  if (words.length > LONGEST_SENTENCE)
    return { text: `…${previewCut(text.slice(start), room)}`, author };
  const quoted = quotedSpans(words).reduce((sum, { length }) => sum + length, 0);
  const marked = { text, index: from, length: words.length, author };
  const isHis = quoted <= MOST_OF_OTHERS * words.length;
  return { text: words, author: (isHis && writerOf([marked])) || '' };
}
