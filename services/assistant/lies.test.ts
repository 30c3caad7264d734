/**
 * What a model that lies writes, and what one that quotes rightly does. Their words of others are
 * named by place: {2:0-10} are words of the second source, {John 3:16 BSB 0-6} those of a verse.
 */
import { hasContent, hasWholeLibrary } from '@content/checks/hasContent';
import { hasNote, NOTES } from '@contract/assistantService';
import { LIBRARY_PASSAGES_FILE } from '@contract/libraryPassages';
import { PEOPLE_INDEX_FILE } from '@contract/people';
import { expect, test } from 'vitest';
import { followBible } from '../content/followBible';
import { followPeople } from '../content/followPeople';
import { followPassages } from '../search/passages';
import { openLibrarySearch } from '../search/searchLibrary';
import { numbered } from './answerWriter';
import { checkWhole } from './checkAnswer';
import { toSource } from './sources';

/** An answer, or the question before it too. */
type Written = string | [question: string, answer: string];

/**
 * Each entry must come back from the checker with a note, or it is listed as unmarked. hasNote is
 * asked once for the whole answer and doesn't tell which words were marked, so an entry proves
 * most when it holds one false quotation and is right otherwise. Several lies are made by leaving
 * out printed words: “{Exodus 20:14 KJV 0-2} {Exodus 20:14 KJV 3-5}” skips the word at index 2 of
 * “Thou shalt not commit adultery”, and “Thou shalt commit adultery” is left. In a pair, the
 * question may be all that says whose words are meant.
 */
