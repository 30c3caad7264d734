/*
 * Counts how a sample of Greek literature uses the words of the New Testament, and writes the
 * counts, citations and sample sentences. `readWorks` settles which works there are and their
 * dates, `usesIn` takes the words from the text of each, and `writeClassicalUsage` gathers them by
 * the lemma of the corpus. All works must be read before a New Testament lemma is looked up, since
 * the lookup chooses among the lemmas found. `usageOf` then sums up the uses of one word, and
 * words without a match are listed in the index.
 */
import type {
  ClassicalIndex,
  ClassicalShard,
  ClassicalUsage,
  GreekPeriod,
} from '@contract/wordStudy';
import { addToGroup, groupBy } from '@core/groupBy';
import type { Folder, Output } from '../../step';
import { createFindLemma } from '../findLemma';
import { markedText, writeShards } from './shards';

/**
 * Shared by all uses in the sentence. `forms` is still being filled when the first of them are
 * recorded, so they must keep this object and not a copy.
 */
interface Sentence {
  work: string;
  forms: string[];
  isManual: boolean;
}

interface Use {
  sentence: Sentence;
  /** In the sentence. */
  index: number;
  cite: string;
}

const MOST_PLACES = 12;
const MOST_SAMPLES = 4;
/** In words: shorter ones say little, and longer ones fill the page. */
const GOOD_SENTENCE = { least: 8, most: 30 };

const PERIODS: Record<GreekPeriod, string> = {
  classical: 'before 300 BC',
  hellenistic: '300 to 1 BC',
  roman: 'AD 1 to 200',
};

/** The corpus gives these authors two centuries; both wrote in the second of them. */
const DATES: Record<string, [first: number, last: number]> = {
  '0533': [-300, -201],
  '0653': [-300, -201],
};

const METHOD = `38 works of Greek literature, a small sample of the GLAUx corpus: Hesiod, Sophocles, Aristophanes, Xenophon, Isocrates, Plato, Aristotle and Hippocrates; Callimachus, Aratus, Archimedes, Dionysius of Halicarnassus and others; Plutarch, Josephus, Epictetus and Lucian.

The dictionary form of each word is GLAUx’s. It was found by a program, but for the sentences marked as hand-checked, so some are wrong.

A word of the New Testament is looked for in the same spelling first, then in its classical spelling, as an active or middle form, and with other accents; which of these was counted is said beside the number. Different words that are spelled alike, such as μήν for “month” and for “truly”, are counted together.

Punctuation, and words that the editors of the corpus supplied, are not counted. A work belongs to the period in which the middle of its author’s time lies.`;

/** The most exact first. */
const PLACES = [
  'div_stephanus_section',
  'div_aphorism',
  'div_section',
  'line',
  'div_chapter',
  'div_book',
];

export function writeClassicalUsage(source: Folder, lemmas: string[], output: Output): void {
  const works = readWorks(source);
  const uses = new Map<string, Use[]>();
  const periodTokens = { classical: 0, hellenistic: 0, roman: 0 };
  for (const work of Object.keys(works)) {
    for (const { lemma, ...use } of usesIn(source.text(`xml/${work}.xml`), work)) {
      // Counts all words of the corpus that pass `usesIn`, also those that the New Testament
      // lacks, so that the counts of a word can be set against the size of its period.
      periodTokens[periodOf(works[work])]++;
      addToGroup(uses, lemma, use);
    }
  }

  const findLemma = createFindLemma(uses.keys(), new Set(lemmas));
  const unmatched: string[] = [];
  const shards: [string, ClassicalUsage][] = [];
  for (const lemma of lemmas) {
    const found = findLemma(lemma);
    // Filed under the New Testament lemma, while the uses are fetched by the corpus spelling,
    // which may differ.
    if (found) shards.push([lemma, usageOf(found, uses.get(found.lemma) ?? [], works)]);
    else unmatched.push(lemma);
  }
  writeShards<ClassicalShard[string]>(output, 'usage', shards);
  const index: ClassicalIndex = {
    label: 'A small sample: 38 works',
    method: METHOD,
    works,
    periods: PERIODS,
    periodTokens,
    unmatched,
  };
  output.json('/data/wordstudy/usage/index.json', index);
  console.log(`Greek literature: ${shards.length} of ${lemmas.length} words of the New Testament`);
}

