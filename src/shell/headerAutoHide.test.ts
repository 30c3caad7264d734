/*
 * Checks first the bare decision between two offsets, then the marks it leaves in a drawn tab.
 * openTab puts one tab host into the document, and its scrollTo plays a scroll by the user: a
 * wheel event, the new height and offset, then the scroll event. The first scroll of a pane only
 * records its offset, so a test that hides the headers scrolls twice.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { headerDecision, installHeaderAutoHide } from './headerAutoHide';

// The offsets must differ by more than 6 pixels: from 100 to 106 nothing happens, to 107 hides. Up
// to 24 the headers show, even on the way down from 10 or when no user scrolled.
test.each([
  { previous: undefined, top: 100, decision: null },
  { previous: 100, top: 106, decision: null },
  { previous: 100, top: 107, decision: 'hide' },
  { previous: 107, top: 101, decision: null },
  { previous: 107, top: 100, decision: 'show' },
  { previous: 10, top: 24, decision: 'show' },
  { previous: undefined, top: 0, decision: 'show' },
  { previous: 100, top: 900, isUser: false, decision: null },
  { previous: 900, top: 0, isUser: false, decision: 'show' },
])('from $previous to $top: $decision', ({ previous, top, isUser, decision }) => {
  expect(headerDecision(top, previous, isUser)).toBe(decision);
});

beforeEach(() => {
  document.body.innerHTML = '';
  // Heights are made up: 0 inside a hidden element and 54 elsewhere, since hideHeaders takes a
  // header without height for one that is not shown.
  vi.spyOn(HTMLElement.prototype, 'offsetHeight', 'get').mockImplementation(function (
    this: HTMLElement,
  ) {
    return this.closest('[hidden]') ? 0 : 54;
  });
  installHeaderAutoHide();
});

function openTab(markup: string) {
  document.body.innerHTML = `<div data-qm-tab-host="t1">${markup}</div>`;
  const find = (id: string) => document.getElementById(id) as HTMLElement;
  const scrollTo = (top: number, scrollHeight = 1000) => {
    const pane = find('pane');
    pane.dispatchEvent(new Event('wheel', { bubbles: true }));
    Object.defineProperty(pane, 'scrollHeight', { value: scrollHeight, configurable: true });
    pane.scrollTop = top;
    pane.dispatchEvent(new Event('scroll'));
  };
  const isHidden = () => document.querySelector('[data-qm-hdr-hidden="1"]') !== null;
  return { find, scrollTo, isHidden };
}

test('scrolling down hides the headers and gives room only for those outside the pane', () => {
  const { find, scrollTo, isHidden } = openTab(`
    <header id="above" data-qm-module-header></header>
    <div id="pane"><header id="within" data-qm-module-header></header></div>`);
  scrollTo(100);
  expect(isHidden()).toBe(false);
  scrollTo(107);
  expect(isHidden()).toBe(true);
  expect(find('above').hasAttribute('data-qm-hdr-outside')).toBe(true);
  expect(find('above').style.getPropertyValue('--qm-hdr-h')).toMatch(/^\d+px$/);
  expect(find('within').hasAttribute('data-qm-hdr-outside')).toBe(false);
  scrollTo(100);
  expect(isHidden()).toBe(false);
});

test('at the end of a page the header stays away, though its place moves the page up', () => {
  const { scrollTo, isHidden } = openTab(
    '<header data-qm-module-header></header><div id="pane"></div>',
  );
  scrollTo(500);
  scrollTo(1000);
  // Going from 1000 to 950 would show the headers, but 950 is also the whole height now, so the
  // move counts as the page's own. The next 50 pixels up leave the end and do show them.
  scrollTo(950, 950);
  expect(isHidden()).toBe(true);
  scrollTo(900, 950);
  expect(isHidden()).toBe(false);
});

// Holds in a window higher than 500 pixels; in a lower one fixed headers may be hidden too.
test('a tab whose headers are all fixed keeps them', () => {
  const { scrollTo, isHidden } = openTab(`
    <div data-qm-hdr-fixed><header data-qm-module-header></header></div>
    <div id="pane"></div>`);
  scrollTo(100);
  scrollTo(200);
  expect(isHidden()).toBe(false);
});

test('the list behind an open book shows its header again', () => {
  const { find, scrollTo, isHidden } = openTab(`
    <div id="list" hidden><header id="behind" data-qm-module-header></header></div>
    <header id="above" data-qm-module-header></header><div id="pane"></div>`);
  scrollTo(100);
  scrollTo(200);
  expect(isHidden()).toBe(true);
  expect(find('above').hasAttribute('data-qm-hdr-movable')).toBe(true);
  expect(find('behind').hasAttribute('data-qm-hdr-movable')).toBe(false);
});

test('a page that comes into the tab later shows its header', () => {
  const { find, scrollTo, isHidden } = openTab('<div id="pane"></div>');
  scrollTo(100);
  scrollTo(200);
  // A tab without any header gets the hidden mark as well. The header that comes in later has no
  // movable mark, which only hideHeaders sets.
  expect(isHidden()).toBe(true);
  find('pane').outerHTML = '<div id="pane"><header data-qm-module-header></header></div>';
  expect(document.querySelector('[data-qm-hdr-movable]')).toBeNull();
  scrollTo(300);
  scrollTo(10);
  expect(isHidden()).toBe(false);
});
