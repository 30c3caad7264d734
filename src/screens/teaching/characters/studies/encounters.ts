import type { StudyRecord } from '../characterStudy';

/** People whom Jesus met. */
export const ENCOUNTERS: StudyRecord[] = [
  {
    week: 43,
    name: 'Mary Magdalene',
    title: 'First at the Tomb',
    testament: 'New',
    category: 'Disciple',
    keyScriptures: ['Luke 8:1-3', 'Mark 15:40-47', 'John 20:1-18'],
    memoryVerse: 'John 20:18',
    outline: {
      introduction:
        'Jesus had set Mary free from seven devils. She stood by at his cross, came to his grave in the dark, and heard him speak her name.',
      keyPoints: [
        'Mary is freed from seven devils (Luke 8:2)',
        'Mary serves Jesus with what she has (Luke 8:3)',
        'Mary looks on as Jesus dies (Mark 15:40)',
        'Mary sees where he is laid (Mark 15:47)',
        'Mary finds the stone taken away (John 20:1)',
        'Peter and another disciple run to look (John 20:3-4)',
        'Mary weeps, and sees two angels (John 20:11-12)',
        'Jesus calls her by name (John 20:16)',
        'Mary tells them that she has seen the Lord (John 20:18)',
      ],
      applicationPoints: {
        preschool: ['Jesus knows my name.', 'Jesus is alive!'],
        elementary: ['Say thank you to Jesus for helping you.', 'Tell somebody good news today.'],
        preteen: [
          'Stay with people you love when things go wrong.',
          'You can cry and still keep looking for Jesus.',
        ],
        teen: [
          'Your past is not your name. Jesus called her Mary.',
          'Pass on what you know, even if you are not the one people expect.',
        ],
        adult: [
          "Support the Lord's work with your means, as she and the others did.",
          'Keep close through the dark hours, when there is nothing to do but stay.',
        ],
      },
      discussionQuestions: {
        preschool: ['Who was crying in the garden?', 'Who said, "Mary"?'],
        elementary: [
          'What was gone when Mary came to the tomb?',
          'Who did Mary think that Jesus was?',
        ],
        preteen: ['What had Jesus done for Mary?', 'What did Jesus tell her to do?'],
        teen: [
          'How did Mary come to know that it was Jesus?',
          'What did Mary think had happened to the body?',
        ],
        adult: [
          "Trace Mary's presence from Galilee to the cross, the burial and the tomb. Why does that matter for her witness?",
          'What is new in the words "my Father, and your Father" (John 20:17)?',
        ],
      },
    },
    keywords: [
      'tomb',
      'weep',
      'name',
      'stone',
      'angel',
      'cross',
      'garden',
      'early',
      'resurrection',
    ],
    relatedCharacters: ['Jesus Christ', 'Peter', 'John', 'Joanna', 'Susanna', 'Salome'],
    librarySearchTerms: [
      'Mary Magdalene',
      'women at the tomb',
      'resurrection morning',
      'women who followed Jesus',
    ],
    greekTerms: [
      {
        greek: 'ῥαββουνεί',
        transliteration: 'rhabbounei',
        meaning: 'my master',
        strongs: 'G4462',
      },
    ],
    hebrewTerms: [],
  },
  {
    week: 44,
    name: 'Nicodemus',
    title: 'The Visitor by Night',
    testament: 'New',
    category: 'Seeker',
    keyScriptures: ['John 3:1-21', 'John 7:45-52', 'John 19:38-42'],
    memoryVerse: 'John 3:16',
    outline: {
      introduction:
        'Nicodemus was a Pharisee, a ruler and a teacher. He came to Jesus at night with questions, and in the end he helped to bury him.',
      keyPoints: [
        'Nicodemus comes to Jesus by night (John 3:2)',
        'Jesus says that he must be born again (John 3:3-7)',
        'Nicodemus asks, "How can these things be?" (John 3:9)',
        'Moses lifted up the serpent, and so must he be (John 3:14)',
        'God so loved the world that he gave his Son (John 3:16)',
        'Nicodemus asks for a fair hearing (John 7:50-51)',
        'Nicodemus brings spices to bury Jesus (John 19:39)',
      ],
      applicationPoints: {
        preschool: ['God loves the whole world.', 'I can ask questions about Jesus.'],
        elementary: [
          'Ask when you do not understand. Even teachers ask.',
          'Learn John 3:16 by heart.',
        ],
        preteen: [
          'Speak up when someone is judged unfairly.',
          'Being good at religion is not the same as knowing God.',
        ],
        teen: [
          'Bring your real questions to Jesus, even if you come at night.',
          'Small steps count: first a question, then a word, then a deed.',
        ],
        adult: [
          'Be patient with slow seekers. His road runs through the whole Gospel.',
          'Come to the light with what you do.',
          'Be seen with Christ when there is nothing to gain by it.',
        ],
      },
      discussionQuestions: {
        preschool: ['When did Nicodemus visit Jesus?', 'Whom does God love?'],
        elementary: [
          'What did Jesus say must happen to a person?',
          'What did Nicodemus bring when Jesus died?',
        ],
        preteen: [
          'What did Nicodemus already believe about Jesus?',
          'To what did Jesus compare those who are born of the Spirit?',
        ],
        teen: [
          'What did Nicodemus misunderstand about being born again?',
          'What did it cost him to speak up in John 7:50-52?',
        ],
        adult: [
          'How does the story of Moses and the serpent explain John 3:14-16?',
          'Compare the three scenes with Nicodemus. What moves from night towards light?',
        ],
      },
    },
    keywords: [
      'wind',
      'born',
      'Son',
      'night',
      'water',
      'light',
      'Spirit',
      'myrrh',
      'teacher',
      'Pharisee',
    ],
    relatedCharacters: ['Jesus Christ', 'Joseph of Arimathea', 'Moses'],
    librarySearchTerms: ['Nicodemus', 'the new birth', 'born again', 'burial of Jesus'],
    greekTerms: [
      {
        greek: 'ἄνωθεν',
        transliteration: 'anōthen',
        meaning: 'again, from above',
        strongs: 'G509',
      },
      {
        greek: 'πνεῦμα',
        transliteration: 'pneuma',
        meaning: 'spirit, wind',
        strongs: 'G4151',
      },
    ],
    hebrewTerms: [],
  },
  {
    week: 45,
    name: 'The Samaritan Woman',
    title: 'The Woman at the Well',
    testament: 'New',
    category: 'Convert',
    keyScriptures: ['John 4:1-42'],
    memoryVerse: 'John 4:29',
    outline: {
      introduction:
        'She came to the well at noon, and a tired stranger asked her for a drink. She left her waterpot there and went to tell the city.',
      keyPoints: [
        "Jesus rests at Jacob's well at noon (John 4:6)",
        'Jesus, a Jew, asks a Samaritan for a drink (John 4:7-9)',
        'Jesus offers her living water (John 4:10)',
        'Jesus knows about her five husbands (John 4:17-18)',
        'God is to be worshipped in spirit and truth (John 4:24)',
        'Jesus tells her that he is the Christ (John 4:25-26)',
        'Samaritans come out to meet him (John 4:28-30)',
        'Many believe because of his own word (John 4:41-42)',
      ],
      applicationPoints: {
        preschool: ['Jesus is kind to everyone.', 'I can say, "Come and see Jesus."'],
        elementary: ['Talk to somebody whom others leave out.', 'Invite a friend to church.'],
        preteen: [
          'Jesus knows all about you and still wants to talk with you.',
          'Do not let old quarrels between groups decide whom you greet.',
        ],
        teen: [
          'Name the thing you keep going back to that never ends your thirst.',
          'An honest answer opened the way. Try one with God.',
        ],
        adult: [
          'Begin with a need of your own, as he did when he asked for a drink.',
          'Cross a line that your community keeps.',
          'Invite people to hear him for themselves, and then step back.',
        ],
      },
      discussionQuestions: {
        preschool: ['What did Jesus ask for?', 'Where did they sit and talk?'],
        elementary: [
          'Why was the woman surprised that Jesus talked to her?',
          'What did she leave behind at the well?',
        ],
        preteen: [
          'What is different about the water that Jesus gives?',
          'What did the woman tell the men of the city?',
        ],
        teen: [
          'What does the woman call Jesus, step by step, in verses 9, 19 and 29?',
          'What did Jesus say matters more than the place of worship?',
        ],
        adult: [
          'How does Jesus lead her from a drink of water to worship?',
          'What are the two reasons for faith in John 4:39-42, and how do they relate?',
        ],
      },
    },
    keywords: [
      'well',
      'jar',
      'come',
      'drink',
      'water',
      'thirst',
      'truth',
      'Jacob',
      'prophet',
      'worship',
      'Samaria',
    ],
    relatedCharacters: ['Jesus Christ', 'Jacob'],
    librarySearchTerms: ['woman at the well', 'living water', 'Samaritans', 'worship in spirit'],
    greekTerms: [
      {
        greek: 'ὕδωρ',
        transliteration: 'hydōr',
        meaning: 'water',
        strongs: 'G5204',
      },
      {
        greek: 'Μεσσίας',
        transliteration: 'Messias',
        meaning: 'Messiah, anointed one',
        strongs: 'G3323',
      },
    ],
    hebrewTerms: [],
  },
  {
    week: 46,
    name: 'Lazarus',
    title: 'Called Out of the Tomb',
    testament: 'New',
    category: 'Friend of Jesus',
    keyScriptures: ['John 11:1-44', 'John 12:1-11'],
    memoryVerse: 'John 11:25-26',
    outline: {
      introduction:
        'Lazarus was ill, and his sisters sent for Jesus. Jesus loved them, yet he waited two days, and when he came Lazarus was in the grave.',
      keyPoints: [
        'Lazarus falls ill in Bethany (John 11:1-3)',
        'Jesus loves the family, yet waits two days (John 11:5-6)',
        'Jesus says, "I am the resurrection" (John 11:25)',
        'Mary says, "Lord, if thou hadst been here" (John 11:32)',
        'Jesus weeps (John 11:35)',
        'Jesus prays at the open grave (John 11:41-42)',
        'Lazarus comes out, bound in graveclothes (John 11:43-44)',
        'Lazarus sits at supper with Jesus (John 12:2)',
        'Priests plan to kill Lazarus as well (John 12:10-11)',
      ],
      applicationPoints: {
        preschool: ['Jesus was sad with his friends.', 'Jesus can make people live.'],
        elementary: [
          'When you are sad, remember that Jesus cried, too.',
          'Help someone who is coming out of a hard time.',
        ],
        preteen: [
          'A late answer is not a "no".',
          'Pray for a friend who is sick, and send a message.',
        ],
        teen: [
          'Let Jesus meet your grief with tears as well as with promises.',
          'Your life can make others believe, even if you never say much.',
        ],
        adult: [
          'Roll the stone: do the part that is left to you.',
          'Help to loose someone whom Christ has already called out.',
          'Face a death in the light of "Believest thou this?"',
        ],
      },
      discussionQuestions: {
        preschool: ['Who was sick?', 'What did Jesus call out?'],
        elementary: [
          'How long had Lazarus been in the grave?',
          'What did Jesus do when he saw Mary crying?',
        ],
        preteen: ['What did both sisters say to Jesus?', 'Why did Jesus pray aloud at the grave?'],
        teen: [
          'What reasons does Jesus give for the delay (John 11:4, 15)?',
          'Why did the chief priests want Lazarus dead?',
        ],
        adult: [
          'How does "therefore" in John 11:6 follow from the love in verse 5?',
          'What does Jesus claim in 11:25-26, and how does the sign bear it out?',
        ],
      },
    },
    keywords: [
      'tomb',
      'sick',
      'weep',
      'cave',
      'stone',
      'friend',
      'faith',
      'Bethany',
      'resurrection',
    ],
    relatedCharacters: ['Martha', 'Mary of Bethany', 'Jesus Christ', 'Thomas'],
    librarySearchTerms: [
      'Lazarus',
      'raising of Lazarus',
      'family at Bethany',
      'resurrection and life',
    ],
    greekTerms: [
      {
        greek: 'δακρύω',
        transliteration: 'dakryō',
        meaning: 'to weep',
        strongs: 'G1145',
      },
      {
        greek: 'ἀνάστασις',
        transliteration: 'anastasis',
        meaning: 'resurrection',
        strongs: 'G386',
      },
    ],
    hebrewTerms: [],
  },
  {
    week: 47,
    name: 'Martha',
    title: 'The Busy Hostess',
    testament: 'New',
    category: 'Disciple',
    keyScriptures: ['Luke 10:38-42', 'John 11:17-44', 'John 12:1-2'],
    memoryVerse: 'Luke 10:42',
    outline: {
      introduction:
        'Martha opened her house to Jesus and was troubled by all the serving. Later, when her brother had died, she called Jesus the Son of God.',
      keyPoints: [
        'Martha takes Jesus into her house (Luke 10:38)',
        'Mary sits at his feet and listens (Luke 10:39)',
        'Martha asks, "Lord, dost thou not care?" (Luke 10:40)',
        'Jesus says that one thing is needful (Luke 10:41-42)',
        'Martha goes out to meet Jesus (John 11:20)',
        'Martha believes that he is the Son of God (John 11:27)',
        'Martha serves at supper again (John 12:2)',
      ],
      applicationPoints: {
        preschool: ['I can help at home.', 'I can sit still and listen to Jesus.'],
        elementary: [
          'Stop playing or working for a while to hear a Bible story.',
          'Ask for help nicely instead of complaining.',
        ],
        preteen: [
          'Do not measure others by how busy you are.',
          'Choose one quiet time in your day for God.',
        ],
        teen: [
          'Being worried about many things can look like love. Check which it is.',
          'You can tell Jesus that you are disappointed, as Martha did.',
        ],
        adult: [
          'Cook less, and listen more, the next time guests come.',
          'Bring your complaint about others to the Lord, and be ready for his answer.',
          'Serve on. In John 12 she serves without a word of complaint.',
        ],
      },
      discussionQuestions: {
        preschool: ["Who came to Martha's house?", 'What did Mary do?'],
        elementary: ['Why was Martha upset?', 'What did Jesus say about Mary?'],
        preteen: [
          'What did Martha ask Jesus to tell her sister?',
          'What did Martha say when Jesus asked if she believed?',
        ],
        teen: [
          'Does Jesus blame Martha for serving, or for something else?',
          'What does Martha already believe in John 11:22-24, before Jesus says more?',
        ],
        adult: [
          "Compare Martha's confession in John 11:27 with Peter's in Matthew 16:16.",
          'Set the three scenes with Martha side by side. What stays the same in her, and what has changed?',
        ],
      },
    },
    keywords: ['meal', 'busy', 'home', 'help', 'serve', 'sister', 'faith', 'needful', 'Bethany'],
    relatedCharacters: ['Mary of Bethany', 'Lazarus', 'Jesus Christ'],
    librarySearchTerms: ['Martha', 'Mary and Martha', 'family at Bethany', 'Christian hospitality'],
    greekTerms: [],
    hebrewTerms: [],
  },
  {
    week: 48,
    name: 'Zacchaeus',
    title: 'The Man in the Tree',
    testament: 'New',
    category: 'Convert',
    keyScriptures: ['Luke 19:1-10'],
    memoryVerse: 'Luke 19:10',
    outline: {
      introduction:
        'Zacchaeus was rich and short, and people called him a sinner. He climbed a tree to see Jesus, and Jesus invited himself to his house.',
      keyPoints: [
        'Zacchaeus is a chief publican, and rich (Luke 19:2)',
        'Zacchaeus climbs a tree to see Jesus (Luke 19:4)',
        'Jesus calls him down by name (Luke 19:5)',
        'Zacchaeus receives him joyfully (Luke 19:6)',
        'People murmur that he is a sinner (Luke 19:7)',
        'Zacchaeus tells the Lord he will give half away (Luke 19:8)',
        'Jesus says that salvation has come (Luke 19:9)',
      ],
      applicationPoints: {
        preschool: ['Jesus wants to be my friend.', 'I can give back what I took.'],
        elementary: [
          'If you took something, give it back with something extra.',
          'Be friendly to someone whom others do not like.',
        ],
        preteen: [
          'Do not care too much about looking silly when it matters.',
          'Show that you are sorry with more than words.',
        ],
        teen: [
          'Ask what your money would say about you since you met Jesus.',
          'People whom others write off may be looking for him already.',
        ],
        adult: [
          'Repay a specific wrong, with interest.',
          'Eat with someone at the risk of murmuring.',
          'Rejoice when the Lord seeks out a person you had given up.',
        ],
      },
      discussionQuestions: {
        preschool: ['What did Zacchaeus climb?', 'Who came to his house?'],
        elementary: [
          'Why could Zacchaeus not see Jesus?',
          'What did Zacchaeus promise to give to the poor?',
        ],
        preteen: [
          'Why did people complain about Jesus?',
          'How much would Zacchaeus pay back to those he had cheated?',
        ],
        teen: [
          'Who was looking for whom in this story? Find words for both.',
          'What shows that Zacchaeus had really changed?',
        ],
        adult: [
          "Which comes first, Jesus' welcome or the promise of Zacchaeus? Why does the order matter?",
          'What does Jesus mean by calling him "a son of Abraham" in front of that crowd?',
        ],
      },
    },
    keywords: ['tree', 'rich', 'poor', 'climb', 'house', 'joy', 'Jericho', 'sycomore', 'salvation'],
    relatedCharacters: ['Jesus Christ'],
    librarySearchTerms: [
      'Zacchaeus',
      'publicans',
      'tax collector in a tree',
      'seek and save the lost',
    ],
    greekTerms: [
      {
        greek: 'σωτηρία',
        transliteration: 'sōtēria',
        meaning: 'salvation',
        strongs: 'G4991',
      },
      {
        greek: 'τελώνης',
        transliteration: 'telōnēs',
        meaning: 'tax collector',
        strongs: 'G5057',
      },
    ],
    hebrewTerms: [],
  },
];
