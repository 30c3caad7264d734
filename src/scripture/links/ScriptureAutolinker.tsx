import { type ReactNode, useEffect, useRef, useState } from 'react';
import { idleTime } from '@/utils/slices';
import { useVersePopup } from '../popup/useVersePopup';

const loadLinker = () => import('./autolink');

/** Makes links of the references in all that is drawn inside, once the first screen stands. */
export function ScriptureAutolinker({ children }: { children: ReactNode }) {
  const wrapper = useRef<HTMLDivElement>(null);
  const [linker, setLinker] = useState<Awaited<ReturnType<typeof loadLinker>>>();
  const popup = useVersePopup();

  useEffect(() => {
    idleTime().then(loadLinker).then(setLinker);
  }, []);
  useEffect(() => (wrapper.current ? linker?.keepLinked(wrapper.current) : undefined), [linker]);
  useEffect(() => (popup ? linker?.openLinksIn(popup) : undefined), [linker, popup]);

  return (
    <div ref={wrapper} style={{ display: 'contents' }}>
      {children}
    </div>
  );
}
