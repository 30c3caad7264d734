/*
 * Builds the steps of a tour that carries example items onto one study sheet, links and maps them
 * there, and then quotes a verse from it in a document. The steps are made once, but what they
 * need from the sheet is looked up through functions at the moment of use, because the items land
 * there while the tour runs. The gathering steps share a finder that matches examples with items
 * on the sheet, and the writing steps share the id of the tour's document. Order matters: linking
 * needs two gathered items, and inserting needs the document that the step before it opens.
 */
import { emit } from '@contract/events';
import type {
  NewSheetItem,
  ParaItem,
  PersonItem,
  SheetItem,
  VerseItem,
} from '@contract/studySheet';
import { openScreen } from '@/kit/openScreen';
import { isPhoneWidth } from '@/kit/phoneWidth';
import { STUDY_TOUR_SHEET_TITLE } from '@/kit/tours/startTour';
import { exampleTourDocument } from '@/shared/documents/exampleDocuments';
import { exampleSheetItems } from '@/shared/documents/exampleSheet';
import { newWritingDoc } from '@/shared/documents/writing/document';
import { currentWritingDocId, getWritingDoc } from '@/shared/documents/writing/entries';
import { makeTourDocument } from '@/shared/documents/writing/tourDocument';
import { addSheetItem, addSheetLink, setSheetItemPosition } from '@/store/study/sheetChanges';
import { sheetItemTarget } from '@/store/study/sheetItems';
import { getSheet } from '@/store/study/sheets';
import { sheetItemCitation } from '@/store/study/sheetText';
import { sleep } from '@/utils/sleep';
import { clickElement, findVisible } from './elements';
import type { TourStep, TourTarget } from './tourStep';

const FONT = "Georgia, 'Times New Roman', serif";
/** By then the dialog that was closed has gone, or the screen that was opened stands. */
const DIALOG_CLOSES_MS = 300;
const SCREEN_OPENS_MS = 700;
const INSERT_BUTTON = '[data-tour="sheet-insert-button"]';
const INSERT_PANEL = '[data-sheet-insert-panel]';

/**
 * From the library to a written piece, on a sheet and in a document of the tour's own. Without the
 * library it begins with the Bible.
 */
export async function studyTour(sheetId: string): Promise<TourStep[]> {
  // When no examples can be had, the list is empty, the three gathering steps and the link step
  // drop out, and the map and writing steps remain. With a verse alone, the tour is Bible, map and
  // the four writing steps, since a link needs both ends.
  const items = (await exampleSheetItems()) ?? [];
  const verse = items.find((item) => item.kind === 'verse');
  const para = items.find((item) => item.kind === 'para');
  const person = items.find((item) => item.kind === 'person');
  const onSheet = sheetFinder(sheetId);
  const gather = { sheetId, onSheet };
  return [
    ...(para ? [libraryStep(para, gather)] : []),
    ...(verse ? [bibleStep(verse, gather)] : []),
    ...(person ? [personStep(person, gather)] : []),
    ...(para && verse ? [linkStep(sheetId, () => [onSheet(para), onSheet(verse)])] : []),
    mapStep(sheetId, () => ({
      verse: verse && onSheet(verse),
      para: para && onSheet(para),
      person: person && onSheet(person),
    })),
    ...writingSteps(sheetId, items),
  ];
}

/**
 * Undefined as long as the item is not on the sheet, which is how the steps tell whether gathering
 * is done.
 */
type OnSheet = (item: NewSheetItem) => SheetItem | undefined;
interface Gathering {
  sheetId: string;
  onSheet: OnSheet;
}

/**
 * Compares items by what they refer to, since an example has to be recognised on the sheet
 * whichever way it got there.
 */
