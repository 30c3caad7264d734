/*
 * Puts a converted sermon into a document, below the blocks that stand there, or in their place
 * where the document is blank.
 */
import { htmlToLine } from '@/store/study/plainText';
import { blockText, isSameHeading } from '../blockText';
import type { WritingBlock, WritingDoc } from '../document';
import { isEmptyWritingDoc } from '../entries';
import type { ConvertedSermon } from './sermonToBlocks';

/** Gives the same document when the sermon stands in it already. */
export function insertSermon(doc: WritingDoc, sermon: ConvertedSermon): WritingDoc {
  const title = doc.title || sermon.title;
  // A title heading is dropped only where it equals the title in use. A document with a title of
  // its own keeps the sermon's title as a heading.
  const blocks = sermon.blocks
    .filter(({ isTitle, html }) => !(isTitle && isSameHeading(blockText(html), title)))
    .map(({ isTitle, ...block }) => block);
  // Returning here leaves the notes out too.
  if (holdsTexts(doc.blocks, blocks)) return doc;

  const known = doc.writerNotes ?? [];
  // A note is known by its text alone, whatever its type.
  const isNew = ({ text }: { text: string }) => !known.some((note) => note.text === text);
  const writerNotes = [...known, ...sermon.notes.filter(isNew)];
  return {
    ...doc,
    title,
    ...(writerNotes.length > 0 && { writerNotes }),
    blocks: isBlank(doc) ? blocks : [...doc.blocks, ...blocks],
  };
}

/** Its title does not count, which stays in any case. */
function isBlank(doc: WritingDoc): boolean {
  return isEmptyWritingDoc({ ...doc, title: '' });
}

function holdsTexts(blocks: WritingBlock[], inserted: WritingBlock[]): boolean {
  const textsOf = (all: WritingBlock[]) =>
    all.map(({ html }) => htmlToLine(html).toLowerCase()).filter(Boolean);
  const [texts, wanted] = [textsOf(blocks), textsOf(inserted)];
  const stands = (start: number) => wanted.every((text, i) => text === texts[start + i]);
  // An empty sermon would match at any position, so it must not count as found.
  return wanted.length > 0 && texts.some((_, start) => stands(start));
}
