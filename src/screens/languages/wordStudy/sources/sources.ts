/*
 * Holds the bibliography of Word Study and prints its entries. Fixed records in `works` and
 * records built from the Bible versions are merged once, at load, into `SOURCES`, the lookup by
 * id. The list functions choose ids by language; an id leads to its record through `SOURCES`, and
 * a record to its printed line through `formatSourceEntry`. The id of a version is `version-` and
 * the version's own id in lower case, and both the lists and `versionSourceId` rely on that form.
 */
import { BIBLE_VERSIONS, VERSION_IDS } from '@core/bible/versions';

/** A work that Word Study draws on, as its bibliography lists it. */
export interface SourceRecord {
  /** The short label beside what is taken from it. */
  tag: string;
  /**
   * Left out where a record names nobody, as for the Bible versions; the printed entry then starts
   * with the title.
   */
  author?: string;
  title: string;
  /**
   * Free text that is also searched for the year, so that a note which already holds it keeps the
   * year from being printed twice.
   */
  edition?: string;
  publisher?: string;
  /**
   * A string because it may be a range such as '2000–2023', and because `formatSourceEntry` looks
   * for it as a piece of `edition`.
   */
  year?: string;
  /** The digital edition that is used here. */
  digital?: string;
  /**
   * Absent from the internal record and from those built from the Bible versions.
   */
  url?: string;
  licence?: string;
  /** The line that the licence asks for. */
  credit?: string;
  /** The application's own data. */
  internal?: boolean;
}

const PERSEUS_CREDIT =
  'Text provided under a CC BY-SA license by Perseus Digital Library, http://www.perseus.tufts.edu, with funding from The National Endowment for the Humanities. Data accessed from https://github.com/PerseusDL/lexica/.';

/**
 * The keys are the source ids. `satisfies` checks each record and still keeps the literal keys,
 * from which `SourceId` is derived; a plain `Record<string, SourceRecord>` annotation would widen
 * them to string, and a misspelt id would compile. Tags may repeat, as in both MACULA sets and
 * both Strong's dictionaries, so the key is what tells two works apart.
 */
