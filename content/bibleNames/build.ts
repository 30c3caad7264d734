import {
  BIBLE_NAMES_FILE,
  type BibleName,
  STRONGS_WORDS_FILES,
  type StrongsWords,
} from '@contract/searchIndexes';
import type { SeptuagintFile } from '@contract/wordStudy';
import { transliterateGreek } from '@core/morphology/transliterateGreek';
import { transliterateHebrew } from '@core/morphology/transliterateHebrew';
import { soundOfName } from '@core/search/nearestName';
import { readCommonWords } from '../german/text';
import type { Folder, StepContext } from '../step';
import type { bibleNames as step } from './step';

/** A rarer rendering is a word beside the name, or another name in its place. */
const LEAST_SHARE = 0.1;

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

  const isName = (strongs: string) => /^\p{Lu}\p{Ll}/u.test(words[strongs]?.[1] ?? '');

  function writtenElsewhere(strongs: string): string[] {
    const [lemma = ''] = words[strongs] ?? [];
    const { g: greek = '' } = heb[strongs]?.eq[0] ?? {};
    const septuagint = greek.startsWith('G')
      ? (words[greek]?.[0] ?? '')
      : greek.slice('form:'.length);
    return [
      strongs.startsWith('H')
        ? transliterateHebrew(lemma).join('').replaceAll('ḥ', 'kh')
        : transliterateGreek(lemma),
      // The lemma may be a genitive: Αβδιου.
      transliterateGreek(septuagint).replace(/iou$/, 'ias'),
      german?.get(strongs) ?? '',
    ];
  }

  const names = Object.entries(links.words).flatMap(([name, ofWord]): BibleName[] => {
    if (small.has(name)) return [];
    const counted = ofWord.filter((link) => typeof link !== 'string');
    const most = Math.max(...counted.map(([, count]) => count));
    const persons = counted.filter(
      ([strongs, count]) => count >= LEAST_SHARE * most && isName(strongs),
    );
    if (persons.length === 0) return [];
    const count = persons.reduce((sum, [, each]) => sum + each, 0);
    const forms = [name, ...persons.flatMap(([strongs]) => writtenElsewhere(strongs))];
    return [[name, count, ...new Set(forms.flatMap(soundsOf))]];
  });
  output.json(BIBLE_NAMES_FILE, names);
  console.log(`Names of the Bible: ${names.length}`);
}

/** Spanish and English drop the Greek ending: Ioannes is Juan. */
function soundsOf(form: string): string[] {
  const sound = soundOfName(form);
  return sound ? [sound, sound.replace(/(?<=...)[eou]s$/, '')] : [];
}

function wordsWrittenSmall(bibles: Folder): Set<string> {
  const paths = bibles.list().filter((path) => path.includes('data/bibles/KJV/'));
  return new Set(paths.flatMap((path) => bibles.text(path).match(/\b[a-z]+\b/g) ?? []));
}
