import { docHash } from '@/store/documentMerge';
import { findLaterEnd, findOldWork, lastUnderOtherTitle } from '../findOldWork';
import {
  earlierVersions,
  hasEarlierVersions,
  manuscriptText,
  moveVersions,
  type Version,
} from '../versions';
import { statesOf, type Work } from '../workStates';
import { sayItStays, statesBefore } from '../writtenOver';
import type { WritingDoc } from './document';
import {
  getWritingDoc,
  listWritingDocs,
  removeWritingDoc,
  saveWritingDoc,
  WRITING_DOC_PREFIX,
} from './entries';

/**
 * A manuscript stays open while another is typed over it, so here the old one gets the new document, under the
 * id of its version.
 */
export function leaveOldManuscript(id: string): void {
  const keyOf = (it: string) => WRITING_DOC_PREFIX + it;
  const now = getWritingDoc(id);
  if (!now) return;
  const left = listWritingDocs().filter((it) => it.id.startsWith(`${id}-`));
  const hash = docHash(now.doc);
  const same = left.find((it) => hasEarlierVersions(keyOf(it.id)) && docHash(it.doc) === hash);
  if (same) {
    // All was taken back.
    moveVersions(keyOf(same.id), keyOf(id));
    removeWritingDoc(same.id);
    return;
  }
  const work = workInManuscript(now);
  const states = statesBefore(keyOf(id), workInManuscript, Date.parse(now.updatedAt));
  const [last] = left;
  if (last) {
    const earlier = statesBefore(keyOf(last.id), workInManuscript);
    const end = findLaterEnd(workInManuscript(last), earlier, states, work);
    if (end?.doc) saveWritingDoc(last.id, end.doc, end.updatedAt);
  }
  if (!hasEarlierVersions(keyOf(id))) return;
  const known = { title: '', text: left.map((it) => workInManuscript(it).text).join('\n') };
  const old = findOldWork(states, work, known);
  // Later than its versions, which have the beginning of the next one, and earlier than that one.
  const putBack = new Date(Date.parse(now.updatedAt) - 1).toISOString();
  if (!old?.doc || !saveWritingDoc(old.id, old.doc, putBack)) return;
  moveVersions(keyOf(id), keyOf(old.id));
  sayItStays(old);
}

/** As it stood under its last title, where after a rest hardly more than another one was typed over it. */
export function onlyRetitledManuscript(id: string, now: WritingDoc): WritingDoc | undefined {
  const stored = getWritingDoc(id);
  const versions = earlierVersions(WRITING_DOC_PREFIX + id).reverse();
  const states = statesOf(
    [...versions, ...(stored ? [stored as unknown as Version] : [])],
    workInManuscript,
  );
  return lastUnderOtherTitle(states, workInManuscript({ doc: now }))?.doc;
}

const workInManuscript = ({ doc }: Pick<Version, 'doc'>): Work => ({
  title: doc?.title ?? '',
  date: '',
  text: doc ? manuscriptText(doc) : '',
});
