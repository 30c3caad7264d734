import Card from '@mui/material/Card';
import MenuItem from '@mui/material/MenuItem';
import TextField from '@mui/material/TextField';
import Typography from '@mui/material/Typography';
import {
  GREEK_LEXICON_SOURCES,
  setLexiconChoice,
  useLexiconChoice,
} from '@/shared/lexicon/sources';
import styles from './AccountScreen.module.css';

export function LanguagePreferences() {
  return (
    <Card className={styles.section}>
      <Typography variant="h6" component="h2">
        Original languages
      </Typography>
      <TextField
        select
        size="small"
        label="Greek lexicon shown in word pop-ups"
        value={useLexiconChoice('greek')}
        onChange={({ target }) => setLexiconChoice(target.value, 'greek')}
      >
        {GREEK_LEXICON_SOURCES.map(({ id, label }) => (
          <MenuItem key={id} value={id}>
            {label}
          </MenuItem>
        ))}
      </TextField>
    </Card>
  );
}
