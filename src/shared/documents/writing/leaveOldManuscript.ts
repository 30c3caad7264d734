import { docHash } from '@/store/documentMerge';
import {
  earlierVersions,
  hasEarlierVersions,
  manuscriptText,
  moveVersions,
  type Version,
} from '../versions';
import { findLaterEnd } from '../writtenOver/findLaterEnd';
import { findOldWork, lastUnderOtherTitle, mayBeNext } from '../writtenOver/findOldWork';
import { sayItStays } from '../writtenOver/joinAgain';
import { type State, statesOf, type Work } from '../writtenOver/workStates';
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
  const now = getWritingDoc(id);
  if (!now) return;
  const left = manuscriptsLeftIn(id);
  const hash = docHash(now.doc);
  const same = left.find((it) => hasEarlierVersions(keyOf(it.id)) && docHash(it.doc) === hash);
  if (same) {
    // All was taken back.
    moveVersions(keyOf(same.id), keyOf(id));
    removeWritingDoc(same.id);
    return;
  }

  const work = workInManuscript(now);
  const [previous] = left;
  const previousWork = previous && workInManuscript(previous);
  const states = statesSinceLeft(now, id, previousWork, work);
  // Otherwise the previous one was written on since.
  if (previousWork && previous.updatedAt === previous.createdAt) {
    const end = findLaterEnd(previousWork, statesSinceLeft(now, previous.id), states, work);
    if (end?.doc) saveWritingDoc(previous.id, end.doc, end.updatedAt);
  }
  const old = findOldWork(states, work, previousWork);
  if (old) giveOwnDocument(old, now);
}

const keyOf = (id: string) => WRITING_DOC_PREFIX + id;

/** Each has an id that goes on from that of the document in which it was written over. */
function manuscriptsLeftIn(id: string): WritingDocEntry[] {
  const isLeftHere = (it: string) => it.startsWith(`${id}-`) && !it.includes('-', id.length + 1);
  return listWritingDocs().filter((it) => isLeftHere(it.id));
}

/** Its versions go with it, or it would be found among them, and left, a second time. */
export function giveOwnDocument(old: Version, now: WritingDocEntry): void {
  // Later than its versions, which have the beginning of the next one, and earlier than that one.
  const putBack = new Date(Date.parse(now.updatedAt) - 1).toISOString();
  if (!old.doc || !saveWritingDoc(old.id, old.doc, putBack)) return;
  moveVersions(keyOf(now.id), keyOf(old.id));
  sayItStays(old, workInManuscript(now), () => joinAgain(old.id, now.id));
}

function joinAgain(oldId: string, id: string): void {
  const now = getWritingDoc(id);
  if (!now) return;
  // The store keeps what is written over.
  saveWritingDoc(oldId, now.doc);
  moveVersions(keyOf(oldId), keyOf(id));
  removeWritingDoc(oldId);
  // What was written until now is not compared with what will be.
  putWritingDoc(toEntry(id, now.doc, undefined));
}

/** What stood there last, where after a rest hardly more than another title was typed over it. */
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
  previous?: Work,
  now?: Work,
): State<Version>[] {
  const versions = earlierVersions(keyOf(id)).filter((it) => it.updatedAt >= createdAt);
  const neighbours = { previous, now, end: Date.parse(updatedAt) };
  return statesOf(versions.reverse(), workInManuscript, neighbours);
}

const workInManuscript = ({ doc }: Pick<Version, 'doc'>): Work => ({
  title: doc?.title ?? '',
  date: '',
  text: doc ? manuscriptText(doc) : '',
});
