/*
 * Lists, for each screen, the steps of its tour in order: what to point at, what to say and, where
 * the user has to act, how to tell that it was done. The page is not searched while the lists are
 * built; they hold functions that `runStep` calls again and again while a step is on. Of a step's
 * targets the first one found wins, and the last lends its text when none is. Many steps point at
 * what the step before has opened, so their order matters.
 */
import { openScreen } from '@/kit/openScreen';
import type { ScreenTour } from '@/kit/tours/runningTour';
import { libraryCatalog } from '@/shared/library/catalog';
import { clickThrough, findVisible } from './elements';
import type { TourStep, TourTarget } from './tourStep';

/**
 * Shared by the sermon tour, which only explains the button, and the writing tour, which waits for
 * it to be pressed. A change here moves both.
 */
const INSERT_BUTTON = '[data-tour="sheet-insert-button"]';
/**
 * First the sign that the insert button was pressed, then the target of the next step. `runStep`
 * counts the same attribute among its menus, so the bubble is placed beside the panel and not over
 * it.
 */
const INSERT_PANEL = '[data-sheet-insert-panel]';
/**
 * The space makes this a paragraph inside the reader. Where the open page has none, the step falls
 * back on the reader as a whole, with a text that does not promise a paragraph in sight.
 */
const PARAGRAPH = `${id('library-reader')} [data-sheet-pn]`;
/**
 * No space between the two parts: both attributes must be on one element. The test id alone would
 * match whichever card comes first, while the step's text names this one.
 */
const SEVEN_RULES = `${id('wf-card')}[data-wf-id="campbell-seven-rules"]`;
/**
 * Used both to point at the tab and to decide in `doIt` whether there is a tab to click, so the
 * two cannot disagree.
 */
const BREAKDOWN_TAB = id('ol-view-breakdown');

