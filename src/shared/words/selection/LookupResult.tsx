/*
 * Shows what the dictionary has for a selected word or phrase, with buttons to copy it or to add
 * it to the user's document. Adding builds an evidence block and appends it. Success sets
 * `isSent`, which disables the button, shows "added" and starts a timer that calls `onDone`. After
 * a failure nothing changes here, so the user can try again.
 */
import { escapeHtml } from '@core/text/escapeHtml';
import CopyIcon from '@mui/icons-material/ContentCopy';
import SendIcon from '@mui/icons-material/PostAdd';
import { IconButton } from '@mui/material';
import { useEffect, useEffectEvent, useState } from 'react';
import { canOpenScreen } from '@/kit/openable';
import { appendToWriting } from '@/shared/documents/writing/appendToWriting';
import { newWritingBlock } from '@/shared/documents/writing/document';
import { copyToClipboard } from '@/utils/clipboard';
import { tryTo } from '@/utils/errorReports';
import { languageLabel } from './languages';
import type { SelectionLookup } from './lookupSelection';
import styles from './SelectionPopup.module.css';

/**
 * How long "added" can be read before the pop-up closes.
 */
const SENT_MS = 900;

/**
 * `selected` is the text as highlighted, which can differ from the dictionary form in
 * `result.head`. It is used for the note of the evidence only.
 */
interface Props {
  result: SelectionLookup;
  selected: string;
  onDone(): void;
}

export function LookupResult({ result, selected, onDone }: Props) {
  const { lang, head, gloss, exact, phrase, words, alternatives } = result;
  const [isSent, setIsSent] = useState(false);
  // Calls the latest `onDone` without being a dependency, so a parent that passes a new function
  // on each render does not restart the timer.
  const close = useEffectEvent(onDone);
  useEffect(() => {
    if (!isSent) return;
    const timer = setTimeout(close, SENT_MS);
    // Closing by other means within the 900 ms clears the timer, so `onDone` is not called a
    // second time.
    return () => clearTimeout(timer);
  }, [isSent]);

  function send() {
    if (tryTo('add the word to the document', () => appendToWriting(evidence(result, selected))))
      setIsSent(true);
  }

  // A phrase is not marked as "nearest dictionary form", even when `exact` is false. Where `words`
  // is given, its lines replace the gloss on screen, while Copy and the evidence still take
  // `gloss`. The status element is there before its text, so that screen readers announce "added"
  // when it appears.
  return (
    <div className={styles.result}>
      <div>
        <bdi className={phrase ? styles.original : styles.head}>{head}</bdi>{' '}
        <span className={styles.badge}>{languageLabel(lang)}</span>
      </div>
      {!exact && !phrase && <p className={styles.aside}>nearest dictionary form</p>}
      <div className={styles.gloss}>
        {(words ?? [gloss]).map((line) => (
          <p key={line}>{line}</p>
        ))}
      </div>
      {alternatives.length > 0 && (
        <p className={styles.aside}>
          also{' '}
          {alternatives
            .map((other) => `${languageLabel(other.lang)}: ${other.gloss.slice(0, 40)}`)
            .join(' · ')}
        </p>
      )}
      <div className={styles.actions}>
        <IconButton
          size="small"
          title="Copy"
          aria-label="Copy"
          onClick={() => copyToClipboard(`${head} — ${gloss}`)}
        >
          <CopyIcon fontSize="small" />
        </IconButton>
        {canOpenScreen('START_WRITING') && (
          <IconButton
            size="small"
            title="Send to Start Writing as evidence"
            aria-label="Send to Start Writing as evidence"
            disabled={isSent}
            onClick={send}
          >
            <SendIcon fontSize="small" />
          </IconButton>
        )}
        <span role="status">{isSent && 'added'}</span>
      </div>
    </div>
  );
}

function evidence({ lang, head, gloss }: SelectionLookup, selected: string) {
  const label = languageLabel(lang);
  // The block holds HTML, so a gloss such as "a <word>" has to be escaped to show its brackets as
  // text.
  const html = `<b>${escapeHtml(head)}</b> (${label}) — ${escapeHtml(gloss)}`;
  return newWritingBlock('evidence', html, {
    sources: [`${label} lexicon`],
    note: `Looked up from a highlight of "${selected}"`,
  });
}
