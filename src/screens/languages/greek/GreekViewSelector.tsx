/*
 * Lets the user switch between the offered views, as buttons or as a select, depending on the
 * measured width of its own box. It keeps no choice itself: the current view comes in, and a pick
 * goes out through onPick.
 */
import { useRef } from 'react';
import { usePaneWidth } from '@/kit/paneWidth';
import styles from './GreekViewSelector.module.css';
import type { GreekView } from './state';

interface Props {
  views: { key: GreekView; label: string }[];
  current: GreekView;
  onPick(view: GreekView): void;
}

/** A row of buttons, or a list where they have no room. */
export function GreekViewSelector({ views, current, onPick }: Props) {
  const box = useRef<HTMLDivElement>(null);
  const width = usePaneWidth(box);
  // Before a width is known it counts as a row. At 500 pixels three views still get buttons, for
  // they need 400, while any other number needs 620 and becomes a list.
  const isRow = !width || width >= (views.length === 3 ? 400 : 620);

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
              // Only the main button picks. A click from the keyboard has a detail of 0 and is
              // handled by onClick, which skips mouse clicks so that nothing is picked twice.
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
          onChange={({ target }) => onPick(target.value as GreekView)}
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
