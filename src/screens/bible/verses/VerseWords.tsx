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
  return colored(props).map((token, index) => {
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
