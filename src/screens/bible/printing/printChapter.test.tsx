/*
 * Drives the real Bible screen through its menus and checks the HTML that reaches printHtml. The
 * helper `print` opens Acts 2:38, turns on two layers, lets the test change the screen, and clicks
 * a print row. It hands back the parsed sheet, so the tests read texts by selector. The printer
 * and the document renderer are mocked, as is the loader of debates.
 */
import { asPrinted } from '@core/printed';
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import { renderToStaticMarkup } from 'react-dom/server';
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { type PrintResult, printHtml } from '@/kit/printing/printHtml';
import { BiblePreferencesProvider } from '@/scripture/preferences';
import { addHighlights } from '@/store/highlights';
import { kvStore } from '@/store/kvStore';
import { addMarginNote } from '@/store/notes/marginNotes';
import BibleReaderScreen from '../BibleReaderScreen';

vi.mock('@/kit/printing/printHtml', () => ({ printHtml: vi.fn(), canPrint: () => true }));
// Static rendering runs no effects, so ink and word marks, which wait for a measurement, don't
// show up in these sheets.
vi.mock('@/kit/printing/renderDocument', () => ({
  renderDocument: async ({ content }: { content: React.ReactNode }) =>
    renderToStaticMarkup(content),
}));

vi.mock('@/shared/debates/ofVerse/debateVerseIndex', async (original) => ({
  ...(await original<object>()),
  // Two debates on one verse that differ in their title alone, so the title tells which was
  // printed. The angle brackets show that quoted words come out as text and not as a tag.
  loadDebateVerseBook: async () => ({
    'Acts 2:38': ['First', 'Second'].map((debateTitle) => ({
      debateId: debateTitle,
      debateTitle,
      sides: [
        {
          name: 'Gray',
          position: 'Baptism is for remission',
          printed: asPrinted('For <remission>'),
        },
      ],
    })),
  }),
}));

const alerts = vi.fn();

beforeEach(() => {
  kvStore.clearAll();
  alerts.mockClear();
  vi.mocked(printHtml).mockClear();
  vi.stubGlobal('alert', alerts);
  // jsdom has no `animate`.
  Element.prototype.animate = vi.fn();
});
afterEach(() => {
  cleanup();
  vi.unstubAllGlobals();
});

const choose = async (text: string) => fireEvent.click(await screen.findByText(text));

/** Prints Acts 2, with verse 38 selected, by the row of the menu. Gives the sheet. */
async function print(
  row: string,
  result: Partial<PrintResult> = { ok: true },
  before = async () => {},
) {
  // Failure is the default, so a case need only name its `error` or `canceled`; the successful
  // cases pass `ok: true`.
  vi.mocked(printHtml).mockResolvedValue({ ok: false, method: 'ipc', ...result });
  const workspace = { onBack() {}, onCloseTab() {} };
  render(
    <BibleReaderScreen
      {...workspace}
      navigationData={{ book: 'Acts', chapter: 2, verse: 38 }}
      panelTabId="1"
      currentModule="BIBLE TEXTS"
      inSplitScreen={false}
    />,
    { wrapper: BiblePreferencesProvider },
  );
  // The findings and debates are printed only while their layers are on.
  fireEvent.click(screen.getByTestId('bible-study-tools'));
  await choose('CENI');
  await choose('Debates');
  fireEvent.click(await screen.findByText('First'));
  // Opened after the first, this one takes its place: one debate is open at a verse.
  fireEvent.click(screen.getByText('Second'));
  // Runs with the layers already on and before the print menu opens.
  await before();
  fireEvent.click(screen.getByTestId('bible-more'));
  await choose('Print or save as PDF…');
  await choose(row);
  // The click returns before the import and the rendering are done.
  await vi.waitFor(() => expect(printHtml).toHaveBeenCalled());
  const [[html = '', options] = []] = vi.mocked(printHtml).mock.calls;
  const sheet = new DOMParser().parseFromString(html, 'text/html');
  const texts = (selector: string) =>
    [...sheet.querySelectorAll(selector)].map((it) => it.textContent);
  return { sheet, texts, options };
}

