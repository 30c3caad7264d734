import type { GermanWord, WordParse } from '@contract/latinAndGerman';
import { writeChapterLines } from '@core/bible/chapterLines';
import { allVerses, mapVerses, type VerseRef, verseAt } from '../formats/bible';
import { germanWords } from '../lexicons/wordLists/german';
import { Tally } from '../originals/tally';
import type { StepContext } from '../step';
import { bookFiles, readEnglish, readGreek, shareGlossed } from '../translations/chapters';
import {
  findRenderings,
  meaningInVerse,
  meaningOfVerse,
  type Rendering,
  type WordKind,
} from '../translations/glosses';
import type { PrintedWord } from '../translations/words';
import { VERB_MEANINGS } from './closedWords';
import { readForms } from './forms';
import { parseVerse } from './grammar';
import { tailsOf } from './nounForms';
import { readNouns } from './nouns';
import { PREFIXED } from './parseVerb';
import type { german as step } from './step';
import { concordanceKey, readConcordance, readLuther } from './text';
import { withoutEs } from './verse';

function findNames(verses: { words: PrintedWord[] }[], renderings: Rendering[][]): Set<string> {
  const kinds = new Tally();
  for (const [verse, { words }] of verses.entries())
    for (const [at, { t }] of words.entries()) {
      const { l = '', m = '' } = renderings[verse]?.[at]?.greek ?? {};
      if (l && /^\p{Lu}/u.test(t))
        kinds.add(t, m.startsWith('N') && l !== l.toLowerCase() ? 'name' : 'noun');
    }
  return new Set(kinds.keys().filter((word) => kinds.usual(word) === 'name'));
}

function kindOf(parse: WordParse | undefined): WordKind | undefined {
  const { pos = '' } = parse ?? {};
  // What looks like a name may be a noun that no dictionary has.
  if (pos === '' || pos === 'proper_noun') return undefined;
  if (/^(?:verb|participle)$/.test(pos)) return 'verb';
  if (/^(?:pronoun|article)$/.test(pos)) return 'pronoun';
  return /^(?:noun|adjective|numeral)$/.test(pos) ? 'nominal' : 'particle';
}

/** Their meaning does not hang on the Greek word. */
const CLOSED = /article|pronoun|conjunction|adverb|particle/;

/** A preposition may stand for no Greek word, and then has a neighbour's. */
const PREPOSITION =
  /^(?:in|into|on|upon|at|to|toward|towards|from|of|by|with|for|through|out of|before|after|about|around|over|above|under|among|between|against|behind|beside|concerning|because of|on account of|according to|until|as|near|within|without|along|throughout)$/i;

const SMALL_GREEK = /^(?:ART|CONJ|PREP|PRT|R|T)(?:-|$)/;

export function build({ sources, outputOf, output }: StepContext<typeof step>): void {
  const text = readLuther(sources.luther1912);
  const concordance = readConcordance(sources.luther1912);
  const dictionary = sources.germanEnglish ? germanWords(sources.germanEnglish) : {};
  const greek = readGreek(outputOf('originals/greek'));
  const english = readEnglish(outputOf('bibles'));

  const printed = allVerses(text).flatMap((verse) => verse.map(({ t }) => withoutEs(t)));
  const forms = readForms(
    new Set(
      printed.flatMap((word) => [
        ...[word, word.toLowerCase(), ...tailsOf(word)],
        PREFIXED.exec(word)?.[2] ?? '',
      ]),
    ),
    sources.germanEnglish ? readNouns(sources.germanEnglish.text('de-en')) : [],
  );
  const verses = allVerses(
    mapVerses(text, (words, ref) => ({ words, ref, parsed: parseVerse(words, forms) })),
  );
  const renderings = findRenderings(
    verses.map(({ words, ref, parsed }) => ({
      words: words.map(({ t }, at) => ({
        form: withoutEs(t),
        lemma: parsed[at]?.parse?.lemma ?? t,
        kind: kindOf(parsed[at]?.parse),
        isHelping: parsed[at]?.isHelping,
      })),
      greek: verseAt(greek, ref) ?? [],
    })),
  );

  const withNames = { ...forms, names: findNames(verses, renderings) };
  const inVerse = new Map(
    verses.map(({ words }, at) => {
      const rendered = renderings[at] ?? [];
      const greekWords = rendered.map(({ greek }) => greek);
      return [words, { rendered, parsed: parseVerse(words, withNames, greekWords) }];
    }),
  );
  const german = mapVerses(text, (words, ref) => {
    const { parsed = [], rendered = [] } = inVerse.get(words) ?? {};
    const kjv = verseAt(english, ref) ?? '';
    return words.map((word, at): GermanWord => {
      const form = withoutEs(word.t);
      const {
        parse,
        meanings = kindOf(parse) === 'verb' ? VERB_MEANINGS.get(form.toLowerCase()) : undefined,
        isHelping,
      } = parsed[at] ?? {};
      const lemma = parse?.lemma ?? word.t;
      // "ein" is "one" only where the Greek counts.
      const isArticle = lemma === 'ein' && rendered[at]?.greek?.l !== 'εἷς';
      const isFixed = isHelping || (meanings && CLOSED.test(parse?.pos ?? ''));
      const linked = /noun|verb|adjective|participle/.test(parse?.pos ?? 'noun')
        ? glossOfLink(ref, word.t)
        : undefined;
      const inPlace = linked ?? rendered[at]?.gloss;
      const isOther =
        (parse?.pos === 'preposition' &&
          (!rendered[at]?.greek || !PREPOSITION.test(inPlace ?? ''))) ||
        // Nor does a verb, as in "und ist nicht reich".
        (kindOf(parse) === 'verb' && SMALL_GREEK.test(rendered[at]?.greek?.m ?? ''));
      const fromGreek = isFixed || isOther ? undefined : inPlace;
      const g =
        fromGreek ??
        (meanings
          ? meaningInVerse(isArticle ? 'a' : meanings, kjv)
          : meaningOfVerse(dictionary[lemma.toLowerCase()] ?? '', kjv));
      // The lemma stands beside the grammar, once.
      const { lemma: _, ...grammar } = parse ?? { pos: '' };
      return { ...word, ...(g && { g }), l: lemma, ...(parse && { parse: grammar }) };
    });
  });

  /** The gloss of the Greek word that the concordance names for this one. */
  function glossOfLink(ref: VerseRef, form: string): string | undefined {
    const strongs = concordance.get(
      `${ref.book.id};${ref.chapter};${ref.verse} ${concordanceKey(form)}`,
    );
    const rendered = (verseAt(greek, ref) ?? []).filter(({ s }) => s === strongs);
    const [first] = rendered;
    const isUsable = first && !SMALL_GREEK.test(first.m);
    return isUsable && rendered.every(({ g }) => g === first.g) ? first.g : undefined;
  }

  for (const [name, chapters] of bookFiles(german)) {
    output.write(`/data/german/${name}.json`, writeChapterLines(chapters));
  }
  console.log(`German: ${shareGlossed(german)}`);
}
