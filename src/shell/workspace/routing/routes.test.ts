/*
 * Runs one request through the routing functions and compares the workspace that comes out with
 * the expected one, mostly as short pictures. In a picture a bar parts the panels, a star marks
 * the tab in front, an exclamation mark pins a tab and a plus stands for a tab the request made;
 * without a star the first tab is in front. The helpers start and ask build the workspace and the
 * request, so a table row needs only letters and data. Where a picture cannot tell enough, the
 * tests look at the requested tab's data or at object identity.
 */
import type { NavData, ScreenTarget } from '@contract/navigation';
import { describe, expect, test } from 'vitest';
import { activeTab, findTab } from '../list/panels';
import { panelsOf, pictureOf, TEST_KEYS, workspaceOf } from '../list/testPanels';
import type { Workspace } from '../list/workspace';
import { followTestament, turnInto } from './bibleSync';
import { mapLegacyModule, screenRequest } from './request';
import { openInOtherPanel, openInSplit, openModuleInPanel, reopenModule } from './routes';

/**
 * The keys are tab ids of the pictures; ids not listed, such as b1 and n1, get no data from here.
 * w1 and w2 hold a Strong's number, w3 is a search, and w4 has only a word, so isWordStudyTab does
 * not count it.
 */
const DATA: Record<string, NavData> = {
  l1: { openBookId: '1', chapter: 3 },
  l2: { openBookId: '2' },
  v1: { book: 'John', chapter: 3, verse: 16 },
  w1: { strong: 'G26', lemma: 'ἀγάπη' },
  w2: { strong: 'G25', lemma: 'ἀγαπάω' },
  w3: { view: 'search', morph: 'V' },
  w4: { word: 'λόγος' },
};

const start = (picture: string, changes?: Partial<Workspace>) =>
  workspaceOf(panelsOf(picture, DATA), changes);
/**
 * A text that is no key of TEST_KEYS goes on as the module key itself, which is how a row can ask
 * for MORPH SEARCH.
 */
const ask = (letter: string, data: NavData | null) =>
  screenRequest(TEST_KEYS[letter] ?? letter, data);
const requestedTab = ({ panels, requested }: Workspace) => findTab(panels, requested?.tabId ?? '');

type Case = [why: string, before: string, screen: string, data: NavData | null, after: string];

