/*
 * Fits the conversion to single books: an entry holds picks that outline turns into tests on
 * blocks, and functions that mend the HTML or rename a title. A key left out keeps its default,
 * while an empty list takes the default away. Parts are tried before chapters and chapters before
 * sections, so a narrow pick for parts may stand beside a broad one for chapters. Titles are
 * sought one after another down the text and must be listed in that order. A pick in titles,
 * start, ads or adRuns that finds no block throws.
 */
import type { Recipe } from './recipe';

/**
 * This replaces the default h2, which then opens a chapter only when it is a preface, an index or
 * the like.
 */
const BY_H1: Recipe = { chapters: ['h1'] };
const BY_H3: Recipe = { chapters: ['h3'] };
/**
 * Picks in one list are alternatives of the same level, so an h3 opens a chapter beside that of
 * the h2, not a section within it.
 */
const BY_H2_AND_H3: Recipe = { chapters: ['h2', 'h3'] };
/**
 * The centred paragraphs without a small letter become headings of rank 4, but open nothing.
 */
const BAPTIST_MAGAZINE: Recipe = {
  chapters: ['h2', '.section'],
  headings: [['p.center', /^[^a-z]+$/]],
};
/** Lists of links that a transcriber has put before the title page. */
const LINK_LIST = { drop: ':is(.pnn, .pin, .pii):has(> a[href^="#"]:only-child)' };
/**
 * The chapters depend on the mending: it is withSermonTitles that puts ": " between the two names,
 * and an h2 without it opens a chapter only as a preface or the like.
 */
const GREAT_SERMONS: Recipe = { mend: withSermonTitles, chapters: [['h2', /: /]] };
/**
 * The dot before the S takes either form of apostrophe.
 */
const SERIES_LIST = /^THE EXPOSITOR.S BIBLE\.$/;
/**
 * "IV" becomes "Chapter IV". The whole title must be made of I, V and X, so "IV. Of Faith" stays
 * as it is.
 */
const NUMBERED = { rename: (title: string) => title.replace(/^[IVX]+$/, 'Chapter $&') };

/** The preacher's name and the sermon's are two headings; the name comes again over his dates. */
function withSermonTitles(html: string): string {
  // An h2 "NAME" and the h3 "TITLE" after it become one h2, "NAME: TITLE". The lookahead passes
  // over spaces and tags, and leaves alone an h3 whose words begin with a digit or "Born", which
  // is the one with the dates.
  return html.replace(/<\/h2>\s*<h3[^>]*>(?!(?:\s|<[^>]*>)*(?:\d|Born))(.*?)<\/h3>/gs, ': $1</h2>');
}

/**
 * The first year of each part of the diary, which runs to the year before the next: 1836 and 1838
 * give "The Diary of 1836–1837". The last number only closes the part before it, "The Diary of
 * 1862–1864". They must ascend, since titles are sought down the text.
 */
const DIARY_YEARS = [1836, 1838, 1843, 1846, 1850, 1852, 1855, 1858, 1860, 1862, 1865];
/**
 * Each serves both to find its block, which must read "A Second" in capitals or not, and to name
 * it "A Second Discourse". Their order is that of the text.
 */
const ORDINALS = ['Second', 'Third', 'Fourth', 'Fifth', 'Sixth'];

