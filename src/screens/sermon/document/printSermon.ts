/*
 * Turns the sermon being written into a complete HTML page with its own stylesheet, and hands it
 * to the printer or the PDF export. printSermon reads the sermon and its format together from
 * sermonDocument; sermonPrintHtml builds the page from what it is given, so it can be used without
 * printing. Typed text is escaped on its way into the page, while values of the format are checked
 * or stripped in sermonPrintCss. Blank parts become empty strings, which are filtered out just
 * before the parts are joined.
 */
import { bracesToItalics, markupTokens } from '@core/bible/verseMarkup';
import { boldMarksToHtml } from '@core/text/boldMarks';
import { escapeHtml } from '@core/text/escapeHtml';
import { fileNameOf } from '@core/text/fileName';
import { PAGE_NUMBERS } from '@/kit/printing/pageNumbers';
import { type PrintResult, printHtml } from '@/kit/printing/printHtml';
import { sermonTypeText } from '../approaches/ownApproaches';
import { DEFAULT_FORMAT, type DocFormat } from './docFormat';
import type { SermonDraft } from './sermon';
import { sermonDocument } from './sermonDocument';
import { dateAndType, numberedPoints, pageEdges } from './sermonPage';

/** In characters, about a page. What is longer is broken anyway, and would leave a gap before it. */
const LONGEST_UNBROKEN_POINT = 3000;

/**
 * Width and height as the CSS page size takes them. The keys are the page sizes of DocFormat.
 */
const PAPER = { letter: '8.5in 11in', a4: '210mm 297mm', legal: '8.5in 14in' };

/** Prints the sermon that is being written, or saves it as a PDF file. */
export async function printSermon(mode: 'print' | 'pdf'): Promise<PrintResult> {
  const { sermon, docFormat } = sermonDocument.get();
  const html = sermonPrintHtml(sermon, docFormat);
  const result = await printHtml(html, { mode, suggestedName: sermonPdfName(sermon.sermonTitle) });
  // Canceling is the user's choice and is not logged. The result goes back to the caller either
  // way, who can tell the three outcomes apart.
  if (!result.ok && !result.canceled)
    console.error(`${result.channel ?? 'print'} error`, result.error);
  return result;
}

export function sermonPdfName(title: string): string {
  // A blank title gives "Sermon.pdf".
  return `${fileNameOf(title, 'Sermon')}.pdf`;
}

export function sermonPrintHtml(sermon: SermonDraft, format: DocFormat): string {
  const { introduction, conclusion } = sermon;
  const { header, footer, hasPageNumbers } = pageEdges(format);
  // Escaped once here, because it goes into both the title element and the heading.
  const title = escapeHtml(sermon.sermonTitle.trim() || 'Untitled Sermon');
  // The date and type are plain text and are escaped here. The passage is not, because markedHtml
  // escapes it and returns tags that must survive.
  const under = [
    ...dateAndType(sermon, sermonTypeText(sermon.sermonType), format).map(escapeHtml),
    ...(format.includePassage && sermon.textPassage.trim() ? [markedHtml(sermon.textPassage)] : []),
  ];
  const points = numberedPoints(sermon);
  // The heading goes in as HTML, so its ampersand is already written as an entity by the caller.
  // Blank text gives an empty string, and the heading disappears with it.
  const section = (heading: string, text: string) =>
    text.trim() && `<h2>${heading}</h2>\n<p>${boldMarksToHtml(text)}</p>`;
  // In the order of the page. The header and footer are ordinary blocks that stand once, before
  // the title and after the last section.
  const parts = [
    header && `<div class="doc-header">${escapeHtml(header)}</div>`,
    `<h1>${title}</h1>`,
    under.length > 0 && `<p class="meta">${under.join('  &bull;  ')}</p>`,
    section('Introduction', introduction),
    points.length > 0 && '<h2>Main Points</h2>',
    ...points.map(pointHtml),
    section('Conclusion &amp; Application', conclusion),
    footer && `<div class="doc-footer">${escapeHtml(footer)}</div>`,
  ];
  // The page number rules come first, so that the font size set for them in sermonPrintCss, being
  // later, prevails over an equal rule.
  return `<!DOCTYPE html><html><head><meta charset="utf-8"><title>${title}</title>
<style>${hasPageNumbers ? PAGE_NUMBERS : ''}${sermonPrintCss(format)}</style></head><body>
${parts.filter(Boolean).join('\n')}
</body></html>`;
}

