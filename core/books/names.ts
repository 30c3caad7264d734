/** Words that the patterns over titles and running heads are made of. */
import { books } from '../bible/books';

/** The words of the Bible books' names, without their numbers: "Samuel", "Song", "Solomon". */
export const BOOK_WORDS = [...new Set(books.flatMap(({ name }) => name.match(/[A-Z]\w+/g) ?? []))];
