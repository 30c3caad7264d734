/*
 * Feeds small hand-made word lists and lexicon excerpts to the origin readers and family builders,
 * and checks which links come out. Every word option is built by one helper. The origin tests hand
 * over the text of an article or etymology, while the family tests pass a whole list with its
 * lexicons, because parents, children and compounds are looked up among the listed words. The
 * family functions keep their tables between calls and compare their inputs by identity, so a list
 * must not be changed after its first use; a new list gets new tables.
 */
import { expect, test } from 'vitest';
import type { WordOption } from '../words/wordOptions';
import { greekFamilyOf } from './greekFamily';
import { hebrewFamilyOf } from './hebrewFamily';
import { greekOrigin, hebrewOrigin } from './wordOrigin';

function word(lemma: string, num: string, count = 1): WordOption {
  const isHebrew = num.startsWith('H');
  // The Hebrew tables are keyed by `value`, so it has to be the Strong's number there; the Greek
  // ones use `lemma` and `num`.
  const value = isHebrew ? num : lemma;
  const kind = isHebrew ? 'strong' : 'lemma';
  return { kind, value, lemma, num, gloss: '', count, aliases: [], label: lemma };
}

test('an article says where a Greek word comes from', () => {
  // Null means that nothing in the article counts as an origin. "(Χρ-)" is passed over for the
  // later "(< χρίω)", and "(cf. Lat. alius" fails because a loan must open its clause. For σάκκος
  // the first clause that names a language decides, so "an Oriental word" adds no second loan.
  const cases: [article: string, text: string | null, languages: string[]][] = [
    ['βαπτίζω (‹ βάπτω), [in LXX: IV Ki 5:14;] to dip', '‹ βάπτω', []],
    ['ἀββά (Rec. ἀββᾶ), indecl. (Aram. אַבָּא), father: Mk 14:36', 'Aram. אַבָּא', ['Aramaic']],
    [
      'σάκκος, -ου, ὁ (Heb. שַׂק; an Oriental word), sackcloth',
      'Heb. שַׂק; an Oriental word',
      ['Hebrew'],
    ],
    ['καί, conj., and.\n1. (a) in general (< ἄλλος)', null, []],
    ['θεός, -οῦ, ὁ, ἡ (Ac 19:37 only; v. M, Pr., 60, 244), late voc., θεέ', null, []],
    ['χριστός (Χρ-), -ή, -όν (< χρίω), [in LXX for מָשִׁיחַ;]', '< χρίω', []],
    ['ἐν, prep, (the most freq. of all in NT), c. dat. (= Heb. בְּ, Lat. in, c. abl.).', null, []],
    ['εἰς, prep. c. acc., expressing entrance, into (Lat. in, c. acc.).', null, []],
    ['ἄλλος, -η, -ο, (cf. Lat. alius, Eng. else), other', null, []],
    ['ζωή, -ῆς, ἡ (ζάω), [in LXX chiefly for חַיִּים;] life', 'ζάω', []],
    ['ναός, -οῦ, ὁ (νεώς, II Mac 6:2, al.), a temple', null, []],
    ['*† δηνάριον, -ου, τό the Lat. denarius, a Roman coin', 'the Lat. denarius', ['Latin']],
    ['γάζα, -ης, ἡ (a Persian word), treasure', 'a Persian word', ['Persian']],
  ];
  for (const [article, text, languages] of cases) {
    const origin = greekOrigin(article);
    expect([origin.text, origin.loan.map(({ language }) => language)]).toEqual([text, languages]);
  }
});

test('an Aramaic word is no loan from Aramaic', () => {
  // The tag "(Aramaic)" is cut out before languages are looked for, so a loan has to be named in
  // the words that are left.
  expect(hebrewOrigin('(Aramaic) corresponding to 1').loan).toEqual([]);
  expect(hebrewOrigin('(Aramaic) of Persian origin').loan).toMatchObject([{ language: 'Persian' }]);
});

