import { marks } from '@contract/marks';
import { type HTMLAttributes, useLayoutEffect, useRef, useState } from 'react';
import { useWorkbench } from '../context';
import styles from './tabs.module.css';

interface Props extends HTMLAttributes<HTMLDivElement> {
  tabId: string;
  active: boolean;
}

/** Shows a tab's host, which it takes in and hands on without touching the screen inside. */
export function TabSlot({ tabId, active, ...attributes }: Props) {
  const { hosts, shown } = useWorkbench();
  const [host] = useState(() => hosts.hostFor(tabId));
  const slot = useRef<HTMLDivElement>(null);
  const isOnView = active && shown;

  useLayoutEffect(() => {
    if (slot.current) host.moveInto(slot.current);
    return () => hosts.shelve(host);
  }, [hosts, host]);

  useLayoutEffect(() => {
    host.show(isOnView);
    return () => host.show(false);
  }, [host, isOnView]);

  return (
    <div
      ref={slot}
      className={styles.slot}
      aria-hidden={!isOnView}
      {...{ [marks.tabSlot]: '' }}
      {...attributes}
    />
  );
}