const works = {
  'ubs-greek': {
    tag: 'UBS',
    author: 'United Bible Societies',
    title: 'UBS Dictionary of New Testament Greek',
    edition:
      'Based on J. P. Louw and Eugene A. Nida, Greek-English Lexicon of the New Testament Based on Semantic Domains',
    publisher: 'United Bible Societies',
    year: '2023',
    digital:
      'UBS Open License release, adapted here: its meanings are joined to the words of the SBLGNT',
    url: 'https://github.com/ubsicap/ubs-open-license',
    licence: 'CC BY-SA 4.0',
    credit:
      'UBS Dictionary of New Testament Greek, © United Bible Societies, 2023. Adapted from Semantic Dictionary of Biblical Greek: © United Bible Societies 2018-2023, which is adapted from Greek-English Lexicon of the New Testament: Based on Semantic Domains, Eds. J P Louw, Eugene Albert Nida © United Bible Societies 1988, 1989.',
  },
  'ubs-hebrew': {
    tag: 'SDBH',
    author: 'Reinier de Blois, ed.',
    title: 'UBS Dictionary of Biblical Hebrew (Semantic Dictionary of Biblical Hebrew)',
    publisher: 'United Bible Societies',
    year: '2000–2023',
    digital:
      'UBS Open License release, adapted here: its meanings are joined to the words of the WLC',
    url: 'https://github.com/ubsicap/ubs-open-license',
    licence: 'CC BY-SA 4.0',
    credit:
      'UBS Dictionary of Biblical Hebrew © United Bible Societies, 2023. Adapted from Semantic Dictionary of Biblical Hebrew © 2000-2023 United Bible Societies.',
  },
  'macula-greek': {
    tag: 'MACULA',
    author: 'Clear Bible and Biblica',
    title: 'MACULA Greek Linguistic Datasets',
    edition: 'Syntax trees of the Greek New Testament of Nestle, 1904',
    year: '2022–2024',
    digital: 'The conversion CenterBLC/N1904, fitted here to the words of the SBLGNT',
    url: 'https://github.com/CenterBLC/N1904',
    licence: 'CC BY 4.0',
    credit:
      'MACULA Greek Linguistic Datasets, available at https://github.com/Clear-Bible/macula-greek/',
  },
  /** Gives the Greek words of the Septuagint; the syntax of the Hebrew is from `etcbc`. */
  'macula-hebrew': {
    tag: 'MACULA',
    author: 'Clear Bible and Biblica',
    title: 'MACULA Hebrew Linguistic Datasets',
    edition: 'The Greek words by which the Septuagint renders the Hebrew',
    digital: 'Counted by bcv-commons; the verses are inferred here',
    url: 'https://github.com/Clear-Bible/macula-hebrew',
    licence: 'CC BY 4.0',
    credit:
      'MACULA Hebrew Linguistic Datasets, available at https://github.com/Clear-Bible/macula-hebrew/',
  },
  etcbc: {
    tag: 'ETCBC',
    author: 'Eep Talstra Centre for Bible and Computer, VU University Amsterdam',
    title: 'Hebrew Text Database ETCBC4',
    edition: 'The phrases, clauses and roles of the Hebrew words',
    digital: 'The limits of phrases and clauses are inferred here from the tags of the words',
    url: 'https://shebanq.ancient-data.org',
    licence: 'CC BY-NC 4.0',
  },
  sblgnt: {
    tag: 'SBLGNT',
    author: 'Michael W. Holmes, ed.',
    title: 'The Greek New Testament: SBL Edition',
    publisher: 'Atlanta: Society of Biblical Literature; Bellingham, WA: Logos Bible Software',
    year: '2010',
    digital: 'MorphGNT: SBLGNT Edition, with the lemma and parsing of each word (CC BY-SA 3.0)',
    url: 'https://sblgnt.com',
    licence: 'CC BY 4.0',
    credit:
      'Tauber, J. K., ed. (2017) MorphGNT: SBLGNT Edition. Version 6.12 [Data set]. https://github.com/morphgnt/sblgnt DOI: 10.5281/zenodo.376200',
  },
  srgnt: {
    tag: 'SRGNT',
    author: 'Alan Bunning, ed.',
    title: 'Statistical Restoration Greek New Testament',
    publisher: 'Center for New Testament Restoration',
    year: '2022',
    digital: 'Its Strong’s numbers, joined here to the words of the SBLGNT',
    url: 'https://github.com/Center-for-New-Testament-Restoration/SR',
    licence: 'CC BY 4.0',
  },
  oshb: {
    tag: 'OSHB',
    author: 'Open Scriptures',
    title: 'Open Scriptures Hebrew Bible',
    edition: 'The Westminster Leningrad Codex with morphology and lemmas',
    publisher: 'Open Scriptures',
    url: 'https://github.com/openscriptures/morphhb',
    licence: 'CC BY 4.0',
    credit:
      'Original work of the Open Scriptures Hebrew Bible available at https://github.com/openscriptures/morphhb',
  },
  'oshb-lexicon': {
    tag: 'BDB roots',
    author: 'Open Scriptures',
    title:
      'HebrewLexicon: LexicalIndex (the entries of Brown–Driver–Briggs under their roots, with Strong’s numbers)',
    publisher: 'Open Scriptures',
    url: 'https://github.com/openscriptures/HebrewLexicon',
    licence: 'CC BY 4.0',
    credit: 'Credit: the Open Scriptures Hebrew Bible Project.',
  },
  'abbott-smith': {
    tag: 'Abbott-Smith',
    author: 'G. Abbott-Smith',
    title: 'A Manual Greek Lexicon of the New Testament',
    publisher: 'New York: Charles Scribner’s Sons',
    year: '1922',
    digital:
      'The TEI edition of the project translatable-exegetical-tools; in the Library as a full book',
    url: 'https://github.com/translatable-exegetical-tools/Abbott-Smith',
    licence: 'Public domain',
  },
  'step-greek': {
    tag: 'Dodson',
    author: 'John Jeffrey Dodson',
    title: 'A Public Domain Greek Lexicon',
    year: '2010',
    digital: 'In the Library as a full book',
    url: 'https://github.com/biblicalhumanities/Dodson-Greek-Lexicon',
    licence: 'CC0 1.0',
  },
  'step-hebrew': {
    tag: 'TBESH',
    author: 'Tyndale House, Cambridge',
    title: 'Translators Brief lexicon of Extended Strongs for Hebrew (TBESH)',
    publisher: 'STEPBible',
    digital: 'STEPBible-Data; in the Library as a full book',
    url: 'https://github.com/STEPBible/STEPBible-Data',
    licence: 'CC BY 4.0',
    credit: 'STEP Bible — www.STEPBible.org',
  },
  'strongs-greek': {
    tag: 'Strong’s',
    author: 'James Strong',
    title:
      'A Concise Dictionary of the Words in the Greek Testament (in The Exhaustive Concordance of the Bible)',
    publisher: 'New York: Hunt & Eaton; Cincinnati: Cranston & Curts',
    year: '1890',
    digital: 'The electronic text of Michael Grier and Ulrik Sandborg-Petersen',
    url: 'https://github.com/openscriptures/strongs',
    licence: 'Public domain',
  },
  'strongs-hebrew': {
    tag: 'Strong’s',
    author: 'James Strong',
    title:
      'A Concise Dictionary of the Words in the Hebrew Bible (in The Exhaustive Concordance of the Bible)',
    publisher: 'New York: Hunt & Eaton; Cincinnati: Cranston & Curts',
    year: '1890',
    digital: 'Open Scriptures HebrewLexicon (HebrewStrong.xml)',
    url: 'https://github.com/openscriptures/HebrewLexicon',
    licence: 'Public domain',
  },
  lsj: {
    tag: 'LSJ',
    author: 'Henry George Liddell, Robert Scott and Henry Stuart Jones',
    title: 'A Greek-English Lexicon',
    edition: '9th ed.',
    publisher: 'Oxford: Clarendon Press',
    year: '1940',
    digital: 'Perseus Digital Library, Tufts University; in the Library as a book',
    url: 'https://github.com/PerseusDL/lexica',
    licence: 'CC BY-SA',
    credit: PERSEUS_CREDIT,
  },
  glaux: {
    tag: 'GLAUx',
    author: 'Alek Keersmaekers',
    title:
      'The GLAUx corpus (Greek Language Automated), its texts from the Perseus Digital Library and the First1KGreek project',
    year: '2021',
    digital: 'A selection of 38 works, most of them lemmatized by machine',
    url: 'https://github.com/alekkeersmaekers/glaux',
    licence: 'CC BY-SA 4.0',
    credit:
      'Keersmaekers, Alek (2021): The GLAUx corpus: methodological issues in designing a long-term, diverse, multi-layered corpus of Ancient Greek. Proceedings of the 2nd International Workshop on Computational Approaches to Historical Language Change 2021, 39–50.',
  },
  papyri: {
    tag: 'PapyGreek',
    author: 'The PapyGreek project',
    title: 'PapyGreek Treebanks 3.0',
    edition: 'Documentary papyri, their texts from Papyri.info',
    digital: 'A sample of 558 texts, lemmatized and reviewed by hand',
    url: 'https://github.com/papygreek/papygreek-treebanks',
    licence: 'CC BY-SA 4.0',
  },
  'kjv-strongs': {
    tag: 'KJV',
    title: 'The Holy Bible, King James Version, with Strong’s numbers',
    year: '1611',
    digital:
      'The KJV module of the CrossWire Bible Society, its tags joined to the text shown here',
    url: 'https://www.crosswire.org/sword/modules/ModInfo.jsp?modName=KJV',
    licence: 'Public domain',
  },
  'nt-timeline': {
    tag: 'Timeline',
    author: 'Quillmeridian',
    title: 'Timeline: the New Testament writings',
    edition: 'Approximate dates of writing; each entry gives its evidence and the disputes',
    internal: true,
  },
} satisfies Record<string, SourceRecord>;

