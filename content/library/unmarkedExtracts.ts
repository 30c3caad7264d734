/** What books have from others without quotation marks, so that only a reader can tell how far it goes. */
import type { Block, Section } from './book';
import { curlQuotes } from './typography';

/**
 * Numbers count from 1, and both ends belong to the extract. Without `last` it is one paragraph:
 * [29] is the 29th alone, while [20, 22] is the 20th, 21st and 22nd. The writer stands third, so a
 * single paragraph with a named writer must repeat its number, as in [9, 9, 'Marcian']. Without a
 * writer the paragraphs are still set apart, but nobody is named. What is counted are the blocks
 * that `withExtractsApart` gets, so a change to an earlier step that joins or splits them moves
 * the places.
 */
type Extract = readonly [first: number, last?: number, writer?: string];

/**
 * For each book, by its slug, the chapters and headings below which another speaks, and in which
 * paragraphs, from 1. Who it is stands here where he alone speaks there, and the book says his name.
 */
export const EXTRACTS: Record<string, Record<string, Extract[]>> = {
  'adams-bertha-and-her-baptism': {
    'Chapter Eleventh. Baptism of the Sick Wife and her Children': [[20, 22], [29], [68]],
  },
  'ayer-source-book-for-ancient-church-history': {
    '§ 25. Montanism': [[5]],
    '§ 34. State and Church under Septimius Severus and Caracalla': [
      [9, 9, 'Marcian'],
      [12, 12, 'Ulpian'],
      [35, 35, 'Ulpian'],
    ],
    '§ 48. Theology of the Second Half of the Third Century under the Influence of Origen': [[17]],
    '§ 93. The Age of Justinian': [[25], [38]],
    '§ 100. The Foundation of the Anglo-Saxon Church': [[6, 8, 'Gregory the Great']],
  },
  'baptist-magazine-june-1835': {
    'Religious Intelligence': [
      [44, 58],
      [78, 83],
    ],
  },
  'baptist-magazine-march-1835': {
    'The Triumph of Principle Over Intolerance, Illustrated in the Life of the Late Mr. Berridge, of Everton':
      [
        [2, 3],
        [6, 8, 'John Berridge'],
      ],
  },
  'barclays-apology': {
    'Propositions V. & VI': [[166]],
    'Proposition XI. Concerning Worship': [[84, 90, 'Alexander Skein']],
  },
  'barnes-matthew-to-acts': {
    'John 15': [[9]],
    'Acts 2': [[327]],
    'Acts 9': [[6]],
    'Acts 11': [[36]],
    'Acts 12': [[22]],
    'Acts 13': [[73]],
    'Acts 17': [[3]],
    'Acts 18': [[29]],
  },
  'barnes-on-revelation': {
    'Section I. The Writer of the Book of Revelation': [[43, 46]],
    'Chapter VI': [[95]],
    'Chapter IX': [[58]],
  },
  'brown-life-of-james-a-garfield': {
    'Chapter VI. Low State of Finances': [[22, 29]],
  },
  'campbell-christian-system': {
    'Objections Considered': [[5, 16]],
  },
  'christian-foundation-november-1880': {
    'Our Indebtedness to Revelation. No. V': [[4]],
  },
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
    'Luke 2:52': [[3, 24]],
    'Luke 4:18': [[2]],
    'Luke 6:1': [[3, 6]],
    'Luke 6:4': [[3]],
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
    'John 11:12': [[3]],
    'John 11:57': [[4, 34]],
    'John 12:43': [[3, 6]],
    'John 13:2': [[1, 3]],
    'John 15:16': [[5, 14]],
    'John 20:12': [[2]],
    'Acts 1:3': [[10, 17]],
    'Acts 2:23': [[1]],
    'Acts 7:60': [[8, 14]],
    'Acts 8:5': [[2]],
    'Acts 8:39': [[3, 5]],
    'Acts 9:1': [[4], [9]],
    'Acts 9:2': [[3]],
    'Acts 9:5': [[9]],
    'Acts 11:3': [[2]],
    'Acts 13:16': [[1]],
    'Acts 13:41': [[8], [11]],
    'Acts 17:26': [[3]],
    'Acts 21:38': [[2]],
    'Acts 24:5': [[7]],
    'Acts 24:22': [[3, 3, 'Calmet']],
    'Acts 26:6': [[1]],
    'Acts 27:44': [[3, 5]],
    'Acts 28:10': [[1]],
    'Acts 28:16': [[3]],
    'Romans 2:17': [[1]],
    'Romans 4:11': [[1]],
    'Romans 5:12': [[3, 14]],
    'Romans 5:14': [[2, 5]],
    'Romans 7:15': [[2]],
    'Romans 9:27': [[1]],
    'Romans 9:33': [
      [5, 41],
      [44, 54],
    ],
    'Romans 15:9': [[3]],
    'Romans 15:16': [[1]],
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
    '1 Timothy 2:14': [[3]],
    '1 Timothy 2:15': [[3, 4]],
    '1 Timothy 5:12': [[2]],
    'Titus 1:12': [[7]],
    'Titus 2:10': [[2]],
    'Philemon 1:25': [[14, 27]],
    'Hebrews 1:1': [[9, 11]],
    'Hebrews 2:10': [[5, 10]],
    'Hebrews 3:9': [[2]],
    'James 1:1': [[5, 9]],
    'James 5:17': [[6]],
    '1 Peter 4:12': [[1]],
    '1 John 5:7': [[16], [19]],
    '1 John 5:21': [[14]],
    'Revelation 12:3': [[12, 21]],
    'Revelation 18:11': [[3]],
  },
  'cornwallis-christian-sects': {
    Appendix: [[2, 28, 'Faustus Socinus']],
  },
  'daubigne-history-of-the-reformation-vol-1': {
    'Front Matter': [[5, 5, 'Theodore De Beze']],
    'Chapter IX. De Vio and Staupitz': [[30, 34]],
  },
  'drummond-greatest-thing-in-the-world': {
    Introductory: [[1, 3]],
  },
  'edwards-life-of-david-brainerd': {
    'Front Matter': [[6]],
  },
  'fisk-calvinistic-controversy': {
    'Number II. A Proposition to Calvinists': [[1]],
  },
  'franklin-book-of-gems': {
    'Reckless Twaddle': [[2]],
    'A Happy Meeting': [[1]],
  },
  'greenleaf-testimony-of-the-four-evangelists': {
    'The Jewish Account of the Trial of Jesus. By Mr. Salvador': [[1]],
  },
  'hiscox-standard-manual-for-baptist-churches': {
    'Chapter VIII. Christian Doctrine': [[5, 52]],
    // The figures of 1930 are not his, who died in 1901.
    'Chapter XV. Baptist History': [[52, 70]],
  },
  'international-standard-bible-encyclopaedia': {
    'III. The Contents of the Ark of the Covenant': [[2, 4]],
    'I. Conservative and Critical Views': [[7, 11]],
    'II. Arguments in Support of the Critical Theory Examined': [[1, 5]],
    '(1) The Mosaic Tabernacle at Shiloh': [[2, 3]],
    '(3) The Mosaic Tabernacle at Gibeon': [[23, 27]],
    'V. Hymns and Prayers': [[3], [5]],
    '6. Grounds of Divorce (Doubtful Meaning of Deuteronomy 24:1)': [[5]],
    '3. Story of His Life': [[3]],
    '5. The Siloam Aqueduct': [[2, 6]],
    '5. The Didache': [[2, 3, 'Adolf Harnack']],
  },
  'john-woolmans-journal': {
    'Chapter II': [[24, 27]],
    'Chapter IV': [[18, 27, 'John Woolman']],
    'Chapter V': [[9, 9, 'John Woolman']],
    'Chapter VII': [[5, 6, 'John Woolman']],
    'Chapter IX': [[10, 16, 'John Woolman']],
  },
  'lightfoot-colossians-and-philemon': {
    'Introduction to the Epistle': [[41, 41, 'Pliny']],
  },
  'machen-origin-of-pauls-religion': {
    'The James Sprunt Lectures': [[1, 1, 'W. W. Moore']],
  },
  'moody-overcoming-life': {
    'Part III. External Foes': [[38, 38, 'D. L. Moody']],
    'Seven “I Wills” of Christ': [[15, 15, 'D. L. Moody']],
  },
  'moodys-anecdotes': {
    Decision: [[3]],
    Infidelity: [[10]],
  },
  'moodys-stories': {
    'How to Settle the Theater Question': [[23, 23, 'D. L. Moody']],
    'How one Man Treated Doubts': [[9, 9, 'D. L. Moody']],
  },
  'moule-epistle-to-the-romans': {
    Preface: [
      [16, 16, 'William Tyndale'],
      [18, 18, 'Adolphe Monod'],
    ],
  },
  'newth-lectures-on-bible-revision': {
    'Lecture IV. The Revision of 1611—The So-Called Authorized Version': [[7, 21]],
  },
  'perkins-twenty-four-discourses': {
    'Discourse VIII. The Ordinance of the Lord’s Supper not a human invention, but a divine Institution':
      [[12, 13]],
  },
  'personal-recollections-of-pardee-butler': {
    'Chapter VII': [[26]],
    'Chapter VIII': [
      [13, 15],
      [16, 17],
    ],
    'Chapter X': [[30]],
    'Chapter XII': [[7, 7, 'Alexander Campbell']],
    'Chapter XIV': [[4], [22, 24]],
    'Chapter XIX': [[6, 13]],
    'Chapter XX': [[11]],
    'Chapter XXIV': [[5]],
    'Chapter XL. Pro-Slavery Hindrances': [
      [7, 9, 'Pardee Butler'],
      [14, 15, 'Pardee Butler'],
      [17, 23, 'Pardee Butler'],
      [27, 29, 'Pardee Butler'],
      [33, 33, 'Pardee Butler'],
      [34, 34, 'John Boggs'],
    ],
    'Chapter XLI. Temperance and Church Work': [[18, 35, 'Pardee Butler']],
  },
  'schauffler-training-the-teacher': {
    'Lesson 3. The Year of Obscurity': [[16, 20]],
    'Lesson 10. What Will-training Leads To': [[35]],
    'Lesson 10. Organized Adult Classes': [[37]],
  },
  'scrivener-criticism-of-the-new-testament-vol-1': {
    'Chapter IV. The Larger Uncial Manuscripts of the Greek Testament': [[30, 30, 'Edward Miller']],
    'Chapter V. Uncial Manuscripts of the Gospels': [[31]],
    'Chapter VI. Uncial Manuscripts of the Acts and Catholic Epistles, of St. Paul’s Epistles, and of the Apocalypse':
      [[21], [23, 23, 'Edward Miller']],
    'Chapter VIII. Cursive Manuscripts of the Gospels. Part II': [
      [2, 4, 'Edward Miller'],
      [93],
      [199, 200],
    ],
    'Chapter IX. Cursive Manuscripts of the Gospels. Part III': [[1, 1, 'Edward Miller']],
  },
  'selected-sermons-of-jonathan-edwards': {
    Notes: [[40, 53, 'Jonathan Edwards']],
  },
  'shepherd-church-the-falling-away-and-the-restoration': {
    'Chapter II. The Falling Away': [
      [3, 6, 'Lyman Coleman'],
      [10, 12, 'Mosheim'],
    ],
    'Chapter VI. The Reformation in Scotland': [[4, 12]],
    'Chapter II. Barton W. Stone': [[56, 59]],
    'Chapter III. Thomas Campbell': [[23, 35, 'Thomas Campbell']],
    'Chapter IV. Alexander Campbell': [[30]],
    'Chapter VII. John Smith': [[74, 76], [79]],
  },
  'spurgeon-treasury-of-david': {
    'Hymn of War and Victory in the Style of Deborah': [[1, 48, 'Franz Delitzsch']],
    'Psalm 85': [[172, 174]],
    'Psalm 99': [[45, 45, 'Samuel Horsley']],
    'Psalm 137': [[155], [157]],
  },
  'stuart-lives-of-the-three-mrs-judsons': {
    'Chapter IX. Distressing Events': [[7]],
  },
  'sweeney-spirit-and-the-word': {
    'IV. The Spirit and John the Baptist': [[7, 13]],
  },
  'whitefields-letters': {
    'Front Matter': [[27, 29]],
  },
  'withrow-catacombs-of-rome': {
    'Chapter II. The Origin and Early History of the Catacombs': [
      [32],
      [52],
      [80],
      [99],
      [109],
      [118],
      [120],
    ],
    'Chapter III. The Disuse and Abandonment of the Catacombs': [[17], [20], [35]],
    'Chapter I. Early Christian Art': [[20], [25], [30]],
    'Chapter I. General Character of the Inscriptions': [[23]],
    'Chapter II. The Doctrinal Teachings of the Catacombs': [
      [38],
      [44, 60],
      [66],
      [74],
      [83],
      [89],
      [92],
      [96],
      [109],
      [114],
      [121],
    ],
    'Chapter III. Christian Life and Character as Read in the Catacombs': [
      [15],
      [22],
      [47],
      [49],
      [56],
      [90],
      [94],
    ],
    'Chapter IV. The Ministry, Rites, and Institutions of the Primitive Church': [[13], [33], [43]],
  },
  'woolston-six-discourses-on-the-miracles': {
    'A Sixth Discourse': [[27, 74]],
  },
};

