import { cutRuns, plainText, type Run } from './book';

/** Joins neighbours that look alike, and leaves one blank or one line feed between words. */
export function tidyRuns(runs: Run[]): Run[] {
  const tidy: Run[] = [];
  let gap = '';
  for (const run of runs) {
    const [, before = '', words = '', after = ''] = /^(\s*)(.*\S|)(\s*)$/s.exec(run.text) ?? [];
    gap += before;
    const last = tidy.at(-1);
    if (words) {
      const space = last?.text || tidy.length > 1 ? spaceFor(gap) : '';
      if (last && !last.note && !last.em === !run.em) last.text += space + words;
      else if (last && !last.note && !last.em) {
        last.text += space;
        tidy.push({ text: words, em: run.em });
      } else if (run.em && space) tidy.push({ text: space }, { text: words, em: true });
      else tidy.push({ text: space + words, em: run.em });
      gap = after;
    }
    if (run.note) addNote(tidy, run.note);
  }
  return tidy;
}

function spaceFor(gap: string): string {
  return gap.includes('\n') ? '\n' : gap && ' ';
}

function addNote(runs: Run[], note: Run['note']): void {
  const last = runs.at(-1);
  if (last && !last.note) last.note = note;
  else runs.push({ text: '', note });
}

/** Without what an anchored pattern matches at the start of their text. */
export function withoutPrefix(runs: Run[], prefix: RegExp): Run[] {
  const length = prefix.exec(plainText(runs))?.[0].length;
  return length ? cutRuns(runs, length)[1] : runs;
}

export function typeset(text: string): string {
  return text
    .replace(/\s\s+|[^\S ]/g, ' ')
    .replace(/-{2,}/g, (hyphens) => '—'.repeat(hyphens.length / 2));
}

/** Prose that was broken into lines of the printed width flows again; numbered verses stay apart. */
export function unwrapped(runs: Run[]): Run[] {
  const lines = plainText(runs).split('\n');
  const continued = lines.filter((line) => /^\p{Ll}/u.test(line));
  if (lines.length < 3 || continued.length < lines.length / 3) return runs;
  return runs.map((run) => ({ ...run, text: run.text.replace(/\n(?!\d)/g, ' ') }));
}
