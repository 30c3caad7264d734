/*
 * Shows Bible references as chips and loads the text of the chosen one. The row holds the choice,
 * and the verse below it fetches again when the reference or the preferred translation changes.
 * Failure reaches the display as null, which gives a message, while undefined means still loading
 * and draws nothing.
 */
import { findBookByShortName } from '@core/bible/books';
import { plainVerseText } from '@core/bible/verseMarkup';
import { Chip } from '@mui/material';
import { useMemo, useState } from 'react';
import { useSettled } from '@/kit/useSettled';
import { bibleService } from '@/scripture/bibleService';
import { useBiblePreferences } from '@/scripture/preferences';
import styles from './HebrewWordCard.module.css';

/** A row of references; the one that is chosen shows its verse. */
export function KeyVerses({ references }: { references: readonly string[] }) {
  // One reference at most is open; a second click on it sets null and closes it. The references
  // also serve as keys, so they must differ from each other.
  const [selected, setSelected] = useState<string | null>(null);
  return (
    <div className={styles.keyVerses}>
      {references.map((reference) => (
        <Chip
          key={reference}
          size="small"
          color="primary"
          variant={reference === selected ? 'filled' : 'outlined'}
          aria-pressed={reference === selected}
          label={reference}
          onClick={() => setSelected(reference === selected ? null : reference)}
        />
      ))}
      {selected && <KeyVerse reference={selected} />}
    </div>
  );
}

function KeyVerse({ reference }: { reference: string }) {
  const { preferredTranslation: version } = useBiblePreferences();
  // The memo keeps one promise for each pair of reference and version; without it every render
  // would start another fetch.
  const text = useSettled(useMemo(() => fetchVerseText(reference, version), [reference, version]));
  if (text === undefined) return null;
  return (
    <div role="status">
      <b>
        {reference} ({version.toUpperCase()})
      </b>
      {text ? <p>“{text}”</p> : <p>Verse text not available.</p>}
    </div>
  );
}

/** "Gen 1:1" in any version; null when it cannot be had. */
export async function fetchVerseText(reference: string, version: string): Promise<string | null> {
  // "1 Sam 16:7-9" gives "1 Sam", "16" and "7": the rest of a range is ignored. Text that does not
  // fit leaves all three undefined.
  const [, name, chapter, verse] = /^(.+?)\s+(\d+):(\d+)/.exec(reference) ?? [];
  const book = findBookByShortName(name);
  if (!book) return null;
  try {
    // getVerse below answers without waiting, so the book has to be loaded first.
    await bibleService.ensureRemoteBook(book.name, version);
    const found = bibleService.getVerse(
      book.name,
      Number(chapter),
      Number(verse),
      version.toLowerCase(),
    );
    return plainVerseText(found.text);
  } catch (error) {
    // Whatever throws above, from the loading to the markup, ends as null, so the promise does not
    // reject for it.
    console.warn('No text for the key verse:', reference, error);
    return null;
  }
}