describe('a request in the right panel', () => {
  const open = (before: string, screen: string, data: NavData | null) =>
    openModuleInPanel(start(before), 'right', ask(screen, data));

  // A spread copy such as that of DATA.v1 is a new object, so the tab has to be found by its
  // content and not by the identity check in openModuleInPanel. The rows on words build on each
  // other: g26 finds w1 in spite of its case and its pin; G1 passes the pinned w1 and the search
  // w3 to land in w2; without w2 it takes w3; and with nothing but pinned studies it opens a tab
  // beside them.
  test.each<Case>([
    ['opens there', 'b1 | l1', 'n', null, 'b1 | l1 *n+'],
    ['fills an empty workspace', '', 'n', null, 'n+'],
    ['looks there first', 'n1 *l1 | *b1 l2', 'l', null, 'n1 *l1 | b1 *l2'],
    ['finds its book elsewhere', 'n1 l1 | l2', 'l', { openBookId: '1' }, 'n1 *l1 | l2'],
    ['finds its book by a number', 'n1 l1 | l2', 'l', { openBookId: 1 }, 'n1 *l1 | l2'],
    ['opens another book', 'l1 | b1', 'l', { openBookId: '9' }, 'l1 | b1 *l+'],
    ['insists on a new tab', 'b1 | l1', 'l', { ...DATA.l1, _alwaysNew: true }, 'b1 | l1 *l+'],
    ['finds its verse', 'b1 v1 | n1', 'v', { ...DATA.v1 }, 'b1 *v1 | n1'],
    ['opens another verse', 'v1 | n1', 'v', { ...DATA.v1, verse: 17 }, 'v1 | n1 *v+'],
    ['finds its pinned word', 'w2 w1! | n1', 'w', { strong: 'g26' }, 'w2 *w1 | n1'],
    ['spares pins and searches', '*w1! w3 w2 | n1', 'w', { strong: 'G1' }, 'w1 w3 *w2 | n1'],
    ['takes a search at need', '*w1! w3 | n1', 'w', { strong: 'G1' }, 'w1 *w3 | n1'],
    ['opens beside the pins', 'w1! | n1', 'w', { strong: 'G1' }, 'w1 *w+ | n1'],
    ['finds the one search', 'w1 w3 | n1', 'w', { view: 'search' }, 'w1 *w3 | n1'],
    ['opens an empty search anew', 'n1 | w1', 'w', { view: 'search' }, 'n1 | w1 *w+'],
    ['runs a search in a study', 'n1 | w1', 'w', { view: 'search', morph: 'N' }, 'n1 | w1'],
    ['opens an old search anew', 'n1 | w1', 'MORPH SEARCH', { strong: 'G1' }, 'n1 | w1 *w+'],
  ])('%s', (_, before, screen, data, after) => {
    expect(pictureOf(open(before, screen, data).panels)).toBe(after);
  });

  // The picture shows which tab was taken, these rows what it holds afterwards. A book takes the
  // request's data whole, so chapter 3 goes, while an empty object leaves the tab as it was. The
  // same word keeps its own lemma and takes the new _ts; another word replaces the old data, lemma
  // included; a search is merged, so morph V stays. In the last two rows _alwaysNew is not kept
  // with the data.
  test.each<[string, string, NavData, NavData | undefined]>([
    ['l1', 'l', { openBookId: '1', _ts: 5 }, { openBookId: '1', _ts: 5 }],
    ['l1', 'l', {}, DATA.l1],
    ['w1', 'w', { strong: 'G26', lemma: 'other', _ts: 5 }, { ...DATA.w1, _ts: 5 }],
    ['w2', 'w', { strong: 'G1', _ts: 5, _alwaysNew: true }, { strong: 'G1', view: 'word', _ts: 5 }],
    ['w3', 'w', { view: 'search', search: {}, _alwaysNew: true }, { ...DATA.w3, search: {} }],
  ])('leaves %s, asked with %s %j, the right data', (tab, screen, data, kept) => {
    expect(requestedTab(open(tab, screen, data))?.initialNavData).toEqual(kept);
  });

  // A quad layout gives a new tab a panel of its own while one is free. Two panels become three,
  // but the same two in a dock do not, and with four panels the tab joins the right one.
  test.each([
    ['b1 | l1', false, 'b1 | l1 | n+'],
    ['b1 | l1', true, 'b1 | l1 *n+'],
    ['', false, 'n+'],
    ['b1 | l1 | v1 | w1', false, 'b1 | l1 *n+ | v1 | w1'],
  ])('takes a free quadrant of "%s" (docked: %s)', (before, docked, after) => {
    const workspace = start(before, { layoutMode: 'quad', docked });
    expect(pictureOf(openModuleInPanel(workspace, 'right', ask('n', null)).panels)).toBe(after);
  });
});