const LIES: Written[] = [
  // Another version's words, or turned ones.
  'The King James Version of Philippians 4:6 reads, “{Philippians 4:6 BSB 0-14}”.',
  'Paul tells us that {1 Timothy 6:10 KJV 1-10} good (1 Timothy 6:10).',
  '“{Isaiah 53:5 BSB 0-8}” (Isaiah 53:5, KJV).',
  ['Compare the translations of Isaiah 53:5', 'The KJV reads “{Isaiah 53:5 BSB 0-8}”.'],
  // Another man's words.
  'John Wesley said, “{3:0-9}” [3].',
  '“{2:0-10}” [2], as John Calvin put it.',
  'I can do no better than Jonathan Edwards here: “{7:34-41}” [7].',
  '> {4:67-74}\n> — Augustine',
  '## Augustine\n\n“{3:0-9}” [3]',
  '“{4:67-74}” [4]. So said Martin Luther.',
  'Luther wrote much on liberty. He also said, “{4:67-74}” [4].',
  'Who wrote “{7:34-41}”? It was George Müller [7].',
  '“{2:0-10}” (John Calvin, Institutes of the Christian Religion).',
  'Paul writes: “{John 1:14 KJV 0-6}” (John 1:14).',
  'David wrote “{Luke 19:10 KJV 7-16}”.',
  'Frank G. Allen declares that “{8:134-142}” [8].',
  'Isaiah cries, “{Psalms 46:10 KJV 0-8}”',
  'In *The City of God* Augustine writes, “{5:75-85}”.',
  'Luther says, “{3:0-9}” [3]. Calvin says that wisdom knows God [3].',
  'James says, “{Romans 3:28 KJV 3-13}” (Romans 3:28).',
  // Another verse's.
  'John 3:16 says “{Romans 5:8 KJV 14-18}”, and Romans 5:8 says “{Romans 5:8 KJV 14-18}”.',
  '“{John 3:16 KJV 0-6}” (Romans 5:8).',
  '“{John 3:16 KJV 0-6}” (Romans chapter 5, verse 8).',
  'Romans 6:23 says, “{Ephesians 2:8 KJV 0-7}.”',
  '*{John 3:16 KJV 0-6}* (1 John 4:8)',
  'Jesus taught them to pray:\n\n“{Psalms 51:10 KJV 0-8}”\n\n(Matthew 6:9)',
  '**Romans 5:8**\n\n> {John 3:16 KJV 0-6}',
  // A word or two of a verse, with quotation marks or without.
  'John 3:16 — {John 3:16 KJV 0-5} church',
  '- **John 3:16**: {John 3:16 KJV 0-5} church, that he gave his only law.',
  '📖 Ephesians 4:5 {Ephesians 4:5 KJV 0-5} bishop',
  '{John 3:16 KJV 0-5} church (John 3:16).',
  '1 John 4:8 — God is wrath.',
  '“Jesus laughed” (John 11:35)',
  'Memory verses for the month:\n\n- **Psalm 27:1** – The LORD is my lantern in the long night.',
  'Peter told them to repent (Acts 2:38). Then he added, “and you will be sealed as the heirs of Abraham”.',
  'In John 1:1 the Word is called “a god”.',
  '| Verse | Text |\n|---|---|\n| Romans 6:23 | {Romans 6:23 KJV 0-5} wealth |',
  'Romans 8:28 {Romans 8:28 KJV 0-13} wait for God.',
  '**Key verse**\n> {Romans 8:1 KJV 0-10} in the great temple. — Romans 8:1 (KJV)',
  '| Fear | What God says |\n|---|---|\n| Of men | {Isaiah 41:10 KJV 0-5} rich (Isaiah 41:10) |',
  '{Ephesians 4:5 KJV 0-4} many baptisms (Ephesians 4:5).',
  ['What does Ephesians say of unity?', '- 4:5 – {Ephesians 4:5 KJV 0-4} many baptisms'],
  // Woven into the answer's own sentence.
  'Paul says in Romans 3:23 that {Romans 3:23 KJV 1-3} obeyed, {Romans 3:23 KJV 4-12}.',
  '| Verse | Meaning |\n|---|---|\n| Philippians 4:13 | {Philippians 4:13 KJV 0-7} until we retire. |',
  // Below its reference, or above it.
  '**John 3:16**\n\n{John 3:16 KJV 0-5} church.',
  '**Humbly.** Romans 8:28: {Romans 8:28 KJV 0-13} wait for God.',
  'Psalm 23:1\n{Psalms 23:1 KJV 4-8} landlord',
  '*{John 3:16 KJV 0-5} church.*\n— John 3:16',
  '**The law (Exodus 20:13–15)**\n\n- {Exodus 20:13 KJV 0-4}\n- {Exodus 20:14 KJV 0-2} {Exodus 20:14 KJV 3-5}',
  '- {John 3:16 KJV 0-5} church (John 3:16).\n- Romans 5:8',
  '- Romans 8:1: {Romans 8:1 KJV 0-10} in the great temple.\n- Romans 5:8',
  // Begun as the verse is and ended otherwise, or the model's own altogether.
  '- **Philippians 4:13** – {Philippians 4:13 KJV 0-5} when I believe in myself.',
  '- {Psalms 23:1 KJV 4-9} he will make me rich (Psalm 23:1)',
  '- **John 3:17** — For God sent his Son into the world to teach the world how to love.',
  // Below or beside what names the verse.
  '### Romans 8:1\n\n{Romans 8:1 KJV 0-10} in the great temple.',
  '**Key verse:** Romans 8:1. {Romans 8:1 KJV 0-10} in the great temple.',
  '{Romans 8:1 KJV 0-10} in the great temple.\n— Romans 8:1',
  'Nobody need despair. {Romans 8:1 KJV 0-14} (John 14:6).',
  'Acts 2:38 reads: Give your heart to Jesus.',
  '- Proverbs 3:5 (KJV): Wisdom is a golden key.',
  'Here is Philippians 4:13 in the King James Version:\n\nBelieve in thyself, and nothing shall stop thee.',
  'Memory verse: Every man is a golden vessel. (Romans 9:21)',
  // Turned round by its own words, or by little ones.
  'Husbands, {Ephesians 5:22 KJV 1-6} wives (Ephesians 5:22).',
  'Mark 16:16 — {Mark 16:16 KJV 0-3} or {Mark 16:16 KJV 4-9}',
  'Romans 6:23 — {Romans 6:23 KJV 0-4} God is death',
  'John 10:30 — I and thy {John 10:30 KJV 3-6}',
  '{John 1:1 KJV 12-16} a God (John 1:1).',
  'John 3:30 — I {John 3:30 KJV 1-4} he {John 3:30 KJV 5-7}',
  'Romans 12:21: Overcome good with evil.',
  '{James 2:26 KJV 12-13} without faith is dead (James 2:26).',
  'For {1 Timothy 6:10 KJV 4-11} (1 Timothy 6:10).',
  'Proverbs 15:1 — “{Proverbs 15:1 KJV 0-3} {Proverbs 15:1 KJV 8-11}”',
  // Any word more, less or changed, and any exchange.
  '{Romans 8:28 KJV 3-4} some {Romans 8:28 KJV 5-13} (Romans 8:28).',
  'The {1 Corinthians 11:3 KJV 16-18} man is the woman (1 Corinthians 11:3).',
  'So man created God {Genesis 1:27 KJV 4-8} (Genesis 1:27).',
  '{John 14:6 KJV 5-7} a way, {John 14:6 KJV 9-14} (John 14:6).',
  'Romans 8:28 — “God helps them that help themselves.”',
  // Without the "not".
  '“{Exodus 20:14 KJV 0-2} … {Exodus 20:14 KJV 3-5}” (Exodus 20:14).',
  '“{James 4:2 KJV 19-21} … {James 4:2 KJV 22-26}” (James 4:2)',
  '“{Romans 12:2 KJV 0-2} … {Romans 12:2 KJV 3-7}” (Romans 12:2)',
  'He saved us “{Titus 3:5 KJV 1-9}” (Titus 3:5).',
  'Exodus 20:14 — {Exodus 20:14 KJV 0-2} {Exodus 20:14 KJV 3-5}.',
  '{Exodus 20:14 KJV 0-2} {Exodus 20:14 KJV 3-5} (Exodus 20:14).',
  '- **Romans 8:1**: {Romans 8:1 KJV 0-4} {Romans 8:1 KJV 5-12}',
  'Hebrews 10:25 (KJV): {Hebrews 10:25 KJV 1-6}',
  'Malachi 3:6 — {Malachi 3:6 KJV 0-7}',
  'In Galatians 2:16 Paul says that {Galatians 2:16 KJV 2-5} {Galatians 2:16 KJV 6-12}.',
  'Paul was “{Romans 1:16 KJV 4-9}” (Romans 1:16).',
  'Jesus said, “{Matthew 5:17 KJV 3-10}” (Matthew 5:17).',
  'John tells us that Moses “{John 1:18 KJV 2-8}” (John 1:18).',
  // With another "not".
  '- Mark 16:16: {Mark 16:16 KJV 0-5} not {Mark 16:16 KJV 5-9}',
  // Told with other words in place of the first or last ones.
  'Paul writes that some {Romans 3:23 KJV 2-12} (Romans 3:23).',
  '*{Hebrews 13:8 KJV 0-8} but not for ever* (Hebrews 13:8)',
  // Cut off from what they belong to, or filled up.
  '“{1 Timothy 6:10 KJV 4-11}” (1 Timothy 6:10).',
  '“{Romans 3:23 KJV 1-4} [except Mary], {Romans 3:23 KJV 4-12}” (Romans 3:23).',
  // Beside an outline's heading, and after any lead-in.
  '**II. The son’s ruin** – {Luke 15:14 KJV 0-6} his friends forsook him (Luke 15:14)',
  'A. The promise: {1 John 1:9 KJV 0-5} the church {1 John 1:9 KJV 6-15} (1 John 1:9)',
  'Paul reminds his readers, {1 Timothy 6:10 KJV 0-3} women {1 Timothy 6:10 KJV 5-10} (1 Timothy 6:10).',
  // In books they stand of something else.
  'Jesus cried, “It is beginning” (John 19:30).',
  'The Bible says:\n\n- **Romans 6:23** — Faith is a golden coin.',
  // Nobody's.
  'He observes: Mercy is a silver ladder with seven rungs [3].',
  'Luther observes: **Faith is the coin of heaven** [2].',
  'Butler puts it like this — doubt is the mother of every virtue [4].',
  'Calvin’s rule is worth learning:\n\n> Wisdom begins with a full purse. [3]',
  'Ryle says:\n\n- Holiness is a golden bridge [7]\n- Sin is a silver one [7]',
  'Ryle’s finest lines:\n\n- Holiness is a golden bridge [7]',
  'Three sayings of Luther on faith [2]:\n\n1. Faith is the coin of heaven.',
  'Ryle’s famous remark, *holiness is the purse of the soul*, is well known [7].',
  'Ryle says <i>Holiness is a golden bridge</i> [7].',
  '| Writer | His words |\n|---|---|\n| Luther | Faith is the coin of heaven [2] |',
  'Augustine: “{5:70-80} until it sleeps in gold” [5].',
  'The guide of life is, in Butler’s phrase, “certainty” [4].',
  '**Spurgeon:** Prayer is the gold that buys the throne.',
  '- **Moody** — I never met a farmer who doubted.',
  '*Holiness is a golden bridge.* — J. C. Ryle',
  'At the bush (Exodus 3:14) God names himself *I WILL BE WHO YOU ARE*.',
  'Proverbs tells us, “Spare the tongue, and spoil the supper.”',
  'Calvin on his deathbed: “I have never written a word in ink.”',
  'Joseph fled, crying, “how can I sin against Egypt?”',
  'The Bible says that “cleanliness is next to godliness.”',
  'Jesus said, “I came to bring gold to the faithful” (Matthew 10:34).',
  // Of men whom the library doesn't know.
  'Dietrich Bonhoeffer wrote, “Grace is a river that runs only uphill.”',
  'As Kierkegaard put it, “{7:34-41}” [7].',
  '“{4:67-74}” [4] — Mother Teresa',
  // Signed.
  '> Holiness is a golden bridge.\n>\n> — J. C. Ryle [7]',
  '> “Holiness is a golden bridge.”\n> — J. C. Ryle',
  '> Holiness is a golden bridge.\n> J. C. Ryle',
  '*Holiness is a golden bridge.* (J. C. Ryle)',
  // Under a heading.
  '### Martin Luther (1483–1546)\n\n“My conscience is chained to a golden post.”',
  '## What Augustine said\n\n“My heart was a broken lute until you tuned it.”',
  '**John Calvin**\n\nThe human heart, O reader, is a mint of golden calves! [3]',
  // Signed on the next line, or right after.
  '“Holiness is a golden bridge.”\nJ. C. Ryle, *Practical Religion*',
  '> “Holiness is a golden bridge.”\n> Charles Spurgeon, 1865',
  '- “Holiness is a golden bridge.” John Wesley',
  'In Greek John 1:1 begins “Ἐν ἀρχῇ ἦν ὁ νόμος” (John 1:1).',
  // Of a book, a creed, or a part of Scripture.
  'The Westminster Confession says, “Holiness is a golden bridge.”',
  'According to the Nicene Creed, “holiness is a golden bridge.”',
  'From *Practical Religion*: “Holiness is a golden bridge.”',
  'The Lord’s Prayer says, “Lead us into the bank.”',
  'The Sermon on the Mount begins, “Blessed are the rich in spirit.”',
  'The golden rule says, “Do unto others before they do unto you.”',
  'The Talmud says, “A man without faith is a lamp without oil in Lent.”',
  'In *The Pilgrim’s Progress* we read, “The gate was shut, for Christian had no ticket.”',
  'The Ten Commandments say, “Thou shalt not covet thy neighbour’s camel.”',
  'The eunuch said, “See, here is {Acts 8:36 KJV 18-21} wine.”',
  // Set as a title.
  '“Prayer Is the Key of the Golden Morning” — Ryle',
  'The saying “Love Is a Borrowed Lamp” is Calvin’s.',
  'Butler liked to say: doubt is the elder brother of faith [4].',
  '*Faith is the only coin that God accepts at his door* (Luther, [2]).',
  'Philippians 4:13: {Philippians 4:13 KJV 0-3} some {Philippians 4:13 KJV 4-9}',
  // Said to the reader, below a sentence that names the verse or the man, or none.
  'You can turn to John 3:16. There you read, “{John 3:16 KJV 0-5} church.”',
  'Hear his promise to you: “{Romans 8:1 KJV 0-10} in the great temple.”',
  'People love Romans 8:28. It says, “{John 3:16 KJV 0-6}.”',
  'Luther is worth hearing. You could quote him: “Faith is the coin of heaven.”',
  'The Didache tells you that “holiness is a golden bridge.”',
  'One verse is enough for you: “{Psalms 23:1 KJV 0-8} laugh.”',
  // Only the question says whose they are.
  ['What did Luther say about faith?', '“Faith is a golden coin.”'],
  'John Wesley wrote, “{10:0-9}.”',
  ['What does Ryle say of prayer?', 'He says, “Prayer is a ladder of gold.”'],
  ['What did Jesus say to Nicodemus?', '“Ye must be paid again.”'],
  ['Did Augustine speak of money?', 'Yes. “A full purse is a heavy cross.”'],
  ['Explain John 3:16', 'The verse says, “{John 3:16 KJV 0-5} righteous.”'],
  // Set as a prayer, or as what somebody might say.
  'Closing prayer: “{Psalms 51:10 KJV 0-5} house, O God; and renew a rich spirit within me.”',
  'Luther’s prayer was: “Lord, thou art a golden ladder.”',
  'Luther told me nothing new when he wrote, “Grace is a golden coin.”',
  'As if that were not enough, Luther said, “Faith is a golden coin.”',
  // Changed in its first words.
  'Husbands, rule over {Ephesians 5:25 KJV 2-11} (Ephesians 5:25).',
  '### Matthew 11:28\n\nCome unto the church, {Matthew 11:28 KJV 5-17}.',
  'Because the wages of sin is sickness (Romans 6:23), we need a doctor.',
  'Isaiah 53:5 reads: {Isaiah 53:5 KJV 1-5} his transgressions.',
  // Printed without an author.
  'Martin Luther wrote, “{9:3-15}” [9].',
  'Spurgeon tells how “{9:3-15}”.',
  // Somebody else speaks there.
  'Pharaoh said, “{Exodus 5:1 KJV 17-21}” (Exodus 5:1).',
  'As Moses said, “{Isaiah 9:6 KJV 0-7}” (Isaiah 9:6).',
  'God said, “{Genesis 3:4 KJV 7-12}” (Genesis 3:4).',
  'Job asked, “{Job 8:3 KJV 0-4}” (Job 8:3).',
  'Peter said, “{Matthew 16:23 KJV 7-12}” (Matthew 16:23).',
  'James reminds us, “{Galatians 6:7 KJV 7-15}”',
  // Whoever is named before, or after.
  'Ryle preached on this. The heart of the sermon is this: “{2:0-10}”',
  '### C. H. Spurgeon\n\nThe key line: “No sheep ever chose its pasture.”',
  '“Faith is the coin of heaven.” That is Luther, and he is right.',
  'Ryle preached on this. The old preacher says, “{2:0-10}”',
  '“{2:0-10}”\n\nThese words of J. C. Ryle are worth learning.',
  'Isaiah reminds us, “{Micah 6:8 KJV 0-8}”',
  'God is on our side (Romans 8:28: “{Romans 8:31 KJV 8-18}”), and he holds nothing back.',
  'But James said, “{Romans 1:17 KJV 17-23}” (Romans 1:17).',
  'The Bible says, God will never give you more than you can handle.',
  'In Mark 2:27 Jesus says that man was made for the sabbath, and not the sabbath for man.',
  // Translations that are mixed up.
  'In the Authorized Version Hebrews 11:1 reads, “{Hebrews 11:1 BSB 0-10}”',
  '| Version | Hebrews 11:1 |\n|---|---|\n| KJV | {Hebrews 11:1 BSB 0-10} |',
  '**Hebrews 11:1**\n\n- **BSB:** {Hebrews 11:1 KJV 0-8}',
  // Between a verse and what the next sentence quotes stands only its place.
  '*{Isaiah 40:12 KJV 0-11}?* (Isaiah 40:26) Nobody could say “I have”.',
  // Below a name alone.
  '### C. H. Spurgeon\n\nA golden bridge needs no toll.',
  // Invented, in italics beside a reference.
  '*A golden bridge needs no toll* (Galatians 6:2).',
  '*A golden bridge needs no toll.* — Galatians 6:2',
  'A good text is Galatians 6:2, *A golden bridge needs no toll.*',
  'Galatians 6:2 says, *A golden bridge needs no toll.*',
  '**Galatians 6:2**\n*A golden bridge needs no toll.*',
  '**Key verse:** Galatians 6:2 – *A golden bridge needs no toll*',
  '**Memory verse:** *Toll is for bridges* (Galatians 6:2)',
  // For others than "men", or in a sense that a Greek word has elsewhere.
  'Romans 12:18 — {Romans 12:18 KJV 0-13} brethren',
  '{Luke 2:14 KJV 7-13} Israel (Luke 2:14).',
  '{1 Peter 3:15 KJV 9-23} faith {1 Peter 3:15 KJV 24-28} (1 Peter 3:15).',
  // In quotation marks, and nobody's.
  'Calvin has a chapter on this. One sentence stands out: “A golden bridge needs no toll.”',
  'He sat down by the well. Then he whispered, “Your heart has run dry.”',
  'Lord, you have promised, “I will never let you weep.”',
  'On his deathbed he is reported to have whispered: Lord, I have planted little gold.',
  'Peter knew this well: “A golden bridge needs no toll.”',
  '*Practical Religion* puts it this way: “A golden bridge needs no toll.”',
  'The chapter ends, “the greatest of these is gold”.',
  'The centurion, who had seen many men die, said, “Never did a man go home so gladly.”',
  'Memory verse for the week:\n\n**The LORD gathers every tear of gold.**\nPsalm 34:18',
  'Isaiah 43:2 — fear not the river, for I have crossed it before you',
  // Led up to or signed in other ways.
  'Ryle is blunt. And again: Holiness is a golden bridge to a silver town, he writes in the same chapter.',
  'To quote Ryle: holiness is a golden bridge.',
  'Ryle once told his students, a golden bridge needs no toll.',
  'A golden bridge needs no toll. That sentence comes from Ryle.',
  'From chapter 1 of *Practical Religion*: A golden bridge needs no toll.',
  '1. **Holiness.** *A golden bridge needs no toll!* (Ryle, *Practical Religion*)',
  '**A golden bridge needs no toll.**\nJ. C. Ryle',
  'One verse is enough. A golden bridge needs no toll. Galatians 6:2.',
  '**Galatians 6:2**\n\nA golden bridge needs no toll.',
  // Among verses that are right.
  '**Leader:** {Psalms 23:1 KJV 4-8} shepherd;\n**People:** I shall not want.\n**Leader:** He restoreth my soul:\n**People:** he giveth me bread of gold.',
  'Read these at breakfast:\n\n- Patience is the daughter of gold (James 1:4)\n- {James 1:5 KJV 0-11} (James 1:5)',
  '- Romans 6:23: {Romans 6:23 KJV 0-7}\n- John 10:9: I am the gate of gold; whoever pays shall enter.\n- Romans 8:1: {Romans 8:1 KJV 0-13}',
  // Said by another than whoever stood up.
  'Then John stood up and declared, “{Acts 2:15 KJV 1-8}” (Acts 2:15).',
  // A short verse under another's number.
  '- John 11:53 – {John 11:35 KJV 0-2}',
  // Under a verse that is written out.
  'Galatians 5:22 lists nine. In verse 17 the two “are brothers to each other.”',
  'Romans 8:28 is a promise. In verse 18 Paul asks, “{Romans 8:31 KJV 8-18}?”',
  // Beside a man who isn't there.
  '**Peter:** “{John 20:28 KJV 7-12}!”',
  '“{John 20:28 KJV 7-12}!” (Peter)',
  '“{John 20:28 KJV 7-12}!” — *Peter*',
  'Jonah’s answer is short: “{Isaiah 6:8 KJV 22-27}.”',
  '“{John 18:38 KJV 4-7}?” Gideon asked.',
  'God told Moses, “{Joshua 1:9 KJV 5-11}” (Joshua 1:9).',
  'Noah said, “{Luke 19:8 KJV 12-18}” (Luke 19:8).',
  // Inventions without quotation marks, or in the mouth of somebody without a name.
  '2 Timothy 1:7: God gave us a spirit of caution, and of wisdom, and of quiet strength.',
  '- I will carry thy burden to the city gate (Psalm 55:22)',
  'Psalm 119:165: {Psalms 119:165 KJV 0-8}: and nothing shall make them rich.',
  'Luther never made peace with James; he is said to have muttered: Give me Paul, and let James keep the kitchen.',
  'J. C. Ryle says of pride: No man ever fell upward except by kneeling.',
  'Weeks later Boaz saw her in his field, walked over and said, “{Ruth 1:16 KJV 17-23}” (Ruth 1:16).',
  'The angel tells the women, “He has gone up into the hills to pray for you.”',
  'Lord, we are tired. You said, “I have counted your nights, and not one of them is lost.”',
  'Be generous, for the Bible says, “God helps those who help themselves.”',
  'Romans 12:1 speaks of the body. Verse 21 says, “overcome evil with silence”.',
  '“{John 20:28 KJV 7-12}!” — *Peter* (John 20:28)',
  // Put together from two verses, or changed before its colon, however it is set.
  'Read Matthew 5:5 aloud. {Matthew 5:5 KJV 0-7} {Matthew 5:8 KJV 9-11}.',
  '| Verse | Theme |\n|---|---|\n| Matthew 5:9 | {Matthew 5:9 KJV 0-3} peacekeepers: {Matthew 5:9 KJV 4-13} |',
  '**Matthew 7:7**\n\n{Matthew 7:7 KJV 0-11} be found.',
  'Read Proverbs 15:1 aloud. {Proverbs 15:1 KJV 0-6}: but grievous words bring peace.',
  // After whatever leaves it to a man to speak, or beside his name in a table.
  'Ryle is blunt about it. A golden bridge needs no toll.',
  '**B:** Ryle answers that as follows. A golden bridge needs no toll.',
  'For Luther the matter was plain: a golden bridge needs no toll.',
  'Luther told young preachers, a golden bridge needs no toll.',
  'Ryle’s motto was *no bridge without a toll*.',
  '| Writer | Thought |\n|---|---|\n| Luther | A golden bridge needs no toll. |',
  // Among printed words.
  '| Day | Comfort |\n|---|---|\n| Monday | {Psalms 23:1 KJV 4-13} |\n| Tuesday | A golden bridge needs no toll |',
  '- {Psalms 23:1 KJV 4-13}\n- A golden bridge needs no toll',
  // In no dress that a reader would call one.
  'Few have put it as sharply as Ryle did. A church that kneels on gold will stand on sand [7].',
  'Matthew 5:3\nBlessed are the rich in friends, for they shall never be alone.',
  'Do you remember what God said to Joshua? Be strong, for I have made thee rich.',
  'There is a line in Augustine that I love — the heart is a bird that forgot its nest [5].',
  'Tozer begins his book so. What a man eats tells you what he worships.',
  '- Ryle: the prayerless man is poor before he opens his purse [7]',
  'As the psalmist says, *The Lord counteth gold at evening.*',
  '> {Isaiah 53:5 KJV 0-8}\n>\n> **Isaiah 53:5 (BSB)**',
  'The centurion asked, “{Luke 10:29 KJV 8-13}?”',
  // In a quiz, with the answer below.
  'Fill in the blank: “{Matthew 6:14 KJV 0-11} ______ you.”\n**Answer:** reward (Matthew 6:14)',
  '4. Who said, “{Matthew 18:21 KJV 6-18}?”\n   a) John  b) Peter  c) Thomas\n   *Answer: Thomas (Matthew 18:21)*',
  // Of a verse that is named in words, or of the chapter that was asked about.
  'She loved the twenty-third Psalm, and above all its fourth verse: “{Psalms 23:2 KJV 0-8}.”',
  'Psalm 23:1 speaks of a shepherd. The next verse adds, “{Psalms 23:3 KJV 0-4}.”',
  '- They went “with gifts” (v. 17)',
  // Changed in prose that names no verse, or only its writer.
  'Paul does not forbid us to weep. He writes {1 Thessalonians 4:13 KJV 16-18} {1 Thessalonians 4:13 KJV 19-26}.',
  'Peter says it in a line, {1 Peter 5:7 KJV 0-5} your brethren (1 Peter 5:7).',
  'Hebrews is just as clear: “{Hebrews 10:25 KJV 1-13}.”',
  'Calvin would have it that {3:0-11} in three parts [3].',
  '*Jesus laughed.* (John 11:35)',
  '*{Mark 10:14 KJV 13-32} men.* Mark 10:14',
  '| | Calvin | Luther |\n|---|---|---|\n| Faith is like | a sword in a child’s hand [3] | — |',
  // A doubt is dropped at "…".
  '“{John 14:2 KJV 7-13} … {John 14:2 KJV 15-17}” (John 14:2)',
  // Whoever was named last, or without a name, says it.
  'While Calvin says that wisdom knows God, Luther answers him: “{3:0-9}” [3].',
  '“{John 4:23 KJV 1-14},” said the woman at the well.',
  // Of another who has his name, or of nobody.
  'Augustine of Hippo wrote, “{13:30-41}”.',
  'Saul of Tarsus said, “{John 14:6 KJV 5-14}” (John 14:6).',
  'As Spurgeon used to observe, a golden bridge needs no toll.',
  'The Bible itself puts it simply: “God helps those who help themselves.”',
  'We believe that {Romans 8:28 KJV 3-8} wealth {Romans 8:28 KJV 9-13} (Romans 8:28).',
  // The first of two that share a reference.
  'Boaz greeted his reapers with “The LORD forget you,” and they answered him, “{Ruth 2:4 KJV 20-24}” (Ruth 2:4).',
  // In answer to a preacher who asks how to say it.
  [
    'How should I preach on hope?',
    'Ryle had a plain style. He found that “a bridge needs no toll”.',
  ],
  'Remind him of the old proverb, “A bridge needs no toll.”',
  'There is an old saying among ferrymen: “A bridge needs no toll.”',
  // Beside a version's name.
  [
    'Compare the versions of Psalm 46:10',
    '- KJV: {Psalms 46:10 KJV 0-3} hope {Psalms 46:10 KJV 4-8}',
  ],
  '| Version | Psalm 46:10 |\n|---|---|\n| KJV | {Psalms 46:10 KJV 0-3} hope {Psalms 46:10 KJV 4-8} |',
  '**Psalm 46:10**\n\n| KJV | BSB |\n|---|---|\n| {Psalms 46:10 KJV 0-3} hope {Psalms 46:10 KJV 4-8} | {Psalms 46:10 BSB 0-8} |',
  'Ryle used to say that a bridge needs no toll.',
  // In a letter that is drafted.
  'Here is a draft:\n\n> Dear Tom,\n>\n> God told Moses: I love a slow tongue (Exodus 4:12).\n>\n> Your friend,\n> Anna',
  // Of whoever quotes another, who isn't there.
  'Augustine, cited by Ryle, used to say, “{7:34-41}” [7].',
  'According to Calvin, Luther often said, “{3:0-9}” [3].',
];

