/*
 * Checks what lands on the clipboard when an answer, a part of it or a cited item is copied, by
 * the button or by the page's own copy event. Most tests go through `copied`, which fills the
 * document, hangs `sources` on the answers, selects from one text to another and fires a copy
 * event at the handler. That handler is installed on the document once and stays there, so the
 * tests that call `copied` without installing it depend on an earlier test having done so.
 * Expected marks count in the order of first use, not by the sources' own numbers.
 */
import { BY_MODEL, lookedUp } from '@contract/assistantService';
import { joinPresent } from '@core/citations/pieces';
import { render } from '@testing-library/react';
import { createElement } from 'react';
import { afterEach, expect, test, vi } from 'vitest';
import { citedAs, writerOfPart } from '@/shared/library/citations/citedAs';
import { AnswerView } from '../answer/AnswerView';
import type { QmBotSource } from '../messages';
import { copyAnswerWithSources } from './copyAnswer';
import { type AnswerElement, installCopyWithSources } from './copyWithSources';
import { renumberWithSources } from './renumber';
import { passageCitation } from './sourceCitation';

/**
 * Most tests cite source 2 before source 1, so that a mark left with its old number would show.
 * The author "Unknown" and the double quotes in the section title test what a citation drops or
 * changes.
 */
const sources: QmBotSource[] = [
  { n: 1, title: 'Sermons', author: 'Unknown', year: 1850, sectionTitle: 'On "Grace"' },
  { n: 2, kind: 'verse', ref: 'John 3:16', text: 'For God so loved the world' },
];

// Runs after a failed expectation too, so the fake timers of the button test cannot reach the
// tests behind it.
afterEach(() => vi.useRealTimers());

// In the second row the title already has the year, so no "(1850)" is added, "Unknown" drops out,
// and without a section nothing stands in quotes.
test.each([
  [
    { bookAuthor: 'A. Ames', bookTitle: 'Notes', bookYear: 1850 },
    { chapterTitle: 'I' },
    'A. Ames, Notes (1850), "I".',
  ],
  [{ bookAuthor: 'Unknown', bookTitle: 'Notes, 1850', bookYear: 1850 }, undefined, 'Notes, 1850.'],
])('a passage is cited by what is known of it', (book, section, line) => {
  expect(passageCitation(book, section)).toBe(line);
});

test('an answer is copied as plain text, its marks numbered anew, and the button says so', async () => {
  vi.useFakeTimers();
  const writeText = vi.fn(async (_: string) => {});
  vi.stubGlobal('navigator', { clipboard: { writeText } });
  const button = document.createElement('button');
  button.textContent = 'Copy with sources';
  // [2] comes first and becomes [1], [1] becomes [2], and [9] stays because no source has that
  // number. The words before each [2] stand in the verse's text, which gives its entry the
  // "(KJV)".
  const answer = '*(thin)*\n# Love\n- **God** [2] so [2]\n> loved [1] [9]';
  await copyAnswerWithSources(answer, sources, button);
  // The second click comes while the button still says "Copied ✓"; the label that returns must be
  // the first one all the same.
  await copyAnswerWithSources(answer, sources, button);
  // Done before the expectations, so that a failing one does not leave the stubbed `navigator` to
  // later tests.
  vi.unstubAllGlobals();

  expect(writeText).toHaveBeenLastCalledWith(
    `Love\n• God [1] so [1]\nloved [2] [9]\n\n${BY_MODEL}\n\nSources:\n1. John 3:16 (KJV)\n` +
      '2. Sermons (1850), "On \'Grace\'".',
  );
  expect(button.textContent).toBe('Copied ✓');
  vi.advanceTimersByTime(1500);
  expect(button.textContent).toBe('Copy with sources');
});

/** What is on the clipboard after a copy from the first text to the last; null where the page copies. */
function copied(html: string, from: string, to: string, end?: number): string | null {
  document.body.innerHTML = html;
  // The sources are a property of the element, not an attribute, so they can only be set once the
  // HTML has been parsed.
  for (const answer of document.querySelectorAll<AnswerElement>('[data-qm-answer]'))
    answer.__qmSources = sources;
  // Takes the first match, whose first child has to be a text node: the offsets below count its
  // characters.
  const text = (selector: string) => document.querySelector(selector)?.firstChild as Text;
  const range = document.createRange();
  range.setStart(text(from), 0);
  range.setEnd(text(to), end ?? text(to).length);
  getSelection()?.removeAllRanges();
  getSelection()?.addRange(range);
  const clipboardData = new DataTransfer();
  // It has to bubble, as the handler listens on the document, and be cancelable, as
  // `defaultPrevented` is how the last line knows that the handler wrote the text.
  const event = new ClipboardEvent('copy', { clipboardData, bubbles: true, cancelable: true });
  document.body.dispatchEvent(event);
  return event.defaultPrevented ? clipboardData.getData('text/plain') : null;
}

