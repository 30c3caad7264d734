/** The two dictionaries of the United Bible Societies: meanings, each with its domain and places. */
import { getBookById } from '@core/bible/books';
import { decodeXmlEntities } from '@core/books/parse/xmlText';
import { oneLine } from '@core/text/oneLine';
import type { Element } from 'domhandler';
import { getElementsByTagName, textContent } from 'domutils';
import { parseDocument } from 'htmlparser2';
import type { Folder } from '../../step';
import type { Run } from '../book';
import { type Article, paragraphOf } from './articles';

/**
 * Read by placeOf from a code's digits. A part that the code lacks is 0, and placeList drops a
 * place whose verse is 0.
 */
interface Place {
  book: number;
  chapter: number;
  verse: number;
}

/** In verses. The reader follows a list without its book's name only so far. */
const LONGEST_LIST = 30;

/**
 * Order counts, since nameOf takes the first pattern that fits: a longer code has to stand before
 * a shorter one that it begins with.
 */
type Names = [code: RegExp, name: string][];

/**
 * A code such as "nsm" fits both the second pattern and the fourth, and becomes "noun, masculine"
 * because that row comes first. What follows the matched letters plays no part.
 */
const HEBREW_CLASSES: Names = [
  [/^np/, 'proper name'],
  [/^nsm/, 'noun, masculine'],
  [/^nsf/, 'noun, feminine'],
  [/^ns/, 'noun'],
  [/^vb/, 'verb'],
  [/^aj/, 'adjective'],
  [/^ab/, 'adverb'],
  [/^ij/, 'interjection'],
  [/^ir/, 'interrogative'],
  [/^cj/, 'conjunction'],
  [/^pp/, 'personal pronoun'],
  [/^pd/, 'demonstrative pronoun'],
  [/^pi/, 'interrogative pronoun'],
  [/^pr/, 'preposition'],
  [/^ng/, 'negative'],
];

/** The verb stems and numbers in which a Hebrew word has a meaning. */
const HEBREW_FORMS: Names = [
  [/vbq?qal/, 'Qal'],
  [/vbpiel/, 'Piel'],
  [/vbpual/, 'Pual'],
  [/vbnif/, 'Niphal'],
  [/vbhif/, 'Hiphil'],
  [/vbhof/, 'Hophal'],
  [/vbhit/, 'Hithpael'],
  [/vbpoel/, 'Poel'],
  [/vbpeal/, 'Peal'],
  [/vbpael/, 'Pael'],
  [/vbpeil/, 'Peil'],
  [/vb[hs]af/, 'Haphel'],
  [/vb(?:ht|et)pe/, 'Hithpeel'],
  [/vb(?:ht|et)pa/, 'Hithpaal'],
  [/^n[sc][mf]?s|^singular/, 'singular'],
  [/^n[sc][mf]?p|^plural/, 'plural'],
  [/^n[sc][mf]?d|^du/, 'dual'],
];

/** Parts of "noun, f." and "prep. (with gen.)". */
const GREEK_ABBREVIATIONS: Names = [
  [/noun-name/, 'proper name'],
  [/\bm\./, 'masculine'],
  [/\bf\./, 'feminine'],
  [/\bn\./, 'neuter'],
  [/adjc\./, 'adjective'],
  [/advb\./, 'adverb'],
  [/anum\./, 'numeral'],
  [/artc\./, 'article'],
  [/conj\./, 'conjunction'],
  [/intj\./, 'interjection'],
  [/part\./, 'particle'],
  [/prep\./, 'preposition'],
  [/pdem\./, 'demonstrative pronoun'],
  [/pidf\./, 'indefinite pronoun'],
  [/pirg\./, 'interrogative pronoun'],
  [/ppos\./, 'possessive pronoun'],
  [/pprs\./, 'personal pronoun'],
  [/prec\./, 'reciprocal pronoun'],
  [/prel\./, 'relative pronoun'],
  [/prfl\./, 'reflexive pronoun'],
  [/gen\./, 'genitive'],
  [/dat\./, 'dative'],
  [/acc\./, 'accusative'],
  [/inf\./, 'infinitive'],
];

