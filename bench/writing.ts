/*
 * Measures writing in a long generated document: opening it, typing, saving and dragging a box of
 * its chart. The document is stored in a new profile before the app starts, and one page then goes
 * through the steps in order. At the end that page is stripped to a bare editable copy of the
 * text, whose typing time is the base of a ratio, so whatever needs the app comes before it.
 * Typing among pasted pages is timed in a second profile.
 */
import { randomBytes } from 'node:crypto';
import type { Page } from 'playwright-core';
import { storeFile, writeFiles } from '../e2e/largeProfile';
import { longestFrameOfStroke } from './bibleInPage';
import { type Figure, figure, median } from './figures';
import { longestOf, tasksDuring } from './tasks';
import { timeToShow, typingTime } from './typing';
import { machineIsQuiet } from './waits';
import { newFolder, openWorkbench } from './workbench';

/**
 * Blocks 0, 60, 120, 180 and 240 get a picture, five in all. The name of the first figure spells
 * out both counts and has to change with them.
 */
const BLOCKS = 300;
const PICTURE_EVERY = 60;
const ROUNDS = 5;
const KINDS = ['paragraph', 'claim', 'evidence', 'quote', 'paragraph', 'illustration'];
const SENTENCE = 'Then they that gladly received his word were baptized (Acts 2:41). ';

/** Five pictures as they are after they were scaled down. */
const PICTURE = { width: 320, height: 240 };

/**
 * Random pixels make each picture different and hardly compressible: 320 × 240 × 3 bytes and the
 * header are 230,454 bytes. Rows of a bitmap fill whole groups of four bytes; 960 does so without
 * padding, and a width that does not would need some.
 */
function bitmap({ width, height }: typeof PICTURE): string {
  const header = Buffer.alloc(54);
  const pixels = randomBytes(width * height * 3);
  // The buffer starts as zeros, so the fields not written here stay 0, which for the compression
  // means none.
  header.write('BM');
  header.writeUInt32LE(header.length + pixels.length, 2);
  header.writeUInt32LE(header.length, 10);
  header.writeUInt32LE(40, 14);
  header.writeInt32LE(width, 18);
  header.writeInt32LE(height, 22);
  header.writeUInt16LE(1, 26);
  header.writeUInt16LE(24, 28);
  return `data:image/bmp;base64,${Buffer.concat([header, pixels]).toString('base64')}`;
}

function longDocument() {
  const blocks = Array.from({ length: BLOCKS }, (_, n) => {
    const picture = n % PICTURE_EVERY ? '' : `<img src="${bitmap(PICTURE)}">`;
    return {
      id: `b${n}`,
      kind: KINDS[n % KINDS.length],
      html: `<b>Point ${n}.</b> ${SENTENCE.repeat(4)}${picture}`,
      align: 'left',
      layers: [],
      edges: [],
      trail: { created: '2026-01-01T00:00:00.000Z', sources: [], note: '' },
      supports: null,
    };
  });
  return { title: 'A long one', font: 'Georgia, serif', size: 16, blocks };
}

/** Runs in the page: an editable page with the same text, and nothing else. */
function showBareText(): void {
  // The blocks are read before the body is replaced, since that removes them. Their pictures come
  // along in the markup.
  const areas = [...document.querySelectorAll('[data-block-id]')];
  const bare = document.createElement('div');
  bare.contentEditable = 'true';
  bare.style.cssText = 'width: 700px; font: 16px/1.65 Georgia, serif';
  bare.innerHTML = areas.map((area) => `<p>${area.innerHTML}</p>`).join('');
  document.body.replaceChildren(bare);
  document.body.style.overflow = 'auto';
  // The second paragraph is the counterpart of block b1, in which the letters were typed before.
  getSelection()?.collapse(bare.querySelectorAll('p')[1] as Element, 1);
  bare.focus();
}

/**
 * Types at the caret, so a block must have the focus. The wait keeps the measured span open for
 * work that is put off until the typing pauses.
 */
const SAVE = `(async () => {
  performance.mark('shown');
  document.execCommand('insertText', false, 'a');
  await new Promise((resolve) => setTimeout(resolve, 1200));
})()`;

