/** What the keys for undo take back first: what a notice offers, or has offered last. */
import { stepsDone } from '@/utils/undoHistory';

interface Offer {
  undo(): void;
  /** How many steps had been done before it. */
  after: number;
}

/** What the notices on the screen offer to take back, the latest last. */
let offers: readonly Offer[] = [];
/** The last one whose notice is gone, for who needs longer, or that had none. */
let past: Offer | undefined;

export function keepForKeys(undo: () => void): void {
  past = { undo, after: offers.at(-1)?.after ?? stepsDone() };
}

/** Until the returned function is called, the keys for undo do this, before any screen hears of them. */
export function offerToKeys(undo: () => void): () => void {
  const offer = { undo, after: stepsDone() };
  past = undefined;
  offers = [...offers, offer];
  return () => {
    offers = offers.filter((it) => it !== offer);
  };
}

/**
 * Takes back the latest step of all, or the latest that is offered, whatever was done since: while its
 * notice is `shown`, or at `any` time. False when there is none.
 */
export function undoOffered(which: 'latest' | 'shown' | 'any' = 'latest'): boolean {
  const offer = offers.at(-1) ?? (which === 'shown' ? undefined : past);
  if (!offer || (which === 'latest' && offer.after !== stepsDone())) return false;
  past = undefined;
  offer.undo();
  return true;
}
