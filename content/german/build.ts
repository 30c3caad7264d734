import type { GermanWord } from '@contract/latinAndGerman';
import { writeChapterLines } from '@core/bible/chapterLines';
import { allVerses, mapVerses, type VerseRef, verseAt } from '../formats/bible';
import { germanWords } from '../lexicons/wordLists/german';
import type { StepContext } from '../step';
import { bookFiles, readEnglish, readGreek, shareGlossed } from '../translations/chapters';
import { glossThroughGreek, meaningInVerse, meaningOfVerse } from '../translations/glosses';
import { VERB_MEANINGS } from './closedWords';
import { readForms } from './forms';
import { parseVerse, tailsOf, withoutEs } from './grammar';
import type { german as step } from './step';
import { concordanceKey, readConcordance, readLuther } from './text';

/** Their meaning does not hang on the Greek word. */
const CLOSED = /article|pronoun|conjunction|adverb|particle/;

/** A preposition may stand for no Greek word, and then has a neighbour's. */
const PREPOSITION =
  /^(?:in|into|on|upon|at|to|toward|towards|from|of|by|with|for|through|out of|before|after|about|around|over|above|under|among|between|against|behind|beside|concerning|because of|on account of|according to|until|as|near|within|without|along|throughout)$/i;

export function build({ sources, outputOf, output }: StepContext<typeof step>): void {
  const text = readLuther(sources.luther1912);
  const concordance = readConcordance(sources.luther1912);
  const dictionary = sources.germanEnglish ? germanWords(sources.germanEnglish) : {};
  const greek = readGreek(outputOf('originals/greek'));
  const english = readEnglish(outputOf('bibles'));

  const printed = allVerses(text).flatMap((verse) => verse.map(({ t }) => withoutEs(t)));
  const forms = readForms(
    new Set(printed.flatMap((word) => [word, word.toLowerCase(), ...tailsOf(word)])),
  );
  const verses = allVerses(
    mapVerses(text, (words, ref) => ({ words, ref, parsed: parseVerse(words, forms) })),
  );
  const glosses = glossThroughGreek(
    verses.map(({ words, ref, parsed }) => ({
      words: words.map(({ t }, at) => ({
        form: withoutEs(t),
        lemma: parsed[at]?.parse?.lemma ?? t,
        isHelping: parsed[at]?.isHelping,
      })),
      greek: verseAt(greek, ref) ?? [],
    })),
  );

  const inVerse = new Map(
    verses.map((verse, at) => [verse.words, { ...verse, glosses: glosses[at] ?? [] }]),
  );
  const german = mapVerses(text, (words, ref) => {
    const { parsed = [], glosses = [] } = inVerse.get(words) ?? {};
    const kjv = verseAt(english, ref) ?? '';
    return words.map((word, at): GermanWord => {
      const form = withoutEs(word.t);
      const {
        parse,
        meanings = VERB_MEANINGS.get(form.toLowerCase()),
        isHelping,
      } = parsed[at] ?? {};
      const lemma = parse?.lemma ?? word.t;
      const isFixed = isHelping || (meanings && CLOSED.test(parse?.pos ?? ''));
      const linked = /noun|verb|adjective|participle/.test(parse?.pos ?? 'noun')
        ? glossOfLink(ref, word.t)
        : undefined;
      const inPlace = linked ?? glosses[at];
      const isOther = parse?.pos === 'preposition' && !PREPOSITION.test(inPlace ?? '');
      const fromGreek = isFixed || isOther ? undefined : inPlace;
      const g =
        fromGreek ??
        (meanings
          ? meaningInVerse(meanings, kjv)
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
    return first && rendered.every(({ g }) => g === first.g) ? first.g : undefined;
  }

  for (const [name, chapters] of bookFiles(german)) {
    output.write(`/data/german/${name}.json`, writeChapterLines(chapters));
  }
  console.log(`German: ${shareGlossed(german)}`);
}
