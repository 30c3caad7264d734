/*
 * Checks how links in note text are drawn and where they lead. Each test renders a text, reads the
 * labels and hints from the spans, and mostly clicks them to compare what the callbacks received.
 * The callbacks are often one and the same mock, so its calls also show the order.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { toNoteFile } from '@/store/notes/noteNames';
import { renderLinkedString, renderLinkedText } from './linkedText';

/**
 * Both titles contain "Hymns", so in "[[lib: Hymns, James]]" only the author decides for the
 * second book.
 */
const catalogue = [
  { id: 'old-hymns', title: 'Old Hymns', author: 'A. Singer' },
  { id: 'hymns-2', title: 'Hymns of Praise', author: 'B. James' },
];

test('each link says where it leads, and leads there without the click reaching what is around it', () => {
  // The file name has a look-alike in place of the colon and a capital letter, and "[[on 3:16]]"
  // must still find it.
  const note = toNoteFile('/notes', { relativePath: 'On 3∶16.md', modified: 0, size: 0 });
  const [open, around] = [vi.fn(), vi.fn()];
  const text = `[[on 3:16]] [[New #idea]] #faith [[John 3:16; Rom 8:28, 30]]
    [[lib: Hymns, James]] [[Library : Nothing]]`;
  // The second child is an element and not a string, so its brackets must survive.
  const children = [text, <b key="drawn">[[Kept]]</b>];
  const linked = renderLinkedText(children, [note], open, open, open, open, catalogue, 'resolved');
  const { container } = render(
    <button type="button" onClick={around}>
      {linked}
    </button>,
  );

  const spans = [...container.querySelectorAll('span')];
  expect(spans.map((span) => [span.textContent, span.title])).toEqual([
    ['on 3:16', 'Open "on 3:16"'],
    ['New #idea', 'Click to create "New"'],
    ['#faith', 'Filter by #faith'],
    ['📖 John 3:16', 'Open John 3:16 in Bible'],
    ['📖 Romans 8:28', 'Open Romans 8:28 in Bible'],
    ['📖 30', 'Could not parse: 30'],
    ['📚 Hymns of Praise', 'Open "Hymns of Praise" in Library'],
    ['📚 Nothing', 'No library book matches: Nothing'],
  ]);
  screen.getByText('[[Kept]]');

  for (const span of spans) fireEvent.click(span);
  // Eight links give six calls: "30" and "Nothing" lead nowhere. Their clicks must still not reach
  // the button around them.
  expect(open.mock.calls).toEqual([
    ['on 3:16', note],
    ['New', null],
    ['faith'],
    [{ book: 'John', chapter: 3, verse: 16 }],
    [{ book: 'Romans', chapter: 8, verse: 28 }],
    [catalogue[1]],
  ]);
  expect(around).not.toHaveBeenCalled();
});

test('links as other programs write them lead to their notes, and none makes an odd one', () => {
  const files = ['Grace.md', 'Sermon #3.md', 'Old/Outline.md', 'Romans/Outline.md'];
  const notes = files.map((relativePath) =>
    toNoteFile('/notes', { relativePath, modified: 0, size: 0 }),
  );
  const open = vi.fn();
  // `String.raw` keeps the backslash before the bar in "[[Grace#^a1\|there]]", which must not show
  // in the label.
  const text = String.raw`[[Grace|see there]] [[grace.md#Outline]] [[Grace#^a1\|there]] [[Sermon #3#End]]
    [[Romans/Outline]] [[Hope#One|two]] [[#Outline]] [[John 3:16|loved]] ![[map.png|300]] [[talk.pdf]]`;
  const { container } = render(renderLinkedString(text, notes, open, null, open));
  const spans = [...container.querySelectorAll('span[title]')];
  for (const span of spans) fireEvent.click(span);
  expect(spans.map(({ textContent }) => textContent)).toEqual([
    'see there',
    'grace.md#Outline',
    'there',
    'Sermon #3#End',
    'Romans/Outline',
    'two',
    '#Outline',
    '📖 loved',
  ]);
  // A found note is listed by its path, anything else by the target itself. "Hope" has no note, so
  // its heading "One" is cut off.
  expect(open.mock.calls.map(([target, note]) => note?.relativePath ?? target)).toEqual([
    'Grace.md',
    'Grace.md',
    'Grace.md',
    'Sermon #3.md',
    'Romans/Outline.md',
    'Hope',
    '#Outline',
    { book: 'John', chapter: 3, verse: 16 },
  ]);
  // The label "300" is a width, so the picture's name is shown instead. Neither file becomes a
  // link here.
  expect(container.textContent).toMatch(/ map\.png talk\.pdf$/);
});

// Without callbacks for tags, passages and books no link is left, and the very same string comes
// back.
test('what nobody can open stays text', () => {
  const text = '#faith [[John 3:16]] [[lib: Hymns]] [[lib:]] [[ ]]';
  expect(renderLinkedString(text, [], vi.fn())).toBe(text);
});

test('unless asked otherwise, passages and books read as they were typed', () => {
  const open = vi.fn();
  const text = '[[Rom 8:28]] [[lib: old]]';
  const { container } = render(renderLinkedString(text, [], open, open, open, open, catalogue));
  expect(container.textContent).toBe('📖 Rom 8:28 📚 old');
});
