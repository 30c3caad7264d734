import { on } from '@contract/events';
import { Fragment, type ReactNode, useSyncExternalStore } from 'react';
import { manifestHash } from '@/store/content';
import { type Content, contentRevision, whyMissing } from '@/store/contentStatus';
import styles from './ContentGate.module.css';

const subscribe = (listener: () => void) => on('qm-content-changed', listener);

/** Gives `whyMissing`, and renders the component again whenever the content build has moved on. */
export function useContentStatus(): typeof whyMissing {
  useSyncExternalStore(subscribe, contentRevision);
  return whyMissing;
}

/**
 * Says in place of its children that the content is still being built, or could not be had. They
 * mount, and so load, when it arrives, and again when a file is built anew.
 */
export function ContentGate({ needs, children }: { needs: Content; children: ReactNode }) {
  const missing = useContentStatus()(needs);
  if (!missing) return <Fragment key={manifestHash(needs.path)}>{children}</Fragment>;
  return (
    <p role="status" className={styles.missing}>
      {missing}
    </p>
  );
}
