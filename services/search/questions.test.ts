/*
 * Puts real questions to the built library and checks what comes back: which passages, in what
 * order, which sentences are quoted and how many passages are counted. The tests share one opened
 * library. Where quotations are tested, the passages found are handed to `excerpt` with the same
 * question or verse, and an empty string means that nothing fit to quote was found. The expected
 * numbers and authors depend on the books in the library, so a change of content can move them as
 * well as a change of the search.
 */
import { hasContent, hasWholeLibrary } from '@content/checks/hasContent';
import { LIBRARY_PASSAGES_FILE } from '@contract/libraryPassages';
import { VERSE_MANIFEST_FILE } from '@contract/verseIndex';
import { expect, test } from 'vitest';
import type { PassageRow } from './passages';
import { openLibrarySearch } from './searchLibrary';

/** The paragraph that answers each question was chosen before the question was first asked. */
const QUESTIONS: [book: string, pn: number, question: string][] = [
  ['augustine-confessions', 18, 'Why is the human heart restless until it rests in God?'],
  ['augustine-confessions', 64, 'Why did Augustine steal the pears?'],
  [
    'augustine-confessions',
    234,
    'What did Augustine hear a child chanting from the house next door?',
  ],
  [
    'selected-sermons-of-jonathan-edwards',
    278,
    'Does God hold sinners over the pit of hell like a spider?',
  ],
  ['butler-analogy-of-religion', 977, 'Is probability the guide of life?'],
  ['chesterton-orthodoxy', 30, 'Has a madman lost his reason?'],
  [
    'bounds-power-through-prayer',
    18,
    'What does the church need more than machinery and new methods?',
  ],
  [
    'personal-recollections-of-pardee-butler',
    221,
    'Why was Pardee Butler sent down the Missouri on a raft?',
  ],
  [
    'brown-life-of-james-a-garfield',
    726,
    'What did Garfield say to the crowd after Lincoln was assassinated?',
  ],
  [
    'luther-concerning-christian-liberty',
    28,
    'How can a Christian be lord of all and servant of all?',
  ],
  ['robertson-sketches-of-church-history', 45, 'How did the aged bishop Polycarp face death?'],
  ['john-woolmans-journal', 78, 'How did John Woolman feel when he killed a robin?'],
  ['calvin-institutes-vol-1', 83, 'Of what two parts does true wisdom consist?'],
  [
    'scrivener-criticism-of-the-new-testament-vol-1',
    405,
    'How did Tischendorf find the manuscript at the convent on Mount Sinai?',
  ],
  [
    'burgon-last-twelve-verses-of-mark',
    225,
    'Why is a column left vacant at the end of Mark in the Vatican manuscript?',
  ],
  ['hurlbut-bible-atlas', 163, 'How deep does the Dead Sea lie below the Mediterranean?'],
  ['ante-nicene-fathers-3', 185, 'Is the blood of Christians seed?'],
  ['ante-nicene-fathers-1', 632, 'How did the Christians of Justin’s time worship on Sunday?'],
  ['ante-nicene-fathers-7', 1202, 'What are the two ways of life and death?'],
  ['international-standard-bible-encyclopaedia', 38989, 'How far was a sabbath day’s journey?'],
  ['campbell-christian-system', 350, 'Is faith anything more than the belief of testimony?'],
  ['withrow-catacombs-of-rome', 454, 'Why was the fish a symbol of Christ?'],
  [
    'carey-enquiry-into-the-obligations-of-christians',
    65,
    'Does the mariner’s compass make missions to distant heathen possible?',
  ],
  ['stalker-life-of-st-paul', 56, 'What trade did Paul learn as a boy in Tarsus?'],
  [
    'greenleaf-testimony-of-the-four-evangelists',
    54,
    'When does a court accept an ancient document?',
  ],
  [
    'ayer-source-book-for-ancient-church-history',
    120,
    'What did Pliny report to Trajan about the meetings of the Christians?',
  ],
  ['hood-isaac-watts', 25, 'What verses did Isaac Watts write for his mother as a child?'],
  ['franklin-book-of-gems', 104, 'Will there be a division over the organ?'],
  ['moodys-anecdotes', 492, 'What happened when the lower lights of the harbor had gone out?'],
  ['torrey-holy-spirit', 14, 'Is the Holy Spirit a person or only an influence?'],
];

