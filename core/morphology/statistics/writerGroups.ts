/*
 * Sorts the books of a corpus into groups, by writer in Greek and by part in Hebrew, so that
 * statusOf can compare their uses of a word.
 */
import type { MorphCorpus } from '../corpus/indexCorpus';
import { scopeBooks } from '../corpus/scopes';

/** Some books of a corpus, by their indexes: those of one writer, or a part of the Old Testament. */
interface BookGroup {
  name: string;
  books: number[];
}

/**
 * Each index from 0 to 26 stands in one group, since statusOf takes the first that has the book.
 * Of ten groups, six make a word widespread.
 */
export const NT_WRITER_GROUPS: readonly BookGroup[] = [
  { name: 'Matthew', books: [0] },
  { name: 'Mark', books: [1] },
  { name: 'Luke-Acts', books: [2, 4] },
  { name: 'John', books: [3, 22, 23, 24] },
  { name: 'Paul', books: [5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17] },
  { name: 'Hebrews', books: [18] },
  { name: 'James', books: [19] },
  { name: 'Peter', books: [20, 21] },
  { name: 'Jude', books: [25] },
  { name: 'Revelation', books: [26] },
];

/**
 * An unknown scope would give a group without books, which still counts among the four.
 */
export const OT_PARTS: readonly BookGroup[] = [
  { name: 'the Law', books: scopeBooks('hebrew-ot', 'torah') ?? [] },
  { name: 'the histories', books: scopeBooks('hebrew-ot', 'history') ?? [] },
  { name: 'the poetic books', books: scopeBooks('hebrew-ot', 'poetry') ?? [] },
  { name: 'the prophets', books: scopeBooks('hebrew-ot', 'prophets') ?? [] },
];

export const groupsOf = ({ hebrew }: MorphCorpus) => (hebrew ? OT_PARTS : NT_WRITER_GROUPS);
