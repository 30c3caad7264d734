/**
 * Whatever two people write into one record at the same time, each of their sentences is afterwards
 * in the record, in a copy that its screen lists, or among what was set aside.
 */
import { rowOf, type STORED_KEYS } from '@contract/storedKeys';
import { isPlainObject } from '@core/isPlainObject';
import { expect, test } from 'vitest';
import { addRecords } from '../backup/records';
import { resolveConflict } from '../conflicts';
import { kvStore } from '../kvStore';
import { syncRuleFor } from '../syncRules';
import { listSetAside } from './bringBack';

/** Stands for each text that a person writes. */
const WORDS = 'Written here';
/**
 * One id for both sides, so that their parts meet as the same record; the cases also put it behind
 * each name that ends in a colon, as in qm_study_sheet:a.
 */
const id = 'a';
const note = { text: WORDS, created: 1 };
const event = {
  title: WORDS,
  year: WORDS,
  summary: WORDS,
  whyMatters: WORDS,
  userNotes: WORDS,
  refs: [WORDS],
};
const sermon = {
  sermonTitle: WORDS,
  textPassage: WORDS,
  introduction: WORDS,
  conclusion: WORDS,
  mainPoints: [WORDS],
  mainPointDetails: [WORDS],
};
/**
 * The empty dropdown holds no sentence, the other three texts get one each; savedClass lists the
 * question twice, which makes six.
 */
const question = { dropdown: '', custom: WORDS, answer: WORDS, followup: WORDS };
const lesson = { title: WORDS, objectives: WORDS, questions: WORDS, books: [{ quote: WORDS }] };
/**
 * Becomes a JSON string in the body of a curriculum document, so its words lie in JSON within
 * JSON. The sentences put in for them need no escaping, which keeps the inner text parseable.
 */
const savedClass = {
  type: 'standardBibleClass',
  lessons: [{ week: 1, title: WORDS, content: WORDS }],
  standardLesson: lesson,
  openingQuestions: [question, question],
};
const tool = { module: 'BIBLE', label: WORDS };
const step = { id, title: WORDS, instruction: WORDS, placeholder: WORDS, tool };

/** What a synced row keeps, and where the words of both must be; null where nobody writes. */
const samples: Record<keyof typeof STORED_KEYS.account, [Place, ...unknown[]] | null> = {
  qm_verse: ['aside', [{ id, text: WORDS }]],
  qm_verse_nav_history: null,
  qm_verse_history: null,
  qm_verse_points: ['record', { 'John:3:16': { 1: WORDS, 2: WORDS } }],
  qm_verse_points_on: null,
  qm_study: ['aside', [{ id, text: WORDS }]],
  qm_study_pictures: null,
  qm_study_pictures_differing: null,
  qm_study_collection: ['aside', { items: [{ id, title: WORDS }] }],
  'qm_study_sheet:': ['record', { id, title: WORDS, items: [{ id, kind: 'text', html: WORDS }] }],
  'qm_study_workflow:': [
    'copy',
    { id, name: WORDS, description: WORDS, phases: [{ id, title: WORDS, steps: [step] }] },
  ],
  qm_tags: ['aside', [{ id, tag: WORDS }]],
  qm_library_tags: ['record', { 1: [{ id, tag: WORDS }] }],
  qm_prefs: ['aside', WORDS],
  qm_bible_prefs: ['aside', WORDS],
  qm_collections: ['aside', [{ id, text: WORDS }]],
  qm_library_collections: ['record', [{ id, name: WORDS }]],
  qm_library_assignments: null,
  qm_citation: ['aside', [{ id, text: WORDS }]],
  qm_citation_settings: null,
  'qm_citation_entry:': ['record', { id, overrides: { title: WORDS, publisher: WORDS } }],
  qm_highlights: null,
  qm_bible_ink: null,
  qm_margin_notes: ['record', { 'John:3': [{ id, ...note }] }],
  qm_margin_notes_on: null,
  qm_library_notes: ['record', { '1:0:0': [{ id, ...note }] }],
  qm_library_notes_on: null,
  qm_dialectical_notes: ['record', { 'Acts 2:38': [{ id, ...note }] }],
  qm_library_bookmarks: null,
  qm_library_hits_off: null,
  // Its text stands in the record of the document.
  qm_writing_doc: null,
  'qm_writing_doc:': [
    'copy',
    { id, title: WORDS, doc: { title: '', blocks: [{ id, html: WORDS }] } },
  ],
  'qm.sermonPlanner': [
    'record',
    {
      entries: { '2026-04-05': { topic: WORDS, text: WORDS, series: WORDS, notes: WORDS } },
      events: { '2026-04-05': [WORDS] },
    },
  ],
  qm_sermon_draft_document: null,
  qm_sermon_draft: ['copy', sermon],
  qm_sermon_custom_workflows: ['record', { a: { id, name: WORDS, structure: [{ title: WORDS }] } }],
  quillmeridian_my_study: ['aside', [{ id, title: WORDS, body: WORDS }]],
  'quillmeridian_my_study:': [
    'copy',
    { id, category: 'notes', title: WORDS, body: WORDS, tags: [WORDS] },
    { id, category: 'sermon', title: WORDS, body: WORDS, sermonData: sermon },
    { id, category: 'curriculum', title: WORDS, body: JSON.stringify(savedClass) },
  ],
  quillmeridian_bible_class_creator: ['aside', { savedLessons: [{ id, lesson }] }],
  quillmeridian_illustrations: [
    'record',
    [{ id, title: WORDS, content: WORDS, source: WORDS, tags: [WORDS] }],
  ],
  qm_custom_timelines: [
    'record',
    [{ id, title: WORDS, description: WORDS, entries: [{ id, ...event }] }],
  ],
  qm_timeline_event_edits: ['record', { flood: event }],
  quillMeridianAddToMemory: ['aside', [{ id, text: WORDS }]],
  quillmeridian_memorization_custom_lists: ['record', { a: { title: WORDS, verses: [] } }],
  quillmeridian_memorization_progress: null,
  qm_morph_saved: ['record', [{ id, title: WORDS }]],
  'qm_morph_saved:': ['record', { id, title: WORDS }],
  qm_web_bookmarks: ['aside', [{ id, text: WORDS }]],
  'qm_web_bookmarks:': ['record', { id, title: WORDS, folder: '', tags: [WORDS] }],
};
/**
 * With "record" the merged value holds all the words and nothing is set aside; with "copy"
 * keepLoser makes copies of what is set aside; with "aside" it makes none.
 */
