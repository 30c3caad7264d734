/**
 * How each debate stands in its book. Titles and full names are supplied where the book prints a
 * long heading, a role or an initial.
 */
import type { DebateSitting, DebateText } from '@contract/debates';
import { asAddedInPrint } from '@core/debates/speakers';
import type { Turns } from './readPlain';
import type { Speakers } from './readTei';
import type { BookName } from './sources';

/**
 * `title` may be left out, as for the first two letters between Ballou and Buckminster, which give
 * only a line and a writer. A `kind` of 'front' or 'back' sets prefaces, errata and the like
 * apart; tabs without one carry the exchange.
 */
interface Tab extends Pick<DebateSitting, 'title' | 'kind' | 'day' | 'date'> {
  /** Of a letter, or of a piece that he has signed and that prints nobody else's letters. */
  writer?: string;
}

/** A tab begins with the element, or else inside the one before, where a paragraph begins so. */
interface TeiTab extends Tab {
  /**
   * A CSS selector. `:nth-of-type` counts sibling elements with the same tag name, whatever their
   * `type` attribute says: `div[type=disputation]:nth-of-type(2)` is the second `div` under its
   * parent, and matches only if that one is also a disputation. A number can therefore not be
   * worked out by counting the disputations alone; every `div` before them counts too.
   */
  select?: string;
  /**
   * Stands in place of `select`: each tab below has one or the other, though the type does not
   * demand it. Since it is looked for inside the tab before, the order of the list matters. In
   * 'ives-sabbatarians' the days 2, 3 and 4 are all cut in this way from what follows the start of
   * the one `div[type=dialogue]`, so no other tab may be put between them.
   */
  begins?: RegExp;
  /** Where opponent and respondent have changed places. */
  renamed?: Record<string, string>;
  /** It collects what others have written. */
  headingsNameWriters?: true;
}

/** A tab begins at a line of the file. */
interface PlainTab extends Tab {
  /**
   * It holds for one exact state of the book's file. A line added or taken out there shifts this
   * number and all the later ones, also those of other recipes that read the same book.
   */
  line: number;
  /** The other side or a newspaper has printed the writer's words, in quotation marks. */
  ownWordsInMarks?: boolean;
  /** The paragraphs that number the Psalms as the Douay Bible does, though not always all of the tab. */
  douayPsalms?: number[];
  /** Before the next tab's line: what stands between is a table of contents. */
  end?: number;
  /**
   * For a change of speaker that belongs to this tab alone. In 'smith-evans' the paragraph
   * "Footnotes" matches `SMITHS_NOTES`, and `readPlain` changes the speaker before it looks at
   * anything else; the recipe's `headings` then make that paragraph a heading, which carries no
   * speaker. What follows it is given to the man who printed the letters, not to Evans, until
   * another turn matches.
   */
  turns?: Turns;
}

interface Recipe {
  /**
   * Not unique: one volume can hold several debates. Three recipes read 'ballou-letters', four
   * read 'ingersoll-discussions', and two read 'truths-conflict-with-error'.
   */
  book: BookName;
  /**
   * The recipes use three: 'transcript', 'sessions' and 'letters'. Only tabs under 'sessions' have
   * a `day`, but not all of them do: 'cragge-tombes' and 'campion-fulke' write the date into the
   * title instead.
   */
  form: keyof DebateText;
}

/**
 * `speakers`, `unlabelled`, `remarksBy`, `quotesInItalics` and `signsStandBefore` have the same
 * names as options of `createTeiReader`. That reader knows nothing of `translatesLatin`,
 * `openings` and `announcements`. In `openings` it matters whether the pattern is a lookahead:
 * `/^Mr\. H[ar]ggar\. /` matches the label itself, which is then taken out, while `/^(?=Mr\.
 * Haggar \(as it seems)/` matches no characters, so that the sentence keeps its first words.
 */
export interface TeiRecipe extends Recipe {
  tabs: TeiTab[];
  /**
   * Tried from the top against the printed label, and the first match names the speaker. In
   * 'campion-fulke' `/Char/` must stay above `/^C/`, or Charke's speeches would go to Campion. A
   * label that nothing matches stops the reading with an error, so each odd spelling needs a
   * pattern. In 'gunning-denne' the labels are roles: "Opp" gives Gunning, and `renamed` turns
   * that into Denne for the second day.
   */
  speakers?: Speakers;
  /**
   * Used up in order, one name for each speech without a label. In 'russel-chandler' the first
   * such speech is Russel's and the second Williams's; a third would throw. A name left over
   * raises no error, so a list that is too long goes unnoticed.
   */
  unlabelled?: string[];
  /** Who added to the speeches, in italics, when he had them printed. */
  remarksBy?: string;
  /** What it quotes has no marks, but is in italics, and hardly anything else is. */
  quotesInItalics?: true;
  /** The signs of its notes stand before the words to which they belong, and may open a sentence. */
  signsStandBefore?: true;
  /** Behind what is read in Latin, the same follows in English. */
  translatesLatin?: true;
  /** For the paragraphs without a label. What opens a speaker's paragraph is taken out. */
  openings?: Turns;
  /** After a paragraph that says so, he speaks. */
  announcements?: Turns;
}

