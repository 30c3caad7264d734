/** What the page asks of the host about the Web Viewer. Without the host, nothing happens. */
import type { MessageChannel, Messages } from '@contract/channels';
import type {
  OverlayMessage,
  PageMeta,
  PageSnapshot,
  ViewerMessages,
  ViewerReports,
  ViewerState,
} from '@contract/webViewer';
import { isDesktopApp, isMainWindow } from '@/store/platform';

/** Whether there is a Web Viewer at all. Its pages are shown in the main window. */
export const viewerAvailable = isDesktopApp;

export function viewerIsInThisWindow(): boolean {
  return viewerAvailable() && isMainWindow();
}

export function onViewer<C extends keyof ViewerMessages & MessageChannel>(
  message: C,
  listener: (detail: Messages[C]) => void,
): () => void {
  // In a study window too: it may become the main one.
  const host = viewerAvailable() ? globalThis.quillmeridianHost : undefined;
  return host?.on(message, listener) ?? (() => {});
}

export async function viewerCreate(tabId: string, url: string): Promise<ViewerState | null> {
  return (await viewerHost()?.invoke('viewer-create', { tabId, url })) ?? null;
}

export async function viewerMeta(tabId: string): Promise<PageMeta | null> {
  return (await viewerHost()?.invoke('viewer-meta', { tabId })) ?? null;
}

export async function viewerSnapshot(url: string): Promise<PageSnapshot | null> {
  return (await viewerHost()?.invoke('viewer-snapshot', { url })) ?? null;
}

export async function viewerClearSiteData(): Promise<true | null> {
  return (await viewerHost()?.invoke('viewer-clear-site-data')) ?? null;
}

export function viewerGo(
  tabId: string,
  dir: ViewerReports['viewer-go']['dir'],
  url?: string,
): void {
  viewerHost()?.send('viewer-go', { tabId, dir, ...(url && { url }) });
}

export function viewerPrepare(): void {
  viewerHost()?.send('viewer-prepare');
}

export function viewerBounds(report: ViewerReports['viewer-bounds']): void {
  viewerHost()?.send('viewer-bounds', report);
}

export function viewerOverlay(overlay: OverlayMessage): void {
  viewerHost()?.send('viewer-overlay', overlay);
}

export function viewerDestroy(tabId: string): void {
  viewerHost()?.send('viewer-destroy', { tabId });
}

/** The host serves the main window's page alone. */
export function viewerHost() {
  return viewerIsInThisWindow() ? globalThis.quillmeridianHost : undefined;
}
