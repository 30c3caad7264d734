import { marks } from '@contract/marks';
import { VERSE_COUNTS_PATH } from '@core/bible/text';
import { preloadBuiltInFile } from '@/data/builtInBook';
import { ignoreErrors } from '@/utils/ignoreErrors';
import { idleTime, runGeneratorSliced } from '@/utils/slices';
import type { VersePopupControls } from '../popup/useVersePopup';
import { collectingSteps, collectLinkableTextNodes, holdsDigit } from './linkableText';
import { closestTo, LINK_CLASS, targetInAttributes, targetInLabel } from './linkElement';
import { linkTextNode } from './linkTextNode';
import './links.css';

const QUIET_MS = 200;
const SEARCH_SLICE_MS = 3;
/** Linking is quick, but Chromium then lays out each of these texts again. */
const TEXTS_A_SLICE = 16;

/** Links every reference under the root, in one piece. */
export function autolinkScripture(root: Node): void {
  linkAll(collectLinkableTextNodes(root));
}

/** Links what is and what comes under the root, until the returned function is called. */
export function keepLinked(root: Element): () => void {
  const waiting = new Set<Node>([root]);
  let timer: ReturnType<typeof setTimeout> | undefined;
  let stopped = false;
  let runs = preloadBuiltInFile(VERSE_COUNTS_PATH).then(run);

  async function run(): Promise<void> {
    const roots = [...waiting].filter((node) => root.contains(node));
    waiting.clear();
    // All are found before any is linked: the mark on a linked element hides what lies below it.
    const slices = { budget: SEARCH_SLICE_MS, yielder: afterNextFrame };
    const nodes = await runGeneratorSliced(collectingSteps(roots), slices);
    while (nodes.length > 0) {
      await afterNextFrame();
      if (stopped) return;
      linkAll(nodes.splice(0, TEXTS_A_SLICE));
      // Drops the records of its own changes.
      page.takeRecords();
    }
  }

  const page = new MutationObserver((changes) => {
    const news = changes.flatMap(nodesOf).filter(mayCite);
    if (news.length === 0) return;
    for (const node of news) waiting.add(node);
    clearTimeout(timer);
    timer = setTimeout(() => {
      runs = runs.then(run);
    }, QUIET_MS);
  });
  page.observe(root, {
    subtree: true,
    childList: true,
    characterData: true,
    attributeFilter: [marks.scriptureLinked],
  });

  return () => {
    stopped = true;
    page.disconnect();
    clearTimeout(timer);
  };
}

/** One slice a frame. Left to itself, idle time comes only twenty times a second. */
async function afterNextFrame(): Promise<void> {
  await new Promise(requestAnimationFrame);
  await idleTime();
}

function linkAll(nodes: Text[]): void {
  for (const node of nodes) ignoreErrors(() => linkTextNode(node));
}

function nodesOf({ type, target, addedNodes }: MutationRecord): Node[] {
  return type === 'childList' ? [...addedNodes] : [target];
}

function mayCite(node: Node): boolean {
  if (node instanceof Text) return holdsDigit(node);
  if (!(node instanceof Element) || node.hasAttribute(marks.scriptureLinked)) return false;
  // What waits is kept in memory: every chapter, for as long as the user turns pages.
  return !node.closest(`[${marks.noAutolink}]`);
}

/** Opens every link of the page in the pop-up, before any screen receives the click or the key. */
export function openLinksIn({ showPopup }: VersePopupControls): () => void {
  function open(event: MouseEvent | KeyboardEvent): void {
    if ('key' in event && event.key !== 'Enter') return;
    const link = closestTo(event, `.${LINK_CLASS}`);
    const to = link && (targetInAttributes(link) ?? targetInLabel(link));
    if (!to) return;
    event.preventDefault();
    event.stopPropagation();
    showPopup(to.book, to.chapter, to.verse, event, to.rangeEnd, to.commaVerse);
  }
  document.addEventListener('click', open, true);
  document.addEventListener('keydown', open, true);
  return () => {
    document.removeEventListener('click', open, true);
    document.removeEventListener('keydown', open, true);
  };
}
