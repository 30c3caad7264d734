/** Makes the migration table between two versions of a book file, as the reader lays them out. */
import { createHash } from 'node:crypto';
import {
  type BookMigrationTable,
  type DisplayMode,
  decodeMigrationTable,
  type Layout,
  type LayoutEntry,
} from '@core/books/migration/table';
import { normalizeVolume } from '@core/books/normalizeVolume';
import { plainParagraphText } from '@core/books/paragraphText';
import { parseBook } from '@core/books/parse/parseBook';
import { decodeXmlEntities, elementsOf, PARAGRAPH_TAG } from '@core/books/parse/xmlText';
import { buildReaderSections } from '@core/books/readerSections';
import type { ReaderSection } from '@core/books/types';
import { runGeneratorSync } from '@core/steps';
import { matchParagraphs } from './matchParagraphs';

export interface BookVersion {
  xml: string;
  /** The numbers of its advertisement paragraphs. */
  ads?: number[];
}

/**
 * Paragraphs are matched once, over the whole files, and the layouts then say where a numbered
 * paragraph stands in each display mode. The time can be passed in, for a result that does not
 * depend on the clock.
 */
export function compareVersions(old: BookVersion, next: BookVersion, built = new Date()) {
  const [oldTexts, newTexts] = [textsOf(old), textsOf(next)];
  const table: BookMigrationTable = {
    from: versionOf(old),
    to: versionOf(next),
    built: built.toISOString(),
    n_old: oldTexts.length,
    n_new: newTexts.length,
    pn: matchParagraphs(oldTexts, newTexts),
    old: {},
    new: {},
    sections: {},
  };
  // Advertisements in either version call for both layouts, in both versions, so that a mode has
  // an old and a new side.
  const hasAds = old.ads?.length || next.ads?.length;
  const modes: DisplayMode[] = hasAds ? ['shown', 'hidden'] : ['all'];
  for (const mode of modes) {
    table.old[mode] = layoutOf(old, mode);
    table.new[mode] = layoutOf(next, mode);
    // Must come last: it reads the matches and both layouts of this mode from the table.
    table.sections[mode] = mapSections(table, mode);
  }
  return table;
}

/**
 * Depends on the whole file, so a change of markup alone makes a new version, even if no text
 * differs.
 */
function versionOf({ xml }: BookVersion): string {
  return createHash('sha1').update(xml).digest('hex').slice(0, 10);
}

/** Markup, punctuation and the numbers of footnotes are no change of the text. */
function textsOf({ xml }: BookVersion): string[] {
  return [...elementsOf(xml, PARAGRAPH_TAG)].map(({ inner }) => {
    // The note goes together with up to three digits before it, while its tags are still there to
    // find it by. Afterwards its words could not be told from the paragraph's.
    const text = plainParagraphText(inner.replace(/\d{0,3}<note\b.*?<\/note>/gs, ''));
    const words = decodeXmlEntities(text).match(/[\p{L}\p{N}]+/gu) ?? [];
    return words.join(' ').toLowerCase();
  });
}

function layoutOf({ xml, ads }: BookVersion, mode: DisplayMode): Layout {
  // Advertisements are left out in the hidden mode alone. The other modes lay out the full file.
  const hidden = mode === 'hidden' ? new Set(ads) : null;
  const { meta, sections } = runGeneratorSync(parseBook(xml, null, hidden));
  return buildReaderSections(normalizeVolume({ meta, sections })).map(entriesOf);
}

/**
 * Packs consecutive numbers into pairs of first and count: 4, 5, 6 and 9 become [4, 3] and [9, 1].
 * A paragraph without a number gets an entry of its own, and so ends the run before it.
 */
function entriesOf({ paragraphs }: ReaderSection): LayoutEntry[] {
  const entries: LayoutEntry[] = [];
  for (const { pn, hp } of paragraphs) {
    const last = entries.at(-1);
    if (pn === undefined) entries.push(hp === undefined ? null : `h${hp}`);
    else if (Array.isArray(last) && last[0] + last[1] === pn) last[1] += 1;
    else entries.push([pn, 1]);
  }
  return entries;
}

/** A section goes where its first surviving paragraph has gone; one without, where the last went. */
function mapSections(table: BookMigrationTable, mode: DisplayMode): number[] {
  const { mapPn, newPos } = decodeMigrationTable(table);
  // Kept from one section to the next as the answer for a section without a survivor. Until one is
  // found it is the first section.
  let section = 0;
  return (table.old[mode] ?? []).map((entries) => {
    // Unpacks the pairs again, [4, 3] to 4, 5 and 6, and looks each up. An approximate match is
    // passed over, since the paragraph itself is gone.
    const survivor = entries
      .filter((entry) => Array.isArray(entry))
      .flatMap(([first, count]) => Array.from({ length: count }, (_, i) => mapPn(first + i)))
      .find((found) => found && found.kind !== 'approx');
    // A survivor that has no position in this mode also leaves the section as it was.
    section = (survivor && newPos(mode, survivor.pn)?.pos[0]) ?? section;
    return section;
  });
}