function pointHtml({ number, point, details }: ReturnType<typeof numberedPoints>[number]): string {
  const title = point && `<p class="point-title">${number}. ${boldMarksToHtml(point)}</p>`;
  // Without a heading the number stands before the words.
  const text = point ? details : `${number}. ${details}`;
  // Tests the details and not the text, which is never blank once a number has been put before it.
  const body = details.trim() && `<p class="point-body">${boldMarksToHtml(text)}</p>`;
  // A point of exactly 3000 characters is still kept together; one more lets it break across
  // pages.
  const isLong = details.length > LONGEST_UNBROKEN_POINT;
  return `<div class="point${isLong ? ' long' : ''}">${title}${body}</div>`;
}

/** Supplied words in italics. */
function markedHtml(passage: string): string {
  // The pieces are joined without a separator, as the spaces between words are pieces themselves.
  // Each is escaped before its tags are put around it.
  return markupTokens(bracesToItalics(passage))
    .flatMap(({ runs }) => runs)
    .map(({ t, i, b }) => {
      const text = b ? `<strong>${escapeHtml(t)}</strong>` : escapeHtml(t);
      return i ? `<em>${text}</em>` : text;
    })
    .join('');
}

/** The format may have come from another device: nothing in it gets out of its rule. */
function sermonPrintCss(format: DocFormat): string {
  const size = (name: 'fontSize' | 'lineSpacing' | 'titleFontSize' | 'headingFontSize') =>
    positiveNumberOr(format[name], DEFAULT_FORMAT[name]);
  // Only one of these four words can reach the stylesheet; anything else becomes the default.
  const alignment = (name: 'titleAlignment' | 'bodyAlignment') =>
    ['left', 'center', 'right', 'justify'].includes(format[name])
      ? format[name]
      : DEFAULT_FORMAT[name];
  // The order is that of the CSS margin shorthand. A format without margins gets the default on
  // each side.
  const margins = (['top', 'right', 'bottom', 'left'] as const).map((side) => {
    const pixels = positiveNumberOr(format.margins?.[side], DEFAULT_FORMAT.margins[side]);
    return `${pixels / 96}in`;
  });
  // Asks for an own key, so that a name every object inherits, such as "constructor", is not taken
  // for a paper size.
  const paper = Object.hasOwn(PAPER, format.pageSize) ? PAPER[format.pageSize] : PAPER.letter;
  // The page number is 0.7 of the text but at least 9 points: 12 gives 8.4 and so 9, while 24
  // gives 16.8. Paragraphs keep the typed line breaks through pre-wrap. The rule for long points
  // has to stay below the one for points, since both weigh the same and the later one wins.
  return `
  @page { size: ${paper}; margin: ${margins.join(' ')}; }
  /* Whoever reads large print from the pulpit reads the number of a page there too. */
  @page { @bottom-center { font-size: ${Math.max(9, size('fontSize') * 0.7)}pt; } }
  html, body { background: #fff; }
  body {
    margin: 0;
    font-family: ${format.fontFamily.replace(/[;{}<>]/g, '')};
    font-size: ${size('fontSize')}pt;
    line-height: ${size('lineSpacing')};
    color: #1a1a1a;
  }
  .doc-header, .doc-footer { color: #666; font-size: 9pt; text-align: center; }
  .doc-header { margin-bottom: 16px; padding-bottom: 6px; border-bottom: 1px solid #ccc; }
  .doc-footer { margin-top: 24px; padding-top: 6px; border-top: 1px solid #ccc; }
  h1 {
    margin: 0 0 4px;
    font-size: ${size('titleFontSize')}pt;
    font-weight: 700;
    line-height: 1.2;
    text-align: ${alignment('titleAlignment')};
  }
  h2 {
    margin: 20px 0 8px;
    padding-bottom: 4px;
    border-bottom: 1px solid #ccc;
    color: #2c2c2c;
    font-size: ${size('headingFontSize')}pt;
    font-weight: 600;
  }
  h1, h2 { break-after: avoid; }
  h1, p { overflow-wrap: anywhere; }
  p {
    margin: 0 0 10px;
    text-align: ${alignment('bodyAlignment')};
    white-space: pre-wrap;
    orphans: 3;
    widows: 3;
  }
  .meta {
    margin-bottom: 20px;
    color: #555;
    font-size: ${Math.max(6, size('fontSize') - 1)}pt;
    text-align: center;
    white-space: normal;
  }
  .point { margin-bottom: 14px; break-inside: avoid; }
  .long { break-inside: auto; }
  .point-title { margin-bottom: 2px; font-weight: 600; break-after: avoid; }
  .point-body { margin: 0 0 4px 20px; color: #333; }`;
}

/**
 * A numeric string such as "14" is accepted, and comes back as a number, so no stored text gets
 * into the stylesheet this way. Zero, negative, infinite and missing values give the fallback.
 */
function positiveNumberOr(value: unknown, fallback: number): number {
  const number = Number(value);
  return Number.isFinite(number) && number > 0 ? number : fallback;
}
