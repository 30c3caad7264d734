/** Initials that close a piece in a periodical. */
export interface PersonSignature {
  key: string;
  start: number;
  end: number;
  kind: 'alone' | 'dash' | 'end';
}

const CLOSING_INITIALS = /(?:(?:Ma?c|M['’])?[A-Z]\.\s?){2,4}$/;
/** Four initials with their prefixes and blanks. */
const LONGEST = 24;

export function findSignature(text: string): PersonSignature | null {
  const trimmed = text.trimEnd();
  const run = CLOSING_INITIALS.exec(trimmed.slice(-LONGEST))?.[0];
  if (!run) return null;
  // `start` counts from the front of the whole text, though only its last 24 characters were
  // searched.
  const start = trimmed.length - run.length;
  const kind = kindAfter(trimmed.slice(0, start));
  // A prefix and its capital count as one M: "J. W. McK." has the key "JWM".
  const key = run.replace(/(?:Ma?c|M['’])[A-Z]/g, 'M').replace(/[^A-Z]/g, '');
  return kind && { key, start, end: trimmed.length, kind };
}

function kindAfter(before: string): PersonSignature['kind'] | null {
  if (/^[\s—–-]*$/.test(before)) return 'alone';
  // The entities are listed because the text may come from HTML that is not decoded. A dash needs
  // no blank after it; a sentence end does.
  if (/(?:[—–-]|&[mn]dash;|&#821[12];)\s*$/.test(before)) return 'dash';
  return /(?:[.!?"”)]|&rdquo;|&quot;|&#8221;)\s+$/.test(before) ? 'end' : null;
}
