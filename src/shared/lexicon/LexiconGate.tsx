import type { ReactNode } from 'react';
import { ContentGate } from '@/kit/ContentGate';
import { LEXICON_INDEXES } from './lexiconBooks';
import type { LexiconSource } from './sources';

/** What a lexicon says of a word waits for the index of its book, or it would seem to lack the word. */
export function LexiconGate({ source, children }: { source?: LexiconSource; children: ReactNode }) {
  return source?.book ? <ContentGate needs={LEXICON_INDEXES}>{children}</ContentGate> : children;
}
