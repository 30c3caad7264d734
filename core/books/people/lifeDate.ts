const MONTHS =
  'January February March April May June July August September October November December';

/** "1850-03-04" is "March 4, 1850". A text of another form stays as it is. */
export function formatLifeDate(date = ''): string {
  const [, year, month, day] = /^(\d{4})-(\d\d)(?:-(\d\d))?$/.exec(date) ?? [];
  const name = MONTHS.split(' ')[Number(month) - 1];
  if (!name) return date;
  return day ? `${name} ${Number(day)}, ${year}` : `${name} ${year}`;
}
