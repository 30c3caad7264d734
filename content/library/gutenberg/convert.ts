/**
 * The files were marked up by many hands. The tree is first rid of what the transcribers added, and
 * its footnotes are taken out; the rest is read as a flat list of blocks, which is cut at headings.
 */
import type { Section } from '../book';
import { readBlocks } from './blocks';
import { takeFootnotes } from './footnotes';
import { attachLooseNotes } from './looseNotes';
import { outline } from './outline';
import { findPageMarks } from './pageMarks';
import type { Recipe } from './recipe';
import { cutIntoSections } from './sections';
import { parseBook } from './transcription';

export function convert(bytes: Uint8Array, recipe: Recipe = {}): Section[] {
  const book = parseBook(bytes, recipe);
  const pages = findPageMarks(book);
  const notes = takeFootnotes(book);
  const blocks = attachLooseNotes(readBlocks(book.children, { pages, notes }));
  return cutIntoSections(outline(blocks, recipe), recipe);
}
