/**
 * Every key that the product stores, in one row each, under whom it follows. The code that uses it
 * names the key and no more:
 *
 *     a setting      qm_ruler: { schema: 'flag' }    storedValue('qm_ruler', { fallback: false })
 *     a collection   'qm_study_plan:': { … }         createSyncedCollection<Plan>('qm_study_plan:')
 *
 * The sync, the sign-out and the backup read these rows, and so does the host: they are plain data.
 * `src/store/schemas.ts` knows what the words for schemas mean, and `src/store/syncRules.ts` those
 * for merges.
 */
interface StoredKeys {
  /**
   * On every device of the account. The name begins with that of a row with `isPrefix`, and nothing
   * else does: older versions know only those prefixes.
   */
  account: Record<string, SyncedRow | CollectionRow>;
  /** On this device alone: put away when its owner signs out, and back when they sign in again. */
  owner: Record<string, LocalRow>;
  /** On this device, whoever signs in. */
  device: Record<string, LocalRow & { isOfAccount?: true }>;
}

interface LocalRow {
  /** Every other key that begins with this name follows the same. */
  isPrefix?: true;
  /** Absent for a text that one file reads in its own way. */
  schema?: Schema;
  /** For work of the user, which a backup brings back: what to call it. */
  label?: string;
  /** For what two places may write at once. */
  merge?: MergeRule;
  /** A map, or a list, that grows with the years: see `src/store/entryRecords.ts`. */
  grows?: true;
}

interface SyncedRow extends LocalRow {
  label: string;
  merge: MergeRule;
}

/** Records with a key each: the name of the row, which ends in ":", and an id. */
export interface CollectionRow {
  label: string;
  merge: MergeRule;
  /** The list of ids that follows the account. */
  indexKey: string;
  /** The list of ids that stays on this device. */
  localIdsKey: string;
  /** Where an older store kept the whole collection as one array. */
  legacyKey?: string;
  /** The window event that tells of every change. */
  event: `qm-${string}`;
}

/** A word for it; or some texts, of which it is one; or the fields of an object that may have more. */
export type Schema = keyof Values | readonly string[] | { readonly [field: string]: Schema };

/** The words for schemas, with the types of their values. The records in them are not looked into. */
export interface Values {
  /** Kept as it stands, without quotation marks. */
  text: string;
  /** Kept as 1 or 0. */
  flag: boolean;
  number: number;
  texts: string[];
  list: readonly object[];
  object: object;
  mapOfTexts: Record<string, string>;
  mapOfNumbers: Record<string, number>;
  mapOfPoints: Record<string, { x: number; y: number }>;
  mapOfTextLists: Record<string, string[]>;
  mapOfObjects: Readonly<Record<string, object>>;
  mapOfLists: Readonly<Record<string, readonly object[]>>;
  mapOfMapsOfLists: Readonly<Record<string, Values['mapOfLists']>>;
  /** Of a collection: one of its records, and the list of their ids. */
  record: { id: string | number };
  ids: string[];
}

/** What becomes of a value that two devices, or two windows, have changed. */
export type MergeRule =
  /** Each device keeps its own. */
  | 'mine'
  /** The records of both devices hold; of one that both changed, the newer. */
  | 'byRecord'
  /** As byRecord, but a record that both changed is merged field by field. */
  | 'byField'
  /** As byRecord, for what nobody has written: marks, places, choices. */
  | 'marks'
  /** As marks, but of an entry that both changed, the one that the account had first. */
  | 'firstMarks'
  /** As byField, for texts of the Bible under the user's own titles. */
  | 'memoryLists'
  // As byField, but the user's own texts of these kinds are joined by their paragraphs.
  | 'points'
  | 'notes'
  | 'workflow'
  | 'bibliography'
  | 'sermonPlan'
  | 'illustrations'
  | 'timelines'
  | 'myStudy'
  | 'unsavedClass'
  | 'verseHistory'
  | 'searchHistory'
  | 'studyCollection'
  | 'sheet'
  | 'libraryCollections'
  | 'openDocument'
  | 'document'
  | 'sermon'
  | 'memoryProgress';

