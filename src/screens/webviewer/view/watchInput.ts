/** Passes on what the user does over the picture of a page, so that the page itself answers. */
import type { ViewerInput } from '@contract/webViewer';
import { historyStep } from '@core/historyKeys';

interface Target {
  /** The picture's box: points are counted from its corner. */
  box: HTMLElement;
  /** Holds the focus for the page, so that input methods and the clipboard work. */
  keys: HTMLTextAreaElement;
}

interface Actions {
  send(event: ViewerInput): void;
  back(): void;
  forward(): void;
  reload(): void;
  /** Leaves the page, which takes the Tab key for itself. */
  leave(): void;
}

const BACK_BUTTON = 3;
const FORWARD_BUTTON = 4;
/** The key belongs to an input method. */
const COMPOSING_KEY_CODE = 229;

export function watchInput({ box, keys }: Target, actions: Actions): () => void {
  const watching = new AbortController();
  const { signal } = watching;
  const { send } = actions;
  const listen = <K extends keyof HTMLElementEventMap>(
    element: HTMLElement,
    types: K[],
    handler: (event: HTMLElementEventMap[K]) => void,
  ) => {
    for (const type of types) element.addEventListener(type, handler, { signal, passive: false });
  };

  watchMouse();
  watchTouch();
  watchKeys();
  watchText();
  return () => watching.abort();

  function watchMouse(): void {
    // A selection goes on while the mouse is outside.
    listen(box, ['pointerdown'], ({ pointerId, pointerType }) => {
      if (pointerType === 'mouse') box.setPointerCapture(pointerId);
    });
    listen(box, ['mousedown', 'mouseup', 'mousemove'], (event) => {
      if (event.button === BACK_BUTTON || event.button === FORWARD_BUTTON) {
        // The workbench would take it for its own way back.
        event.stopPropagation();
        event.preventDefault();
        if (event.type === 'mouseup') {
          if (event.button === BACK_BUTTON) actions.back();
          else actions.forward();
        }
        return;
      }
      if (event.type === 'mousedown') {
        event.preventDefault();
        keys.focus({ preventScroll: true });
        showFocus(false);
      }
      send({
        type: event.type as 'mousedown',
        ...pointOf(event),
        button: event.button,
        buttons: event.buttons,
        clickCount: event.detail,
        ...modifiersOf(event),
      });
    });
    listen(box, ['mouseleave'], ({ buttons }) => buttons === 0 && send({ type: 'mouseleave' }));
    listen(box, ['contextmenu'], (event) => event.preventDefault());
    listen(box, ['wheel'], (event) => {
      event.preventDefault();
      const { deltaX, deltaY } = event;
      send({ type: 'wheel', ...pointOf(event), deltaX, deltaY, ...modifiersOf(event) });
    });
  }

  /** A finger scrolls; a tap arrives as a click of the mouse. */
  function watchTouch(): void {
    let last: PointerEvent | undefined;
    listen(box, ['pointerdown', 'pointermove', 'pointerup', 'pointercancel'], (event) => {
      if (event.pointerType !== 'touch' || !event.isPrimary) return;
      if (event.type === 'pointermove' && last) {
        const deltaX = last.clientX - event.clientX;
        const deltaY = last.clientY - event.clientY;
        send({ type: 'wheel', ...pointOf(event), deltaX, deltaY, ...modifiersOf(event) });
      }
      last = event.type === 'pointerdown' || event.type === 'pointermove' ? event : undefined;
    });
  }

  function watchKeys(): void {
    listen(keys, ['keydown'], (event) => {
      if (event.defaultPrevented || isForInputMethod(event)) return;
      const isPaste = isCommand(event, 'v') || (event.shiftKey && event.key === 'Insert');
      event.stopPropagation();
      showFocus(false);
      // The clipboard comes with the event that follows.
      if (isPaste) return;
      event.preventDefault();
      const act = browserAction(event);
      if (act) act();
      else sendKey('keydown', event);
    });
    listen(keys, ['keyup'], (event) => {
      event.stopPropagation();
      if (!isForInputMethod(event)) sendKey('keyup', event);
    });
    listen(keys, ['focus'], ({ relatedTarget }) => {
      send({ type: 'focus' });
      // A menu that has closed hands the focus back from nowhere.
      showFocus(relatedTarget !== null && !isInLayer(relatedTarget));
    });
    listen(keys, ['blur'], ({ relatedTarget }) => {
      if (!isInLayer(relatedTarget)) send({ type: 'blur' });
      showFocus(false);
    });
  }

  function browserAction(event: KeyboardEvent): (() => void) | undefined {
    if (event.key === 'F6') return actions.leave;
    if (event.key === 'F5' || isCommand(event, 'r')) return actions.reload;
    if (event.key === 'BrowserBack') return actions.back;
    if (event.key === 'BrowserForward') return actions.forward;
    const step = historyStep(event, navigator.platform.startsWith('Mac'));
    return step && actions[step];
  }

  function sendKey(type: 'keydown' | 'keyup', event: KeyboardEvent): void {
    const { key, code, keyCode, location, repeat } = event;
    send({ type, key, code, keyCode, location, repeat, ...modifiersOf(event) });
  }

  function watchText(): void {
    listen(keys, ['compositionupdate'], ({ data }) => {
      const end = data.length;
      send({ type: 'composition', text: data, selectionStart: end, selectionEnd: end });
    });
    listen(keys, ['compositionend'], ({ data }) => {
      send({ type: 'text', text: data });
      keys.value = '';
    });
    // Dictation and the emoji picker compose nothing.
    listen(keys, ['input'], (event) => {
      if ((event as InputEvent).isComposing) return;
      if (keys.value) send({ type: 'text', text: keys.value });
      keys.value = '';
    });
    listen(keys, ['paste'], (event) => {
      event.preventDefault();
      event.stopPropagation();
      const text = event.clipboardData?.getData('text/plain') ?? '';
      const html = event.clipboardData?.getData('text/html');
      if (text || html) send({ type: 'paste', text, ...(html && { html }) });
    });
  }

  /** Whoever came by keyboard sees where they are, until they go on in the page itself. */
  function showFocus(isShown: boolean): void {
    box.toggleAttribute('data-has-focus', isShown);
  }

  function pointOf({ clientX, clientY }: MouseEvent): { x: number; y: number } {
    const { left, top } = box.getBoundingClientRect();
    return { x: clientX - left, y: clientY - top };
  }
}

/** In a menu or dialog of the page, the user is still at work in it. */
function isInLayer(element: EventTarget | null): boolean {
  return element instanceof Element && element.closest('[data-web-page-layer]') !== null;
}

function isForInputMethod({ isComposing, keyCode, key }: KeyboardEvent): boolean {
  return isComposing || keyCode === COMPOSING_KEY_CODE || key === 'Dead';
}

function isCommand(event: KeyboardEvent, letter: string): boolean {
  const hasCommandKey = (event.ctrlKey || event.metaKey) && !event.altKey;
  return hasCommandKey && event.key.toLowerCase() === letter;
}

function modifiersOf(event: MouseEvent | KeyboardEvent) {
  const { altKey, ctrlKey, metaKey, shiftKey } = event;
  // AltGr, which some systems report as both, makes a character and no command.
  const makesCharacter = event.getModifierState('AltGraph');
  return {
    altKey: altKey && !makesCharacter,
    ctrlKey: ctrlKey && !makesCharacter,
    metaKey,
    shiftKey,
  };
}
