/*
 * Draws a button for each colour and reports the one that is clicked. Colours are told apart by
 * their exact string, which serves as key, as value and for the comparison with the chosen one, so
 * a list must not repeat a colour.
 */
import type { CSSProperties } from 'react';
import { colourName } from './colourName';
import styles from './Swatches.module.css';

interface Props {
  label: string;
  colours: readonly string[];
  /**
   * Must be written just as in `colours`; if left out, no swatch is pressed.
   */
  chosen?: string;
  /** What "transparent" stands for, as in "No fill". */
  none?: string;
  onChoose(colour: string): void;
}

export function Swatches({ label, colours, chosen, none = 'None', onChoose }: Props) {
  return (
    <fieldset aria-label={label} className={styles.swatches}>
      {colours.map((colour) => {
        // "transparent" has no colour to show, so it gets its own name and the data-none attribute
        // to be styled by.
        const name = colour === 'transparent' ? none : colourName(colour);
        return (
          <button
            key={colour}
            type="button"
            className="qm-small-target"
            title={name}
            aria-label={`${label}: ${name}`}
            aria-pressed={colour === chosen}
            data-none={colour === 'transparent' || undefined}
            style={{ '--colour': colour } as CSSProperties}
            // The selection must stay in the text.
            onMouseDown={(event) => event.preventDefault()}
            onClick={() => onChoose(colour)}
          />
        );
      })}
    </fieldset>
  );
}
