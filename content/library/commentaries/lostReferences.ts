/**
 * The source of Jamieson, Fausset and Brown has lost the references of Obadiah and Jonah, and left
 * their commas and brackets. The verses that the notes mean, found by what the notes say of them,
 * are put back here, in the order of the gaps.
 */
import { nameOf } from './comments';
import type { Entry } from './entries';

/** What is left of a list of references, and the places where one stood without any sign. */
const GAP =
  /(?<=[ (])(?<![ (][;,] )(?:[;,] (?=[;,:.)]))*(?=[;,:)]|(?<!\. )\.(?! \.))|(?<=&c\. )(?=quotes )|(?<=Compare )(?=for |with here)|(?<=In )(?=it is said)/g;

/**
 * Keyed by the book, the chapter and the first verse of an entry. One string fills one gap, in the
 * order in which the gaps stand in the text, and may hold several references with their
 * separators, as "Isaiah 17:6; 24:13" does. Equal strings in a row are no duplicates: the three
 * "Obadiah 1:10" under Obadiah 1:9 fill three gaps. A string that is added, dropped or moved
 * shifts what the later gaps receive, and a wrong number of them makes withReferences throw.
 */
const REFERENCES: Record<string, string[]> = {
  'Genesis 2:8': ['Genesis 2:8-17'],
  'Obadiah 1:1': ['Isaiah 21:10', 'Jeremiah 49:14'],
  'Obadiah 1:2': ['Jeremiah 49:8, 13', 'Obadiah 1:3', 'Jeremiah 49:15'],
  'Obadiah 1:3': ['Song of Solomon 2:14; Jeremiah 48:28', '2 Kings 14:7'],
  'Obadiah 1:4': [
    'Job 20:6; Jeremiah 49:16; Amos 9:2',
    'Isaiah 14:13; Daniel 8:10; 11:37',
    'Obadiah 1:3',
  ],
  'Obadiah 1:5': ['Isaiah 17:6; 24:13'],
  'Obadiah 1:6': ['Obadiah 1:5-6', 'Jeremiah 49:9-10'],
  'Obadiah 1:7': ['Job 6:14-15', 'Psalm 41:9; Jeremiah 38:22', 'Psalm 41:9', 'Obadiah 1:8'],
  'Obadiah 1:8': ['Jeremiah 49:7', 'Job 5:12-13; Isaiah 19:3; Jeremiah 19:7'],
  'Obadiah 1:9': [
    'Obadiah 1:14',
    'Obadiah 1:10',
    'Obadiah 1:10',
    'Obadiah 1:10',
    'Matthew 26:52; Revelation 13:10',
    'Psalm 137:7; Ezekiel 25:12; Amos 1:11',
  ],
  'Obadiah 1:10': [
    'Numbers 20:20-21',
    'Deuteronomy 23:7',
    'Psalm 35:26; 69:7',
    'Isaiah 34:10; Ezekiel 35:9; Malachi 1:4',
  ],
  'Obadiah 1:11': [
    'Obadiah 1:12',
    'Psalm 38:11',
    '2 Chronicles 21:16',
    '2 Chronicles 24:24',
    'Obadiah 1:20',
    'Joel 3:3',
    'Psalm 22:18',
  ],
  'Obadiah 1:12': [
    'Psalm 22:17',
    'Proverbs 17:5; 24:17-18',
    'Psalm 35:13-15',
    'Ezekiel 35:13',
    '1 Samuel 2:3; Revelation 13:6',
  ],
  'Obadiah 1:13': ['Obadiah 1:11'],
  'Obadiah 1:15': [
    'Obadiah 1:10',
    'Joel 3:14',
    'Joel 3:14',
    'Zechariah 12:3',
    'Leviticus 24:17; Matthew 7:2',
    'Judges 1:6-7; 8:19; Esther 7:10',
    'Isaiah 3:9-11',
  ],
  'Obadiah 1:16': [
    'Jeremiah 49:12',
    '1 Peter 4:17',
    'Psalm 60:3; Isaiah 51:17, 22; Jeremiah 13:12-13',
    'Jeremiah 49:12; Lamentations 4:21-22; Nahum 3:11; Habakkuk 2:16',
    'Obadiah 1:17',
    'Obadiah 1:18-19',
    'Psalm 75:8',
    'Job 10:19; Psalm 37:36',
  ],
  'Obadiah 1:17': [
    'Isaiah 46:13; 59:20; Joel 2:32; Romans 11:26',
    'Isaiah 37:32',
    'Obadiah 1:9, 16',
    'Isaiah 52:1; Joel 3:17',
  ],
  'Obadiah 1:18': [
    'Numbers 21:28; Isaiah 5:24; 10:17',
    'Isaiah 11:12-13; Jeremiah 3:18; Ezekiel 37:22-24; Hosea 1:11',
    'Ezekiel 37:16',
    'Malachi 4:1',
  ],
  'Obadiah 1:20': [
    'Obadiah 1:19',
    'Judges 3:3',
    'Luke 4:26',
    'Matthew 15:21-22',
    'Joel 3:3-4; Amos 1:9',
    'Genesis 10:30',
    'James 1:1',
  ],
  'Obadiah 1:21': [
    '2 Chronicles 14:6',
    'Isaiah 1:26',
    '1 Samuel 8:11-20',
    '2 Chronicles 15:17',
    '1 Samuel 3:13',
    'Obadiah 1:1-9, 15-19',
    'Isaiah 63:1-4',
    'Daniel 2:44; 7:14, 27; Zechariah 14:9; Luke 1:33; Revelation 11:15; 19:6',
  ],
  'Jonah 1:1': ['Genesis 8:8-9'],
  'Jonah 1:2': [
    'Genesis 10:11',
    'Genesis 10:6-11',
    'Nahum 1:14',
    'Isaiah 40:6; 58:1',
    'Genesis 4:10; 6:13; 18:21; Ezra 9:6; Revelation 18:5',
  ],
  'Jonah 1:3': [
    'Jonah 4:2',
    'Genesis 4:16',
    'Psalm 139:7-10',
    'Genesis 3:8-10; Jeremiah 23:24',
    'Psalm 107:23',
    '2 Chronicles 2:16',
  ],
  'Jonah 1:5': ['Jonah 1:16', '1 Samuel 24:3; Isaiah 14:13, 15', 'Mark 4:37-39', 'Ephesians 5:14'],
  'Jonah 1:6': ['Psalm 107:28', 'Genesis 8:1; Exodus 2:25; 3:7, 9; Psalm 40:17'],
  'Jonah 1:7': ['Proverbs 16:33; Acts 1:26'],
  'Jonah 1:8': ['Joshua 7:19'],
  'Jonah 1:9': ['Genesis 40:15; Exodus 3:18', 'Deuteronomy 1:37'],
  'Jonah 1:11': ['Jonah 1:13-14'],
  'Jonah 1:12': ['Psalm 69:1-2', 'John 11:50', 'Leviticus 26:41, 43'],
  'Jonah 1:13': ['Proverbs 21:30'],
  'Jonah 1:14': ['Deuteronomy 21:8'],
  'Jonah 1:15': ['Luke 8:24'],
  'Jonah 1:17': ['Matthew 12:40', 'Matthew 12:39', 'Matthew 12:40'],
  'Jonah 2:1': ['Jonah 2:1-10', 'Luke 15:18'],
  'Jonah 2:2': [
    'Jonah 2:2, Psalm 120:1',
    'Jonah 2:3, Psalm 42:7',
    'Jonah 2:4, Psalm 31:22',
    'Jonah 2:5, Psalm 69:1',
    'Jonah 2:7, Psalm 142:3; 18:6',
    'Jonah 2:8, Psalm 31:6',
    'Jonah 2:9, Psalm 116:17-18',
    'Psalm 3:8',
    'Psalm 119:50',
  ],
  'Jonah 2:3': ['Job 1:21; 2:10', '2 Samuel 16:5-11'],
  'Jonah 2:4': ['Jonah 1:3', '1 Kings 8:38'],
  'Jonah 2:6': ['Psalm 18:7', 'Psalm 18:15', 'Isaiah 38:17'],
  'Jonah 2:7': ['Psalm 73:26; 2 Corinthians 4:16', 'Jonah 2:4'],
  'Jonah 2:8': ['Psalm 31:6', 'Psalm 144:2', 'Psalm 59:17', 'Jonah 1:5', 'Jeremiah 2:13; 17:13'],
  'Jonah 2:9': ['2 Chronicles 20:21', 'Psalm 119:67'],
  'Jonah 3:1': ['Jonah 3:1-10'],
  'Jonah 3:3': [
    'Matthew 21:28-29',
    'Luke 11:30',
    'Matthew 16:1',
    'Matthew 16:4',
    'Psalm 36:6',
    'Psalm 80:10',
    'Genesis 10:9',
    'Jonah 3:4',
    'Jonah 4:11',
  ],
  'Jonah 3:5': ['1 Kings 21:27-29; 20:31-32; Joel 1:13'],
  'Jonah 3:6': ['Job 2:8; Ezekiel 27:30'],
  'Jonah 3:7': ['Jonah 4:11; Romans 8:20, 22'],
  'Jonah 3:8': ['Psalm 66:18; Isaiah 1:15-16', 'Jeremiah 31:18'],
  'Jonah 3:9': ['Joel 2:14', 'Matthew 12:41'],
  'Jonah 3:10': [
    'Genesis 18:25',
    'Exodus 32:14',
    'Numbers 23:19; 1 Samuel 15:29; Malachi 3:6; James 1:17',
    'Romans 11:22',
  ],
  'Jonah 4:1': ['Jonah 4:1-11', 'Matthew 18:23-35'],
  'Jonah 4:2': ['Exodus 34:6', 'Joel 2:13'],
  'Jonah 4:3': ['1 Kings 19:4'],
  'Jonah 4:5': ['2 Samuel 12:10-12, 14'],
  'Jonah 4:6': ['Jonah 4:1'],
  'Jonah 4:7': ['Psalm 30:7'],
  'Jonah 4:9': ['Jonah 4:4', 'Matthew 26:38'],
  'Jonah 4:10': ['Genesis 18:23-33', 'Matthew 6:28-30'],
  'Jonah 4:11': ['Deuteronomy 1:39'],
};

