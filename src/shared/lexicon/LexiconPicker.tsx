/*
 * Renders one radio chip for each source of a language. The choice is not held here: a click
 * passes the id to setLexiconChoice, and useLexiconChoice brings the stored value back, so pickers
 * of one language agree with each other.
 */
import type { Language } from '@core/text/wordLanguage';
import Chip from '@mui/material/Chip';
import styles from './LexiconPicker.module.css';
import { LEXICON_SOURCES, setLexiconChoice, useLexiconChoice } from './sources';

/**
 * Spoken name of the whole group, since the chips carry only the labels of the single lexicons.
 */
const NAMES = { greek: 'Greek lexicon', hebrew: 'Hebrew lexicon' };

/** All lexicons of a language side by side, the chosen one filled. */
export function LexiconPicker({ lang }: { lang: Language }) {
  const chosen = useLexiconChoice(lang);
  const sources = LEXICON_SOURCES[lang];
  return (
    <div
      role="radiogroup"
      aria-label={NAMES[lang]}
      data-testid="lex-picker"
      data-lang={lang}
      data-lex-sources={sources.map(({ id }) => id).join(',')}
      className={styles.picker}
    >
      {sources.map(({ id, label }) => (
        <Chip
          key={id}
          component="button"
          role="radio"
          aria-checked={id === chosen}
          color={id === chosen ? 'primary' : 'default'}
          variant={id === chosen ? 'filled' : 'outlined'}
          label={label}
          data-testid={`lex-source-${id}`}
          onClick={() => setLexiconChoice(id, lang)}
        />
      ))}
    </div>
  );
}
