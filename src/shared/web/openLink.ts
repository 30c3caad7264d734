import type { NavDataOf } from '@contract/navigation';
import { isWebAddress } from '@core/text/addressToUrl';
import { isNativePhoneApp, markExternalScreen } from '@/kit/appLifecycle';
import { openScreen } from '@/kit/openScreen';
import { reportLinkFailure } from '@/scripture/linkFailures';
import { isMainWindow, phonePlugin } from '@/store/platform';
import { getViewerPrefs } from './viewerPrefs';
import { viewerAvailable } from './webViewerBridge';

interface Options {
  /** In the Web Viewer even if the user has links open in the system's browser. */
  forceViewer?: boolean;
  /** False to use a tab of the Web Viewer that is open. */
  newTab?: boolean;
}

interface PhoneBrowser {
  open(options: { url: string }): Promise<void>;
}

/** Opens an outside address where the user wants such links. False for what is no web address. */
export function openLink(url: string, { forceViewer, newTab = true }: Options = {}): boolean {
  if (!isWebAddress(url)) return false;
  if (!viewerAvailable() || !(forceViewer || getViewerPrefs().openLinksInViewer)) {
    openInSystemBrowser(url);
  } else if (isMainWindow()) openWebViewer({ url, _alwaysNew: newTab, _ts: Date.now() });
  else openInMainWindow(url);
  return true;
}

export function openWebViewer(data: NavDataOf<'WEB VIEWER'> = {}): void {
  openScreen('WEB VIEWER', data, 'otherPane');
}

export function openInSystemBrowser(url: string): void {
  if (openInAppBrowser(url)) return;
  const host = globalThis.quillmeridianHost;
  if (host && isWebAddress(url)) host.invoke('open-outside', { url }).catch(console.warn);
  else if (!host) window.open(url, '_blank', 'noopener,noreferrer');
}

/** The host denies an outside window, and hands its address to the main window's page. */
export function openInMainWindow(url: string): void {
  window.open(url, '_blank', 'noopener,noreferrer');
}

/** False unless the phone application takes the address. */
export function openInAppBrowser(url: string): boolean {
  if (!isWebAddress(url) || !isNativePhoneApp()) return false;
  markExternalScreen(url);
  openOnPhone(url).catch((error) => {
    reportLinkFailure(url, error, 'external-link', 'That page could not be opened.');
  });
  return true;
}

async function openOnPhone(url: string): Promise<void> {
  const browser = phonePlugin<PhoneBrowser>('Browser');
  if (!browser) throw new Error('There is no browser plugin');
  await browser.open({ url });
}
