import { on, type PageEvent, type PageEvents } from '@contract/events';
import { useEffect, useEffectEvent, useRef } from 'react';
import { useTabVisible } from './tabVisible';

/** Follows an event of other panes. A hidden tab takes the last one only, once it is shown. */
export function useLatestEvent<E extends PageEvent>(
  event: E,
  isOn: boolean,
  follow: (detail: PageEvents[E]) => void,
): void {
  const isVisible = useTabVisible();
  const missed = useRef<{ detail: PageEvents[E] }>(undefined);

  const receive = useEffectEvent((detail: PageEvents[E]) => {
    if (isVisible) follow(detail);
    else missed.current = { detail };
  });
  const catchUp = useEffectEvent(() => {
    if (missed.current) follow(missed.current.detail);
  });

  useEffect(() => (isOn ? on(event, receive) : undefined), [event, isOn]);
  useEffect(() => {
    if (isOn && !isVisible) return;
    if (isOn) catchUp();
    missed.current = undefined;
  }, [isOn, isVisible]);
}
