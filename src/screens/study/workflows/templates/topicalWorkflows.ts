/*
 * Supplies the topical workflows as plain data, built once when the module loads. Each entry has a
 * single phase titled 'Workflow' with five steps, and every step is typed as a bare tuple that
 * phase() turns into an object with title, instruction and placeholder. The finished array goes to
 * templates.ts, which appends it to the named methods for lookup by id and also lists it as a
 * group of its own. WorksheetView heads a phase with its title only where a workflow has more than
 * one phase, so a lone 'Workflow' stays off the screen there.
 */
import { phase, type WorkflowTemplate } from './template';

/**
 * The parable and miracle workflows share this credit, so an edit here changes both; the other
 * three entries write their author out in place. WorksheetView prints a workflow's author as a
 * line of its own under the name and skips an empty one, so the text has to make sense alone,
 * without a word such as “by” in front of it. It is display text: findTemplate matches on the id
 * and does not look at the author, so rewording it breaks no lookup there.
 */
const RESTORATION = 'Restoration Movement hermeneutics';
/**
 * Opens the intro of the last three workflows: word-study, book-study and expository. The template
 * literals put one space after it and the constant brings its own full stop, so an intro reads
 * “DRAFT FOR YOUR REVIEW. Finds out what one…”. The same three carry “(draft — review)” in their
 * names, typed by hand and not derived from this constant. Taking one out of draft therefore means
 * two edits, its intro and its name, while its id says nothing of the draft and can stay as it is.
 * Emptying the constant would leave a leading space in all three intros.
 */
const DRAFT = 'DRAFT FOR YOUR REVIEW.';

/**
 * Order matters twice. The entries stand in this order in their group and, after the methods, in
 * the joined list. Within a step the position decides the meaning: 'The occasion' becomes the
 * title, 'What made Jesus tell…' the instruction and 'He told it because…' the placeholder. All
 * three are strings, so the compiler reports a missing one but not two that are swapped. An id
 * must differ from those of the methods too, because findTemplate stops at the first match.
 * Apostrophes in the texts are typographic; a straight one, as in day's, would end the
 * single-quoted string.
 */
