import { useRef } from 'react';
import { usePaneWidth } from '@/kit/paneWidth';
import styles from './ViewSelector.module.css';

interface Props<View extends string> {
  views: readonly { key: View; label: string }[];
  current: View;
  onPick(view: View): void;
}

/** The least width of a row of two, three and more buttons. */
const ROW_PX = [0, 0, 260, 400];
const LONG_ROW_PX = 620;

/** A row of buttons, or a list where they have no room. */
export function ViewSelector<View extends string>({ views, current, onPick }: Props<View>) {
  const box = useRef<HTMLDivElement>(null);
  const width = usePaneWidth(box);
  const isRow = !width || width >= (ROW_PX[views.length] ?? LONG_ROW_PX);

  return (
    <div ref={box} className={styles.box} data-qm-view-selector={isRow ? 'row' : 'dropdown'}>
      {isRow ? (
        views.map(({ key, label }) => (
          <button
            key={key}
            type="button"
            data-testid={`ol-view-${key}`}
            aria-pressed={key === current}
            data-qm-owns-click=""
            // The press, and not the click: an open word card would close in between.
            onPointerDown={(event) => {
              if (event.button !== 0) return;
              event.preventDefault();
              onPick(key);
            }}
            onClick={({ detail }) => detail === 0 && onPick(key)}
          >
            {label}
          </button>
        ))
      ) : (
        <select
          aria-label="View"
          data-testid="ol-view-select"
          value={current}
          data-qm-owns-click=""
          onChange={({ target }) => onPick(target.value as View)}
        >
          {views.map(({ key, label }) => (
            <option key={key} value={key}>
              {label}
            </option>
          ))}
        </select>
      )}
    </div>
  );
}
