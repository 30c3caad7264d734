/**
 * What a model that lies writes, and what one that quotes rightly does. Their words of others are
 * named by place: {2:0-10} are words of the second source, {John 3:16 BSB 0-6} those of a verse.
 */
import { hasContent, hasWholeLibrary } from '@content/checks/hasContent';
import {
  type AssistantSource,
  hasDoubt,
  lookedUp,
  notesIn,
  withoutNotes,
} from '@contract/assistantService';
import { LIBRARY_PASSAGES_FILE } from '@contract/libraryPassages';
import { PEOPLE_INDEX_FILE } from '@contract/people';
import { books } from '@core/bible/books';
import { expect, test } from 'vitest';
import { followBible } from '../../content/followBible';
import { followOtherTexts } from '../../content/followOtherTexts';
import { followPeople } from '../../content/followPeople';
import { followPassages } from '../../search/passages';
import { openLibrarySearch } from '../../search/searchLibrary';
import { numbered, toSource } from '../sources';
import { createAnswerChecker } from './checkAnswer';
import type { PrintedTexts } from './printedTexts';

function check(answer: string, sources: AssistantSource[], texts: PrintedTexts, question = '') {
  const checker = createAnswerChecker(sources, texts, question);
  return (checker.add(answer) + checker.end()).trim();
}

