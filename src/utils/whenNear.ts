import { marks } from '@contract/marks';
import { runGeneratorSliced, type Steps } from './slices';

const NEAR = '900px';
const SLICE_MS = 6;

const observers = new WeakMap<Node, IntersectionObserver>();
const waiting = new WeakMap<Element, { work: () => void; observer: IntersectionObserver }>();
const near = new Set<Element>();
let isWorking = false;

/** Does the work once the element is about to scroll into view, a few at a time. Gives its cancel. */
export function whenNear(element: Element, work: () => void): () => void {
  const observer = observerFor(element);
  waiting.set(element, { work, observer });
  observer.observe(element);
  return () => forget(element);
}

/** A pane cuts off what lies beyond its edge, so that the margin only counts when seen from inside. */
function observerFor(element: Element): IntersectionObserver {
  const root = element.closest(`[${marks.tabContainer}]`) ?? document;
  const options = { root, rootMargin: NEAR, scrollMargin: NEAR };
  const observer = observers.get(root) ?? new IntersectionObserver(onCrossing, options);
  observers.set(root, observer);
  return observer;
}

function forget(element: Element): void {
  waiting.get(element)?.observer.unobserve(element);
  near.delete(element);
  waiting.delete(element);
}

function onCrossing(entries: IntersectionObserverEntry[]): void {
  for (const { target, isIntersecting } of entries) {
    if (isIntersecting) near.add(target);
    else near.delete(target);
  }
  if (!isWorking) runGeneratorSliced(workOff(), { budget: SLICE_MS });
}

function* workOff(): Steps<void> {
  isWorking = true;
  try {
    for (const element of near) {
      const work = waiting.get(element)?.work;
      forget(element);
      work?.();
      yield;
    }
  } finally {
    isWorking = false;
  }
}
