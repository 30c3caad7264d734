import { TextField } from '@mui/material';
import styles from './LongText.module.css';

interface Props {
  /** For screen readers. */
  label: string;
  placeholder: string;
  /** How many lines it has at least. */
  lines: number;
  value: string;
  onChange(value: string): void;
}

/** Grows with its text, by the browser's own means: MUI measures all of it at each keystroke. */
export function LongText({ label, lines, onChange, ...props }: Props) {
  return (
    <TextField
      fullWidth
      multiline
      {...props}
      onChange={({ target }) => onChange(target.value)}
      slotProps={{
        input: { inputComponent: 'textarea' },
        htmlInput: {
          'aria-label': label,
          className: styles.text,
          style: { minHeight: `${lines}lh` },
        },
      }}
    />
  );
}
