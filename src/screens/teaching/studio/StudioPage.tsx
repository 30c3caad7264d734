import { marks } from '@contract/marks';
import { Button } from '@mui/material';
import type { ReactNode } from 'react';
import { EmojiText } from '../EmojiText';
import styles from './StudioPage.module.css';

interface Props {
  title: ReactNode;
  subtitle: string;
  /** Left out where the toolbar leads back. */
  onBack?(): void;
  backLabel?: string;
  /** Stays in view beside the page. */
  side?: ReactNode;
  children: ReactNode;
}

/** A page of the studio, under the band with its title. */
export function StudioPage({
  title,
  subtitle,
  onBack,
  backLabel = '← Back',
  side,
  children,
}: Props) {
  return (
    <div className={styles.page} {...{ [marks.form]: '' }}>
      <header className={`${styles.banner} qm-noinvert`}>
        {onBack && (
          <Button variant="outlined" color="inherit" onClick={onBack}>
            {backLabel}
          </Button>
        )}
        <div>
          <h1>{titled(title)}</h1>
          <p>{subtitle}</p>
        </div>
      </header>
      <div className={side ? styles.columns : styles.column}>
        {side && <aside className={styles.side}>{side}</aside>}
        <div className={styles.main}>{children}</div>
      </div>
    </div>
  );
}

interface CardProps {
  title: ReactNode;
  hint?: string;
  /** At the right of the title. */
  action?: ReactNode;
  children?: ReactNode;
}

export function StudioCard({ title, hint, action, children }: CardProps) {
  return (
    <section className={`qm-headed ${styles.card}`}>
      <h2>{titled(title)}</h2>
      {hint && <p>{hint}</p>}
      {children}
      {action && <div className="qm-head-tools">{action}</div>}
    </section>
  );
}

function titled(title: ReactNode): ReactNode {
  return typeof title === 'string' ? <EmojiText>{title}</EmojiText> : title;
}

/** The buttons at the end of a page. */
export function StudioActions({ children }: { children: ReactNode }) {
  return <div className={styles.actions}>{children}</div>;
}
