/*
 * Declares where the world events come from and what file they are built into. One archive is
 * required, and two further lists are optional, for which the build puts in empty lists when they
 * are absent. Each source carries its credit, the path of a copy and its downloads, with a SHA-256
 * sum for the copy and for each download.
 */
import { WORLD_EVENTS_FILE } from '@contract/timeline';
import { githubArchive, githubFile, type Source } from '../../sources/source';
import type { Step } from '../../step';

const CC0 = {
  licence: 'CC0 1.0',
  licenceUrl: 'https://creativecommons.org/publicdomain/zero/1.0/',
};
const WIKIDATA = { by: 'The contributors of Wikidata', ...CC0 };

/**
 * These two paths serve both as the place of the file in its repository and as the path it is
 * stored under, and the readers in longLists.ts open the files by them, so all three uses change
 * together.
 */
export const BATTLES_FILE = 'retrieved_queries/historicEvents.json';
export const ITEMS_FILE = 'public/items.json';

/**
 * The include pattern has to cover whatever wellKnown.ts opens: the rows of its nine queries and
 * the four decks it reads as events. The remaining decks matter as well, since article titles are
 * gathered from every deck in the folder.
 */
const wellKnown: Source = {
  credit: {
    name: 'Well-known events from Wikidata',
    what: 'Battles, wars, states, books, artworks and music of the Timeline’s world events.',
    ...WIKIDATA,
    url: 'https://github.com/tom-james-watson/wikitrivia',
  },
  copy: {
    path: 'reference/world-events.zip',
    sha256: 'bc437f219c95b4ecd23effd64e2902cc83bef28e1841b68dd6bca88f0719f269',
  },
  downloads: [
    {
      archive: githubArchive(
        'tom-james-watson/wikitrivia/1f0099d3bb6bf153e08d94d16e82958cb1550299',
      ),
      include:
        /^(?:LICENSE\.md|README\.md|content\/queries\/(?:battles-year|books-publication-year|historical-(?:countries-creation-year|hymns-and-carols|national-anthems|states-fall-year)|paintings-creation-year|sculptures-creation-year|wars-start-year)\/rows\.json|public\/decks\/all-(?:art-(?:paintings|sculptures)|entertainment-(?:books|plays|songs)|history-(?:battles|nations|wars))\.json)$/,
      sha256: 'a6868b9e8ea9cc945b4cfb557f2346aa1ce778358d764dffc2b37c4d05af6100',
    },
  ],
};

/**
 * Besides its own books and music, this list lends descriptions and article titles to events of
 * other lists that share an item id and have none.
 */
const ancientBooksAndMusic: Source = {
  credit: {
    name: 'Dated items from Wikidata (2021)',
    what: 'Ancient books and classical music of the Timeline’s world events.',
    ...WIKIDATA,
    url: 'https://github.com/tom-james-watson/wikitrivia',
  },
  copy: {
    path: 'reference/world-events-2021.zip',
    sha256: '84ca7af8a589305174cd586ddf379ab4043629d489d789a60c834f807ff38909',
  },
  downloads: [
    {
      file: githubFile(
        'tom-james-watson/wikitrivia/b398872bcd231a8ead09fca39a8cbf3968894d6c',
        ITEMS_FILE,
      ),
      path: ITEMS_FILE,
      sha256: '6eec1229747e0189ca156fa1e66575250f3bc7ef16dcc90f57814902764d5424',
    },
  ],
};

/**
 * The build takes events from this list only up to the year 500, but article titles from all of
 * it.
 */
const battles: Source = {
  credit: {
    name: 'Battles and sieges from Wikidata',
    what: 'The battles of antiquity among the Timeline’s world events.',
    ...WIKIDATA,
    url: 'https://github.com/DinisSousa2003/Historical-Events-Search-Engine',
  },
  copy: {
    path: 'reference/world-battles.zip',
    sha256: 'eeec112cfe1e644e4ed7c9c18a0fecf0e237565232ecd8d360d9a11149a24d44',
  },
  downloads: [
    {
      file: githubFile(
        'DinisSousa2003/Historical-Events-Search-Engine/8398441cdebc28089753dab0b3a37ff3d594020f',
        BATTLES_FILE,
      ),
      path: BATTLES_FILE,
      sha256: '36aa57c01c9c26d27fd05179e9a562b281f5d98862b62b145c1aaefb01298a9b',
    },
  ],
};

/** Events of general history, to stand beside those of the Bible. */
export const worldEvents = {
  required: { wellKnown },
  optional: { ancientBooksAndMusic, battles },
  outputs: [WORLD_EVENTS_FILE],
} satisfies Step;