/**
 * Fills the gaps of one entry from left to right, taking the next reference for each match of GAP.
 * An entry whose place is not in the table is returned as it is. For the others, the number of
 * gaps must equal the number of references, or an error stops the work, since from the first
 * mismatch on, references would land in the wrong gaps. Equal numbers do not prove the order
 * right, so that rests on the table.
 */
export function withReferences(entry: Entry): Entry {
  // An entry for several verses is looked up by its first verse alone.
  const place = `${entry.book.name} ${entry.chapter}:${entry.first}`;
  // One iterator serves the replacement and the check after it, and remembers how far the list is
  // used up. It is made anew for each call, so the table itself is not consumed.
  const references = REFERENCES[place]?.values();
  if (!references) return entry;
  // GAP has no capturing groups, so the position comes right after the match. A capturing group
  // added to it would push its own text into that parameter. The position counts in the text
  // before any replacement, which is also what the last parameter holds.
  const text = entry.text.replace(GAP, (_, at: number, whole: string) => {
    // When the list is used up, the value is undefined, which means that the text has one more gap
    // than the table knows.
    const reference = references.next().value;
    if (!reference) throw new Error(`${place} lacks more references than are known`);
    // Where a gap left no sign, the match is empty and a word follows at once: "In it is said"
    // becomes "In Genesis 2:8-17 it is said", with a space put in. In "(; )" the match begins at
    // the semicolon, so none is added, and the leftover separator is replaced along with its
    // space, which gives "(Genesis 2:8-17)".
    return /[a-z]/.test(whole.charAt(at)) ? `${reference} ` : reference;
  });
  // This has to come after the replacement, which draws on the same iterator. If three references
  // are listed and two gaps were found, this call still yields the third, so it is not done and
  // the entry is refused.
  if (!references.next().done) throw new Error(`${place} lacks fewer references than are known`);
  return { ...entry, text };
}

