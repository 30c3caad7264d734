import { plainLemma } from '@core/books/lexiconText';
import { addToGroup } from '@core/groupBy';
import type { LsjSourceEntry } from '../../library/lexicons/lsj';
import { stemsIn } from '../writers/meanings';
import { citesNewTestament, readSenses } from './senses';

/** A word of the New Testament, and what it means there. */
export interface MeantWord {
  lemma: string;
  /** The short gloss of a lexicon: "lastly, afterward". */
  gloss: string;
  /** All that the lexicons of the New Testament say of it. */
  senses: string;
  pos: string;
  /** Of a noun. */
  gender?: string;
  /** That it is nothing but somebody's name. */
  isPerson: boolean;
}

interface Candidate {
  article: LsjSourceEntry;
  /** How its spelling differs from the word's. */
  match: string;
  /** How well its meanings are those of the word. */
  agreement: number;
  /** That its meanings are those of other words: "magic" for the letters of Ephesus. */
  lacksSenses?: true;
}

const EXACT = 'exact';
const OTHER_ACCENTS = 'accented differently there';
/** The surest first. */
const MATCHES: [match: string, isSo: (lemma: string, article: LsjSourceEntry) => boolean][] = [
  [EXACT, (lemma, { lemmas }) => lemmas[0] === lemma],
  ['the article that treats it', (lemma, { lemmas }) => lemmas.includes(lemma)],
  ['the common noun', (lemma, { lemmas }) => lemmas[0] === lemma.toLowerCase()],
  [OTHER_ACCENTS, (lemma, { lemmas: [own = ''] }) => plainLemma(own) === plainLemma(lemma)],
];
const GENDERS: Record<string, RegExp> = {
  masculine: /, (ὁ|οἱ)(?=[ ,:;])/,
  feminine: /, (ἡ|αἱ)(?=[ ,:;])/,
  neuter: /, (τό|τά)(?=[ ,:;])/,
};
/** "fem. of προφήτης": the first meaning that follows is then a rarer one, "prophet's wife". */
const SENT_ON = /(=|\bof|\bfor) ?\p{sc=Greek}/u;

/**
 * Several words may be written alike, so grammar and meaning decide which article is on a word.
 * Where no meaning agrees, the lexicons may only put it otherwise: an article of the same spelling
 * that has no rival is still taken.
 */
export function createFindArticle(articles: LsjSourceEntry[]) {
  const byLetters = new Map<string, LsjSourceEntry[]>();
  for (const article of articles) {
    // An idiom such as "οὐχ ὅπως" does not treat its first word.
    if (/ |\u0300/.test(article.lemmas[0]?.normalize('NFD') ?? '')) continue;
    for (const letters of new Set(article.lemmas.map(plainLemma)))
      addToGroup(byLetters, letters, article);
  }
  return (word: MeantWord): Candidate | undefined => {
    const articles = byLetters.get(plainLemma(word.lemma)) ?? [];
    const found = articles.flatMap((article) => {
      const [match] = MATCHES.find(([, isSo]) => isSo(word.lemma, article)) ?? [];
      // Narcissus is no flower.
      if (!match || (word.isPerson && match !== EXACT)) return [];
      return { article, match, agreement: agreementOf(article, word) };
    });
    const spelledSo = found.filter(({ match }) => match !== OTHER_ACCENTS);
    return (
      chooseMeant(spelledSo) ??
      chooseLikely(spelledSo, word) ??
      chooseMeant(found.filter(({ agreement }) => agreement > 1)) ??
      chooseLikely(found, word) ??
      chooseOnly(found, word)
    );
  };
}

function chooseMeant(found: Candidate[]): Candidate | undefined {
  const weigh = ({ article: { texts }, match, agreement }: Candidate) =>
    agreement * 1e6 -
    MATCHES.findIndex(([name]) => name === match) * 1e5 +
    texts.filter(citesNewTestament).length * 1000 +
    texts.length;
  const meant = found.filter(({ agreement }) => agreement > 0);
  return meant.sort((a, b) => weigh(b) - weigh(a))[0];
}

function chooseLikely([only, ...rivals]: Candidate[], word: MeantWord): Candidate | undefined {
  const isLikely =
    only &&
    rivals.length === 0 &&
    !isName(word) &&
    fitsGrammar(only.article, word) &&
    !SENT_ON.test(headOf(only.article));
  return isLikely ? only : undefined;
}

/** An article on a city has no meaning of its own, nor has "Adv. of ἡδύς": each is still on its word. */
function chooseOnly([only, ...rivals]: Candidate[], word: MeantWord): Candidate | undefined {
  const isIts = only?.match === EXACT && rivals.length === 0 && !word.isPerson;
  return isIts && fitsGrammar(only.article, word) ? { ...only, lacksSenses: true } : undefined;
}

/**
 * 3 for the very gloss, and 2 for a word of it. 1 is for a word of any sense, or a passage of the New
 * Testament, and says nothing against the grammar, or of a name: "Onesimus" comes from "useful".
 */
function agreementOf(article: LsjSourceEntry, word: MeantWord): number {
  const text = article.texts.join(' ');
  const marked = [...text.matchAll(/@([^@]+)@/g)].flatMap(([, text = '']) => plainMeanings(text));
  if (plainMeanings(word.gloss).some((meaning) => marked.includes(meaning))) return 3;
  const stems = new Set(readSenses(article.texts).flatMap(({ tr }) => stemsIn(tr.join(' '))));
  const agrees = (text: string) => stemsIn(text).some((stem) => stems.has(stem));
  if (agrees(word.gloss)) return 2;
  if (isName(word) || !fitsGrammar(article, word)) return 0;
  return Number(agrees(word.senses) || citesNewTestament(text));
}

/** "I am with, a lady" gives "with" and "lady". */
function plainMeanings(text: string): string[] {
  return text
    .toLowerCase()
    .split(/[,;:]/)
    .map((meaning) => meaning.trim().replace(/^((to|i|be|am|an?|the) )+/, ''))
    .filter(Boolean);
}

const isName = ({ lemma }: MeantWord) => /^\p{Lu}/u.test(lemma);

/** A noun has its gender beside it, and an adverb none. */
function fitsGrammar(article: LsjSourceEntry, { pos, gender = '' }: MeantWord): boolean {
  const head = headOf(article);
  const genders = Object.keys(GENDERS).filter((name) => GENDERS[name]?.test(head));
  return genders.length === 0 || (pos === 'noun' ? genders.includes(gender) : pos !== 'adv');
}

/** What stands before the first meaning. */
function headOf({ texts: [first = ''] }: LsjSourceEntry): string {
  return first.replace(/@.*/s, '');
}
