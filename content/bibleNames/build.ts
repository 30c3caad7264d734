import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { DEBATE_CATALOG_FILE, type Debate } from '@contract/debates';
import { CATALOG_FILE, type CatalogBook } from '@contract/libraryCatalog';
import {
  BIBLE_NAMES_FILE,
  type BibleName,
  type BibleNames,
  STRONGS_WORDS_FILES,
  type StrongsWords,
} from '@contract/searchIndexes';
import type { SeptuagintFile, StrongsGreekFile } from '@contract/wordStudy';
import { books } from '@core/bible/books';
import { participantNames } from '@core/debates/catalogText';
import { transliterateGreek } from '@core/morphology/transliterateGreek';
import { transliterateHebrew } from '@core/morphology/transliterateHebrew';
import { soundOfName } from '@core/search/nearestName';
import { stemWord } from '@core/search/stemWord';
import { foldForSearch } from '@core/text/foldForSearch';
import { withFourDigits } from '@core/text/wordLanguage';
import { readCommonWords } from '../german/text';
import type { Folder, StepContext } from '../step';
import { findLatinNames } from './latinNames';
import type { bibleNames as step } from './step';

/** A rarer rendering is a word beside the name, or another name in its place. */
const LEAST_SHARE = 0.1;

/** Luke is better known than Lucius, and Haggai than Agee, however seldom they are named. */
const AS_KNOWN_AS_A_BOOK = 50;
const bookNames = new Set(books.map(({ name }) => name.toLowerCase().replace(/^\d /, '')));

/** Forms that no longer sound like the name in English, Hebrew or Greek. */
const FAR_FORMS: Record<string, string> = {
  andrew: 'Andrzej Andrej',
  elijah: 'Elie Ilias Elias',
  james: 'Jacques Jaime Diego Santiago Tiago Giacomo Jakobus',
  jesus: 'Gesu Yeshua Isa',
  john: 'Jean Giovanni Ivan Jan',
  michael: 'Michel Michele Miguel Mikhail',
  peter: 'Pierre Pietro Piotr',
  stephen: 'Etienne Stefano Istvan',
};

type Context = StepContext<typeof step>;

export function build(context: Context): void {
  const { sources, outputOf, output } = context;
  const numbers = outputOf('strongsIndexes');
  const words: StrongsWords = {
    ...JSON.parse(numbers.text(STRONGS_WORDS_FILES.greek)),
    ...JSON.parse(numbers.text(STRONGS_WORDS_FILES.hebrew)),
  };
  const formsOf = readOtherForms(context, words);
  const names = findNames(context, words).map(({ name, count, strongs }): BibleName => {
    const farForms = FAR_FORMS[name]?.split(' ') ?? [];
    const forms = [name, ...strongs.flatMap(formsOf), ...farForms];
    return [name, count, ...new Set(forms.flatMap(soundsOf))];
  });
  if (sources.vulgate) {
    const latin = findLatinNames(sources.vulgate, outputOf('bibles'), names);
    for (const name of names) {
      const sounds = (latin.get(name[0]) ?? []).flatMap(soundsOf);
      name.push(...new Set(sounds.filter((sound) => !name.includes(sound))));
    }
  }
  const modernWords = readModernWords();
  const writers = readWriters(context);
  output.json(BIBLE_NAMES_FILE, { names, modernWords, writers } satisfies BibleNames);
  console.log(`Names of the Bible: ${names.length}`);
}

/** For an English word the numbers of those that it translates, each with how often it does. */
type WordLinks = Record<string, (string | [strongs: string, count: number])[]>;

