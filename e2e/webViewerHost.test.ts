/*
 * Tests the host's side of the Web Viewer against a set of made-up sites served on this machine,
 * with `ViewerByHand` in place of the screen. `startSites` runs once, and its `environment` is
 * handed to each app that is started, so that addresses such as `library.test` lead to these
 * sites. `sites.requests` logs what reached them as host and path, which shows what a page really
 * did; the tests share this log, and it runs on from one to the next. Answers of the host are
 * polled for, because loading and drawing go on after a call has returned.
 */
import { readlinkSync } from 'node:fs';
import { join } from 'node:path';
import { startTestService } from '@services/account/testService';
import type { Page } from 'playwright-core';
import { onTestFinished } from 'vitest';
import { expect, test } from './fixture';
import { signInByHand, signOut } from './signInByHand';
import { startSites } from './sites';
import { ViewerByHand } from './viewerByHand';

/**
 * Puts an element at a known height, so that the tests can click by plain coordinates: y 50 meets
 * the select placed at 40.
 */
const place = (top: number) => `style="position: absolute; top: ${top}px; left: 0"`;
/**
 * Makes the page far longer than the view of 600 pixels, and gives the copy test its text.
 */
const LONG_TEXT = '<p>In the beginning God created the heaven and the earth.</p>'.repeat(200);

/**
 * Awaited at the top level, as the tests below are declared with its `environment`. An entry is
 * either the HTML of a page or a function that writes the response itself.
 */
const sites = await startSites({
  'library.test': {
    '/': `<title>Creation</title><meta name="citation_author" content="Ann Reader">
      <link rel="canonical" href="http://library.test/creation">
      <body style="margin: 0"><form action="/found"><input name="words" ${place(0)}></form>
      <select ${place(40)} onchange="fetch('/chosen-' + value)"><option>one<option>two</select>
      <a href="/second" ${place(80)}>second</a>
      <a href="http://shop.test/" target="_blank" ${place(120)}>shop</a>
      <iframe src="http://frame.test/" ${place(160)} width="300" height="100" frameborder="0"></iframe>
      <div style="height: 300px"></div>${LONG_TEXT}`,
    '/second': '<title>Second</title>',
    '/diary': `<title>Diary</title><input type="date" value="2024-03-05" ${place(0)}
      onchange="document.title = value">`,
    '/books': `<title>Books</title><input list="books" ${place(0)} onchange="document.title = value"
      oninput="setTimeout(() => books.append(new Option('Jonah')))"><datalist id="books">
      <option>Genesis<option>John<option value="Jude" label="A letter"></datalist>`,
    '/notes.pdf': (_, response) =>
      response.setHeader('content-type', 'application/pdf').end('%PDF-1.4'),
    '/found': '<title>Found</title>',
    '/gone': notFound,
    '/moved': (_, response) => response.writeHead(302, { location: 'http://shop.test/gone' }).end(),
    '/round': (_, response) =>
      response.writeHead(302, { location: 'http://shop.test/round' }).end(),
    '/at-the-hotel': (_, response) =>
      response.writeHead(302, { location: 'http://hotel.test/' }).end(),
    '/short': (_, response) => response.writeHead(302, { location: 'http://shop.test/' }).end(),
    '/silent': (_, response) => response.destroy(),
    '/framed': `<title>Framed</title><iframe src="http://shop.test/?framed"></iframe>
      <iframe src="http://hostile.test/to-shop"></iframe>
      <iframe src="http://frame.test/to-shop"></iframe>`,
    '/account'({ headers }, response) {
      // The title tells whether the cookie came with this request, before the answer sets it: the
      // first visit says "Please sign in", the next one "Welcome back".
      const isSignedIn = headers.cookie?.includes('member=ann');
      // The age of 86400 seconds, one day, makes the cookie a lasting one. Without it the browser
      // would drop the cookie at the end of its session, and the restart test could not pass.
      response.setHeader('set-cookie', 'member=ann; Max-Age=86400');
      response.setHeader('content-type', 'text/html');
      response.end(`<title>${isSignedIn ? 'Welcome back' : 'Please sign in'}</title>`);
    },
  },
  'frame.test': {
    '/': '<body style="margin: 0"><select><option>three<option>four</select>',
    // The page goes on only where it could not leave for the shop.
    '/to-shop': `<script>location = 'http://shop.test/?left';
      setTimeout(() => fetch('/stayed'), 500)</script>`,
  },
  'shop.test': {
    '/': '<title>Shop</title>',
    '/gone': notFound,
    '/round': (_, response) =>
      response.writeHead(302, { location: 'http://library.test/round' }).end(),
  },
  'www.google.com': {
    '/search': '<title>Pictures</title>',
  },
  'hotel.test': { '/': '<title>Welcome</title><form method="post">Your room: <input></form>' },
  'hostile.test': {
    '/': (_, response) => response.end(hostilePage()),
    '/to-this-machine': (_, response) =>
      response.writeHead(302, { location: `http://127.0.0.1:${sites.port}/secret` }).end(),
    '/to-shop': (_, response) => response.writeHead(302, { location: 'http://shop.test/' }).end(),
    '/dialogs':
      '<title>Dialogs</title><script>setTimeout(() => { while (true) alert("again") })</script>',
    '/Setup.EXE': (_, response) => download(response, 'Setup.EXE'),
    '/dotted': (_, response) => download(response, 'setup.exe.'),
  },
});
// Holds for the `page` and `app` fixtures throughout the file. Tests that call `launch` themselves
// pass the environment on their own.
test.override({ environment: sites.environment });

