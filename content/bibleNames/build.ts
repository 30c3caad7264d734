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
const bookNames = new Set(books.map(({ name }) => name.toLowerCase().replace(/^\d /, '')));

/** For an English word the numbers of those that it translates, each with how often it does. */
type WordLinks = Record<string, (string | [strongs: string, count: number])[]>;

export function build({ sources, outputOf, output }: StepContext<typeof step>): void {
  const numbers = outputOf('strongsIndexes');
  const words: StrongsWords = {
    ...JSON.parse(numbers.text(STRONGS_WORDS_FILES.greek)),
    ...JSON.parse(numbers.text(STRONGS_WORDS_FILES.hebrew)),
  };
  const links: { words: WordLinks } = JSON.parse(
    outputOf('originals/greek').text('/data/kjv-word-to-strongs.json'),
  );
  const { heb }: SeptuagintFile = JSON.parse(
    outputOf('wordStudy/septuagint').text('/data/wordstudy/lxx-bridge.json'),
  );
  const german = sources.luther1912 && readCommonWords(sources.luther1912);
  const small = wordsWrittenSmall(outputOf('bibles'));
  const { entries }: StrongsGreekFile = JSON.parse(
    outputOf('wordStudy/dictionaries').text('/data/wordstudy/strongs-greek.json'),
  );

  const isName = (strongs: string) => /^\p{Lu}\p{Ll}/u.test(words[strongs]?.[1] ?? '');

  function writtenElsewhere(strongs: string): string[] {
    const [lemma = ''] = words[strongs] ?? [];
    const { g: greek = '' } = heb[strongs]?.eq[0] ?? {};
    const septuagint = greek.startsWith('G')
      ? (words[greek]?.[0] ?? '')
      : greek.slice('form:'.length);
    const entry = entries[withFourDigits(strongs)];
    const [derivation, origin] = entry?.d ?? [];
    const isHebrew = `${derivation}`.startsWith('of Hebrew origin');
    const [ofHebrew = ''] =
      isHebrew && typeof origin === 'object' && 'h' in origin ? origin.h.split(' ') : [];
    return [
      strongs.startsWith('H') ? readHebrew(lemma) : transliterateGreek(lemma),
      readHebrew(ofHebrew),
      // The lemma may be a genitive: Αβδιου.
      transliterateGreek(septuagint).replace(/iou$/, 'ias'),
      german?.get(strongs) ?? '',
    ];
  }

  const names = Object.entries(links.words).flatMap(([name, ofWord]): BibleName[] => {
    const counted = ofWord.filter((link) => typeof link !== 'string');
    const most = Math.max(...counted.map(([, count]) => count));
    const persons = counted.filter(
      ([strongs, count]) => count >= LEAST_SHARE * most && isName(strongs),
    );
    // "Mark" is also a word, but "porch" is no name.
    const isAlsoWord = persons.some(([strongs]) => words[strongs]?.[1].toLowerCase() === name);
    if (persons.length === 0 || (small.has(name) && !isAlsoWord)) return [];
    const occurs = persons.reduce((sum, [, each]) => sum + each, 0);
    const count = bookNames.has(name) ? Math.max(occurs, AS_KNOWN_AS_A_BOOK) : occurs;
    const far = FAR_FORMS[name]?.split(' ') ?? [];
    const forms = [name, ...persons.flatMap(([strongs]) => writtenElsewhere(strongs)), ...far];
    return [[name, count, ...new Set(forms.flatMap(soundsOf))]];
  });
  if (sources.vulgate) {
    const latin = findLatinNames(sources.vulgate, outputOf('bibles'), names);
    for (const name of names) {
      const sounds = (latin.get(name[0]) ?? []).flatMap(soundsOf);
      name.push(...new Set(sounds.filter((sound) => !name.includes(sound))));
    }
  }
  const library: CatalogBook[] = JSON.parse(outputOf('library').text(CATALOG_FILE));
  const debates: Debate[] = JSON.parse(outputOf('debates/catalog').text(DEBATE_CATALOG_FILE));
  const writers = [...library.map(({ author }) => author), ...debates.flatMap(participantNames)];
  const known: BibleNames = {
    names,
    modernWords: readModernWords(),
    writers: [...new Set(writers.flatMap(surnamesIn))],
  };
  output.json(BIBLE_NAMES_FILE, known);
  console.log(`Names of the Bible: ${names.length}`);
}

const readHebrew = (word: string) => transliterateHebrew(word).join('').replaceAll('ḥ', 'kh');

/** "Peter Chamberlen (with Thomas Tillam)" */
const surnamesIn = (names: string): string[] =>
  (names.match(/(?<=\p{Lu}[\p{L}.]*\s)\p{Lu}\p{L}+/gu) ?? []).map(foldForSearch);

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

function wordsWrittenSmall(bibles: Folder): Set<string> {
  const paths = bibles.list().filter((path) => path.includes('data/bibles/KJV/'));
  return new Set(paths.flatMap((path) => bibles.text(path).match(/\b[a-z]+\b/g) ?? []));
}
