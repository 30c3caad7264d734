import { docHash } from '@/store/documentMerge';
import { findLaterEnd } from '../findLaterEnd';
import { findOldWork, lastUnderOtherTitle, mayBeNext } from '../findOldWork';
import { sayItStays } from '../joinAgain';
import {
  earlierVersions,
  hasEarlierVersions,
  manuscriptText,
  moveVersions,
  type Version,
} from '../versions';
import { type State, statesOf, type Work, withoutHeadOf } from '../workStates';
import {
  getWritingDoc,
  listWritingDocs,
  putWritingDoc,
  removeWritingDoc,
  saveWritingDoc,
  toEntry,
  WRITING_DOC_PREFIX,
  type WritingDocEntry,
} from './entries';

/**
 * A manuscript stays open while another is typed over it, so here the old one gets the new document, under the
 * id of its version.
 */
export function leaveOldManuscript(id: string): void {
  const keyOf = (it: string) => WRITING_DOC_PREFIX + it;
  const now = getWritingDoc(id);
  if (!now) return;
  // Each has an id that goes on from that of the document it was written over in.
  const isLeftHere = (it: string) => it.startsWith(`${id}-`) && !it.includes('-', id.length + 1);
  const left = listWritingDocs().filter((it) => isLeftHere(it.id));
  const hash = docHash(now.doc);
  const same = left.find((it) => hasEarlierVersions(keyOf(it.id)) && docHash(it.doc) === hash);
  if (same) {
    // All was taken back.
    moveVersions(keyOf(same.id), keyOf(id));
    removeWritingDoc(same.id);
    return;
  }
  const work = workInManuscript(now);
  const [last] = left;
  const lastWork = last && workInManuscript(last);
  const states = statesSinceLeft(now, id, lastWork);
  // Otherwise the old one was written on since.
  if (lastWork && last.updatedAt === last.createdAt) {
    const end = findLaterEnd(lastWork, statesSinceLeft(now, last.id), states, work);
    if (end?.doc) saveWritingDoc(last.id, end.doc, end.updatedAt);
  }
  const old = findOldWork(states, work, lastWork);
  if (old) giveOwnDocument(old, now);
}

/** Its versions go with it, or it would be found among them, and left, a second time. */
export function giveOwnDocument(old: Version, now: WritingDocEntry): void {
  // Later than its versions, which have the beginning of the next one, and earlier than that one.
  const putBack = new Date(Date.parse(now.updatedAt) - 1).toISOString();
  if (!old.doc || !saveWritingDoc(old.id, old.doc, putBack)) return;
  moveVersions(WRITING_DOC_PREFIX + now.id, WRITING_DOC_PREFIX + old.id);
  sayItStays(old, () => joinAgain(old.id, now.id));
}

function joinAgain(oldId: string, id: string): void {
  const now = getWritingDoc(id);
  if (!now) return;
  // The store keeps what is written over.
  saveWritingDoc(oldId, now.doc);
  moveVersions(WRITING_DOC_PREFIX + oldId, WRITING_DOC_PREFIX + id);
  removeWritingDoc(oldId);
  // What was written until now is not compared with what will be.
  putWritingDoc(toEntry(id, now.doc, undefined));
}

/** As it stood under its last title, where after a rest hardly more than another one was typed over it. */
export function onlyRetitledManuscript(now: WritingDocEntry): Version | undefined {
  const states = statesSinceLeft(now, now.id);
  const work = workInManuscript(now);
  return mayBeNext(states, work) ? lastUnderOtherTitle(states, work) : undefined;
}

/**
 * What stood in this document, of which the versions are kept under `id`. One that was left, and is opened
 * again, has also got those of the next one's beginning.
 */
function statesSinceLeft(
  { createdAt, updatedAt }: WritingDocEntry,
  id: string,
  last?: Work,
): State<Version>[] {
  const versions = earlierVersions(WRITING_DOC_PREFIX + id).filter(
    (it) => it.updatedAt >= createdAt,
  );
  const states = statesOf(versions.reverse(), workInManuscript, Date.parse(updatedAt));
  return withoutHeadOf(states, last);
}

const workInManuscript = ({ doc }: Pick<Version, 'doc'>): Work => ({
  title: doc?.title ?? '',
  date: '',
  text: doc ? manuscriptText(doc) : '',
});
