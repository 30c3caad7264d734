import { createObservable } from '@/utils/observable';

export type PanelSide = 'left' | 'right' | 'float';

/** The sermon document, which stands beside the workspace whatever screen is open. */
export const sidePanel = createObservable<{ isPanelOpen: boolean; panelSide: PanelSide }>({
  isPanelOpen: false,
  panelSide: 'right',
});

/** Without a side it opens where it last stood. */
export function openPanel(side = sidePanel.get().panelSide): void {
  sidePanel.set({ isPanelOpen: true, panelSide: side });
}

export function closePanel(): void {
  sidePanel.set({ isPanelOpen: false });
}

export function setPanelSide(side: PanelSide): void {
  sidePanel.set({ panelSide: side });
}
