/*
 * Lays out the study of one word: the summary first, then the question sections, and the
 * bibliography at the end. Built-in and registered sections are merged into one sorted list, and
 * the sources of both into one order that the source tags and the bibliography share. The summary
 * follows the current study, while everything under it reads the one in below, which may come
 * later. A click on a source opens the word in that lexicon where possible.
 */
import { LEXICON_BOOKS, type LexiconBookName } from '@contract/lexicons';
import { useEffect, useReducer, useRef } from 'react';
import { ContentGate } from '@/kit/ContentGate';
import { openScreen } from '@/kit/openScreen';
import { lexiconEntryTarget } from '@/shared/lexicon/lexiconBooks';
import { loadLibraryCatalog } from '@/shared/library/catalog';
import { DepthSection } from '../sections/DepthSection';
import { RegisteredSection } from '../sections/RegisteredSection';
import {
  builtInSectionOrder,
  LAST_SECTION,
  type SectionContext,
  sectionsFor,
  subscribeSections,
} from '../sections/registry';
import { Bibliography } from '../sources/Bibliography';
import { flashBibliographyEntry, SourceOrderContext, SourceTag } from '../sources/SourceTag';
import { sourcesFor } from '../sources/sources';
import { dataNames } from './dataNames';
import { englishRef } from './evidence/evidenceItems';
import { loadLexiconEntries } from './loadLexiconEntries';
import { QUESTIONS } from './questions';
import { ReadingNote } from './ReadingNote';
import { useStudy, WordStudyContext } from './studyContext';
import { WordSummary } from './WordSummary';

interface Props {
  /** The same word for the questions, which may be drawn later; null until then. */
  below: SectionContext | null;
  formCode: string | undefined;
  onAnotherWord(): void;
  onSearch(): void;
}

export function WordQuestions({ below, ...summary }: Props) {
  const study = useStudy();
  const view = useRef<HTMLDivElement>(null);
  // The count itself is never read. Changing it forces a render, since the registry lies outside
  // React's state.
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  useEffect(() => subscribeSections(redraw), []);

  const registered = sectionsFor(study);
  // The sort is stable, so with equal order a built-in section stays ahead of a registered one. An
  // entry that gives no order is placed by LAST_SECTION.
  const sections = [
    ...Object.entries(builtInSectionOrder).map(([id, order]) => ({
      id,
      order,
      element: <BuiltInSection key={id} id={id as keyof typeof builtInSectionOrder} />,
    })),
    ...registered.map((entry) => ({
      id: entry.id,
      order: entry.order ?? LAST_SECTION,
      element: below && <RegisteredSection key={entry.id} entry={entry} ctx={below} />,
    })),
  ].sort((a, b) => a.order - b.order);

  // A set keeps the place of the first insertion, so a source named again by a registered section
  // neither moves nor appears twice.
  const sources = new Set<string>(sourcesFor(study.hebrew));
  for (const { sources: more } of registered) for (const id of more?.(study) ?? []) sources.add(id);
  const order = [...sources];
  // The element is read at the click and not while rendering, when the ref may still be null.
  const onOpen = (id: string) => openSource(id, study, view.current);

  // The ids of all sections go to the summary even while below is null and none of them is drawn.
  return (
    <SourceOrderContext value={{ order, onOpen }}>
      <div ref={view}>
        <WordSummary {...summary} sectionIds={sections.map(({ id }) => id)} />
        <ReadingNote />
        {below && (
          <WordStudyContext value={below}>
            {sections.map(({ element }) => element)}
            <Bibliography order={order} />
          </WordStudyContext>
        )}
      </div>
    </SourceOrderContext>
  );
}

function BuiltInSection({ id }: { id: keyof typeof builtInSectionOrder }) {
  const { hebrew } = useStudy();
  // A question without a Hebrew wording of its own falls back to the general one.
  const { testid, question, hebrewQuestion = question, hint, source, needs, Body } = QUESTIONS[id];
  return (
    <DepthSection
      id={id}
      testid={testid}
      question={hebrew ? hebrewQuestion : question}
      hint={
        hint && (
          <>
            {hint} {source && <SourceTag id={source(dataNames(hebrew))} />}
          </>
        )
      }
    >
      {needs ? (
        <ContentGate needs={needs}>
          <Body />
        </ContentGate>
      ) : (
        <Body />
      )}
    </DepthSection>
  );
}

/** Opens the word in the source itself, if that is a lexicon. */
function openSource(id: string, study: SectionContext, view: HTMLElement | null): boolean {
  const { row, hebrew, panes, use, table } = study;
  const [first] = use.verseList;
  // The Strong's lexicons open in a pane at the word's first verse. Without panes or a verse, the
  // id goes on to the test for a library book.
  if (id.startsWith('strongs-') && panes && first) {
    const lang = hebrew ? 'hebrew' : 'greek';
    panes.open('lexicon', englishRef(table, first.v), { strong: row.num, lemma: row.lemma, lang });
    return true;
  }
  // Only the table's own keys count, so a name inherited from Object.prototype isn't taken for a
  // book.
  if (!Object.hasOwn(LEXICON_BOOKS, id)) return false;
  // The answer true is returned before the loading ends, so a word the book lacks shows up only
  // here, and its bibliography entry is flashed instead.
  openLexiconBook(id as LexiconBookName, study).then((isOpen) => {
    if (!isOpen && view) flashBibliographyEntry(id, view);
  });
  return true;
}

async function openLexiconBook(book: LexiconBookName, { row, hebrew }: SectionContext) {
  // Both loads run side by side, and the target is sought only after both are done. Of the entries
  // found, the first is opened; with none, or one without a target, the result is false.
  const [[entry]] = await Promise.all([
    loadLexiconEntries(book, row, hebrew),
    loadLibraryCatalog(),
  ]);
  const target = entry && lexiconEntryTarget(entry);
  if (target) openScreen('LIBRARY', target, 'newTab');
  return Boolean(target);
}
