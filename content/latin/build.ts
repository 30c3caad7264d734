/*
 * Writes the Latin Bible book by book, each word with the gloss, lemma and code that can be found
 * for it. The Vulgate text sets the words and their order; tags and renderings are lists that run
 * parallel to it and are matched by position. The first tags help to pair the words with the
 * Greek, and that pairing then helps parseVerse to settle the final tags, so glossing has to come
 * before parsing. The sources latinForms and lewisShort may be absent, and the rest still runs.
 */
import type { LatinWord } from '@contract/latinAndGerman';
import { writeChapterLines } from '@core/bible/chapterLines';
import { parseLatinCode } from '@core/morphology/latinCodes';
import { pastParticiple } from '@core/morphology/verbForms';
import { capitalize } from '@core/text/capitalize';
import { allVerses, type Bible, mapVerses, verseAt } from '../formats/bible';
import type { StepContext } from '../step';
import { bookFiles, readEnglish, readGreek, shareGlossed } from '../translations/chapters';
import { exchangeWithNext } from '../translations/englishVerses';
import {
  findRenderings,
  meaningInVerse,
  meaningOfVerse,
  type Rendering,
  type WordKind,
} from '../translations/glosses';
import type { PrintedWord } from '../translations/words';
import { type Dictionary, readDictionary } from './dictionary';
import { parseVerse } from './grammar';
import { type Analysis, readInflections } from './inflections';
import { readLewisShort } from './lewisShort';
import type { latin as step } from './step';
import { type Tag, TaggedVulgate } from './tags';
import { readVulgate } from './text';

/** By the lemma or the form: their meaning does not hang on the Greek word. */
const SMALL_WORDS = new Map(
  `et and, also, even | etiam also, even, yea | atque and | ac and | autem but, and, now | enim for
  nam for | ergo therefore, then | igitur therefore, then | vero but, and | uero but, and
  quia because, that, for | quoniam because, that, for | cum2 with | cum3 when, while, as
  si if | sed but | nisi except, unless, but | ut that, to, as | non not | ne lest, not
  neque neither, nor, not | nec neither, nor, not | aut or | sicut as, like | tamen yet
  etsi though | quotidie daily | ejus his, her, its, of him | eorum their, of them
  earum their, of them | meus my, mine | tuus thy, thine, your | suus his, her, their, its, own
  nescio do not know, know not | noli do not | nolite do not | id that, it | noster our | uester your | vester your`
    .split(/[|\n]/)
    .map((entry) => entry.trim())
    .map((entry) => [entry.split(' ', 1)[0] ?? '', entry.replace(/^\S+ /, '')]),
);

/** The Clementine text with the tags of another edition, which are found word by word. */
export function build({ sources, outputOf, output }: StepContext<typeof step>): void {
  const text = readVulgate(sources.vulgate);
  const tags = findTags(text, new TaggedVulgate(sources.taggedVulgate));
  const dictionary = readDictionary(sources.collatinus);
  const greek = readGreek(outputOf('originals/greek'));
  // Changes the Greek in place, so it has to come before verses are paired by their reference
  // below.
  exchangeWithNext(greek, ['Matt', 5, 4]);
  const english = readEnglish(outputOf('bibles'));
  const forms = allVerses(text).flatMap((words) => words.map(({ t }) => t));
  const { collatinus, latinForms, lewisShort } = sources;
  // Without the tables no word has analyses, and parseVerse falls back on the tags as they were
  // found.
  const inflections = latinForms
    ? readInflections(collatinus, latinForms, new Set(forms))
    : new Map<string, Analysis[]>();

  const verses = allVerses(
    mapVerses(text, (words, ref) => ({
      words,
      tags: verseAt(tags, ref) ?? [],
      greek: verseAt(greek, ref) ?? [],
    })),
  );
  const renderings = findRenderings(
    verses.map(({ words, tags, greek }) => ({
      words: toGloss(words, tags, inflections, dictionary),
      greek,
    })),
  );
  // Keyed by the array of words itself, not by its content. This works because both calls of
  // mapVerses hand out the arrays of the same text; a copy of a verse would find nothing here.
  const parsed = new Map(
    verses.map(({ words, tags }, verse) => {
      const rendered = renderings[verse] ?? [];
      const toParse = words.map(({ t, p = '' }, at) => ({
        form: t,
        tag: tags[at],
        analyses: inflections.get(t) ?? [],
        greek: rendered[at]?.greek,
        endsClause: /[,.;:!?]/.test(p),
      }));
      return [words, { tags: parseVerse(toParse), rendered }];
    }),
  );
  const latin = mapVerses(text, (words, ref) => {
    const { tags = [], rendered = [] } = parsed.get(words) ?? {};
    const kjv = verseAt(english, ref) ?? '';
    return words.map((word, at): LatinWord => {
      const tag = tags[at];
      const g = glossOf(word.t, tag, rendered[at], dictionary, kjv);
      // An empty gloss is left out of the word, and so are lemma and code where there is no tag.
      return { ...word, ...(g && { g }), ...(tag && grammar(tag, dictionary)) };
    });
  });
  for (const [name, chapters] of bookFiles(latin)) {
    output.write(`/data/latinMerged/${name}.json`, writeChapterLines(chapters));
    // Stands in for the chapter at which the reader opens, when the book cannot be read.
    const opening = { chapter: 1, verses: chapters[0]?.verses.slice(0, 1) };
    if (name === 'john') output.json('/data/latinMerged/opening.json', { chapters: [opening] });
  }

  // Taken from the finished words, so that the lexicon is read for the lemmas that readers can
  // meet in the text. Words without a lemma add nothing.
  const lemmas = new Set(allVerses(latin).flatMap((verse) => verse.flatMap(({ l }) => l ?? [])));
  if (lewisShort)
    output.json('/data/lewis-short.json', { entries: readLewisShort(lewisShort, lemmas) });
  console.log(`Latin: ${shareGlossed(latin)}`);
}

