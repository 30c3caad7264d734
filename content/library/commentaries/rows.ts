/*
 * Holds the catalogue record of each commentary under the name of its source. The keys are strings
 * that don't look like whole numbers, so they are listed in the order written here, and moving a
 * row changes the order of display. `satisfies` checks each row against `CatalogRow` yet keeps the
 * exact keys in the type, so a misspelt lookup such as `ROWS.barns` fails to compile. Each row has
 * its own id, from 201 to 208, and its own slug. A row gives a publisher or else says in `lacks`
 * why the imprint is incomplete.
 */
import type { CatalogRow } from '../book';

/**
 * One array serves all the rows by reference, so a change made to it through one row would show in
 * the others. A row that needs another category must get an array of its own.
 */
const categories = ['Commentary'];
/**
 * For rows that do give a place and a publisher, though the text itself doesn't name them. It says
 * "that year’s" without a number because the year stands in the row: 1871 for Jamieson, Fausset
 * and Brown, 1755 for Wesley. It ends with a full stop, since both rows add a blank and further
 * sentences. It must stay above `ROWS`, whose template strings read it as soon as the module
 * loads.
 */
const IMPRINT = 'The text names no printing; place and publisher are those of that year’s edition.';

/** By the name of each one's source, in the order in which their comments on a verse are shown. */
export const ROWS = {
  'jamieson-fausset-brown': {
    id: 201,
    slug: 'jamieson-fausset-brown',
    title: 'Commentary Critical and Explanatory on the Whole Bible',
    shortTitle: 'Jamieson, Fausset and Brown',
    author: 'Robert Jamieson, A. R. Fausset and David Brown',
    year: 1871,
    place: 'Hartford',
    publisher: 'S. S. Scranton and Company',
    editionNote: `${IMPRINT} This text lacks the Song of Solomon, and most of the notes on Psalms 70 to 150, on Matthew 24 to 28 and on Mark. The notes on the Psalms are by B. M. Smith. It had lost the references of Obadiah and Jonah, which are restored from what the notes say of them.`,
    categories,
    description: 'Compact notes on the words and the argument of nearly every verse of the Bible.',
    featured: true,
  },
  barnes: {
    id: 202,
    slug: 'barnes-matthew-to-acts',
    title: 'Notes on the New Testament: Matthew to Acts',
    shortTitle: 'Barnes on Matthew to Acts',
    author: 'Albert Barnes',
    year: 1832,
    place: 'New York',
    lacks: 'The text names no printing, and the volumes came from several publishers.',
    editionNote:
      'The text is of a later edition, which tells of a journey of 1852. The paragraphs are not those of the printed book.',
    categories,
    description: 'The Gospels and Acts explained phrase by phrase for teachers of Bible classes.',
  },
  'adam-clarke': {
    id: 203,
    slug: 'clarke-mark-to-revelation',
    title: 'Commentary on the New Testament: Mark to Revelation',
    shortTitle: 'Clarke’s Commentary',
    author: 'Adam Clarke',
    year: 1817,
    place: 'London',
    lacks: 'The text names no printing.',
    editionNote:
      'The text has the author’s corrections of 1831 and 1832. The note on 2 Thessalonians 2:17 breaks off in it.',
    categories,
    description:
      'A Methodist scholar on each verse, with its Greek, its readings and its Jewish setting.',
  },
  wesley: {
    id: 204,
    slug: 'wesley-matthew-to-acts',
    title: 'Explanatory Notes upon the New Testament: Matthew to Acts',
    shortTitle: 'Wesley’s Notes',
    author: 'John Wesley',
    year: 1755,
    place: 'London',
    publisher: 'William Bowyer',
    editionNote: `${IMPRINT} The paragraphs are not those of the printed book.`,
    categories,
    description: 'Very short notes on the Gospels and Acts, meant for readers without learning.',
  },
  mhcc: {
    id: 205,
    slug: 'henry-concise-commentary',
    title: 'Concise Commentary on the Whole Bible',
    shortTitle: 'Henry’s Concise Commentary',
    // A fifth of its sentences are not in Henry's Exposition, and some contradict it.
    author: 'Abridger of Matthew Henry',
    lacks:
      'The text does not say who abridged Henry’s Exposition, nor where and when it was printed.',
    editionNote:
      'Much of it is not in Henry’s own words, and some of it is not in his Exposition at all.',
    categories,
    description: 'The practical lessons of each passage of the Bible, in a paragraph.',
  },
  'matthew-henry': {
    id: 206,
    slug: 'henry-new-testament',
    title: 'An Exposition of the New Testament',
    shortTitle: 'Henry’s Exposition',
    author: 'Matthew Henry',
    year: 1714,
    place: 'London',
    lacks: 'The text names no printing, and the volumes came out over many years.',
    editionNote:
      'Romans to Revelation were finished by others after Henry’s death. This text lacks Matthew 19 to 28 and 3 John, and the longest expositions break off, which each says at its end.',
    categories,
    description: 'The full exposition, passage by passage, divided under heads as a sermon is.',
    featured: true,
  },
  tdavid: {
    id: 207,
    slug: 'spurgeon-treasury-of-david',
    title: 'The Treasury of David',
    author: 'C. H. Spurgeon',
    year: 1885,
    place: 'London',
    publisher: 'Passmore & Alabaster',
    editionNote: 'The year is that of the last volume.',
    categories,
    description:
      'Every Psalm expounded by verses, with extracts from older writers and hints for preachers.',
    featured: true,
  },
  scofield: {
    id: 208,
    slug: 'scofield-reference-notes',
    title: 'Scofield Reference Notes',
    author: 'C. I. Scofield',
    year: 1917,
    place: 'New York',
    publisher: 'Oxford University Press',
    categories,
    description:
      'The introductions and notes of the dispensationalist study Bible, without its text.',
  },
} satisfies Record<string, CatalogRow>;
