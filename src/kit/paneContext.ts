const LONGEST_TEXT = 200;
const LONGEST_CONTEXT = 2000;

/** What a pane was showing when it failed, as text for the host's log. */
export function paneContext(module: string | undefined, info: unknown): string {
  return `module: ${module || '?'}\nprops: ${asJson(info ?? null)}`;
}

function asJson(info: unknown): string {
  const seen = new Set<unknown>();
  const shorten = (_key: string, value: unknown) => {
    if (typeof value === 'string') return cut(value, LONGEST_TEXT);
    if (typeof value !== 'object' || value === null) return value;
    if (seen.has(value)) return '[circular]';
    seen.add(value);
    return value;
  };
  try {
    return cut(JSON.stringify(info, shorten), LONGEST_CONTEXT);
  } catch {
    // Ignored: the text says so.
    return '[props not serialisable]';
  }
}

function cut(text: string, length: number): string {
  return text.length > length ? `${text.slice(0, length)}…` : text;
}
