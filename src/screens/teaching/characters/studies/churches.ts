import type { StudyRecord } from '../characterStudy';

/** People of the first churches. */
export const CHURCHES: StudyRecord[] = [
  {
    week: 49,
    name: 'Lydia',
    title: 'The Seller of Purple',
    testament: 'New',
    category: 'Convert',
    keyScriptures: ['Acts 16:11-15', 'Acts 16:40'],
    memoryVerse: 'Acts 16:14',
    outline: {
      introduction:
        'Lydia sold purple cloth and went to pray by a river on the sabbath. There the Lord opened her heart, and she opened her house.',
      keyPoints: [
        'Paul finds women praying by a river (Acts 16:13)',
        'Lydia worships God and sells purple (Acts 16:14)',
        'God opens her heart to listen (Acts 16:14)',
        'Lydia is baptized with her household (Acts 16:15)',
        "Lydia asks Paul's company to stay (Acts 16:15)",
        'Paul and Silas go to her after prison (Acts 16:40)',
      ],
      applicationPoints: {
        preschool: ["I can listen to God's word.", 'I can share my house with friends.'],
        elementary: [
          'Listen well when the Bible is read.',
          'Ask your parents if you may invite someone home.',
        ],
        preteen: [
          'Keep meeting to pray, even if your group is small.',
          'You can love God and be good at your work.',
        ],
        teen: [
          'Ask the Lord to open your heart before you read.',
          'Use what you own to make room for others.',
        ],
        adult: [
          'Find the riverside where people already pray, and join them.',
          "Let your business serve your household's faith.",
          "Take in God's servants when it is awkward, as after the prison.",
        ],
      },
      discussionQuestions: {
        preschool: ['What color was the cloth that Lydia sold?', "Who opened Lydia's heart?"],
        elementary: [
          'Where did Paul meet Lydia?',
          'What did Lydia ask Paul and his friends to do?',
        ],
        preteen: [
          "Who else in Lydia's house was baptized?",
          'Where did Paul and Silas go when they left the prison?',
        ],
        teen: [
          'What was Lydia already doing before she heard Paul?',
          'What does Acts 16:14 say that the Lord did, and what did Lydia do?',
        ],
        adult: [
          "How do God's work and human speaking and hearing fit together in Acts 16:13-14?",
          'What risk did Lydia run by receiving Paul and Silas in Acts 16:40?',
        ],
      },
    },
    keywords: ['open', 'pray', 'river', 'heart', 'house', 'cloth', 'purple', 'baptism', 'Philippi'],
    relatedCharacters: ['Paul', 'Silas', 'Luke', 'Timothy'],
    librarySearchTerms: ['Lydia', 'seller of purple', 'church at Philippi', 'women in Acts'],
    greekTerms: [
      {
        greek: 'διανοίγω',
        transliteration: 'dianoigō',
        meaning: 'to open fully',
        strongs: 'G1272',
      },
      {
        greek: 'πορφυρόπωλις',
        transliteration: 'porphyropōlis',
        meaning: 'seller of purple',
        strongs: 'G4211',
      },
    ],
    hebrewTerms: [],
  },
  {
    week: 50,
    name: 'The Philippian Jailer',
    title: 'The Midnight Question',
    testament: 'New',
    category: 'Convert',
    keyScriptures: ['Acts 16:16-40'],
    memoryVerse: 'Acts 16:31',
    outline: {
      introduction:
        'The jailer locked two beaten men in his deepest cell and went to sleep. By morning he had washed their wounds and set his table for them.',
      keyPoints: [
        'Paul and Silas are beaten and locked up (Acts 16:22-24)',
        'Paul and Silas pray and sing at midnight (Acts 16:25)',
        'God shakes the prison, and doors open (Acts 16:26)',
        'Paul stops the jailer from harming himself (Acts 16:27-28)',
        'Paul hears him ask, "What must I do to be saved?" (Acts 16:30)',
        'Paul and Silas speak of the Lord to his house (Acts 16:31-32)',
        'Baptism follows the same hour, for him and all his (Acts 16:33)',
        "Great joy fills the jailer's house (Acts 16:34)",
      ],
      applicationPoints: {
        preschool: ['I can sing to God at night.', 'Jesus saves.'],
        elementary: [
          'Sing or pray when you feel bad.',
          'Help someone you hurt, as the jailer did.',
        ],
        preteen: [
          'Others listen when you are in trouble. What will they hear?',
          'Do not run when staying can help somebody.',
        ],
        teen: [
          'If you ever think that life is over, hear Paul: "Do thyself no harm." Tell someone.',
          "Ask the jailer's question plainly, and listen to the whole answer.",
        ],
        adult: [
          'Let your first act after believing repair a harm, as he washed their stripes.',
          'Bring your household to hear the word with you.',
        ],
      },
      discussionQuestions: {
        preschool: ['What did Paul and Silas do in jail?', 'What shook the ground?'],
        elementary: ['Why was the jailer so scared?', 'What did the jailer do for Paul and Silas?'],
        preteen: [
          'What did the other prisoners hear at midnight?',
          'What question did the jailer ask?',
        ],
        teen: [
          'Why did the jailer draw his sword, and what stopped him?',
          'What happened between the answer in verse 31 and the baptism in verse 33?',
        ],
        adult: [
          'Put the events of that one night in order. What does "straightway" in verse 33 add?',
          'Why does Paul insist in the morning that the magistrates come themselves (Acts 16:37-39)?',
        ],
      },
    },
    keywords: [
      'jail',
      'sing',
      'door',
      'night',
      'light',
      'house',
      'faith',
      'baptism',
      'Philippi',
      'earthquake',
    ],
    relatedCharacters: ['Paul', 'Silas', 'Lydia'],
    librarySearchTerms: [
      'Philippian jailer',
      'Paul and Silas in prison',
      'what must I do',
      'household baptism',
    ],
    greekTerms: [
      {
        greek: 'δεσμοφύλαξ',
        transliteration: 'desmophylax',
        meaning: 'keeper of a prison',
        strongs: 'G1200',
      },
      {
        greek: 'σώζω',
        transliteration: 'sōzō',
        meaning: 'to save',
        strongs: 'G4982',
      },
    ],
    hebrewTerms: [],
  },
  {
    week: 51,
    name: 'Apollos',
    title: "Mighty in God's Word",
    testament: 'New',
    category: 'Teacher',
    keyScriptures: [
      'Acts 18:24-28',
      '1 Corinthians 1:10-13',
      '1 Corinthians 3:4-9',
      '1 Corinthians 16:12',
      'Titus 3:13',
    ],
    memoryVerse: '1 Corinthians 3:6',
    outline: {
      introduction:
        'Apollos was a brilliant speaker who still had something to learn. He let two tentmakers teach him, and became a great help to others.',
      keyPoints: [
        'Apollos comes from Alexandria to Ephesus (Acts 18:24)',
        'Apollos knows only the baptism of John (Acts 18:25)',
        'Aquila and Priscilla explain the way to him (Acts 18:26)',
        'Apollos helps the believers in Achaia (Acts 18:27)',
        'Apollos shows from Scripture who Jesus is (Acts 18:28)',
        "Corinth's church divides over its teachers (1 Corinthians 1:12)",
        'God gives the growth, not Apollos (1 Corinthians 3:6-7)',
      ],
      applicationPoints: {
        preschool: ['I can learn more about Jesus.', 'God makes things grow.'],
        elementary: [
          'Keep learning, even if you are good at something.',
          'Help a friend to understand the Bible.',
        ],
        preteen: [
          'When somebody corrects you, say thank you.',
          'Do not argue about who is the best teacher.',
        ],
        teen: [
          'Being gifted is not the same as being complete. Stay teachable.',
          'Follow Christ. Do not build a fan club.',
        ],
        adult: [
          'Let someone less famous than you improve your work.',
          'Water what another has planted, and leave the increase to God.',
          'Refuse to be made a party leader.',
        ],
      },
      discussionQuestions: {
        preschool: ['Who taught Apollos more about Jesus?', 'Who makes plants grow?'],
        elementary: ['What was Apollos very good at?', 'What did Apollos do when he learned more?'],
        preteen: [
          'What did Apollos know only a part of?',
          'What were the people in Corinth quarrelling about?',
        ],
        teen: [
          'Which words in Acts 18:24-28 describe the gifts that Apollos had?',
          "What picture does Paul use for himself and Apollos, and what is God's part in it?",
        ],
        adult: [
          'How does Paul cut the ground from under the parties in 1 Corinthians 3:5-9?',
          'What does 1 Corinthians 16:12 suggest about how Paul and Apollos got on?',
        ],
      },
    },
    keywords: [
      'learn',
      'help',
      'teach',
      'water',
      'grow',
      'speak',
      'baptism',
      'grace',
      'Corinth',
      'Ephesus',
    ],
    relatedCharacters: ['Aquila', 'Priscilla', 'Paul', 'Zenas', 'Cephas'],
    librarySearchTerms: [
      'Apollos',
      'Apollos at Ephesus',
      'divisions at Corinth',
      'eloquent preaching',
    ],
    greekTerms: [
      {
        greek: 'αὐξάνω',
        transliteration: 'auxanō',
        meaning: 'to grow, to increase',
        strongs: 'G837',
      },
      {
        greek: 'λόγιος',
        transliteration: 'logios',
        meaning: 'learned, eloquent',
        strongs: 'G3052',
      },
    ],
    hebrewTerms: [],
  },
  {
    week: 52,
    name: 'James (Brother of Jesus)',
    title: 'The Servant of the Lord',
    testament: 'New',
    category: 'Leader',
    keyScriptures: [
      'Mark 6:1-6',
      'John 7:3-5',
      '1 Corinthians 15:7',
      'Acts 15:13-21',
      'Galatians 1:18-19',
      'James 1:1-8',
    ],
    memoryVerse: 'James 1:5',
    outline: {
      introduction:
        'James was a brother of Jesus, and at first did not believe in him. Later he was a pillar of the church and called his brother Lord.',
      keyPoints: [
        'James is named among the brothers of Jesus (Mark 6:3)',
        'James and his brothers do not believe in Jesus yet (John 7:5)',
        'Jesus appears to James after he is risen (1 Corinthians 15:7)',
        "Paul meets James, the Lord's brother (Galatians 1:19)",
        'James speaks last at the council (Acts 15:13)',
        'James will not trouble the new believers (Acts 15:19)',
        'James calls himself a servant of the Lord (James 1:1)',
        'James tells us to ask God for wisdom (James 1:5)',
      ],
      applicationPoints: {
        preschool: ['I can ask God for help.', 'Jesus had brothers and sisters, too.'],
        elementary: [
          'Ask God when you do not know what to do.',
          'Be patient when something is hard.',
        ],
        preteen: [
          'You may need time to see who Jesus is. James did.',
          'Make it easier, not harder, for new people to join in.',
        ],
        teen: [
          'Growing up around faith is not the same as having it.',
          'Ask for wisdom without wavering, and then act on what you receive.',
        ],
        adult: [
          'Pray on for relatives who do not believe.',
          'Listen to all before you give a judgment, as James did at the council.',
          'Introduce yourself by your service, not by your connections.',
        ],
      },
      discussionQuestions: {
        preschool: ["Who was James's brother?", 'What can we ask God for?'],
        elementary: [
          'Did James believe in Jesus at first?',
          'What does James say to do if you need wisdom?',
        ],
        preteen: [
          'Whom did James see after the resurrection?',
          'What did James decide about the Gentiles who turned to God?',
        ],
        teen: [
          'What may have changed James between John 7:5 and Acts 1:14? Use 1 Corinthians 15:7.',
          'What is a wavering person like, according to James 1:6-8?',
        ],
        adult: [
          'On what two grounds does James rest his judgment in Acts 15:14-18?',
          'James 1:1 does not mention any family tie. What does the writer claim instead?',
        ],
      },
    },
    keywords: [
      'ask',
      'wise',
      'faith',
      'trial',
      'doubt',
      'works',
      'letter',
      'patience',
      'Jerusalem',
    ],
    relatedCharacters: ['Jesus Christ', 'Mary', 'Joses', 'Simon', 'Peter', 'Paul'],
    librarySearchTerms: [
      'James brother of Jesus',
      'letter of James',
      'council at Jerusalem',
      'brothers of the Lord',
    ],
    greekTerms: [
      {
        greek: 'δοῦλος',
        transliteration: 'doulos',
        meaning: 'servant, slave',
        strongs: 'G1401',
      },
      {
        greek: 'σοφία',
        transliteration: 'sophia',
        meaning: 'wisdom',
        strongs: 'G4678',
      },
    ],
    hebrewTerms: [],
  },
];
