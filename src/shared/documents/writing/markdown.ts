/** A piece of a line, with the signs that stand before it, and in reverse behind it. */
interface Run {
  text: string;
  marks: string;
}

interface Line {
  /** Its indent, and the mark of a list's item. */
  start: string;
  runs: Run[];
}

interface Place {
  indent: string;
  isBold?: boolean;
  isItalic?: boolean;
  isStruck?: boolean;
}

/** So that no text is taken for a mark, nor for a tag, which would not show. */
export function escapeMarkdown(text: string): string {
  return text
    .replace(/[\\`*_~]/g, '\\$&')
    .replace(/<(?=[a-z/!?])|&(?=#?\w+;)|\](?=[([:])/gi, '\\$&');
}

/** The lines of a block's HTML, which has been sanitised, with all that Markdown can say of them. */
export function markdownLines(html: string): string[] {
  const { content } = Object.assign(document.createElement('template'), { innerHTML: html });
  const lines: Line[] = [];
  addLines(lines, content, { indent: '' });
  return lines
    .map(({ start, runs }) => ({ start, text: runs.map(markRun).join('').trim() }))
    .filter(({ text }) => text)
    .map(({ start, text }) => start + escapeLineStart(text));
}

function addLines(lines: Line[], parent: Node, place: Place): void {
  const { indent } = place;
  for (const node of parent.childNodes) {
    if (node instanceof Text) {
      addText(lines, escapeMarkdown(node.data.replace(/\s+/g, ' ')), place);
      continue;
    }
    if (!(node instanceof HTMLElement)) continue;
    const inside = { indent, ...looksOf(node, place) };
    switch (node.localName) {
      case 'br':
        startLine(lines, indent);
        break;
      case 'img':
        addText(lines, `![](${node.getAttribute('src')})`, { indent });
        break;
      case 'a':
        addLink(lines, node, inside);
        break;
      case 'ul':
      case 'ol':
        addList(lines, node, inside);
        break;
      case 'tr':
        addRow(lines, node, indent);
        break;
      case 'div':
      case 'p':
        startLine(lines, indent);
        addLines(lines, node, inside);
        startLine(lines, indent);
        break;
      default:
        addLines(lines, node, inside);
    }
  }
}

function addList(lines: Line[], list: HTMLElement, place: Place): void {
  const { indent } = place;
  const first = Number(list.getAttribute('start')) || 1;
  for (const [at, item] of [...list.children].entries()) {
    const mark = list.localName === 'ol' ? `${first + at}. ` : '- ';
    startLine(lines, indent).start = indent + mark;
    addLines(lines, item, { ...place, indent: indent + ' '.repeat(mark.length) });
  }
  // Without an empty line the text after a list would belong to its last item.
  startLine(lines, indent).start = `\n${indent}`;
}

/** The first row of a table is its head, for Markdown knows no table without one. */
function addRow(lines: Line[], row: HTMLElement, indent: string): void {
  const cells = [...row.children].map((cell) =>
    markdownLines(cell.innerHTML).join(' ').replaceAll('|', '\\|'),
  );
  const rows = [cells, ...(row.previousElementSibling ? [] : [cells.map(() => '---')])];
  for (const texts of rows) {
    startLine(lines, indent);
    addText(lines, `| ${texts.join(' | ')} |`, { indent });
    lines.push({ start: indent, runs: [] });
  }
}

function addLink(lines: Line[], link: HTMLElement, place: Place): void {
  const address = link.getAttribute('href') ?? '#';
  const isLink = !address.startsWith('#');
  const { indent } = place;
  if (isLink) addText(lines, '[', { indent });
  addLines(lines, link, place);
  if (isLink) addText(lines, `](<${address.replace(/[<>\s]/g, encodeURIComponent)}>)`, { indent });
}

function addText(lines: Line[], text: string, place: Place): void {
  const { isStruck, isBold, isItalic } = place;
  const marks = (isStruck ? '~~' : '') + (isBold ? '**' : '') + (isItalic ? '*' : '');
  const { runs } = lines.at(-1) ?? startLine(lines, place.indent);
  const last = runs.at(-1);
  if (last?.marks === marks) last.text += text;
  else runs.push({ text, marks });
}

/** The last line, when nothing stands in it yet. */
function startLine(lines: Line[], start: string): Line {
  const last = lines.at(-1);
  if (last && !last.runs.some(({ text }) => text.trim())) return last;
  const line = { start, runs: [] };
  lines.push(line);
  return line;
}

/** Pasted text says in its styles what is bold, and also what is not. */
function looksOf({ localName, style }: HTMLElement, { isBold, isItalic, isStruck }: Place) {
  const { fontWeight, fontStyle, textDecoration } = style;
  return {
    isStruck:
      isStruck || /^(?:s|strike|del)$/.test(localName) || /line-through/.test(textDecoration),
    isBold: fontWeight
      ? /^(?:bold|[6-9]00)/.test(fontWeight)
      : isBold || localName === 'b' || localName === 'strong',
    isItalic: fontStyle
      ? fontStyle !== 'normal'
      : isItalic || localName === 'i' || localName === 'em',
  };
}

/** The marks hold only where no space parts them from the words. */
function markRun({ text, marks }: Run): string {
  const words = text.trim();
  return words ? text.replace(words, () => marks + words + [...marks].reverse().join('')) : text;
}

/** There these would make a heading, a quotation or a rule. */
function escapeLineStart(text: string): string {
  return text.replace(/^(?:#{1,6}(?: |$)|>|-{3,}$|=+$)/, '\\$&');
}
