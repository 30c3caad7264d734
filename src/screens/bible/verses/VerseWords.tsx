// biome-ignore-all lint/suspicious/noArrayIndexKey: the pieces of a verse have only their order
import type { ReactNode } from 'react';
import type { VerseText } from '@/scripture/bibleService';
import { VerseRuns } from '@/scripture/MarkedText';
import { type HighlightRecord, highlightAt, highlightColor } from '@/store/highlights';
import { type VerseToken, verseTokens } from './tokens';
import styles from './VerseWords.module.css';

interface Props {
  verse: VerseText;
  /** This verse's own. */
  highlights?: readonly HighlightRecord[];
  studied?: ReadonlySet<number>;
  /** The words that may render a word of another language. */
  glossed?: ReadonlySet<number>;
}

/** Each word in a span that carries its index, by which highlights, marks and selections find it. */
export function VerseWords({ verse, highlights, studied, glossed }: Props): ReactNode {
  const pieces = colored(verse, highlights).map((token, index) => {
    if (!token.isWord && !token.color) return content(token, index);
    return (
      <span
        key={index}
        className={token.color}
        data-wi={token.isWord ? token.index : undefined}
        data-vn={token.isWord ? verse.num : undefined}
        data-qm-hl={token.isWord && studied?.has(token.index) ? '1' : undefined}
        data-qm-gloss={token.isWord && glossed?.has(token.index) ? '' : undefined}
        data-band={token.isWord ? undefined : ''}
      >
        {content(token)}
      </span>
    );
  });
  // In one element they enter the page as one change, not as one for each word.
  return <span>{pieces}</span>;
}

/** The same to the eye, in as few elements as can be. */
export function PlainWords({ verse, highlights }: Props): ReactNode {
  const pieces: ColoredToken[] = [];
  for (const token of colored(verse, highlights)) {
    const last = pieces.at(-1);
    if (last && last.color === token.color && isPlain(last) && isPlain(token))
      last.text += token.text;
    else pieces.push(token);
  }
  return pieces.map((piece, index) =>
    piece.color ? (
      <span key={index} className={piece.color}>
        {content(piece)}
      </span>
    ) : (
      content(piece, index)
    ),
  );
}

/** With the class of its highlight. */
type ColoredToken = VerseToken & { color?: string };

function colored(verse: VerseText, highlights?: readonly HighlightRecord[]): ColoredToken[] {
  const tokens = verseTokens(verse.text);
  if (!highlights) return tokens;
  const colors = tokens
    .filter(({ isWord }) => isWord)
    .map(({ index }) => highlightAt(highlights, verse.num, index))
    .map((highlight) => highlight && styles[highlightColor(highlight.color)]);
  // A highlight runs on between two words of its colour.
  return tokens.map((token) => {
    const color = colors[token.index];
    return token.isWord || color === colors[token.index + 1] ? { ...token, color } : token;
  });
}

function isPlain({ runs, isSupplied }: VerseToken): boolean {
  return !runs && !isSupplied;
}

function content({ text, runs, isSupplied }: VerseToken, key?: number): ReactNode {
  if (runs) return <VerseRuns key={key} runs={runs} />;
  return isSupplied ? (
    <i key={key} className={styles.supplied}>
      {text}
    </i>
  ) : (
    text
  );
}
