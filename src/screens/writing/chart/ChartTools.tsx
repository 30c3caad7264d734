/*
 * Holds the three tool rows around the chart sheet: one for drawing and formats, one for the
 * selected words and one for the selected box. SheetTools and BoxTools keep no state of their own;
 * they show the pen or box they are given and report changes through callbacks. WordTools instead
 * takes its functions from the editor and works on the text selection, whichever box that lies in.
 * The formats menu joins the ready-made layouts with those the user has saved, and follows the
 * stored list as it changes.
 */
import ArrowIcon from '@mui/icons-material/ArrowRightAlt';
import CircleIcon from '@mui/icons-material/CircleOutlined';
import BoxIcon from '@mui/icons-material/CropLandscape';
import DeleteIcon from '@mui/icons-material/DeleteOutlined';
import CentreIcon from '@mui/icons-material/FormatAlignCenter';
import LeftIcon from '@mui/icons-material/FormatAlignLeft';
import RightIcon from '@mui/icons-material/FormatAlignRight';
import BoldIcon from '@mui/icons-material/FormatBold';
import ClearIcon from '@mui/icons-material/FormatClear';
import ItalicIcon from '@mui/icons-material/FormatItalic';
import StrikeIcon from '@mui/icons-material/FormatStrikethrough';
import UnderlineIcon from '@mui/icons-material/FormatUnderlined';
import PenIcon from '@mui/icons-material/Gesture';
import LineIcon from '@mui/icons-material/HorizontalRule';
import SelectIcon from '@mui/icons-material/NearMe';
import { Button, ListSubheader, MenuItem } from '@mui/material';
import { DeleteButton } from '@/kit/DeleteButton';
import { ToolRow } from '@/kit/ToolRow';
import { withUndo } from '@/kit/withUndo';
import type { ChartSheetItem, ChartStroke } from '@/shared/documents/writing/document';
import { useStored } from '@/store/storedValue';
import { useEditor } from '../editor/EditorContext';
import { resizeText } from '../toolbar/formatting';
import { Swatches } from '../toolbar/Swatches';
import { Tool } from '../toolbar/Tool';
import { ToolbarMenu } from '../toolbar/ToolbarMenu';
import styles from './ChartSheet.module.css';
import { chartFormats, deleteChartFormat } from './chartFormats';
import { CHART_COLOURS, MARK_WIDTHS } from './chartItems';
import { type ChartLayout, READY_MADE_CHARTS } from './readyMadeCharts';

/** What the pointer does on the sheet, and how its marks look. */
export interface Pen {
  /**
   * While it is 'select' nothing is drawn, and marks can be clicked and reached by Tab.
   */
  tool: 'select' | ChartStroke['tool'];
  color: string;
  width: number;
}

/**
 * The buttons appear in this order. The constant types let each tool be passed on as a tool of Pen
 * without a cast.
 */
const TOOLS = [
  { tool: 'select', label: 'Select / move', icon: <SelectIcon /> },
  { tool: 'line', label: 'Line', icon: <LineIcon /> },
  { tool: 'arrow', label: 'Arrow', icon: <ArrowIcon /> },
  { tool: 'box', label: 'Box', icon: <BoxIcon /> },
  { tool: 'circle', label: 'Circle', icon: <CircleIcon /> },
  { tool: 'pen', label: 'Pen', icon: <PenIcon /> },
] as const;

const FORMATS = [
  { label: 'Bold', icon: <BoldIcon />, command: 'bold' },
  { label: 'Italic', icon: <ItalicIcon />, command: 'italic' },
  { label: 'Underline', icon: <UnderlineIcon />, command: 'underline' },
  { label: 'Strikethrough', icon: <StrikeIcon />, command: 'strikeThrough' },
] as const;

/**
 * The values of align are stored in the box as they stand.
 */
const ALIGNMENTS = [
  { label: 'Align left', icon: <LeftIcon />, align: 'left' },
  { label: 'Align centre', icon: <CentreIcon />, align: 'center' },
  { label: 'Align right', icon: <RightIcon />, align: 'right' },
] as const;

/**
 * Offered both for selected words and for a whole box, where 'Document font' is put in front.
 */
const FONTS = [
  'Georgia',
  'Times New Roman',
  'Libre Baskerville',
  'Noto Serif',
  'Arial',
  'Helvetica',
  'Verdana',
  'Trebuchet MS',
  'Courier New',
  'Impact',
];
const TEXT_SIZES = [12, 14, 16, 18, 22, 26, 32, 40, 48];
/**
 * In this list and the next, 'transparent' is the choice that stands for no colour.
 */
