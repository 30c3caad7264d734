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
  /** Without spans the text looks the same, in as few elements as can be. */
  hasWordSpans: boolean;
}

export function EnglishWordsCell({ verse, differing, hasWordSpans }: Props): ReactNode {
  const pieces = verseTokens(verse.text).map(({ text, runs, index, isWord, isSupplied }, place) => {
    const className = isWord && differing.has(index) ? styles.differing : undefined;
    const content = runs ? <VerseRuns runs={runs} /> : isSupplied ? <i>{text}</i> : text;
    if (typeof content === 'string' && !className && !(isWord && hasWordSpans)) return content;
    const link = isWord && hasWordSpans ? englishLinkProps(verse.num, englishKey(text)) : undefined;
    return (
      <span key={place} className={className} {...link}>
        {content}
      </span>
    );
  });
  return joinTexts(pieces);
}

/** `column` sets the keys of its words apart from those of the other columns. */
export function OriginalWordsCell(
  props: Props & { words: readonly OriginalWord[]; column: string },
): ReactNode {
  const { verse, words, column, differing, hasWordSpans } = props;
  const isHebrew = column === 'HEB';
  const pieces = words.flatMap((word, index) => {
    const text = isHebrew ? word.t.replaceAll('/', '') : word.t;
    const isDiffering = differing.has(index);
    const ketiv = isHebrew && ketivNote(word) ? (word as HebrewInterlinearWord) : undefined;
    // A maqaf joins its word to the next.
    const space = text.endsWith('־') ? '' : ' ';
    if (!hasWordSpans && !isDiffering && !ketiv) return [text, space];
    const card = hasWordSpans && {
      ...wordProps(columnWordKey(column, verse.num, index)),
      ...originalLinkProps(verse.num, word),
    };
    return [
      <span
        key={index}
        className={`${isHebrew ? '' : 'qm-gk'} ${isDiffering ? styles.differing : ''}`}
        style={ketiv?.nq && ketivDimStyle}
        {...card}
      >
        {text}
      </span>,
      ketiv && <KetivMark key={`ketiv-${index}`} word={ketiv} />,
      space,
    ];
  });
  return (
    <span lang={isHebrew ? 'he' : 'grc'} dir={isHebrew ? 'rtl' : 'ltr'} className={styles.original}>
      {joinTexts(pieces)}
    </span>
  );
}

export function columnWordKey(column: string, verse: number, index: number): string {
  return `${column}.${verse}.${index}`;
}

/** Texts that follow each other become one, and so one node of the page. */
function joinTexts(pieces: readonly ReactNode[]): ReactNode[] {
  const joined: ReactNode[] = [];
  for (const piece of pieces) {
    const last = joined.at(-1);
    if (typeof piece === 'string' && typeof last === 'string')
      joined[joined.length - 1] = last + piece;
    else if (piece) joined.push(piece);
  }
  return joined;
}