/**
 * Walks through the blocks in order, remembers the last heading and where it stood, and gives an
 * `author` to the blocks whose number below it, or below the section's title, lies in a place of
 * EXTRACTS. `writeBook` calls it before `withOthersWordsApart` and the steps on speech, which thus
 * get the authors set here. In `createBookWriter` the section has already gone through
 * `withCutParagraphsJoined`, so the numbers must fit the blocks as they are after it. The section
 * given is not changed; the copy has as many blocks, in the same order.
 */
export function withExtractsApart(section: Section, slug: string): Section {
  const extracts = EXTRACTS[slug];
  // Without an entry the very same section comes back, not a copy. A slug spelled otherwise than
  // its key in the table raises no error here; the book just goes on without these authors.
  if (!extracts) return section;
  // Both are carried from one block to the next, which works because `map` goes from first to
  // last. Until an h2 or h3 has come there is no heading to look under, and the section's title
  // alone can give a place.
  let [heading, start] = ['', 0];
  const blocks = section.blocks.map((block, at): Block => {
    // Just these two types begin a new count. A block of another type, such as a table, takes a
    // number like a paragraph, so the places in EXTRACTS must count it too. The heading itself
    // gets no author here, even where a place counted from the title takes in its number.
    if (block.type === 'h2' || block.type === 'h3') {
      // "Luke 4:18-19" goes by its first verse.
      [heading, start] = [curlQuotes(block.text).replace(/-\d+$/, ''), at];
      return block;
    }
    // The heading is tried first, and the section's title where that gives nothing. The two count
    // differently: with a heading at 1, the block at 4 is number 3 below it, but number 5 by the
    // title, since `at + 1` counts from the first block of the section and takes in the headings
    // on the way. A place listed under a title must therefore be counted with them. That a name
    // may have no entry is left to `extractAt`.
    const extract =
      extractAt(extracts[heading], at - start) ??
      extractAt(extracts[curlQuotes(section.title)], at + 1);
    // Inside an extract, an `author` that the block already had is replaced. Where the table names
    // nobody the field is still set, but blank, which is not the same as a block without one: the
    // test finds extracts by it, and `withAuthorsRight` leaves it as it is. Blocks outside go
    // through untouched.
    return extract ? { ...block, author: extract[2] ?? '' } : block;
  });
  return { ...section, blocks };
}

/**
 * Gives the first place that holds the number, or undefined. Of [[20, 22], [29], [68]], 22 finds
 * the first, 23 finds none, and 29 finds the second, whose missing `last` falls back to `first`.
 * Should two places overlap, the one listed earlier wins, and its writer with it. The default lets
 * the caller hand over the lookup of a name without an entry, which then finds nothing.
 */
function extractAt(extracts: Extract[] = [], number: number): Extract | undefined {
  return extracts.find(([first, last = first]) => first <= number && number <= last);
}
