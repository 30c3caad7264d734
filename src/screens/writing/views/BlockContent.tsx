import { createElement, Fragment, type ReactNode } from 'react';

/** What gives a text its lines. All else, such as bold letters, is no part of what is handed out. */
const KEPT = 'ol, ul, li, table, thead, tbody, tr, td, th, div, p, br, img';
const ATTRIBUTES = { src: 'src', alt: 'alt', start: 'start', type: 'type', colspan: 'colSpan' };

interface Props {
  /** Cleaned. */
  html: string;
  /** Draws the words between a line's ends. */
  children(words: string): ReactNode;
}

/** A block with its lists, tables and pictures. */
export function BlockContent({ html, children }: Props) {
  const reader = document.createElement('template');
  reader.innerHTML = html;
  return draw(reader.content, children);
}

function draw(parent: Node, drawWords: Props['children']): ReactNode[] {
  const drawn: ReactNode[] = [];
  let words = '';

  function endLine(): void {
    if (words.trim()) drawn.push(<Fragment key={drawn.length}>{drawWords(words)}</Fragment>);
    words = '';
  }

  function read(node: Node): void {
    for (const child of node.childNodes) {
      if (!(child instanceof Element)) words += (child.textContent ?? '').replace(/\s+/g, ' ');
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
