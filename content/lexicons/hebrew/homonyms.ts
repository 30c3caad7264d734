import { addToGroup } from '@core/groupBy';
import type { Folder } from '../../step';

/** One of the words that Strong counts under one number, and later lexicons tell apart. */
export interface Homonym {
  /** As the index writes it, which may be another form than Strong's: פָּנֶה for פָּנִים. */
  word: string;
  /** In scholarly letters: "ʾĕlōhîm" */
  transliteration: string;
  gloss: string;
  stepGloss: string;
  /** The id of its entry in the outline of Brown–Driver–Briggs. */
  outline: string;
  /** Whether few of the number's uses are this word. */
  isRare: boolean;
}

const RARE_SHARE = 0.1;

/** Gives the words of a Strong's number ("H1254"), the most frequent one first. */
export function readHomonyms(
  lexicon: Folder,
  text: Folder | undefined,
  step: Folder | undefined,
): (strongs: string) => Homonym[] {
  const index = readIndex(lexicon.text('LexicalIndex.xml'));
  const glosses = step ? readGlosses(step) : new Map<string, string>();
  const counts = text ? countLetters(text) : new Map<string, number>();
  const words = new Map<string, { letter: string; word: Omit<Homonym, 'isRare'> }[]>();
  const listed = lexicon.text('AugIndex.xml').matchAll(/<w aug="(\d+)(\w?)">(\w+)</g);
  for (const [, number = '', letter = '', id = ''] of listed) {
    const indexed = index.get(id);
    if (!indexed) continue;
    const stepGloss = glosses.get(number + letter) ?? '';
    addToGroup(words, `H${number}`, { letter, word: { ...indexed, stepGloss } });
  }
  return (strongs) => {
    const counted = (words.get(strongs) ?? [])
      .map(({ letter, word }) => ({ word, count: counts.get(strongs + letter) ?? 0 }))
      .sort((a, b) => b.count - a.count);
    const total = counted.reduce((sum, { count }) => sum + count, 0);
    return counted.map(({ word, count }) => ({ ...word, isRare: count < RARE_SHARE * total }));
  };
}

function readIndex(xml: string): Map<string, Omit<Homonym, 'stepGloss' | 'isRare'>> {
  const entries = xml.matchAll(/<entry id="(\w+)">(.*?)<\/entry>/gs);
  return new Map(
    [...entries].map(([, id = '', entry = '']) => {
      const [, word = ''] = /<w[^>]*>([^<]*)/.exec(entry) ?? [];
      const [, transliteration = ''] = /xlit="([^"]*)"/.exec(entry) ?? [];
      const [, gloss = ''] = /<def>([^<]*)/.exec(entry) ?? [];
      const [, outline = ''] = /bdb="([^"]*)"/.exec(entry) ?? [];
      return [
        id,
        {
          word,
          transliteration,
          gloss: gloss.replace(/\.? (?:Compare|\(by correction).*$/, '').trim(),
          outline,
        },
      ];
    }),
  );
}

/** A name of God or of a star, which is the word's own meaning also where it has another. */
const TITLE = /H3068|N--T/;

/**
 * By number and letter: "1254a". Of "vanity: vain" the special meaning is left out, and so are names
 * that have the word in them, such as the Horse Gate, where the list also has the word itself.
 */
function readGlosses(step: Folder): Map<string, string> {
  const glosses = new Map<string, string>();
  const names = new Set<string>();
  const [path = ''] = step.list().filter((name) => name.endsWith('.txt'));
  for (const line of step.text(path).split('\n')) {
    const [number = '', relation = '', of = '', , , kind = '', gloss = ''] = line.split('\t');
    const [, key] = /^H0*(\d+\w?)$/.exec(number) ?? [];
    if (!key) continue;
    const isWord = /(=|Meaning of|Aramaic of)$/.test(relation) && /^[a-z]/.test(gloss);
    if (glosses.has(key) && !(names.has(key) && isWord)) continue;
    glosses.set(key, plainGloss(gloss.replace(/:.*/, '')));
    if (/^[^a-z]/.test(gloss) && !TITLE.test(of + kind)) names.add(key);
    else names.delete(key);
  }
  return glosses;
}

/** Without the marks of the list: "`tribute`", "[Ben]jaminite" and "[Obj.]". */
function plainGloss(gloss: string): string {
  return gloss
    .replaceAll('`', '')
    .replace('[Obj.]', 'object marker')
    .replace(/\[(\w+)\](?=\w)/g, '$1')
    .trim();
}

/** How often the text has each word, under keys like "H1254a". */
function countLetters(text: Folder): Map<string, number> {
  const counts = new Map<string, number>();
  for (const path of text.list().filter((name) => /wlc\/\w+\.xml$/.test(name))) {
    for (const [, number, letter] of text.text(path).matchAll(/lemma="[^"]*?(\d+) (\w)"/g)) {
      const key = `H${number}${letter}`;
      counts.set(key, (counts.get(key) ?? 0) + 1);
    }
  }
  return counts;
}
