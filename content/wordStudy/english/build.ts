/*
 * Turns the King James phrases round, so that an English word leads to the Greek and Hebrew words
 * behind it. The two corpora are read first, since the phrases are numbered by them; the phrases
 * are then gathered by stem and written in files by first letter. The numbers met on the way
 * decide which words go into the separate file of names. Rows hold numbers alone, so a reader
 * needs both outputs to show a word.
 */
import type { BaseGreekEntry, HebrewMasterLexicon, LemmaRow } from '@contract/lexicons';
import type { EnglishLexFile, EnglishStemEntry, EnglishStemFile } from '@contract/wordStudy';
import { wordKey } from '@core/bible/words';
import { groupBy } from '@core/groupBy';
import { englishStem } from '@core/search/englishStem';
import { readStrongsGreek } from '../../lexicons/strongs';
import { tellingWords } from '../../originals/english/smallWords';
import type { Folder, StepContext } from '../../step';
import { readCorpus } from '../corpus';
import { type KjvPhrase, readKjvPhrases } from '../kjvPhrases';
import { findUntaggedWords } from '../untaggedWords';
import type { english } from './step';

export function build({ sources, outputOf, output }: StepContext<typeof english>): void {
  const [greekFiles, hebrewFiles] = [outputOf('originals/greek'), outputOf('originals/hebrew')];
  const greek = readCorpus(greekFiles, 'greek-nt');
  const hebrew = readCorpus(hebrewFiles, 'hebrew-ot');
  const phrases = readKjvPhrases(sources.kjv, greekFiles, { greek, hebrew });
  const untagged = findUntaggedWords(phrases, [greek, hebrew]);

  const stems = indexByStem(phrases);
  // The same rows are written under every key that their forms have, so a lookup by the plain stem
  // of either "pray" or "prayeth" finds both. No key gets two sets of rows, because each key leads
  // to one merged stem.
  const files = [...stems].flatMap(([, rows]) => keysOf(rows).map((key) => [key, rows] as const));
  const byLetter = groupBy(files, ([key]) => (/^[a-z]/.test(key) ? key.charAt(0) : '_'));
  for (const [letter, found] of byLetter) {
    const file: EnglishStemFile = { stems: Object.fromEntries(found) };
    output.json(`/data/wordstudy/english/${letter}.json`, file);
  }
  const numbers = new Set([...stems.values()].flatMap((rows) => rows.map(([number]) => number)));
  const lexicon = readNames(outputOf('lexicons/greek'), outputOf('lexicons/hebrew'));
  // Words that only the Received Text has.
  for (const { strongs, word, transliteration } of readStrongsGreek(sources.strongsGreek))
    if (!lexicon.has(strongs)) lexicon.set(strongs, { o: word, t: transliteration });
  // A number without a name stays in the stem files but is left out here, and is counted in the
  // closing message.
  const named = [...numbers].flatMap((number) => {
    const name = lexicon.get(number);
    return name
      ? [[number, untagged.has(number) ? { ...name, untagged: true } : name] as const]
      : [];
  });
  const lex: EnglishLexFile = { lex: Object.fromEntries(named) };
  output.json('/data/wordstudy/english-lex.json', lex);
  console.log(
    `By English word: ${stems.size} stems for ${numbers.size} Greek and Hebrew words, ${numbers.size - named.length} of them without a name`,
  );
}

/** "pray" has the stem "prai" and "prayeth" has "pray", but they are one word. */
function withFinalI(stem: string): string {
  // At least two characters must stand before the y: "dry" becomes "dri", but "by" stays.
  return stem.replace(/(?<=..)y$/, 'i');
}

/**
 * Must use the bare stem, without the change of the final letter, to restore the keys that were
 * merged while indexing.
 */
function keysOf(rows: EnglishStemEntry[]): string[] {
  return [...new Set(rows.flatMap(([, , , , forms]) => forms.map(englishStem)))];
}

/**
 * What is gathered for one original word under one English stem, before it is flattened into a
 * row.
 */
interface Uses {
  testaments: { NT: number; OT: number };
  verses: Set<number>;
  forms: Map<string, number>;
}

/** The words with the most uses come first, and so do the usual forms. */
function indexByStem(phrases: KjvPhrase[]): Map<string, EnglishStemEntry[]> {
  const stems = new Map<string, Map<string, Uses>>();
  for (const { at, words, english, strongs } of phrases) {
    // One number for a place: book 43, chapter 3, verse 16 gives 43003016. Places stay distinct as
    // long as chapters and verses are below 1000.
    const verse = at.book.id * 1_000_000 + at.chapter * 1_000 + at.verse;
    const keys = english.map((index) => wordKey(words[index] ?? ''));
    // A word that is repeated within a phrase counts once for that phrase.
    for (const word of new Set(tellingWords(keys))) {
      const stem = withFinalI(englishStem(word));
      const ofStem = stems.get(stem) ?? new Map<string, Uses>();
      stems.set(stem, ofStem);
      // A phrase with several numbers counts in full for each of them.
      for (const number of strongs) {
        const uses = ofStem.get(number) ?? {
          testaments: { NT: 0, OT: 0 },
          verses: new Set(),
          forms: new Map(),
        };
        ofStem.set(number, uses);
        uses.testaments[at.book.testament]++;
        // A set, so two phrases of one verse add two uses but list the verse once. The uses can
        // therefore exceed the number of verses.
        uses.verses.add(verse);
        uses.forms.set(word, (uses.forms.get(word) ?? 0) + 1);
      }
    }
  }
  return new Map(
    [...stems].map(([stem, ofStem]) => [
      stem,
      [...ofStem]
        .map(([number, { testaments, verses, forms }]): EnglishStemEntry => {
          // Forms with equal counts keep the order in which they were first met.
          const usual = [...forms].sort(([, a], [, b]) => b - a).map(([form]) => form);
          // The order of the values matters: the sort adds the second and third, and the keys are
          // made from the fifth.
          return [number, testaments.NT, testaments.OT, [...verses], usual];
        })
        .sort((a, b) => b[1] + b[2] - a[1] - a[2]),
    ]),
  );
}

/**
 * Several sources may name the same number, so the order of the steps sets which one wins. The
 * base entries go in first, the lemma rows fill gaps alone, and the Hebrew entries are set last
 * without a check.
 */
function readNames(greek: Folder, hebrew: Folder): Map<string, EnglishLexFile['lex'][string]> {
  const rows: LemmaRow[] = JSON.parse(greek.text('/data/greeklex/lemmas.json'));
  const master: HebrewMasterLexicon = JSON.parse(
    hebrew.text('/lexicon/hebrew-lexicon-master.json'),
  );
  const base: BaseGreekEntry[] = JSON.parse(greek.text('/data/greeklex/base.json'));
  const names = new Map<string, EnglishLexFile['lex'][string]>(
    base.map(({ strongs, lemma: o, translit: t, gloss: g }) => [strongs, { o, t, g }]),
  );
  for (const [o, strongs, t, , g] of rows) {
    // "G0026" becomes "G26", as a padded number would miss the name that is already there and add
    // a second one.
    const number = strongs.replace(/^G0+/, 'G');
    // The most frequent lemma of a number comes first.
    if (!names.has(number)) names.set(number, { o, t, g });
  }
  for (const { id, hebrew: o, transliteration: t, gloss: g } of Object.values(master.lexicon))
    names.set(id, { o, t, g });
  return names;
}
