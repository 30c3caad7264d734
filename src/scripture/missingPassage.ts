import { formatScriptureRef } from '@core/bible/references/scriptureRef';
import { readMissingChapters, readPassages } from '@core/search/passages';
import { verseExists } from './verseCounts';
import { refHeading } from './verseRef';

/** What a whole text names as a place and the Bible does not have: "Psalm 151", "John 3:99". */
export function findMissingPassage(text: string): string | null {
  const passages = readPassages(text) ?? readMissingChapters(text);
  if (!passages || passages.some((it) => verseExists(it.book, it.chapter, it.verse))) return null;
  return passages.map((each) => refHeading(formatScriptureRef(each))).join(', ');
}
