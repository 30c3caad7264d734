/*
 * Draws the year as an SVG wheel, with an inner ring of months and an outer one in which the
 * preaching days of a month share its thirty degrees. YearWheel works out the angles and the
 * drawing order, and hands them to memoised segments. A click is caught once on the svg and traced
 * to a date by the data-date attribute of the segments, so they need no handlers, and a new
 * callback from the parent does not redraw them.
 */
import { MONTH_NAMES } from '@core/calendar';
import { groupBy } from '@core/groupBy';
import { type MouseEvent, memo } from 'react';
import { formatDay, markerLabel } from './formatDay';
import { colorOfSeries, type SeriesColors } from './plan';
import { polarPoint, ringSegmentPath } from './ring';
import { sameContent } from './sameContent';
import styles from './YearWheel.module.css';
import type { PreachingDay } from './year';

/**
 * The middle of the 600 by 600 view box. The radii below are in the same units and scale with the
 * drawing.
 */
const CENTER = 300;
const MONTH_ANGLE = 30;

interface Props {
  year: number;
  days: PreachingDay[];
  colors: SeriesColors;
  selected: string | null;
  onSelect(date: string): void;
}

/** The year as a ring of months, and around it the days of preaching. */
export function YearWheel({ year, days, colors, selected, onSelect }: Props) {
  const months = [...groupBy(days, ({ month }) => month)];
  const segments = months.flatMap(([month, ofMonth]) => {
    // Four days in a month get 7.5 degrees each, five get 6. The third of four in April, month 3,
    // starts at 3 × 30 + 2 × 7.5 = 105.
    const width = MONTH_ANGLE / ofMonth.length;
    return ofMonth.map((day, i) => ({ day, width, start: month * MONTH_ANGLE + i * width }));
  });
  // The neighbours would cover a coloured edge that is drawn before them.
  const rank = ({ date, isThisWeek }: PreachingDay) => (date === selected ? 2 : Number(isThisWeek));
  // SVG paints in document order, so the selected day comes last, over this week's and the others.
  // The sort is stable, and days of equal rank keep their order.
  segments.sort((a, b) => rank(a.day) - rank(b.day));
  const plannedCount = days.filter(({ entry }) => entry).length;
  const summary = `${plannedCount} of ${days.length} planned`;

  // Goes up from the clicked shape to the nearest group with a date. That of a month has its first
  // preaching day; the middle of the wheel has none, and a click there does nothing.
  function select({ target }: MouseEvent) {
    const date = (target as Element).closest('[data-date]')?.getAttribute('data-date');
    if (date) onSelect(date);
  }

  return (
    // biome-ignore lint/a11y/useKeyWithClickEvents: the table selects a day from the keyboard.
    <svg
      viewBox="0 0 600 600"
      role="img"
      aria-label={`${year}: ${summary}`}
      className={styles.wheel}
      onClick={select}
    >
      {months.map(([month, [firstDay]]) => (
        <MonthSegment key={month} month={month} firstDay={firstDay?.date} />
      ))}
      {segments.map(({ day, ...place }) => (
        <DaySegment
          key={day.date}
          day={day}
          {...place}
          color={colorOfSeries(colors, day.entry?.series)}
          isSelected={day.date === selected}
        />
      ))}
      <circle cx={CENTER} cy={CENTER} r={146} className={styles.ground} />
      <circle cx={CENTER} cy={CENTER} r={78} className={styles.center} />
      <text x={CENTER} y={CENTER - 8} className={styles.year}>
        {year}
      </text>
      <text x={CENTER} y={CENTER + 24} className={styles.summary}>
        {summary}
      </text>
    </svg>
  );
}

interface MonthProps {
  month: number;
  firstDay?: string;
}

/**
 * The props are a number and a string, so memo's shallow comparison is enough, and choosing a day
 * redraws no month.
 */
const MonthSegment = memo(function MonthSegment({ month, firstDay }: MonthProps) {
  const start = month * MONTH_ANGLE;
  const name = MONTH_NAMES[month] ?? '';
  return (
    <g data-date={firstDay}>
      <title>{name}</title>
      <path
        d={ringSegmentPath(CENTER, CENTER, 150, 196, start, start + MONTH_ANGLE)}
        fill={month % 2 === 0 ? '#F3E5F5' : '#EDE7F6'}
        stroke="#fff"
      />
      <text {...polarPoint(CENTER, CENTER, 173, start + MONTH_ANGLE / 2)} className={styles.month}>
        {name.slice(0, 3).toUpperCase()}
      </text>
    </g>
  );
});

interface DayProps {
  day: PreachingDay;
  /**
   * In degrees around the wheel, as is the width.
   */
  start: number;
  width: number;
  color: string;
  isSelected: boolean;
}

const DaySegment = memo(function DaySegment(props: DayProps) {
  const { day, start, width, color, isSelected } = props;
  const { date, entry, markers, isThisWeek } = day;
  // A day with only a series or notes stays white and has no dot.
  const isPlanned = Boolean(entry?.topic || entry?.text);
  const markerNames = markers.map((marker) => markerLabel(marker, date)).join(', ');
  // One holiday decides the look of the dot, even if events share the day. The names of both are
  // in its title.
  const isHoliday = markers.some(({ kind }) => kind === 'holiday');
  // Half the width further on, so that the number and both dots lie on one line from the centre.
  const at = (radius: number) => polarPoint(CENTER, CENTER, radius, start + width / 2);
  const dot = (radius: number) => ({ cx: at(radius).x, cy: at(radius).y });
  const edge = isThisWeek ? styles.thisWeek : styles.day;
  return (
    <g data-date={date}>
      <title>{dayTitle(day, markerNames)}</title>
      <path
        d={ringSegmentPath(CENTER, CENTER, 196, 290, start, start + width)}
        fill={isPlanned ? color : '#fff'}
        className={isSelected ? styles.selected : edge}
      />
      <text {...at(222)} className={styles.number}>
        {Number(date.slice(-2))}
      </text>
      {isPlanned && <circle {...dot(246)} r={4} className={styles.planned} />}
      {markers.length > 0 && (
        <circle {...dot(276)} r={6} className={isHoliday ? styles.holiday : styles.event}>
          <title>{markerNames}</title>
        </circle>
      )}
    </g>
  );
}, sameContent);

/**
 * With a topic and a text, " — Hope (1 Peter 1:3)" follows the date, and the markers stand on a
 * line below. A day without an entry has just its date and any markers.
 */
function dayTitle({ date, entry = {} }: PreachingDay, markerNames: string): string {
  const { topic, text } = entry;
  const name = formatDay(date, 'long');
  const sermon = (topic ? ` — ${topic}` : '') + (text ? ` (${text})` : '');
  return name + sermon + (markerNames && `\n${markerNames}`);
}
