import type { MouseEvent } from 'react';
import { hostOf } from '@/utils/hostOf';
import styles from './panels.module.css';

interface Props {
  page: { url: string; title: string };
  /** Follows the host. */
  detail?: string;
  testId?: string;
  onOpen(url: string): void;
  onContextMenu?(event: MouseEvent): void;
}

/** A page in a list: its title, and below it where it is from. */
export function PageRow({ page, detail, testId, onOpen, onContextMenu }: Props) {
  const { url, title } = page;
  return (
    <button
      type="button"
      className={styles.row}
      title={url}
      data-testid={testId}
      onClick={() => onOpen(url)}
      onContextMenu={onContextMenu}
    >
      <span>{title || url}</span>
      <small>{[hostOf(url), detail].filter(Boolean).join(' · ')}</small>
    </button>
  );
}
