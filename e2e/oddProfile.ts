import { type ProfileFile, storeFile } from './largeProfile';

const MARKUP = '<img src="x:"><b>odd</b>';

/** What another version, a damaged backup or a hand-made import may leave where a record should be. */
const ODD_RECORDS: unknown[] = [
  ...[null, 5, 'text', [], {}, { id: 7 }],
  {
    ...{ id: 'o1', title: { a: 1 }, name: 3, text: 5, body: [], kind: 'none', g: 4, doc: 7 },
    ...{ verses: 'x', items: 5, entries: 5, tags: 'x', refs: 5, authors: 5, pages: 3, phases: {} },
    ...{ createdAt: {}, updatedAt: [] },
  },
  {
    ...{ id: 'o2', title: MARKUP, name: MARKUP, text: MARKUP, url: 'javascript:0', icon: MARKUP },
    ...{ verses: [null, {}], entries: [null, {}], edges: [null, { from: 'a' }], layout: 5 },
    items: ['verse', 'para', 'note', 'web', 'text', 'person', 'none'].map((kind) => ({ kind })),
    doc: { title: 5, blocks: [null, {}, { id: 'b', kind: 'none', html: 5 }] },
  },
];

const LISTS = [
  ...['qm_verse_nav_history', 'qm_verse_history', 'qm_library_collections', 'qm_open_books'],
  ...['quillmeridian_illustrations', 'qm_custom_timelines', 'qm_webviewer_history'],
];
const MAPS_OF_LISTS = {
  qm_margin_notes: 'Acts:2',
  qm_dialectical_notes: 'Acts 2:38',
  qm_library_tags: '59',
  qm_library_notes: '59::3::1',
  qm_library_bookmarks: '59',
};
const MAPS = [
  ...['qm_verse_points', 'qm_sermon_custom_workflows', 'qm_timeline_event_edits'],
  ...['quillmeridian_memorization_custom_lists', 'quillmeridian_memorization_progress'],
];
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
  const objects = ODD_RECORDS.filter((it) => it && typeof it === 'object' && !Array.isArray(it));
  const byKey = Object.fromEntries(objects.map((record, n) => [`k${n}`, record]));
  const named = objects.filter((it): it is { id: string } => !!it && 'id' in (it as object));
  const chapter = { 'bible:Acts:2': ODD_RECORDS };
  return [
    ...LISTS.map((key) => storeFile(key, [...ODD_RECORDS, { id: 'sound', name: 'A sound one' }])),
    ...MAPS.map((key) => storeFile(key, byKey)),
    ...Object.entries(MAPS_OF_LISTS).map(([key, at]) => storeFile(key, { [at]: ODD_RECORDS })),
    ...Object.entries(COLLECTIONS).flatMap(([prefix, index]) => [
      ...named.map((record) => storeFile(prefix + record.id, record)),
      storeFile(index, [...named.map(({ id }) => id), 'gone', null]),
    ]),
    storeFile('qm_highlights', { enabled: 5, scopes: chapter }),
    storeFile('qm_annotations', { scopes: chapter }),
    storeFile('qm_bible_ink', { 'kjv|Acts|2': { 38: ODD_RECORDS } }),
    storeFile('qm_study_collection', { items: ODD_RECORDS }),
    storeFile('qm_reading_plans', { plans: ODD_RECORDS }),
    storeFile('qm_sermon_draft', { sermonTitle: 5, mainPoints: 5, mainPointDetails: [null] }),
    storeFile('qm.sermonPlanner', { weekday: 77, entries: { x: { topic: 5 } } }),
  ];
}
