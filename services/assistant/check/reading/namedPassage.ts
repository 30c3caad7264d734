/** Which passage a line may be read from: it stands above the lines, or below them. */
import { isHeading, isItem, isLabel, isRow } from './answerSentences';
import { hasText, REFERENCE, REFERENCES, VERSION } from './hiddenReferences';

/** "— J. C. Ryle", "(Psalm 1)" */
const IS_SIGNATURE = /^[\s*_]*[—–(]/;
/** "**Galatians 6:2**" */
const IS_ONLY_NAME = /^(?!\s*(?:[-+•]|\d+[.)])\s)(?:[^\p{Ll}]|\p{Lu}\p{Ll}+){1,40}$/u;
const ONLY_PLACE = String.raw`[^\p{L}\n]*${REFERENCES}${VERSION}[^\p{L}\n]*`;
const IS_ONLY_PLACE = new RegExp(`^${ONLY_PLACE}$`, 'u');
/** "Genesis 1:1-5 (ASV): In the beginning …", "- **Genesis 1:1** – In the beginning" */
const PLACE_AT_START = new RegExp(String.raw`^${ONLY_PLACE}(?:[:–—]|\s-\s)`, 'u');
const HAS_PLACE = new RegExp(REFERENCE);

/** "Psalm 121", "The Beatitudes (Matthew 5):", for a line of the text or of the paragraphs beside it */
export function passageNamer(previous: string, text: string, next: string, heading: string) {
  const lines = [withoutSignature(previous), text, next]
    .join('\n')
    .split('\n')
    .map((it) => it.trimEnd())
    .filter(hasText);

  return function passageOf(line: string): string {
    const at = lines.indexOf(line.trimEnd());
    const [start = ''] = PLACE_AT_START.exec(line) ?? [];
    const end = lines.slice(at + 1).find((it) => IS_ONLY_PLACE.test(it) || isHeading(it)) ?? '';
    const isLead = (it: string) => HAS_PLACE.test(it) && !isItem(it) && !isRow(it) && isLabel(it);
    const above = lines.slice(0, at).findLast(isLead) ?? (HAS_PLACE.test(heading) ? heading : '');
    return start || `${above} ${isHeading(end) ? '' : end}`;
  };
}

/** The line below a quotation belongs to that, and not to what follows. */
function withoutSignature(paragraph: string): string {
  const lines = paragraph.split('\n').filter(hasText);
  return lines.length > 1 && [IS_ONLY_NAME, IS_SIGNATURE].some((it) => it.test(lines.at(-1) ?? ''))
    ? lines.slice(0, -1).join('\n')
    : paragraph;
}
