import { type MouseEvent, type ReactNode, useContext, useMemo, useState } from 'react';
import styles from './Evidence.module.css';
import { EvidenceList } from './EvidenceList';
import { EvidenceListContext } from './EvidenceListHost';
import type { EvidenceItem } from './evidenceItems';

interface Props {
  items: readonly EvidenceItem[] | (() => readonly EvidenceItem[]) | undefined;
  /** The list's heading. */
  title: string;
  /** Counts with the same key open and close one list; the title without it. */
  idKey?: string;
  /** How this was counted. */
  how?: string;
  /** After the number. */
  suffix?: string;
  testid?: string;
  listTestid?: string;
  label?: string;
  className?: string;
  /** In place of the number. */
  children?: ReactNode;
}

/** A number that opens the verses behind it. */
export function EvidenceCount(props: Props) {
  const { items, title, idKey = title, how, suffix = '', testid = 'ws-count', children } = props;
  const { listTestid, label, className = children ? styles.bare : styles.count } = props;
  const host = useContext(EvidenceListContext);
  const [isOwnOpen, setOwnOpen] = useState(false);
  const list = useMemo(() => (typeof items === 'function' ? items() : (items ?? [])), [items]);
  const isOpen = host ? host.current?.key === idKey : isOwnOpen;

  function toggle(event: MouseEvent) {
    event.stopPropagation();
    if (host) host.toggle({ key: idKey, items: list, how, title, testid: listTestid });
    else setOwnOpen(!isOwnOpen);
  }

  return (
    <>
      <button
        type="button"
        data-testid={testid}
        data-n={list.length}
        aria-pressed={isOpen}
        aria-label={label ?? `${title}: ${list.length}${suffix} — show them`}
        title={how && `How this was counted: ${how}`}
        className={className}
        onClick={toggle}
      >
        {children ?? `${list.length.toLocaleString()}${suffix}`}
      </button>
      {!host && isOwnOpen && (
        <EvidenceList
          items={list}
          how={how}
          title={title}
          testid={listTestid}
          onClose={() => setOwnOpen(false)}
        />
      )}
    </>
  );
}

/** A bar as long as its share of the longest one. */
export function RateBar({ value, max }: { value: number; max: number }) {
  const width = Math.max(2, (100 * value) / (max || 1));
  return <span className={styles.bar} style={{ width: `${width}%` }} />;
}