/**
 * Gives undefined for an unknown code. classOf then prints the code itself, while meaningRuns
 * leaves the form out.
 */
const nameOf = (table: Names, code: string) => table.find(([pattern]) => pattern.test(code))?.[1];

/** The source has it under כְּמוֹ, "like". */
const HEARTH = 'מוֹקֵד';

/**
 * Takes the XML files whose name ends in a digit, and makes one article of each, in the order of
 * the folder's list.
 */
export function readUbsDictionary(files: Folder): Article[] {
  const paths = files.list().filter((path) => /\d\.xml$/.test(path));
  return paths.map((path) => readEntry(files.text(path)));
}

/**
 * Builds the article from the top down: the head line, then the meanings under their base forms,
 * then the notes. The order in which paragraphs are pushed is the order in print. A file without
 * an entry stops the run, and the error quotes its beginning.
 */
function readEntry(xml: string): Article {
  const [entry] = getElementsByTagName('Lexicon_Entry', parseDocument(xml, { xmlMode: true }));
  if (!entry) throw new Error(`no entry in ${xml.slice(0, 80)}`);
  const headword = hebrewVowels(entry.attribs.Lemma ?? '');
  // "A0002" is an Aramaic word, which Strong counts with the Hebrew ones.
  const numbers = textsIn(entry, 'Strong').map((code) =>
    code.replace(/^A/, 'H').replace(/^([GH])0*(\d+)\D*$/, '$1$2'),
  );
  // The comparison is exact, character by character, so it has to use the headword after
  // hebrewVowels has put its points in order.
  const strongs = headword === HEARTH ? ['H4168'] : numbers;
  const baseForms = getElementsByTagName('BaseForm', entry);
  const meanings = getElementsByTagName('LEXMeaning', entry);
  // The first base form's class stands in the head line, so others is one shorter than baseForms:
  // the form at index 1 has its class in others[0].
  const [first, ...others] = baseForms.map(classOf);
  const endings = textsIn(entry, 'Realization').join(', ');
  // Each part brings its own separator, so a missing one leaves no stray comma or bracket. With
  // the ending "-ου", the number G3056 and the class "noun, masculine" the run reads ", -ου
  // (G3056) noun, masculine".
  const head: Run[] = [
    { text: headword, strong: true },
    {
      text: [
        endings && `, ${endings}`,
        strongs.length > 0 && ` (${strongs.join(', ')})`,
        first && ` ${first}`,
      ]
        .filter(Boolean)
        .join(''),
    },
  ];
  const related = [...new Set(textsIn(entry, 'Word'))].map(hebrewVowels);
  if (related.length > 0) head.push({ text: `. Related words: ${related.join(', ')}` });

  const paragraphs = [head];
  // Counts through the whole entry and does not start again at a new base form: forms with two
  // meanings and one give (a), (b) and (c). After (z), where count is 26, comes (27). An entry
  // with a single meaning gets no label.
  let count = 0;
  for (const [at, baseForm] of baseForms.entries()) {
    if (at > 0 && others[at - 1]) paragraphs.push([{ text: `Also ${others[at - 1]}:` }]);
    for (const meaning of getElementsByTagName('LEXMeaning', baseForm)) {
      // By letters, as other articles cite them: "φιλέω[a]".
      const letter = count < 26 ? String.fromCharCode(97 + count) : count + 1;
      paragraphs.push(...meaningRuns(meaning, meanings.length > 1 ? `(${letter}) ` : ''));
      count += 1;
    }
  }
  // Notes are gathered from the whole entry and come after the last meaning. One without a usable
  // place begins with plain "Note:".
  const notes = getElementsByTagName('Note', entry).map((note) => {
    const places = placeList(getElementsByTagName('Reference', note).map(textContent));
    return [{ text: `Note${places && ` on ${places}`}: ${textIn(note, 'Content')}` }];
  });
  // The set is needed because the number loses its trailing letters: "H0001a" and "H0001b" both
  // become "H1". Lemmas are put in Unicode's composed form for comparing, while the headword keeps
  // the spelling that is printed.
  return {
    headword,
    strongs: [...new Set(strongs)],
    lemmas: [headword, ...textsIn(entry, 'AlternateLemma').map(hebrewVowels)].map((lemma) =>
      lemma.normalize(),
    ),
    paragraphs: [...paragraphs, ...notes].map((runs) => paragraphOf(runs)),
  };
}