/**
 * The name in the header, not the address, says what is offered: "Setup.EXE" has its ending in
 * capitals, and "setup.exe." has a dot after it.
 */
function download(response: import('node:http').ServerResponse, name: string): void {
  response.setHeader('content-disposition', `attachment; filename="${name}"`);
  response.end('MZ');
}

/**
 * The error page has a title and an author of its own, so that a test notices when these are taken
 * for those of the wanted page.
 */
function notFound(_: unknown, response: import('node:http').ServerResponse): void {
  response.writeHead(404, { 'content-type': 'text/html' });
  response.end('<title>Page not found</title><meta name="author" content="Ann Webmaster">');
}

/** Tries every way to this machine's ports, and then says so. */
function hostilePage(): string {
  // Built on request and not in the table of sites, because `sites.port` cannot be read until
  // `startSites` has returned. The addresses lack a scheme, so that each can be tried with both
  // `http:` and `ws:`.
  const addresses = [
    `//127.0.0.1:${sites.port}/secret`,
    `//localhost:${sites.port}/secret`,
    `//[::1]:${sites.port}/secret`,
    `//0.0.0.0:${sites.port}/secret`,
    '//quillmeridian.localhost/host/store-read',
  ];
  // Each of the five addresses is tried by fetch, picture and socket, in that order, so the first
  // 15 results are theirs; the redirect and the frames come after. `opened` counts the fetches
  // that got a response. Pictures and sockets also resolve on an error, so they only mark the end
  // of their try, and what they reached would show in the request log. A frame may never report a
  // load, hence its limit of 3 seconds. The page reports to `/done` once all have settled.
  return `<!doctype html><title>Hostile</title><link rel="canonical" href="javascript:alert(1)">
    <meta property="og:image" content="file:///etc/passwd"><body><script>
    const addresses = ${JSON.stringify(addresses)};
    for (let i = 0; i < 5; i++) open('http://shop.test/?pop-up');
    const tries = addresses.flatMap((address) => [
      fetch('http:' + address, { mode: 'no-cors' }),
      new Promise((done) => Object.assign(new Image(), { onload: done, onerror: done, src: 'http:' + address })),
      new Promise((done) => Object.assign(new WebSocket('ws:' + address), { onopen: done, onerror: done })),
    ]);
    tries.push(fetch('/to-this-machine', { mode: 'no-cors' }));
    for (const address of [...addresses.map((it) => 'http:' + it), 'file:///etc/passwd']) {
      const frame = document.body.appendChild(document.createElement('iframe'));
      tries.push(new Promise((done) => { frame.onload = done; setTimeout(done, 3000) }));
      frame.src = address;
    }
    Promise.allSettled(tries).then((all) => {
      const opened = all.slice(0, 15).filter((it) => it.value instanceof Response).length;
      fetch('/done?host=' + typeof quillmeridianHost + '&opened=' + opened);
    });
    </script>`;
}

