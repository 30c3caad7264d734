/*
 * Draws the rows from which the preferences are built. SettingRow lays out a label, an optional
 * hint and a control; the switch and the menu are placed inside it. Both are controlled: they show
 * the value they are given and report a change through `onChange`, so the caller has to pass the
 * new value back for it to show.
 */
import Card from '@mui/material/Card';
import MenuItem from '@mui/material/MenuItem';
import Select from '@mui/material/Select';
import Switch from '@mui/material/Switch';
import Typography from '@mui/material/Typography';
import type { ReactNode } from 'react';
import styles from './AccountScreen.module.css';

export function Heading({ children }: { children: string }) {
  return <h2 className={styles.heading}>{children}</h2>;
}

interface RowProps {
  label: ReactNode;
  /** The grey second line. */
  hint?: ReactNode;
  children?: ReactNode;
}

/** What a setting is called, with its control at the right. */
export function SettingRow({ label, hint, children }: RowProps) {
  // Only undefined leaves the second line out; an empty string still renders its element.
  return (
    <Card className={styles.row}>
      <span className={styles.text}>
        <Typography variant="subtitle2" component="span">
          {label}
        </Typography>
        {hint !== undefined && (
          <Typography variant="caption" component="span" color="textSecondary">
            {hint}
          </Typography>
        )}
      </span>
      {children}
    </Card>
  );
}

interface SwitchProps {
  label: string;
  hint?: ReactNode;
  isOn: boolean;
  onChange(isOn: boolean): void;
}

/**
 * The visible label is not tied to the input, so the aria-label repeats it for screen readers.
 */
export function SwitchRow({ label, hint, isOn, onChange }: SwitchProps) {
  return (
    <SettingRow label={label} hint={hint}>
      <Switch
        checked={isOn}
        slotProps={{ input: { 'aria-label': label } }}
        onChange={(_, checked) => onChange(checked)}
      />
    </SettingRow>
  );
}

interface ChoiceProps {
  label: string;
  /**
   * Shown after the label, but not part of the control's accessible name.
   */
  tag?: string;
  options: readonly { id: string; label: string; short?: string }[];
  value: string;
  /**
   * Gets the chosen option's id as a plain string, which a caller with a narrower type must
   * convert.
   */
  onChange(id: string): void;
}

export function ChoiceRow({ label, tag, options, value, onChange }: ChoiceProps) {
  // A value that matches no option is passed to Select as an empty one, because MUI warns about
  // values outside its options. The control then stays blank until something is chosen.
  const shown = options.find(({ id }) => id === value);
  return (
    <SettingRow
      label={
        <>
          {label}
          {tag && <span className={styles.tag}>{tag}</span>}
        </>
      }
    >
      <Select
        size="small"
        value={shown ? value : ''}
        renderValue={() => shown?.short ?? shown?.label}
        slotProps={{ input: { 'aria-label': label } }}
        SelectDisplayProps={{ 'aria-label': label }}
        onChange={({ target }) => onChange(target.value)}
      >
        {options.map((option) => (
          <MenuItem key={option.id} value={option.id}>
            {option.label}
          </MenuItem>
        ))}
      </Select>
    </SettingRow>
  );
}
