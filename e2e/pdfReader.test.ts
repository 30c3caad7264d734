/*
 * Tries the document viewer on a long PDF, which is put together here as plain text, and on a file
 * that is no PDF at all. Both are written to a content folder before the app starts with it. The
 * long one is used for selecting, jumping and scrolling, the other for its message.
 */
import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { eventually, expect, test } from './fixture';
import { openScreen } from './navigation';

const PAGES = 300;

/** Each page says which it is. */
function makePdf(): string {
  // An object's number is its index plus 1: catalogue 1, page tree 2, font 3. Pages and their
  // contents then alternate, so page 1 is object 4 with contents 5, and page 300 is 602 with 603.
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    `<< /Type /Pages /Count ${PAGES} /Kids [${Array.from({ length: PAGES }, (_, i) => `${4 + 2 * i} 0 R`).join(' ')}] >>`,
    '<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica >>',
  ];
  for (let i = 1; i <= PAGES; i++) {
    const text = `BT /F1 24 Tf 72 700 Td (In the beginning of page ${i}) Tj ET`;
    // The length is read before the push: at page 1 it is 3, which gives 5 for the contents.
    objects.push(
      `<< /Type /Page /Parent 2 0 R /MediaBox [0 0 612 792] /Resources << /Font << /F1 3 0 R >> >> /Contents ${objects.length + 2} 0 R >>`,
      `<< /Length ${text.length} >> stream\n${text}\nendstream`,
    );
  }
  let file = '%PDF-1.4\n';
  // The cross-reference table needs each object's byte offset, so it is noted before the object is
  // appended. Characters can be counted for bytes because the text is all ASCII. The first object
  // lies at 9, right after the header line.
  const places = objects.map((object, i) => {
    const place = file.length;
    file += `${i + 1} 0 obj\n${object}\nendobj\n`;
    return `${String(place).padStart(10, '0')} 00000 n \n`;
  });
  // The size counts entry 0 too, which makes 604.
  const [size, start] = [objects.length + 1, file.length];
  return `${file}xref\n0 ${size}\n0000000000 65535 f \n${places.join('')}trailer << /Size ${size} /Root 1 0 R >>\nstartxref\n${start}\n%%EOF`;
}

test('a PDF of 300 pages is read, its text selected, and a damaged one named so', async ({
  launch,
  newFolder,
}) => {
  const content = newFolder();
  mkdirSync(join(content, 'data'));
  writeFileSync(join(content, 'data/long.pdf'), makePdf());
  // The words "not found" stand in the content itself, yet the viewer must report damage.
  writeFileSync(join(content, 'data/damaged.pdf'), 'A page that says "not found".');
  const app = await launch({ environment: { QM_TEST_CONTENT: content } });
  const { page } = app;

  await openScreen(page, 'DOCUMENT_VIEWER', {
    activeDoc: { id: 'long', title: 'Long', pdfPath: '/data/long.pdf' },
  });
  // Without exact, pages 10 and 100 would match as well.
  const line = page.getByText('In the beginning of page 1', { exact: true });
  await line.click({ clickCount: 3 });
  await eventually(() => page.evaluate(() => String(getSelection()).trim())).toBe(
    'In the beginning of page 1',
  );
  const field = page.getByLabel('Page', { exact: true });
  await field.fill('300');
  await field.press('Enter');
  await page.getByText('In the beginning of page 300', { exact: true }).waitFor();
  await page.mouse.wheel(0, -3000);
  await eventually(async () => Number(await field.inputValue())).toBeLessThan(299);
  // Pages far from the view must not keep a canvas, or 300 of them would fill the memory.
  expect(await page.locator('canvas').count()).toBeLessThan(20);

  await openScreen(page, 'DOCUMENT_VIEWER', {
    activeDoc: { id: 'damaged', title: 'Torn', pdfPath: '/data/damaged.pdf' },
  });
  await page.getByText('Torn can’t be shown').waitFor();
  await page.getByText('The file is damaged, or it is not a PDF.').waitFor();
});
