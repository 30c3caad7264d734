/*
 * Describes the two Greek corpora from which the usage of New Testament words is counted: who is
 * to be credited, which stored copy holds the texts, and from where they can be downloaded. Both
 * have the same shape but are fetched differently. The literary corpus is a list of single files,
 * built from a table of checksums, while the papyri come as one archive from which a pattern picks
 * the files. Both downloads name a fixed commit, so that the checksums beside them keep matching.
 */
import { githubArchive, githubFile, type Source } from '../sources/source';

/**
 * Spread into both credits, so a change here alters the licence shown for both corpora. The
 * licence asks that adaptations be shared under the same terms, which is why both credits also
 * have a line about the counts made from them.
 */
const CC_BY_SA = {
  licence: 'CC BY-SA 4.0',
  licenceUrl: 'https://creativecommons.org/licenses/by-sa/4.0/',
};

/**
 * The keys serve twice: as the path in the repository and as the path under which the file is
 * kept. The reader of this corpus asks for `metadata.txt` and `xml/<id>.xml`, so the names must
 * stay in that form. The first four digits of an id are also what its table of corrected dates
 * goes by: `0533` there covers six of these files. Besides the metadata there are 38 texts, the
 * number that the credit gives.
 */
const GLAUX_CHECKSUMS = {
  'metadata.txt': 'ab416263a2fe760c6fecb4bb0cd3244d535929db364fbb543c393c09ca2c06fa',
  'xml/0007-005.xml': 'b78142e2c17834eef1d3ca2c4fa60dbcc734908b19fae193392d9d6a1c2a054b',
  'xml/0007-007.xml': '4dca5b5073377acc2719dc620e9f85a504aaffab3d4a1de9ca721c60a2ea1262',
  'xml/0007-012.xml': 'a3b2af63f1a62075d10fed4c9c59be7f1cc1d1919cc7cf542ec9c8a604fae5f7',
  'xml/0007-054.xml': 'a10754c83dd29ba244c83222347e3daf00c151f69f340fd1ed946895ad09d8bf',
  'xml/0010-007.xml': '5708c41e9bb788ad2f8bc40a2ef4efb2bbc992843c41371e81a3c76e00935f7c',
  'xml/0010-011.xml': 'ff0758284962d4d2b1f788fc4bf1eb9ea161e117431278f574b24171cac1eefa',
  'xml/0011-002.xml': '2fa970fdf1cdd8834f336ed912f7afdb679ec63ed8e74edec9b37f40430b85bc',
  'xml/0011-004.xml': 'ef18605abc8038154c7b829dd0de5a39e4a68cc6a123f7c32c26101dfa8c05bc',
  'xml/0019-003.xml': '850d59d47099154a068f6b1a346f625a8e4d322db64237f47267d10f961f9d26',
  'xml/0020-001.xml': '07cf3a8da0b539f6a562c6dd58135a054073946f043180323a9a51292e304bf9',
  'xml/0020-002.xml': '7f1bb9f1b2df920770b7fb3f63f9507771d46e11f20d76820db03a11e866193a',
  'xml/0032-009.xml': 'a671b7bbeaeea89239dbe26ee3cdbcb47f623fd6c41e8d7c828f95c88b5efd70',
  'xml/0059-001.xml': '37420f162f0fdc7830cb7659bc78112005280103ad61363a3d8fe22b7ce5d87d',
  'xml/0059-019.xml': '4327f78bd08c764def855e86792107e8120fb99c20eec54e95dc326c60e67774',
  'xml/0059-024.xml': '36f4a573c7c6ad5498a71991395ab12eef4db0c1640609856b85981c93c40cfd',
  'xml/0062-038.xml': '17160d1cbbc24c16e7d603ebab7b0aaeb7a24b92b66ed3c310a9a537c40af295',
  'xml/0062-042.xml': '6b12fdc0eaf4a1ea737c114a36a6968a59bf9afd055f67f29dd2202346bde3a2',
  'xml/0062-066.xml': '2d05a11ce7e754ace4987001207449d5d3fa38143885d799ecc7d3e5bb82954e',
  'xml/0081-003.xml': 'a65203921c539a6710b3a83ef42c0613048d94c339db5e438dd981a772021b3b',
  'xml/0081-004.xml': '8d08b7b0def71d0a4f8acec03b5194623d8b1f3f022152533904dc31d857f164',
  'xml/0081-005.xml': '9e46e451e7ec7ce45e0fd0d5fc71003be31c13c060f17b3e18b68aea0e1cbf6f',
  'xml/0081-010.xml': 'e4ac2b69af15bcecfb01a9b8a0a726f38486c179ac9a9c2d31cd37255df7c9fd',
  'xml/0081-012.xml': 'daa3bda07dbad25feb66eaf13381fce88f62d7095711a3e5d6abec6d319a929d',
  'xml/0086-034.xml': '1ca02e3bb6d66251103c779de6d66d46a03162e1f88e69dd0537490ba4c0c2f0',
  'xml/0526-002.xml': '01373f5f8e88221d89cab9e3c67c8f2c4e856fc1ccb1ec2dc5f751f0e598b8ea',
  'xml/0526-003.xml': 'b06adc9437a40694f76eb4a652b5666e0afa676e21b1a1667fc4ccd0925804cb',
  'xml/0533-015.xml': '70b52ef28583e9c1c026eb99b2a714fbc111a4b3cddfc5bd0b4c201c725bb865',
  'xml/0533-016.xml': '91ad83881b326e43d3e0f12a534248cab6c1b86a9d473152971f7fa486a68365',
  'xml/0533-017.xml': '4ab048e0df375e29e8fc14bfcb5c1638febadf8ca3885509f6d22af6b52c221a',
  'xml/0533-018.xml': '339e550adf83388705edb9156916d498610088ab76d3d78c36202995086eb1cd',
  'xml/0533-019.xml': 'd3144d491e1136f49b4236761b58a6858cb888784320aa027c91400f6642c547',
  'xml/0533-020.xml': '07deb6e18829895fe38c72f92d946c68fa82c3861456a1e1c161dc6ac3055598',
  'xml/0552-006.xml': 'cbbffa8f328b2fd8903fddd89eb90817bdfeec30dca7e5bae68eb2c3fe15ff9d',
  'xml/0556-001.xml': 'f6ce3b2004660fd62c1be7e4cb396294fc613bc437fbe77514a2561a3b1716c4',
  'xml/0557-002.xml': 'b5d204f5e25e092f8785cadd42f03fd744c681a1f4549d7f75cfcf660ab724d6',
  'xml/0627-012.xml': '2e550e52a79c8b8659fba2257e739383b91a0f8b0afbeabcead8d69b8be5b8ca',
  'xml/0653-001.xml': '0206d814684c41df0109baf59859dbb9b1b5f1fac329ccf5692ab13149b26821',
  'xml/0655-001.xml': '59878e24176b55c8acde7488b1dc8357b4666fb41f889f2bbf33b75f6368d6d0',
};