/**
 * A full stop, a comma or "verb" marks a Greek code, which is a phrase: every abbreviation in the
 * table is tried on it in turn, so "prep. (with gen.)" becomes "preposition (with genitive)".
 * Other codes are looked up whole among the Hebrew ones.
 */
function classOf(baseForm: Element): string {
  const codes = textsIn(baseForm, 'PartOfSpeech');
  const names = codes.map((code) =>
    /[.,]|verb/.test(code)
      ? GREEK_ABBREVIATIONS.reduce((text, [short, full]) => text.replace(short, full), code)
      : (nameOf(HEBREW_CLASSES, code) ?? code),
  );
  const [meaning] = getElementsByTagName('MeaningOfName', baseForm)
    .filter(({ attribs }) => attribs.LanguageCode === 'en')
    .map((name) => textIn(name, 'Meaning'));
  return [...new Set(names), meaning && `“${meaning}”`].filter(Boolean).join(', ');
}

/**
 * Gives one paragraph for the meaning, and a second if it has comments. The label is "(a) " or
 * empty.
 */
function meaningRuns(meaning: Element, label: string): Run[][] {
  // A single word in brackets after the code is kept behind the name, so "vbpiel (x)" becomes
  // "Piel (x)".
  const forms = textsIn(meaning, 'LEXForm').flatMap((code) => {
    const name = nameOf(HEBREW_FORMS, code);
    return name ? [name + (/ \(\w+\)/.exec(code)?.[0] ?? '')] : [];
  });
  const phrases = textsIn(meaning, 'LEXCollocation').map(hebrewVowels);
  const definition = textIn(meaning, 'DefinitionShort')
    .replace(/^= /, '')
    .replace(/[◄►≈] ?/g, '');
  const domains = [
    [plain(meaning.attribs.EntryCode ?? ''), unique(meaning, 'LEXDomain')]
      .filter(Boolean)
      .join(' '),
    unique(meaning, 'LEXSubDomain'),
    unique(meaning, 'LEXCoreDomain'),
  ].filter(Boolean);
  // Inside this callback label is the heading of the list, and hides the parameter that the runs
  // below print.
  const others = [
    ['Synonyms', 'LEXSynonym'],
    ['Antonyms', 'LEXAntonym'],
  ].flatMap(([label, name = '']) => {
    const words = textsIn(meaning, name).map(hebrewVowels);
    return words.length > 0 ? [`${label}: ${words.join(', ')}.`] : [];
  });
  const places = placeList(textsIn(meaning, 'LEXReference'));
  const glosses = textsIn(meaning, 'Gloss').join(', ');
  const lead = [forms.join(', '), phrases.join(', ')].filter(Boolean).join('; ');
  // With both a gloss and a definition the text reads "gloss: definition. ", with a gloss alone
  // "gloss. ". The glosses are set in em, which hasEmphasis in writeLexicon looks for to tell that
  // an article has a meaning.
  const runs: Run[] = [
    { text: label + (lead && `${lead}: `) },
    { text: glosses, em: true },
    { text: [glosses && definition && ': ', definition, '. '].join('') },
    { text: domains.length > 0 ? `[${domains.join(' · ')}] ` : '' },
    // Last, since a number after Hebrew letters would move to their left.
    { text: [places && `${places}.`, ...others].filter(Boolean).join(' ') },
  ];
  const comments = textIn(meaning, 'Comments');
  return comments ? [runs, [{ text: comments }]] : [runs];
}

