/*
 * Lists the Bible passages a debate cites, first those cited by both debaters and then all of them
 * by book. The scripture file is counted up once by scriptureUsage, and both lists draw on the
 * same units through one row function, so a contested passage appears twice. Each row opens the
 * passage in the Bible, offers it to the study menu and jumps to the places that cite it. Whether
 * a book is open and whether a row shows all its places is held in those parts themselves.
 */
import { participantNames } from '@core/debates/catalogText';
import { type ScriptureUnit, scriptureUsage } from '@core/debates/scriptureUsage';
import { groupBy } from '@core/groupBy';
import { plural } from '@core/text/plural';
import { type ReactNode, useMemo, useState } from 'react';
import { LongList } from '@/kit/LongList';
import { shortTabLabel, verseUnitSheetItem } from '@/shared/debates/records';
import { AddToStudyMenu, type StudyPassage } from './addTo/AddToStudyMenu';
import styles from './guide.module.css';
import { useGuideFile } from './guideFiles';
import { Chip, LinkButton, Toggle } from './guideParts';
import type { GuideProps } from './guideProps';
import { verseUnitText } from './verseUnitText';

/**
 * Further places wait behind a "more" chip, which keeps most of a heavily cited passage's places
 * off its row.
 */
const PLACES_AT_FIRST = 6;
/** Of a passage whose places fit on its line. */
const ROW_HEIGHT = 40;

interface RowProps extends GuideProps {
  unit: ScriptureUnit;
  speakers: readonly string[];
}

/** Every passage that the debate cites: who cites it, how often and where. */
export function ScriptureUsedTab(props: GuideProps) {
  const { debate } = props;
  const shard = useGuideFile('scripture-usage', debate.id);
  // Runs before the checks below, because a hook may not come after an early return. So
  // scriptureUsage is also called while the file is loading or when there is none, and must accept
  // that.
  const usage = useMemo(() => scriptureUsage(shard, participantNames(debate)), [shard, debate]);
  // Undefined means still loading, while any other empty value means there is no index; the order
  // of the two checks keeps the messages apart.
  if (shard === undefined)
    return <p data-testid="scripture-loading">Loading the scripture index…</p>;
  if (!shard) {
    return (
      <p data-testid="scripture-none">The scripture index for this debate is not available.</p>
    );
  }

  const { total, distinct, bySpeaker, units } = usage;
  // Keeps the order of names in the file, so each row lists the speakers in the same order as the
  // summary. Names without a citation drop out.
  const speakers = shard.speakers.filter((name) => bySpeaker[name]);
  // The filter makes a new array, so sorting it leaves units in its own order for the list by
  // book. The most cited come first, and equal totals keep the order they had.
  const contested = units.filter((unit) => unit.contested).sort((a, b) => b.total - a.total);
  const row = (unit: ScriptureUnit) => (
    <ScriptureRow key={unit.key} {...props} unit={unit} speakers={speakers} />
  );

  return (
    <div data-testid="scripture-usage">
      <p data-testid="scripture-summary">
        <b>{total}</b> citations of <b>{distinct}</b> passages
        {speakers.length > 0 && ` (${countsOf(bySpeaker, speakers).join(', ')})`}.
      </p>
      <p className={styles.caption}>
        Found in the printed text by a program and checked by a second step; a verse quoted without
        naming it is not counted, and appendices and editors' notes are left out. A range counts for
        each verse in it.
      </p>
      <h3>Contested passages (cited by both debaters)</h3>
      {contested.length > 0 ? (
        <div data-testid="scripture-contested">
          <Rows units={contested} row={row} />
        </div>
      ) : (
        <p data-testid="scripture-no-contested">
          No verse was found that both debaters name by its number.
        </p>
      )}
      <h3>All passages, by book</h3>
      {[...groupBy(units, ({ book }) => book)].map(([book, inBook]) => (
        <ScriptureBook key={book} book={book} units={inBook} row={row} />
      ))}
    </div>
  );
}

