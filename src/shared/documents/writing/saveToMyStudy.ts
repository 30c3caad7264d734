import { isPlainObject } from '@core/isPlainObject';
import { inQuotationMarks } from '@core/text/inQuotationMarks';
import { listMyStudy, type MyStudyItem, putMyStudyItem } from '@/store/study/myStudy';
import { mergeText } from '@/store/textMerge';
import { leaveOldWork } from '../writtenOver/leaveOldWork';
import { blockText, withoutStruck } from './blockText';
import type { WritingBlock, WritingDoc } from './document';
import { writingDocTitle } from './entries';
import { exportedText } from './exports';

/** What a save has written. All else in the item is the user's, or came from another screen. */
interface Written {
  title: string;
  body: string;
}

/**
 * Each document has an item of its own in My Study, and one more for each text that was written over
 * with another under another title. False when it was not stored.
 */
export function saveWritingToMyStudy(id: string, doc: WritingDoc): boolean {
  const body = [...doc.blocks.flatMap(studyLine), ...chartLines(doc)].join('\n\n');
  const written: Written = { title: writingDocTitle(doc), body };
  const items = listMyStudy().filter(({ fromWriting }) => fromWriting === id);
  const [latest] = items.sort((a, b) => b.createdAt.localeCompare(a.createdAt));
  const former = latest && leaveOldWork(latest, written, workOf) ? undefined : latest;
  const now = new Date().toISOString();
  const item: MyStudyItem = {
    // Two devices that save one document make the same item.
    id: latest ? `${latest.id}+` : `sw${id}`,
    category: 'sermon',
    tags: [],
    createdAt: now,
    ...former,
    ...(former ? withAddedWords(written, former) : written),
    updatedAt: now,
    fromWriting: id,
    written,
  };
  return putMyStudyItem(item)?.updatedAt === now;
}

/** As it was written here, whatever was done to it in My Study. */
const workOf = (item: Pick<MyStudyItem, 'title' | 'body'>) => {
  const { title = item.title, body: text = item.body } = lastWritten(item);
  return { title, text };
};

function lastWritten({ written }: Partial<MyStudyItem>): Partial<Written> {
  return isPlainObject(written) ? written : {};
}

function withAddedWords({ title, body }: Written, former: MyStudyItem): Written {
  const before = lastWritten(former);
  return {
    title: mergeText('line', title, former.title, before.title).text,
    body: mergeText('text', body, former.body, before.body).text,
  };
}

/** Marked by the writer or a study sheet, with the source behind it or none: “It is so.” — Ames, Sermons */
const IS_MARKED = /^["“][^"“”]*["”]\s*(?:$|[—–([-])/;

const STUDY_LINES: Partial<Record<WritingBlock['kind'], (text: string) => string>> = {
  heading: (text) => text.toUpperCase(),
  claim: (text) => `CLAIM: ${text}`,
  evidence: (text) => `  evidence: ${text}`,
  quote: (text) => `  ${IS_MARKED.test(text) ? text : inQuotationMarks(text)}`,
  question: (text) => `Q: ${text}`,
};

function studyLine(block: WritingBlock): string[] {
  const text = exportedText(block);
  return text.trim() ? [STUDY_LINES[block.kind]?.(text) ?? text] : [];
}

function chartLines({ sheet = [] }: WritingDoc): string[] {
  const texts = sheet
    .map(({ html }) => blockText(withoutStruck(html)))
    .filter((text) => text.trim());
  return texts.length > 0 ? ['', '— CHART SHEET —', ...texts] : [];
}
