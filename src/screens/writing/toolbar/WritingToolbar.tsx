/*
 * The toolbar above the text: one group of tools changes the document, the other changes how it is
 * shown. Character formats, colours and lists go as commands to the formatting of the editor,
 * which works on the selection, while alignment is a property of the focused block. View and mode
 * live together in the display state, which the view list and the mode switch both read and write.
 * Messages of the session appear at the end of the row.
 */
import HighlightIcon from '@mui/icons-material/BorderColor';
import AlignCentreIcon from '@mui/icons-material/FormatAlignCenter';
import AlignLeftIcon from '@mui/icons-material/FormatAlignLeft';
import AlignRightIcon from '@mui/icons-material/FormatAlignRight';
import BoldIcon from '@mui/icons-material/FormatBold';
import ColourIcon from '@mui/icons-material/FormatColorText';
import ItalicIcon from '@mui/icons-material/FormatItalic';
import BulletsIcon from '@mui/icons-material/FormatListBulleted';
import NumbersIcon from '@mui/icons-material/FormatListNumbered';
import UnderlineIcon from '@mui/icons-material/FormatUnderlined';
import {
  Button,
  Divider,
  ListSubheader,
  MenuItem,
  ToggleButton,
  ToggleButtonGroup,
} from '@mui/material';
import { ToolRow } from '@/kit/ToolRow';
import {
  WRITING_HIGHLIGHT_COLOURS,
  WRITING_TEXT_COLOURS,
  WRITING_VIEWS,
  type WritingView,
} from '@/shared/documents/writing/choices';
import { SheetInsertButton } from '@/shared/sheets/SheetInsertButton';
import { useSelected } from '@/utils/observable';
import type { WritingMode } from '../editor/blocks';
import { useEditor } from '../editor/EditorContext';
import { isDisplayed } from '../views/DisplayView';
import { ColourPalette } from './ColourPalette';
import { FontList, TextSizeList } from './FontLists';
import { Tool } from './Tool';
import { ToolbarMenu } from './ToolbarMenu';
import styles from './WritingToolbar.module.css';

/**
 * Each command is handed to `formatting.format` without a value, unlike the colours, which need
 * one.
 */
const FORMATS = [
  { label: 'Bold', icon: <BoldIcon />, command: 'bold' },
  { label: 'Italic', icon: <ItalicIcon />, command: 'italic' },
  { label: 'Underline', icon: <UnderlineIcon />, command: 'underline' },
] as const;

const LISTS = [
  { label: 'Bulleted list', icon: <BulletsIcon />, command: 'insertUnorderedList' },
  { label: 'Numbered list', icon: <NumbersIcon />, command: 'insertOrderedList' },
] as const;

/**
 * The const assertion keeps each `align` a literal; as a plain string it wouldn't fit the
 * parameter of `align` below.
 */
const ALIGNMENTS = [
  { label: 'Align left', icon: <AlignLeftIcon />, align: 'left' },
  { label: 'Centre', icon: <AlignCentreIcon />, align: 'center' },
  { label: 'Align right', icon: <AlignRightIcon />, align: 'right' },
] as const;

interface Props {
  onOpenSermon(): void;
  onToggleSheets(): void;
}

