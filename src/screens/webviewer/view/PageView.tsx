/*
 * Puts the picture of a tab's page on a canvas and connects it with the host. Separate effects
 * report the size, receive the frames, pass on the input, and follow the cursor and caret; each
 * returns its cleanup, so a change of tab ends the old connection before the new one starts. A
 * transparent-to-the-page arrangement of refs ties them together: `box` takes the mouse, `keys`
 * the keyboard, and the lists, menus and dialogs beside them use both for place and focus.
 */
import { type RefObject, useEffect, useEffectEvent, useRef } from 'react';
import { useTabVisible } from '@/kit/tabVisible';
import { onViewer, viewerHost } from '@/shared/web/webViewerBridge';
import { useSelected } from '@/utils/observable';
import type { ViewerTab } from '../viewerTab';
import { drawInto, receiveFrames } from './frames';
import { createInputQueue } from './inputQueue';
import { PageDialog } from './PageDialog';
import { PageList } from './PageList';
import { PageMenu } from './PageMenu';
import { PagePicker } from './PagePicker';
import styles from './PageView.module.css';
import { watchBounds } from './watchBounds';
import { watchInput } from './watchInput';

interface Props {
  tab: ViewerTab;
  /** The field that holds the focus for the page. */
  keys: RefObject<HTMLTextAreaElement | null>;
  /** False while the page area shows something of the screen's own. */
  isShown: boolean;
  /**
   * Called when the user presses F6 in the page.
   */
  onLeave(): void;
}

/** The outside page: its picture, to which the mouse and the keys go as to any page. */
export function PageView({ tab, keys, isShown, onLeave }: Props) {
  const { tabId, back, forward, reload } = tab;
  // The area is what gets measured; the box inside it is shifted by fractions of a pixel to keep
  // the picture sharp, and mouse positions count from its corner.
  const area = useRef<HTMLDivElement>(null);
  const box = useRef<HTMLDivElement>(null);
  const canvas = useRef<HTMLCanvasElement>(null);
  const title = useSelected(tab.state, (it) => it.title);
  // When this turns false, the cleanup of `watchBounds` tells the host that the page is no longer
  // visible.
  const isVisible = useTabVisible() && isShown;
  // Calls the latest `onLeave` without being a dependency, so a new function from the parent does
  // not detach the input listeners.
  const leave = useEffectEvent(onLeave);

  useEffect(() => {
    if (!area.current || !box.current || !isVisible) return;
    return watchBounds(tabId, area.current, box.current);
  }, [tabId, isVisible]);

  // Does not depend on visibility: the canvas stays registered for frames while hidden.
  useEffect(() => {
    if (canvas.current) return receiveFrames(tabId, drawInto(canvas.current));
  }, [tabId]);

  useEffect(() => {
    if (!box.current || !keys.current) return;
    // The queue needs the promise of `invoke` to know when the next batch may go.
    const send = createInputQueue(async (events) =>
      viewerHost()?.invoke('viewer-input', { tabId, events }),
    );
    return watchInput(
      { box: box.current, keys: keys.current },
      { send, back, forward, reload, leave: () => leave() },
    );
  }, [tabId, keys, back, forward, reload]);

  useEffect(() => {
    const stops = [
      onViewer('viewer-cursor', ({ tabId: id, cursor, tooltip }) => {
        if (id !== tabId || !box.current) return;
        // A picture for a cursor would be fetched by the workbench itself.
        const isNamed = /^[a-z-]+$/.test(cursor);
        // `pointer` passes the test; a value with `url(...)` fails on its brackets and becomes
        // `default`.
        box.current.style.cursor = isNamed ? cursor : 'default';
        box.current.title = tooltip;
      }),
      onViewer('viewer-caret', ({ tabId: id, rect }) => {
        if (id !== tabId || !keys.current || !rect) return;
        // Moves the field to the page's caret, so that an input method opens its window there.
        // Without a `rect`, it stays where it was.
        const { style } = keys.current;
        style.left = `${rect.x}px`;
        style.top = `${rect.y}px`;
        style.height = `${rect.height}px`;
      }),
    ];
    return () => {
      for (const stop of stops) stop();
    };
  }, [tabId, keys]);

  return (
    <div ref={area} className={styles.area} hidden={!isShown}>
      <div ref={box} className={styles.box}>
        <canvas ref={canvas} width={0} height={0} />
        <textarea
          ref={keys}
          className={styles.keys}
          aria-label={title ? `Web page: ${title}` : 'Web page'}
          autoCapitalize="off"
          autoComplete="off"
          autoCorrect="off"
          spellCheck={false}
        />
      </div>
      <PageList tabId={tabId} box={box} />
      <PagePicker tabId={tabId} />
      <PageMenu tab={tab} box={box} keys={keys} />
      <PageDialog tabId={tabId} keys={keys} />
    </div>
  );
}
