/*
 * Describes, as plain data, the dictionaries and tagged texts behind the lexicons: each Source
 * joins a credit, with its licence, to the ways in which its files can be had. Those are a stored
 * copy, downloads from GitHub, or paths inside a Debian package; some sources give two of these
 * and others one. The GitHub downloads name a commit and carry a SHA-256 digest, so a new commit
 * has to come with digests that match it. Constants for shared licences and archives must stand
 * above the sources that use them, because these objects are built as the module loads.
 */
import {
  bibleditFiles,
  CC_BY,
  githubArchive,
  githubFile,
  PUBLIC_DOMAIN,
  type Source,
} from '../sources/source';

/**
 * Spread into the credits that are under version 4.0. The sources lsj and lewisShort link to the
 * 3.0 US text and so write out their own licence; this constant would give them the wrong version.
 */
const CC_BY_SA = {
  licence: 'CC BY-SA 4.0',
  licenceUrl: 'https://creativecommons.org/licenses/by-sa/4.0/',
};

/**
 * One archive serves both ubsGreek and ubsHebrew, which pick their own folders from it. Moving it
 * to another commit therefore touches both, and the digests of both downloads have to be checked
 * again.
 */
const UBS_DICTIONARIES = githubArchive(
  'globalbibletools/semantic-dictionary/874370849a7fc94662f72c2252c6b8b1e5ef56b5',
);

/**
 * The two digests belong to different things, the one under `copy` to the zip and the one under
 * `downloads` to the bare XML file, so they are not meant to be equal.
 */
export const dodson: Source = {
  credit: {
    name: 'Dodson, A Public Domain Greek Lexicon',
    what: 'The short glosses of the Greek lexicon, and a lexicon of the library.',
    by: 'John Jeffrey Dodson',
    licence: 'CC0 1.0',
    licenceUrl: 'https://creativecommons.org/publicdomain/zero/1.0/',
    url: 'https://github.com/biblicalhumanities/Dodson-Greek-Lexicon',
  },
  copy: {
    path: 'reference/dodson-greek-lexicon.zip',
    sha256: 'f6fa689b0971fddd0a47c72f3bd77baa250227c083ad8743dec5effe174671ab',
  },
  downloads: [
    {
      file: githubFile(
        'biblicalhumanities/Dodson-Greek-Lexicon/74f70358d4acfaf2f980bf2feb58ab7115cbbcbc',
        'dodson.xml',
      ),
      path: 'dodson.xml',
      sha256: '39c6cb8053ef0adeffac7bbec1d1bc4f96c69424f8e6668f19b4244d3f234639',
    },
  ],
};

/**
 * The file name must stay as it is, since readStrongsFile finds both the text and its list of
 * misprints by it. A newer text can also stop the build: if entry 1232 no longer had the wrong
 * number 1123, for instance, that function would throw.
 */
export const strongsGreek: Source = {
  credit: {
    name: 'Strong’s Greek Dictionary (1890)',
    what: 'A lexicon of the library, and the pronunciations of Greek words.',
    by: 'James Strong; electronic text by Michael Grier and Ulrik Sandborg-Petersen',
    ...PUBLIC_DOMAIN,
    url: 'https://github.com/openscriptures/strongs',
  },
  ...bibleditFiles('sources/sblgnt', {
    'strongsgreek.xml': '25c8816f2a4a8481d0d3f270a727b1093525b53c2eddfaa2edffe0d4a82eefd0',
  }),
};