export const STORED_KEYS = {
  account: {
    // The order of the prefixes is fixed. Those without a schema hold nothing under their bare names.
    qm_verse: { isPrefix: true, merge: 'byRecord', label: 'verse records' },
    qm_verse_nav_history: { schema: 'list', merge: 'verseHistory', label: 'verse history' },
    qm_verse_history: { schema: 'list', merge: 'searchHistory', label: 'search history' },
    qm_verse_points: {
      isPrefix: true,
      grows: true,
      schema: 'mapOfObjects',
      merge: 'points',
      label: 'verse points',
    },
    qm_verse_points_on: { schema: 'flag', merge: 'mine', label: 'settings' },
    qm_study: { isPrefix: true, merge: 'byRecord', label: 'studies' },
    qm_study_collection: {
      schema: { items: 'list' },
      merge: 'studyCollection',
      label: 'collected study material',
    },
    // Which file of the account lies at which path: see `notePictures.ts`.
    qm_study_pictures: { schema: 'mapOfTexts', merge: 'firstMarks', label: 'pictures of notes' },
    // By path, the device that has another picture there.
    qm_study_pictures_differing: {
      schema: 'mapOfTexts',
      merge: 'marks',
      label: 'pictures of notes',
    },
    'qm_study_sheet:': {
      merge: 'sheet',
      label: 'study sheets',
      indexKey: 'qm_study_sheets',
      localIdsKey: 'qm_sheets_local_ids',
      event: 'qm-sheets-changed',
    },
    'qm_study_workflow:': {
      merge: 'workflow',
      label: 'study workflows',
      indexKey: 'qm_study_workflows',
      localIdsKey: 'qm_wf_local_ids',
      event: 'qm-study-workflows-changed',
    },
    qm_tags: { isPrefix: true, merge: 'byRecord', label: 'tags' },
    qm_library_tags: {
      isPrefix: true,
      grows: true,
      schema: 'mapOfLists',
      merge: 'byField',
      label: 'library tags',
    },
    qm_prefs: { isPrefix: true, merge: 'byRecord', label: 'settings' },
    qm_bible_prefs: { isPrefix: true, merge: 'byRecord', label: 'settings' },
    qm_collections: { isPrefix: true, merge: 'byRecord', label: 'collections' },
    qm_library_collections: {
      isPrefix: true,
      schema: 'list',
      merge: 'libraryCollections',
      label: 'library collections',
    },
    qm_library_assignments: {
      isPrefix: true,
      schema: 'object',
      merge: 'marks',
      label: 'library collections',
    },
    qm_citation: { isPrefix: true, merge: 'byRecord', label: 'citations' },
    qm_citation_settings: { schema: 'object', merge: 'marks', label: 'settings' },
    'qm_citation_entry:': {
      merge: 'bibliography',
      label: 'bibliography entries',
      indexKey: 'qm_citation_entry_ids',
      localIdsKey: 'qm_cite_local_ids',
      event: 'qm-citation-changed',
    },
    qm_highlights: {
      isPrefix: true,
      grows: true,
      schema: { scopes: 'mapOfLists' },
      merge: 'marks',
      label: 'highlights',
    },
    qm_bible_ink: {
      isPrefix: true,
      grows: true,
      schema: 'mapOfMapsOfLists',
      merge: 'marks',
      label: 'ink marks',
    },
    qm_margin_notes: {
      isPrefix: true,
      grows: true,
      schema: 'mapOfLists',
      merge: 'notes',
      label: 'margin notes',
    },
    qm_margin_notes_on: { schema: 'flag', merge: 'mine', label: 'settings' },
    qm_library_notes: {
      isPrefix: true,
      grows: true,
      schema: 'mapOfLists',
      merge: 'notes',
      label: 'library notes',
    },
    qm_library_notes_on: { schema: 'flag', merge: 'mine', label: 'settings' },
    qm_dialectical_notes: {
      isPrefix: true,
      grows: true,
      schema: 'mapOfLists',
      merge: 'notes',
      label: 'notes on debated verses',
    },
    qm_library_bookmarks: {
      isPrefix: true,
      grows: true,
      schema: 'mapOfLists',
      merge: 'marks',
      label: 'library bookmarks',
    },
    qm_library_hits_off: {
      isPrefix: true,
      schema: 'mapOfNumbers',
      merge: 'marks',
      label: 'settings',
    },
    qm_writing_doc: {
      isPrefix: true,
      schema: { blocks: 'list' },
      merge: 'openDocument',
      label: 'open document',
    },
    'qm_writing_doc:': {
      merge: 'document',
      label: 'documents',
      indexKey: 'qm_writing_doc_ids',
      localIdsKey: 'qm_writing_local_ids',
      event: 'qm-writing-docs-changed',
    },
    'qm.sermonPlanner': {
      isPrefix: true,
      schema: 'object',
      merge: 'sermonPlan',
      label: 'sermon plan',
    },
    qm_sermon_draft: { isPrefix: true, schema: 'object', merge: 'sermon', label: 'sermon draft' },
    qm_sermon_draft_document: {
      schema: { id: 'text', saved: 'text', sermon: 'text' },
      merge: 'openDocument',
      label: 'sermon draft',
    },
    qm_sermon_custom_workflows: {
      isPrefix: true,
      schema: 'mapOfObjects',
      merge: 'byField',
      label: 'sermon approaches',
    },
    quillmeridian_my_study: {
      isPrefix: true,
      schema: 'list',
      merge: 'byField',
      label: 'My Study items',
    },
    'quillmeridian_my_study:': {
      merge: 'myStudy',
      label: 'My Study items',
      indexKey: 'quillmeridian_my_study_ids',
      localIdsKey: 'qm_my_study_local_ids',
      legacyKey: 'quillmeridian_my_study',
      event: 'qm-my-study-changed',
    },
    quillmeridian_bible_class_creator: {
      isPrefix: true,
      schema: 'object',
      merge: 'byField',
      label: 'lesson',
    },
    quillmeridian_illustrations: {
      isPrefix: true,
      grows: true,
      schema: 'list',
      merge: 'illustrations',
      label: 'illustrations',
    },
    qm_custom_timelines: { isPrefix: true, schema: 'list', merge: 'timelines', label: 'timelines' },
    qm_timeline_event_edits: {
      isPrefix: true,
      schema: 'mapOfObjects',
      merge: 'timelines',
      label: 'timeline edits',
    },
    quillMeridianAddToMemory: { isPrefix: true, merge: 'byRecord', label: 'memory verses' },
    quillmeridian_memorization_custom_lists: {
      isPrefix: true,
      schema: 'mapOfObjects',
      merge: 'memoryLists',
      label: 'memory lists',
    },
    quillmeridian_memorization_progress: {
      isPrefix: true,
      schema: 'mapOfObjects',
      merge: 'memoryProgress',
      label: 'memory progress',
    },
    qm_morph_saved: { isPrefix: true, schema: 'list', merge: 'byField', label: 'saved searches' },
    'qm_morph_saved:': {
      merge: 'byField',
      label: 'saved searches',
      indexKey: 'qm_morph_saved_ids',
      localIdsKey: 'qm_morph_local_ids',
      legacyKey: 'qm_morph_saved',
      event: 'qm-morph-saved-changed',
    },
    qm_web_bookmarks: { isPrefix: true, merge: 'byRecord', label: 'web bookmarks' },
    'qm_web_bookmarks:': {
      merge: 'byField',
      label: 'web bookmarks',
      indexKey: 'qm_web_bookmarks_ids',
      localIdsKey: 'qm_webviewer_bookmark_local_ids',
      event: 'qm-web-bookmarks-changed',
    },
  },

  owner: {
    // The user's work
    qm_annotations: {
      grows: true,
      schema: { scopes: 'mapOfLists' },
      merge: 'marks',
      label: 'word marks',
    },
    qm_recent_ink: { schema: 'list', label: 'ink marks' },
    qm_note_drafts: { schema: 'object', label: 'unsaved notes' },
    'qm.notes.': { isPrefix: true, label: 'notes on verses' },
    qm_reading_plans: { schema: { plans: 'list' }, merge: 'byField', label: 'reading plans' },
    qm_unfinished_worksheets: { schema: 'list', label: 'unfinished worksheets' },
    qm_word_search_editions: { schema: 'mapOfNumbers', label: 'word searches' },
    'qm_my_study_versions:': { isPrefix: true, merge: 'marks', label: 'earlier versions' },
    'qm_unsaved_work:': { isPrefix: true },
    qm_workflow_drafts: { schema: 'list', label: 'unsaved workflows' },
    qm_curriculum_unsaved: { label: 'unsaved lessons' },
    'qm_curriculum_unsaved:': { isPrefix: true, merge: 'unsavedClass', label: 'unsaved lessons' },
    qm_form_drafts: { schema: 'mapOfObjects', label: 'unsaved forms' },
    quillmeridian_workspaces: { schema: 'list', label: 'saved workspaces' },
    'qm.chartFormats': { schema: 'list', label: 'saved chart formats' },
    qm_timeline_layer_edits: {
      schema: 'mapOfObjects',
      merge: 'timelines',
      label: 'changes to timeline layers',
    },
    'quillMeridian.citationBin.v1': { schema: 'list', label: 'citations' },
    'quillMeridian.citationBin.migrated': { schema: 'flag' },

    // Which document is open, and whether the account's text is still its own
    qm_writing_current: {},
    qm_writing_live_base: {},
    qm_writing_hashes: { schema: { live: 'text', base: 'text' } },
    qm_tour_writing: { schema: { id: 'text', ownId: 'text', texts: 'texts' } },
    qm_sheets_last: {},

    // Where the user was
    qm_session_panels: {},
    qm_dock_layout_v1: {},
    qm_lifecycle: {},
    qm_tab_scroll: {},
    qm_bible_book: { schema: 'text' },
    qm_bible_chapter: { schema: 'text' },
    qm_bible_place: { schema: 'object' },
    qm_last_word: { schema: { lang: ['greek', 'hebrew'], strongs: 'text' } },
    qm_open_books: { schema: 'list' },
    'quillmeridian-reading-progress': { schema: 'object', label: 'reading places' },
    qm_library_reader_book: {},
    qm_library_grid_scroll: {},
    qm_last_transcript: {
      schema: { content: 'list', footnotes: 'mapOfTexts' },
      label: 'last transcript',
    },
    qm_notes_last_open: { schema: 'text' },
    qm_webviewer_history: { schema: 'list' },
    qm_research_state: {},
    qm_threads_state_v1: {},

    // Settings
    qm_notes_folder_path: { schema: 'text' },
    qm_is_administrator: { schema: 'flag' },
    qm_popup_translation: { schema: 'text' },
    qm_library_view_v2: { schema: ['grid', 'cats', 'books'] },
    qm_tag_outline_order: { schema: 'mapOfTextLists' },
    qm_tag_outline_levels: { schema: 'mapOfObjects' },
    'quillMeridian.citationStyle.v1': { schema: 'text' },
    qm_cite_style: { schema: 'text' },
    qm_qmbot_scope: { schema: 'text' },
    'qm.greekLexicon': { schema: 'text' },
    'qm.hebrewLexicon': { schema: 'text' },
    qm_hebrew_view: { schema: ['text', 'breakdown'] },
    qm_breakdown_mode: { schema: ['outline', 'tree', 'sentence'] },
    qm_morph_mode: { schema: ['guided', 'advanced'] },
    qm_morph_note_closed: { schema: 'flag' },
    qm_wordstudy_note_closed: { schema: 'flag' },
    qm_character_course: { schema: { quarter: 'number', level: 'text' } },
    qm_ws_depth_open: { schema: 'texts' },
    qm_ws_panes_pinned: { schema: 'flag' },
    qm_ol_pos_legend: { schema: 'flag' },
    qm_word_card_pos: { schema: { left: 'number', top: 'number' } },
    qm_graph_positions: { schema: 'mapOfPoints' },
    qm_webviewer_prefs: { schema: 'object' },
    qm_webviewer_policy: { schema: 'object' },
    qm_tour_study: { schema: 'object' },
    qm_tour_done_: { isPrefix: true },
    qm_dev_dock: {},

    // Titles that only name a work better
    qm_better_titles: { schema: 'texts' },

    // What one screen leaves for another
    quillMeridianBibleTarget: { schema: 'object' },
    qm_notes_sent_to: {},
    qm_memory_open_list: {},
    qm_ms_open_pending: {},
    qm_account_open_section: {},

    // What is made again when it is lost
    qm_bible_backlinks: {},
    qm_bible_backlinks_owner: {},
    qm_bible_backlinks_stamps: {},
    qm_library_backlinks: { schema: 'mapOfLists' },
    qm_translations_v1: { schema: 'mapOfTexts' },
    qm_wikipedia_summary_cache: { schema: 'mapOfObjects' },

    // The store and the sync
    qm_kv_sync_queue: {},
    qm_kv_in_flight: {},
    qm_kv_held_keys: {},
    qm_notes_sync_queue: {},
    qm_notes_in_flight: {},
    qm_notes_ledger: {},
    qm_notes_retry: {},
    qm_notes_local_names: { schema: 'mapOfTexts' },
    qm_notes_pictures: { schema: 'mapOfObjects' },
    'qm_sync_base:': { isPrefix: true },
    'qm_set_aside:': { isPrefix: true, label: 'texts set aside' },
    'qm_damaged:': { isPrefix: true },
    qm_store_losses: { schema: 'texts' },
    qm_store_unsaved: {},
    'qm_store_unsaved:': { isPrefix: true },
    qm_store_round: {},

    // The log
    qm_crash_suspect: {},
    qm_homenav_log: {},
    qm_perf_log: {},
    qm_test_draft: {},
  },

  device: {
    qm_auth_session: {},
    qm_device_name: {},
    qm_data_owner: {},
    qm_data_journal: {},
    qm_fresh_signin: {},
    qm_crash_guard: {},
    qm_kv_seeded: { isPrefix: true, isOfAccount: true },
    qm_kv_sync_cursor: { isPrefix: true, isOfAccount: true },
    qm_notes_seeded: { isPrefix: true, isOfAccount: true },
    qm_notes_sync_cursor: { isPrefix: true, isOfAccount: true },

    qm_bible_night: { schema: 'flag' },
    qm_bible_translation: { schema: 'text' },
    qm_bible_preferences: { schema: 'object' },
    qm_bible_font_size: { schema: 'text' },
    qm_bible_font_size_set: { schema: 'flag' },
    qm_extra_cols: { schema: 'texts' },
    qm_margin_width: { schema: 'text' },
    qm_notes_panel_on: { schema: 'flag' },
    qm_ot_in_nt_on: { schema: 'flag' },
    qm_ms_layer_on: { schema: 'flag' },
    qm_basis_layer_on: { schema: 'flag' },
    qm_diff_layer_on: { schema: 'flag' },
    qm_layers_reset_v1: { schema: 'flag' },
    qm_ms_layer_reset_v1: { schema: 'flag' },
    readerFontSize: { schema: 'number' },
    qm_lib_tag_gutter: { schema: 'flag' },
    qm_show_ads: {},
    qm_mem_version: { schema: 'text' },
    qm_timeline_layer_on: { schema: 'texts' },
    qm_graph_theme: { schema: 'object' },
    qm_recorder_notice_seen: { schema: 'flag' },
    qm_search_models_notice_seen: { schema: 'flag' },
    qm_sidebar_rail: { schema: 'flag' },

    // Nothing reads these any more: what earlier versions left stays where it is.
    qm_library_view: {},
    qm_greek_parsing: {},
    quillmeridian_memorization_version: {},
    quillmeridian_xml_library: {},
  },
} as const satisfies StoredKeys;

