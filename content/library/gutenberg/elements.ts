/*
 * Reads the parsed tree for the steps that work on it: words with their white space collapsed,
 * class tests, and walks up and down that gather tags only.
 */
import { type AnyNode, type Element, isTag } from 'domhandler';
import { textContent } from 'domutils';

export function textOf(node: AnyNode | AnyNode[]): string {
  return textContent(node).replace(/\s+/g, ' ').trim();
}

/**
 * Each class is tested by itself, so an anchored pattern must fit a whole class name.
 */
export function hasClass(element: Element, names: RegExp): boolean {
  return element.attribs.class?.split(' ').some((name) => names.test(name)) ?? false;
}

/** The element itself, then those around it. */
export function ancestorsOf(element: Element): Element[] {
  const found = [];
  for (let at: AnyNode | null = element; at && isTag(at); at = at.parent) found.push(at);
  return found;
}

/** In the order of the text. */
export function allElements(root: { children: AnyNode[] }, found: Element[] = []): Element[] {
  for (const child of root.children) {
    if (!isTag(child)) continue;
    found.push(child);
    allElements(child, found);
  }
  return found;
}
