/** The first that a title holds decides, wherever it stands there. */
const NT_TITLE_BOOKS: [words: string, book: string][] = [
  ['first corinthians', '1 Corinthians'],
  ['second corinthians', '2 Corinthians'],
  ['galatians', 'Galatians'],
  ['ephesians', 'Ephesians'],
  ['philippians', 'Philippians'],
  ['colossians', 'Colossians'],
  ['first thessalonians', '1 Thessalonians'],
  ['second thessalonians', '2 Thessalonians'],
  ['first timothy', '1 Timothy'],
  ['second timothy', '2 Timothy'],
  ['hebrews', 'Hebrews'],
  ['romans', 'Romans'],
  ['acts', 'Acts'],
  ['matthew', 'Matthew'],
  ['mt', 'Matthew'],
  ['mark', 'Mark'],
  ['mk', 'Mark'],
  ['luke', 'Luke'],
  ['lk', 'Luke'],
  ['revelation', 'Revelation'],
  ['john', 'John'],
  ['jn', 'John'],
  ['james', 'James'],
  ['first peter', '1 Peter'],
  ['second peter', '2 Peter'],
];

/** The New Testament book that a commentary's section treats, going by its title. */
export function bookNamedInText(title: string): string | null {
  const text = title.toLowerCase();
  const isNamed = (words: string) => new RegExp(`\\b${words}\\b`).test(text);
  return NT_TITLE_BOOKS.find(([words]) => isNamed(words))?.[1] ?? null;
}
