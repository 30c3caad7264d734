import type { NavDataOf, ScreenTarget } from '@contract/navigation';
import { normalizeWordKey } from '@core/text/wordLanguage';
import type { MouseEvent } from 'react';
import { openScreen } from '@/kit/openScreen';
import { isPhoneWidth } from '@/kit/phoneWidth';
import type { VersePopupControls } from '@/scripture/popup/useVersePopup';
import type { StrongsWord } from '@/shared/search/corpusIndex/corpusIndex';
import { type StudyResult, studyCollection } from '@/store/study/studyCollection';
import type { Verse, VerseTab } from './verseTab';

export type StudyActions = ReturnType<typeof createActions>;

/** So long a first click waits for a second one. */
const DOUBLE_CLICK_MS = 220;

/** What the panels and the search bar do; the same object for the life of the screen. */
export function createActions(tab: VerseTab, popup: VersePopupControls | null) {
  let preview: ReturnType<typeof setTimeout> | undefined;

  /** The Bible goes along beside this screen. A narrow window has room for one of them. */
  function showInBible(verse: Verse | undefined): void {
    if (!verse || isPhoneWidth()) return;
    openScreen('BIBLE TEXTS', verse, 'alongside');
  }

  function openInBible(place: NavDataOf<'BIBLE TEXTS'>): void {
    openScreen('BIBLE TEXTS', place);
  }

  return {
    showInBible,
    openInBible,

    goBack: () => showInBible(tab.goBack()),
    goForward: () => showInBible(tab.goForward()),

    goToVerse(typed: string): void {
      if (tab.study(typed, { span: tab.state.get().span }))
        showInBible(tab.state.get().verse ?? undefined);
    },

    openWord: ({ strongs, lemma, lang }: StrongsWord) =>
      openScreen('LEXICON', normalizeWordKey({ strongs, lemma, lang }), 'otherPane'),

    /** Puts a search result among the study material, and opens it. */
    gather(result: StudyResult): void {
      studyCollection.addItem(result);
      openScreen('STUDY MATERIAL', null, 'otherPane');
      const { module, data } = (result.nav ?? {}) as Partial<ScreenTarget>;
      if (module) openScreen(module, data, 'otherPane');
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