/** By file number. */
export const RECIPES: Record<number, Recipe> = {
  3296: { parts: [] },
  9782: { start: /^Preface/ },
  11449: { names: [['h2 + p', /^An Enquiry/]], start: /^INTRODUCTION/ },
  11553: {
    chapters: ['h1'],
    start: /^Introduction To/,
    // Only the exact short title is completed; a longer one that begins with the same words is
    // left alone.
    rename: (title) =>
      title.replace(/^How the Lord$/, 'How the Lord Controls the Winds and the Waves'),
  },
  12973: {
    // The transcriber's sign for dollars.
    mend: (html) => html.replace(/#(?=\d+\.\d\d\b)/g, '$'),
    drop: '.toc',
    start: ['h2', /^PREFACE/],
  },
  13330: { adRuns: [[/^BY THE SAME AUTHOR/, 'h1']] },
  14139: BY_H3,
  15011: { chapters: ['h2', ['h3', /^[IVX]+$/]] },
  15031: { chapters: [['h3', /^SERMON/]], after: 'January, 2005' },
  15784: { rename: (title) => title.replace(/^Chronicle$/, 'A Short Chronicle') },
  16455: {
    chapters: [['h3', /^INDEX/]],
    pieces: ['h3', /^\d/],
    others: [],
  },
  16711: {
    chapters: [['h3', /^INTRODUCTION/]],
    headings: [['p.ctr', /^.{5,90}$/]],
    titles: [
      [['h3', /^LIFE AND LABORS/], 'Early Life, and the Diary of 1835'],
      ...DIARY_YEARS.slice(0, -1).map((year, at): [RegExp, string] => [
        new RegExp(`^\\w+, \\w+ \\d+, ${year}\\.`),
        `The Diary of ${year}–${(DIARY_YEARS[at + 1] ?? 0) - 1}`,
      ]),
    ],
  },
  16739: BY_H3,
  16863: { rename: (title) => title.replace(/^Of Mrs/, 'Mrs') },
  17265: {
    parts: [['h2', /^PART|^PRINCIPLES/]],
    chapters: [['h2', /^(?!(?:FIRST|SECOND) DIV|EVID|INTRODUCTION TO)/]],
  },
  18329: {
    adRuns: [
      [/^TERMS OF THE NATIONAL/, ['h2', /^SERMON XXV\.$/]],
      [/^RECEIVING AGENTS/, /Post-Masters are hereby/],
    ],
    // Cuts the preacher from the title: "Sermon I. By Rev. A. B." becomes "Sermon I".
    rename: (title) => title.replace(/\. By .*/, ''),
  },
  19830: {
    after: "[End Transcriber's Notes]",
    // A line break that the file has escaped would be read as words. A string pattern replaces the
    // first one only.
    mend: (html) => html.replace('&lt;br&gt;', ''),
    start: /^PREFACE/,
    chapters: [/^(?!GOLD|REVISED|P\. P\. BLISS\.)[A-Z][A-Z .]{3,20}$/],
    headings: [/^(?!.*DORE)"?[A-Z]\S*(?: (?:\W?[A-Z]\S*|\S{1,6})){0,10}[.!?]"?$/],
    ads: /^PUBLISHED BY RHODES/,
  },
  21328: { adRuns: [[/^WORKS BY THE SAME/, 'h1']] },
  21828: {
    chapters: [
      ['h3', /^HINTS TO/],
      ['h3:has(+ h3)', /^CHAPTER [IVX]+$/],
    ],
  },
  24311: { ...BY_H3, drop: 'div.tr' },
  24979: {
    parts: [['h1', /Division/], 'h2'],
    chapters: ['h1', 'h3'],
    sections: [['h4', /^§/]],
    // The editor's notes on them are set apart.
    others: ['p'],
  },
  25412: { ads: /^Works by the same/ },
  25941: { chapters: ['p.sect', 'p.chapter'], names: ['p.head'] },
  26097: {
    ...LINK_LIST,
    titles: [[['h1', /^2 Kings/], 'The Sermon']],
    chapters: ['h1'],
    start: /^PREFACE/,
  },
  26134: BY_H1,
  28066: BY_H1,
  28075: BY_H1,
  28126: BY_H1,
  28272: {
    adRuns: [
      [/^The following BOOKS to be had/, ['h2', /^THE LIVES/]],
      [/^Glasgow, April 22d, 1782/, 'h2'],
    ],
    ads: /^Glasgow, June 4th, 1782/,
  },
  28297: { chapters: [['h1', /^(?!By )/]], ads: /^Life Of Elder E/ },
  28401: {
    ...LINK_LIST,
    titles: [
      [/^PREFACE/, 'The Preface'],
      [/^Free and Impartial$/, 'Free and Impartial Thoughts'],
    ],
  },
  28601: BY_H1,
  30119: { ...LINK_LIST, chapters: [/^DISCOURSE [IVX]+\.$/] },
  30241: BY_H1,
  30323: { chapters: ['h1'], sections: ['h2'] },
  30449: { ...BY_H1, ...LINK_LIST },
  30675: { chapters: [['h3', /^Chapter|^INTRO|^PREFATORY/]] },
  30769: {
    start: /^PREFACE/,
    chapters: [
      ['h2', /^(?!JANUARY)/],
      ['h3', /^MEMOIR/],
    ],
    headings: BAPTIST_MAGAZINE.headings,
  },
  31203: { adRuns: [['p.bookswrote', 'h2']] },
  31791: {
    parts: [['h2', /^THE (?:BOOK|PUPIL|TEACHER|SCHOOL)$/]],
    chapters: ['h2', ['h3', /^Lesson \d+$/]],
  },
  32483: {
    parts: [['h2', /^PART/]],
    start: /^EXPLANATION OF THE MAP/,
    headings: [['p.center', /^PART [IVX]+\./]],
    ads: ['h2', /^SOCIETY FOR/],
  },
  32968: { drop: 'div.notes', ads: ['h3', SERIES_LIST] },
  33015: { ...LINK_LIST, chapters: ['h1'], parts: [], sections: ['h2'], ads: /^THE RED LIBRARY/ },
  33024: { chapters: ['h2', 'h4'], start: /^Lady Pendulum/, ads: /^The Moody COLPORTAGE/ },
  34217: { ads: /^Judge Burnham's Daughters/ },
  34989: { chapters: ['h1', 'h2'] },
  35883: BY_H2_AND_H3,
  36264: {
    parts: [],
    chapters: [['h3', /^[^§]/]],
    others: [['p:has(> small), table', /^(?:(?:Matt|Mark|Luke|John)\b|\d+ )/]],
    ads: /^BY PROFESSOR A\. T\./,
  },
  36548: BY_H1,
  37311: {
    chapters: ['h2', ['h3', /^INTRODUCTION/]],
    sections: [['h3', /^CHAPTER/]],
    start: ['h3', /^INTRODUCTION/],
    // What his friends tell of his death.
    others: [
      'blockquote, blockquote *',
      'p:contains("Time of his Sickness and of his Decease")',
      'p:contains("Time of his Sickness") ~ p:has(~ :contains("End of the Journal"))',
    ],
  },
  37583: BAPTIST_MAGAZINE,
  38232: BY_H1,
  39856: {
    adRuns: [
      [
        ['h2', SERIES_LIST],
        ['h2', /^INDEX/],
      ],
    ],
  },
  40252: BAPTIST_MAGAZINE,
  40542: BAPTIST_MAGAZINE,
  40811: { ads: ['p.head1', SERIES_LIST] },
  40858: { names: ['p.hanging'] },
  41203: {
    parts: [],
    chapters: [],
    titles: [
      [['h3', /^A$/], 'A Discourse on the Miracles'],
      ...ORDINALS.map((nth): [RegExp, string] => [
        new RegExp(`^A ${nth}$`, 'i'),
        `A ${nth} Discourse`,
      ]),
      [['h2', /^Mr\. WOOLSTON/], 'The Defence, Part I'],
      [['h2', /^Mr\. WOOLSTON/], 'The Defence, Part II'],
    ],
  },
  42251: { adRuns: [[/^The EXPOSITORS' BIBLE/, 'h2']] },
  42258: { adRuns: [[['p', SERIES_LIST], 'h1']] },
  42303: { adRuns: [[['p', SERIES_LIST], 'h1']] },
  42340: {
    chapters: ['h2', ['h3', /^SERMON/]],
    ads: /^ADVERTISEMENTS\.$/,
    // Both ends must fit, so a title that is merely "Introduction" keeps its name.
    rename: (title) => title.replace(/^Sermons of .*Introduction$/, 'Introduction to the Sermons'),
  },
  42460: { adRuns: [[/^OPINIONS OF THE PRESS/, 'h1']] },
  42514: {
    // Between these two, a psalm stands in the old English versions.
    others: ['p:contains("WYCLIFFE’S") ~ p:has(~ h2:contains("LECTURE IV."))'],
  },
  42518: { adRuns: [[/^Funk & Wagnalls' Important/, 'h1']], ads: /^Funk & Wagnalls' Important/ },
  42657: { ...BY_H2_AND_H3, adRuns: [[/^SPURGEON'S BOOKS/, 'h1']] },
  43685: { parts: [], start: /^CONTENTS/ },
  44411: GREAT_SERMONS,
  44420: {
    ...GREAT_SERMONS,
    // This takes the place of the mend spread in above, so it has to call withSermonTitles itself.
    // The sign for an unreadable character stands for two letters here: the one after "Thomas"
    // must be replaced first, or the general rule would make it "æ" too.
    mend: (html) =>
      withSermonTitles(html).replace('Thomas \ufffd', 'Thomas à').replaceAll('\ufffd', 'æ'),
    ads: /^From the Pen of/,
  },
  44439: { ...GREAT_SERMONS, ads: /^HOW TO SPEAK IN PUBLIC/ },
  44441: { ...GREAT_SERMONS, ads: /^"Dr\. Burrell always/ },
  44644: { drop: '.bbox', ads: /^PUBLICATIONS OF THE RELIGIOUS/ },
  45001: { chapters: ['h1', 'h2'] },
  45304: {
    parts: [],
    // "Book I. Argument" becomes "Book I".
    rename: (title) => title.replace('. Argument', ''),
    ads: /^LIST OF WORKS/,
  },
  46041: {
    // First a misplaced space: "A child’ sprayer" becomes "A child’s prayer". Then, where a
    // number, a metre and a title follow one another, the number is moved into the title and the
    // metre put below, so that "12" and "Morning" give "12. Morning". The pick for pieces needs
    // that number at the head of the title.
    mend: (html) =>
      html
        .replace(/(?<=A child\S+) sprayer/g, 's prayer')
        .replace(
          /<h3>(\d+)<\/h3>\s*(<p class="meter">.*?<\/p>)\s*<p class="ttl">([\s\S]*?<\/p>)/g,
          '<p class="ttl">$1. $3$2',
        ),
    parts: [['h2', /^(?!INTRO|CONTENTS|INDEX)/]],
    pieces: ['p.ttl, h3', /^\d+/],
    others: [],
  },
  46378: {
    titles: [
      [/^TO THE RIGHT HONOURABLE/, 'Dedication'],
      [/^A$/, 'A Narrative'],
      [/^Hebron, December/, 'Letters of Commendation'],
    ],
  },
  47337: {
    // The semicolon is moved out of the link. With it inside, the link's text would end in "];"
    // and could not fit CALL_LABEL in the footnotes, which allows nothing after the closing
    // bracket.
    mend: (html) => html.replaceAll('];</a>', ']</a>;'),
    ...BY_H2_AND_H3,
    ads: /^BY THE SAME AUTHOR/,
  },
  47532: BY_H3,
  48370: { titles: [['h2', 'The Sermon']], ads: /^BOOKS Printed for/ },
  48858: {
    // A page number printed as "{12}" is wrapped in the class that findPageMarks knows. That reads
    // "12" from it and empties it, so the number does not stay among the words.
    mend: (html) => html.replace(/(?<=\s)\{\d+\}/g, '<span class="pagenum">$&</span>'),
    ads: /^WORKS BY THE SAME/,
  },
  50857: {
    drop: '.c032 > a[href^="#Page"]',
    chapters: ['h2', ['h3', /^III\./]],
    sections: ['h3'],
    titles: [/^ΠΑΥΛΟΣ/, /^II\. ¹/, /^III\. ¹/, /^ἠδ/].map((opening, at) => [
      opening,
      `Colossians ${at + 1}`,
    ]),
    // "II. 8]" heads each page of the commentary.
    mend: (html) =>
      html.replace(
        /(?<=<p class='c\d+'>(?:<span class='pageno'[^>]*>\d+<\/span>)?)[IV\d., –]+\](?=<\/p>)/g,
        '',
      ),
    // "2. The Essenes" becomes "The Essenes". The lookahead keeps the number of a title that does
    // not speak of them; the first number is the letter I, not a digit.
    rename: (title) => title.replace(/^(?:I|2|3)\. (?=.*Essen)/, ''),
  },
  52917: {
    parts: [['h2', /^Book/]],
    chapters: ['h2', 'h3'],
    sections: ['h4'],
    before: 'CHECK ON',
    // The file has the characters "$1" in its text. A string pattern takes them as they are, where
    // in a regular expression the dollar would mean the end.
    mend: (html) => html.replaceAll('’s$1', '’S '),
  },
  53346: {
    parts: [['h2', /^PART|^DISSERTATIONS/]],
    chapters: ['h2', ['h3', /^CHAPTER|^DISSERT|^CONCL/]],
  },
  55228: {
    // Its marginal references are too short to be known for such: "De. 29:18; Am. 5:7".
    mend: (html) =>
      html
        .replace(/<abbr\s+title="([^"]+)">[^<]*<\/abbr>(?=\s*\d+:\d)/g, '$1')
        .replace('"pg_0953"', '"pg_0358"'),
    chapters: ['h2', ['h3', /^CHAPTER/]],
    sections: [['h3', /^§/]],
    others: ['.verse, .quotectn'],
    // "Chapter IV. Of Grace" becomes "Chapter IV", while "§ 3. Of Grace" keeps its words and
    // becomes "Section 3. Of Grace". A title begins with one or the other, so the order of the two
    // does not matter.
    rename: (title) => title.replace(/^(Chapter [IVX]+)\..*/, '$1').replace(/^§ /, 'Section '),
  },
  55818: { adRuns: [[/^CATALOGUE/, 'h1']] },
  56404: {
    start: /^INDEX TO SUBJECTS/,
    chapters: ['h2', /^INDEX TO SUBJECTS/],
    ads: /^Your orders are respectfully/,
  },
  56487: { chapters: ['h2', ['h3', /^[^§]/]] },
  57397: {
    // The pattern reaches out to the tags on both sides, so the whole run of text around the
    // phrase goes and the tags stay. Without a g flag, only the first is removed.
    mend: (html) => html.replace(/[^>]*created\s+by\s+the\s+transcriber[^<]*/, ''),
    ads: /^BOOKS PUBLISHED BY/,
  },
  57823: { ...BY_H3, names: ['p.bq'] },
  58998: BY_H2_AND_H3,
  59743: { start: /^THE CONTENTS/ },
  60669: { ads: /^Any book in this Catalogue/ },
  61062: {
    chapters: ['h2', ['h3', /^APPENDIX A/]],
    // Only the h3 of Appendix A opens a chapter, and any h3 for a later appendix stays inside it,
    // so the title speaks of them all.
    rename: (title) => title.replace(/^Appendix A.*/, 'Appendices'),
  },
  61084: BY_H3,
  61990: { titles: [[/^Psalm cxxiv/, 'The Sermon']] },
  62447: { ...BY_H2_AND_H3, ads: /^SELECTION FROM BURNS/ },
  63452: { start: /^THE CONTENTS/ },
  63528: BY_H2_AND_H3,
  65066: { names: ['p.c015'] },
  65115: NUMBERED,
  65247: {
    parts: [['h2, h3', /^BOOK|^PART/]],
    chapters: ['h2', 'h4'],
    sections: ['h5'],
    ads: /^BY THE SAME AUTHOR/,
  },
  66112: NUMBERED,
  67151: { ads: /^ANDOVER PUBLICATIONS/ },
  68976: {
    chapters: [],
    pieces: ['h3', /^LETTER/],
  },
  70561: {
    parts: [['h2', /^ORIGEN|^LETTERS/]],
    chapters: ['h2', 'h3'],
    sections: [['h4', /^CHAPTER|GREEK\. CHAPTER/]],
  },
};
