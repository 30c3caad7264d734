/*
 * Shows the full Greek entry for a word, or a short one when the lexicon has none. The outer
 * component puts the gate for the lexicon in front, and the inner one follows the loading, finds
 * the entry and gives its card the actions that belong to the dialog drawn beside it.
 */
import type { WordKey } from '@core/text/wordLanguage';
import CircularProgress from '@mui/material/CircularProgress';
import { findGreekEntry } from '@/data/greekLexicon/entries';
import { GREEK_LEXICON, useGreekLexicon } from '@/data/greekLexicon/files';
import { ContentGate, LoadFailure } from '@/kit/ContentGate';
import { openAtVerse } from '@/scripture/navigation';
import { GreekEntryCard } from '@/shared/lexicon/GreekEntryCard';
import { ShortEntry } from './ShortEntry';
import { useOccurrenceDialogs } from './useOccurrenceDialogs';

interface Props {
  word: WordKey;
  fill?: boolean;
}

export function GreekWord(props: Props) {
  return (
    <ContentGate needs={GREEK_LEXICON}>
      <GreekEntry {...props} />
    </ContentGate>
  );
}

/**
 * A component of its own, so that its hooks run only when the gate renders its children.
 */
function GreekEntry({ word, fill }: Props) {
  const state = useGreekLexicon();
  const { actions, dialog } = useOccurrenceDialogs((book, chapter, verse) =>
    openAtVerse('greek', { book, chapter, verse }),
  );
  // These returns must stay below both hooks, which React needs in the same order on each render.
  if (state === 'failed') return <LoadFailure>The Greek lexicon could not be loaded.</LoadFailure>;
  if (state === 'loading') return <CircularProgress aria-label="Loading the entry" />;
  // Looked up only after loading has ended, so that no entry means a word the lexicon lacks.
  const entry = findGreekEntry(word);
  if (!entry) return <ShortEntry word={word}>No full lexicon entry for this word.</ShortEntry>;
  return (
    <div
      data-testid="lexicon-entry-greek"
      data-lex-lang="greek"
      data-lex-strongs={entry.strongs || word.strongs || ''}
    >
      <GreekEntryCard entry={entry} defaultExpanded fill={fill} {...actions} />
      {dialog}
    </div>
  );
}
