import type { LatinWord } from '@contract/latinAndGerman';
import { writeChapterLines } from '@core/bible/chapterLines';
import { parseLatinCode } from '@core/morphology/latinCodes';
import { allVerses, mapVerses, verseAt } from '../formats/bible';
import type { StepContext } from '../step';
import { bookFiles, readEnglish, readGreek, shareGlossed } from '../translations/chapters';
import { glossThroughGreek, meaningInVerse } from '../translations/glosses';
import { type Dictionary, readDictionary } from './dictionary';
import { readLewisShort } from './lewisShort';
import type { latin as step } from './step';
import { type Tag, TaggedVulgate } from './tags';
import { readVulgate } from './text';

/** The Clementine text with the tags of another edition, which are found word by word. */
export function build({ sources, outputOf, output }: StepContext<typeof step>): void {
  const text = readVulgate(sources.vulgate);
  const tagged = new TaggedVulgate(sources.taggedVulgate);
  const dictionary = readDictionary(sources.collatinus);
  const greek = readGreek(outputOf('originals/greek'));
  const english = readEnglish(outputOf('bibles'));

  const tags = new Map(
    [...text].map(([book, chapters]) => [
      book,
      chapters.map((verses, index) => {
        const words = verses.flat().map(({ t }) => t);
        const ofChapter = tagged.tagsOf(book, index + 1, words);
        return verses.map((verse) => ofChapter.splice(0, verse.length));
      }),
    ]),
  );
  const verses = allVerses(
    mapVerses(text, (words, ref) => ({ words, ref, tags: verseAt(tags, ref) ?? [] })),
  );
  const glosses = glossThroughGreek(
    verses.map(({ words, ref, tags }) => ({
      words: words.map(({ t }, at) => ({
        form: t,
        lemma: tags[at]?.lemma ?? t.toLowerCase(),
        pos: tags[at]?.code.split('-')[0],
        isHelping: isHelping(tags, at),
      })),
      greek: verseAt(greek, ref) ?? [],
    })),
  );
  const glossed = new Map(verses.map(({ words }, at) => [words, glosses[at] ?? []]));

  const latin = mapVerses(text, (words, ref) =>
    words.map((word, at): LatinWord => {
      const tag = verseAt(tags, ref)?.[at];
      const inPlace = glossed.get(words)?.[at];
      const meanings = tag ? dictionary.meaningsOf(tag.lemma) : '';
      const g = inPlace ?? meaningInVerse(meanings, verseAt(english, ref) ?? '');
      return { ...word, ...(g && { g }), ...(tag && grammar(tag, dictionary)) };
    }),
  );
  for (const [name, chapters] of bookFiles(latin)) {
    output.write(`/data/latinMerged/${name}.json`, writeChapterLines(chapters));
    // Stands in for the chapter at which the reader opens, when the book cannot be read.
    const opening = { chapter: 1, verses: chapters[0]?.verses.slice(0, 1) };
    if (name === 'john') output.json('/data/latinMerged/opening.json', { chapters: [opening] });
  }

  const lemmas = new Set(allVerses(latin).flatMap((verse) => verse.flatMap(({ l }) => l ?? [])));
  const { lewisShort } = sources;
  if (lewisShort)
    output.json('/data/lewis-short.json', { entries: readLewisShort(lewisShort, lemmas) });
  console.log(`Latin: ${shareGlossed(latin)}`);
}

function grammar(tag: Tag, dictionary: Dictionary): Pick<LatinWord, 'l' | 'm' | 'parse'> {
  const { lemma, superlative } = tag;
  const plain = dictionary.spell(lemma);
  const l = /^[A-Z]/.test(lemma) ? plain.replace(/^./, (first) => first.toUpperCase()) : plain;
  const m = /^N-/.test(tag.code) ? withGender(tag.code, dictionary.genderOf(l)) : tag.code;
  const isDeponent = m.startsWith('V-') && l.endsWith('or') && /-(?:ACT|PASS)/.test(m);
  const parse = superlative || isDeponent ? parseLatinCode(m, l) : undefined;
  if (!parse) return { l, m };
  // The codes know neither deponents nor the superlative.
  const own = isDeponent ? { voice: 'deponent' } : { degree: 'superlative' };
  return { l, m, parse: { ...parse, ...own } };
}

/** "est" in "factum est" and "est factus". */
function isHelping(tags: (Tag | undefined)[], at: number): boolean {
  const isParticiple = (tag: Tag | undefined) => !!tag?.code.includes('V-PERF-PASS-PTCP');
  return tags[at]?.lemma === 'sum1' && [-1, 1, -2].some((step) => isParticiple(tags[at + step]));
}

function withGender(code: string, gender: string | undefined): string {
  return gender ? `${code.replace(/-[MFNC]$/, '')}-${gender}` : code;
}
