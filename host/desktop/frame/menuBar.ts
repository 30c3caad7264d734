/*
 * Draws the menu bar in a shadow root and decides for each key and pointer event whether the bar
 * or the page gets it. Two variables carry the state: `open`, changed by show, and `pageFocus`,
 * set by focus and used by leave. The bar is in use while a menu is open or the focus is inside
 * it; its key tables then apply, and otherwise only the keys that enter it and the shortcuts are
 * taken.
 */
import { latinKey, type Menu, pressesShortcut } from '../menu';
import { isDialogOpen } from './dialog';
import { type DrawnMenu, drawMenu } from './drawMenu';
import { element } from './element';
import { createShadowRoot } from './shadowRoot';
import { onTrusted } from './trusted';
import { findByPrefix } from './typeAhead';

const onMac = navigator.platform.startsWith('Mac');

/**
 * Draws the application menu above the page. The mouse leaves the page's focus and selection where
 * they are, and the keyboard gives them back before an item is picked, so that items can act on
 * them.
 */
export function drawMenuBar(menus: Menu[], pick: (id: string) => void): void {
  const { container, root } = createShadowRoot();
  const drawn = menus.map((menu) => drawMenu(menu, onMac));
  const titles = drawn.map(({ title }) => title);
  const bar = element('div', { role: 'menubar', 'aria-label': 'Application menu' });
  bar.append(...drawn.flatMap(({ title, list }) => [title, list]));
  root.append(bar);
  // The body may not be parsed yet when this script runs.
  onDomReady(() => document.body.prepend(container));

  let open: DrawnMenu | undefined;
  let pageFocus: HTMLElement | null = null;

  // Null while the focus is outside the shadow root.
  const focused = () => root.activeElement as HTMLElement | null;
  // Both are needed: the mouse can open a menu without moving the focus, and F10 focuses a title
  // without opening its menu.
  const isInUse = () => open !== undefined || focused() !== null;
  const menuOf = (title: Element) => drawn.find((menu) => menu.title === title);

  function show(menu: DrawnMenu | undefined) {
    open?.list.hidePopover();
    open?.title.setAttribute('aria-expanded', 'false');
    open = menu;
    if (!menu) return;
    menu.title.setAttribute('aria-expanded', 'true');
    menu.list.showPopover();
    // A hidden popover has no width, so it is measured after it is shown. In a window 1000 wide, a
    // list of 240 under a title at 800 moves left to 760; one wider than the window starts at 0.
    const room = window.innerWidth - menu.list.offsetWidth;
    menu.list.style.left = `${Math.max(0, Math.min(menu.title.offsetLeft, room))}px`;
  }

  function focus(target: HTMLElement | undefined) {
    // Noted only on the way in. Later moves inside the bar would overwrite it with the bar's own
    // container.
    if (!focused()) pageFocus = document.activeElement as HTMLElement | null;
    target?.focus();
  }

  // After mouse use the focus never left the page, so there is nothing to restore. The blur comes
  // first to let go of the focus even when no page element was noted.
  function leave() {
    show(undefined);
    if (!focused()) return;
    focused()?.blur();
    pageFocus?.focus({ preventScroll: true });
  }

  function choose(item: Element | null) {
    // Releasing the mouse on a title ends up here too, and must neither pick nor close what the
    // press opened.
    if (!item || menuOf(item)) return;
    leave();
    pick(item.id);
  }

  function press(title: Element | null) {
    const menu = title && menuOf(title);
    // Pressing the title of the open menu closes it, and so does the bare bar, which comes as
    // null.
    if (!menu || menu === open) return leave();
    show(menu);
    // A document inside the page would keep the keys to itself.
    if (document.activeElement instanceof HTMLIFrameElement) focus(menu.title);
  }

  // An item of -1 means the last one. The list is shown first because hidden items can't take the
  // focus.
  function enter(menu: DrawnMenu | undefined, item = 0) {
    show(menu);
    focus(menu?.items.at(item));
  }

  const row = () => (open ? open.items : titles);
  // Gives -1 when nothing in the row is focused; the moves below count on that.
  const focusedIndex = () => row().indexOf(focused() as HTMLElement);
  const titleMenu = () => drawn[focusedIndex()];

  function moveSideways(by: number) {
    const from = open ? drawn.indexOf(open) : focusedIndex();
    // Wraps both ways: of 4 menus, 3 + 1 gives 0, and 0 - 1 gives -1, which `at` reads as the
    // last.
    const next = drawn.at((from + by) % drawn.length);
    if (open) enter(next);
    else focus(next?.title);
  }

  function jump(letter: string) {
    const names = row().map(({ textContent }) => textContent);
    // Starts after the focused entry, or at 0 when none is focused.
    const found = findByPrefix(names, letter, focusedIndex() + 1);
    if (found < 0) return;
    if (open) focus(open.items[found]);
    else enter(drawn[found]);
  }

  const keys: Record<string, () => void> = {
    escape: leave,
    tab: leave,
    alt: leave,
    f10: leave,
    arrowleft: () => moveSideways(-1),
    arrowright: () => moveSideways(1),
    home: () => focus(row().at(0)),
    end: () => focus(row().at(-1)),
  };
  const barKeys: typeof keys = {
    ...keys,
    arrowdown: () => enter(titleMenu()),
    arrowup: () => enter(titleMenu(), -1),
    enter: () => enter(titleMenu()),
    ' ': () => enter(titleMenu()),
  };
  const menuKeys: typeof keys = {
    ...keys,
    // Without a focused item, -1 + 1 gives the first; from the last it wraps to 0.
    arrowdown: () => focus(row().at((focusedIndex() + 1) % row().length)),
    // From the first item, 0 - 1 is the last. Math.max makes an unfocused menu start there too, as
    // -2 would be the one before.
    arrowup: () => focus(row().at(Math.max(focusedIndex(), 0) - 1)),
    enter: () => choose(focused()),
    ' ': () => choose(focused()),
  };

  /** What the key does to the bar; undefined leaves the key to the page. */
  function actionOf(event: KeyboardEvent): (() => void) | undefined {
    const key = latinKey(event);
    if (isInUse()) {
      // Every key is the bar's while it is in use.
      return (open ? menuKeys : barKeys)[key] ?? (() => key.length === 1 && jump(key));
    }
    if (!event.ctrlKey && !event.metaKey && !event.shiftKey) {
      if (key === 'f10' && !event.altKey) return () => focus(titles[0]);
      const menu = menus.findIndex(({ label }) => label[0]?.toLowerCase() === key);
      // On a Mac, Option with a letter types a character, so it stays with the page.
      if (event.altKey && !onMac && menu >= 0) return () => enter(drawn[menu]);
    }
    const id = shortcutPick(menus, event);
    return id === undefined ? undefined : () => pick(id);
  }

  /** Alt went down and nothing else has happened since. */
  let altAlone = false;

  onTrusted(window, 'keydown', (event) => {
    // Decided before the action runs. While the bar is in use Alt leaves it, and this stays false
    // so that releasing the key doesn't focus the bar again.
    altAlone = event.key === 'Alt' && !event.ctrlKey && !event.shiftKey && !isInUse();
    const action = isDialogOpen() ? undefined : actionOf(event);
    if (!action) return;
    event.preventDefault();
    event.stopImmediatePropagation();
    action();
  });
  onTrusted(window, 'keyup', (event) => {
    if (event.key !== 'Alt' || !altAlone || onMac || isDialogOpen()) return;
    event.preventDefault();
    focus(titles[0]);
  });
  onTrusted(window, 'pointerdown', (event) => {
    altAlone = false;
    // Seen from the window, whatever is pressed inside the shadow root has the container as its
    // target, so only presses outside leave.
    if (event.target !== container && isInUse()) leave();
  });
  onTrusted(window, 'blur', (event) => {
    altAlone = false;
    // An element's blur has that element as its target; only the window's own counts.
    if (event.target === window && isInUse()) leave();
  });

  const pointedAt = ({ target }: Event) =>
    (target as Element).closest<HTMLElement>('[role=menuitem]');
  onTrusted(bar, 'mousedown', (event) => {
    // Keeps the press from moving the page's focus or clearing its selection.
    event.preventDefault();
    const isOutside = event.target === bar;
    const title = pointedAt(event);
    if (event.button === 0 && (isOutside || (title && menuOf(title)))) press(title);
  });
  // Picking on release lets the user press a title, drag to an item and let go.
  onTrusted(bar, 'mouseup', (event) => {
    if (event.button === 0) choose(pointedAt(event));
  });
  // Not `mouseover`: a menu that opens under a resting mouse belongs to the keyboard.
  onTrusted(bar, 'mousemove', (event) => {
    const target = pointedAt(event);
    if (!target) return;
    const menu = menuOf(target);
    if (open && menu && menu !== open) show(menu);
    // The focus follows the mouse only once it is in the bar; otherwise it stays in the page.
    if (focused()) focus(target);
  });
  // A click without a mouse is a screen reader's.
  onTrusted(bar, 'click', (event) => {
    const target = pointedAt(event);
    // Mouse clicks have a detail of 1 or more and were already handled on press and release;
    // acting again would undo them.
    if (event.detail > 0 || !target) return;
    if (menuOf(target)) press(target);
    else choose(target);
  });
}

/**
 * The first match in menu order wins. Items marked byBrowser are passed over, so their keys reach
 * the page.
 */
function shortcutPick(menus: Menu[], event: KeyboardEvent): string | undefined {
  for (const item of menus.flatMap(({ items }) => items)) {
    if (item === 'separator' || !item.shortcut || item.byBrowser) continue;
    if (pressesShortcut(event, item.shortcut, onMac)) return item.id;
  }
}

/** The bar then comes with the page's first picture, not ahead of it. */
function onDomReady(action: () => void) {
  if (document.readyState !== 'loading') return action();
  document.addEventListener('DOMContentLoaded', action, { once: true });
}
