/*
 * In the phone app, adds style rules that make controls unselectable and editors selectable, and a
 * listener that drops an existing selection when a control is pressed. Both use the same two
 * selector lists, so a change to either list alters both.
 */
import { isNativePhoneApp } from '@/kit/appLifecycle';
import { EDITORS } from '@/utils/isTyping';
import { addStyleOnce } from '@/utils/styleOnce';

const CONTROLS = [
  'button, label, nav, svg',
  '[role="button"], [role="tab"], [role="menuitem"], [role="option"]',
  '.MuiButtonBase-root, .MuiChip-root, .MuiTab-root, .MuiTabs-root, .MuiToggleButton-root',
  '.MuiListItemButton-root, .MuiMenuItem-root, .MuiInputLabel-root, .MuiFormLabel-root',
  '.MuiSelect-select, .MuiBottomNavigation-root, .MuiAppBar-root, .MuiToolbar-root',
  '[data-qm-tab-panel]',
].join(', ');

/**
 * The editors' rule comes second, so that with equal weight it wins for a field inside a label.
 */
const RULES = `
:is(${CONTROLS}), :is(${CONTROLS}) * {
  user-select: none;
  -webkit-user-select: none;
  -webkit-touch-callout: none;
}
:is(${EDITORS}), :is(${EDITORS}) * {
  user-select: text;
  -webkit-user-select: text;
  -webkit-touch-callout: default;
}`;

/** In the phone app a long press on a control must press it, not select its text. */
export function installPhoneSelection(): void {
  const id = 'qm-native-selection';
  if (!isNativePhoneApp() || document.getElementById(id)) return;
  addStyleOnce(id, RULES);
  // Capturing at the document runs this before the control's own handlers, which therefore cannot
  // hold the event back.
  document.addEventListener('pointerdown', clearSelectionOnControl, { capture: true });
}

function clearSelectionOnControl({ target }: Event): void {
  if (!(target instanceof Element) || !target.closest(CONTROLS) || target.closest(EDITORS)) return;
  const selection = getSelection();
  if (selection && !selection.isCollapsed) selection.removeAllRanges();
}
