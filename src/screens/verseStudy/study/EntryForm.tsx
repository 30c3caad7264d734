/*
 * Asks for a verse reference and hands the typed text to `tab.study`.
 */
import Button from '@mui/material/Button';
import TextField from '@mui/material/TextField';
import { useState } from 'react';
import styles from './VerseStudy.module.css';
import type { VerseTab } from './verseTab';

export function EntryForm({ tab }: { tab: VerseTab }) {
  const [text, setText] = useState('');
  return (
    <form
      className={styles.entry}
      onSubmit={(event) => {
        // Without this the browser would submit the form itself and load the page anew.
        event.preventDefault();
        // Blank text is ignored. Anything else goes on as it was typed, with its outer spaces.
        if (text.trim()) tab.study(text);
      }}
    >
      <h1>Verse Study</h1>
      <p>Enter a verse to study — for example, John 3:16 or Acts 2:38.</p>
      <div>
        <TextField
          autoFocus
          size="small"
          placeholder="Type a reference…"
          value={text}
          onChange={(event) => setText(event.target.value)}
          slotProps={{ htmlInput: { 'aria-label': 'Reference' } }}
        />
        <Button type="submit" variant="contained">
          Study
        </Button>
      </div>
    </form>
  );
}
