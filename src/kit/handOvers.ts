/**
 * Some screens are told what to show by a name that anyone may set: a stored key or a global for the
 * one that is yet to load, and an event for the one that is open. `openScreen` sets them for all of
 * ours, and each is taken once.
 */
import { emit } from '@contract/events';
import type { ModuleKey, NavDataOf } from '@contract/navigation';
import { type ChapterRef, isSameChapter } from '@core/bible/chapters';
import { kvStore } from '@/store/kvStore';
import { requestMemoryList } from '@/store/memoryLists';
import { tryTo } from '@/utils/errorReports';

declare global {
  /** The word at which the Hebrew Lexicon opens. */
  var __quillMeridian_openHebrewLemma: string | null | undefined;
}

const ACCOUNT_SECTION = 'qm_account_open_section';
/** The screen that offers the way back to the notes. */
const SENT_BY_NOTES = 'qm_notes_sent_to';
/** Holds "John|7|53" when its manuscripts are to be shown. */
const MANUSCRIPTS_VERSE = 'qm_ms_open_pending';

type HandOvers = { [K in ModuleKey]?: (data: NavDataOf<K>) => NavDataOf<K> };

/** Each gives the data that still goes to the screen itself. */
const handOvers: HandOvers = {
  ACCOUNT(data) {
    const section = data.citations ? 'preferences' : data.section;
    if (section)
      tryTo('keep the section to open', () => sessionStorage.setItem(ACCOUNT_SECTION, section));
    return data;
  },
  'BIBLE TEXTS'({ manuscripts, fromDebate, ...place }) {
    const { book, chapter, verse } = place;
    if (place.fromNotes) kvStore.setItem(SENT_BY_NOTES, 'BIBLE TEXTS');
    if (fromDebate !== undefined) {
      const origin = { source: 'debate', debateTitle: fromDebate, timestamp: Date.now() };
      kvStore.setJSON('quillMeridianBibleTarget', { book, chapter, verse, ...origin });
    }
    if (manuscripts) {
      kvStore.setItems([
        ['qm_ms_layer_on', '1'],
        ['qm_ms_layer_reset_v1', '1'],
      ]);
      tryTo('keep the verse to open', () =>
        localStorage.setItem(MANUSCRIPTS_VERSE, [book, chapter, verse].join('|')),
      );
      emit('qm-ms-layer-on');
    }
    return place;
  },
  'HEBREW LEXICON'({ strongs, ...data }) {
    if (strongs) {
      globalThis.__quillMeridian_openHebrewLemma = strongs;
      emit('quillmeridian:openHebrewLemma', { strongs });
    }
    return data;
  },
  LIBRARY(data) {
    const { openBookId, chapterIndex, fromNotes } = data;
    if (fromNotes) kvStore.setItem(SENT_BY_NOTES, 'LIBRARY');
    if (openBookId && chapterIndex !== undefined)
      emit('openLibraryBook', { bookId: String(openBookId), chapterIndex });
    return data;
  },
  MEMORIZE(data) {
    if (data.openMemoryList) requestMemoryList(data.openMemoryList);
    return data;
  },
  NOTES(data) {
    if (data.openNotePath) kvStore.setItem('qm_notes_last_open', data.openNotePath);
    return data;
  },
  'SERMON CREATOR'({ startOn, ...data }) {
    if (startOn) emit('qm-start-sermon', startOn);
    return data;
  },
};

export function handOver<K extends ModuleKey>(
  module: K,
  data: NavDataOf<K> | null | undefined,
): NavDataOf<K> | null | undefined {
  return (data && handOvers[module]?.(data)) ?? data;
}

export function takeAccountOpenSection(): string | null {
  const section = sessionStorage.getItem(ACCOUNT_SECTION);
  sessionStorage.removeItem(ACCOUNT_SECTION);
  return section;
}

export function takeRequestedHebrewLemma(): string | null {
  const strongs = globalThis.__quillMeridian_openHebrewLemma ?? null;
  globalThis.__quillMeridian_openHebrewLemma = null;
  return strongs?.trim() || null;
}

/** The verse of this chapter whose manuscripts were asked for. */
export function takeManuscriptsVerse(shown: ChapterRef): number | undefined {
  const [book = '', chapter, verse] =
    tryTo('read the verse to open', () => localStorage.getItem(MANUSCRIPTS_VERSE))?.split('|') ??
    [];
  if (!verse || !isSameChapter({ book, chapter: Number(chapter) }, shown)) return undefined;
  tryTo('forget the verse to open', () => localStorage.removeItem(MANUSCRIPTS_VERSE));
  return Number(verse) || undefined;
}