/**
 * Each test hangs on this flag, so where any of the content is missing they are skipped and do not
 * fail.
 */
const isBuilt = hasWholeLibrary && hasContent(LIBRARY_PASSAGES_FILE, VERSE_MANIFEST_FILE);
/**
 * Runs when the module is loaded, also where `isBuilt` is false. Opening must therefore not throw
 * for lack of content, or the file would fail where its tests should be skipped.
 */
const library = openLibrarySearch('build/content');

// The bar is a number and not a list of questions: new weights may lose one paragraph and win
// another, as long as 24 are still found.
test.runIf(isBuilt)('24 of 30 questions find their paragraph among the first ten passages', () => {
  const missed = QUESTIONS.filter(([book, number, question]) => {
    const found = library.search({ query: question, limit: 10 });
    // A paragraph may be kept in several pieces with the same `pn`, and any of them counts. The
    // slug is needed beside it, since paragraphs are numbered within their book.
    return !found.some(({ slug, pn }) => slug === book && pn === number);
  });
  const found = QUESTIONS.length - missed.length;
  // Printed also when the test passes, so that a fall from 28 to 25 can be seen before the bar is
  // reached.
  console.log(
    `${found} of ${QUESTIONS.length} questions; missed:`,
    missed.map(([, , it]) => it),
  );
  // Keeps the bar honest: 24 of 30 is 80 percent, but 24 of 40 would be only 60.
  expect(QUESTIONS).toHaveLength(30);
  expect(found).toBeGreaterThanOrEqual(24);
});

test.runIf(isBuilt)('a question in plain words finds what its key words find', () => {
  const placesOf = (query: string) => library.search({ query, limit: 10 }).map(({ id }) => id);
  const found = placesOf('infant baptism');
  // Without this, two empty lists would count as the same answer.
  expect(found).toHaveLength(10);
  // `queryWordsOf` drops “what does the” and “about” as sentence words, “say” and “library” as
  // request words, and leaves “infant” and “baptism”. The ids are compared in order, so the
  // ranking has to agree too.
  expect(placesOf('What does the library say about infant baptism?')).toEqual(found);
});

test.runIf(isBuilt).each(['Müller', 'Zürich', 'María', 'λόγος'])(
  '%s finds the same with its accents and without',
  (name) => {
    const found = library.search({ query: name, limit: 10 }).map(({ id }) => id);
    expect(found).toHaveLength(10);
    // NFD splits “ü” into “u” and a combining mark, which is then removed: “Müller” is asked again
    // as “Muller”, and “λόγος” as “λογος”.
    const plain = name.normalize('NFD').replace(/\p{M}/gu, '');
    expect(library.search({ query: plain, limit: 10 }).map(({ id }) => id)).toEqual(found);
  },
);

test.runIf(isBuilt)('a verse finds those who explain it, and no book fills the list', () => {
  const found = library.search({ query: 'What does John 3:16 mean?', limit: 18 });
  // Comparing the first word lets any chapter of John pass, while a title such as “1 John 3” gives
  // “1” and fails.
  expect(found.slice(0, 3).map(({ sectionTitle }) => sectionTitle.split(' ')[0])).toEqual([
    'John',
    'John',
    'John',
  ]);
  for (const { bookId } of found) {
    // `fewOfEachBook` lets four of each book go ahead and puts the rest behind them. Four books
    // would fill 16 places, so 18 need at least five books before a fifth passage of one is
    // reached.
    expect(found.filter((other) => other.bookId === bookId).length).toBeLessThanOrEqual(4);
  }
});