export async function benchWriting(): Promise<Figure[]> {
  const profile = newFolder();
  const time = '2026-01-01T00:00:00.000Z';
  const entry = { id: 'wd1', title: 'A long one', createdAt: time, updatedAt: time };
  writeFiles(profile, [
    storeFile('qm_writing_doc:wd1', { ...entry, doc: longDocument() }),
    storeFile('qm_writing_doc_ids', ['wd1']),
  ]);
  const page = await openWorkbench(profile);
  const start = '[data-qm-nav="START_WRITING"]';
  // Only brings up the writing screen; its time is not used.
  await page.evaluate(timeToShow, [start, '[data-testid="doc-title"]']);
  await page.getByTestId('sw-doc-list').click();
  await machineIsQuiet();
  // The document counts as open when its last block, b299, is there, not when the first ones are.
  const opening = await page.evaluate(timeToShow, [
    '[data-testid="sw-doc-open"]',
    `[data-block-id="b${BLOCKS - 1}"]`,
  ]);

  await page.evaluate(() => settled());
  // Puts the caret where both the typing and the autosave need it, in a block without a picture.
  await page.locator('[data-block-id="b1"]').click();
  await machineIsQuiet();
  const typing = await typingTime(page);
  const saving = longestOf(await tasksDuring(page, SAVE));
  const dragging = await draggingFrame(page);
  await page.evaluate(showBareText);
  await machineIsQuiet();
  const bareTyping = await typingTime(page);

  const pastedTyping = await typingInPasted(250);

  return [
    figure('opening a document of 300 blocks and five pictures', opening, 'ms', 300),
    figure('a letter typed in it', typing, 'ms', 16),
    figure('the same against a bare editable page', typing / bareTyping, '×'),
    figure('a letter typed in a document of 250 pasted pages', pastedTyping, 'ms', 16),
    figure('longest block of an autosave', saving, 'ms'),
    figure('dragging a box of the chart', dragging, 'ms, the longest frame'),
  ];
}

/** As a word processor copies it: eight paragraphs on a page, each in styles of its own. */
function manuscript(pages: number): string {
  const start = `<p class=MsoNormal style='margin:0cm'><span lang=EN-US style='font-size:12.0pt'>`;
  // Every 24th entry is a heading: 250 pages give 2,000 entries, of which 84 are headings.
  const paragraphs = Array.from({ length: 8 * pages }, (_, n) =>
    n % 24 ? `${start}${n}. ${SENTENCE.repeat(5)}<o:p></o:p></span></p>` : `<h2>Point ${n}</h2>`,
  );
  return paragraphs.join('\n');
}

/** Runs in the page, where the caret stands in an empty document. */
function paste(html: string): void {
  const clipboardData = new DataTransfer();
  clipboardData.setData('text/html', html);
  // A browser inserts nothing by itself for a paste event made by a script, so the text arrives
  // only if the page handles the event.
  const event = new ClipboardEvent('paste', { clipboardData, bubbles: true, cancelable: true });
  document.activeElement?.dispatchEvent(event);
}

async function typingInPasted(pages: number): Promise<number> {
  const page = await openWorkbench(newFolder());
  await page.locator('[data-qm-nav="START_WRITING"]').click();
  const blocks = page.locator('[data-block-id]');
  await blocks.first().click();
  await page.evaluate(paste, manuscript(pages));
  await page.evaluate(() => settled());
  // For 250 pages this is index 1001, near the middle if each pasted paragraph becomes a block.
  await blocks.nth(4 * pages + 1).click();
  await machineIsQuiet();
  return typingTime(page);
}

async function draggingFrame(page: Page): Promise<number> {
  await page.getByRole('button', { name: 'View', exact: true }).click();
  await page.getByRole('menuitem', { name: 'Chart sermon' }).click();
  await page.getByRole('button', { name: 'Formats', exact: true }).click();
  await page.getByRole('menuitem', { name: 'Plan of Salvation' }).click();
  await page.evaluate(() => settled());
  const box = page.locator('[data-sheet-item]').first();
  const longest: number[] = [];
  for (let round = 0; round < ROUNDS; round += 1) {
    // Read anew in each round, because the drag before has moved the box.
    const { x = 0, y = 0 } = (await box.boundingBox()) ?? {};
    await machineIsQuiet();
    // Not awaited yet: the page has to watch the frames while the mouse moves, and the result is
    // collected after the release.
    const frames = page.evaluate(longestFrameOfStroke);
    // Its text takes a press in the middle.
    await page.mouse.move(x + 2, y + 2);
    await page.mouse.down();
    await page.mouse.move(x + 60, y + 40, { steps: 30 });
    await page.mouse.up();
    longest.push(await frames);
  }
  return median(longest);
}
