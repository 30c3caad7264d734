import { latestEvent, on, type PageEvent, type PageEvents } from '@contract/events';
import { useContext, useEffect, useEffectEvent, useRef, useState } from 'react';
import { TabAskedAt, useTabVisible } from './tabVisible';

/**
 * Follows an event of other panes. A hidden tab takes the last one only, once it is shown, and none
 * that is older than its `request`, the place that the user has last asked its screen for.
 */
export function useLatestEvent<E extends PageEvent>(
  event: E,
  isOn: boolean,
  follow: (detail: PageEvents[E]) => void,
  request?: unknown,
): void {
  const isVisible = useTabVisible();
  const askedAt = useContext(TabAskedAt);
  const [sentBefore] = useState(() => latestEvent(event));
  const missed = useRef<{ detail: PageEvents[E] }>(undefined);

  const receive = useEffectEvent((detail: PageEvents[E]) => {
    if (isVisible) follow(detail);
    else missed.current = { detail };
  });
  const catchUp = useEffectEvent(() => {
    if (missed.current) follow(missed.current.detail);
  });

  useEffect(() => (isOn ? on(event, receive) : undefined), [event, isOn]);
  // Ahead of the catching up: a tab is asked for a place and shown at once.
  // biome-ignore lint/correctness/useExhaustiveDependencies: each request is a new object.
  useEffect(() => {
    missed.current = undefined;
    if (sentBefore && sentBefore.at > askedAt) missed.current = sentBefore;
  }, [request]);
  useEffect(() => {
    if (isOn && !isVisible) return;
    if (isOn) catchUp();
    missed.current = undefined;
  }, [isOn, isVisible]);
}
