/*
 * Declares where the three volumes come from: a packed copy, or single files of a repository at a
 * fixed commit, with a checksum for each. `build` reads them through this step.
 */
import { githubFile, type Source } from '../../sources/source';
import type { Step } from '../../step';

const REPOSITORY = 'gregorycrane/nicenefathers/4eb88bc1d116edee81b83eb71bfeda46ef973b47';

/**
 * The keys are both the paths in the repository and the names by which `build` asks for the files,
 * so a further volume needs an entry here and a row there.
 */
const CHECKSUMS = {
  'anf01.xml': '9ab6d30e016700c3c929e874f900f8911becab361eb8cab1ef26dd87ed7d3eb1',
  'anf03.xml': '8c9741c7aecb19a1e068cd703e152d744c0ba09f499d1b4412be3729d6b3773a',
  'anf07.xml': 'be6494ec9d02c573bc0c48414feae73e7e4053b5dd0fa25b61dea5cb9bb18c7d',
};

const anf: Source = {
  credit: {
    name: 'The Ante-Nicene Fathers, volumes 1, 3 and 7',
    what: 'Three books of the library.',
    by: 'Edited by Alexander Roberts and James Donaldson; encoded at the University of Leipzig, 2014, from the edition of the Christian Classics Ethereal Library',
    licence: 'Public domain; the encoding CC BY-SA 4.0',
    licenceUrl: 'https://creativecommons.org/licenses/by-sa/4.0/',
    url: 'https://github.com/gregorycrane/nicenefathers',
    also: 'The page numbers, contents and indexes of the electronic edition are left out here, and footnotes are numbered anew.',
  },
  copy: {
    path: 'library/ante-nicene-fathers.zip',
    sha256: '672a8a791c87d5506bcb0b10bba5b2d344626e9c9041cb73a1df8fb18cfe3a53',
  },
  downloads: Object.entries(CHECKSUMS).map(([path, sha256]) => ({
    file: githubFile(REPOSITORY, path),
    path,
    sha256,
  })),
};

/**
 * `satisfies` checks the shape but keeps the exact type, which `build` uses through `typeof
 * fathers`.
 */
export const fathers = { optional: { anf }, reads: ['bibles'], outputs: [] } satisfies Step;
