/*
 * Draws a toggle button for each world category and reports clicks, while the caller keeps the
 * choice. With nothing picked all of them show as pressed.
 */
import { WORLD_CATEGORIES, type WorldCategory } from '@contract/timeline';
import styles from './CategoryChips.module.css';

/**
 * Object.entries gives plain string keys, so the cast restores their type.
 */
const CATEGORIES = Object.entries(WORLD_CATEGORIES) as [WorldCategory, string][];

interface Props {
  /** Empty for all. */
  picked: WorldCategory[];
  onPick(category: WorldCategory): void;
}

export function CategoryChips({ picked, onPick }: Props) {
  return CATEGORIES.map(([key, label]) => (
    <button
      key={key}
      type="button"
      className={styles.chip}
      aria-pressed={picked.length === 0 || picked.includes(key)}
      onClick={() => onPick(key)}
    >
      {label}
    </button>
  ));
}
