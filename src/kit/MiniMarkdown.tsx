/*
 * Turns a text into React elements in three steps: blank lines part it into paragraphs,
 * `groupBullets` gathers the bullet lines of each, and `drawLine` finds bold and italic within a
 * line. HTML in the text stays plain text, since it reaches React as strings. `renderText` is
 * handed down to the last step, which calls it for each piece left once the asterisks are gone.
 */
import { createElement, type ReactNode } from 'react';
import { inOrder } from '@/utils/inOrder';
import styles from './MiniMarkdown.module.css';

type RenderText = (run: string) => ReactNode;

interface MiniMarkdownProps {
  text?: unknown;
  /** Draws each run of plain text, to link the references in it, say. */
  renderText?: RenderText;
}

const HEADING = /^#{1,6}\s+(.*)/;
/**
 * The space after the sign is required, so a line that starts with `**bold**` or `*italic*` is no
 * bullet.
 */
const BULLET = /^\s*[-*]\s+(.*)/;
/**
 * The group around the whole pattern makes `split` keep the matches. An italic may not start with
 * a space, which leaves "a * b * c" as it is.
 */
const MARKED = /(\*\*[^*]+\*\*|\*[^*\s][^*]*\*)/;

/** The little Markdown of a lexicon's definition: paragraphs, headings, bullets, bold, italic. */
export function MiniMarkdown({ text, renderText = (run) => run }: MiniMarkdownProps) {
  const paragraphs = String(text ?? '')
    .split(/\n\s*\n/)
    .map((paragraph) => paragraph.trim())
    .filter(Boolean);
  return inOrder(paragraphs.map((paragraph) => drawParagraph(paragraph, renderText)));
}

function drawParagraph(paragraph: string, renderText: RenderText): ReactNode {
  const parts = groupBullets(paragraph.split(/\r?\n/)).map((part, at) => {
    if (Array.isArray(part)) {
      const items = part.map((item) => createElement('li', null, drawLine(item, renderText)));
      return createElement('ul', null, ...items);
    }
    const heading = HEADING.exec(part)?.[1];
    // A line break within a paragraph reads as a space; the first line needs none before it.
    if (heading === undefined) return inOrder([at > 0 && ' ', drawLine(part, renderText)]);
    return createElement('strong', { className: styles.heading }, drawLine(heading, renderText));
  });
  return (
    <div className={styles.paragraph} data-lexmd-head={HEADING.test(paragraph) ? '1' : undefined}>
      {inOrder(parts)}
    </div>
  );
}

/** The lines, each run of bullet lines as the list of its items. */
function groupBullets(lines: string[]): (string | string[])[] {
  // The lines "- one", " * *two*", "end" become [["one", "*two*"], "end"]. Indentation is dropped,
  // so nested bullets join the same list.
  const parts: (string | string[])[] = [];
  for (const line of lines) {
    const item = BULLET.exec(line)?.[1];
    const last = parts.at(-1);
    if (item === undefined) parts.push(line);
    else if (Array.isArray(last)) last.push(item);
    else parts.push([item]);
  }
  return parts;
}

function drawLine(line: string, renderText: RenderText): ReactNode {
  const pieces = line.split(MARKED).map((piece, at) => {
    // Even places hold the text between matches. A `**` still found there has no partner and is
    // removed: "**unclosed" becomes "unclosed".
    if (at % 2 === 0) return piece && renderText(piece.replaceAll('**', ''));
    const tag = piece.startsWith('**') ? 'strong' : 'em';
    return createElement(tag, null, renderText(piece.replaceAll('*', '')));
  });
  return inOrder(pieces);
}
