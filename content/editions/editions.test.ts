/*
 * Checks the built Greek editions against the verse numbers of the English Bible and against words
 * whose analysis is known. `editionVerses` reads an edition's files into one map under keys such
 * as "Matt 1:1", the same form that the `kjv` set has, so the two can be compared directly.
 * Without built editions the tests are skipped.
 */
import type { GreekEditionBook, GreekEditionId } from '@contract/editions';
import { books } from '@core/bible/books';
import { expect, test } from 'vitest';
import { readBuilt, versesOf } from '../checks/built';
import { hasContent } from '../checks/hasContent';

const NEW_TESTAMENT: GreekEditionId[] = ['KJTR', 'ST', 'WH', 'RP', 'SR'];
const testIfBuilt = test.runIf(hasContent('/data/greekEditions/'));

const kjv = new Set<string>(versesOf('KJV').map(({ at }) => at));

/** The words of each verse under "Matt 1:1". */
function editionVerses(id: GreekEditionId) {
  // The Septuagint is looked for only in the Old Testament books and the other editions only in
  // the New, as each book's file must exist to be read.
  const testament = id === 'LXX' ? 'OT' : 'NT';
  return new Map(
    books
      .filter((book) => book.testament === testament)
      .flatMap(({ id: number, abbrev }) => {
        const name = String(number).padStart(2, '0');
        const chapters = readBuilt<GreekEditionBook>(`/data/greekEditions/${id}/${name}.json`);
        return Object.entries(chapters).flatMap(([chapter, verses]) =>
          Object.entries(verses).map(([verse, words]): [string, typeof words] => [
            `${abbrev} ${chapter}:${verse}`,
            words,
          ]),
        );
      }),
  );
}

testIfBuilt.each(NEW_TESTAMENT)('%s has the verses of the English Bibles', (id) => {
  const verses = editionVerses(id);
  expect([...verses.keys()].filter((at) => !kjv.has(at))).toEqual([]);
  const words = [...verses.values()].flat();
  expect(words.filter(([text]) => !/\p{L}/u.test(text))).toEqual([]);
  // Fields that were empty at the end of a word are missing from the file, so they count as not
  // analyzed, like empty ones.
  const analyzed = words.filter(([, gloss, lemma, strongs]) => gloss && lemma && strongs);
  expect(analyzed.length / words.length).toBeGreaterThan(0.99);
});

testIfBuilt('an edition lacks the verses that it does not print', () => {
  const lacks = (id: GreekEditionId) => {
    const verses = editionVerses(id);
    return ['Mark 16:9', 'Luke 17:36', 'John 5:4', 'John 7:53', 'Rom 16:25'].filter(
      (at) => !verses.has(at),
    );
  };
  // Romans 16:25 is not among the verses that RP lacks, though its text prints them after 14:23:
  // `readEdition` moves them.
  expect(lacks('WH')).toEqual(['Mark 16:9', 'Luke 17:36', 'John 5:4', 'John 7:53']);
  expect(lacks('RP')).toEqual(['Luke 17:36']);
  expect(lacks('KJTR')).toEqual([]);
});

testIfBuilt('words that only the Received Text has are told from its own tags', () => {
  const verse = editionVerses('KJTR').get('1John 5:7');
  expect(verse?.map(([text]) => text).join(' ')).toMatch(/ὁ Πατήρ, ὁ Λόγος/);
  // The ninth word, the article before "Πατήρ", as text, gloss, lemma, number without its G, and
  // parsing.
  expect(verse?.[8]).toEqual(['ὁ', 'the', 'ὁ', '3588', 'ART-NSM']);
  expect(editionVerses('ST').get('John 5:4')?.at(-1)).toEqual([
    'νοσήματι.',
    'a trouble, disease',
    'νόσημα',
    '3553',
    'N-DSN',
  ]);
});

testIfBuilt('a name that an edition spells otherwise is not that of the man beside him', () => {
  const words = editionVerses('WH').get('Matt 10:2') ?? [];
  expect(words.flatMap(([text, , lemma]) => (text.startsWith('Ἰωάνης') ? lemma : []))).toEqual([
    'Ἰωάννης',
  ]);
});

testIfBuilt('the Septuagint stands beside the English verses, but for Jeremiah', () => {
  const verses = editionVerses('LXX');
  const strange = [...verses.keys()].filter((at) => !kjv.has(at) && !at.startsWith('Jer '));
  expect(strange).toEqual([]);
  // The English set has the New Testament too, nearly 8,000 verses, which make up most of this
  // difference.
  expect(kjv.size - verses.size).toBeLessThan(8600);
  const lemmasAt = (at: string) => verses.get(at)?.map(([, , lemma]) => lemma);
  expect(lemmasAt('Gen 1:1')?.slice(0, 5)).toEqual(['ἐν', 'ἀρχή', 'ποιέω', 'ὁ', 'θεός']);
  // The Greek numbers this psalm 22, so the shepherd is found here only if the verses were
  // renumbered.
  expect(lemmasAt('Ps 23:1')).toContain('ποιμαίνω');
  expect(lemmasAt('Ps 147:12')).toContain('Ἰερουσαλήμ');
  expect(lemmasAt('Exod 37:1')).toContain('κιβωτός');
  expect(lemmasAt('1Kgs 21:1')).toContain('ἀμπελών');
  expect(lemmasAt('Neh 8:8')).toContain('ἀναγινώσκω');
  expect(lemmasAt('Prov 31:10')).toContain('γυνή');
  expect(lemmasAt('Dan 4:1')).toContain('Ναβουχοδονοσόρ');
  expect(lemmasAt('Joel 2:28')).toContain('ἐκχέω');
  expect(lemmasAt('Mal 4:5')).toContain('Ἠλίας');
  // "The younger" is not "the elder", of whom the verse speaks too, nor "ye shall add" the word "to".
  expect(verses.get('Gen 19:31')).toContainEqual([expect.stringMatching(/^νεωτέραν/)]);
  expect(lemmasAt('Deut 4:2')).toContain('προστίθημι');
  const words = [...verses.values()].flat();
  expect(words.filter(([, , lemma]) => lemma).length / words.length).toBeGreaterThan(0.96);
});
