/*
 * Shows a selected passage at once and, below it, the state of its translation: a busy line until
 * the promise settles, then the English with a warning, or a message for the error. The parent
 * owns the promise, which resolves to an attempt with a value or an error. The source and the
 * marked word stay visible during the wait and after a success, but give way to an error.
 */
import { CircularProgress } from '@mui/material';
import { useSettled } from '@/kit/useSettled';
import type { Attempt } from '@/utils/attempt';
import styles from './SelectionPopup.module.css';
import type { SelectedPassage } from './selectedPassage';
import { type Translation, TranslationFailure } from './translatePassage';

interface Props {
  passage: SelectedPassage;
  translation: Promise<Attempt<Translation>>;
}

export function TranslatedPassage({ passage: { text, cite, hit }, translation }: Props) {
  const settled = useSettled(translation);
  return (
    <div data-testid="seltranslate-result" className={styles.translation}>
      <p dir="auto" data-testid="seltranslate-original" className={styles.original}>
        {text}
      </p>
      {!settled && (
        <p className={styles.busy}>
          <CircularProgress size={14} /> translating…
        </p>
      )}
      {settled?.value && (
        <>
          <p data-testid="seltranslate-english">{withBold(settled.value.translation)}</p>
          <p className={styles.warning}>Machine translation — check the original</p>
        </>
      )}
      {settled?.error && <Failure error={settled.error} />}
      {!settled?.error && cite && (
        <p data-testid="seltranslate-cite" className={styles.aside}>
          {cite}
        </p>
      )}
      {!settled?.error && hit && (
        <p data-testid="seltranslate-hit" className={styles.aside}>
          Highlighted word: <b>{hit}</b>
        </p>
      )}
    </div>
  );
}

/**
 * An error with an empty message still gets a sentence, so that the alert is never blank.
 */
function Failure({ error }: { error: Error }) {
  // Only a TranslationFailure has this flag; an error of another kind, such as one from fetch, is
  // shown as an alert.
  const isComingSoon = error instanceof TranslationFailure && error.isComingSoon;
  return isComingSoon ? (
    <p role="status" data-testid="seltranslate-coming">
      {error.message}
    </p>
  ) : (
    <p role="alert" className={styles.error}>
      {error.message || 'The translation did not come back.'}
    </p>
  );
}

/** Bold stands between pairs of "**". */
function withBold(text: string) {
  // biome-ignore lint/suspicious/noArrayIndexKey: the text never changes.
  return text.split('**').map((part, i) => (i % 2 ? <b key={i}>{part}</b> : part));
}