/**
 * The ids of `works` are known to the compiler one by one, but any text is accepted after
 * `version-`, since those records are built at run time. `version-xyz` therefore type-checks even
 * with no record behind it.
 */
export type SourceId = keyof typeof works | `version-${string}`;

/**
 * Concerns the BSB alone; the other version records have no credit.
 */
const ALIGNMENT_CREDIT =
  'Its words are aligned to the Greek and Hebrew by Mission Mutual and Biblica (CC BY 4.0), and by the Strong’s numbers of BSB Publishing.';

/**
 * Makes the pairs of key and record for `Object.fromEntries`. With `flatMap` an id can give one
 * pair or none, which is why the pair is returned inside a second array.
 */
const versions = VERSION_IDS.flatMap((id): [string, SourceRecord][] => {
  const version = BIBLE_VERSIONS[id];
  // An id without version data gets no record, so `versionSourceId` answers undefined for it
  // instead of naming a source that cannot be looked up.
  if (!version) return [];
  // With no author or publisher, the printed entry of a version consists of its name, edition note
  // and year. The year becomes text because the record's type and the search in the edition both
  // need a string.
  const record = {
    tag: version.label,
    title: version.name,
    edition: version.editionNote,
    year: String(version.year),
    digital: 'The text that the Bible screen shows',
    licence: version.licence,
    credit: id === 'BSB' ? ALIGNMENT_CREDIT : undefined,
  };
  // The lower case has to match `versionSourceId` and the ids written in the lists: 'ASV' becomes
  // 'version-asv'. The test for 'BSB' above works on the id before this change.
  return [[`version-${id.toLowerCase()}`, record]];
});

