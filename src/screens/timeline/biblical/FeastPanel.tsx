/*
 * Shows the feasts in a drawer over the timeline screen, headed by today's date in the Hebrew
 * calendar where the platform can format it.
 */
import CloseIcon from '@mui/icons-material/Close';
import { IconButton } from '@mui/material';
import type { CSSProperties, RefObject } from 'react';
import { ScreenDrawer } from '@/kit/ScreenDrawer';
import { ignoreErrors } from '@/utils/ignoreErrors';
import { JEWISH_FEASTS } from '../feasts';
import styles from './FeastPanel.module.css';

interface Props {
  screen: RefObject<HTMLElement | null>;
  isOpen: boolean;
  onClose(): void;
}

/**
 * The drawer takes its accessible name from the heading inside Feasts, so the two ids must stay
 * the same. On a screen 320px wide it fills the width; on one of 1000px it takes 380px.
 */
export function FeastPanel(props: Props) {
  return (
    <ScreenDrawer {...props} width="min(380px, 100%)" aria-labelledby="tl-feasts">
      <Feasts onClose={props.onClose} />
    </ScreenDrawer>
  );
}

/**
 * A component of its own, so the date is worked out when the drawer renders its content and not
 * whenever FeastPanel runs.
 */
function Feasts({ onClose }: Pick<Props, 'onClose'>) {
  // Taken anew on each render, by the local date of the device. When it is undefined, the box for
  // it is left out.
  const today = hebrewDateToday();
  return (
    <div className={styles.panel}>
      <header>
        <h2 id="tl-feasts">Jewish Feasts &amp; Fulfillment</h2>
        <IconButton aria-label="Close" onClick={onClose}>
          <CloseIcon />
        </IconButton>
      </header>
      <p>
        The seven feasts of Leviticus 23 are a prophetic calendar of redemption — each fulfilled in
        Christ.
      </p>
      {today && (
        <div className={styles.today}>
          <small>Today on the Hebrew calendar</small>
          <b>{today}</b>
        </div>
      )}
      {JEWISH_FEASTS.map(({ name, hebrew, month, color, desc }) => (
        <article key={name} style={{ '--tone': color } as CSSProperties}>
          <h3>
            {name} <span>{month}</span>
          </h3>
          <i>{hebrew}</i>
          <p>{desc}</p>
        </article>
      ))}
    </div>
  );
}

/** Undefined on a platform that doesn't know the Hebrew calendar. */
function hebrewDateToday(): string | undefined {
  // Ignored: the platform may not know the Hebrew calendar.
  return ignoreErrors(() =>
    new Intl.DateTimeFormat('en-u-ca-hebrew', {
      day: 'numeric',
      month: 'long',
      year: 'numeric',
    }).format(),
  );
}
