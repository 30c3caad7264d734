import { attribute, enclosing, type Run, type Tag } from '../formats/osis';

/** The translators' marginal notes on a verse, each as "{cue: body}", in the order of their cues. */
export function readNotes(runs: Run[], verse: string): string[] {
  const words = verse.replace(/[{}]/g, '').toLowerCase();
  const placed: { note: string; at: number }[] = [];
  for (const note of noteTexts(runs)) {
    const cue = note.split(/\.\.\.|:/, 1)[0]?.toLowerCase() ?? '';
    const further = words.indexOf(cue, placed.at(-1)?.at);
    const at = further < 0 ? words.indexOf(cue) : further;
    // The source files a few notes under the wrong verse, where they would mislead.
    if (at >= 0) placed.push({ note, at });
  }
  return placed.sort((a, b) => a.at - b.at).map(({ note }) => `{${note}}`);
}

function noteTexts(runs: Run[]): string[] {
  const texts = new Map<Tag, string>();
  for (const run of runs) {
    const note = enclosing(run, 'note');
    if (note && attribute(note, 'type') === 'study') {
      texts.set(note, (texts.get(note) ?? '') + run.text);
    }
  }
  return [...texts.values()].map((text) => text.replace(/\s+/g, ' ').trim().replace(/\.$/, ''));
}
