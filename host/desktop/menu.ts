import { capitalize } from '@core/text/capitalize';

export interface Menu {
  label: string;
  items: MenuItem[];
}

export type MenuItem = MenuCommand | 'separator';

export interface MenuCommand {
  id: string;
  label: string;
  /** Like "Mod+Shift+P"; Mod is Cmd on macOS and Ctrl elsewhere. The plus key is "Plus". */
  shortcut?: string;
  /** The browser acts on the shortcut by itself, as on Copy: the menu only shows it. */
  byBrowser?: true;
}

export type KeyPress = Pick<
  KeyboardEvent,
  'key' | 'code' | 'ctrlKey' | 'metaKey' | 'altKey' | 'shiftKey'
>;

/** The key as a Latin keyboard has it, so that shortcuts hold while Greek or Hebrew is typed. */
export function latinKey({ key, code }: Pick<KeyPress, 'key' | 'code'>): string {
  const isLatin = /^[ -~]+$/.test(key) && key !== 'Dead';
  return (isLatin ? key : code.replace(/^(Key|Digit)/, '')).toLowerCase();
}

export function pressesShortcut(press: KeyPress, shortcut: string, onMac: boolean): boolean {
  const { key, modifiers } = read(shortcut, onMac);
  const isSign = /^[^a-z0-9]$/.test(key);
  return (
    latinKey(press) === key &&
    press.ctrlKey === modifiers.has('Ctrl') &&
    press.metaKey === modifiers.has('Cmd') &&
    press.altKey === modifiers.has('Alt') &&
    // Whether a sign needs Shift depends on the keyboard.
    (isSign || press.shiftKey === modifiers.has('Shift'))
  );
}

const macSigns = { Ctrl: '⌃', Alt: '⌥', Shift: '⇧', Cmd: '⌘' };

export function shortcutText(shortcut: string, onMac: boolean): string {
  const { key, modifiers } = read(shortcut, onMac);
  const keyText = capitalize(key);
  if (!onMac) return [...modifiers, keyText].join('+');
  const signs = Object.entries(macSigns).filter(([name]) => modifiers.has(name));
  return signs.map(([, sign]) => sign).join('') + keyText;
}

function read(shortcut: string, onMac: boolean): { key: string; modifiers: Set<string> } {
  const parts = shortcut.split('+');
  const key = parts.pop()?.toLowerCase() ?? '';
  const modifiers = parts.map((part) => (part === 'Mod' ? (onMac ? 'Cmd' : 'Ctrl') : part));
  return { key: key === 'plus' ? '+' : key, modifiers: new Set(modifiers) };
}
