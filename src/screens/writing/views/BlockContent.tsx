import { createElement, Fragment, type ReactNode } from 'react';

/** What gives a text its lines. All else, such as bold letters, is no part of what is handed out. */
const KEPT = 'ol, ul, li, table, thead, tbody, tr, td, th, div, p, br, img';
const ATTRIBUTES = { src: 'src', alt: 'alt', start: 'start', type: 'type', colspan: 'colSpan' };

interface Props {
  /** Cleaned. */
  html: string;
  /** Of the whole block, in one line. */
  text: string;
  /** Draws the words between a line's ends, which begin at that place of the text. */
  children(words: string, start: number): ReactNode;
}

/** A block with its lists, tables and pictures. */
export function BlockContent({ html, text, children }: Props) {
  const reader = document.createElement('template');
  reader.innerHTML = html;
  let end = 0;
  return draw(reader.content, (words) => {
    const line = words.trim();
    const start = Math.max(end, text.indexOf(line, end));
    end = start + line.length;
    return children(words, start - words.indexOf(line));
  });
}

function draw(parent: Node, drawWords: (words: string) => ReactNode): ReactNode[] {
  const drawn: ReactNode[] = [];
  let words = '';

  function endLine(): void {
    const line = words.replace(/\s+/g, ' ');
    if (line.trim()) drawn.push(<Fragment key={drawn.length}>{drawWords(line)}</Fragment>);
    words = '';
  }

  function read(node: Node): void {
    for (const child of node.childNodes) {
      if (!(child instanceof Element)) words += child.textContent ?? '';
      else if (!child.matches(KEPT)) read(child);
      else {
        endLine();
        const inside = draw(child, drawWords);
        const props = { key: drawn.length, ...attributesOf(child) };
        drawn.push(createElement(child.localName, props, inside.length > 0 ? inside : undefined));
      }
    }
  }

  read(parent);
  endLine();
  return drawn;
}

function attributesOf(element: Element): Record<string, string> {
  const given = Object.entries(ATTRIBUTES).filter(([name]) => element.hasAttribute(name));
  return Object.fromEntries(given.map(([name, prop]) => [prop, element.getAttribute(name) ?? '']));
}
