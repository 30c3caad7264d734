/** Listens only to what the user did, and before the page does: the page can dispatch events too. */
export function onTrusted<K extends keyof WindowEventMap>(
  target: EventTarget,
  type: K,
  handler: (event: WindowEventMap[K]) => void,
): void {
  const listener = (event: Event) => {
    if (event.isTrusted) handler(event as WindowEventMap[K]);
  };
  target.addEventListener(type, listener, { capture: true });
}