test('the family of a Greek word goes one step each way', () => {
  const [love, loved, dip, baptism, child] = [
    word('ἀγάπη', 'G26'),
    word('ἀγαπάω', 'G25'),
    word('βάπτω', 'G911'),
    word('βαπτίζω', 'G907'),
    word('ἀντι-λαμβάνω'.replace('-', ''), 'G482'),
  ];
  const take = word('λαμβάνω', 'G2983');
  const unloving = word('ἄστοργος', 'G794');
  const options = [love, loved, dip, baptism, child, take, unloving];
  // Keys have four digits though the options say "G907": the number is padded before the lookup.
  // ἀγάπη has no article here, so its origin is read from the Strong's entry.
  const lexicons = {
    articles: {
      G0907: { article: 'βαπτίζω (< βάπτω), to dip' },
      G0482: { article: 'ἀντι-λαμβάνω, to take instead' },
      G0794: { article: 'ἄστοργος (< στοργή, family affection, v.s. ἀγάπη), unloving' },
    },
    strongs: {
      G0026: { w: 'ἀγάπη', d: ['from ', { g: 'G25', w: 'ἀγαπάω' }, '; compare ', { g: 'G5368' }] },
    },
  };
  const familyOf = (option: WordOption) => greekFamilyOf(option, options, lexicons);
  expect(familyOf(love).from).toEqual([loved]);
  expect(familyOf(loved).children).toEqual([love]);
  // The article of ἄστοργος names ἀγάπη after "v.s.", and that part is dropped before origins are
  // collected.
  expect(familyOf(love).children).toEqual([]);
  expect(familyOf(baptism).from).toEqual([dip]);
  // The parts come from the hyphen in the article's headword, as the lemma itself has none.
  expect(familyOf(child).compound).toEqual([{ bare: 'ἀντι', prefix: true }, take]);
  expect(familyOf(take).compounds).toEqual([child]);
});

test('a compound ends in the longest word that the New Testament has, and in no name or other word of the same letters', () => {
  const options = [
    word('νόμος', 'G3551'),
    word('κληρονόμος', 'G2818'),
    word('συγκληρονόμος', 'G4789'),
    word('καρπός', 'G2590'),
    word('Κάρπος', 'G2591'),
    word('ἄκαρπος', 'G175'),
    word('χῶρος', 'G5566'),
    word('περίχωρος', 'G4066'),
  ];
  // Hyphens give the possible ends, longest first: κληρονόμος is tried before νόμος and found, so
  // νόμος gets no compound.
  const lexicons = {
    articles: {
      G4789: { article: 'συν-κληρο-νόμος, a fellow-heir' },
      G0175: { article: 'ἄ-καρπος, unfruitful' },
      G4066: { article: 'περί-χωρος, round about' },
    },
    strongs: {},
  };
  const familyOf = (lemma: string) => {
    const option = options.find((it) => it.lemma === lemma) as WordOption;
    return greekFamilyOf(option, options, lexicons);
  };
  const ends = ['συγκληρονόμος', 'ἄκαρπος', 'περίχωρος'].map((it) => familyOf(it).compound?.at(-1));
  // καρπός wins over Κάρπος because names are entered first and overwritten by a common word of
  // the same letters. χῶρος is left out of the tables by its number, so the end of περίχωρος stays
  // bare.
  expect(ends).toEqual([options[1], options[3], { bare: 'χωρος' }]);
  expect(familyOf('συγκληρονόμος').compound).toHaveLength(2);
  const bases = ['νόμος', 'κληρονόμος', 'Κάρπος', 'καρπός', 'χῶρος'];
  expect(bases.map((it) => familyOf(it).compounds.length)).toEqual([0, 1, 0, 1, 0]);
});

test('ἐξ is not the number six', () => {
  const [out, six] = [word('ἔξω', 'G1854'), word('ἕξ', 'G1803')];
  const lexicons = {
    articles: { G1854: { article: 'ἔξω, adv. (< ἐξ), outside' } },
    strongs: {},
  };
  // The lookup key keeps breathings, so the smooth ἐξ misses the rough ἕξ and comes back as a bare
  // word.
  expect(greekFamilyOf(out, [out, six], lexicons).from).toEqual([{ bare: 'ἐξ' }]);
});

test('a word that another stands between does not come from it', () => {
  const [into, within] = [word('εἰς', 'G1519'), word('ἐν', 'G1722')];
  // Parentheses are removed before the origin is sought. What remains after "of" is "rest", with
  // no linked word in it.
  const d = ['a relation of rest (intermediate between ', { g: 'G1519', w: 'εἰς' }, ')'];
  const lexicons = { articles: {}, strongs: { G1722: { w: 'ἐν', d } } };
  expect(greekFamilyOf(within, [into, within], lexicons).from).toEqual([]);
});

test.each([
  ['Μεσσίας, -ου, ὁ (Aram. מְשִׁיחָא = Heb. מָשִׁיחַ = Χριστός, q.v.), Messiah', []],
  ['κράβαττος, -ου, ὁ (a Macedonian word, = Lat. grabatus, cl. σκίμπους), a pallet', []],
  ['μάταιος, -ον (as in Att., but -αία, -αιον, I Co 15:17; < μάτην), vain', ['μάτην']],
  ['μεθύω (< μέθυ, wine, cf. μέθη), to be drunken', ['μέθυ']],
])('%s: no word that is only compared is an origin', (article, from) => {
  // The option is unrelated to the articles and alone in the list, so whatever origin is read
  // shows up as a bare word.
  const option = word('λέξις', 'G1');
  const family = greekFamilyOf(option, [option], { articles: { G0001: { article } }, strongs: {} });
  expect(family.from).toEqual(from.map((bare) => ({ bare })));
});

