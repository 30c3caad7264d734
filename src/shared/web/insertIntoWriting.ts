import { escapeHtml } from '@core/text/escapeHtml';
import { inQuotationMarks } from '@core/text/inQuotationMarks';
import { appendToWriting } from '@/shared/documents/writing/appendToWriting';
import { newWritingBlock } from '@/shared/documents/writing/document';

interface CitedText {
  html?: string;
  text: string;
  url: string;
  quote?: string;
}

/** Adds what a web page says to the document that is open in Start Writing, as evidence. */
export function insertIntoWriting({ html, text, url, quote }: CitedText): boolean {
  const quoted = quote ? `${escapeHtml(inQuotationMarks(quote))} ` : '';
  const trail = { sources: [text || url], note: `Cited from the Web Viewer: ${url}` };
  return appendToWriting(newWritingBlock('evidence', quoted + (html || escapeHtml(text)), trail));
}
