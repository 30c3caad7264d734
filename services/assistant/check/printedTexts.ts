import type { Bible } from '../../content/followBible';
import type { OtherText } from '../../content/followOtherTexts';
import type { LibrarySearch } from '../../search/searchLibrary';

/** All that is in print here: an answer's words are looked up in it. */
export interface PrintedTexts {
  bible: Bible;
  library: Pick<
    LibrarySearch,
    'search' | 'passagesWith' | 'isPrinted' | 'isSpeaker' | 'isProperName' | 'books' | 'authors'
  >;
  readPeople(): string[];
  /** The paragraphs of the debates and lexicons that have the words. */
  findElsewhere(words: string, about?: string): OtherText[];
}
