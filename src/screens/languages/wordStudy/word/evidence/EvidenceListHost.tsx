import { createContext, type ReactNode, useMemo, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { EvidenceList } from './EvidenceList';
import type { EvidenceItem } from './evidenceItems';

interface OpenList {
  key: string;
  items: readonly EvidenceItem[];
  how?: string;
  title: string;
  testid?: string;
}

interface EvidenceLists {
  current: OpenList | null;
  /** Closes the open list when it has the same key. */
  toggle(list: OpenList): void;
}

export const EvidenceListContext = createContext<EvidenceLists | null>(null);

/** Shows the verses behind one of the counts in it, below them all. */
export function EvidenceListHost({ children }: { children: ReactNode }) {
  const [current, setCurrent] = useState<OpenList | null>(null);
  const header = useRef<HTMLElement>(null);
  const lists = useMemo(
    () => ({
      current,
      toggle(list: OpenList) {
        flushSync(() => setCurrent(current?.key === list.key ? null : list));
        // Below a long block it would open out of sight.
        header.current?.scrollIntoView({ block: 'nearest' });
      },
    }),
    [current],
  );
  return (
    <EvidenceListContext value={lists}>
      {children}
      {current && <EvidenceList {...current} headerRef={header} onClose={() => setCurrent(null)} />}
    </EvidenceListContext>
  );
}
