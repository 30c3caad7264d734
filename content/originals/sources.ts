/*
 * Declares the outside data from which the Greek and Hebrew texts, their glosses, trees and
 * domains are made. Each entry joins a credit to the places where the data is found, with SHA-256
 * checksums. A download has one of three shapes: an archive narrowed by `include`, a single file
 * with its `path`, or the zip of a module. The GitHub downloads name a full commit, so their
 * content does not move with the repository; to take a newer state, change the commit and the
 * checksums together. Two entries leave everything but the credit to `bibleditFiles`.
 */
import {
  bibleditData,
  bibleditFiles,
  CC_BY,
  githubArchive,
  githubFile,
  PUBLIC_DOMAIN,
  type Source,
  swordModuleZip,
} from '../sources/source';

/**
 * The pattern is anchored at both ends and admits no slash, so only files at the top level whose
 * names end in "-morphgnt.txt" are taken. The credit also tells what is changed in the text and
 * which verses come from another edition; it has to be kept true when that processing changes.
 */
export const sblgnt: Source = {
  credit: {
    name: 'The Greek New Testament: SBL Edition',
    what: 'The Greek text, with the lemma and parsing of each word from MorphGNT.',
    by: 'Michael W. Holmes; Society of Biblical Literature and Logos Bible Software',
    ...CC_BY,
    exact:
      'The Greek New Testament: SBL Edition. Copyright 2010 Society of Biblical Literature and Logos Bible Software. Tauber, J. K., ed. (2017) MorphGNT: SBLGNT Edition. Version 6.12 [Data set]. https://github.com/morphgnt/sblgnt DOI: 10.5281/zenodo.376200',
    url: 'https://github.com/morphgnt/sblgnt',
    also: 'Lemmas and parsing are given under CC BY-SA 3.0 (https://creativecommons.org/licenses/by-sa/3.0/), as are the Greek chapters made of them. Here the parsing is written in other codes, the verses have the English numbers, the signs of the apparatus are left out, and Strong’s numbers and glosses are added. The edition does not print Romans 16:25–27, nor John 7:53–8:11, whose words are those of Nestle’s edition of 1904.',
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

/**
 * The key is both the name of the feature and the name of its file, and the downloads are made
 * from these pairs: another feature needs only another line here. A misspelt key asks for a file
 * of that misspelt name. All the files come from one commit, so a new commit means looking at each
 * checksum again.
 */
const TREE_CHECKSUMS = {
  after: '5be29dd540a0aded986e618e46a5965c34f3893adf57efc0fe4f9fc2db8a35d0',
  cls: '7130340989313034101ee5463b9d76d0b3f64620bf74e9c8d4966b54211c66dd',
  clausetype: '1ce7d7cb41c8a2e609969488eb6eb7687e22fd56d8e65964a203a3f8db56c5a4',
  domain: '40cf5ee0ad8acf44f5899b804bfef3a36beac8d56d9732e34d474988bebd139d',
  framespec: 'f1d37eb54c737045c9f513f24a8117dd0c3e70aaa8f0d691610d7f30d45cbfed',
  id: '59ce5cf612b9b2e88bd080844aa347c3de550c546c1b7eb793a69c7834d2db35',
  lemma: '22ce060aeb8602d8ee2e97b528bd4b95c457d204e566471ae1d2967c7e4e7b57',
  ln: '3e8afbfbfd87fe0317c1c33cebcf6597c40a628c5c42489e8e931ff128569a9f',
  morph: '724a9760b082ee6a14e398852180cf20bea1684ee8cddf88618803b3ce83f7bd',
  parent: 'ba0c931b34aa537955b35eeefdc96e11aa59bbaf1df7772de9d774b0c46ffec6',
  referent: 'bc47f6d4ae41b2e370d3dec6724e7d086873a15c2fb094dd5d90de7c26d5b187',
  role: '62a2fdc55144fe403447894efc89975201c07b20f7800977ef1c0c96c36cfa05',
  rule: '48c5d0e6b99305ab1ee257517ee1dae6e5a4eb9bc2e44073cf28031be793be7c',
  strong: 'c2d3e192163fe986bccf970fea5e1fd1e56fd1a455efa39744f87062ff1d5728',
  subjrefspec: 'd896a971f1536f76d7acec25e5e680355b89f05273a4c157cc7ae2f556d6b25d',
  text: 'c8d824733d86c6269109b58e8c857974f3b94e2d20b169924d5841e8393e2c63',
  trans: '1e1ddf088f220a06d830d91aed3785aa5f4aaede1fdbc096625038b85728c1f3',
};

/** The trees of Clear Bible, which Text-Fabric keeps as a file for each feature. */
export const maculaGreek: Source = {
  credit: {
    name: 'MACULA Greek Linguistic Datasets',
    what: 'The syntax trees of the Greek New Testament, its English glosses, and John 7:53–8:11.',
    by: 'Clear Bible and Biblica; glosses from the Berean Interlinear Bible; text of Eberhard Nestle, 1904; converted by Tony Jurg, Saulo de Oliveira Cantanhêde and Oliver Glanz',
    ...CC_BY,
    exact:
      'MACULA Greek Linguistic Datasets, available at https://github.com/Clear-Bible/macula-greek/',
    url: 'https://github.com/CenterBLC/N1904',
    also: 'The glosses are in the public domain; the conversion is under the MIT licence: Tony Jurg, Saulo de Oliveira Cantanhêde, & Oliver Glanz. (2024). CenterBLC/N1904: Nestle 1904 Text-Fabric data. Zenodo. DOI: 10.5281/zenodo.13117911. The numbers of the meanings, by Louw and Nida, are used with permission of the United Bible Societies. Here the trees are fitted to the words of the SBL edition, and a conjunction is put into its clause.',
  },
  copy: {
    path: 'corpora/macula-greek-nestle1904-trees.zip',
    sha256: '404770eed5e1f219a8e2f0fa7b9140e6de4c12e8644d538d11ade941f88f5aa2',
  },
  downloads: Object.entries(TREE_CHECKSUMS).map(([feature, sha256]) => {
    // For `lemma` this is "tf/1.0.0/lemma.tf". The same string finds the file in the repository
    // and is the `path` of the download, so the two cannot drift apart.
    const path = `tf/1.0.0/${feature}.tf`;
    return {
      file: githubFile('CenterBLC/N1904/3f53a5a9075cbca5c3001a000a7b004cdee251b6', path),
      path,
      sha256,
    };
  }),
};

/**
 * The path within the repository, which is also the `path` of the download. It is exported, so
 * code that opens the file can name it without a second spelling.
 */
export const DOMAIN_NAMES = 'sources/MARBLE/SDBG/marble-domain-label-mapping.json';

/**
 * These names come from another repository and commit than the trees above. Renewing one does not
 * renew the other, so the domain numbers in the trees and the names here have to be compared after
 * either changes.
 */
export const greekDomainNames: Source = {
  credit: {
    name: 'Names of the semantic domains in MACULA Greek',
    what: 'The domains in which the meanings of Greek words are searched.',
    by: 'Clear Bible and Biblica',
    ...CC_BY,
    exact:
      'MACULA Greek Linguistic Datasets, available at https://github.com/Clear-Bible/macula-greek/',
    url: 'https://github.com/Clear-Bible/macula-greek',
  },
  copy: {
    path: 'corpora/macula-greek-domain-names.zip',
    sha256: '6f9e5743b2297161e0ed967e454b9eb5daf53f3befdd58a004a305e67a255f62',
  },
  downloads: [
    {
      file: githubFile(
        'Clear-Bible/macula-greek/453876a98c049b08b54375918d04ead2a3d879e7',
        DOMAIN_NAMES,
      ),
      path: DOMAIN_NAMES,
      sha256: 'd5d146492e2a0fa0eaafc5afa0050888608d05c533c751ca44c7bb22478ad8b3',
    },
  ],
};

/**
 * The copy and the download share this checksum, so the copy must be the module's zip byte for
 * byte. Packing the same files anew would give another checksum.
 */
const STAT_RES_SHA256 = '06db8db38cc271f2d2daa627fd9261fb2c0a0c72fd9681febdbc6c4191dd37ce';

/**
 * The download is asked for by the name of the module alone, with no commit or version. The
 * checksum is therefore what ties this entry to one state of the module: if another zip is
 * published under the name, it no longer matches.
 */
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
  copy: {
    path: 'sword/StatResGNT.zip',
    sha256: STAT_RES_SHA256,
  },
  downloads: [
    {
      zip: swordModuleZip('StatResGNT'),
      sha256: STAT_RES_SHA256,
    },
  ],
};

/**
 * The `copy` and `downloads` of other entries are not written out here: what is needed beside the
 * credit comes from the spread result of `bibleditFiles`, which gets a directory and a checksum
 * for each file name.
 */
export const abbottSmith: Source = {
  credit: {
    name: 'Abbott-Smith, A Manual Greek Lexicon of the New Testament (1922)',
    what: 'A lexicon of the library, the definitions of the Greek lexicon, and Strong’s numbers.',
    by: 'G. Abbott-Smith',
    ...PUBLIC_DOMAIN,
    url: 'https://github.com/translatable-exegetical-tools/Abbott-Smith',
    also: 'In the definitions the abbreviations are written out here, and notes on the literature are left out. Plain misprints of the electronic text are mended.',
  },
  ...bibleditFiles('sources/abbott-smith', {
    'abbott-smith.tei_lemma.xml':
      '265ddf84fe83368136e33c244cebfd7350c6b1107c1cf1747706228ebbb4f2c3',
  }),
};

/**
 * Only XML files directly in "wlc" are taken: "wlc/Gen.xml" matches, but "wlc/notes/Gen.xml" does
 * not. `writeHebrew` makes no chapters without this source, whereas it can do without the database
 * below.
 */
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

/**
 * The licence is written out instead of being spread from a shared constant, because this one
 * forbids commercial use. The credit must go on saying so as long as anything from the database is
 * used.
 */
export const etcbc: Source = {
  credit: {
    name: 'Hebrew Text Database ETCBC4',
    what: 'The clauses, phrases and roles of the Hebrew words, and glosses where the Berean Standard Bible has none.',
    by: 'Eep Talstra Centre for Bible and Computer, VU University Amsterdam',
    licence: 'CC BY-NC 4.0',
    licenceUrl: 'https://creativecommons.org/licenses/by-nc/4.0/',
    url: 'https://shebanq.ancient-data.org',
    also: 'For non-commercial use only. The limits of phrases and clauses are inferred here from the tags of the words, and the roles have other names.',
  },
  ...bibleditFiles('databases', {
    'etcb4.sqlite': 'f69046c70d5dee0e387d99bc399477ca06221733a33434b0b55817329e21a076',
  }),
};

/**
 * The pattern takes two kinds of files, the alignments and the text they belong to:
 * "eng/alignments/01.alignment.json" and "eng/json/01.content.json". The names must be digits, and
 * a file of one kind in the folder of the other is passed over. As 61 books are covered, a reader
 * of this data must allow for books without any alignment.
 */
export const bsbAlignments: Source = {
  credit: {
    name: 'Word alignments of the Berean Standard Bible',
    what: 'The English words that render a Greek or Hebrew word, where the phrases tagged with Strong’s numbers have none.',
    by: 'Mission Mutual and Biblica',
    ...CC_BY,
    url: 'https://github.com/BibleAquifer/BereanStandardBible',
    also: 'Made by hand for 61 books. The repository dedicates them to the public domain; Biblica publishes them under the licence named here.',
  },
  copy: {
    path: 'corpora/bsb-word-alignments.zip',
    sha256: 'cc77efab21bfe2c83bee8c5758119596b87ec9d6856ac7cd4e51b9082d607d40',
  },
  downloads: [
    {
      archive: githubArchive(
        'BibleAquifer/BereanStandardBible/dcb6765cb3bb4362857b465353c83c38484ae9e0',
      ),
      include: /^eng\/(alignments\/\d+\.alignment|json\/\d+\.content)\.json$/,
      sha256: '7cdbb9f1df28f73c80cb35ce13254602644aae0084ae122c7835832591d9b651',
    },
  ],
};

/**
 * The pattern wants files directly in "base/display" whose names are letters, digits or
 * underscores: "base/display/Gen.jsonl" matches, a name with a hyphen does not.
 */
export const bsbPhrases: Source = {
  credit: {
    name: 'Berean Standard Bible with Strong’s numbers',
    what: 'The English words that render each Greek and Hebrew word, and the Hebrew glosses made of them.',
    by: 'BSB Publishing',
    ...PUBLIC_DOMAIN,
    url: 'https://github.com/BSB-publishing/bsb-data-output',
    also: 'Each phrase is matched here to a word by number and order; the first verses of the psalms with a title by the words that render a number elsewhere.',
  },
  copy: {
    path: 'corpora/bsb-strongs-spans.zip',
    sha256: 'f3beedc2740cafbb5cef0ed96e0f6d2800fafeea1c23ab849c4dac731b9ac96c',
  },
  downloads: [
    {
      archive: githubArchive(
        'BSB-publishing/bsb-data-output/f2a801c20284c8bbbffd1b83e049f4a1515552cb',
      ),
      include: /^base\/display\/\w+\.jsonl$/,
      sha256: '5f9fb7fbcff1781e0368d0cabf37a62dc786d9876b29ce5e7d2d0533341b2cee',
    },
  ],
};

/**
 * The two branches of the pattern take the one word list at the top level and the files in
 * "LxxLemmas", such as "LxxLemmas/Gen.js". Other scripts of the repository are left out.
 */
export const septuagintLemmas: Source = {
  credit: {
    name: 'Lemmas of the Septuagint',
    what: 'The Greek words of each verse of the Septuagint, among which the equivalents of the Hebrew words are sought.',
    by: 'Open Scriptures Septuagint Project',
    ...CC_BY,
    url: 'https://github.com/openscriptures/GreekResources',
  },
  copy: {
    path: 'corpora/septuagint-lemmas.zip',
    sha256: '9c6944fec1ebd60ece7bfec8bfa1995fca14fe1b8ed1a1ec03cb455c04f5d5fc',
  },
  downloads: [
    {
      archive: githubArchive(
        'openscriptures/GreekResources/dd5a2fd530ab3c6b748c174cec38966c356d8111',
      ),
      include: /^(GreekWordList|LxxLemmas\/\w+)\.js$/,
      sha256: '38f8bf222d523024dcd4661f9ebfe9be0c16eb79bee71d02b88969d700e82362',
    },
  ],
};

/**
 * The version is part of the file name, so a newer commit may need a new path here as well as a
 * new checksum.
 */
export const UBS_HEBREW_DOMAINS =
  'dictionaries/hebrew/JSON/UBSHebrewDicLexicalDomains-v0.9.1-en.JSON';

/**
 * A single file is fetched, not an archive, so there is no `include`. The share-alike licence is
 * written out, as no shared constant is used for it.
 */
export const ubsHebrewDomains: Source = {
  credit: {
    name: 'Lexical domains of the UBS Dictionary of Biblical Hebrew',
    what: 'The tree of the Hebrew semantic domains.',
    by: 'United Bible Societies',
    licence: 'CC BY-SA 4.0',
    licenceUrl: 'https://creativecommons.org/licenses/by-sa/4.0/',
    url: 'https://github.com/ubsicap/ubs-open-license',
  },
  copy: {
    path: 'reference/ubs-domains-and-routes.zip',
    sha256: 'adf48ffd127c0d51cae4319be331f0f0fd9e44edaf03cd2a88c4114da2294fc2',
  },
  downloads: [
    {
      file: githubFile(
        'ubsicap/ubs-open-license/3e773106ed512460bee97f8c23de13039484635e',
        UBS_HEBREW_DOMAINS,
      ),
      path: UBS_HEBREW_DOMAINS,
      sha256: '6d1f6bca74531e4fe6d27ce15d9dd2f2502d73149f14e630b4cb43777b20dae5',
    },
  ],
};
