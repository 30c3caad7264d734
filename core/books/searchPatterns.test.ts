/*
 * Checks which stretches of a piece of HTML are highlighted for a typed search term. Each case
 * runs the real marking code, turns its mark tags into square brackets and compares the whole
 * string, so tags or text changed outside a hit also fail. The strict search is driven by a table,
 * the loose one by a single case.
 */
import { expect, test } from 'vitest';
import { markSearchHits, markSearchHitsLoose } from './searchPatterns';

/**
 * Matches the opening tag with or without a value, so a hit that tags cut into pieces shows one
 * pair of brackets per piece, as in "[He ]<em>[believed]</em>[ God]".
 */
const shown = (html: string) => html.replace(/<mark data-search-hit[^>]*>(.*?)<\/mark>/g, '[$1]');

// Rows are term, HTML, expected result. "1 Cor 13:4" marks "2 Corinthians 13:4" because the
// reference pattern turns a leading book number into [1-3]; "vii. 14" has no such digits to match,
// so there the compared passages decide and 1 Chron. stays unmarked.
test.each([
  ['amp', 'a lamp &amp; oil', 'a l[amp] &amp; oil'],
  ['lamp & oil', 'a lamp &amp; oil', 'a [lamp &amp; oil]'],
  ['span', '<span>span</span>', '<span>[span]</span>'],
  ['a (b', 'a (b)', '[a (b])'],
  ["God's", 'God’s', '[God’s]'],
  [
    'lords day',
    'The Lord’s day, the Lords day, a lord',
    'The [Lord’s day], the [Lords day], a lord',
  ],
  ['holy holy holy', 'Holy, holy, holy! It is holy.', '[Holy, holy, holy]! It is holy.'],
  [
    'thy sting o grave',
    'Where is thy sting? O grave. “Thy sting?”—“O grave”',
    'Where is [thy sting? O grave]. “[Thy sting?”—“O grave]”',
  ],
  ['today', 'To-day, to day; from day to day', '[To-day], [to day]; from day to day'],
  ['yesterday and for ever', 'yesterday, and forever', '[yesterday, and forever]'],
  ['j p newman', 'Dr. J. P. Newman', 'Dr. [J. P. Newman]'],
  ["lord's day", 'the Lords day, the Lord’s  day', 'the [Lords day], the [Lord’s  day]'],
  ['apostles doctrine', 'the apostles’ doctrine', 'the [apostles’ doctrine]'],
  ['“God so loved”', 'God so loved, “God so loved”', '[God so loved], [“God so loved”]'],
  ['«amen»', 'Amen', '[Amen]'],
  ['“”', 'a b', 'a b'],
  ['Caesar', 'CÆSAR, Caesar', '[CÆSAR], [Caesar]'],
  ['Romans 8:28', 'Rom. 8:28, Rom 8 : 28, Rom 8:281', '[Rom. 8:28], [Rom 8 : 28], Rom 8:281'],
  ['1 Cor 13:4', '2 Corinthians 13:4', '[2 Corinthians 13:4]'],
  [
    'Romans 8:28',
    'Rom. viii. 28; Rom. viii: 28, Romans viii, 28. Rom. viii. 29.',
    '[Rom. viii. 28]; [Rom. viii: 28], [Romans viii, 28]. Rom. viii. 29.',
  ],
  ['rom 8 28', '(Rom. viii. 26-30) &amp; Rom. 8:28', '([Rom. viii. 26-30]) &amp; [Rom. 8:28]'],
  ['Rom. viii. 28', 'Romans 8:28 and Psalm 8:28', '[Romans 8:28] and Psalm 8:28'],
  ['Psalm 23', 'Ps. xxiii. 4; Ps. 24:1; the 23d Psalm', '[Ps. xxiii. 4]; Ps. 24:1; the 23d Psalm'],
  [
    '2 Chronicles 7:14',
    '2 Chron. vii. 14; 1 Chron. vii. 14',
    '[2 Chron. vii. 14]; 1 Chron. vii. 14',
  ],
  ['Song 2:1', 'Song of Solomon 2:1; Cant. ii. 1', '[Song of Solomon 2:1]; [Cant. ii. 1]'],
  ['2 Kings 8:4', 'See 2 K. viii. 4', 'See [2 K. viii. 4]'],
  ['he believed God', 'He <em>believed</em> God', '[He ]<em>[believed]</em>[ God]'],
  [
    'believed God',
    'believed<span class="fn-marker">1<span class="fn-popup">believed <a>God</a></span></span> God',
    '[believed]<span class="fn-marker">1<span class="fn-popup">[believed ]<a>[God]</a></span></span>[ God]',
  ],
  [
    'fig tree',
    '<td>fig</td><td>tree</td><td>fig<br>tree</td>',
    '<td>fig</td><td>tree</td><td>[fig]<br>[tree]</td>',
  ],
  [' ', 'a b', 'a b'],
])('%j in %j marks %j', (term, html, marked) => {
  expect(shown(markSearchHits(html, term))).toBe(marked);
});

// Five words are tried first, then three, two and one, never four. "a b c" already changes the
// HTML, so the loop returns there and the later "a b" stays unmarked.
test('a phrase that is not there is marked by its first words', () => {
  expect(shown(markSearchHitsLoose('a b c d, a b', 'a b c d e'))).toBe('[a b c] d, a b');
});
