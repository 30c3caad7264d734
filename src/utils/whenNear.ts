import { runGeneratorSliced, type Steps } from './slices';

const NEAR = '900px';
const SLICE_MS = 6;

const waiting = new WeakMap<Element, () => void>();
const near = new Set<Element>();
let observer: IntersectionObserver | undefined;
let isWorking = false;

/** Does the work once the element is about to scroll into view, a few at a time. Gives its cancel. */
export function whenNear(element: Element, work: () => void): () => void {
  observer ??= new IntersectionObserver(onCrossing, { rootMargin: NEAR, scrollMargin: NEAR });
  waiting.set(element, work);
  observer.observe(element);
  return () => forget(element);
}

function forget(element: Element): void {
  observer?.unobserve(element);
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
      const work = waiting.get(element);
      forget(element);
      work?.();
      yield;
    }
  } finally {
    isWorking = false;
  }
}
