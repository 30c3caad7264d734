import { type ReactNode, useMemo } from 'react';
import { ContentGate } from '@/kit/ContentGate';
import styles from '@/kit/ContentGate.module.css';
import { useSettled } from '@/kit/useSettled';
import { DEBATES, loadDebateData } from './debateData';

/** Mounts its children once the debates can be read, and until then says why they can't. */
export function DebateGate({ children }: { children: ReactNode }) {
  return (
    <ContentGate needs={DEBATES}>
      <WhenLoaded>{children}</WhenLoaded>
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
  return (
    <p role="status" className={styles.missing}>
      {isLoaded === false && 'The historic debates could not be loaded.'}
    </p>
  );
}
