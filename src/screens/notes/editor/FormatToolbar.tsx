/*
 * Shows the controls for the look of the open note. The current format comes from the editor's
 * state, and a control writes its choice back through change, which hands the editor a whole new
 * format; the toolbar keeps no state of its own. The color buttons are the exception: they color
 * the selected text, not the note, so they only report the color to the parent through onColor.
 */
import { NOTE_FONTS, NOTE_THEMES, type NoteFormat } from '@/store/noteText/noteFormat';
import { useSelected } from '@/utils/observable';
import { useNotebook } from '../model/notebook';
import styles from './NoteView.module.css';

const SMALLEST = 10;
const LARGEST = 40;
/**
 * These are the values stored in the format; the buttons show their first letters, L, C, R and J.
 */
const ALIGNMENTS = ['left', 'center', 'right', 'justify'];
const TEXT_COLORS = ['#b00020', '#1565c0', '#2e7d32', '#e07a2f'];

const FONTS = new Map(NOTE_FONTS.map((font) => [font, font]));
/**
 * The keys must be spelled as String() spells the stored number, or the current spacing is not
 * found: 2 has the key "2" and the label "2.0".
 */
const SPACINGS = new Map([1, 1.4, 1.7, 2].map((it) => [String(it), it.toFixed(1)]));
const THEMES = new Map([...NOTE_THEMES].map(([key, { label }]) => [key, label]));

export function FormatToolbar({ onColor }: { onColor(color: string): void }) {
  const { editor } = useNotebook();
  const format = useSelected(editor.state, (it) => it.format);
  // The edit carries a complete format, so the current one is spread first and the changed fields
  // go over it.
  const change = (changes: Partial<NoteFormat>) =>
    editor.edit({ format: { ...format, ...changes } });
  // The limits apply to the result of a step, not to the size a note comes with. At 40 a step up
  // stays at 40, and a note that arrives with 50 drops to 40 at its first step down, since 49 is
  // still too large.
  const resize = (step: number) =>
    change({ fontSize: Math.min(LARGEST, Math.max(SMALLEST, format.fontSize + step)) });

  return (
    <div className={styles.format}>
      <Select
        title="Font"
        options={FONTS}
        value={format.fontFamily}
        onChange={(fontFamily) => change({ fontFamily })}
      />
      <div>
        <button
          type="button"
          className="qm-button"
          title="Smaller"
          aria-label="Smaller"
          onClick={() => resize(-1)}
        >
          −
        </button>
        {format.fontSize}px
        <button
          type="button"
          className="qm-button"
          title="Larger"
          aria-label="Larger"
          onClick={() => resize(1)}
        >
          +
        </button>
      </div>
      <Select
        title="Line spacing"
        options={SPACINGS}
        value={String(format.lineHeight)}
        onChange={(value) => change({ lineHeight: Number(value) })}
      />
      <div>
        {ALIGNMENTS.map((align) => (
          <button
            key={align}
            type="button"
            className="qm-choice"
            title={`Align ${align}`}
            aria-label={`Align ${align}`}
            aria-pressed={format.align === align}
            onClick={() => change({ align })}
          >
            {align.charAt(0).toUpperCase()}
          </button>
        ))}
      </div>
      <Select
        title="Theme"
        options={THEMES}
        value={format.theme}
        onChange={(theme) => change({ theme })}
      />
      <div>
        {TEXT_COLORS.map((color) => (
          <button
            key={color}
            type="button"
            title="Color selected text"
            className={`qm-small-target ${styles.swatch}`}
            style={{ background: color }}
            onClick={() => onColor(color)}
          />
        ))}
      </div>
    </div>
  );
}

interface SelectProps {
  title: string;
  /** The labels by value. */
  options: ReadonlyMap<string, string>;
  /**
   * Need not be among the options: a line height of 1.5 is offered as an extra entry, so the
   * select shows the note's real value and not a wrong one.
   */
  value: string;
  /**
   * Gets the key of the chosen option, not its label.
   */
  onChange(value: string): void;
}

function Select({ title, options, value, onChange }: SelectProps) {
  return (
    <select
      title={title}
      aria-label={title}
      value={value}
      onChange={({ target }) => onChange(target.value)}
    >
      {/* A note written elsewhere may have a value of its own. */}
      {!options.has(value) && <option>{value}</option>}
      {[...options].map(([key, label]) => (
        <option key={key} value={key}>
          {label}
        </option>
      ))}
    </select>
  );
}