function sheetFinder(sheetId: string): OnSheet {
  const isSame = (one: NewSheetItem, other: NewSheetItem) => {
    if (one.kind === 'verse' && other.kind === 'verse')
      return one.book === other.book && one.chapter === other.chapter && one.verse === other.verse;
    // Both ids are turned into strings, so that a book id of 12 matches one of '12'.
    if (one.kind === 'para' && other.kind === 'para')
      return String(one.bookId) === String(other.bookId) && one.pn === other.pn;
    // Two items of different kinds, such as a verse and a paragraph, fail both tests above and
    // come out as false here.
    return one.kind === 'person' && other.kind === 'person' && one.personId === other.personId;
  };
  // The sheet is read anew at each call, so an item added a moment ago is found. A sheet that does
  // not exist gives undefined too.
  return (item) => getSheet(sheetId)?.items.find((other) => isSame(item, other));
}

/** While the dialog is open, its button is what to click. */
const addButton: TourTarget = {
  find: () => findVisible('[data-tour="add-to-sheet-confirm"]'),
  text: `It goes on the tour’s sheet, “${STUDY_TOUR_SHEET_TITLE}”. Tap Add.`,
};

/**
 * The half that the gathering steps have in common. Both parts work on the stored sheet and not on
 * the screen, so the step counts as done after the user's click and after the fallback alike.
 */
function gathering(item: NewSheetItem, { sheetId, onSheet }: Gathering) {
  return {
    isDone: () => onSheet(item) !== undefined,
    fallback: () => void addSheetItem(sheetId, item),
  };
}

function libraryStep(para: ParaItem, gather: Gathering): TourStep {
  return {
    id: 'library',
    title: 'Gather from the library',
    enter() {
      const target = sheetItemTarget(para);
      // The screen is opened when the item's target is in the library. Otherwise nothing opens,
      // and the step shows the text of its last target.
      if (target && 'module' in target && target.module === 'LIBRARY')
        openScreen('LIBRARY', { ...target.data, _ts: Date.now() });
    },
    targets: [
      addButton,
      {
        find: () => findVisible(`[data-sheet-pn="${para.pn}"]`),
        text: `${para.bookTitle}, “${para.sectionTitle}”. Tap “+ sheet” to keep this paragraph.`,
      },
    ],
    ...gathering(para, gather),
  };
}

function bibleStep(verse: VerseItem, gather: Gathering): TourStep {
  const { book, chapter, verse: number } = verse;
  // For John 3:16 this is #verse-16[data-qm-ch="John|3"]. The chapter is needed because the id
  // holds just the verse number, which verses of other chapters share.
  const row = `#verse-${number}[data-qm-ch="${book}|${chapter}"]`;
  return {
    id: 'bible',
    title: 'Gather from the Bible',
    enter() {
      const data = { book, chapter, verse: number, isAlone: true, _ts: Date.now() };
      openScreen('BIBLE TEXTS', data);
    },
    targets: [
      addButton,
      {
        // Targets stand latest stage first, because the first one on view wins: the dialog's
        // button, then this entry of the verse's menu, then the verse itself. In the other order
        // the verse would still be pointed at while its menu is open.
        find: () => findVisible('[data-tour="verse-add-sheet"]'),
        text: 'Add to a study sheet.',
      },
      {
        find: () => findVisible(`${row} [data-verse-box]`),
        text: `${verse.ref} in the Bible. Tap the verse to open its menu.`,
      },
    ],
    ...gathering(verse, gather),
  };
}

function personStep(person: PersonItem, gather: Gathering): TourStep {
  const { personId, name } = person;
  return {
    id: 'person',
    title: 'Gather a person',
    enter: () => openScreen('PEOPLE', { openPersonId: personId, _ts: Date.now() }),
    targets: [
      addButton,
      {
        find: () => findVisible('[data-tour="person-add-sheet"]'),
        text: `${name}, whom the paragraph quotes. Tap “+ Sheet” to keep his card.`,
      },
    ],
    ...gathering(person, gather),
  };
}

