import { randomBytes } from 'node:crypto';
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { expect, test } from './fixture';
import { makeProfile, removeProfile } from './profile';

const PICTURES = 12;
const SIDE = 384;

/** The save dialog starts in the user's own folder. */
const home = makeProfile();
test.override({ environment: { HOME: home, USERPROFILE: home } });
test.afterAll(() => removeProfile(home));

test('a document with 5 MB of pictures is saved whole, under a name that is legal everywhere', async ({
  page,
}) => {
  const sheets = Array.from({ length: PICTURES }, () => `<img src="${noise()}">`);
  // The last sheet is drawn by the document's script, and only where it cannot reach the host.
  const html = `<style>img, p { display: block; break-after: page }</style>${sheets.join('')}
    <script>if (!globalThis.quillmeridianHost) document.write('<p>Amen')</script>`;
  expect(html.length).toBeGreaterThan(5_000_000);

  const filePath = join(home, 'John 3-16.pdf');
  expect(await savePdf(page, html, 'Enter')).toEqual({ ok: true, filePath });
  const pdf = readFileSync(filePath, 'latin1');
  expect(pdf.match(/\/Subtype \/Image/g)).toHaveLength(PICTURES);
  expect(pdf.match(/\/Type \/Page\b/g)).toHaveLength(PICTURES + 1);
  expect(pdf).toMatch(/%%EOF\s*$/);
});

test('cancelling writes nothing and is no failure', async ({ page }) => {
  const saved = () => readdirSync(home).filter((name) => name.includes('.pdf'));
  const before = saved();
  expect(await savePdf(page, '<p>Grace', 'Escape')).toEqual({ ok: false, canceled: true });
  expect(saved()).toEqual(before);
});

async function savePdf(page: Page, html: string, key: string) {
  const dialogIsReady = page.waitForResponse('**/host/folder-list', { timeout: 0 });
  const result = page.evaluate(
    (html) =>
      quillmeridianHost?.invoke('print-chapter-pdf', { html, suggestedName: 'John 3:16.pdf' }),
    html,
  );
  await dialogIsReady;
  // The dialog is closed to the page, and so to the test: it is answered until it gives way.
  const pressing = setInterval(() => page.keyboard.press(key).catch(() => {}), 1000);
  return result.finally(() => clearInterval(pressing));
}

/** A bitmap that no compression makes smaller. */
function noise(): string {
  const header = Buffer.alloc(26);
  const pixels = randomBytes(SIDE * SIDE * 3);
  header.write('BM');
  header.writeUInt32LE(header.length + pixels.length, 2);
  header.writeUInt32LE(header.length, 10);
  header.writeUInt32LE(12, 14);
  for (const [i, value] of [SIDE, SIDE, 1, 24].entries()) header.writeUInt16LE(value, 18 + 2 * i);
  return `data:image/bmp;base64,${Buffer.concat([header, pixels]).toString('base64')}`;
}