/** Strong’s Hebrew dictionary, the outline of Brown–Driver–Briggs, and the index that joins them. */
export const hebrewLexicon: Source = {
  credit: {
    name: 'Strong’s Hebrew Dictionary (1890) and the outline of Brown–Driver–Briggs (1906)',
    what: 'The entries of the Hebrew lexicon, and a lexicon of the library.',
    by: 'The Open Scriptures Hebrew Bible Project',
    licence: 'Text in the public domain; markup CC BY 4.0',
    licenceUrl: CC_BY.licenceUrl,
    url: 'https://github.com/openscriptures/HebrewLexicon',
    also: 'The outline has the headwords, parts of speech, glosses and main senses of Brown, Driver and Briggs, not their full articles.',
  },
  ...bibleditFiles('sources/hebrewlexicon', {
    'HebrewStrong.xml': '26db95cbf43c9871bd2e0b779f06031574d7ffdc849eff302a6e4aaa3619f48f',
    'LexicalIndex.xml': '3e224a6fcb863e89426475a999f8c49567887069445d1f68af179e0a35693cfb',
    'AugIndex.xml': 'e7217ca8ff8ff3f21f9cf1bbe87411adf55f6aa88bcf5ed9ddc886cc6b160c5d',
    'BrownDriverBriggs.xml': '04d5f0be5ed045b57423edc222c2cf39e32bff4592ad1d346ca9fce4b642c093',
  }),
};

/**
 * The pattern takes only XML files named by digits, directly in the English folder for Greek:
 * "data/eng/greek/12.xml" fits, while "data/eng/greek/notes.xml" or a file one folder deeper does
 * not.
 */
export const ubsGreek: Source = {
  credit: {
    name: 'UBS Dictionary of New Testament Greek',
    what: 'A lexicon of the library, and the senses and semantic domains of Greek words.',
    by: 'United Bible Societies',
    ...CC_BY_SA,
    exact:
      'UBS Dictionary of New Testament Greek, © United Bible Societies, 2023. Adapted from Semantic Dictionary of Biblical Greek: © United Bible Societies 2018-2023, which is adapted from Greek-English Lexicon of the New Testament: Based on Semantic Domains, Eds. J P Louw, Eugene Albert Nida © United Bible Societies 1988, 1989.',
    url: 'https://github.com/ubsicap/ubs-open-license',
  },
  copy: {
    path: 'reference/ubs-greek-dictionary.tar.gz',
    sha256: '0f0719040a8cf7f353a721f3cd8feb9e9490ad54a429d91dd395950a33864ef3',
  },
  downloads: [
    {
      archive: UBS_DICTIONARIES,
      include: /^data\/eng\/greek\/\d+\.xml$/,
      sha256: 'e8521ea3aed69132feda9e5da583551a87ce357def44aaa886724351b34b9745',
    },
  ],
};

/**
 * The archive is the same as for ubsGreek, yet the digest under `downloads` differs, so it goes
 * with the files that `include` selects and not with the archive as a whole. A change to the
 * pattern calls for a new digest, even at the same commit.
 */
export const ubsHebrew: Source = {
  credit: {
    name: 'UBS Dictionary of Biblical Hebrew',
    what: 'A lexicon of the library, and the meaning of each Hebrew word in its verse.',
    by: 'United Bible Societies',
    ...CC_BY_SA,
    exact:
      'UBS Dictionary of Biblical Hebrew © United Bible Societies, 2023. Adapted from Semantic Dictionary of Biblical Hebrew © 2000-2023 United Bible Societies.',
    url: 'https://github.com/ubsicap/ubs-open-license',
  },
  copy: {
    path: 'reference/ubs-hebrew-dictionary.tar.gz',
    sha256: 'e235308fc2c0950fc59d963441fd613b8356d1cce675f901332ca630d8c626a5',
  },
  downloads: [
    {
      archive: UBS_DICTIONARIES,
      include: /^data\/eng\/hebrew\/\d+\.xml$/,
      sha256: '682ddf673200681950ed5d7ca0472aab0e591bad9f5187416b1c9b4efaf8b260',
    },
  ],
};

/**
 * The credit goes to the dataset on which the counts rest, while the file itself comes from the
 * repository of those who counted. That is why `url` and the download name different places, and
 * `also` has to mention the second one.
 */
