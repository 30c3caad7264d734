import { SUBJECTS_FILE } from '@core/search/indexFiles';
import { readSubjects } from '@core/search/subjectIndex';
import { contentFile } from '@/store/contentLoader';
import { runGeneratorSliced } from '@/utils/slices';

const SLICE_MS = 5;

/** What people call the passages of the Bible, and how well they know the verses. */
export const subjects = contentFile(SUBJECTS_FILE, {
  as: 'bytes',
  read: (file: Uint8Array) => runGeneratorSliced(readSubjects(file), { budget: SLICE_MS }),
});
