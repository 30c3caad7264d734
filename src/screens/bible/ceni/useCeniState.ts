import { useEffect, useState } from 'react';
import type { CeniCategory } from './analyzeCeni';

/** The badge that is open: its words are tinted. */
export interface CeniBadge {
  verse: number;
  category: CeniCategory;
  words: ReadonlySet<number>;
}

export interface CeniState {
  badge?: CeniBadge;
  /** The verse whose card is open. */
  verse?: number;
  setBadge(badge?: CeniBadge): void;
  setVerse(verse?: number): void;
}

/** What is open in one chapter; another one starts with nothing open. */
export function useCeniState(chapter: object): CeniState {
  const [open, setOpen] = useState<Pick<CeniState, 'badge' | 'verse'> & { in: object }>();
  const { badge, verse } = open?.in === chapter ? open : {};
  const setBadge = (next?: CeniBadge) => setOpen({ in: chapter, badge: next, verse });

  useEffect(() => {
    if (!badge) return;
    const close = ({ target }: MouseEvent) => {
      const isBadge = target instanceof Element && target.closest('[data-ceni-badge]');
      if (!isBadge) setOpen((now) => now && { ...now, badge: undefined });
    };
    addEventListener('mousedown', close);
    return () => removeEventListener('mousedown', close);
  }, [badge]);

  return {
    badge,
    verse,
    setBadge,
    setVerse: (next) => setOpen({ in: chapter, badge, verse: next }),
  };
}
