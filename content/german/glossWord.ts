import type { InterlinearWord } from '@contract/interlinear';
import type { WordParse } from '@contract/latinAndGerman';
import type { VerseRef } from '../formats/bible';
import {
  meaningInVerse,
  meaningOfVerse,
  type Rendering,
  type WordKind,
} from '../translations/glosses';
import { VERB_MEANINGS } from './closedWords';
import { type Concordance, concordanceKey } from './text';
import { type ParsedWord, withoutEs } from './verse';

interface VerseTexts {
  ref: VerseRef;
  /** Without what another noun of the verse renders. */
  greek: InterlinearWord[];
  english: string;
}

/** Their meaning does not hang on the Greek word. */
const CLOSED = /article|pronoun|conjunction|adverb|particle/;

const PREPOSITION =
  /^(?:in|into|on|upon|at|to|toward|towards|from|of|by|with|for|through|out of|before|after|about|around|over|above|under|among|between|against|behind|beside|concerning|because of|on account of|according to|until|as|near|within|without|along|throughout)$/i;

const SMALL_GREEK = /^(?:ART|CONJ|PREP|PRT|R|T)(?:-|$)/;

interface WordToGloss extends ParsedWord, Rendering {
  form: string;
}

/** Tells what a word means in its verse: by the Greek that it renders, or else by the dictionary. */
export function createGlossWord(concordance: Concordance, dictionary: Record<string, string>) {
  return (word: WordToGloss, verse: VerseTexts): string | undefined => {
    const { form, parse, greek, isHelping } = word;
    const meanings = word.meanings ?? meaningsOfVerb(word);
    const isFixed = isHelping || (meanings && CLOSED.test(parse?.pos ?? ''));
    const gloss = isFixed ? undefined : (glossOfLink(word, verse) ?? word.gloss);
    if (gloss !== undefined && !isOfNeighbour(word, gloss)) return gloss;

    const lemma = parse?.lemma ?? form;
    if (!meanings) return meaningOfVerse(dictionary[lemma.toLowerCase()] ?? '', verse.english);
    // "ein" is "one" only where the Greek counts.
    const isArticle = lemma === 'ein' && greek?.l !== 'εἷς';
    return meaningInVerse(isArticle ? 'a' : meanings, verse.english);
  };

  /** The gloss of the Greek word that the concordance names for this one. */
  function glossOfLink({ form, parse }: WordToGloss, { ref, greek }: VerseTexts) {
    if (parse && !/noun|verb|adjective|participle/.test(parse.pos)) return undefined;
    const place = `${ref.book.id};${ref.chapter};${ref.verse}`;
    const strongs = concordance.get(`${place} ${concordanceKey(form)}`);
    const [first, ...others] = greek.filter(({ s }) => s === strongs);
    const isUsable = first && !SMALL_GREEK.test(first.m);
    return isUsable && others.every(({ g }) => g === first.g) ? first.g : undefined;
  }
}

function meaningsOfVerb({ form, parse }: WordToGloss): string | undefined {
  if (kindOf(parse) !== 'verb') return undefined;
  return VERB_MEANINGS.get(withoutEs(form).toLowerCase());
}

/**
 * A preposition may stand for no Greek word, and then has the gloss of a neighbour. So has a verb, such as
 * "ist" in "und ist nicht reich".
 */
function isOfNeighbour({ parse, greek }: WordToGloss, gloss: string): boolean {
  if (parse?.pos === 'preposition') return !greek || !PREPOSITION.test(gloss);
  return kindOf(parse) === 'verb' && SMALL_GREEK.test(greek?.m ?? '');
}

export function kindOf(parse: WordParse | undefined): WordKind | undefined {
  const { pos = '' } = parse ?? {};
  // What looks like a name may be a noun that no dictionary has.
  if (pos === '' || pos === 'proper_noun') return undefined;
  if (/^(?:verb|participle)$/.test(pos)) return 'verb';
  if (/^(?:pronoun|article)$/.test(pos)) return 'pronoun';
  return /^(?:noun|adjective|numeral)$/.test(pos) ? 'nominal' : 'particle';
}
