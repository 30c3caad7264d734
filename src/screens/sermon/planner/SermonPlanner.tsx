/*
 * Draws the screen on which a year of sermons is planned, and keeps what it shows: the year and
 * the chosen date. The plan comes from the store; the days of the year and the colours of the
 * series are worked out from it and handed to the wheel and the table, which report a chosen date
 * back. That date opens the form, and is dropped when the year or the weekday changes. Typed texts
 * wait in planTexts before they are stored, so they are flushed before printing and when the
 * screen goes away.
 */
import { parseDateKey, WEEKDAY_NAMES } from '@core/calendar';
import { groupBy } from '@core/groupBy';
import PreviousIcon from '@mui/icons-material/ChevronLeft';
import NextIcon from '@mui/icons-material/ChevronRight';
import PrintIcon from '@mui/icons-material/Print';
import { Button, IconButton, MenuItem, TextField } from '@mui/material';
import { type CSSProperties, useEffect, useMemo, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { usePhoneWidth } from '@/kit/phoneWidth';
import { sermonPlan } from '@/store/sermonPlan';
import { useStored } from '@/store/storedValue';
import { DayPanel } from './DayPanel';
import { PlanTable } from './PlanTable';
import { type SeriesColors, seriesColors } from './plan';
import { changePlan, flushPlanTexts } from './planTexts';
import { printSermonPlan } from './printPlan';
import styles from './SermonPlanner.module.css';
import { YearWheel } from './YearWheel';
import { nextPreachingDate, preachingDay, preachingDays } from './year';

interface Props {
  /** That is open at first. */
  day?: string;
  /** A planned sermon is being written. */
  onWrite(): void;
}

/** A year of preaching: what is preached on which day, and the holidays and events beside it. */
export function SermonPlanner({ day, onWrite }: Props) {
  const plan = useStored(sermonPlan);
  // Elsewhere the screen's head says it.
  const isPhone = usePhoneWidth();
  // Worked out once, on the first render: a day of 2027-01-10 opens 2027, and without a day the
  // next preaching date decides. A later change of the prop moves neither the year nor the
  // selection.
  const [year, setYear] = useState(() =>
    (day ? parseDateKey(day) : nextPreachingDate(plan.weekday)).getFullYear(),
  );
  const [selected, setSelected] = useState(day ?? null);
  const form = useRef<HTMLDivElement>(null);
  const days = useMemo(() => preachingDays(plan, year), [plan, year]);
  const colors = useMemo(() => seriesColors(plan), [plan]);
  // My Study also leads to one on another weekday.
  const selectedDay = selected ? preachingDay(plan, selected) : undefined;

  // The keys are dates such as 2027-01-10, so the prefix with its hyphen picks out a year without
  // parsing.
  const plannedIn = (year: number) =>
    Object.keys(plan.entries).filter((date) => date.startsWith(`${year}-`));
  // In December the next year is planned, and the planner opens with this one.
  const plannedNext = plannedIn(year + 1).length;
  // Some of these days are not shown, such as the Sundays beside the midweek meeting.
  const byWeekday = groupBy(plannedIn(year), (date) => parseDateKey(date).getDay());

  // Does nothing on mount but return the flush as its cleanup, so that texts still waiting for the
  // autosave are stored when the planner is left.
  useEffect(() => flushPlanTexts, []);

  function showYear(next: number) {
    setYear(next);
    setSelected(null);
  }

  // Entries on the former weekday stay in the plan. Those of the shown year come up as a button
  // that leads back to them.
  function chooseWeekday(weekday: number) {
    changePlan((current) => ({ ...current, weekday }));
    setSelected(null);
  }

  function selectInTable(date: string) {
    // A form comes into view as it opens, and shall also do so for a day that is chosen already.
    flushSync(() => setSelected(null));
    // The form was taken out by the render before, so this one mounts it anew. Batched together,
    // the two updates would change nothing for a date that is chosen already.
    setSelected(date);
  }

  function selectInWheel(date: string) {
    // The panel has to be in the page before it can be scrolled to, which a batched update would
    // not ensure.
    flushSync(() => setSelected(date));
    // In a narrow window it stands below the wheel.
    form.current?.scrollIntoView({ block: 'nearest' });
  }

  return (
    <div className={styles.planner}>
      <header className={styles.header}>
        {isPhone && <h2>Sermon Planner</h2>}
        <div>
          <IconButton aria-label="Previous year" onClick={() => showYear(year - 1)}>
            <PreviousIcon />
          </IconButton>
          <b>{year}</b>
          <IconButton aria-label="Next year" onClick={() => showYear(year + 1)}>
            <NextIcon />
          </IconButton>
          {plannedNext > 0 && (
            <Button size="small" onClick={() => showYear(year + 1)}>
              {`${year + 1}: ${plannedNext} planned`}
            </Button>
          )}
        </div>
        <TextField
          select
          size="small"
          label="Preaching day"
          sx={{ minWidth: 150 }}
          value={plan.weekday}
          onChange={({ target }) => chooseWeekday(Number(target.value))}
        >
          {WEEKDAY_NAMES.map((name, weekday) => (
            <MenuItem key={name} value={weekday}>
              {name}
            </MenuItem>
          ))}
        </TextField>
        {[...byWeekday]
          .filter(([weekday]) => weekday !== plan.weekday)
          .map(([weekday, dates]) => (
            <Button key={weekday} size="small" onClick={() => chooseWeekday(weekday)}>
              {`${WEEKDAY_NAMES[weekday]}: ${dates.length} planned`}
            </Button>
          ))}
        <Button
          variant="outlined"
          startIcon={<PrintIcon />}
          onClick={() => {
            // What is still being typed is stored first, and the plan is then read from the store
            // itself, because the one of this render dates from before the flush.
            flushPlanTexts();
            printSermonPlan(year, preachingDays(sermonPlan.get(), year));
          }}
        >
          Print plan
        </Button>
      </header>

      <div className={styles.overview}>
        <div>
          <YearWheel
            year={year}
            days={days}
            colors={colors}
            selected={selected}
            onSelect={selectInWheel}
          />
          <Legend colors={colors} />
        </div>
        <div ref={form}>
          {selectedDay ? (
            <DayPanel
              key={selected}
              day={selectedDay}
              onWrite={onWrite}
              onClose={() => setSelected(null)}
            />
          ) : (
            <p>Click a date on the wheel, or a row in the table, to plan that sermon.</p>
          )}
        </div>
      </div>

      <h3>Sermons for {year}</h3>
      <p>
        Type straight into any cell. Drag a topic, text or series onto another row to swap them
        <span className={styles.rowHandle}>; drag the row handle to swap the whole sermon</span>.
        From the keyboard, Alt + up or down does it in a cell, and on a date.
      </p>
      <PlanTable days={days} colors={colors} selected={selected} onSelect={selectInTable} />
    </div>
  );
}

/**
 * The series follow the three fixed items in the order of the map. CSSProperties has no custom
 * properties such as --swatch, hence the cast.
 */
function Legend({ colors }: { colors: SeriesColors }) {
  return (
    <ul className={styles.legend}>
      <li className={styles.holiday}>Holiday</li>
      <li className={styles.event}>Your event</li>
      <li className={styles.thisWeek}>This week</li>
      {[...colors].map(([series, color]) => (
        <li key={series} style={{ '--swatch': color } as CSSProperties}>
          {series}
        </li>
      ))}
    </ul>
  );
}
