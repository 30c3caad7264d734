/*
 * Edits the sermon's text passage directly in the sermon document. A passage with a brace in it is
 * first drawn as a button showing the marked text; a click or a typed character swaps that for the
 * text field, and leaving the field swaps it back. A passage without braces is shown in the field
 * from the start.
 */
import { bracesToItalics } from '@core/bible/verseMarkup';
import { TextField } from '@mui/material';
import { type KeyboardEvent, useState } from 'react';
import { flushSync } from 'react-dom';
import { MarkedText } from '@/scripture/MarkedText';
import { useSelected } from '@/utils/observable';
import { changeSermon, sermonDocument } from '../document/sermonDocument';
import styles from './PassageField.module.css';

const LABEL = 'Text Passage';

/** A passage with supplied words is shown as it will be printed, until it is edited. */
export function PassageField() {
  const passage = useSelected(sermonDocument, ({ sermon }) => sermon.textPassage);
  // Set on focus for a plain passage too, so that typing the first brace does not turn the field
  // into the button in the middle of a word.
  const [isEditing, setEditing] = useState(false);
  const hasBraces = /[{}]/.test(passage);

  /** Who has come by Tab writes over it, as in any field. */
  function writeOver({ key, ctrlKey, altKey, metaKey }: KeyboardEvent): void {
    // Named keys such as Tab or Enter have a `key` longer than one character. Space and Enter
    // press the button by themselves, and shortcuts stay with the browser.
    if (key.length > 1 || key === ' ' || ctrlKey || altKey || metaKey) return;
    // The field must be mounted and have the focus before this key event ends, so that the
    // character lands in it; selecting its text then lets that character replace the old passage.
    flushSync(() => setEditing(true));
    if (document.activeElement instanceof HTMLInputElement) document.activeElement.select();
  }

  if (hasBraces && !isEditing)
    return (
      <button
        type="button"
        className={styles.view}
        data-testid="sc-passage-view"
        aria-label={`${LABEL} (click to edit)`}
        onClick={() => setEditing(true)}
        onKeyDown={writeOver}
      >
        <small>{LABEL}</small>
        <MarkedText text={bracesToItalics(passage)} />
      </button>
    );
  return (
    <TextField
      fullWidth
      size="small"
      label={LABEL}
      placeholder="e.g., John 3:16-21"
      autoFocus={isEditing && hasBraces}
      value={passage}
      onFocus={() => setEditing(true)}
      onBlur={() => setEditing(false)}
      onChange={({ target }) => changeSermon({ textPassage: target.value })}
      helperText={
        hasBraces && 'Words in {braces} were supplied by the translators; they show in italics.'
      }
    />
  );
}
