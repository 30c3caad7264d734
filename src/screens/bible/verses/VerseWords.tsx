// biome-ignore-all lint/suspicious/noArrayIndexKey: the pieces of a verse have only their order
import type { ReactNode } from 'react';
import type { VerseText } from '@/scripture/bibleService';
import { VerseRuns } from '@/scripture/MarkedText';
import { type HighlightRecord, highlightAt, highlightColor } from '@/store/highlights';
import type { CeniBadge } from '../ceni/useCeniState';
import { colorTokens, type VerseToken, verseTokens } from './tokens';
import styles from './VerseWords.module.css';

interface Props {
  verse: VerseText;
  /** This verse's own. */
  highlights?: readonly HighlightRecord[];
  studied?: ReadonlySet<number>;
  /** The words that may render a word of another language. */
  glossed?: ReadonlySet<number>;
  /** The words of the open badge. */
  tint?: CeniBadge;
}

/** Each word in a span that carries its index, by which highlights, marks and selections find it. */
export function VerseWords(props: Props): ReactNode {
  const { verse, studied, glossed } = props;
  const pieces = colored(props).map((token, index) => {
    if (!token.isWord && !token.color) return tokenContent(token, index);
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
        {tokenContent(token)}
      </span>
    );
  });
  // In one element they enter the page as one change, not as one for each word.
  return <span>{pieces}</span>;
}

/** The same to the eye, in as few elements as can be. */
export function PlainWords(props: Props): ReactNode {
  const pieces: ColoredToken[] = [];
  for (const token of colored(props)) {
    const last = pieces.at(-1);
    if (last && last.color === token.color && isPlain(last) && isPlain(token))
      last.text += token.text;
    else pieces.push(token);
  }
  return pieces.map((piece, index) =>
    piece.color ? (
      <span key={index} className={piece.color}>
        {tokenContent(piece)}
      </span>
    ) : (
      tokenContent(piece, index)
    ),
  );
}

/** With the class of its highlight or tint. */
type ColoredToken = VerseToken & { color?: string };

function colored({ verse, highlights = [], tint }: Props): ColoredToken[] {
  const tokens = verseTokens(verse.text);
  if (highlights.length === 0 && !tint) return tokens;
  return colorTokens(tokens, (word) => {
    const highlight = highlightAt(highlights, verse.num, word);
    if (highlight) return styles[highlightColor(highlight.color)];
    return tint?.words.has(word) ? styles[tint.category] : undefined;
  });
}

function isPlain({ runs, isSupplied }: VerseToken): boolean {
  return !runs && !isSupplied;
}

export function tokenContent({ text, runs, isSupplied }: VerseToken, key?: number): ReactNode {
  if (runs) return <VerseRuns key={key} runs={runs} />;
  return isSupplied ? (
    <i key={key} className={styles.supplied}>
      {text}
    </i>
  ) : (
    text
  );
}
