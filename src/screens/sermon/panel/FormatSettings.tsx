/*
 * Draws the controls for the page format of the sermon document. They read docFormat from the
 * sermonDocument store and write single changes back through updateDocFormat, so the component
 * holds no state of its own and a change shows once the store has it.
 */
import {
  FormControlLabel,
  Slider,
  Switch,
  TextField,
  ToggleButton,
  ToggleButtonGroup,
} from '@mui/material';
import type { ReactNode } from 'react';
import { useSelected } from '@/utils/observable';
import { type DocFormat, headingSizeRange, WIDEST_MARGIN } from '../document/docFormat';
import { sermonDocument, updateDocFormat } from '../document/sermonDocument';
import { ChoiceMenu } from './ChoiceMenu';
import { LINE_SPACINGS, PAGE_SIZES } from './choices';
import styles from './FormatSettings.module.css';

/**
 * Maps each field to its own name or to never, then takes the union of the results.
 * Setting<boolean> thus admits 'showHeader' but not 'headerText', and a wrong name passed to
 * toggle fails to compile.
 */
type Setting<Value> = {
  [Name in keyof DocFormat]: DocFormat[Name] extends Value ? Name : never;
}[keyof DocFormat];

/**
 * The const assertion keeps the sides as literal types, so they can index the margins.
 */
const MARGINS = [
  ['top', 'Top'],
  ['right', 'Right'],
  ['bottom', 'Bottom'],
  ['left', 'Left'],
] as const;

export function FormatSettings() {
  const format = useSelected(sermonDocument, ({ docFormat }) => docFormat);
  // Margins are written as one object, so a change to one side must spread the other three or they
  // would be lost. An emptied field gives Number('') = 0, and 0 is shown as an empty field again.
  const { margins, titleAlignment } = format;

  // This and the two below are functions called while drawing, not components. A component
  // declared here would be a new type at each render, and React would remount it, so a text field
  // would lose the focus while the user types. The range of the slider is worked out from the text
  // size, and moves with it.
  const slider = (label: string, name: 'titleFontSize' | 'headingFontSize') => (
    <div className={styles.field}>
      {`${label} (${format[name]}pt)`}
      <Slider
        size="small"
        aria-label={label}
        {...headingSizeRange(name, format.fontSize)}
        value={format[name]}
        onChange={(_, value) => updateDocFormat({ [name]: value })}
      />
    </div>
  );
  // The double negation shows a missing value as off, and keeps the switch controlled.
  const toggle = (label: string, name: Setting<boolean>) => (
    <FormControlLabel
      label={label}
      control={
        <Switch
          size="small"
          checked={!!format[name]}
          onChange={(_, isOn) => updateDocFormat({ [name]: isOn })}
        />
      }
    />
  );
  const text = (placeholder: string, name: 'headerText' | 'footerText'): ReactNode => (
    <TextField
      size="small"
      placeholder={placeholder}
      value={format[name]}
      onChange={({ target }) => updateDocFormat({ [name]: target.value })}
      slotProps={{ htmlInput: { 'aria-label': placeholder } }}
    />
  );

  // A click on the alignment already chosen yields null, which is ignored so that one stays
  // chosen. Switching the header or footer off hides its text field but doesn't clear the text.
  return (
    <div className={styles.settings}>
      <ChoiceMenu
        hasLabel
        name="Page Size"
        choices={PAGE_SIZES}
        value={format.pageSize}
        onChange={(pageSize) => updateDocFormat({ pageSize })}
      />
      <ChoiceMenu
        hasLabel
        name="Line Spacing"
        choices={LINE_SPACINGS}
        value={format.lineSpacing}
        onChange={(lineSpacing) => updateDocFormat({ lineSpacing })}
      />
      {slider('Title Size', 'titleFontSize')}
      {slider('Heading Size', 'headingFontSize')}
      <fieldset>
        <legend>Margins (px)</legend>
        {MARGINS.map(([side, label]) => (
          <TextField
            key={side}
            size="small"
            type="number"
            label={label}
            value={margins[side] || ''}
            onChange={({ target }) =>
              updateDocFormat({ margins: { ...margins, [side]: Number(target.value) } })
            }
            slotProps={{ htmlInput: { min: 24, max: WIDEST_MARGIN, step: 12 } }}
          />
        ))}
      </fieldset>
      <fieldset>
        <legend>Title Align</legend>
        <ToggleButtonGroup
          exclusive
          size="small"
          value={titleAlignment}
          onChange={(_, value) => value && updateDocFormat({ titleAlignment: value })}
        >
          <ToggleButton value="left">Left</ToggleButton>
          <ToggleButton value="center">Center</ToggleButton>
          <ToggleButton value="right">Right</ToggleButton>
        </ToggleButtonGroup>
      </fieldset>
      <div className={styles.switches}>
        {toggle('Show Date', 'includeDate')}
        {toggle('Show Passage', 'includePassage')}
        {toggle('Page #', 'showPageNumbers')}
      </div>
      <div className={styles.switches}>
        {toggle('Header', 'showHeader')}
        {format.showHeader && text('Custom header', 'headerText')}
      </div>
      <div className={styles.switches}>
        {toggle('Footer', 'showFooter')}
        {format.showFooter && text('Custom footer', 'footerText')}
      </div>
    </div>
  );
}
