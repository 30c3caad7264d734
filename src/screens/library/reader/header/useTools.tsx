import AdsIcon from '@mui/icons-material/CampaignOutlined';
import PencilIcon from '@mui/icons-material/EditOutlined';
import HelpIcon from '@mui/icons-material/HelpOutlineOutlined';
import { type ReactNode, useState } from 'react';
import { useReader } from '../context';
import type { ReaderModel } from '../model/useReaderModel';
import { NotesHelpDialog } from './NotesHelpDialog';

/** A button of the header, or a row of its "More" menu. */
export interface Tool {
  id: string;
  name: string;
  /** Where these differ from the name. */
  tooltip?: string;
  menuLabel?: string;
  icon: ReactNode;
  isOn?: boolean;
  /** Without one it is always in the menu. */
  side?: 'left' | 'right';
  /** In a narrower reader it moves into the menu. */
  fromWidth?: number;
  run(): void;
}

const ROOM_FOR_ALL = 620;
const ROOM_FOR_NIGHT = 470;

/** The tools in their order, and the dialogs that they open. */
export function useTools({ isNight, toggleNight, toggleNotes, toggleAds }: ReaderModel) {
  const { book, areNotesOn } = useReader();
  const { adParagraphs = 0, adsHidden } = book.meta;
  const [dialog, setDialog] = useState<'help' | 'tag' | null>(null);
  const closeDialog = () => setDialog(null);

  const tools: (Tool | false)[] = [
    {
      id: 'notes',
      name: areNotesOn ? 'Notes on (tap to hide)' : 'Show margin notes',
      icon: <PencilIcon fontSize="small" />,
      isOn: areNotesOn,
      side: 'left',
      run: toggleNotes,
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
      icon: isNight ? '☀️' : '🌙',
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

  const dialogs = <>{dialog === 'help' && <NotesHelpDialog onClose={closeDialog} />}</>;
  return { tools: tools.filter((tool) => tool !== false), dialogs };
}
