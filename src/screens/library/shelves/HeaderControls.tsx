import ClearIcon from '@mui/icons-material/Close';
import SearchIcon from '@mui/icons-material/Search';
import { Box, Chip, IconButton, InputBase } from '@mui/material';

const searchBox = {
  flex: '1 1 240px',
  gap: 1,
  height: 36,
  pr: 0.5,
  pl: 1.25,
  border: 1,
  borderRadius: '18px',
  bgcolor: 'var(--qm-lavender-pale)',
  fontSize: 13,
  '&.Mui-focused': { boxShadow: '0 0 0 2px var(--qm-lavender-mid)' },
};

export function SearchBox({ text, onChange }: { text: string; onChange(text: string): void }) {
  return (
    <InputBase
      data-testid="library-search"
      placeholder="Search by title, author, year, topic..."
      inputProps={{ 'aria-label': 'Search the library', spellCheck: false }}
      value={text}
      sx={{ ...searchBox, borderColor: text ? 'var(--qm-deep-plum)' : 'divider' }}
      startAdornment={<SearchIcon fontSize="small" color="action" />}
      endAdornment={
        text && (
          <IconButton size="small" aria-label="Clear search" onClick={() => onChange('')}>
            <ClearIcon fontSize="inherit" />
          </IconButton>
        )
      }
      onChange={(event) => onChange(event.target.value)}
      onKeyDown={({ key, currentTarget }) => {
        if (key !== 'Escape') return;
        onChange('');
        currentTarget.blur();
      }}
    />
  );
}

interface ChoiceProps<Key extends string> {
  label: string;
  testId?: string;
  choices: Record<Key, { label: string }>;
  chosen: Key;
  onChoose(key: Key): void;
}

export function ChoiceChips<Key extends string>(props: ChoiceProps<Key>) {
  const { label, testId, choices, chosen, onChoose } = props;
  return (
    <Box role="group" aria-label={label} data-testid={testId} sx={{ display: 'flex', gap: 0.75 }}>
      {(Object.keys(choices) as Key[]).map((key) => (
        <Chip
          key={key}
          size="small"
          label={choices[key].label}
          color={key === chosen ? 'primary' : 'default'}
          variant={key === chosen ? 'filled' : 'outlined'}
          aria-pressed={key === chosen}
          onClick={() => onChoose(key)}
        />
      ))}
    </Box>
  );
}
