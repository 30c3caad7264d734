import type { StudyRecord } from '../characterStudy';

/** The prophets and those who lived in exile, with Job and Jonah. */
export const EXILE: StudyRecord[] = [
  {
    week: 23,
    name: 'Isaiah',
    title: 'Prophet of the Holy One',
    testament: 'Old',
    category: 'Prophet',
    keyScriptures: [
      'Isaiah 6:1-13',
      'Isaiah 7:10-14',
      'Isaiah 9:6-7',
      'Isaiah 37:14-38',
      'Isaiah 53:1-12',
    ],
    memoryVerse: 'Isaiah 6:8',
    outline: {
      introduction:
        'Isaiah saw the Lord on a high throne and thought that he was undone. A burning coal touched his lips, and then he was sent.',
      keyPoints: [
        'Isaiah sees the Lord on a high throne (Isaiah 6:1)',
        'Seraphims cry, "Holy, holy, holy" (Isaiah 6:3)',
        'Isaiah says that his lips are unclean (Isaiah 6:5)',
        "Isaiah's sin is purged with a live coal (Isaiah 6:6-7)",
        'Isaiah answers, "Here am I; send me" (Isaiah 6:8)',
        'Ahaz hears of a son called Immanuel (Isaiah 7:14)',
        "Isaiah tells of a child on David's throne (Isaiah 9:6-7)",
        'God saves Jerusalem, as Isaiah said (Isaiah 37:33-36)',
        'Isaiah tells of one wounded for our sins (Isaiah 53:5)',
      ],
      applicationPoints: {
        preschool: ['God is holy.', 'I can say, "Here am I!"'],
        elementary: [
          'Use your lips for kind and true words.',
          'Say yes when God gives you something good to do.',
        ],
        preteen: [
          'Saying "I am not good enough" can be the start, not the end.',
          'Take bad news to God, as Hezekiah spread out the letter.',
        ],
        teen: [
          'Let worship come before plans. Isaiah saw before he went.',
          'Be willing to speak even if few will listen.',
        ],
        adult: [
          'Let the holiness of God, not other people, be the measure of your speech.',
          'Count faithfulness by the message delivered, since Isaiah was promised no crowds.',
        ],
      },
      discussionQuestions: {
        preschool: ['What did Isaiah say to God?', 'Who sat on the high throne?'],
        elementary: ['What did the seraphims say three times?', "What touched Isaiah's mouth?"],
        preteen: [
          'How did Isaiah feel when he saw the Lord?',
          'What names does Isaiah 9:6 give to the child?',
        ],
        teen: [
          'What happens to Isaiah before he is asked to go?',
          'In Isaiah 53:4-6, who suffers, and for whom?',
        ],
        adult: [
          'What response was Isaiah told to expect, and for how long (6:9-13)?',
          'List what the servant of Isaiah 53 suffers and what others receive by it.',
        ],
      },
    },
    keywords: ['coal', 'holy', 'lips', 'send', 'throne', 'prophet', 'Immanuel', 'Jerusalem'],
    relatedCharacters: ['Uzziah', 'Ahaz', 'Hezekiah', 'Sennacherib'],
    librarySearchTerms: ['Isaiah', 'call of Isaiah', 'suffering servant', 'Immanuel'],
    greekTerms: [],
    hebrewTerms: [
      {
        hebrew: 'יְשַׁעְיָהוּ',
        transliteration: "Yesha'yahu",
        meaning: 'Isaiah, the LORD has saved',
        strongs: 'H3470',
      },
      {
        hebrew: 'קָדוֹשׁ',
        transliteration: 'qadosh',
        meaning: 'holy',
        strongs: 'H6918',
      },
    ],
  },
  {
    week: 24,
    name: 'Jeremiah',
    title: 'Prophet of the Burned Book',
    testament: 'Old',
    category: 'Prophet',
    keyScriptures: [
      'Jeremiah 1:1-10',
      'Jeremiah 18:1-6',
      'Jeremiah 31:31-34',
      'Jeremiah 36:1-32',
      'Jeremiah 38:1-13',
    ],
    memoryVerse: 'Jeremiah 1:8',
    outline: {
      introduction:
        'Jeremiah said that he was too young to speak. For forty years he spoke for God all the same, though a king burned his book.',
      keyPoints: [
        'God knew Jeremiah before he was born (Jeremiah 1:5)',
        'Jeremiah says, "I am a child" (Jeremiah 1:6)',
        'God puts his words in his mouth (Jeremiah 1:9)',
        'Jeremiah watches a potter work the clay (Jeremiah 18:3-4)',
        'God promises a new covenant (Jeremiah 31:31-33)',
        'Baruch writes down his words (Jeremiah 36:4)',
        'Jehoiakim burns the roll in his fire (Jeremiah 36:23)',
        'Baruch writes all the words again (Jeremiah 36:32)',
        'Ebedmelech draws him up out of the mire (Jeremiah 38:11-13)',
      ],
      applicationPoints: {
        preschool: ['God knew me before I was born.', 'I can help someone who is stuck.'],
        elementary: [
          'Do not say, "I am too little." God can help you speak.',
          'Be gentle when you help, like the man who brought soft rags.',
        ],
        preteen: [
          'If people laugh at the truth, it is still true.',
          'Look for the person everyone has left in the pit.',
        ],
        teen: [
          'Let God shape you again after something goes wrong, like the marred clay.',
          'Say the unwelcome thing without hating those who do not want it.',
        ],
        adult: [
          'Begin again when your work is destroyed. Jeremiah took another roll.',
          "Pray to have God's law within and not only on the shelf.",
        ],
      },
      discussionQuestions: {
        preschool: ['What did the potter make things from?', 'Who was with Jeremiah?'],
        elementary: [
          'What did Jeremiah tell God about himself?',
          "What did the king do with Jeremiah's roll?",
        ],
        preteen: [
          'What did the potter do when the pot was spoiled?',
          'Who rescued Jeremiah, and how?',
        ],
        teen: [
          'What lesson does God draw from the potter (Jeremiah 18:6)?',
          'Why did the princes want Jeremiah put to death?',
        ],
        adult: [
          'How will the new covenant differ from the old one, according to Jeremiah 31:31-34?',
          'Contrast the princes and the king as they hear the roll in chapter 36.',
        ],
      },
    },
    keywords: ['clay', 'pit', 'mud', 'cord', 'scroll', 'potter', 'prophet', 'covenant', 'Babylon'],
    relatedCharacters: ['Baruch', 'Ebedmelech', 'Zedekiah', 'Jehoiakim', 'Josiah'],
    librarySearchTerms: ['Jeremiah', 'potter and the clay', 'new covenant', 'fall of Jerusalem'],
    greekTerms: [],
    hebrewTerms: [
      {
        hebrew: 'יָצַר',
        transliteration: 'yatsar',
        meaning: 'to form, to shape',
        strongs: 'H3335',
      },
      {
        hebrew: 'בְּרִית חֲדָשָׁה',
        transliteration: 'berit chadashah',
        meaning: 'new covenant',
        strongs: 'H1285+H2319',
      },
    ],
  },
  {
    week: 25,
    name: 'Daniel',
    title: 'The Man Who Kept Praying',
    testament: 'Old',
    category: 'Prophet',
    keyScriptures: [
      'Daniel 1:1-21',
      'Daniel 2:24-49',
      'Daniel 5:17-30',
      'Daniel 6:1-28',
      'Daniel 9:3-19',
    ],
    memoryVerse: 'Daniel 6:26-27',
    outline: {
      introduction:
        'Daniel was taken to Babylon as a boy and served kings there for many years. No law could make him stop praying to his God.',
      keyPoints: [
        'Daniel will not defile himself with royal food (Daniel 1:8)',
        'God gives four young men wisdom (Daniel 1:17)',
        'Daniel tells the king his dream (Daniel 2:31-35)',
        'Daniel reads the writing for Belshazzar (Daniel 5:25-28)',
        'Daniel prays three times a day, as before (Daniel 6:10)',
        'Darius has to throw him to the lions (Daniel 6:16)',
        "God shuts the lions' mouths (Daniel 6:22)",
        'Daniel confesses the sins of his people (Daniel 9:4-5)',
        'Daniel prays, "O Lord, forgive" (Daniel 9:19)',
      ],
      applicationPoints: {
        preschool: ['I can pray every day.', 'God kept Daniel safe.'],
        elementary: [
          'Pray at a set time each day, as Daniel did.',
          'Be polite when you have to say no.',
        ],
        preteen: [
          'Decide before the moment comes. Daniel had "purposed in his heart".',
          'Do honest work, so that people can find nothing bad to say.',
        ],
        teen: [
          'Keep a good habit when it becomes risky, without making a show of it.',
          'Offer a fair test, as Daniel did, rather than a fight.',
        ],
        adult: [
          'Serve well under leaders who do not share your faith.',
          'Confess "we have sinned" before you speak of what "they" have done.',
        ],
      },
      discussionQuestions: {
        preschool: ['Where did they put Daniel?', "Who shut the lions' mouths?"],
        elementary: [
          "What did Daniel eat instead of the king's food?",
          'How many times a day did Daniel pray?',
        ],
        preteen: [
          'Why did the other princes want to trap Daniel?',
          'How did the king spend the night?',
        ],
        teen: [
          'What could his enemies not find, and what did that leave them (Daniel 6:4-5)?',
          'To whom does Daniel give the credit for explaining the dream?',
        ],
        adult: [
          'What did Belshazzar know and fail to do (5:18-23)?',
          'On what does Daniel rest his plea in 9:17-19, and on what does he refuse to rest it?',
        ],
      },
    },
    keywords: ['den', 'lion', 'pray', 'king', 'dream', 'window', 'Babylon', 'prophet', 'decree'],
    relatedCharacters: [
      'Nebuchadnezzar',
      'Belshazzar',
      'Darius',
      'Shadrach',
      'Meshach',
      'Abednego',
    ],
    librarySearchTerms: [
      'Daniel',
      "Daniel in the lions' den",
      "Nebuchadnezzar's dream",
      'handwriting on the wall',
    ],
    greekTerms: [
      {
        greek: 'προσευχή',
        transliteration: 'proseuchē',
        meaning: 'prayer',
        strongs: 'G4335',
      },
    ],
    hebrewTerms: [
      {
        hebrew: 'דָנִיֵּאל',
        transliteration: 'Daniyyel',
        meaning: 'Daniel, God is my judge',
        strongs: 'H1840',
      },
      {
        hebrew: 'תְּפִלָּה',
        transliteration: 'tephillah',
        meaning: 'prayer',
        strongs: 'H8605',
      },
    ],
  },
  {
    week: 26,
    name: 'Esther',
    title: 'Queen for Such a Time',
    testament: 'Old',
    category: 'Queen',
    keyScriptures: [
      'Esther 2:5-18',
      'Esther 3:1-11',
      'Esther 4:1-17',
      'Esther 7:1-10',
      'Esther 9:20-28',
    ],
    memoryVerse: 'Esther 4:14',
    outline: {
      introduction:
        'Esther was an orphan who became a queen. When her people were to be destroyed, she risked her life to speak for them.',
      keyPoints: [
        'Mordecai brings up Esther as his daughter (Esther 2:7)',
        'Esther is made queen in place of Vashti (Esther 2:17)',
        'Haman plans to destroy all the Jews (Esther 3:6)',
        'Mordecai asks her to speak to the king (Esther 4:8)',
        'Esther asks for a fast of three days (Esther 4:16)',
        'Esther pleads for her people at a banquet (Esther 7:3-4)',
        'Haman dies on the gallows he had made (Esther 7:10)',
        'Jews keep the days of Purim every year (Esther 9:26-28)',
      ],
      applicationPoints: {
        preschool: ['I can be brave and help people.', 'God can use me.'],
        elementary: [
          'Speak up when someone is being treated badly.',
          'Ask your friends to stand with you before you do a hard thing.',
        ],
        preteen: [
          'Think about where you are. You may be there to help somebody.',
          'Take time to plan what you will say, as Esther did.',
        ],
        teen: [
          'Silence is a choice, too. Mordecai told Esther so.',
          'Do not let anger at one person spread to a whole group, as Haman did.',
        ],
        adult: [
          'Ask what your position, with all its comforts, is for.',
          'Prepare for a hard conversation with fasting and with friends.',
        ],
      },
      discussionQuestions: {
        preschool: ['Who was the brave queen?', 'Whom did Esther help?'],
        elementary: [
          'Who took care of Esther when she was a little girl?',
          'What could happen to her if she went to the king without being called?',
        ],
        preteen: [
          'Why was Haman angry with Mordecai?',
          'What did Esther ask the Jews to do before she went to the king?',
        ],
        teen: [
          'What reasons does Mordecai give Esther in 4:13-14?',
          'What did she mean by "If I perish, I perish"?',
        ],
        adult: [
          "How did Haman make a private grudge sound like the king's business (3:8-9)?",
          'The book never names God. Where do its turns of events invite you to think of him?',
        ],
      },
    },
    keywords: ['king', 'fast', 'Jews', 'crown', 'queen', 'Haman', 'Purim', 'scepter', 'banquet'],
    relatedCharacters: ['Mordecai', 'Haman', 'Ahasuerus', 'Vashti', 'Hegai'],
    librarySearchTerms: ['Esther', 'Esther and Mordecai', 'feast of Purim', 'Haman'],
    greekTerms: [],
    hebrewTerms: [
      {
        hebrew: 'פּוּר',
        transliteration: 'Pur',
        meaning: 'lot',
        strongs: 'H6332',
      },
    ],
  },
  {
    week: 27,
    name: 'Job',
    title: 'Faithful in Great Loss',
    testament: 'Old',
    category: 'Wisdom',
    keyScriptures: [
      'Job 1:1-22',
      'Job 2:1-13',
      'Job 19:23-27',
      'Job 38:1-7',
      'Job 42:1-17',
      'James 5:11',
    ],
    memoryVerse: 'Job 19:25',
    outline: {
      introduction:
        'In one day Job lost his herds, his servants and his children. He asked God hard questions for a long time, and he did not let go of him.',
      keyPoints: [
        'Job fears God and turns away from evil (Job 1:1)',
        'Satan says that Job serves God for gain (Job 1:9-11)',
        'Job loses all he has, and worships (Job 1:20-21)',
        'Job will not curse God in his sickness (Job 2:9-10)',
        'Friends sit with him for seven days in silence (Job 2:13)',
        'Job says, "I know that my redeemer liveth" (Job 19:25)',
        'God answers him out of the whirlwind (Job 38:1)',
        'Job prays for his friends (Job 42:10)',
        'God blesses his end more than his beginning (Job 42:12)',
      ],
      applicationPoints: {
        preschool: ['God is with me when I am sick.', 'I can sit with a sad friend.'],
        elementary: [
          'When something sad happens, you can cry and still trust God.',
          'Sit quietly with a friend who hurts. You need not explain.',
        ],
        preteen: [
          'Do not decide that people in trouble must have done something bad.',
          'Tell God what you really feel. Job did.',
        ],
        teen: [
          'Ask whether you would love God "for nought".',
          'You may never learn the reason. Job was not told about chapter 1.',
        ],
        adult: [
          'Visit someone in grief, and let silence do its work.',
          'Pray for the people whose advice has hurt you.',
          'Thank God today for a gift that you could lose tomorrow.',
        ],
      },
      discussionQuestions: {
        preschool: ['Who was very sad?', 'Who sat down with Job?'],
        elementary: ['What did Job lose?', 'What did his friends do first when they came?'],
        preteen: [
          'What did Satan say that Job would do?',
          'What did Job pray for near the end of the story?',
        ],
        teen: [
          'What do we know from Job 1 that Job himself never hears?',
          'How does God answer Job in chapter 38: with reasons, or with questions?',
        ],
        adult: [
          "God says that Job has spoken what is right (42:7). How does that fit with Job's words in 42:3?",
          'What does Job 19:25-27 hope for, and what has he lost when he says it?',
        ],
      },
    },
    keywords: ['Uz', 'sore', 'ash', 'loss', 'friend', 'trial', 'patience', 'redeemer', 'whirlwind'],
    relatedCharacters: ['Eliphaz', 'Bildad', 'Zophar', 'Elihu', "Job's wife"],
    librarySearchTerms: ['Book of Job', 'patience of Job', 'friends of Job', 'suffering'],
    greekTerms: [],
    hebrewTerms: [
      {
        hebrew: 'תֻּמָּה',
        transliteration: 'tummah',
        meaning: 'integrity',
        strongs: 'H8538',
      },
      {
        hebrew: 'גָּאַל',
        transliteration: "ga'al",
        meaning: 'to redeem',
        strongs: 'H1350',
      },
    ],
  },
  {
    week: 28,
    name: 'Jonah',
    title: 'The Prophet Who Fled',
    testament: 'Old',
    category: 'Prophet',
    keyScriptures: [
      'Jonah 1:1-17',
      'Jonah 2:1-10',
      'Jonah 3:1-10',
      'Jonah 4:1-11',
      'Matthew 12:39-41',
    ],
    memoryVerse: 'Jonah 2:7',
    outline: {
      introduction:
        'God sent Jonah east to Nineveh, and Jonah took a ship going west. A storm, a fish and a worm helped to teach him what God is like.',
      keyPoints: [
        'God sends Jonah to Nineveh, and he flees (Jonah 1:2-3)',
        'God sends a great wind on the sea (Jonah 1:4)',
        'Jonah tells the sailors to throw him in (Jonah 1:12)',
        'God prepares a fish, and Jonah prays in it (Jonah 1:17-2:1)',
        'God sends Jonah a second time, and he goes (Jonah 3:1-3)',
        'Nineveh believes God and turns from evil (Jonah 3:5-10)',
        'Jonah is angry that God is merciful (Jonah 4:1-2)',
        'God asks if he should not spare the city (Jonah 4:11)',
        'Jesus speaks of the sign of Jonah (Matthew 12:39-40)',
      ],
      applicationPoints: {
        preschool: ['God hears me anywhere.', 'I can say, "Yes, God."'],
        elementary: [
          'Do the thing you were asked to do the first time.',
          'Be glad when someone who was bad becomes good.',
        ],
        preteen: [
          'Your running away can make a storm for other people, too.',
          'Is there someone you would not like God to forgive? Pray for them.',
        ],
        teen: [
          'You can know the right facts about God and still dislike what he does.',
          'Take a second chance when it comes. Jonah got one.',
        ],
        adult: [
          'Weigh your gourds: what comfort of yours moves you more than a city full of people?',
          "Go to the people you would rather avoid with God's message.",
          'Let God ask you, "Doest thou well to be angry?"',
        ],
      },
      discussionQuestions: {
        preschool: ['What swallowed Jonah?', 'What did Jonah do inside the fish?'],
        elementary: [
          'Where did God want Jonah to go?',
          'What did the people of Nineveh do when they heard Jonah?',
        ],
        preteen: [
          'Why did the sailors throw Jonah into the sea?',
          'What did God make to give Jonah shade?',
        ],
        teen: [
          'How do the sailors treat Jonah, and how does Jonah feel about Nineveh?',
          'What reason does Jonah himself give for having run away (4:2)?',
        ],
        adult: [
          'List what God sends or prepares in the book. What is each thing for?',
          'What comparison does Jesus draw with Jonah, and what with the men of Nineveh (Matthew 12:39-41)?',
        ],
      },
    },
    keywords: ['fish', 'ship', 'sea', 'worm', 'gourd', 'storm', 'mercy', 'Joppa', 'Nineveh'],
    relatedCharacters: ['King of Nineveh'],
    librarySearchTerms: [
      'Jonah',
      'Jonah and the great fish',
      'repentance of Nineveh',
      'sign of Jonah',
    ],
    greekTerms: [],
    hebrewTerms: [
      {
        hebrew: 'יוֹנָה',
        transliteration: 'Yonah',
        meaning: 'Jonah, dove',
        strongs: 'H3124',
      },
      {
        hebrew: 'דָּג',
        transliteration: 'dag',
        meaning: 'fish',
        strongs: 'H1709',
      },
    ],
  },
  {
    week: 29,
    name: 'Nehemiah',
    title: 'Builder of the Wall',
    testament: 'Old',
    category: 'Leader',
    keyScriptures: [
      'Nehemiah 1:1-11',
      'Nehemiah 2:1-20',
      'Nehemiah 4:1-23',
      'Nehemiah 6:1-16',
      'Nehemiah 8:1-12',
    ],
    memoryVerse: 'Nehemiah 4:6',
    outline: {
      introduction:
        "Nehemiah had a safe place at a king's table. When he heard that Jerusalem's wall lay in ruins he wept, prayed, and asked to go.",
      keyPoints: [
        'Nehemiah weeps, fasts and prays (Nehemiah 1:4)',
        'Nehemiah prays before he answers the king (Nehemiah 2:4-5)',
        'Nehemiah views the broken walls by night (Nehemiah 2:13)',
        'Sanballat and Tobiah mock the builders (Nehemiah 4:1-3)',
        'Nehemiah prays, "Hear, O our God" (Nehemiah 4:4)',
        'Nehemiah prays and sets a watch (Nehemiah 4:9)',
        'Builders work with a weapon in one hand (Nehemiah 4:17)',
        'Nehemiah will not leave the work (Nehemiah 6:3)',
        "Jerusalem's wall is finished in 52 days (Nehemiah 6:15)",
        'Ezra reads the law to all the people (Nehemiah 8:3)',
      ],
      applicationPoints: {
        preschool: ['I can help to build.', 'I can pray to God before I talk.'],
        elementary: [
          'Big jobs get done when everyone does a part.',
          'If someone laughs at your good work, keep going.',
        ],
        preteen: [
          'Pray a short prayer before you answer a hard question.',
          'Look at the problem first, and then make a plan.',
        ],
        teen: [
          'Care enough about something broken to be sad, and then to act.',
          'Learn to say, "I am doing a great work, so that I cannot come down."',
        ],
        adult: [
          'Pray and set a watch. Do not choose between the two.',
          'Include yourself when you confess what is wrong with your people.',
          'Walk round the ruins quietly before you call a meeting.',
        ],
      },
      discussionQuestions: {
        preschool: ['What did Nehemiah build?', 'Whom did Nehemiah talk to first?'],
        elementary: ['Why was Nehemiah sad?', 'How many days did it take to finish the wall?'],
        preteen: [
          "What was Nehemiah's job in the palace?",
          'What did his enemies do to stop the work?',
        ],
        teen: [
          'What did Nehemiah ask the king for, and what does that show about his planning?',
          'How did he answer the five messages in chapter 6?',
        ],
        adult: [
          'Outline the prayer of 1:5-11. On what promise does it stand?',
          'Why do the people first weep and then rejoice in Nehemiah 8:9-12?',
        ],
      },
    },
    keywords: ['wall', 'gate', 'king', 'pray', 'work', 'sword', 'letter', 'cupbearer', 'Jerusalem'],
    relatedCharacters: ['Artaxerxes', 'Hanani', 'Ezra', 'Sanballat', 'Tobiah', 'Geshem'],
    librarySearchTerms: [
      'Nehemiah',
      'walls of Jerusalem',
      'Ezra and Nehemiah',
      'return from exile',
    ],
    greekTerms: [],
    hebrewTerms: [
      {
        hebrew: 'נְחֶמְיָה',
        transliteration: 'Nechemyah',
        meaning: 'Nehemiah, the LORD comforts',
        strongs: 'H5166',
      },
      {
        hebrew: 'חוֹמָה',
        transliteration: 'chomah',
        meaning: 'wall',
        strongs: 'H2346',
      },
    ],
  },
];
