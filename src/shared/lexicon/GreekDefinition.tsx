import type { GreekLexiconEntry } from '@contract/lexicons';
import { refSchemeForSource } from '@core/bible/references/lexicons/schemes';
import type { ReactNode } from 'react';
import { MiniMarkdown } from '@/kit/MiniMarkdown';
import { ScriptureText } from '@/scripture/links/ScriptureText';
import styles from './GreekDefinition.module.css';
import { LexiconChooser } from './LexiconChooser';

interface Props {
  entry: GreekLexiconEntry;
  /** Follows the built-in definition. */
  children?: ReactNode;
}

/** What a Greek word means, in the lexicon of the user's choice. */
export function GreekDefinition({ entry, children }: Props) {
  const { strongs, lemma, definition } = entry;
  return (
    <LexiconChooser
      strongs={strongs}
      lemma={lemma}
      renderText={(text, sourceId) => <LinkedText text={text} sourceId={sourceId} />}
    >
      <MiniMarkdown text={definition} renderText={(text) => <LinkedText text={text} />} />
      <DefinitionSource />
      {children}
    </LexiconChooser>
  );
}

/** Whose the built-in definitions are. */
export const DefinitionSource = () => (
  <p className={styles.source}>
    After Abbott-Smith’s lexicon (1922), or Dodson’s where that has no entry.
  </p>
);

/** A text of a lexicon, with its references in that lexicon's own abbreviations as links. */
export function LinkedText({ text, sourceId }: { text: string; sourceId?: string }) {
  const scheme = refSchemeForSource(sourceId);
  return <ScriptureText text={text} scheme={scheme} style={{ fontFamily: 'inherit' }} />;
}