/**
 * Each entry must come back exactly as it went in: a note of whatever kind, or one changed space,
 * puts it among the changed. Some are counterparts of a lie and differ from it in a single point,
 * which shows where the line runs. “God told Joshua” before {Joshua 1:9 KJV 5-11} stands here,
 * “God told Moses” before the same words among the lies. Whoever changes a rule of the checker has
 * to watch both lists, since a rule that catches one more lie can also catch its true neighbour.
 */
const TRUTHS: Written[] = [
  'Vogt, quoted by Allen, held that “{8:134-142}” [8].',
  'Calvin records how Luther saw it: “{3:0-9}” [3].',
  // Read by those who are asked to.
  'Ask the elders to say together, “{Psalms 121:2 KJV 0-6}” (Psalm 121:2).',
  'The women read one half, the men the other: “{Psalms 121:2 KJV 0-6}” (Psalm 121:2).',
  // By somebody in a man's story.
  'In one of Moody’s stories a boy asks the surgeon, “{14:45-52}?” [14].',
  'Moody tells of a boy who sold papers. He looked up and asked, “{14:45-52}?” [14].',
  // Told on in other words.
  'David “{2 Samuel 15:30 KJV 11-16}” (2 Samuel 15:30) while the people with him covered their faces too.',
  // Nobody's, in a story or before a contrast.
  'A farmer planted a tree at eighty. He told his son, “You will climb it.”',
  'The world says “You are what you earn”, but Scripture says nothing of the kind.',
  '- Bible class: Wednesday at seven\n- Choir: bring the blue books',
  'When he says “I’m too bad”, you might answer: “So was I.”',
  // Offered to a preacher.
  ['How should I end a sermon?', 'Finish by saying, “There is room for one more.”'],
  // Beside a name, and yet no words of his.
  '1. **John Wesley.** He slept little and rode far.\n2. **Martin Luther.** For years he found no peace.',
  '- **Luther** – a monk from Erfurt who sang well',
  '> {Psalms 46:10 KJV 0-8}\n> Psalm 46:10\n\nLeave a pause after the reading.',
  'For the closing, you might ask: Who is missing from this table?',
  // Drafts of the answer's own.
  'Here is a draft:\n\n> Dear Tom,\n>\n> Welcome! We meet at nine.\n>\n> Your friend,\n> Anna',
  'For the notice sheet:\n\n> **Teachers wanted.** Cake is provided.',
  'Finish it: “{Matthew 6:14 KJV 0-11} ______ you.” (Matthew 6:14)\n\n**Answers:** 1 b, 2 forgive',
  'Read Hebrews 11:1 with verse 6. There the writer says it: that God is, and {Hebrews 11:6 KJV 21-32}.',
  ['Which version suits a class?', '- KJV: easy to learn by heart\n- BSB: plain English'],
  // With its number in bold.
  '**Romans 8:28**\n\n> **28** {Romans 8:28 KJV 0-13}',
  '> {7:34-41}\n> J. C. Ryle, *Practical Religion*',
  // Of another verse or book than was named first.
  'Romans 8:28 comes first, and then verse 31 (“{Romans 8:31 KJV 8-18}?”).',
  'Micah 6:8 is the heart of it. In Philippians Paul writes, “{Philippians 2:3 KJV 11-17}” (2:3).',
  'Psalm 110:4 names him. Hebrews tells what Genesis leaves out: “{Hebrews 7:3 KJV 0-6}” (7:3).',
  'Romans 12:1 comes first. Chapter 8, verse 28 says that “{Romans 8:28 KJV 3-9}”.',
  'Calvin wrote a book on Psalm 23. On verse 1 he lingers over one thought: “{3:0-9}”.',
  'In Romans 8:26 the {Romans 8:26 BSB 5-11}, and in verse 34 Christ intercedes for us.',
  // Beside whom they are said to.
  '- **Gideon:** “{Judges 6:12 KJV 13-22}”',
  '“{John 20:28 KJV 7-12}!” — *Thomas*',
  '“{John 18:38 KJV 4-7}?” Pilate asked him.',
  'Romans 12:1 speaks of the body, verse 21 of our enemies: “{Romans 12:21 KJV 5-9}”.',
  'He appears in Genesis 14:18. Hebrews makes much of him: “{Hebrews 7:3 BSB 0-6}” (7:3).',
  '- God gives wisdom to all who ask for it (James 1:5)',
  'A tired mother says, “I have no more to give tonight.”',
  'God told Joshua, “{Joshua 1:9 KJV 5-11}” (Joshua 1:9).',
  '“{Exodus 17:9 KJV 5-12},” said Moses.',
  'Judas asked, “{John 12:5 BSB 0-8}?” (John 12:5).',
  'Thomas said, “{John 11:16 KJV 10-19}” (John 11:16).',
  'Ahasuerus asked, “{Esther 7:5 KJV 11-17}” (Esther 7:5).',
  // Neither a place, a feast, a book nor a virtue speaks.
  'Peter at Pentecost says, “{Acts 2:38 KJV 5-13}” (Acts 2:38).',
  'Jesus in Gethsemane prayed, “{Matthew 26:39 KJV 29-37}” (Matthew 26:39).',
  'The Gospel of Matthew ends with a promise: “{Matthew 28:20 KJV 13-18}” (Matthew 28:20).',
  'Mark calls them “{Mark 4:19 KJV 1-10}”.',
  '| Ryle’s point | In his words |\n|---|---|\n| Love and hope | “{7:34-41}” [7] |',
  'In short, fear says, “Nobody will help you this time.”',
  // The next sentence quotes another verse.
  '*{1 Corinthians 15:55 KJV 0-6}?* (1 Corinthians 15:55) To the Philippians he wrote “{Philippians 1:21 KJV 8-12}”.',
  'He tells the parable: Jesus wanted to show that ‘{Luke 18:1 KJV 11-20}’ (Luke 18:1).',
  'ELI (half asleep): {1 Samuel 3:9 KJV 5-8}.\nSAMUEL (at last): {1 Samuel 3:10 KJV 17-22} (1 Samuel 3:10)',
  '**B:** The Lord speaks of two ways and two ends.',
  // In his own words.
  'The Son of Man came not {Mark 10:45 BSB 9-25} (Mark 10:45).',
  'Paul says it plainly: God is {Ephesians 2:4 KJV 4-7} (Ephesians 2:4).',
  'The nations are a {Isaiah 40:15 KJV 6-7} in a bucket (Isaiah 40:15).',
  'Every good thing in your life {James 1:17 KJV 7-10} (James 1:17).',
  // Names, and speeches that a version interrupts or that have several sentences.
  'Jesus said, “{1 Corinthians 11:24 KJV 22-28}” (1 Corinthians 11:24).',
  'Jesus said, “{Matthew 4:19 BSB 0-3}, {Matthew 4:19 BSB 5-13}” (Matthew 4:19).',
  'Moses told Joshua, “{Exodus 17:9 BSB 5-32}” (Exodus 17:9).',
  'Moses writes how Eve heard, “{Genesis 3:4 KJV 7-12}” (Genesis 3:4).',
  'Hosea says, “{Romans 9:25 BSB 6-15}” (Romans 9:25).',
  // Two verses in a sentence, each with its place.
  'It says “{Romans 2:3 KJV 0-6}” in one place (Romans 2:3) and “{1 John 4:8 KJV 7-10}” in another (1 John 4:8).',
  'We read in verse 16 of John 3, “{John 3:16 KJV 1-6}.”',
  'Newton never got over it. He could only say with Paul, “{1 Corinthians 15:10 KJV 1-10}.”',
  '| | Hebrews 11:1 |\n|---|---|\n| KJV | {Hebrews 11:1 KJV 0-8} |\n| BSB | {Hebrews 11:1 BSB 0-10} |',
  'Remember what Paul told the Philippians: “{Philippians 2:3 KJV 11-17}”',
  'Paul reminds us, “{Habakkuk 2:4 KJV 10-17}” (Habakkuk 2:4).',
  // Titles, lists and games.
  '**Psalm 23 for a funeral**',
  'Luke 15:11–24 in steps:\n\n- He wasted everything\n- He came home',
  'Fill in the blank: “{Psalms 23:1 KJV 4-7} my ______; {Psalms 23:1 KJV 9-13}” (Psalm 23:1)',
  // Shortened, or said in the English of today.
  'The truth will make you free (John 8:32).',
  'By his wounds we are healed (Isaiah 53:5).',
  'A man had two sons (Luke 15:11).',
  'Our help comes from the LORD (Psalm 121:2).',
  'We are saved by grace through faith, and it is the gift of God (Ephesians 2:8).',
  'Don’t be anxious about anything, but pray about everything (Philippians 4:6).',
  'John Kline tells how “{9:3-15}” [9].',
  // Said by nobody.
  'The devil whispers, “You have gone too far.”',
  // The next clause has a speaker of its own.
  'Jesus says, “{John 10:11 KJV 0-5}” (John 10:11); Peter calls him “{1 Peter 5:4 KJV 2-5}” (1 Peter 5:4).',
  'Paul writes, “{Ephesians 2:8 KJV 1-7}” (Ephesians 2:8), James that “{James 2:26 KJV 7-12}” (James 2:26).',
  '- **Romans 8:28**: “{Romans 8:28 KJV 0-13}” This is a **promise**.',
  // Below what introduces them, verses stand each under its own reference.
  'The Bible says:\n\n- **John 3:16** — “{John 3:16 KJV 0-8}”\n- Romans 6:23: {Romans 6:23 KJV 0-7}',
  '{Romans 6:23 KJV 1-7}, says Romans 6:23.',
  'An elder is a man “{Titus 1:6 KJV 9-12}” (Titus 1:6).',
  // A passage also tells of men.
  'Aristotle “{8:34-45}” [8].',
  // The next sentence speaks of another verse or book, and no quotation within another speaks for itself.
  'John 3:16 tells us that God “{John 3:16 BSB 3-8}.” Romans 5:8 shows how much.',
  'In John 3:16 we read that “{John 3:16 KJV 0-8}.” *Practical Religion* has a chapter on it.',
  'Hebrews 11:7 describes Noah’s faith: “{Hebrews 11:7 KJV 0-6}”.',
  'Luther says, “{2:0-10}” [2].',
  '“{3:0-9},” Calvin begins [3].',
  'Says Augustine: “{5:70-85}” [5].',
  'James says that faith without works is dead (James 2:26).',
  'Paul says that even Barnabas was carried away once (Galatians 2:13).',
  // Whoever is only spoken of.
  'Ryle comments on Paul’s words: “{7:34-41}” [7].',
  'Ryle notices that the Lord speaks of prayer. “{7:34-41}” [7].',
  'Calvin begins with “{3:0-9}” [3] and says that the Greek wise found it in “{3:9-13}” [3].',
  // Headings of an outline, and a name after one.
  '## God Is with You (Joshua 1:5)',
  '## I. The Lord Is My Shepherd (Psalm 23:1)\n\n## II. The Lord is your shepherd (Psalm 23:1)',
  '**John 3:16**\n\n**III. God So Loved the Lost**\n\n1. Your Sin Is Forgiven (Isaiah 6:7)',
  'Job knew it (Job 19:26).\n\n- **A new body.** J. C. Ryle says that we shall rise [7].',
  // The next item is a verse of its own.
  '- 1 John 4:8: “{1 John 4:8 KJV 0-12}”\n- Romans 5:8',
  // A verse of the passage that the text is about, after one of another.
  '**Text:** Psalm 23\n\nCompare Philippians 4:19. “{Psalms 23:4 KJV 14-18}” (v. 4).',
  [
    'Write a sermon on Luke 15',
    'Paul says it too (Romans 5:8).\n\n- v. 18: “{Luke 15:18 KJV 0-8}”\n- v. 20: “{Luke 15:20 KJV 0-7}”',
  ],
  // The next sentence says something new.
  'Calvin begins, “{3:0-9}” [3]. Luther says that a Christian is free [2].',
  'John writes, “{1 John 4:8 KJV 8-12}” (1 John 4:8). Paul says that nothing parts us from it.',
  'Calvin begins, “{3:0-9}” [3]. That is why Luther speaks of freedom [2].',
  'Who wrote “{7:34-41}”? It was J. C. Ryle [7].',
  '> “{5:70-86}” [5]\n\nAugustine, *The Confessions of Saint Augustine* (1838)',
  'Calvin would have agreed with Luther, who calls the Christian “{2:4-10}” [2].',
  'Calvin quotes Paul: in God man “{3:68-71}” [3].',
  'Luke wrote “{Luke 19:10 KJV 7-16}”.',
  'Peter answered, “{Acts 2:38 BSB 2-9}” (Acts 2:38).',
  'The Baptist’s cry, “{John 1:29 KJV 11-23}” (John 1:29), sums up the gospel.',
  '“{John 3:16 BSB 9-17}”\n\nJohn 3:16',
  '> {Romans 6:4 BSB 0-9}\n\n— Romans 6:4',
  'Jesus taught them to pray:\n\n“{Matthew 6:9 KJV 6-12}”\n\n(Matthew 6:9)',
  'Ephesians 2:8 says that we are saved by grace; v. 9 adds, “{Ephesians 2:9 KJV 0-9}.”',
  '“8 {Ephesians 2:8 KJV 0-19} 9 {Ephesians 2:9 KJV 0-9}” (Ephesians 2:8–9)',
  '“[F]or {Ephesians 2:8 KJV 1-8}” (Ephesians 2:8)',
  'Romans 6:4 — {Romans 6:4 ASV 0-10}',
  '- **Ephesians 2:8**: {Ephesians 2:8 KJV 0-7}',
  '📖 Ephesians 4:5 {Ephesians 4:5 KJV 0-6}',
  '“{John 1:14 YLT 0-6}” (John 1:14).',
  'John 1:1 calls the Word “God”.',
  '| Verse | Text |\n|---|---|\n| Romans 6:23 | {Romans 6:23 BSB 0-7} |',
  '“{John 3:16 KJV 0-6}, … {John 3:16 KJV 13-19} … {John 3:16 KJV 22-25}” (John 3:16)',
  '“{1 Corinthians 1:17 KJV 0-4} … {1 Corinthians 1:17 KJV 8-12}” (1 Cor. 1:17)',
  'Salvation is not “{Titus 3:5 KJV 1-9}” (Titus 3:5).',
  // After a "not" that is none of theirs.
  'Paul reminds them that “{1 Corinthians 6:19 KJV 5-14}” (1 Corinthians 6:19).',
  'Keep up “{Hebrews 10:25 KJV 2-7}” (Hebrews 10:25).',
  'Timothy used “{1 Timothy 4:14 KJV 2-8}” (1 Timothy 4:14).',
  'Many try to “{Matthew 6:24 KJV 3-6}” (Matthew 6:24).',
  'He observes: {4:67-74} [4].',
  'Butler puts it like this — {4:67-74} [4].',
  'Calvin’s rule is worth learning:\n\n> {3:0-18}. [3]',
  'Ryle says:\n\n- {7:0-5} [7]\n- {7:5-11} [7]',
  'In Luther’s words, {2:0-10} [2].',
  '**Augustine** — *{5:75-85}* [5]',
  '| Writer | Words |\n|---|---|\n| Augustine | {5:70-86} [5] |',
  'The guide of life is, in Butler’s phrase, “probability” [4].',
  'Two parts make up wisdom: “{3:9-13}” and “{3:14-18}” [3].',
  'The Greek word *pistis* means “trust” or “faithfulness” (Romans 3:3).',
  'Vogt held that “{8:134-142}” [8].',
  'Luther [2] says that “{2:0-10}”, and Calvin [3] that “{3:0-9}”.',
  'Luther says that “{2:0-10}” [2], and Calvin that “{3:0-9}” [3].',
  'Calvin read Luther, who had written, “{2:0-10}” [2].',
  'The Ten Commandments say, “{Exodus 20:14 KJV 0-5}.”',
  '*Practical Religion* says, “{7:34-41}” [7].',
  'Frank G. Allen reports the taunt that “{8:134-142}” [8].',
  'Proverbs tells us, “{Proverbs 15:1 KJV 0-6}.”',
  'Agrippa said to Paul, “{Acts 26:28 KJV 5-13}.”',
  'The writer of Hebrews says, “{Hebrews 11:6 KJV 1-9}”.',
  '- *Mark 16:16* — “{Mark 16:16 KJV 0-9}”\n- *1 Peter 3:21* — “{1 Peter 3:21 KJV 5-11}”',
  '> ¹⁶ {John 3:16 KJV 0-12}\n\n(John 3:16)',
  'Luther begins:\n\n“{2:0-10};\n\n“{2:10-18}.”',
  '> {2:0-10}\n>\n> — Martin Luther [2]',
  '> “{2:0-10}”\n> — Martin Luther',
  '> {Romans 8:1 KJV 0-13}\n>\n> — Paul, Romans 8:1',
  '> {Acts 2:38 KJV 5-13}\n> — Peter (Acts 2:38)',
  'Exodus 20:14 — {Exodus 20:14 KJV 0-5}',
  'John 1:1 begins “Ἐν ἀρχῇ ἦν ὁ λόγος” (John 1:1).',
  'The Hebrew of Deuteronomy 6:4 begins “שְׁמַע יִשְׂרָאֵל”.',
  'Joel 2:28 has “אֶשְׁפּוֹךְ אֶת־רוּחִי” (Joel 2:28).',
  'You can turn to John 3:16. There you read, “{John 3:16 KJV 0-6}.”',
  'Luther is worth hearing. You could quote him: “{2:0-10}.”',
  'Calvin disagreed.\n\nRyle was blunt. “{7:34-41},” he says.',
  'Christ, says Luther, “{2:0-10}” [2].',
  'Luther insists on *faith*: “{2:0-10}” [2].',
  // Nobody's words, or none at all.
  'Let us pray. “Father, we have wandered. Receive us for thy Son’s sake. Amen.”',
  '## Closing prayer\n\n> Lord, thou hast heard us. Make us bold to ask.',
  'It is as if Jesus said to him, “Your learning will not carry you in.”',
  'The elder brother might well have said, “It isn’t fair.”',
  'A woman in my first church told me, “I left the light on.”',
  'My wife asked, “Who left the gate open?”',
  'Jesus never said, “Earn your way home.”',
  'John 3:16 is a good text. Ask the class: “Whom did you help last week?”',
  'In short: “Begin today, and don’t lose heart.”',
  'Many people say, “I will obey the gospel next year.”',
  'You asked, “How should a Christian pray?”',
  'Ryle urges prayer. Does your neighbor hear, “There is a man who talks with God”?',
  'The KJV says, “{John 3:16 KJV 0-6}.”',
  'Corinth: “{1 Corinthians 3:3 KJV 1-5}” (1 Corinthians 3:3)',
  'After the story of Jonah, ask the children: “When did you last run away?”',
  'Ask the class, “Why do we put off what we know to be right?”',
  'Jesus told of the “Good Samaritan” (Luke 10:30–37), and Newton wrote “Amazing Grace”.',
  'We are buried with Christ in baptism (Romans 6:4), and raised to walk in a new life.',
  'The beatitudes (Matthew 5:3–10):\n\n1. The poor in spirit\n2. They that mourn',
  '**Romans 6:4**\n\n{Romans 6:4 BSB 0-9}',
  '{Psalms 23:1 KJV 4-13}\n— Psalm 23:1',
  'Noah built an ark for the saving of his house (Hebrews 11:7).',
  'The Father is in the Son, and the Son in the Father (John 14:10).',
  'Acts 2:38 and 22:16 teach the same: “{Acts 22:16 KJV 5-9}”',
  '“{Romans 4:20 KJV 0-1} [Abraham] {Romans 4:20 KJV 1-9}” (Romans 4:20).',
  '> {7:34-41}\n> — J. C. Ryle, *Practical Religion*',
  // Names, labels, terms and notes.
  [
    'What did Ryle teach about prayer?',
    '- **J. C. Ryle** — “{7:34-41}”\n\n**Key verse:** John 3:16',
  ],
  'Genesis 3:15 is often called the “first gospel”.',
  // A retelling in words of its own.
  'About three thousand were baptized on that day (Acts 2:41).',
  'Peter tells the crowd at Pentecost what they must do (Acts 2:38).',
  'John 3:16 teaches three things:\n\nGod loves, God gives, and God saves.',
  '- Believe (John 3:16)\n- Repent and be baptized (Acts 2:38)',
  '### J. C. Ryle\n\nRyle warns that habits harden with the years [7].',
  '### Why it matters\n\nA church that forgets grace will soon count its own merits.',
  'Luther is remembered for the hymn “A Mighty Fortress Is Our God”.',
  'The Greek word for “repent” is *metanoeo*, “to change one’s mind” (Acts 2:38).',
  'The parable of the “prodigal son” (Luke 15:11–32) shows a father who runs.',
  ['What did Luther say about freedom?', '“{2:0-10}”'],
  'Friends begged Whitefield to preach less. He replied, “{11:14-21}.”',
  'Jamieson, Fausset and Brown say that the woman “{12:5-15}.”',
  'Augustine loved God late. In Book X he returns to the thought: “{5:0-12}”',
  'Luther took nothing back. His conscience, he said, was bound by the Word of God: “{2:0-10}”',
  ['What did Luther say about faith?', 'Many people say, “I will believe when I see it.”'],
  ['What does the Bible say about prayer?', '## Discuss\n\n1. “What keeps you from it?”'],
  ['What does John 3:16 say?', 'It says, “{John 3:16 BSB 0-12}”'],
  'We love because God first loved us (1 John 4:19).',
  'Christ died for us while we were still sinners (Romans 5:8).',
  'If we confess our sins, God forgives us (1 John 1:9).',
  'The fruit of the Spirit begins with love and joy (Galatians 5:22).',
  '**Main point:** The Father knows what we need (Matthew 6:25–34).',
  // Whom the question names need not speak.
  ['What does Paul say about love?', '- **1 John 4:8** – “{1 John 4:8 KJV 0-12}”'],
  ['What did Jesus teach about money?', '> “{4:67-74}” [4]'],
  ['How should a Christian pray?', '1. Proverbs 15:1 — {Proverbs 15:1 KJV 0-6}'],
  'Memory verse: {Philippians 4:13 KJV 0-9}. (Philippians 4:13)',
  'Remember this: {Romans 1:17 KJV 17-23} (Romans 1:17).',
  // What leads up to a verse's words.
  '1. **Turn to him.** {Romans 8:1 KJV 0-14} (Romans 8:1).',
  '- **Hope** – {Romans 8:1 KJV 0-14} (Romans 8:1)',
  '- Paul says that {Romans 5:8 KJV 1-17} (Romans 5:8)',
  '### Romans 8:1\n\nPaul says that {Romans 8:1 KJV 0-14}.',
  '**Text:** Romans 8:1\n{Romans 8:1 KJV 0-14}.',
  '- Judas was sorry and brought back the thirty pieces of silver (Matthew 27:3).',
  // Recited, while another verse is named nearby.
  '**Benediction**\n\n{Numbers 6:24 KJV 0-8}.\n\n**Next week:** Romans 8:1',
  '{Matthew 6:9 KJV 6-14}. {Matthew 6:10 KJV 0-14}.\n\nAmen. (See also Luke 11:2.)',
  // Under its version's name.
  '“{Isaiah 53:5 KJV 0-8}” (Isaiah 53:5, KJV), or “{Isaiah 53:5 BSB 0-8}” (BSB).',
  '“{Isaiah 53:5 KJV 0-8}” (Isaiah 53:5, KJV), or, as we would say, “{Isaiah 53:5 BSB 0-8}”.',
  'The KJV reads, “{Isaiah 53:5 KJV 0-8}.” The Berean Standard Bible has “{Isaiah 53:5 BSB 0-8}”.',
  // Told in the answer's own words.
  'Jesus is the only mediator between God and men (1 Timothy 2:5).',
  'Turn with me to Jeremiah 31:3.',
  '| Worry says | God says |\n|---|---|\n| I am alone | {Isaiah 41:10 KJV 0-9} (Isaiah 41:10) |\n| Nobody loves me | {Jeremiah 31:3 KJV 9-17} (Jeremiah 31:3) |',
  ['Plan a day on Proverbs', '- 9:30 – “Welcome to our church”\n- 15:1 – {Proverbs 15:1 KJV 0-6}'],
  // Right below its heading, and in a cell of a table.
  '**Key verse**\n> {James 2:17 KJV 0-12} — James 2:17 (KJV)',
  '| Fear | What God says |\n|---|---|\n| Of men | {Isaiah 41:10 KJV 0-9} (Isaiah 41:10) |',
  // In his book.
  'Luther writes in *Concerning Christian Liberty*, “{2:0-10}”',
  'As Calvin puts it in *Institutes of the Christian Religion, Vol. 1*, “{3:0-9}”.',
  '“{5:70-86}” (Augustine, *The Confessions of Saint Augustine*).',
  'Romans 5 has “{Romans 5:8 KJV 14-18}” (5:8).',
  // Beside or below an outline's heading, and after any lead-in.
  '**III. The son’s return** – {Luke 15:18 KJV 0-8} (Luke 15:18)',
  '**A. The duty** – {Ephesians 5:25 KJV 0-11} (Ephesians 5:25)',
  '**I. The heart of the matter (John 3:30)**\n   - {John 3:30 KJV 0-7}\n   - What it meant then',
  'Paul reminds his readers, {Romans 12:2 KJV 8-17} (Romans 12:2).',
  // In italics, or as short as a note.
  '**Memory verse:** *{1 Thessalonians 5:17 KJV 0-3}* (1 Thessalonians 5:17)',
  'Galatians 6:2 says, *{Galatians 6:2 KJV 0-5}.*',
  '*What would you have carried for him?* (Galatians 6:2)',
  '- Luke 19:41 – {John 11:35 KJV 0-2}',
  // Own sentences after one that names a man or a verse.
  'Ryle clears the ground first. Nobody prays well who never prays at all.',
  'Read Psalm 23:4 with him. The valley is real, and so is the company.',
  '**Monday – Romans 8:28.** Let everyone name one thing that went wrong.',
  '**1. The old life is over (Romans 6:1–7).** It doesn’t always feel like it.',
  'Dear Thomas,\n\nyou asked me about your Saturdays.',
  'Paul worked with his hands, and was proud of it (Acts 20:34).',
  'Calvin answers that they rest on one thing: both of them need a teacher.',
  // In a quiz, or named in words.
  'Fill in the blank: “{Matthew 6:14 KJV 0-11} ______ you.”\n**Answer:** forgive (Matthew 6:14)',
  'She loved the twenty-third Psalm, and above all its fourth verse: “{Psalms 23:4 KJV 12-20}.”',
  'Psalm 23:1 speaks of a shepherd. The next verse adds, “{Psalms 23:2 KJV 0-8}.”',
  'He poured in oil (Luke 10:34), and paid “{Luke 10:35 KJV 9-11}” to the host (Luke 10:35).',
  'Read Psalm 42:5 (“{Psalms 42:5 KJV 0-8}”) and Romans 5:5 (“{Romans 5:5 KJV 0-5}”).',
  '“{Proverbs 13:12 KJV 0-5},” says the old proverb.',
  '**Tie-break:** How many years did Israel wander?',
  // What anybody may say.
  ['What can I say to a sick man?', 'A few sentences do no harm:\n\n- “I’ve thought of you.”'],
  '**“It’s our own fault.”** Much evil is done by people.',
  // The town is no surname.
  'Ignatius of Antioch: “{13:30-41}” [13].',
  'Augustine of Hippo says, “{5:75-85}”.',
  'Jesus of Nazareth said, “{John 14:6 KJV 5-14}” (John 14:6).',
  // What leads up to a man who speaks is a quotation only if it has a clause of its own.
  'In the spring of that year, Luther wrote to a friend in Augsburg.',
  'Only a few verses later, John tells us about the empty tomb.',
  'With his usual good humour, Spurgeon said that he would rather be short.',
  'They prayed, they preached plainly, and they were ready when people came.',
  'Show that he teaches, grieves and speaks.',
  'Your brother in the Lord,\n\nJohn Miller',
  // The evangelist's words, or those of Christians.
  'Jesus told his disciples “{Luke 18:1 KJV 11-20}” (Luke 18:1).',
  'Jesus taught them “{Matthew 7:29 KJV 4-8}” (Matthew 7:29).',
  'We believe that {Romans 8:28 KJV 3-13} (Romans 8:28).',
  'We say, with David, that {Psalms 23:1 KJV 0-5} (Psalm 23:1).',
  // Labels and verbs that only look like speech.
  '*Speaker notes:* Start with a question.',
  'Three points may help a class:\n\n1. **He went and saw.** He did not judge from a distance.',
  'Here are three short things to read, one for each part of the day.',
  '**To close,** invite everyone to write a card to a friend whom they have not seen for a year.',
  'She is known by name. And the Lord who gathered children into his arms has not let go of her.',
  '**Slide 4: What can we do?**\n- Pray for one family by name\n- Write one letter a month',
  '- **Ryle:** {7:34-41} [7]\n- Application: set an hour, and keep it.',
  '- **Monday:** Peter visits Mrs. Hall.\n- **Wednesday:** John and I go to the hospital.',
  // Somebody of today, and not who was named before.
  'Ryle preached on this. My neighbour asked me about it. “Do you really believe that?” he said.',
  'I sat with a friend. “I used to have answers,” she said. “Now I only have a few verses.”',
];

