import { expect, test } from 'vitest';
import { markSearchHits, markSearchHitsLoose, referenceVariants } from './searchPatterns';

const shown = (html: string) => html.replace(/<mark data-search-hit[^>]*>(.*?)<\/mark>/g, '[$1]');

test.each([
  ['amp', 'a lamp &amp; oil', 'a l[amp] &amp; oil'],
  ['lamp & oil', 'a lamp &amp; oil', 'a [lamp &amp; oil]'],
  ['span', '<span>span</span>', '<span>[span]</span>'],
  ['a (b', 'a (b)', '[a (b])'],
  ["God's", 'God’s', '[God’s]'],
  ['Caesar', 'CÆSAR, Caesar', '[CÆSAR], [Caesar]'],
  ['Romans 8:28', 'Rom. 8:28, Rom 8 : 28, Rom 8:281', '[Rom. 8:28], [Rom 8 : 28], Rom 8:281'],
  ['1 Cor 13:4', '2 Corinthians 13:4', '[2 Corinthians 13:4]'],
  [' ', 'a b', 'a b'],
])('%j in %j marks %j', (term, html, marked) => {
  expect(shown(markSearchHits(html, term))).toBe(marked);
});

test('a phrase that is not there is marked by its first words', () => {
  expect(shown(markSearchHitsLoose('a b c d, a b', 'a b c d e'))).toBe('[a b c] d, a b');
});

test('references are looked for as old books print them', () => {
  expect(referenceVariants('Romans 8:28').join('; ')).toBe(
    'Rom. 8:28; Rom 8:28; Rom. viii. 28; Rom. viii: 28; Rom. viii, 28; Romans viii. 28; Romans viii: 28',
  );
  const references = ['2 Chronicles 7:14', 'Song of Solomon 2:1', 'Tobit 4:15', 'Jude 3'];
  expect(references.map((reference) => referenceVariants(reference)[0])).toEqual([
    '2 Chron. 7:14',
    'Song. 2:1',
    'Tobit iv. 15',
    undefined,
  ]);
});
