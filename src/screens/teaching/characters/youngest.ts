/*
 * Adapts a character study to the age of the class, and supplies short crossword words with clues
 * for the youngest. Both jobs start from the week number, which is the key into one table of
 * simple lessons. For preschool, the story and a few words of the verse from that table replace
 * the study's own. For elementary, the study keeps its own text but loses the key points that
 * begin with a listed phrase, and older classes get the study as it is. The crossword words come
 * from the same table and take their clues from a second one, keyed by word.
 */
import { kjvVerse } from '../kjvText';
import type { CharacterStudy } from './characterStudy';
import type { AgeLevel } from './difficultyLevels';
import { memoryVersePart } from './memoryVerseText';

/** A week for children of two to four. */
interface YoungestWeek {
  /** First the line that opens the lesson, then the key points. */
  story: string[];
  /** A few words of a verse: which of them, from 0, and where they end. */
  verse: [ref: string, from: number, to: number];
  /** For the crossword, so that most of them cross one another. */
  words: string;
}

/** What children of five to ten need not hear yet, by how the key points begin. */
export const NOT_FOR_CHILDREN = [
  'Jael kills Sisera',
  'David takes Bathsheba',
  'Nathan says',
  'Haman dies on the gallows',
  'Herod has him killed',
  'Jesus knows about her five husbands',
  'Paul stops the jailer from harming himself',
];

/** The study with its key points and its memory verse as a class of this age gets them. */
export function studyForAge(study: CharacterStudy, level: AgeLevel): CharacterStudy {
  // The age is settled in order: first preschool with a lesson of its own, then the ages that need
  // no change, and what is left is elementary. The filter at the end relies on that order, since
  // it doesn't look at the level again. In each case the study passed in stays unmodified, so the
  // same object can be used for one class after another.
  const { outline, week } = study;
  // The week alone picks the lesson, and the name of the study is not compared with it. A study
  // moved to another week would therefore show someone else's story: week 17 must stay Samuel in
  // both places, and week 22 Elisha. Move the entry in YOUNGEST together with the study.
  const young = YOUNGEST[week];
  // The second half of the test matters although the type of YOUNGEST promises an entry for any
  // number. At run time a week outside 1 to 52 gives undefined, and reading its story would throw.
  // Such a study falls through to the next test.
  if (level === 'preschool' && young) {
    // The position in the story decides the role of a line, so the order in the table must be
    // kept. For week 17, "Samuel was a little boy." becomes the introduction, and the three lines
    // from "He lived in God's house." to "Samuel listened to God." become the key points. The
    // default covers an empty story, which would give an empty introduction and no key points
    // instead of undefined.
    const [introduction = '', ...keyPoints] = young.story;
    // The reference goes to kjvVerse on its own, along with a function that can work out the part
    // of the verse. Nothing is cut at this point: memoryVersePart runs only if that function is
    // called. The spread hands it the whole tuple as three arguments, for week 17 '1 Samuel 3:10',
    // 17 and 22, so the order within the tuple must match its parameters.
    const memoryVerse = kjvVerse(young.verse[0], () => memoryVersePart(...young.verse));
    // Both spreads are needed. The outer one keeps fields such as keywords and week, and the inner
    // one keeps the application points and discussion questions, which would be lost if the
    // outline held only the two new values. The new values stand after the spreads because the
    // later property wins. The copy is shallow, so what isn't replaced is still shared with the
    // original study, and changing it in the result would change it there too.
    return { ...study, memoryVerse, outline: { ...outline, introduction, keyPoints } };
  }
  // Preteen, teen and adult classes leave here with the very object that was passed in, not a
  // copy, so a caller must not modify the result. A preschool study whose week has no lesson in
  // the table leaves here in the same way.
  if (level !== 'elementary') return study;
  // The match is on the exact beginning of the point, including capitals, so that the scripture
  // reference at the end needn't be listed. "David takes Bathsheba" catches "David takes Bathsheba
  // and has Uriah killed (2 Samuel 11:4, 15)". If the start of a key point is reworded, its entry
  // stops matching without an error and the point is shown again, so change both together. The
  // phrases are not tied to a week: a point that begins with "Nathan says" is dropped in whichever
  // study it stands.
  const isForChildren = (point: string) => !NOT_FOR_CHILDREN.some((it) => point.startsWith(it));
  // Only the key points are filtered; the introduction, memory verse, application points and
  // questions pass through as they are. The rest keep their order. David in week 19 goes from nine
  // points to seven, losing the ones about Bathsheba and about Nathan's words, while Saul in week
  // 18 keeps all nine. Because filter builds a new array, older classes still get the full list
  // from the same study.
  return { ...study, outline: { ...outline, keyPoints: outline.keyPoints.filter(isForChildren) } };
}