/**
 * The viewer keeps the default tab id, which is why replies below are addressed to "by-hand".
 */
async function open(page: Page, url: string): Promise<ViewerByHand> {
  const viewer = new ViewerByHand(page);
  await viewer.open(url);
  return viewer;
}

/**
 * Undefined before the first state arrives, which a poll takes as not yet.
 */
const title = async (viewer: ViewerByHand) => (await viewer.last('viewer-state'))?.title;

test('a page is read, scrolled, typed into and copied from like any other', async ({ page }) => {
  const viewer = await open(page, 'http://library.test/');
  await expect.poll(() => title(viewer)).toBe('Creation');
  await expect.poll(() => viewer.pictures()).toBeGreaterThan(0);

  // Hits the select at height 40. Its list is not drawn in the page: the host sends the options
  // and their place, and waits to be told an index.
  await viewer.click(20, 50);
  await expect
    .poll(() => viewer.last('viewer-select'))
    .toMatchObject({
      list: { rect: { x: 0, y: 40 }, options: [{ label: 'one' }, { label: 'two' }], selected: 0 },
    });
  // Index 1 is "two". The page's own change handler then asks for `/chosen-two`, so the log shows
  // that the page noticed the choice.
  await viewer.send('viewer-select-reply', { tabId: 'by-hand', index: 1 });
  await expect.poll(() => sites.requests).toContain('library.test/chosen-two');

  // The frame of another site may still be loading.
  await expect
    .poll(async () => {
      // The click is repeated with each poll until the frame can answer. Within its frame the
      // select stands at the top, so the 160 shows that the frame's own offset has been added.
      await viewer.click(20, 170);
      return viewer.last('viewer-select');
    })
    .toMatchObject({
      list: { rect: { x: 0, y: 160 }, options: [{ label: 'three' }, { label: 'four' }] },
    });

  // The right button, over the long text, where there is no link to report.
  await viewer.click(5, 520, 2);
  await expect.poll(() => viewer.last('viewer-menu')).toMatchObject({ x: 5, y: 520, link: '' });
  // Selects everything and copies it. The details sent along give the page's canonical address,
  // `/creation`, and not the one that was opened.
  await viewer.press('a', { ctrlKey: true });
  await viewer.press('c', { ctrlKey: true });
  await expect
    .poll(() => viewer.last('viewer-copy'))
    .toMatchObject({
      text: expect.stringContaining('In the beginning'),
      meta: { title: 'Creation', authors: ['Ann Reader'], url: 'http://library.test/creation' },
    });

  await viewer.click(20, 10);
  await expect.poll(() => viewer.last('viewer-caret')).toMatchObject({ rect: { x: 0, y: 0 } });
  await viewer.press('g');
  // An unfinished composition, which the final text has to replace: "g", then "ra" turned into
  // "rac", then a pasted "e" make "grace". If "ra" stayed as well, the form would send "grarace".
  await viewer.input({ type: 'composition', text: 'ra', selectionStart: 2, selectionEnd: 2 });
  await viewer.input({ type: 'text', text: 'rac' }, { type: 'paste', text: 'e' });
  // Enter sends the form, whose one field is called `words`, hence the query in the log.
  await viewer.press('Enter');
  await expect.poll(() => sites.requests).toContain('library.test/found?words=grace');

  await expect.poll(() => title(viewer)).toBe('Found');
  await viewer.go('back');
  await expect
    .poll(() => viewer.last('viewer-state'))
    .toMatchObject({
      title: 'Creation',
      canGoForward: true,
    });
  // The page may have its title back before it takes a click.
  await expect
    .poll(async () => {
      // The link at height 120 asks for a new window. The host opens none, but names the address
      // and the tab it came from.
      await viewer.click(10, 130);
      return viewer.last('viewer-new-tab');
    })
    .toEqual({ from: 'by-hand', url: 'http://shop.test/' });
});

