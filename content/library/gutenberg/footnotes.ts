/** A note is known by the link that calls for it: a short label that leads to a later block. */
import { type AnyNode, type Document, type Element, isTag, isText } from 'domhandler';
import { nextElementSibling, removeElement } from 'domutils';
import { allElements, ancestorsOf, hasClass, textOf } from './elements';

/**
 * The first group is the label without its brackets: "[12a]" gives "12a" and "(*)" gives "*".
 * Three letters are too many, so a word such as "See" is no call.
 */
const CALL_LABEL = /^[[({]?(\d+[a-z]?|[A-Za-z]{1,2}|[*†‡§]+)[\])}]?$/;
/**
 * Loose by itself: with the i flag even "next" fits, as an n and a letter. So findCalls also asks
 * for a short label, and noteStart, but for some list items, for a block that opens with it.
 */
const NOTE_ID = /^(?:\w+_fn|foot(?:note)?|note|fn?|ft|nt|n|rp)[-_]?[\dA-Z]/i;
const NOTE_BOX = /^(?:footnote|fndef)$/;
const NOTE_BLOCK = /^(?:p|li|tr|dt|div|blockquote)$/;

/** Takes the notes out of the tree, and gives each call the nodes of its note, label and all. */
export function takeFootnotes(book: Document): Map<Element, AnyNode[]> {
  const elements = allElements(book);
  const starts = findCalls(elements);
  const allStarts = new Set(starts.values());
  // Every note is measured before any is removed, since noteFrom walks along siblings that
  // removeElement unlinks. Calls may share a start, and the set has such a note taken once.
  const notes = new Map([...allStarts].map((start) => [start, noteFrom(start, allStarts, starts)]));
  for (const call of starts.keys()) removeBrackets(call);
  const nodes = [...notes.values()].flat();
  for (const node of nodes) removeElement(node);
  for (const link of allElements({ children: nodes }).filter(isWayBack)) removeElement(link);
  return new Map([...starts].map(([call, start]) => [call, notes.get(start) ?? []]));
}

/** "a garden" [1], where only the number is the link. */
function removeBrackets({ prev, next }: Element): void {
  if (!prev || !next || !isText(prev) || !isText(next)) return;
  if (!/\[\s*$/.test(prev.data) || !/^\s*\]/.test(next.data)) return;
  prev.data = prev.data.replace(/\s*\[\s*$/, '');
  next.data = next.data.replace(/^\s*\]/, '');
}

function isWayBack(element: Element): boolean {
  const { name, attribs } = element;
  return (
    name === 'a' &&
    (/^Return/.test(attribs.title ?? '') || /^(?:\(return\)|Back)$/.test(textOf(element)))
  );
}

/** For each call, the first block of its note. */
function findCalls(elements: Element[]): Map<Element, Element> {
  // Calls by the id they lead to. An element is looked up before its own link is entered, so a
  // target must stand below a call; a note's link back to its call waits in vain.
  const waiting = new Map<string, Element[]>();
  const starts = new Map<Element, Element>();
  for (const element of elements) {
    const { href = '', id, name } = element.attribs;
    const calls = waiting.get(id ?? '') ?? waiting.get(name ?? '');
    const start = calls && noteStart(element, calls[0] as Element);
    if (start) for (const call of calls) starts.set(call, start);

    const target = href.slice(1);
    if (href[0] === '#' && NOTE_ID.test(target) && CALL_LABEL.test(textOf(element))) {
      waiting.set(target, [...(waiting.get(target) ?? []), element]);
    }
  }
  return starts;
}

function noteStart(target: Element, call: Element): Element | undefined {
  const around = ancestorsOf(target);
  const item = around.find(({ name }) => name === 'li');
  // A list item's number is usually drawn by the browser and is not in its text, so the label is
  // not asked for.
  if (item && /^footnote/i.test(target.attribs.id ?? '')) return item;
  const box = around.find((element) => element.name !== 'a' && hasClass(element, NOTE_BOX));
  const block = around.find(({ name }) => NOTE_BLOCK.test(name)) ?? nextElementSibling(target);
  const label = labelOf(call);
  if (!block || !opensWith(block, label)) return box && opensWith(box, label) ? box : undefined;
  // A box is taken whole only when it holds a single note; otherwise one note would take the
  // others with it.
  const isAlone = box && opensWith(box, label) && !hasSeveralNotes(box);
  return isAlone ? box : block;
}

export function labelOf(call: Element): string {
  return CALL_LABEL.exec(textOf(call))?.[1] ?? '';
}

function opensWith(block: Element, label: string): boolean {
  return textOf(block)
    .replace(/^\W*Footnote|^[[({ ]+/i, '')
    .trim()
    .startsWith(label);
}

function hasSeveralNotes(box: Element): boolean {
  const ids = allElements(box).map(({ attribs }) => attribs.id ?? attribs.name ?? '');
  return ids.filter((id) => /^(?:foot|f_)/i.test(id)).length > 1;
}

/** A note without a box of its own goes on until the next, unless the book's text comes between. */
function noteFrom(start: Element, starts: Set<Element>, calls: Map<Element, Element>): AnyNode[] {
  if (start.name === 'dt') return [start, nextElementSibling(start) ?? []].flat();
  if (start.name !== 'p') return [start];
  const nodes: AnyNode[] = [start];
  for (let node = start.next; node; node = node.next) {
    if (isTag(node)) {
      const inside = [node, ...allElements(node)];
      // Of the paragraphs "1 First", "more" and "2 Second", note 1 gets the first two.
      if (inside.some((element) => starts.has(element))) return nodes;
      // A call or a heading means that the book's own text has begun again, so only the first
      // paragraph is sure to be the note's.
      if (inside.some((element) => calls.has(element) || /^h\d$/.test(element.name)))
        return [start];
    }
    nodes.push(node);
  }
  // No later note marks the end here, so what was gathered counts only if a class of the parent
  // contains "note".
  const { parent } = start;
  return parent && isTag(parent) && hasClass(parent, /note/) ? nodes : [start];
}
