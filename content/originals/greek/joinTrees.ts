import { groupBy } from '@core/groupBy';
import { Tally } from '../tally';
import { MISSING_FORMS, MISSING_GLOSSES } from './correctedGlosses';
import { featuresOf } from './features';
import { pairTheRest, pairWords, spellingKey } from './pairing';
import { plainCode, settleParsings } from './parsings';
import type { GreekWord } from './sblText';
import type { TreeWord } from './trees';

const ARTICLE = 'ὁ';
/** What ἐάν is behind a relative, "whoever", where the trees have "if". */
const EVER = 'ever';

/** John 7:53–8:11, which the SBL edition leaves out. */
const ADULTERESS = /^04(0753|080\d|081[01])$/;

/** Verses that the trees number otherwise: the shorter ending of Mark. */
const RENUMBERED: Record<string, string> = { '021699': '021608' };

/** What a word that has taken another one's place does not take over. */
const OF_THE_WORD = { lemma: '', strongs: '', code: '', meanings: [], domains: [] };

/** Words that begin with the same letters, so many, are of one root. */
const ROOT_LENGTH = 5;
const REVERENCE = /\b(?:He|Him|His|Himself|Me|My|Mine|You|Your|Yours)\b/g;

/**
 * Finds each word in the syntax trees, gives it the gloss that it has there, and adds the story of
 * the adulteress from their text. The trees follow another edition: a word that has another one in
 * its place there takes that one's place in the sentence, and its gloss where both have one root.
 */
export function joinTrees(sbl: GreekWord[], trees: TreeWord[]): GreekWord[] {
  const theirVerses = groupBy(trees, verseOf);
  for (const [verse, ours] of groupBy(sbl, (word) => word.verse)) {
    pairVerse(ours, theirVerses.get(verse) ?? []);
  }
  const words = [...sbl, ...adulteress(sbl, theirVerses)].sort((a, b) =>
    a.verse < b.verse ? -1 : Number(a.verse > b.verse),
  );
  settleParsings(words);
  glossWords(words);
  return words;
}

function verseOf({ id }: TreeWord): string {
  const [, book, chapter, verse] = /^n(\d\d)0(\d\d)0(\d\d)/.exec(id) ?? [];
  const digits = `${String(Number(book) - 39).padStart(2, '0')}${chapter}${verse}`;
  return RENUMBERED[digits] ?? digits;
}

function pairVerse(ours: GreekWord[], theirs: TreeWord[]): void {
  const pairs = pairWords(
    ours.map(({ t }) => spellingKey(t)),
    theirs.map(({ text }) => spellingKey(text)),
  );
  const lemmas = theirs.map(({ lemma }) => spellingKey(lemma));
  pairTheRest(
    pairs,
    theirs.length,
    (our, their) => spellingKey(ours[our]?.l ?? '') === lemmas[their],
  );
  pairTheRest(pairs, theirs.length, (our, their) => pairs[our - 1] === their - 1);
  for (const [index, word] of ours.entries()) {
    const tree = theirs[pairs[index] ?? -1];
    const isSame =
      spellingKey(tree?.text ?? '') === spellingKey(word.t) ||
      lemmas[pairs[index] ?? -1] === spellingKey(word.l);
    word.tree =
      tree && !isSame ? { ...tree, ...OF_THE_WORD, gloss: sharedGloss(word, tree) } : tree;
  }
}

/** "Baptism" is baptisma there and baptismos here. */
function sharedGloss({ l }: GreekWord, { lemma, gloss }: TreeWord): string {
  const [ours, theirs] = [l, lemma].map((word) => spellingKey(word).slice(0, ROOT_LENGTH));
  return ours === theirs && ours?.length === ROOT_LENGTH ? gloss : '';
}

/** Its words have the lemmas that the other text gives to the same words. */
function adulteress(sbl: GreekWord[], theirVerses: Map<string, TreeWord[]>): GreekWord[] {
  const lemmas = new Tally();
  const keyOf = ({ lemma, code }: TreeWord) => `${lemma} ${code[0]}`;
  for (const { l, tree } of sbl) if (tree) lemmas.add(keyOf(tree), l);
  const added = [...theirVerses].filter(([verse]) => ADULTERESS.test(verse));
  return added.flatMap(([verse, words]) =>
    words.map((tree): GreekWord => {
      // An article with the wrong breathing is a slip of the transcription.
      const t = tree.text.replace(/[()]/g, '').replace(/^Ἠ$/, 'Ἡ');
      const l = lemmas.usual(keyOf(tree)) ?? tree.lemma;
      const m = plainCode(tree.code);
      return { t, l, s: '', m, g: '', verse, feats: featuresOf(m, l), tree };
    }),
  );
}

/** A word that the trees lack, or leave without English, has the usual gloss of its form. */
function glossWords(words: GreekWord[]): void {
  const usual = new Tally();
  for (const word of words) {
    const { tree, l, m } = word;
    if (!tree?.gloss || tree.gloss === '-') continue;
    const isLest = l === 'μήποτε' && m === 'CONJ';
    word.inContext = isLest ? 'lest' : l === 'ἐάν' && m === 'PRT' ? EVER : tree.gloss;
    word.g = plainGloss(word.inContext);
    usual.add(`${l} ${m}`, word.g);
    usual.add(l, word.g);
  }
  for (const word of words) {
    if (word.g) continue;
    const { l, m } = word;
    const form = `${l} ${m}`;
    const ofForm = usual.usual(form) ?? MISSING_FORMS[form];
    const found = ofForm ?? usual.usual(l) ?? MISSING_GLOSSES[l] ?? '';
    // Whom a pronoun means is not known here, and "Him" is for God and Jesus.
    const pronoun = found.replace(REVERENCE, (capital) => capital.toLowerCase());
    word.g = l === ARTICLE ? 'the' : pronoun;
  }
}

/** "[The] book" without the word that Greek does not have. */
function plainGloss(gloss: string): string {
  const bare = gloss
    .replace(/\[[^\]]*\]/g, ' ')
    .replace(/\s+/g, ' ')
    .trim();
  return bare || gloss.replace(/[[\]]/g, '');
}