test('a chapter is printed with its highlights, notes and findings', async () => {
  // Words count from 0: "Then Peter said unto them, Repent, and" puts "Repent," at 5 and "and" at
  // 6. The space between them is coloured too, hence three pieces below.
  addHighlights('bible:Acts:2', [{ verseNum: 38, startWord: 5, endWord: 6 }], 'green');
  addMarginNote('Acts', 2, 38, 'See [[John 3]]');
  const { texts, options } = await print('Save as PDF…');
  expect(options).toMatchObject({ mode: 'pdf', suggestedName: 'Acts 2.pdf' });
  expect(texts('.vn')).toHaveLength(47);
  expect(texts('.vtext [style]')).toEqual(['Repent,', ' ', 'and']);
  expect(texts('.mnt')).toEqual(['See John 3']);
  // The margin cell stands just before the verse's own cell, which is the one with the id.
  expect(texts('.vmargin:has(+ #vcell-38) .cenim')).toEqual([
    '“Repent,” Imperative verb',
    '“baptized” Imperative verb',
    '“ye shall” Direct imperative',
  ]);
  expect(texts('.vmargin:has(+ #vcell-38) .debb')).toEqual([
    'v38SecondGray (Baptism is for remission) “For <remission>”',
  ]);
});

test('the passages that stand in place of the chapter are printed, and not the chapter', async () => {
  // Submitting the search opens the panel of passages, which printChapter prefers to the chapter.
  const { texts, options } = await print('Print…', { ok: true }, async () => {
    const field = screen.getByTestId('bible-search');
    fireEvent.change(field, { target: { value: 'Luke 15:11-12; John 11:35' } });
    fireEvent.submit(field);
  });
  expect(options).toMatchObject({ suggestedName: 'Luke 15:11-12; John 11:35.pdf' });
  expect(texts('h2')).toEqual(['Luke 15:11-12', 'John 11:35']);
  expect(texts('.vmain').at(-1)).toBe('35 Jesus wept.');
  expect(texts('.vn')).toEqual(['11', '12', '35']);
});

test('side by side, a version that stands there is printed', async () => {
  const { texts } = await print('Print…', { ok: true }, async () => {
    fireEvent.click(screen.getByTestId('bible-study-tools'));
    await choose('Side-by-Side');
    const left = screen.getByLabelText('Left version');
    fireEvent.change(left, { target: { value: 'ASV' } });
  });
  expect(texts('.sub')).toEqual(['ASV · Quillmeridian']);
  // Verse 38 is at index 37.
  expect(texts('.vtext')[37]).toMatch(/^And Peter said unto them, Repent ye/);
});

// Room is 442 pixels here, as the margin takes 210 and the gap 20 of 672. A text of 400 fits and
// keeps its width; one of 800 is cut down to the room.
test.each([
  [400, '400px'],
  [800, '442px'],
])('a text %i px wide on the screen is %s wide on paper', async (width, printed) => {
  // jsdom lays nothing out and would give 0, so the width is faked on the prototype, which
  // outlasts the test and has to be restored.
  const box = vi.spyOn(HTMLParagraphElement.prototype, 'clientWidth', 'get');
  box.mockReturnValue(width);
  onTestFinished(() => box.mockRestore());
  const { sheet } = await print('Print…');
  const column = sheet.getElementById('ann-print-root');
  expect(column?.style.getPropertyValue('--text')).toBe(printed);
});

test('a verse can be printed alone', async () => {
  const { texts, options } = await print('Print verse 38 only…');
  expect(options).toMatchObject({ mode: 'print', suggestedName: 'Acts 2:38.pdf' });
  expect([texts('h1'), texts('.vn')]).toEqual([['Acts 2:38'], ['38']]);
});

// The first two fail and must alert with the text for their mode; a cancelled dialog must stay
// silent.
test.each([
  ['Print…', { error: 'no printer' }, /^Printing did not start\. \(no printer\)\n\nCheck/],
  ['Save as PDF…', { error: 'disk full' }, /^The PDF was not saved\. \(disk full\)\n\nCheck/],
  ['Save as PDF…', { canceled: true } as const, undefined],
])('%s answered with %j', async (row, result, message) => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  await print(row, result);
  // With no alert to wait for, one turn of the timer queue gives a wrong one the time to appear.
  if (message) await vi.waitFor(() => expect(alerts).toHaveBeenCalledOnce());
  else await new Promise((resolve) => setTimeout(resolve));
  expect(alerts.mock.calls).toEqual(message ? [[expect.stringMatching(message)]] : []);
});
