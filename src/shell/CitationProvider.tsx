import { type ReactNode, useMemo, useState } from 'react';
import { CitationContext, type CitationSource } from '@/kit/citationSource';
import { onDemand } from '@/kit/onDemand';

const CitationCopy = onDemand(() => import('@/shared/library/citations/CitationCopy'));

/** Knows the book being read. The code that cites it is loaded with the first book. */
export function CitationProvider({ children }: { children: ReactNode }) {
  const [source, setSource] = useState<CitationSource | null>(null);
  const [isUsed, setIsUsed] = useState(false);
  if (!isUsed && source) setIsUsed(true);

  const value = useMemo(() => ({ source, setSource }), [source]);
  return (
    <CitationContext value={value}>
      {children}
      {isUsed && <CitationCopy />}
    </CitationContext>
  );
}
