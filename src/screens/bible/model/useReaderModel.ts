/*
 * Builds the `Reader` that the Bible screen draws from. The position comes first, and the text,
 * layers, columns, search, side panes and scrolling are all worked out from its reference, version
 * and target. The user's changes come back through `actions`, which wrap the plain setters in the
 * order that they need. What lays the text out anew first keeps the top verse in the position, so
 * that the page can return to it, and what leads to another passage first leaves or closes the
 * search.
 */
import { type RefObject, useMemo, useState } from 'react';
import { canOpenScreen } from '@/kit/openable';
import { openScreen } from '@/kit/openScreen';
import { usePaneWidth } from '@/kit/paneWidth';
import { isPhoneWidth } from '@/kit/phoneWidth';
import type { ScreenProps } from '@/kit/screenProps';
import { useSettled } from '@/kit/useSettled';
import { useNotedPlace } from '@/kit/useTabPlace';
import { loadCrossRefs } from '@/scripture/crossRefs';
import { bibleScope } from '@/store/chapterRecords';
import { isPhoneApp } from '@/store/platform';
import { useCeniState } from '../ceni/useCeniState';
import { replaceColumn, shownColumns, storedExtraColumns } from '../columns/columnTable';
import { useDebates } from '../debates/useDebates';
import { useMarginNotes } from '../marginNotes/useMarginNotes';
import { usePoints } from '../points/usePoints';
import type { Reader, ReaderActions, Sides, View } from '../reader';
import { useBibleSearch } from '../search/useBibleSearch';
import { useVerseNotes } from '../verseNotes/useVerseNotes';
import { storedTextSize, storePosition, storeTextSize } from './settings';
import { loadStudiedWords } from './studiedWords';
import { useChapter } from './useChapter';
import { useLanguagePanes } from './useLanguagePanes';
import { type Layer, useLayers } from './useLayers';
import { useNextBook } from './useNextBook';
import { usePosition } from './usePosition';
import { usePresentation } from './usePresentation';
import { useScrollPosition } from './useScrollPosition';
import { useSecondVersion } from './useSecondVersion';
import { placeBefore, useVisits } from './visits';

/** With one of these the text is laid out anew. */
const RESETS_TEXT: readonly Layer[] = ['xrefs', 'margins', 'points'];

