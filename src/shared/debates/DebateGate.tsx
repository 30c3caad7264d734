import { DEBATE_TAGS_FILE } from '@contract/debates';
import { type ReactNode, useMemo } from 'react';
import { ContentGate, LoadFailure } from '@/kit/ContentGate';
import { useSettled } from '@/kit/useSettled';
import type { Content } from '@/store/contentStatus';
import { DEBATES, loadDebateData } from './debateData';

/** The content build makes them last. */
const TAGS: Content = { ...DEBATES, path: DEBATE_TAGS_FILE };

/** Mounts its children once the debates can be read, and until then says why they can't. */
export function DebateGate({ children }: { children: ReactNode }) {
  return (
    <ContentGate needs={DEBATES}>
      <ContentGate needs={TAGS}>
        <WhenLoaded>{children}</WhenLoaded>
      </ContentGate>
    </ContentGate>
  );
}

function WhenLoaded({ children }: { children: ReactNode }) {
  const load = useMemo(
    () =>
      loadDebateData().then(
        () => true,
        () => false,
      ),
    [],
  );
  const isLoaded = useSettled(load);
  if (isLoaded) return children;
  return isLoaded === false && <LoadFailure>The historic debates could not be loaded.</LoadFailure>;
}
