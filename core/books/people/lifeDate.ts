import { writeDate } from '../../citations/dates';

/** "1850-03-04" is "March 4, 1850". A text of another form stays as it is. */
export function formatLifeDate(date = ''): string {
  const [, year, month, day] = /^(\d{4})-(0[1-9]|1[0-2])(?:-(\d\d))?$/.exec(date) ?? [];
  return year ? writeDate(year, Number(month), Number(day ?? 0)) : date;
}