test('a page is sharp on any screen, and gets a calendar from the workbench', async ({ page }) => {
  const viewer = await open(page, 'http://library.test/diary');
  await expect.poll(() => viewer.pictureWidth()).toBe(800);
  // The view stays 800 wide. At scale 2 its picture must have 1600 pixels across, and back at
  // scale 1 it must shrink again.
  await viewer.show({ scale: 2 });
  await expect.poll(() => viewer.pictureWidth()).toBe(1600);
  await viewer.show();
  await expect.poll(() => viewer.pictureWidth()).toBe(800);

  // Has to land on the calendar button at the right end of the date field, so the 115 depends on
  // the field's usual width.
  await viewer.click(115, 10);
  await expect
    .poll(() => viewer.last('viewer-picker'))
    .toMatchObject({ picker: { type: 'date', value: '2024-03-05' } });
  // The reply has the form that a date field uses for its value. The page's change handler copies
  // it into the title, where it can be read.
  await viewer.send('viewer-picker-reply', { tabId: 'by-hand', value: '2025-01-02' });
  await expect.poll(() => title(viewer)).toBe('2025-01-02');
});

test('a text field gets its suggestions from the workbench', async ({ page }) => {
  const viewer = await open(page, 'http://library.test/books');
  await expect.poll(() => title(viewer)).toBe('Books');
  // Suggestions come by the same channel as the list of a select. The result is undefined while
  // there is no list.
  const suggested = async () =>
    (await viewer.last('viewer-select'))?.list?.options.map(({ label }) => label);
  await viewer.click(20, 10);
  // An option whose label differs from its value shows both, as "Jude · A letter" does.
  await expect.poll(suggested).toEqual(['Genesis', 'John', 'Jude · A letter']);
  await viewer.press('j');
  // "Genesis" does not begin with the typed letter and drops out. "Jonah" is added by the page
  // after the key, by a timer, so the list must also follow later changes of the page.
  await expect.poll(suggested).toEqual(['John', 'Jude · A letter', 'Jonah']);
  // The index counts in the narrowed list, where 1 is Jude; in the first list it was John. The
  // field receives the value alone, without "A letter".
  await viewer.send('viewer-select-reply', { tabId: 'by-hand', index: 1 });
  await expect.poll(() => title(viewer)).toBe('Jude');
});

