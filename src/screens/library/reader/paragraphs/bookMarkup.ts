/** The elements that a book file has inside a paragraph's text. */
import { INLINE_TAG } from '@core/books/searchText';

export function withoutMarkup(text: string): string {
  return text.replace(INLINE_TAG, '');
}

/** In HTML whose text was escaped, emphasis and Greek become elements again. */
export function restoreMarkup(html: string): string {
  if (!html.includes('&lt;')) return html;
  return html
    .replace(/&lt;(\/?(?:em|strong))&gt;/g, '<$1>')
    .replace(/&lt;greek\b.*?&gt;/g, '<span lang="grc">')
    .replaceAll('&lt;/greek&gt;', '</span>');
}
