import { type HTMLAttributes, useMemo } from 'react';
import { sanitizeRichText } from '@/utils/sanitizeHtml';
import styles from './RichText.module.css';

/** Shows what `RichNoteEditor` wrote. Stored HTML also comes from imports and the sync. */
export function RichText({ html, sanitize = sanitizeRichText, className = '', ...rest }: Props) {
  const clean = useMemo(() => ({ __html: sanitize(html) }), [html, sanitize]);
  return (
    // biome-ignore lint/security/noDangerouslySetInnerHtml: it has just been sanitised.
    <div {...rest} className={`${styles.text} ${className}`} dangerouslySetInnerHTML={clean} />
  );
}

interface Props extends Omit<HTMLAttributes<HTMLDivElement>, 'children'> {
  html: string;
  sanitize?(html: string): string;
}
