/*
 * Prints HTML and written documents through the app's host and then inspects the files that were
 * really saved. Most tests go through savePdf, which starts the printing inside the page and
 * answers the save dialog by key; the PDF is then read as raw text for its objects or as pages for
 * its words. The photo test instead types and drops into the editor and saves as HTML. All tests
 * write into one temporary home folder, so a later test may find the files of an earlier one
 * there.
 */
import { randomBytes } from 'node:crypto';
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { newWritingBlock, newWritingDoc } from '@/shared/documents/writing/document';
import type { writingDocHtml } from '@/shared/documents/writing/printPage';
import { acceptSaving } from './acceptSaving';
import { eventually, expect, test } from './fixture';
import { injectModule } from './injectModule';
import { pagesOfPdf } from './pagesOfPdf';
import { makeProfile, removeProfile } from './profile';

/**
 * Gives a type to the global that injectModule puts into the page. The import behind it is for
 * types only and loads nothing in the test process.
 */
declare global {
  var printedDoc: typeof writingDocHtml;
}

/**
 * One picture has 384 × 384 × 3 = 442,368 bytes of pixels, about 590,000 characters in base64.
 * Twelve come to some 7 million, well over the 5 million demanded below.
 */
const PICTURES = 12;
const SIDE = 384;

/** The save dialog starts in the user's own folder. */
const home = makeProfile();
test.override({ environment: { HOME: home, USERPROFILE: home } });
test.afterAll(() => removeProfile(home));

test('a document with 5 MB of pictures is saved whole, under a name that is legal everywhere', async ({
  page,
}) => {
  // Each sheet gets its own noise: equal pictures could be stored once and shared in the PDF, and
  // the count of images would be off.
  const sheets = Array.from({ length: PICTURES }, () => `<img src="${noise()}">`);
  // The last sheet is drawn by the document's script, and only where it cannot reach the host.
  const html = `<style>img, p { display: block; break-after: page }</style>${sheets.join('')}
    <script>if (!globalThis.quillmeridianHost) document.write('<p>Amen')</script>`;
  expect(html.length).toBeGreaterThan(5_000_000);

  // The suggested name is "John 3:16.pdf", but Windows allows no colon in a file name, so a dash
  // is expected in its place.
  const filePath = join(home, 'John 3-16.pdf');
  expect(await savePdf(page, html, 'Enter')).toEqual({ ok: true, filePath });
  const pdf = readFileSync(filePath, 'latin1');
  expect(pdf.match(/\/Subtype \/Image/g)).toHaveLength(PICTURES);
  // The word boundary keeps "/Type /Pages", the node that holds the page tree, out of the count.
  // The one page beyond the pictures is the "Amen" that the script writes.
  expect(pdf.match(/\/Type \/Page\b/g)).toHaveLength(PICTURES + 1);
  expect(pdf).toMatch(/%%EOF\s*$/);
});

test('a document has the paper that it names, and else Letter', async ({ page }) => {
  // The sizes are in points, 72 to the inch: 210 mm / 25.4 × 72 = 595.3, rounded to 595, and 8.5
  // in × 72 = 612. The empty rule must give Letter, 612 by 792.
  for (const [css, width, height] of [
    ['@page { size: 210mm 297mm }', 595, 842],
    ['@page { size: 8.5in 14in }', 612, 1008],
    ['', 612, 792],
  ] as const) {
    const { filePath } = (await savePdf(page, `<style>${css}</style><p>Grace`, 'Enter')) ?? {};
    const pdf = readFileSync(String(filePath), 'latin1');
    const sides = /\/MediaBox \[0 0 ([\d.]+) ([\d.]+)\]/.exec(pdf)?.slice(1).map(Number);
    expect(sides?.map(Math.round)).toEqual([width, height]);
  }
});

test('a heading stands on the page of what follows it', async ({ page }) => {
  // The page must have the function before the evaluate below calls it by its global name.
  await injectModule(
    page,
    'src/shared/documents/writing/printPage.ts',
    'writingDocHtml',
    'printedDoc',
  );
  // The paragraphs repeat their sentence 10, 20 or 30 times in turn, so the headings fall at
  // varying heights and some come near the foot of a page.
  const blocks = Array.from({ length: 60 }, (_, at) => [
    newWritingBlock('heading', `Point ${at}`),
    newWritingBlock('paragraph', `So it is. ${'He is good. '.repeat(10 + (at % 3) * 10)}`),
  ]).flat();
  const html = await page.evaluate((doc) => printedDoc(doc), { ...newWritingDoc(), blocks });
  const { filePath } = (await savePdf(page, html, 'Enter')) ?? {};
  const pages = await pagesOfPdf(String(filePath));
  expect(pages.length).toBeGreaterThan(5);
  // Pages are joined by a line break, so a heading left at the foot of a page is followed by that
  // break and not by spaces and "So". The word boundary stops the pattern from matching "Point 1"
  // within "Point 12 So". With the g flag, match gives null when nothing is found.
  expect(pages.join('\n').match(/Point \d+\b(?! +So)/g)).toBeNull();
});

