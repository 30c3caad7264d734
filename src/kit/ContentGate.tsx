import { on } from '@contract/events';
import {
  createContext,
  Fragment,
  type ReactNode,
  useContext,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
  useSyncExternalStore,
} from 'react';
import { manifestHash } from '@/store/content';
import { type Content, contentRevision, isBeingBuilt, whyMissing } from '@/store/contentStatus';
import styles from './ContentGate.module.css';

const subscribe = (listener: () => void) => on('qm-content-changed', listener);

/** Gives `whyMissing`, and renders the component again whenever the content build has moved on. */
export function useContentStatus(): typeof whyMissing {
  useSyncExternalStore(subscribe, contentRevision);
  return whyMissing;
}

/** Acts whenever a file or folder that was being built is there; "/" stands for all of them. */
export function useWhenBuilt(paths: string | string[], act: () => void): void {
  useContentStatus();
  const awaited = [paths].flat().filter(isBeingBuilt).length;
  const before = useRef(awaited);
  const actNow = useEffectEvent(act);
  useEffect(() => {
    if (awaited < before.current) actNow();
    before.current = awaited;
  }, [awaited]);
}

const MountAgain = createContext(() => {});

/**
 * Says in place of its children that the content is still being built, or could not be had. They
 * mount, and so load, when it arrives, and again when a file is built anew.
 */
export function ContentGate({ needs, children }: { needs: Content; children: ReactNode }) {
  const missing = useContentStatus()(needs);
  const version = useVersion(needs.path);
  const [attempt, setAttempt] = useState(0);
  const [mountAgain] = useState(() => () => setAttempt((last) => last + 1));
  if (!missing)
    return (
      <MountAgain value={mountAgain}>
        <Fragment key={`${version} ${attempt}`}>{children}</Fragment>
      </MountAgain>
    );
  return (
    <p role="status" className={styles.missing}>
      {missing}
    </p>
  );
}

/**
 * Counts the versions that a file has had. The manifest may come after the user has begun to work:
 * it then only names the version that is in use.
 */
function useVersion(path: string): number {
  const hash = manifestHash(path);
  const [known, setKnown] = useState({ hash, version: 0 });
  if (hash && hash !== known.hash)
    setKnown({ hash, version: known.hash ? known.version + 1 : known.version });
  return known.version;
}

interface LoadFailureProps {
  /** One sentence. */
  children: ReactNode;
  /** Mounts all that stands in the gate again, unless something else is named. */
  onRetry?: () => void;
}

/** In place of what could not be loaded: tries again when asked to, and when the content has changed. */
export function LoadFailure({ children, onRetry }: LoadFailureProps) {
  const mountAgain = useContext(MountAgain);
  const retry = useEffectEvent(onRetry ?? mountAgain);
  useEffect(() => on('qm-content-changed', () => retry()), []);
  return (
    <p role="status" className={styles.missing}>
      {children}{' '}
      <button type="button" onClick={onRetry ?? mountAgain}>
        Try again
      </button>
    </p>
  );
}
