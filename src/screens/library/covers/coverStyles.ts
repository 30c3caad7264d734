/*
 * Chooses the look of a book's cover: seven styles, each with its colours and printed label, and
 * the library categories that lead to them. The lists of names per style are turned round into one
 * map, so choosing a style is a walk through the book's own categories in their order. The key it
 * returns also indexes the tables of patterns, frames and ornaments.
 */
import type { CatalogBook } from '@contract/libraryCatalog';

export interface CoverStyle {
  /** At the top and the bottom, and in the middle. */
  background: [edge: string, middle: string];
  accent: string;
  text: string;
  label: string;
}

function style(edge: string, middle: string, accent: string, text: string, label: string) {
  return { background: [edge, middle], accent, text, label } satisfies CoverStyle;
}

export const COVER_STYLES = {
  Sermons: style('#2C1A0E', '#5C3317', '#D4A054', '#F5E6C8', 'SERMONS'),
  Debates: style('#0A0A0A', '#1A1A2E', '#C0392B', '#FFFFFF', 'DEBATES'),
  Commentary: style('#0D1B2A', '#1B2E45', '#4A90C4', '#E8F0F8', 'COMMENTARY'),
  Theology: style('#1A0A1A', '#3D1040', '#9B59B6', '#F0E8F5', 'THEOLOGY'),
  Apologetics: style('#1C1C1C', '#2E2E2E', '#B8965A', '#E8E0D0', 'APOLOGETICS'),
  Hermeneutics: style('#0A1A0A', '#1A3320', '#4CAF7D', '#E0F0E8', 'HERMENEUTICS'),
  Periodicals: style('#F5F0E8', '#EDE5D0', '#1A1A1A', '#1A1A1A', 'PERIODICAL'),
};

export type CoverStyleKey = keyof typeof COVER_STYLES;

/**
 * The Record type makes the compiler ask for a list here whenever a style is added.
 */
const CATEGORIES: Record<CoverStyleKey, string[]> = {
  Periodicals: ['Periodicals', 'Periodical'],
  Sermons: ['Sermons', 'Lectures', 'Ministry', 'Evangelism'],
  Debates: ['Debates'],
  Commentary: ['Commentary', 'Commentaries', 'Reference', 'Bible Study', 'Biblical Studies'],
  Theology: [
    'Theology',
    'Doctrine',
    'Doctrinal Studies',
    'Systematic Theology',
    'Eschatology',
    'Ecclesiology',
    'Christology',
    'Holy Spirit',
    'Stewardship',
    'Puritan and Reformed',
    'Patristic and Medieval',
    'Church History',
    'History',
    'Historical Documents',
    'Historical Studies',
    'Biography',
    'Books',
    'Restoration Movement',
    'Restoration History',
  ],
  Apologetics: ['Apologetics', 'Philosophy', 'Legal Studies'],
  Hermeneutics: ['Hermeneutics'],
};

/**
 * Names match exactly, capitals included. Being a Map, it has no inherited names, so a category
 * called 'constructor' finds nothing.
 */
export const COVER_CATEGORY_ALIASES = new Map(
  Object.entries(CATEGORIES).flatMap(([key, names]) =>
    names.map((name) => [name, key as CoverStyleKey] as const),
  ),
);

export function coverStyleFor({ categories, category = '' }: Partial<CatalogBook>): CoverStyleKey {
  // The single `category` counts only when `categories` is null or undefined; an empty array stays
  // empty and ends as Theology.
  const styles = (categories ?? [category]).map((name) => COVER_CATEGORY_ALIASES.get(name));
  // Names without a style give undefined and are skipped: 'Odd', 'Lectures', 'Debates' becomes
  // undefined, 'Sermons', 'Debates', and Sermons wins.
  return styles.find(Boolean) ?? 'Theology';
}
