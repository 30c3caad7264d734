import { type ReactNode, useState } from 'react';
import styles from './OccurrenceGroups.module.css';
import type { Occurrence } from './scanGreekText';

interface OccurrenceGroup {
  name: string;
  occurrences: Occurrence[];
}

interface Props {
  groups: OccurrenceGroup[];
  /** How many stand open at first. */
  open: number;
  /** The head of a group; its name unless given. */
  label?: (name: string) => ReactNode;
  /** Draws what is inside an open group. */
  children: (group: OccurrenceGroup) => ReactNode;
}

/** In the order in which the groups first occur. */
export function groupOccurrences(
  occurrences: Occurrence[],
  nameOf: (occurrence: Occurrence) => string = ({ book }) => book,
): OccurrenceGroup[] {
  const groups = new Map<string, OccurrenceGroup>();
  for (const occurrence of occurrences) {
    const name = nameOf(occurrence);
    const group = groups.get(name) ?? { name, occurrences: [] };
    group.occurrences.push(occurrence);
    groups.set(name, group);
  }
  return [...groups.values()];
}

/** The largest first; equal ones keep their order. */
export function bySize(groups: OccurrenceGroup[]): OccurrenceGroup[] {
  return groups.toSorted((a, b) => b.occurrences.length - a.occurrences.length);
}

export function OccurrenceGroups({ groups, open, label, children }: Props) {
  return groups.map((group, position) => (
    <Group
      key={group.name}
      label={label?.(group.name) ?? group.name}
      group={group}
      isOpenAtFirst={position < open}
      draw={children}
    />
  ));
}

interface GroupProps {
  label: ReactNode;
  group: OccurrenceGroup;
  isOpenAtFirst: boolean;
  draw: Props['children'];
}

function Group({ label, group, isOpenAtFirst, draw }: GroupProps) {
  const [isOpen, setOpen] = useState(isOpenAtFirst);
  return (
    <details
      open={isOpen}
      onToggle={(event) => setOpen(event.currentTarget.open)}
      className={styles.group}
    >
      <summary>
        {label} <span className={styles.count}>{group.occurrences.length}</span>
      </summary>
      {isOpen && draw(group)}
    </details>
  );
}
