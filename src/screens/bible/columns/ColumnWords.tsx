// biome-ignore-all lint/suspicious/noArrayIndexKey: the pieces of a verse have only their order
import type { HebrewInterlinearWord } from '@contract/interlinear';
import { wordKey as englishKey } from '@core/bible/words';
import type { ReactNode } from 'react';
import { VerseRuns } from '@/scripture/MarkedText';
import { KetivMark, ketivDimStyle, ketivNote } from '@/shared/words/hebrew/ketiv';
import { wordProps } from '@/shared/words/wordElements';
import { verseTokens } from '../verses/tokens';
import styles from './ColumnWords.module.css';
import type { ColumnVerse, OriginalWord } from './readColumn';
import { englishLinkProps, originalLinkProps } from './wordLinks';

interface Props {
  verse: ColumnVerse;
  /** The indexes of the words that another column lacks. */
  differing: ReadonlySet<number>;
}

/**
 * Cuts the text into pieces, of which only the words get a span with link data; what lies between
 * them goes out without one.
 */
export function EnglishWordsCell({ verse, differing }: Props): ReactNode {
  // `index` counts the words and is what `differing` holds; `place` counts all pieces and serves
  // as the key.
  return verseTokens(verse.text).map(({ text, runs, index, isWord, isSupplied }, place) => {
    if (!isWord) return runs ? <VerseRuns key={place} runs={runs} /> : text;
    return (
      <span
        key={place}
        className={differing.has(index) ? styles.differing : undefined}
        {...englishLinkProps(verse.num, englishKey(text))}
      >
        {runs ? <VerseRuns runs={runs} /> : isSupplied ? <i>{text}</i> : text}
      </span>
    );
  });
}

/** `column` sets the keys of its words apart from those of the other columns. */
export function OriginalWordsCell(
  props: Props & { words: readonly OriginalWord[]; column: string },
): ReactNode {
  const { verse, words, column, differing } = props;
  const isHebrew = column === 'HEB';
  // Each word gives up to three pieces: itself, a mark where it has a ketiv note, and the space
  // after it.
  const pieces = words.flatMap((word, index) => {
    // Slashes inside a Hebrew word are not shown: "a/b" becomes "ab".
    const text = isHebrew ? word.t.replaceAll('/', '') : word.t;
    const ketiv = isHebrew && ketivNote(word) ? (word as HebrewInterlinearWord) : undefined;
    return [
      <span
        key={index}
        className={`${isHebrew ? '' : 'qm-gk'} ${differing.has(index) ? styles.differing : ''}`}
        style={ketiv?.nq && ketivDimStyle}
        {...wordProps(columnWordKey(column, verse.num, index))}
        {...originalLinkProps(verse.num, word)}
      >
        {text}
      </span>,
      ketiv && <KetivMark key={`ketiv-${index}`} word={ketiv} />,
      // A maqaf joins its word to the next.
      text.endsWith('־') ? '' : ' ',
    ];
  });
  // The direction is set on the whole run, so that in Hebrew the words too, not just their
  // letters, follow each other from right to left.
  return (
    <span lang={isHebrew ? 'he' : 'grc'} dir={isHebrew ? 'rtl' : 'ltr'} className={styles.original}>
      {pieces}
    </span>
  );
}

/**
 * The word cards find a word by this key, so the map behind them must be built with the same
 * index: the first word of verse 4 in the column GRC is "GRC.4.0".
 */
export function columnWordKey(column: string, verse: number, index: number): string {
  return `${column}.${verse}.${index}`;
}