export function useReaderModel(
  screen: ScreenProps<'BIBLE TEXTS'>,
  root: RefObject<HTMLElement | null>,
): Reader {
  const { position, keepTopVerse, returnToTopVerse, moves } = usePosition(screen, root);
  const { reference, version, target, studied } = position;
  const { book, chapter } = reference;
  const scope = bibleScope(book, chapter);

  const text = useChapter(reference, version);
  useNextBook(reference, version);
  const [view, setView] = useState<View>('single');
  // Read once at the start; from then on this tab has its own list, and another tab's change does
  // not reach it.
  const [extraColumns, setExtraColumns] = useState(storedExtraColumns.get);
  const [shownAloneFor, setShownAloneFor] = useState<object>();
  // Compared by identity, so each new request acts once and the user may open columns again
  // afterwards. A parallel view becomes single; another view stays as it is.
  if (position.aloneFor && position.aloneFor !== shownAloneFor) {
    setShownAloneFor(position.aloneFor);
    setView(view === 'parallel' ? 'single' : view);
    // The columns are stored as they were, for other tabs and the next start.
    setExtraColumns([]);
  }
  // Extra columns exist only in the single view outside the phone app. Elsewhere the list is just
  // the current version, while `extraColumns` is kept for the way back.
  const hasColumns = view === 'single' && !isPhoneApp();
  const columns = useMemo(
    () => (hasColumns ? shownColumns(version, extraColumns, book) : [version]),
    [hasColumns, version, extraColumns, book],
  );
  // Undefined until the user chooses. Until then the pair is the KJV and the second version, and
  // follows a change in what is installed.
  const [chosenSides, setSides] = useState<Sides>();
  const secondVersion = useSecondVersion() ?? 'ASV';
  const [textSize, setTextSize] = useState(storedTextSize);
  const [commentaries, setCommentaries] = useState<Reader['commentaries']>();
  const [askedVerse, askAssistant] = useState<Reader['askedVerse']>();
  // The two setters are taken out here, so that spreading `layered` into the result does not hand
  // them out without the care that `actions` takes.
  const { setLayer, showLayer, ...layered } = useLayers(scope, position.marginNotesFor);
  const { xrefs } = layered.layers;

  // The memo makes one promise for each change of the switch. Without it every render would hand
  // `useSettled` a new one.
  const crossRefs = useSettled(useMemo(() => (xrefs ? loadCrossRefs() : undefined), [xrefs]));
  const studiedWords = useSettled(
    useMemo(
      () => studied && loadStudiedWords({ book, chapter }, studied),
      [book, chapter, studied],
    ),
  );

  // The search gets the bare `moves.showPassage`, since the one in `actions` would leave the
  // search first.
  const search = useBibleSearch({
    version,
    request: screen.navigationData,
    keepTopVerse,
    returnToTopVerse,
    showPassage: moves.showPassage,
  });
  // Beside others, the page does not wait for this one text: a parallel view counts as drawn while
  // the chapter still loads, a single column only when it is ready. An open search panel holds
  // back the scrolling to the target until it has gone.
  const isBesideOthers = view === 'parallel' || columns.length > 1;
  const isDrawn = !search.panel && (isBesideOthers || text.status === 'ready');
  const notePlace = useNotedPlace(screen);
  useScrollPosition(root, position, isDrawn, (place) => {
    storePosition(place, version);
    notePlace({ ...place, version });
  });
  useVisits(position);
  usePresentation(reference, version, text.verses, search.panel);

  const marginNotes = useMarginNotes(reference, isBesideOthers || search.panel !== undefined);
  // `selectVerse` goes to the language panes and is no action of the reader; `toggleLink` goes the
  // other way, from the panes to the actions.
  const { selectVerse, ...otherMoves } = moves;
  const { toggleLink, ...panes } = useLanguagePanes({
    root,
    reference,
    target: position.target,
    request: screen.navigationData,
    inSplitScreen: screen.inSplitScreen,
    isSearching: search.panel !== undefined,
    isWriting: marginNotes.draft !== undefined,
    showPassage: moves.showPassage,
    selectVerse,
  });

  // The verse is read before the columns change, while the old layout still stands.
  function changeColumns(ids: string[]): void {
    keepTopVerse();
    setExtraColumns(ids);
    storedExtraColumns.set(ids);
  }

  // The spread must come first: `showPassage`, `stepChapter` and `goBack` below replace the bare
  // moves, while `setVersion` and `toggleVerse` pass through as they are.
  const actions: ReaderActions = {
    ...otherMoves,
    toggleLink,
    showPassage(passage, verse) {
      search.leave();
      moves.showPassage(passage, verse);
    },
    stepChapter(delta) {
      search.leave();
      moves.stepChapter(delta);
    },
    goBack(place) {
      search.close();
      moves.goBack(place);
    },
    openVerseStudy(verse, show) {
      if (canOpenScreen('VERSE STUDY'))
        openScreen('VERSE STUDY', { ...reference, verse, show }, 'beside');
      else setCommentaries({ verse, open: true });
    },
    // On a wide screen this too can end in the commentaries, when the verse study cannot be
    // opened.
    showCommentaries(verse) {
      if (isPhoneWidth()) setCommentaries({ verse, open: true });
      else actions.openVerseStudy(verse);
    },
    // The verse stays while `open` turns false; if no commentaries were ever shown, the value
    // stays undefined.
    closeCommentaries: () => setCommentaries(commentaries && { ...commentaries, open: false }),
    askAssistant,
    closeAssistant: () => askAssistant(undefined),
    setView(next) {
      keepTopVerse();
      setView(next);
    },
    setSides,
    addColumn: (id) => changeColumns([...extraColumns, id]),
    replaceColumn: (id, next) => changeColumns(replaceColumn(extraColumns, id, book, next)),
    setTextSize(pixels) {
      keepTopVerse();
      setTextSize(pixels);
      storeTextSize(pixels);
    },
    setLayer(layer, on) {
      if (RESETS_TEXT.includes(layer)) keepTopVerse();
      // The margins wrap the text again when they arrive, which may be seconds later.
      if (layer === 'xrefs' && on) loadCrossRefs().then(keepTopVerse);
      setLayer(layer, on);
    },
    // Keeps the verse for whichever layer it is, and unlike `setLayer` stores nothing.
    showLayer(layer) {
      keepTopVerse();
      showLayer(layer);
    },
  };

  // Some hooks are called inside this object, so no early return may be put above it.
  // Cross-references that load as an empty table become null, which sets them apart from
  // undefined, when there is no table at all.
  return {
    root,
    reference,
    target,
    placeBefore: () => placeBefore(position.visit),
    scope,
    version,
    text,
    view,
    columns,
    sides: chosenSides ?? ['KJV', secondVersion],
    textSize,
    paneWidth: usePaneWidth(root),
    ...layered,
    ...panes,
    verseNotes: useVerseNotes(reference, version),
    marginNotes,
    points: usePoints(reference),
    studiedWords: version === 'KJV' ? studiedWords : undefined,
    crossRefs: crossRefs && Object.keys(crossRefs).length === 0 ? null : crossRefs,
    ceni: useCeniState(text),
    debates: useDebates(reference),
    commentaries,
    askedVerse,
    search,
    inSplitScreen: screen.inSplitScreen,
    actions,
  };
}
