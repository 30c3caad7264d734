/*
 * Keeps named morphology searches in a synced collection and hands them out in a form the search
 * screen can rely on. Records are stored as given and repaired on each listing, so damaged data is
 * mended in the returned copy and not in the store. Saving and removing both return the fresh
 * list.
 */
import type { GuidedLemma, GuidedSearch, GuidedWord } from '@contract/morphologySearch';
import { isPlainObject } from '@core/isPlainObject';
import { guidedWord, newGuidedSearch } from '@core/morphology/corpus/guidedSearch';
import { corpusScopes } from '@core/morphology/corpus/scopes';
import { withFields } from '@/store/fields';
import { createSyncedCollection } from '@/store/syncedCollection';
import { newRecordId } from '@/utils/ids';

export interface SavedMorphSearch {
  id: string;
  title: string;
  g: GuidedSearch;
  savedAt: string;
}

const MOST_SAVED = 30;

const searches = createSyncedCollection<SavedMorphSearch>('qm_morph_saved:', {
  normalize: (saved) => withFields(saved, { title: '', savedAt: '' }),
});

export const { subscribe: subscribeSavedSearches } = searches;

/** The newest first, without those in a text that is not here. */
export function listSavedSearches(): SavedMorphSearch[] {
  // The text is checked before the repair, which fills gaps from a new search. ISO times sort as
  // text; a record without one comes last and is the first to go over the limit.
  return searches
    .list()
    .filter(({ g }) => isPlainObject(g) && Object.keys(corpusScopes).includes(g.lang))
    .map((saved) => ({ ...saved, g: soundSearch(saved.g) }))
    .sort((a, b) => b.savedAt.localeCompare(a.savedAt));
}

/** Takes the place of an earlier one of the same title. */
export function saveSearch(title: string, g: GuidedSearch): SavedMorphSearch[] {
  // Looks through the stored records, so an earlier one that the list leaves out is replaced too.
  const earlier = searches.list().filter((saved) => saved.title === title);
  for (const { id } of earlier) searches.remove(id);
  const { seedStrong, ...search } = g;
  const savedAt = new Date().toISOString();
  searches.put({ id: newRecordId('m', 4), title, g: search, savedAt });
  // Runs after the new one is stored, so that it counts: of 31 listed, the one at index 30 is
  // removed.
  for (const { id } of listSavedSearches().slice(MOST_SAVED)) searches.remove(id);
  return listSavedSearches();
}

export function removeSavedSearch(id: string): SavedMorphSearch[] {
  searches.remove(id);
  return listSavedSearches();
}

/**
 * A start that is missing here turns into "word" when its search is listed.
 */
const STARTS: GuidedSearch['start'][] = ['word', 'form', 'use', 'pattern', 'reading'];

function soundSearch(stored: GuidedSearch): GuidedSearch {
  const { seedStrong, ...search } = withFields(stored, newGuidedSearch('word'));
  // Entries that are not objects are dropped; if none remain, one blank word takes their place.
  const words = search.words.filter(isPlainObject).map(soundWord);
  return {
    ...search,
    start: STARTS.includes(search.start) ? search.start : 'word',
    words: words.length > 0 ? words : [guidedWord()],
    agree: search.agree.filter(isText),
  };
}

/**
 * Lemma and feats have their own checks; of the other fields, those that are texts stay.
 */
function soundWord({ lemma, feats, ...uses }: Partial<GuidedWord>): GuidedWord {
  return guidedWord({ ...textsOf(uses), lemma: soundLemma(lemma), feats: textsOf(feats) });
}

/** What else is known of the word is looked up when the search opens. */
function soundLemma(lemma: GuidedLemma | null | undefined): GuidedLemma | null {
  if (!isPlainObject(lemma)) return null;
  const { kind, value } = lemma;
  // The value may be one text or a list of them. A missing one fails the first test, before its
  // length is read; an empty list passes that test and fails on length.
  const isNamed = [value].flat().every(isText) && value.length > 0;
  // Kind and value come after the spread, because textsOf drops a value that is a list.
  return isNamed && (kind === 'lemma' || kind === 'strong')
    ? { ...textsOf(lemma), kind, value }
    : null;
}

const isText = (value: unknown) => typeof value === 'string';

function textsOf(record: unknown): Record<string, string> {
  const fields = isPlainObject(record) ? Object.entries(record) : [];
  return Object.fromEntries(fields.filter((field): field is [string, string] => isText(field[1])));
}