test('cancelling writes nothing and is no failure', async ({ page }) => {
  // Looks for ".pdf" anywhere in the name, so a leftover such as "x.pdf.tmp" would count too. The
  // list is compared with the one from before because earlier tests save into the same folder.
  const saved = () => readdirSync(home).filter((name) => name.includes('.pdf'));
  const before = saved();
  expect(await savePdf(page, '<p>Grace', 'Escape')).toEqual({ ok: false, canceled: true });
  expect(saved()).toEqual(before);
});

test('photos leave in a document as other programs show them, and its first line is its name', async ({
  page,
}) => {
  await page.locator('[data-qm-nav="START_WRITING"]').click();
  await page.locator('[data-block-id]').first().click();
  await page.keyboard.type('The Prodigal Son');
  await page.keyboard.press('Enter');
  // Brings the same WebP photo in by two ways: as markup already in the text, and as a dropped
  // file.
  await page.evaluate(async () => {
    const canvas = new OffscreenCanvas(1800, 1200);
    canvas.getContext('2d')?.fillRect(0, 0, 1800, 1200);
    const photo = await canvas.convertToBlob({ type: 'image/webp' });
    const reader = new FileReader();
    reader.readAsDataURL(photo);
    // The load event comes in a later task, so a listener added after the read was started is
    // still in time.
    await new Promise((loaded) => reader.addEventListener('load', loaded));
    const dropped = new DataTransfer();
    dropped.items.add(new File([photo], 'home.webp', { type: photo.type }));
    const area = document.activeElement;
    // As documents have it from before.
    area?.insertAdjacentHTML('beforeend', `<img src="${reader.result}">`);
    // Markup inserted by a script fires no input event, so the editor has to be told of the
    // change.
    area?.dispatchEvent(new InputEvent('input', { bubbles: true }));
    const options = { bubbles: true, cancelable: true, dataTransfer: dropped };
    area?.dispatchEvent(new DragEvent('drop', options));
  });
  const pictures = page.locator('[data-block-id] img');
  await eventually(() => pictures.count()).toBe(2);
  expect(await pictures.last().getAttribute('src')).toMatch(/^data:image\/jpeg/);

  await page.getByText('Save as', { exact: true }).click();
  const file = await acceptSaving(page, join(home, 'The Prodigal Son.html'), () =>
    page.getByRole('menuitem', { name: /^HTML/ }).click(),
  );
  const html = readFileSync(file, 'utf8');
  // Both pictures must leave as JPEG, also the one that entered the text as WebP.
  expect(html.match(/src="data:image\/\w+/g)).toEqual(Array(2).fill('src="data:image/jpeg'));
  expect(html.match(/width="600"/g)).toHaveLength(2);
});

/**
 * Starts the printing, waits until the dialog has asked for its folder list, then presses the key
 * each second until the host answers. Enter accepts the suggested name and Escape cancels. Without
 * a host in the page the result is undefined, which is why callers fall back to an empty object.
 */
async function savePdf(page: Page, html: string, key: string) {
  // Waiting starts before the printing does, so the response can't slip past. The zero turns the
  // time limit off, as a large document may take long to get there.
  const dialogIsReady = page.waitForResponse('**/host/folder-list', { timeout: 0 });
  // Not awaited here: it settles only after the dialog has been answered, which happens further
  // down.
  const result = page.evaluate(
    (html) =>
      quillmeridianHost?.invoke('print-chapter-pdf', { html, suggestedName: 'John 3:16.pdf' }),
    html,
  );
  await dialogIsReady;
  // The dialog is closed to the page, and so to the test: it is answered until it gives way.
  const pressing = setInterval(() => page.keyboard.press(key).catch(() => {}), 1000);
  // Stops the timer on failure as well; otherwise it would go on pressing keys.
  return result.finally(() => clearInterval(pressing));
}

/** A bitmap that no compression makes smaller. */
function noise(): string {
  // The 26 bytes are a 14-byte file header and a 12-byte bitmap header. Fields that aren't written
  // stay zero.
  const header = Buffer.alloc(26);
  // Rows of a bitmap are padded to a multiple of 4 bytes. A row here has 384 × 3 = 1152, which
  // needs no padding; another SIDE might.
  const pixels = randomBytes(SIDE * SIDE * 3);
  header.write('BM');
  header.writeUInt32LE(header.length + pixels.length, 2);
  header.writeUInt32LE(header.length, 10);
  header.writeUInt32LE(12, 14);
  // Width, height, planes and bits per pixel go to offsets 18, 20, 22 and 24, which ends exactly
  // where the pixels begin.
  for (const [i, value] of [SIDE, SIDE, 1, 24].entries()) header.writeUInt16LE(value, 18 + 2 * i);
  return `data:image/bmp;base64,${Buffer.concat([header, pixels]).toString('base64')}`;
}
