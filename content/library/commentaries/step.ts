/*
 * Declares the downloadable sources of a group of Bible commentaries and gathers them into one
 * step definition. One source is a pinned GitHub archive, narrowed by a pattern to chosen books of
 * five commentators. The others are SWORD modules, which differ in module name, title and checksum
 * and so come from one helper. The exported object lists all of them as optional and names
 * `bibles` as what the step reads.
 */
import { books } from '@core/bible/books';
import {
  aboutSwordModule,
  githubArchive,
  PUBLIC_DOMAIN,
  type Source,
  swordModuleFiles,
} from '../../sources/source';
import type { Step } from '../../step';

/**
 * Makes a regular expression alternation of file names, both ends included: `matthew` to `acts`
 * gives "matthew|mark|luke|john|acts". It relies on `books` standing in Bible order, and both
 * arguments must be spelled as the mapped names are.
 */
function bookFiles(first: string, last: string): string {
  // "1 Corinthians" becomes "1-corinthians", the form that the paths in the archive have.
  const names = books.map(({ name }) => name.toLowerCase().replaceAll(' ', '-'));
  // `slice` leaves out its end, hence the `+ 1`.
  return names.slice(names.indexOf(first), names.indexOf(last) + 1).join('|');
}

/** Only these: the repository's other files have comments under the wrong verses. */
const FILES = [
  `(?:barnes|wesley)/(?:${bookFiles('matthew', 'acts')})`,
  `adam-clarke/(?:${bookFiles('mark', 'revelation')})`,
  `matthew-henry/(?:${bookFiles('matthew', 'revelation')})`,
  `jamieson-fausset-brown/(?:${bookFiles('genesis', 'ecclesiastes')}|${bookFiles('isaiah', 'revelation')})`,
];

/**
 * `include` is anchored at both ends, so a path must match from `data/commentaries/` to `.json`,
 * and no longer name that merely contains a book's name gets in.
 */
const verseCommentaries: Source = {
  credit: {
    name: 'Commentaries of Barnes, Clarke, Henry, Wesley, and Jamieson, Fausset and Brown',
    what: 'Five commentaries of the library, and their comments on each verse.',
    by: 'Electronic texts by Open Christian Data',
    licence: 'Public domain; the data CC0 1.0',
    licenceUrl: 'https://creativecommons.org/publicdomain/zero/1.0/',
    url: 'https://github.com/OpenChristianData/open-christian-data',
    also: 'The names of Bible books are written out here, and Barnes and Wesley are divided into paragraphs at the words they explain.',
  },
  copy: {
    path: 'library/verse-commentaries.zip',
    sha256: '6b4dd29d683cb106a565a9425d08e507aa09ce47052990e790d5a9f18cedfc94',
  },
  downloads: [
    {
      archive: githubArchive(
        'OpenChristianData/open-christian-data/2f022e41d5a18e379375f41e29ce8621e7e56ea5',
      ),
      include: new RegExp(String.raw`^data/commentaries/(?:${FILES.join('|')})\.json$`),
      sha256: '987f1e338b221464efaeec265f384197d233eab2c937245a574d5b2d62cb22fb',
    },
  ],
};

/**
 * The module name is needed in two forms: as written for the module's page and files, and in lower
 * case for its paths, so that `MHCC` gives `modules/comments/zcom/mhcc` and `sword-comm-mhcc`.
 */
function swordModule(module: string, name: string, sha256: string): Source {
  const folder = module.toLowerCase();
  return {
    credit: {
      name,
      what: 'A commentary of the library, and its comments on each verse.',
      by: 'Electronic text by the CrossWire Bible Society',
      ...PUBLIC_DOMAIN,
      url: aboutSwordModule(module),
    },
    ...swordModuleFiles(module, `modules/comments/zcom/${folder}`, `sword-comm-${folder}`, sha256),
  };
}

/**
 * `satisfies` checks the shape but keeps the literal keys, so that code typed by this step knows
 * each source by name.
 */
export const commentaries = {
  optional: {
    verseCommentaries,
    mhcc: swordModule(
      'MHCC',
      'Matthew Henry’s Concise Commentary',
      '69a5fe0259c3025b4ffb5bc7e29c047d32884e3142ff388c15c00ebd7bd293c4',
    ),
    scofield: swordModule(
      'Scofield',
      'Scofield Reference Notes (1917)',
      '7a64b1657ea892561ade4b7a7ebff908cb241d3905b0010c87862aaa3f203d40',
    ),
    tdavid: swordModule(
      'TDavid',
      'C. H. Spurgeon’s Treasury of David',
      '8dc1cc3ec34419a44dc95b62d62ec50f827ca74d412133c479c563f6ddeae39c',
    ),
  },
  reads: ['bibles'],
  outputs: [],
} satisfies Step;
