/*
 * A controlled drop-down over the entries of AUDIENCES: the key of an entry is the value handed
 * on, its name is what the user reads. The cast in onChange holds because the items are made from
 * those keys alone.
 */
import { MenuItem, TextField } from '@mui/material';
import { AUDIENCES, type Audience } from './lesson';

interface Props {
  value: Audience;
  onChange(audience: Audience): void;
  helperText?: string;
}

export function AudienceSelect({ value, onChange, helperText }: Props) {
  return (
    <TextField
      select
      fullWidth
      size="small"
      label="Audience"
      helperText={helperText}
      value={value}
      onChange={({ target }) => onChange(target.value as Audience)}
    >
      {Object.entries(AUDIENCES).map(([id, name]) => (
        <MenuItem key={id} value={id}>
          {name}
        </MenuItem>
      ))}
    </TextField>
  );
}
