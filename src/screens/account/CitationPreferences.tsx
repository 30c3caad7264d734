import { noteCitationStyles } from '@core/citations/formats';
import Card from '@mui/material/Card';
import FormControlLabel from '@mui/material/FormControlLabel';
import MenuItem from '@mui/material/MenuItem';
import Switch from '@mui/material/Switch';
import TextField from '@mui/material/TextField';
import Typography from '@mui/material/Typography';
import { useEffect, useRef } from 'react';
import { useTabVisible } from '@/kit/tabVisible';
import { takeAccountOpenSection } from '@/shared/library/bibliography/accountSection';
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

export function CitationPreferences() {
  const { style, showButton } = useStored(citationSettings);
  const card = useRef<HTMLDivElement>(null);
  const isVisible = useTabVisible();
  useEffect(() => {
    if (isVisible && takeAccountOpenSection() === 'preferences') card.current?.scrollIntoView();
  }, [isVisible]);

  return (
    <Card ref={card} className={styles.section}>
      <Typography variant="h6" component="h2">
        Citation Manager
      </Typography>
      <StyleSelect
        label="Citation style for Copy citation, RIS and BibTeX in the reader"
        options={noteCitationStyles}
        value={useStored(noteCitationStyle)}
        onChange={noteCitationStyle.set}
      />
      <StyleSelect
        label="Citation style (bibliography)"
        options={bibliographyStyles}
        value={style}
        onChange={(id) => setCitationSettings({ style: bibliographyStyle(id).id })}
      />
      <div>
        <FormControlLabel
          label="Show the bibliography button in the Library reader"
          control={<Switch checked={showButton} />}
          onChange={(_, isOn) => setCitationSettings({ showButton: isOn })}
        />
        <Typography variant="body2" color="textSecondary" data-testid="cm-prefs-hint">
          {showButton
            ? 'The button opens the bibliography while you read.'
            : 'The button is hidden. Books you open are still added; the bibliography is here.'}
        </Typography>
      </div>
      <div className={styles.frame} data-testid="cm-prefs-list">
        <BibliographyPanel />
      </div>
    </Card>
  );
}

interface StyleSelectProps {
  label: string;
  options: readonly { id: string; label: string }[];
  value: string;
  onChange(id: string): void;
}

function StyleSelect({ options, onChange, ...field }: StyleSelectProps) {
  return (
    <TextField select size="small" {...field} onChange={({ target }) => onChange(target.value)}>
      {options.map(({ id, label }) => (
        <MenuItem key={id} value={id}>
          {label}
        </MenuItem>
      ))}
    </TextField>
  );
}