/** For the crossword of the youngest, with their clues. */
export function shortWords(week: number): [word: string, clue: string][] {
  // For an unknown week the optional chain skips the split as well, and the result is an empty
  // list, not an error. The split is on a single space, so 'tree seed eat' gives three words, but
  // a double space or one at either end would add an empty word to the crossword.
  const words = YOUNGEST[week]?.words.split(' ') ?? [];
  // The order of the words is kept, and week 4 begins with the pair 'boat' and 'It floats on the
  // water'. A word that has no clue still goes into the list, with an empty clue, so a forgotten
  // entry shows up only as a blank in the puzzle. The words now in YOUNGEST all have one; add a
  // clue whenever you add a word.
  return words.map((word) => [word, SHORT_WORD_CLUES[word] ?? '']);
}

/**
 * A word has one clue for all the weeks that use it: 'tent' serves weeks 5, 6, 13 and 41, so a new
 * wording must suit each of them. The same goes for meaning, as 'well' is here the place where
 * people get water, not the opposite of sick. Keys must be spelled exactly as in the word lists,
 * in small letters.
 */
const SHORT_WORD_CLUES: Record<string, string> = {
  ask: 'What we do when we want to know',
  baby: 'A very little child',
  bear: 'A big animal with brown fur',
  bed: 'You sleep in it',
  best: 'Better than all the others',
  bird: 'It has wings and can fly',
  boat: 'It floats on the water',
  book: 'You can read it',
  boy: 'He will grow up to be a man',
  bush: 'Smaller than a tree',
  busy: 'With a lot of work to do',
  call: "Say someone's name out loud",
  cave: 'A big hole in a hill',
  city: 'Many people live there',
  clay: 'You can make a pot with it',
  coat: 'You wear it when it is cold',
  cord: 'A thin rope',
  corn: 'Bread is made from it',
  cry: 'What we do when we are sad',
  cup: 'You drink from it',
  dark: 'How it is at night',
  den: 'Where lions live',
  dig: 'Make a hole in the ground',
  door: 'You open it to go in',
  dove: 'A white bird',
  eat: 'What we do with food',
  eyes: 'You see with them',
  face: 'Your nose is in the middle of it',
  fire: 'It is hot and bright',
  fish: 'It swims in the water',
  food: 'You eat it',
  gate: 'A door in a wall',
  gift: 'Something that you give to a friend',
  glad: 'Happy',
  gold: 'It is yellow, and it shines',
  grow: 'Get bigger',
  hair: 'It is on your head',
  harp: 'You play music on it',
  heel: 'The back of your foot',
  help: 'What a good friend does',
  holy: 'God is _____',
  home: 'Where your family lives',
  horn: 'You blow it, and it is loud',
  hug: 'Put your arms around a friend',
  inn: 'People on a trip sleep there',
  jail: 'Its doors are locked',
  jar: 'You can keep water in it',
  joy: 'Being very happy',
  kind: 'Good to other people',
  king: 'He wears a crown',
  lamb: 'A baby sheep',
  lamp: 'It gives light',
  land: 'It is not the sea',
  lion: 'A big, strong cat',
  lips: 'They are around your mouth',
  love: 'What God has for you',
  man: 'A boy grows up to be one',
  meal: 'Supper is one',
  mud: 'Wet dirt',
  name: 'What people call you',
  net: 'You catch fish with it',
  obey: 'Do what you are told',
  oil: 'It burns in a lamp',
  old: 'Not young',
  open: 'Not shut',
  palm: 'A tall tree in warm lands',
  pen: 'You write with it',
  pit: 'A deep hole',
  poor: 'Not rich',
  pot: 'You cook in it',
  pray: 'Talk to God',
  rain: 'Water from the sky',
  read: 'What you do with a book',
  red: 'The color of an apple',
  rib: 'A bone in your side',
  rich: 'With a lot of money',
  road: 'People walk and ride on it',
  rod: 'A long stick',
  roof: 'The top of a house',
  sad: 'Not happy',
  safe: 'Not in danger',
  sea: 'A lot of salt water',
  seed: 'A plant grows from it',
  sell: 'Give something for money',
  send: 'Make someone go',
  ship: 'A very big boat',
  sick: 'Not well',
  sing: 'Make music with your mouth',
  son: "A boy is his father's _____",
  song: 'You sing it',
  sore: 'It hurts',
  star: 'It shines at night',
  tall: 'Not short',
  tent: 'A house made of cloth',
  tree: 'It has leaves and a trunk',
  twin: 'A brother born on the same day',
  walk: 'Go on your feet',
  wall: 'It is around a house',
  wash: 'Make clean with water',
  well: 'People get water from it',
  wet: 'Not dry',
  wind: 'It blows',
  wise: 'Knowing what is right',
  wood: 'It comes from a tree',
  wool: 'It comes from sheep',
};