function openSheet(sheetId: string): void {
  const data = { openSheetId: sheetId, _ts: Date.now() };
  openScreen('STUDY SHEETS', data);
}

/**
 * The ends come as a function because the paragraph and the verse may not be on the sheet yet when
 * the steps are built.
 */
function linkStep(sheetId: string, ends: () => (SheetItem | undefined)[]): TourStep {
  const findDialog = () => findVisible('[data-tour="link-dialog"]');
  return {
    id: 'link',
    title: 'Connect items',
    enter: () => openSheet(sheetId),
    targets: [
      {
        find: findDialog,
        text: 'Choose “expands”, then Acts 2:38, then Link.',
        isBelowBubble: true,
      },
      {
        find: () => findVisible('[data-tour="sheet-link-para"]'),
        text: 'The sheet holds what you gathered. Link the paragraph to the verse: tap this button.',
      },
    ],
    isDone() {
      const ids = ends().map((item) => item?.id);
      const edges = getSheet(sheetId)?.edges ?? [];
      // A link counts in either direction and with any relation, so the user may start from the
      // verse or choose something other than “expands”.
      return edges.some(({ from, to }) => ids.includes(from) && ids.includes(to));
    },
    async doIt() {
      // An open dialog is closed first and given time to go; then the link is written straight to
      // the sheet.
      const cancel = findDialog()?.querySelector<HTMLElement>('[data-tour-close]');
      if (cancel) {
        clickElement(cancel);
        await sleep(DIALOG_CLOSES_MS);
      }
      // Looked up after the wait, so that the ids are those of the sheet as it stands now. If
      // either end is missing, no link is made.
      const [para, verse] = ends();
      if (para && verse) addSheetLink(sheetId, para.id, 'expands', verse.id);
    },
  };
}

type Gathered = Partial<Record<'verse' | 'para' | 'person', SheetItem>>;

/**
 * Pairs of x and y. Verse and paragraph share x = 4 and differ in y, while the person shares the
 * verse's y = 30 at x = 56, so no two coincide.
 */
const MAP_PLACES = { verse: [4, 30], para: [4, 230], person: [56, 30] } as const;

function mapStep(sheetId: string, gathered: () => Gathered): TourStep {
  const findToggle = () => findVisible('[data-tour="sheet-view-map"]');
  return {
    id: 'map',
    title: 'See it as a map',
    enter() {
      const items = gathered();
      // One saved position is enough to leave the layout as it is, so entering the step again does
      // not undo what the user has moved. It is read before the loop: read inside, the first item
      // placed would keep the others from their places.
      const isPlaced = Object.keys(getSheet(sheetId)?.layout ?? {}).length > 0;
      for (const [kind, [x, y]] of Object.entries(MAP_PLACES)) {
        const item = items[kind as keyof Gathered];
        if (item && !isPlaced) setSheetItemPosition(sheetId, item.id, x, y);
      }
      // A toggle on view means that a sheet is open already, so it is not opened a second time.
      if (!findToggle()) openSheet(sheetId);
    },
    targets: [{ find: findToggle, text: 'See the sheet as a map, with its links: tap Map.' }],
    // The attribute is text, hence the comparison with 'true'. Without a toggle on view the step
    // is not done.
    isDone: () => findToggle()?.ariaPressed === 'true',
  };
}