type Tags = (Tag | undefined)[];

/** Chapter by chapter, for the other edition may divide the verses otherwise. */
function findTags(text: Bible<PrintedWord[]>, tagged: TaggedVulgate): Bible<Tags> {
  return new Map(
    [...text].map(([book, chapters]) => [
      book,
      chapters.map((verses, index) => {
        const words = verses.flat().map(({ t }) => t);
        const ofChapter = tagged.tagsOf(book, index + 1, words);
        // Takes the tags off the front of the chapter's list: verses of three and five words get
        // tags 0 to 2 and 3 to 7. This needs one entry for each word, even where no tag was found,
        // and the verses in their order.
        return verses.map((verse) => ofChapter.splice(0, verse.length));
      }),
    ]),
  );
}

/**
 * Works with the tags as first found, for the final ones do not exist yet. A word without a tag
 * takes the lemma of its first analysis, or else its own form in lower case.
 */
const toGloss = (
  words: PrintedWord[],
  tags: Tags,
  inflections: Map<string, Analysis[]>,
  dictionary: Dictionary,
) =>
  words.map(({ t }, at) => ({
    form: t,
    lemma: tags[at]?.lemma ?? inflections.get(t)?.[0]?.lemma ?? t.toLowerCase(),
    kind: kindOf(tags[at]),
    parse: tags[at]?.code,
    meanings: dictionary.meaningsOf(tags[at]?.lemma ?? ''),
    isHelping: isHelping(tags, at),
  }));

/** By the Greek that the word renders, or else by the dictionary. */
function glossOf(
  form: string,
  tag: Tag | undefined,
  { gloss, elsewhere = [] }: Rendering = {},
  dictionary: Dictionary,
  kjv: string,
): string {
  // The form goes first, then the lemma with its digit. "cum" is no key itself, so only its tag
  // can tell the preposition "cum2" from the conjunction "cum3".
  const small = SMALL_WORDS.get(form.toLowerCase()) ?? SMALL_WORDS.get(tag?.lemma ?? '');
  if (small) return meaningInVerse(small, kjv);
  // An empty gloss is an answer too, and keeps the dictionary from being asked.
  if (gloss !== undefined) return gloss;
  // A name is its own gloss.
  if (!tag || /^[A-Z]/.test(tag.lemma)) return tag?.lemma ?? '';
  const meanings = dictionary.meaningsOf(tag.lemma);
  // "To fly" is another "volo" than the one that is "to wish" in other verses, or in this one.
  const meaning =
    [...elsewhere, kjv].map((english) => meaningOfVerse(meanings, english)).find(Boolean) ?? '';
  return tag.code.includes('PERF-PASS-PTCP') ? inPast(meaning) : meaning;
}

/** The dictionary's "to seal" is "sealed" in a participle, and "to pick out" is "picked out". */
function inPast(meaning: string): string {
  // Only "to", a verb and at most one more word match: "to pick out" gives "pick" and " out". A
  // longer meaning, or one with a comma, comes back unchanged.
  const [, verb = '', rest = ''] = /^to (\w+)( \w+)?$/.exec(meaning) ?? [];
  return verb ? pastParticiple(verb) + rest : meaning;
}

function grammar(tag: Tag, dictionary: Dictionary): Omit<LatinWord, 't'> {
  const { lemma, code: m, group, superlative } = tag;
  // A tag that parseVerse took from the dictionary's forms brings its spelling along; for others
  // the dictionary is asked.
  const plain = tag.spelled ?? dictionary.spell(lemma);
  const l = /^[A-Z]/.test(lemma) ? capitalize(plain) : plain;
  // "loquor" with V-PRES-PASS-IND-3-SG is a deponent: a verb whose lemma ends in "or", in a form
  // that has a voice. A gerund without one is not marked.
  const isDeponent = m.startsWith('V-') && l.endsWith('or') && /-(?:ACT|PASS)/.test(m);
  const parse = superlative || isDeponent ? parseLatinCode(m, l) : undefined;
  // The codes know neither deponents nor the superlative.
  const own = isDeponent ? { voice: 'deponent' } : { degree: 'superlative' };
  // The irregular verbs have an empty group, which is left out. What is in own comes last, so that
  // "deponent" replaces the voice that the code gave.
  return { l, m, ...(group && { d: group }), ...(parse && { parse: { ...parse, ...own } }) };
}

/**
 * Particles must be tested before pronouns, since PREP and PART begin with a P as well.
 */
function kindOf(tag: Tag | undefined): WordKind | undefined {
  if (!tag) return undefined;
  if (tag.code.startsWith('V')) return 'verb';
  if (/^(?:ADV|CONJ|PREP|INTERJ|PART)/.test(tag.code)) return 'particle';
  if (tag.code.startsWith('P')) return 'pronoun';
  return /^[A-Z]/.test(tag.lemma) ? 'name' : 'nominal';
}

/** "est" in "factum est" and "est factus". */
function isHelping(tags: (Tag | undefined)[], at: number): boolean {
  const isParticiple = (tag: Tag | undefined) => !!tag?.code.includes('V-PERF-PASS-PTCP');
  // The participle may stand just before, just after, or two words before, as in "factum non est".
  // Places outside the verse hold no tag and do not count.
  return tags[at]?.lemma === 'sum1' && [-1, 1, -2].some((step) => isParticiple(tags[at + step]));
}
