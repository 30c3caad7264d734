/*
 * Lists the works that the content is made from, and ties each one's credit to the places where
 * its data lies: a file with a checksum, a path in the Debian package, or both. It is plain data,
 * with no functions and no state that changes. The table is checked against Source, yet keeps its
 * own keys, and from these come the names that other code may use. A new entry therefore widens
 * SourceName and Sources by itself, and nothing else here has to be edited.
 */
import type { Dataset } from '@contract/credits';
import type { Files } from './files';

/**
 * Both ways to get a work are optional, so the compiler accepts an entry with neither; each entry
 * below has at least one. For example, `asv` has only a file, `etcbc` only a Debian path, and
 * `kjv` both. A checksum fits one exact set of bytes, so a replaced file needs its new sha256 in
 * the same edit. The type of the same name in source.ts is not interchangeable with this one:
 * there `debian` is an object with a package and its paths, here it is a single string.
 */
export interface Source {
  /** Its title, licence and attribution, as the Credits screen shows them. */
  credit: Dataset;
  /** Its file in the folder QM_SOURCES; one in sword/ is in the SWORD repository too. */
  file?: { path: string; sha256: string };
  /** Its file or folder in the Debian package, for whose checksum apt answers. */
  debian?: string;
}

/**
 * Spread into a credit, this sets the licence and no `licenceUrl`. Whatever holds for one work
 * alone, such as the Crown's rights in the King James text, belongs in the `also` of that entry,
 * because an edit here changes every credit that spreads it.
 */
const PUBLIC_DOMAIN = { licence: 'Public domain' };
/**
 * The name and the address of the licence belong together. An entry that spread this and then
 * replaced only `licence` would keep the wrong address, which is why `etcbc`, under CC BY-NC,
 * writes out both. The four credits that spread it also carry an `exact` text of attribution.
 */
const CC_BY = { licence: 'CC BY 4.0', licenceUrl: 'https://creativecommons.org/licenses/by/4.0/' };
/**
 * The module's name is appended as it is, so the address has to end in "modName=": with "KJV" it
 * ends in "modName=KJV". Nothing encodes the name, so it must be fit for a query already. Like the
 * two licences, this has to stand above SOURCES, which reads it while the module loads.
 */
const ABOUT_MODULE = 'https://www.crosswire.org/sword/modules/ModInfo.jsp?modName=';

