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
    const match = { chapterId: 1, chapterTitle: 'Isaiah', matchMode: mode, snippets: [] };
    const found = [match as unknown as LibraryChapterMatch];
    vi.stubGlobal('quillmeridianHost', { invoke: async () => found });
    onTestFinished(() => void vi.unstubAllGlobals());
    const { findByRole } = render(<ChapterMatches search="lion and lamb" onOpen={() => {}} />);
    expect((await findByRole('heading')).textContent).toContain(heading);
  },
);
