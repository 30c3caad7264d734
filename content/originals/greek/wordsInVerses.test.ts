/*
 * Checks the built data of the Greek New Testament as a whole, not the functions that make it. The
 * tests read the finished chapter files, gather their words into one list and look for words that
 * break a rule about glosses, parts of speech, Strong's numbers or verb renderings. Most expect an
 * empty list or an exact list of known exceptions, so a failure shows the words concerned. They
 * run only where the chapters and the lexicon have been built.
 */
import type { GreekChapter, InterlinearWord } from '@contract/interlinear';
import type { LemmaRow } from '@contract/lexicons';
import { books, greekCode } from '@core/bible/books';
import { explainInVerse } from '@core/morphology/explainMorphology';
import { greekOrigin } from '@core/morphology/families/wordOrigin';
import { indexVerbs } from '@core/morphology/verseVerb';
import { expect, test } from 'vitest';
import { readBuilt, readOnce } from '../../checks/built';
import { hasContent } from '../../checks/hasContent';

/** What a class is told of the words of the New Testament, over all of them. */
const whenBuilt = test.runIf(hasContent('/data/greekNT/', '/data/greeklex/'));

/**
 * The files count chapters from 1, the array from 0.
 */
const allWords = readOnce(() =>
  books
    .filter(({ testament }) => testament === 'NT')
    .flatMap((book) =>
      Array.from({ length: book.chapters }, (_, chapter) =>
        readBuilt<GreekChapter>(`/data/greekNT/${greekCode(book)}_${chapter + 1}.json`),
      ).flatMap((verses) => verses.flatMap(({ words }) => words)),
    ),
);
const lexicon = readOnce(() => readBuilt<LemmaRow[]>('/data/greeklex/lemmas.json'));

/**
 * Sorted by character code, not by the Greek alphabet; the expected lists are sorted in the same
 * way, so the order in which they are written does not matter.
 */
const lemmasOf = (words: InterlinearWord[]) => [...new Set(words.map(({ l }) => l))].sort();

// Each row holds a chapter file, a verse, a lemma and its gloss.
whenBuilt.each([
  ['col_2', 12, 'βαπτισμός', 'baptism'],
  ['rom_12', 2, 'συσχηματίζομαι', 'be conformed'],
  ['luke_18', 12, 'ἀποδεκατόω', 'I tithe'],
  ['jas_5', 16, 'εὔχομαι', 'pray'],
])('in %s:%i, %s means "%s" although editions differ', (chapter, verse, lemma, gloss) => {
  const verses = readBuilt<GreekChapter>(`/data/greekNT/${chapter}.json`);
  const words = verses.find(({ v }) => v === verse)?.words;
  // Takes the first word of that lemma in the verse. A missing verse or lemma gives undefined,
  // which fails too.
  expect(words?.find(({ l }) => l === lemma)?.g).toBe(gloss);
});

whenBuilt('a word is the same part of speech wherever it stands', () => {
  // Keeps what stands before the first hyphen, "N" of "N-NSM"; a code without one, such as "CONJ",
  // stays whole.
  const partsOf = (lemma: string) =>
    [
      ...new Set(allWords().flatMap(({ l, m }) => (l === lemma ? m.replace(/-.*/, '') : []))),
    ].sort();
  const conjunctions = ['ὅτι', 'ἵνα', 'ὅταν', 'εἰ'];
  expect(conjunctions.map(partsOf)).toEqual(conjunctions.map(() => ['CONJ']));
  expect([partsOf('ἱερόν'), partsOf('αὐτός'), partsOf('οὐαί')]).toEqual([['N'], ['P'], ['INJ']]);
  // "Make straight paths."
  const straight = allWords().filter(({ l, m }) => l === 'εὐθύς' && m !== 'ADV');
  // Compares the list of strays with an empty one, so that a failure prints the wrong glosses.
  expect(straight.map(({ g }) => g).filter((gloss) => !/straight|right/i.test(gloss))).toEqual([]);
});

/** What happens to their subject: "have corroded", "became futile". English has no passive for it. */
const PASSIVES = `δογματίζομαι κατιόομαι κραταιόομαι ματαιόομαι μυέομαι νομοθετέομαι παχύνομαι πυρόομαι
  ἀναγνωρίζομαι ἀχρειόομαι ἐξηχέομαι`;

whenBuilt('a verb that means an action is not called passive for its form', () => {
  // The code must have P for its voice and a mood other than participle: "V-API-3S" counts,
  // "V-APP-NSM" does not. A gloss with a form of "be" or with "let" is taken as passive and left
  // out, as is an empty one.
  const isActive = ({ l, m, g }: InterlinearWord) =>
    l.endsWith('μαι') &&
    /^V-.P[^P]/.test(m) &&
    !/\b(am|is|are|was|were|be|been|being|let)\b/i.test(g) &&
    g !== '';
  // The match is exact in both directions: a verb in the list that no longer turns up fails the
  // test as well.
  expect(lemmasOf(allWords().filter(isActive))).toEqual(PASSIVES.split(/\s+/).sort());
});

