/*
 * Names three sources of Greek text, each as one record: `credit` says whose work it is and on
 * what terms, `copy` names a zip under `corpora`, and `downloads` says where the material comes
 * from. The editions step requires the first two and takes `brenton` as optional. Each download
 * names a full commit, so later work upstream changes nothing here. Whoever moves to another
 * commit must renew the digests too, since a digest fits only the exact bytes.
 */
import { CC_BY, githubArchive, githubFile, PUBLIC_DOMAIN, type Source } from '../sources/source';

/**
 * The pattern lets in text files that lie directly in either folder. Since `\w` matches no hyphen,
 * space or dot, a file named "a-b.txt" would be left out.
 */
export const transcriptions: Source = {
  credit: {
    name: 'CNTR Electronic Transcriptions',
    what: 'Five editions of the Greek New Testament, and what its early manuscripts read.',
    by: 'Alan Bunning and the Center for New Testament Restoration',
    licence: 'CC BY-SA 4.0',
    licenceUrl: 'https://creativecommons.org/licenses/by-sa/4.0/',
    exact: 'Alan Bunning and the Center for New Testament Restoration',
    url: 'https://github.com/Center-for-New-Testament-Restoration/transcriptions',
    also: 'Here the verses have the English numbers. The readings of the manuscripts are given in the spelling and with the accents of the editions, without abbreviations and breaks, and under the same licence.',
  },
  copy: {
    path: 'corpora/cntr-transcriptions.zip',
    sha256: '72fbd3afb05f6e4a055c4ffa32a514f6e821588721ba14937fc8843c2dcfc88c',
  },
  downloads: [
    {
      archive: githubArchive(
        'Center-for-New-Testament-Restoration/transcriptions/75c2892c8be86c269278312779880b6460614881',
      ),
      include: /^(class 1|critical texts)\/\w+\.txt$/,
      sha256: '9b9ef9dddcb091c6c8f2440004f837e7c17001b03e4f9e3e3ff66c12b450f8c4',
    },
  ],
};

/**
 * One name serves for the file upstream, its path after the download and the lookup in
 * `readTaggedKjtr`, so these can't drift apart.
 */
export const TAGGED_KJTR = 'KJTR usfm.zip';

/**
 * The download is itself a zip and stays packed until `readTaggedKjtr` opens it in memory.
 */
export const taggedKjtr: Source = {
  credit: {
    name: 'King James Textus Receptus with Strong’s numbers',
    what: 'Lemma and parsing of the words that only the Received Text has.',
    by: 'Center for New Testament Restoration',
    ...CC_BY,
    exact:
      'Bunning, Alan, ed. King James Textus Receptus Greek New Testament. Center for New Testament Restoration. 2014.',
    url: 'https://github.com/Center-for-New-Testament-Restoration/KJTR',
    also: 'The parsing is written in other codes here.',
  },
  copy: {
    path: 'corpora/cntr-kjtr-tagged.zip',
    sha256: 'ad71924095fadae163a6ac10780eef7f5a82fb0c189638b5fcbc27a8d911e6c9',
  },
  downloads: [
    {
      file: githubFile(
        'Center-for-New-Testament-Restoration/KJTR/2af135d09bc1d87c0b049361256210eb312e72d1',
        TAGGED_KJTR,
      ),
      path: TAGGED_KJTR,
      sha256: '0afa3341b9e34157aa360a13cd57f4614f9437fc731373adb85f53e7908c601a',
    },
  ],
};

/**
 * Only names that end in `_src.tex` match, so other files of that folder stay out.
 */
export const brenton: Source = {
  credit: {
    name: 'The Septuagint of Lancelot Brenton (1851)',
    what: 'The Greek text of the Old Testament.',
    by: 'Lancelot Charles Lee Brenton; electronic text by eBible.org',
    ...PUBLIC_DOMAIN,
    url: 'https://github.com/mrgreekgeek/Brenton-LXX-Latex-print-project',
    also: 'Here most verses have the English numbers; Jeremiah keeps the chapters of the Greek. Plain misprints of the electronic text are mended.',
  },
  copy: {
    path: 'corpora/septuagint-brenton.zip',
    sha256: '4fc4e267c66c3c529e1f21d90d8d5642a61c88935ae25da93591b96fde3107a0',
  },
  downloads: [
    {
      archive: githubArchive(
        'mrgreekgeek/Brenton-LXX-Latex-print-project/d20e1156d0673b15872be587c2871761836cb930',
      ),
      include: /^grcbrent_xetex\/\w+_src\.tex$/,
      sha256: '210f8c7b2e25fe154b4370ab71eaa298b0afe9d1d6c5d5747868ad4cbf0b6769',
    },
  ],
};