export const septuagintEquivalents: Source = {
  credit: {
    name: 'MACULA Hebrew Linguistic Datasets',
    what: 'The Greek words by which the Septuagint renders a Hebrew word.',
    by: 'Clear Bible; counted by bcv-commons',
    ...CC_BY,
    exact:
      'MACULA Hebrew Linguistic Datasets, available at https://github.com/Clear-Bible/macula-hebrew/',
    url: 'https://github.com/Clear-Bible/macula-hebrew',
    also: 'The counts are from https://github.com/bcv-commons/bcv-query; only the usual renderings are given here.',
  },
  copy: {
    path: 'corpora/septuagint-equivalents.zip',
    sha256: '93e84499034d9344504b665f91000b2e1dec7f499d0d4218752e349552622923',
  },
  downloads: [
    {
      file: githubFile(
        'bcv-commons/bcv-query/803d200903749aaaa59d738c46ebafd23b081e44',
        'resources/lxx_bridge.tsv',
      ),
      path: 'resources/lxx_bridge.tsv',
      sha256: '97c1c2a8df1f33069ecd88dab3a1b7ff179e900236ac41cd4d93f12ec5d40cff',
    },
  ],
};

/**
 * The text comes in numbered parts, and the pattern wants exactly two digits:
 * "lexicon.data-07.json" is taken, but "lexicon.data-7.json" and "lexicon.data-100.json" are not.
 * If the parts were ever numbered otherwise, some would be passed over by the pattern.
 */
export const lsj: Source = {
  credit: {
    name: 'Liddell, Scott and Jones, A Greek–English Lexicon (9th edition)',
    what: 'A lexicon of the library, and short meanings of Greek words that are selected.',
    by: 'Perseus Digital Library',
    licence: 'CC BY-SA',
    licenceUrl: 'https://creativecommons.org/licenses/by-sa/3.0/us/',
    exact:
      'Text provided under a CC BY-SA license by Perseus Digital Library, http://www.perseus.tufts.edu, with funding from The National Endowment for the Humanities. Data accessed from https://github.com/PerseusDL/lexica/.',
    url: 'https://github.com/PerseusDL/lexica',
    also: 'Taken from https://github.com/danihelis/greek-lexicon, and given under the same licence. The page numbers of the printed edition are not in this text.',
  },
  copy: {
    path: 'reference/lsj.zip',
    sha256: 'f89ed7bd9e36a6341fe7f5c47a1f52225f7b8231e4d5d70533df44e0a890b377',
  },
  downloads: [
    {
      archive: githubArchive('danihelis/greek-lexicon/61113b3f2842b0750f509da39ae516b3240dbe97'),
      include: /^src\/assets\/lexicon\.data-\d\d\.json$/,
      sha256: '19fd8e27ea47e9234d916754a218408788231f30bfa194caaadad0903c845a5c',
    },
  ],
};

/**
 * Used both as the path in the repository and as the name under which the file is kept, so the two
 * cannot drift apart. The spaces belong to the name and have to match exactly.
 */
const STEP_HEBREW_FILE =
  'Lexicons/TBESH - Translators Brief lexicon of Extended Strongs for Hebrew - STEPBible.org CC BY.txt';

/**
 * The download is the whole table, and nothing in this entry removes the column of longer
 * meanings. Whatever reads the file has to skip that column for the words in `also` to hold true.
 */