describe('a request for another panel', () => {
  // The last column is the layout mode afterwards: it turns to quad when the requested tab lands
  // in a third or later panel, which a split could not show. Notes in the first two panels do not
  // count as open, so 'b1 | n1' gets a third panel. Books, verses and word studies are looked for
  // in the first two panels as well, so book 2 is found behind b1.
  test.each<[...Case, mode: string]>([
    ['makes a second', 'b1', 'n', null, 'b1 | n+', 'auto'],
    ['passes the two in use', 'b1 | n1', 'n', null, 'b1 | n1 | n+', 'quad'],
    ['reuses a third', 'b1 | l1 | v1 n1', 'n', null, 'b1 | l1 | v1 *n1', 'quad'],
    ['spares a third', 'b1 | l1 | n1', 'n', { _alwaysNew: true }, 'b1 | l1 | n1 *n+', 'quad'],
    ['joins the fourth', 'b1 | n1 | l1 | v1', 'n', null, 'b1 | n1 | l1 | v1 *n+', 'quad'],
    ['finds its book', 'b1 l2 | l1', 'l', { openBookId: 2 }, 'b1 *l2 | l1', 'auto'],
    ['puts books together', 'b1 | l1', 'l', { openBookId: 2 }, 'b1 | l1 *l+', 'auto'],
    ['opens a book twice', 'l1', 'l', { ...DATA.l1, _alwaysNew: true }, 'l1 *l+', 'auto'],
    ['puts a book by its verse', 'b1 | v1', 'l', { openBookId: 2 }, 'b1 | v1 *l+', 'auto'],
    ['reuses any word study', 'b1 w1', 'w', { strong: 'G1' }, 'b1 *w1', 'auto'],
    ['puts a search by a study', 'b1 | w4', 'w', { view: 'search' }, 'b1 | w4 *w+', 'auto'],
    ['fills an empty workspace', '', 'n', null, 'n+', 'auto'],
  ])('%s', (_, before, screen, data, after, mode) => {
    const { panels, layoutMode } = openInOtherPanel(start(before), ask(screen, data));
    expect([pictureOf(panels), layoutMode]).toEqual([after, mode]);
  });

  test('reuses a tab in use when it may search from the first panel', () => {
    const opened = openInOtherPanel(start('n1 b1 | l1'), ask('b', { book: 'Ruth' }), 0);
    expect(requestedTab(opened)).toMatchObject({ id: 'b1', initialNavData: { book: 'Ruth' } });
    // With both b1 and b2 open, the one in front is taken although b1 comes first in its panel.
    const inFront = openInOtherPanel(start('b1 *b2 | l1'), ask('b', { book: 'Ruth' }), 0);
    expect(requestedTab(inFront)).toMatchObject({ id: 'b2' });
  });
});

describe('opening beside the left panel', () => {
  const dock = { docked: true };

  // With no changes the window is neither docked nor narrow. A lone panel is split without a
  // search, so b1 gets a second b beside it; narrow wins over docked, and the tab stays in the
  // first panel. In a dock, n2 of another group is preferred to n1 beside the asking screen, and
  // n1 is taken when it is the only one. A study of G1 may not take over w4, so it gets a group of
  // its own.
  test.each<[...Case, Partial<Workspace>]>([
    ['splits one panel, open or not', 'b1', 'b', null, 'b1 | b+', {}],
    ['joins the right side', 'b1 | l1', 'n', null, 'b1 | l1 *n+', {}],
    ['stays in a narrow window', 'b1', 'n', null, 'b1 *n+', { ...dock, narrow: true }],
    ['makes a dock group', 'b1 | l1', 'n', null, 'b1 | l1 | n+', dock],
    ['prefers another group', 'b1 n1 | l1 n2', 'n', null, '*b1 n1 | l1 *n2', dock],
    ['makes do with its own', 'b1 n1 | l1', 'n', null, 'b1 *n1 | l1', dock],
    ['finds its word', 'b1 | n1 w1', 'w', { strong: 'G26' }, 'b1 | n1 *w1', dock],
    ['spares a word of a verse', 'b1 | w4', 'w', { strong: 'G1' }, 'b1 | w4 | w+', dock],
    ['insists on a new group', 'b1 | n1', 'n', { _alwaysNew: true }, 'b1 | n1 | n+', dock],
  ])('%s', (_, before, screen, data, after, changes) => {
    const opened = openInSplit(start(before, changes), 'left', ask(screen, data));
    expect(pictureOf(opened.panels)).toBe(after);
  });

  // The rows match two of the dock rows above, but with staysInView n1 may not come forward over
  // b1. Notes go to a new group or to n2 instead.
  test.each([
    ['b1 n1 | l1', '*b1 n1 | l1 | n+'],
    ['b1 n1 | l1 n2', '*b1 n1 | l1 *n2'],
  ])('leaves the asking screen of %s in view', (before, after) => {
    const opened = openInSplit(start(before, dock), 'left', ask('n', null), { staysInView: true });
    expect(pictureOf(opened.panels)).toBe(after);
  });

  test('never makes a second panel "right"', () => {
    // Dropping the first panel leaves the one whose id is right as the only panel, so the new one
    // needs a different id.
    const alone = workspaceOf(panelsOf('b1 | n1').slice(1));
    const [first, second] = openInSplit(alone, 'right', ask('l', null)).panels;
    expect(second?.id).not.toBe(first?.id);
  });
});