const HIGHLIGHTS = ['#FFF176', '#A5D6A7', '#90CAF9', '#F48FB1', '#FFCC80', 'transparent'];
const FILLS = ['transparent', '#FFF8E1', '#F3E5F5', '#E3F2FD', '#E8F5E9', '#FFEBEE'];
/**
 * Bounds for the buttons that size a box's text. The fixed sizes for selected words don't pass
 * through them.
 */
const LEAST_SIZE = 8;
const MOST_SIZE = 96;

interface SheetToolsProps {
  pen: Pen;
  hasMarks: boolean;
  hasSelectedMark: boolean;
  onChooseTool(tool: Pen['tool']): void;
  /**
   * Carries just the part that was chosen, so a new colour leaves the width alone.
   */
  onChangeLook(changes: Partial<Pick<Pen, 'color' | 'width'>>): void;
  /**
   * Gets a function and not a layout, so that nothing is built before the user has agreed to
   * replace the sheet.
   */
  onApply(make: () => ChartLayout): void;
  onSaveFormat(): void;
  /**
   * Takes away the last mark in the list, whether or not it is the selected one.
   */
  onUndoMark(): void;
  onDeleteMark(): void;
  onPrint(): void;
}

export function SheetTools({ pen, onChangeLook, ...props }: SheetToolsProps) {
  // Pairs of name and number, searched by number for the menu's text: a pen of width 3 shows
  // 'medium'. A width that isn't among them would show no name.
  const widths = Object.entries(MARK_WIDTHS);
  return (
    <ToolRow role="toolbar" aria-label="Sheet" className={styles.tools}>
      <FormatMenu onApply={props.onApply} />
      <Button size="small" onClick={props.onSaveFormat}>
        Save as format
      </Button>
      Draw
      {TOOLS.map(({ tool, label, icon }) => (
        <Tool
          key={tool}
          label={label}
          icon={icon}
          isOn={tool === pen.tool}
          onClick={() => props.onChooseTool(tool)}
        />
      ))}
      <Swatches
        label="Drawing colour"
        colours={CHART_COLOURS}
        chosen={pen.color}
        onChoose={(color) => onChangeLook({ color })}
      />
      <ToolbarMenu label="Width" text={widths.find(([, width]) => width === pen.width)?.[0]}>
        {(choose) =>
          widths.map(([name, width]) => (
            <MenuItem
              key={name}
              dense
              selected={width === pen.width}
              onClick={choose(() => onChangeLook({ width }))}
            >
              {name}
            </MenuItem>
          ))
        }
      </ToolbarMenu>
      <Button size="small" disabled={!props.hasMarks} onClick={props.onUndoMark}>
        Undo last mark
      </Button>
      {props.hasSelectedMark && (
        <Button size="small" color="error" onClick={props.onDeleteMark}>
          Delete selected mark
        </Button>
      )}
      <Button size="small" onClick={props.onPrint}>
        Print
      </Button>
    </ToolRow>
  );
}

/**
 * The menu's children are an array with keys, since a Material UI menu doesn't accept a fragment.
 * The keys of saved formats have a prefix, so one named like a ready-made chart doesn't clash with
 * it. Saving replaces a format of the same name, which lets the name serve as key and as the
 * handle for deleting.
 */
function FormatMenu({ onApply }: Pick<SheetToolsProps, 'onApply'>) {
  // Subscribes to the stored list, so a format that is saved or deleted shows at once.
  const saved = useStored(chartFormats);
  return (
    <ToolbarMenu label="Formats" text="Formats">
      {(choose) => [
        <ListSubheader key="ready-made">Ready-made</ListSubheader>,
        ...READY_MADE_CHARTS.map(({ label, make }) => (
          <MenuItem key={label} dense onClick={choose(() => onApply(make))}>
            {label}
          </MenuItem>
        )),
        saved.length > 0 && <ListSubheader key="saved">My formats</ListSubheader>,
        ...saved.map((chart) => (
          <MenuItem key={`saved ${chart.name}`} dense onClick={choose(() => onApply(() => chart))}>
            <span style={{ flex: 1 }}>{chart.name}</span>
            <DeleteButton
              edge="end"
              aria-label={`Delete ${chart.name}`}
              onClick={(event) => {
                // The button lies inside the menu item, so without this the click would also apply
                // the format that is being deleted.
                event.stopPropagation();
                withUndo('Format deleted', () => deleteChartFormat(chart.name));
              }}
            />
          </MenuItem>
        )),
      ]}
    </ToolbarMenu>
  );
}

