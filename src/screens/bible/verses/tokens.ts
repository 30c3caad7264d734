import { type MarkupRun, markupTokens, suppliedInBraces } from '@core/bible/verseMarkup';
import { isWord } from '@core/bible/words';

/** A word of a verse, or what stands between two words. */
export interface VerseToken {
  /** As it is shown, without the signs of supplied words. */
  text: string;
  /** Its word index; between words, that of the word before, or -1. */
  index: number;
  isWord: boolean;
  /** The translators added it. */
  isSupplied: boolean;
  /** Only where it is italic or bold, or breaks the line. */
  runs?: MarkupRun[];
}

export function verseTokens(marked: string): VerseToken[] {
  let index = -1;
  let isInGroup = false;
  return markupTokens(suppliedInBraces(marked)).map(({ token, runs }) => {
    const counts = isWord(token);
    if (counts) index += 1;
    const isSupplied = isInGroup || token.includes('{');
    isInGroup = isSupplied && token.lastIndexOf('}') <= token.lastIndexOf('{');
    const isStyled = runs.some(({ t, i, b }) => i || b || t.includes('\n'));
    return {
      text: withoutBraces(token),
      index,
      isWord: counts,
      isSupplied: counts && isSupplied,
      runs: isStyled ? runs.map((run) => ({ ...run, t: withoutBraces(run.t) })) : undefined,
    };
  });
}

/** The verse as it is read, without tags and signs. Its words have the same indexes. */
export function shownText(marked: string): string {
  return verseTokens(marked)
    .map(({ text }) => text)
    .join('');
}

/** A colour runs on between two words that both have it. */
export function colorTokens<Color extends string>(
  tokens: readonly VerseToken[],
  colorOf: (wordIndex: number) => Color | undefined,
): (VerseToken & { color?: Color })[] {
  const colors = tokens.filter(({ isWord }) => isWord).map(({ index }) => colorOf(index));
  return tokens.map((token) => {
    const color = colors[token.index];
    return token.isWord || color === colors[token.index + 1] ? { ...token, color } : token;
  });
}

function withoutBraces(text: string): string {
  return text.replace(/[{}]/g, '');
}
