/*
 * Searches source text with regular expressions to hold two conventions about quoted words. In the
 * debate folders no value may stand directly between quotation marks, and under `src` a single
 * file may carry the mark for copying. Both read text and not syntax, with paths relative to the
 * working directory.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { expect, test } from 'vitest';

/** Where words of the debates are shown or made. */
const FOLDERS = [
  'core/debates',
  'content/debates',
  'src/shared/debates',
  'src/screens/debates',
  'src/screens/bible/debates',
];
const ON_PAPER = 'src/screens/bible/printing/PrintedDebate.tsx';

/** A value between quotation marks: “${words}”, "{words}". An attribute has its own. */
const QUOTED_VALUE = /(?<!=)(?:[“‘"]\$?\{([^{}]*)\}|&ldquo;|<q>)/g;
/** Titles and labels stand in them too, for nobody says these. */
const NAME = /[tT]itle|^[A-Z_]+$/;

function quotedValues(code: string): string[] {
  // `&ldquo;` and `<q>` capture no value, so theirs defaults to an empty text, which `NAME` does
  // not match: they are reported wherever they stand.
  const found = [...code.matchAll(QUOTED_VALUE)];
  return found.filter(([, value = '']) => !NAME.test(value)).map(([marked]) => marked);
}

test('a value in quotation marks is found, but for titles and attributes', () => {
  const code = '“{words}” <i>"{text}"</i> “{debate.title}” “{NO_LINK}” [id="{id}"]';
  // The closing mark is missing because the pattern ends at the brace.
  expect(quotedValues(code)).toEqual(['“{words}', '"{text}']);
});

test('only `quotation` and `Quotation`, which take printed words, set a value in quotation marks', () => {
  const files = FOLDERS.flatMap((folder) =>
    readdirSync(folder, { recursive: true }).map((name) => `${folder}/${name}`),
  );
  const wrong = [...files, ON_PAPER]
    .filter((file) => /(?<!\.test)\.tsx?$/.test(file))
    .flatMap((file) => quotedValues(readFileSync(file, 'utf8')).map((value) => ({ file, value })));
  expect(wrong).toEqual([]);
});

test('only `citedAs` and its neighbour mark a text for copying, since they cite what the author quotes without him', () => {
  const files = readdirSync('src', { recursive: true }).map((name) => `src/${name}`);
  const marking = files
    .filter((file) => /(?<!\.test)\.tsx?$/.test(file))
    .filter((file) => /data-qm-cite(?:-quoted)?['"]?[=:]/.test(readFileSync(file, 'utf8')));
  // An exact list, so this also fails when `citedAs.ts` itself loses the mark or moves.
  expect(marking).toEqual(['src/shared/library/citations/citedAs.ts']);
});
