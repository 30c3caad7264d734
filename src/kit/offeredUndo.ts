import { stepsDone } from '@/utils/undoHistory';

interface Offer {
  undo(): void;
  /** How many steps had been done before it. */
  after: number;
}

/** What the notices on the screen offer to take back, the latest last. */
let offers: readonly Offer[] = [];

/** Until the returned function is called, the keys for undo do this, before any screen hears of them. */
export function offerToKeys(undo: () => void): () => void {
  const offer = { undo, after: stepsDone() };
  offers = [...offers, offer];
  return () => {
    offers = offers.filter((it) => it !== offer);
  };
}

/** False when no notice offers anything, or something was done since that has an undo of its own. */
export function undoOffered({ evenIfOlder = false } = {}): boolean {
  const offer = offers.at(-1);
  if (!offer || (offer.after !== stepsDone() && !evenIfOlder)) return false;
  offer.undo();
  return true;
}
