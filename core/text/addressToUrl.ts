const WEB_ADDRESS = /^https?:\/\//i;
const HOST_NAME = /^[\w-]+(?:\.[\w-]+)+(?::\d+)?(?:\/\S*)?$/;

export function isWebAddress(text: string): boolean {
  return WEB_ADDRESS.test(text);
}

/** What was typed, as an address; null when it is words to search for. */
export function addressToUrl(text: string): string | null {
  const typed = text.trim();
  if (isWebAddress(typed)) return typed;
  return HOST_NAME.test(typed) ? `https://${typed}` : null;
}
