/*
 * Lays the drawing surface and its tools over the workspace frame and holds which panel is open,
 * while the pen and the history belong to the parent. The toolbar and the icon picker send partial
 * changes through choose, which hands a whole new pen to onPenChange. The surface, the toolbar and
 * the panel for erasing share one history, and a press on the surface closes the panel.
 */
import { type CSSProperties, useEffect, useEffectEvent, useState } from 'react';
import { moveOfKeys } from '@/kit/textUndo';
import { isTyping } from '@/utils/isTyping';
import { DrawingSurface } from './DrawingSurface';
import { EraseAll } from './EraseAll';
import { IconPicker } from './IconPicker';
import styles from './ink.module.css';
import { Toolbar } from './Toolbar';
import type { InkPen } from './tools';
import type { InkHistory } from './useInkHistory';
import { useWorkspaceFrame } from './useWorkspaceFrame';

export type InkPanel = 'icons' | 'eraseAll';

interface Props {
  pen: InkPen;
  onPenChange(pen: InkPen): void;
  history: InkHistory;
  onDone(): void;
}

/** The drawing surface over the workspace, with its toolbar and the panel that is open. */
export function DrawingTools({ pen, onPenChange, history, onDone }: Props) {
  const frame = useWorkspaceFrame();
  const [panel, setPanel] = useState<InkPanel>();
  const closePanel = () => setPanel(undefined);
  // Merges into the pen of the last render, so changes that belong together must go in one call: a
  // second call in the same event would overwrite the first.
  const choose = (changes: Partial<InkPen>) => onPenChange({ ...pen, ...changes });

  const onKeyDown = useEffectEvent((event: KeyboardEvent) => {
    if (isTyping(event)) return;
    if (moveOfKeys(event) === 'undo') history.undo();
    else if (event.key === 'Escape') panel ? closePanel() : onDone();
    else return;
    // Only undo and Escape get this far; other keys have returned and go on to the page.
    event.preventDefault();
    event.stopPropagation();
  });
  useEffect(() => {
    const watching = new AbortController();
    // Capture on the window runs before handlers deeper in the page, so stopPropagation can keep
    // the key from them.
    addEventListener('keydown', onKeyDown, { capture: true, signal: watching.signal });
    return () => watching.abort();
  }, []);

  // Must stay below the hooks, which have to run on each render.
  if (!frame) return null;
  const place = { left: frame.x, top: frame.y, width: frame.w, height: frame.h };
  return (
    <div className={styles.frame} style={place as CSSProperties} data-qm-ink-ui="1">
      <DrawingSurface frame={frame} pen={pen} history={history} onPress={closePanel} />
      <div className={styles.tools}>
        <Toolbar
          pen={pen}
          choose={choose}
          panel={panel}
          setPanel={setPanel}
          history={history}
          onDone={onDone}
        />
        {panel === 'icons' && (
          <IconPicker
            color={pen.color}
            onPick={(icon) => {
              choose({ icon, tool: 'icon', fingerScrolls: false });
              closePanel();
            }}
          />
        )}
        {panel === 'eraseAll' && <EraseAll history={history} onClose={closePanel} />}
      </div>
    </div>
  );
}
