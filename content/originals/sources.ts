import { bibleditData, CC_BY, githubArchive, PUBLIC_DOMAIN, type Source } from '../sources/source';

export const sblgnt: Source = {
  credit: {
    name: 'The Greek New Testament: SBL Edition',
    what: 'The Greek text, with the lemma and parsing of each word from MorphGNT.',
    by: 'Michael W. Holmes; Society of Biblical Literature and Logos Bible Software',
    ...CC_BY,
    exact:
      'The Greek New Testament: SBL Edition. Copyright 2010 Society of Biblical Literature and Logos Bible Software. Tauber, J. K., ed. (2017) MorphGNT: SBLGNT Edition. Version 6.12 [Data set]. https://github.com/morphgnt/sblgnt DOI: 10.5281/zenodo.376200',
    url: 'https://github.com/morphgnt/sblgnt',
    also: 'Lemmas and parsing are given under CC BY-SA 3.0 (https://creativecommons.org/licenses/by-sa/3.0/), as are the Greek chapters made of them. Here the parsing is written in other codes, the verses have the English numbers, the signs of the apparatus are left out, and Strong’s numbers and glosses are added. The edition does not print John 7:53–8:11 and Romans 16:25–27.',
  },
  copy: {
    path: 'morphgnt-sblgnt.zip',
    sha256: 'f1fda507d29f5058c4dade26926386f60a4aee0afdccd85f5e44bb5b1e86edef',
  },
  downloads: [
    {
      archive: githubArchive('morphgnt/sblgnt/aaed91e57c8e4a8dc9a2383e129ca5e75fe6393d'),
      include: /^[^/]+-morphgnt\.txt$/,
      sha256: 'e10e81b76fa3e00e4bb9ab0effb9c669cc27ee8b21505fdda2dc1ae6b7be5474',
    },
  ],
  debian: bibleditData({ '.': 'sources/morphgnt' }),
};

const STAT_RES_SHA256 = '06db8db38cc271f2d2daa627fd9261fb2c0a0c72fd9681febdbc6c4191dd37ce';

export const statResGnt: Source = {
  credit: {
    name: 'Statistical Restoration Greek New Testament',
    what: 'The Strong’s numbers of the Greek words.',
    by: 'Center for New Testament Restoration',
    ...CC_BY,
    exact:
      'Bunning, Alan, ed. Statistical Restoration Greek New Testament. Center for New Testament Restoration. 2022.',
    url: 'https://github.com/Center-for-New-Testament-Restoration/SR',
  },
  copy: { path: 'sword/StatResGNT.zip', sha256: STAT_RES_SHA256 },
  downloads: [
    {
      zip: 'https://www.crosswire.org/ftpmirror/pub/sword/packages/rawzip/StatResGNT.zip',
      sha256: STAT_RES_SHA256,
    },
  ],
};

export const abbottSmith: Source = {
  credit: {
    name: 'Abbott-Smith, A Manual Greek Lexicon of the New Testament (1922)',
    what: 'Strong’s numbers of Greek lemmas, and glosses where the King James Version has none.',
    by: 'G. Abbott-Smith',
    ...PUBLIC_DOMAIN,
    url: 'https://github.com/translatable-exegetical-tools/Abbott-Smith',
  },
  debian: bibleditData({ '.': 'sources/abbott-smith' }),
};

export const oshb: Source = {
  credit: {
    name: 'Open Scriptures Hebrew Bible',
    what: 'The Hebrew text with its morphology and Strong’s numbers.',
    by: 'The Open Scriptures Hebrew Bible Project',
    ...CC_BY,
    exact:
      'Original work of the Open Scriptures Hebrew Bible available at https://github.com/openscriptures/morphhb',
    url: 'https://github.com/openscriptures/morphhb',
    also: 'Based on the Westminster Leningrad Codex, which is in the public domain. Here glosses are added, and the editors’ notes, the paseq and the paragraph letters are left out.',
  },
  copy: {
    path: 'morphhb-wlc.zip',
    sha256: 'd0b9dbaddfdb7b36ff8e7685419e8360744dba5106a6c6a893a71cd645c7c993',
  },
  downloads: [
    {
      archive: githubArchive('openscriptures/morphhb/d0b5c35da03fda1cf37e80ccdaa0cf432963a60d'),
      include: /^wlc\/[^/]+\.xml$/,
      sha256: 'cc25236caccda233a965415f7fd5d2d1eade171899a5c881512ed73f9aed320f',
    },
  ],
  debian: bibleditData({ wlc: 'sources/morphhb' }),
};

export const etcbc: Source = {
  credit: {
    name: 'Hebrew Text Database ETCBC4',
    what: 'The English glosses of the Hebrew words.',
    by: 'Eep Talstra Centre for Bible and Computer, VU University Amsterdam',
    licence: 'CC BY-NC 4.0',
    licenceUrl: 'https://creativecommons.org/licenses/by-nc/4.0/',
    url: 'https://shebanq.ancient-data.org',
    also: 'Prefixes and suffixes are glossed here with their word, and the King James rendering is added where it differs.',
  },
  debian: bibleditData({ 'etcb4.sqlite': 'databases/etcb4.sqlite' }),
};