/** Each with how often the KJV has it, and with the numbers of the names that it stands for. */
function findNames({ outputOf }: Context, words: StrongsWords) {
  const links: { words: WordLinks } = JSON.parse(
    outputOf('originals/greek').text('/data/kjv-word-to-strongs.json'),
  );
  const writtenSmall = wordsWrittenSmall(outputOf('bibles'));
  const meaningOf = (strongs: string) => words[strongs]?.[1] ?? '';

  return Object.entries(links.words).flatMap(([name, translated]) => {
    const counted = translated.filter((link) => typeof link !== 'string');
    const most = Math.max(...counted.map(([, count]) => count));
    const meant = counted.filter(
      ([strongs, count]) =>
        count >= LEAST_SHARE * most && /^\p{Lu}\p{Ll}/u.test(meaningOf(strongs)),
    );
    // "Mark" is also a word, but "porch" is no name.
    const isMeaning = meant.some(([strongs]) => meaningOf(strongs).toLowerCase() === name);
    if (meant.length === 0 || (writtenSmall.has(name) && !isMeaning)) return [];
    const occurs = meant.reduce((sum, [, count]) => sum + count, 0);
    const count = bookNames.has(name) ? Math.max(occurs, AS_KNOWN_AS_A_BOOK) : occurs;
    return { name, count, strongs: meant.map(([strongs]) => strongs) };
  });
}

function wordsWrittenSmall(bibles: Folder): Set<string> {
  const paths = bibles.list().filter((path) => path.includes('data/bibles/KJV/'));
  return new Set(paths.flatMap((path) => bibles.text(path).match(/\b[a-z]+\b/g) ?? []));
}

/** Gives how a name is written in its own language, in Hebrew, in the Septuagint and in German. */
function readOtherForms({ sources, outputOf }: Context, words: StrongsWords) {
  const { heb }: SeptuagintFile = JSON.parse(
    outputOf('wordStudy/septuagint').text('/data/wordstudy/lxx-bridge.json'),
  );
  const { entries }: StrongsGreekFile = JSON.parse(
    outputOf('wordStudy/dictionaries').text('/data/wordstudy/strongs-greek.json'),
  );
  const german = sources.luther1912 && readCommonWords(sources.luther1912);

  function inSeptuagint(strongs: string): string {
    const greek = heb[strongs]?.eq[0]?.g ?? '';
    return greek.startsWith('G') ? (words[greek]?.[0] ?? '') : greek.replace(/^form:/, '');
  }

  function hebrewOrigin(strongs: string): string {
    const [derivation, origin] = entries[withFourDigits(strongs)]?.d ?? [];
    const isHebrew = `${derivation}`.startsWith('of Hebrew origin');
    return isHebrew && typeof origin === 'object' && 'h' in origin ? origin.h : '';
  }

  return (strongs: string): string[] => {
    const [lemma = ''] = words[strongs] ?? [];
    return [
      strongs.startsWith('H') ? readHebrew(lemma) : transliterateGreek(lemma),
      readHebrew(hebrewOrigin(strongs).replace(/ .*/, '')),
      // The lemma may be a genitive: Αβδιου.
      transliterateGreek(inSeptuagint(strongs)).replace(/iou$/, 'ias'),
      german?.get(strongs) ?? '',
    ];
  };
}

const readHebrew = (word: string) => transliterateHebrew(word).join('').replaceAll('ḥ', 'kh');

/** Their surnames: of "Peter Chamberlen (with Thomas Tillam)" both. */
function readWriters({ outputOf }: Context): string[] {
  const library: CatalogBook[] = JSON.parse(outputOf('library').text(CATALOG_FILE));
  const debates: Debate[] = JSON.parse(outputOf('debates/catalog').text(DEBATE_CATALOG_FILE));
  const names = [...library.map(({ author }) => author), ...debates.flatMap(participantNames)];
  const surnames = names.flatMap(
    (name) => name.match(/(?<=\p{Lu}[\p{L}.]*\s)\p{Lu}\p{L}+/gu) ?? [],
  );
  return [...new Set(surnames.map(foldForSearch))];
}

/** Spanish and English drop the Greek ending: Ioannes is Juan. */
function soundsOf(form: string): string[] {
  const sound = soundOfName(form);
  return sound ? [sound, sound.replace(/(?<=...)(?:[eou]s|(?<=a)s)$/, '')] : [];
}

/** The dictionary writes names with a capital, and after a slash which endings a word can have. */
function readModernWords(): string {
  const file = join(process.cwd(), 'node_modules/dictionary-en/index.dic');
  const words = readFileSync(file, 'utf8').match(/^[a-z]{3,}(?=\/|$)/gm) ?? [];
  return ` ${[...new Set(words.map(stemWord))].join(' ')} `;
}