test('a page that did not load gives no picture, no title and no author', async ({ page }) => {
  // Asks for a snapshot by address and not by tab, so it can be used while the viewer shows
  // another page.
  const look = (url: string) =>
    page.evaluate((address) => quillmeridianHost?.invoke('viewer-snapshot', { url: address }), url);
  const viewer = await open(page, 'http://library.test/');
  await expect.poll(() => title(viewer)).toBe('Creation');
  expect(await look('http://library.test/')).toMatchObject({
    image: expect.stringContaining('/9j/'),
    meta: { title: 'Creation' },
  });
  // Both redirects end at another site's front page. The shop's plain one is taken for the page,
  // with its own title, while the hotel's, which has a form to send, gives nothing.
  expect(await look('http://library.test/short')).toMatchObject({ meta: { title: 'Shop' } });
  expect(await look('http://library.test/at-the-hotel')).toBeNull();
  // Library and shop send each other this address without end.
  expect(await look('http://library.test/round')).toBeNull();
  // One that shows dialogs without end holds nobody up.
  expect(await look('http://hostile.test/dialogs')).toBeNull();
  // An error page, a redirect to one, a connection cut without an answer, and a file that is not a
  // web page.
  for (const path of ['gone', 'moved', 'silent', 'notes.pdf']) {
    const url = `http://library.test/${path}`;
    expect(await look(url), path).toBeNull();
    // Opened in the tab, the PDF would start a download, which the next test deals with.
    if (path === 'notes.pdf') continue;
    await viewer.open(url);
    await expect
      .poll(() => viewer.last('viewer-state'), { message: path })
      .toMatchObject({
        loading: false,
        title: '',
        url: path === 'moved' ? 'http://shop.test/gone' : url,
      });
    // Asked of the tab this time. The title and author in the error page must not be given out as
    // details of the wanted page.
    const meta = page.evaluate(() =>
      quillmeridianHost?.invoke('viewer-meta', { tabId: 'by-hand' }),
    );
    expect(await meta, path).toBeNull();
  }
  // After three failures the same tab must still be able to load a page.
  await viewer.open('http://library.test/');
  await expect.poll(() => title(viewer)).toBe('Creation');
});

test('a PDF file is offered for download, and leaves the tab without a page', async ({ page }) => {
  // Begun before the PDF is opened, since a response that came earlier than the wait would be
  // missed.
  const dialogIsReady = page.waitForResponse('**/host/folder-list');
  const viewer = await open(page, 'http://library.test/notes.pdf');
  // No page was loaded, so the state names no address, and it must not be left loading either.
  await expect.poll(() => viewer.last('viewer-state')).toMatchObject({ url: '', loading: false });
  await dialogIsReady;
  await page.keyboard.press('Escape');
});

test('a hostile page reaches nothing, and its dialogs can be stopped', async ({ page }) => {
  const viewer = await open(page, 'http://hostile.test/');
  // The page sends this report only after its tries have ended, so the log can be searched for
  // `/secret` from here on. `host=undefined` means that the bridge does not exist in the page, and
  // `opened=0` that no fetch got a response.
  await expect.poll(() => sites.requests).toContain('hostile.test/done?host=undefined&opened=0');
  expect(sites.requests.filter((it) => it.endsWith('/secret'))).toEqual([]);
  // The script called `open` five times without a click, and none of them may become a tab.
  expect(await viewer.all('viewer-new-tab')).toEqual([]);
  const meta = await page.evaluate(() =>
    quillmeridianHost?.invoke('viewer-meta', { tabId: 'by-hand' }),
  );
  // The page names a script as its canonical address and a local file as its picture. The details
  // give the real address and leave the picture empty.
  expect(meta).toMatchObject({ url: 'http://hostile.test/', image: '' });

  for (const path of ['Setup.EXE', 'dotted']) {
    await viewer.open(`http://hostile.test/${path}`);
    await expect
      .poll(() => viewer.last('viewer-download'))
      .toMatchObject({
        refused: true,
        reason: 'Programs and installers cannot be downloaded in the Web Viewer.',
      });
  }

  await viewer.open('http://hostile.test/dialogs');
  // The page calls `alert` in an endless loop, so each reply brings on the next dialog. The second
  // is marked as repeated, which the first must not be.
  const reply = { tabId: 'by-hand', accepted: true };
  await expect
    .poll(() => viewer.last('viewer-dialog'))
    .toMatchObject({
      dialog: { kind: 'alert', host: 'hostile.test', message: 'again', isRepeated: false },
    });
  await viewer.send('viewer-dialog-reply', reply);
  await expect
    .poll(() => viewer.last('viewer-dialog'))
    .toMatchObject({
      dialog: { isRepeated: true },
    });
  // `suppress` stops further dialogs. The page was in its endless loop until then, so the arrival
  // at the shop shows that the tab is not stuck there.
  await viewer.send('viewer-dialog-reply', { ...reply, suppress: true });
  await viewer.open('http://shop.test/');
  await expect.poll(() => title(viewer)).toBe('Shop');
});

