/*
 * Sorts library books into collections and names the ones that come built in. A book's category
 * text is tried against one ordered list of rules, and its title against a second list only when
 * the first finds nothing. A book that fits no rule lands in the uncategorized collection. The ids
 * in the rules must be those of the default collections, or a book is given a collection that the
 * list lacks.
 */
import type { CatalogBook } from '@contract/libraryCatalog';

export interface LibraryCollection {
  id: string;
  name: string;
  /** One emoji, or a letter. */
  icon: string;
  color: string;
  system?: boolean;
}

export const ALL_BOOKS = 'all';
export const UNCATEGORIZED = 'uncategorized';

export const DEFAULT_COLLECTIONS: readonly LibraryCollection[] = [
  { id: ALL_BOOKS, name: 'All Books', icon: '📚', color: '#4B0082', system: true },
  { id: 'theology', name: 'Theology', icon: '⛪', color: '#4B0082' },
  { id: 'commentary', name: 'Commentary', icon: '📖', color: '#5D2E8C' },
  { id: 'sermons', name: 'Sermons', icon: '🎤', color: '#6A1FB0' },
  { id: 'apologetics', name: 'Apologetics', icon: '🛡️', color: '#2E0A5B' },
  { id: 'debates', name: 'Debates', icon: '⚖️', color: '#7B2FBE' },
  { id: 'periodicals', name: 'Periodicals', icon: '📰', color: '#8B5CF6' },
  { id: 'history', name: 'History', icon: '📜', color: '#3B0F70' },
  { id: 'biography', name: 'Biography', icon: '👤', color: '#7B2FBE' },
  { id: 'worship', name: 'Worship', icon: '🎵', color: '#8B5CF6' },
  { id: 'reformed-patristic', name: 'Reformed & Patristic', icon: '🏛️', color: '#5D2E8C' },
  { id: 'language-exegesis', name: 'Language & Exegesis', icon: '\u0391', color: '#3B0F70' },
  { id: UNCATEGORIZED, name: 'Uncategorized', icon: '📁', color: '#999' },
];

type Rule = [words: RegExp, collection: string];

/**
 * Order matters: "Language & Exegesis" also fits the commentary rule through "exeg", and "Reformed
 * Theology" the theology rule, so the narrower rules stand first.
 */
const BY_CATEGORY: Rule[] = [
  [/language & exegesis/, 'language-exegesis'],
  [/patristic|reformed/, 'reformed-patristic'],
  [/theolog|doctrin/, 'theology'],
  [/comment|exeg/, 'commentary'],
  [/sermon|preach|lecture/, 'sermons'],
  [/apolog/, 'apologetics'],
  [/debate/, 'debates'],
  [/periodical|journal|magazine|harbinger|evangelist/, 'periodicals'],
  [/histor/, 'history'],
  [/biograph|memoir/, 'biography'],
  [/worship|hymn/, 'worship'],
];

/**
 * The spaces around "vs" keep it from matching inside a longer word.
 */
const BY_TITLE: Rule[] = [
  [/debate| vs /, 'debates'],
  [/sermon|tabernacle/, 'sermons'],
  [/harbinger|evangelist|advocate/, 'periodicals'],
  [/commentary|notes on/, 'commentary'],
  [/memoir|biography|life of/, 'biography'],
];

/** The collection of a book that the user has not placed: the first rule that fits decides. */
export function guessCollection({ category, categories = [], title }: Partial<CatalogBook>) {
  // The text is put in lower case here, so the patterns must be written in lower case too.
  const first = (rules: Rule[], text = '') =>
    rules.find(([words]) => words.test(text.toLowerCase()))?.[1];
  // A missing category joins as an empty string, which no rule fits, so the title then decides.
  const categoryText = [category, ...categories].join(' ');
  return first(BY_CATEGORY, categoryText) ?? first(BY_TITLE, title) ?? UNCATEGORIZED;
}
