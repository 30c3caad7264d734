import { AUXILIARIES, isContentWord } from '../english/smallWords';
import { type Affix, isPronoun, ownPronoun, prefixOf, suffixOf } from './affixes';
import type { EtcbcWord } from './etcbc';
import { COMPOUND_GLOSSES, FIXED_GLOSSES } from './fixedGlosses';
import { codeOf, codesOf, type SourceWord } from './oshbText';
import { isTelling, type Usage } from './usage';
import { toBe, verbMeaning } from './verbMeanings';

/** English words of a verse, and the morphemes of the Hebrew word that they render together. */
export interface Rendering {
  words: string[];
  morphemes: number[];
  /** The two sources of the links differ. */
  isDisputed?: boolean;
}

/** English words in their order, each run with the morpheme to which it belongs. */
export type Gloss = { text: string; morpheme: number }[];

const TO_BE = 'H1961';
const HE = 'H1931';
const STILL = 'H5750';
const FACE = 'H6440';
const UPON = 'H5921';
const YEAR = 'H8141';
const FROM = 'H4480';
const ALONE = 'H905';
/** With a prefix these are prepositions: "in the midst of them" is "among them". */
const MIDST = new Set(['H7130', 'H8432']);

/** "Sons of Israel", where the usual English is the singular. */
const PLURALS: Readonly<Record<string, string>> = {
  ...{ son: 'sons', day: 'days', man: 'men', word: 'words', father: 'fathers', city: 'cities' },
  ...{ name: 'names', stone: 'stones', king: 'kings', servant: 'servants', house: 'houses' },
};

/** "The Lord", "all", "alone": their suffix is no owner. */
const NEVER_OWNED = new Set(['H136', 'H3605', 'H905']);
/** Nor has "high" an owner, for "his height". */
const NO_NOUN = /^(another|other|others|each|every|ahead|facedown|high|wide|long|deep|thick|old)$/i;

/** These render no noun or verb: where the translation has "he" for "David", the gloss is "David". */
const BARE =
  /^(the|an?|and|but|then|now|so|of|that|this|when|if|who|by|for|to|at|as|with|in|into|on|upon|from|out|I|me|my|you|your|he|him|his|she|her|it|its|we|us|our|they|them|their)$/i;
/** What English has before a noun, and Hebrew in another word: "when David", "may the LORD". */
const NEVER_WITH_NOUN =
  /^(when|whenever|while|after|because|since|until|unless|if|thus|therefore|later|finally|nevertheless|afterward|although|let|may|can|will|would|should|do|does|did|has|have|had|cause|caused|made|visit)$/i;
const BEGINS_NOUN = /^(the|an?|those|all|each|every|my|your|his|her|its|our|their|\p{Lu}.*)$/u;
/** Of "carry it away" and "to pieces" these alone are no verb. */
const BESIDE_VERB = /^(away|out|up|down|off|back|aside|together|pieces|and)$/i;
/** "Or", for "and not". */
const NO_DENIAL = /^(and|or|but|yet)$/i;
/** What English has in place of "and". */
const JOINING = /^(nor|or|neither|but|yet)$/i;

/** The usual English of each morpheme. */
export function meanings(
  source: SourceWord,
  database: (EtcbcWord | undefined)[],
  usage: Usage,
): string[] {
  const codes = codesOf(source);
  const stem = source.prefixes.length;
  const last = source.prefixes.at(-1);
  const compound = COMPOUND_GLOSSES[`${last} ${source.word.s}`];
  return codes.map((code, index) => {
    if (compound && index === stem) return compound;
    if (compound && index === stem - 1) return '';
    if (source.word.s === FACE && index === stem && last === 'm') return 'before';
    if (isInMidst(source) && index === stem) return 'within';
    if (isInMidst(source) && index === stem - 1 && last === 'b') return '';
    // "To his loneliness" is "alone", and with "from" it is "besides".
    if (source.word.s === ALONE && last === 'l' && codes[index] !== 'C') {
      return index !== stem ? '' : source.prefixes.includes('m') ? 'besides' : 'alone';
    }
    if (/^Sp3[mf]s/.test(code) && mayMeanThing(source)) return himOrIt(code);
    // "From to above" is "from above".
    if (source.prefixes[index] === 'l' && source.prefixes[index - 1] === 'm') return '';
    if (index === stem) return stemMeaning(source, database[index], usage);
    // "the this".
    if (code === 'Td' && codeOf(source).startsWith('P')) return '';
    if (code === 'Td' && /^V.r/.test(codeOf(source)) && usage.isFinite(source.word.s)) return 'who';
    const { meaning } = affix(source, index);
    // A preposition swallows the article that follows it.
    return code === 'Rd' ? `${meaning} the` : meaning;
  });
}

