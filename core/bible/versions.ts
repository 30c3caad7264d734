import { COLORS } from '@contract/colors';

export interface BibleVersion {
  /** In upper case; its lower-case form is the key into a book's `text`. */
  id: string;
  label: string;
  name: string;
  year: number;
  licence: string;
  /** Bundled text can be read at once; remote text is fetched a book at a time. */
  source: 'bundled' | 'remote';
  /** Only on versions that have no Old Testament. */
  testament?: 'NT';
  /** A fetched version whose verses stand beside the KJV's, number for number. */
  aligned?: boolean;
  /** Its text carries italic and bold tags and line breaks. */
  markup?: boolean;
  /** Its verses carry notes, headings and inserted passages. */
  translatorNotes?: boolean;
  /** The printed edition that the text follows. */
  editionNote?: string;
  description?: string;
  /** Its colour wherever versions stand side by side. */
  ink: string;
}

const licence = 'Public domain';

const annotatedNewTestament = {
  licence,
  source: 'remote',
  testament: 'NT',
  markup: true,
  translatorNotes: true,
} as const;

const KJV: BibleVersion = {
  id: 'KJV',
  label: 'KJV',
  name: 'King James Version',
  year: 1611,
  licence,
  source: 'bundled',
  editionNote: 'The standard text of 1769',
  ink: COLORS.blue,
};

const rows: BibleVersion[] = [
  KJV,
  {
    id: 'ASV',
    label: 'ASV',
    name: 'American Standard Version',
    year: 1901,
    licence,
    source: 'bundled',
    ink: COLORS.green,
  },
  {
    id: 'BSB',
    label: 'BSB',
    name: 'Berean Standard Bible',
    year: 2022,
    licence: 'Public domain (CC0, dedicated 2023-04-30)',
    source: 'remote',
    aligned: true,
    description: 'This copy has neither the titles of the psalms nor the footnotes.',
    ink: COLORS.orange,
  },
  {
    id: 'YLT',
    label: 'YLT',
    name: "Young's Literal Translation",
    year: 1898,
    licence,
    source: 'remote',
    aligned: true,
    editionNote: 'The revised edition of 1898; first published in 1862',
    ink: COLORS.purple,
  },
  {
    id: 'ANDERSON',
    label: 'Anderson',
    name: 'Anderson, The New Testament Translated from the Original Greek',
    year: 1864,
    ...annotatedNewTestament,
    editionNote: 'The first edition, 1864',
    ink: '#5d4037',
  },
  {
    id: 'ROTHERHAM',
    label: 'Rotherham',
    name: 'Rotherham, The Emphasised New Testament',
    year: 1902,
    ...annotatedNewTestament,
    editionNote: 'The New Testament of The Emphasised Bible, 1902',
    description: 'Many of its commas stand for signs of emphasis in the printed book.',
    ink: '#00695c',
  },
  {
    id: 'LO',
    label: 'Living Oracles',
    name: 'Campbell, The Sacred Writings (Living Oracles)',
    year: 1826,
    ...annotatedNewTestament,
    editionNote: 'First published in 1826; the electronic text does not name its printing',
    description:
      'The printed book numbers a verse only where a paragraph begins; this text has every verse under its common number.',
    ink: COLORS.pink,
  },
];

export const BIBLE_VERSIONS: Readonly<Record<string, BibleVersion>> = Object.fromEntries(
  rows.map((row) => [row.id, row]),
);

/** In the order in which versions are offered. */
export const VERSION_IDS: readonly string[] = rows.map(({ id }) => id);

export function isVersionId(id: unknown): id is string {
  return VERSION_IDS.includes(id as string);
}

/** By its upper-case id; any other text gives the KJV. */
export function getVersionInfo(id: string | null | undefined): BibleVersion {
  return rows.find((row) => row.id === id) ?? KJV;
}

/** From the lower-case id to the id, for the versions that are fetched a book at a time. */
export function remoteVersionMap(): Map<string, string> {
  const remote = rows.filter(({ source }) => source === 'remote');
  return new Map(remote.map(({ id }) => [id.toLowerCase(), id]));
}

/** The testament goes by its first letter: "NT", "New" and "new testament" are alike. */
export function versionCoversTestament(id: string, testament: string | null | undefined): boolean {
  const only = getVersionInfo(id.toUpperCase()).testament;
  return !only || testament?.[0]?.toUpperCase() === only[0];
}

export function ntOnlyMessage(id: string, book?: string): string {
  const { label, name } = getVersionInfo(id);
  const missing = book ? `${book} is not in it; ` : '';
  return `${label} (${name}) contains the New Testament only. ${missing}choose another version to read the Old Testament.`;
}

export function versionLabel(id: string): string {
  return getVersionInfo(id).label;
}

export function versionTitle(id: string): string {
  const { name, year, testament } = getVersionInfo(id);
  return `${name} (${year})${testament === 'NT' ? ' — New Testament only' : ''}`;
}
