/*
 * Turns the OSIS markup of the King James text into verses with marked-up text and marginal notes.
 * The markup of a verse becomes a list of runs, whose spelling is made plain before anything else
 * looks at them. The verse text is then built from some of these runs, while the notes are read
 * from all of them and placed by that finished text.
 */
import type { VerseData } from '@core/bible/text';
import { type Bible, mapVerses } from '../formats/bible';
import { attribute, enclosing, type Run, readOsisDocument, readRuns } from '../formats/osis';
import { readOsisModule } from '../formats/sword';
import type { Folder } from '../step';
import { readNotes } from './kjvNotes';
import { toAscii } from './spelling';

export function readKjvSource(source: Folder): Bible<string> {
  if (!source.list().includes('kjv.xml')) return readOsisModule(source);
  // A rename in the packager's program has strayed into "trimmed" and "trimmest".
  return readOsisDocument(source.text('kjv.xml').replaceAll('filter_string_', ''));
}

export function kjvVerses(source: Bible<string>): Bible<VerseData> {
  return mapVerses(source, (osis, { verse }) => kjvVerse(osis, verse));
}

export function kjvVerse(osis: string, num: number): VerseData {
  const runs = kjvRuns(osis);
  const text = markUp(runs.filter(isVerseText));
  const notes = readNotes(runs, text);
  return notes.length > 0 ? { num, text, notes } : { num, text };
}

export function kjvRuns(osis: string): Run[] {
  return readRuns(osis.replace('</title>', '</title> ')).map(inPlainLetters);
}

/** Not a note, a letter heading of Psalm 119 or the subscription of an epistle. */
export function isVerseText(run: Run): boolean {
  const title = enclosing(run, 'title');
  // A title is settled here, before the test for a div, so a psalm's title counts even inside one,
  // and a title of another type is left out.
  if (title) return attribute(title, 'type') === 'psalm' && !enclosing(run, 'note');
  return !enclosing(run, 'note') && !enclosing(run, 'div');
}

/** Names are written as people search for them, "Beersheba" and "Caesar"; the divine name in capitals. */
function inPlainLetters(run: Run): Run {
  const text = toAscii(run.text)
    .replace('joint-', 'joint ')
    .replaceAll('Cesar', 'Caesar')
    .replace(/[–—[\]]/g, '');
  return { ...run, text: enclosing(run, 'divineName') ? text.toUpperCase() : text };
}

function markUp(runs: Run[]): string {
  // Neighbouring braces are joined first: "{was} {very}" becomes "{was very}". Then "{ good}"
  // becomes " {good}", so that a brace opens right before a word.
  const line = (part: Run[]) =>
    part
      .map((run) => (enclosing(run, 'transChange') ? `{${run.text}}` : run.text))
      .join('')
      .replace(/\}([,;]?\s*)\{/g, '$1')
      .replace(/\{(\s+)/g, '$1{')
      .replaceAll('-', '')
      .replace(/\s+/g, ' ')
      .trim();
  const title = line(runs.filter((run) => enclosing(run, 'title')));
  const verse = line(runs.filter((run) => !enclosing(run, 'title')));
  return title ? `[${title}] ${verse}` : verse;
}
