import { oneLine } from '@core/text/oneLine';

/** Cut so that every file system takes the name. */
const NAME_LENGTH = 120;

/** A file name for what has this title. */
export function pdfName(title: string, untitled: string): string {
  const name = oneLine(title.replace(/[\\/:*?"<>|]+/g, '-')).slice(0, NAME_LENGTH);
  return `${name || untitled}.pdf`;
}
