/*
 * Draws the row of tools under the title bar: printing, the switch for the format settings, and
 * the font, size and alignment of the text. The format is read from the sermonDocument store and
 * changed through updateDocFormat, so the page preview and the status row follow without being
 * told. Whether the settings are open is the parent's state.
 */
import CenterIcon from '@mui/icons-material/FormatAlignCenter';
import JustifyIcon from '@mui/icons-material/FormatAlignJustify';
import LeftIcon from '@mui/icons-material/FormatAlignLeft';
import PdfIcon from '@mui/icons-material/PictureAsPdf';
import PrintIcon from '@mui/icons-material/Print';
import SettingsIcon from '@mui/icons-material/Tune';
import { Button, IconButton, ToggleButton, ToggleButtonGroup, Tooltip } from '@mui/material';
import { canPrint } from '@/kit/printing/printHtml';
import { useSelected } from '@/utils/observable';
import { withTextSize } from '../document/docFormat';
import { printSermon } from '../document/printSermon';
import { sermonDocument, updateDocFormat } from '../document/sermonDocument';
import { ChoiceMenu } from './ChoiceMenu';
import { DOC_FONT_SIZES, DOC_FONTS } from './choices';
import styles from './SermonDocumentPanel.module.css';

interface Props {
  /**
   * Only colours the button and sets aria-expanded; the parent draws the settings themselves.
   */
  showsSettings: boolean;
  onToggleSettings(): void;
}

export function PanelToolRow({ showsSettings, onToggleSettings }: Props) {
  // The whole format is needed, not just the three fields below, because withTextSize works from
  // it. The ranges of the title and heading sizes in FormatSettings depend on the text size, so
  // setting fontSize alone could leave those sizes outside their range.
  const format = useSelected(sermonDocument, ({ docFormat }) => docFormat);
  const { fontFamily, fontSize, bodyAlignment } = format;
  // The PDF button appears only where canPrint allows it, while Print is there regardless. A click
  // on the pressed alignment yields null, which is ignored so that the text keeps its alignment.
  return (
    <div className={styles.toolRow}>
      <Tooltip title="Print">
        <Button size="small" startIcon={<PrintIcon />} onClick={() => printSermon('print')}>
          Print
        </Button>
      </Tooltip>
      {canPrint() && (
        <Tooltip title="Save as PDF">
          <Button size="small" startIcon={<PdfIcon />} onClick={() => printSermon('pdf')}>
            PDF
          </Button>
        </Tooltip>
      )}
      <Tooltip title="Format Settings">
        <IconButton
          size="small"
          color={showsSettings ? 'primary' : 'default'}
          aria-expanded={showsSettings}
          onClick={onToggleSettings}
        >
          <SettingsIcon />
        </IconButton>
      </Tooltip>
      <ChoiceMenu
        name="Font"
        choices={DOC_FONTS}
        value={fontFamily}
        showsFonts
        onChange={(value) => updateDocFormat({ fontFamily: value })}
      />
      <ChoiceMenu
        name="Font size"
        choices={DOC_FONT_SIZES}
        value={fontSize}
        onChange={(value) => updateDocFormat(withTextSize(format, value))}
      />
      <ToggleButtonGroup
        exclusive
        size="small"
        aria-label="Alignment of the text"
        value={bodyAlignment}
        onChange={(_, value) => value && updateDocFormat({ bodyAlignment: value })}
      >
        <ToggleButton value="left" aria-label="Left">
          <LeftIcon fontSize="small" />
        </ToggleButton>
        <ToggleButton value="center" aria-label="Center">
          <CenterIcon fontSize="small" />
        </ToggleButton>
        <ToggleButton value="justify" aria-label="Justify">
          <JustifyIcon fontSize="small" />
        </ToggleButton>
      </ToggleButtonGroup>
    </div>
  );
}