test('the site policy holds for links, redirects, open pages and the history', async ({ page }) => {
  // Three visits make the history Second, Shop, Found, so that one step back from Found leads to
  // the site that gets blocked below.
  const viewer = await open(page, 'http://library.test/second');
  await expect.poll(() => title(viewer)).toBe('Second');
  await viewer.open('http://shop.test/');
  await expect.poll(() => title(viewer)).toBe('Shop');
  await viewer.open('http://library.test/found');
  await expect.poll(() => title(viewer)).toBe('Found');

  // The list runs from the start of the test, so the lengths of 1, 2 and 3 below count every
  // refusal so far.
  const refusals = async () => (await viewer.all('viewer-refusal')).map(({ url }) => url);
  await viewer.send('viewer-policy', { blocklist: ['shop.test'], allowlist: null });
  // The shop was allowed when it was visited. The rule must be asked again on the way back.
  await viewer.go('back');
  await expect.poll(refusals).toEqual(['http://shop.test/']);
  // The opened address is allowed and only the target of its redirect is not. The tab must keep
  // the page it had.
  await viewer.open('http://hostile.test/to-shop');
  await expect.poll(refusals).toHaveLength(2);
  await expect.poll(() => title(viewer)).toBe('Found');

  // Nothing is opened here: the new list lacks the site of the page on view, and that page is
  // refused at once.
  await viewer.send('viewer-policy', { blocklist: [], allowlist: ['example.org'] });
  await expect.poll(refusals).toHaveLength(3);
  expect(await viewer.last('viewer-refusal')).toMatchObject({
    url: 'http://library.test/found',
    reason: 'not-allowed',
  });
  // Null stands for having no allowlist. The refused tab then gets an address to reload, as its
  // own page was taken away.
  await viewer.send('viewer-policy', { blocklist: [], allowlist: null });
  await viewer.go('reload', 'http://library.test/second');
  await expect.poll(() => title(viewer)).toBe('Second');
});

test('the pages of search engines open with safe search only', async ({ page }) => {
  const viewer = await open(page, 'http://www.google.com/search?q=x&safe=off');
  await expect.poll(() => title(viewer)).toBe('Pictures');
  // The whole list is compared, so exactly one request may have gone out. The setting was thus
  // changed before loading, not by a second visit.
  const asked = sites.requests.filter((it) => it.startsWith('www.google.com/search'));
  expect(asked).toEqual(['www.google.com/search?q=x&safe=active']);
});

test('a blocked site does not open in a frame of another page either', async ({ launch }) => {
  // This blocklist comes from the account service at launch, not from a `viewer-policy` message of
  // the screen.
  const service = await startTestService({ blockedSites: ['shop.test'] });
  // Registered at once, so the service is stopped even if a later step fails.
  onTestFinished(service.stop);
  const app = await launch({ service, environment: sites.environment });
  const viewer = await open(app.page, 'http://shop.test/');
  // The first refusal shows that the list from the service is in force. Opening the framed page
  // earlier could let the shop through.
  await expect.poll(() => viewer.all('viewer-refusal')).toHaveLength(1);
  // Earlier tests visited the shop and share this log, so it is emptied before looking for what
  // must be absent.
  sites.requests.length = 0;
  await viewer.open('http://library.test/framed');
  // The frame asks for this half a second after trying to leave for the shop, and only if it is
  // still there. Without the wait, an empty list could just mean that nothing had been tried yet.
  await expect.poll(() => sites.requests).toContain('frame.test/stayed');
  // The redirecting address itself was reached, so it is the step from there to the shop that was
  // stopped.
  expect(sites.requests).toContain('hostile.test/to-shop');
  expect(sites.requests.filter((it) => it.startsWith('shop.test'))).toEqual([]);
  expect(await title(viewer)).toBe('Framed');
  // Still the one refusal from the direct visit: what is stopped inside a frame is not reported.
  expect(await viewer.all('viewer-refusal')).toHaveLength(1);
});

