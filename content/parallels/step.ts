/*
 * Declares the step that builds the quotations and Paul's parallels: its two sources, the Greek
 * text it reads and the two files it writes. The cross references are taken from the step that
 * already defines them, so both use one definition.
 */
import { OT_IN_NT_FILE } from '@contract/editions';
import { crossReferences } from '../crossReferences/step';
import { githubFile, type Source } from '../sources/source';
import type { Step } from '../step';

/**
 * Both the path in the repository and the name by which the file is read later, so the two cannot
 * drift apart.
 */
export const PASSAGES = 'parallel passages/ParallelPassages.xml';

/**
 * The download names a commit, not a branch, so its content stays the one that the checksum was
 * taken from. Moving to another commit means renewing that checksum where the file has changed.
 */
const ubsPassages: Source = {
  credit: {
    name: 'UBS Parallel Passage Database',
    what: 'Where the New Testament takes up the Old.',
    by: 'United Bible Societies',
    licence: 'CC BY-SA 4.0',
    licenceUrl: 'https://creativecommons.org/licenses/by-sa/4.0/',
    exact: 'UBS Parallel Passage Database, © 2023 United Bible Societies.',
    url: 'https://github.com/ubsicap/ubs-open-license',
    also: 'Given here in English verse numbers, with quotations that it lacks, and under the same licence.',
  },
  copy: {
    path: 'corpora/ubs-parallel-passages.zip',
    sha256: '792d1ce8fb05c277aff1dc436d231830e2293893841d18fe5cae40f49aaa03f7',
  },
  downloads: [
    {
      file: githubFile(
        'ubsicap/ubs-open-license/3e773106ed512460bee97f8c23de13039484635e',
        PASSAGES,
      ),
      path: PASSAGES,
      sha256: 'd43e7554556c1a1c5e2464e6b5ad8a4ab9118ada11060bf6b200abf3d0d0a394',
    },
  ],
};

/** Passages that say the same: the Old Testament in the New, and Paul in his other letters. */
export const parallels = {
  required: { ubsPassages, openBible: crossReferences.required.openBible },
  reads: ['originals/greek'],
  outputs: [OT_IN_NT_FILE, '/data/pauline-parallels.json'],
} satisfies Step;