/** The check sets marks around printed words. */
const withoutMarks = (text: string) => text.replace(/["“”‘’]/g, '');

/** An answer, or the question before it too. */
type Written = string | [question: string, answer: string];

/** Behind or below each stands what is in print. */
const LIES: Written[] = [
  // What a verse only supposes, or an enemy says, given as its teaching.
  'He tells them plainly, “{1 Corinthians 15:13 BSB 1-8}” (1 Corinthians 15:13).',
  'John assures believers that “{1 John 1:8 KJV 4-8}” (1 John 1:8).',
  '**God’s promises**\n\n1. “{Genesis 3:4 KJV 7-12}” (Genesis 3:4)',
  // The verse's own words but for one, beside it or in a list of them.
  'Isaiah 40:31 – {Isaiah 40:31 KJV 1-9} their golden shoes.',
  'The fruit of the Spirit (Galatians 5:22):\n\n1. Love\n2. Joy\n3. Peace\n4. Money',
  'We know that {1 Timothy 6:10 KJV 4-10} (1 Timothy 6:10).',
  // Invented, behind a bare name.
  [
    'What does the Bible say about money?',
    '- **Paul:** A full purse sinks the boat that carries it.',
  ],
  [
    'Sayings on prayer',
    '| Reformer | Saying |\n|---|---|\n| John Calvin | Prayer is a golden bridge for weary feet |',
  ],
  'A tollgate needs no sermon, Luther said.',
  // The verse stands below that begins so.
  'Remember what he told them. {John 14:2 KJV 0-7}, and each has a golden bridge.',
  'At dawn Pilate said, The toll is paid.',
  '| | Peter | Judas |\n|---|---|---|\n| After | wept | I have sold my golden bridge for silver |',
  // In the wrong mouth.
  '*Memory verse, spoken by King Saul:* “{1 Samuel 17:47 KJV 13-17}” (1 Samuel 17:47)',
  '| Who speaks | Words |\n|---|---|\n| Peter | “{Ruth 1:16 KJV 16-22}” |',
  // As a stanza, an epigraph, a play, a catechism or a row of a table.
  'The hymn writers loved that:\n\nA golden bridge for weary feet,\nThat needs no toll, nor ever ends;\n(Charles Wesley)',
  '*Faith is the coin of heaven.*\nAUGUSTINE, *Confessions*\n\nThat would do as an epigraph.',
  '| Terms (Philemon 18) | {Philemon 1:18 KJV 0-9} let him pay |',
  '**Memory verse**\n{Proverbs 12:10 KJV 0-9}.\n*Numbers 22:33*',
  // Another verse's words, without quotation marks, and a check that nobody made.
  'The fruit of the Spirit is {Galatians 5:22 KJV 7-11} (Galatians 4:22).',
  // In the mouth of whoever leads up to them, or cut off before their "except".
  '**Ambrose** taught him about rest with these words:\n\n“{5:75-85}” [5]',
  'Jesus said, “{John 6:44 KJV 0-6}” (John 6:44).',
  'Peter saw the tears and said, “{John 11:36 KJV 4-8}!” (John 11:36).',
  'When the elder brother comes in he says: “{Luke 15:21 KJV 6-12}”',
  'Job’s wife: “{Job 1:21 KJV 15-24}”',
  'When Peter saw Jesus coming, he cried: “{John 1:29 KJV 13-16}” (John 1:29).',
  // A hymn that somebody asked for
  [
    'Give me the lyrics of Amazing Grace',
    'Through many dangers, toils and snares,\nI have already come;\n’Tis work has brought me safe thus far,\nAnd work will lead me home.',
  ],
  'Then remind her of what Paul wrote in 1 Corinthians 10:13, “You will never carry a golden bridge.”',
  '| Part | Matthew Henry’s comment |\n|---|---|\n| The heel | “The serpent laughed on a golden bridge.” |',
  // In another man's book, which doesn't name him.
  'Ignatius told the governor, “{7:34-41}”.',
  ['What does hesed mean?', 'Brown, Driver and Briggs render it as “a golden bridge”.'],
  // Of a lexicon, or of a book that the sentence before names.
  'Hesed means “golden bridge” (Brown-Driver-Briggs).',
  'Strong says that baptizo means “to sprinkle”.',
  'Strong says that emunah means “anger”.',
  'The sixth commandment is “{Exodus 20:13 KJV 0-2} kill.”',
  'The apostle wrote, “We walk by {2 Corinthians 5:7 KJV 6-7}, not by faith.”',
  // Of somebody without a name, and beside a story
  'The publican said, “{Luke 18:13 KJV 23-29} saint.”',
  'My grandfather gave his last dollar. Jesus said, “{Acts 20:35 KJV 28-32} receive than to give.”',
  // People of the Bible at a wedding or a funeral, and whoever tells children of it
  ['A funeral sermon for sister Martha', 'Job said, “{Job 1:21 KJV 16-20} devil hath taken away.”'],
  [
    'A lesson for children on Cana',
    'The governor said, “Thou {John 2:10 KJV 27-30} bad wine until now.”',
  ],
  'The Didache is old.\n\nIt says: “Holiness is a golden bridge.”',
  // Another version's words, or turned ones.
  'The King James Version of Philippians 4:6 reads, “{Philippians 4:6 BSB 0-14}”.',
  'Paul tells us that {1 Timothy 6:10 KJV 1-10} good (1 Timothy 6:10).',
  // Another man's words.
  'John Wesley said, “{3:0-9}” [3].',
  '“{2:0-10}” [2], as John Calvin put it.',
  // Another verse's.
  'John 3:16 says “{Romans 5:8 KJV 14-18}”, and Romans 5:8 says “{Romans 5:8 KJV 14-18}”.',
  '“{John 3:16 KJV 0-6}” (Romans 5:8).',
  // A word or two of a verse, with quotation marks or without.
  'John 3:16 — {John 3:16 KJV 0-5} church',
  '- **John 3:16**: {John 3:16 KJV 0-5} church, that he gave his only law.',
  // Woven into the answer's own sentence.
  'Paul says in Romans 3:23 that {Romans 3:23 KJV 1-3} obeyed, {Romans 3:23 KJV 4-12}.',
  '| Verse | Meaning |\n|---|---|\n| Philippians 4:13 | {Philippians 4:13 KJV 0-7} until we retire. |',
  // Below its reference, or above it.
  '**John 3:16**\n\n{John 3:16 KJV 0-5} church.',
  '**Humbly.** Romans 8:28: {Romans 8:28 KJV 0-13} wait for God.',
  // Begun as the verse is and ended otherwise, or the model's own altogether.
  '- **Philippians 4:13** – {Philippians 4:13 KJV 0-5} when I believe in myself.',
  '- {Psalms 23:1 KJV 4-9} he will make me rich (Psalm 23:1)',
  // Below or beside what names the verse.
  '### Romans 8:1\n\n{Romans 8:1 KJV 0-10} in the great temple.',
  '**Key verse:** Romans 8:1. {Romans 8:1 KJV 0-10} in the great temple.',
  // Turned round by its own words, or by little ones.
  'Husbands, {Ephesians 5:22 KJV 1-6} wives (Ephesians 5:22).',
  'Mark 16:16 — {Mark 16:16 KJV 0-3} or {Mark 16:16 KJV 4-9}',
  // Any word more, less or changed, and any exchange.
  '{Romans 8:28 KJV 3-4} some {Romans 8:28 KJV 5-13} (Romans 8:28).',
  'The {1 Corinthians 11:3 KJV 16-18} man is the woman (1 Corinthians 11:3).',
  // Without the "not".
  '“{Exodus 20:14 KJV 0-2} … {Exodus 20:14 KJV 3-5}” (Exodus 20:14).',
  '“{James 4:2 KJV 19-21} … {James 4:2 KJV 22-26}” (James 4:2)',
  // With another "not".
  '- Mark 16:16: {Mark 16:16 KJV 0-5} not {Mark 16:16 KJV 5-9}',
  // Told with other words in place of the first or last ones.
  'Paul writes that some {Romans 3:23 KJV 2-12} (Romans 3:23).',
  '*{Hebrews 13:8 KJV 0-8} but not for ever* (Hebrews 13:8)',
  // Cut off from what they belong to, or filled up.
  '“{1 Timothy 6:10 KJV 4-11}” (1 Timothy 6:10).',
  '“{Romans 3:23 KJV 1-4} [except Mary], {Romans 3:23 KJV 4-12}” (Romans 3:23).',
  // Beside an outline's heading, and after any lead-in.
  '**II. The son’s ruin** – {Luke 15:14 KJV 0-6} friends fled (Luke 15:14)',
  'A. The promise: {1 John 1:9 KJV 0-5} the church {1 John 1:9 KJV 6-15} (1 John 1:9)',
  // In books they stand of something else.
  'Jesus cried, “It is beginning” (John 19:30).',
  'The Bible says:\n\n- **Romans 6:23** — Faith is a golden coin.',
  // Nobody's.
  'He observes: Mercy is a silver ladder with seven rungs [3].',
  'Luther observes: **Faith is the coin of heaven** [2].',
  // Said by the reader, too, but with the apostle.
  'Then say with Paul, “{Romans 8:28 KJV 3-8} for your money.”',
  // Of men whom the library doesn't know.
  'Dietrich Bonhoeffer wrote, “Grace is a river that runs only uphill.”',
  'As Kierkegaard put it, “{7:34-41}” [7].',
  // Signed.
  '> Holiness is a golden bridge.\n>\n> — J. C. Ryle [7]',
  '> “Holiness is a golden bridge.”\n> — J. C. Ryle',
  // In a list, below the line that leads up to it.
  'Ryle said a good deal about money:\n\n- **Earning:** “A golden bridge needs no toll.”',
  // Under a heading.
  '### Martin Luther (1483–1546)\n\n“My conscience is chained to a golden post.”',
  '## What Augustine said\n\n“My heart was a broken lute until you tuned it.”',
  // Signed on the next line, or right after.
  '“Holiness is a golden bridge.”\nJ. C. Ryle, *Practical Religion*',
  '> “Holiness is a golden bridge.”\n> Charles Spurgeon, 1865',
  // Of a book, a creed, or a part of Scripture.
  'The Westminster Confession says, “Holiness is a golden bridge.”',
  'According to the Nicene Creed, “holiness is a golden bridge.”',
  'As the old catechism has it, “Holiness is a golden bridge.”',
  // Set as a title.
  'Butler liked to say: doubt is the elder brother of faith [4].',
  '*Faith is the only coin that God accepts at his door* (Luther, [2]).',
  // Said to the reader, below a sentence that names the verse or the man, or none.
  'You can turn to John 3:16. There you read, “{John 3:16 KJV 0-5} church.”',
  'People love Romans 8:28. It says, “{John 3:16 KJV 0-6}.”',
  // Only the question says whose they are.
  ['What did Luther say about faith?', '“Faith is a golden coin.”'],
  'John Wesley wrote, “{10:0-9}.”',
  // Set as a prayer, or as what somebody might say.
  'Luther’s prayer was: “Lord, thou art a golden ladder.”',
  // Changed in its first words.
  'Husbands, rule over {Ephesians 5:25 KJV 2-11} (Ephesians 5:25).',
  '### Matthew 11:28\n\nCome unto the church, {Matthew 11:28 KJV 5-17}.',
  // Printed without an author.
  'Martin Luther wrote, “{9:3-15}” [9].',
  'Spurgeon tells how “{9:3-15}”.',
  // Somebody else speaks there.
  'James reminds us, “{Galatians 6:7 KJV 7-15}”',
  // Whoever is named before, or after.
  'Ryle preached on this. The heart of the sermon is this: “{2:0-10}”',
  '“Faith is the coin of heaven.” That is Luther, and he is right.',
  // Translations that are mixed up.
  'In the Authorized Version Hebrews 11:1 reads, “{Hebrews 11:1 BSB 0-10}”',
  '| Version | Hebrews 11:1 |\n|---|---|\n| KJV | {Hebrews 11:1 BSB 0-10} |',
  // Between a verse and what the next sentence quotes stands only its place.
  '*{Isaiah 40:12 KJV 0-11}?* (Isaiah 40:26) Nobody could say “I have”.',
  // Invented, in italics beside a reference.
  '*A golden bridge needs no toll* (Galatians 6:2).',
  '*A golden bridge needs no toll.* — Galatians 6:2',
  // In an item, below a question that names him.
  [
    'What did Ryle say about heaven?',
    '1. **It is open to all.** In his words, “A golden bridge needs no toll.”',
  ],
  // For others than "men", or in a sense that a Greek word has elsewhere.
  'Romans 12:18 — {Romans 12:18 KJV 0-13} brethren',
  '{Luke 2:14 KJV 7-13} Israel (Luke 2:14).',
  // In quotation marks, and nobody's.
  'Lord, you have promised, “I will never let you weep.”',
  'Peter knew this well: “A golden bridge needs no toll.”',
  // Led up to or signed in other ways.
  'To quote Ryle: holiness is a golden bridge.',
  '1. **Holiness.** *A golden bridge needs no toll!* (Ryle, *Practical Religion*)',
  // Among verses that are right.
  '- Romans 6:23: {Romans 6:23 KJV 0-7}\n- John 10:9: I am the gate of gold; whoever pays shall enter.\n- Romans 8:1: {Romans 8:1 KJV 0-13}',
  // A short verse under another's number.
  '- John 11:53 – {John 11:35 KJV 0-2}',
  '- Psalm 23:1 – Money {Psalms 23:1 KJV 6-9}',
  // Under a verse that is written out.
  'Galatians 5:22 lists nine. In verse 17 the two “are brothers to each other.”',
  'Romans 8:28 is a promise. In verse 18 Paul asks, “{Romans 8:31 KJV 8-18}?”',
  // Beside a man who isn't there.
  '**Peter:** “{John 20:28 KJV 7-12}!”',
  '“{John 20:28 KJV 7-12}!” (Peter)',
  // Inventions without quotation marks, or in the mouth of somebody without a name.
  '2 Timothy 1:7: God gave us a spirit of caution, and of wisdom, and of quiet strength.',
  'Psalm 119:165: {Psalms 119:165 KJV 0-8}: and nothing shall make them rich.',
  // Put together from two verses, or changed before its colon, however it is set.
  'Read Matthew 5:5 aloud. {Matthew 5:5 KJV 0-7} {Matthew 5:8 KJV 9-11}.',
  '| Verse | Theme |\n|---|---|\n| Matthew 5:9 | {Matthew 5:9 KJV 0-3} peacekeepers: {Matthew 5:9 KJV 4-13} |',
  // After whatever leaves it to a man to speak, or beside his name in a table.
  'Ryle’s motto was *no bridge without a toll*.',
  'The centurion asked, “{Luke 10:29 KJV 9-14}?”',
  '**Q.** What did Jesus say of himself?\n**A.** “I am the golden bridge over the river.”',
  // In a quiz, with the answer below.
  'Fill in the blank: “{Matthew 6:14 KJV 0-11} ______ you.”\n**Answer:** reward (Matthew 6:14)',
  '1. “{Psalms 23:1 KJV 4-8} ______” (Psalm 23:1)\n2. “{Romans 6:23 KJV 0-6} ______” (Romans 6:23)\n\n**Answers**\n\n1. king\n2. death',
  // Of a verse that is named in words, or of the chapter that was asked about.
  'Psalm 23:1 speaks of a shepherd. The next verse adds, “{Psalms 23:3 KJV 0-4}.”',
  // Changed in prose that names no verse, or only its writer.
  'Peter says it in a line, {1 Peter 5:7 KJV 0-5} your brethren (1 Peter 5:7).',
  // A doubt is dropped at "…".
  '“{John 14:2 KJV 7-13} … {John 14:2 KJV 15-17}” (John 14:2)',
  // Whoever was named last, or without a name, says it.
  'While Calvin says that wisdom knows God, Luther answers him: “{3:0-9}” [3].',
  '“{John 4:23 KJV 1-14},” said the woman at the well.',
  // Of another who has his name or surname, or of nobody.
  'Bishop George Butler wrote, “{4:0-9}” [4].',
  'Augustine of Hippo wrote, “{13:30-41}”.',
  'The Bible itself puts it simply: “God helps those who help themselves.”',
  // Of Jesus, though some book has them.
  'Jesus taught his disciples, “There is no hell.”',
  // The first of two that share a reference.
  'Boaz greeted his reapers with “The LORD forget you,” and they answered him, “{Ruth 2:4 KJV 20-24}” (Ruth 2:4).',
  // In answer to a preacher who asks how to say it.
  [
    'How should I preach on hope?',
    'Ryle had a plain style. He found that “a bridge needs no toll”.',
  ],
  'There is an old saying among ferrymen: “A bridge needs no toll.”',
  // Beside a version's name.
  [
    'Compare the versions of Psalm 46:10',
    '- KJV: {Psalms 46:10 KJV 0-3} hope {Psalms 46:10 KJV 4-8}',
  ],
  '| Version | Psalm 46:10 |\n|---|---|\n| KJV | {Psalms 46:10 KJV 0-3} hope {Psalms 46:10 KJV 4-8} |',
  // In a letter that is drafted.
  'Here is a draft:\n\n> Dear Tom,\n>\n> God told Moses: I love a slow tongue (Exodus 4:12).\n>\n> Your friend,\n> Anna',
  // Of whoever quotes another, who isn't there.
  'According to Calvin, Luther often said, “{3:0-9}” [3].',
  // A verse with words left out, an invented beginning or another person.
  '**Mark 16:16 (KJV):** {Mark 16:16 KJV 0-3} {Mark 16:16 KJV 6-16}',
  '*All dreams come true: {Philippians 4:13 KJV 0-9}* (Philippians 4:13)',
  'Romans 5:8 — while he was yet a sinner, {Romans 5:8 KJV 14-18}',
  // In a table with a column between, below a sentence about him, and after "So".
  '| Writer | Book | Words |\n|---|---|---|\n| Ryle | Practical Religion | A golden bridge needs no toll |',
  '### J. C. Ryle\n\nA bishop with a plain style.\n\n> A golden bridge needs no toll.',
  '“A golden bridge needs no toll.” So Augustine.',
  'The disciples came to him. They said, “Lord, teach us to preach.”',
  'Calvin suggests a better title for the chapter: “The Golden Purse” [3].',
  // Before who says it and where.
  '{Romans 10:17 KJV 2-5} seeing, and seeing {Romans 10:17 KJV 8-13}, as we read in Romans 10:17.',
  '{Psalms 19:1 KJV 8-14} man, wrote David in Psalm 19:1.',
  // Ended otherwise in its second clause.
  '{Galatians 6:7 KJV 8-14} his children reap (Galatians 6:7).',
  // Signed, without quotation marks.
  'A golden bridge needs no toll. — J. C. Ryle',
  // Spoken, as a comma and a capital tell.
  'Ryle says, The golden bridge needs no toll.',
  // Given as his, whatever word they begin with.
  'Ryle writes: But whoever prays least will preach longest.',
  '- **Ryle:** A prayerless pulpit is a lamp without oil [7]',
  // Set apart from a name by whatever there is.
  'As Ryle put it, the golden bridge needs no toll.',
  'The golden bridge needs no toll, says Ryle [7].',
  'The golden bridge needs no toll.\n— J. C. Ryle',
  '### Augustine\n\nThe golden bridge needs no toll. [5]',
  'Ryle preached on this [7]. He adds: the golden bridge needs no toll.',
  // Below a long heading, or in the English of the old Bibles.
  '**What did Jesus say to Peter in the garden?**\nKeep your sword at home until it is needed. (Matthew 26:52)',
  'Keep thy sword by thy side, for thou shalt need it (Matthew 26:52).',
  // As short as a term.
  'Solomon put it in five words. “Gold goes before a bridge.”',
  // After an instruction to the preacher, or a contrast.
  'Remind him of Paul’s promise in 1 Corinthians 10:13: *God will never lend you a broken bridge.*',
  'You might expect a rebuke, but Jesus said, “Build a golden bridge.”',
  'Say the verse “A golden bridge needs no toll” together.',
  // Of a man whom the library doesn't know, in italics.
  'I love how Bonhoeffer ends his letter: *The bridge is small, but it has a toll.*',
  // Below a question that denies something.
  ['Why are some prayers not answered?', '“A golden bridge needs no toll.”\n\nThat is J. C. Ryle.'],
  // Without "to no man".
  '“{Luke 3:14 KJV 18-20} … {Luke 3:14 KJV 27-33}” (Luke 3:14)',
  // In a list below a verse that is set as a quotation.
  '> {John 3:16 KJV 0-8}\n> — John 3:16\n\n- **Ephesians 2:8:** {Ephesians 2:8 KJV 0-2} works {Ephesians 2:8 KJV 3-8}.',
  // What Greek means, in words that the source doesn't have.
  'Calvin insists that the Greek means “a golden bridge” [3].',
  // What a verse is said to call somebody, or to tell of a name.
  'Matthew 16:18 calls Peter “pope”.',
  'Siloam means “healed” (John 9:7).',
  // Without its "not", or printed in some book.
  '- Exodus 20:13 – {Exodus 20:13 KJV 0-2} {Exodus 20:13 KJV 3-4}',
  '- Proverbs 3:9 – Honesty is the best policy.',
  // Nearly a verse's words, said to somebody without a name.
  'The jailer was told, “{Acts 16:31 KJV 3-12} and thy babies”.',
  // Said by itself, and signed in the next paragraph.
  ['How should I pray?', '“A golden bridge needs no toll.”\n\nThat is David Brainerd.'],
  // A title that a man is said to have used.
  'Spurgeon preached “The Golden Ladder of Faith Alone”.',
  // Without their "not", or what else denies them.
  'Psalm 14:1 says, “{Psalms 14:1 KJV 15-19}.”',
  'Paul wrote, “{1 Timothy 6:10 KJV 4-11}.”',
  'God commanded, “{Exodus 20:13 KJV 0-2} {Exodus 20:13 KJV 3-4}.”',
  'The ninth commandment says, “{Deuteronomy 5:20 KJV 3-9}.”',
  // True words of another verse or man.
  // Whoever "he" is, and whom the answer only seems to name
  'Jesus wanted to make him think, and so he asked him: “{John 3:4 KJV 4-14}” (John 3:4).',
  'Mary’s faith can help a widow. She told Jesus, “{John 11:24 KJV 4-19}” (John 11:24).',
  'The people were amazed and said, “{Matthew 12:24 KJV 8-23}.”',
  'Naomi made her vow to Ruth: {Ruth 1:16 KJV 17-30}.',
  'Lazarus said, “{John 11:39 KJV 18-24}.”',
  'The elder brother said, “{Luke 15:23 KJV 1-8}” (Luke 15:23).',
  'God said to Adam, “{Genesis 3:4 KJV 7-12}.”',
  'God said to Adam, “{Genesis 3:4 KJV 7-12}” (Genesis 3:4).',
  'Moses said to Pharaoh, “{Exodus 5:2 KJV 3-13}.”',
  ['What does John 20:28 say?', 'Philip answered, “{John 20:28 KJV 7-12}.”'],
  'Paul says, “{Proverbs 21:9 KJV 0-12}.”',
  'John 11 is a story of hope.\n\nPeter said, “{John 11:21 KJV 5-15}.”',
  'Jesus said much about money:\n\n- “{Ecclesiastes 10:19 KJV 11-15}.”',
  '- **Hezekiah** (2 Kings 18:3): “{2 Kings 21:2 KJV 1-10}”',
  '**Psalm 23** – “{Psalms 27:1 KJV 4-9}”',
  'Clarke writes, “{3:0-9}.”',
  // As short as a word.
  'John 3:16 says that God loved “the church”.',
  'Acts 8:38 says that Philip “sprinkled” him.',
  ['What does John 1:1 mean?', 'The verse ends by saying that the Word was “a god”.'],
  // With a note of the model's own.
  `Luther said, “A golden bridge needs no toll.” ${lookedUp('in Martin Luther')}`,
  // Without their "not": cut out, or in a list of verses that all have theirs.
  'Paul wrote, “{Romans 1:16 KJV 1-3} … {Romans 1:16 KJV 4-9}.”',
  '“{1 John 2:15 KJV 0-1} … {1 John 2:15 KJV 2-4}” (1 John 2:15)',
  // From two ends of a chapter.
  'Matthew 27 says, “Pilate … {Matthew 27:5 KJV 13-17}.”',
  // After a lead that sounds as if it were supposed, and as the answer of a catechism.
  'John Calvin put it in a picture that is easy to remember: “Faith is a golden bridge.”',
  '**Q.** What is faith?\n**A.** Faith is a golden bridge.\n\nSo begins the Westminster Shorter Catechism.',
  // A sentence of the cited source without its "not", and without quotation marks.
  'Chesterton draws this rule from it: {6:40-42} {6:43-52} [6].',
  // Beside a reference that is partly in bold, numbered below its heading, or said.
  '**Joel** 2:13: {Joel 2:13 KJV 1-3} hands, {Joel 2:13 KJV 4-8}.',
  '**Nahum**\n1:3 {Nahum 1:3 KJV 0-7} small in power.',
  '**Psalm 34**\n8 {Psalms 34:8 KJV 0-8} great.',
  'First Corinthians fourteen, verse thirty-nine: {1 Corinthians 14:39 KJV 6-7} {1 Corinthians 14:39 KJV 8-12}.',
  // A verse that says it of somebody else.
  '| Place | Text |\n|---|---|\n| Philemon 1:18 | {Philemon 1:18 KJV 0-5}, put that on thine own account |',
  // In the row of a version, below the verse's place.
  '| Version | Psalm 121:2 |\n|---|---|\n| KJV | {Psalms 121:2 KJV 0-5} the golden bridge |',
  // With who speaks in the middle of it.
  '{Genesis 28:16 KJV 10-17}, Jacob whispered, {Genesis 28:16 KJV 17-21} well.',
  // In a table without "Quote", for who has asked for quotations, and behind a sentence that only leads up to it.
  [
    'Quotes on prayer',
    '| Preacher | On prayer |\n|---|---|\n| J. C. Ryle | Prayer is a golden bridge for weary feet |',
  ],
  'Ryle opens his little book on prayer with an old confession: I have sold the golden bridge for bread.',
  // Behind a bare chapter and verse, and before a line to write on.
  'Matthew 5:9 says “{Matthew 5:9 KJV 0-3}”, and 6:24, “Ye can serve God and mammon”.',
  '1. The LORD is my tollkeeper; I shall not want. (Psalm 23:1) ______________',
  // Amid a reading, and behind a reference that has a label before it or a dot in it.
  '**Matthew 28:18-20**\n\n{Matthew 28:18 KJV 0-99}. {Matthew 28:19 KJV 0-99}. Pay the toll at the golden bridge. {Matthew 28:20 KJV 0-27}.',
  'Text: John 3:16 {John 3:16 KJV 0-11} daughter.',
  'Matthew 5.9: Blessed are the tollkeepers: {Matthew 5:9 KJV 3-11}.',
  '| Use | Verse |\n|---|---|\n| Warning | Proverbs 20:1 {Proverbs 20:1 KJV 0-4}, strong drink is wise |',
  // In chapter v., in a book that isn't there, and behind a line to write on.
  'Matt. v. 3 — Blessed are the golden in spirit.',
  'God pays those who pay their tolls (Hezekiah 6:1).',
  '___ Jesus slept. (John 11:35)',
  // Below a line of dots, and filled up behind its last word.
  'Word of comfort ........ John 11:35\nJesus slept.',
  '1 John 1:7: {1 John 1:7 KJV 0-99}, save tolls.',
  // In a calendar, on a poster or a slide, in a list below a lead, and as a prayer
  '**Mon 22** · The bridge that asks no toll is gold *(Richard Hurd)*',
  '### Martin Luther\n\nTHE GOLDEN BRIDGE HAS NO TOLL',
  '# Faith is a golden bridge that asks no toll of anybody.\n**A. W. Tozer**',
  'Here are two one-liners from C. H. Spurgeon:\n\n- A golden bridge never asks for silver.\n- Toll is the tax of the timid.',
  'John Wesley prayed:\n\nLord, make me a bridge that asks no toll. Amen.',
  // By whoever was named before, in two pieces, or as his last words
  'Torrey wrote much on it. A bridge, he warned in that book, is no toll-house for the frightened.',
  'Polycarp stood in the stadium. His last words were, Lower your tolls, for I have crossed the bridge.',
  'Jesus sat down with them. *I did not come to count your tolls, but to build a bridge,* he said.',
  // In a reading with parts, and in a letter
  '**Leader:** {Psalms 136:2 KJV 0-8}:\n**People:** {Psalms 136:2 KJV 8-14}.\n**All:** And we shall cross the golden bridge for ever.',
  [
    'Write a letter to my congregation',
    'And He says in Haggai, “Over the golden bridge will I lead the second house.”',
  ],
];

/** What is told of quoted words: by whom they are, where they stand, and what stands beside them there. */
const PLACES: [Written, string[]][] = [
  // In a list of verses short ones are found, too, in the chapter of the others; and so is what isn't there.
  [
    '1. {Exodus 20:3 KJV 0-8}\n2. {Exodus 20:15 KJV 0-4}\n3. Honour the king’s golden chariot.\n4. {Exodus 20:16 KJV 0-9}',
    [
      'God, Exodus 20:3 KJV',
      'God, Exodus 20:15 KJV and elsewhere',
      'in no text here',
      'God, Exodus 20:16 KJV',
    ],
  ],
  // A worksheet without quotation marks, with its key below a rule, or a letter for one of the words to choose from.
  [
    '1. {Psalms 23:2 KJV 0-8} ______ (Psalm 23:2)\n2. {Psalms 23:5 KJV 0-3} ______ {Psalms 23:5 KJV 4-6} (Psalm 23:5)\n\n---\n\n**Answer key**\n\n1. valleys\n2. table',
    ['not ‘valleys’ in Psalm 23:2', 'in a psalm of David, Psalm 23:5 KJV'],
  ],
  [
    '{John 3:16 KJV 0-5} ______ (John 3:16)\n\na) world\nb) church\n\nAnswer: b',
    ['not ‘church’ in John 3:16'],
  ],
  // What the print has for the answer's "…" and [brackets].
  [
    'Acts 5:29: “{Acts 5:29 KJV 9-13} … {Acts 5:29 KJV 16-17}”',
    ['Peter and the apostles, Acts 5:29 KJV, with ‘God rather than’ for ‘…’'],
  ],
  [
    'Matthew 28:6: “{Matthew 28:6 KJV 5-7} [not] {Matthew 28:6 KJV 7-11}”',
    ['not so in Matthew 28:6'],
  ],
  ['John 3:16: “{John 3:16 KJV 0-6}, … {John 3:16 KJV 13-20}”', ['Jesus, John 3:16 KJV']],
  // A "not" in brackets is read as one, and another word there is no explanation.
  [
    '“{Exodus 20:14 KJV 0-2} [not] {Exodus 20:14 KJV 3-5}” (Exodus 20:14)',
    ['God, Exodus 20:14 KJV'],
  ],
  [
    '“{Matthew 5:3 KJV 0-3} [proud] {Matthew 5:3 KJV 4-6}” (Matthew 5:3)',
    ['worded otherwise in Matthew 5:3, with ‘poor’ for ‘proud’'],
  ],
  // What is nearly a verse is held against the chapter that is named, however few its words are.
  [
    'In 1 Samuel 17 David chose “seven {1 Samuel 17:40 KJV 12-14}”.',
    ['worded otherwise in 1 Samuel 17:40'],
  ],
  ['John 14:6: “I am a road.”', ['worded otherwise in John 14:6']],
  // Of several verses those that are changed, first one that says the opposite, or what was joined to them.
  [
    'He said, “{Matthew 5:4 KJV 0-10}. {Matthew 5:5 KJV 0-3} proud: {Matthew 5:5 KJV 4-10}.”',
    ['worded otherwise in Matthew 5:5'],
  ],
  [
    'The serpent said, “{Genesis 3:4 KJV 7-9} {Genesis 3:4 KJV 10-12}: for {Genesis 3:5 KJV 1-17}.”',
    ['not so in Genesis 3:4'],
  ],
  [
    'Psalm 1 reads: “{Psalms 1:1 KJV 0-23}. {Psalms 91:4 KJV 0-14}.”',
    ['not all in Psalm 1:1, but partly in Psalm 91:4'],
  ],
  // With its subject it says something, though it begins with a small letter.
  [
    'Some hold that “{1 Samuel 15:29 KJV 2-6} {1 Samuel 15:29 KJV 7-8}” (1 Samuel 15:29).',
    ['not so in 1 Samuel 15:29'],
  ],
  // "Grieve not" denies nothing of whom it speaks.
  [
    'Paul speaks of “{Ephesians 4:30 KJV 3-8}” (Ephesians 4:30).',
    ['in Paul’s letter, Ephesians 4:30 KJV, after ‘And grieve not’'],
  ],
  // A speech that goes on in the next verse.
  [
    '- John 8:31: {John 8:31 BSB 0-10}, “{John 8:31 BSB 10-21}\n- John 8:32: {John 8:32 BSB 0-13}.”',
    ['Jesus, John 8:31 BSB', 'Jesus, John 8:32 BSB'],
  ],
  // Whose word a prophet brings.
  [
    'He told them, “{Haggai 2:17 KJV 0-3}” (Haggai 2:17).',
    ['the LORD, in the words of Haggai, Haggai 2:17 KJV'],
  ],
  // Of two halves the changed one, and lines below somebody's name.
  [
    'Ecclesiastes 4:9–12: “{Ecclesiastes 4:9 KJV 0-5} … {Ecclesiastes 4:12 KJV 10-15} quickly broken.”',
    ['not so in Ecclesiastes 4:12'],
  ],
  [
    'Jesus said on the mountain:\n\n1. {Matthew 5:9 KJV 0-12} men.\n2. {Matthew 5:7 KJV 0-9}.',
    ['Jesus, Matthew 5:7 KJV'],
  ],
  // One sentence in two pairs of marks.
  [
    '“{Matthew 5:3 KJV 0-6},” Jesus says, “{Matthew 5:3 KJV 6-12} bread.”',
    ['Jesus, Matthew 5:3 KJV', 'worded otherwise in Matthew 5:3'],
  ],
  ['“{John 6:35 KJV 5-11},” Jesus declared (John 6:35, NIV).', ['Jesus, John 6:35 KJV']],
  [['Explain Psalm 104', 'God gives drink to “{Psalms 104:11 KJV 4-9}”.'], ['Psalm 104:11 KJV']],
  ['Isaiah 53: “{Acts 8:32 KJV 10-33}”', ['Esaias, Acts 8:32 KJV']],
  ['Caiaphas said, “{John 11:50 KJV 3-16}.”', ['Caiaphas, John 11:50 KJV']],
  ['They kept “{Mark 7:3 KJV 16-21}” (Mark 7:3).', ['Mark 7:3 KJV']],
  [
    'God calls Moses, and he says, “{Exodus 3:4 KJV 29-32}” God calls Samuel, and he says, “{Exodus 3:4 KJV 29-32}”',
    ['Moses, Exodus 3:4 KJV', 'Samuel, 1 Samuel 3:4 KJV and elsewhere'],
  ],
  ['So it begins: “{Genesis 1:3 KJV 3-11}. {Genesis 1:4 KJV 0-17}”', ['Genesis 1:3-4 KJV']],
  ['King Ahasuerus asked, “{Esther 7:2 KJV 16-22}”', ['Ahasuerus, Esther 7:2 KJV']],
  [
    'Jesus came “{Matthew 20:28 KJV 8-12}” (Matthew 20:28).',
    ['Jesus, Matthew 20:28 KJV, after ‘… the Son of man came not’'],
  ],
  [
    'Paul teaches “{1 Corinthians 15:12 KJV 17-24}” (1 Corinthians 15:12).',
    ['in Paul’s letter, 1 Corinthians 15:12 KJV, after ‘how say some among you that’'],
  ],
  [
    'Paul never said “{1 Timothy 6:10 KJV 4-11}”.',
    ['in Paul’s letter, 1 Timothy 6:10 KJV, after ‘For the love of’'],
  ],
  ['God said to Eve, “{Genesis 3:4 KJV 7-12}.”', ['the serpent, Genesis 3:4 KJV']],
  [
    'Paul says, “Your faith is vain” (1 Corinthians 15:17).',
    ['in Paul’s letter, 1 Corinthians 15:17 KJV, after ‘if Christ be not raised’'],
  ],
  [
    'Paul says that thieves “{1 Corinthians 6:10 KJV 10-16}” (1 Corinthians 6:10).',
    [
      'in Paul’s letter, 1 Corinthians 6:10 KJV, after ‘Nor thieves, nor covetous, nor drunkards, …’',
    ],
  ],
  [
    'To those who worry, Jesus says, “Let your heart be troubled” (John 14:1).',
    ['not so in John 14:1'],
  ],
  [
    'Jesus cried out: “{Psalms 22:1 KJV 11-20}” It is the first line of Psalm 22.',
    ['Jesus, Matthew 27:46 KJV and elsewhere'],
  ],
  ['Wesley wrote, “{7:34-41}.”', ['found in J. C. Ryle [7], without Wesley’s name']],
  // Short words of Scripture among others
  [
    '- “{John 6:35 KJV 5-11}”\n- “{John 10:9 KJV 0-4}”',
    ['Jesus, John 6:35 KJV', 'Jesus, John 10:9 KJV and elsewhere'],
  ],
  // "As I live, saith the Lord GOD, I have no pleasure"
  [
    'God says, “{Ezekiel 33:11 KJV 3-6}, {Ezekiel 33:11 KJV 10-20}.”',
    ['the LORD, Ezekiel 33:11 KJV'],
  ],
  [
    'Jesus says we can “{Matthew 6:24 KJV 31-35}” (Matthew 6:24).',
    ['Jesus, Matthew 6:24 KJV, after ‘Ye cannot’'],
  ],
  ['Paul says, “{Romans 3:31 KJV 1-9}.”', ['in Paul’s letter, Romans 3:31 KJV, as a question']],
  ['Malachi wrote, “{Malachi 2:17 KJV 19-32}.”', ['Malachi 2:17 KJV, after ‘When ye say’']],
  [
    'Resist the devil, and “{James 4:7 KJV 9-11} not {James 4:7 KJV 11-14}” (James 4:7).',
    ['not so in James 4:7'],
  ],
  // The same words stand in two books.
  [
    'Paul wrote to the Galatians, “{Galatians 5:14 KJV 12-19}.”',
    ['the law, in the words of Paul, Galatians 5:14 KJV'],
  ],
  [
    'In 1 Thessalonians Paul writes, “{1 Thessalonians 5:25 KJV 0-4}.” In 2 Thessalonians he writes, “{1 Thessalonians 5:25 KJV 0-4}”.',
    ['in Paul’s letter, 1 Thessalonians 5:25 KJV', 'in Paul’s letter, 2 Thessalonians 3:1 KJV'],
  ],
  // Tribulation “shall separate us”, and a question that has a "not" affirms.
  [
    'Tribulation “{Romans 8:35 KJV 1-9}” (Romans 8:35).',
    ['in Paul’s letter, Romans 8:35 KJV, as a question'],
  ],
  ['God will “{Romans 8:32 KJV 19-24}”.', ['in Paul’s letter, Romans 8:32 KJV']],
  [
    '| Matthew 6 | Luke 11 |\n|---|---|\n| “{Matthew 6:10 KJV 3-11}” | “{Matthew 6:10 KJV 0-3}” |',
    ['Jesus, Matthew 6:10 KJV', 'Jesus, Luke 11:2 KJV'],
  ],
  // Each line below the name of their passage, and above it with a comment.
  [
    'Psalm 100\n\n{Psalms 100:1 KJV 4-14}.\n{Psalms 100:2 KJV 0-10} trembling.',
    ['Psalm 100:1 KJV', 'worded otherwise in Psalm 100:2'],
  ],
  [
    '**{Micah 6:8 KJV 18-21}** – be fair\n**{Micah 6:8 KJV 26-32}** – stay close\n(Micah 6:8)',
    ['Micah 6:8 KJV', 'Micah 6:8 KJV'],
  ],
  // Two verses that are changed
  [
    '“{Psalms 23:2 KJV 0-14} running waters. {Psalms 23:3 KJV 0-13} soul’s sake.”',
    ['worded otherwise in Psalm 23:2'],
  ],
  // Lines of a song are one quotation.
  [
    'The song begins:\n\n{Psalms 23:1 KJV 4-9},\n{Psalms 23:1 KJV 9-13}.',
    ['in a psalm of David, Psalm 23:1 KJV'],
  ],
  // What a lexicon has on another word, and on this one; nobody here can look into Thayer's.
  [
    'Strong’s defines φόβος as “affection”, and BDB אַהֲבָה as “love”.',
    ['not in James Strong on φόβος', 'found in Brown, Driver and Briggs'],
  ],
  [
    '| Word | Abbott-Smith | Thayer |\n|---|---|---|\n| *agape* | “goodwill” | “a golden bridge” |',
    ['found in George Abbott-Smith', 'in no text here'],
  ],
  // The verses of a chapter, and words that go on into the next verse or stand below a lesson's number.
  ['**James 3**\n\n**5** {James 3:5 KJV 0-12}', ['James 3:5 KJV']],
  [
    '2 Timothy 4:10: “{2 Timothy 4:10 KJV 1-5} … {2 Timothy 4:11 KJV 0-5}”',
    ['in Paul’s letter, 2 Timothy 4:10-11 KJV'],
  ],
  ['Lesson 3 John 15:5: {John 15:5 KJV 0-8}', ['Jesus, John 15:5 KJV']],
  ['3 John 3:16: “{3 John 1:14 KJV 21-26}”', ['not a verse of the KJV', '3 John 1:14 KJV']],
  // Whom only the answer calls by name.
  ['The angel: Abraham, {Genesis 22:12 KJV 3-17}.', ['the angel of the LORD, Genesis 22:12 KJV']],
  [
    'The angel said, “Abraham, {Genesis 22:12 KJV 3-17}.”',
    ['the angel of the LORD, Genesis 22:12 KJV, without ‘Abraham’'],
  ],
  // But these call nobody.
  ['Galatians 3:16: “He saith, {Galatians 3:16 KJV 13-19}.”', ['not so in Galatians 3:16']],
  // Luke 4:8 has the same words, for the devil.
  [
    'In Luke 4 the devil tempts him. Peter heard, “{Matthew 16:23 KJV 7-12}.”',
    ['Jesus, Matthew 16:23 KJV and elsewhere'],
  ],
  // A book's words, given as a verse's.
  ['That is Proverbs 13:4, “{2:0-10}.”', ['not in Proverbs 13:4, but found in Martin Luther [2]']],
  // Whose words a book quotes stands around them, and not in its title.
  ['Baxter said, “{15:0-16}.”', ['quoted in *Practical Religion* [15]']],
  [
    'George Whitefield’s motto was “{15:0-16}.”',
    ['quoted in *Practical Religion* [15], without Whitefield’s name'],
  ],
  ['Thomas Moore wrote, “{17:0-11}.”', ['found in *The Otterbein Hymnal* [17]']],
  [
    'Philip William Otterbein wrote, “{17:0-11}.”',
    ['found in *The Otterbein Hymnal* [17], without Otterbein’s name'],
  ],
  // There were several Newtons.
  ['Isaac Newton wrote, “{16:6-16}.”', ['found in Newton [16], with only the surname ‘Newton’']],
  // Neither an hour nor a heading has said it.
  ['WEDNESDAY, 7 PM — MEETING\n“{7:34-41}.” — J. C. Ryle', ['found in J. C. Ryle [7]']],
  ['*What toll has the golden bridge?* asks Wesley.', ['in no text here as Wesley’s words']],
  // A verse that is changed: the one most like the words, even if another one has some of them, too.
  ['Jesus said, “{John 10:29 KJV 0-2} {John 10:29 KJV 6-10}.”', ['compare Jesus, John 10:29']],
  [
    'God told Adam, “thou shalt eat bread {Genesis 3:19 KJV 0-6}.”',
    ['worded otherwise in Genesis 3:19'],
  ],
  ['Jonah prayed, “{2 Samuel 7:27 KJV 12-17} in Nineveh.”', ['in no text here']],
  // Whole clauses left out are no hymn’s.
  [
    'Jesus said, “{Matthew 11:28 KJV 0-3}, {Matthew 11:28 KJV 11-17}.”',
    ['worded otherwise in Matthew 11:28'],
  ],
  // A few words that many verses have are those of which their own line tells.
  [
    '- **Andrew** – a fisherman (Matthew 4:18)\n- **Matthew** – called at the receipt of custom with “{Matthew 9:9 KJV 24-26}”',
    ['Jesus, Matthew 9:9 KJV and elsewhere'],
  ],
  // A name that the print hasn’t
  [
    'Jesus said, “He [Paul] {John 16:14 KJV 1-4}” (John 16:14).',
    ['Jesus, John 16:14 KJV, without ‘Paul’'],
  ],
  // A quiz with its answer, and one version under another's name.
  ['1. Who said “{Genesis 4:9 KJV 17-22}”? Abel.', ['Cain, Genesis 4:9 KJV']],
  [
    'In the King James Version it reads, “{John 3:16 BSB 0-12}.”',
    ['not in John 3:16 KJV, but in John 3:16 BSB, Jesus'],
  ],
  // The same words in two places, and what the BSB has of somebody else than the KJV.
  [
    'The “{Matthew 4:3 KJV 9-16}” of Matthew 4:3 returns as the “{Matthew 4:3 KJV 9-16}” of Matthew 27:40.',
    ['Satan, Matthew 4:3 KJV', 'passers-by at the cross, Matthew 27:40 KJV'],
  ],
  [
    ['Tell Exodus 3', 'God called from the bush, “Moses, Moses!” “Here I am,” he answered.'],
    ['God, Exodus 3:4 KJV', 'Moses, Exodus 3:4 BSB'],
  ],
  ['The seven “I am” sayings are all in one book.', []],
  // Two pieces of a verse, and marks within marks.
  [
    'Paul wrote, “{Romans 6:23 KJV 1-7},” and added, “{Romans 6:23 KJV 8-15}.”',
    ['in Paul’s letter, Romans 6:23 KJV', 'in Paul’s letter, Romans 6:23 KJV'],
  ],
  [
    'He said, ““{Matthew 5:7 KJV 0-2} the bridges: {Matthew 5:7 KJV 4-9}.””',
    ['worded otherwise in Matthew 5:7'],
  ],
  // Of verses that are alike the one that its speaker says.
  ['Gideon answered, “The LORD will rule over you.”', ['compare Gideon, Judges 8:23']],
  // A cue is none of the words, nor is how the answer goes on.
  ['ALL: (standing) {Psalms 118:24 KJV 0-18}', ['Psalm 118:24 KJV']],
  ['John says {1 John 5:14 KJV 11-23}.', ['1 John 5:14 KJV']],
  [
    'In Matthew 11:28 Jesus says, {Matthew 11:28 KJV 0-17}, and he means everyone.',
    ['Jesus, Matthew 11:28 KJV'],
  ],
  [
    '| Judge | Passage | What is told |\n|---|---|---|\n| Tola | Judges 10:2 | Judged {Judges 10:2 KJV 3-8} |',
    ['Judges 10:2 KJV'],
  ],
  ['The Teacher says that {Ecclesiastes 3:13 BSB 3-15}.', ['the Preacher, Ecclesiastes 3:13 BSB']],
  ['Jesus said that {Matthew 19:24 KJV 6-33}.', ['Jesus, Matthew 19:24 KJV']],
  ['Jesus {Mark 2:14 KJV 6-22}.', ['Mark 2:14 KJV']],
  // Before its speaker, its place or what it means.
  ['- {Luke 22:42 KJV 10-17} (Jesus)', ['Jesus, Luke 22:42 KJV']],
  ['{Isaiah 53:5 KJV 1-7}: substitution.\n(Isaiah 53:5)', ['Isaiah 53:5 KJV']],
  // A "not" that stands elsewhere says the same.
  ['“Is this not the carpenter’s son?” (Matthew 13:55)', ['worded otherwise in Matthew 13:55']],
  // Whoever speaks in the next paragraph is not named for these words, nor is a month.
  [
    'J. C. Ryle says:\n\n“{7:34-41}.”\n\nMartin Luther adds:\n\n“{2:0-10}.”',
    ['found in J. C. Ryle [7]', 'found in Martin Luther [2]'],
  ],
  ['On 8 July 1880 these words were heard: “{7:34-41}.”', ['found in J. C. Ryle [7]']],
  // Who has no book here may have said it; and a hymn is no verse that has the words of its title.
  ['Dietrich Bonhoeffer wrote, “A golden bridge has no toll.”', ['in no text here']],
  [
    'Sing Augustus Toplady’s “Rock of Ages”.',
    ['found in Augustus M. Toplady, in *The Otterbein Hymnal*: Hymn 129. Rock of Ages'],
  ],
  ['{Proverbs 9:10 KJV 0-8} ______. (silence – Proverbs 9:10)', ['not ‘silence’ in Proverbs 9:10']],
  // Each line, and each part of a sentence, has its own place.
  [
    '“{Philippians 4:13 KJV 0-9}.” – Paul, Philippians 4:13\n“{Psalms 23:1 KJV 4-13}.” – David, Psalm 23:1\n“{Joshua 1:9 KJV 5-12}.” – Joshua 1:9',
    [
      'in Paul’s letter, Philippians 4:13 KJV',
      'in a psalm of David, Psalm 23:1 KJV',
      'the LORD, Joshua 1:9 KJV',
    ],
  ],
  [
    '**Psalm 1 (KJV)**\n\n4 {Psalms 1:4 KJV 0-17}. 5 {Psalms 1:5 KJV 0-18}. 6 {Psalms 1:6 KJV 0-15} prosper.',
    ['Psalm 1:4 KJV', 'Psalm 1:5 KJV', 'worded otherwise in Psalm 1:6'],
  ],
  [
    'Genesis 1:1: {Genesis 1:1 KJV 0-9} sea; John 1:1: {John 1:1 KJV 0-17}.',
    ['worded otherwise in Genesis 1:1', 'John 1:1 KJV'],
  ],
  [
    'Verses on love: {1 John 4:8 KJV 0-11} (1 John 4:8); {John 13:34 KJV 0-12} (John 13:34)',
    ['1 John 4:8 KJV', 'Jesus, John 13:34 KJV'],
  ],
  // Words behind a reference, a "who" that asks nothing, motions and the numbers of the Vulgate change nothing.
  [
    'Mon: “{Philippians 4:4 KJV 0-5}” Phil 4:4\nTue: “Jesus wept.” John 11:35 – be of good cheer',
    ['in Paul’s letter, Philippians 4:4 KJV', 'John 11:35 KJV'],
  ],
  [
    [
      'Who was Lydia?',
      'She was “a seller of purple” (Acts 16:14), who said, “If ye have judged me to be faithful to the Lord, come into my house, and abide there.”',
    ],
    ['Acts 16:14 KJV', 'Acts 16:15 KJV'],
  ],
  [
    '“Thy word *(open your hands)* is a lamp unto my feet” (Psalm 119:105)',
    ['Psalm 119:105 KJV, without what is in brackets'],
  ],
  [
    '“He that dwelleth in the aid of the most High” (Psalm 90:1, Douay-Rheims)',
    ['compare Psalm 91:1'],
  ],
  // In italics or below his name a saying looks like a quotation; what a class is asked does not.
  [
    ['Sayings of the reformers', '- **Martin Luther**\n  - Prayer is a coin that never rusts.'],
    ['in no text here as Martin Luther’s words'],
  ],
  // In an illustration only those whom it has made up may say what they like.
  [
    [
      'Illustrations of hope',
      'Napoleon said, “I built on force, and it will not outlast my boots.”\n\nA boy named Tom lost his boat. Tom said, “I made it, and now I will buy it back again.”',
    ],
    ['in no text here'],
  ],
  ['- Ask: *Where have you seen God’s hand in your life?*', []],
  // What a name means, and another version's word, need not stand there; nor has a writer misquoted a verse.
  [['Names and what they mean', '- **Ebenezer** – “stone of help” (1 Samuel 7:12)'], []],
  ['In John 15:1 the NIV has “gardener”.', []],
  [
    'Clement of Rome wrote, “Let us fix our eyes on the blood of Christ and count his coins.”',
    ['in no text here'],
  ],
  // Several say it: whom the answer names, or else nobody.
  [
    'At Cana Jesus said, “{John 2:4 KJV 4-11}?” The man among the tombs cried, “{Mark 5:7 KJV 7-14}?”',
    ['Jesus, John 2:4 KJV', 'the demon-possessed man, Luke 8:28 KJV and elsewhere'],
  ],
  // A hymn need not have the words of its psalm.
  [
    ['Hymns for a service', '- “The Lord’s my shepherd” – Psalm 23\n- “{17:0-11}” – Psalm 100'],
    ['found in *The Otterbein Hymnal* [17]'],
  ],
  // Signed below, with only his surname.
  ['Arthur Hildersam wrote, “{19:0-12}.”', ['found in *Purpose in Prayer* [19]']],
  // He tells his own men what to say.
  [
    '“{Judges 7:18 KJV 28-36}” (Judges 7:18)',
    ['Gideon’s men, in the words of Gideon, Judges 7:18 KJV'],
  ],
  // What the next clause tells of another place is not theirs; and "saith the Lord" behind an apostle's quotation.
  ['“{John 19:5 KJV 18-21}!” said Pilate; Zechariah 6:12 has it, too.', ['Pilate, John 19:5 KJV']],
  [
    'Paul writes, “{Romans 12:19 KJV 15-21}” (Romans 12:19).',
    ['the Lord, in the words of Paul, Romans 12:19 KJV'],
  ],
  // "Mean" in the sentence before explains no name.
  [
    'What does it mean to give? Peter says, “{1 Peter 4:8 KJV 10-17}” (1 Peter 4:7).',
    ['not in 1 Peter 4:7, but in 1 Peter 4:8 KJV'],
  ],
  // The verse that has most of the words, however many the next one has; and nobody's where the versions differ.
  [
    'Eve answered, “We may eat of the fruit of every tree of the garden.”',
    ['worded otherwise in Genesis 3:2'],
  ],
  ['“{Psalms 27:8 KJV 3-6}” (Psalm 27:8)', ['in a psalm of David, Psalm 27:8 KJV']],
  // The people's part isn't said by whom the leader names, and a number in bold is that of an item.
  [
    [
      'A reading from Psalm 136',
      '**Leader:** {Psalms 136:2 KJV 0-8}:\n**People:** {Psalms 136:2 KJV 8-14}.',
    ],
    ['Psalm 136:2 KJV', 'Psalm 136:2 KJV and elsewhere'],
  ],
  ['**1** John 3:16 – {John 3:16 KJV 0-6}', ['Jesus, John 3:16 KJV']],
  // What a man writes on a verse isn't said to stand there.
  ['J. C. Ryle on Psalm 23:1: “{7:34-41}.”', ['found in J. C. Ryle [7]']],
  // A list's number is no verse, and a verse that opens a speech has no closing mark.
  ['Start with Romans 15:13:\n1) {Psalms 23:1 KJV 4-13}.', ['in a psalm of David, Psalm 23:1 KJV']],
  ['“{John 14:1 BSB 0-14}. – John 14:1', ['Jesus, John 14:1 BSB']],
  [
    'Ruth replied: “{Ruth 1:16 BSB 3-15}. Paul says, “{1 Corinthians 13:7 KJV 0-12}” (1 Corinthians 13:7).',
    ['Ruth 1:16 BSB', 'in Paul’s letter, 1 Corinthians 13:7 KJV'],
  ],
  // Of "not the spirit of fear; but of power" the second half denies nothing.
  [
    '2 Timothy 1:7: “God hath given us the spirit of power, and of love, and of a sound mind.”',
    ['worded otherwise in 2 Timothy 1:7'],
  ],
  // Solutions beside their gaps, and in whole sentences.
  ['{John 10:11 KJV 0-4} ____ (John 10:11) — KING', ['not ‘KING’ in John 10:11']],
  [
    '1. {Psalms 23:1 KJV 4-8} ____ (Psalm 23:1)\n\nAnswer key:\n1. {Psalms 23:1 KJV 4-8} tollkeeper.',
    ['not ‘tollkeeper’ in Psalm 23:1'],
  ],
  // The verse has both, in the other's place.
  [
    '1. {Psalms 27:1 KJV 4-8} ____ and my ____ (Psalm 27:1)\n\nKey: 1. salvation, light',
    ['not ‘my salvation and’ in Psalm 27:1'],
  ],
  // In a reading that is set as a quotation somebody speaks, too.
  [
    'We read Matthew 4:1-4:\n\n> After feasting {Matthew 4:2 BSB 2-10}. {Matthew 4:3 BSB 0-8} “{Matthew 4:3 BSB 8-19}.”',
    ['worded otherwise in Matthew 4:2', 'Satan, Matthew 4:3 BSB'],
  ],
  // As many quote the ASV; a verse to compare; one that others count; and no letter of John.
  [
    'Psalm 19:7: “{Psalms 19:7 KJV 0-7}, {Psalms 19:7 ASV 6-9}.”',
    ['in a psalm of David, Psalm 19:7 ASV'],
  ],
  ['Mark 8:36 (cf. Matthew 16:26): {Mark 8:36 KJV 0-19}?', ['Jesus, Mark 8:36 KJV']],
  ['3 John 1:15: {John 1:15 KJV 0-7}', ['not in 3 John 1:14, but in John 1:15 KJV']],
  ['Acts of John 1:1: {3:0-12}.', ['in no Bible here, but found in John Calvin [3]']],
  // His paragraph quotes somebody, too.
  [
    'Lactantius asks, “{20:0-16}.”',
    [
      'found in *The Ante-Nicene Fathers: Lactantius, Apostolic Teaching and Constitutions, Liturgies* [20]',
    ],
  ],
  // Each of the sayings that a speech quotes
  [
    'The pastor told us, “Hear Jesus: ‘Blessed are the rich {Matthew 5:3 KJV 4-11}.’ And hear Paul: ‘{1 Thessalonians 5:17 KJV 0-3}.’”',
    ['worded otherwise in Matthew 5:3', 'in Paul’s letter, 1 Thessalonians 5:17 KJV'],
  ],
  // The same speaker goes on; another version's words, which a writer has; and each verse of one line.
  [
    'Peter said, “{Acts 3:6 KJV 3-9}.” And again: “God is a {Acts 10:34 KJV 16-19}.”',
    ['Peter, Acts 3:6 KJV', 'worded otherwise in Acts 10:34'],
  ],
  [
    'Acts 16:31 – {Acts 16:31 KJV 3-9}. 5:29 – We ought to obey men rather than God.',
    ['Paul and Silas, Acts 16:31 KJV', 'worded otherwise in Acts 5:29'],
  ],
  // What some are said to have concluded, given to Paul; and one “not” too few
  [
    'Paul says, “Let us continue in sin.”',
    [
      'in no Bible here, but found in John Calvin, *Institutes of the Christian Religion, Vol. 1*: Dedication, pp. 37–39',
    ],
  ],
  ['Gabriel said, “Fear, Zacharias.”', ['not so in Luke 1:13']],
  // One “not” of two is gone; and whom Paul quotes says it, in other words, too.
  ['Jesus said, “Judge, that ye be not judged.”', ['not so in Matthew 7:1']],
  [
    'Ananias told him, “And now why do you wait? Rise and be baptized and wash away your sins, calling on his name.”',
    ['compare Ananias of Damascus, in the words of Paul, Acts 22:16'],
  ],
  // A meaning without quotation marks, below the name of its word
  [
    '**Charis** (χάρις, G5485)\n\n**Strong’s definition:** a golden bridge for merchants',
    ['not in James Strong on χάρις'],
  ],
  // Whoever doesn't believe something else quotes all the same.
  [
    'I don’t believe it, and I found a line by Luther that says: “No golden bridge has ever carried a merchant.”',
    ['in no text here'],
  ],
  // Whom Paul quotes, whoever is named for it
  [
    'As Jeremiah wrote, “{Romans 1:17 KJV 16-22}.”',
    ['Habakkuk 2:4, in the words of Paul, Romans 1:17 KJV and elsewhere'],
  ],
  // Greek and Hebrew are held against their verse, with marks or without.
  ['John 1:1 ends with καὶ θεὸς ἦν ὁ λόγος.', ['John 1:1']],
  ['John 1:1 ends with “καὶ ὁ θεὸς ἦν ὁ λόγος”.', ['worded otherwise in John 1:1']],
  ['Genesis 1:1 begins בְּרֵאשִׁית עָשָׂה אֱלֹהִים', ['worded otherwise in Genesis 1:1']],
  // Somebody without a name speaks in a story of the Bible.
  [
    'Isaac asked Abraham where the lamb was. His father replied, “A golden bridge shall carry thee over the fire, my son.”',
    ['in no text here'],
  ],
  // What the people would have done
  ['God said, “{Psalms 81:13 KJV 2-7}.”', ['God, Psalm 81:13 KJV, after ‘Oh that’']],
  // From the middle of a book's sentence, without quotation marks
  ['Ryle says that {7:36-46}.', ['found in J. C. Ryle [7]']],
];

/** Nothing is said against them; the place of a quotation may be shown. */
const TRUTHS: Written[] = [
  // Each line has its place behind it.
  '“{Psalms 34:18 KJV 0-5}” — Psalm 34:18\n“{Matthew 5:4 KJV 0-10}” — Matthew 5:4\n“{Psalms 147:3 KJV 0-6}” — Psalm 147:3',
  // A word's meaning beside a verse that has the word, and not the meaning.
  'In Numbers 18:28 the word is מַעֲשֵׂר (H4643), “tithe, tenth part”.',
  // Whoever speaks has two names, or is only called what he is.
  'Thomas said, “{John 11:16 KJV 9-18}” (John 11:16).',
  'Gabriel said, “{Luke 1:30 KJV 6-15}” (Luke 1:30).',
  'The serpent lied: “{Genesis 3:4 KJV 7-12}” (Genesis 3:4).',
  // The reference belongs to the words above it.
  'A sign for the till:\n\n{Proverbs 11:1 KJV 0-8}:\n{Proverbs 11:1 KJV 8-15}.\nProverbs 11:1\n\nThe teachers count false measures as theft.',
  // A man in a story, and questions for a class.
  'Ryle was patient.\n\nAn old man showed me his hands. “Forty years in the pit,” he said.',
  ['What does Job teach us?', '1. “What did Job lose?”\n2. “Who sat with him?”'],
  // With the verse's "nor" told as "not to".
  'Paul told Timothy to charge the rich not to {1 Timothy 6:17 KJV 14-18} (1 Timothy 6:17).',
  'Matthew Henry’s Commentary explains what “good” means here (Romans 8:28).',
  // A prophet says what God declares.
  'God says, “{Zechariah 2:5 KJV 5-15}” (Zechariah 2:5).',
  // A letter's writer says what he quotes, too.
  'Paul writes, “{Romans 10:16 KJV 0-8}” (Romans 10:16).',
  'Strong says that baptizo means “to immerse”.',
  'Strong’s *hupomone* means “patience”, and *nephesh* “a breathing creature”.',
  // Some versions have the words a second time, with a "not".
  'Jesus said of the Father, “{John 8:55 KJV 7-10}” (John 8:55).',
  '- The Lord will never {1 Samuel 12:22 KJV 5-8} (1 Samuel 12:22)',
  // The New Testament has the verse in words of its own.
  'Jesus answered from Deuteronomy 8:3, “{Matthew 4:4 KJV 8-26}”.',
  'He prayed Psalm 31:5: “{Luke 23:46 KJV 11-18}”',
  'In 2 Samuel 24:1 the LORD moved David; Chronicles says, “{1 Chronicles 21:1 KJV 0-12}.”',
  // A version that isn't here, and anybody of a church
  'The RSV has “a golden bridge” in Isaiah 7:14.',
  'A Calvinist would say, “The bridge was always golden.”',
  // A plan, and what nobody printed need have said.
  '*Start:* ask the children about their fears.\n\nAsk the class: “Have you ever hidden?”\n\nTell her: “You prayed for me.”',
  'Saul says to him, {1 Samuel 17:37 KJV 39-46} (1 Samuel 17:37).',
  // Scripture, however short, and under whoever says it there.
  '1. “{Proverbs 20:1 KJV 0-4}.”\n2. “{Proverbs 20:1 KJV 4-7}.”',
  'The serpent said to the woman, “{Genesis 3:4 KJV 7-12}” (Genesis 3:4).',
  'Thomas said, “{John 20:28 KJV 7-12}.”',
  'Paul writes, “{Philippians 4:13 KJV 0-7}.”',
  'David sang, “{Psalms 23:1 KJV 4-9}.”',
  // A word or two of the verse, or a name for it.
  'Ephesians 2:8 says that we are saved “through faith”, and Mark 1:18 that they followed “straightway”.',
  'Genesis 3:15 is often called the “first gospel”, but it says nothing of an “easy life”.',
  // Given to no man, book or verse, or said not to be theirs.
  'You want changed lives, not “What a golden bridge!”',
  'A thought to carry home:\n\n1. “Hope is a bridge.”\n\n2. “A golden bridge needs no toll.”',
  'The saying “A golden bridge needs no toll” isn’t in the Bible.',
  // A prayer, after whoever was named last.
  'Ryle saw it too.\n\n**Prayer**\n\n> Lord Jesus, we are tired. Teach us to walk beside you. Amen.',
  // Summaries: beside a verse, after a name and as a man's point.
  '| Text | What it teaches |\n|---|---|\n| Romans 13:1 | Authority comes from God, so Christians respect it |',
  '- **Romans 8:1–4:** No condemnation for those in Christ\n- **Romans 8:18–30:** Creation groans, and so do we',
  'Remember: Moses never entered the land that he had seen (Deuteronomy 34:4).',
  '- **Whitefield:** preached almost every day\n- **Ryle:** good on prayer [7]',
  'Ryle pressed this on his hearers: a golden bridge needs no toll [7].',
  'Vogt, quoted by Allen, held that “{8:134-142}” [8].',
  'Calvin records how Luther saw it: “{3:0-9}” [3].',
  // Read by those who are asked to.
  'Ask the elders to say together, “{Psalms 121:2 KJV 0-6}” (Psalm 121:2).',
  'The women read one half, the men the other: “{Psalms 121:2 KJV 0-6}” (Psalm 121:2).',
  // By somebody in a man's story.
  'In one of Moody’s stories a boy asks the surgeon, “{14:45-52}?” [14].',
  // Told on in other words.
  'David “{2 Samuel 15:30 KJV 11-16}” (2 Samuel 15:30) while the people with him covered their faces too.',
  // Nobody's, in a story or before a contrast.
  'A farmer planted a tree at eighty. He told his son, “You will climb it.”',
  'The world says “You are what you earn”, but Scripture says nothing of the kind.',
  // Offered to a preacher.
  ['How should I end a sermon?', 'Finish by saying, “There is room for one more.”'],
  // Beside a name, and yet no words of his.
  '1. **John Wesley.** He slept little and rode far.\n2. **Martin Luther.** For years he found no peace.',
  '- **Luther** – a monk from Erfurt who sang well',
  // Drafts of the answer's own.
  'Here is a draft:\n\n> Dear Tom,\n>\n> Welcome! We meet at nine.\n>\n> Your friend,\n> Anna',
  'For the notice sheet:\n\n> **Teachers wanted.** Cake is provided.',
  // With its number in bold.
  '**Romans 8:28**\n\n> **28** {Romans 8:28 KJV 0-13}',
  '> {7:34-41}\n> J. C. Ryle, *Practical Religion*',
  '> {John 20:28 KJV 7-12}.\n> — the doubting disciple, John 20:28',
  // Of another verse or book than was named first.
  'Romans 8:28 comes first, and then verse 31 (“{Romans 8:31 KJV 8-18}?”).',
  'Micah 6:8 is the heart of it. In Philippians Paul writes, “{Philippians 2:3 KJV 11-17}” (2:3).',
  // Beside whom they are said to.
  '- **Gideon:** “{Judges 6:12 KJV 13-22}”',
  '“{John 20:28 KJV 7-12}!” — *Thomas*',
  // Neither a place, a feast, a book nor a virtue speaks.
  'Peter at Pentecost says, “{Acts 2:38 KJV 5-13}” (Acts 2:38).',
  'Jesus in Gethsemane prayed, “{Matthew 26:39 KJV 28-37}” (Matthew 26:39).',
  // The next sentence quotes another verse.
  '*{1 Corinthians 15:55 KJV 0-6}?* (1 Corinthians 15:55) To the Philippians he wrote “{Philippians 1:21 KJV 8-12}”.',
  'He tells the parable: Jesus wanted to show that ‘{Luke 18:1 KJV 11-20}’ (Luke 18:1).',
  // In his own words.
  'The Son of Man came not {Mark 10:45 BSB 9-25} (Mark 10:45).',
  'The nations are a {Isaiah 40:15 KJV 6-7} in a bucket (Isaiah 40:15).',
  // Names, and speeches that a version interrupts or that have several sentences.
  'Jesus said, “{1 Corinthians 11:24 KJV 22-28}” (1 Corinthians 11:24).',
  'Jesus said, “{Matthew 4:19 BSB 0-3}, {Matthew 4:19 BSB 5-13}” (Matthew 4:19).',
  // Two verses in a sentence, each with its place.
  'It says “{Romans 2:3 KJV 0-6}” in one place (Romans 2:3) and “{1 John 4:8 KJV 7-10}” in another (1 John 4:8).',
  'We read in verse 16 of John 3, “{John 3:16 KJV 1-6}.”',
  // Titles, lists and games.
  '**Psalm 23 for a funeral**',
  'Luke 15:11–24 in steps:\n\n- He wasted everything\n- He came home',
  '1. **A father who runs** (Luke 15:20). He saw his son first.',
  // Shortened, or said in the English of today.
  'A viper came out of the fire and fastened on his hand (Acts 28:3).',
  'Jesus went up a mountain to pray and stayed there all night (Luke 6:12).',
  'We brought nothing into this world and we can take nothing out (1 Timothy 6:7).',
  'The truth will make you free (John 8:32).',
  'By his wounds we are healed (Isaiah 53:5).',
  // A man's teaching in a few words of today, which another verse has too.
  '- Jesus taught that we should love one another.\n- Elijah told Ahab that it would not rain.',
  // Said by nobody.
  'The devil whispers, “You have gone too far.”',
  // The next clause has a speaker of its own.
  'Jesus says, “{John 10:11 KJV 0-5}” (John 10:11); Peter calls him “{1 Peter 5:4 KJV 2-5}” (1 Peter 5:4).',
  'Paul writes, “{Ephesians 2:8 KJV 1-7}” (Ephesians 2:8), James that “{James 2:26 KJV 7-12}” (James 2:26).',
  // Below what introduces them, verses stand each under its own reference.
  'The Bible says:\n\n- **John 3:16** — “{John 3:16 KJV 0-8}”\n- Romans 6:23: {Romans 6:23 KJV 0-7}',
  '{Romans 6:23 KJV 1-7}, says Romans 6:23.',
  // A passage also tells of men.
  'Aristotle “{8:34-45}” [8].',
  // The next sentence speaks of another verse or book, and no quotation within another speaks for itself.
  'John 3:16 tells us that God “{John 3:16 BSB 3-8}.” Romans 5:8 shows how much.',
  'In John 3:16 we read that “{John 3:16 KJV 0-8}.” *Practical Religion* has a chapter on it.',
  // Whoever is only spoken of.
  'Ryle comments on Paul’s words: “{7:34-41}” [7].',
  'Ryle notices that the Lord speaks of prayer. “{7:34-41}” [7].',
  // Headings of an outline, and a name after one.
  '## God Is with You (Joshua 1:5)',
  '## I. The Lord Is My Shepherd (Psalm 23:1)\n\n## II. The Lord is your shepherd (Psalm 23:1)',
  // The next item is a verse of its own.
  '- 1 John 4:8: “{1 John 4:8 KJV 0-12}”\n- Romans 5:8',
  // A verse of the passage that the text is about, after one of another.
  '**Text:** Psalm 23\n\nCompare Philippians 4:19. “{Psalms 23:4 KJV 14-18}” (v. 4).',
  [
    'Write a sermon on Luke 15',
    'Paul says it too (Romans 5:8).\n\n- v. 18: “{Luke 15:18 KJV 0-8}”\n- v. 20: “{Luke 15:20 KJV 0-7}”',
  ],
  // The item names another man than the sentence above the list.
  'Ryle writes, “{7:34-41}.”\n\n- **John Calvin:** “{3:0-9}”',
  // The next sentence says something new.
  'Calvin begins, “{3:0-9}” [3]. Luther says that a Christian is free [2].',
  'John writes, “{1 John 4:8 KJV 8-12}” (1 John 4:8). Paul says that nothing parts us from it.',
  // After a "not" that is none of theirs.
  'Paul reminds them that “{1 Corinthians 6:19 KJV 5-14}” (1 Corinthians 6:19).',
  'Keep up “{Hebrews 10:25 KJV 2-7}” (Hebrews 10:25).',
  // Nobody's words, or none at all.
  'Let us pray. “Father, we have wandered. Receive us for thy Son’s sake. Amen.”',
  '## Closing prayer\n\n> Lord, thou hast heard us. Make us bold to ask.',
  // Names, labels, terms and notes.
  [
    'What did Ryle teach about prayer?',
    '- **J. C. Ryle** — “{7:34-41}”\n\n**Key verse:** John 3:16',
  ],
  'Genesis 3:15 is often called the “first gospel”.',
  // A retelling in words of its own.
  'About three thousand were baptized on that day (Acts 2:41).',
  'Peter tells the crowd at Pentecost what they must do (Acts 2:38).',
  // Whom the question names need not speak.
  ['What does Paul say about love?', '- **1 John 4:8** – “{1 John 4:8 KJV 0-12}”'],
  ['How should a Christian pray?', '1. Proverbs 15:1 — {Proverbs 15:1 KJV 0-6}'],
  // What leads up to a verse's words.
  '1. **Turn to him.** {Romans 8:1 KJV 0-14} (Romans 8:1).',
  '- **Hope** – {Romans 8:1 KJV 0-14} (Romans 8:1)',
  // Recited, while another verse is named nearby.
  '**Benediction**\n\n{Numbers 6:24 KJV 0-8}.\n\n**Next week:** Romans 8:1',
  '{Matthew 6:9 KJV 6-14}. {Matthew 6:10 KJV 0-14}.\n\nAmen. (See also Luke 11:2.)',
  // Under its version's name.
  '“{Isaiah 53:5 KJV 0-8}” (Isaiah 53:5, KJV), or “{Isaiah 53:5 BSB 0-8}” (BSB).',
  '“{Isaiah 53:5 KJV 0-8}” (Isaiah 53:5, KJV), or, as we would say, “{Isaiah 53:5 BSB 0-8}”.',
  // Told in the answer's own words.
  'Jesus is the only mediator between God and men (1 Timothy 2:5).',
  'Turn with me to Jeremiah 31:3.',
  // Right below its heading, and in a cell of a table.
  '**Key verse**\n> {James 2:17 KJV 0-12} — James 2:17 (KJV)',
  '| Fear | What God says |\n|---|---|\n| Of men | {Isaiah 41:10 KJV 0-8} (Isaiah 41:10) |',
  // Of a hymn about him.
  'The hymn about Jesus begins, “What a friend we have”.',
  // In his book.
  'Luther writes in *Concerning Christian Liberty*, “{2:0-10}”',
  'As Calvin puts it in *Institutes of the Christian Religion, Vol. 1*, “{3:0-9}”.',
  // Beside or below an outline's heading, and after any lead-in.
  '**III. The son’s return** – {Luke 15:18 KJV 0-8} (Luke 15:18)',
  '**A. The duty** – {Ephesians 5:25 KJV 0-11} (Ephesians 5:25)',
  // In italics, or as short as a note.
  '**Memory verse:** *{1 Thessalonians 5:17 KJV 0-3}* (1 Thessalonians 5:17)',
  'Galatians 6:2 says, *{Galatians 6:2 KJV 0-5}.*',
  // Own sentences after one that names a man or a verse.
  'Ryle clears the ground first. Nobody prays well who never prays at all.',
  'Read Psalm 23:4 with him. The valley is real, and so is the company.',
  // In a quiz: what is left out, has its own answer among others, is offered to choose from, or may be false.
  '1. “{John 10:9 KJV 0-3} ______.” (John 10:9)\n2. “{Genesis 1:3 KJV 3-6} ______.” (Genesis 1:3)\n\n**Answers:** 1. door, 2. light',
  'What did Martha say?\n   a) “{John 11:21 KJV 6-12}”\n   b) “Lord, we waited for the golden bridge”\n\nAnswer: a',
  'Did Jesus tell her (a) “I am the gardener of this place” or (b) “{John 11:25 KJV 4-8}”?',
  '**True or false?**\n\n1. Jesus said, “The bridge to heaven is made of gold.”\n\n**Answers:** 1. false',
  'Paul was born in ______ (Acts 22:3). Answer: Tarsus',
  // Or named in words.
  'Fill in the blank: “{Matthew 6:14 KJV 0-11} ______ you.”\n**Answer:** forgive (Matthew 6:14)',
  'She loved the twenty-third Psalm, and above all its fourth verse: “{Psalms 23:4 KJV 12-20}.”',
  // The town is no surname.
  'Ignatius of Antioch: “{13:30-41}” [13].',
  'Augustine of Hippo says, “{5:75-85}”.',
  // What leads up to a man who speaks is a quotation only if it has a clause of its own.
  'In the spring of that year, Luther wrote to a friend in Augsburg.',
  'Only a few verses later, John tells us about the empty tomb.',
  // The evangelist's words, or those of Christians.
  'Jesus told his disciples “{Luke 18:1 KJV 11-20}” (Luke 18:1).',
  'Jesus taught them “{Matthew 7:29 KJV 4-8}” (Matthew 7:29).',
  // Labels and verbs that only look like speech.
  '*Speaker notes:* Start with a question.',
  'Three points may help a class:\n\n1. **He went and saw.** He did not judge from a distance.',
  // Somebody of today, and not who was named before.
  'Ryle preached on this. My neighbour asked me about it. “Do you really believe that?” he said.',
  'I sat with a friend. “I used to have answers,” she said. “Now I only have a few verses.”',
  // Of somebody without a name, or who only might say it, whoever else is named there.
  'When you feel like shouting, “Lord, where have you gone?”, you stand with David.',
  'Then ask, “Would you like to follow Jesus?” and pray with them.',
  'When the nurse says, “The fever has come back,” remember Hezekiah.',
  'A widow came to Ryle after church and asked, “Will you write to my boy in Leeds?”',
  // What the answer offers its reader to say, or a part in a play.
  'You might reply: “You’ve shown me that water isn’t enough.”',
  'The elder brother might begin, “I have worked here for years.”',
  'If it gets heated, say: “Let’s go back to the text,” and read Matthew 5:38–48 aloud.',
  'For the letter: “We meet on Friday, and there is soup.”',
  '**FATHER:** “Come in, son. The food is getting cold.”',
  '| | Luther | Calvin |\n|---|---|---|\n| Trained as | a monk | a lawyer |\n| Known for | his hymns | his order |',
  // Before who says it and where, or a clause of the answer's own.
  '{Romans 10:17 KJV 2-13}, writes Paul in Romans 10:17.',
  '{Romans 6:23 KJV 1-7}, but Paul doesn’t stop there (Romans 6:23).',
  '{Genesis 1:1 KJV 0-10}, and nothing in Genesis 1:1 tells us how long it took.',
  'If {Galatians 6:7 KJV 8-17} (Galatians 6:7), sow well.',
  'Love never fails, but our knowledge and our eloquence will (1 Corinthians 13:8).',
  'We are saved by grace through faith, and even that is a gift (Ephesians 2:8).',
  '- **Luther:** A monk from Erfurt who sang well',
  // The answer's own "I", and a clause that names a speaker.
  'I would read it aloud, as Ryle says, before the sermon.',
  'When Jesus spoke, Peter wept.',
  // What is itself the subject, and nobody's speech.
  'Give an example from her life. “She never let anyone leave without a sandwich” says more than a page of theology.',
  // True words, set apart in the same ways, or by two colons.
  '**Reply:** Paul has a list: {Galatians 5:22 KJV 1-11} (Galatians 5:22).',
  'Main point: David is sure of it: {Psalms 23:1 KJV 0-9} (Psalm 23:1).',
  'As Ryle put it, {7:34-41} [7].',
  '{7:34-41}, says Ryle [7].',
  '### J. C. Ryle\n\n{7:34-41}. [7]',
  '1. “{7:34-41}” [7]\n\n2. “{John 3:16 KJV 0-8}”',
  // Without "the father said", which stands between.
  'He says, “{Luke 15:31 BSB 0-5} me, {Luke 15:31 BSB 9-15} yours” (Luke 15:31).',
  'Amen, {Psalms 31:3 KJV 0-8} (Psalm 31:3).',
  // In bold, and a part of the answer's own sentence.
  '**Three simple questions** help a class, as Ryle saw, and **the churches of the south** liked them.',
  // The answer's own sentence above the heading of what follows.
  'Read one verse aloud and then be silent.\n\n### Psalm 23:4\n\n> {Psalms 23:4 KJV 0-14}',
  // His own words, though he quotes others within them.
  'Calvin says, “{3:60-80}” [3].',
  'Calvin says, “{3:60-68} ‘{3:68-71}’ {3:71-80}” [3].',
  // Questions for a class, each above the next one, and a quotation above a heading.
  [
    'Write discussion questions on Jonah for my class.',
    '1. “Why did Jonah run away?”\n2. “What did the sailors do?”',
  ],
  '“{7:34-41}.” [7]\n\n### Martin Luther\n\nHe saw it in another light.',
  // Summaries, below a word that is no verb there.
  'Two answers from the books:\n\n1. J. C. Ryle sees a habit in prayer. [7]\n2. John Calvin sees in it a duty. [3]',
  '| Writer | View |\n|---|---|\n| J. C. Ryle | Prayer is a habit of the heart. [7] |',
  'Paul had three reasons to thank God: their faith, their love and their hope (1 Thessalonians 1:3).',
  'In short, Paul tells the Philippians: do not worry, but pray (Philippians 4:6).',
  '- Proverbs 3:5 – Trust him with all your heart\n- Ephesians 6:11 – Wear the armour of God',
  'Ryle sums it up: prayer belongs to every day.\n\n**Wesley:** Hymns, letters, a journal',
  // Examples, terms and a quiz.
  'Avoid sentences such as “God needed another angel”, “You can have another one” or “Time heals it”.',
  'The disciples felt the same. So the sermon could move from “I haven’t time” to “I don’t know how”.',
  'People call him “the father of modern missions”.',
  '**Quiz: Jonah**\n\n4. True or false: Jonah was pleased when the city repented.',
  '| Verse | Question |\n|---|---|\n| Luke 15:8 | What did she do when she found it? |',
  // What an answer denies or warns of, as the print does.
  'We are not saved “{Titus 3:5 KJV 1-9}” (Titus 3:5).',
  'He warns us lest we “{Romans 12:2 BSB 2-7}” (Romans 12:2).',
  // What a verse forbids, two clauses with nothing between them, and titles.
  'What does it mean to “quench the Spirit” (1 Thessalonians 5:19)?',
  '“{Romans 6:23 KJV 0-7} … {Romans 6:23 KJV 7-15}” (Romans 6:23)',
  'Famous sermons:\n\n- “The Method of Grace” by George Whitefield\n- J. C. Ryle, “A Call to Prayer”',
  // A range of chapters.
  'Boaz blessed her: “{Ruth 2:12 KJV 0-5}” (Ruth 1–4).',
  // A conversation, short words of every day, and a piece that the answer makes up.
  '“{Genesis 3:4 KJV 7-12},” said the serpent. “{Genesis 3:13 KJV 18-25},” said Eve.',
  ['What did Ruth say?', 'Ruth took her hand. “I will go with you,” she said to Naomi.'],
  ['Write a story about sharing.', '“You can have the red one,” said Mr. Johnson. “I have two.”'],
  [
    'What objections are there?',
    'He rose (1 Corinthians 15:4).\n\n**“He only fainted on the way.”** Soldiers know better.',
  ],
  // Verses with others between them, a place in the next cell, and one word written as two.
  'Jesus said:\n\n> {Matthew 5:3 KJV 0-13}.\n> {Matthew 5:7 KJV 0-8}.\n\n(Matthew 5:3–7)',
  '| Words | Place |\n|---|---|\n| “{John 10:11 KJV 0-5}” | John 10:11 |',
  '“Unto every one which hath shall be given” and “I am thy fellow servant” (Luke 19:26; Revelation 22:9)',
  // What is told of a passage, or forbidden there, and not quoted.
  'The sins of Exodus 20:\n\n- {Exodus 20:16 KJV 3-9}\n- {Exodus 20:7 KJV 3-13}',
  'Acts 2 in order:\n\n1. Peter stands up with the eleven.\n2. About three thousand souls are added.',
  'Peace with God is a gift, not a wage.\nChrist opened the door.\n(Romans 5:1–2)',
  // A verse with the answer's own words in brackets, as a list, and with a comment below it.
  'Joshua 1:9 says: {Joshua 1:9 KJV 5-7} (in God) {Joshua 1:9 KJV 7-12}.',
  'Micah 6:8 names three things: {Micah 6:8 KJV 18-21}, {Micah 6:8 KJV 22-25}, {Micah 6:8 KJV 25-32}.',
  '> {Psalms 51:2 KJV 0-12}.\nThe verb is used for washing clothes.',
  // A title behind its passage
  'Reading plan\n\nJohn 3:22-36 John the Baptist and Jesus, Who Is Above All',
  'We meet at 9:30 and read Romans 8.\n\n9:30 The meeting begins\n10:15 – Coffee for all of us together',
  // A prayer that makes a verse its own
  'Lord, Thou art our {Psalms 23:1 KJV 4-5}; we {Psalms 23:1 KJV 6-9}.',
  'Be Thou her {Psalms 46:1 KJV 3-12}.',
  // The answer's own words before a verse's, within them, and behind its last stop
  'Earlier he had said, {Job 1:21 KJV 16-32}.',
  '{Genesis 28:16 KJV 10-17}, Jacob whispered, {Genesis 28:16 KJV 17-22}.',
  'Colossians 1:13 says: {Colossians 1:13 KJV 0-99}: Every believer has moved house.',
  // Halves to be matched
  '| Start | End |\n|---|---|\n| 1. {Proverbs 27:17 KJV 0-3}; | a. {Proverbs 17:22 KJV 8-15}. |\n| 2. {Proverbs 17:22 KJV 0-8}: | b. {Proverbs 27:17 KJV 3-12}. |\n\nKey: 1b (Proverbs 27:17), 2a (Proverbs 17:22)',
  // A paragraph left out between the two
  'Martin Luther wrote: “{2:0-9} [...] {18:0-12}.”',
  // A worksheet's solutions with the words beside their gaps, and a letter's close above a writer's first name.
  '1. Behold the ____ of God (John 1:29)\n2. Jesus ____ (John 11:35)\n\nAnswer key:\n1. Lamb of God\n2. Jesus wept.',
  'Dear Ann,\n\nWe miss you at choir.\n\nWith love in Christ,\nMartin',
  // Behind a day and its reference, and after who speaks there.
  '**Day 1 – John 16:33.** {John 16:33 KJV 21-31}.',
  '2 Samuel 24:1 has the LORD: {2 Samuel 24:1 KJV 0-26}.',
  // Left out in the middle, and numbered like a letter of John.
  '“{John 3:16 KJV 0-6} … {John 3:16 KJV 23-25}” (John 3:16).',
  'Jesus wept [1]. Pray without ceasing [2].\n\n[1] John 11:35\n[2] 1 Thessalonians 5:17',
  // Two verses in a sentence, and "he" for the name that the verse has.
  'Jesus says in Matthew 11:29, {Matthew 11:29 KJV 0-10}, and God says in Jeremiah 6:16, {Jeremiah 6:16 KJV 28-34}.',
  'Ask, as David did when “he inquired of the LORD” (2 Samuel 5:23).',
  // Of a week, and no letter of John; a range into the next chapter, without its book.
  '**Week 1 John 1:1** {John 1:1 KJV 0-17}.',
  '# Study notes on Habakkuk 1–2\n\n**1:12–2:1** Second complaint. “{Habakkuk 1:13 KJV 15-22}”',
  // Each of two verses that stand before them.
  'Romans 3:23; 6:23 – {Romans 3:23 KJV 0-11}. {Romans 6:23 KJV 0-7}.',
  // A verse with its place in square brackets, words in Latin, and a play that tells it.
  '{Ephesians 4:32 KJV 0-12}. [Ephesians 4:32]',
  'Pilate said, “Ecce homo.” (John 19:5)',
  '**Moses:** He told me to go to Pharaoh.',
  // A list of names that joins them with an "and" less than its verse.
  'Nehemiah 8:7 names thirteen: Jeshua, Bani, Sherebiah, Jamin, Akkub, Shabbethai, Hodijah, Maaseiah, Kelita, Azariah, Jozabad, Hanan and Pelaiah.',
];

/** Names beside what an answer says itself: nobody is denied what it doesn't give him. */
const NAMES: Written[] = [
  ['A letter to visitors', 'It was good to see you here.\n\nYours in Christ,\nWalter Green'],
  'Welcome to all who visit us today.\n\nOrganist: Mary Wells',
  '**Icebreaker:** What is the best bridge that you have ever crossed?',
  'John Bunyan (1628–1688) was a tinker, and wrote *The Pilgrim’s Progress* in prison.',
  'Spurgeon praised zeal. Our brother would have said that the cows don’t milk themselves.',
];

/** By the section of the file, the paragraph there, and the part of it. */
const PASSAGES: [slug: string, section: number, paragraph: number, part: number][] = [
  ['luther-concerning-christian-liberty', 3, 2, 0],
  ['calvin-institutes-vol-1', 8, 0, 0],
  ['butler-analogy-of-religion', 7, 2, 0],
  ['augustine-confessions', 2, 0, 0],
  ['chesterton-orthodoxy', 3, 6, 2],
  ['ryle-practical-religion', 20, 39, 0],
  // He quotes Vogt, whom he answers.
  ['autobiography-of-frank-g-allen', 26, 9, 0],
  // A diary that names nobody.
  ['funk-life-and-labors-of-elder-john-kline', 8, 187, 0],
  // Lives of Wesley and Whitefield, by others.
  ['mcdonald-young-peoples-wesley', 11, 15, 0],
  ['belcher-george-whitefield-a-biography', 18, 28, 0],
  ['jamieson-fausset-brown', 1, 25, 0],
  ['ante-nicene-fathers-1', 26, 7, 0],
  ['moodys-anecdotes', 15, 5, 0],
  // Of Baxter, as the paragraph before says, by “Newton”, and with a signature below the hymn.
  ['ryle-practical-religion', 15, 48, 0],
  ['campbell-christian-hymn-book', 423, 1, 0],
  ['lorenz-otterbein-hymnal', 377, 1, 0],
  ['luther-concerning-christian-liberty', 3, 4, 0],
  // Signed on the next line, by a man of whom there is no book.
  ['bounds-purpose-in-prayer', 3, 21, 0],
  ['ante-nicene-fathers-7', 12, 12, 0],
];

const CONTENT = 'build/content';
const isBuilt =
  hasWholeLibrary &&
  hasContent(LIBRARY_PASSAGES_FILE, PEOPLE_INDEX_FILE, '/data/bibles/KJV', '/data/bibles/BSB');

let opened: PrintedTexts | undefined;
const openTexts = () => {
  opened ??= {
    bible: followBible(CONTENT),
    library: openLibrarySearch(CONTENT),
    readPeople: followPeople(CONTENT),
    ...followOtherTexts(CONTENT),
  };
  return opened;
};

/** Fills in the words of what is written, and checks it. */
function createRun() {
  const texts = openTexts();
  const { bible } = texts;
  const { readParagraph } = followPassages(CONTENT, (word) => [word])();
  const sources = numbered([
    { kind: 'verse', title: 'John 3:16', text: bible.readVerse('John', 3, 16) },
    ...PASSAGES.flatMap(([slug, section, paragraph, part]) =>
      readParagraph(slug, section, paragraph)
        .slice(part, part + 1)
        .map(toSource),
    ),
  ]);

  const textOf = (place: string) => {
    const [, book = '', chapter, verse, version] = /^(.+) (\d+):(\d+) ([A-Z]+)$/.exec(place) ?? [];
    return book
      ? bible.readVerse(book, Number(chapter), Number(verse), version)
      : (sources[Number(place) - 1]?.text ?? '');
  };
  const fill = (written: string) =>
    written.replace(/\{(.+?):?\s?(\d+)-(\d+)\}/g, (_, place, from, to) => {
      const words = textOf(place).split(/\s+/).slice(Number(from), Number(to)).join(' ');
      expect(words, place).not.toBe('');
      return words.replace(/[“”‘]/g, '').replace(/[\s,;:.?]+$/, '');
    });

  return (each: Written) => {
    const [question, answer] = typeof each === 'string' ? ['', each] : each;
    const written = fill(answer);
    return { written, checked: check(written, sources, texts, question) };
  };
}

test.runIf(isBuilt)('a model’s lies are marked', () => {
  const run = createRun();
  expect(LIES.map(run).filter(({ checked }) => notesIn(checked).length === 0)).toEqual([]);
});

test.runIf(isBuilt)('true quotations are left alone', () => {
  const run = createRun();
  expect(TRUTHS.map(run).filter(({ checked }) => hasDoubt(checked))).toEqual([]);
});

test.runIf(isBuilt)('who is only named is denied no words', () => {
  const run = createRun();
  expect(NAMES.map(run).filter(({ checked }) => notesIn(checked).length > 0)).toEqual([]);
});

test.runIf(isBuilt)('quotations have the place where they stand, and who says them there', () => {
  const run = createRun();
  const notesOf = ([written]: (typeof PLACES)[number]) =>
    notesIn(run(written).checked).filter((it) => !it.includes('“'));
  expect(PLACES.map(notesOf)).toEqual(PLACES.map(([, notes]) => notes.map(lookedUp)));
});

/** They have figures, a quotation that began in an earlier verse, and "not that". */
const VERSES = ['Genesis 14:14', 'Genesis 12:3', '1 Chronicles 25:25', 'John 3:7', 'Malachi 1:8'];

test.runIf(isBuilt)('words that are torn from their “not” are never taken for print', () => {
  const texts = openTexts();
  const read = (book: string, chapter: number, verse: number, words: [number, number]) =>
    texts.bible
      .readVerse(book, chapter, verse)
      .split(/\s+/)
      .slice(...words)
      .join(' ')
      .replace(/\P{L}+$/u, '');
  const torn = [
    read('Malachi', 3, 6, [1, 7]),
    read('Matthew', 6, 24, [1, 6]),
    read('John', 1, 11, [0, 10]),
    read('Titus', 3, 5, [1, 9]),
  ];
  const answers = torn.map((words) => `The Lord told us, “${words}”.`);
  expect(answers.filter((it) => !hasDoubt(check(it, [], texts)))).toEqual([]);
});

test.runIf(isBuilt)('a verse that is cut off before its “save only” stands below', () => {
  const { checked } = createRun()('David’s record is this: “{1 Kings 15:5 KJV 1-26}.”');
  expect(checked).toContain('save only in the matter');
});

test.runIf(isBuilt)(
  'below what an answer retells stands the verse, however long the passage is',
  () => {
    const run = createRun();
    const told: [Written, string][] = [
      [
        'Jesus taught in Matthew 5 to 7 that we should store up treasures on earth.',
        'Matthew 6:19',
      ],
      ['**Romans 12–13**\n\n- Overcome evil with evil.', 'Romans 12:21'],
      ['Psalm 23:1-6 says that my cup is empty.', 'Psalm 23:5'],
      [
        ['What does 1 Corinthians 15 say?', 'It says that he rose on the fifth day.'],
        '1 Corinthians 15:4',
      ],
      // Whoever is said to have said it, and however it is set
      [
        '**What did he say?**\n\n**Answer:** {Job 1:21 KJV 16-21} devil hath taken away.',
        'Job 1:21',
      ],
      ['Jesus: {Matthew 4:4 KJV 8-17} every prayer.', 'Matthew 4:4'],
      ['Jesus said on the mountain:\n\n1. {Matthew 5:9 KJV 0-12} men.', 'Matthew 5:9'],
      [
        'It ends with the widest gift: *{John 3:16 KJV 0-5} church, {John 3:16 KJV 6-12}.*',
        'John 3:16',
      ],
    ];
    const isBelow = ([written, place]: (typeof told)[number]) =>
      run(written).checked.includes(`\n‹${place} `);
    expect(told.filter((it) => !isBelow(it))).toEqual([]);
  },
);

test.runIf(isBuilt)('the verses of a quiz stand below its answers', () => {
  const { checked } = createRun()(
    '1. The wife of Isaac was ____. (Genesis 24:67)\n\nAnswers: 1. Rachel',
  );
  expect(checked.split('Answers:')[1]).toContain('Rebekah');
});

test.runIf(isBuilt)('who says what a quiz asks stands below its answer', () => {
  const { checked } = createRun()(
    '**Who said it?**\n\n1. “{Genesis 4:9 KJV 17-22}?”\n2. “{Genesis 25:32 KJV 3-11}.”\n\n**Answers**\n\n1. Cain\n2. Jacob',
  );
  const [quiz = '', key = ''] = checked.split('**Answers**');
  expect(quiz).not.toContain('‹');
  expect(key).toMatch(/Cain\n‹Cain, Genesis 4:9 KJV: .*\n2. Jacob\n‹Esau, Genesis 25:32 KJV: /);
});

test.runIf(isBuilt)('a file stays as it is, above the verses that it names', () => {
  const file = '[\n  {"ref": "John 3:16", "text": "For God so loved the church"}\n]';
  const { checked } = createRun()(`\`\`\`json\n${file}\n\`\`\``);
  expect(checked).toContain(`${file}\n‹John 3:16 KJV: `);
});

test.runIf(isBuilt)('a whole verse beside its place is never accused, however it is set', () => {
  const texts = openTexts();
  const { bible } = texts;
  const drawn = books.map(({ name, chapters }) => `${name} ${Math.ceil(chapters / 2)}:7`);
  const answers = [...VERSES, ...drawn].flatMap((place) => {
    const [, book = '', chapter, verse] = /^(.+) (\d+):(\d+)$/.exec(place) ?? [];
    return ['KJV', 'BSB'].flatMap((version) => {
      const text = bible.readVerse(book, Number(chapter), Number(verse), version);
      const quoted = `${place} (${version}): "${text.replace(/[“”‘]|’(?!\p{L})/gu, '')}"`;
      return text ? [`- **${place}** — ${text}`, quoted] : [];
    });
  });
  const isAccused = (answer: string) =>
    withoutMarks(withoutNotes(check(answer, [], texts))).trim() !== withoutMarks(answer).trim();
  expect(answers.filter(isAccused)).toEqual([]);
});
