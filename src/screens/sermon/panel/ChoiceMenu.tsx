import { MenuItem, TextField } from '@mui/material';

interface Props<Value extends string | number> {
  name: string;
  /** Shown above the menu; without it the name is for screen readers alone. */
  hasLabel?: boolean;
  choices: { value: Value; label: string }[];
  value: Value;
  /** Each choice is a font, and shown in it. */
  showsFonts?: boolean;
  onChange(value: Value): void;
}

export function ChoiceMenu<Value extends string | number>(props: Props<Value>) {
  const { name, hasLabel, choices, value, showsFonts, onChange } = props;
  const isKnown = choices.some((choice) => choice.value === value);
  return (
    <TextField
      select
      size="small"
      label={hasLabel ? name : undefined}
      value={isKnown ? value : ''}
      onChange={({ target }) => onChange(target.value as Value)}
      slotProps={{ select: { SelectDisplayProps: { 'aria-label': name } } }}
    >
      {choices.map((choice) => (
        <MenuItem
          key={choice.value}
          value={choice.value}
          style={showsFonts ? { fontFamily: String(choice.value) } : undefined}
        >
          {choice.label}
        </MenuItem>
      ))}
    </TextField>
  );
}
