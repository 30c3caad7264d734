import { escapeHtml } from '@core/text/escapeHtml';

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
  if (name === 'font') format.color = trueColor(element.getAttribute('color') ?? '');
  if (!element.hasAttribute('style')) return format;

  const { fontWeight, fontStyle, verticalAlign, color, backgroundColor } = style;
  const lines = `${style.textDecoration} ${style.textDecorationLine}`;
  if (fontWeight) format.bold = /^(?:bold|[6-9]00)/.test(fontWeight);
  if (fontStyle) format.italic = /^(?:italic|oblique)/.test(fontStyle);
  if (/underline/.test(lines)) format.underline = true;
  if (/line-through/.test(lines)) format.strike = true;
  if (/^su(?:b|per)$/.test(verticalAlign)) format.raised = verticalAlign === 'sub' ? 'sub' : 'sup';
  if (color) format.color = trueColor(color);
  if (backgroundColor) format.highlight = readableMarker(trueColor(backgroundColor, 'marker'));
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

const NO_COLOR =
  /^(?:black|white|gr[ae]y|silver|\w*text|auto|initial|inherit|unset|transparent|currentcolor)$/i;
const LEAST_HUE = { ink: 60, marker: 25 };

/** Other programs name the colour of all text. Black, white and grey are not what anyone chose. */
function trueColor(color: string, use: keyof typeof LEAST_HUE = 'ink'): string | undefined {
  const [red, green, blue, cover] = (color.match(/[\d.]+/g) ?? []).map(Number);
  if (!/^rgba?\(/.test(color)) return color && !NO_COLOR.test(color) ? color : undefined;
  const parts = [red, green, blue].map((part) => part ?? 0);
  return cover !== 0 && Math.max(...parts) - Math.min(...parts) >= LEAST_HUE[use]
    ? color
    : undefined;
}

const PALE = 0.6;

/** By night a strong colour stays strong, and the text on it turns as light. */
function readableMarker(color: string | undefined): string | undefined {
  const canvas = globalThis.OffscreenCanvas && new OffscreenCanvas(1, 1).getContext('2d');
  if (!color || !canvas) return color;
  canvas.fillStyle = color;
  canvas.fillRect(0, 0, 1, 1);
  const channels = [...canvas.getImageData(0, 0, 1, 1).data].slice(0, 3);
  if (Math.min(...channels) >= PALE * 255) return color;
  return `rgb(${channels.map((it) => Math.round(it + (255 - it) * PALE)).join(', ')})`;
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
