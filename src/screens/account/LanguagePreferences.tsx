/*
 * Offers the choice of Greek lexicon for word pop-ups, read from and written to the shared lexicon
 * setting.
 */
import {
  GREEK_LEXICON_SOURCES,
  setLexiconChoice,
  useLexiconChoice,
} from '@/shared/lexicon/sources';
import { ChoiceRow } from './rows';

export function LanguagePreferences() {
  return (
    <ChoiceRow
      label="Greek lexicon shown in word pop-ups"
      options={GREEK_LEXICON_SOURCES}
      value={useLexiconChoice('greek')}
      onChange={(id) => setLexiconChoice(id, 'greek')}
    />
  );
}
