import { emit } from '@contract/events';
import type { NavDataOf, ScreenTarget } from '@contract/navigation';
import { normalizeBookName } from '@core/search/bookAliases';
import { normalizeWordKey } from '@core/text/wordLanguage';
import type { MouseEvent } from 'react';
import { isPhoneWidth } from '@/kit/phoneWidth';
import type { ScreenProps } from '@/kit/screenProps';
import type { VersePopupControls } from '@/scripture/popup/useVersePopup';
import { corpusIndex, type StrongsWord } from '@/shared/search/corpusIndex/corpusIndex';
import { type StudyResult, studyCollection } from '@/store/study/studyCollection';
import type { Verse, VerseTab } from './verseTab';

type Navigation = Pick<ScreenProps<'VERSE STUDY'>, 'onNavigate' | 'onOpenInSplit'>;

export type StudyActions = ReturnType<typeof createActions>;

/** So long a first click waits for a second one. */
const DOUBLE_CLICK_MS = 220;

/** What the panels and the search bar do; the same object for the life of the screen. */
export function createActions(
  tab: VerseTab,
  navigation: { current: Navigation },
  popup: VersePopupControls | null,
) {
  let preview: ReturnType<typeof setTimeout> | undefined;

  /** The Bible goes along beside this screen. A narrow window has room for one of them. */
  function showInBible(verse: Verse | undefined): void {
    if (!verse || isPhoneWidth()) return;
    navigation.current.onOpenInSplit('BIBLE TEXTS', verse, { staysInView: true });
  }

  function openInBible(place: NavDataOf<'BIBLE TEXTS'>): void {
    navigation.current.onNavigate('BIBLE TEXTS', place);
  }

  return {
    openInPanel: (target: ScreenTarget) => emit('qm-open-in-quadrant', target),
    showInBible,
    openInBible,

    goBack: () => showInBible(tab.goBack()),
    goForward: () => showInBible(tab.goForward()),

    goToVerse(typed: string): void {
      const { book, chapter, verse } = corpusIndex.looksLikeReference(typed) ?? {};
      const place = `${normalizeBookName(book) ?? book} ${chapter}:${verse ?? 1}`;
      if (tab.study(place, { span: tab.state.get().span }))
        showInBible(tab.state.get().verse ?? undefined);
    },

    openWord: ({ strongs, lemma, lang }: StrongsWord) =>
      emit('qm-open-lexicon', { ...normalizeWordKey({ strongs, lemma, lang }) }),

    /** Puts a search result among the study material, and opens it. */
    gather(result: StudyResult): void {
      studyCollection.addItem(result);
      emit('qm-open-study-list');
      if (result.nav?.module) emit('qm-open-in-quadrant', result.nav as ScreenTarget);
    },

    previewVerse({ book, chapter, verse }: Verse, { currentTarget, clientX, clientY }: MouseEvent) {
      preview ??= setTimeout(() => {
        preview = undefined;
        popup?.showPopup(book, chapter, verse, { target: currentTarget, clientX, clientY });
      }, DOUBLE_CLICK_MS);
    },

    openPreviewed(verse: Verse): void {
      clearTimeout(preview);
      preview = undefined;
      popup?.hidePopup();
      openInBible(verse);
    },
  };
}
