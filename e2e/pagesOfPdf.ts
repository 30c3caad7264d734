/*
 * Reads a PDF from disk with pdf.js and returns its text, one string for each page in page order.
 */
import { readFileSync } from 'node:fs';
import { getDocument } from 'pdfjs-dist/legacy/build/pdf.mjs';

/** The text of each page. */
export async function pagesOfPdf(path: string): Promise<string[]> {
  const pdf = await getDocument({ data: new Uint8Array(readFileSync(path)) }).promise;
  const pages = Array.from({ length: pdf.numPages }, async (_, at) => {
    // Pages are counted from 1. Items without str are marks, not text.
    const { items } = await (await pdf.getPage(at + 1)).getTextContent();
    return items.map((it) => ('str' in it ? it.str : '')).join(' ');
  });
  return Promise.all(pages);
}
