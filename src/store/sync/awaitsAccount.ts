import { on } from '@contract/events';
import { useSyncExternalStore } from 'react';
import { isAccountLocal } from '../account/localAccount';
import { readSession } from '../account/session';
import { isMainWindow } from '../platform';
import { lastSyncResult } from './runSync';

/** A run that has fetched nothing new may end without an event. */
const LOOK_EVERY_MS = 1000;

/**
 * Until a run since the start has fetched all, what is not here may still be on its way: on a new
 * device that is everything.
 */
export const useAwaitsAccount = (): boolean => useSyncExternalStore(subscribe, isAwaited);

function isAwaited(): boolean {
  const isSignedIn = !isAccountLocal() && !readSession()?.isForgotten;
  return isSignedIn && isMainWindow() && !lastSyncResult()?.notes?.pull.ok;
}

function subscribe(listener: () => void): () => void {
  const timer = setInterval(() => {
    if (isAwaited()) return;
    clearInterval(timer);
    listener();
  }, LOOK_EVERY_MS);
  const stop = on('qm-sync-done', () => listener());
  return () => {
    clearInterval(timer);
    stop();
  };
}

export const ON_ITS_WAY =
  'Your work is being fetched from your account, and appears here as it comes.';
