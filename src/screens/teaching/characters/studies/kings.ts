import type { StudyRecord } from '../characterStudy';

/** Israel under its kings. */
export const KINGS: StudyRecord[] = [
  {
    week: 17,
    name: 'Samuel',
    title: 'The Boy Who Listened',
    testament: 'Old',
    category: 'Prophet',
    keyScriptures: [
      '1 Samuel 1:9-28',
      '1 Samuel 3:1-21',
      '1 Samuel 7:3-17',
      '1 Samuel 8:1-22',
      '1 Samuel 16:1-13',
    ],
    memoryVerse: '1 Samuel 3:10',
    outline: {
      introduction:
        'Hannah prayed for a son and gave him back to God. One night the boy heard someone call his name.',
      keyPoints: [
        'Hannah prays for a son and makes a vow (1 Samuel 1:10-11)',
        'Hannah brings Samuel to the house of God (1 Samuel 1:24)',
        'God calls him in the night (1 Samuel 3:4-10)',
        'Samuel tells Eli every word (1 Samuel 3:18)',
        'God lets none of his words fall (1 Samuel 3:19)',
        'Samuel prays, and God saves Israel (1 Samuel 7:9-10)',
        'Israel asks him for a king (1 Samuel 8:5)',
        'God looks on the heart, not on height (1 Samuel 16:7)',
        'Samuel anoints David among his brothers (1 Samuel 16:13)',
      ],
      applicationPoints: {
        preschool: ['God knows my name.', 'I can listen to God.', 'I can come when I am called.'],
        elementary: [
          'Come the first time that your parents call.',
          'You are not too young to serve God.',
          'Tell the truth, even when it is hard to say.',
        ],
        preteen: [
          'Say Samuel\'s prayer before you open your Bible: "Speak; for thy servant heareth."',
          "If God's word is clear, do not leave out the hard part.",
          'Look for what is inside people, not at their height or their clothes.',
        ],
        teen: [
          'Ask an older believer to help you listen, as Eli helped Samuel.',
          'Wanting to be "like all the nations" is not a good reason for anything.',
          'When you feel rejected, pray first. Samuel did.',
        ],
        adult: [
          "Pray for a child by name, and give that child to God's service.",
          'Set up an Ebenezer: write down how God has helped "hitherto".',
          'Deal with wrong in your own house. Eli did not restrain his sons.',
        ],
      },
      discussionQuestions: {
        preschool: [
          "What was the boy's name?",
          'Who called Samuel in the night?',
          'What did Samuel say to God?',
        ],
        elementary: [
          'Whom did Samuel run to when he heard the voice?',
          'How many times did God call before Eli understood?',
          "Why did Samuel go to Jesse's house?",
        ],
        preteen: [
          'What did Hannah promise God?',
          'Why was Samuel afraid in the morning?',
          'What did God tell Samuel about the way people look at others?',
        ],
        teen: [
          'What does 1 Samuel 3:1 say about those days, and what has changed by 3:21?',
          'What did Israel have to put away before God delivered them (7:3)?',
          'What did Samuel warn that a king would take?',
        ],
        adult: [
          "How does Samuel's calling bring a hard word for the man who had taught him to listen?",
          'God grants the request for a king and calls it rejection (8:7). How can both be true?',
          'What did even Samuel get wrong in 16:6, and how was he corrected?',
        ],
      },
    },
    keywords: ['Eli', 'oil', 'horn', 'lamp', 'call', 'prophet', 'Hannah', 'Shiloh', 'Ebenezer'],
    relatedCharacters: ['Hannah', 'Elkanah', 'Eli', 'Saul', 'David', 'Jesse'],
    librarySearchTerms: ['Samuel', "Hannah's prayer", 'call of Samuel', 'Samuel the prophet'],
    greekTerms: [],
    hebrewTerms: [
      {
        hebrew: 'שְׁמוּאֵל',
        transliteration: "Shemu'el",
        meaning: 'Samuel, heard of God',
        strongs: 'H8050',
      },
      {
        hebrew: 'שָׁמַע',
        transliteration: 'shama',
        meaning: 'to hear, to obey',
        strongs: 'H8085',
      },
    ],
  },
  {
    week: 18,
    name: 'Saul',
    title: "Israel's First King",
    testament: 'Old',
    category: 'King',
    keyScriptures: [
      '1 Samuel 9:15-10:1',
      '1 Samuel 13:5-14',
      '1 Samuel 15:1-31',
      '1 Samuel 18:5-16',
      '1 Samuel 31:1-6',
    ],
    memoryVerse: '1 Samuel 15:22',
    outline: {
      introduction:
        'Saul stood taller than anyone in Israel and began as a humble man. He lost his kingdom by obeying God only in part.',
      keyPoints: [
        'Saul says that his family is the least (1 Samuel 9:21)',
        'Samuel anoints him as captain (1 Samuel 10:1)',
        'Saul will not wait, and offers sacrifice (1 Samuel 13:8-9)',
        'Saul spares Agag and the best sheep (1 Samuel 15:9)',
        'Samuel says that to obey is better (1 Samuel 15:22)',
        'God rejects him from being king (1 Samuel 15:23)',
        'Saul grows jealous of David (1 Samuel 18:8-9)',
        'Saul throws a javelin at David (1 Samuel 18:11)',
        'Saul and three of his sons die on Gilboa (1 Samuel 31:6)',
      ],
      applicationPoints: {
        preschool: [
          'I can obey right away.',
          'I can be happy when a friend does well.',
          'God wants me to listen.',
        ],
        elementary: [
          'Do all of what you are told, not only the part you like.',
          'Wait your turn, even when waiting is hard.',
          'Do not blame others for what you did.',
        ],
        preteen: [
          "That everyone wanted it was Saul's excuse, too. Be braver.",
          'If you feel jealous, say something good about that person.',
          'Saying sorry is more than wanting to look good again.',
        ],
        teen: [
          'Partial obedience needs a speech. Notice when you are making one.',
          'Pressure shows what you trust. Saul forced himself and did not wait.',
          'Comparing is poison: one song turned him against a loyal friend.',
        ],
        adult: [
          'Examine a religious reason that you give for doing what you wanted.',
          'Confess without asking to be honored before the elders.',
          'Rejoice this week in the success of someone who may take your place.',
        ],
      },
      discussionQuestions: {
        preschool: [
          'Who was the first king?',
          "Who poured oil on Saul's head?",
          'Was Saul kind to David?',
        ],
        elementary: [
          'What was Saul looking for when he met Samuel?',
          'What noise did Samuel hear that gave Saul away?',
          'Why was Saul angry when the women sang?',
        ],
        preteen: [
          'What did Saul do because Samuel was late?',
          'What did Saul keep that he was told to destroy?',
          'What is better than sacrifice?',
        ],
        teen: [
          'How does Saul describe himself in 9:21, and what does Samuel say of that in 15:17?',
          'List the reasons that Saul gives in chapter 15. Which one is the truth?',
          'Why was Saul afraid of David (18:12)?',
        ],
        adult: [
          "Compare Saul's two acts of disobedience in chapters 13 and 15. What grows worse?",
          'What does "rebellion is as the sin of witchcraft" say about how God sees stubbornness?',
          'How does Saul\'s "I have sinned" in 15:24 and 15:30 differ from David\'s in 2 Samuel 12:13?',
        ],
      },
    },
    keywords: ['Agag', 'oil', 'king', 'spear', 'sheep', 'obey', 'envy', 'sacrifice', 'Gilboa'],
    relatedCharacters: ['Samuel', 'David', 'Jonathan', 'Kish', 'Agag'],
    librarySearchTerms: ['Saul', 'King Saul', 'Saul and David', 'first king of Israel'],
    greekTerms: [],
    hebrewTerms: [
      {
        hebrew: 'שָׁאוּל',
        transliteration: "Sha'ul",
        meaning: 'Saul, asked for',
        strongs: 'H7586',
      },
      {
        hebrew: 'מָלַךְ',
        transliteration: 'malakh',
        meaning: 'to reign, to be king',
        strongs: 'H4427',
      },
    ],
  },
  {
    week: 19,
    name: 'David',
    title: 'The Shepherd King',
    testament: 'Old',
    category: 'King',
    keyScriptures: [
      '1 Samuel 16:1-13',
      '1 Samuel 17:1-51',
      '2 Samuel 7:1-17',
      '2 Samuel 11:1-12:14',
      'Psalm 51',
      'Acts 13:22',
    ],
    memoryVerse: '1 Samuel 16:7',
    outline: {
      introduction:
        'David was left with the sheep when Samuel came to choose a king. He killed a giant, wrote songs, fell badly, and came back to God.',
      keyPoints: [
        'Samuel anoints the youngest son of Jesse (1 Samuel 16:11-13)',
        'David has kept sheep from a lion and a bear (1 Samuel 17:34-36)',
        'David meets Goliath in the name of the LORD (1 Samuel 17:45)',
        'David kills him with a sling and a stone (1 Samuel 17:50)',
        'God promises him a throne for ever (2 Samuel 7:16)',
        'David takes Bathsheba and has Uriah killed (2 Samuel 11:4, 15)',
        'Nathan says, "Thou art the man" (2 Samuel 12:7)',
        'David confesses his sin (2 Samuel 12:13)',
        'David asks God for a clean heart (Psalm 51)',
      ],
      applicationPoints: {
        preschool: [
          'God helps me when I am afraid.',
          'I can make up a song for God.',
          'God sees my heart.',
        ],
        elementary: [
          'Do your small jobs well. David learned courage with sheep.',
          'God looks at your heart, not at your size.',
          'When you do wrong, tell God the truth.',
        ],
        preteen: [
          'Remember how God helped you before. David told Saul about the lion.',
          "You do not need somebody else's armor. Use what you have practiced.",
          'Be thankful for a friend who tells you when you are wrong.',
        ],
        teen: [
          'Ask "Is there not a cause?" when everyone has got used to an insult to God.',
          'Temptation came when David stayed at home. Know your idle hours.',
          'Pray Psalm 51 when you have no excuse left.',
        ],
        adult: [
          'Stay answerable to someone who may say, "Thou art the man."',
          'Forgiveness was real and so were the consequences. Accept both.',
          'Receive God\'s "no" to a good plan as David did with the temple.',
        ],
      },
      discussionQuestions: {
        preschool: [
          'What animals did David take care of?',
          'Who was the giant?',
          'What did David use to hit the giant?',
        ],
        elementary: [
          'Where was David when Samuel came to his house?',
          'How many stones did David pick up?',
          'In whose name did David fight?',
        ],
        preteen: [
          "Why did David not wear Saul's armor?",
          'What did Eliab think of his little brother?',
          'What story did Nathan tell David?',
        ],
        teen: [
          'What did David want everybody to learn from the fight (17:46-47)?',
          "Follow David's steps in 2 Samuel 11. Where could he have stopped?",
          'What does David ask God to do in Psalm 51:10-12?',
        ],
        adult: [
          'David offers God a house. What house does God promise him, and for how long?',
          'Why does Nathan begin with a story and not with a charge?',
          "Acts 13:22 calls him a man after God's own heart. How does Psalm 51 help us to understand that?",
        ],
      },
    },
    keywords: [
      'harp',
      'sling',
      'stone',
      'sheep',
      'lion',
      'giant',
      'heart',
      'covenant',
      'Goliath',
      'Jerusalem',
    ],
    relatedCharacters: ['Jesse', 'Samuel', 'Saul', 'Jonathan', 'Goliath', 'Nathan', 'Bathsheba'],
    librarySearchTerms: ['David', 'David and Goliath', 'house of David', 'Psalms of David'],
    greekTerms: [
      {
        greek: 'καρδία',
        transliteration: 'kardia',
        meaning: 'heart',
        strongs: 'G2588',
      },
    ],
    hebrewTerms: [
      {
        hebrew: 'דָּוִד',
        transliteration: 'David',
        meaning: 'David, beloved',
        strongs: 'H1732',
      },
      {
        hebrew: 'לֵבָב',
        transliteration: 'levav',
        meaning: 'heart, mind',
        strongs: 'H3824',
      },
    ],
  },
  {
    week: 20,
    name: 'Solomon',
    title: 'The Wisest King',
    testament: 'Old',
    category: 'King',
    keyScriptures: [
      '1 Kings 3:3-28',
      '1 Kings 6:1-14',
      '1 Kings 8:22-30',
      '1 Kings 10:1-9',
      '1 Kings 11:1-13',
    ],
    memoryVerse: '1 Kings 3:9',
    outline: {
      introduction:
        'God told young Solomon to ask for anything. He asked for a wise heart, and got it, yet in old age his heart was turned away.',
      keyPoints: [
        'God says, "Ask what I shall give thee" (1 Kings 3:5)',
        'Solomon asks for an understanding heart (1 Kings 3:9)',
        'Solomon finds the true mother of a child (1 Kings 3:27)',
        'Solomon builds the house of the LORD (1 Kings 6:14)',
        'Solomon prays, "Hear thou in heaven" (1 Kings 8:30)',
        "Sheba's queen tests him with hard questions (1 Kings 10:1)",
        "Solomon's wives turn away his heart (1 Kings 11:4)",
        'God will take the kingdom from his son (1 Kings 11:11-12)',
      ],
      applicationPoints: {
        preschool: ['I can ask God to help me choose.', 'God hears me when I pray.'],
        elementary: [
          'Ask God for wisdom before a hard day at school.',
          'Listen to both sides before you decide who is right.',
        ],
        preteen: [
          'Wisdom is worth more than money. Ask for it first.',
          'The people closest to you can turn your heart, so choose them well.',
        ],
        teen: [
          'Being clever did not keep Solomon faithful. Guard your heart, too.',
          'Name one thing that pulls you from God a little at a time.',
        ],
        adult: [
          'Ask for a hearing heart in the work where others depend on your judgment.',
          'Review which old compromises have become high places.',
        ],
      },
      discussionQuestions: {
        preschool: ['What did Solomon ask God for?', 'What did Solomon build for God?'],
        elementary: [
          'Why did Solomon say that he needed help?',
          "How did Solomon find out who the baby's real mother was?",
        ],
        preteen: [
          'What did God give Solomon that he had not asked for?',
          'What did the queen of Sheba say after her visit?',
        ],
        teen: [
          'Solomon says that heaven cannot contain God (8:27). Then what is the temple for?',
          'How did his heart turn away in 1 Kings 11, all at once or slowly?',
        ],
        adult: [
          'What conditions does God attach to his promises in 1 Kings 3:14 and 6:12?',
          'Why is the LORD\'s anger in 11:9 the greater for his having "appeared unto him twice"?',
        ],
      },
    },
    keywords: ['gold', 'baby', 'king', 'heart', 'temple', 'wisdom', 'cedar', 'Sheba', 'Jerusalem'],
    relatedCharacters: ['David', 'Bathsheba', 'Queen of Sheba'],
    librarySearchTerms: ['Solomon', 'wisdom of Solomon', "Solomon's temple", 'Queen of Sheba'],
    greekTerms: [
      {
        greek: 'σοφία',
        transliteration: 'sophia',
        meaning: 'wisdom',
        strongs: 'G4678',
      },
    ],
    hebrewTerms: [
      {
        hebrew: 'שְׁלֹמֹה',
        transliteration: 'Shelomoh',
        meaning: 'Solomon, peaceful',
        strongs: 'H8010',
      },
      {
        hebrew: 'חׇכְמָה',
        transliteration: 'chokhmah',
        meaning: 'wisdom, skill',
        strongs: 'H2451',
      },
    ],
  },
  {
    week: 21,
    name: 'Elijah',
    title: 'The Prophet of Fire',
    testament: 'Old',
    category: 'Prophet',
    keyScriptures: [
      '1 Kings 17:1-24',
      '1 Kings 18:17-46',
      '1 Kings 19:1-18',
      '2 Kings 2:1-12',
      'James 5:17-18',
    ],
    memoryVerse: '1 Kings 18:39',
    outline: {
      introduction:
        'Elijah stood alone against 450 prophets and saw fire fall from heaven. Soon after, he was running for his life, tired and alone.',
      keyPoints: [
        'Elijah tells Ahab that there will be no rain (1 Kings 17:1)',
        'God sends ravens with bread and meat (1 Kings 17:6)',
        'Elijah stays with a widow, and the oil lasts (1 Kings 17:16)',
        'God gives her son back his life (1 Kings 17:22)',
        'Baal gives no answer on Carmel (1 Kings 18:26)',
        "God sends fire on Elijah's wet altar (1 Kings 18:38)",
        'Elijah flees from Jezebel (1 Kings 19:3)',
        'God speaks in a still small voice (1 Kings 19:12)',
        'Elijah goes up by a whirlwind into heaven (2 Kings 2:11)',
      ],
      applicationPoints: {
        preschool: ['God gives me food.', 'God hears my prayers.'],
        elementary: [
          'Share even when you have only a little, as the widow did.',
          'When you are tired and sad, eat, rest and talk to God.',
        ],
        preteen: [
          'You are not the only one. God had seven thousand others.',
          'Stop trying to please both sides. Choose whom you will follow.',
        ],
        teen: [
          'Low days can follow great ones. God met Elijah with bread before questions.',
          'Turn down the noise for ten minutes, and listen.',
        ],
        adult: [
          'Pray plainly, as he did: two sentences did what a day of shouting could not.',
          'When you say "I only am left", ask God for the facts and a fellow worker.',
        ],
      },
      discussionQuestions: {
        preschool: ['What birds brought food to Elijah?', 'What did God send down on the altar?'],
        elementary: [
          'What did the widow have left in her house?',
          'What did the fire of the LORD burn up?',
        ],
        preteen: [
          'What question did Elijah ask the people on Carmel?',
          'How did God care for Elijah under the juniper tree?',
        ],
        teen: [
          'What does Elijah ask God to make known (1 Kings 18:36-37)?',
          'In what was the LORD not, before the still small voice?',
        ],
        adult: [
          "Compare Elijah's complaint in 19:10 with God's answer in 19:15-18. What is corrected?",
          'Why does James 5:17 insist that he was a man "subject to like passions as we are"?',
        ],
      },
    },
    keywords: ['Ahab', 'Baal', 'fire', 'rain', 'raven', 'altar', 'prophet', 'Carmel', 'Jezebel'],
    relatedCharacters: ['Elisha', 'Jehu', 'Ahab', 'Jezebel', 'Widow of Zarephath'],
    librarySearchTerms: [
      'Elijah',
      'Elijah on Mount Carmel',
      'still small voice',
      'prophets of Baal',
    ],
    greekTerms: [],
    hebrewTerms: [
      {
        hebrew: 'אֵלִיָּהוּ',
        transliteration: 'Eliyahu',
        meaning: 'Elijah, the LORD is God',
        strongs: 'H452',
      },
      {
        hebrew: 'קוֹל דְּמָמָה',
        transliteration: 'qol demamah',
        meaning: 'a still voice',
        strongs: 'H6963+H1827',
      },
    ],
  },
  {
    week: 22,
    name: 'Elisha',
    title: "Heir to Elijah's Work",
    testament: 'Old',
    category: 'Prophet',
    keyScriptures: [
      '1 Kings 19:19-21',
      '2 Kings 2:9-15',
      '2 Kings 4:1-7',
      '2 Kings 5:1-19',
      '2 Kings 6:8-23',
    ],
    memoryVerse: '2 Kings 6:16',
    outline: {
      introduction:
        'Elisha left his oxen to follow Elijah. Kings and poor widows, soldiers and servants came to him for help.',
      keyPoints: [
        'Elijah casts his mantle on Elisha at the plow (1 Kings 19:19)',
        'Elisha asks for a double portion of his spirit (2 Kings 2:9)',
        'Jordan parts before him (2 Kings 2:14)',
        'Elisha helps a widow to pay her debt (2 Kings 4:7)',
        'Naaman washes seven times and is clean (2 Kings 5:14)',
        'Elisha will take no gift (2 Kings 5:16)',
        "God opens the servant's eyes to see his army (2 Kings 6:17)",
        'Elisha feeds his enemies and sends them home (2 Kings 6:22-23)',
      ],
      applicationPoints: {
        preschool: ['God takes care of me.', 'I can tell people about God.'],
        elementary: [
          'Do the simple thing you are told, as Naaman had to learn.',
          'Be kind to someone who has not been kind to you.',
        ],
        preteen: [
          "A servant girl changed a general's life with one sentence. Speak up.",
          'When you feel surrounded, remember that you do not see everything.',
        ],
        teen: [
          "Notice when pride makes you want a harder way than God's way.",
          'Follow someone who is further on, and learn by serving.',
        ],
        adult: [
          'Ask what is already in the house before you despair of what is not.',
          'Serve without a fee where a gift would blur whose work it was.',
        ],
      },
      discussionQuestions: {
        preschool: ['How many times did Naaman wash in the river?', 'Who kept Elisha safe?'],
        elementary: [
          'What did the widow have in her house?',
          "What did Elisha's servant see when his eyes were opened?",
        ],
        preteen: [
          'Why was Naaman angry at first?',
          'What did Elisha do with the soldiers who came to catch him?',
        ],
        teen: [
          'What did Elisha give up to follow Elijah, and how did he show that he would not go back?',
          'What did Naaman learn about God besides being healed?',
        ],
        adult: [
          "Follow the servants through 2 Kings 5:2-14. What does each one add to Naaman's cure?",
          'How does the meal of 6:22-23 end the raids that ambushes could not?',
        ],
      },
    },
    keywords: ['oil', 'pot', 'army', 'oxen', 'leper', 'mantle', 'prophet', 'Jordan', 'Naaman'],
    relatedCharacters: ['Elijah', 'Naaman', 'Gehazi', 'Shaphat'],
    librarySearchTerms: ['Elisha', 'Elisha and Naaman', 'mantle of Elijah', 'chariots of fire'],
    greekTerms: [],
    hebrewTerms: [
      {
        hebrew: 'אַדֶּרֶת',
        transliteration: 'addereth',
        meaning: 'mantle, cloak',
        strongs: 'H155',
      },
      {
        hebrew: 'אִישׁ אֱלֹהִים',
        transliteration: 'ish Elohim',
        meaning: 'man of God',
        strongs: 'H376+H430',
      },
    ],
  },
];
