import { marks } from '@contract/marks';
import { VERSE_COUNTS_PATH } from '@core/bible/text';
import { preloadBuiltInFile } from '@/data/bibleFiles';
import { tryTo } from '@/utils/errorReports';
import { idleTime, nowMs, runGeneratorSliced } from '@/utils/slices';
import type { VersePopupControls } from '../popup/useVersePopup';
import { collectingSteps, collectLinkableTextNodes, holdsDigit } from './linkableText';
import { closestTo, LINK_CLASS, targetInAttributes, targetInLabel } from './linkElement';
import { linkTextNode } from './linkTextNode';
import './links.css';

const QUIET_MS = 200;
const SEARCH_SLICE_MS = 3;
/** Linking is quick, but Chromium then lays out each of these texts again: the most for a quick frame. */
const TEXTS_A_SLICE = { least: 4, most: 16 };
const QUICK_FRAME_MS = 8;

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
    let { least: count } = TEXTS_A_SLICE;
    await afterNextFrame();
    while (nodes.length > 0 && !stopped) {
      linkAll(nodes.splice(0, count));
      // Drops the records of its own changes.
      page.takeRecords();
      const isQuick = (await afterNextFrame()) < QUICK_FRAME_MS;
      count = isQuick ? Math.min(2 * count, TEXTS_A_SLICE.most) : TEXTS_A_SLICE.least;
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

/**
 * One slice a frame: left to itself, idle time comes only twenty times a second. Tells how many
 * milliseconds the page took to draw the frame.
 */
async function afterNextFrame(): Promise<number> {
  await new Promise(requestAnimationFrame);
  const startedAt = nowMs();
  await idleTime();
  return nowMs() - startedAt;
}

function linkAll(nodes: Text[]): void {
  for (const node of nodes) tryTo('link the references', () => linkTextNode(node));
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
    const { book, chapter, verse, rangeEnd, commaVerse, laterEnd } = to;
    showPopup(book, chapter, verse, event, rangeEnd, commaVerse, { laterEnd });
  }
  document.addEventListener('click', open, true);
  document.addEventListener('keydown', open, true);
  return () => {
    document.removeEventListener('click', open, true);
    document.removeEventListener('keydown', open, true);
  };
}