/**
 * A later spread wins over an earlier one, but no key of `works` begins with `version-`, so the
 * versions replace nothing. The value type includes undefined because any string can be used as a
 * key, which makes each lookup allow for a missing record.
 */
export const SOURCES: Readonly<Record<string, SourceRecord | undefined>> = {
  ...works,
  ...Object.fromEntries(versions),
};

/**
 * Listed for both languages. The KJV is not among them because it has a different id in each list.
 * `as const` keeps the literal ids; as plain strings they would not fit `SourceId[]`.
 */
const WHOLE_BIBLES = ['version-asv', 'version-bsb', 'version-ylt'] as const;

/** What the study of one word draws on, in the order of its bibliography. */
export function sourcesFor(hebrew: boolean): SourceId[] {
  // The KJV stands here as `version-kjv`, the id that `versionSourceId` gives for Hebrew. The two
  // must agree, or a rendering would point to a source that this list lacks.
  if (hebrew)
    return [
      ...([
        'ubs-hebrew',
        'oshb',
        'etcbc',
        'strongs-hebrew',
        'oshb-lexicon',
        'step-hebrew',
      ] as const),
      'macula-hebrew',
      'version-kjv',
      ...WHOLE_BIBLES,
    ];
  // `macula-hebrew` is in the Greek list as well, because its record covers the Greek words of the
  // Septuagint; it shares a tag with `macula-greek`. The KJV is the text with Strong's numbers
  // here, and three further versions follow the shared ones.
  return [
    ...(['ubs-greek', 'macula-greek', 'sblgnt', 'srgnt', 'nt-timeline', 'abbott-smith'] as const),
    ...(['step-greek', 'strongs-greek', 'lsj', 'glaux', 'papyri', 'macula-hebrew'] as const),
    'kjv-strongs',
    ...WHOLE_BIBLES,
    ...(['version-anderson', 'version-rotherham', 'version-lo'] as const),
  ];
}

/** What the morphology search draws on; the first two give its results. */
export function morphSearchSources(hebrew: boolean): SourceId[] {
  // Since the first two places have a meaning, a source that only adds to the results goes after
  // them.
  return hebrew
    ? ['oshb', 'etcbc', 'ubs-hebrew']
    : ['sblgnt', 'macula-greek', 'ubs-greek', 'srgnt'];
}

/** The source of a version's renderings; undefined when there is none. */
export function versionSourceId(version: string, hebrew: boolean): SourceId | undefined {
  // Comes before the general rule, which would give `version-kjv`. The KJV with Hebrew falls
  // through to that rule. The comparison is exact, so only 'KJV' in capitals takes this path.
  if (version === 'KJV' && !hebrew) return 'kjv-strongs';
  const id = `version-${version.toLowerCase()}` as const;
  // A record is an object and so truthy: the id comes back when its record exists, and undefined
  // when the lookup finds nothing.
  return SOURCES[id] && id;
}

/** "Author. Title. Edition. Publisher, year." */
export function formatSourceEntry(record: SourceRecord): string {
  const { author, title, edition, publisher, year } = record;
  // Compares the text as written. The edition 'Syntax trees of the Greek New Testament of Nestle,
  // 1904' does not hold '2022–2024', so that year is still printed; an edition that ended in the
  // record's own year would suppress it. Without a year or an edition the result is falsy.
  const isYearKnown = year && edition?.includes(year);
  // Publisher and year form one part, so a missing one leaves no stray comma: 'Open Scriptures',
  // '1611' or 'Oxford: Clarendon Press, 1940'. With neither, the result is an empty string, which
  // the next filter drops.
  const printed = [publisher, !isYearKnown && year].filter(Boolean).join(', ');
  const parts = [author, title, edition, printed].filter((part) => !!part);
  // Cuts one final period from each part, because the join adds its own: '9th ed.' is followed by
  // 'Oxford' as '9th ed. Oxford', not '9th ed.. Oxford'.
  return `${parts.map((part) => part?.replace(/\.$/, '')).join('. ')}.`;
}
