/*
 * Renders the whole Bible screen as on a native telephone and checks the drawer with a chapter's
 * notes. The notes go into the stores before the screen is shown; the test then opens the tab,
 * reads the drawer from top to bottom, and follows one note to its dialog.
 */
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { BiblePreferencesProvider } from '@/scripture/preferences';
import { kvStore } from '@/store/kvStore';
import { addMarginNote } from '@/store/notes/marginNotes';
import { saveBibleBacklinks } from '@/store/noteText/bibleBacklinks';
import BibleReaderScreen from '../BibleReaderScreen';

const workspace = { onBack() {}, onCloseTab() {} };

beforeEach(() => {
  kvStore.clearAll();
  Element.prototype.animate = vi.fn();
  globalThis.phoneShell = { isNativePlatform: () => true };
});
afterEach(() => {
  // Unmounts while the shell is still there, so that the screen doesn't lose it midway.
  cleanup();
  globalThis.phoneShell = undefined;
});

function show() {
  render(
    <BibleReaderScreen
      {...workspace}
      navigationData={{ book: 'Psalms', chapter: 117, verse: 2 }}
      panelTabId="1"
      currentModule="BIBLE TEXTS"
      inSplitScreen={false}
    />,
    { wrapper: BiblePreferencesProvider },
  );
}

test('the telephone lists all notes of a chapter behind its tab', async () => {
  const noted = { noteTitle: 'Praise', notePath: '/Praise.md' };
  // One citation of verses 1 to 2, and one of the chapter as a whole, which has no verse.
  const backlinks = [
    { ...noted, verse: 1, verseEnd: 2 },
    { ...noted, verse: null, verseEnd: null },
  ];
  saveBibleBacklinks({ 'Psalms 117': backlinks }, { full: true });
  addMarginNote('Psalms', 117, 2, '<b>His</b> kindness');
  // A picture without text, to be listed as "(image note)".
  addMarginNote('Psalms', 117, 1, '', 'scan.png');
  show();

  fireEvent.click(await screen.findByText('NOTES'));
  const drawer = (await screen.findByText('Notes · Psalm 117')).parentElement?.parentElement;
  // The order matters here: the citation of the whole chapter comes first although it was saved
  // second, and the button for a new note takes verse 2 from the navigation data.
  expect([...(drawer?.querySelectorAll('h3, button') ?? [])].map((it) => it.textContent)).toEqual([
    '✕',
    'NOTES THAT CITE THIS CHAPTER (2)',
    'ch Praise',
    'v1–2 Praise',
    '+ Note on verse 2',
    'VERSE 1',
    '(image note)',
    'VERSE 2',
    'His kindness',
  ]);
  fireEvent.click(screen.getByText('His kindness'));
  await screen.findByText('Psalm 117:2 — Margin Notes');
});
