// biome-ignore-all lint/suspicious/noArrayIndexKey: the pieces of a verse have only their order
import type { ReactNode } from 'react';
import type { VerseText } from '../../scripture/bibleService';
import { MarkedText, VerseRuns } from '../../scripture/MarkedText';
import { bracesToItalics, suppliedInBraces } from '../../scripture/verseMarkup';
import { type HighlightRecord, highlightAt, highlightColor } from '../../store/highlights';
import { type VerseToken, verseTokens } from './tokens';
import styles from './VerseWords.module.css';

interface Props {
  verse: VerseText;
  /** This verse's own. */
  highlights?: readonly HighlightRecord[];
  studied?: ReadonlySet<number>;
}

/** Each word in a span that carries its index, by which highlights, marks and selections find it. */
export function VerseWords({ verse, highlights = [], studied }: Props) {
  const tokens = verseTokens(verse.text);
  const colors = tokens
    .filter(({ isWord }) => isWord)
    .map(({ index }) => highlightAt(highlights, verse.num, index))
    .map((highlight) => highlight && styles[highlightColor(highlight.color)]);

  return tokens.map((token, place) => {
    const color = colors[token.index];
    if (token.isWord)
      return (
        <span
          key={place}
          className={color}
          data-wi={token.index}
          data-vn={verse.num}
          data-qm-hl={studied?.has(token.index) ? '1' : undefined}
        >
          {content(token)}
        </span>
      );
    // A highlight runs on between two words of its colour.
    const band = color === colors[token.index + 1] ? color : undefined;
    if (!band && !token.runs) return token.text;
    return (
      <span key={place} className={band} data-band={band && ''}>
        {content(token)}
      </span>
    );
  });
}

function content({ text, runs, isSupplied }: VerseToken): ReactNode {
  if (runs) return <VerseRuns runs={runs} />;
  return isSupplied ? <i className={styles.supplied}>{text}</i> : text;
}

/** A verse without word spans, for where nothing is marked in it. */
export function PlainWords({ text }: { text: string }) {
  if (/<\/?[ib]>|\n/.test(text)) return <MarkedText text={bracesToItalics(text)} />;
  return suppliedInBraces(text)
    .split(/[{}]/)
    .map((piece, place) =>
      place % 2 === 0 ? (
        piece
      ) : (
        <i key={place} className={styles.supplied}>
          {piece}
        </i>
      ),
    );
}
