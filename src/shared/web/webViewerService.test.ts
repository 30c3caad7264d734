import type { HostBridge } from '@contract/channels';
import { emit, on } from '@contract/events';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { SESSION_KEY } from '@/store/account/session';
import { kvStore } from '@/store/kvStore';
import { citeWebPage, quoteWithCitation } from './citeWebPage';
import { openLink } from './openLink';
import { setViewerPref } from './viewerPrefs';
import { installWebViewerService } from './webViewerService';

/**
 * Resolves to null, the same answer that the bridge gives where there is no host.
 */
const invoke = vi.fn(async () => null);
const opened = vi.fn();
let stops: (() => void)[] = [];

beforeEach(() => {
  kvStore.clearAll();
  // Keeps the tests off the network: every request meets a server that is not available.
  vi.stubGlobal('fetch', async () => new Response(null, { status: 503 }));
  vi.clearAllMocks();
  // With isMainWindow true the bridge lets calls through; otherwise viewerHost would give
  // undefined and send would never be reached.
  const host = { invoke, send: vi.fn(), on: () => () => {}, isMainWindow: true };
  globalThis.quillmeridianHost = host as unknown as HostBridge;
  // The host has to be in place first, since installing subscribes to its messages and asks for
  // the policy at once.
  stops = [installWebViewerService(), on('qm-open-web-viewer', opened)];
});
afterEach(() => {
  // Also resets the installed mark of the service. If it stayed set, the next install would do
  // nothing and the next test would have no listeners.
  for (const stop of stops) stop();
  globalThis.quillmeridianHost = undefined;
});

test('each sign-in asks for the policy, also one by the same address', () => {
  const send = vi.mocked(globalThis.quillmeridianHost?.send);
  // The address stays the same and only last_checked changes, so a comparison by e-mail alone
  // would miss the second sign-in.
  for (const last_checked of ['2026-01-01', '2026-01-02']) {
    // Forgets earlier calls, so that each round has to produce its own.
    send?.mockClear();
    kvStore.setJSON(SESSION_KEY, { email: 'kid@example.org', last_checked });
    emit('qm-session-changed');
    expect(send).toHaveBeenCalledWith('viewer-policy', expect.anything());
  }
});

test('a link opens in the Web Viewer, or where the user wants it', () => {
  // False tells the caller that the link was not taken. Neither a mail address nor a script may
  // reach the viewer.
  expect([openLink('mailto:a@b.org'), openLink('javascript:alert(1)')]).toEqual([false, false]);
  openLink('HTTPS://a.org', { newTab: false });
  // The address is passed on as written, capitals included; newTab decides only about _alwaysNew.
  expect(opened.mock.lastCall?.[0]).toMatchObject({ url: 'HTTPS://a.org', _alwaysNew: false });
  setViewerPref('openLinksInViewer', false);
  openLink('https://b.org');
  expect(invoke).toHaveBeenCalledWith('open-outside', { url: 'https://b.org' });
  // forceViewer outweighs the preference that was just switched off.
  openLink('https://c.org', { forceViewer: true });
  expect(opened.mock.lastCall?.[0]).toMatchObject({ url: 'https://c.org', _alwaysNew: true });
  expect(opened).toHaveBeenCalledTimes(2);
});

// Taken are only links to another web origin. Those within the page, downloads, other schemes and
// any link inside data-no-webviewer keep their usual behaviour.
test.each([
  ['<a href="https://a.org/x"><b>x</b></a>', true],
  ['<a href="/here"><b>x</b></a>', false],
  ['<a href="#part"><b>x</b></a>', false],
  ['<a href="https://a.org/x" download><b>x</b></a>', false],
  ['<a href="mailto:a@b.org"><b>x</b></a>', false],
  ['<p data-no-webviewer><a href="https://a.org/x"><b>x</b></a></p>', false],
])('a click in %s is taken: %s', (html, isTaken) => {
  document.body.innerHTML = html;
  let wasPrevented = false;
  // The service listens on the document in the capture phase, so by the time the click bubbles up
  // to the body its decision has been made.
  document.body.onclick = (event) => {
    wasPrevented = event.defaultPrevented;
    // The test's own page stays.
    event.preventDefault();
  };
  // The click lands on the element inside the link, so the service has to climb to the link
  // itself.
  document.querySelector('b')?.click();
  expect([wasPrevented, opened.mock.calls.length > 0]).toEqual([isTaken, isTaken]);
});

test('a page names the address of its citation only when that is one of the web', () => {
  const page = { title: 'A & <B>', site: 'Site', url: 'javascript:alert(1)' };
  const cite = (meta: typeof page & { pageUrl?: string }) => citeWebPage(meta, '2024-06-01').note;
  // The good pageUrl is used although url holds a script. Quotes and angle brackets are escaped in
  // the HTML form and stay plain in the text.
  expect(cite({ ...page, pageUrl: 'https://a.org/?a="b"' })).toEqual({
    text: '“A & <B>,” Site, accessed June 1, 2024, https://a.org/?a="b".',
    html:
      '“<a href="https://a.org/?a=&quot;b&quot;">A &amp; &lt;B&gt;</a>,” Site, ' +
      'accessed June 1, 2024, https://a.org/?a=&quot;b&quot;.',
  });
  // Without a pageUrl the script address must appear in no field, neither as a link nor as text.
  expect(JSON.stringify(citeWebPage(page))).not.toContain('javascript');
});

test('a copied passage has its citation in both forms of the clipboard', () => {
  const note = { text: 'Note.', html: '<i>Note.</i>' };
  // Outer blanks go, while the inner line break stays in the text and becomes a br in the HTML.
  // The passage is escaped, but the note is HTML already and must not be escaped twice.
  expect(quoteWithCitation(' One <\nTwo ', note)).toEqual({
    text: '“One <\nTwo”\n— Note.',
    html: '<blockquote>One &lt;<br>Two</blockquote><p>— <i>Note.</i></p>',
  });
});
