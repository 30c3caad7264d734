import { createContext, type ReactNode, useMemo, useState } from 'react';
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
  const lists = useMemo(
    () => ({
      current,
      toggle: (list: OpenList) => setCurrent(current?.key === list.key ? null : list),
    }),
    [current],
  );
  return (
    <EvidenceListContext value={lists}>
      {children}
      {current && <EvidenceList {...current} onClose={() => setCurrent(null)} />}
    </EvidenceListContext>
  );
}
