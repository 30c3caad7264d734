/*
 * Hosts the Dockview component and ties it to the workspace for as long as it is mounted. Once
 * Dockview is ready, its api is connected to the store, to the keyboard and focus handling, to the
 * covering of viewers and to a delayed refit. Each of these gives back a function that undoes it,
 * and the unmount runs them all.
 */
import 'dockview-react/dist/styles/dockview.css';
import './dock.css';

import { marks } from '@contract/marks';
import {
  type DockviewApi,
  DockviewReact,
  type DockviewReadyEvent,
  type DockviewTheme,
} from 'dockview-react';
import { memo, useLayoutEffect, useRef } from 'react';
import { useWorkbench } from '../context';
import { DOCK_CONTENT, DOCK_TAB } from '../saved/dockGrid';
import { connectDock } from './connectDock';
import { coverViewersWhileMoving } from './coverViewers';
import { DockActions, DockSlot, DockTab, EmptyDock } from './DockParts';
import { watchDockInput } from './dockInput';

/**
 * Dockview looks up a view's content and tab by name, and a serialized layout carries these names,
 * so the keys come from the module that builds the saved grid.
 */
const components = { [DOCK_CONTENT]: DockSlot };
const tabComponents = { [DOCK_TAB]: DockTab };
const theme: DockviewTheme = {
  name: 'quillmeridian',
  className: 'dockview-theme-light qm-dock-theme',
  dndOverlayMounting: 'absolute',
  dndPanelOverlay: 'group',
};
/** Wide enough to be hit without aiming. */
const edges = {
  activationSize: { type: 'pixels', value: 24 },
  size: { type: 'percentage', value: 20 },
} as const;

const REFIT_DELAY_MS = 100;

/** The panels as groups that the user splits, resizes, drags and maximises freely. */
export default memo(() => {
  const { store, containers } = useWorkbench();
  const area = useRef<HTMLDivElement>(null);
  // Stays undefined until the dock is ready; an unmount before that has nothing to undo.
  const dispose = useRef<() => void>(undefined);

  const start = ({ api }: DockviewReadyEvent) => {
    const { disconnect } = connectDock(api, store);
    const stopWatching = watchDockInput(area.current as HTMLElement, api, containers);
    const stopCovering = coverViewersWhileMoving(api);
    const stopRefitting = refitAfterResize(area.current as HTMLElement, api);
    // Undone in reverse order. `disconnect` comes last and may still write a waiting layout, which
    // it reads from the api.
    dispose.current = () => {
      stopRefitting();
      stopCovering();
      stopWatching();
      disconnect();
    };
  };
  // The cleanup of a layout effect runs within the commit that removes the dock, ahead of the
  // cleanups of passive effects.
  useLayoutEffect(() => () => dispose.current?.(), []);

  return (
    <div ref={area} className="qm-dock" {...{ [marks.dock]: '' }}>
      <DockviewReact
        components={components}
        tabComponents={tabComponents}
        rightHeaderActionsComponent={DockActions}
        watermarkComponent={EmptyDock}
        defaultRenderer="always"
        disableFloatingGroups
        dndEdges={edges}
        theme={theme}
        onReady={start}
      />
    </div>
  );
});

/** The dock measures once a frame: a tab that opens in the frame of a resize keeps the old size. */
function refitAfterResize(area: HTMLElement, api: DockviewApi): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const observer = new ResizeObserver(() => {
    clearTimeout(timer);
    // Every change of size starts the wait again: changes at 0, 40 and 80 ms lead to one layout at
    // 180 ms. The last argument forces the work although width and height are the ones the dock
    // already has.
    timer = setTimeout(() => api.layout(api.width, api.height, true), REFIT_DELAY_MS);
  });
  observer.observe(area);
  return () => {
    clearTimeout(timer);
    observer.disconnect();
  };
}
