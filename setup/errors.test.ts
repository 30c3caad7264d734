import { readdirSync, readFileSync } from 'node:fs';
import { expect, test } from 'vitest';

const DROPPED = /catch \{|\.catch\(\(\) =>|\bignoreErrors\(/;
const REASON = /\/\/ Ignored: \S/;

/** The lines that drop an error, and do not say why on a line beside them. */
function droppedIn(text: string): string[] {
  const lines = text.split('\n');
  const saysWhy = (at: number) => lines.slice(Math.max(0, at - 2), at + 2).some(isReason);
  return lines.filter((line, at) => DROPPED.test(line) && !saysWhy(at)).map((line) => line.trim());
}

const isReason = (line: string) => REASON.test(line);

test('a dropped error is found, unless its place says why', () => {
  const dropped = ['} catch {', 'load().catch(() => null);', 'ignoreErrors(save);'];
  for (const line of dropped) {
    expect(droppedIn(`\n\n${line}\n\n`)).toEqual([line]);
    expect(droppedIn(`// Ignored: the page is gone.\n${line}`)).toEqual([]);
  }
  expect(droppedIn("} catch (error) {\nload().catch(failedTo('load the notes', []));")).toEqual([]);
});

/** These report the errors of all others, and have nobody to tell of their own. */
const REPORTERS = ['ignoreErrors.ts', 'errorReports.ts', 'rollingLog.ts'];

test('an error of the page is logged, or the place says why it may be ignored', () => {
  const files = readdirSync('src', { recursive: true, encoding: 'utf8' })
    .filter((file) => /(?<!\.test)\.tsx?$/.test(file))
    .filter((file) => !REPORTERS.some((name) => file.endsWith(name)));
  const dropped = files.flatMap((file) =>
    droppedIn(readFileSync(`src/${file}`, 'utf8')).map((line) => `${file}: ${line}`),
  );
  expect(dropped).toEqual([]);
});