/** The steps of each screen's tour. They lead only through controls that are on view. */
export const SCREEN_TOUR_STEPS: Record<ScreenTour, TourStep[]> = {
  'WORD STUDY': [
    {
      id: 'ws-word',
      title: 'One word, in depth',
      // The texts of this tour speak of this very word, so the tour opens it whatever was on the
      // screen before. The time makes the data differ from one run to the next. `runStep` calls
      // this before it first looks for the target, and the later steps have no `enter` of their
      // own: they build on the screen opened here.
      enter: () =>
        openScreen('WORD STUDY', { strong: 'G26', lemma: 'ἀγάπη', lang: 'greek', _ts: Date.now() }),
      targets: at(
        id('ws-title'),
        'This is ἀγάπη, “love”, with its Strong’s number. The count beside it says how often the New Testament uses the word.',
      ),
    },
    {
      id: 'ws-meanings',
      title: 'What it means',
      targets: at(
        id('ws-summary-meanings'),
        'The commonest meanings in the lexicon, each with its count. Every number opens the verses behind it.',
      ),
    },
    {
      id: 'ws-depth',
      title: 'One tap for the detail',
      targets: at(
        id('ws-depth-toggle-meanings'),
        'Each question below opens its detail. Open “What does it mean?”.',
      ),
      // The toggle is on view before and after the press, so `isOnView` could not tell the
      // difference; its expanded state can. A toggle that is missing or hidden gives undefined,
      // which counts as not done. If the section is open already when the step begins, the step
      // does not move on by itself, and `clickThrough` does not click, which would close it again.
      isDone: () => findVisible(id('ws-depth-toggle-meanings'))?.ariaExpanded === 'true',
    },
    {
      id: 'ws-verse',
      title: 'Read a verse',
      targets: at(
        `${id('ws-step-meanings')} ${id('ws-verse-link')}`,
        'Tap a verse to read it over the study. × or Esc closes it, and the pin keeps it open as a column.',
      ),
      isDone: isOnView(id('ws-pane')),
    },
    {
      id: 'ws-lexicons',
      title: 'The lexicons, as printed',
      targets: at(
        id('ws-depth-toggle-lexicons'),
        'Here each lexicon’s entry stands as it was printed, with its page. “Open in Library” leads to it in the book.',
      ),
    },
    {
      id: 'ws-search',
      title: 'Every form, in Search',
      targets: at(
        id('ws-mode-search'),
        'Search finds every word of a form or a use, in the Greek New Testament and the Hebrew Old Testament. A word in the results opens its study.',
      ),
    },
  ],

  'MORPH SEARCH': [
    {
      id: 'ms-intro',
      title: 'Every word, by its form',
      // An empty search also matters to the next step, which is done once the bars of the results
      // are on view. Were they there from an earlier search, that step would count as done before
      // it began, and would wait for the user to go on.
      enter: () =>
        // A new search: what the user has found waits behind Back.
        openScreen('WORD STUDY', { view: 'search', search: {}, _ts: Date.now() }),
      targets: at(
        id('ready-aor-imp-paul'),
        'Find words by their form and use, in both Testaments. A ready-made search is the quickest start.',
      ),
    },
    {
      id: 'ms-ready',
      title: 'A ready-made search',
      targets: at(id('ready-aor-imp-paul'), 'Run “Aorist imperatives in Paul’s letters”.'),
      isDone: isOnView(id('morph-book-bars')),
    },
    {
      id: 'ms-bar',
      title: 'Where the results fall',
      targets: [
        {
          // A book without results has no button.
          find: () => document.querySelector<HTMLElement>(`${id('morph-book-bars')} button`),
          text: 'Each bar is a book of the Bible. Tap one to list its verses.',
        },
      ],
      isDone: isOnView(id('morph-bar-verses')),
    },
    {
      id: 'ms-verses',
      title: 'The verses',
      targets: at(
        id('morph-bar-verses'),
        'The verses of that book, with their text. Tap one to open it; Close puts the list away.',
      ),
    },
  ],

  'BIBLE TEXTS': [
    {
      id: 'bt-ref',
      title: 'Any book and chapter',
      // The step `bt-verse` looks for verse 16 with the chapter mark `John|3`, and its text names
      // John 3:16. Book, chapter and verse must therefore change in both places together, or that
      // step finds no target. The braces keep the result of `openScreen` from being returned:
      // `runStep` would call a returned function when the step ends.
      enter() {
        const data = { book: 'John', chapter: 3, verse: 16, isAlone: true, _ts: Date.now() };
        openScreen('BIBLE TEXTS', data);
      },
      targets: at(
        id('bible-ref-button'),
        'Choose a book and chapter here. The arrows beside it turn the page.',
      ),
    },
    {
      id: 'bt-search',
      title: 'Search the Bible',
      targets: [
        target(id('bible-search'), 'Type a word, a reference or a question.'),
        target(
          id('bible-search-open'),
          'Tap the magnifier, then type a word, a reference or a question.',
        ),
      ],
    },
    {
      id: 'bt-xrefs',
      title: 'Study tools',
      targets: at(
        id('bible-study-tools'),
        'Cross-references under every verse, the Greek or Hebrew beside the English, notes, layers, the view and the text size. The number on it counts the layers that are on.',
      ),
    },
    {
      id: 'bt-verse',
      title: 'Open a verse',
      targets: at(
        '#verse-16[data-qm-ch="John|3"] [data-verse-box]',
        'John 3:16. Tap the verse to see what you can do with it.',
      ),
      isDone: isOnView(id('verse-menu')),
    },
    {
      id: 'bt-menu',
      title: 'What a verse opens',
      targets: at(
        `${id('verse-menu')} .MuiPaper-root`,
        'Study the verse, put it on a study sheet, read it word by word in the Greek or Hebrew, or see where the library discusses it.',
      ),
    },
  ],

  'ORIGINAL LANGUAGES': [
    {
      id: 'ol-views',
      title: 'The Greek New Testament',
      // No view is named here, unlike in `doIt` below, which opens the breakdown at the same
      // verse. The two targets are two forms of the same choice, tabs or a menu, and each has a
      // text that fits what is on view.
      enter: () =>
        openScreen('ORIGINAL LANGUAGES', { book: 'John', chapter: 1, verse: 1, _ts: Date.now() }),
      targets: [
        target(
          id('ol-view-reader'),
          'The text word by word, with the English under each word. The tabs beside this one lead to a Workspace, the Lexicon and a Reading view.',
        ),
        target(
          id('ol-view-select'),
          'The text word by word, with the English under each word. This menu leads to a Workspace, the Lexicon and other views.',
        ),
      ],
    },
    {
      id: 'ol-gloss',
      title: 'Meanings and colours',
      targets: at(
        id('ol-toggle-glosses'),
        'Show or hide the English. “Color POS” colours the words by part of speech, and the ⋯ beside it shows the key.',
      ),
    },
    {
      id: 'ol-word',
      title: 'Any word',
      targets: at(
        id('ol-word'),
        'Tap a word for its dictionary form, its parsing and its meaning. Its Lexicon entry is one tap away.',
      ),
    },
    {
      id: 'ol-breakdown',
      title: 'Sentence Breakdown',
      isDesktopOnly: true,
      targets: [
        target(BREAKDOWN_TAB, 'Open the Sentence Breakdown.'),
        target(id('ol-view-select'), 'Open the Sentence Breakdown: choose it in this menu.'),
      ],
      isDone: isOnView(id('ol-breakdown')),
      // Takes the place of `clickThrough` when the user asks for help. The step's targets are the
      // tab and the menu's button, but no entry within the menu, so clicking through them could
      // not choose the breakdown there. It has to be a method and not an arrow function, since it
      // passes the step itself on as `this`.
      async doIt() {
        // The tab is the first target, so `clickThrough` finds the same one. Its promise is
        // returned for `help` to wait on: the clicks are over before the view is drawn again.
        if (findVisible(BREAKDOWN_TAB)) return clickThrough(this);
        // Nothing waits for the screen to change. `runStep` goes on polling, sees the breakdown
        // come on view through `isDone`, and then moves on.
        openScreen('ORIGINAL LANGUAGES', {
          book: 'John',
          chapter: 1,
          verse: 1,
          view: 'breakdown',
          _ts: Date.now(),
        });
      },
    },
    {
      id: 'ol-tree',
      title: 'How the sentence is built',
      isDesktopOnly: true,
      targets: at(
        id('ol-breakdown'),
        'Each verse, clause by clause: the main verb, what hangs on it, and how the parts join.',
      ),
    },
  ],

  LIBRARY: [
    {
      id: 'lib-search',
      title: 'The Library',
      targets: [
        {
          // Written out because `target` takes a finished string, and this text has to be worked
          // out later.
          find: () => findVisible(id('library-search')),
          // A getter, so that the books are counted each time the text is read and not once when
          // this module loads. `runStep` reads it at every poll and compares the whole view with
          // the last one, so a catalogue that grows meanwhile brings a new text to the bubble.
          get text() {
            // The number stands as it is, without a separator: 1200 entries read “1200 books”.
            return `${libraryCatalog.length} books, from Augustine to John Wesley, Alexander Campbell and C. H. Spurgeon. Search by title, author, year or topic, and inside the books.`;
          },
        },
      ],
    },
    {
      id: 'lib-sort',
      title: 'Order the shelf',
      targets: at(
        id('library-sort'),
        'Sort the books A to Z, or by when they were written, newest or oldest first.',
      ),
    },
    {
      id: 'lib-open',
      title: 'Open a book',
      targets: at(
        `${id('library-book')}[data-book-id="59"]`,
        'J. W. Shepherd’s “The Church, the Falling Away, and the Restoration”. Tap it to open it.',
      ),
      isDone: isOnView(id('library-reader')),
    },
    {
      id: 'lib-read',
      title: 'Reading',
      targets: [
        target(
          PARAGRAPH,
          'Every paragraph has “+ sheet”, which puts it on a study sheet with its source.',
        ),
        target(
          id('library-reader'),
          'The book opens in the reader. In its chapters every paragraph has “+ sheet”, which puts it on a study sheet with its source.',
        ),
      ],
    },
  ],

  MEMORIZE: [
    {
      id: 'mem-sets',
      title: 'Sets of verses',
      targets: at(
        id('mem-collection'),
        'Verses come in sets. Each card shows how many of its verses you have learned.',
      ),
    },
    {
      id: 'mem-new',
      title: 'Your own lists',
      targets: at(
        id('mem-new-list'),
        'Make a list of your own: type a reference, the text is filled in, and you save it. The tour does not make one.',
      ),
    },
    {
      id: 'mem-open',
      title: 'Practise a set',
      targets: at(id('mem-collection'), 'Tap a set to start practising it.'),
      isDone: isOnView(id('mem-flashcard')),
    },
    {
      id: 'mem-level',
      title: 'How hard',
      targets: at(
        id('mem-difficulty'),
        'Choose how many words are left out: a few to begin with, more as the verse settles in.',
      ),
    },
    {
      id: 'mem-card',
      title: 'Fill in the blanks',
      targets: at(
        id('mem-flashcard'),
        'Type the missing words, then tap “Check Answer”. Your score is kept for each verse.',
      ),
    },
  ],

  'READING PLANS': [
    {
      id: 'rp-intro',
      title: 'Read through, day by day',
      targets: at(
        id('rp-title'),
        'A plan divides the Bible, or a book of the library, into daily readings and keeps your place. Your plans are listed below, with their progress.',
      ),
    },
    {
      id: 'rp-presets',
      title: 'Ready-made plans',
      targets: at(id('rp-presets'), 'These plans are ready. Tap one to begin it.'),
    },
    {
      id: 'rp-new',
      title: 'A plan of your own',
      targets: at(id('rp-new'), 'Or make your own. Tap New Plan to see the choices.'),
      isDone: isOnView(id('rp-new-dialog')),
    },
    {
      id: 'rp-form',
      title: 'Your choices',
      targets: at(
        id('rp-new-dialog'),
        'Choose what to read and how to divide it. Create Plan saves the plan, and Cancel leaves without one.',
      ),
    },
  ],

  'STUDY WORKFLOWS': [
    {
      id: 'wf-intro',
      title: 'Guided worksheets',
      targets: at(
        id('wf-intro'),
        'A workflow leads you through a passage or a subject, one step at a time.',
      ),
    },
    {
      id: 'wf-open',
      title: 'Open a method',
      targets: at(SEVEN_RULES, 'Campbell’s Seven Rules of Interpretation. Tap it to open it.'),
      isDone: isOnView(id('wf-worksheet')),
    },
    {
      id: 'wf-sheet',
      title: 'One step at a time',
      targets: at(
        id('wf-worksheet'),
        'Write the passage or subject here. Each rule below has its instructions and room for your notes.',
      ),
    },
    {
      id: 'wf-keep',
      title: 'Keep it',
      targets: at(
        id('wf-actions'),
        'When you have filled it in, print it, or save it to My Study to come back to.',
      ),
    },
  ],

  DEBATES: [
    {
      id: 'db-intro',
      title: 'The great debates',
      targets: at(
        id('debates-title'),
        'Public debates in full, as they were printed, each with its speakers and its subject.',
      ),
    },
    {
      id: 'db-search',
      title: 'Find a debate',
      targets: at(
        id('debates-search'),
        'Search by subject, by speaker, or by a phrase from what was said.',
      ),
    },
    {
      id: 'db-open',
      title: 'Open one',
      targets: at(id('debate-card'), 'Tap a debate to open it.'),
      isDone: isOnView(id('debate-reader-head')),
    },
    {
      id: 'db-head',
      title: 'Who, when and what',
      targets: at(
        id('debate-reader-head'),
        'The speakers, the date and place, and the propositions each man affirmed or denied.',
      ),
    },
    {
      id: 'db-within',
      title: 'Search inside it',
      targets: at(
        // The mark itself has no box.
        `${id('debate-reader-search')} > *`,
        'Search inside this debate. A match opens its place in the transcript.',
      ),
    },
  ],

  TIMELINE: [
    {
      id: 'tl-intro',
      title: 'Bible history in order',
      targets: at(
        id('tl-biblical'),
        'Bible history, era by era. The filters narrow it to an era, a person or a feast.',
      ),
    },
    {
      id: 'tl-world',
      title: 'The wider world',
      targets: at(
        id('tl-world'),
        'World sets the empires and events of the time beside Bible history.',
      ),
    },
    {
      id: 'tl-search',
      title: 'Search',
      targets: at(id('tl-search'), 'Search for an event, a person or a passage.'),
    },
    {
      id: 'tl-open',
      title: 'Open an event',
      targets: at(id('tl-event'), 'Tap an event to read about it.'),
      isDone: isOnView(id('tl-event-detail')),
    },
    {
      id: 'tl-detail',
      title: 'With its Scriptures',
      targets: at(
        id('tl-event-detail'),
        'A short account and the Scripture references behind it. Tap a reference to read the passage.',
      ),
    },
  ],

  'SERMON CREATOR': [
    {
      id: 'sc-approach',
      title: 'Choose an approach',
      targets: [
        target(
          id('sc-approaches'),
          'Choose an approach, and you get an outline of sections to fill in.',
        ),
        target(
          id('sc-choose-workflow'),
          'Choose an approach here, and you get an outline of sections to fill in.',
        ),
        target(
          id('sc-phone-card'),
          'Start with an approach, and you get an outline of sections to fill in.',
        ),
      ],
    },
    {
      id: 'sc-insert',
      isDesktopOnly: true,
      title: 'Bring in your study',
      targets: at(
        INSERT_BUTTON,
        'Bring a verse or a quotation from one of your study sheets into the sermon, with its source.',
      ),
    },
    {
      id: 'sc-pulpit',
      isDesktopOnly: true,
      title: 'In the pulpit',
      targets: at(
        id('sc-teleprompter'),
        'The Teleprompter shows the sermon in large print, with a timer. Save keeps the sermon in My Study.',
      ),
    },
    {
      id: 'sc-planner',
      title: 'Plan the year',
      targets: at(id('sc-planner-tab'), 'Tap Sermon Planner.'),
      isDone: isOnView(id('sc-planner')),
    },
    {
      id: 'sc-year',
      title: 'A year of preaching',
      targets: at(
        id('sc-planner'),
        'Every Sunday of the year on one wheel. Tap one to plan its topic, text and series.',
      ),
    },
  ],

  CHAPTER_AND_VERSE: [
    {
      id: 'cv-domains',
      title: 'Claims, by subject',
      targets: at(
        id('cv-domains'),
        'Claims about the New Testament church, weighed against Scripture. Tap a subject to see only its claims.',
      ),
    },
    {
      id: 'cv-profiles',
      title: 'What counts as evidence',
      targets: at(
        id('cv-profiles'),
        'Choose the rule of evidence. Each claim is weighed again under it.',
      ),
    },
    {
      id: 'cv-table',
      title: 'One claim at a time',
      targets: at(
        id('cv-view-table'),
        'Compare shows every rule side by side. Tap Table to take the claims one at a time.',
      ),
      isDone: isOnView(id('cv-claim')),
    },
    {
      id: 'cv-claim',
      title: 'Open a claim',
      targets: at(
        id('cv-claim-head'),
        'Each claim with how strongly it stands. Tap one to see why.',
      ),
      isDone: isOnView(id('cv-evidence')),
    },
    {
      id: 'cv-evidence',
      title: 'The evidence',
      targets: at(
        id('cv-evidence'),
        'The passages that support the claim, those the chosen rule sets aside, and any that tell against it.',
      ),
    },
  ],

  START_WRITING: [
    {
      id: 'sw-doc',
      title: 'Your manuscript',
      targets: at(
        id('doc-title'),
        'Draft an article, a lesson or a sermon here. The title goes in this line, and all is saved as you write.',
      ),
    },
    {
      id: 'sw-mode',
      title: 'Claims and evidence',
      targets: at(
        id('sw-mode'),
        'Each paragraph is a block. Mark a point as a Claim and its passages as Evidence, and Argument shows just that outline.',
      ),
    },
    {
      id: 'sw-sermon',
      title: 'A start from the library',
      targets: at(
        id('sw-sermon'),
        'Give a subject or a text, and the assistant, ZA Riv, drafts an outline with its sources.',
      ),
    },
    {
      id: 'sw-insert',
      title: 'From your study sheets',
      targets: at(INSERT_BUTTON, 'Tap “Insert from a study sheet”.'),
      isDone: isOnView(INSERT_PANEL),
    },
    {
      id: 'sw-panel',
      title: 'Bring in what you gathered',
      targets: at(
        INSERT_PANEL,
        'The items of your study sheets. Insert puts one after the block you are writing in, with its source.',
      ),
    },
  ],

  MY_STUDY: [
    {
      id: 'mys-intro',
      title: 'Everything you have written',
      targets: at(
        id('mys-intro'),
        'Your sermons, class material, notes and verse studies are kept together here, ready to print or export.',
      ),
    },
    {
      id: 'mys-kinds',
      title: 'By kind',
      targets: at(
        id('mys-categories'),
        'Show one kind at a time: sermons, Bible classes, notes, curricula or verse studies.',
      ),
    },
    {
      id: 'mys-search',
      title: 'Find it again',
      targets: [
        target(
          id('mys-search'),
          'Search everything you have written. New Document beside it starts a new one.',
        ),
        target(
          id('mys-ev-search'),
          'Search everything you have saved. New Document above it starts a document.',
        ),
      ],
    },
    {
      id: 'mys-index',
      title: 'Every note, in one place',
      targets: at(id('mys-note-index'), 'Tap Note index.'),
      isDone: isOnView(id('mys-note-index-panel')),
    },
    {
      id: 'mys-notes',
      title: 'The note index',
      targets: at(
        id('mys-note-index-panel'),
        'Every note you made, in whatever screen, in one list. Tap one to go back to where you wrote it.',
      ),
    },
  ],

  NOTES: [
    {
      id: 'nt-new',
      title: 'Your notes',
      targets: [
        target(
          id('nt-new'),
          'Notes are plain files in a folder on this computer. New note starts one; the tour does not.',
        ),
        target(id('nt-title'), 'Notes are plain files in a folder on this computer.'),
      ],
    },
    {
      id: 'nt-search',
      title: 'Search them',
      targets: at(id('nt-search'), 'Search every note at once, or Browse the whole list.'),
    },
    {
      id: 'nt-graph',
      title: 'How they connect',
      targets: at(
        id('nt-graph'),
        'Graph draws your notes as a map, each joined to the notes it links to.',
      ),
    },
    {
      id: 'nt-help',
      title: 'Links and tags',
      targets: at(id('nt-help'), 'Tap Help to see how to link a note to a verse.'),
      isDone: isOnView(id('nt-help-dialog')),
    },
    {
      id: 'nt-howto',
      title: 'Writing a note',
      targets: at(
        `${id('nt-help-dialog')} .MuiPaper-root`,
        'Two square brackets around a reference link the note to the verse, and the note then shows beside it in the Bible. A # before a word makes a tag. “Got it” closes this.',
      ),
    },
  ],
};