test.runIf(isBuilt)('where few books have something, more of their passages follow', () => {
  const found = library.search({ query: '“Pardee Butler”', limit: 60 });
  // What was held back stands at the end of the list, so the book of the last passage is the one
  // to count.
  const ofLast = found.filter(({ bookId }) => bookId === found.at(-1)?.bookId);
  expect(ofLast.length).toBeGreaterThan(4);
});

test.runIf(isBuilt).each([
  ['Is it wrong to baptize babies?', 'Acts 2:38'],
  ['What is the unforgivable sin?', 'Matthew 12:31'],
])('%s is asked in today’s words, and books speak of it under %s', (question, verse) => {
  // The verse found here is what is searched for next, not the question: everyday words lead to a
  // verse, and the verse to the books.
  expect(library.versesOn(question)[0]).toBe(verse);
  const found = library.fitting(verse, library.search({ query: verse, limit: 30 }));
  // `excerpt` may give an empty string, which counts as false, so at least one passage must have
  // something to quote.
  expect(found.some((passage) => library.excerpt(passage, verse, 290))).toBe(true);
});

test
  .runIf(isBuilt)
  .each(['holy holy holy', 'faith only', 'not by works', 'born of water and of the spirit'])(
  'what is typed like a phrase, %s, finds first where it is printed',
  (phrase) => {
    // “faith only” becomes `faith\W+only`: a comma or a line break may stand between the words,
    // but no other word.
    const printed = new RegExp(phrase.replaceAll(' ', '\\W+'), 'i');
    // `createJudge` adds `AS_TYPED` to the score of passages that match what was typed, which is
    // to lift them above those that have the words scattered.
    for (const { text } of library.search({ query: phrase, limit: 10 }))
      expect(text).toMatch(printed);
  },
);

test.runIf(isBuilt)('a phrase in quotation marks that no book has is named', () => {
  // Three kinds of quotation marks in one question, each of which has to be read as a phrase.
  const asked = '“remission of sins” «once saved always saved» "my father\'s house"';
  expect(library.missingPhrasesOf(asked)).toEqual(['once saved always saved']);
  // The same words without marks are no phrase, so nothing is reported as missing.
  expect(library.missingPhrasesOf('once saved always saved')).toEqual([]);
  // Books print this with an apostrophe, and its absence in the question must not make the phrase
  // count as missing.
  expect(library.missingPhrasesOf('"lords supper"')).toEqual([]);
});

test.runIf(isBuilt)(
  'a name is also found as most books spell it, and a debater’s is no slip',
  () => {
    const found = library.search({ query: 'Whitfield', limit: 60 });
    expect(found.some(({ text }) => text.includes('Whitefield'))).toBe(true);
    // “Whitefield” does not contain “Whitfield”, so this needs a passage of its own: the usual
    // spelling may not crowd out the typed one.
    expect(found.some(({ text }) => text.includes('Whitfield'))).toBe(true);
    expect(library.correctionsOf('Haggar and Tillam')).toEqual([]);
  },
);

test.runIf(isBuilt)('what is counted for a word in a chapter has both', () => {
  const queries = ['grace', 'Romans 5', 'grace in Romans 5'];
  // If the word and the chapter were joined by “or”, the count for both could not be below that
  // for the chapter alone.
  const [ofWord = 0, ofChapter = 0, ofBoth = 0] = queries.map((query) => library.countAll(query));
  expect(ofBoth).toBeGreaterThan(50);
  expect(ofBoth).toBeLessThan(ofChapter);
  // A fact of these books and not a rule of the search: “grace” is simply found more often than
  // Romans 5.
  expect(ofChapter).toBeLessThan(ofWord);
});

test.runIf(isBuilt)('a chapter that the Bible does not have is not looked for by its words', () => {
  // Falling back on “psalm” and “151” as plain words would give passages on something else, so an
  // empty list is the right answer.
  expect(library.search({ query: 'Psalm 151', limit: 5 })).toEqual([]);
});