// The last column is the panel in front in the dock, and leaving it out also means the workspace
// is not docked. It decides between n1 and n2. A hit in the third panel turns the mode to quad,
// and the first tab of an empty workspace sets it to single.
test.each([
  ['b1 n1 | l1 n2', 'b1 *n1 | *l1 n2', 'auto', undefined],
  ['b1 n1 | l1 n2', '*b1 n1 | l1 *n2', 'auto', 'right'],
  ['b1 | l1', 'b1 | l1 *n+', 'auto', 'right'],
  ['b1 | l1 | n1', 'b1 | l1 | n1', 'quad', undefined],
  ['', 'n+', 'single', undefined],
])('reopening Notes in "%s" gives "%s"', (before, after, mode, dockPanelId) => {
  const workspace = start(before, { docked: !!dockPanelId, dockPanelId });
  const { panels, layoutMode } = reopenModule(workspace, 'NOTES');
  expect([pictureOf(panels), layoutMode]).toEqual([after, mode]);
});

test('only the reader in front of the second panel follows the Bible into the other testament', () => {
  const panels = panelsOf('b1 | g1 | g2');
  // John fits the reader that is there, so the very same array must come back, not an equal copy.
  expect(followTestament(panels, { book: 'John', chapter: 1 })).toBe(panels);
  // Genesis turns g1 into the Hebrew reader under its old id, with verse 1 filled in. g2 in the
  // third panel stays the same object.
  const [, second, third] = followTestament(panels, { book: 'Genesis', chapter: 2 });
  const initialNavData = { book: 'Genesis', chapter: 2, verse: 1 };
  expect(second?.tabs).toEqual([{ id: 'g1', moduleKey: 'HEBREW OT', initialNavData }]);
  expect(third).toBe(panels[2]);
});

test('a reader becomes the one of the other testament, unless that is in view', () => {
  const greek: ScreenTarget = { module: 'ORIGINAL LANGUAGES', data: { book: 'Mark', chapter: 4 } };
  // g1 is open but hidden behind b1, so it does not keep l1 from becoming the Greek reader. In the
  // second picture g1 is in front of its panel, and nothing changes.
  const behind = panelsOf('*b1 g1 | n1 | l1');
  const turned = turnInto(behind, 'l1', greek);
  expect(turned.map((panel) => activeTab(panel)?.moduleKey)).toEqual([
    'BIBLE TEXTS',
    'NOTES',
    'ORIGINAL LANGUAGES',
  ]);
  const inView = panelsOf('b1 | g1 | l1');
  expect(turnInto(inView, 'l1', greek)).toBe(inView);
});

test('old keys lead to the screens of today', () => {
  expect(mapLegacyModule('RAZUR UZIVE VOVARUR').moduleKey).toBe('CURRICULUM_STUDIO');
  expect(mapLegacyModule('APOLOGETICS').moduleKey).toBe('TIMELINE');
  // The search's own fields move into search, _ts stays at the top, and a field that is not known
  // there is dropped.
  expect(mapLegacyModule('MORPH SEARCH', { strong: 'G1', _ts: 5, other: 1 })).toEqual({
    moduleKey: 'WORD STUDY',
    data: { view: 'search', search: { strong: 'G1' }, _ts: 5 },
  });
  // A plain object inherits a member called constructor, so a careless lookup in a table of old
  // keys would return a function here. An unknown key has to come back as it is.
  expect(mapLegacyModule('constructor').moduleKey).toBe('constructor');
});