export const stepHebrew: Source = {
  credit: {
    name: 'Translators Brief Lexicon of Extended Strongs for Hebrew (TBESH)',
    what: 'The short glosses of the Hebrew lexicon, and a lexicon of the library.',
    by: 'STEP Bible (www.STEPBible.org), based on work at Tyndale House Cambridge',
    ...CC_BY,
    url: 'https://github.com/STEPBible/STEPBible-Data',
    also: 'Its column of longer meanings belongs to others, and is left out. For the data itself go to that address.',
  },
  copy: {
    path: 'reference/step-brief-lexicon-hebrew.zip',
    sha256: 'f97569915096475b7fb0b0b2d2b6413fb42561fdb7914f77041fb6ee1412b5e5',
  },
  downloads: [
    {
      file: githubFile(
        'STEPBible/STEPBible-Data/b86d26cdb1f51729e73b5b4eb7f7ccadc5dfba39',
        STEP_HEBREW_FILE,
      ),
      path: STEP_HEBREW_FILE,
      sha256: '464dccadd95fd8620dd05fa0d7a4caba58ec3c4d5db3ebf38e43d046ca25b591',
    },
  ],
};

/**
 * The part of the credit that collatinus and latinForms have in common. It has no `name` or
 * `what`, so each of them must add its own beside the spread.
 */
const COLLATINUS = {
  by: 'Yves Ouvrard and Philippe Verkerk',
  licence: 'GPL 2 or later',
  licenceUrl: 'https://www.gnu.org/licenses/old-licenses/gpl-2.0.html',
  url: 'https://github.com/biblissima/collatinus',
};

/**
 * The commit is a parameter because the two files that need this are pinned to different ones.
 * "lemmes.en" is fetched from "bin/data/lemmes.en" but kept as plain "lemmes.en", the same name
 * that collatinusPackage gives it, so a reader can use one name for either origin.
 */
function collatinusData(commit: string, name: string, sha256: string) {
  return {
    file: githubFile(`biblissima/collatinus/${commit}`, `bin/data/${name}`),
    path: name,
    sha256,
  };
}

/**
 * Maps each short name to its place in the package: "lemmes.en" leads to
 * "usr/share/collatinus/data/lemmes.en". The paths have no slash at the start, as in the other
 * Debian entries here. A name given twice would yield one key.
 */
function collatinusPackage(...names: string[]) {
  return {
    package: 'collatinus',
    paths: Object.fromEntries(names.map((name) => [name, `usr/share/collatinus/data/${name}`])),
  };
}

/** No one commit has both files as the package has them. */
export const collatinus: Source = {
  credit: {
    name: 'Collatinus',
    what: 'Short meanings of Latin words that are selected, and of those of the Vulgate.',
    ...COLLATINUS,
  },
  downloads: [
    collatinusData(
      'd328b45b39a4f45a880d7f74c6c8e4b3d4060304',
      'lemmes.en',
      '700d5fbd5465f245062c954be6c60ea808e642157e99a1457bde15c8439e034a',
    ),
    collatinusData(
      '62172a1a38a649b80dcd36877087d376187bc7bd',
      'lemmes.la',
      '6da92a5e542d931e825a1c01c05dd13f1d24804161d83097ca0e6f29444cc410',
    ),
  ],
  debian: collatinusPackage('lemmes.en', 'lemmes.la'),
};

/** How Latin words are inflected. */
export const latinForms: Source = {
  credit: {
    name: 'Collatinus’ tables of Latin forms',
    what: 'The forms that a Latin word can have.',
    ...COLLATINUS,
  },
  debian: collatinusPackage('lem_ext.la', 'modeles.la', 'morphos.en'),
};

/**
 * In the pattern the three dots after "urn", "cts" and "greekLit" are left unescaped and so match
 * any one character, a colon or whatever replaced it; the escaped ones match only a real dot. The
 * part "tlg0\d\d" takes one file per book number, such as "tlg001" or "tlg027".
 */