/**
 * A plain file has no elements that mark a speech, so the speaker is worked out from the wording.
 * `readPlain` starts with the `writer` it is given and changes only where one of the `turns`
 * matches. Without a writer, as on the days of a spoken debate, the paragraphs before the first
 * turn have no speaker.
 */
export interface PlainRecipe extends Recipe {
  /**
   * Not always in the order of the book. 'ballou-kneeland' lists all of Kneeland's extracts and
   * then all of Ballou's letters, although the letter at 301 stands between the extracts at 166
   * and 446. Whatever needs the order of reading, or the place where a tab stops, has to go by
   * `line` and not by the position in this list.
   */
  tabs: PlainTab[];
  /** The first line that is no more of it. */
  end: number;
  /**
   * A turn holds until the next one, and null takes the speaker away, as where the umpires are
   * reported in 'pratt-newman'. "Mr. THOMPSON rose, and said:" makes Thompson the speaker, but
   * because it is short and ends in a colon it is itself left without one; his words begin with
   * the next paragraph. The `(?!')` keeps "Mr. THOMPSON'S" from starting a turn.
   */
  turns?: Turns;
  /** Headings that are not in capitals. */
  headings?: RegExp;
  /** A reporter has taken down the speeches, and tells most of them. */
  isReport?: true;
}

/**
 * His extracts set `ownWordsInMarks`. A paragraph of his that opens with a quotation mark then
 * gets `quoted: false`, while verse, or what is set in from the margin, still gets `quoted: true`.
 */
const KNEELAND = 'Abner Kneeland';
/**
 * The spelling of a writer matters to `readPlain`, which compares each paragraph with the name in
 * capitals. "HOSEA BALLOU." is known as a signature because it equals this name without the full
 * stop; with another spelling here it could pass for a heading, being all in capitals.
 */
const BALLOU = 'Hosea Ballou';
const BUCKMINSTER = 'Joseph Buckminster';
const WALTON = 'Joseph Walton';
const LITTLEJOHN = 'W. H. Littlejohn';
/**
 * A role in place of a name, for the eleven replies. "Reply of the Editor" is listed under
 * `headings` in that recipe because it has small letters, and `readPlain` finds by itself only
 * headings in capitals.
 */
const EDITOR = 'The editor of the Christian Statesman';
/**
 * His four debates come from one file, in ranges that do not overlap: each recipe's `end` lies
 * before the first line of the next, as 3793 before 3803.
 */
const INGERSOLL = 'Robert G. Ingersoll';
/**
 * The seventh and the eighth paper are both his, so the writers do not simply alternate and each
 * tab names its own.
 */
const CHARLES = 'King Charles I';
const HENDERSON = 'Alexander Henderson';
const MENZIES = 'John Menzies';
/**
 * His papers and the replies are made in pairs from one list of ordinals. "third" has index 2 and
 * gives `div[type=paper][n=3]` for Dempster, followed by `div[type=response][n=3]` for Menzies,
 * twenty tabs in all.
 */
const DEMPSTER = 'Francis Dempster';

/**
 * Spread into a tab, it fills three fields at once: `day(2, '26 November 1658')` also gives the
 * title "Day 2, 26 November 1658". The date is kept as the text it is given. A `title` written
 * after the spread would replace this one.
 */
const day = (number: number, date: string) => ({
  day: number,
  date,
  title: `Day ${number}, ${date}`,
});

/**
 * One tab for each number, in the order given. 'hart-rainolds' calls it twice, for 1 to 6 and for
 * 8 to 10, because chapter 7 is found by its opening words and must stand directly behind chapter
 * 6, inside which it is looked for.
 */
const chapters = (...numbers: number[]): TeiTab[] =>
  numbers.map((number) => ({
    select: `div[type=chapter][n=${number}]`,
    title: `Chapter ${number}`,
  }));

/**
 * Shared by the two recipes that read 'truths-conflict-with-error', so a change here touches both.
 * The patterns are not anchored and leave room for short or old forms: `/[IJ]ess/` fits "Iessey"
 * and "Jessey", and `/S[iy]?mp/` fits "Simp", "Symp" and "Smp". Capitals count: `/Am/` does not
 * find the "am" inside another name.
 */
