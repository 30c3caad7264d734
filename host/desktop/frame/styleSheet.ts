/*
 * Fills one constructed style sheet as the module loads, and createShadowRoot adopts it into the
 * closed root, where rules of the page's own sheets do not reach. Colours pass through `color`,
 * which writes a `var()` with a fallback: the text is fixed once, but the browser resolves the
 * variable live, so a page that redefines it later recolours the frame without a new sheet. Custom
 * properties are what crosses the boundary, since they inherit into a shadow tree and `all:
 * initial` leaves them alone. The short names set on `:host`, such as `--line`, are then shared by
 * the rules below it.
 */
import { COLORS, colorVariable } from '@contract/colors';

/** A colour of the page, which has others by night; before it has loaded, and in an outside page, ours. */
const color = (name: keyof typeof COLORS) => `var(${colorVariable(name)}, ${COLORS[name]})`;

/** The one style sheet of the frame: the menu bar and every dialog. */
export const styleSheet = new CSSStyleSheet();

// Some numbers depend on others. The menu bar is 28px high, so menus and the layer behind them
// start at 28px. A dialog is at most 760px wide; less two 1px borders and the form's two 16px
// paddings, that leaves the 726px of `.browser`, and 100vw - 24px leaves 100vw - 58px in the same
// way. Order counts too: `all: initial` stands before the declarations it would otherwise reset,
// and the media rules come last because they win over equally specific rules only by position.
// `[hidden]` needs `!important`, or a class that sets `display: flex` would show the element
// again.
styleSheet.replaceSync(`
:host {
  all: initial;
  display: contents;
  color-scheme: light;
  font: 13px/1.45 var(--qm-font-controls, system-ui, sans-serif);
  color: ${color('textPrimary')};
  --muted: ${color('textSecondary')};
  --line: ${color('divider')};
  --primary: ${color('deepPlum')};
  --tint: ${color('hover')};
  --shade: 0 12px 32px rgb(from var(--qm-shadow, black) r g b / 0.18);
}
* {
  box-sizing: border-box;
  /* The page leaves empty elements their colours, and to it the frame is one. */
  forced-color-adjust: auto;
}
[hidden] {
  display: none !important;
}
:focus-visible {
  outline: 2px solid var(--primary);
  outline-offset: 1px;
}
button, input, select {
  font: inherit;
  color: inherit;
  height: 30px;
  margin: 0;
  padding: 0 12px;
  border: 1px solid var(--line);
  border-radius: 8px;
  background: white;
}
button {
  white-space: nowrap;
}
button:hover {
  background: var(--tint);
}
button:disabled {
  color: var(--muted);
  opacity: 0.5;
  background: white;
}
button.primary {
  color: ${color('onFill')};
  border-color: ${color('fill')};
  background: ${color('fill')};
}
button.primary:hover:enabled {
  background: color-mix(in srgb, ${color('fill')}, white 12%);
}

[role=menubar] {
  flex: none;
  display: flex;
  align-items: center;
  height: 28px;
  padding: 0 4px;
  border-bottom: 1px solid var(--line);
  background: ${color('pageBackground')};
  user-select: none;
}
/* Over the page while a menu is open, so that a click on a frame inside it closes the menu too. */
[role=menubar]:has([aria-expanded=true])::after {
  content: '';
  position: fixed;
  inset: 28px 0 0;
  z-index: 2147483647;
}
[role=menuitem] {
  height: 24px;
  padding: 0 10px;
  border: 0;
  border-radius: 5px;
  background: none;
}
[role=menuitem]:focus-visible {
  outline-offset: -2px;
}
[role=menubar] > [aria-expanded=true] {
  color: var(--primary);
  background: ${color('lavenderDark')};
}
[role=menu] {
  inset: 28px auto auto 0;
  min-width: 220px;
  max-width: 100vw;
  margin: 0;
  padding: 4px;
  border: 1px solid var(--line);
  border-radius: 8px;
  color: inherit;
  background: white;
  box-shadow: var(--shade);
}
[role=menu] > [role=menuitem] {
  display: flex;
  align-items: center;
  justify-content: space-between;
  gap: 32px;
  width: 100%;
  height: 28px;
}
[role=menu] > [role=menuitem]:is(:hover, :focus) {
  color: var(--primary);
  background: var(--tint);
}
kbd {
  font: inherit;
  color: var(--muted);
}
hr {
  height: 1px;
  margin: 4px 10px;
  border: 0;
  background: var(--line);
}

dialog {
  width: fit-content;
  max-width: min(760px, 100vw - 24px);
  max-height: calc(100dvh - 24px);
  padding: 0;
  border: 1px solid var(--line);
  border-radius: 12px;
  color: inherit;
  background: white;
  box-shadow: var(--shade);
}
dialog, [role=menu] {
  filter: var(--qm-frame-filter, none);
}
dialog::backdrop {
  background: rgb(28 25 23 / 0.25);
}
form {
  display: flex;
  flex-direction: column;
  gap: 12px;
  max-height: inherit;
  padding: 16px;
}
h1 {
  margin: 0;
  font-size: 15px;
  font-weight: 600;
}
.message {
  width: min(380px, 100vw - 58px);
  margin: 0 0 4px;
  overflow: auto;
  overflow-wrap: anywhere;
  white-space: pre-line;
}
.actions {
  display: flex;
  flex-wrap: wrap;
  justify-content: flex-end;
  gap: 8px;
}
.actions > button {
  min-width: 84px;
}
.actions > select {
  flex: 1 1 90px;
  min-width: 0;
  max-width: max-content;
  margin-right: auto;
}
.field {
  display: flex;
  align-items: center;
  gap: 8px;
}
.field > input {
  flex: 1;
  min-width: 0;
}

.browser {
  display: grid;
  grid: auto minmax(0, 1fr) / 150px minmax(0, 1fr);
  gap: 8px 12px;
  width: min(726px, 100vw - 58px);
  height: min(420px, 100dvh - 190px);
}
.where {
  grid-column: 1 / -1;
  display: flex;
  gap: 8px;
}
.path {
  flex: 1;
  min-width: 0;
}
nav {
  display: flex;
  flex-direction: column;
  gap: 2px;
  padding: 3px;
  margin: -3px;
  overflow: auto;
}
nav > button {
  flex: none;
  overflow: hidden;
  text-align: left;
  text-overflow: ellipsis;
  border-color: transparent;
}
nav > [aria-current=true] {
  color: var(--primary);
  background: var(--tint);
}
.list {
  display: flex;
  flex-direction: column;
  border: 1px solid var(--line);
  border-radius: 8px;
  overflow: hidden;
}
.head {
  display: flex;
  align-items: center;
  justify-content: space-between;
  padding: 0 14px 0 4px;
  border-bottom: 1px solid var(--line);
  color: var(--muted);
}
.sort {
  height: 26px;
  padding: 0 8px;
  border: 0;
}
.sort:focus-visible {
  outline-offset: -2px;
}
.sort::after {
  content: ' ↑';
}
.sort[data-order=descending]::after {
  content: ' ↓';
}
.entries {
  flex: 1;
  min-height: 0;
  padding: 4px;
  overflow: auto;
  user-select: none;
}
.entries:focus-visible {
  outline: none;
}
.list:has(.entries:focus-visible) {
  outline: 2px solid var(--primary);
  outline-offset: 1px;
}
.entries[aria-busy=true] {
  opacity: 0.4;
  transition: opacity 0.2s 0.3s;
}
[role=option] {
  display: flex;
  align-items: center;
  gap: 8px;
  height: 28px;
  padding: 0 10px 0 8px;
  border-radius: 5px;
}
[role=option]:hover {
  background: #FAF9F7;
}
[role=option][aria-selected=true] {
  color: var(--primary);
  background: #EAE3F3;
}
[role=option]::before {
  content: '';
  flex: none;
  width: 16px;
  height: 13px;
  background: #A98BC6;
  clip-path: polygon(0 0, 40% 0, 50% 16%, 100% 16%, 100% 100%, 0 100%);
}
.file::before {
  height: 16px;
  background: #CFC9C0;
  clip-path: polygon(12% 0, 62% 0, 88% 26%, 88% 100%, 12% 100%);
}
.name {
  flex: 1;
  overflow: hidden;
  text-overflow: ellipsis;
  white-space: nowrap;
}
.date {
  flex: none;
  color: var(--muted);
}
.notice {
  margin: 0;
  padding: 8px 12px;
  border-top: 1px solid var(--line);
}
.notice:empty {
  display: none;
}

@media (max-width: 560px) {
  .browser {
    grid: auto auto minmax(0, 1fr) / minmax(0, 1fr);
    height: min(520px, 100dvh - 200px);
  }
  nav {
    flex-direction: row;
  }
  .date {
    display: none;
  }
}
@media print {
  :host {
    display: none;
  }
}
`);