test.runIf(isBuilt)(
  'of some books all that have the words are found, however many others do',
  () => {
    const books = ['howie-scots-worthies', 'bounds-power-through-prayer'];
    // `rank` takes the books into its query, so its limit counts their passages alone. Choosing
    // among the best of the whole library afterwards could leave nothing of two small books.
    const found = library.search({ query: 'grace', limit: 5, books });
    expect(found.length).toBeGreaterThan(2);
    // Reads the other way round than it looks: every slug that was found must be among `books`,
    // but not every one of `books` must be found.
    expect(books).toEqual(expect.arrayContaining(found.map(({ slug }) => slug)));
    const [some, all] = [library.countAll('grace', '', books), library.countAll('grace')];
    // The search stops at five passages and the count does not, so the count can't be the smaller
    // one.
    expect(some).toBeGreaterThanOrEqual(found.length);
    expect(some).toBeLessThan(all / 10);
  },
);

test.runIf(isBuilt).each([
  ['What did Spurgeon say about Psalm 23?', 'Spurgeon', 'Psalms? 23'],
  ['Who wrote Hebrews?', '', 'Hebrews'],
  ['Matthew Henry John 3', 'Matthew Henry', 'John'],
  ['Barnes on Revelation 13', 'Albert Barnes', 'Chapter XIII$'],
  ['What does Mackintosh say on Genesis 22?', 'Mackintosh', 'Chapter XXII$'],
  ['Moule on Romans 8', 'Moule', 'Chapter XVII'],
  ['Lightfoot on Colossians 2', 'Lightfoot', 'Colossians 2$'],
  ['Milligan on Revelation 12', 'Milligan', 'Chapter IX\\.'],
  ['Arnot on Luke 16', 'Arnot', 'XXV\\.'],
  ['Jamieson on Genesis 49', 'Jamieson', 'Genesis 49$'],
  ['Edwards on hell', 'Jonathan Edwards', ''],
  ['Wesley on money', 'John Wesley', ''],
  ['Melchizedek', '', 'Melchizedek'],
  ['tabernacel', '', 'Tabernacle'],
])('%s is answered by the right book in the right place', (query, author, title) => {
  for (const found of library.search({ query, limit: 2 })) {
    expect(found.author).toContain(author);
    // The third column is the source of a pattern. A closing `$` keeps “Genesis 49” from being the
    // start of a longer title, and an empty one lets any title pass.
    expect(found.sectionTitle).toMatch(new RegExp(`^${title}`));
  }
  // The loop above checks nothing where nothing is found, so the number is asked for separately.
  expect(library.search({ query, limit: 2 })).toHaveLength(2);
});

test.runIf(isBuilt).each([
  [
    'What does Barnes say about Acts 2:38?',
    'Albert Barnes',
    'Acts 2',
    /^For the remission of sins/,
  ],
  ['What does Matthew Henry say about Psalm 1?', 'Matthew Henry', 'Psalm 1', /ungodly/],
  ['Clarke on 1 Peter 3:21', 'Adam Clarke', '1 Peter 3', /water of baptism/],
])('%s is answered with his whole note, and nothing else', (query, author, title, words) => {
  const fitting = library.fitting(query, library.search({ query, limit: 30 }));
  // Also the "Abridger of Matthew Henry"
  const others = fitting
    .map((found) => `${found.author}: ${found.sectionTitle}`)
    .filter((found) => !found.endsWith(`${author}: ${title}`));
  // Compared with an empty list and not by length, so that a failure prints which notes slipped
  // in.
  expect(others).toEqual([]);
  // Makes sure that the note itself is there, as an empty `fitting` would satisfy the check above.
  expect(fitting.some(({ text }) => words.test(text))).toBe(true);
});

/**
 * Makes one space of each run of other characters: “Spirit, is” becomes “spirit is”. Digits and
 * accented letters are lost too, so it suits only plain English words.
 */
const plain = (text: string) => text.toLowerCase().replace(/[^a-z]+/g, ' ');

