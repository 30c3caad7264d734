/*
 * Checks the path from a draft and its format to the printed page: the HTML body, the numbering of
 * points, the limits of the format, and the names and dates derived from a sermon. Most tests
 * compare plain return values, and nothing is sent to a printer. Formats are tried both through
 * mergeFormat, which repairs what was stored, and straight in sermonPrintHtml, which has to
 * withstand a damaged one by itself. One test saves an approach of its own and reads it back from
 * the store.
 */
import { expect, test } from 'vitest';
import { findApproach } from '@/shared/documents/sermon/approaches';
import { approachOf, ownApproaches, saveOwnApproach } from '../approaches/ownApproaches';
import { DOC_FONT_SIZES } from '../panel/choices';
import { DEFAULT_FORMAT, headingSizeRange, mergeFormat, withTextSize } from './docFormat';
import { sermonPdfName, sermonPrintHtml } from './printSermon';
import { BLANK_SERMON, type SermonDraft } from './sermon';
import { formatSermonDate, numberedPoints } from './sermonPage';

/**
 * Leaves out the head, so that a change of style does not break the comparison of the text.
 */
const bodyOf = (html: string) => html.slice(html.indexOf('<body>'));

// A point keeps the number of its place: the second has no heading and still counts, while the
// blank fourth is dropped. Bold marks without a partner are printed as they stand.
test('a sermon prints as typed, with supplied words in italics', () => {
  const html = sermonPrintHtml(
    {
      ...BLANK_SERMON,
      sermonTitle: 'Law & <Grace>',
      sermonDate: '2024-03-03',
      sermonType: 'topical',
      textPassage: 'John 1:8 — He was not that Light, but {was sent}',
      mainPoints: ['One', '', 'Three', ' '],
      mainPointDetails: ['**A <story>**\nb ** c', 'Without a heading', '', ' '],
    },
    DEFAULT_FORMAT,
  );
  expect(bodyOf(html)).toBe(`<body>
<h1>Law &amp; &lt;Grace&gt;</h1>
<p class="meta">Sunday, March 3, 2024  &bull;  Topical Sermon  &bull;  John 1:8 — He was not that Light, but <em>was</em><em> </em><em>sent</em></p>
<h2>Main Points</h2>
<div class="point"><p class="point-title">1. One</p><p class="point-body"><strong>A &lt;story&gt;</strong>
b ** c</p></div>
<div class="point"><p class="point-body">2. Without a heading</p></div>
<div class="point"><p class="point-title">3. Three</p></div>
</body></html>`);
});

test('an approach’s headings are printed as an outline, and once there is a text only if filled', () => {
  // Taken from the approach itself, so that rewording its headings does not break the test.
  const [first = '', second = ''] = (findApproach('topical')?.structure ?? []).map(
    ({ title }) => title,
  );
  const sermonType = 'topical';
  const outline = { ...BLANK_SERMON, sermonType, mainPoints: [first, second, 'My own'] };
  const printed = (sermon: SermonDraft) =>
    numberedPoints(sermon).map(({ number, point }) => `${number}. ${point}`);
  expect(printed({ ...outline, mainPoints: [first, second] })).toEqual([
    `1. ${first}`,
    `2. ${second}`,
  ]);
  // A heading of the preacher's own counts as text, so the two unfilled ones go, and his keeps the
  // number 3.
  expect(printed(outline)).toEqual(['3. My own']);
  expect(printed({ ...outline, mainPointDetails: ['Words', 'More', ''] })).toEqual([
    `1. ${first}`,
    // "Point 1 + Scripture Support" says nothing to hearers.
    '2. ',
    '3. My own',
  ]);
  // In a sermon without that approach the preacher has typed it, but not what tells him what to write.
  expect(printed({ ...outline, sermonType: '' })).toEqual([`1. ${first}`, '3. My own']);
});

test('the headings of an own approach are the preacher’s words, but for those taken from the others', () => {
  const ready = findApproach('topical')?.structure ?? [];
  // One heading of the preacher's own, followed by those of a ready approach, which count as
  // supplied even here.
  saveOwnApproach('Funeral', [{ title: 'The Hope', hint: '' }, ...ready]);
  const sermonType = Object.keys(ownApproaches.get())[0] ?? '';
  const mainPoints = approachOf(sermonType)?.structure.map(({ title }) => title) ?? [];
  // The introduction makes this more than an outline, so supplied headings without details are
  // left out.
  const sermon = { ...BLANK_SERMON, sermonType, introduction: 'Hear.', mainPoints };
  expect(numberedPoints(sermon)).toMatchObject([{ point: 'The Hope' }]);
});

