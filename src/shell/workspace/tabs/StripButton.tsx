import type { ButtonHTMLAttributes } from 'react';
import styles from './tabs.module.css';

interface Props extends ButtonHTMLAttributes<HTMLButtonElement> {
  label: string;
}

/** A picture in a tab strip, with a name to speak and to show. */
export function StripButton({ label, ...attributes }: Props) {
  return (
    <button
      type="button"
      className={styles.button}
      aria-label={label}
      title={label}
      {...attributes}
    />
  );
}