function unique(parent: Element, name: string): string {
  return [...new Set(textsIn(parent, name))].join(', ');
}

/**
 * Searches at any depth below the parent. Empty texts are dropped after plain has run, so one that
 * held nothing but a removed link goes too, and the lists joined from these texts get no empty
 * items.
 */
function textsIn(parent: Element, name: string): string[] {
  return getElementsByTagName(name, parent).map(textContent).map(plain).filter(Boolean);
}

function textIn(parent: Element, name: string): string {
  return textsIn(parent, name).join(' ');
}

/** Links stand in the text as "{L:κύων<SDBG:κύων:000000>}", "{S:04002001500038}" or "{D:4.34}". */
function plain(text: string): string {
  // The order of the replacements matters. A link to a whole chapter has zeros for its verse, and
  // placeList would drop it, so it is turned into a name first. The N links go before the general
  // rule, which would leave their content in the text. That rule keeps what precedes the angle
  // bracket: "κύων" or "4.34".
  return oneLine(
    // Some texts were escaped twice.
    decodeXmlEntities(text)
      .replace(
        /\{S:(\d{3})(\d{3})0+\}/g,
        (_, book, chapter) => `${getBookById(Number(book))?.name} ${Number(chapter)}`,
      )
      .replace(/\{S:([\d ]+)\}/g, (_, codes: string) => placeList(codes.split(' ')))
      .replace(/ ?\{N:[^}]*\}/g, '')
      .replace(/\{\w:([^<}]*)(?:<[^>]*>)?\}/g, '$1')
      .replace(/[\x80-\x9f]/g, '')
      // The reader takes text between two such strokes for variant readings.
      .replaceAll('|', '/'),
  );
}

/**
 * "Luke 2:40; 3:5", but "Genesis 1:1, 21; Genesis 2:3": Hebrew chapters have verse numbers of their
 * own, and the reader takes them for such only after the name of the book.
 */
function placeList(codes: string[]): string {
  // Keyed by book and chapter, in order of first mention. Verses cited later join their chapter:
  // Luke 2:40, 3:5 and 2:41 give "Luke 2:40, 41; 3:5". The set drops a verse cited twice.
  const byChapter = new Map<string, Place & { verses: Set<number> }>();
  for (const place of codes.map(placeOf)) {
    if (!place.verse || !getBookById(place.book)) continue;
    const key = `${place.book} ${place.chapter}`;
    const { verses } = byChapter.get(key) ?? { verses: new Set() };
    byChapter.set(key, { ...place, verses: verses.add(place.verse) });
  }
  // Carried from one chapter to the next: the book last printed, and the number of verses listed
  // since its name, not counting those of the named chapter itself.
  let [book, listed] = [0, 0];
  const chapters = [...byChapter.values()].map((place) => {
    const info = getBookById(place.book);
    // In the New Testament, chapters of 20 and 11 verses after a named one bring the count to 31,
    // so the chapter after them has the name again.
    const isNamed = info?.testament === 'OT' || place.book !== book || listed > LONGEST_LIST;
    listed = isNamed ? 0 : listed + place.verses.size;
    book = place.book;
    return `${isNamed ? `${info?.name} ` : ''}${place.chapter}:${[...place.verses].join(', ')}`;
  });
  return chapters.join('; ');
}

/** Three digits each for book, chapter and verse, and then the place in the verse. */
function placeOf(code: string): Place {
  // "04002001500038" splits into 040, 020, 015 and 000, which gives book 40, chapter 20, verse 15.
  // The rest is ignored.
  const [book = 0, chapter = 0, verse = 0] = (code.match(/\d{3}/g) ?? []).map(Number);
  return { book, chapter, verse };
}

/** The source has a long o's point before its letter, where other texts have it after. */
function hebrewVowels(word: string): string {
  // The point moves behind the vav unless the vav has a point of its own, for then it is not the
  // bearer of the long o. Greek words pass unchanged.
  return word.replace(/\u05b9\u05d5(?![\u05b0-\u05bc])/g, '\u05d5\u05b9');
}
