import type { SubjectsFile } from '@contract/searchIndexes';
import { indexSubjects, type SubjectIndex } from '@core/search/subjectIndex';
import { contentFile } from '@/store/contentLoader';
import { runGeneratorSliced } from '@/utils/slices';

const SLICE_MS = 5;

interface Subjects {
  index: SubjectIndex;
  /** How well a verse is known, from 0 to 1. */
  fameOf(verse: number): number;
}

/** What people call the passages of the Bible, and how well they know the verses. */
export const subjects = contentFile('/data/subjects.json', {
  as: 'lines',
  async read(file: SubjectsFile): Promise<Subjects> {
    const fame = Float32Array.from(file.fame, (votes) => Math.log(1 + votes));
    const most = fame.reduce((best, each) => Math.max(best, each), 1);
    return {
      index: await runGeneratorSliced(indexSubjects(file), { budget: SLICE_MS }),
      fameOf: (verse) => (fame[verse] ?? 0) / most,
    };
  },
});
