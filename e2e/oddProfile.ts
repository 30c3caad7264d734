/*
 * Builds the files of a profile whose stores are full of malformed records, so that screens can be
 * tried against them. One list of odd values is wrapped in whatever shape a store key expects: a
 * plain list, a map of records, a map of lists, or one key per record with an index beside it. In
 * the first three shapes a sound record stands behind the odd ones, and its being drawn shows that
 * a screen got past them. The result is a list of paths and contents; writing them to disk is left
 * to the caller.
 */
import { join } from 'node:path';
import { type ProfileFile, storeFile } from './largeProfile';
import { notesFolderOf } from './profile';

/** A record that is drawn, and written again, beside the odd ones. */
export const SOUND_NAME = 'A sound one';
/**
 * Name and text are the same, so it can be found whichever of the two a screen draws. Its verse
 * fits the places in Acts 2 under which some stores file it.
 */
const SOUND = { id: 'sound', name: SOUND_NAME, text: SOUND_NAME, verse: 38 };

/** Whatever of it runs fails, which is logged; what it styles can be found by its class. */
const MARKUP = `<img src="x:" onerror="ran()"><script>ran()</script><svg onload="ran()"></svg>
<iframe srcdoc="<script>parent.ran()</script>"></iframe><meta http-equiv="refresh" content="0;url=/x">
<style>body { display: none }</style><a href="javascript:ran()">odd</a>
<b style="position: fixed; inset: 0; z-index: 9999">odd</b>`;
/**
 * A finite number, so it survives JSON, where Infinity would turn into null. As a time it lies far
 * outside the range of Date: new Date(1e300) is an invalid date, and its toISOString throws.
 */
const NEVER = 1e300;

/** What another version, a damaged backup or a hand-made import may leave where a record should be. */
const ODD_RECORDS: unknown[] = [
  null,
  5,
  'text',
  [],
  {},
  { id: 7 },
  {
    id: 'o1',
    title: { a: 1 },
    name: 3,
    text: 5,
    body: [],
    kind: 'none',
    g: 4,
    doc: 7,
    verses: 'x',
    items: 5,
    entries: 5,
    tags: 'x',
    refs: 5,
    authors: 5,
    pages: 3,
    phases: {},
    createdAt: {},
    updatedAt: [],
  },
  {
    id: 'o2',
    title: MARKUP,
    name: MARKUP,
    text: MARKUP,
    url: 'javascript:0',
    icon: MARKUP,
    verses: [null, {}],
    entries: [null, {}],
    edges: [null, { from: 'a' }],
    layout: 5,
    items: ['verse', 'para', 'note', 'web', 'text', 'person', 'none'].map((kind) => ({ kind })),
    doc: { title: 5, blocks: [null, {}, { id: 'b', kind: 'none', html: 5 }] },
  },
  {
    id: 'o4',
    title: 'Sound words',
    name: 'Sound words',
    author: {},
    category: {},
    icon: {},
    color: 5,
    structure: [null, {}],
    pages: [5],
    sections: [{}],
    overrides: { title: 5 },
    created: 5,
    updated: 5,
  },
  {
    id: '../../o3',
    title: 'x'.repeat(5000),
    name: '__proto__',
    text: MARKUP,
    body: MARKUP,
    createdAt: NEVER,
    updatedAt: NEVER,
    created: NEVER,
    at: NEVER,
    time: NEVER,
    visited: NEVER,
    verse: 38,
    chapter: NEVER,
    sectionIdx: NEVER,
    paraIdx: -1,
    pn: NEVER,
    year: NEVER,
    url: 'data:text/html,<script>ran()</script>',
    image: '/etc/../../x',
    parent: '../../o3',
    doc: { title: MARKUP, blocks: [{ id: 'b', kind: 'para', type: 'para', html: MARKUP }] },
    items: [{ id: 'i', kind: 'para', html: MARKUP, text: MARKUP, x: NEVER, y: NEVER }],
    entries: [{ id: 'e', title: MARKUP, year: NEVER, refs: [5, MARKUP], summary: MARKUP }],
  },
];

/**
 * Stores whose value is one array. SOUND comes last in it, so a reader that gives up at the first
 * bad record never reaches it.
 */
const LISTS = [
  'qm_verse_history',
  'qm_library_collections',
  'qm_open_books',
  'quillmeridian_illustrations',
  'qm_custom_timelines',
  'qm_webviewer_history',
];
/**
 * Stores that keep lists under a place. The value here is the place that gets the list:
 * qm_margin_notes becomes an object with the odd records and SOUND under "Acts:2", next to entries
 * that are no proper lists.
 */
