/**
 * Next week's sermon is typed over last week's, the next lesson over a saved class. The earlier versions
 * of each document are kept, so no word is lost by that. Where another work plainly stands there now, the
 * old one also stays as a document of its own. A button that begins another work gives it its own
 * document at once.
 */

import { isPlainObject } from '@core/isPlainObject';
import { wordsOf } from '@/store/lostWords';
import {
  getMyStudyItem,
  MY_STUDY_PREFIX,
  type MyStudyItem,
  newMyStudyId,
} from '@/store/study/myStudy';
import { findLaterEnd } from './findLaterEnd';
import { findOldWork, lastUnderOtherTitle, mayBeNext } from './findOldWork';
import { joinWithNext, sayItStays } from './joinAgain';
import { READY_HEADINGS } from './sermon/approaches';
import { storeStudyDocument } from './studyDocuments';
import { earlierVersions } from './versions';
import { isSaved, type State, statesOf, type Work, withoutHeadOf } from './workStates';

const MINUTE_MS = 60_000;

/**
 * When another work was written over that of a document, the old one is left in the document, and the
 * other needs one of its own, with the id of the old one as `writtenOver`: then this is true. The document
 * may be work that has yet to be saved. Where the user has said that it is another, the old one is the
 * last under its own title.
 */
export function leaveOldWork(
  document: MyStudyItem,
  typed: Document,
  read = workOf,
  isAnother = false,
): boolean {
  const stored = getMyStudyItem(document.id);
  const last = workBefore(document);
  const states = historyOf(document, read);
  // Only a work that was put back as this one was begun may lack its end. Otherwise this began as its copy, or
  // the old one was written on since.
  const begun = Date.parse((stored ?? document).createdAt);
  if (last && Math.abs(begun - Date.parse(last.updatedAt)) < MINUTE_MS) {
    const end = findLaterEnd(read(last), statesBeforeLeft(last, read), states, read(typed));
    const { id, createdAt, leftAt } = last;
    if (end) storeStudyDocument({ ...end, id, createdAt, leftAt });
  }
  const old = isAnother
    ? lastUnderOtherTitle(states, read(typed))
    : findOldWork(states, read(typed), last && read(last));
  if (!old) return isAnother;
  const isThere = old === stored || (old === document && stored?.body === old.body);
  // What was saved with the button under a third title stays too.
  const titles = [old, typed].map((it) => read(it).title);
  const isThird = stored && isSaved({ item: stored }) && !titles.includes(read(stored).title);
  if (stored && (isThere || isThird)) storeLeft(stored, new Date(stored.updatedAt));
  const id = isThird ? newMyStudyId() : document.id;
  const { createdAt } = stored ?? old;
  if (!isThere && !storeLeft({ ...old, id, createdAt })) return false;
  const wasSaved = stored !== null && !isThird;
  sayItStays(old, () => joinWithNext({ ...old, id }, document.id, wasSaved));
  return true;
}

/**
 * Stores it as a finished work. What is written in its document later has nothing to do with the versions
 * from before `leftAt`.
 */
function storeLeft(item: MyStudyItem, at = new Date()): MyStudyItem | null {
  const marks = { leftAt: new Date().toISOString(), savedAt: at.toISOString() };
  return storeStudyDocument({ ...item, ...marks }, at);
}

/** The document of the work that this one was written over. */
export const workBefore = ({ writtenOver }: MyStudyItem) => getMyStudyItem(String(writtenOver));

/** After a rest only another title was typed over this, which may be that of the next one. */
export function onlyRetitled(
  document: MyStudyItem,
  now: Document,
  read = workOf,
): MyStudyItem | undefined {
  const states = historyOf(document, read);
  return mayBeNext(states, read(now)) ? lastUnderOtherTitle(states, read(now)) : undefined;
}

/** As it is typed now: one of My Study, or what will be one. */
export type Document = Pick<MyStudyItem, 'title' | 'body'> & {
  sermonData?: unknown;
  worksheet?: unknown;
};

export function workOf({ title, body, sermonData }: Document): Work {
  if (!isPlainObject(sermonData)) return { title, text: body };
  // The body also has headings, which all sermons have in common.
  const {
    sermonTitle,
    sermonDate,
    textPassage,
    docFormat: _format,
    conclusion,
    ...parts
  } = sermonData;
  const texts = { ...parts, conclusion };
  const [name = '', date, passage] = [sermonTitle, sermonDate, textPassage].map((it) =>
    String(it ?? ''),
  );
  const words = wordsOf(JSON.stringify(texts)).filter((line) => !READY_HEADINGS.has(line));
  return { title: name, date, passage, text: words.join('\n') };
}

const byTime = (one: MyStudyItem, other: MyStudyItem) =>
  Date.parse(one.updatedAt) - Date.parse(other.updatedAt);

/** What stood in its document until another work was last written over it. */
function statesBeforeLeft(
  { id, leftAt }: MyStudyItem,
  read: (document: Document) => Work,
): State[] {
  const versions = earlierVersions(MY_STUDY_PREFIX + id).filter((it) => it.leftAt !== leftAt);
  const own = versions.filter((it) => it.leftAt === versions[0]?.leftAt);
  return statesOf(own.reverse(), read, Date.parse(String(leftAt)));
}

/** The document may be later than what is stored under its id. */
function historyOf(document: MyStudyItem, read: (document: Document) => Work): State[] {
  const stored = getMyStudyItem(document.id);
  const last = workBefore(document);
  const versions = earlierVersions(MY_STUDY_PREFIX + document.id)
    .filter(({ leftAt }) => leftAt === document.leftAt)
    .reverse();
  const isLater = stored?.body !== document.body || stored.title !== document.title;
  if (stored && isLater) versions.unshift(stored);
  const states = statesOf([...versions.sort(byTime), document], read);
  return withoutHeadOf(states, last && read(last));
}