/**
 * Captures the first book and chapter, then its verse with the "with" after it, then the second
 * book and chapter. The verse number after that is only looked at, not matched, so it stays in the
 * text when the rest is rewritten. The colon belongs to both places, which lets them be compared
 * whole and put together again without adding anything.
 */
const COMPARED =
  /((?:\d )?[A-Z][a-z]+ \d+:)(\d+,?(?: compare)? with )((?:\d )?[A-Z][a-z]+ \d+:)(?=\d)/g;
/** Where the other chapter or an "and" hides that fault. */
const MISREAD: Record<string, [source: string, meant: string]> = {
  'Ecclesiastes 5:1': ['Ecclesiastes 11:4, Ecclesiastes 11:6', '1 Kings 11:4, 1 Kings 11:6'],
  'Isaiah 6:13': ['Isaiah 16:5', '2 Kings 16:5'],
  'Romans 16:3': ['Romans 16:26', 'Acts 18:26'],
};

/**
 * Where the notes compare "Genesis 16:7 with 13", the source of Jamieson, Fausset and Brown takes the
 * 13 for a verse of the chapter that is explained.
 */
export function withComparedVerses(entry: Entry): Entry {
  // The colon at the end keeps chapter 1 from passing for chapter 16. With the first verse added,
  // the same string is the key for MISREAD, so the keys there must name the book as nameOf does.
  const chapter = `${nameOf(entry.book)} ${entry.chapter}:`;
  const [source = '', meant = ''] = MISREAD[chapter + entry.first] ?? [];
  // The corrections from MISREAD replace just the first place where the wrong words stand. Then,
  // in the notes on Exodus 3, "Genesis 16:7 with Exodus 3:13" becomes "Genesis 16:7 with Genesis
  // 16:13": the second place is the chapter being explained, and the first is in another book.
  // "Exodus 2:1 with Exodus 3:13" stays, as a comparison within the book may well be meant, and so
  // does a second place in some other chapter.
  const text = entry.text
    .replace(source, meant)
    .replace(COMPARED, (whole, place: string, verse: string, other: string) =>
      other === chapter && !place.startsWith(nameOf(entry.book)) ? place + verse + place : whole,
    );
  // The entry passed in keeps its own text; the corrected one is a copy.
  return { ...entry, text };
}