test
  .runIf(isBuilt)
  .each(['oneness', 'news', 'useful', 'communism', '“with the others”', '“the spirit is willing”'])(
  'each passage found for %s has it',
  (query) => {
    const words = plain(query).trim();
    const found = library.search({ query, limit: 18 });
    // A passage that has just “new” does not contain “news” and is listed here, so a word may not
    // be widened to a shorter one that looks related.
    const others = found.filter((each) => !plain(each.sectionTitle + each.text).includes(words));
    expect(others.map(({ text }) => text)).toEqual([]);
    // If “news” also stood for “new”, the count would rise far beyond this.
    expect(library.countAll(query)).toBeLessThan(3000);
  },
);

/** They speak of few subjects. */
const isOfRestoration = ({ isRestoration }: PassageRow) => isRestoration === 1;

test.runIf(isBuilt).each([
  ['Why did Jesus weep?', /wept|weep/i],
  ['Is divorce a sin?', /divorc/i],
  ['May women speak in the assembly?', /wom[ae]n/i],
  ['What is the unpardonable sin?', /unpardon|blasphem|forgive/i],
  ['Should we eat meat that was offered to idols?', /idol/i],
  ['What does the Bible say about adultery?', /adulter/i],
])('%s is answered with words on that, or with none', (query, subject) => {
  // First the whole library, then the books of one group, where less may be found.
  for (const isWanted of [undefined, isOfRestoration]) {
    const found = library.search({ query, limit: 30, isWanted });
    const quoted = found.map((passage) => library.excerpt(passage, query, 290)).filter(Boolean);
    expect(quoted.filter((words) => !subject.test(words))).toEqual([]);
    // The smaller group may have nothing to quote, which is better than words on another subject.
    // The whole library must have at least three quotations.
    if (!isWanted) expect(quoted.length).toBeGreaterThan(2);
  }
});

test.runIf(isBuilt).each([
  ['What does Romans 6:4 mean?', /buried with him/i],
  ['Explain John 1:1', /in the beginning was the word/i],
  ['Is gambling a sin?', /gambl/i],
  ['What does the Bible say about sprinkling?', /sprinkl/i],
])('%s is answered where books have its words, and cite no verse', (query, words) => {
  const [first] = library.search({ query, limit: 10, isWanted: isOfRestoration });
  // With nothing found, `first` is undefined and this fails as well.
  expect(first?.text).toMatch(words);
});

test.runIf(isBuilt)('of a passage on a verse, the sentences that speak of it are quoted', () => {
  const query = 'Explain John 14:6';
  const found = library.search({ query, limit: 10, isWanted: isOfRestoration });
  const quoted = found.map((passage) => library.excerpt(passage, query, 290)).filter(Boolean);
  // Makes sure that the next line has two quotations to look at.
  expect(quoted.length).toBeGreaterThan(1);
  expect(quoted.slice(0, 2).filter((words) => !/the way|the Father/.test(words))).toEqual([]);
});

test.runIf(isBuilt).each([
  ['Explain 1 Corinthians 13:13', /faith|hope|charity|love/i],
  ['Explain Matthew 16:18', /church|Peter|rock|hell/i],
])('%s: who cites the verse and speaks of something else is not quoted', (query, subject) => {
  const found = library.search({ query, limit: 30, isWanted: isOfRestoration });
  const quoted = found.map((passage) => library.excerpt(passage, query, 290)).filter(Boolean);
  // Having no quotation at all passes: for a book that merely cites the verse, silence is right.
  expect(quoted.filter((words) => !subject.test(words))).toEqual([]);
});

test.runIf(isBuilt).each([
  ['savior', 'saviour'],
  ['neighbors', 'neighbours'],
  ['scepter', 'sceptre'],
  ['baptise', 'baptize'],
])('“%s” finds as many passages as “%s”', (...spellings) => {
  const [american, british] = spellings.map((word) => library.countAll(word, ''));
  // `inAnyForm` starts from all spellings of a word, so either one should lead to the same forms
  // and thus to the same number.
  expect(american).toBe(british);
});