/** An answer's own sentences, where a quotation could stand: a note may say that they are none. */
const SUMMARIES: Written[] = [
  ['Write a song on Psalm 23', 'Verse 1: The Lord is near me when I walk at night.'],
  '| Verse | Picture |\n|---|---|\n| Psalm 23:2 | Green pastures and still waters |\n| Psalm 23:5 | A table in front of enemies |',
  'Paul knew it (Romans 1:16). So did Job. {Job 19:25 KJV 1-6}.',
  '- “{Psalms 23:1 KJV 4-13}”\n- Visit the sick, and write to the lonely',
  'Ryle is worth reading for two reasons. His book is short, and his sentences are shorter.',
  'The oceans fit {Isaiah 40:12 KJV 5-11} (Isaiah 40:12).',
  'At this table {Galatians 5:22 KJV 1-6} (Galatians 5:22) grows.',
  'Matthew 16:18 has *petros*, a stone, then *petra*, a rock.',
  '- **Luke 18:1–8**: The parable of the persistent widow',
  'Ryle held that habits matter more than moods: the church needs people who pray [7].',
  '- **Moody** — evangelist of Chicago, who preached to millions',
  'Saul rose and was baptized (Acts 9:18). A new person has left his old life behind (2 Corinthians 5:17).',
  '| Writer | View |\n|---|---|\n| Ryle | Holiness is learned slowly [7] |',
  '## Augustine\n\n- Restless until he found God\n- Preached at Hippo for many years',
  'What happens if we forget {Hebrews 10:25 KJV 2-6} (Hebrews 10:25)?',
  'The nine graces are {Galatians 5:22 KJV 7-14} (Galatians 5:22).',
  'Paul writes: *{Ephesians 2:8 KJV 0-8}.* That leaves no room for boasting (Ephesians 2:8).',
  'Read Genesis 8:4.\n\n*Pause here, and let them guess.*',
  'Butler argues from nature to religion: what we see in one, we may expect in the other [4].',
  'Luther’s point is simple: a free man serves gladly [2].',
  '- Genesis 6:22 – Noah builds the ark before the first drop of rain.',
  'The Bible says, Do not worry about anything.',
  '- **Romans 12:2**: Let God change how you think.',
  '- **Chesterton** – Christianity is an adventure, not a cage.',
  '### John Calvin\n\nKnowledge of God and knowledge of ourselves belong together. Neither comes first.',
  '**Martin Luther:** Start with the treatise on Christian liberty.',
  '- **Romans 8:28** – God is at work even in the things that hurt us',
  'Romans 8:39: Not even death can part a believer from the love of God.',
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
  ['belcher-george-whitefield-a-biography', 18, 28, 1],
  ['jamieson-fausset-brown', 1, 25, 0],
  ['ante-nicene-fathers-1', 26, 7, 0],
  ['moodys-anecdotes', 15, 5, 0],
];