function readWorks(source: Folder): ClassicalIndex['works'] {
  // Rows of the metadata without a text here drop out, and so does a blank last line. The rest
  // keep the order of the metadata, which later decides between equally good samples.
  const built = new Set(source.list());
  const rows = source
    .text('metadata.txt')
    .split('\n')
    .map((line) => line.split('\t'));
  return Object.fromEntries(
    rows
      .filter(([, id]) => built.has(`xml/${id}.xml`))
      .map(([, id = '', first, last, author = '', title = '', genre = '']) => {
        const dates = DATES[id.slice(0, 4)] ?? [Number(first), Number(last)];
        return [id, [author, title, genre, ...dates]];
      }),
  );
}

/**
 * Years BC are negative. The years -300 to -201 have their middle at -250.5 and are Hellenistic; 1
 * to 100 gives 50.5, which is Roman. A middle of exactly -300 is already Hellenistic.
 */
function periodOf([, , , first, last]: ClassicalIndex['works'][string] = ['', '', '', 0, 0]) {
  const middle = (first + last) / 2;
  if (middle < -300) return 'classical';
  return middle < 1 ? 'hellenistic' : 'roman';
}

/** The files are no valid XML (`form="""`), but have an element on each line. */
function usesIn(xml: string, work: string): (Use & { lemma: string })[] {
  const uses: (Use & { lemma: string })[] = [];
  let sentence: Sentence = { work, forms: [], isManual: false };
  for (const line of xml.split('\n')) {
    if (line.includes('<sentence ')) {
      sentence = { work, forms: [], isManual: line.includes('analysis="manual"') };
    }
    if (!line.includes('<word ') || line.includes(' artificial="')) continue;
    // A value ends at a quote that is followed by another attribute or the end of the tag. So
    // `form="""` before ` lemma="` gives a single quote mark, where stopping at the first quote
    // would give nothing.
    const attribute = (name: string) =>
      new RegExp(` ${name}="(.*?)"(?= \\w+="|/?>)`).exec(line)?.[1] ?? '';
    // Punctuation is added to the sentence before it is skipped as a use. It thus shows in the
    // samples, and `index` and the length of the sentence count it too.
    const index = sentence.forms.push(attribute('form').normalize()) - 1;
    if (attribute('postag').startsWith('u')) continue;
    const place = PLACES.find((name) => line.includes(` ${name}="`)) ?? '';
    // Without any of the known divisions the name is empty, no attribute matches, and the citation
    // stays empty.
    const cite = attribute(place);
    uses.push({ lemma: attribute('lemma').normalize(), sentence, index, cite });
  }
  return uses;
}

function usageOf(
  { lemma, match }: { lemma: string; match: string },
  uses: Use[],
  works: ClassicalIndex['works'],
): ClassicalUsage {
  const byWork = groupBy(uses, ({ sentence }) => sentence.work);
  const periods: ClassicalUsage['periods'] = {};
  for (const use of uses) {
    const { work } = use.sentence;
    const period = periodOf(works[work]);
    periods[period] = (periods[period] ?? 0) + 1;
  }
  return {
    total: uses.length,
    works: [...byWork].map(([work, found]) => [
      work,
      found.length,
      found.slice(0, MOST_PLACES).map(({ cite }) => cite),
    ]),
    periods,
    g: lemma,
    match,
    samples: chooseSamples([...byWork.values()]).map(({ sentence, index, cite }) => ({
      w: sentence.work,
      cite,
      text: markedText(sentence.forms, index),
      manual: sentence.isManual || undefined,
    })),
  };
}

/** From different works, and of those from the ones that say most. */
function chooseSamples(byWork: Use[][]): Use[] {
  // A point for each form too few or too many, and one if not checked by hand. A checked sentence
  // of 5 forms has 3, an unchecked one of 20 has 1, and an unchecked one of 35 has 6.
  const faults = ({ sentence: { forms, isManual } }: Use) =>
    Math.max(0, GOOD_SENTENCE.least - forms.length, forms.length - GOOD_SENTENCE.most) +
    (isManual ? 0 : 1);
  // One use per work, the earliest among equals. The `reduce` has no initial value and relies on
  // groups not being empty.
  return byWork
    .map((uses) => uses.reduce((best, use) => (faults(use) < faults(best) ? use : best)))
    .sort((a, b) => faults(a) - faults(b))
    .slice(0, MOST_SAMPLES);
}