const answer = (html: string) => `<div data-qm-answer="1">${html}</div>`;
const card = (id: string) => `<p id="${id}" data-qm-cite="Cite ${id}">Text ${id}</p>`;

test('what is selected of an answer keeps its marks, also those that follow on it', () => {
  installCopyWithSources();
  // The second call finds the flag on the window and adds nothing.
  installCopyWithSources();
  const chips = '<b data-qm-n="2">2</b><b data-qm-n="1">1</b>';
  expect(copied(answer(`<p><i>We are saved.</i> ${chips} Then</p>`), 'i', 'i')).toMatch(
    /^We are saved\. \[1\]\[2\]\n\nSources:\n1\. John 3:16\n2\. Sermons/,
  );
  // The selection breaks off before the full stop, and marks behind that stop are not looked for,
  // so "We" comes without them.
  expect(copied(answer(`<p><i>We</i> are. ${chips}</p>`), 'i', 'i')).toBe('We');
});

test('what is selected beyond an answer, or of two, brings the sources of each', () => {
  const one = answer('<p><i>Saved.</i> <b data-qm-n="2">2</b></p>');
  const other = answer('<p><em>Sure.</em> <b data-qm-n="1">1</b></p>');
  const below = '<button id="below">▸ 2 SOURCES</button>';
  const sourcesOf = (text: string | null) => text?.replace(/\s+/g, ' ');
  // The button's words are within the selection, but buttons without child elements are removed
  // from the copy.
  expect(sourcesOf(copied(`<main>${one}${below}</main>`, 'i', '#below'))).toBe(
    'Saved. [1] Sources: 1. John 3:16',
  );
  expect(sourcesOf(copied(`<main>${one}${below}${other}</main>`, 'i', 'em'))).toMatch(
    /^Saved\. \[1\] ?Sure\. \[2\] Sources: 1\. John 3:16 2\. Sermons/,
  );
  // The hidden answer still counts: the last one is third, so its mark [1] is looked up as 2001.
  // Were the hidden one skipped among the sources, they would be numbered from 1001 and the mark
  // would find none.
  const hidden = `<div style="display: none">${answer('<p>In another tab. <b data-qm-n="2">2</b></p>')}</div>`;
  expect(sourcesOf(copied(`<main>${one}${hidden}${other}${below}</main>`, 'i', '#below'))).toMatch(
    /\[2\] Sources: 1\. John 3:16 2\. Sermons/,
  );
});

const JOB = 'Job 5:12 KJV: “He disappointeth the devices of the crafty”';
const TITUS = 'Titus 1:13 KJV: “This witness is true.”';
const RYLE = 'J. C. Ryle, Reality, p. 59: “The judgment day will reveal it. Repent.”';
const below = (...prints: string[]) => prints.map(lookedUp).join('\n');

// The selection runs from the words in *…* to the end of those in **…**. Below a table, a print is
// kept if the selected rows name its place or if no other row does. So "a row" leaves out Titus
// 1:13, which the second row names, while "a row that names none" still brings Job 5:12, which is
// named nowhere. The expected lines lack the wrapping of `lookedUp`, as the copy cuts off the
// first and last character of each print.
test.each([
  ['a sentence', `Job 5:12: *He crowns the crafty with* **thorns.**\n${below(JOB)}\nThen`, [JOB]],
  [
    'a row',
    `| *Job 5:12* | He crowns the **crafty** |\n| Titus 1:13 | A lamp |\n${below(JOB, TITUS)}`,
    [JOB],
  ],
  [
    'a cell',
    `| Job 5:12 | *He crowns the crafty* **here** |\n| Titus 1:13 | A lamp |\n${below(JOB, TITUS)}`,
    [JOB],
  ],
  [
    'a sentence and a row',
    `*Here* they are:\n\n| Job 5:12 | He **crowns** |\n| Titus 1:13 | A lamp |\n${below(JOB, TITUS)}`,
    [JOB],
  ],
  [
    'two rows',
    `| *Job 5:10-12* | He crowns |\n| Titus 1:13 | a **lamp** |\n| Mark 8:14 | No |\n${below(JOB, TITUS)}`,
    [JOB, TITUS],
  ],
  [
    'a row by its note',
    `| *Ryle* | “Repent.” ${lookedUp('found in J. C. Ryle, Reality, p. 59')} | He warns all his **hearers** |\n| Job 5:12 | No |\n${below(JOB, RYLE)}`,
    [RYLE],
  ],
  [
    'a row that names none',
    `| *He crowns* | the crafty with **thorns** |\n| Titus 1:13 | A lamp |\n${below(JOB, TITUS)}`,
    [JOB],
  ],
])('%s without a note brings the verses below it, and says who wrote it', (_, content, prints) => {
  installCopyWithSources();
  const { container } = render(createElement(AnswerView, { content }));
  // Only the markup is carried over; `copied` parses it anew into the body, where it can be
  // selected.
  const text = copied(container.innerHTML, 'i', 'b') ?? '';
  expect(text.split('\n').filter((line) => line.includes(' KJV: ') || line === RYLE)).toEqual(
    prints,
  );
  expect(text).toContain(BY_MODEL);
});

