import { marks } from '@contract/marks';
import { type ComponentProps, type ReactElement, type SyntheticEvent, useState } from 'react';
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
  const [tipTop, setTipTop] = useState(0);
  const [isPointedAt, setPointedAt] = useState(false);
  const hideTip = () => setPointedAt(false);

  function showTip({ currentTarget }: SyntheticEvent) {
    const { top, height } = currentTarget.getBoundingClientRect();
    setTipTop(top + height / 2);
    setPointedAt(true);
  }

  return (
    <button
      type="button"
      aria-label={label}
      className={`${styles.button} ${rail ? styles.rail : ''}`}
      onPointerEnter={showTip}
      onPointerLeave={hideTip}
      onFocus={(event) => event.currentTarget.matches(':focus-visible') && showTip(event)}
      onBlur={hideTip}
      {...button}
    >
      {icon}
      {!rail && label}
      {rail && (isPointedAt || holdsTip) && (
        <span
          role="tooltip"
          {...{ [marks.overlay]: '1' }}
          className={styles.tip}
          style={{ top: tipTop }}
        >
          {tip ?? label}
        </span>
      )}
    </button>
  );
}
