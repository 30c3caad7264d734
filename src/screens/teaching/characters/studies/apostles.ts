import type { StudyRecord } from '../characterStudy';

/** Paul and those who spread the gospel with him. */
export const APOSTLES: StudyRecord[] = [
  {
    week: 36,
    name: 'Paul',
    title: 'Apostle to the Gentiles',
    testament: 'New',
    category: 'Apostle',
    keyScriptures: [
      'Acts 9:1-22',
      'Acts 16:6-10',
      'Acts 22:3-16',
      '2 Corinthians 11:23-28',
      'Philippians 3:4-14',
      '2 Timothy 4:6-8',
    ],
    memoryVerse: 'Philippians 3:14',
    outline: {
      introduction:
        'Saul was on his way to arrest Christians when a light stopped him. The man who had hunted the church spent his life planting churches.',
      keyPoints: [
        'Saul sets out to arrest believers (Acts 9:1-2)',
        'Jesus asks him, "Why persecutest thou me?" (Acts 9:4)',
        'Saul is blind for three days, and prays (Acts 9:9-11)',
        'Ananias comes, and Saul is baptized (Acts 9:17-18)',
        'Saul preaches that Jesus is the Son of God (Acts 9:20)',
        'Paul is called to Macedonia in a vision (Acts 16:9-10)',
        'Paul is beaten, stoned and shipwrecked (2 Corinthians 11:25)',
        'Paul counts all things loss for Christ (Philippians 3:8)',
        'Paul writes, "I have kept the faith" (2 Timothy 4:7)',
      ],
      applicationPoints: {
        preschool: ['Jesus can change people.', 'I can tell others about Jesus.'],
        elementary: [
          'Be a friend to somebody who used to be unkind.',
          'Keep going when a good thing is hard.',
        ],
        preteen: [
          'You can be sure, and still be wrong. Paul was. Listen when God corrects you.',
          'Do not give up on anybody. Ananias called Saul "brother".',
        ],
        teen: [
          'Make your own list of gains, and ask what they are worth beside Christ.',
          'Forget what is behind, both the shame and the prizes.',
        ],
        adult: [
          'Be an Ananias: go to the person you have good reason to fear.',
          'Treat a closed door as guidance, and look for the next shore.',
          'Ask what you want to be able to say at the finish.',
        ],
      },
      discussionQuestions: {
        preschool: ['What did Saul see on the road?', 'Who talked to Saul?'],
        elementary: ['Why was Saul going to Damascus?', "What happened to Saul's eyes?"],
        preteen: [
          'Why was Ananias afraid to go to Saul?',
          'What did Saul do as soon as he was well?',
        ],
        teen: [
          'By hurting believers, whom was Saul hurting, according to Acts 9:4-5?',
          'What did Paul once count as gain, and why did he change his mind?',
        ],
        adult: [
          'Compare Acts 9:10-18 with 22:12-16. What does each account add?',
          'What are the three things Paul says he has done in 2 Timothy 4:7, and who else will share his crown?',
        ],
      },
    },
    keywords: [
      'light',
      'ship',
      'Saul',
      'grace',
      'letter',
      'crown',
      'apostle',
      'baptism',
      'Damascus',
      'Tarsus',
    ],
    relatedCharacters: ['Ananias', 'Barnabas', 'Silas', 'Timothy', 'Luke', 'Stephen', 'Gamaliel'],
    librarySearchTerms: ['Paul', 'conversion of Saul', 'journeys of Paul', 'letters of Paul'],
    greekTerms: [
      {
        greek: 'σκεῦος',
        transliteration: 'skeuos',
        meaning: 'vessel',
        strongs: 'G4632',
      },
      {
        greek: 'ἔθνος',
        transliteration: 'ethnos',
        meaning: 'nation, Gentiles',
        strongs: 'G1484',
      },
    ],
    hebrewTerms: [],
  },
  {
    week: 37,
    name: 'Stephen',
    title: 'The First Martyr',
    testament: 'New',
    category: 'Deacon',
    keyScriptures: ['Acts 6:1-15', 'Acts 7:51-60', 'Acts 8:1-2', 'Acts 22:20'],
    memoryVerse: 'Acts 7:60',
    outline: {
      introduction:
        'Stephen was chosen to see that widows were fed. He also spoke for Jesus with a wisdom that nobody could resist, and was stoned for it.',
      keyPoints: [
        'Widows are being left out in Jerusalem (Acts 6:1)',
        'Stephen is chosen with six others (Acts 6:5)',
        'Stephen speaks with wisdom and the Spirit (Acts 6:10)',
        'False witnesses speak against him (Acts 6:11-13)',
        "Stephen's face looks like an angel's (Acts 6:15)",
        'Stephen sees the Son of man in heaven (Acts 7:56)',
        'Stephen prays for those who stone him (Acts 7:59-60)',
        'Saul keeps the clothes of the killers (Acts 7:58; 22:20)',
      ],
      applicationPoints: {
        preschool: ['I can help people who need food.', 'I can pray for people who are mean.'],
        elementary: [
          'Notice who gets left out, and share with them.',
          'Forgive, even when no one has said sorry.',
        ],
        preteen: [
          'Doing small jobs well prepares you for big ones.',
          'Tell the truth about Jesus calmly when others get angry.',
        ],
        teen: [
          'Courage and forgiveness came from the same place: he looked to Jesus.',
          'You never know who is watching. Saul was.',
        ],
        adult: [
          "Find out who is overlooked in your church's care, and fix it.",
          'Answer false charges without false words.',
          "Put a person who has wronged you into Stephen's last prayer.",
        ],
      },
      discussionQuestions: {
        preschool: ['Whom did Stephen help?', 'Whom did Stephen see in heaven?'],
        elementary: [
          'Why did the apostles need seven helpers?',
          'What did Stephen pray for the people who hurt him?',
        ],
        preteen: [
          'What kind of men were the seven to be?',
          'Who looked after the coats while Stephen was stoned?',
        ],
        teen: [
          'Why could his opponents not win the argument, and what did they do instead?',
          'What made the council so angry in Acts 7:51-53?',
        ],
        adult: [
          "Compare Stephen's last words with those of Jesus in Luke 23:34 and 23:46.",
          "What followed from Stephen's death, according to Acts 8:1-4?",
        ],
      },
    },
    keywords: [
      'food',
      'face',
      'pray',
      'widow',
      'stone',
      'angel',
      'faith',
      'wisdom',
      'witness',
      'Jerusalem',
    ],
    relatedCharacters: ['Paul', 'Philip the Evangelist', 'Prochorus', 'Nicanor'],
    librarySearchTerms: [
      'Stephen',
      'the seven deacons',
      'first Christian martyr',
      "Stephen's speech",
    ],
    greekTerms: [
      {
        greek: 'Στέφανος',
        transliteration: 'Stephanos',
        meaning: 'Stephen, crown',
        strongs: 'G4736',
      },
      {
        greek: 'μάρτυς',
        transliteration: 'martys',
        meaning: 'witness, martyr',
        strongs: 'G3144',
      },
    ],
    hebrewTerms: [],
  },
  {
    week: 38,
    name: 'Philip the Evangelist',
    title: 'Preacher on the Desert Road',
    testament: 'New',
    category: 'Evangelist',
    keyScriptures: ['Acts 6:1-6', 'Acts 8:4-13', 'Acts 8:26-40', 'Acts 21:8-9'],
    memoryVerse: 'Acts 8:35',
    outline: {
      introduction:
        'Philip was at the center of a great work in Samaria when God sent him to an empty road. One traveler was reading there, and had a question.',
      keyPoints: [
        'Philip is one of the seven who serve (Acts 6:5)',
        'Philip preaches Christ in Samaria (Acts 8:5)',
        'Samaria is filled with great joy (Acts 8:8)',
        'Philip is sent to the road to Gaza (Acts 8:26)',
        "God's Spirit sends him to a chariot, and he runs (Acts 8:29-30)",
        'Philip begins at Isaiah and preaches Jesus (Acts 8:35)',
        'Philip baptizes the Ethiopian (Acts 8:38)',
        'Philip has four daughters who prophesy (Acts 21:8-9)',
      ],
      applicationPoints: {
        preschool: ['I can tell a friend about Jesus.', 'I can go when God says go.'],
        elementary: [
          'Ask a friend, "Do you understand?" and help.',
          'Learn one Bible story well enough to tell it.',
        ],
        preteen: [
          'One person matters as much as a crowd.',
          'If you do not understand what you read, ask. The Ethiopian did.',
        ],
        teen: [
          'Start where people are. Philip began at the very verse the man was reading.',
          'Follow a nudge to talk to the person sitting alone.',
        ],
        adult: [
          'Leave a success when you are sent to one person.',
          'Ask a question before you give an answer.',
          'Make your house a place where travelers and daughters can speak of God.',
        ],
      },
      discussionQuestions: {
        preschool: ['What was the man riding in?', 'Whom did Philip talk about?'],
        elementary: [
          'What was the man from Ethiopia reading?',
          'What did he want to do when they came to water?',
        ],
        preteen: ['What did Philip ask the man?', 'How did the man feel when he went home?'],
        teen: [
          'Whom did the Ethiopian think Isaiah might be speaking of?',
          "What happened in Samaria when people believed Philip's message?",
        ],
        adult: [
          'Who takes each next step in Acts 8:26-39: the angel, the Spirit, Philip or the eunuch?',
          'How does the passage from Isaiah lead to Jesus, and then to the question about water?',
        ],
      },
    },
    keywords: ['road', 'run', 'read', 'water', 'Gaza', 'baptism', 'chariot', 'Ethiopia', 'Samaria'],
    relatedCharacters: ['Ethiopian eunuch', 'Simon the sorcerer', 'Stephen', 'Candace'],
    librarySearchTerms: [
      'Philip the evangelist',
      'Ethiopian eunuch',
      'gospel in Samaria',
      'the seven deacons',
    ],
    greekTerms: [
      {
        greek: 'εὐαγγελιστής',
        transliteration: 'euangelistēs',
        meaning: 'evangelist',
        strongs: 'G2099',
      },
    ],
    hebrewTerms: [],
  },
  {
    week: 39,
    name: 'Barnabas',
    title: 'The Son of Encouragement',
    testament: 'New',
    category: 'Missionary',
    keyScriptures: [
      'Acts 4:36-37',
      'Acts 9:26-28',
      'Acts 11:19-30',
      'Acts 13:1-5',
      'Acts 15:36-41',
    ],
    memoryVerse: 'Acts 11:24',
    outline: {
      introduction:
        'The apostles gave Joses the name Barnabas, son of consolation. He stood up for Saul when the disciples were afraid of him.',
      keyPoints: [
        'Barnabas sells land and gives the money (Acts 4:36-37)',
        'Barnabas brings Saul to the apostles (Acts 9:27)',
        "Barnabas sees God's grace and is glad (Acts 11:23)",
        'Barnabas goes to Tarsus to find Saul (Acts 11:25)',
        'Barnabas and Saul carry help to Judea (Acts 11:29-30)',
        "God's Spirit calls both of them to a new work (Acts 13:2)",
        'Barnabas wants to take Mark along again (Acts 15:37)',
        'Barnabas parts from Paul and sails with Mark (Acts 15:39)',
      ],
      applicationPoints: {
        preschool: ['I can say kind words.', 'I can share.'],
        elementary: [
          'Bring the new child into your group.',
          'Tell someone today what they do well.',
        ],
        preteen: [
          'Stand beside a person nobody trusts yet.',
          'Share what you have without being told to.',
        ],
        teen: [
          'Give a friend who let you down another try.',
          'Be glad about good work that you did not start.',
        ],
        adult: [
          'Look for the Saul in Tarsus whom others have forgotten, and bring him in.',
          'Let a colleague go ahead of you without resentment.',
          'When you must part over a judgment, go on serving.',
        ],
      },
      discussionQuestions: {
        preschool: ['What did Barnabas give away?', 'Was Barnabas a kind man?'],
        elementary: [
          'What does the name Barnabas mean?',
          'Whom did Barnabas bring to the apostles?',
        ],
        preteen: [
          'Why were the disciples afraid of Saul?',
          'What new name did the disciples get in Antioch?',
        ],
        teen: [
          'What did Barnabas see in Antioch, and what did he tell the people there?',
          'Why did Paul not want to take Mark along?',
        ],
        adult: [
          'What does Acts 11:24 say lay behind his gladness?',
          'Put the case for Paul and the case for Barnabas in Acts 15:36-41. What came of their parting?',
        ],
      },
    },
    keywords: ['land', 'gift', 'glad', 'good', 'Mark', 'Cyprus', 'grace', 'apostle', 'Antioch'],
    relatedCharacters: ['Paul', 'Mark', 'Silas', 'Agabus'],
    librarySearchTerms: [
      'Barnabas',
      'son of consolation',
      'church at Antioch',
      'Paul and Barnabas',
    ],
    greekTerms: [
      {
        greek: 'χαίρω',
        transliteration: 'chairō',
        meaning: 'to rejoice, to be glad',
        strongs: 'G5463',
      },
      {
        greek: 'παράκλησις',
        transliteration: 'paraklēsis',
        meaning: 'comfort, encouragement',
        strongs: 'G3874',
      },
    ],
    hebrewTerms: [],
  },
  {
    week: 40,
    name: 'Timothy',
    title: "Paul's Young Helper",
    testament: 'New',
    category: 'Minister',
    keyScriptures: [
      'Acts 16:1-5',
      'Philippians 2:19-24',
      '1 Timothy 4:11-16',
      '2 Timothy 1:3-8',
      '2 Timothy 3:14-17',
    ],
    memoryVerse: '1 Timothy 4:12',
    outline: {
      introduction:
        'Timothy knew the Scriptures from a child, and had the faith of his mother and grandmother. Paul called him his dearly beloved son.',
      keyPoints: [
        'Timothy is well spoken of at Lystra (Acts 16:1-2)',
        'Paul takes him along on his journey (Acts 16:3)',
        'Timothy truly cares for others (Philippians 2:20)',
        'Timothy serves like a son with a father (Philippians 2:22)',
        'Paul says, "Let no man despise thy youth" (1 Timothy 4:12)',
        'Lois and Eunice had the same faith (2 Timothy 1:5)',
        'God has not given us a spirit of fear (2 Timothy 1:7)',
        'Timothy has known Scripture from a child (2 Timothy 3:15)',
      ],
      applicationPoints: {
        preschool: ["I can learn God's word now.", 'Grandma can teach me about God.'],
        elementary: [
          'Learn a verse with your mother, father or grandparent.',
          'You can be a good example to bigger people.',
        ],
        preteen: [
          'Do not wait until you are grown up to serve.',
          'Pick one of the ways in 1 Timothy 4:12 to set an example this week.',
        ],
        teen: [
          'Stir up your gift. A gift that is not used goes cold.',
          'Shyness is no reason to be ashamed of the Lord or of his people.',
        ],
        adult: [
          'Teach a child the Scriptures. Timothy knew them from his childhood.',
          'Bring a younger person along and give real work.',
          'Continue in what you learned, remembering who taught you.',
        ],
      },
      discussionQuestions: {
        preschool: ['Who believed in God before Timothy did?', 'What book did Timothy learn?'],
        elementary: [
          "What were the names of Timothy's mother and grandmother?",
          'Who took Timothy on a trip?',
        ],
        preteen: [
          'In what ways was Timothy to be an example?',
          'What kind of spirit has God given us?',
        ],
        teen: [
          'What made Timothy different from others Paul could have sent (Philippians 2:20-21)?',
          'What was Timothy to give his attention to until Paul came?',
        ],
        adult: [
          'What does 2 Timothy 3:15-17 say that Scripture is able to do, and for what is it profitable?',
          'How does Paul join the life of the teacher and the teaching in 1 Timothy 4:16?',
        ],
      },
    },
    keywords: [
      'son',
      'read',
      'young',
      'gift',
      'faith',
      'Lois',
      'letter',
      'Lystra',
      'Derbe',
      'Scripture',
    ],
    relatedCharacters: ['Paul', 'Eunice', 'Lois', 'Silas'],
    librarySearchTerms: ['Timothy', 'letters to Timothy', 'Lois and Eunice', 'young preachers'],
    greekTerms: [
      {
        greek: 'σωφρονισμός',
        transliteration: 'sōphronismos',
        meaning: 'self-control, sound mind',
        strongs: 'G4995',
      },
      {
        greek: 'τύπος',
        transliteration: 'typos',
        meaning: 'example, pattern',
        strongs: 'G5179',
      },
    ],
    hebrewTerms: [],
  },
  {
    week: 41,
    name: 'Priscilla & Aquila',
    title: 'A Church in Their Home',
    testament: 'New',
    category: 'Teacher',
    keyScriptures: [
      'Acts 18:1-4',
      'Acts 18:18-28',
      'Romans 16:3-5',
      '1 Corinthians 16:19',
      '2 Timothy 4:19',
    ],
    memoryVerse: 'Acts 18:26',
    outline: {
      introduction:
        'This couple made tents, and Paul lived and worked with them in Corinth. Later, in Ephesus and in Rome, a church met in their house.',
      keyPoints: [
        'Claudius orders all Jews to leave Rome (Acts 18:2)',
        'Paul stays and works with them in Corinth (Acts 18:3)',
        'Priscilla and Aquila sail with Paul to Ephesus (Acts 18:18-19)',
        'Apollos knows only the baptism of John (Acts 18:25)',
        'Aquila and Priscilla teach him more fully (Acts 18:26)',
        'Priscilla and Aquila risked their lives for Paul (Romans 16:4)',
        'Believers meet as a church in their house (1 Corinthians 16:19)',
      ],
      applicationPoints: {
        preschool: ['I can share my home.', 'I can work with my family.'],
        elementary: ['Invite someone to your table.', 'Work together at home without complaining.'],
        preteen: [
          'If a friend gets something wrong, tell him kindly and in private.',
          "Any skill can help God's people, even sewing tents.",
        ],
        teen: [
          'Look for friends or a partner with whom you can serve God.',
          'Having to move can open a door for the gospel.',
        ],
        adult: [
          'Open your house before it is perfect.',
          'Correct a teacher as they did: aside, and with care.',
          'Ask how your trade can carry the work of the church.',
        ],
      },
      discussionQuestions: {
        preschool: ['What did Priscilla and Aquila make?', 'Who came to stay in their house?'],
        elementary: [
          'Why did they have to leave Rome?',
          'Whom did they help to learn more about Jesus?',
        ],
        preteen: [
          'How did Paul and this couple earn their living?',
          'How did they correct Apollos without shaming him?',
        ],
        teen: [
          'In which cities do we find Priscilla and Aquila?',
          'What does Paul say that they did for him in Romans 16:3-4?',
        ],
        adult: [
          'What did Apollos have, and what did he lack, before they taught him?',
          'Collect what the five passages say of their home. What uses did it serve?',
        ],
      },
    },
    keywords: ['tent', 'home', 'work', 'Rome', 'Paul', 'church', 'couple', 'Corinth', 'Ephesus'],
    relatedCharacters: ['Paul', 'Apollos', 'Claudius'],
    librarySearchTerms: [
      'Priscilla and Aquila',
      'tentmakers',
      'church in the house',
      'Apollos at Ephesus',
    ],
    greekTerms: [
      {
        greek: 'σκηνοποιός',
        transliteration: 'skēnopoios',
        meaning: 'tentmaker',
        strongs: 'G4635',
      },
      {
        greek: 'συνεργός',
        transliteration: 'synergos',
        meaning: 'fellow worker',
        strongs: 'G4904',
      },
    ],
    hebrewTerms: [],
  },
  {
    week: 42,
    name: 'Luke',
    title: 'The Beloved Physician',
    testament: 'New',
    category: 'Companion',
    keyScriptures: [
      'Luke 1:1-4',
      'Acts 1:1-3',
      'Acts 16:9-15',
      'Colossians 4:14',
      '2 Timothy 4:11',
    ],
    memoryVerse: 'Luke 1:3-4',
    outline: {
      introduction:
        'Luke was a doctor who traveled with Paul. He wrote down in order what eyewitnesses had handed on, so that his reader could be certain.',
      keyPoints: [
        'Luke uses what eyewitnesses handed down (Luke 1:2)',
        'Luke writes in order for Theophilus (Luke 1:3)',
        'Luke wants him to know it for certain (Luke 1:4)',
        "Acts goes on from Luke's first book (Acts 1:1)",
        'Luke writes "we" as they sail to Philippi (Acts 16:10-12)',
        'Paul calls him the beloved physician (Colossians 4:14)',
        'Paul writes, "Only Luke is with me" (2 Timothy 4:11)',
      ],
      applicationPoints: {
        preschool: ['The Bible tells me true stories.', 'I can help someone who is sick.'],
        elementary: [
          'Be careful to get the facts right when you tell a story.',
          'Stay with a friend who is lonely.',
        ],
        preteen: [
          'Use what you are good at. Luke used his pen.',
          'Check a story before you pass it on.',
        ],
        teen: [
          'It is right to want reasons. Luke wrote so that his friend could be certain.',
          'Faithful friends are still there when the crowd has gone.',
        ],
        adult: [
          'Write down for one person what you know of Christ.',
          'Give your working skill to a friend in need.',
          'Read Luke and Acts as the one story that he wrote.',
        ],
      },
      discussionQuestions: {
        preschool: ['Was Luke a doctor or a king?', 'Whom did Luke write about?'],
        elementary: ['For whom did Luke write his book?', "Who was Luke's friend?"],
        preteen: [
          'Where did Luke get his facts?',
          'What are the two books that begin with a word to Theophilus?',
        ],
        teen: [
          'What aim does Luke give for his writing?',
          'What changes in the telling at Acts 16:10, and what does it suggest?',
        ],
        adult: [
          'What steps of his work does Luke name in Luke 1:1-4?',
          'How does Acts 1:1-3 sum up the first book, and what does it promise of the second?',
        ],
      },
    },
    keywords: ['pen', 'book', 'heal', 'Paul', 'doctor', 'order', 'Troas', 'Gospel', 'physician'],
    relatedCharacters: ['Theophilus', 'Paul', 'Mark', 'Demas'],
    librarySearchTerms: ['Luke', 'Gospel of Luke', 'Acts of the Apostles', 'beloved physician'],
    greekTerms: [
      {
        greek: 'ἰατρός',
        transliteration: 'iatros',
        meaning: 'physician',
        strongs: 'G2395',
      },
      {
        greek: 'ἀσφάλεια',
        transliteration: 'asphaleia',
        meaning: 'certainty, safety',
        strongs: 'G803',
      },
    ],
    hebrewTerms: [],
  },
];