/**
 * Each tool passes a command, and for fonts and colours a value, to the editor's format function.
 * Size alone goes another way, through resizeText, as it is given in pixels.
 */
export function WordTools() {
  const { selected, format } = useEditor().formatting;

  function resize(pixels: number): void {
    const text = selected();
    // A mere caret has no words to resize, so the click then changes nothing.
    if (text && !text.range.collapsed) resizeText(text, pixels);
  }

  return (
    <ToolRow role="toolbar" aria-label="Selected words" className={styles.tools}>
      Selected words
      {FORMATS.map(({ label, icon, command }) => (
        <Tool key={label} label={label} icon={icon} onClick={() => format(command)} />
      ))}
      <ToolbarMenu label="Font" text="Font">
        {(choose) =>
          FONTS.map((font) => (
            <MenuItem
              key={font}
              dense
              style={{ fontFamily: font }}
              onClick={choose(() => format('fontName', font))}
            >
              {font}
            </MenuItem>
          ))
        }
      </ToolbarMenu>
      <ToolbarMenu label="Size" text="Size">
        {(choose) =>
          TEXT_SIZES.map((pixels) => (
            <MenuItem key={pixels} dense onClick={choose(() => resize(pixels))}>
              {pixels}
            </MenuItem>
          ))
        }
      </ToolbarMenu>
      Colour
      <Swatches
        label="Text colour"
        colours={CHART_COLOURS}
        onChoose={(colour) => format('foreColor', colour)}
      />
      Highlight
      <Swatches
        label="Highlight"
        colours={HIGHLIGHTS}
        none="No highlight"
        onChoose={(colour) => format('hiliteColor', colour)}
      />
      <Tool label="Clear formatting" icon={<ClearIcon />} onClick={() => format('removeFormat')} />
    </ToolRow>
  );
}

interface BoxToolsProps {
  box: ChartSheetItem;
  /**
   * The changes are spread over the box, so a key that is present with the value undefined clears
   * what was there. Choosing 'Document font' or 'No fill' relies on this.
   */
  onChange(changes: Partial<ChartSheetItem>): void;
  onDelete(): void;
}

export function BoxTools({ box, onChange, onDelete }: BoxToolsProps) {
  // A box without a fill is read as 'transparent', which marks 'No fill' as chosen. The way back
  // is the reverse: 'transparent' is stored as undefined.
  const { font, size, color, bg = 'transparent', border, align } = box;
  // Returns a click handler for a step of the given size, held between 8 and 96. A note of size 15
  // goes down through 13, 11 and 9 to 8 and stays there; from 8 it goes up to 10.
  const resize = (by: number) => () =>
    onChange({ size: Math.min(MOST_SIZE, Math.max(LEAST_SIZE, size + by)) });
  return (
    <ToolRow role="toolbar" aria-label="This box" className={styles.tools}>
      This box
      <ToolbarMenu label="Font of this box" text={font ?? 'Document font'}>
        {(choose) =>
          [undefined, ...FONTS].map((name) => (
            <MenuItem
              key={name ?? ''}
              dense
              selected={name === font}
              style={{ fontFamily: name }}
              onClick={choose(() => onChange({ font: name }))}
            >
              {name ?? 'Document font'}
            </MenuItem>
          ))
        }
      </ToolbarMenu>
      <Button size="small" title="Smaller" onClick={resize(-2)}>
        <span aria-hidden="true">A−</span>
      </Button>
      {size}
      <Button size="small" title="Larger" onClick={resize(2)}>
        <span aria-hidden="true">A+</span>
      </Button>
      Text
      <Swatches
        label="Text colour of this box"
        colours={CHART_COLOURS}
        chosen={color}
        onChoose={(colour) => onChange({ color: colour })}
      />
      Fill
      <Swatches
        label="Fill"
        colours={FILLS}
        none="No fill"
        chosen={bg}
        onChoose={(colour) => onChange({ bg: colour === 'transparent' ? undefined : colour })}
      />
      <Button
        size="small"
        variant={border ? 'contained' : 'text'}
        aria-pressed={!!border}
        onClick={() => onChange({ border: !border })}
      >
        Border
      </Button>
      {ALIGNMENTS.map(({ label, icon, align: to }) => (
        <Tool
          key={to}
          label={label}
          icon={icon}
          isOn={to === align}
          onClick={() => onChange({ align: to })}
        />
      ))}
      <Tool label="Delete this box" icon={<DeleteIcon />} onClick={onDelete} />
    </ToolRow>
  );
}
