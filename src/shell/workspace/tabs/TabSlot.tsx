/*
 * Places the tab's container inside its own div, tells it whether it can be seen, and parks it on
 * unmounting so that another slot can take it.
 */
import { marks } from '@contract/marks';
import { type HTMLAttributes, useLayoutEffect, useRef, useState } from 'react';
import { useWorkbench } from '../context';
import styles from './tabs.module.css';

interface Props extends HTMLAttributes<HTMLDivElement> {
  tabId: string;
  active: boolean;
}

/** Shows a tab's container, which it takes in and hands on without touching the screen inside. */
export function TabSlot({ tabId, active, ...attributes }: Props) {
  const { containers, shown } = useWorkbench();
  const [container] = useState(() => containers.hostFor(tabId));
  const slot = useRef<HTMLDivElement>(null);
  const isVisible = active && shown;

  // A layout effect, so the container is in place before the browser paints.
  useLayoutEffect(() => {
    if (slot.current) container.moveInto(slot.current);
    return () => containers.park(container);
  }, [containers, container]);

  // Kept apart from the move above: a change of visibility must not park the container and take it
  // in again.
  useLayoutEffect(() => {
    container.show(isVisible);
    return () => container.show(false);
  }, [container, isVisible]);

  return (
    <div
      ref={slot}
      className={styles.slot}
      aria-hidden={!isVisible}
      {...{ [marks.tabSlot]: '' }}
      {...attributes}
    />
  );
}
