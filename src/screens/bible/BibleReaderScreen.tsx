/*
 * Puts the Bible reader together. One model, built from the screen's props and the root element,
 * is handed down through ReaderContext, so the header, the text, the search results and the
 * dialogs read and change the same state. Panels that are not needed at once are loaded on demand,
 * and most of them are mounted just while their part of the model asks for them. A search panel
 * takes the place of the chapter, whereas results on the left stand along with it.
 */
import '@fontsource/libre-baskerville/400.css';
import '@fontsource/libre-baskerville/400-italic.css';
import '@fontsource/libre-baskerville/700.css';

import { marks } from '@contract/marks';
import { versionLabel } from '@core/bible/versions';
import { useRef } from 'react';
import { LoadingField } from '@/kit/LoadingField';
import { ModuleShell } from '@/kit/ModuleShell';
import { onDemand } from '@/kit/onDemand';
import type { ScreenProps } from '@/kit/screenProps';
import { useTabVisible } from '@/kit/tabVisible';
import { refHeading } from '@/scripture/verseRef';
import { isPhoneApp } from '@/store/platform';
import styles from './BibleReaderScreen.module.css';
import { ChapterBar } from './body/ChapterBar';
import { ReadingBody } from './body/ReadingBody';
import { DebateCount } from './debates/DebateCount';
import { Header } from './header/Header';
import { ManuscriptsProvider } from './manuscripts/ManuscriptsProvider';
import { useReaderModel } from './model/useReaderModel';
import { ParallelsProvider } from './parallels/ParallelsProvider';
import { ReaderContext } from './reader';
import { usePrefetch } from './verseMenu/usePrefetch';
import { VerseNoteWindows } from './verseNotes/NoteClip';

/**
 * The dialog is a named export, while a lazily loaded component is taken from the default one, so
 * it is renamed on the way.
 */
const VerseCommentaryDialog = onDemand(async () => ({
  default: (await import('@/shared/library/commentaries/VerseCommentaryDialog'))
    .VerseCommentaryDialog,
}));

const SearchResults = onDemand(() => import('./search/SearchResults'));
const InkTools = onDemand(() => import('./ink/InkTools'));
const PhoneNotes = onDemand(() => import('./phoneNotes/PhoneNotes'));
const VerseAssistantSheet = onDemand(
  () => import('./verseMenu/VerseAssistantSheet'),
  <LoadingField />,
);
const MarginDialogs = onDemand(() => import('./marginNotes/MarginDialogs'));

/** A narrow pane has no room to give away. */
const INSET = { p: 'clamp(8px, 5% - 8px, 24px)' };

// Asked for ahead of the first chapter, which would otherwise be set twice.
for (const style of ['400', 'italic 400', '700'])
  document.fonts?.load(`${style} 1em "Libre Baskerville"`);

/**
 * The shell has to stand outside, as the reader inside it is what calls the model's hooks and
 * provides the context.
 */
export default function BibleReaderScreen(screen: ScreenProps<'BIBLE TEXTS'>) {
  return (
    <ModuleShell contentSx={INSET}>
      <BibleReader {...screen} />
    </ModuleShell>
  );
}

function BibleReader(screen: ScreenProps<'BIBLE TEXTS'>) {
  const root = useRef<HTMLDivElement>(null);
  // The model gets the ref and not the element, because the element does not exist yet during the
  // first render.
  const reader = useReaderModel(screen, root);
  const { book, chapter } = reader.reference;
  // A hidden tab stays mounted, so the ink tools and phone notes are taken away by hand while
  // another tab is in front.
  const isVisible = useTabVisible();
  usePrefetch(reader.reference);
  const { layers, verseNotes } = reader;
  // The margins layer is enough by itself, even with nothing written yet. The notes layer counts
  // when at least one note cites the chapter.
  const hasPhoneNotes =
    isPhoneApp() && (layers.margins || (layers.notes && verseNotes.citations.length > 0));

  return (
    <ReaderContext value={reader}>
      <div
        ref={root}
        className={styles.screen}
        {...{ [marks.noAutolink]: '1', [marks.keepsPlace]: '1' }}
      >
        <div className={`${styles.immersiveTitle} qm-immersive-title`}>
          {versionLabel(reader.version)} · {refHeading({ book, chapter })}
        </div>
        <Header />
        <ManuscriptsProvider>
          <ParallelsProvider>
            {(reader.search.panel || reader.search.left) && <SearchResults />}
            {!reader.search.panel && (
              <>
                <DebateCount />
                <ReadingBody />
              </>
            )}
          </ParallelsProvider>
        </ManuscriptsProvider>
        <ChapterBar />
      </div>
      {isVisible && <InkTools />}
      {isVisible && hasPhoneNotes && <PhoneNotes />}
      {verseNotes.open && <VerseNoteWindows />}
      {reader.marginNotes.dialog && <MarginDialogs />}
      {reader.askedVerse && <VerseAssistantSheet {...reader.askedVerse} />}
      {reader.commentaries && (
        <VerseCommentaryDialog
          {...reader.commentaries}
          book={book}
          chapter={chapter}
          onClose={reader.actions.closeCommentaries}
        />
      )}
    </ReaderContext>
  );
}
