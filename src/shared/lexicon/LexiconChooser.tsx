/*
 * Lets the user pick a Greek lexicon and shows the word's entry from it. The choice lives in the
 * shared sources module and not in this component, so picking one here calls setLexiconChoice and
 * the new value returns through useLexiconChoice. A source with a book loads its text behind
 * LexiconGate; any other shows the children.
 */
import { wordLanguage } from '@core/text/wordLanguage';
import CircularProgress from '@mui/material/CircularProgress';
import NativeSelect from '@mui/material/NativeSelect';
import { type ReactNode, useId, useMemo } from 'react';
import { useSettled } from '@/kit/useSettled';
import { attempt } from '@/utils/attempt';
import styles from './LexiconChooser.module.css';
import { LexiconGate } from './LexiconGate';
import {
  findLexiconSource,
  GREEK_LEXICON_SOURCES,
  type LexiconSource,
  setLexiconChoice,
  useLexiconChoice,
} from './sources';
import { lexiconSourceText } from './sourceText';

interface Props {
  strongs?: string | null;
  lemma?: string | null;
  renderText?: (text: string, sourceId: string) => ReactNode;
  /** The built-in entry. */
  children?: ReactNode;
}

/** A Greek word's entry in the lexicon that the user picks here, or has picked anywhere else. */
export function LexiconChooser({ strongs, lemma, renderText, children }: Props) {
  const chosen = useLexiconChoice('greek');
  const source = findLexiconSource(chosen, 'greek');
  const label = useId();
  // Stands below the hooks because React needs them called in the same order on every render. A
  // Hebrew word gets the children alone, without a picker.
  if (wordLanguage({ strongs, lemma }) === 'hebrew') return children;

  return (
    <div
      data-testid="lexicon-chooser"
      data-lang="greek"
      data-lex-sources={GREEK_LEXICON_SOURCES.map(({ id }) => id).join(',')}
    >
      <div className={styles.picker}>
        <span id={label}>Lexicon</span>
        <NativeSelect
          disableUnderline
          value={chosen}
          inputProps={{ 'aria-labelledby': label }}
          onChange={({ target }) => setLexiconChoice(target.value, 'greek')}
        >
          {GREEK_LEXICON_SOURCES.map((source) => (
            <option key={source.id} value={source.id}>
              {source.label}
            </option>
          ))}
        </NativeSelect>
      </div>
      {source?.book ? (
        <LexiconGate source={source}>
          <SourceText source={source} strongs={strongs} lemma={lemma} renderText={renderText} />
        </LexiconGate>
      ) : (
        children
      )}
    </div>
  );
}

interface SourceTextProps extends Pick<Props, 'strongs' | 'lemma' | 'renderText'> {
  source: LexiconSource;
}

/**
 * Without a renderText the entry appears as plain text.
 */
function SourceText({ source, strongs, lemma, renderText = (text) => text }: SourceTextProps) {
  const { id, label } = source;
  // The load is kept until the source or the word changes, so a re-render of the parent doesn't
  // start it again.
  const loading = useMemo(
    () => attempt(lexiconSourceText(id, { strongs, lemma })),
    [id, strongs, lemma],
  );
  const loaded = useSettled(loading);
  if (!loaded) return <CircularProgress size={16} aria-label="Loading the entry" />;
  // Tested before the value, since a failed load would otherwise read as a missing entry.
  if (loaded.error) return <p className={styles.notice}>{label} could not be loaded.</p>;
  // An empty text counts as no entry, just as null does.
  if (!loaded.value) return <p className={styles.notice}>{label} has no entry for this word.</p>;
  return <div className={styles.text}>{renderText(loaded.value, id)}</div>;
}