const MAPS_OF_LISTS = {
  qm_margin_notes: 'Acts:2',
  qm_dialectical_notes: 'Acts 2:38',
  qm_library_tags: '59',
  qm_library_notes: '59::3::1',
  qm_library_bookmarks: '59',
};
/**
 * Stores that keep single records by key, where SOUND lies under "sound" and the number 5 under
 * "odd".
 */
const MAPS = [
  'qm_verse_points',
  'qm_sermon_custom_workflows',
  'qm_timeline_event_edits',
  'quillmeridian_memorization_custom_lists',
  'quillmeridian_memorization_progress',
];
/**
 * Stores with a key for each record and a list of ids. The prefix on the left takes the id, as in
 * "qm_study_sheet:o1", and the key on the right holds the list.
 */
const COLLECTIONS = {
  'qm_study_sheet:': 'qm_study_sheets',
  'qm_study_workflow:': 'qm_study_workflows',
  'quillmeridian_my_study:': 'quillmeridian_my_study_ids',
  'qm_morph_saved:': 'qm_morph_saved_ids',
  'qm_web_bookmarks:': 'qm_web_bookmarks_ids',
  'qm_citation_entry:': 'qm_citation_entry_ids',
  'qm_writing_doc:': 'qm_writing_doc_ids',
};

/** Odd records in every store that screens draw from, and a sound collection among the library's. */
export function oddProfileFiles(): ProfileFile[] {
  // Null has to be ruled out by itself, as its typeof is "object" too. Six of the ten odd values
  // remain, beginning with the empty object.
  const objects = ODD_RECORDS.filter((it) => it && typeof it === 'object' && !Array.isArray(it));
  // Gives the keys k0 to k5, whatever the records say of their own ids.
  const byKey = Object.fromEntries(objects.map((record, n) => [`k${n}`, record]));
  // The empty object drops out, since a record without an id can't have a key of its own. The one
  // whose id is 7 stays: its key ends in the text "7" while the index lists the number.
  const named = objects.filter((it): it is { id: string } => !!it && 'id' in (it as object));
  // Highlights and annotations both file by scope, so they share this one. The chapter is the one
  // that MAPS_OF_LISTS uses for margin notes.
  const chapter = { 'bible:Acts:2': ODD_RECORDS };
  // The brackets around '__proto__' matter: a computed name makes an ordinary property, which JSON
  // writes out, whereas a plain __proto__ in a literal would set the prototype and be missing from
  // the file. Each index also lists "gone", for which no record is stored, and null, which is no
  // id at all. The two Markdown notes bring the same markup and script links in by way of the
  // notes folder.
  return [
    ...LISTS.map((key) => storeFile(key, [...ODD_RECORDS, SOUND])),
    ...MAPS.map((key) => storeFile(key, { ...byKey, odd: 5, sound: SOUND })),
    ...Object.entries(MAPS_OF_LISTS).map(([key, at]) =>
      storeFile(key, { odd: 5, ['__proto__']: ODD_RECORDS, [at]: [...ODD_RECORDS, SOUND] }),
    ),
    ...Object.entries(COLLECTIONS).flatMap(([prefix, index]) => [
      ...named.map((record) => storeFile(prefix + record.id, record)),
      storeFile(index, [...named.map(({ id }) => id), 'gone', null]),
    ]),
    storeFile('qm_highlights', { enabled: 5, scopes: { ...chapter, odd: 5 } }),
    storeFile('qm_annotations', { scopes: chapter }),
    storeFile('qm_bible_ink', { 'kjv|Acts|2': { 38: ODD_RECORDS } }),
    storeFile('qm_verse_nav_history', [
      ...ODD_RECORDS,
      { book: 'Ruth', chapter: '1', verse: null },
    ]),
    storeFile('qm_study_collection', { items: ODD_RECORDS }),
    storeFile('qm_reading_plans', { plans: ODD_RECORDS }),
    storeFile('qm_sermon_draft', { sermonTitle: 5, mainPoints: 5, mainPointDetails: [null] }),
    storeFile('quillmeridian_bible_class_creator', { title: MARKUP, sections: [null, 5], tags: 5 }),
    storeFile('qm_library_assignments', { 59: 5, ['__proto__']: 'sound' }),
    storeFile('qm_citation_settings', { style: 'none', ['__proto__']: 5 }),
    [
      join(notesFolderOf(''), 'Odd.md'),
      `# ${MARKUP}\n\n[[Odd]] [[__proto__]] #constructor\n${MARKUP}`,
    ],
    [
      join(notesFolderOf(''), 'Links.md'),
      '[a](javascript:ran()) ![](data:text/html,x) [[../../Odd]]',
    ],
    storeFile('qm.sermonPlanner', { weekday: 77, entries: { x: { topic: 5 } } }),
  ];
}
