/*
 * Gives the wide layout its row of tools. The helps and the study sheets are opened through the
 * caller, which knows what is on view; preview, saving and printing go straight to shared modules.
 * The buttons for helps and preview are filled in while what they open is shown, which is read
 * from `help` and from the side panel's own state.
 */
import PreviewIcon from '@mui/icons-material/Description';
import IllustrationIcon from '@mui/icons-material/Lightbulb';
import HymnIcon from '@mui/icons-material/MusicNote';
import PdfIcon from '@mui/icons-material/PictureAsPdf';
import PrintIcon from '@mui/icons-material/Print';
import SaveIcon from '@mui/icons-material/Save';
import TeleprompterIcon from '@mui/icons-material/Slideshow';
import { Button } from '@mui/material';
import type { ReactNode, RefObject } from 'react';
import { canPrint } from '@/kit/printing/printHtml';
import { openPanel, sidePanel } from '@/kit/sidePanel';
import { EarlierVersions } from '@/shared/documents/EarlierVersions';
import { SheetInsertButton } from '@/shared/sheets/SheetInsertButton';
import { useStored } from '@/store/storedValue';
import { MY_STUDY_PREFIX } from '@/store/study/myStudy';
import { useSelected } from '@/utils/observable';
import { openDocument } from './document/openDocument';
import { saveSermonToMyStudy } from './document/savedSermons';
import type { Help } from './helps/SermonHelps';
import { printOrTell } from './printOrTell';

interface Props {
  help: Help | null;
  onToggleHelp(help: Help): void;
  /**
   * Takes no argument, unlike the helps: there is only one sheets panel.
   */
  onToggleSheets(): void;
  /** Stands around the button that opens the study sheets. */
  sheetsRef: RefObject<HTMLElement | null>;
}

export function SermonToolbar({ help, onToggleHelp, onToggleSheets, sheetsRef }: Props) {
  // The side panel can be opened or closed elsewhere, so its state is observed and not kept here.
  const isPreviewOpen = useSelected(sidePanel, ({ isPanelOpen }) => isPanelOpen);
  // While there is no open document there is no id to look up earlier versions by, and that button
  // is missing.
  const open = useStored(openDocument);
  // A press on a help that is on view closes it, through the caller's toggle. The preview button
  // only ever asks for the panel to be opened. 'Save as PDF' depends on `canPrint`, while 'Print'
  // is there in any case.
  return (
    <>
      <ToolButton
        testId="sc-teleprompter"
        icon={<TeleprompterIcon />}
        label={help === 'teleprompter' ? 'Close Timer' : 'Teleprompter'}
        onColor={help === 'teleprompter' && 'success'}
        onClick={() => onToggleHelp('teleprompter')}
      />
      <ToolButton
        icon={<PreviewIcon />}
        label={isPreviewOpen ? 'Document Open' : 'Preview Doc'}
        onColor={isPreviewOpen && 'primary'}
        onClick={() => openPanel('right')}
      />
      <ToolButton icon={<SaveIcon />} label="Save" onClick={saveSermonToMyStudy} />
      <ToolButton
        testId="sc-print"
        icon={<PrintIcon />}
        label="Print"
        onClick={() => printOrTell('print')}
      />
      {canPrint() && (
        <ToolButton
          testId="sc-save-pdf"
          icon={<PdfIcon />}
          label="Save as PDF"
          onClick={() => printOrTell('pdf')}
        />
      )}
      <ToolButton
        icon={<IllustrationIcon />}
        label="Illustrations"
        onColor={help === 'illustrations' && 'primary'}
        onClick={() => onToggleHelp('illustrations')}
      />
      <ToolButton
        icon={<HymnIcon />}
        label="Suggest hymns"
        onColor={help === 'hymns' && 'primary'}
        onClick={() => onToggleHelp('hymns')}
      />
      <span ref={sheetsRef}>
        <SheetInsertButton onClick={onToggleSheets} />
      </span>
      {/* Last, for it comes while one writes: no other button may move under the pointer. */}
      {open && <EarlierVersions of={MY_STUDY_PREFIX + open.id} />}
    </>
  );
}

interface ToolButtonProps {
  label: string;
  icon: ReactNode;
  testId?: string;
  /** While what it opens is on view. */
  onColor?: 'primary' | 'success' | false;
  onClick(): void;
}

/**
 * One look for all tools. `onColor` decides both the variant and the colour, and `false` is
 * allowed so that callers can write a condition with `&&`.
 */
function ToolButton({ label, icon, testId, onColor, onClick }: ToolButtonProps) {
  // The colour needs a fallback because `false` is no colour for the button; a tool that is off is
  // drawn as plain text in the primary one.
  return (
    <Button
      size="small"
      variant={onColor ? 'contained' : 'text'}
      color={onColor || 'primary'}
      startIcon={icon}
      data-testid={testId}
      onClick={onClick}
    >
      {label}
    </Button>
  );
}