type Rows = typeof STORED_KEYS;
type AllRows = Rows['account'] & Rows['owner'] & Rows['device'];

export type CollectionPrefix = Extract<keyof Rows['account'], `${string}:`>;

export type CollectionEvent = Rows['account'][CollectionPrefix]['event'];

/** The keys that hold one value of a known type. */
export type ValueKey = {
  [Key in keyof AllRows]: AllRows[Key] extends { schema: Schema } ? Key : never;
}[keyof AllRows];

/** The type of a key's value, as far as its row tells. */
export type ValueAt<Key extends ValueKey> = TypeOf<AllRows[Key]['schema']>;

/** The keys whose values are of this type. */
export type KeyWith<Value> = {
  [Key in ValueKey]: ValueAt<Key> extends Value ? Key : never;
}[ValueKey];

type TypeOf<Words> = Words extends keyof Values
  ? Values[Words]
  : Words extends readonly (infer Text)[]
    ? Text
    : { -readonly [Field in keyof Words]: TypeOf<Words[Field]> };

/** What a row says of one key, which may be any that begins with its name. */
export interface KeyRow extends LocalRow {
  follows: keyof StoredKeys;
  isOfAccount?: true;
  /** The key of the map that grows, of which this one keeps an entry. */
  entryOf?: string;
}

