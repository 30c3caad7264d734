import { join } from 'node:path';
import { PEOPLE_INDEX_FILE, type PeopleIndexFile } from '@contract/people';
import { followJson } from './followedFiles';

/** The names of the library's writers and of others whom it tells of; none while they are not built. */
export function followPeople(contentFolder: string): () => string[] {
  const readIndex = followJson<PeopleIndexFile>(join(contentFolder, PEOPLE_INDEX_FILE));
  return () => readIndex()?.people.map(({ name }) => name) ?? [];
}
