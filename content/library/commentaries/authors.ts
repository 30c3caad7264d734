/** Who wrote on which books, in commentaries that several finished. */
import { findBook } from '@core/bible/books';
import { type Block, plainText, type Section } from '../book';
import { withOthersWordsApart } from '../othersWords';

type Share = [last: string, author: string];

/** For each commentary, by its slug, the last Bible book that a writer treats, in order. */
const SHARES: Record<string, Share[]> = {
  'jamieson-fausset-brown': [
    ['Esther', 'Robert Jamieson'],
    ['Job', 'A. R. Fausset'],
    // The title page does not name him. Spurgeon cites him for these notes, and Fausset for others.
    ['Psalms', 'B. M. Smith'],
    // Nothing says which of the three it was, or whether Smith went on: it stays with all of them.
    ['Proverbs', ''],
    ['Malachi', 'A. R. Fausset'],
    ['Romans', 'David Brown'],
    ['Revelation', 'A. R. Fausset'],
  ],
  // After Henry's death others finished his work from his notes.
  'henry-new-testament': [
    ['Acts', 'Matthew Henry'],
    ['Romans', 'John Evans'],
    ['1 Corinthians', 'Simon Browne'],
    ['2 Corinthians', 'Daniel Mayo'],
    ['Galatians', 'Joshua Bayes'],
    ['Ephesians', 'Samuel Rosewell'],
    ['Colossians', 'William Harris'],
    ['2 Thessalonians', 'Daniel Mayo'],
    ['2 Timothy', 'Benjamin Andrews Atkinson'],
    ['Philemon', 'Jeremiah Smith'],
    ['Hebrews', 'William Tong'],
    ['James', 'Samuel Wright'],
    ['1 Peter', 'Zechariah Merrell'],
    ['2 Peter', 'Joseph Hill'],
    ['3 John', 'John Reynolds'],
    ['Jude', 'John Billingsley'],
    ['Revelation', 'William Tong'],
  ],
};

/** Which Adam Clarke has from another, whom he leaves responsible. */
const CHAPTERS: Record<string, Record<string, string>> = {
  'clarke-mark-to-revelation': {
    'Revelation 12': 'John Edward Clarke',
    'Revelation 13': 'John Edward Clarke',
    'Revelation 17': 'John Edward Clarke',
  },
};
/** Where both comment on a verse: "Revelation 12:5 per Adam Clarke". */
const BYLINE = / \d+:\d+ per (.+)$/;

export function withAuthors(commentary: string, sections: Section[]): Section[] {
  return sections.map((section) => {
    const author = CHAPTERS[commentary]?.[section.title] ?? writerOn(section.title, commentary);
    return author ? { ...section, author, blocks: withBylines(section) } : section;
  });
}

function writerOn(chapter: string, commentary: string): string | undefined {
  const numberOf = (name: string) => findBook(name)?.id ?? 0;
  const book = chapter.replace(/ \d+$/, '').replace('Psalm', 'Psalms');
  return SHARES[commentary]?.find(([last]) => numberOf(book) <= numberOf(last))?.[1];
}

function withBylines(section: Section): Block[] {
  let author: string | undefined;
  const apart = withOthersWordsApart(section).blocks;
  return section.blocks.map((block, at) => {
    if (block.type === 'p') author = BYLINE.exec(plainText(block.text))?.[1] ?? author;
    else author = undefined;
    // What a writer quotes is not his own, whoever he is.
    return author && apart[at]?.author === undefined ? { ...block, author } : block;
  });
}
