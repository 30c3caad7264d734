import { TextField, type TextFieldProps } from '@mui/material';
import styles from './LongText.module.css';
import { useSteadyCaret } from './steadyCaret';

interface Props
  extends Pick<
    TextFieldProps,
    'className' | 'helperText' | 'placeholder' | 'size' | 'onBeforeInput'
  > {
  label: string;
  /** Otherwise the label is for screen readers only. */
  showsLabel?: boolean;
  /** How many lines it has at least. */
  lines: number;
  value: string;
  /** What the field is marked with, such as `PLACE_OF`. */
  marks?: Record<string, string | undefined>;
  onChange(value: string): void;
}

/** Grows with its text, by the browser's own means: MUI measures all of it at each keystroke. */
export function LongText({ label, showsLabel, lines, marks, onChange, ...props }: Props) {
  const caret = useSteadyCaret(props.value);
  return (
    <TextField
      fullWidth
      multiline
      {...props}
      label={showsLabel && label}
      onChange={({ target }) => onChange(target.value)}
      slotProps={{
        input: { inputComponent: 'textarea' },
        htmlInput: {
          ...marks,
          ...caret,
          'aria-label': showsLabel ? undefined : label,
          className: styles.text,
          style: { minHeight: `${lines}lh` },
        },
      }}
    />
  );
}