export function WritingToolbar({ onOpenSermon, onToggleSheets }: Props) {
  const editor = useEditor();
  const { session, formatting } = editor;
  // Selects the message alone, since the rest of the session state isn't needed for drawing the
  // toolbar.
  const message = useSelected(session.state, (state) => state.message);

  function align(to: 'left' | 'center' | 'right'): void {
    // Read at the moment of the click, so the toolbar needn't follow the focus. The tools keep the
    // focus in the text when pressed, so the block is still the focused one here; without one the
    // click does nothing.
    const { focusedBlock } = session.state.get();
    if (focusedBlock) editor.change(focusedBlock, { align: to });
  }

  return (
    <ToolRow role="toolbar" aria-label="Formatting" className={styles.toolbar}>
      <div>
        <FontList />
        <TextSizeList />
        <Divider orientation="vertical" flexItem />
        <Button size="small" color="inherit" data-testid="sw-sermon" onClick={onOpenSermon}>
          Sermon from the library
        </Button>
        {FORMATS.map(({ label, icon, command }) => (
          <Tool key={label} label={label} icon={icon} onClick={() => formatting.format(command)} />
        ))}
        <ColourPalette
          label="Text colour"
          icon={<ColourIcon />}
          colours={WRITING_TEXT_COLOURS}
          command="foreColor"
        />
        <ColourPalette
          label="Highlight"
          icon={<HighlightIcon />}
          colours={WRITING_HIGHLIGHT_COLOURS}
          command="hiliteColor"
        />
        <Divider orientation="vertical" flexItem />
        {LISTS.map(({ label, icon, command }) => (
          <Tool key={label} label={label} icon={icon} onClick={() => formatting.format(command)} />
        ))}
        {ALIGNMENTS.map(({ label, icon, align: to }) => (
          <Tool key={label} label={label} icon={icon} onClick={() => align(to)} />
        ))}
      </div>
      <div>
        <ViewList />
        <ModeSwitch />
        <SheetInsertButton onClick={onToggleSheets} />
        {message && (
          <span role="status" className={styles.message}>
            {message}
          </span>
        )}
      </div>
    </ToolRow>
  );
}

/**
 * Lists the views and marks the current one. Choosing sets only the view and leaves the mode out
 * of the change.
 */
function ViewList() {
  const { display } = useEditor();
  const view = useSelected(display, (it) => it.view);
  // The order of the keys in WRITING_VIEWS matters: the first view stands alone at the top and the
  // others follow under the subheading.
  const [main, ...others] = Object.keys(WRITING_VIEWS) as [WritingView, ...WritingView[]];
  return (
    <ToolbarMenu label="View" text={WRITING_VIEWS[view].label}>
      {(choose) => {
        // Without `pl` the item keeps its usual padding; the views under the subheading pass 4 to
        // be indented.
        const item = (key: WritingView, pl?: number) => (
          <MenuItem
            key={key}
            dense
            selected={key === view}
            sx={{ pl }}
            onClick={choose(() => display.set({ view: key }))}
          >
            {WRITING_VIEWS[key].label}
          </MenuItem>
        );
        // An array and not a fragment, because the Menu of MUI takes no fragment as its child.
        // That is why the subheading needs a key too.
        return [
          item(main),
          <ListSubheader key="others" sx={{ lineHeight: 2.5 }}>
            Display as
          </ListSubheader>,
          ...others.map((key) => item(key, 4)),
        ];
      }}
    </ToolbarMenu>
  );
}

/** From a view that is only for reading it leads back to the text. */
function ModeSwitch() {
  const { display } = useEditor();
  // Null while a display view is shown, so neither button is pressed. A click on the mode that was
  // in use before then still counts as a choice and leads back; with that button pressed, the
  // group would report null and the click would be ignored below.
  const mode = useSelected(display, (it) => (isDisplayed(it.view) ? null : it.mode));

  // Sets mode and view in one step, so that no render sees the new mode with the old view. From a
  // display view, choosing "argument" gives that mode with the view "manuscript"; a view that
  // isn't one of those stays as it is.
  function choose(mode: WritingMode): void {
    const { view } = display.get();
    display.set({ mode, view: isDisplayed(view) ? 'manuscript' : view });
  }

  return (
    <ToggleButtonGroup
      exclusive
      size="small"
      data-testid="sw-mode"
      value={mode}
      onChange={(_, chosen: WritingMode | null) => chosen && choose(chosen)}
    >
      <ToggleButton value="write">Write</ToggleButton>
      <ToggleButton value="argument">Argument</ToggleButton>
    </ToggleButtonGroup>
  );
}
