import { printOnly } from './errorReports';
import { ignoreErrors } from './ignoreErrors';

/** A few lines in local storage, which outlive a reload: the last ones written by any window. */
export interface RollingLog {
  title: string;
  key: string;
  keep: number;
}

const PRINTED_LINES = 10;

export function writeLine(log: RollingLog, line: string): void {
  printOnly('log', line);
  const lines = [...readLines(log), `${new Date().toISOString()} ${line}`];
  ignoreErrors(() => localStorage.setItem(log.key, JSON.stringify(lines.slice(-log.keep))));
}

/** Prints the end of what is stored and gives all of it. */
export function printPreviousLines(log: RollingLog): string[] {
  const lines = readLines(log);
  if (lines.length > 0) {
    const heading = `[${log.title}] previous log (${lines.length} lines):`;
    ignoreErrors(() => console.log([heading, ...lines.slice(-PRINTED_LINES)].join('\n')));
  }
  return lines;
}

function readLines({ key }: RollingLog): string[] {
  const lines = ignoreErrors(() => JSON.parse(localStorage.getItem(key) ?? '[]'));
  return Array.isArray(lines) ? lines : [];
}