const rows = new Map([...rowsOf('account'), ...rowsOf('owner'), ...rowsOf('device')]);

const longestPrefixFirst = [...rows]
  .filter(([, row]) => row.isPrefix)
  .sort(([a], [b]) => b.length - a.length);

/** Undefined for a key that the product does not know, perhaps of another version. */
export function rowOf(key: string): KeyRow | undefined {
  const row = rows.get(key);
  if (row) return row;
  const [prefix, found] = longestPrefixFirst.find(([start]) => key.startsWith(start)) ?? [];
  // Only the records of a collection are alike.
  return found && (prefix?.endsWith(':') ? found : { ...found, schema: undefined });
}

function rowsOf(follows: keyof StoredKeys): [string, KeyRow][] {
  const all: [string, LocalRow | CollectionRow][] = Object.entries(STORED_KEYS[follows]);
  return all.flatMap(([name, row]) =>
    'indexKey' in row
      ? rowsOfCollection(name, row)
      : [[name, { ...row, follows }], ...(row.grows ? [rowOfEntries(name, row, follows)] : [])],
  );
}

function rowOfEntries(
  entryOf: string,
  { merge, label }: LocalRow,
  follows: keyof StoredKeys,
): [string, KeyRow] {
  return [`${entryOf}:`, { follows, isPrefix: true, entryOf, schema: 'object', merge, label }];
}

/** A list of ids has no label: one that is lost is made again from the records. */
function rowsOfCollection(prefix: string, row: CollectionRow): [string, KeyRow][] {
  const { merge, label, indexKey, localIdsKey } = row;
  return [
    [prefix, { follows: 'account', isPrefix: true, schema: 'record', merge, label }],
    [indexKey, { follows: 'account', schema: 'ids', merge: 'marks' }],
    [localIdsKey, { follows: 'owner', schema: 'ids' }],
  ];
}
