import { nameSameVerse, readPassages } from '@core/search/passages';
import { useState } from 'react';
import { useWhenBuilt } from '@/kit/ContentGate';
import { useFormDraft } from '@/kit/formDraft';
import { offerUndo } from '@/kit/offerUndo';
import { BIBLE_SEARCH } from '@/shared/search/bible/searchContent';
import type { MemoryVerse } from '@/store/memoryLists';
import { storedValue, useStored } from '@/store/storedValue';
import { failedTo } from '@/utils/errorReports';
import { saveMemoryList } from './lists';
import { lookUpVerses } from './lookUpVerses';

export const VERSIONS = ['KJV', 'ASV'];

const memoryVersion = storedValue('qm_mem_version', {
  fallback: 'KJV',
  normalize: (version) => (VERSIONS.includes(version) ? version : 'KJV'),
});

interface Draft {
  name: string;
  reference: string;
  text: string;
  /** Where the text was found, until another reference is typed. */
  place?: string;
  /** Where the text was found that the user has made their own: it is not looked up again. */
  changedFrom?: string;
  /** Whose words they are, also when the user has changed some of them. */
  foundIn?: string;
  verses: MemoryVerse[];
}

const EMPTY: Draft = { name: '', reference: '', text: '', verses: [] };
const NO_TEXT = { text: '', place: undefined, foundIn: undefined, changedFrom: undefined };

/** A memorization list that is being put together, verse by verse. */
export function useNewList() {
  const version = useStored(memoryVersion);
  const { fields, field, type, end } = useFormDraft('memory list', EMPTY);
  const [isSearching, setSearching] = useState(false);
  const { name, reference, text, place, changedFrom, foundIn = version, verses } = fields;
  const isAsFound = place !== undefined && !changedFrom;
  const source = [
    isAsFound && place !== reference && place,
    foundIn !== version && `the ${foundIn}`,
  ];
  const origin = source.filter(Boolean).join(' in ');

  useWhenBuilt(BIBLE_SEARCH.path, () => void (text || fillIn()));

  async function lookUp(wanted: string, inVersion = version) {
    setSearching(true);
    const found = await lookUpVerses(wanted, inVersion).catch(failedTo('look up the verses'));
    setSearching(false);
    return found;
  }

  async function fillIn(): Promise<void> {
    const found = await lookUp(reference);
    if (!found || memoryVersion.get() !== version) return;
    type((now) =>
      now.reference === reference && now.text === text
        ? { ...NO_TEXT, ...found, foundIn: version }
        : {},
    );
    if (text)
      offerUndo('Verse text replaced', () =>
        type({ reference, text, place, changedFrom, foundIn: fields.foundIn }),
      );
  }

  /** The words of one verse must not be learned as another's. */
  function changeReference(reference: string): void {
    type({ reference, place: undefined, ...(isAsFound && NO_TEXT) });
  }

  function changeText(text: string): void {
    type(text.trim() ? { text, changedFrom: place ?? changedFrom } : { ...NO_TEXT, text });
  }

  /** The words of one version must not be learned as another's. */
  async function chooseVersion(chosen: string): Promise<void> {
    memoryVersion.set(chosen);
    const found = isAsFound && (await lookUp(place, chosen));
    if (!found) return;
    type((now) => (now.place === place ? { text: found.text, foundIn: chosen } : {}));
  }

  const typed = { ref: place ?? reference.trim(), text: text.trim(), version: foundIn };
  const isTyped = Boolean(typed.ref && typed.text);
  /** With the verse that is being typed. */
  const allVerses = isTyped ? [...verses, typed] : verses;

  /** What stands there is the text of the reference, perhaps in the user's own words. */
  const hasTextOfReference =
    isTyped && Boolean(place || !changedFrom || nameSameVerse(changedFrom, reference));

  function addVerse(): void {
    type({ ...NO_TEXT, reference: '', verses: allVerses });
  }

  function removeVerse(verse: MemoryVerse): void {
    type({ verses: verses.filter((other) => other !== verse) });
  }

  /** Gives the id of the list. */
  async function save(): Promise<string> {
    const found = !isTyped && readPassages(reference) && (await lookUp(reference));
    const last = found ? [{ ref: found.place, text: found.text, version }] : [];
    const id = saveMemoryList(name.trim(), [...allVerses, ...last]);
    end();
    return id;
  }

  return {
    fields,
    field,
    version,
    /** Whose words the text has, where that is not plain to see. */
    origin,
    isSearching,
    isTyped,
    isEmpty: allVerses.length === 0,
    hasTextOfReference,
    fillIn,
    changeReference,
    changeText,
    chooseVersion,
    addVerse,
    removeVerse,
    save,
  };
}
