/*
 * Lists the reader's tools as data and owns the dialogs and notices that they open. Each entry
 * carries its name, icon, placement and action, all computed anew on every render from the model,
 * the reader and the bookmarks. The caller must render the returned dialogs as well as the tools,
 * or tagging, help and the citation messages would have nowhere to appear.
 */
import BookmarkIcon from '@mui/icons-material/Bookmark';
import NoBookmarkIcon from '@mui/icons-material/BookmarkBorder';
import AdsIcon from '@mui/icons-material/CampaignOutlined';
import PencilIcon from '@mui/icons-material/EditOutlined';
import QuoteIcon from '@mui/icons-material/FormatQuote';
import HelpIcon from '@mui/icons-material/HelpOutlineOutlined';
import { type ReactNode, useState } from 'react';
import { Emoji } from '@/kit/Emoji';
import { Notice } from '@/kit/Notice';
import { isPhoneApp } from '@/store/platform';
import { useReader } from '../context';
import { useBookmarks } from '../model/useBookmarks';
import type { ReaderModel } from '../model/useReaderModel';
import { toggleSectionBookmark } from '../paragraphs/annotations';
import {
  citationForPosition,
  copyCitation,
  downloadCitationFile,
} from '../paragraphs/citePosition';
import { topParagraphIndex } from '../position/elements';
import { HashtagDialog } from './HashtagDialog';
import { NotesHelpDialog } from './NotesHelpDialog';

/** A button of the header, or a row of its "More" menu. */
export interface Tool {
  /**
   * The React key in the header and the menu, and part of the menu row's test id, so it must be
   * unique.
   */
  id: string;
  name: string;
  /** Where these differ from the name. */
  tooltip?: string;
  menuLabel?: string;
  icon: ReactNode;
  /**
   * Left out by tools that are no toggles, and also by bookmark and night, which tell their state
   * by name and icon.
   */
  isOn?: boolean;
  /** Without one it is always in the menu. */
  side?: 'left' | 'right';
  /** In a narrower reader it moves into the menu. */
  fromWidth?: number;
  run(): void;
}

/**
 * From 620 up, all tools with a side have their buttons. From 470 to 619 the tag, advertisement
 * and help tools are in the menu, and below 470 the night tool joins them. Notes and bookmark have
 * no limit and stay outside.
 */
const ROOM_FOR_ALL = 620;
const ROOM_FOR_NIGHT = 470;

/** The tools in their order, and the dialogs that they open. */
export function useTools({ isNight, toggleNight, toggleNotes, toggleAds }: ReaderModel) {
  const reader = useReader();
  const { book, sectionIdx, areNotesOn, viewRef, theme } = reader;
  // Looks at the section only: a bookmark on any of its paragraphs turns the icon gold and the
  // name to "Remove bookmark".
  const isBookmarked = useBookmarks(book).some((mark) => mark.sectionIdx === sectionIdx);
  // A function, because scrolling does not render the reader again. A value taken during render
  // could name a paragraph that has long been scrolled away; this one is read at the click.
  const topParagraph = () => topParagraphIndex(viewRef.current, sectionIdx);
  const { adParagraphs = 0, adsHidden } = book.meta;
  // One value for both dialogs, so they cannot be open together. A notice has a state of its own
  // and may show beside either.
  const [dialog, setDialog] = useState<'help' | 'tag' | null>(null);
  const [notice, setNotice] = useState<string | null>(null);
  // Built at the click for the same reason as the top paragraph.
  const citation = () => citationForPosition(reader, topParagraph());
  const closeDialog = () => setDialog(null);

  // Conditional tools leave a false in the list: the tag tool in the phone app, and the
  // advertisement tool in a book that counts no such paragraphs. The order here is the order in
  // the header and the menu.
  const tools: (Tool | false)[] = [
    !isPhoneApp() && {
      id: 'tag',
      name: 'Tag this section or book',
      icon: <b style={{ color: 'light-dark(#8a5a1a, #d9a85f)', fontSize: 17 }}>#</b>,
      side: 'left',
      fromWidth: ROOM_FOR_ALL,
      run: () => setDialog('tag'),
    },
    {
      id: 'notes',
      name: areNotesOn ? 'Notes on (tap to hide)' : 'Show margin notes',
      icon: <PencilIcon fontSize="small" />,
      isOn: areNotesOn,
      side: 'left',
      run: toggleNotes,
    },
    {
      id: 'bookmark',
      name: isBookmarked ? 'Remove bookmark' : 'Bookmark this place',
      icon: isBookmarked ? (
        <BookmarkIcon fontSize="small" htmlColor={theme.gold} />
      ) : (
        <NoBookmarkIcon fontSize="small" />
      ),
      side: 'left',
      run: () => toggleSectionBookmark(reader, topParagraph()),
    },
    {
      id: 'copy-citation',
      name: 'Copy citation',
      icon: <QuoteIcon fontSize="small" />,
      // The promise's result becomes the notice, so the outcome is told once the copying has
      // ended.
      run: () => copyCitation(citation()).then(setNotice),
    },
    {
      id: 'cite-ris',
      name: 'Download RIS (Zotero, EndNote, Mendeley)',
      icon: <small>RIS</small>,
      run: () => downloadCitationFile(citation(), 'ris').then(setNotice),
    },
    {
      id: 'cite-bibtex',
      name: 'Download BibTeX',
      icon: <small>BIB</small>,
      run: () => downloadCitationFile(citation(), 'bibtex').then(setNotice),
    },
    adParagraphs > 0 && {
      id: 'ads',
      name: adsHidden ? 'Show advertisements' : 'Hide advertisements',
      ...(adsHidden && {
        tooltip: `Show advertisements (${adParagraphs} paragraphs hidden)`,
        menuLabel: `Show advertisements (${adParagraphs} hidden)`,
      }),
      icon: <AdsIcon fontSize="small" />,
      isOn: !adsHidden,
      side: 'left',
      fromWidth: ROOM_FOR_ALL,
      run: toggleAds,
    },
    {
      id: 'night',
      name: isNight ? 'Day mode' : 'Night mode',
      icon: <Emoji>{isNight ? '☀️' : '🌙'}</Emoji>,
      side: 'right',
      fromWidth: ROOM_FOR_NIGHT,
      run: toggleNight,
    },
    {
      id: 'help',
      name: 'How to use notes',
      icon: <HelpIcon fontSize="small" />,
      side: 'right',
      fromWidth: ROOM_FOR_ALL,
      run: () => setDialog('help'),
    },
  ];

  const dialogs = (
    <>
      {dialog === 'tag' && <HashtagDialog onClose={closeDialog} />}
      {notice && <Notice message={notice} onClose={() => setNotice(null)} />}
      {dialog === 'help' && <NotesHelpDialog onClose={closeDialog} />}
    </>
  );
  // Takes out the false entries, and the comparison also narrows the type to Tool[].
  return { tools: tools.filter((tool) => tool !== false), dialogs };
}
