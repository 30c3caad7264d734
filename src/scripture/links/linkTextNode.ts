import { marks } from '@contract/marks';
import type { ScriptureRef } from '@core/bible/references/scriptureRef';
import { addToGroup } from '@core/groupBy';
import { cutAtSpans, textOf } from '@core/text/spans';
import { refsIn } from './linkableText';
import { linkAttributes } from './linkElement';

// A text node belongs to whoever drew it, and React goes on writing to it, moving and removing it.
// So it stays in its place, cut short, and the links stand after it only until its owner acts.

interface Linked {
  parent: Element;
  /** The node's whole text; null once its owner has written another. */
  text: string | null;
  added: ChildNode[];
}

const linked = new WeakMap<Node, Linked>();
const linkedIn = new WeakMap<Element, Text[]>();

/** Watches the nodes themselves: a hidden tab is updated while it is out of the page. */
const owners = new MutationObserver(giveBack);

export function linkTextNode(node: Text): void {
  giveBack(owners.takeRecords());
  const { parentElement: parent, data: text } = node;
  const refs = refsIn(node);
  if (!parent || refs.length === 0 || linked.has(node)) return;

  const pieces = cutAtSpans(text, refs);
  node.data = typeof pieces[0] === 'string' ? String(pieces.shift()) : '';
  const added = pieces.map((piece) =>
    typeof piece === 'string' ? document.createTextNode(piece) : linkFor(piece, text),
  );
  node.after(...added);
  parent.setAttribute(marks.scriptureLinked, 'true');

  linked.set(node, { parent, text, added });
  addToGroup(linkedIn, parent, node);
  owners.takeRecords();
  owners.observe(node, { characterData: true });
  owners.observe(parent, { childList: true });
}

function linkFor(ref: ScriptureRef, text: string): HTMLElement {
  const link = document.createElement('span');
  for (const [name, value] of Object.entries(linkAttributes(ref))) link.setAttribute(name, value);
  link.title = `${ref.formatted} — Click to read`;
  link.textContent = textOf(text, ref);
  return link;
}

function giveBack(changes: MutationRecord[]): void {
  const touched = new Set<Element>();
  for (const { type, target, removedNodes } of changes) {
    for (const node of type === 'characterData' ? [target] : removedNodes) {
      const links = linked.get(node);
      if (!links) continue;
      if (node === target) links.text = null;
      touched.add(links.parent);
    }
  }
  // The marks of linked elements further out would keep the new text plain.
  for (const parent of touched)
    for (let around: Element | null = parent; around; around = around.parentElement) unlink(around);
  owners.takeRecords();
}

function unlink(parent: Element): void {
  const nodes = linkedIn.get(parent);
  if (!nodes) return;
  for (const node of nodes) {
    const { text, added } = linked.get(node) as Linked;
    for (const each of added) each.remove();
    if (text !== null) node.data = text;
    linked.delete(node);
  }
  linkedIn.delete(parent);
  parent.removeAttribute(marks.scriptureLinked);
}