const AT_GOODWINS_DISPUTATIONS: Speakers = [
  [/Good/, 'John Goodwin'],
  [/Pow/, 'Vavasor Powell'],
  [/Cran/, 'James Cranford'],
  [/Cary/, 'Joseph Caryl'],
  [/[IJ]ess/, 'Henry Jessey'],
  [/Lord/, 'Mr. Lordell'],
  [/Drak/, 'Mr. Drake'],
  [/Venn/, 'Mr. Venning'],
  [/Am/, 'Mr. Ames'],
  [/S[iy]?mp/, 'John Simpson'],
  [/Grif/, 'Mr. Griffith'],
  [/Stranger/, 'A stranger'],
];

/**
 * The key names the debate, `book` the file it is read from. Within the lists of patterns the
 * order is part of the data. In the `openings` of 'russel-chandler' a paragraph that begins "Then
 * Mr. Leigh" fits both his pattern and the last one, for the reporter, which takes any "Then"; the
 * broad one has to stay at the bottom. For the same reason "Mr. Williams shrugged" stands above
 * the general pattern for Mr. Williams.
 */
export const TEI_RECIPES: Record<string, TeiRecipe> = {
  'russel-chandler': {
    book: 'portsmouth-disputation',
    form: 'transcript',
    tabs: [
      {
        select: 'front > div:nth-of-type(2)',
        kind: 'front',
        writer: 'William Russel',
        title: 'To the Governour',
      },
      { select: 'front > div:nth-of-type(3)', kind: 'front', title: 'The Epistle Dedicatory' },
      { select: 'body > div[type=text]', kind: 'front', title: 'The Occasion of this Disputation' },
      { select: 'div[type=account]', title: 'The disputation, 22 February 1699' },
      {
        select: 'div[type=annotations]',
        kind: 'back',
        title: 'What learned men have written',
        headingsNameWriters: true,
      },
    ],
    speakers: [
      [/Russel/, 'William Russel'],
      [/Williams/, 'John Williams'],
      [/Chandler/, 'Samuel Chandler'],
      [/Leigh/, 'Mr. Leigh'],
      [/Robinson/, 'Mr. Robinson'],
    ],
    unlabelled: ['William Russel', 'John Williams'],
    announcements: [
      [/Mr\. Chandler's Apology to/, 'Samuel Chandler'],
      [
        /Mr\. Williams (?:thus )?prove[sd]\b|which was thus proved|next Argument Mr\. Williams/,
        'John Williams',
      ],
      [
        /Mr\. Williams gave him|offered his Argu|in these Words:|proceeds to a new Argument/,
        'John Williams',
      ],
      [
        /Argues upon him thus|after this manner:|asked him this Question|^The Argument was this/,
        'William Russel',
      ],
    ],
    openings: [
      // He is the minister of the place.
      [/^(?=Mr\. Williams (?:shrugged|answers, No))/, null],
      [
        /^(?=(?:(?:Then|For the Proof of which,|In the next place|But when|To which|Whereupon|The Moderator making no Answer,) )?Mr\. Williams\b)/,
        'John Williams',
      ],
      [/^(?=(?:(?:Then|Upon this) )?Dr\. Russel\b)/, 'William Russel'],
      [/^(?=(?:(?:Then|Here) )?Mr\. Leigh\b|In defence of which, they)/, 'Mr. Leigh'],
      [/^(?=(?:Then )?Mr\. Chandler\b)/, 'Samuel Chandler'],
      [/^(?=(?:But )?Mr\. Robinson\b)/, 'Mr. Robinson'],
      // The reporter's own words.
      [
        /^(?=[[(]|THE |Upon|Whereupon|Hereupon|Thus|Then|Here (?!is)|This|These|I (?:hope|pray|would|do now)|Now (?!,? alt)|Reader|Notwithstanding|The |When|Before|They|But (?:he |they |after )|To this|His|Their|He then|Although|It was at last)/,
        null,
      ],
    ],
  },
  'cragge-tombes': {
    book: 'abergavenny-dispute',
    form: 'sessions',
    tabs: [
      { select: 'div[type=dedication]', kind: 'front', title: 'To his Reverend Friend' },
      { select: 'div[type=to_the_reader]', kind: 'front', title: 'To the Reader' },
      { select: 'body > div:nth-of-type(1)', title: 'Vaughan and Tombes, 5 September 1653' },
      { select: 'body > div:nth-of-type(2)', title: 'Cragge and Tombes, 5 September 1653' },
      {
        select: 'div[type=sermon]',
        kind: 'back',
        writer: 'John Cragge',
        title: 'Mr. Cragge’s sermon',
      },
    ],
    speakers: [
      [/^(Mr\. ?)?T\.|^Mr\.$/, 'John Tombes'],
      [/^C[.,]/, 'John Cragge'],
      [/^V\./, 'Henry Vaughan'],
    ],
  },
  'gunning-denne': {
    book: 'gunning-denne',
    form: 'sessions',
    tabs: [
      { select: 'div[type=to_the_reader]', kind: 'front', title: 'To the Reader' },
      { select: 'div[type=dialogue]', ...day(1, '19 November 1658') },
      {
        begins: /^ON the second day/,
        ...day(2, '26 November 1658'),
        renamed: { 'Peter Gunning': 'Henry Denne', 'Henry Denne': 'Peter Gunning' },
      },
      { select: 'div[type=errata]', kind: 'back', title: 'Errata' },
    ],
    speakers: [
      [/^Opp/, 'Peter Gunning'],
      [/^[RK]es/, 'Henry Denne'],
      [/^A$/, 'A'],
      [/^B$/, 'B'],
    ],
    unlabelled: ['A'],
  },
  'fort-grantham': {
    book: 'fort-grantham',
    form: 'transcript',
    tabs: [
      {
        select: 'text text:first-of-type div[type=dedication]',
        kind: 'front',
        writer: 'Thomas Grantham',
        title: 'The Epistle Dedicatory',
      },
      {
        select: 'text text:first-of-type div[type=to_the_reader]',
        kind: 'front',
        writer: 'Thomas Grantham',
        title: 'The Epistle to the Reader',
      },
      { select: 'div[type=dialogue]', title: 'The disputation, 18 September 1673' },
    ],
    speakers: [
      [/Fort|^Mr\. F\./, 'William Fort'],
      [/Grantham|^T[.,] G/, 'Thomas Grantham'],
      [/^Mr\. W/, 'Mr. Wright'],
      [/^Mr\. E/, 'Mr. E.'],
    ],
    unlabelled: ['William Fort'],
  },
  'porter-haggar': {
    book: 'porter-haggar',
    form: 'transcript',
    tabs: [
      {
        select: 'div[type=to_the_reader]',
        kind: 'front',
        title: 'An Advertisement to the Readers',
      },
      { select: 'div[type=treatise]', title: 'The dispute, 30 April 1656' },
    ],
    openings: [
      [/^Mr\. Port(?:er)?\. /, 'Thomas Porter'],
      [/^Mr\. H[ar]ggar\. /, 'Henry Haggar'],
      [/^Mr\. Browne?\. /, 'Mr. Browne'],
      [/^Mr\. Tall(?:ants?)?\. /, 'Mr. Tallants'],
      [/^(?=Mr\. Haggar \(as it seems)/, null],
    ],
  },
  'ives-sabbatarians': {
    book: 'saturday-no-sabbath',
    form: 'sessions',
    tabs: [
      {
        select: 'div[type=dedication]',
        kind: 'front',
        writer: 'Jeremiah Ives',
        title: 'To the Beleevers in Christ',
      },
      { select: 'div[type=dialogue]', ...day(1, '6 January 1659') },
      {
        begins: /^The people being assembled, Mr\. Ives repeateth/,
        ...day(2, '7 January 1659'),
      },
      { begins: /^The forementioned time being come/, ...day(3, '2 February 1659') },
      {
        begins: /^I come now to give an account of the fourth/,
        ...day(4, '22 February 1659'),
      },
      {
        select: 'div[type=postscript]',
        kind: 'back',
        writer: 'Jeremiah Ives',
        title: 'Postscript',
      },
      { select: 'div[type=appendix]', kind: 'back', writer: 'Jeremiah Ives', title: 'Appendix' },
      { select: 'div[type=errata]', kind: 'back', title: 'Errata' },
    ],
    speakers: [
      [/Ives/, 'Jeremiah Ives'],
      [/Cham/, 'Peter Chamberlen'],
      [/Tillam/, 'Thomas Tillam'],
      [/Coppinger/, 'Matthew Coppinger'],
      [/Moderator/, 'Moderator'],
    ],
    remarksBy: 'Jeremiah Ives',
  },
  'goodwin-powell': {
    book: 'truths-conflict-with-error',
    form: 'transcript',
    tabs: [
      {
        select: 'div[type=to_the_reader]',
        kind: 'front',
        writer: 'John Weekes',
        title: 'To the Reader',
      },
      {
        select: 'div[type=disputation]:nth-of-type(1)',
        title: 'The disputation, 31 December 1649',
      },
    ],
    speakers: AT_GOODWINS_DISPUTATIONS,
  },
  'goodwin-simpson': {
    book: 'truths-conflict-with-error',
    form: 'sessions',
    tabs: [
      { select: 'div[type=disputation]:nth-of-type(2)', ...day(1, '14 January 1650') },
      { select: 'div[type=disputation]:nth-of-type(3)', ...day(2, '11 February 1650') },
      { select: 'div[type=errata]', kind: 'back', title: 'Errata' },
    ],
    speakers: AT_GOODWINS_DISPUTATIONS,
  },
  'coppin-rosewell': {
    book: 'rochester-disputes',
    form: 'sessions',
    tabs: [
      {
        select: 'div[type=dedication]',
        kind: 'front',
        writer: 'Richard Coppin',
        title: 'The Epistle to the Reader',
      },
      {
        select: 'front > div[type=prefatory_poem]:nth-of-type(3)',
        kind: 'front',
        title: 'To Mr. Richard Coppin',
      },
      { select: 'div[type=dispute]:nth-of-type(1)', ...day(1, '3 December 1655') },
      { select: 'div[type=dispute]:nth-of-type(2)', ...day(2, '9 December 1655') },
      { select: 'div[type=dispute]:nth-of-type(3)', ...day(3, '11 December 1655') },
      { select: 'div[type=dispute]:nth-of-type(4)', ...day(4, '13 December 1655') },
      { select: 'body > div:nth-of-type(2)', kind: 'back', title: 'The twenty-five Articles' },
      { select: 'back > div', kind: 'back', title: 'A Postscript by friends' },
    ],
    speakers: [
      [/ppin/, 'Richard Coppin'],
      [/^R[Oo]se?w/, 'Walter Rosewell'],
      [/^F[Rr]ench/, 'Daniel French'],
      [/nbroke/, 'William Sanbroke'],
      [/Smith/, 'Captain Smith'],
      [/Harrison/, 'Captain Harrison'],
      [/Scot/, 'Lieutenant Scot'],
      [/Robison/, 'Mr. Robison'],
      [/Gaman/, 'Mr. Gaman'],
      [/^(Proposition|Question)\./, null],
    ],
    openings: [
      [/^(?=A[Gg]aine?,|THe Disputes being|ANd now my|Then spake Coppin)/, 'Richard Coppin'],
    ],
  },
  'osborne-coppin': {
    book: 'osborne-coppin',
    form: 'transcript',
    tabs: [
      {
        select: 'div[type=to_the_reader]',
        kind: 'front',
        writer: 'John Osborne',
        title: 'To all that love the Truth',
      },
      { select: 'div[type=conference]', title: 'The conference' },
    ],
    speakers: [
      [/^Osb/, 'John Osborne'],
      [/^Cop/, 'Richard Coppin'],
      [/Barth|^M\. W/, 'Mr. Bartholomew'],
      [/John Hughes|^M\. Hughes/, 'John Hughes'],
      [/Dav/, 'David Hughes'],
      [/Veysey|^M\.$/, 'R. Veysey'],
      [/^R\.$/, 'Coppin’s brother'],
    ],
  },
  'ives-danson': {
    book: 'ives-danson',
    form: 'sessions',
    tabs: [
      { select: 'front > div:nth-of-type(3)', kind: 'front', title: 'To the Reader' },
      {
        select: 'front > div:nth-of-type(4)',
        kind: 'front',
        writer: 'Jeremiah Ives',
        title: 'Mr. Ives his letter to Mr. Danson',
      },
      { select: 'div[type=dispute]:nth-of-type(1)', ...day(1, '12 February 1672') },
      { select: 'div[type=dispute]:nth-of-type(2)', ...day(2, '26 February 1672') },
      { select: 'body > div[type=text]', kind: 'back', title: 'Appendix' },
      { select: 'div[type=postscript]', kind: 'back', title: 'Postscript' },
      { select: 'div[type=errata]', kind: 'back', title: 'Errata' },
    ],
    speakers: [
      [/Ives/, 'Jeremiah Ives'],
      [/Danson/, 'Thomas Danson'],
      [/Fowler/, 'Mr. Fowler'],
      [/Loof/, 'Mr. Loof'],
      [/Stranger/, 'A stranger'],
      [/Minister/, 'A minister'],
      [/Christian/, 'A Christian'],
    ],
    remarksBy: 'Jeremiah Ives',
    openings: [[/^(?=O Sir, there is another)/, 'Mr. Loof']],
  },
  'danson-fisher': {
    book: 'sandwich-disputations',
    form: 'sessions',
    tabs: [
      {
        select: 'div[type=to_the_reader]',
        kind: 'front',
        writer: 'Thomas Danson',
        title: 'The Epistle to the Reader',
      },
      { select: 'body > div:nth-of-type(1)', ...day(1, '12 April 1659') },
      { select: 'body > div:nth-of-type(2)', ...day(2, '13 April 1659') },
      { select: 'body > div:nth-of-type(3)', ...day(3, '19 April 1659') },
      {
        select: 'body > div:nth-of-type(4)',
        kind: 'back',
        writer: 'Thomas Danson',
        title: 'A short Answer to a Pamphlet',
      },
      {
        select: 'body > div:nth-of-type(5)',
        kind: 'back',
        writer: 'Thomas Danson',
        title: 'The Narrative',
      },
    ],
    speakers: [
      [/^T\.? ?D/, 'Thomas Danson'],
      [/^Mr?\.? F/, 'Samuel Fisher'],
      [/^G/, 'George Whitehead'],
      [/^R/, 'Richard Hubberthorn'],
    ],
  },
  'charles-henderson': {
    book: 'newcastle-papers',
    form: 'letters',
    tabs: [
      { select: 'body > div:nth-of-type(1)', writer: CHARLES, title: 'His Majesty’s first paper' },
      {
        select: 'body > div:nth-of-type(2)',
        writer: HENDERSON,
        title: 'Mr. Henderson’s first paper',
      },
      { select: 'body > div:nth-of-type(3)', writer: CHARLES, title: 'His Majesty’s second paper' },
      {
        select: 'body > div:nth-of-type(4)',
        writer: HENDERSON,
        title: 'Mr. Henderson’s second paper',
      },
      { select: 'body > div:nth-of-type(5)', writer: CHARLES, title: 'His Majesty’s third paper' },
      {
        select: 'body > div:nth-of-type(6)',
        writer: HENDERSON,
        title: 'Mr. Henderson’s third paper',
      },
      { select: 'body > div:nth-of-type(7)', writer: CHARLES, title: 'His Majesty’s fourth paper' },
      { select: 'body > div:nth-of-type(8)', writer: CHARLES, title: 'His Majesty’s fifth paper' },
    ],
  },
  'menzies-dempster': {
    book: 'menzies-dempster',
    form: 'letters',
    tabs: [
      {
        select: 'div[type=dedication]',
        kind: 'front',
        writer: MENZIES,
        title: 'The Epistle Dedicatory',
      },
      {
        select: 'div[type=to_the_reader]',
        kind: 'front',
        writer: MENZIES,
        title: 'To the Impartial Reader',
      },
      ...[
        'first',
        'second',
        'third',
        'fourth',
        'fifth',
        'sixth',
        'seventh',
        'eighth',
        'ninth',
        'tenth',
      ].flatMap((ordinal, index) => [
        {
          select: `div[type=paper][n=${index + 1}]`,
          writer: DEMPSTER,
          title: `The Jesuit’s ${ordinal} paper`,
        },
        {
          select: `div[type=response][n=${index + 1}]`,
          writer: MENZIES,
          title: `Mr. Menzies’ reply to the ${ordinal} paper`,
        },
      ]),
      { select: 'div[type=errata]', kind: 'back', title: 'Errata' },
    ],
  },
  'campion-fulke': {
    book: 'tower-conferences',
    form: 'sessions',
    translatesLatin: true,
    tabs: [
      { select: 'text > front > div[type=to_the_reader]', kind: 'front', title: 'To the Reader' },
      {
        select: 'group > text:nth-of-type(1) > body',
        kind: 'front',
        title: 'The first conference, 31 August 1581',
      },
      { select: 'group > text:nth-of-type(2) > body > div', title: '18 September 1581, forenoon' },
      {
        select: 'group > text:nth-of-type(2) div[type=part]:nth-of-type(1)',
        title: '18 September 1581, afternoon',
      },
      {
        select: 'group > text:nth-of-type(2) div[type=part]:nth-of-type(2)',
        title: '23 September 1581, forenoon',
      },
      {
        select: 'group > text:nth-of-type(2) div[type=part]:nth-of-type(3)',
        title: '23 September 1581, afternoon',
      },
      {
        select: 'group > text:nth-of-type(2) div[type=part]:nth-of-type(4)',
        title: '27 September 1581, forenoon',
      },
      {
        select: 'group > text:nth-of-type(2) div[type=part]:nth-of-type(5)',
        title: '27 September 1581, afternoon',
      },
      { select: 'div[type=prayer]', kind: 'back', title: 'A prayer' },
    ],
    speakers: [
      [/Char/, 'William Charke'],
      [/^C/, 'Edmund Campion'],
      [/[FB]ulk/, 'William Fulke'],
      [/Goad/, 'Roger Goade'],
      [/^Walk/, 'John Walker'],
      [/Norton/, 'Thomas Norton'],
      [/Lieutenant/, 'The Lieutenant of the Tower'],
    ],
    openings: [
      [/^(?=Our helpe is in the name)/, 'William Charke'],
      [/^(?=After the prayer was ended)/, null],
    ],
  },
  'hart-rainolds': {
    book: 'rainolds-hart',
    form: 'transcript',
    quotesInItalics: true,
    signsStandBefore: true,
    tabs: [
      {
        select: 'front > div[type=dedication]',
        kind: 'front',
        writer: 'John Rainolds',
        title: 'To the Earle of Leicester',
      },
      {
        select: 'front > div[type=to_the_reader]',
        kind: 'front',
        writer: 'John Hart',
        title: 'Iohn Hart to the indifferent Reader',
      },
      {
        select: 'front > div[type=preface]',
        kind: 'front',
        writer: 'John Rainolds',
        title: 'To the Students of the English Seminaries',
      },
      ...chapters(1, 2, 3, 4, 5, 6),
      // Its heading is on a page that is missing.
      { begins: /^How farre the supremacie of Peter did reach/, title: 'Chapter 7' },
      ...chapters(8, 9, 10),
      {
        select: 'back > div[type=to_the_reader]',
        kind: 'back',
        writer: 'John Rainolds',
        title: 'Iohn Rainoldes to the Christian Reader',
      },
    ],
    speakers: [
      [/^R/, 'John Rainolds'],
      [/^H/, 'John Hart'],
    ],
  },
};

/** He printed the letters of the other with answers under them. */
const SMITHS_NOTES: Turns = [[/^Footnotes$/, asAddedInPrint('Joseph F. Smith, Jr.')]];

/**
 * Where the tabs come from a list of line numbers, the title is counted from the position: 166 is
 * the first and becomes "Extracts No. 1", 446 becomes "Extracts No. 2". A number put in the middle
 * renames all that follow, so the lists must stay complete and ascending. A tab has its own `end`
 * only where something unread comes before the next one: the preface in 'littlejohn-statesman'
 * stops at 147, and the next tab begins at 217.
 */
export const PLAIN_RECIPES: Record<string, PlainRecipe> = {
  'ballou-kneeland': {
    book: 'ballou-letters',
    form: 'letters',
    tabs: [
      { line: 102, kind: 'front', title: 'To the Reader' },
      ...[166, 446, 1118, 1464, 1695, 1809, 3299, 5022, 6201, 7145].map((line, index) => ({
        line,
        writer: KNEELAND,
        ownWordsInMarks: true,
        title: `Extracts No. ${index + 1}`,
      })),
      ...[301, 797, 1248, 1597, 2161, 4103, 5498, 6735, 7664].map((line, index) => ({
        line,
        writer: BALLOU,
        // His first letter is the second of the exchange.
        title: `Mr. Ballou’s Letter No. ${index + 1}`,
      })),
    ],
    end: 7868,
    turns: [[/^"Passing over the principal parts/, 'Edward Turner']],
  },
  'ballou-buckminster': {
    book: 'ballou-letters',
    form: 'letters',
    tabs: [
      { line: 7881, writer: BUCKMINSTER },
      { line: 8005, writer: BALLOU },
      { line: 8306, writer: BUCKMINSTER, title: 'Letter III' },
      { line: 8361, writer: BALLOU },
      { line: 8468, writer: BUCKMINSTER, title: 'A Note from Dr. Buckminster' },
      { line: 8483, writer: BALLOU, title: 'A Note from Mr. Ballou' },
    ],
    end: 8505,
  },
  'ballou-walton': {
    book: 'ballou-letters',
    form: 'letters',
    tabs: [
      { line: 8506, writer: WALTON },
      { line: 8711, writer: BALLOU },
      { line: 9077, writer: BALLOU, title: 'Letter III' },
      { line: 9314, writer: WALTON },
      { line: 9628, writer: BALLOU },
      { line: 10093, writer: BALLOU },
    ],
    end: 10279,
    headings: /^From the Same/,
  },
  'thompson-breckinridge': {
    book: 'thompson-breckinridge',
    form: 'sessions',
    isReport: true,
    tabs: [
      { line: 87, kind: 'front', title: 'Introduction' },
      { line: 250, ...day(1, '13 June 1836') },
      { line: 1514, ...day(2, '14 June 1836') },
      { line: 2592, ...day(3, '15 June 1836') },
      { line: 4101, ...day(4, '16 June 1836') },
      { line: 6096, ...day(5, '17 June 1836') },
      { line: 9075, kind: 'back', title: 'Appendix' },
    ],
    end: 10087,
    turns: [
      [/^M[Rr]\. (?:GEORGE )?THOMPSON\b(?!')/, 'George Thompson'],
      [/^M[Rr]\. BRECKINRIDGE\b(?!')/, 'Robert J. Breckinridge'],
      [/^(?:REV\. )?DR\. WARDLAW\b/, 'Dr. Wardlaw'],
    ],
  },
  'pratt-newman': {
    book: 'pratt-newman',
    form: 'sessions',
    tabs: [
      { line: 89, kind: 'front', title: 'Correspondence' },
      { line: 541, ...day(1, '12 August 1870') },
      { line: 1508, ...day(2, '13 August 1870') },
      { line: 2551, ...day(3, '14 August 1870') },
    ],
    end: 3537,
    turns: [
      [/^(?:ARGUMENT OF PROFESSOR|PROF\. ORSON PRATT)/, 'Orson Pratt'],
      [/^(?:ARGUMENT\.$|Dr\. (?:J\. F\. )?NEWMAN)/, 'J. P. Newman'],
      [/^After opening with religious exercises/, 'Orson Pratt'],
      [/^(?:[([](?:At this point|Here) the umpires|Judge C\. M\. Hawley then)/, null],
    ],
  },
  'littlejohn-statesman': {
    book: 'littlejohn-statesman',
    form: 'letters',
    tabs: [
      { line: 81, end: 147, kind: 'front', writer: LITTLEJOHN, title: 'Preface' },
      ...[217, 475, 755, 924, 1195, 1418, 1723].map((line) => ({ line, writer: LITTLEJOHN })),
      { line: 2087, kind: 'front', writer: LITTLEJOHN, title: 'Explanatory Remarks' },
      ...[2281, 2850, 3406, 3937, 4436, 5034, 5608, 6362, 7012, 7830, 8655].map((line) => ({
        line,
        writer: LITTLEJOHN,
      })),
      ...[2122, 2619, 3254, 3732, 4283, 4903, 5442, 6150, 6821, 7632, 8547].map((line) => ({
        line,
        writer: EDITOR,
      })),
    ],
    end: 9212,
    headings: /^Reply of the Editor/,
  },
  'ingersoll-black': {
    book: 'ingersoll-discussions',
    form: 'letters',
    tabs: [
      { line: 286, writer: INGERSOLL, title: 'The Christian Religion: Ingersoll’s opening paper' },
      { line: 1058, writer: 'Jeremiah S. Black', title: 'The Christian Religion: Black’s reply' },
      { line: 2005, writer: INGERSOLL, title: 'The Christian Religion: Ingersoll’s rejoinder' },
    ],
    end: 3793,
  },
  'field-ingersoll': {
    book: 'ingersoll-discussions',
    form: 'letters',
    tabs: [
      { line: 3803, writer: 'Henry M. Field', title: 'An Open Letter to Robert G. Ingersoll' },
      { line: 4497, writer: INGERSOLL, title: 'A Reply to the Rev. Henry M. Field' },
      { line: 5825, writer: 'Henry M. Field', title: 'A Last Word to Robert G. Ingersoll' },
      { line: 6336, writer: INGERSOLL, title: 'Letter to Dr. Field' },
    ],
    end: 6983,
  },
  'gladstone-ingersoll': {
    book: 'ingersoll-discussions',
    form: 'letters',
    tabs: [
      { line: 6989, writer: 'William E. Gladstone', title: 'Colonel Ingersoll on Christianity' },
      { line: 8047, writer: INGERSOLL, title: 'Colonel Ingersoll to Mr. Gladstone' },
    ],
    end: 9737,
  },
  'manning-ingersoll': {
    book: 'ingersoll-discussions',
    form: 'letters',
    tabs: [
      { line: 9747, writer: 'Henry Edward Manning', title: 'The Church Its Own Witness' },
      { line: 10872, writer: INGERSOLL, title: 'Rome or Reason: a Reply to Cardinal Manning' },
    ],
    end: 12609,
  },
  'roberts-van-der-donckt': {
    book: 'roberts-van-der-donckt',
    form: 'letters',
    tabs: [
      { line: 62, end: 212, kind: 'front', writer: 'B. H. Roberts', title: 'Preface' },
      { line: 396, writer: 'B. H. Roberts', title: 'The “Mormon” Doctrine of Deity' },
      {
        line: 1593,
        writer: 'C. Van Der Donckt',
        title: 'Reply to Elder Roberts',
        douayPsalms: [12, 23, 24, 58, 61, 77, 78],
      },
      { line: 2393, writer: 'B. H. Roberts', title: 'A Rejoinder to Rev. C. Van Der Donckt' },
    ],
    end: 5861,
  },
  'smith-evans': {
    book: 'smith-evans',
    form: 'letters',
    tabs: [
      { line: 69, kind: 'front', writer: 'Joseph F. Smith, Jr.', title: 'Introduction' },
      {
        line: 236,
        writer: 'Richard C. Evans',
        ownWordsInMarks: true,
        title: 'Mr. Evans’ Interview',
        turns: SMITHS_NOTES,
      },
      { line: 366, writer: 'Joseph F. Smith, Jr.', title: 'Reply to R. C. Evans' },
      {
        line: 783,
        writer: 'Richard C. Evans',
        title: 'Mr. Evans’ Letter',
        turns: SMITHS_NOTES,
      },
      { line: 1490, writer: 'Joseph F. Smith, Jr.', title: 'A Rejoinder to Mr. R. C. Evans' },
    ],
    end: 2799,
    headings: /^Footnotes$/,
  },
};
