/*
 * Declares the step that makes the cross references: where its source comes from, how it is
 * credited and which files it puts out. The build function takes its source by the name given
 * here.
 */
import { bookPartsPath } from '@contract/bookParts';
import { CC_BY, githubFile, type Source } from '../sources/source';
import type { Step } from '../step';

const REPOSITORY = 'th1460/bible-cross-references/0af1f9ecf53891115dd0559372182651661f1c57';
/**
 * One sum serves the stored copy and the download, so both must be the same bytes; a new archive
 * needs a new sum.
 */
const sha256 = 'e220de0c1090c66814d0a2fe55de253565d697ab4fb81056ee2e5ca027b81d12';

const openBible: Source = {
  credit: {
    name: 'Bible Cross References',
    what: 'The cross references of each verse, with their readers’ votes.',
    by: 'OpenBible.info',
    ...CC_BY,
    exact: 'www.openbible.info CC-BY 2020-09-21',
    url: 'https://www.openbible.info/labs/cross-references/',
    also: 'Drawn mostly from the Treasury of Scripture Knowledge. A passage is given here by its first verse.',
  },
  copy: { path: 'cross-references.zip', sha256 },
  downloads: [{ zip: githubFile(REPOSITORY, 'data/cross-references.zip'), sha256 }],
};

export const CROSS_REFS_FILE = '/data/crossRefs.json';

/**
 * With "satisfies" the shape is checked but the exact type is kept, so StepContext can be given
 * the very sources named here.
 */
export const crossReferences = {
  required: { openBible },
  outputs: [CROSS_REFS_FILE, bookPartsPath(CROSS_REFS_FILE), '/data/tsk-cross-references.json'],
} satisfies Step;
