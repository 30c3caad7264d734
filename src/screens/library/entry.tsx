/*
 * Describes the Library's screens to the rest of the app: labels, icons, places in the menus and
 * how to load each one. Most of it is plain data. Two functions add behaviour: one decides which
 * tab takes a requested book, the other turns a request for the Commentary Reader into one for the
 * Library.
 */
import { emit } from '@contract/events';
import type { ReceivedNavData } from '@contract/navigation';
import type { LibraryTarget } from '@contract/screens/library';
import ArticleIcon from '@mui/icons-material/Article';
import PeopleIcon from '@mui/icons-material/Groups';
import LibraryIcon from '@mui/icons-material/LibraryBooks';
import PdfIcon from '@mui/icons-material/PictureAsPdf';
import type { OpenTab, ScreenEntry, TabChoice, TabRequest } from '@/kit/screenEntry';

const SNIPPET_WORDS = 14;

export const library: ScreenEntry<'LIBRARY'> = {
  label: 'Library',
  icon: <LibraryIcon />,
  // The screen's code is imported only when `load` is called.
  load: () => import('./LibraryModule'),
  sidebar: { section: 'SCRIPTURE & STUDY', order: 2, summary: 'Commentaries and sermons.' },
  bottomBar: { order: 1 },
  onSelected: () => emit('qm-library-selected'),
  chooseTab: chooseBookTab,
  opensNextTo: 'VERSE STUDY',
  transientFields: ['chapter', 'bibleBook', 'verse', 'search', 'pn', 'bv', 'openLibraryNote'],
};

export const libraryTags: ScreenEntry<'LIBRARY TAGS'> = {
  label: 'Library Hashtags',
  icon: <LibraryIcon />,
  load: () => import('./hashtags/LibraryHashtags'),
};

export const people: ScreenEntry<'PEOPLE'> = {
  label: 'People',
  icon: <PeopleIcon />,
  load: () => import('./people/PeopleIndex'),
  sidebar: { section: 'HISTORICAL RESEARCH', order: 3, summary: 'Who wrote and preached.' },
  // A card that was open would lie over whatever screen the next start shows.
  transientFields: 'all',
};

export const textViewer: ScreenEntry<'TEXT_VIEWER'> = {
  label: 'Commentary Reader',
  icon: <ArticleIcon />,
  load: () => import('./commentaryReader/CommentaryReader'),
  hidden: true,
  // A request for this screen goes on to the Library, with its passage translated.
  redirect: (data) => ({ module: 'LIBRARY', data: libraryTarget(data) }),
};

export const documentViewer: ScreenEntry<'DOCUMENT_VIEWER'> = {
  label: 'PDF Reader',
  icon: <PdfIcon />,
  load: () => import('./pdf/PdfReader'),
  hidden: true,
};

/** Asked for in another panel, a book takes the tab that shows it, or joins the other books. */
function chooseBookTab(
  { data, route }: TabRequest<'LIBRARY'>,
  tabs: OpenTab<'LIBRARY'>[],
): TabChoice<'LIBRARY'> | undefined {
  // For other routes this leaves the choice of a tab to the caller.
  if (route !== 'otherPanel') return undefined;
  // Falsy when a new tab is insisted on or no book is named; then no tab matches below and one is
  // added.
  const bookId = !data._alwaysNew && data.openBookId;
  // Without the check on `bookId`, a request that names no book would match tabs that have none
  // either.
  const ofBook = tabs.filter((tab) => bookId && tab.data.openBookId === bookId);
  // If several tabs show the book, the active one is preferred, then the first.
  const tab = ofBook.find(({ isActive }) => isActive) ?? ofBook[0];
  return tab ? { action: 'reuse', tab, data } : { action: 'add', nextTo: tabs[0], data };
}

/** The Commentary Reader's passage, as the Library takes it. */
function libraryTarget({ activeDoc, scrollTarget }: ReceivedNavData<'TEXT_VIEWER'>): LibraryTarget {
  // Object() turns null and undefined into an empty object, so a missing target gives undefined
  // fields and does not throw.
  const { text, matchedTerms, chunkId } = Object(scrollTarget);
  // Blank or missing text ends as an empty string, which lets the search term below take its
  // place.
  const snippet = String(text ?? '')
    .trim()
    .split(/\s+/)
    .slice(0, SNIPPET_WORDS)
    .join(' ');
  const searchTerm = Array.isArray(matchedTerms) && matchedTerms[0];
  const passage = snippet ? { snippet } : searchTerm && { searchTerm };
  // The search service names the very paragraph: "<book>:<section>:<pn>".
  const [, pn] = /^[^:]+:\d+:(\d+)$/.exec(String(chunkId ?? '')) ?? [];
  const { id, title } = Object(activeDoc);
  // An id made of digits goes alone; with any other, or none, the title is sent along.
  const byTitle = title && !/^\d+$/.test(id) && { bookTitle: title };
  // Spreading false, undefined or an empty string adds no field, so absent parts leave no keys.
  // `pn` is still text when it is tested, so "0" counts as present; "12:3:45" gives 45.
  return { openBookId: id ?? title, ...byTitle, ...passage, ...(pn && { pn: Number(pn) }) };
}
