import { emit } from '@contract/events';
import { freeName } from '@core/text/freeName';
import {
  getMyStudyItem,
  listMyStudy,
  type MyStudyItem,
  putMyStudyItem,
} from '@/store/study/myStudy';
import { logFailure, tryTo } from '@/utils/errorReports';
import { randomLetters } from '@/utils/ids';

/** The documents of My Study that other screens add words to. */
export type StudyDocumentKind = 'sermon' | 'note';

const CATEGORIES = { sermon: 'sermon', note: 'notes' } as const;

/**
 * The documents that the user changed last, newest first. A class may be among the notes, but its body is
 * no text.
 */
export function latestStudyDocuments(kind: StudyDocumentKind, most = 8): MyStudyItem[] {
  const changedAt = (item: MyStudyItem) => item.updatedAt ?? '';
  return (tryTo('list the documents', listMyStudy) ?? [])
    .filter(({ category, curriculumType }) => category === CATEGORIES[kind] && !curriculumType)
    .sort((a, b) => (changedAt(a) < changedAt(b) ? 1 : changedAt(a) > changedAt(b) ? -1 : 0))
    .slice(0, most);
}

/** The stored document, or null when it could not be stored. */
export function newStudyDocument(
  kind: StudyDocumentKind,
  given: Pick<MyStudyItem, 'title' | 'body' | 'tags'> & Record<string, unknown>,
): MyStudyItem | null {
  const now = new Date();
  return storeStudyDocument(
    {
      id: `${kind}-${now.getTime()}-${randomLetters(6)}`,
      ...given,
      category: CATEGORIES[kind],
      createdAt: now.toISOString(),
    },
    now,
  );
}

/**
 * Adds a paragraph at the document's end, in a sermon as a point with a heading. Null when it isn't there or
 * could not be stored. The Sermon Creator makes the body of its own sermons anew, and so takes the words into
 * the sermon itself.
 */
export async function appendToStudyDocument(
  id: string,
  text: string,
  heading?: string,
): Promise<{ title: string } | null> {
  const item = getMyStudyItem(id);
  if (!item) return null;
  if (item.sermonData) {
    const saving = new Promise<{ title: string } | null>((waitFor) =>
      emit('qm-add-to-sermon', { id, text, heading, waitFor }),
    );
    return saving.catch((error) => {
      logFailure('add to the sermon', error);
      return null;
    });
  }
  const start = item.body.trimEnd();
  return storeStudyDocument({ ...item, body: start ? `${start}\n\n${text}` : text });
}

/** For one of two documents with the same name: "Fall (earlier copy)". */
export function nameOfCopy(title: string, what = 'earlier copy'): string {
  const name = title.replace(/ \(earlier copy(?:, \d+)?\)$/, '');
  const taken = listMyStudy().map((item) => item.title);
  return freeName(`${name} (${what})`, taken, (number) => `${name} (${what}, ${number})`);
}

/** Null when it could not be stored: a refused write leaves the old document in its place. */
export function storeStudyDocument(
  item: Omit<MyStudyItem, 'updatedAt'>,
  now = new Date(),
): MyStudyItem | null {
  const updatedAt = now.toISOString();
  const stored = tryTo('save the document', () =>
    putMyStudyItem({ ...item, updatedAt } as MyStudyItem),
  );
  return stored?.updatedAt === updatedAt ? stored : null;
}
