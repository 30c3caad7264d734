/** The markup inside a block: `<scripture ref>`, `<greek lang>`, `<em>` and `<strong>`. */
import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import { withoutOwnChapters } from '@core/bible/references/ownChapters';
import type { FindOptions } from '@core/bible/references/scriptureRef';
import type { VerseExists } from '@core/bible/verseCounts';
import { cutRuns, plainText, type Run } from './book';

const GREEK_WORD = String.raw`\p{sc=Greek}[\p{sc=Greek}\p{M}]*`;
const GREEK = new RegExp(`${GREEK_WORD}(?:[ ,.;·’]+${GREEK_WORD})*`, 'gu');

/** The loader decodes a block with its markup in it, so an escaped "<" would open a tag there. */
export function escapeText(text: string): string {
  return text.replaceAll('&', '&amp;').replaceAll('<', '‹').replaceAll('>', '›');
}

/** Gives each reference a run of its own. What the source has linked already stays as it is. */
export function markReferences(runs: Run[], options: FindOptions): Run[] {
  const { verseExists } = options;
  let marked = runs.map((run) =>
    !run.ref || isInBible(run.ref, verseExists) ? run : { ...run, ref: undefined },
  );
  const text = withoutOwnChapters(plainText(runs));
  for (const { index, length, formatted } of findScriptureRefs(text, options)) {
    const [before, rest] = cutRuns(marked, index);
    const [inside, after] = cutRuns(rest, length);
    if (inside.some(({ ref }) => ref) || inside.slice(0, -1).some(({ note }) => note)) continue;
    const em = inside.every((run) => run.em);
    const reference = { text: plainText(inside), em, ref: formatted, note: inside.at(-1)?.note };
    marked = [...before, reference, ...after];
  }
  return marked;
}

function isInBible(ref: string, verseExists: VerseExists): boolean {
  const [, book = '', chapter = '', verse] = /^(\d? ?\D+) (\d+)(?::(\d+))?/.exec(ref) ?? [];
  return verseExists(book, chapter, verse);
}

export function runXml(run: Run): string {
  const words = escapeText(run.text);
  const xml = run.ref
    ? `<scripture ref="${run.ref}">${words}</scripture>`
    : words.replace(GREEK, '<greek lang="grc">$&</greek>');
  return emphasized(xml, run);
}

export function unmarkedRunXml(run: Run): string {
  return emphasized(escapeText(run.text), run);
}

function emphasized(xml: string, { em, strong }: Run): string {
  if (!xml) return '';
  const words = em ? `<em>${xml}</em>` : xml;
  return strong ? `<strong>${words}</strong>` : words;
}
