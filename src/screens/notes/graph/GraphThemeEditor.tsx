/*
 * Lets the user recolor the parts of the graph, add and delete categories, and choose a
 * background. The theme belongs to the parent: each edit builds a new theme object for `onChange`,
 * and the panel shows it once it returns as a prop. Only the selected key and the half-typed
 * category name are kept here. The rows choose what the swatch grid colors, while the presets act
 * on the background directly.
 */
import Close from '@mui/icons-material/Close';
import DeleteOutlined from '@mui/icons-material/DeleteOutlined';
import { Button, IconButton, Paper, TextField, Typography } from '@mui/material';
import { type SyntheticEvent, useState } from 'react';
import { withUndo } from '@/kit/withUndo';
import styles from './GraphThemeEditor.module.css';
import {
  type GraphCategory,
  type GraphTheme,
  newCategory,
  themeItems,
  withColor,
} from './graphTheme';
import { GRAPH_BACKGROUND_PRESETS, GRAPH_SWATCHES } from './swatches';

interface Props {
  theme: GraphTheme;
  onChange(theme: GraphTheme): void;
  onClose(): void;
}

export function GraphThemeEditor({ theme, onChange, onClose }: Props) {
  // A key and not the item, since `themeItems` is called anew on each render and the selection has
  // to outlast a change of theme.
  const [selectedKey, setSelectedKey] = useState('note');
  const [name, setName] = useState('');
  const { types, custom, canvas } = themeItems(theme);
  // Undefined once the selected category is deleted. The label is then blank, no swatch is marked,
  // and picking a color does nothing.
  const selected = [...types, ...custom, ...canvas].find(({ key }) => key === selectedKey);

  function addCategory(event: SyntheticEvent) {
    // Submitting the form would otherwise load the page anew.
    event.preventDefault();
    // Clears the field even if no category comes of it. `name` below still holds what was typed,
    // because the new state arrives with the next render.
    setName('');
    const category = newCategory(theme, name);
    if (!category) return;
    onChange({ ...theme, custom: [...custom, category] });
    // The new category is selected at once, so the next swatch picked colors it.
    setSelectedKey(category.key);
  }

  // Items are compared by identity, here and when deleting, which works because the rows and
  // `selected` come from the same `themeItems` call. Only items in `custom` get a delete button;
  // the built-in types and the canvas parts have none.
  const row = (item: GraphCategory) => (
    <div key={item.key} className={styles.row}>
      <button
        type="button"
        aria-pressed={item === selected}
        onClick={() => setSelectedKey(item.key)}
      >
        <span className={`${styles.dot} qm-noinvert`} style={{ background: item.color }} />
        {item.label}
      </button>
      {custom.includes(item) && (
        <IconButton
          size="small"
          aria-label={`Delete ${item.label}`}
          onClick={() =>
            withUndo('Group deleted', () =>
              onChange({ ...theme, custom: custom.filter((it) => it !== item) }),
            )
          }
        >
          <DeleteOutlined fontSize="small" />
        </IconButton>
      )}
    </div>
  );

  return (
    <Paper component="section" aria-label="Customize" elevation={6} className={styles.panel}>
      <header>
        <Typography variant="subtitle2" component="h3">
          Customize
        </Typography>
        <IconButton size="small" aria-label="Close" onClick={onClose}>
          <Close fontSize="small" />
        </IconButton>
      </header>
      <h4>Categories</h4>
      {[...types, ...custom].map(row)}
      <form onSubmit={addCategory}>
        <TextField
          size="small"
          placeholder="New category"
          value={name}
          onChange={(event) => setName(event.target.value)}
        />
        <Button type="submit" size="small">
          Add
        </Button>
      </form>
      <h4>Canvas</h4>
      {canvas.map(row)}
      <p>
        Color for: <b>{selected?.label}</b>
      </p>
      <SwatchGrid
        value={selected?.color}
        onPick={(color) => selected && onChange(withColor(theme, selected.key, color))}
      />
      <h4>Background presets</h4>
      <div className={styles.presets}>
        {GRAPH_BACKGROUND_PRESETS.map(({ label, css }) => (
          <Swatch
            key={label}
            label={label}
            css={css}
            isCurrent={css === theme.background}
            onClick={() => onChange({ ...theme, background: css })}
          />
        ))}
      </div>
      <p className={styles.hint}>
        New categories take color effect once notes carry that category.
      </p>
    </Paper>
  );
}

/**
 * The current color is found by comparing strings, so a color written in another notation than its
 * swatch is not marked.
 */
function SwatchGrid({ value, onPick }: { value?: string; onPick(color: string): void }) {
  return (
    <div className={styles.swatches}>
      {GRAPH_SWATCHES.map((color) => (
        <Swatch
          key={color}
          label={color}
          css={color}
          isCurrent={color === value}
          onClick={() => onPick(color)}
        />
      ))}
    </div>
  );
}

/**
 * The button holds nothing but a colored span, so its title is also its accessible name.
 */
function Swatch(props: { label: string; css: string; isCurrent: boolean; onClick(): void }) {
  return (
    <button
      type="button"
      title={props.label}
      aria-pressed={props.isCurrent}
      className={styles.swatch}
      onClick={props.onClick}
    >
      <span className="qm-noinvert" style={{ background: props.css }} />
    </button>
  );
}
