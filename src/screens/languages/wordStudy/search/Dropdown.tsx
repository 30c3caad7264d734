import TextField from '@mui/material/TextField';

export interface DropdownOption {
  value: string;
  label: string;
  disabled?: boolean;
}

interface Props {
  label: string;
  value: string | null | undefined;
  options: readonly DropdownOption[];
  /** What the choice of nothing reads. */
  empty?: string;
  onChange(value: string | null): void;
  testid?: string;
}

/** The system's own list, which opens at once however long it is. */
export function Dropdown({ label, value, options, empty, onChange, testid }: Props) {
  return (
    <TextField
      select
      size="small"
      // Its width doesn't depend on the options, whose counts come later.
      sx={{ flex: '1 0 145px', maxWidth: 200, my: 0.5 }}
      label={label}
      value={value ?? ''}
      onChange={({ target }) => onChange(target.value || null)}
      slotProps={{
        select: { native: true },
        inputLabel: { shrink: true },
        htmlInput: { 'data-testid': testid },
      }}
    >
      {empty !== undefined && <option value="">{empty}</option>}
      {options.map((option) => (
        <option key={option.value} value={option.value} disabled={option.disabled}>
          {option.label}
        </option>
      ))}
    </TextField>
  );
}
