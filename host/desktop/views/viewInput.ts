/*
 * Translates each viewer event into one DevTools protocol command for a page. sendInput chooses
 * the command by the event's type; mouse and key events first pass through helpers that turn
 * button numbers, typed text and modifier flags into the protocol's form. Nothing is remembered
 * between events: held buttons and modifiers are read from the event itself, so the order of calls
 * is the order in which the page gets its input.
 */
import type { ViewerInput } from '@contract/webViewer';
import type { Protocol } from 'devtools-protocol';
import type { Connection } from '../connection';

type Send = Connection['send'];
type MouseEvent = Extract<ViewerInput, { type: 'mousedown' | 'mouseup' | 'mousemove' }>;
type KeyEvent = Extract<ViewerInput, { type: 'keydown' | 'keyup' }>;
type ModifierKeys = Pick<KeyEvent, 'altKey' | 'ctrlKey' | 'metaKey' | 'shiftKey'>;

/**
 * Indexed by the DOM's button number, so the order matters: 0 is left, 1 middle, 2 right.
 */
const BUTTONS = ['left', 'middle', 'right', 'back', 'forward'] as const;
const MOUSE_TYPES = {
  mousedown: 'mousePressed',
  mouseup: 'mouseReleased',
  mousemove: 'mouseMoved',
} as const;

/** On macOS the browser leaves these to the system, which a headless window does not hear. */
const MAC_COMMANDS: Record<string, string> = {
  'cmd+a': 'selectAll',
  'cmd+z': 'undo',
  'shift+cmd+z': 'redo',
  'cmd+arrowleft': 'moveToLeftEndOfLine',
  'cmd+arrowright': 'moveToRightEndOfLine',
  'cmd+arrowup': 'moveToBeginningOfDocument',
  'cmd+arrowdown': 'moveToEndOfDocument',
  'shift+cmd+arrowleft': 'moveToLeftEndOfLineAndModifySelection',
  'shift+cmd+arrowright': 'moveToRightEndOfLineAndModifySelection',
  'shift+cmd+arrowup': 'moveToBeginningOfDocumentAndModifySelection',
  'shift+cmd+arrowdown': 'moveToEndOfDocumentAndModifySelection',
  'cmd+backspace': 'deleteToBeginningOfLine',
  'alt+arrowleft': 'moveWordLeft',
  'alt+arrowright': 'moveWordRight',
  'shift+alt+arrowleft': 'moveWordLeftAndModifySelection',
  'shift+alt+arrowright': 'moveWordRightAndModifySelection',
  'alt+backspace': 'deleteWordBackward',
  'alt+delete': 'deleteWordForward',
};

/** Gives an outside page one event. What goes down the pipe keeps its order without being awaited. */
export function sendInput(send: Send, event: ViewerInput): Promise<unknown> {
  switch (event.type) {
    case 'mousedown':
    case 'mouseup':
    case 'mousemove':
      return send('Input.dispatchMouseEvent', mouseEvent(event));
    case 'mouseleave':
      // A point outside the page, so that whatever was last under the pointer stops being hovered.
      return send('Input.dispatchMouseEvent', { type: 'mouseMoved', x: -1, y: -1 });
    case 'wheel': {
      const { x, y, deltaX, deltaY } = event;
      const modifiers = modifierBits(event);
      return send('Input.dispatchMouseEvent', {
        type: 'mouseWheel',
        x,
        y,
        deltaX,
        deltaY,
        modifiers,
      });
    }
    case 'keydown':
    case 'keyup':
      return send('Input.dispatchKeyEvent', keyEvent(event));
    case 'composition': {
      const { text, selectionStart, selectionEnd } = event;
      return send('Input.imeSetComposition', { text, selectionStart, selectionEnd });
    }
    case 'text':
    case 'paste':
      return send('Input.insertText', { text: event.text });
    case 'focus':
    case 'blur':
      return send('Emulation.setFocusEmulationEnabled', { enabled: event.type === 'focus' });
  }
}

/**
 * A press or release looks up the button that changed, and a number outside BUTTONS gives 'none';
 * a move has no such button, so it takes one from the held bits.
 */
function mouseEvent(event: MouseEvent): Protocol.Input.DispatchMouseEventRequest {
  const { type, x, y, button, buttons, clickCount } = event;
  return {
    type: MOUSE_TYPES[type],
    x,
    y,
    button: type === 'mousemove' ? heldButton(buttons) : (BUTTONS[button] ?? 'none'),
    buttons,
    clickCount,
    modifiers: modifierBits(event),
  };
}

/** A page sees text being selected only when the move names the button. */
function heldButton(buttons: number) {
  // These bits are not in the order of BUTTONS: 2 is right and 4 is middle. With several held the
  // left one wins, so 3 gives 'left'.
  if (buttons & 1) return 'left';
  if (buttons & 2) return 'right';
  return buttons & 4 ? 'middle' : 'none';
}

function keyEvent(event: KeyEvent) {
  const { type, key, code, keyCode, location, repeat } = event;
  const text = type === 'keydown' ? textOf(event) : '';
  const isKeypad = location === 3;
  // 'keyDown' carries text and types it, while 'rawKeyDown' only reports the key, as for arrows or
  // Ctrl+C.
  return {
    type: type === 'keyup' ? 'keyUp' : text ? 'keyDown' : 'rawKeyDown',
    key,
    code,
    windowsVirtualKeyCode: keyCode,
    nativeVirtualKeyCode: keyCode,
    // The protocol knows left and right only; the keypad has a field of its own.
    location: isKeypad ? 0 : location,
    isKeypad,
    autoRepeat: repeat,
    modifiers: modifierBits(event),
    ...(text ? { text, unmodifiedText: text } : {}),
    ...(type === 'keydown' ? { commands: macCommands(event) } : {}),
  } as const;
}

function textOf({ key, altKey, ctrlKey, metaKey }: KeyEvent): string {
  // Its name has five characters and would fail the length test below; a carriage return is what
  // breaks the line.
  if (key === 'Enter') return '\r';
  // AltGr, which writes letters, is reported as both keys.
  const isCommand = metaKey || ctrlKey !== altKey;
  // Option alone counts as a command above, yet on macOS it writes characters, such as 'ø' with O.
  const isOptionOnMac = process.platform === 'darwin' && altKey && !ctrlKey && !metaKey;
  // Named keys such as 'Tab' are longer than one character. Spreading counts code points, so a
  // character of two UTF-16 units still passes.
  return [...key].length === 1 && (!isCommand || isOptionOnMac) ? key : '';
}

/**
 * The names are joined in the order shift, alt, cmd, which the keys of MAC_COMMANDS must follow.
 * Shift turns the key into 'Z', hence the lower case: Shift+Cmd+Z becomes 'shift+cmd+z' and gives
 * 'redo'.
 */
function macCommands({ key, shiftKey, ctrlKey, altKey, metaKey }: KeyEvent): string[] {
  if (process.platform !== 'darwin' || ctrlKey) return [];
  const modifiers = [shiftKey && 'shift', altKey && 'alt', metaKey && 'cmd'].filter(Boolean);
  const command = MAC_COMMANDS[[...modifiers, key.toLowerCase()].join('+')];
  return command ? [command] : [];
}

/**
 * Alt is 1, Ctrl 2, Meta 4 and Shift 8, so Ctrl+Shift gives 10.
 */
function modifierBits({ altKey, ctrlKey, metaKey, shiftKey }: ModifierKeys): number {
  return Number(altKey) | (Number(ctrlKey) << 1) | (Number(metaKey) << 2) | (Number(shiftKey) << 3);
}
