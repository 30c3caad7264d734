import { parseQueryReferences } from '../search/queryReferences';

/** Whether a text names the place of a print such as "Job 5:12 KJV: “He disappointeth …”". */
export function namesPrint(text: string, print: string): boolean {
  const [place = ''] = print.split(': “');
  if (text.includes(place)) return true;
  const [printed] = parseQueryReferences(place);
  return parseQueryReferences(text).some(
    ({ bookName, chapter, verses }) =>
      bookName === printed?.bookName &&
      chapter === printed.chapter &&
      (verses.length === 0 || printed.verses.some((it) => verses.includes(it))),
  );
}
