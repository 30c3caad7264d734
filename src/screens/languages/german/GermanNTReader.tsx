/*
 * Sets up the shared translation reader for the German text: where its data lie, what is said when
 * a chapter is missing, and how a word is explained and drawn.
 */
import type { ScreenProps } from '@/kit/screenProps';
import { TranslationReader } from '../translation/TranslationReader';
import type { Translation } from '../translation/translation';
import { explainGerman } from './explainGerman';
import styles from './GermanNTReader.module.css';

/**
 * Stands outside the component, so the reader gets the same object on every drawing.
 */
const LUTHER: Translation = {
  lang: 'german',
  reader: 'German Luther',
  edition: 'Luther 1912',
  path: '/data/german/',
  loading: 'Loading Luther 1912...',
  // An error and a chapter that simply has no data read differently; only the first is styled as
  // an error.
  missing: ({ book, chapter }, error) =>
    error ? (
      <p className={styles.error}>Error loading data: {error}</p>
    ) : (
      <p>
        No data for {book} {chapter}
      </p>
    ),
  // The parse of a German word is handed on as it stands.
  parse: ({ parse }) => parse,
  explain: explainGerman,
  drawTooltip: ({ t, g }) => (
    <div className={styles.tooltip}>
      <b>{t}</b>
      {g && <div>"{g}"</div>}
    </div>
  ),
};

/** Luther's New Testament. */
export default function GermanNTReader(screen: ScreenProps<'GERMAN NT'>) {
  return <TranslationReader translation={LUTHER} screen={screen} />;
}
