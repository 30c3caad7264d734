import { escapeHtml } from '@core/text/escapeHtml';
import { pastedInk, pastedMarker } from '@/shared/editor/pastedColors';

/** How a piece of text looks, whatever the other program has said it with. */
export interface Format {
  link?: string;
  bold?: boolean;
  italic?: boolean;
  underline?: boolean;
  strike?: boolean;
  raised?: 'sup' | 'sub';
  color?: string;
  highlight?: string;
}

/** A piece of HTML that stands in a line, with the elements around it, from the outermost on. */
export interface Run {
  html: string;
  tags: string[];
}

/** An element says in its name or its styles what it adds, and also what it takes back. */
export function formatOf(element: HTMLElement, outer: Format): Format {
  const { localName: name, style } = element;
  const format = { ...outer, ...named(name) };
  const href = name === 'a' ? (element.getAttribute('href') ?? '') : '';
  if (/^(?:https?|mailto):/i.test(href)) format.link = href;
  if (name === 'font') format.color = pastedInk(element.getAttribute('color') ?? '');
  if (!element.hasAttribute('style')) return format;

  const { fontWeight, fontStyle, verticalAlign, color, backgroundColor } = style;
  const lines = `${style.textDecoration} ${style.textDecorationLine}`;
  if (fontWeight) format.bold = /^(?:bold|[6-9]00)/.test(fontWeight);
  if (fontStyle) format.italic = /^(?:italic|oblique)/.test(fontStyle);
  if (/underline/.test(lines)) format.underline = true;
  if (/line-through/.test(lines)) format.strike = true;
  if (/^su(?:b|per)$/.test(verticalAlign)) format.raised = verticalAlign === 'sub' ? 'sub' : 'sup';
  if (color) format.color = pastedInk(color);
  if (backgroundColor) format.highlight = pastedMarker(backgroundColor);
  return format;
}

function named(name: string): Format {
  if (/^(?:b|strong)$/.test(name)) return { bold: true };
  if (/^(?:i|em|cite)$/.test(name)) return { italic: true };
  if (name === 'u') return { underline: true };
  if (/^(?:s|strike|del)$/.test(name)) return { strike: true };
  if (name === 'sup' || name === 'sub') return { raised: name };
  return name === 'mark' ? { highlight: '#FFF59D' } : {};
}

export function tagsOf({ link, raised, color, highlight, ...format }: Format): string[] {
  return [
    link && `a href="${escapeHtml(link)}"`,
    highlight && `span style="background-color: ${escapeHtml(highlight)};"`,
    color && !link && `span style="color: ${escapeHtml(color)};"`,
    format.bold && 'b',
    format.italic && 'i',
    format.underline && !link && 'u',
    format.strike && 's',
    raised,
  ].filter((tag) => typeof tag === 'string');
}

/** What two pieces have in common stands around both. */
export function runsToHtml(runs: Run[]): string {
  let html = '';
  let open: string[] = [];
  const close = (from: number) => {
    for (const tag of open.slice(from).reverse()) html += `</${tag.split(' ', 1)}>`;
  };
  for (const run of runs) {
    const differs = run.tags.findIndex((tag, at) => tag !== open[at]);
    const shared = differs < 0 ? run.tags.length : differs;
    close(shared);
    html += run.tags
      .slice(shared)
      .map((tag) => `<${tag}>`)
      .join('');
    html += run.html;
    open = run.tags;
  }
  close(0);
  return html;
}