/**
 * The verse numbers count words from 0, and the second is one past the last word wanted. In 1
 * Samuel 3:10, word 17 is "Speak" and word 21 is "heareth", so 17 and 22 give "Speak; for thy
 * servant heareth". In Genesis 6:22, 0 and 3 give "Thus did Noah". Count again if you change a
 * reference, because nothing here checks the numbers. The crossword words need shared letters more
 * than a place in the story: in week 4, 'boat' meets 'dove' at the o and 'rain' at the a.
 */
const YOUNGEST: Record<number, YoungestWeek> = {
  1: {
    story: [
      'God made Adam.',
      'Adam lived in a garden.',
      'Adam gave the animals their names.',
      'God gave Adam a wife, Eve.',
    ],
    verse: ['Genesis 1:27', 1, 8],
    words: 'read man tree rib',
  },
  2: {
    story: [
      'Eve was the first woman.',
      'God made Eve.',
      'Eve did not listen to God.',
      'God still took care of Eve.',
    ],
    verse: ['Genesis 3:20', 8, 15],
    words: 'tree seed eat',
  },
  3: {
    story: [
      'Cain and Abel were brothers.',
      'Abel took care of sheep.',
      'Abel gave God his best.',
      'Cain was angry with his brother.',
    ],
    verse: ['Hebrews 11:4', 0, 6],
    words: 'read lamb sad best',
  },
  4: {
    story: [
      'Noah walked with God.',
      'Noah built a very big boat.',
      'The animals went in, two by two.',
      'God put a rainbow in the cloud.',
    ],
    verse: ['Genesis 6:22', 0, 3],
    words: 'boat dove sing rain',
  },
  5: {
    story: [
      'God told Abraham to go on a long trip.',
      'Abraham went.',
      'Abraham looked up at the stars.',
      'God gave him a baby boy.',
    ],
    verse: ['Genesis 15:6', 1, 6],
    words: 'open tent son land star',
  },
  6: {
    story: [
      'Sarah was old and had no baby.',
      'God said that she would have a son.',
      'Sarah laughed.',
      'Baby Isaac was born.',
    ],
    verse: ['Genesis 18:14', 0, 8],
    words: 'old read son tent baby',
  },
  7: {
    story: [
      'Isaac was the son of Abraham.',
      'Isaac dug wells to find water.',
      'Isaac did not fight over the wells.',
      'God was with Isaac.',
    ],
    verse: ['Genesis 26:24', 19, 26],
    words: 'lamb home wood well dig',
  },
  8: {
    story: [
      'Jacob had a twin brother, Esau.',
      'Jacob slept with his head on a stone.',
      'In a dream he saw a ladder up to heaven.',
      'Esau hugged Jacob.',
    ],
    verse: ['Genesis 28:15', 1, 6],
    words: 'heel twin read oil hug',
  },
  9: {
    story: [
      'Joseph had a coat of many colours.',
      'His brothers were not kind to him.',
      'God was with Joseph in Egypt.',
      'Joseph forgave his brothers.',
    ],
    verse: ['Genesis 50:20', 10, 15],
    words: 'sad coat corn pit',
  },
  10: {
    story: [
      'Moses was a baby in a basket.',
      'A princess found him.',
      'God spoke to Moses from a bush.',
      'God made a dry path through the sea.',
    ],
    verse: ['Exodus 3:12', 3, 9],
    words: 'book sea home baby rod bush',
  },
  11: {
    story: [
      "Joshua led God's people.",
      'They walked around a city with a big wall.',
      'They shouted, and the wall fell down.',
      'Joshua served God.',
    ],
    verse: ['Joshua 24:15', 53, 58],
    words: 'love wall walk horn city',
  },
  12: {
    story: [
      'Rahab lived in a city with a big wall.',
      'She hid two men on her roof.',
      'She tied a red cord in her window.',
      'God kept her family safe.',
    ],
    verse: ['Joshua 2:11', 31, 37],
    words: 'safe red roof food cord',
  },
  13: {
    story: [
      'Deborah sat under a palm tree.',
      'She told people what God said.',
      'She went with Barak.',
      'They sang to God.',
    ],
    verse: ['Judges 5:3', 17, 24],
    words: 'palm open tent son sing song',
  },
  14: {
    story: [
      'Gideon felt small.',
      'God said that he would be with him.',
      'Gideon put wool on the ground.',
      'His men blew their horns, and the enemy ran away.',
    ],
    verse: ['Judges 6:16', 6, 12],
    words: 'horn wool wet lamp',
  },
  15: {
    story: [
      'Samson was very strong.',
      'He did not cut his hair.',
      'God made him strong.',
      'Samson prayed to God.',
    ],
    verse: ['Hebrews 11:34', 11, 17],
    words: 'eyes help lion pray hair',
  },
  16: {
    story: [
      'Ruth loved Naomi.',
      'Ruth stayed with her.',
      'Ruth picked up grain in a field.',
      'Boaz was kind to Ruth.',
    ],
    verse: ['Ruth 1:16', 17, 23],
    words: 'food home corn eat kind man',
  },
  17: {
    story: [
      'Samuel was a little boy.',
      "He lived in God's house.",
      'One night God called his name.',
      'Samuel listened to God.',
    ],
    verse: ['1 Samuel 3:10', 17, 22],
    words: 'lamp open bed boy call',
  },
  18: {
    story: [
      'Saul was the first king.',
      'He was very tall.',
      'God told Saul what to do.',
      'Saul did not obey.',
    ],
    verse: ['1 Samuel 15:22', 23, 29],
    words: 'tall love oil obey',
  },
  19: {
    story: [
      'David took care of sheep.',
      'David sang songs to God.',
      'David was brave when he met a giant.',
      'God made David king.',
    ],
    verse: ['1 Samuel 16:7', 39, 45],
    words: 'man lamb sing harp bear glad',
  },
  20: {
    story: [
      'Solomon was a king.',
      'He asked God to make him wise.',
      'God made him wise.',
      'Solomon built a house for God.',
    ],
    verse: ['1 Kings 3:9', 0, 7],
    words: 'wise read sad gold ask king',
  },
  21: {
    story: [
      'Elijah spoke for God.',
      'Birds brought him food.',
      'Elijah prayed, and God sent fire.',
      'God spoke to him in a quiet voice.',
    ],
    verse: ['1 Kings 18:39', 15, 21],
    words: 'read fire food bird rain',
  },
  22: {
    story: [
      'Elisha helped many people.',
      'He helped a mother who had only a little oil.',
      'Naaman was sick, and he washed in the river.',
      'God made Naaman well.',
    ],
    verse: ['2 Kings 6:16', 3, 5],
    words: 'oil wash help pot pray ask',
  },
  23: {
    story: [
      'Isaiah saw God on a high throne.',
      'God asked who would go for him.',
      'Isaiah said that he would go.',
      'Isaiah told of a child who would come.',
    ],
    verse: ['Isaiah 6:8', 22, 27],
    words: 'help send king holy lips',
  },
  24: {
    story: [
      'Jeremiah was young.',
      'God told him what to say.',
      'He saw a man make a pot.',
      'A friend pulled him out of the mud.',
    ],
    verse: ['Jeremiah 1:8', 7, 11],
    words: 'home help pot clay mud book',
  },
  25: {
    story: [
      'Daniel prayed every day.',
      'He was put in a den with lions.',
      'God shut the mouths of the lions.',
      'Daniel was safe.',
    ],
    verse: ['Daniel 6:26', 21, 26],
    words: 'king lion den food pray sad',
  },
  26: {
    story: [
      'Esther was a queen.',
      'Her people were in danger.',
      'Esther was brave and went to the king.',
      'Her people were safe.',
    ],
    verse: ['Esther 4:14', 42, 48],
    words: 'name safe king help ask',
  },
  27: {
    story: [
      'Job served God.',
      'Job was sick and very sad.',
      'His friends came and sat with him.',
      'God blessed Job again.',
    ],
    verse: ['Job 19:25', 1, 7],
    words: 'sore pray sad sick',
  },
  28: {
    story: [
      'God told Jonah to go to a big city.',
      'Jonah ran away on a ship.',
      'A big fish swallowed him, and he prayed.',
      'Then Jonah went to the city.',
    ],
    verse: ['Jonah 2:7', 6, 10],
    words: 'fish wind eat help sea ship',
  },
  29: {
    story: [
      'A wall was broken down.',
      'Nehemiah prayed to God.',
      'He and his friends built the wall.',
      'God helped them.',
    ],
    verse: ['Nehemiah 4:6', 0, 5],
    words: 'king gate help call wall pray',
  },
  30: {
    story: [
      'John lived in the desert.',
      'He ate honey.',
      'He told people about Jesus.',
      'He baptized Jesus in the river.',
    ],
    verse: ['John 1:29', 11, 16],
    words: 'lamb hair eat home dove',
  },
  31: {
    story: [
      'An angel came to Mary.',
      'Mary said yes to God.',
      'Baby Jesus was born.',
      'She laid him in a manger.',
    ],
    verse: ['Luke 1:38', 3, 9],
    words: 'book baby open inn son',
  },
  32: {
    story: [
      'Joseph was the husband of Mary.',
      'An angel spoke to him in a dream.',
      'Joseph did what God said.',
      'He took care of Mary and baby Jesus.',
    ],
    verse: ['Matthew 1:24', 6, 16],
    words: 'safe open wood son baby',
  },
  33: {
    story: [
      "Jesus is God's Son.",
      'He was born in Bethlehem.',
      'He told the wind to be still.',
      'Jesus is alive.',
    ],
    verse: ['Luke 2:11', 1, 14],
    words: 'name lamb king wind love',
  },
  34: {
    story: [
      'Peter caught fish.',
      'Jesus called him, and he went.',
      'Peter walked on the water.',
      'Jesus caught him when he began to sink.',
    ],
    verse: ['Matthew 16:16', 6, 10],
    words: 'food ask sea fish boat net',
  },
  35: {
    story: [
      'John had a boat.',
      'He left it to go with Jesus.',
      'Jesus loved John.',
      'John told people that God loves us.',
    ],
    verse: ['1 John 4:8', 8, 11],
    words: 'boat fish sea net man',
  },
  36: {
    story: [
      'Paul was not kind to the friends of Jesus.',
      'A bright light shone on the road.',
      'Jesus spoke to him.',
      'Then Paul told everyone about Jesus.',
    ],
    verse: ['Philippians 4:13', 0, 7],
    words: 'ship sea road pray',
  },
  37: {
    story: [
      'Stephen loved Jesus.',
      'He helped to give people food.',
      'He told people about Jesus.',
      'He prayed for people who were not kind.',
    ],
    verse: ['Ephesians 4:32', 1, 7],
    words: 'pray call glad help face food',
  },
  38: {
    story: [
      'Philip told people about Jesus.',
      'He ran to a man in a chariot.',
      "They read God's book together.",
      'The man was baptized and was glad.',
    ],
    verse: ['Acts 8:35', 12, 16],
    words: 'road book kind read glad',
  },
  39: {
    story: [
      'Barnabas was a good man.',
      'He sold his land and gave the money away.',
      'He was a friend to Saul.',
      'He was a friend to Mark.',
    ],
    verse: ['Acts 11:24', 1, 6],
    words: 'land kind sing gift glad',
  },
  40: {
    story: [
      'Timothy had a mother and a grandmother who loved God.',
      "He learned God's word when he was little.",
      'Timothy grew up.',
      'He went with Paul to tell people about Jesus.',
    ],
    verse: ['2 Timothy 3:15', 2, 11],
    words: 'book gift ask boy home read',
  },
  41: {
    story: [
      'Priscilla and Aquila made tents.',
      'Paul came to stay with them.',
      'They worked together.',
      'The church met in their house.',
    ],
    verse: ['Galatians 5:13', 19, 24],
    words: 'tent eat help home',
  },
  42: {
    story: [
      'Luke was a doctor.',
      'He went with Paul on a ship.',
      'He wrote about Jesus.',
      'We can read his book in the Bible.',
    ],
    verse: ['Luke 2:10', 10, 18],
    words: 'open ship sick pen book',
  },
  43: {
    story: [
      'Mary loved Jesus.',
      'She cried in a garden.',
      'Jesus called her by her name.',
      'Jesus was alive.',
    ],
    verse: ['John 20:18', 8, 13],
    words: 'name cry tree sing sad',
  },
  44: {
    story: [
      'Nicodemus was a teacher.',
      'He came to see Jesus at night.',
      'He asked Jesus questions.',
      'Jesus told him that God loves the world.',
    ],
    verse: ['John 3:16', 1, 6],
    words: 'ask love wind food dark',
  },
  45: {
    story: [
      'A woman came to a well.',
      'Jesus asked her for a drink.',
      'Jesus was kind to her.',
      'She told people to come and see Jesus.',
    ],
    verse: ['John 4:42', 27, 32],
    words: 'jar kind call well cup eat',
  },
  46: {
    story: [
      'Lazarus was a friend of Jesus.',
      'Lazarus was very sick, and his sisters were sad.',
      'Jesus called him.',
      'Lazarus came out, alive.',
    ],
    verse: ['John 11:25', 4, 11],
    words: 'book sad cave kind sick call',
  },
  47: {
    story: [
      "Jesus came to Martha's house.",
      'Martha was busy.',
      'Mary sat down and listened.',
      'Jesus loved Martha and Mary.',
    ],
    verse: ['Luke 10:42', 6, 12],
    words: 'home meal help book busy',
  },
  48: {
    story: [
      'Zacchaeus was a short man.',
      'He climbed a tree to see Jesus.',
      'Jesus came to his house.',
      'Zacchaeus wanted to give back what he took.',
    ],
    verse: ['Luke 19:10', 1, 12],
    words: 'pray poor tree joy man rich',
  },
  49: {
    story: [
      'Lydia sold purple cloth.',
      'She prayed by a river.',
      'She listened to Paul.',
      'She asked Paul to stay at her house.',
    ],
    verse: ['Acts 16:14', 20, 25],
    words: 'sell pray open home',
  },
  50: {
    story: [
      'Paul and Silas were in jail.',
      'They sang to God at night.',
      'The ground shook, and the doors opened.',
      'The jailer heard about Jesus and was glad.',
    ],
    verse: ['Acts 16:31', 3, 9],
    words: 'open sing jail glad door',
  },
  51: {
    story: [
      'Apollos was a good speaker.',
      'Two friends taught him more about Jesus.',
      'He listened to them.',
      'Then he helped many people.',
    ],
    verse: ['1 Corinthians 3:6', 6, 10],
    words: 'home help rain seed grow',
  },
  52: {
    story: [
      'James was a brother of Jesus.',
      'James did not believe at first.',
      'Then he saw Jesus alive.',
      'James says that we can ask God for help.',
    ],
    verse: ['James 1:5', 6, 11],
    words: 'help pray sad ask wise',
  },
};
