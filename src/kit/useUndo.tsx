import { type ReactNode, useCallback, useState } from 'react';
import { UndoNotice } from './UndoNotice';

export type OfferUndo = (message: string, bringBack: () => void) => void;

interface Done {
  key: number;
  message: string;
  bringBack(): void;
}

/** Offers for a while to take back what was done last; the notice is drawn wherever the caller puts it. */
export function useUndo(): [offerUndo: OfferUndo, notice: ReactNode] {
  const [done, setDone] = useState<Done | null>(null);
  const offerUndo = useCallback<OfferUndo>(
    (message, bringBack) =>
      setDone((before) => ({ key: (before?.key ?? 0) + 1, message, bringBack })),
    [],
  );
  const notice = done && (
    <UndoNotice
      key={done.key}
      message={done.message}
      onUndo={done.bringBack}
      onClose={() => setDone(null)}
    />
  );
  return [offerUndo, notice];
}
