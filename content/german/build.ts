/*
 * Builds the German Bible data: the words of the Luther text with lemma, grammar and, where one is
 * found, an English gloss, written out book by book. The text is parsed twice. The first pass has
 * only the forms of the dictionaries and serves to match the German words with Greek ones; the
 * second is given those Greek words and the names found through them, which help where a form has
 * several readings. The glosses come last, because they need both the second parse and the Greek
 * match.
 */
import type { GermanWord } from '@contract/latinAndGerman';
import { writeChapterLines } from '@core/bible/chapterLines';
import { allVerses, type Bible, mapVerses, verseAt } from '../formats/bible';
import { germanWords } from '../lexicons/wordLists/german';
import { Tally } from '../originals/tally';
import type { StepContext } from '../step';
import { bookFiles, readEnglish, readGreek, shareGlossed } from '../translations/chapters';
import { exchangeWithNext } from '../translations/englishVerses';
import { findRenderings, type Rendering } from '../translations/glosses';
import type { PrintedWord } from '../translations/words';
import { type Forms, readForms } from './forms';
import { createGlossWord, kindOf } from './glossWord';
import { parseVerse } from './grammar';
import { tailsOf } from './nounForms';
import { readNouns } from './nouns';
import { PREFIXED } from './parseVerb';
import type { german as step } from './step';
import { readConcordance, readLuther } from './text';
import { type ParsedWord, withoutEs } from './verse';

export function build({ sources, outputOf, output }: StepContext<typeof step>): void {
  const text = readLuther(sources.luther1912);
  const greek = readGreek(outputOf('originals/greek'));
  // Nothing is returned, so this changes the Greek text in place and has to run before its verses
  // are looked up below.
  exchangeWithNext(greek, ['Phil', 1, 16]);
  const english = readEnglish(outputOf('bibles'));
  const forms = formsIn(text, sources.germanEnglish?.text('de-en'));

  const verses = allVerses(
    mapVerses(text, (words, ref) => ({ words, greek: verseAt(greek, ref) ?? [] })),
  );
  const dictionary = sources.germanEnglish ? germanWords(sources.germanEnglish) : {};
  const renderings = findRenderings(
    verses.map(({ words, greek }) => ({
      words: toGloss(words, parseVerse(words, forms), dictionary),
      greek,
    })),
  );
  // Now that the Greek behind each word is known, it tells the names and the cases.
  const withNames = { ...forms, names: findNames(verses, renderings) };
  // Keyed by the array of words itself, not by the reference, so both passes of mapVerses over the
  // text must hand on the same arrays.
  const renderingsOf = new Map(verses.map(({ words }, at) => [words, renderings[at] ?? []]));

  const glossWord = createGlossWord(readConcordance(sources.luther1912), dictionary);
  const german = mapVerses(text, (words, ref) => {
    const rendered = renderingsOf.get(words) ?? [];
    const parsed = parseVerse(
      words,
      withNames,
      rendered.map(({ greek }) => greek),
    );
    const verse = { ref, english: verseAt(english, ref) ?? '' };
    // Greek words already spoken for by a nominal German word that took their own gloss. The other
    // words of the verse do not get to see them, so a meaning is not used twice.
    const ofNouns = new Set(
      rendered.flatMap(({ greek, gloss }, at) =>
        greek && greek.g === gloss && kindOf(parsed[at]?.parse) === 'nominal' ? greek : [],
      ),
    );
    return words.map((word, at): GermanWord => {
      const { parse } = parsed[at] ?? {};
      // Compared by identity: where a Greek word occurs twice in the verse, only the occurrence
      // that was taken is left out.
      const left = verseAt(greek, ref)?.filter(
        (it) => !ofNouns.has(it) || it === rendered[at]?.greek,
      );
      const g = glossWord(
        { form: word.t, ...parsed[at], ...rendered[at] },
        { ...verse, greek: left ?? [] },
      );
      // The lemma stands beside the grammar, once.
      const { lemma = word.t, ...grammar } = parse ?? { pos: '' };
      return { ...word, ...(g && { g }), l: lemma, ...(parse && { parse: grammar }) };
    });
  });
  for (const [name, chapters] of bookFiles(german)) {
    output.write(`/data/german/${name}.json`, writeChapterLines(chapters));
  }
  console.log(`German: ${shareGlossed(german)}`);
}

function formsIn(text: Bible<PrintedWord[]>, nouns: string | undefined): Forms {
  const printed = allVerses(text).flatMap((verse) => verse.map(({ t }) => withoutEs(t)));
  // What is not in this set is not kept by readForms, so the lower-case form, the tails and the
  // part after a prefix have to be asked for here too.
  const wanted = printed.flatMap((word) => [
    ...[word, word.toLowerCase(), ...tailsOf(word)],
    PREFIXED.exec(word)?.[2] ?? '',
  ]);
  return readForms(new Set(wanted), nouns ? readNouns(nouns) : []);
}

const toGloss = (words: PrintedWord[], parsed: ParsedWord[], dictionary: Record<string, string>) =>
  words.map(({ t }, at) => {
    const { parse, isHelping } = parsed[at] ?? {};
    const lemma = parse?.lemma ?? t;
    const meanings = dictionary[lemma.toLowerCase()];
    return { form: withoutEs(t), lemma, kind: kindOf(parse), meanings, isHelping };
  });

/** The words that most often render a Greek name. */
function findNames(verses: { words: PrintedWord[] }[], renderings: Rendering[][]): Set<string> {
  const kinds = new Tally();
  for (const [verse, { words }] of verses.entries())
    for (const [at, { t }] of words.entries()) {
      // A capital proves little in German, where common nouns have one too, so the Greek decides:
      // a noun whose lemma has a capital votes for "name", any other Greek word for "noun".
      const { l = '', m = '' } = renderings[verse]?.[at]?.greek ?? {};
      if (l && /^\p{Lu}/u.test(t))
        kinds.add(t, m.startsWith('N') && l !== l.toLowerCase() ? 'name' : 'noun');
    }
  return new Set(kinds.keys().filter((word) => kinds.usual(word) === 'name'));
}
