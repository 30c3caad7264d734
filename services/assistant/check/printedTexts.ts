import type { Bible } from '../../content/followBible';
import type { OtherTexts } from '../../content/followOtherTexts';
import type { LibrarySearch } from '../../search/searchLibrary';

/** All that is in print here: an answer's words are looked up in it. */
export interface PrintedTexts extends OtherTexts {
  bible: Bible;
  library: Pick<
    LibrarySearch,
    | 'search'
    | 'passagesWith'
    | 'linesWith'
    | 'passagesAround'
    | 'isPrinted'
    | 'isSpeaker'
    | 'isProperName'
    | 'books'
    | 'authors'
  >;
  readPeople(): string[];
}