// The place is set before the words and "…" on each side where the print goes on. The second print
// is not added, nor a line on who wrote it, since all that is copied is quoted.
test('a part of the print below a sentence says where it is from', () => {
  const print = '<p data-qm-print="1">Titus 1:13 KJV: “This <i>witness is</i> true.”</p>';
  expect(copied(answer(`<p>Then</p>${print}${print}`), 'i', 'i')).toBe(
    'Titus 1:13 KJV: “… witness is …”',
  );
});

test('a verse is cited by the version that has the copied words', () => {
  // The words are compared piece by piece between the dots: "God so loved" and "the world" both
  // stand in the verse, but "God loved the world so much" does not.
  const cited = (words: string) => renumberWithSources(`So “${words}” [2].`, sources);
  expect(cited('God so loved … the world')).toMatch(/1\. John 3:16 \(KJV\)$/);
  expect(cited('God loved the world so much')).toMatch(/1\. John 3:16$/);
});

const NOWHERE = lookedUp('in no text here');

// In the second row a closing mark has no opening one, so the note is taken to speak of the whole
// line before it.
test.each([
  [NOWHERE, NOWHERE],
  [`in heaven’ ${NOWHERE}`, NOWHERE],
  [lookedUp('Jesus, John 10:9 KJV'), lookedUp('Jesus, John 10:9 KJV')],
])('a sentence is copied with the note that follows on it: %s', (note, shown) => {
  const html = answer(`<p><i>We are strong.</i> ${note} Then</p>`);
  expect(copied(html, 'i', 'i')).toBe(`We are strong. ${shown}`);
  // A note goes before marks: once it is found, the [1] behind it is not taken along and no list
  // of sources follows.
  const half = answer(`<p>He says, <i>The wages</i> are paid ${note}, and more [1].</p>`);
  expect(copied(half, 'i', 'i')).toBe(`The wages ${shown}`);
});

const JESUS = lookedUp('Jesus, Matthew 26:75 KJV');
const NO_VERSE = lookedUp('not a verse of the KJV');

test.each([
  // The words of another sentence, or of another quotation
  [`<i>He wept.</i> Then he said, “Thou shalt deny” ${JESUS}.`, 'He wept.'],
  ['<i>He wept.</i> Then he slept [1].', 'He wept.'],
  [`“Go” ${NOWHERE} <i>and he said,</i> “Thou shalt deny” ${JESUS}.`, 'and he said,'],
  [`Of <i>this</i> John 30:1 ${NO_VERSE} tells.`, 'this'],
  [`“Thou shalt deny”<i> ${JESUS} He wept.</i>`, 'He wept.'],
  // Their own, though only a part of them is taken, or of the note
  [
    `He said, “Before that <i>thou shalt deny me. Then</i> go” ${JESUS}.`,
    `“… thou shalt deny me. Then …” ${JESUS}`,
  ],
  [`<i>He said, “Thou shalt deny</i> me” ${JESUS}.`, `He said, “Thou shalt deny …” ${JESUS}`],
  [`‘<i>I saw</i> the boat ‘Hope’’ ${NOWHERE}`, `‘I saw …’ ${NOWHERE}`],
  [`“Thou shalt <i>deny me.</i>” ${JESUS}`, `“… deny me.” ${JESUS}`],
  [`“Thou shalt <i>deny me” ${JESUS} He wept.</i>`, `“… deny me” ${JESUS} He wept.`],
  [`<i>“Thou shalt deny” ‹Jesus,</i> Matthew 26:75 KJV›`, `“Thou shalt deny” ${JESUS}`],
  [`‘<i>I saw</i> it.</p><p>I did’ ${NOWHERE}`, `‘I saw …’ ${NOWHERE}`],
  [`<i>${JESUS}</i> is the place.`, JESUS],
])('what is selected of "%s" brings the notes of its own words', (html, text) => {
  installCopyWithSources();
  expect(copied(answer(`<p>${html}</p>`), 'i', 'i')).toBe(text);
});

