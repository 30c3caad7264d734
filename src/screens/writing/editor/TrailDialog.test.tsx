/*
 * Plays a deletion that happens while the trail dialog is open, with a real editor on a small
 * observable in place of a whole session.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import {
  newWritingBlock,
  newWritingDoc,
  type WritingDoc,
} from '@/shared/documents/writing/document';
import { createObservable } from '@/utils/observable';
import type { WritingSession } from '../documents/writingSession';
import { removeBlock } from './blocks';
import { createEditor } from './createEditor';
import { EditorContext } from './EditorContext';
import { TrailDialog } from './TrailDialog';

test('a trail is written on when its block is deleted elsewhere, and brings the block back', () => {
  const block = newWritingBlock('paragraph', 'Grace');
  // The second block lets the first one go, since removeBlock keeps the only block of a document.
  const doc = { ...newWritingDoc(), blocks: [block, newWritingBlock('paragraph', 'Peace')] };
  const state = createObservable<{ open: { doc: WritingDoc } }>({ open: { doc } });
  const edit = (change: (now: WritingDoc) => WritingDoc) =>
    state.set({ open: { doc: change(state.get().open.doc) } });
  // The session given here has just state and edit, hence the cast.
  const editor = createEditor({ state, edit } as unknown as WritingSession, { current: null });
  render(
    <EditorContext value={editor}>
      <TrailDialog id={block.id} onClose={() => {}} />
    </EditorContext>,
  );
  const note = screen.getByLabelText<HTMLTextAreaElement>(/^Reasoning/);
  const type = (value: string) => fireEvent.change(note, { target: { value } });

  act(() => edit((now) => removeBlock(now, block.id)));
  screen.getByText(/deleted elsewhere/);
  // The first change finds no block and inserts the kept copy. The second must find that copy and
  // change it, or the block would be there twice.
  type('After Acts 2');
  type('After Acts 2:38');
  // The block comes back with its old id but at the end, after 'Peace', because it is inserted
  // after no block.
  expect(state.get().open.doc.blocks).toMatchObject([
    { html: 'Peace' },
    { id: block.id, html: 'Grace', trail: { note: 'After Acts 2:38' } },
  ]);
  expect(screen.queryByText(/deleted elsewhere/)).toBeNull();
});