const himOrIt = (code: string) => (/3m/.test(code) ? 'him, it' : 'her, it');

/** "In it" is as likely as "in him", but "to him" is nearly always said of a person. */
function mayMeanThing(source: SourceWord): boolean {
  const { word, letter, prefixes } = source;
  if (codeOf(source) === 'To') return codesOf(source)[prefixes.length - 1] !== 'R';
  return /^[bm]$/.test(letter ?? '') || word.s === UPON || word.s === FROM;
}

/** "Before them" and "among them" have a noun in Hebrew, whose suffix is no owner. */
function isPlace(source: SourceWord): boolean {
  return isInMidst(source) || (source.word.s === FACE && /[lm]/.test(source.prefixes.at(-1) ?? ''));
}

function isInMidst({ word, prefixes }: SourceWord): boolean {
  return MIDST.has(word.s) && /[bm]/.test(prefixes.at(-1) ?? '');
}

function stemMeaning(source: SourceWord, tagged: EtcbcWord | undefined, usage: Usage): string {
  const { word, letter } = source;
  if (letter) return prefixOf(letter).meaning;
  const beingOf = word.s === TO_BE ? toBe(word.m) : undefined;
  if (beingOf) return beingOf;
  // "In them": no preposition stands before "they".
  if (/R\w?\/Pp3/.test(word.m)) return word.s === HE ? himOrIt(word.m) : 'them';
  if (word.s === HE && !/Td\//.test(word.m)) return /3f/.test(word.m) ? 'she, it' : 'he, it';
  // "While he still lives", but "no one sinned again".
  if (word.s === STILL) return word.m.includes('/S') ? 'still' : 'again';
  const code = codeOf(source);
  // What is only read stands beside another word's tags.
  const lexeme = word.nk ? (usage.inStem(word.s, code.charAt(1)) ?? '') : lexemeGloss(tagged);
  // A noun that is counted under a verb: "lion" under "dig", and "teacher" under "teach".
  if (/^[NA]/.test(code) && usage.isVerb(word.s) && lexeme) return lexeme;
  const fixed = FIXED_GLOSSES[word.s];
  const usual = usage.usual.get(word.s) ?? '';
  // "Enemy" and "baker" have the form of a verb, and never are one.
  if (code.startsWith('V') && usage.isFinite(word.s)) {
    return verbMeaning(fixed ?? (lexeme || usual), source, usage);
  }
  // With a suffix the object marker is just the pronoun.
  if (fixed) return /To\/Sp/.test(word.m) ? '' : fixed;
  const meaning = usual || lexeme;
  // "His year", where the usual English is "years".
  if (/^Nc.s/.test(code) && meaning === `${lexeme}s` && !isCounted(word)) return lexeme;
  return /^Nc.p/.test(code) ? (PLURALS[meaning] ?? meaning) : meaning;
}

/** "Nine hundred years" has the singular in Hebrew. */
function isCounted({ s, m }: SourceWord['word']): boolean {
  return s === YEAR && m.endsWith('a');
}

/** In angle brackets the database describes what it does not translate. */
export function lexemeGloss(tagged: EtcbcWord | undefined): string {
  return !tagged || tagged.gloss.includes('<') ? '' : tagged.gloss.replaceAll(', to ', ', ');
}

function affix(source: SourceWord, index: number): Affix {
  const letter = source.prefixes[index];
  return letter ? prefixOf(letter) : suffixOf(codesOf(source)[index] ?? '', isOwned(source));
}

function isOwned(source: SourceWord): boolean {
  return !isPlace(source) && /^(N|A|V[^hp]c|V.[rs])/.test(codeOf(source));
}

/**
 * What the translation has for a word. The "and" that it often leaves out is added, and the meaning
 * of a stem for which it has nothing.
 */
export function glossOf(
  source: SourceWord,
  usual: string[],
  renderings: Rendering[],
  usage: Usage,
): Gloss {
  const code = codeOf(source);
  const stem = source.prefixes.length;
  const isKnown = (word: string) => usage.isKnown(source.word.s, word);
  const shared = renderings.flatMap(({ words, morphemes }) => {
    const parts = withoutOtherWords(shareOut(source, words, morphemes), source);
    if (/^V.[pwiqj]/.test(code) && usual[stem]) return withoutSubject(parts, source, isKnown);
    return /^H(C\/)?(Td\/)?Nc\w+$/.test(source.word.m) ? withoutVerb(parts, stem, isKnown) : parts;
  });
  const ofStem = shared.filter(({ morpheme }) => morpheme === stem);
  const isBare =
    ofStem.every(({ text }) => rendersOther(text, source) || isHelper(text, source, usage)) ||
    hasOtherSubject(ofStem, code);
  const found = isBare ? shared.filter((part) => !ofStem.includes(part)) : shared;
  // "As his wife" leaves "as his" to a preposition that says "to him".
  const isLoose = code.startsWith('R') && OWNER.test(found.at(-1)?.text ?? '');
  // "To dwell", not "for dwell".
  const isInfinitive = isBare && /^V.c/.test(code) && source.prefixes.at(-1) === 'l';
  if (found.length === 0 || isLoose || isInfinitive)
    return withoutDoubles(inEnglishOrder(source, usual));

  const has = (index: number) => found.some(({ morpheme }) => morpheme === index);
  const isFunctionWord = /^(R|To)/.test(code) && has(stem + 1);
  const isJoined = has(0) || JOINING.test(ofStem[0]?.text ?? '');
  const place = ({ morpheme }: Gloss[number]) => Math.min(morpheme, stem);
  const added = inEnglishOrder(source, usual).filter((part) =>
    part.morpheme === 0 && source.prefixes[0] === 'c'
      ? !isJoined
      : place(part) === stem && !has(stem) && !isFunctionWord,
  );
  const kept = has(stem) || isFunctionWord ? found : found.filter((part) => place(part) < stem);
  const own = inOwnPerson(withoutNamedOwner(kept, source), source);
  const owned = withObject(withOwner(own, source, usual, isKnown), source);
  const whole = [...withVerbsObject(owned, source, isKnown), ...added].sort(
    (a, b) => place(a) - place(b),
  );
  return withOwnArticle(withoutDoubles(withoutLooseOwner(whole)));
}

const OWNER = /^(my|your|his|its|our|their)$/i;

/** "The day of his birth" leaves "the day of his" to the day. */
function withoutLooseOwner(gloss: Gloss): Gloss {
  const owner = gloss.at(-1);
  const article = gloss.findLastIndex(({ text }) => /^the$/i.test(text));
  if (!owner || !OWNER.test(owner.text) || gloss.at(-2)?.text !== 'of' || article < 0) return gloss;
  return gloss.slice(0, -2).with(article, owner);
}

/** Whether the English word belongs to another word than this one: "it", for the "to" of "if it pleases". */
function rendersOther(text: string, source: SourceWord): boolean {
  const code = codeOf(source);
  if (code === 'R' && codesOf(source).at(-1) === code) return isPronoun(text);
  if (code === 'R' && /^along$/i.test(text)) return true;
  if (/^Pp[12]/.test(code)) return !isPronoun(text);
  if (code.startsWith('Pp')) return BARE.test(text) && !isPronoun(text);
  if (code === 'Tn') return NO_DENIAL.test(text);
  if (code.startsWith('V') && BESIDE_VERB.test(text)) return true;
  return /^[NVA]/.test(code) && BARE.test(text);
}

/** "Does" and "like" are no "anger" and no "bird", though "do" may be "make". */
function isHelper(text: string, source: SourceWord, usage: Usage): boolean {
  const code = codeOf(source);
  if (code.startsWith('Pd')) {
    return prefixOf('b').renderings.test(text) || AUXILIARIES.has(text.toLowerCase());
  }
  if (!/^(Nc|A|V)/.test(code) || source.word.s === TO_BE || isPlace(source)) return false;
  // "Might" is "strength", "being" is "soul", and "does" are deer.
  const isOwn = /^(might|will|being|any|some|no|what)$/i.test(text);
  if (!code.startsWith('V') && (isOwn || (text === 'does' && /^Nc.p/.test(code)))) return false;
  return !isTelling(text) && !usage.isHelped(source.word.s, text);
}

const PERSONS: Readonly<Record<string, string>> = {
  ...{ i: '1', we: '1', you: '2', he: '3', she: '3', it: '3', they: '3' },
};

/**
 * "As I will do to him", where the Hebrew verb is "he has done", or "by those who curse", where it is
 * "may they curse": English has the two verbs in another order.
 */
function hasOtherSubject(gloss: Gloss, code: string): boolean {
  const words = gloss.map(({ text }) => text.toLowerCase());
  const [, person] = /^V.[a-z]([123])/.exec(code) ?? [];
  if (person && /^(by|of|to) those who\b/.test(words.join(' '))) return true;
  if (/^V.[rs]/.test(code) && /^(may|let) (it|him|her|them|he|she|they) /.test(words.join(' ')))
    return true;
  const [at] = words.flatMap((word, index) => (PERSONS[word] ? index : []));
  if (!person || at === undefined || words.slice(0, at).some(isContentWord)) return false;
  return PERSONS[words[at] ?? ''] !== person && !/^(let|made|make|may)$/.test(words[at - 1] ?? '');
}

/** "That the LORD" and "Ahaz also" are more than their names. */
const BESIDE_NAME = /^(that|also)$/i;

/** "When David" is "David", but "will be a sign" stays. */
function withoutOtherWords(words: Gloss, source: SourceWord): Gloss {
  const code = codeOf(source);
  const stem = source.prefixes.length;
  const isName = code === 'Np' && words.some(({ text }) => /^\p{Lu}/u.test(text));
  const isBeside = ({ text, morpheme }: Gloss[number]) =>
    morpheme === stem && BESIDE_NAME.test(text);
  const from = words.findIndex(({ morpheme }) => morpheme === stem);
  const bare = words.findIndex((word, at) => at >= from && !isBeside(word));
  const to = words.findLastIndex((word) => !isBeside(word));
  const gloss = isName ? words.slice(0, to + 1).toSpliced(from, bare - from) : words;
  const hasPreposition = codesOf(source)
    .slice(0, stem)
    .some((it) => it.startsWith('R'));
  const isNoun = /^(N|V.[rs])/.test(code) && !hasPreposition;
  const start = gloss.findIndex(({ morpheme }) => morpheme >= stem);
  const own = gloss.findIndex(({ text }, at) => at >= start && !NEVER_WITH_NOUN.test(text));
  const first = gloss[own]?.text ?? '';
  // "May darkness"
  const isWish = /^(may|let)$/i.test(gloss[own - 1]?.text ?? '') && isContentWord(first);
  const isWhole = BEGINS_NOUN.test(first) || isWish;
  if (!isNoun || gloss[start]?.morpheme !== stem || !isWhole) return gloss;
  return gloss.toSpliced(start, own - start);
}

/**
 * "Then Boaz said" and "the men searched" are "then said" and "searched": Hebrew has no noun there. Nor
 * has "it" a place before a plural, or "they" before a singular.
 */
function withoutSubject(
  words: Gloss,
  source: SourceWord,
  isKnown: (word: string) => boolean,
): Gloss {
  const start = words.findIndex(({ morpheme }) => morpheme === source.prefixes.length);
  const first = words[start]?.text ?? '';
  const isMany = /^V...?.p/.test(codeOf(source));
  if (isMany ? /^(he|she|it)$/i.test(first) : /^they$/i.test(first))
    return words.toSpliced(start, 1);
  const hasArticle = /^(the|an?|of|my|your|his|her|its|our|their)$/i.test(first);
  const isName = isContentWord(first) && /^\p{Lu}.*(?<!ing)$/u.test(first);
  const verb = words.findIndex(({ text }, at) => at > start && isKnown(text));
  if (hasArticle || isName) {
    if (verb > 0) return words.toSpliced(start, verb - start);
    if (hasArticle || /[’']s?$/.test(first)) return words.slice(0, start);
    return words.length > start + 1 ? words.toSpliced(start, 1) : words;
  }
  return words;
}

/** "He leads priests" is "priests". */
function withoutVerb(words: Gloss, stem: number, isKnown: (word: string) => boolean): Gloss {
  const start = words.findIndex(({ morpheme }) => morpheme === stem);
  const noun = words.findIndex(({ text }, at) => at > start && isTelling(text) && isKnown(text));
  const isClause = /^(I|you|he|she|we|they)$/i.test(words[start]?.text ?? '');
  if (!isClause || noun < 0) return words;
  const article = words.findLastIndex(
    ({ text }, at) => at > start && at < noun && BEGINS_NOUN.test(text),
  );
  return words.toSpliced(start, (article < 0 ? noun : article) - start);
}

/** "An object of scorn" without the object is "a scorn". */
function withOwnArticle(gloss: Gloss): Gloss {
  return gloss.map((part, at) => {
    const next = gloss[at + 1]?.text ?? '';
    if (/^an$/i.test(part.text) && /^[^aeiouh]/i.test(next)) return { ...part, text: 'a' };
    return /^a$/i.test(part.text) && /^[aeio]/i.test(next) ? { ...part, text: 'an' } : part;
  });
}

/** "Around" may render both parts of מִסָּבִיב. */
function withoutDoubles(gloss: Gloss): Gloss {
  const isSame = (a: string, b = '') => a.toLowerCase() === b.toLowerCase();
  return gloss.filter(({ text }, at) => !isSame(text, gloss[at - 1]?.text));
}

/** The last morpheme, which may be a suffix. */
function suffixIn(source: SourceWord) {
  const codes = codesOf(source);
  return { code: codes.at(-1) ?? '', suffix: codes.length - 1 };
}

/** "The LORD is with" lacks the "you" of its word. */
function withObject(gloss: Gloss, source: SourceWord): Gloss {
  const { code, suffix } = suffixIn(source);
  const hasNoun =
    codeOf(source).startsWith('N') &&
    gloss.some(({ morpheme }) => morpheme === source.prefixes.length);
  const isOpen =
    (codeOf(source).startsWith('R') || isPlace(source) || hasNoun) &&
    code.startsWith('Sp') &&
    gloss.length > 0 &&
    gloss.every(({ text }) => /^and$/i.test(text) || prefixOf('b').renderings.test(text));
  const isThing = /^Sp3[mf]s/.test(code) && mayMeanThing(source);
  const text = isThing ? himOrIt(code) : suffixOf(code, false).meaning;
  return isOpen ? [...gloss, { text, morpheme: suffix }] : gloss;
}

/** "And struck down" is "and struck them down", but "was buried" and "make restitution" stay. */
function withVerbsObject(
  gloss: Gloss,
  source: SourceWord,
  isKnown: (word: string) => boolean,
): Gloss {
  const { code, suffix } = suffixIn(source);
  const isVerb = /^V.[pqiwjv]/.test(codeOf(source));
  if (!isVerb || !code.startsWith('Sp')) return gloss;
  const words = gloss.map(({ text }) => text);
  const verb = words.findIndex((word) => isContentWord(word) && isKnown(word));
  const { meaning, renderings } = suffixOf(code, false);
  // "Let me hear" has its "me", but "he" of "he heard" is no "him".
  const isOwn = (word: string, at: number) =>
    renderings.test(word) &&
    (!/^Sp3/.test(code) || /^(let|had|made|make)$/i.test(words[at - 1] ?? ''));
  const isOpen =
    verb >= 0 &&
    words.slice(0, verb).every((word) => !isContentWord(word)) &&
    !words.some((word) => NO_OBJECT.test(word)) &&
    words.slice(verb + 1).every((word) => BESIDE_VERB.test(word)) &&
    !words.some(isOwn);
  const text = /^Sp3[mf]s/.test(code) ? himOrIt(code) : meaning;
  // "Let him go".
  const at = /^let$/i.test(words[verb - 1] ?? '') ? verb : verb + 1;
  return isOpen ? gloss.toSpliced(at, 0, { text, morpheme: suffix }) : gloss;
}

/** "Was buried", "into exile", "have mercy", "which he lifted" have no place for an object. */
const NO_OBJECT = /^(mercy|which|whom|be|been|being|is|are|am|was|were|in|into|on|by|of)$/i;

/** "Saul's head", where Hebrew has "his head". */
function withoutNamedOwner(gloss: Gloss, source: SourceWord): Gloss {
  const { code, suffix } = suffixIn(source);
  const isOwnedNoun = codeOf(source).startsWith('N') && code.startsWith('Sp');
  const owner = gloss.findIndex(({ text }) => /[’']s?$/.test(text));
  const hasNoun = gloss.slice(owner + 1).some(({ text }) => isContentWord(text));
  if (!isOwnedNoun || owner < 0 || !hasNoun || gloss.some(({ text }) => isPronoun(text))) {
    return gloss;
  }
  const start = /^(the|an?)$/i.test(gloss[owner - 1]?.text ?? '') ? owner - 1 : owner;
  const text = suffixOf(code, true).meaning;
  return gloss.toSpliced(start, owner + 1 - start, { text, morpheme: suffix });
}

/** "His eyes", where English has "their eyes" of a people. */
function inOwnPerson(gloss: Gloss, source: SourceWord): Gloss {
  const { code, suffix } = suffixIn(source);
  const isOwner = isOwned(source);
  const isNoun = codeOf(source).startsWith('N') && !isPlace(source);
  const { meaning } = suffixOf(code, isOwner);
  if (gloss.some(({ text }) => text.toLowerCase() === meaning)) return gloss;
  return gloss.map((part) =>
    part.morpheme === suffix || isNoun
      ? { ...part, text: ownPronoun(part.text, code, isOwner) }
      : part,
  );
}

/** "Your father and mother" has one "your" where Hebrew has two: "your father", "your mother". */
function withOwner(
  gloss: Gloss,
  source: SourceWord,
  usual: string[],
  isKnown: (word: string) => boolean,
): Gloss {
  const isNoun = (word: string) =>
    isContentWord(word) &&
    isKnown(word) &&
    !NO_NOUN.test(word) &&
    !prefixOf('b').renderings.test(word);
  const { code, suffix } = suffixIn(source);
  const isOwnedNoun = codeOf(source).startsWith('N') && code.startsWith('Sp');
  const hasOwner = gloss.some(
    ({ text }) => isPronoun(text) || /^(whose|thereof)$|[’']s?$/i.test(text),
  );
  const noun = gloss.findIndex(
    ({ text, morpheme }) => morpheme === source.prefixes.length && isNoun(text),
  );
  if (!isOwnedNoun || isPlace(source) || hasOwner || noun < 0 || NEVER_OWNED.has(source.word.s))
    return gloss;
  const article = gloss.findIndex(({ text }, at) => at < noun && /^(the|an?)$/i.test(text));
  const owner = { text: usual[suffix] ?? '', morpheme: suffix };
  return gloss.toSpliced(article < 0 ? noun : article, article < 0 ? 0 : 1, owner);
}

/** "and", "in", "his", "name". */
function inEnglishOrder(source: SourceWord, usual: string[]): Gloss {
  const stem = source.prefixes.length;
  const parts = usual.map((text, morpheme) => ({ text, morpheme }));
  const isBefore = (part: Gloss[number]) =>
    part.morpheme > stem && (isOwned(source) || codesOf(source)[part.morpheme] === 'Td');
  const after = parts.slice(stem);
  return [
    ...parts.slice(0, stem),
    ...after.filter(isBefore),
    ...aroundObject(after.filter((part) => !isBefore(part))),
  ].filter(({ text }) => text !== '');
}

const TWO_WORDS = /^(make|made|making|let|letting|\w+(?= (?:up|down|out|away|off|back)$)) (\w+)$/;

/** "Raise him up", and not "raise up him". */
function aroundObject([stem, ...suffixes]: Gloss): Gloss {
  if (!stem) return [];
  const [, verb, rest] = TWO_WORDS.exec(stem.text) ?? [];
  return verb && rest
    ? [{ ...stem, text: verb }, ...suffixes, { ...stem, text: rest }]
    : [stem, ...suffixes];
}

/** Gives each English word to one of the morphemes: "and | to | your | people". */
function shareOut(source: SourceWord, words: string[], morphemes: number[]): Gloss {
  const codes = codesOf(source);
  const stem = source.prefixes.length;
  const main = morphemes.includes(stem) ? stem : (morphemes.at(-1) ?? stem);
  const owners = words.map(() => main);
  let next = 0;
  for (const index of morphemes.filter((index) => index < main)) {
    const { renderings } = affix(source, index);
    const isPreposition = /^R/.test(codes[index] ?? '');
    // "When he had finished" has no "and", but the "in" of "in his finishing".
    const isNext = !isPreposition && /^R/.test(codes[index + 1] ?? '') && codes[stem] !== 'Ti';
    // "out of", "according to".
    for (let taken = 0; taken < (isPreposition ? 3 : 1); taken++) {
      const word = words[next] ?? '';
      if (!renderings.test(word) || (isNext && /^(when|while|as|after|with|for)$/i.test(word)))
        break;
      owners[next++] = index;
    }
  }
  for (const index of morphemes.filter((index) => index > main)) {
    const { renderings } = affix(source, index);
    const suits = (word: string, at: number) => owners[at] === main && renderings.test(word);
    // A participle's suffix may come first, as a noun's does: "my shepherd".
    const isVerb = !isOwned(source) && /^V.[^r]/.test(codes[stem] ?? '');
    const at = isVerb ? words.findLastIndex(suits) : words.findIndex(suits);
    // The first word of a verb's rendering is its subject: "he saw".
    if (at > (isVerb ? next : -1)) owners[at] = index;
  }
  // "before" renders a preposition and its noun together.
  const hasSuffix = morphemes.some((index) => index > main);
  if (!owners.includes(main) && !(hasSuffix && /^(R|To)/.test(codes[main] ?? ''))) {
    const donors = /^[CDRT]/.test(codes[main] ?? '') ? /^[RTC]/ : /^[RT]/;
    const prefix = morphemes.findLast(
      (index) => index < main && donors.test(codes[index] ?? '') && owners.includes(index),
    );
    for (const [at, owner] of owners.entries())
      if (owner === prefix && !/^and$/i.test(words[at] ?? '')) owners[at] = main;
  }
  return words.map((text, at) => ({ text, morpheme: owners[at] ?? main }));
}
