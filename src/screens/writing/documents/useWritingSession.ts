import type { ReceivedNavData } from '@contract/navigation';
import { type RefObject, useEffect, useState } from 'react';
import { createWritingSession, type WritingSession } from './writingSession';

/** Holds the open document for as long as the screen stands. */
export function useWritingSession(
  root: RefObject<HTMLElement | null>,
  request?: ReceivedNavData<'START_WRITING'> | null,
): WritingSession {
  const [session] = useState(createWritingSession);
  useEffect(() => session.start(root.current), [session, root]);
  // Each request is a new record, and one that is drawn again is not followed again.
  useEffect(() => {
    const id = request?.openDocId;
    if (id && typeof id === 'string') session.open(id);
  }, [session, request]);
  return session;
}
