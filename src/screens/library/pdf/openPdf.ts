import { isWebAddress } from '@core/text/addressToUrl';
import type { PDFDocumentProxy } from 'pdfjs-dist';
import workerUrl from 'pdfjs-dist/build/pdf.worker.min.mjs?url';
import { fetchContentBytes } from '@/store/content';

/** Fonts, character maps and picture decoders, which a document asks for by their file names. */
const dataFiles = import.meta.glob<string>(
  '../../../../node_modules/pdfjs-dist/{cmaps/*.bcmap,standard_fonts/*.{pfb,ttf},wasm/*.wasm}',
  { query: '?url', import: 'default', eager: true },
);
const dataUrls = new Map(
  Object.entries(dataFiles).map(([path, url]) => [path.slice(path.lastIndexOf('/') + 1), url]),
);

class DataFiles {
  async fetch({ filename }: { filename: string }): Promise<Uint8Array> {
    const response = await fetch(dataUrls.get(filename) ?? filename);
    if (!response.ok) throw new Error(`${filename}: ${response.status}`);
    return new Uint8Array(await response.arrayBuffer());
  }
}

const FAILURES: Record<string, string> = {
  InvalidPDFException: 'The file is damaged, or it is not a PDF.',
  FormatError: 'The file is damaged.',
  PasswordException: 'The document is protected by a password.',
};

/** The document at a web address or content path; fails with a message for the user. */
export async function openPdf(address: string): Promise<PDFDocumentProxy> {
  const data = await fetchBytes(address).catch((error: Error) => {
    throw new Error(`The document could not be loaded (${error.message}).`);
  });
  const { getDocument, GlobalWorkerOptions } = await import('pdfjs-dist');
  GlobalWorkerOptions.workerSrc = workerUrl;
  const opening = getDocument({ data, BinaryDataFactory: DataFiles });
  try {
    const pdf = await opening.promise;
    // A damaged file may open, and only then turn out to have no pages.
    await pdf.getPage(1);
    return pdf;
  } catch (error) {
    opening.destroy();
    const { name, message } = error as Error;
    throw new Error(FAILURES[name] ?? `The file is damaged (${message}).`);
  }
}

async function fetchBytes(address: string): Promise<Uint8Array> {
  if (!isWebAddress(address)) return fetchContentBytes(address, { tries: 1 });
  const response = await fetch(address);
  if (!response.ok) throw new Error(String(response.status));
  return new Uint8Array(await response.arrayBuffer());
}
