/**
 * Next week's sermon is typed over last week's, the next lesson over a saved class. The earlier versions
 * of each document are kept, so no word is lost by that. Where another work plainly stands there now, the
 * old one also stays as a document of its own. A button that begins another work gives it its own
 * document at once.
 *
 * What tells of it in the documents:
 *     writtenOver   in the next one: the id of the old one
 *     leftAt        in the old one: when it was left. What is written in its document later is not compared
 *                   with the versions from before.
 *     savedAt       when the user saved it with a button
 *     sameAs        in unsaved work: the old one, of which the user says that both are one. They are joined when
 *                   it is saved.
 */

import { isPlainObject } from '@core/isPlainObject';
import { wordsOf } from '@/store/lostWords';
import {
  getMyStudyItem,
  MY_STUDY_PREFIX,
  type MyStudyItem,
  newMyStudyId,
} from '@/store/study/myStudy';
import { READY_HEADINGS } from '../sermon/approaches';
import { storeStudyDocument } from '../studyDocuments';
import { earlierVersions } from '../versions';
import { findLaterEnd } from './findLaterEnd';
import { findOldWork, lastUnderOtherTitle, mayBeNext } from './findOldWork';
import { joinWithNext, sayItStays } from './joinAgain';
import { isSaved, type State, statesOf, type Work } from './workStates';

const MINUTE_MS = 60_000;

/** As it is typed now: one of My Study, or what will be one. */
export type TypedDocument = Pick<MyStudyItem, 'title' | 'body'> & {
  sermonData?: unknown;
  worksheet?: unknown;
};

type ReadWork = (document: TypedDocument) => Work;

/**
 * When another work was written over that of a document, the old one is left in the document, and the
 * other needs one of its own, with the id of the old one as `writtenOver`: then this is true. The document
 * may be work that has yet to be saved. Where the user has said that it is another, the old one is the
 * last under its own title.
 */
export function leaveOldWork(
  document: MyStudyItem,
  typed: TypedDocument,
  read: ReadWork = workOf,
  isAnother = false,
): boolean {
  const stored = getMyStudyItem(document.id);
  const previous = workBefore(document);
  const now = read(typed);
  const states = historyOf(document, now, read);
  // Only a work that was put back as this one was begun may lack its end. Otherwise this began as its copy, or
  // the old one was written on since.
  const begun = Date.parse((stored ?? document).createdAt);
  if (previous && Math.abs(begun - Date.parse(previous.updatedAt)) < MINUTE_MS)
    giveBackEnd(previous, states, now, read);

  const old = isAnother
    ? lastUnderOtherTitle(states, now)
    : findOldWork(states, now, previous && read(previous));
  if (!old) return isAnother;

  const isThere = old === stored || (old === document && stored?.body === old.body);
  // What was saved with the button under a third title stays too, and the old one gets a new document.
  const titles = [read(old).title, now.title];
  const isThird = stored && isSaved({ item: stored }) && !titles.includes(read(stored).title);
  if (stored && (isThere || isThird)) storeLeft(stored, new Date(stored.updatedAt));
  const id = isThird ? newMyStudyId() : document.id;
  const { createdAt } = stored ?? old;
  if (!isThere && !storeLeft({ ...old, id, createdAt })) return false;

  const wasSaved = stored !== null && !isThird;
  sayItStays(old, now, () => joinWithNext({ ...old, id }, document.id, wasSaved));
  return true;
}

/**
 * Who empties the page, field by field, makes room for the next work: until that comes, the document holds the
 * whole of the old one again.
 */
export function putBackEmptied(document: MyStudyItem, typed: TypedDocument): MyStudyItem {
  const now = workOf(typed);
  const old = lastUnderOtherTitle(historyOf(document, now, workOf), now);
  const { id, createdAt } = document;
  const isWhole = !old || old.body === document.body;
  return (!isWhole && storeStudyDocument({ ...old, id, createdAt })) || document;
}

/** What was taken for the beginning of the next work, and was the end of this one. */
function giveBackEnd(old: MyStudyItem, next: State[], now: Work, read: ReadWork): void {
  const end = findLaterEnd(read(old), statesBeforeLeft(old, read), next, now);
  const { id, createdAt, leftAt } = old;
  if (end) storeStudyDocument({ ...end, id, createdAt, leftAt });
}

function storeLeft(item: MyStudyItem, at = new Date()): MyStudyItem | null {
  const marks = { leftAt: new Date().toISOString(), savedAt: at.toISOString() };
  return storeStudyDocument({ ...item, ...marks }, at);
}

/** The document of the work that this one was written over. */
export const workBefore = ({ writtenOver }: MyStudyItem) => getMyStudyItem(String(writtenOver));

/** What stood there last, where after a rest hardly more than another title was typed over it. */
export function onlyRetitled(
  document: MyStudyItem,
  typed: TypedDocument,
  read: ReadWork = workOf,
): MyStudyItem | undefined {
  const now = read(typed);
  const states = historyOf(document, now, read);
  return mayBeNext(states, now) ? lastUnderOtherTitle(states, now) : undefined;
}

export function workOf({ title, body, sermonData }: TypedDocument): Work {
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
function statesBeforeLeft({ id, leftAt }: MyStudyItem, read: ReadWork): State[] {
  const versions = earlierVersions(MY_STUDY_PREFIX + id).filter((it) => it.leftAt !== leftAt);
  const own = versions.filter((it) => it.leftAt === versions[0]?.leftAt);
  return statesOf(own.reverse(), read, { end: Date.parse(String(leftAt)) });
}

/** What stood in the document since a work was last left there. It may be later than what is stored under its id. */
function historyOf(document: MyStudyItem, now: Work, read: ReadWork): State[] {
  const stored = getMyStudyItem(document.id);
  const previous = workBefore(document);
  const versions = earlierVersions(MY_STUDY_PREFIX + document.id)
    .filter(({ leftAt }) => leftAt === document.leftAt)
    .reverse();
  const isLater = stored?.body !== document.body || stored.title !== document.title;
  if (stored && isLater) versions.unshift(stored);
  const items = [...versions.sort(byTime), document];
  return statesOf(items, read, { previous: previous && read(previous), now });
}
