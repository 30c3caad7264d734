/*
 * Compares the editions and the transcribed manuscripts verse by verse and writes their readings,
 * one file for each book of the Received Text, and then a table of the witnesses. The Received
 * Text leads: its verses are the ones gone through, and `atVerse` fetches what the other texts
 * have at the same place. Spelling and glosses are prepared once from the Greek text and the
 * Received Text, while the list of glosses begins anew with each book.
 */
import { ABSENT_VERSE, type ManuscriptReading, type VerseReadings } from '@contract/editions';
import type { InterlinearWord } from '@contract/interlinear';
import { readBuiltEdition, readGreekText } from '../editions/greekText';
import { readTranscription } from '../editions/transcription';
import {
  allVerses,
  type Bible,
  byNumber,
  mapVerses,
  type VerseRef,
  verseAt,
} from '../formats/bible';
import { inEnglishVerses, readSblText } from '../originals/greek/sblText';
import { Indexer } from '../originals/indexer';
import type { Folder, StepContext } from '../step';
import { createFindGloss } from './glosses';
import { compareWitnesses } from './readings';
import { createSpelling } from './spelling';
import type { manuscripts as step } from './step';
import { witnessTable } from './witnesses';

export function build({ sources, outputOf, output }: StepContext<typeof step>): void {
  const greek = readGreekText(outputOf('originals/greek'));
  const received = readBuiltEdition(outputOf('editions'), 'KJTR');
  const sbl = inEnglishVerses(readSblText(sources.sblgnt));
  // Changes `sbl` in place, so it must come before the comparison, which goes by verse numbers.
  swapPhilippians(sbl);
  const editions = new Map<string, Bible<InterlinearWord[]>>([
    // The chapters of the Greek reader also have verses that this edition leaves out.
    ['SBL', sbl],
    ...(['WH', 'SR', 'RP', 'ST'] as const).map(
      (id) => [id, readBuiltEdition(outputOf('editions'), id)] as const,
    ),
    ['KJTR', received],
  ]);
  const manuscripts = readManuscripts(sources.transcriptions);
  const spelling = createSpelling([greek, received].flatMap((text) => allVerses(text).flat()));
  const findGloss = createFindGloss([greek, received]);

  let count = 0;
  for (const [book, chapters] of received) {
    const glosses = new Indexer<string>();
    const readings = mapVerses(new Map([[book, chapters]]), (_, ref): VerseReadings => {
      // An edition that lacks the verse still takes part, with no words; a manuscript that lacks
      // it is left out.
      const found = compareWitnesses(
        atVerse(editions, ref, (words) => (words ?? []).map(({ t }) => t)),
        atVerse(manuscripts, ref, (verse) => verse),
        spelling,
      );
      count += found.readings.length;
      const glossOf = findGloss(ref);
      const r = found.readings.map(({ text: t, witnesses: w }): ManuscriptReading => {
        if (t === ABSENT_VERSE) return { t, w };
        const wordGlosses = t.split(' ').map(glossOf);
        // Each word has its number in the `_g` of the same file, or -1 without a gloss, so `g`
        // stays as long as the words of `t`.
        return { t, w, g: wordGlosses.map((gloss) => (gloss ? glosses.indexOf(gloss) : -1)) };
      });
      return found.fragments.length > 0 ? { r, f: found.fragments } : { r };
    });
    const byChapter = byNumber((readings.get(book) ?? []).map(byNumber));
    output.json(`/data/manuscripts/${book.id}.json`, { ...byChapter, _g: glosses.values });
  }
  const books = new Map([...manuscripts].map(([id, text]) => [id, text.keys()]));
  output.json('/data/manuscripts/witnesses.json', witnessTable(books));
  console.log(`${manuscripts.size} manuscripts, ${count} readings`);
}

/** English has Philippians 1:16 and 17 in the order of the Received Text. */
function swapPhilippians(text: Bible<unknown>): void {
  const [, chapters] = [...text].find(([{ name }]) => name === 'Philippians') ?? [];
  const verses = chapters?.[0];
  // Verses 16 and 17 stand at 15 and 16. Both are read before `splice` takes them out.
  if (verses) verses.splice(15, 2, verses[16], verses[15]);
}

function readManuscripts(transcriptions: Folder): Map<string, Bible<string>> {
  return new Map(
    transcriptions.list().flatMap((path) => {
      // Takes "class 1/P46.txt" as P46; paths of another form are passed over.
      const [, id] = /^class 1\/([OP]?\d+)\.txt$/.exec(path) ?? [];
      return id ? [[id, readTranscription(transcriptions.text(path))]] : [];
    }),
  );
}

/** What each text has at a verse, without those for which `read` gives nothing. */
function atVerse<Verse, Read>(
  texts: Map<string, Bible<Verse>>,
  ref: VerseRef,
  read: (verse: Verse | undefined) => Read | undefined,
): Map<string, Read> {
  return new Map(
    [...texts].flatMap(([id, text]) => {
      const verse = read(verseAt(text, ref));
      return verse === undefined ? [] : [[id, verse]];
    }),
  );
}
