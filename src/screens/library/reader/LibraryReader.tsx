/**
 *     header
 *     contents │ hit bar          │ notes that
 *              │ the section      │ link here
 */
import { marks } from '@contract/marks';
import { useCallback } from 'react';
import { BibliographyButton } from '@/shared/library/bibliography/BibliographyButton';
import { PersonCard } from '@/shared/library/people/PersonCard';
import { BacklinksPanel } from './backlinks/BacklinksPanel';
import { EmptyBook, PassageNotFound, ResumeNotice } from './body/notices';
import { ReadingArea } from './body/ReadingArea';
import { ContentsPanel } from './contents/ContentsPanel';
import { HighlightContext, ReaderContext } from './context';
import { ReaderHeader } from './header/ReaderHeader';
import { HitBar } from './hits/HitBar';
import { setHitsOff } from './hits/hitsOff';
import styles from './LibraryReader.module.css';
import { readingPercent } from './model/openBook';
import { passOverTitles } from './model/passOver';
import { type BookSource, useBookSource } from './model/useBookSource';
import { useReaderModel } from './model/useReaderModel';
import { useSectionKeys } from './model/useSectionKeys';
import { VisitRecorder } from './position/VisitRecorder';
import type { LibraryReaderProps } from './props';
import { SelectionReadAloud } from './speech/SelectionReadAloud';
import { ReaderTagOutline } from './tagOutline/ReaderTagOutline';
import { themeVariables } from './theme';

/** Fills the height that it is given. */
export function LibraryReader(props: LibraryReaderProps) {
  // Called before the choice below, so it also runs for a book that is null or has no text.
  const source = useBookSource(props.bookData);
  // The sections are those of the prepared book, not of the property, since preparing may merge
  // some of them. `OpenReader` is a component of its own so that its hooks run only when there is
  // at least one section.
  if (source.book.sections.length > 0) return <OpenReader source={source} props={props} />;
  // Gets the book as it was handed over, because the notice depends on it: a book marked
  // `notOnServer` is announced by its title, and a null one is reported as missing.
  return <EmptyBook book={props.bookData} onBack={props.onBack} />;
}

/**
 * Builds the model once and shares it out. `reader` goes through the context to the parts below,
 * while header, hit bar and notices take what they need as properties. The highlight has a
 * separate context around the reading area alone.
 */
function OpenReader({ source, props }: { source: BookSource; props: LibraryReaderProps }) {
  const model = useReaderModel(source, props);
  const { reader, rootRef, hits, search, arrival, resumed, isNight, setContentsOpen } = model;
  // Keeps its identity between renders as long as the setter does. The contents panel calls it to
  // close itself, and Escape calls it in compact mode.
  const closeContents = useCallback(() => setContentsOpen(false), [setContentsOpen]);
  // `sectionIdx` is a position in `book.sections` of the prepared book, so it must not be used on
  // the sections of `props.bookData`.
  const { book, sectionIdx, showSection } = reader;

  useSectionKeys(rootRef, (by) => {
    const next = passOverTitles(book.sections, sectionIdx + by, by);
    // Undefined means that no page is left in that direction, and the reader stays where it is.
    // The comparison must be with undefined, because 0 is the first section and would fail a plain
    // truth test.
    if (next !== undefined) showSection(next);
  });

  // The outer element carries `rootRef`, which the section keys also use, and the theme as CSS
  // variables for everything inside. In compact mode the contents float over the text, so the text
  // and the backlinks are made inert while they are open; the contents panel stays outside that
  // wrapper, or it would be inert too. The hit bar needs both a plan and hits that were not
  // dismissed, and a place resumed in section 0 is not announced.
  return (
    <ReaderContext value={reader}>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: the key comes from within. */}
      <div
        ref={rootRef}
        // The application's night mode would turn the reader's own night into day.
        className={`${styles.reader} ${isNight ? 'qm-noinvert' : ''}`}
        style={themeVariables(reader.theme, reader.fontSize)}
        data-night={isNight ? '' : undefined}
        onKeyDown={({ key }) => key === 'Escape' && model.isCompact && closeContents()}
        {...{ [marks.keepsPlace]: '', [marks.noAutolink]: '' }}
      >
        <ReaderHeader model={model} onBack={props.onBack} onBackToNotes={props.onBackToNotes} />
        <div className={styles.progress}>
          <div style={{ width: `${readingPercent(sectionIdx, book.sections.length)}%` }} />
        </div>
        {arrival.notFound !== null && (
          <PassageNotFound
            quotation={arrival.notFound}
            search={search}
            onDismiss={arrival.dismissNotFound}
          />
        )}
        <div className={styles.body}>
          <ContentsPanel
            isOpen={model.isContentsOpen}
            isFloating={model.isCompact}
            search={search}
            onClose={closeContents}
          />
          {/* What lies under the contents takes no keys. */}
          <div style={{ display: 'contents' }} inert={model.isCompact && model.isContentsOpen}>
            <div className={styles.main}>
              {hits.plan && !hits.isOff && (
                <HitBar
                  index={hits.index}
                  count={hits.plan.hits.length}
                  onStep={hits.step}
                  onDismiss={() => setHitsOff(book.key)}
                />
              )}
              <HighlightContext value={model.highlight}>
                <ReadingArea />
              </HighlightContext>
              <BibliographyButton />
              {resumed && resumed.section > 0 && <ResumeNotice sectionIdx={resumed.section} />}
            </div>
            <BacklinksPanel />
          </div>
        </div>
        <SelectionReadAloud />
        <VisitRecorder />
        <PersonCard
          personId={model.personId}
          open={model.personId !== null}
          onClose={model.closePerson}
          onOpen={model.reader.openScreen}
        />
        {model.outlinedTag !== null && (
          <ReaderTagOutline tag={model.outlinedTag} onClose={model.closeTagOutline} />
        )}
      </div>
    </ReaderContext>
  );
}