export const taggedVulgate: Source = {
  credit: {
    name: 'Corpus Latin antiquité et antiquité tardive lemmatisé',
    what: 'The dictionary forms and the grammar of the words of the Vulgate New Testament.',
    by: 'Thibault Clérice',
    ...CC_BY_SA,
    exact:
      'Thibault Clérice, “Corpus Latin antiquité et antiquité tardive lemmatisé”, 2021, doi 10.5281/zenodo.4337145',
    url: 'https://github.com/lascivaroma/latin-lemmatized-texts',
    also: 'The words are tagged by machine.',
  },
  copy: {
    path: 'corpora/vulgate-nt-lemmatised.zip',
    sha256: 'e56d6b7c9d9374133e5838c3b0f05c65abc1655f508ff7c5025c7032322cf1e7',
  },
  downloads: [
    {
      archive: githubArchive(
        'lascivaroma/latin-lemmatized-texts/10e67da360a58e39fbb1e16e544c43266cbe0ddc',
      ),
      // A dot for each colon, which cannot stand in every file name.
      include: /^lemmatized\/xml\/urn.cts.greekLit.tlg0031\.tlg0\d\d\.obi-lat1\.xml$/,
      sha256: '935f417d69c1034ade2c18e8ccb729f00155303b88f2618f45c6c47b32c84fde',
    },
  ],
};

/** The copy lacks the letter C. */
export const lewisShort: Source = {
  credit: {
    name: 'Lewis and Short, A Latin Dictionary (1879)',
    what: 'The dictionary articles of the words of the Vulgate New Testament.',
    by: 'Perseus Digital Library',
    licence: 'CC BY-SA',
    licenceUrl: 'https://creativecommons.org/licenses/by-sa/3.0/us/',
    exact:
      'Text provided by Perseus Digital Library, with funding from The National Endowment for the Humanities. Original version available for viewing and download at http://www.perseus.tufts.edu/',
    url: 'https://github.com/IohannesArnold/lewis-short-json',
    also: 'Given under the same licence. The letter C is missing, and long quotations are cut short here.',
  },
  copy: {
    path: 'reference/lewis-short.zip',
    sha256: 'bb70515b22a5dc1b0a3ad43b01d65a95816a12a4494e948a7b96ced66af5e8cd',
  },
  downloads: [
    {
      archive: githubArchive(
        'IohannesArnold/lewis-short-json/5cc8af02feb6baa580e892cd8672420efb4121f1',
      ),
      include: /^ls_[ABD-Z]\.json$/,
      sha256: '970934187e4fef763517e4cc047072b8c86341a1958f171c78797efa10fbbbd2',
    },
  ],
};

/**
 * This source has a package and no download or copy. The two files work as a pair in the dictd
 * format: the index gives, for each headword, the offset and length of its article in the
 * uncompressed dictionary. They must therefore come from the same release, or lookups would land
 * in the middle of other articles.
 */
export const frenchEnglish: Source = {
  credit: {
    name: 'FreeDict French–English Dictionary',
    what: 'Short meanings of French words that are selected.',
    by: 'Horst Eyermann, John Darrington and the FreeDict project',
    licence: 'GPL 2 or later',
    licenceUrl: 'https://www.gnu.org/licenses/old-licenses/gpl-2.0.html',
    url: 'https://freedict.org',
  },
  debian: {
    package: 'dict-freedict-fra-eng',
    paths: {
      'french.dict.dz': 'usr/share/dictd/freedict-fra-eng.dict.dz',
      'french.index': 'usr/share/dictd/freedict-fra-eng.index',
    },
  },
};

/**
 * The key "de-en" is the short name for the file and the value its path in the package; it has no
 * extension in either. The list is taken whole here, so the omissions that `also` tells of have to
 * be made when it is read.
 */
export const germanEnglish: Source = {
  credit: {
    name: 'German–English word list of the TU Chemnitz',
    what: 'Short meanings of German words that are selected, and of those of Luther’s Bible.',
    by: 'Frank Richter',
    licence: 'GPL 2 or later',
    licenceUrl: 'https://www.gnu.org/licenses/old-licenses/gpl-2.0.html',
    url: 'https://dict.tu-chemnitz.de/',
    also: 'Technical terms and very long words are left out here.',
  },
  debian: { package: 'trans-de-en', paths: { 'de-en': 'usr/share/trans/de-en' } },
};
