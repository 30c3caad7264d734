/*
 * Makes two compact tables of the Hebrew words, in which a row holds indexes into lists of
 * distinct values instead of the values themselves. The word table takes two passes: the first
 * tallies lexemes and glosses by Strong's number, and the second writes the rows with the usual
 * lexeme of each number. The forms table keeps the order of the words, so an index means the same
 * word in both.
 */
import type { HebrewRow, MorphFeats, MorphFormsTable, MorphWordTable } from '@contract/morphology';
import { bookCode } from '@core/bible/books';
import { readHebrewFeatures } from '@core/morphology/hebrewCodes';
import { pointedHebrew } from '@core/text/pointedHebrew';
import { isHidden } from '../bsb/originals';
import { Indexer } from '../indexer';
import { Tally } from '../tally';
import { verseTable } from '../verseTable';
import { FIXED_GLOSSES } from './fixedGlosses';
import { lexemeGloss } from './meanings';
import type { HebrewWord } from './words';

export function wordTable(words: HebrewWord[]): MorphWordTable {
  const [lemmas, strongs] = [new Indexer<string>(), new Indexer<string>()];
  const feats = new Indexer<MorphFeats>();
  const { books, verses } = verseTable(words.map(({ at }) => at));
  const [lexemes, glosses] = [new Tally(), new Tally()];
  for (const { word, morphemes, stem } of words) {
    const { tagged, meaning = '' } = morphemes[stem] ?? {};
    if (tagged) lexemes.add(word.s, tagged.lexeme.normalize());
    // A fixed gloss goes before that of the lexeme, and the meaning in the verse comes last.
    const gloss = FIXED_GLOSSES[word.s] ?? (lexemeGloss(tagged) || meaning);
    if (gloss) glosses.add(word.s, gloss);
  }
  const usualLexemes = new Map(lexemes.keys().map((number) => [number, lexemes.usual(number)]));

  const codes = new Map<string, number[]>();
  // Codes repeat often, so each is parsed once and its feature indexes are kept.
  const featuresOf = (code: string) => {
    const known = codes.get(code) ?? readHebrewFeatures(code).map((one) => feats.indexOf(one));
    codes.set(code, known);
    return known;
  };

  const rows = words.map(({ word, morphemes, stem }): HebrewRow => {
    // One number may have several lexemes, as a verb and its participle.
    const own = morphemes[stem]?.tagged?.lexeme.normalize() ?? '';
    // Words without a number have no lexeme in common, so they keep their own.
    return [
      lemmas.indexOf((word.s && usualLexemes.get(word.s)) || own),
      strongs.indexOf(word.s),
      featuresOf(word.m),
    ];
  });
  return {
    corpus: 'hebrew-ot',
    text: 'WLC',
    books: books.map((book) => ({ name: book.name, code: bookCode(book) })),
    words: rows,
    lemmas: lemmas.values,
    strongs: strongs.values,
    glosses: strongs.values.map((number) => (number && glosses.usual(number)) || ''),
    feats: feats.values,
    verses,
    ketiv: words.flatMap(({ word }, index) => (isHidden(word) ? index : [])),
  };
}

export function formsTable(words: HebrewWord[]): MorphFormsTable {
  const forms = new Indexer<string>();
  return { w: words.map(({ word }) => forms.indexOf(pointedHebrew(word.t))), forms: forms.values };
}
