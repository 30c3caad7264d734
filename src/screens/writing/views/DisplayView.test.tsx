/*
 * Draws a handout with one blank, turns the page back into a document and gives that to four
 * writers. Each must show a line to write on in place of the hidden word.
 */
import { render } from '@testing-library/react';
import { expect, test } from 'vitest';
import {
  newWritingBlock,
  newWritingDoc,
  type WritingDoc,
} from '@/shared/documents/writing/document';
import {
  writingDocExportHtml,
  writingDocMarkdown,
  writingDocText,
} from '@/shared/documents/writing/exports';
import { writingDocHtml } from '@/shared/documents/writing/printPage';
import { createObservable } from '@/utils/observable';
import type { WritingSession } from '../documents/writingSession';
import { blankAt } from '../editor/blanks';
import { createEditor } from '../editor/createEditor';
import { EditorContext } from '../editor/EditorContext';
import { DisplayView, displayedDoc } from './DisplayView';

test.each([
  ['printed', writingDocHtml],
  ['an HTML file', writingDocExportHtml],
  ['Markdown', writingDocMarkdown],
  ['plain text', writingDocText],
])('a handout has its blanks as %s', (_, write) => {
  // The text as the handout has it, without the struck word of the claim, since the place of a
  // blank is counted there.
  const text = 'By grace you are saved';
  const claim = newWritingBlock('claim', 'By <b>grace</b> you are <s>all</s> saved');
  const doc: WritingDoc = {
    ...newWritingDoc(),
    title: 'Ephesians 2',
    blocks: [newWritingBlock('heading', 'Saved'), claim],
    blanks: [{ bid: claim.id, ...blankAt(text, 'grace', 0) }],
  };
  const state = createObservable({ open: { doc } });
  const editor = createEditor({ state } as unknown as WritingSession, { current: null });
  const { container } = render(
    <EditorContext value={editor}>
      <DisplayView view="handout" />
    </EditorContext>,
  );
  const written = write(displayedDoc(container.firstElementChild as HTMLElement, doc));
  // Without styles, tags and backslashes, one pattern fits the four formats.
  const shown = written.replace(/<style>.*<\/style>|<[^>]*>|[\\]/gs, '');
  // 'grace' has five letters but gets six underscores, the least for a blank. The heading marks
  // and the label of the claim are optional, as formats differ in them.
  expect(shown).toMatch(
    /Ephesians 2\s+(## )?Saved\s+(\*\*Claim:\*\* )?By ______ you are saved\s*$/,
  );
});
