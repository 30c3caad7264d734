import { phase, type WorkflowTemplate } from './template';

/** The ways in which three men of the Restoration Movement taught others to read, as worksheets. */
export const methods: WorkflowTemplate[] = [
  {
    id: 'campbell-seven-rules',
    name: 'Campbell’s Seven Rules of Interpretation',
    author: 'Alexander Campbell',
    category: 'method',
    intro:
      'Seven rules for opening any book of the Bible, after “The Christian System”. Order of operations: first the history, the speaker and the hearers, then the words, then the figures, and last of all yourself.',
    phases: [
      phase('The seven rules', [
        [
          'Rule 1: The history behind the book',
          'Find out where this book stands among the others, what its title says, who wrote it, when, where and on what occasion. Begin with what it says of itself. A letter reads differently once you know what prompted it.',
          'Author, date, place, occasion…',
        ],
        [
          'Rule 2: Who speaks, to whom, and under which dispensation',
          'Name the speaker: God, a prophet, an apostle, or one of Job’s friends? Then place the words in time: before Moses, under the law of Moses, or under Christ. Who heard them first: Jews or Christians, believers or unbelievers? Only then ask which of the promises and commands reach you as well.',
          'Speaker, hearers and dispensation…',
        ],
        [
          'Rule 3: The same laws as for any other book',
          'The Bible speaks the language of men, so its words and sentences are understood by the same laws as those of any other book. Take the hardest sentence of the passage apart: who does what, and to whom does each “he” and “it” refer? Then say it in plain English, as you would explain a sentence in a letter.',
          'The sentence in plain English…',
        ],
        [
          'Rule 4: Common usage decides, or else the context',
          'List the words that carry the passage. Where a dictionary gives a word one meaning, that is the one. Where it gives several, the writer’s purpose, the sentences around it and parallel passages tell which is meant here. Compare “world” in John 3:16 with “world” in 1 John 2:15.',
          'Key words, and their meaning here…',
        ],
        [
          'Rule 5: The likeness in a figure of speech',
          'Which words can’t be meant as they stand? For each, name the two things that are compared and the point in which they are alike, and let that point say what the figure means. Herod is called a fox in Luke 13:32: what do the two have in common?',
          'The figure, and the likeness…',
        ],
        [
          'Rule 6: One point to each symbol, type or parable',
          'Is there a symbol, a type, an allegory or a parable here? Find the one point that it is there to show, and stop there. Christ comes as a thief in Revelation 16:15 because nobody knows the hour, not because he steals.',
          'The picture, and its one point…',
        ],
        [
          'Rule 7: Come within understanding distance',
          'God is understood by those who come near in humility, to know his will. Why are you reading this: to win an argument, to fill half an hour, or to know what God wants and do it? Write down one thing that you would rather not find here. Then read the passage again.',
          'What am I looking for?',
        ],
      ]),
      phase('From fact to feeling', [
        [
          'Trace the order: fact, testimony, faith, feeling',
          'Something happened; somebody bears witness to it; the witness is believed; and the heart answers. Find each of the four in the passage. Where a lesson begins with the feeling, ask which fact it stands on.',
          'Fact … testimony … faith … feeling…',
        ],
      ]),
    ],
  },
  {
    id: 'lamar-inductive-method',
    name: 'Lamar’s Inductive Method',
    author: 'James S. Lamar, “The Organon of Scripture” (1860)',
    category: 'method',
    intro:
      'Studies the Bible as a naturalist studies nature: gather every fact on a subject, compare them all, and accept the conclusion that they require, and no other.',
    phases: [
      phase('Clear the ground', [
        [
          'Set aside hidden senses and ready answers',
          'Two habits spoil an inquiry before it begins: looking for secret meanings behind plain words, and reading the text through a creed. Write down what you were taught on this subject, and any allegory that you have heard made of it. Leave both here until the last step.',
          'What I already think…',
        ],
        [
          'Treat the text as a field of facts',
          'Put your question in one sentence that has no answer in it. Then read as an observer: what is said and done, by whom, to whom, and with what result? Leave out whatever the text only seems to suggest.',
          'My question, and the first facts…',
        ],
      ]),
      phase('Gather and conclude', [
        [
          'Gather every account',
          'Collect every passage that bears on your question, not only the famous ones. Look for the word, for other words with the same sense, and for places where the thing happens without being named. To study conversion, take every conversion in Acts.',
          'Every passage, one to a line…',
        ],
        [
          'Compare them for what is constant',
          'Lay the accounts side by side. What was heard, said and done in each of them? Mark what is there every time, and also what one account tells and another plainly takes for granted.',
          'In every account…',
        ],
        [
          'Set aside what is not common to all',
          'What stands in some of the accounts belongs to those people and places: the light on the road to Damascus (Acts 9:3), the earthquake at Philippi (Acts 16:26). List these things, so that nobody is taught to wait for them.',
          'Only in some…',
        ],
        [
          'State the conclusion that the constants require',
          'Write in a sentence or two what the constant facts oblige you to say, and nothing beyond it. Compare it with what you wrote in the first step. If a single passage still speaks against it, go back to that passage before you teach it.',
          'Therefore…',
        ],
      ]),
    ],
  },
  {
    id: 'mcgarvey-bible-study',
    name: 'McGarvey’s Bible Study Method',
    author: 'J. W. McGarvey',
    category: 'method',
    intro:
      'A text-first method in four phases: stand the book in its own place and time, find its structure, exhaust one of its topics, and pass the result through the authority filter.',
    phases: [
      phase('Phase 1 – History and geography', [
        [
          'Lay out your tools',
          'Before you begin, put on the table what you will reach for: two translations, a map, a concordance, a Bible dictionary. Leave the commentaries closed. They have a step of their own.',
          'Translations, maps, dictionary…',
        ],
        [
          'Walk the ground',
          'Find every place in the passage on a map. How far is it from one to the next, uphill or down, through what kind of country? The road from Jerusalem to Jericho falls more than three thousand feet, much of it through desert; read Luke 10:30 again with that road before you.',
          'Places, distances, terrain…',
        ],
        [
          'Fix the era, the speaker and the covenant',
          'Who ruled at the time, and what had just happened? Who speaks? Did he and his hearers live under the promise to Abraham, the law of Moses or the new covenant? Take as much as you can from the text itself.',
          'When, who, under which covenant…',
        ],
      ]),
      phase('Phase 2 – The structure of the book', [
        [
          'Read the whole book',
          'Read it through at one sitting, aloud if you can, and take no notes. Then close it, and write from memory what the book is for.',
          'This book was written to…',
        ],
        [
          'Find its natural divisions',
          'Where does the subject, the place or the time change? Divide the book there, and pay no attention to the chapter numbers, which are more than a thousand years younger than the text. Give each division a title of your own.',
          'Division, and its title…',
        ],
        [
          'Mark paragraphs and key words',
          'Go through your division and say in a few words what each paragraph does. Underline the words that keep returning, and the small ones that join thought to thought: “for”, “but”, “therefore”, “so that”.',
          'Paragraphs, repeated words…',
        ],
        [
          'Open the commentaries last',
          'Now compare your findings with two writers who disagree with each other. Note what you had missed, and where the text still persuades you against them both.',
          'What they saw, and what I keep…',
        ],
      ]),
      phase('Phase 3 – Exhausting a topic', [
        [
          'Find every occurrence',
          'Choose one topic of the passage. Look up every place in Scripture that names it, then those that speak of it in other words. Don’t stop because you have enough for a lesson.',
          'The topic, and every reference…',
        ],
        [
          'Group what you found',
          'Bring like to like: by speaker, by covenant, by cause and result, whichever sorts your references best. Keep a group for those that fit nowhere. They will teach you the most.',
          'Groups, and the passages in each…',
        ],
        [
          'Conclude from all of them',
          'Say what the whole collection teaches, and test that sentence on each group. If it holds for one group only, it is a conclusion about that group.',
          'Taken together, they teach…',
        ],
      ]),
      phase('Phase 4 – The authority filter', [
        [
          'Is there a direct command?',
          'Does the Lord, or an apostle for him, say in so many words that this is to be done, or is not to be done? Copy the words. Check with Phase 1 that they were said to people under the same covenant as you.',
          'The command, and to whom…',
        ],
        [
          'Is there an approved example?',
          'Did the first churches do this with the approval of the apostles? Tell the practice from its setting: at Troas the disciples came together to break bread, and the room happened to be upstairs (Acts 20:7-9).',
          'Who did it, and who approved…',
        ],
        [
          'Is there a necessary inference?',
          'Does something follow that nobody can deny without denying the text? “It fits” and “it is likely” are not enough. Write out each step from the words of the passage to your conclusion.',
          'The text says … and so…',
        ],
        [
          'What does silence exclude?',
          'When God has named what he wants, everything else need not be forbidden piece by piece. So Hebrews 7:14 argues: Moses spoke of no priests from Judah, and that was enough. Has God named something here, or has he left the manner open?',
          'Named … left open…',
        ],
      ]),
    ],
  },
];
