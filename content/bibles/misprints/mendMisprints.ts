/*
 * Corrects slips in a version's verses and holds its table to the text: an entry has to match
 * exactly once in its verse, and a verse that the table names has to exist. Otherwise an error
 * stops the run.
 */
import { groupBy } from '@core/groupBy';
import { escapeRegExp } from '@core/text/escapeRegExp';
import { type Bible, mapVerses } from '../../formats/bible';
import { anderson } from './anderson';
import { livingOracles } from './livingOracles';
import type { Misprint } from './misprint';
import { rotherham } from './rotherham';
import { septuagint } from './septuagint';
import { young } from './young';

/** What was misread or mistyped when the old editions became electronic texts. */
const MISPRINTS: Record<string, Misprint[]> = {
  ASV: [['Matt.23.14', 'prayes', 'prayers']],
  YLT: young,
  ANDERSON: anderson,
  ROTHERHAM: rotherham,
  LO: livingOracles,
  LXX: septuagint,
};

/** For a text whose verses have the common numbers. */
export function mendMisprints<Verse extends { text: string }>(
  id: string,
  bible: Bible<Verse>,
): Bible<Verse> {
  const misprints = groupBy(MISPRINTS[id] ?? [], ([verse]) => verse);
  const mended = mapVerses(bible, (verse, { book, chapter, verse: num }) => {
    const place = `${book.abbrev}.${chapter}.${num}`;
    const found = misprints.get(place) ?? [];
    // Entries are struck off as their verse comes by, so what is left after the walk names verses
    // that the text lacks.
    misprints.delete(place);
    return {
      ...verse,
      text: found.reduce((text, misprint) => mend(id, text, misprint), verse.text),
    };
  });
  if (misprints.size > 0) throw new Error(`${id} has no ${[...misprints.keys()].join(', ')}`);
  return mended;
}

/** Only whole words, so that the place of a short one is certain. */
function mend(id: string, text: string, [verse, printed, meant]: Misprint): string {
  // A letter or ’ next to the match rules it out: "prayes" is not found in "prayest". Where an
  // entry begins or ends with another sign, that side has no guard.
  const start = /^\p{L}/u.test(printed) ? '(?<![\\p{L}’])' : '';
  const end = /\p{L}$/u.test(printed) ? '(?![\\p{L}’])' : '';
  const parts = text.split(new RegExp(start + escapeRegExp(printed) + end, 'u'));
  // One match splits the text in two; joining then puts the right words in literally.
  if (parts.length !== 2)
    throw new Error(`${id} ${verse} has "${printed}" ${parts.length - 1} times, not once`);
  return parts.join(meant);
}
