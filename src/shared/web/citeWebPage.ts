/** A web page as a source: every place that cites one does it here. */
import type { PageMeta } from '@contract/webViewer';
import { formatBibliographyEntry, formatNoteCitation } from '@core/citations/formats';
import { webCitation } from '@core/citations/model';
import type { FormattedCitation, WebCitation } from '@core/citations/types';
import { escapeHtml } from '@core/text/escapeHtml';
import { inQuotationMarks } from '@core/text/inQuotationMarks';
import { kvStore } from '@/store/kvStore';
import { webAddress } from '@/store/study/webAddress';

/** The three styles of notes that the bibliography offers too. */
type NoteStyle = 'sbl' | 'chicago' | 'turabian';

interface WebPageCitation {
  source: WebCitation;
  /** In `html` the title is a link to the page. */
  note: FormattedCitation;
  entry: FormattedCitation;
}

export function citationStyle(): NoteStyle {
  const stored = (kvStore.getItem('quillMeridian.citationStyle.v1') ?? '').replaceAll('"', '');
  if (stored.startsWith('chicago')) return 'chicago';
  return stored.startsWith('turabian') ? 'turabian' : 'sbl';
}

/** What a page says of itself names its address only when that is one of the web. */
export function citeWebPage(meta: PageMeta, accessed: Date | string = new Date()): WebPageCitation {
  const url = webAddress(meta.url) || webAddress(meta.pageUrl);
  const source = webCitation({ ...meta, url }, accessed);
  const { text } = formatNoteCitation(source);
  return {
    source,
    note: { text, html: linkTitle(escapeHtml(text), source) },
    entry: formatBibliographyEntry(source),
  };
}

function linkTitle(html: string, { title, url }: WebCitation): string {
  const label = escapeHtml(title);
  if (!url) return html;
  return html.replace(`“${label}`, () => `“<a href="${escapeHtml(url)}">${label}</a>`);
}

/** A passage copied from a page, for the clipboard. */
export function quoteWithCitation(selection: string, note: FormattedCitation): FormattedCitation {
  const quote = selection.trim();
  const lines = escapeHtml(quote).replace(/\r?\n/g, '<br>');
  return {
    text: `${inQuotationMarks(quote)}\n— ${note.text}`,
    html: `<blockquote>${lines}</blockquote><p>— ${note.html}</p>`,
  };
}
