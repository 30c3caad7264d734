import { DEBATE_TAGS_FILE } from '@contract/debates';
import { type ReactNode, useMemo } from 'react';
import { ContentGate, LoadFailure } from '@/kit/ContentGate';
import { useSettled } from '@/kit/useSettled';
import type { Content } from '@/store/contentStatus';
import { failedTo } from '@/utils/errorReports';
import { DEBATES, loadDebateData } from './debateData';

/** The content build makes them last. */
const TAGS: Content = { ...DEBATES, path: DEBATE_TAGS_FILE };

interface Props {
  /** What the children need at first. */
  load?: () => Promise<void>;
  children: ReactNode;
}

/** Mounts its children once the debates can be read, and until then says why they can't. */
export function DebateGate({ load = loadDebateData, children }: Props) {
  return (
    <ContentGate needs={DEBATES}>
      <ContentGate needs={TAGS}>
        <WhenLoaded load={load}>{children}</WhenLoaded>
      </ContentGate>
    </ContentGate>
  );
}

function WhenLoaded({ load, children }: Required<Props>) {
  const loading = useMemo(
    () =>
      // A load that somebody else began may have met the file while it was still broken.
      load()
        .catch(load)
        .then(() => true)
        .catch(failedTo('load the debates', false)),
    [load],
  );
  const isLoaded = useSettled(loading);
  if (isLoaded) return children;
  return isLoaded === false && <LoadFailure>The historic debates could not be loaded.</LoadFailure>;
}
