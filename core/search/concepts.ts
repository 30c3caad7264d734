/** Modern words that the old versions do without, with what those say instead. */
const lexical: Record<string, string[]> = {
  homosexuality: [
    'abusers of themselves with mankind',
    'defile themselves with mankind',
    'with mankind, as with womankind',
    'against nature',
  ],
  homosexual: ['abusers of themselves with mankind', 'with mankind, as with womankind'],
  donkey: ['ass'],
  rooster: ['cock'],
  cousin: ['kinsman'],
  earthquake: ['earth did quake', 'earth shook'],
  resurrection: ['rise again', 'raised from the dead'],
};

/** Subjects that the Bible has no word for, with the passages that are cited on them. */
const topical: Record<string, string[]> = {
  abortion: [
    'Psalm 139:13-16',
    'Exodus 21:22-25',
    'Jeremiah 1:5',
    'Luke 1:41-44',
    'Job 31:15',
    'Isaiah 44:24',
  ],
};

export const CONCEPTS = { lexical, topical };

/** A query may be any text, "constructor" too. */
export function conceptOf(table: Record<string, string[]>, term: string): string[] | undefined {
  return Object.hasOwn(table, term) ? table[term] : undefined;
}
