/*
 * Shows one button for each entry of INK_ICONS, tinted with the pen's colour as useInkPaint gives
 * it, and passes the entry's name, not its component, to onPick.
 */
import styles from './ink.module.css';
import { INK_ICONS } from './inkIcons';
import { useInkPaint } from './useInkPaint';

export function IconPicker({ color, onPick }: { color: string; onPick(icon: string): void }) {
  const paint = useInkPaint();
  return (
    <div className={styles.icons} role="toolbar" aria-label="Icons" style={{ color: paint(color) }}>
      {Object.entries(INK_ICONS).map(([name, Glyph]) => (
        <button
          key={name}
          type="button"
          title={name}
          aria-label={name}
          onClick={() => onPick(name)}
        >
          <Glyph width={24} height={24} />
        </button>
      ))}
    </div>
  );
}
