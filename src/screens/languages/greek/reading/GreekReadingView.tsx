/*
 * Shows a chapter as a page of running text under its heading, or a spinner or a short message
 * when there is no text to show.
 */
import CircularProgress from '@mui/material/CircularProgress';
import type { ChapterLoad } from '../../interlinear/useChapterLoad';
import type { ShownChapter } from '../greekChapter';
import styles from './GreekReadingView.module.css';
import { GreekText } from './GreekText';

export function GreekReadingView({ status, shown }: ChapterLoad<ShownChapter>) {
  // The spinner is for the first load; later the previous chapter stays in view until the next one
  // arrives.
  if (status === 'loading' && !shown)
    return (
      <div className={styles.message}>
        <CircularProgress size={28} />
      </div>
    );
  // Tested before drawing because an earlier chapter may still be in shown when the one asked for
  // is missing. The heading below is taken from shown, so it names the text that is drawn.
  if (status === 'missing' || !shown)
    return <p className={styles.message}>No text for this chapter.</p>;
  return (
    <article className={styles.chapter}>
      <h2>
        {shown.book} {shown.chapter}
      </h2>
      <GreekText chapter={shown} />
    </article>
  );
}
