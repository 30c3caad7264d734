/** What books have from others without quotation marks, so that only a reader can tell how far it goes. */
import type { Block, Section } from './book';

type Paragraphs = readonly [first: number, last?: number];

/**
 * For each book, by its slug, the chapters and headings below which another speaks, and in which
 * paragraphs, from 1. The author names him before or after his words, and often only there.
 */
export const EXTRACTS: Record<string, Record<string, Paragraphs[]>> = {
  'baptist-magazine-june-1835': {
    'Religious Intelligence': [
      [44, 58],
      [78, 83],
    ],
  },
  'barnes-on-revelation': { 'Chapter VI': [[95]], 'Chapter IX': [[58]] },
  'brown-life-of-james-a-garfield': { 'Chapter VI. Low State of Finances': [[22, 29]] },
  'campbell-christian-system': { 'Objections Considered': [[5, 16]] },
  'clarke-mark-to-revelation': {
    'Mark 4:29': [[3, 8]],
    'Mark 7:3': [[1]],
    'Mark 7:33': [[2, 7]],
    'Mark 9:49': [[3]],
    'Mark 13:34': [[1]],
    'Mark 14:3': [[2], [9]],
    'Luke 1:27': [[1]],
    'Luke 2:7': [[5]],
    'Luke 2:47': [[1]],
    'Luke 2:52': [[3, 38]],
    'Luke 4:18': [[2]],
    'Luke 6:1': [[3, 6]],
    'Luke 6:11': [[1]],
    'Luke 6:12': [[1, 2]],
    'Luke 6:30': [[11, 17]],
    'Luke 6:46': [[1]],
    'Luke 8:2': [[2]],
    'Luke 8:3': [[3, 8]],
    'Luke 9:11': [[2, 6]],
    'Luke 9:16': [[1, 6]],
    'Luke 10:38': [[1]],
    'Luke 11:37': [[1]],
    'Luke 14:7': [[1]],
    'Luke 15:32': [[3, 26]],
    'Luke 18:43': [[1]],
    'Luke 20:46': [[3]],
    'Luke 22:15': [[1]],
    'Luke 22:32': [[1]],
    'Luke 22:37': [[2]],
    'Luke 22:71': [[2]],
    'Luke 23:10': [[1]],
    'John 1:17': [[5, 16]],
    'John 4:18': [[3, 7]],
    'John 4:29': [[2]],
    'John 4:37': [[15]],
    'John 8:6': [[4, 5]],
    'John 8:37': [[2]],
    'John 8:59': [[2]],
    'John 10:1': [[5, 9]],
    'John 10:8': [[5]],
    'John 12:43': [[3, 6]],
    'John 13:2': [[1, 3]],
    'John 15:16': [[5, 14]],
    'John 20:12': [[2]],
    'Acts 1:3': [[10, 17]],
    'Acts 2:23': [[1]],
    'Acts 7:60': [[8, 14]],
    'Acts 8:5': [[2]],
    'Acts 9:2': [[3]],
    'Acts 13:16': [[1]],
    'Acts 21:38': [[2]],
    'Acts 24:5': [[7]],
    'Acts 26:6': [[1]],
    'Acts 27:44': [[3, 5]],
    'Acts 28:10': [[1]],
    'Acts 28:16': [[3]],
    'Romans 2:17': [[1]],
    'Romans 5:12': [[3, 14]],
    'Romans 5:14': [[2, 5]],
    'Romans 9:27': [[1]],
    'Romans 9:33': [
      [5, 41],
      [44, 54],
    ],
    'Romans 15:9': [[3]],
    'Romans 16:13': [[3]],
    '1 Corinthians 2:16': [[5, 9]],
    '1 Corinthians 7:36': [[5]],
    '1 Corinthians 8:13': [[4, 6]],
    '1 Corinthians 12:31': [[50, 56]],
    '1 Corinthians 13:3': [[3, 6]],
    '1 Corinthians 15:19': [[1]],
    '2 Corinthians 3:18': [[5, 10]],
    '2 Corinthians 5:2': [[4, 9]],
    '2 Corinthians 7:3': [[4]],
    '2 Corinthians 8:24': [[4]],
    '2 Corinthians 10:18': [[3, 5]],
    'Ephesians 2:22': [[4, 17]],
    'Philippians 1:7': [[2]],
    '2 Thessalonians 2:17': [
      [13, 20],
      [22, 33],
    ],
    '1 Timothy 2:15': [[3, 4]],
    '1 Timothy 5:12': [[2]],
    'Titus 2:10': [[2]],
    'Philemon 1:25': [[14, 27]],
    'Hebrews 1:1': [[9, 11]],
    'Hebrews 2:10': [[5, 10]],
    'James 1:1': [[5, 9]],
    'James 5:17': [[6]],
    '1 Peter 4:12': [[1]],
    'Revelation 12:3': [[12, 21]],
    'Revelation 18:11': [[3]],
  },
  'hiscox-standard-manual-for-baptist-churches': { 'Chapter VIII. Christian Doctrine': [[5, 52]] },
  'international-standard-bible-encyclopaedia': {
    '3. Story of His Life': [[3]],
    '5. The Siloam Aqueduct': [[2, 6]],
  },
  'john-woolmans-journal': { 'Chapter II': [[24, 27]] },
  'newth-lectures-on-bible-revision': {
    'Lecture IV. The Revision of 1611—The So-Called Authorized Version': [[7, 21]],
  },
  'perkins-twenty-four-discourses': {
    'Discourse VIII. The Ordinance of the Lord’s Supper not a human invention, but a divine Institution':
      [[12, 13]],
  },
  'personal-recollections-of-pardee-butler': { 'Chapter XIV': [[22, 24]] },
  'schauffler-training-the-teacher': { 'Lesson 3. The Year of Obscurity': [[16, 20]] },
  'shepherd-church-the-falling-away-and-the-restoration': {
    'Chapter IV. Alexander Campbell': [[30]],
  },
};

export function withExtractsApart(section: Section, slug: string): Section {
  const extracts = EXTRACTS[slug];
  if (!extracts) return section;
  let [heading, start] = ['', 0];
  const blocks = section.blocks.map((block, at): Block => {
    if (block.type === 'h2' || block.type === 'h3') {
      // "Luke 4:18-19" goes by its first verse.
      [heading, start] = [block.text.replace(/-\d+$/, ''), at];
      return block;
    }
    const isIn = (places: Paragraphs[] = [], number: number) =>
      places.some(([first, last = first]) => first <= number && number <= last);
    const isExtract = isIn(extracts[heading], at - start) || isIn(extracts[section.title], at + 1);
    return isExtract ? { ...block, author: '' } : block;
  });
  return { ...section, blocks };
}
