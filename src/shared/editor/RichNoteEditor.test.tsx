// @vitest-environment jsdom

import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { RichNoteEditor, type RichNoteEditorProps } from './RichNoteEditor';

beforeEach(() => void vi.useFakeTimers());
// The editor is unmounted while the fake clock still runs, because it may hand over text on its
// way out.
afterEach(() => {
  cleanup();
  vi.useRealTimers();
});

/**
 * All callbacks write into one list, so a test can check their order too. Given props come last
 * and replace these defaults.
 */
function open(props: Partial<RichNoteEditorProps>) {
  const calls: string[] = [];
  const editor = (more = {}) => (
    <RichNoteEditor
      name="Note"
      onSave={(html) => calls.push(`save ${html}`)}
      onAutoSave={(html) => calls.push(`auto ${html}`)}
      onCancel={() => calls.push('cancel')}
      {...props}
      {...more}
    />
  );
  const { unmount, rerender } = render(editor());
  const area = screen.getByRole('textbox');
  // Replaces the whole content and then reports it, as the editor reads the area's HTML on input.
  const type = (html: string) => fireEvent.input(area, { target: { innerHTML: html } });
  return { calls, area, type, unmount, rerender: (more: object) => rerender(editor(more)) };
}

const press = (label: string) => fireEvent.click(screen.getByText(label));

// At 798 ms after "a" nothing has been handed over, since "ab" came in between. The long wait then
// brings "ab" just once. Cancel is only recorded here, so the editor stays open and "abcd" is left
// for the unmounting.
test('changed text is handed over once: after a pause, before Cancel, and on the way out', () => {
  const { calls, type, unmount } = open({});
  type('a');
  vi.advanceTimersByTime(399);
  type('ab');
  vi.advanceTimersByTime(399);
  expect(calls).toEqual([]);
  vi.advanceTimersByTime(9000);
  type('abc');
  press('Cancel');
  type('abcd');
  unmount();
  expect(calls).toEqual(['auto ab', 'auto abc', 'cancel', 'auto abcd']);
});

// The comparison is with the HTML at the start, so a note that was changed and changed back counts
// as untouched.
test('Escape leaves a note in which nothing was written, and no other', () => {
  const { calls, area, type } = open({ initialHtml: '<b>a</b>' });
  type('<b>ab</b>');
  fireEvent.keyDown(area, { key: 'Escape' });
  expect(calls).toEqual([]);
  type('<b>a</b>');
  fireEvent.keyDown(area, { key: 'Escape' });
  expect(calls).toEqual(['cancel']);
});

// The new `initialHtml` is ignored, as it is read only once. On Save the sanitised text equals
// what the editor began with, so no "auto" call comes before "save".
test('HTML is cleaned on its way in and out, and cleaning alone saves nothing', () => {
  const trap = '<img src="x" onerror="steal()">';
  const { calls, area, type, rerender } = open({ initialHtml: `<b>a</b>${trap}` });
  rerender({ initialHtml: 'other' });
  expect(area.innerHTML).toBe('<b>a</b>');
  expect(screen.queryByText('Delete')).toBeNull();
  type(`<b>a</b>${trap}`);
  press('Save');
  expect(calls).toEqual(['save <b>a</b>']);
});

// Headings and table parts become plain blocks, and line breaks collapse except under `pre-wrap`.
// White on black is dropped, while the red stays.
test.each([
  ['<i onclick="steal()">a</i><script>steal()</script>', '<i>a</i>'],
  ['<h1>a</h1>\n<p>b\n  c</p>', '<div>a</div><p>b c</p>'],
  ['<table><tr><td>a</td><td>b</td></tr></table>', '<div><div>a b</div></div>'],
  ['<span style="white-space: pre-wrap">a\n b</span>', '<span>a\n b</span>'],
  [
    '<b style="color: white; background: black">a</b><font color="#c00000">b</font>',
    '<b>a</b><font style="color: rgb(192, 0, 0);">b</font>',
  ],
])('pasting %j inserts %j', (pasted, inserted) => {
  document.execCommand = vi.fn();
  const { area } = open({});
  const getData = () => pasted;
  // False means that the default was prevented, so the browser does not insert the unsanitised
  // HTML as well.
  expect(fireEvent.paste(area, { clipboardData: { getData } })).toBe(false);
  expect(document.execCommand).toHaveBeenCalledWith('insertHTML', false, inserted);
});

test('a clicked highlight can be deleted', () => {
  const { calls, area, unmount } = open({
    initialHtml: 'a <span style="background-color: yellow"><b>b</b> c</span> d',
  });
  fireEvent.click(area);
  expect(screen.queryByText('Delete highlight')).toBeNull();
  // The click lands on the bold text inside the highlight, and the span around it must be found.
  // Only that span goes: the bold stays.
  press('b');
  press('Delete highlight');
  unmount();
  expect(calls).toEqual(['auto a <b>b</b> c d']);
});