/**
 * To add or drop a work, change the table of checksums; the downloads follow from it. The number
 * of works is written out in the credit here, and again in the label and the method of the
 * published index, so those have to be changed by hand. A move to another commit needs new
 * checksums for the files that differ there, and the stored copy has a checksum of its own.
 */
export const glaux: Source = {
  credit: {
    name: 'The GLAUx corpus',
    what: 'How Greek literature uses the words of the New Testament, in 38 works.',
    by: 'Alek Keersmaekers; texts of the Perseus Digital Library and the First1KGreek project',
    ...CC_BY_SA,
    exact:
      'Keersmaekers, Alek (2021): The GLAUx corpus: methodological issues in designing a long-term, diverse, multi-layered corpus of Ancient Greek. Proceedings of the 2nd International Workshop on Computational Approaches to Historical Language Change 2021, 39–50.',
    url: 'https://github.com/alekkeersmaekers/glaux',
    also: 'The counts and sentences made of it are given under the same licence.',
  },
  copy: {
    path: 'corpora/glaux-selection.zip',
    sha256: '8d27aeb8c5a291ed184ec7c42629e1929bb3582da7282c7203aa30d66efafd59',
  },
  downloads: Object.entries(GLAUX_CHECKSUMS).map(([path, sha256]) => ({
    file: githubFile('alekkeersmaekers/glaux/7266decf66ca8f7a710bb01bba0ffeaffaf6704b', path),
    path,
    sha256,
  })),
};

/**
 * The pattern is anchored at both ends and lets through XML files at any depth below
 * `documentary/`: `documentary/a/b.xml` is taken, `documentary/a/b.txt` and `other/b.xml` are not.
 * Paths must therefore begin with that folder. The number of texts in the credit is written by
 * hand and doesn't follow from the pattern.
 */
export const papyGreek: Source = {
  credit: {
    name: 'PapyGreek Treebanks 3.0',
    what: 'How letters, contracts and petitions on papyrus use the words of the New Testament, in 558 texts.',
    by: 'Marja Vierros and the PapyGreek project; texts of Papyri.info',
    ...CC_BY_SA,
    url: 'https://github.com/papygreek/papygreek-treebanks',
    also: 'The counts and lines made of it are given under the same licence.',
  },
  copy: {
    path: 'corpora/papygreek-treebanks.zip',
    sha256: '412c92bbab1961a737bd6cb8f77a631349d6e15bf1d2ddadfb7dee8655880ea2',
  },
  downloads: [
    {
      archive: githubArchive(
        'papygreek/papygreek-treebanks/0e5139b06e41d89275f3a1ace4ee0dc5513f2f7d',
      ),
      include: /^documentary\/.+\.xml$/,
      sha256: '21a34c11edfa28a57bc839ed710b8b4de9112bd098ef892a14b66dadcb3f7778',
    },
  ],
};
