import { type ReactNode, useEffect, useRef, useState } from 'react';
import { idleTime } from '@/utils/slices';
import { useVersePopup } from '../popup/useVersePopup';

const loadLinker = () => import('./autolink');

/** Once the first screen stands */
function useLinker() {
  const [linker, setLinker] = useState<Awaited<ReturnType<typeof loadLinker>>>();
  useEffect(() => {
    idleTime().then(loadLinker).then(setLinker);
  }, []);
  return linker;
}

/** Makes links of the references in all that is drawn inside, but for sheets and drawers. */
export function LinkedReferences({ children }: { children: ReactNode }) {
  const wrapper = useRef<HTMLDivElement>(null);
  const linker = useLinker();
  useEffect(() => (wrapper.current ? linker?.keepLinked(wrapper.current) : undefined), [linker]);
  return (
    <div ref={wrapper} style={{ display: 'contents' }}>
      {children}
    </div>
  );
}

/** The same for the whole page, where a click on a link opens the pop-up. */
export function ScriptureAutolinker({ children }: { children: ReactNode }) {
  const linker = useLinker();
  const popup = useVersePopup();
  useEffect(() => (popup ? linker?.openLinksIn(popup) : undefined), [linker, popup]);
  return <LinkedReferences>{children}</LinkedReferences>;
}
