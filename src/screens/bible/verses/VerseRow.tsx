/*
 * Draws one verse: its number and words in the middle, the parts of each slot around them, and its
 * ink, if there is some, ahead of them. The row is memoised with its own comparison, so a change
 * at one verse leaves the others undrawn. That works only while `parts`, `studied`, `glossed` and
 * `tint` stay the same objects between renders, since they are compared by identity.
 */
import { NOT_NUMBERED_NOTE } from '@core/bible/verseMarkup';
import { memo } from 'react';
import type { VerseText } from '@/scripture/bibleService';
import type { HighlightRecord } from '@/store/highlights';
import { type InkItem, inkKey } from '@/store/ink';
import type { CeniBadge } from '../ceni/useCeniState';
import { VerseInk } from '../ink/VerseInk';
import type { Slot, VersePart } from './slots';
import styles from './VerseRow.module.css';
import { VerseWords } from './VerseWords';

interface Props {
  verse: VerseText;
  /** In lower case. */
  version: string;
  /** "John|3" */
  passage: string;
  isSelected: boolean;
  parts: readonly VersePart[];
  highlights?: readonly HighlightRecord[];
  studied?: ReadonlySet<number>;
  glossed?: ReadonlySet<number>;
  tint?: CeniBadge;
  ink?: readonly InkItem[];
}

export const VerseRow = memo(function VerseRow(props: Props) {
  const { verse, version, passage, isSelected, parts, highlights, studied, glossed, tint, ink } =
    props;
  // Parts of other slots become false, which React draws as nothing, so the order of the list
  // holds within a slot. The name is the key and must be unique in the list.
  const fill = (wanted: Slot) =>
    parts.map(({ name, slot, Part }) => slot === wanted && <Part key={name} verse={verse} />);

  // Tells whether a part is listed for the slot, not whether it draws something at this verse.
  const has = (wanted: Slot) => parts.some(({ slot }) => slot === wanted);

  return (
    <div
      id={`verse-${verse.num}`}
      className={`${styles.row} ${has('notes') ? styles.withNotes : ''}`}
      data-vrow={verse.num}
      data-qm-version={version}
      data-qm-ch={passage}
    >
      {ink && <VerseInk inkKey={inkKey(version, passage)} verse={verse.num} items={ink} />}
      {fill('above')}
      <div className={`${styles.words} ${has('margin') ? styles.withMargin : ''}`}>
        <div className={styles.column}>
          <p className={styles.text} data-verse-box="" aria-current={isSelected || undefined}>
            <VerseNumber verse={verse} />
            {fill('badges')}
            <span data-qm-reader="1">
              <VerseWords
                verse={verse}
                highlights={highlights}
                studied={studied}
                glossed={glossed}
                tint={tint}
              />
              {fill('afterText')}
            </span>
          </p>
          {fill('panels')}
        </div>
        {fill('margin')}
      </div>
      {fill('notes')}
      {fill('below')}
    </div>
  );
}, arePropsEqual);

/** A change anywhere reads all highlights and ink anew, so they are compared by what they say. */
function arePropsEqual(before: Props, after: Props): boolean {
  const isSame = (prop: keyof Props) => before[prop] === after[prop];
  // A missing list gives undefined and so differs from an empty one, which gives "[]".
  const saysSame = (prop: keyof Props) =>
    isSame(prop) || JSON.stringify(before[prop]) === JSON.stringify(after[prop]);
  // Only the props of the new render are walked: one left out of it would not count as a change.
  // `Verses` passes each of them, as undefined where there is nothing.
  return (Object.keys(after) as (keyof Props)[]).every((prop) =>
    prop === 'highlights' || prop === 'ink' ? saysSame(prop) : isSame(prop),
  );
}

function VerseNumber({ verse: { num, unnumbered } }: { verse: VerseText }) {
  if (!unnumbered) return <sup className={styles.number}>{num}</sup>;
  return (
    <sup
      className={styles.number}
      role="note"
      title={`Verse ${num} is ${NOT_NUMBERED_NOTE}`}
      aria-label={`verse ${num}, ${NOT_NUMBERED_NOTE}`}
      data-qm-unnumbered=""
    >
      {num}
    </sup>
  );
}
