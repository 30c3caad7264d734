/*
 * Checks the waiting count against the real queue and store: one queued note gives 1, and two
 * stored keys beside it give 3. The panel is rendered afresh for the second count instead of
 * waiting for its timer.
 */
import { cleanup, render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { kvStore } from '@/store/kvStore';
import { enqueueNoteChange } from '@/store/notes/noteQueue';
import { SyncPanel } from './SyncPanel';

test('counts the notes and the keys that wait', () => {
  enqueueNoteChange('/Notes/Easter.md');
  render(<SyncPanel />);
  screen.getByText('Not synced yet this session');
  screen.getByText('1 change waiting to upload');
  cleanup();

  kvStore.setItems([
    ['qm_library_tags', '{}'],
    ['qm_library_bookmarks', '[]'],
  ]);
  render(<SyncPanel />);
  expect(screen.getByText('3 changes waiting to upload')).toBeTruthy();
});