/** These share a Strong’s number: spellings and forms of one word, and words that are part of a name. */
const SPELLINGS = `
  Βηθσαϊδά/Βηθσαϊδάν Βόες/Βόος Ζηλωτής/ζηλωτής Λιμήν/λιμήν Μαρία/Μαριάμ Ναζαρέτ/Ναζαρά/Ναζαρέθ
  Σίλας/Σιλᾶς Σολομών/Σολομῶν αὐξάνω/αὔξω βραχύς/βραχύ γέννημα/γένημα γαμίζω/γαμίσκω
  δεσμός/δεσμόν διάβολος/Διάβολος εὖ/εὖγε ζηλόω/ζηλεύω θάλασσα/Θάλασσα θεμέλιος/θεμέλιον
  καλός/Καλός κατήγορος/κατήγωρ κατωτέρω/κάτω κορβανᾶς/Κορβᾶν μενοῦν/μενοῦνγε νέος/Νέα οὐ/οὔ
  περισσότερον/περισσοτέρως πυκνά/πυκνός πόλις/Πόλις στάδιος/στάδιον στοά/Στοά
  συνίστημι/συνιστάνω συναπάγομαι/συναπάγω σύνοιδα/συνοράω τρίτος/τρίτον τρεῖς/Τρεῖς
  χρύσεος/χρυσοῦς ἀγαθουργέω/ἀγαθοεργέω ἀλάβαστρον/ἀλάβαστρος ἀμφιέννυμι/ἀμφιάζω
  ἀνώτερον/ἀνώτερος ἄχρι/ἄχρις ἅλας/ἅλα Ἄρειος/Πάγος Ἄψινθος/ἄψινθος ἐάν/ἐάνπερ ἐσθίω/ἔσθω
  ἑκατόνταρχος/ἑκατοντάρχης ἕνεκεν/ἕνεκα/εἵνεκεν Ἐρυθρός/ἐρυθρός Ἰσκαριώτης/Ἰσκαριώθ
  ὕστερος/ὕστερον ὠτίον/ὠτάριον`;

whenBuilt('no word has the Strong’s number of another', () => {
  const lemmas = new Map<string, Set<string>>();
  // `add` returns the set itself, so one expression both fills and stores it. Words without a
  // number are skipped, or they would all seem to share one.
  for (const { l, s } of allWords()) if (s) lemmas.set(s, (lemmas.get(s) ?? new Set()).add(l));
  // A set keeps the order of insertion, so the spellings in an expected entry must stand in the
  // order in which the text first uses them.
  const shared = [...lemmas.values()]
    .filter(({ size }) => size > 1)
    .map((set) => [...set].join('/'));
  // Without `trim` the line break at the start would yield an empty entry.
  expect(shared.sort()).toEqual(SPELLINGS.trim().split(/\s+/).sort());
});

whenBuilt('a verb is rendered by the verb that its verse has', () => {
  const verbs = indexVerbs(lexicon().map(([, , , , gloss]) => gloss));
  const rendered = allWords().flatMap((word) => {
    if (!word.m.startsWith('V-')) return [];
    // Verbs without a rendering stay in the list as empty strings, since the share below counts
    // them.
    return { word, rendering: explainInVerse(word, '', verbs)?.fullRendering ?? '' };
  });
  // Reduces words to a base form, so that "are" and "been" both become "be" and can be compared. A
  // form that the index does not know stands for itself.
  const baseOf = (text: string) =>
    (text.toLowerCase().match(/[a-z]+/g) ?? []).map((form) =>
      /^(am|are|were|been|being)$/.test(form) ? 'be' : (verbs.get(form) ?? form),
    );
  // One base form in common is enough.
  const strays = rendered.filter(
    ({ word, rendering }) =>
      rendering && !baseOf(rendering).some((verb) => baseOf(word.g).includes(verb)),
  );
  expect(strays.map(({ word, rendering }) => `${word.g}: ${rendering}`)).toEqual([]);
  const share = rendered.filter(({ rendering }) => rendering).length / rendered.length;
  // The check above passes over verbs without a rendering, so it would also succeed if none had
  // one. This bound rules that out.
  expect(share).toBeGreaterThan(0.95);
});

whenBuilt('an origin names another word', () => {
  type Articles = Record<string, { lemma: string; article: string }>;
  const articles = Object.values(readBuilt<Articles>('/data/lexicon-greek.json'));
  const origins = articles.flatMap(({ lemma, article }) => {
    const { text, loan } = greekOrigin(article);
    return text ? { lemma, text, loan } : [];
  });
  // Keeps the next two checks from passing on an empty or nearly empty list.
  expect(origins.length).toBeGreaterThan(2000);
  // Two Greek or two Hebrew letters in a row, or the beginning of a language's name.
  const names =
    /[\u0370-\u03ff\u1f00-\u1fff]{2}|[\u0590-\u05ff]{2}|\b(Heb|Aram|Lat|Syr|Egypt|Pers|Orient|Gallic)/;
  expect(origins.filter(({ text }) => !names.test(text))).toEqual([]);
  // A loan must not rest on a mere comparison, a text that opens with "cf." or "=".
  const compared = origins.filter(({ text, loan }) => loan.length > 0 && /^(cf\.|=)/.test(text));
  expect(compared).toEqual([]);
});
