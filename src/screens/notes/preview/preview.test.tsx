// @vitest-environment jsdom
import { fireEvent, render } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { MarkdownBlock } from '@/shared/editor/MarkdownBlock';
import { createNotebook, NotebookContext } from '../model/notebook';
import type { LinkActions } from '../model/useLinkActions';
import { splitBlocks } from './blocks';
import Preview from './Preview';

/**
 * Takes the inside of the outermost element, so that the pieces can be joined and compared with
 * the whole.
 */
function draw(text: string): string {
  return render(<MarkdownBlock text={text} />).container.firstElementChild?.innerHTML ?? '';
}

// The counts show where no cut is allowed: within a list, in a fence whose inner marks are shorter
// than its opening, and between an opening tag or comment and its end. In the last case everything
// from the first footnote on stays together, leaving "a" and the rest.
test.each([
  ['# A\n\nb\n\nc', 3],
  ['1. a\n\n2. b\n\n   more\n\nafter', 2],
  ['````\na\n\n```\n\nb\n````\n\nc', 2],
  ['<details>\n\na\n\n</details>\n\nb <!-- c\n\nd --> e\n\nf', 3],
  ['a [x]\n\nb\n\n[x]: https://example.org', 3],
  ['a\n\nb[^1]\n\nc[^2]\n\n[^2]: two\n\n[^1]: one', 2],
])('%j reads the same in its pieces', (text, count) => {
  const blocks = splitBlocks(text);
  expect(blocks).toHaveLength(count);
  // Line breaks are ignored, since those between blocks are missing from the joined pieces.
  expect(blocks.map(draw).join('').replaceAll('\n', '')).toBe(draw(text).replaceAll('\n', ''));
});

test('a note can run nothing and cover nothing', () => {
  const html = draw(
    '<img src=x onerror="alert(1)"><script>alert(1)</script> [a](javascript:alert(1))\n\n' +
      '<span style="position: fixed; color: red; background: url(https://example.org)">b</span>',
  );
  expect(html).not.toMatch(/alert|fixed|url/);
  // The colour stays, so the style is filtered by property and not dropped as a whole.
  expect(html).toContain('<span style="color: red;">b</span>');
});

test('a link to the file of a note opens it, and a picture that is not here is named', async () => {
  const notebook = createNotebook();
  // The link climbs out of "Romans", so the expected path starts at the notes folder, with "%20"
  // decoded. The "|300" must not become part of the picture's name.
  notebook.editor.edit({ text: '[there](<../Old/On%20Grace.md#a>) ![[map 1.png|300]]' });
  // Holds just the action this click needs.
  const links = { openPath: vi.fn() };
  const { findByText, findByRole } = render(
    <NotebookContext value={notebook}>
      <Preview path="idb://Romans/Law.md" links={links as unknown as LinkActions} />
    </NotebookContext>,
  );
  fireEvent.click(await findByText('there'));
  expect(links.openPath).toHaveBeenCalledWith('/Old/On Grace.md', 'a');
  await findByRole('img', { name: 'map 1.png, not on this device' });
});

test('a long note is drawn in parts, to its end', async () => {
  const notebook = createNotebook();
  // More than the 30 blocks drawn first, so the last point appears after two doublings.
  const points = Array.from({ length: 100 }, (_, n) => `Point ${n}.`);
  notebook.editor.edit({ text: points.join('\n\n') });
  const { findByText } = render(
    <NotebookContext value={notebook}>
      <Preview path="" links={{} as LinkActions} />
    </NotebookContext>,
  );
  // Waits for the element, because the later blocks arrive in transitions after the first render.
  await findByText('Point 99.');
});