// Numbers need both the footer and their own setting, and give way to a footer text.
test.each([
  [{}, true],
  [{ showPageNumbers: false }, false],
  [{ showFooter: false }, false],
  [{ footerText: 'Grace Chapel' }, false],
])('with %j the pages are numbered: %j, as in the preview', (changes, isNumbered) => {
  const html = sermonPrintHtml(BLANK_SERMON, { ...DEFAULT_FORMAT, ...changes });
  expect(html.includes('counter(page)')).toBe(isNumbered);
});

test('a margin that leaves no room for the text, or less than none, is a slip', () => {
  // 720 is cut to the widest margin, 144, and -5 is raised to 0.
  const margins = { ...DEFAULT_FORMAT.margins, left: 720, top: -5 };
  expect(mergeFormat(DEFAULT_FORMAT, { margins }).margins).toMatchObject({ left: 144, top: 0 });
  // Compared as JSON, because toEqual would overlook a changed order of the keys.
  expect(JSON.stringify(mergeFormat(DEFAULT_FORMAT, {}))).toBe(JSON.stringify(DEFAULT_FORMAT));
});

test('what a stored format has in another type stays as it was', () => {
  // Only the font size has a usable type. It is taken over alone: merging does not scale the
  // headings along with it.
  const odd = { headerText: {}, titleFontSize: null, margins: { left: 'wide' }, fontSize: 14 };
  expect(mergeFormat(DEFAULT_FORMAT, odd)).toEqual({ ...DEFAULT_FORMAT, fontSize: 14 });
});

test('headings grow with the text', () => {
  // From 12 to 24 points everything doubles: 24 becomes 48, within 32 to 72, and 16 becomes 32,
  // within 26 to 48.
  expect(withTextSize(DEFAULT_FORMAT, 24)).toEqual({
    fontSize: 24,
    titleFontSize: 48,
    headingFontSize: 32,
  });
});

test('whatever text size is chosen, the sliders reach the headings, and these are larger', () => {
  const sizes = DOC_FONT_SIZES.map(({ value }) => value);
  const headings = ['titleFontSize', 'headingFontSize'] as const;
  // Starts from both ends of the range at each size and changes to every other, since rounding is
  // most likely to push a heading out of its range there.
  for (const before of sizes) {
    for (const end of ['min', 'max'] as const) {
      const [titleFontSize, headingFontSize] = headings.map(
        (it) => headingSizeRange(it, before)[end],
      );
      const format = mergeFormat(DEFAULT_FORMAT, {
        fontSize: before,
        titleFontSize,
        headingFontSize,
      });
      for (const after of sizes) {
        const changed = mergeFormat(format, withTextSize(format, after));
        for (const heading of headings) {
          const { min, max } = headingSizeRange(heading, after);
          // The smallest heading is 13/12 of the text, rounded. For whole sizes that is larger
          // from 6 points up: 6 gives 7, but 5 would give 5.
          expect(min).toBeGreaterThan(after);
          expect(changed[heading]).toBeGreaterThanOrEqual(min);
          expect(changed[heading]).toBeLessThanOrEqual(max);
        }
      }
    }
  }
});

test('a damaged format cannot leave its rule', () => {
  // Zero, a negative number and NaN all fall back to 72 pixels, which is 72 / 96 = 0.75 inches; 96
  // pixels make 1 inch.
  const margins = { top: 0, right: -5, bottom: Number.NaN, left: 96 };
  const format = { ...DEFAULT_FORMAT, fontFamily: 'a;}</style><b>', margins, fontSize: 0 };
  const html = sermonPrintHtml(BLANK_SERMON, format);
  expect(html).toContain('margin: 0.75in 0.75in 0.75in 1in;');
  // Without semicolons, braces and angle brackets the name can end neither its declaration nor the
  // style element.
  expect(html).toContain('font-family: a/styleb;');
  expect(html).toContain('font-size: 12pt;');
});

test.each([
  ['Sermon: Faith/Works?', 'Sermon- Faith-Works-.pdf'],
  [' ', 'Sermon.pdf'],
])('%j is saved as %s', (title, name) => {
  expect(sermonPdfName(title)).toBe(name);
});

// A day with a time behind it is refused as well: the date has to be the day alone.
test.each(['', 'Easter', '2024-03-03T10:00:00'])('%j is no date', (day) => {
  expect(formatSermonDate(day)).toBe('');
});