/**
 * Leaves out speakers without a citation: counts of Smith 3 and Evans 0 give just "Smith 3". The
 * filter is needed for single rows, where a speaker of the debate may not cite that passage.
 */
function countsOf(bySpeaker: Record<string, number>, speakers: readonly string[]): string[] {
  return speakers.filter((name) => bySpeaker[name]).map((name) => `${name} ${bySpeaker[name]}`);
}

interface RowsProps {
  units: readonly ScriptureUnit[];
  row(unit: ScriptureUnit): ReactNode;
}

function Rows({ units, row }: RowsProps) {
  return (
    <LongList items={units} rowHeight={ROW_HEIGHT}>
      {row}
    </LongList>
  );
}

function ScriptureBook({ book, units, row }: RowsProps & { book: string }) {
  // Each book starts closed, and its rows exist only while it is open. Closing it therefore also
  // forgets which rows had been widened to all their places.
  const [isOpen, setOpen] = useState(false);
  // Citations are added up over the passages of the book: units with totals 3, 1 and 2 read "6
  // citations · 3 passages".
  const total = units.reduce((sum, unit) => sum + unit.total, 0);
  return (
    <section data-testid="scripture-book">
      <Toggle open={isOpen} data-testid="scripture-book-toggle" onClick={() => setOpen(!isOpen)}>
        <b>{book}</b>
        <small>
          {plural(total, 'citation')} · {plural(units.length, 'passage')}
        </small>
      </Toggle>
      {isOpen && <Rows units={units} row={row} />}
    </section>
  );
}

function ScriptureRow({ unit, speakers, debate, content, onJump, onBible }: RowProps) {
  const { key, book, chapter, verse, bySpeaker, places, contested } = unit;

  // Called when the study menu opens. The same text is used for a document and as the snapshot of
  // the sheet item, and the title is taken from that item, so whichever target the user picks gets
  // the same passage.
  function build(): StudyPassage {
    const text = verseUnitText(debate, unit, content);
    const sheetItem = verseUnitSheetItem({ debate, unit, snapshot: text });
    return { title: sheetItem.title, text, sheetItem };
  }
  return (
    <div className={styles.row} data-testid="scripture-row">
      <LinkButton
        title="Open in the Bible"
        data-testid="scripture-ref"
        onClick={() => onBible?.(book, chapter, verse)}
      >
        {key}
      </LinkButton>
      <span>{countsOf(bySpeaker, speakers).join(' · ')}</span>
      {contested && <b className={styles.contested}>cited by both</b>}
      <AddToStudyMenu inline={false} label="study" testId="verse-study" build={build} />
      <ScripturePlaces places={places} content={content} onJump={onJump} />
    </div>
  );
}

type PlacesProps = Pick<ScriptureUnit, 'places'> & Pick<GuideProps, 'content' | 'onJump'>;

function ScripturePlaces({ places, content, onJump }: PlacesProps) {
  const [showsAll, setShowsAll] = useState(false);
  // Nine places show six chips and "+3 more"; six or fewer show no extra chip. Once all are shown,
  // there is no way back to the short list while the row stays mounted.
  const shown = showsAll ? places : places.slice(0, PLACES_AT_FIRST);
  const hidden = places.length - shown.length;
  return (
    <>
      {shown.map(({ tab, para, speaker }) => {
        // Looked up by the tab number of the place, which is also handed over so that the label
        // can draw on both.
        const sitting = shortTabLabel(content[tab], tab);
        return (
          <Chip
            key={`${tab}:${para}:${speaker}`}
            aria-label={`${speaker}, ${sitting}, paragraph ${para + 1}`}
            data-testid="scripture-place"
            onClick={() => onJump?.(tab, para)}
          >
            {sitting} ¶{para + 1}
          </Chip>
        );
      })}
      {hidden > 0 && (
        <Chip className={styles.dashed} onClick={() => setShowsAll(true)}>
          +{hidden} more
        </Chip>
      )}
    </>
  );
}