/** Everything that the content is made of, in the order of the credits. */
export const SOURCES = {
  kjv: {
    credit: {
      name: 'King James Version with Strong’s numbers',
      what: 'The King James text, and the English words that render each Greek and Hebrew word.',
      by: 'CrossWire Bible Society',
      ...PUBLIC_DOMAIN,
      url: `${ABOUT_MODULE}KJV`,
      also: 'The translation of 1611 in the text of 1769; in the United Kingdom its rights rest with the Crown. CrossWire grants the use of its tagging for any purpose and distributes it under the GPL. Hyphens, the letter headings of Psalm 119 and the subscriptions of the epistles are left out here, and Cesar is spelled Caesar.',
    },
    file: {
      path: 'sword/KJV.zip',
      sha256: '873815aa4b4123025616d1f41eae75f412111275f4c3884e36f92d4f46dcba1d',
    },
    debian: 'sources/kjv.xml',
  },
  asv: {
    credit: {
      name: 'American Standard Version (1901)',
      what: 'The ASV text.',
      by: 'The American Revision Committee; electronic text by eBible.org',
      ...PUBLIC_DOMAIN,
      url: `${ABOUT_MODULE}ASV`,
      also: 'The sixteen verses that the revisers moved to the margin stand here in parentheses, after the words "Omitted from the text".',
    },
    file: {
      path: 'sword/ASV.zip',
      sha256: '8f3d708510f7122a947a1c3eaa775a03c8ef5b1d456833abf506b78e689fcf18',
    },
  },
  bsb: {
    credit: {
      name: 'Berean Standard Bible',
      what: 'The BSB text.',
      by: 'Bible Hub and the Berean Bible Translation Committee',
      ...PUBLIC_DOMAIN,
      url: 'https://berean.bible',
      also: 'Dedicated to the public domain on 30 April 2023. This copy has neither the titles of the Psalms nor the footnotes.',
    },
    file: {
      path: 'bsb.txt.gz',
      sha256: '082e1aa8b2044df15afaf4ddf03ee1beb6066e95a9e766bec7960639c0cb040a',
    },
  },
  ylt: {
    credit: {
      name: 'Young’s Literal Translation (1898)',
      what: 'The YLT text.',
      by: 'Robert Young',
      ...PUBLIC_DOMAIN,
      url: `${ABOUT_MODULE}YLT`,
    },
    file: {
      path: 'sword/YLT.zip',
      sha256: 'd29610d52efb1979e106dfc21337e8f331e5d421c20836a183ea8656684e0892',
    },
  },
  anderson: {
    credit: {
      name: 'The New Testament Translated from the Original Greek (1864)',
      what: 'The Anderson text.',
      by: 'H. T. Anderson',
      ...PUBLIC_DOMAIN,
      url: `${ABOUT_MODULE}Anderson`,
    },
    file: {
      path: 'sword/Anderson.zip',
      sha256: '55a34159c2b74ae2e0f985764a8d74b1231a4239be227a814a0f2eb99c2c64a2',
    },
  },
  rotherham: {
    credit: {
      name: 'The Emphasised Bible (1902)',
      what: 'The Rotherham text of the New Testament.',
      by: 'J. B. Rotherham',
      ...PUBLIC_DOMAIN,
      url: `${ABOUT_MODULE}Rotherham`,
      also: 'The electronic text writes commas where the printed edition has its signs of emphasis.',
    },
    file: {
      path: 'sword/Rotherham.zip',
      sha256: 'e082d42669e8493def26e9da72d920ee5d0623a7cdbf97d711e1d5143be14e58',
    },
  },
  sblgnt: {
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
    file: {
      path: 'morphgnt-sblgnt.zip',
      sha256: 'f1fda507d29f5058c4dade26926386f60a4aee0afdccd85f5e44bb5b1e86edef',
    },
    debian: 'sources/morphgnt',
  },
  statResGnt: {
    credit: {
      name: 'Statistical Restoration Greek New Testament',
      what: 'The Strong’s numbers of the Greek words.',
      by: 'Center for New Testament Restoration',
      ...CC_BY,
      exact:
        'Bunning, Alan, ed. Statistical Restoration Greek New Testament. Center for New Testament Restoration. 2022.',
      url: 'https://github.com/Center-for-New-Testament-Restoration/SR',
    },
    file: {
      path: 'sword/StatResGNT.zip',
      sha256: '06db8db38cc271f2d2daa627fd9261fb2c0a0c72fd9681febdbc6c4191dd37ce',
    },
  },
  abbottSmith: {
    credit: {
      name: 'Abbott-Smith, A Manual Greek Lexicon of the New Testament (1922)',
      what: 'Strong’s numbers of Greek lemmas, and glosses where the King James Version has none.',
      by: 'G. Abbott-Smith',
      ...PUBLIC_DOMAIN,
      url: 'https://github.com/translatable-exegetical-tools/Abbott-Smith',
    },
    debian: 'sources/abbott-smith/abbott-smith.tei_lemma.xml',
  },
  oshb: {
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
    file: {
      path: 'morphhb-wlc.zip',
      sha256: 'd0b9dbaddfdb7b36ff8e7685419e8360744dba5106a6c6a893a71cd645c7c993',
    },
    debian: 'sources/morphhb',
  },
  etcbc: {
    credit: {
      name: 'Hebrew Text Database ETCBC4',
      what: 'The English glosses of the Hebrew words.',
      by: 'Eep Talstra Centre for Bible and Computer, VU University Amsterdam',
      licence: 'CC BY-NC 4.0',
      licenceUrl: 'https://creativecommons.org/licenses/by-nc/4.0/',
      url: 'https://shebanq.ancient-data.org',
      also: 'Prefixes and suffixes are glossed here with their word, and the King James rendering is added where it differs.',
    },
    debian: 'databases/etcb4.sqlite',
  },
  crossReferences: {
    credit: {
      name: 'Bible Cross References',
      what: 'The cross references of each verse, with their readers’ votes.',
      by: 'OpenBible.info',
      ...CC_BY,
      exact: 'www.openbible.info CC-BY 2020-09-21',
      url: 'https://www.openbible.info/labs/cross-references/',
      also: 'Drawn mostly from the Treasury of Scripture Knowledge. A passage is given here by its first verse.',
    },
    file: {
      path: 'cross-references.zip',
      sha256: 'e220de0c1090c66814d0a2fe55de253565d697ab4fb81056ee2e5ca027b81d12',
    },
  },
} satisfies Record<string, Source>;

/**
 * A union of the twelve keys, from "kjv" to "crossReferences". It depends on `satisfies` above:
 * were the table annotated as Record<string, Source>, this would be plain `string`, and a
 * misspelled name would compile. Renaming a key shows up as a type error wherever the old name is
 * still used through this type.
 */
export type SourceName = keyof typeof SOURCES;

/** The files of those that could be had. */
export type Sources = Partial<Record<SourceName, Files>>;
