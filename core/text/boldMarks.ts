import { escapeHtml } from './escapeHtml';

const BOLD = /\*\*(?=\S)(.*?\S)\*\*/;

/** The pieces of a plain text. Every second one stood between double asterisks, and is bold. */
export function splitAtBold(text: string): string[] {
  return text.split(BOLD);
}

export function boldMarksToHtml(text: string): string {
  return splitAtBold(text)
    .map((piece, at) =>
      at % 2 === 0 ? escapeHtml(piece) : `<strong>${escapeHtml(piece)}</strong>`,
    )
    .join('');
}
