/*
 * Checks the browse panel through its chips and cards, with three notes and one running selection.
 * Each step builds on the choices made before it, so the order of the presses matters.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { toNoteFile } from '@/store/notes/noteNames';
import { buildBibleBacklinks } from '@/store/noteText/backlinkIndex';
import { BrowseNotesPanel } from './BrowseNotesPanel';

const TEXTS: Record<string, string> = {
  '/n/Call.md': '[[1 Samuel 3]] [[1 Samuel 5]]',
  '/n/Sermons/Love.md': '[[John 3:16]] [[Gen 1]]',
  '/n/Plain.md': '',
};
/**
 * The index serves as the modified time: Call is 0, Love 1 and Plain 2. Newest first is therefore
 * Plain, Love, Call.
 */
const files = Object.keys(TEXTS).map((path, modified) =>
  toNoteFile('/n', { relativePath: path.slice(3), modified, size: 0 }),
);

test('choices widen within a facet and narrow across facets', () => {
  // Every element reports a box of 900 by 900, so the list has a size to work with.
  vi.spyOn(Element.prototype, 'getBoundingClientRect').mockReturnValue(new DOMRect(0, 0, 900, 900));
  const onOpenNote = vi.fn();
  const tags = new Map([
    ['Grace', ['/n/Call.md']],
    ['grace', ['/n/Plain.md', '/n/Sermons/Love.md']],
  ]);
  render(
    <BrowseNotesPanel
      files={files}
      backlinksIndex={buildBibleBacklinks(files, (path) => TEXTS[path] ?? '')}
      tagsIndex={tags}
      onClose={vi.fn()}
      onOpenNote={onOpenNote}
    />,
  );
  const texts = (selector: string) =>
    [...document.querySelectorAll(selector)].map((it) => it.textContent);
  const press = (label: string) => fireEvent.click(screen.getByText(label));
  // Call links to two chapters of 1 Samuel but counts once. The tag grace comes before Grace
  // because it has more notes.
  expect(texts('[aria-pressed]').join(', ')).toBe(
    'Genesis (1), 1 Samuel (1), John (1), grace (2), Grace (1), (root) (2), Sermons (1)',
  );

  press('1 Samuel (1)');
  press('John (1)');
  expect(texts('button b')).toEqual(['Love', 'Call']);
  press('grace (2)');
  screen.getByText('1 note');
  // This is the folder line on Love's card, not the chip; the click bubbles up to the card's
  // button.
  press('Sermons/');
  expect(onOpenNote).toHaveBeenCalledWith('/n/Sermons/Love.md');
  // Love is in Sermons, so asking for the root folder as well leaves no note.
  press('(root) (2)');
  screen.getByText('No notes match the selected filters.');
  press('Clear filters');
  screen.getByText('3 notes');
});