export const topicalWorkflows: WorkflowTemplate[] = [
  {
    id: 'parable-exegesis',
    name: 'Parable Exegesis',
    author: RESTORATION,
    category: 'topical',
    intro:
      'Hear a parable as its first hearers did, and come away with the one point it was told for.',
    phases: [
      phase('Workflow', [
        [
          'The occasion',
          'What made Jesus tell this parable: a question, a complaint, something that happened at table? Read back to the beginning of the scene. All three parables of Luke 15 answer the grumbling in Luke 15:2.',
          'He told it because…',
        ],
        [
          'The world of the story',
          'What did every hearer know that you must look up: a day’s wages, a wedding, an inheritance, what a Samaritan was to a Jew? Note only what the story needs.',
          'They all knew that…',
        ],
        [
          'Who stands for whom',
          'Match the chief figures with the people in the scene, with God, or with the hearers. Let the occasion guide you. Where nothing in the text explains a detail, leave it unexplained.',
          'The father is … the elder son is…',
        ],
        [
          'The surprising turn',
          'Where did the first hearers catch their breath? Look for the moment when somebody does what nobody would have done, and say what they had expected instead.',
          'Nobody expected…',
        ],
        [
          'The one main point',
          'Complete the sentence “Jesus told this so that they would…”. If it needs an “and”, you have two points: keep the one that answers the occasion.',
          'So that they would…',
        ],
      ]),
    ],
  },
  {
    id: 'miracle-exegesis',
    name: 'Miracle Exegesis',
    author: RESTORATION,
    category: 'topical',
    intro:
      'Every miracle makes a claim. Healings show authority over sickness, exorcisms over evil spirits, nature miracles over creation, and raisings of the dead over death itself.',
    phases: [
      phase('Workflow', [
        [
          'The crisis',
          'What is wrong, and what has it cost? Look beyond the body: a leper had to live apart (Leviticus 13:46), and a widow on the way to bury her only son had lost the one who would provide for her (Luke 7:12).',
          'The need, and what it cost them…',
        ],
        [
          'How it is done',
          'By a word, by a touch, from far away, little by little? Who asks for it, and who does not? Say what the manner tells about the one who acts.',
          'He does it by…',
        ],
        [
          'Echoes of the Old Testament',
          'Has God done something like this before? Think of Moses, Elijah and Elisha, and of what the prophets promised, as in Isaiah 35:5-6. What would a hearer who knew these have concluded?',
          'This recalls…',
        ],
        [
          'The witnesses',
          'How do those who saw it respond: with wonder, fear, faith or anger? Does anybody change sides? Note what Jesus tells them to say, or not to say.',
          'Some … others…',
        ],
        [
          'What it shows of the Kingdom',
          'For a moment people see what it is like where God reigns. What has been put right here? And what still waits?',
          'Where God reigns…',
        ],
      ]),
    ],
  },
  {
    id: 'word-study',
    name: 'Word Study (draft — review)',
    author: 'Standard hermeneutics, with the principles of Lamar and McGarvey',
    category: 'topical',
    intro: `${DRAFT} Finds out what one Greek or Hebrew word means in one passage, from the way in which Scripture uses it.`,
    phases: [
      phase('Workflow', [
        [
          'The word and its form',
          'Which Greek or Hebrew word stands behind the English one? Write down its dictionary form, and how the form in this verse is parsed. The tense or the number may carry the point.',
          'Dictionary form, parsing…',
        ],
        [
          'Every occurrence',
          'List the places where this word is used, and not only those where your translation renders it alike. If there are hundreds, begin with this book, then this writer.',
          'Where it stands…',
        ],
        [
          'This writer and the others',
          'What does this writer usually mean by it, and does the rest of Scripture agree? Give his own habit the greater weight: Paul and James do not use “works” in the same way.',
          'He means … others mean…',
        ],
        [
          'Does the meaning shift?',
          'Sort the occurrences by sense, and note what in the sentence tells one sense from another. Where a word has several, Campbell’s Rule 4 lets the writer’s purpose, the context and parallel passages decide.',
          'Sense, and what shows it…',
        ],
        [
          'The meaning here',
          'Say in plain English what the word means in this passage. Read the verse aloud with your own words in its place. If it no longer leads on to the next verse, try again.',
          'Here it means…',
        ],
      ]),
    ],
  },
  {
    id: 'book-study',
    name: 'Book-of-the-Bible Study (draft — review)',
    author: 'After Phase 2 of McGarvey’s method',
    category: 'topical',
    intro: `${DRAFT} Takes one book of the Bible from its background to its paragraphs, and leaves you with a table of contents of your own.`,
    phases: [
      phase('Workflow', [
        [
          'The book in its time',
          'Who wrote it, for whom, and what was going on? Look for the answers in the book first: in greetings, names and places, and where the writer says why he writes, as in John 20:31 and 1 John 5:13.',
          'Writer, readers, reason…',
        ],
        [
          'The whole book at one reading',
          'Set aside time to read it without stopping; most of the letters take less than half an hour. Read it again another day in another translation. Then put the whole book into one sentence.',
          'In one sentence…',
        ],
        [
          'Its natural divisions',
          'Let the book divide itself: at a new place, a new question, a refrain, a word of praise that closes a subject. Ignore the chapter numbers, and draw up a table of contents with titles of your own.',
          'My table of contents…',
        ],
        [
          'Paragraphs and key words',
          'Take one division at a time, and give every paragraph a line. Count the words that keep coming back, such as “joy” in Philippians or “better” in Hebrews. They show what the writer cares about.',
          'Paragraph by paragraph…',
        ],
        [
          'Commentaries last',
          'Read an introduction to the book and one commentary, and hold your table of contents beside theirs. Change yours only where the text gives you a reason to.',
          'What I changed, and why…',
        ],
      ]),
    ],
  },
  {
    id: 'expository',
    name: 'Expository Preparation (draft — review)',
    author: 'Text-first expository',
    category: 'topical',
    intro: `${DRAFT} Leads from a passage to the outline of a sermon that says what the passage says.`,
    phases: [
      phase('Workflow', [
        [
          'The limits of the passage',
          'Where does the thought begin, and where does it end? Compare the paragraphs of two translations, and watch for words such as “therefore” and “finally”. Preach the whole unit, or know why you stop short.',
          'From … to…',
        ],
        [
          'Its context',
          'What stands before it and after it? Who speaks, to whom, and when? These are Campbell’s Rules 1 and 2. Write down what your hearers must be told before the first verse makes sense to them.',
          'They need to know that…',
        ],
        [
          'The flow of the argument',
          'Copy the passage with one clause to a line. Mark how each hangs on the one before it: reason, result, contrast, example. Preach the whole thought, and not half of it.',
          'Clause by clause…',
        ],
        [
          'The central idea',
          'What does the passage speak of, and what does it say about it? Put both into one sentence, and try it on somebody who has not read the text. If it would suit ten other passages as well, sharpen it.',
          'The passage says that…',
        ],
        [
          'Outline and application',
          'Let the turns of the passage be the points of the sermon, in their own order. Under each, write what a hearer can do about it before Wednesday, and how that follows from the verse.',
          'Point, verses, what to do…',
        ],
      ]),
    ],
  },
];
