/*
 * Finds the text nodes that cite Scripture, and the references in each. `collectingSteps` walks
 * the tree as a generator, so a caller can run it in one piece or in slices. A node with a digit
 * is searched by `refsIn`, which also applies the scheme of printed words around it. Prose in
 * which nothing was found is remembered, so that the same text need not be searched again.
 */
import { marks } from '@contract/marks';
import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import { findSchemeRefs, type RefScheme } from '@core/bible/references/lexicons/schemes';
import type { ScriptureRef } from '@core/bible/references/scriptureRef';
import { inTextOrder, overlapsAny } from '@core/text/spans';
import { runGeneratorSync, type Steps } from '@/utils/slices';
import { verseExists } from '../verseCounts';
import { LINK_CLASS } from './linkElement';

/** What is no prose, and controls, whose clicks are their own. */
const AUTOLINK_SKIP_TAGS = new Set(
  'script style noscript code pre kbd svg math a button input label select summary textarea'.split(
    ' ',
  ),
);
const CONTROL_ROLES = ['button', 'combobox', 'link', 'menuitem', 'option', 'tab', 'treeitem'];

/**
 * An element that matches is skipped with all that lies below it. Linked elements match too, so a
 * second walk does not link them again.
 */
const STAYS_PLAIN = [
  ...AUTOLINK_SKIP_TAGS,
  ...CONTROL_ROLES.map((role) => `[role="${role}"]`),
  '[contenteditable]:not([contenteditable="false"])',
  `[${marks.noAutolink}]`,
  `[${marks.scriptureLinked}]`,
  `.${LINK_CLASS}`,
].join();

/**
 * At this size the set is emptied whole: memory stays bounded, and the texts are merely searched
 * anew.
 */
const REMEMBERED_TEXTS = 5000;
/**
 * Holds prose only, since the key is the bare text and the same words may cite something under a
 * scheme.
 */
const withoutReferences = new Set<string>();

export function holdsDigit(text: Text): boolean {
  return /\d/.test(text.data);
}

export function collectLinkableTextNodes(root: Node): Text[] {
  return runGeneratorSync(collectingSteps([root]));
}

/** The page may change between two steps, so the walk keeps its own list of what is to come. */
export function* collectingSteps(roots: Node[]): Steps<Text[]> {
  // One root may lie inside another; the set lists a text reached twice only once.
  const found = new Set<Text>();
  for (const root of roots) {
    // The walk tests what it visits but not what lies above a root, so the ancestors are tested
    // here.
    const toVisit = root.parentElement?.closest(STAYS_PLAIN) ? [] : [root];
    for (let node = toVisit.pop(); node; node = toVisit.pop()) {
      if (node instanceof Text) {
        if (holdsDigit(node) && citesScripture(node)) found.add(node);
      } else if (node instanceof Element && !node.matches(STAYS_PLAIN)) {
        // Pushed last child first, so that `pop` gives them in page order.
        for (let child = node.lastChild; child; child = child.previousSibling) toVisit.push(child);
      }
      yield;
    }
    yield;
  }
  return [...found];
}

function citesScripture(node: Text): boolean {
  const { data: text } = node;
  const isProse = !schemeOf(node);
  if (isProse && withoutReferences.has(text)) return false;
  if (refsIn(node).length > 0) return true;
  if (withoutReferences.size >= REMEMBERED_TEXTS) withoutReferences.clear();
  if (isProse) withoutReferences.add(text);
  return false;
}

/** Only of printed words. */
function schemeOf({ parentElement }: Text): RefScheme | undefined {
  const printed = parentElement?.closest(`[${marks.printedWords}]`);
  return (printed?.getAttribute(marks.printedWords) as RefScheme | null) ?? undefined;
}

/** Those of printed words are read as old books write them, and else as everybody does. */
export function refsIn(node: Text): ScriptureRef[] {
  // Where the two readings overlap, the scheme's wins; the ordinary ones that touch none of it are
  // merged in by position.
  const refs = findScriptureRefs(node.data, { verseExists });
  const scheme = schemeOf(node);
  if (!scheme) return refs;
  const old = findSchemeRefs(node.data, scheme, { verseExists });
  return inTextOrder([...old, ...refs.filter((ref) => !overlapsAny(ref, old))]);
}
