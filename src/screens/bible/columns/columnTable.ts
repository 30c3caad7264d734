import { findBook, type Testament } from '@core/bible/books';
import { getVersionInfo, VERSION_IDS } from '@core/bible/versions';
import { versionContent } from '@/data/installed';
import { GREEK_TEXT, HEBREW_TEXT } from '@/scripture/originalChapters';
import type { Content } from '@/store/contentStatus';
import { storedValue } from '@/store/storedValue';

/** A version, or a text in Greek or Hebrew, as it is named where texts stand side by side. */
interface ColumnInfo {
  label: string;
  name: string;
  /** Its colour. */
  ink: string;
  /** What the reader must know of it in this book. */
  note?: string;
}

/** The columns that are no English versions. */
const EDITION_COLUMNS: Readonly<Record<string, ColumnInfo>> = {
  GRC: { label: 'SBLGNT', name: 'SBL Greek New Testament', ink: '#5b2c83' },
  KJTR: { label: 'TR (KJV)', name: 'Textus Receptus behind the KJV', ink: '#1f4e8c' },
  ST: { label: 'TR 1550', name: 'Stephanus Textus Receptus (1550)', ink: '#2f6f9f' },
  WH: { label: 'WH', name: 'Westcott-Hort (1881)', ink: '#8c3b1f' },
  RP: { label: 'Byz (RP)', name: 'Robinson-Pierpont Byzantine', ink: '#6b5a12' },
  SR: { label: 'CNTR', name: 'Statistical Restoration Greek New Testament', ink: '#2e6b3e' },
  LXX: { label: 'LXX', name: 'Septuagint (Brenton)', ink: '#7a3d8c' },
  HEB: { label: 'Hebrew', name: 'Hebrew Bible', ink: '#1f5f5b' },
};

export const NT_EDITION_IDS: readonly string[] = ['GRC', 'KJTR', 'ST', 'WH', 'RP', 'SR'];
const OT_EDITION_IDS: readonly string[] = ['HEB', 'LXX'];

export const MOST_COLUMNS = 4;
const LEAST_COLUMN_PX = 280;

export const storedExtraColumns = storedValue('qm_extra_cols', {
  fallback: [],
  normalize: (ids) => ids.filter(isColumnId).slice(0, MOST_COLUMNS - 1),
});

export function columnInfo(id: string, book?: string): ColumnInfo {
  const info = EDITION_COLUMNS[id];
  if (!info) return getVersionInfo(id);
  if (id !== 'LXX' || book !== 'Jeremiah') return info;
  const note = 'Greek chapter order';
  return { ...info, name: `${info.name} — ${note}`, note };
}

/** Whether the column is in Greek or Hebrew. */
export function isEdition(id: string): boolean {
  return Object.hasOwn(EDITION_COLUMNS, id);
}

/** A column's text, to ask `whyMissing` about. */
export function columnContent(id: string): Content {
  if (!isEdition(id)) return versionContent(id);
  if (id === 'GRC') return GREEK_TEXT;
  if (id === 'HEB') return HEBREW_TEXT;
  return { path: `/data/greekEditions/${id}/`, name: columnInfo(id).name };
}

/** The texts that a book can be read in, in the order in which they are offered. */
export function columnIds(book: string): readonly string[] {
  return [...VERSION_IDS, ...(testamentOf(book) === 'NT' ? NT_EDITION_IDS : OT_EDITION_IDS)];
}

/** The shown version, and beside it what the extra columns show in this book. */
export function shownColumns(
  version: string,
  extra: readonly string[],
  book: string,
): readonly string[] {
  const ids = new Set([version, ...extra.map((id) => idInBook(id, book))]);
  return [...ids].slice(0, MOST_COLUMNS);
}

/** Puts another text, or none, in place of a shown column. */
export function replaceColumn(
  extra: readonly string[],
  shown: string,
  book: string,
  next?: string,
): string[] {
  const replaced = extra.flatMap((id) => (idInBook(id, book) === shown ? (next ?? []) : id));
  return [...new Set(replaced)];
}

export function hasRoomForColumn(shown: number, paneWidth: number): boolean {
  return shown < MOST_COLUMNS && (!paneWidth || paneWidth / (shown + 1) >= LEAST_COLUMN_PX);
}

/** A Greek New Testament gives way to the Hebrew Bible in an Old Testament book, and back. */
function idInBook(id: string, book: string): string {
  if (testamentOf(book) === 'NT') return OT_EDITION_IDS.includes(id) ? 'GRC' : id;
  return NT_EDITION_IDS.includes(id) ? 'HEB' : id;
}

function isColumnId(id: string): boolean {
  return VERSION_IDS.includes(id) || isEdition(id);
}

function testamentOf(book: string): Testament {
  return findBook(book)?.testament ?? 'OT';
}
