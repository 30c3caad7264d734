/*
 * Renders answers and the list of sources, then compares the markup, the words that stand out and
 * the screens that clicks ask for. `book` is the one source that these tests share, and `openedBy`
 * collects the events that an action sends. The cases for `openSource` and `snippetOf` call them
 * directly, without drawing anything.
 */
import { lookedUp } from '@contract/assistantService';
import { on } from '@contract/events';
import { plainMarkdown } from '@core/text/plainMarkdown';
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { QmBotSource } from '../messages';
import { AnswerView } from './AnswerView';
import { openSource, snippetOf } from './openSource';
import { SourcesList } from './SourcesList';

/**
 * Gives the targets that were sent while `act` ran. They are read right after it, so `act` must
 * open its screen synchronously. The listener stays until the test ends, but each call has its own
 * mock, so a second call in a test starts from an empty list.
 */
function openedBy(act: () => void): unknown[] {
  const opened = vi.fn();
  onTestFinished(on('qm-open-in-quadrant', opened));
  act();
  return opened.mock.calls.map(([target]) => target);
}

/**
 * The odd values matter: the space before "Unknown" must not hide it from the list's check, index
 * 4 must read as section 5, and the "…" must vanish from the snippet.
 */
const book: QmBotSource = {
  n: 3,
  bookId: '12',
  sectionIdx: 4,
  title: 'Essays',
  author: ' Unknown',
  text: 'He spoke of the law first. We are saved by grace through faith … and not of works. Then he sat down again.',
};

test('an answer is drawn from its Markdown, and keeps the lines of a hymn', () => {
  const { container } = render(
    <AnswerView
      content={
        '## On *grace*\nIt is a gift,*free*to all\nand**full**.\n- one\n* two\n\n---\n> quoted\nand on\n\n[a page](https://a.example/x) or https://b.example/y. <img src=x>'
      }
    />,
  );
  // "gift,*free*to" gains a space on both sides, "-" and "*" items share one list, and "---" only
  // ends it. The quotation's class is read from the page, so that the test doesn't depend on how
  // the style's name is built.
  expect(container.firstElementChild?.innerHTML).toBe(
    '<h3>On <i>grace</i></h3><p>It is a gift, <i>free</i> to all<br>and <b>full</b>.</p><ul><li>one</li><li>two</li></ul>' +
      `<p class="${container.querySelectorAll('p')[1]?.className}">quoted<br>and on</p>` +
      '<p><a href="https://a.example/x" target="_blank" rel="noopener noreferrer">a page</a> or ' +
      '<a href="https://b.example/y" target="_blank" rel="noopener noreferrer">https://b.example/y</a>. &lt;img src=x&gt;</p>',
  );
});

test('a numbered list keeps its numbers, and its choices stand within it', () => {
  const quiz = '3. Who wrote ***Ruth***?\n   a) Nobody knows\n   b) Ruth\n\n4) Who was Boaz?';
  const { container } = render(<AnswerView content={quiz} />);
  const items = [...container.querySelectorAll('li')];
  expect(items.map(({ style, textContent }) => style.listStyleType + textContent)).toEqual([
    '"3. "Who wrote Ruth?',
    '"a) "Nobody knows',
    '"b) "Ruth',
    '"4) "Who was Boaz?',
  ]);
  // Only the indented choices carry a class; "3." and "4)" stand at the left edge.
  expect(items.map(({ className }) => className !== '')).toEqual([false, true, true, false]);
});

test('a table is drawn as one, and its rows are read without bars', () => {
  const table = '| Verse | Text |\n|:---|---|\n| **John 11:35** | Jesus wept. |';
  const { container } = render(<AnswerView content={table} />);
  // Two rows and not three: the line of dashes leaves none.
  expect([...container.querySelectorAll('tr')].map((row) => row.cells.length)).toEqual([2, 2]);
  expect(plainMarkdown(table)).toBe('Verse – Text\nJohn 11:35 – Jesus wept.');
  expect(plainMarkdown('It is **needful**for *all*, as*Wesley* says.')).toBe(
    'It is needful for all, as Wesley says.',
  );
});

test('printed words and what the check found stand out from what the model wrote', () => {
  const content = `He says: ‘Mercy is free’ ${lookedUp('not so in John 1:17')}, “*Grace* [3]” ${lookedUp('John, John 1:17 KJV, after ‘not’')}, ‘a boat’ ${lookedUp('in no text here')}.
${lookedUp('John 1:17 KJV: “For the law …”')}`;
  const { container } = render(<AnswerView content={content} sources={[book]} />);
  // Finds elements by a part of their class, so the built name of a style must contain its key.
  const textsOf = (kind: string) =>
    [...container.querySelectorAll(`[class*="${kind}"]`)].map((it) => it.textContent).join('');
  expect(textsOf('doubt')).toBe('‹not so in John 1:17›');
  expect(textsOf('telling')).toBe('Johnafter ‘not’in no text here');
  // What is left of two notes once their telling words are cut out: `drawChecked` lists the
  // telling marks before the note that holds them, and the first mark that covers a piece wins.
  expect(textsOf('place')).toBe('‹, John 1:17 KJV, ›‹›');
  // A note on a line of its own is a block of its own and loses its outer ‹ ›.
  expect(container.querySelector('p:last-child')?.textContent).toBe(
    'John 1:17 KJV: “For the law …”',
  );
});

test('a mark opens its source at the quoted words, and one without a source opens nothing', () => {
  render(<AnswerView content="He says “grace through faith” [3], and [5]." sources={[book]} />);
  // The snippet is the second of the three sentences. `_alwaysNew` and `_ts` are not in the data
  // that `openSource` builds, and the time differs with each run, so only its type is checked.
  expect(openedBy(() => fireEvent.click(screen.getByText('3')))).toEqual([
    {
      module: 'LIBRARY',
      data: {
        openBookId: '12',
        sectionIdx: 4,
        snippet: 'We are saved by grace through faith and not of works.',
        _alwaysNew: true,
        _ts: expect.any(Number),
      },
    },
  ]);
  expect(openedBy(() => fireEvent.click(screen.getByText('5')))).toEqual([]);
});

// The pattern in `openSource` must end in chapter, colon and verse, so a bare chapter and a range
// both fail. The book's part is greedy and keeps the "1" of "1 Corinthians".
test.each([
  ['Acts 2', []],
  ['Acts 2:3-4', []],
  ['1 Corinthians 13:4', [{ book: '1 Corinthians', chapter: 13, verse: 4 }]],
])('the verse %s opens the Bible only where it names one verse', (ref, places) => {
  const opened = openedBy(() => openSource({ n: 1, kind: 'verse', ref }));
  expect(opened).toEqual(places.map((data) => ({ module: 'BIBLE TEXTS', data })));
});

test('a passage without a sentence of four words is looked for whole', () => {
  // Three words are too few for the filter, which leaves no sentence, so the whole text is the
  // fallback.
  expect(snippetOf('God is love.')).toBe('God is love.');
});

test('the sources unfold, without an unknown author', () => {
  render(<SourcesList sources={[book]} />);
  fireEvent.click(screen.getByText('▸ 1 SOURCES'));
  expect(screen.getByText('▾ 1 SOURCES')).toBeTruthy();
  // Matches the whole text of the element, so an author left before the section would fail it.
  expect(screen.getByText('Section 5')).toBeTruthy();
});
