/*
 * Sets two versions next to each other, one row for each verse number found in either. Both
 * chapters are loaded separately, so one side can be read while the other is still on its way or
 * has failed. The choice of versions is kept in the reader, and each selector replaces its own
 * side and passes the other on unchanged. A row gets just its own two verses, which lets it skip
 * drawing when they stay the same.
 */
import { getVersionInfo, VERSION_IDS } from '@core/bible/versions';
import { memo } from 'react';
import { versionContent } from '@/data/installed';
import { useContentStatus } from '@/kit/ContentGate';
import type { VerseText } from '@/scripture/bibleService';
import { ManuscriptsLine } from '../manuscripts/OpenManuscripts';
import { textBasis } from '../model/textBasis';
import { type ChapterState, useChapter } from '../model/useChapter';
import { useReader } from '../reader';
import { verseTokens } from '../verses/tokens';
import { useDrawnVerses } from '../verses/useDrawnVerses';
import { tokenContent } from '../verses/VerseWords';
import { Notice } from './Notice';
import styles from './SideBySide.module.css';

/** Two versions, verse against verse. */
export function SideBySide() {
  const { reference, sides, actions } = useReader();
  const [leftId, rightId] = sides;
  // The number of rows to draw so far; the list below is cut to it, so a long chapter need not be
  // drawn in one go.
  const count = useDrawnVerses();
  const left = useChapter(reference, leftId);
  const right = useChapter(reference, rightId);
  // The union of both sides. With 1, 2, 4 on the left and 1, 2, 3 on the right, the set holds 1,
  // 2, 4, 3, so it must be sorted. The comparison is by number, as the default one would put 10
  // before 2.
  const numbers = [...new Set([...left.verses, ...right.verses].map(({ num }) => num))].sort(
    (a, b) => a - b,
  );

  return (
    <article className={styles.frame}>
      <div className={styles.head} data-heads="">
        <VersionChoice
          side="Left"
          version={leftId}
          onChange={(id) => actions.setSides([id, rightId])}
        />
        <VersionChoice
          side="Right"
          version={rightId}
          onChange={(id) => actions.setSides([leftId, id])}
        />
      </div>
      {left.status !== 'loading' && <Notice text={left} testId="parallel-missing" />}
      {right.status !== 'loading' && <Notice text={right} testId="parallel-missing" />}
      {numbers.slice(0, count).map((num) => (
        <TwoVersionRow
          key={num}
          num={num}
          leftId={leftId}
          rightId={rightId}
          left={cellOf(left, num)}
          right={cellOf(right, num)}
          isSelected={num === reference.verse}
        />
      ))}
    </article>
  );
}

/**
 * The visible label is short and hidden from screen readers, which get the select with its own
 * name instead.
 */
function VersionChoice(props: { side: string; version: string; onChange(id: string): void }) {
  const { side, version, onChange } = props;
  const { reference, layers } = useReader();
  const { label, name } = getVersionInfo(version);
  const whyMissing = useContentStatus();
  // False while the layer is off. The line under the selector then stays away, as it does when
  // there is no basis to name.
  const basis = layers.basis && textBasis(version, reference.book);
  return (
    <div>
      <span className={styles.choice} title={name}>
        <span aria-hidden>{label} ▾</span>
        <select
          aria-label={`${side} version`}
          data-testid="bible-par-version"
          value={version}
          onChange={(event) => onChange(event.target.value)}
        >
          {VERSION_IDS.map(getVersionInfo).map(({ id, label, name }) => {
            // A reason here means that the version cannot be chosen now. The option is disabled
            // and shows that reason in place of its name.
            const missing = whyMissing(versionContent(id));
            return (
              <option key={id} value={id} disabled={Boolean(missing)}>
                {missing ?? `${label} — ${name}`}
              </option>
            );
          })}
        </select>
      </span>
      {basis && <small className={styles.basis}>{basis}</small>}
    </div>
  );
}

/** A verse; undefined where the version lacks it, null where its text is not at hand to tell. */
type Cell = VerseText | undefined | null;

function cellOf({ status, verses }: ChapterState, num: number): Cell {
  // An empty list of verses proves nothing in these two states. Null keeps the row from claiming
  // that the verse is absent from the version.
  if (status === 'loading' || status === 'not-available') return null;
  return verses.find((verse) => verse.num === num);
}

interface RowProps {
  num: number;
  leftId: string;
  rightId: string;
  left: Cell;
  right: Cell;
  isSelected: boolean;
}

/**
 * memo compares the props one by one. The verses keep their identity as long as the loaded chapter
 * does, and the selection arrives as a boolean, so selecting another verse redraws the row that
 * loses it and the row that gains it.
 */
const TwoVersionRow = memo(function TwoVersionRow(props: RowProps) {
  const { num, leftId, rightId, left, right, isSelected } = props;
  // Three outcomes: a verse with text is drawn word by word, null leaves the number alone, and an
  // undefined verse or one with empty text is reported as not in this text.
  const cell = (version: string, verse: Cell) => (
    <p data-translation={version}>
      <sup>{num}</sup>
      {verse?.text ? (
        <span data-qm-reader="1">{verseTokens(verse.text).map(tokenContent)}</span>
      ) : (
        verse !== null && <i className={styles.absent}>not in this text</i>
      )}
    </p>
  );
  return (
    <div data-vrow={num}>
      <div className={styles.row} data-verse-box="" aria-current={isSelected || undefined}>
        {cell(leftId, left)}
        {cell(rightId, right)}
      </div>
      <ManuscriptsLine verse={{ num }} />
    </div>
  );
});
