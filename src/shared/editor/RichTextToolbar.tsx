/*
 * Draws the row of formatting buttons. Each button hands an editing command, and for colours a
 * value, to `apply`; the toolbar itself keeps no state and never touches the text.
 */
import { COLORS } from '@contract/colors';
import { ButtonBase, Tooltip } from '@mui/material';
import type { ReactNode } from 'react';
import styles from './RichNoteEditor.module.css';
import type { EditCommand } from './richTextEditing';

/**
 * The name ends up in the button's label, such as "Highlight yellow", and the colour both paints
 * the swatch and is the value that the command gets.
 */
const HIGHLIGHTS = { yellow: '#fff59d', green: '#c8e6c9', pink: '#f8bbd0', blue: '#bbdefb' };
const TEXT_COLORS = {
  red: COLORS.red,
  blue: COLORS.blue,
  green: COLORS.green,
  purple: COLORS.purple,
};

export function RichTextToolbar({ apply }: { apply(command: EditCommand, value?: string): void }) {
  // The label is also the React key, so no two buttons from the same list may share one.
  function tool(label: string, face: ReactNode, command: EditCommand, value?: string) {
    return (
      <Tooltip key={label} title={label}>
        <ButtonBase
          className={styles.tool}
          // The selection must stay in the text.
          onMouseDown={(event) => event.preventDefault()}
          onClick={() => apply(command, value)}
        >
          {face}
        </ButtonBase>
      </Tooltip>
    );
  }

  // The face of a colour button has no text, so its tooltip has to name the colour.
  const swatch = (className: string | undefined, background: string) => (
    <span className={className} style={{ background }} />
  );

  return (
    <div role="toolbar" aria-label="Formatting" className={styles.toolbar}>
      {tool('Bold', <b>B</b>, 'bold')}
      {tool('Italic', <i>I</i>, 'italic')}
      {tool('Underline', <u>U</u>, 'underline')}
      <span className={styles.separator} />
      {Object.entries(HIGHLIGHTS).map(([name, color]) =>
        tool(`Highlight ${name}`, swatch(styles.circle, color), 'hiliteColor', color),
      )}
      <span className={styles.separator} />
      {Object.entries(TEXT_COLORS).map(([name, color]) =>
        tool(`Text color ${name}`, swatch(styles.square, color), 'foreColor', color),
      )}
    </div>
  );
}