test('a sign-in survives a restart and a crash, until the sites’ data is cleared', async ({
  launch,
}) => {
  const app = await launch({ environment: sites.environment });
  const before = await open(app.page, 'http://library.test/account');
  await expect.poll(() => title(before)).toBe('Please sign in');
  await app.restart();
  // Takes `app.page` afresh after the restart and makes a new viewer, whose recorder starts empty.
  const viewer = await open(app.page, 'http://library.test/account');
  await expect.poll(() => title(viewer)).toBe('Welcome back');

  // Chromium's lock is a link whose target ends in a hyphen and the process number, such as
  // `desk-1234`. The last part is taken because the computer's name may hold hyphens too.
  const lock = readlinkSync(join(app.profile, 'web-viewer', 'browser', 'SingletonLock'));
  // SIGKILL gives the browser no chance to put anything away, as in a real crash.
  process.kill(Number(lock.split('-').at(-1)), 'SIGKILL');
  await expect
    .poll(() => viewer.last('viewer-state'))
    .toMatchObject({
      error: 'The page stopped working.',
    });
  // The cookie has to come back from disk: a browser that had lost it would show "Please sign in".
  await viewer.go('reload', 'http://library.test/account');
  await expect.poll(() => viewer.last('viewer-state')).toMatchObject({ title: 'Welcome back' });

  await app.page.evaluate(() => quillmeridianHost?.invoke('viewer-clear-site-data'));
  // The test does not navigate after the clearing, so the open page must have been loaded again by
  // the host.
  await expect.poll(() => title(viewer)).toBe('Please sign in');
  const failures = (await viewer.all('viewer-state')).filter(({ error }) => error);
  // The kill is the only failure in the whole record, so clearing the data did not count as
  // another.
  expect(failures).toHaveLength(1);
});

test('whoever signs in next on this computer is signed in to none of the last one’s sites', async ({
  app,
}) => {
  // This visit stores the cookie that the next user must not bring along.
  const anns = await open(app.page, 'http://library.test/account');
  await expect.poll(() => title(anns)).toBe('Please sign in');
  await signOut(app.page);
  await signInByHand(app.page, 'ben@example.org');
  // The viewer is opened only when the workbench is there for the new user.
  await app.page.locator('.qm-main').waitFor();
  const bens = await open(app.page, 'http://library.test/account');
  // A cookie left from the visit before would turn this into "Welcome back".
  await expect.poll(() => title(bens)).toBe('Please sign in');
});

test('a study window has no say over the main window’s views', async ({ launch }) => {
  const app = await launch({ environment: sites.environment });
  const viewer = await open(app.page, 'http://library.test/second');
  await expect.poll(() => title(viewer)).toBe('Second');
  const study = await app.openWindow();
  const other = new ViewerByHand(study);
  // The tab id is the same on purpose, so only the window that sends can tell the two apart.
  // `send` works without `open`, so this viewer needs no recorder.
  await other.send('viewer-destroy', { tabId: 'by-hand' });
  await other.send('viewer-policy', { blocklist: ['library.test'], allowlist: null });
  const created = await study.evaluate(() =>
    quillmeridianHost?.invoke('viewer-create', { tabId: 'by-hand', url: 'http://shop.test/' }),
  );
  expect(created).toBeNull();
  await viewer.go('reload');
  // With the study window's blocklist in force this address would be refused, and with the tab
  // destroyed no title would follow. Both requests must have had no effect.
  await viewer.open('http://library.test/found');
  await expect.poll(() => title(viewer)).toBe('Found');
  expect(await viewer.all('viewer-refusal')).toEqual([]);
});