type Place = 'record' | 'copy' | 'aside';

/**
 * Each value after the place is a case of its own, so the three documents of My Study give three.
 * A null sample has no values and gives none.
 */
const cases = Object.entries(samples).flatMap(([name, sample]) => {
  const key = name.endsWith(':') ? name + id : name;
  const [place, ...values] = sample ?? ['record' as const];
  return values.map((value) => ({ key, place, value }));
});

/**
 * Numbers the places where WORDS stands, so that a single lost text shows: two verse points become
 * "Sentence 1 of the desk." and "Sentence 2 of the desk.". A value that is a string is taken as it
 * is, without JSON quotes.
 */
function written(value: unknown, who: string): { text: string; sentences: string[] } {
  const sentences: string[] = [];
  const text = (typeof value === 'string' ? value : JSON.stringify(value)).replaceAll(WORDS, () => {
    sentences.push(`Sentence ${sentences.length + 1} of the ${who}.`);
    return sentences.at(-1) ?? '';
  });
  return { text, sentences };
}

test.each(cases)('$key keeps the words of both in the $place', ({ key, place, value }) => {
  // The base has words of its own, "Sentence 1 of the .", so every text differs in all three
  // versions and both sides have changed it.
  const [mine, theirs, base] = [
    written(value, 'desk'),
    written(value, 'laptop'),
    written(value, ''),
  ];
  const merge = (one: string, other: string) =>
    resolveConflict(key, { mine: one, theirs: other, base: base.text });
  const { keepLoser } = syncRuleFor(key) ?? {};

  const { value: merged, aside } = merge(mine.text, theirs.text);
  const copies = aside.flatMap((text) => keepLoser?.(text, 'desk') ?? []);
  // Where a rule has keepLoser, its copies are searched in place of the raw version, so words that
  // a copy drops show up as lost.
  const found = JSON.stringify([merged, keepLoser ? copies : aside]);
  expect([...mine.sentences, ...theirs.sentences].filter((it) => !found.includes(it))).toEqual([]);
  // In pairs: "record" expects false and false, "copy" true and true, "aside" true and false.
  expect([aside.length > 0, copies.length > 0]).toEqual([place !== 'record', place === 'copy']);

  // Whoever meets the joined record with an earlier one keeps it.
  for (const { text } of place === 'record' ? [mine, theirs] : [])
    expect(merge(text, merged ?? '').value).toBe(merged);
});

const DAYS = ['2026-01-01T00:00:00.000Z', '2026-02-02T00:00:00.000Z'];

function writtenOn(day: string | undefined, value: unknown, who: string) {
  // Puts the day on each object with an id, at any depth; those without one stay undated. The
  // replacer is called for what is in the object it returns, not for that object again, so this
  // ends.
  const dated = JSON.stringify(value, (_, part) =>
    isPlainObject(part) && part.id !== undefined ? { ...part, updatedAt: day } : part,
  );
  // Parsed first, because the JSON of a plain text would otherwise be taken for the text itself,
  // quotes and all.
  return written(JSON.parse(dated), who);
}

/** All that screens show: the record, its copies, and what the Sync panel lists. */
function shownWords(key: string): string {
  // A qm_ key counts only if it shares the row of the key under test; keys that begin otherwise,
  // such as those of My Study, count in every case.
  const isOfKind = (other: string) => !other.startsWith('qm_') || rowOf(other) === rowOf(key);
  const texts = kvStore.keys().filter(isOfKind).map(kvStore.getItem);
  return JSON.stringify([texts, listSetAside().map(({ text }) => text)]);
}

test.each(cases)(
  '$key keeps the words of a backup and of this device, whatever the clocks said',
  async ({ key, value }) => {
    // Places in DAYS for this device and the backup: older here, newer here, and equal, where the
    // time can't pick a side.
    for (const [here, there] of [
      [0, 1],
      [1, 0],
      [0, 0],
    ] as const) {
      // Each round writes the same sentences, so what an earlier round left in the store would
      // hide a loss in this one.
      kvStore.clearAll();
      const [mine, theirs] = [
        writtenOn(DAYS[here], value, 'desk'),
        writtenOn(DAYS[there], value, 'backup'),
      ];
      kvStore.setItem(key, mine.text);
      await addRecords([[key, theirs.text]]);
      const shown = shownWords(key);
      expect([...mine.sentences, ...theirs.sentences].filter((it) => !shown.includes(it))).toEqual(
        [],
      );
      // Adding the same backup again gives an empty answer and changes nothing that is shown, so
      // no copies pile up.
      expect(await addRecords([[key, theirs.text]])).toEqual({});
      expect(shownWords(key)).toBe(shown);
    }
  },
);
