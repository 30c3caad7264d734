/*
 * Checks what the list of matching chapters says and how many chapters it shows, with a stub in
 * place of the desktop host. The first test answers every call alike and reads the heading; the
 * second answers by the mode asked for, so that it can tell whether the wider search was made.
 */
import type { LibraryChapterMatch, MatchMode } from '@contract/librarySearch';
import { render } from '@testing-library/react';
import { expect, onTestFinished, test, vi } from 'vitest';
import { ChapterMatches } from './ChapterMatches';

test.each<[MatchMode, string]>([
  ['phrase', 'CHAPTERS MATCHING "lion and lamb"'],
  ['all', 'CHAPTERS WITH ALL THE WORDS OF "lion and lamb"'],
  ['any', 'CHAPTERS WITH SOME WORDS OF "lion and lamb"'],
])(
  'the heading over a match of the kind "%s" claims no more than it has',
  async (mode, heading) => {
    // Holds little more than the heading needs, hence the cast through unknown.
    const match = { chapterId: 1, chapterTitle: 'Isaiah', matchMode: mode, snippets: [] };
    const found = [match as unknown as LibraryChapterMatch];
    vi.stubGlobal('quillmeridianHost', { invoke: async () => found });
    onTestFinished(() => void vi.unstubAllGlobals());
    const { findByRole } = render(<ChapterMatches search="lion and lamb" onOpen={() => {}} />);
    // The query waits, since the component pauses before it searches.
    expect((await findByRole('heading')).textContent).toContain(heading);
  },
);

test('all chapters that have the words are listed, not only those that have them close together', async () => {
  // The "all" search finds two chapters; any other finds one and calls it "near". Two rows
  // therefore appear only if the component asks again after a "near" answer.
  const matchesIn = (mode: string) =>
    (mode === 'all' ? [1, 2] : [1]).map((chapterId) => ({
      chapterId,
      chapterTitle: `Isaiah ${chapterId}`,
      matchMode: mode === 'all' ? mode : 'near',
      snippets: [],
    }));
  const invoke = async (_: string, { options }: { options: { mode: string } }) =>
    matchesIn(options.mode);
  vi.stubGlobal('quillmeridianHost', { invoke });
  onTestFinished(() => void vi.unstubAllGlobals());
  const { findAllByRole } = render(<ChapterMatches search="lion lamb" onOpen={() => {}} />);
  expect(await findAllByRole('button')).toHaveLength(2);
});