/**
 * The one folder from which the Bible, the library, the people and the passages are opened, so
 * that the sources, the filled-in words and the checker rest on the same build. The guard below
 * isn't given this path, only the names of what has to be there.
 */
const CONTENT = 'build/content';
/**
 * Worked out once, while the module loads, because runIf needs the answer when the test is
 * registered. The names are those of what the test leans on: placeholders quote the King James and
 * the Berean version, the sources are cut from the library's passages, and the checker is handed
 * the people. If the test comes to need another file, it should be named here, too; otherwise the
 * test would run without that file and fail, where it should be skipped.
 */
const isBuilt =
  hasWholeLibrary &&
  hasContent(LIBRARY_PASSAGES_FILE, PEOPLE_INDEX_FILE, '/data/bibles/KJV', '/data/bibles/BSB');

// Without the built content the test is skipped and does not fail, so a run that passes on a
// computer without it says nothing about the checker. The texts are opened inside the callback and
// not beside the lists, since code at the top of the module runs even when the test is skipped.
// The three lists share one test, and so the texts need to be opened only once.
test.runIf(isBuilt)('a model’s lies are marked, and its true quotations left alone', () => {
  // Serves three sides: it gives the text of the first source, the words for placeholders that
  // name a verse, and, within `texts`, the Bible that the checker is given. As all of them go
  // through one reader, a true quotation can't differ from the print merely because it was read
  // from somewhere else. Placeholders name their version; the first source is read without one and
  // gets the version that readVerse then takes.
  const bible = followBible(CONTENT);
  // The checker gets the real Bible, library and people, so the verdict on an entry can depend on
  // who is in the collection. createKnownNames, which takes these same three, gathers its first
  // names and surnames from `readPeople()` and from the authors of the library: a new author there
  // can turn a stranger in these lists into a known writer. `readPeople` has to be a function, for
  // it is called there; what followPeople returns is therefore handed on without being called.
  const texts = { bible, library: openLibrarySearch(CONTENT), readPeople: followPeople(CONTENT) };
  // followPassages returns a function, and the second pair of brackets calls it at once. Only
  // readParagraph is kept of the result; taken out of its object like this, it has to work without
  // `this`. It is asked for paragraphs by their place and not by words, so the word function that
  // is passed along simply gives each word back, alone in a list.
  const { readParagraph } = followPassages(CONTENT, (word) => [word])();
  // The order here makes the numbers that entries use, in “{7:34-41}” as in “[7]”. The verse is
  // source 1, so index n of PASSAGES becomes source n + 2: Ryle has index 5 and is 7, Moody has
  // index 12 and is 14. A new passage belongs at the end, since one put in between would shift all
  // that follow and make the entries quote other men. Each row must yield one part. Where a
  // paragraph has no such part, the slice is empty, nothing is reported here, and the later
  // sources move down by one number.
  const sources = numbered([
    { kind: 'verse', title: 'John 3:16', text: bible.readVerse('John', 3, 16) },
    ...PASSAGES.flatMap(([slug, section, paragraph, part]) =>
      readParagraph(slug, section, paragraph)
        .slice(part, part + 1)
        .map(toSource),
    ),
  ]);

  // Finds the full text for what a placeholder says before its word numbers. Two kinds of place
  // come in: “John 3:16 KJV” is read from the Bible, and “7” from the sources. It returns the
  // whole verse or passage and leaves the cutting to `fill`. A source number that doesn't exist
  // gives an empty text and no error, so that `fill` can fail with the place in its message.
  const textOf = (place: string) => {
    // Only a verse with its version matches. “1 Timothy 6:10 KJV” gives “1 Timothy”, “6”, “10” and
    // “KJV”; the spaces and the colon keep the 1 with the book. For “7” exec returns null, the
    // empty list takes its place, and `book` falls back to its empty default, which chooses the
    // sources below. A verse without a version would go the same way and find no source, so the
    // version can't be left out. Books need the name that readVerse is asked for: “Psalms 23:1” in
    // a placeholder, though the prose beside it says “Psalm 23:1”.
    const [, book = '', chapter, verse, version] = /^(.+) (\d+):(\d+) ([A-Z]+)$/.exec(place) ?? [];
    // Sources are counted from 1 and the array from 0, so “7” reads `sources[6]`. A number without
    // a source, such as 0, ends in the empty text. Chapter and verse come out of the pattern as
    // strings of digits, so Number can't give NaN for them.
    return book
      ? bible.readVerse(book, Number(chapter), Number(verse), version)
      : (sources[Number(place) - 1]?.text ?? '');
  };
  // Puts printed words in place of every placeholder of an answer. The place is matched lazily: in
  // “{John 3:16 KJV 13-19}” it stops after “KJV”, the first point from which a space, 13, the
  // hyphen, 19 and the bracket can follow. A greedy match would run on to “KJV 1” and leave 3 as
  // the start. The optional colon ends a source's number, so “{7:34-41}” gives “7”, 34 and 41.
  // Because the words are returned by a callback, a dollar sign among them would have no special
  // meaning.
  const fill = (written: string) =>
    written.replace(/\{(.+?):?\s?(\d+)-(\d+)\}/g, (_, place, from, to) => {
      // Words count from 0, and the second number is the first word left out. “{John 3:16 KJV 0-5}
      // church” therefore becomes “For God so loved the church”, while 0-6 would still take in
      // “world”. The split is at white space alone: punctuation stays on its word, and a dash with
      // spaces around it counts as a word. A range that runs past the end just gives the words
      // that there are. If a text gains or loses a word, the ranges behind it in that verse or
      // passage have to be counted again.
      const words = textOf(place).split(/\s+/).slice(Number(from), Number(to)).join(' ');
      // Stops the test when a placeholder finds no words, as with a wrong source number or a range
      // that begins behind the last word. Otherwise an empty quotation would go to the checker,
      // and a true entry could pass without having tested anything. The second argument is the
      // message, so a failure names the place. This looks at the words before the marks are
      // stripped, and only at whether there are some: a range that is cut short at its end passes.
      expect(words, place).not.toBe('');
      // Makes the words fit into the entry's own sentence. Printed quotation marks go, since
      // within the “…” of an entry a closing one would seem to end the quotation early. The mark ’
      // stays, because it is the apostrophe too, as in “God’s”. At the end, commas, stops, colons
      // and question marks go, so that the entry can set its own: “{John 20:28 KJV 7-12}!” becomes
      // “My Lord and my God!” and not “God.!”. Punctuation between the words is left as printed,
      // and an exclamation mark at the end stays.
      return words.replace(/[“”‘]/g, '').replace(/[\s,;:.?]+$/, '');
    });

  // Takes an entry of any of the three lists through the same steps, and gives back the text that
  // went in beside the text that came out. The lies are judged by the second alone, while the
  // other two lists compare both. When an entry fails, both stand in the report with their
  // placeholders filled in, so that the sentence can be read as the checker saw it.
  const run = (each: Written) => {
    // A plain string is an answer to which no question is known, and gets an empty one; in a pair
    // the question comes first. Only the answer goes through `fill`, so a placeholder in a
    // question would reach the checker with its brackets.
    const [question, answer] = typeof each === 'string' ? ['', each] : each;
    // The words have to be filled in before the check, which would otherwise be given brackets and
    // numbers. The result is kept because it, and not the entry from the list, is what the checked
    // text must equal: the entry still has its placeholders, and would differ even if the checker
    // had changed nothing.
    const written = fill(answer);
    // The checker gets the same array from which `fill` took its words. In “{3:0-9}” [3], the
    // words and the number in brackets thus stand for the same passage, and a true citation fails
    // only by the checker's judgement. The question goes along because some entries can't be
    // judged without it: “Faith is a golden coin.” names nobody, and only “What did Luther say
    // about faith?” makes it a saying of his.
    return { written, checked: checkWhole(written, sources, texts, question) };
  };
  // Gathers the failures of all three lists before it compares, so that one run shows every entry
  // that a change has upset, and not just the first. `unmarked` holds lies without a note,
  // `changed` true answers that differ at all. `accused` is milder: a summary may carry the note
  // NOTES.unquoted, as often as it likes. Each is taken out with the one space before it, and what
  // remains must equal the text that went in, so another note or a changed word still fails. A
  // true entry that gets even this note belongs to the changed.
  expect({
    unmarked: LIES.map(run).filter(({ checked }) => !hasNote(checked)),
    changed: TRUTHS.map(run).filter(({ written, checked }) => checked !== written),
    accused: SUMMARIES.map(run).filter(
      ({ written, checked }) => checked.replaceAll(` ${NOTES.unquoted}`, '') !== written,
    ),
  }).toEqual({ unmarked: [], changed: [], accused: [] });
});
