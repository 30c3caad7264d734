import { marks } from '@contract/marks';
import { type ComponentProps, type ReactElement, useState } from 'react';
import styles from './SidebarButton.module.css';

interface Props extends ComponentProps<'button'> {
  label: string;
  icon: ReactElement;
  rail: boolean;
  /** Stands beside it in place of the label. */
  tip?: string;
  /** The tip stays when the button is left. */
  holdsTip?: boolean;
}

/** A row of the sidebar. In the rail its label stands beside it while it is pointed at or focused. */
export function SidebarButton({ label, icon, rail, tip, holdsTip, ...button }: Props) {
  const [isPointedAt, setPointedAt] = useState(false);
  const showTip = () => setPointedAt(true);
  const hideTip = () => setPointedAt(false);

  return (
    <button
      type="button"
      aria-label={label}
      className={`${styles.button} ${rail ? styles.rail : ''}`}
      onPointerEnter={showTip}
      onPointerLeave={hideTip}
      onFocus={(event) => event.currentTarget.matches(':focus-visible') && showTip()}
      onBlur={hideTip}
      {...button}
    >
      {icon}
      {!rail && label}
      {rail && (isPointedAt || holdsTip) && (
        <span
          ref={placeAtButton}
          role="tooltip"
          {...{ [marks.overlay]: '1' }}
          className={styles.tip}
        >
          {tip ?? label}
        </span>
      )}
    </button>
  );
}

/** The sidebar, which scrolls, would cut off what stands in it. */
function placeAtButton(tip: HTMLElement | null): void {
  const button = tip?.parentElement?.getBoundingClientRect();
  if (!tip || !button) return;
  tip.style.top = `${button.top + button.height / 2}px`;
  tip.style.left = `${button.right + 8}px`;
}
