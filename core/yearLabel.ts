/** "586 BC" for -586, and "AD 70". */
export function yearLabel(year: number): string {
  return year < 0 ? `${-year} BC` : `AD ${year}`;
}