/**
 * A function declaration, because the constants at the top call it before this line is reached; a
 * `const` here would throw while the module loads. The name goes in as it is, so it must not hold
 * a double quote. `id('ws-title')` gives `[data-testid="ws-title"]`, which can be joined to
 * further selectors.
 */
function id(name: string): string {
  return `[data-testid="${name}"]`;
}

/**
 * The selector is kept, and the page is searched anew at each call, so a target may appear, vanish
 * or be replaced during the step. Where several elements match, as with the cards of
 * `mem-collection`, the first visible one in the document is taken. One that is hidden, without
 * size or behind an open dialog counts as absent, and the step's next target gets its turn.
 */
function target(selector: string, text: string): TourTarget {
  return { find: () => findVisible(selector), text };
}

/**
 * For a step with one target and no alternative. Its text is shown even while the element cannot
 * be found, because `runStep` falls back on the last target for the words.
 */
function at(selector: string, text: string): [TourTarget] {
  return [target(selector, text)];
}

/**
 * Gives back a question to ask later, not an answer: it is called while the lists are built, when
 * the page may not show anything yet. For `id('verse-menu')` the question answers false until the
 * menu opens, and true from then on while it is visible. `runStep` moves on by itself only if the
 * answer was false shortly after the step began, or if the user asked for help.
 */
function isOnView(selector: string): () => boolean {
  return () => findVisible(selector) !== null;
}
