import { EventEmitter } from 'node:events';
import { expect, test, vi } from 'vitest';
import { ViewerTab } from './viewerTab';

/** So quick that its page is there by the time the browser says what it shows. */
class QuickView extends EventEmitter {
  isCrashed = false;
  isLoading = false;
  close = () => {};
  show = () => {};
  state = async () => ({ url: 'http://library.test/', title: 'Library', loading: false });
  navigate(url: string): void {
    // Both events arrive before navigate returns, so the tab must have noted the loading address
    // before its call.
    this.emit('navigated', url);
    this.emit('changed');
  }
}

test('a page that is loaded again after a crash takes the place of the message', async () => {
  const views: QuickView[] = [];
  const states: unknown[] = [];
  const services = {
    openView: async () => {
      const view = new QuickView();
      views.push(view);
      return view;
    },
    mayOpen: () => true,
    isCovered: () => false,
    send: (channel: string, state: unknown) => channel === 'viewer-state' && states.push(state),
  } as unknown as ConstructorParameters<typeof ViewerTab>[2];
  const tab = new ViewerTab('1', 'http://library.test/', services);
  // Without a visible place the view stays hidden, and the address is not loaded.
  tab.setBounds({ rect: { x: 0, y: 0, width: 800, height: 600 }, visible: true, scale: 1 });
  const shown = { title: 'Library', error: '' };
  await vi.waitFor(() => expect(states.at(-1)).toMatchObject(shown));
  views[0]?.emit('crashed');
  await vi.waitFor(() =>
    expect(states.at(-1)).toMatchObject({ error: 'The page stopped working.' }),
  );
  tab.open();
  await vi.waitFor(() => expect(states.at(-1)).toMatchObject(shown));
});