// The first two are refused for "probably" and "perhaps". The third is stated plainly, but σῶμα
// does not begin with the first three letters of σώζω.
test.each([
  ['μωρός', ['probably from the base of ', { g: 'G3466', w: 'μυστήριον' }]],
  ['ἁμαρτάνω', ['perhaps from Α (as a negative particle) and ', { g: 'G3313', w: 'μέρος' }]],
  ['σῶμα', ['from ', { g: 'G4982', w: 'σώζω' }]],
])('%s: what Strong’s only guesses is no origin', (lemma, d) => {
  const option = word(lemma, 'G1');
  const lexicons = { articles: {}, strongs: { G0001: { w: lemma, d } } };
  expect(greekFamilyOf(option, [option], lexicons).from).toEqual([]);
});

test('a Greek word is linked to the word that the lexicon means', () => {
  // A stated origin outranks the hyphen, so ἐπι-στολή is not split and στολή gains no compound. Of
  // two "<" in a row the first counts, which leaves out δέκομαι, and the article τὸ is skipped
  // before ἅγος.
  const articles = {
    G0001: { article: 'ἐπι-στολή, -ῆς, ἡ (< ἐπιστέλλω), a letter' },
    G0002: { article: 'δοκέω, -ῶ (< δόκος, opinion, < δέκομαι), to think' },
    G0003: { article: 'ἅγιος, -α, ον (< τὸ ἅγος, religious awe), holy' },
  };
  const options = [
    ...[word('ἐπιστολή', 'G1'), word('δοκέω', 'G2'), word('ἅγιος', 'G3')],
    ...[word('στολή', 'G4'), word('δοκός', 'G5')],
  ];
  const familyOf = (at: number) =>
    greekFamilyOf(options[at] as WordOption, options, { articles, strongs: {} });
  expect(familyOf(0)).toMatchObject({ from: [{ bare: 'ἐπιστέλλω' }], compound: null });
  expect(familyOf(1).from).toEqual([{ bare: 'δόκος' }]);
  expect(familyOf(2).from).toEqual([{ bare: 'ἅγος' }]);
});

test('the family of a Hebrew word has its names apart', () => {
  const [red, man, edom, blood] = [
    word('אדם', 'H119'),
    word('אָדָם', 'H120', 5),
    word('אֱדוֹם', 'H123'),
    word('דָּם', 'H1818'),
  ];
  const dictionary = {
    H119: { etymology: 'a primitive root; akin to 1818' },
    H120: { etymology: 'from 119 (in the sense of ruddiness) and 9' },
    H123: { etymology: 'or (fully) אֱדוֹם; from 119; red' },
  };
  const options = [red, man, edom, blood];
  const isName = (strong: string) => strong === 'H123';
  expect(hebrewFamilyOf(red, options, dictionary, isName)).toMatchObject({
    root: true,
    from: [],
    akin: [blood],
    children: [man],
    names: [edom],
  });
  expect(hebrewFamilyOf(man, options, dictionary, isName).from).toEqual([red, { bare: 'H9' }]);
});

test('a Hebrew word does not come from one that Brown–Driver–Briggs has under another root', () => {
  const [ram, god, oak, eat, covenant, spy, foot] = [
    word('אַיִל', 'H352'),
    word('אֵל', 'H410'),
    word('אֵלָה', 'H424'),
    word('בָּרָה', 'H1262'),
    word('בְּרִית', 'H1285'),
    word('רָגַל', 'H7270'),
    word('רֶגֶל', 'H7272'),
  ];
  const dictionary = {
    H7272: { etymology: 'from 7270' },
    H410: { etymology: 'shortened from 352' },
    H424: { etymology: 'feminine of 352' },
    H1285: { etymology: 'from 1262 (in the sense of cutting [like 1254])' },
  };
  // Two words that both have roots here must share one: H424 and H352 share "ram", H410 and H352
  // share none. H1285 has no entry, so "1262 (in the sense of" in its etymology rules the parent
  // out.
  const byStrong = { H352: ['ram'], H410: ['god'], H424: ['ram'], H1262: ['eat'], H7270: ['foot'] };
  // H7270 and H7272 share the root "foot", yet the link fails, since a parent listed as
  // denominative is refused before roots are compared.
  const roots = { byStrong: { ...byStrong, H7272: ['foot'] }, denominatives: ['H7270'] };
  const options = [ram, god, oak, eat, covenant, spy, foot];
  const familyOf = (option: WordOption) =>
    hebrewFamilyOf(option, options, dictionary, () => false, roots);
  // Nor from a verb that is made of it.
  expect(familyOf(foot)).toMatchObject({ from: [], etymology: '' });
  expect(familyOf(god).from).toEqual([]);
  expect(familyOf(covenant).from).toEqual([]);
  // The same test guards the way down, so H410 is missing from the children as well.
  expect(familyOf(ram).children).toEqual([oak]);
});