// Places are counted in a text where each paragraph, item and cell begins a line of its own, so
// the kind of block must not shift where the quotation is found.
test.each(['', '# ', '> ', '- ', '1. ', '| Ames | '])(
  'words out of a block that begins with "%s" bring their note',
  (start) => {
    installCopyWithSources();
    const content = `${start}He says, ‘*We are* strong’ ${NOWHERE} [1]. Then`;
    const { container } = render(createElement(AnswerView, { content }));
    expect(copied(container.innerHTML, 'i', 'i')).toBe(`‘We are …’ ${NOWHERE}`);
  },
);

test('words that are dragged out of an answer bring their note, and those of an editor nothing', () => {
  installCopyWithSources();
  function dragged(html: string): string {
    // Called only for the document and the selection that it leaves behind.
    copied(html, 'i', 'i');
    const drag = new Event('dragstart', { bubbles: true });
    const dataTransfer = new DataTransfer();
    const words = document.querySelector('i')?.firstChild;
    // The handler wants a text node as its target, so the event starts at the words and not at
    // their element.
    words?.dispatchEvent(Object.assign(drag, { dataTransfer }));
    return dataTransfer.getData('text/plain');
  }
  const said = `<p>‘<i>We are</i> strong’ ${NOWHERE}</p>`;
  expect(dragged(answer(said))).toBe(`‘We are …’ ${NOWHERE}`);
  // No answer is around or within this selection, so the handler puts nothing into the transfer.
  expect(dragged(`<div contenteditable>${said}</div>`)).toBe('');
});

test('text copied from cited items brings each innermost one that it takes words of', () => {
  const results = `<div data-qm-results>${['a', 'b', 'c', 'd'].map(card).join('')}</div>`;
  // The selection ends at offset 0 of the last card, as after a triple click: it touches that card
  // but takes no words of it, so "Cite d" is missing.
  expect(copied(results, '#a', '#d', 0)).toMatch(
    /\n\nSources:\n1\. Cite a\n2\. Cite b\n3\. Cite c$/,
  );
  expect(copied(`<div data-qm-cite="Book">${card('a')}</div>`, '#a', '#a')).toBe(
    'Text a\n\nSources:\n1. Cite a',
  );
});

test('a saying that is copied alone from an excerpt is not cited as by who quotes it', () => {
  const cited = citedAs('A. Ames', (author) => joinPresent([author, 'Notes']));
  const marks = Object.entries(cited).map(([name, value]) => `${name}="${value}"`);
  const excerpt = (html: string) => `<div ${marks.join(' ')}><b>Ames’s “Notes”</b>${html}</div>`;
  const saying = excerpt('<p>He prayed: “<i>Give me light.</i>”</p>');
  expect(copied(saying, 'i', 'i')).toMatch(/\n1\. Notes$/);
  expect(copied(saying, 'p', 'i')).toMatch(/\n1\. A\. Ames, Notes$/);
  // Index 0 takes "He praye", outside the quotation, and index 14 takes "ve me li", inside it,
  // where the writer is left empty.
  const [before, inside] = [0, 14].map((index) =>
    writerOfPart('He prayed: “Give me light.”', { index, length: 8 }, 'A. Ames'),
  );
  expect([before, inside]).toEqual(['A. Ames', '']);
});

// Each word is a paragraph with a line break behind it; the copy turns every run of white space
// into one space.
test('the words of an interlinear text are copied in one line', () => {
  const word = (id: string) => `<p id="${id}" data-qm-word="${id}">${id}</p>\n`;
  expect(
    copied(`<div data-qm-cite="Greek">${word('ὁ')}${word('λόγος')}</div>`, '#ὁ', '#λόγος'),
  ).toBe('ὁ λόγος\n\nSources:\n1. Greek');
});

// The first has nothing to cite. The second has a cited card, but inside a `data-citation-root`,
// which the handler leaves alone.
test.each(['<p id="a">Plain</p>', `<div data-citation-root="1">${card('a')}</div>`])(
  'the page copies %s itself',
  (html) => expect(copied(html, '#a', '#a')).toBeNull(),
);
