/*
 * Draws one Hebrew or Greek word that stands behind an English one: its counts, a line that sums
 * it up, and its verses on demand. The verses are mounted only while the list is open, so their
 * texts are not looked up before, and closing the list also forgets that all were asked for. The
 * word's own button hands it to the caller for study, while a verse opens in the Bible.
 */
import type { EnglishLexFile } from '@contract/wordStudy';
import { getBookById } from '@core/bible/books';
import { plainVerseText } from '@core/bible/verseMarkup';
import { plural } from '@core/text/plural';
import { useState } from 'react';
import { findVerseText } from '@/scripture/bibleService';
import { openAtVerse } from '@/scripture/navigation';
import type { StudiedWord } from '../word/WordView';
import styles from './EnglishWordView.module.css';
import type { EnglishRow } from './lookUpEnglish';

interface Props {
  row: EnglishRow;
  name: EnglishLexFile['lex'][string];
  onStudyWord(word: StudiedWord): void;
}

/**
 * Keeps a common word from drawing all its verses at once. Of 100 verses 40 are drawn, with a
 * button for the whole list; with 40 or fewer there is no button.
 */
const FIRST_VERSES = 40;

export function EnglishWordRow({ row, name, onStudyWord }: Props) {
  const { strongs, nt, ot, verses, forms } = row;
  // A word without its original spelling is shown by its Strong's number instead.
  const { o = '', t = '', g, untagged } = name;
  const [isOpen, setOpen] = useState(false);
  // The letter before the number decides the language: H is Hebrew, and whatever else is taken as
  // Greek.
  const isHebrew = strongs.startsWith('H');
  const lang = isHebrew ? 'hebrew' : 'greek';
  // A testament without the word drops out of the sentence: 5 and 0 give "5× in the NT" alone,
  // while the header shows a dash for the 0.
  const counts = [nt > 0 && `${nt}× in the NT`, ot > 0 && `${ot}× in the OT`].filter(Boolean);

  return (
    <article
      data-testid="ew-row"
      data-strongs={strongs}
      data-nt={nt}
      data-ot={ot}
      className={styles.row}
    >
      <header>
        <button
          type="button"
          data-testid="ew-row-open"
          aria-label={`Open the Word Study entry for ${strongs}`}
          onClick={() => onStudyWord({ strong: strongs, lemma: o, lang })}
        >
          <span lang={isHebrew ? 'he' : 'grc'} dir={isHebrew ? 'rtl' : undefined}>
            {o || strongs}
          </span>{' '}
          <i>{t}</i> <b>{strongs}</b>
        </button>
        {!untagged && (
          <>
            <span data-testid="ew-count-nt" data-n={nt}>
              NT {nt ? `${nt}×` : '—'}
            </span>
            <span data-testid="ew-count-ot" data-n={ot}>
              OT {ot ? `${ot}×` : '—'}
            </span>
          </>
        )}
      </header>
      <p data-testid="ew-explain">
        {t || strongs} ({strongs}): {g ?? 'no gloss in the lexicon'}; as “{forms.join('”, “')}”{' '}
        {untagged ? '(not counted)' : counts.join(', ')}
      </p>
      <button
        type="button"
        data-testid="ew-verses-toggle"
        className={styles.link}
        aria-expanded={isOpen}
        onClick={() => setOpen(!isOpen)}
      >
        {isOpen
          ? 'Hide the verses'
          : `Show the ${plural(verses.length, untagged ? 'tagged verse' : 'verse')}`}
      </button>
      {isOpen && <Verses verses={verses} />}
    </article>
  );
}

function Verses({ verses }: { verses: number[] }) {
  const [showsAll, setShowsAll] = useState(false);
  // Shortening the list also skips the text lookup for the verses left out, since each Verse finds
  // its own.
  const shown = showsAll ? verses : verses.slice(0, FIRST_VERSES);
  return (
    <div data-testid="ew-verses" className={styles.verses}>
      {shown.map((id) => (
        <Verse key={id} id={id} />
      ))}
      {shown.length < verses.length && (
        <button
          type="button"
          data-testid="ew-verses-all"
          className={styles.link}
          onClick={() => setShowsAll(true)}
        >
          Showing {shown.length} of {verses.length.toLocaleString()} — show all
        </button>
      )}
    </div>
  );
}

function Verse({ id }: { id: number }) {
  // The id packs book, chapter and verse into one number, with three digits each for chapter and
  // verse. So 43003016 is book 43, and the rest, 3016, gives chapter 3 and verse 16.
  const book = getBookById(Math.floor(id / 1_000_000))?.name ?? '';
  const place = { book, chapter: Math.floor((id % 1_000_000) / 1000), verse: id % 1000 };
  const label = `${book} ${place.chapter}:${place.verse}`;
  const text = findVerseText(book, place.chapter, place.verse);
  return (
    <button
      type="button"
      data-testid="ew-verse"
      data-ref={label}
      onClick={() => openAtVerse('bible', place)}
    >
      <b>{label}</b> {plainVerseText(text)}
    </button>
  );
}