function writingSteps(sheetId: string, items: NewSheetItem[]): TourStep[] {
  // Kept for as long as these steps exist, so that going back to the first step reopens the same
  // document.
  let documentId: string | undefined;
  const findButton = () => findVisible(INSERT_BUTTON);
  const isPanelOpen = () => findVisible(INSERT_PANEL) !== null;
  // Looks at evidence blocks alone: a claim that mentions the verse does not complete the step.
  // Without a current document the answer is false.
  const holdsVerse = () =>
    getWritingDoc(currentWritingDocId())?.doc.blocks.some(
      ({ kind, html }) => kind === 'evidence' && html.includes('Acts 2:38'),
    ) ?? false;

  async function openDocument(): Promise<void> {
    // Made on the first visit, and again if the document has been deleted since.
    if (!documentId || !getWritingDoc(documentId)) {
      const { claimId, ...example } = await exampleTourDocument(STUDY_TOUR_SHEET_TITLE);
      // Later parts win: the example replaces the blank document's fields, and font, size and
      // focus replace both. The claim's id is taken out of the example because the document knows
      // it as focusBlock.
      const doc = { ...newWritingDoc(), ...example, font: FONT, size: 16, focusBlock: claimId };
      documentId = makeTourDocument(doc, items.map(sheetItemCitation));
    }
    const data = { openDocId: documentId, _ts: Date.now() };
    openScreen('START_WRITING', data);
  }

  return [
    {
      id: 'insert-open',
      title: 'Write from the sheet',
      enter: openDocument,
      targets: [
        {
          find: findButton,
          text: 'Start Writing has a claim waiting for its evidence. Tap “Insert from a study sheet”.',
        },
      ],
      isDone: isPanelOpen,
    },
    {
      id: 'insert',
      title: 'Insert the evidence',
      enter() {
        // Opens the panel for a user who came here without clicking. It is left alone when it is
        // open, and when the verse is in the document already, since the step is then done.
        const button = findButton();
        if (button && !isPanelOpen() && !holdsVerse()) clickElement(button);
      },
      targets: [
        {
          find: () =>
            findVisible('[data-testid="insert-item"][data-kind="verse"]', ({ textContent }) =>
              Boolean(textContent?.includes('Acts 2:38')),
            )?.querySelector('button') ?? null,
          text: 'Insert Acts 2:38. It goes in as evidence under the claim.',
        },
      ],
      isDone: holdsVerse,
    },
    {
      id: 'curriculum',
      title: 'Lessons and sermons too',
      isDesktopOnly: true,
      enter() {
        // The panel must be closed before this step asks for it: one left open from the step
        // before would make isDone true at once.
        emit('qm-sheet-insert-close');
        openScreen('CURRICULUM_STUDIO');
      },
      targets: [
        {
          find: findButton,
          text: 'The same panel is in Curriculum Studio and Sermon Creator. Tap “Insert from a study sheet”.',
        },
        {
          find: findLessonCard,
          text: 'Curriculum Studio builds lessons. Open a lesson form: tap Standard Bible Class.',
        },
      ],
      isDone: isPanelOpen,
    },
    {
      id: 'result',
      title: 'The result',
      enter() {
        emit('qm-sheet-insert-close');
        openScreen('START_WRITING');
        // On a phone's width the sheet is not opened beside the document, and there is nothing to
        // undo on leaving.
        if (isPhoneWidth()) return;
        const timer = setTimeout(() => {
          const data = { openSheetId: sheetId, _ts: Date.now() };
          openScreen('STUDY SHEETS', data, 'besideFirst');
        }, SCREEN_OPENS_MS);
        // Leaving the step within the 700 ms cancels the timer, so the sheet does not open during
        // whatever comes next.
        return () => clearTimeout(timer);
      },
      targets: [
        {
          find: () =>
            findVisible('[data-block-id]', ({ textContent }) =>
              Boolean(textContent?.includes('Acts 2:38')),
            ),
          text: 'This is the result: every quote traces back to its source.',
        },
      ],
    },
  ];
}

function findLessonCard(): HTMLElement | null {
  // The text is looked for first, and then the nearest clickable element around it. If there is
  // none, the text itself is pointed at; if the text is not on view, the result is null.
  const title = findVisible(
    'h1, h2, h3, h4, h5, h6, p, span, b, strong',
    ({ textContent }) => textContent?.trim() === 'Standard Bible Class',
  );
  return title?.closest<HTMLElement>('button, [role="button"], .MuiCard-root') ?? title;
}
