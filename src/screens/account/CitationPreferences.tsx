/*
 * Lets the user choose citation styles and shows the bibliography beneath. The style for copied
 * citations has a store of its own, while the bibliography's style and its reader button share
 * citationSettings. A choice is written to the store and comes back through useStored, so no copy
 * is kept here.
 */
import { noteCitationStyles } from '@core/citations/formats';
import { BibliographyPanel } from '@/shared/library/bibliography/BibliographyPanel';
import {
  bibliographyStyle,
  bibliographyStyles,
  citationSettings,
  setCitationSettings,
} from '@/shared/library/bibliography/settings';
import { noteCitationStyle } from '@/shared/library/citations/noteStyle';
import { useStored } from '@/store/storedValue';
import styles from './AccountScreen.module.css';
import { ChoiceRow, SwitchRow } from './rows';

/**
 * Each change hands setCitationSettings just the one field that it concerns. The chosen
 * bibliography id goes through bibliographyStyle first, and the id of the style found is what gets
 * stored.
 */
export function CitationPreferences() {
  const { style, showButton } = useStored(citationSettings);
  return (
    <>
      <ChoiceRow
        label="Citation style for Copy citation, RIS and BibTeX in the reader"
        options={noteCitationStyles}
        value={useStored(noteCitationStyle)}
        onChange={noteCitationStyle.set}
      />
      <ChoiceRow
        label="Citation style (bibliography)"
        options={bibliographyStyles}
        value={style}
        onChange={(id) => setCitationSettings({ style: bibliographyStyle(id).id })}
      />
      <SwitchRow
        label="Show the bibliography button in the Library reader"
        hint={
          <span data-testid="cm-prefs-hint">
            {showButton
              ? 'The button opens the bibliography while you read.'
              : 'The button is hidden. Books you open are still added; the bibliography is here.'}
          </span>
        }
        isOn={showButton}
        onChange={(isOn) => setCitationSettings({ showButton: isOn })}
      />
      <div className={styles.frame} data-testid="cm-prefs-list">
        <BibliographyPanel />
      </div>
    </>
  );
}
