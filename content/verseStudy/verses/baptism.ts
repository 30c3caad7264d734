/*
 * Holds the verses over which Christians divide on baptism: whether it saves or is a sign, whether
 * infants may have it, and whether it must be by immersion. Each entry explains the verse in
 * several lengths, gives the question and what hangs on it, and then lets each side speak in its
 * own terms, with passages as evidence and quotations as witnesses. The entries are data only. The
 * passages are named by reference and the witnesses by their first words, which are looked up in
 * the works themselves, so both must agree exactly with what stands there.
 */
import type { DisputedVerse } from '../disputedVerse';

/**
 * An opening must match its source letter for letter, so old forms such as "signifyed",
 * "Pharasies" and "yoak" must stay; mending one makes the lookup throw. It needs enough words to
 * fit one passage only. Where a commentary says it on another verse, "on" must name that verse:
 * Wesley’s note on Acts 22:16 is also used under Acts 2:38 and 1 Peter 3:21. Without it the search
 * looks under the entry’s own verse and fails. Each view needs a quotation, and each verse a topic
 * unlike the others. References use full book names, and "verse" names a single verse, never a
 * range.
 */
export const BAPTISM: readonly DisputedVerse[] = [
  {
    verse: 'Acts 2:38',
    topic: 'Baptism and the forgiveness of sins',
    plain:
      'Peter tells the people who ask what to do to repent and be baptized, and promises them forgiveness and the Spirit.',
    simple:
      'Be sorry for your sins, turn to God and be baptized. God will forgive you and give you his Spirit.',
    full: 'The hearers have learned that they crucified the Messiah, and are shaken. Peter names two steps, repentance and baptism, and two gifts, the remission of sins and the Holy Ghost. The dispute is about the little word "for": whether baptism is where forgiveness is given, or the sign that it has been given.',
    supporting: [
      {
        ref: 'Acts 22:16',
        note: 'Ananias joins baptism and the washing away of sins in the same way.',
      },
      {
        ref: 'Acts 10:43',
        note: 'Here Peter promises remission to everyone who believes, and baptism follows afterwards.',
      },
    ],
    words: [
      {
        strongs: 'G1519',
        split:
          'Read as "in order to", it makes baptism the way to forgiveness; read as "with reference to", it makes baptism the sign of it.',
      },
      {
        strongs: 'G859',
        split: 'Both sides read it as the letting go of guilt.',
      },
    ],
    stakes: 'Whether someone who believes and is not yet baptized is forgiven.',
    question:
      'Does Peter tell the crowd to be baptized so that they may be forgiven, or because those who repent are forgiven?',
    lineage:
      'Wesley calls baptism both a means and a seal of pardon. David Brown calls it the visible seal; Clarke says that it only points to the grace that cleanses.',
    views: [
      {
        label: 'In order to be forgiven',
        tag: 'means of pardon',
        summary: 'God gives forgiveness where a penitent believer is baptized.',
        claim: {
          headline: 'Baptism is where pardon is received',
          explanation:
            'Repentance and baptism are asked for together, and one purpose is named for both. Nobody repents because he is forgiven already, so nobody is baptized for that reason either.',
          word: {
            strongs: 'G1519',
            note: 'The same words stand in Matthew 26:28, where Christ’s blood is shed "for the remission of sins", and there they can only mean "in order to".',
          },
          evidence: [
            {
              ref: 'Matthew 26:28',
              note: 'The blood is shed "for the remission of sins".',
            },
            {
              ref: 'Acts 22:16',
              note: 'Saul, who already believes, is still told to "wash away thy sins".',
            },
          ],
          quotations: [
            {
              work: 'wesley-matthew-to-acts',
              opening: 'Baptism administered to real',
              on: 'Acts 22:16',
            },
          ],
        },
      },
      {
        label: 'As the sign of forgiveness',
        tag: 'seal of pardon',
        summary: 'God forgives those who repent and believe, and baptism shows and seals it.',
        claim: {
          headline: 'Baptism seals what faith receives',
          explanation:
            'Elsewhere Peter promises forgiveness to faith alone, and Cornelius receives the Spirit before he is baptized. The water cannot cleanse the conscience; it points to the grace that does.',
          word: {
            strongs: 'G1519',
            note: 'The word can also mean "with reference to", as in Matthew 12:41, where Nineveh repented "at the preaching of Jonas".',
          },
          evidence: [
            {
              ref: 'Acts 10:43-48',
              note: 'The Spirit comes on those who hear, and "Can any man forbid water" is asked afterwards.',
            },
            {
              ref: 'Matthew 12:41',
              note: 'Nineveh "repented at the preaching of Jonas".',
            },
          ],
          quotations: [
            {
              work: 'clarke-mark-to-revelation',
              opening: 'For baptism itself purifies not',
            },
            {
              work: 'jamieson-fausset-brown',
              opening: 'as the visible seal',
            },
          ],
        },
      },
    ],
  },
  {
    verse: 'Acts 2:39',
    topic: 'The promise to you and to your children',
    plain:
      'The promise is for Peter’s hearers, for their children and for people far away, as many as God calls.',
    simple:
      'What God promises is for you, for your children and for people everywhere whom he calls.',
    full: 'Peter gives the reason for his call to be baptized. Those who baptize infants hear in it the old promise to Abraham and his seed. Those who baptize believers only hear the limit at the end: as many as the Lord shall call.',
    supporting: [
      {
        ref: 'Genesis 17:7',
        note: 'God’s covenant with Abraham was also with his "seed after" him.',
      },
      {
        ref: 'Acts 2:41',
        note: 'Those who were baptized that day "gladly received his word".',
      },
    ],
    words: [
      {
        strongs: 'G5043',
        split:
          'One side takes the word of children who are still small, the other of descendants of any age.',
      },
      {
        strongs: 'G1860',
        split:
          'It is read as the covenant with Abraham, or as the promise of the Spirit in Joel that Peter has just quoted.',
      },
    ],
    stakes:
      'Whether the children of believers belong to the church and may be baptized as infants.',
    question: 'Does the promise give the infants of believers a right to baptism?',
    lineage:
      'John Cragge and John Tombes disputed over this verse in 1653, Thomas Porter and Henry Haggar in 1656.',
    views: [
      {
        label: 'The promise includes the infants',
        tag: 'covenant children',
        summary: 'The promise belongs now to the children of believers, and so does its sign.',
        claim: {
          headline: 'The promise is theirs already',
          explanation:
            'Peter says that the promise is, not that it will be, to their children. God had always taken the children of his people into his covenant, and Jewish hearers would have understood nothing else.',
          evidence: [
            {
              ref: 'Genesis 17:7',
              note: 'The covenant is with Abraham "and thy seed after thee".',
            },
          ],
          quotations: [
            {
              work: 'deb-cragge-tombes',
              opening: 'the Promise is to you, and your Children, is',
            },
            {
              work: 'deb-porter-haggar',
              opening: 'Be baptized, for the promise',
            },
          ],
        },
      },
      {
        label: 'The promise waits for the call',
        tag: 'believers only',
        summary: 'The promise reaches children when God calls them and they believe.',
        claim: {
          headline: 'As many as God shall call',
          explanation:
            'The last words limit all that goes before, for parents, children and strangers alike. Repentance comes first, and infants cannot repent.',
          evidence: [
            {
              ref: 'Acts 2:38',
              note: 'The command is "Repent, and be baptized".',
            },
            {
              ref: 'Acts 2:41',
              note: 'Only "they that gladly received his word were baptized".',
            },
          ],
          quotations: [
            {
              work: 'deb-cragge-tombes',
              opening: 'the Promise of Grace belonged to Believers',
            },
            {
              work: 'deb-porter-haggar',
              opening: 'The promise is to them, and to as many',
            },
          ],
        },
      },
    ],
  },
  {
    verse: 'Mark 16:16',
    topic: 'Belief and baptism',
    plain:
      'Whoever believes and is baptized will be saved, and whoever does not believe will be condemned.',
    simple: 'People who trust in Jesus and are baptized will be saved.',
    full: 'The risen Jesus sends the eleven to preach to everyone. The verse names belief first and baptism second, and the warning names unbelief alone. Two of the oldest manuscripts end Mark’s Gospel at verse 8, and so the last twelve verses have a debate of their own.',
    supporting: [
      {
        ref: 'Matthew 28:19',
        note: 'Matthew’s form of the same commission.',
      },
      {
        ref: 'Acts 8:12',
        note: 'The Samaritans "believed", and then "were baptized".',
      },
    ],
    words: [
      {
        strongs: 'G4100',
        split: 'To believe the gospel that has been preached.',
      },
      {
        strongs: 'G907',
        split: 'It stands beside believing in the promise, but not in the warning.',
      },
    ],
    stakes:
      'Whether anybody is saved without baptism, and whether only those who can believe may be baptized.',
    question:
      'Is baptism needed to be saved? And does the order of the words shut infants out from it?',
    lineage:
      'Peter Gunning held in 1658 that nobody is saved without baptism, but excepted infants whose parents or friends had wanted it for them. William Russel and Mr. Leigh argued over infants from this verse at Portsmouth in 1699.',
    views: [
      {
        label: 'Baptism is needed to be saved',
        tag: 'needed',
        summary: 'The promise names two things, and nobody may take one of them out.',
        claim: {
          headline: 'Jesus joins baptism to belief',
          explanation:
            'He does not say that whoever believes will be saved, but whoever believes and is baptized. The warning needs no second word, since baptism would not help a person who does not believe.',
          evidence: [
            {
              ref: '1 Peter 3:21',
              note: 'Peter says that "baptism doth also now save us".',
            },
          ],
          quotations: [
            {
              work: 'deb-gunning-denne',
              opening: 'If the supream Lawgiver would have Infants',
            },
          ],
        },
      },
      {
        label: 'Belief saves, and baptism shows it',
        tag: 'not needed',
        summary: 'Only unbelief is named as what condemns.',
        claim: {
          headline: 'The warning leaves baptism out',
          explanation:
            'If nobody could be saved without baptism, the second half of the verse would say so. The robber on the cross was promised paradise, and Cornelius received the Spirit before he was baptized.',
          evidence: [
            {
              ref: 'Luke 23:43',
              note: 'The robber hears, "To day shalt thou be with me in paradise."',
            },
          ],
          quotations: [
            {
              work: 'jamieson-fausset-brown',
              opening: 'Baptism is here put for the external signature',
            },
            {
              work: 'henry-new-testament',
              opening: 'And even this is gospel',
            },
          ],
        },
      },
      {
        label: 'Believers only are to be baptized',
        tag: 'believers’ baptism',
        summary: 'The commission speaks of people who hear, believe and are then baptized.',
        claim: {
          headline: 'Belief comes before baptism',
          explanation:
            'The apostles were to preach first. Those who believed the preaching were to be baptized, and not a word is said about infants.',
          evidence: [
            {
              ref: 'Acts 18:8',
              note: 'The Corinthians "hearing believed, and were baptized".',
            },
          ],
          quotations: [
            {
              work: 'deb-russel-chandler',
              opening: "It's said in Mark 16. 16.",
            },
          ],
        },
      },
      {
        label: 'The verse speaks of grown hearers',
        tag: 'infants not excluded',
        summary:
          'The rule is given for those who can hear preaching, and leaves infants where they were.',
        claim: {
          headline: 'What proves too much proves nothing',
          explanation:
            'If the words bar infants from baptism because they cannot believe, they bar them from salvation too, for they say that whoever does not believe is lost. Since nobody accepts that, the verse cannot have infants in view.',
          evidence: [
            {
              ref: 'Matthew 19:14',
              note: 'Jesus says of little children, "for of such is the kingdom of heaven".',
            },
          ],
          quotations: [
            {
              work: 'deb-russel-chandler',
              opening: 'We must all confess',
            },
          ],
        },
      },
    ],
  },
  {
    verse: 'John 3:5',
    topic: 'Born of water and of the Spirit',
    plain:
      'Jesus tells Nicodemus that nobody enters the kingdom of God without being born of water and the Spirit.',
    simple: 'To belong to God’s kingdom you need a new life that comes from God’s Spirit.',
    full: 'Nicodemus has taken the new birth for a second birth from his mother. Jesus explains it as a birth "of water and of the Spirit". Many readers find baptism in the water; others find a picture of the cleansing that the Spirit works.',
    supporting: [
      {
        ref: 'Titus 3:5',
        note: 'Paul speaks of "the washing of regeneration, and renewing of the Holy Ghost".',
      },
      {
        ref: 'Ezekiel 36:25-27',
        note: 'God promises to sprinkle clean water on his people and to put his spirit within them.',
      },
    ],
    words: [
      {
        strongs: 'G5204',
        split: 'Water of baptism to the one side, an image of the Spirit’s work to the other.',
      },
      {
        strongs: 'G1080',
        split: 'Of a father it means to beget, of a mother to bear.',
      },
    ],
    stakes: 'Whether anyone can enter the kingdom of God unbaptized.',
    question: 'Is the water that Jesus speaks of the water of baptism?',
    lineage:
      'Peter Gunning and Henry Denne disputed over it in 1658, and the commentators are divided still.',
    views: [
      {
        label: 'The water is baptism',
        tag: 'baptism needed',
        summary: 'Jesus names the outward sign and the inward work together.',
        claim: {
          headline: 'Water means water',
          explanation:
            'John was baptizing near by, and the disciples of Jesus soon did the same, so Nicodemus would think of baptism. The word "man" leaves nobody out.',
          word: {
            strongs: 'G5204',
            note: 'In this Gospel the word has its plain meaning when people are baptized, as in John 1:26.',
          },
          evidence: [
            {
              ref: 'John 3:22',
              note: 'Directly afterwards Jesus "tarried with them, and baptized".',
            },
            {
              ref: 'John 1:26',
              note: 'John says, "I baptize with water".',
            },
          ],
          quotations: [
            {
              work: 'deb-gunning-denne',
              opening: 'Except any one: that is Man Woman',
            },
            {
              work: 'wesley-matthew-to-acts',
              opening: 'Except he experience that great inward change',
            },
          ],
        },
      },
      {
        label: 'The water is a picture of the Spirit',
        tag: 'inward cleansing',
        summary: 'One birth is meant, and the Spirit cleanses as water does.',
        claim: {
          headline: 'The Spirit does the washing',
          explanation:
            'A teacher of Israel should have known the prophets, who promised cleansing under the image of water long before Christian baptism. In the next verses Jesus speaks of the Spirit alone.',
          word: {
            strongs: 'G5204',
            note: 'John 7:38-39 explains water as the Spirit.',
          },
          evidence: [
            {
              ref: 'Ezekiel 36:25',
              note: '"Then will I sprinkle clean water upon you, and ye shall be clean".',
            },
            {
              ref: 'John 7:38-39',
              note: 'Of "living water" John says, "this spake he of the Spirit".',
            },
          ],
          quotations: [
            {
              work: 'deb-gunning-denne',
              opening: 'that by being born again of Water, is not',
            },
            {
              work: 'clarke-mark-to-revelation',
              opening: 'Though baptism by water, into the Christian faith',
            },
          ],
        },
      },
    ],
  },
  {
    verse: 'Matthew 28:19',
    topic: 'Who is to be baptized among all nations',
    plain:
      'Jesus sends his disciples to make disciples of all nations, to baptize them and to teach them.',
    simple:
      'Jesus tells his friends to go everywhere, help people to follow him, and baptize them.',
    full: 'The charge to the eleven has one chief command, to make disciples, with baptizing and teaching beside it. In the old disputations on baptism no verse was argued over more. One side pointed to the nations, which have infants in them, the other to the disciples, who have first been taught.',
    supporting: [
      {
        ref: 'Mark 16:15-16',
        note: 'In Mark the gospel is preached, and the one who "believeth and is baptized" is saved.',
      },
      {
        ref: 'John 4:1',
        note: 'Jesus "made and baptized more disciples than John".',
      },
    ],
    words: [
      {
        strongs: 'G3100',
        split: 'The verb means to make a disciple; the King James Version says "teach".',
      },
      {
        strongs: 'G1484',
        split: 'The nations in all their members, or those who are won out of them.',
      },
    ],
    stakes: 'Whether Christ’s own commission covers infants or rules them out.',
    question:
      'Does Christ send the apostles to baptize whole nations with their children, or disciples who have been taught?',
    lineage: 'It was argued at Abergavenny in 1653, in London in 1658 and at Portsmouth in 1699.',
    views: [
      {
        label: 'All nations include their infants',
        tag: 'infants included',
        summary: 'Infants are a part of every nation and can be enrolled as disciples.',
        claim: {
          headline: 'Nobody in the nations is left out',
          explanation:
            'A general command covers all who belong to the whole. Infants can be entered in Christ’s school before they learn their lessons, as the sons of Israel were circumcised before they were taught.',
          evidence: [
            {
              ref: 'Genesis 17:12',
              note: 'In Israel "he that is eight days old shall be circumcised".',
            },
          ],
          quotations: [
            {
              work: 'deb-russel-chandler',
              opening: 'It is included in the word',
            },
            {
              work: 'deb-russel-chandler',
              opening: 'And when our Saviour saith, Go make',
            },
          ],
        },
      },
      {
        label: 'Disciples are made by teaching',
        tag: 'disciples only',
        summary: 'People become disciples by teaching, and those disciples are to be baptized.',
        claim: {
          headline: 'First disciples, then baptism',
          explanation:
            'The apostles were to make disciples by their ministry and to baptize those they had made. An infant cannot be taught by preaching, and so the commission does not speak of him.',
          evidence: [
            {
              ref: 'John 4:1',
              note: 'Disciples are first made and then baptized.',
            },
          ],
          quotations: [
            {
              work: 'deb-russel-chandler',
              opening: 'But our Lord in that Commission',
            },
          ],
        },
      },
    ],
  },
  {
    verse: 'Matthew 19:14',
    topic: 'Little children and the kingdom',
    plain:
      'Jesus calls the little children to him and says that the kingdom of heaven belongs to such as these.',
    simple: 'Jesus loves children and wants them near him.',
    full: 'People bring children for Jesus to lay his hands on and pray, and the disciples rebuke them. Jesus takes the children’s side. He blesses them; the text speaks of no baptism, and both sides have built on that.',
    supporting: [
      {
        ref: 'Mark 10:15',
        note: 'Whoever does not receive the kingdom "as a little child" will not enter it.',
      },
      {
        ref: 'Matthew 18:3',
        note: 'The disciples are to "become as little children".',
      },
    ],
    words: [
      {
        strongs: 'G3813',
        split: 'Luke 18:15 has a word for infants in the same story.',
      },
      {
        strongs: 'G932',
        split: 'The church on earth, or the glory to come.',
      },
    ],
    stakes: 'Whether Christ’s welcome to children includes baptism.',
    question:
      'Does the welcome that Jesus gives the children give them a place in the visible church?',
    lineage:
      'Mr. Leigh and William Russel disputed over it in 1699, William Fort and Thomas Grantham in 1673.',
    views: [
      {
        label: 'Children belong to the church',
        tag: 'welcome to baptism',
        summary: 'Those to whom the kingdom belongs may have the sign of it.',
        claim: {
          headline: 'The kingdom here is the church on earth',
          explanation:
            'Jesus speaks of something that the children can come to now. If his church is in part made up of little children, nobody may keep them from its door, which is baptism.',
          evidence: [
            {
              ref: 'Luke 18:15',
              note: '"And they brought unto him also infants".',
            },
          ],
          quotations: [
            {
              work: 'deb-russel-chandler',
              opening: 'But the Kingdom of Heaven, that is, the visible',
            },
          ],
        },
      },
      {
        label: 'Jesus blessed them and did not baptize them',
        tag: 'blessing, not baptism',
        summary: 'Children are safe with Christ without a rite that he did not give them.',
        claim: {
          headline: 'Christ’s own act is the pattern',
          explanation:
            'He laid his hands on the children and prayed. If he had wanted infants baptized, here was the time to do or to say it. That the kingdom of glory belongs to them is a better comfort than a rite.',
          evidence: [
            {
              ref: 'Matthew 19:15',
              note: '"And he laid his hands on them, and departed thence."',
            },
          ],
          quotations: [
            {
              work: 'deb-fort-grantham',
              opening: 'but if any presume to baptise them',
            },
            {
              work: 'deb-russel-chandler',
              opening: 'It is good Sense to say',
            },
          ],
        },
      },
    ],
  },
  {
    verse: '1 Corinthians 7:14',
    topic: 'In what way the children are holy',
    plain:
      'A husband or wife who does not believe is made holy through the one who does, and their children are holy.',
    simple: 'If only one parent follows Jesus, the whole family is still special to God.',
    full: 'Some Corinthians asked whether a believer should leave an unbelieving partner. Paul says no, and gives as a proof that their children are "holy", not "unclean". What that holiness is, he does not say.',
    supporting: [
      {
        ref: 'Romans 11:16',
        note: '"And if the root be holy, so are the branches."',
      },
      {
        ref: '1 Corinthians 7:12-13',
        note: 'The question is whether a believer may stay in a mixed marriage.',
      },
    ],
    words: [
      {
        strongs: 'G40',
        split:
          'Set apart for God with the covenant people, or free from the stain of an unlawful birth.',
      },
      {
        strongs: 'G37',
        split: 'The same verb is used of the partner who does not believe.',
      },
    ],
    stakes: 'Whether children have a place in the church through their parents’ faith.',
    question:
      'Are the children holy as members of God’s covenant, or as lawful children of a lawful marriage?',
    lineage:
      'Henry Vaughan and John Cragge on one side and John Tombes on the other argued it out in 1653.',
    views: [
      {
        label: 'Holy by the covenant',
        tag: 'covenant children',
        summary: 'One believing parent is enough to bring a child within God’s people.',
        claim: {
          headline: 'Holy means set apart for God',
          explanation:
            'In Scripture the word is never used for a lawful birth. It would also have been no news to the Corinthians that their children were legitimate. A child who is holy to God may have the sign of his covenant.',
          word: {
            strongs: 'G40',
            note: 'Paul calls the members of the church by the same word when he writes to "saints".',
          },
          evidence: [
            {
              ref: 'Romans 11:16',
              note: 'Holiness passes from root to branches.',
            },
          ],
          quotations: [
            {
              work: 'deb-cragge-tombes',
              opening: 'Where we find that the faith of either',
            },
            {
              work: 'deb-cragge-tombes',
              opening: 'Besides, it had been no news',
            },
          ],
        },
      },
      {
        label: 'Holy as born in a lawful marriage',
        tag: 'lawful children',
        summary: 'Paul settles a question about marriage, and baptism does not come into it.',
        claim: {
          headline: 'The unbelieving partner is holy too',
          explanation:
            'Paul says the same of the husband or wife who does not believe, and nobody baptizes them on that ground. The marriage is clean, and so are the children born in it.',
          word: {
            strongs: 'G37',
            note: 'The unbelieving husband "is sanctified by the wife".',
          },
          evidence: [
            {
              ref: '1 Corinthians 7:13',
              note: 'The wife of such a man is told, "let her not leave him".',
            },
          ],
          quotations: [
            {
              work: 'deb-cragge-tombes',
              opening: 'The scope of the Apostle here',
            },
          ],
        },
      },
    ],
  },
  {
    verse: 'Acts 16:33',
    topic: 'The jailer and all his',
    plain:
      'The jailer of Philippi washes the wounds of Paul and Silas, and is baptized at once with all his household.',
    simple:
      'The man who kept the prison was kind to Paul and Silas. That same night he and his family were baptized.',
    full: 'After the earthquake the jailer asks what he must do to be saved. Paul and Silas speak the word to him and to all in his house, and that night he is baptized, "he and all his". Whether little children were among them the text does not say.',
    supporting: [
      {
        ref: 'Acts 16:15',
        note: 'Lydia is baptized "and her household".',
      },
      {
        ref: '1 Corinthians 1:16',
        note: 'Paul baptized "the household of Stephanas".',
      },
      {
        ref: 'Acts 16:34',
        note: 'The jailer "rejoiced, believing in God with all his house".',
      },
    ],
    words: [
      {
        strongs: 'G3956',
        split: 'All who belonged to him, or all who had heard and believed.',
      },
    ],
    stakes: 'Whether the apostles baptized infants.',
    question: 'Were there infants among those who were baptized in the jailer’s house?',
    lineage: 'Porter and Haggar disputed over the household in 1656, Fort and Grantham in 1673.',
    views: [
      {
        label: 'Households have children',
        tag: 'infants likely',
        summary: 'When a man’s whole family is baptized, his children are baptized.',
        claim: {
          headline: 'All his means all his',
          explanation:
            'The New Testament tells of several households that were baptized. It would be strange if there had been no small child in any of them, and the writer makes no exception.',
          evidence: [
            {
              ref: 'Acts 16:15',
              note: 'Lydia’s whole household is baptized with her.',
            },
          ],
          quotations: [
            {
              work: 'deb-fort-grantham',
              opening: 'The Jaylor and all his were baptised, and how',
            },
          ],
        },
      },
      {
        label: 'The household heard and believed',
        tag: 'believers only',
        summary: 'Those who were baptized are those who had listened and who rejoiced.',
        claim: {
          headline: 'The text says what kind of household it was',
          explanation:
            'The word was spoken to all in the house, and all the house believed and rejoiced. That is said of people who can understand.',
          evidence: [
            {
              ref: 'Acts 16:32',
              note: 'They spoke the word "to all that were in his house".',
            },
            {
              ref: 'Acts 16:34',
              note: 'He rejoiced, "believing in God with all his house".',
            },
          ],
          quotations: [
            {
              work: 'deb-fort-grantham',
              opening: 'for first the word was Preached to him',
            },
          ],
        },
      },
    ],
  },
  {
    verse: 'Romans 6:4',
    topic: 'Buried with Christ by baptism',
    plain:
      'By baptism we were buried with Christ into death, so that we may live a new life as he was raised.',
    simple: 'When people are baptized, the old life ends and a new life with Jesus begins.',
    full: 'Paul answers the idea that grace gives leave to sin. Christians have died with Christ, and their baptism says so. Many see a picture of the act itself in the burial: the body is covered by the water and comes up again. Others find in it only what baptism means.',
    supporting: [
      {
        ref: 'Colossians 2:12',
        note: '"Buried with him in baptism, wherein also ye are risen with him".',
      },
      {
        ref: 'Romans 6:6',
        note: '"our old man is crucified with him".',
      },
    ],
    words: [
      {
        strongs: 'G4916',
        split: 'To be buried together with someone.',
      },
      {
        strongs: 'G908',
        split: 'The noun is used of the Christian rite and of John’s.',
      },
    ],
    stakes: 'Whether baptism must be by immersion.',
    question: 'Does the burial tell us how baptism was done, or only what it means?',
    lineage:
      'Thomas Grantham argued from it for dipping in 1673; Henry’s Exposition denies that it alludes to dipping. Clarke thinks that it probably does, and would not lay much stress on that.',
    views: [
      {
        label: 'Baptism is a burial in water',
        tag: 'immersion',
        summary: 'Only a body that is covered is buried, so the act must be an immersion.',
        claim: {
          headline: 'The act pictures the thing',
          explanation:
            'Baptism shows death, burial and resurrection. A few drops on the head show none of them, and a sign that no longer resembles what it signifies has lost its speech.',
          word: {
            strongs: 'G4916',
            note: 'Nobody is buried by a little earth on his face.',
          },
          evidence: [
            {
              ref: 'Colossians 2:12',
              note: 'Paul says the same to another church.',
            },
          ],
          quotations: [
            {
              work: 'deb-fort-grantham',
              opening: 'Rom. 6 we are buried with him',
            },
          ],
        },
      },
      {
        label: 'Baptism joins us to Christ’s death',
        tag: 'manner left open',
        summary:
          'Paul speaks of the union with Christ that baptism signs, not of the amount of water.',
        claim: {
          headline: 'The other images show no manner either',
          explanation:
            'In the same passage believers are planted and crucified with Christ, and nobody looks for a likeness of these in the rite. The burial belongs to the meaning in the same way.',
          evidence: [
            {
              ref: 'Romans 6:5',
              note: 'They are "planted together in the likeness of his death".',
            },
          ],
          quotations: [
            {
              work: 'henry-new-testament',
              opening: 'Why this burying in baptism should',
            },
            {
              work: 'clarke-mark-to-revelation',
              opening: 'The grand point is, that this baptism',
            },
          ],
        },
      },
    ],
  },
  {
    verse: 'Acts 8:38',
    topic: 'Down into the water',
    plain: 'Philip and the eunuch both go down into the water, and Philip baptizes him.',
    simple: 'Philip and the man from Ethiopia stepped into the water, and Philip baptized him.',
    full: 'On the road to Gaza the eunuch sees water and asks to be baptized. Luke tells how the two went down to it and came up again, but not what Philip did with the water.',
    supporting: [
      {
        ref: 'Matthew 3:16',
        note: 'Jesus, "when he was baptized, went up straightway out of the water".',
      },
      {
        ref: 'John 3:23',
        note: 'John baptized where "there was much water".',
      },
    ],
    words: [
      {
        strongs: 'G1519',
        split: 'The preposition can mean "into" or only "to".',
      },
      {
        strongs: 'G907',
        split: 'In common Greek the verb means to dip or to plunge.',
      },
    ],
    stakes: 'Whether sprinkling or pouring is baptism.',
    question: 'Did Philip put the eunuch under the water?',
    lineage:
      'William Russel and Mr. Leigh read the verse against each other at Portsmouth in 1699.',
    views: [
      {
        label: 'He was immersed',
        tag: 'immersion',
        summary: 'There was no reason to go down into the water for less.',
        claim: {
          headline: 'Both went down into it',
          explanation:
            'A cupful could have been brought to the chariot. That both men went into the water makes sense only if one was to be covered with it.',
          word: {
            strongs: 'G1519',
            note: 'Luke says that they came to the water first, and went into it afterwards.',
          },
          evidence: [
            {
              ref: 'Acts 8:36',
              note: 'They had already come "unto a certain water".',
            },
          ],
          quotations: [
            {
              work: 'deb-russel-chandler',
              opening: 'And if Philip had not been to put',
            },
          ],
        },
      },
      {
        label: 'The verse does not say how',
        tag: 'manner left open',
        summary: 'Going down to the water, or into it, is not yet baptism.',
        claim: {
          headline: 'Philip went down as well',
          explanation:
            'What is said of the eunuch is said of Philip, who was not baptized. So the going down cannot be the baptism, and how the water was used is left untold.',
          word: {
            strongs: 'G1519',
            note: 'The same word is often no more than "to".',
          },
          evidence: [
            {
              ref: 'Acts 8:38',
              note: '"they went down both into the water, both Philip and the eunuch".',
            },
          ],
          quotations: [
            {
              work: 'deb-russel-chandler',
              opening: 'That the Greek word signified to go down',
            },
            {
              work: 'wesley-matthew-to-acts',
              opening: 'It does not follow that he',
            },
          ],
        },
      },
    ],
  },
  {
    verse: 'Acts 22:16',
    topic: 'Wash away thy sins',
    plain:
      'Ananias tells Saul not to wait, but to be baptized and wash away his sins, calling on the Lord’s name.',
    simple: 'Ananias told Saul: do not wait. Be baptized, and ask Jesus to make you clean.',
    full: 'Paul tells the crowd in Jerusalem of his conversion. He had seen the Lord three days before, and had fasted and prayed. Now he is told to be baptized and to wash away his sins. The question is what the washing is tied to: the baptism, or the calling on the Lord’s name.',
    supporting: [
      {
        ref: 'Acts 9:17-18',
        note: 'Luke’s own account of the same hour.',
      },
      {
        ref: '1 Corinthians 6:11',
        note: '"but ye are washed, but ye are sanctified".',
      },
    ],
    words: [
      {
        strongs: 'G628',
        split: 'To wash off or away; in the New Testament only here and in 1 Corinthians 6:11.',
      },
      {
        strongs: 'G1941',
        split: 'To call on someone’s name for help.',
      },
    ],
    stakes: 'Whether Saul was forgiven on the road, or in the water.',
    question:
      'Were Saul’s sins washed away when he was baptized, or is the washing a picture of what faith had received?',
    lineage: 'Wesley finds a means and a seal of pardon here, Barnes an act that expresses it.',
    views: [
      {
        label: 'In baptism his sins were washed away',
        tag: 'means of pardon',
        summary: 'A praying believer still had his sins until he was baptized.',
        claim: {
          headline: 'Three days of faith had not removed them',
          explanation:
            'Saul believed, and he had prayed. If his sins had been gone, Ananias could not have told him to wash them away.',
          evidence: [
            {
              ref: 'Acts 9:11',
              note: 'Before Ananias comes, "behold, he prayeth".',
            },
          ],
          quotations: [
            {
              work: 'wesley-matthew-to-acts',
              opening: 'Baptism administered to real',
            },
          ],
        },
      },
      {
        label: 'Baptism pictured the washing',
        tag: 'sign of pardon',
        summary: 'Water washes the body; the Lord, when he is called on, washes away sins.',
        claim: {
          headline: 'The calling brings the cleansing',
          explanation:
            'The promise of salvation belongs to calling on the name of the Lord. Baptism is the act that he appointed to express it.',
          word: {
            strongs: 'G1941',
            note: 'Romans 10:13 promises salvation to everyone who does this.',
          },
          evidence: [
            {
              ref: 'Romans 10:13',
              note: '"For whosoever shall call upon the name of the Lord shall be saved."',
            },
          ],
          quotations: [
            {
              work: 'barnes-matthew-to-acts',
              opening: 'It cannot be intended that the external',
            },
          ],
        },
      },
    ],
  },
  {
    verse: '1 Peter 3:21',
    topic: 'Baptism doth also now save us',
    plain:
      'As water carried Noah’s family to safety, baptism now saves, not by washing dirt away but as a good conscience’s appeal to God.',
    simple:
      'Baptism is not a bath for the body. It is asking God for a clean heart, because Jesus rose again.',
    full: 'Peter has spoken of the eight people in the ark. He calls baptism the counterpart of that rescue, says that it saves, and at once guards the word: not the washing of the flesh, but "the answer of a good conscience toward God", through Christ’s resurrection.',
    supporting: [
      {
        ref: 'Mark 16:16',
        note: '"He that believeth and is baptized shall be saved".',
      },
      {
        ref: 'Hebrews 10:22',
        note: 'Hearts are "sprinkled from an evil conscience, and our bodies washed with pure water".',
      },
    ],
    words: [
      {
        strongs: 'G1906',
        split: 'An answer, a pledge or an appeal; it occurs nowhere else in the New Testament.',
      },
      {
        strongs: 'G499',
        split: 'The counterpart of an earlier picture.',
      },
    ],
    stakes: 'Whether baptism is needed for salvation.',
    question: 'Does baptism save, or does what it stands for?',
    lineage:
      'The commentators agree that mere washing does not save, and differ on how closely God has tied his gift to the act.',
    views: [
      {
        label: 'Baptism saves as God’s appointed way',
        tag: 'means of salvation',
        summary: 'Peter says that baptism saves, and only explains how.',
        claim: {
          headline: 'The text says that it saves',
          explanation:
            'Noah was not saved by water without faith, nor by faith without an ark. God has joined the act to the appeal of the conscience, and nobody should part them.',
          evidence: [
            {
              ref: '1 Peter 3:20',
              note: 'Eight people "were saved by water".',
            },
          ],
          quotations: [
            {
              work: 'wesley-matthew-to-acts',
              opening: 'Baptism administered to real penitents',
              on: 'Acts 22:16',
            },
          ],
        },
      },
      {
        label: 'What saves is the good conscience',
        tag: 'sign of salvation',
        summary:
          'Peter takes the saving power away from the water and gives it to Christ’s resurrection.',
        claim: {
          headline: 'Peter himself corrects the plain sense',
          explanation:
            'He no sooner says that baptism saves than he adds that the outward washing does not. The inward answer to God does, and that may be there without the rite, as the rite may be without it.',
          word: {
            strongs: 'G1906',
            note: 'The word speaks of what passes between a conscience and God.',
          },
          evidence: [
            {
              ref: 'Acts 8:13',
              note: 'Simon "was baptized", and afterwards Peter finds his heart not right.',
            },
          ],
          quotations: [
            {
              work: 'clarke-mark-to-revelation',
              opening: 'it is not the sprinkling, washing',
            },
          ],
        },
      },
    ],
  },
  {
    verse: 'Genesis 17:7',
    topic: 'An everlasting covenant with Abraham’s seed',
    plain: 'God makes a lasting covenant with Abraham and his descendants, to be their God.',
    simple: 'God promised Abraham: I will always be your God, and the God of your family.',
    full: 'God gives Abraham his new name and circumcision as the covenant’s sign, for every boy eight days old. Those who baptize infants see baptism in its place. Those who do not see a covenant with a nation, or a promise whose true heirs are believers.',
    supporting: [
      {
        ref: 'Galatians 3:29',
        note: '"And if ye be Christ’s, then are ye Abraham’s seed".',
      },
      {
        ref: 'Colossians 2:11-12',
        note: 'Paul speaks of circumcision and of baptism in one sentence.',
      },
    ],
    words: [],
    stakes: 'Whether the church is one with Israel, and takes in children as Israel did.',
    question: 'Does the covenant with Abraham still take in the infants of God’s people?',
    lineage: 'Vaughan, Cragge and Tombes disputed over it in 1653.',
    views: [
      {
        label: 'The covenant still includes children',
        tag: 'one covenant',
        summary:
          'God has never put the children out of his covenant, so they keep a right to its sign.',
        claim: {
          headline: 'What God gave, only God can take away',
          explanation:
            'Infants were in the covenant by God’s command. No word of the New Testament puts them out, and grace has not grown narrower since Christ.',
          evidence: [
            {
              ref: 'Acts 2:39',
              note: '"For the promise is unto you, and to your children".',
            },
          ],
          quotations: [
            {
              work: 'deb-cragge-tombes',
              opening: 'But the covenant, or promise, was the same',
            },
            {
              work: 'deb-porter-haggar',
              opening: 'The promise is tendered just',
            },
          ],
        },
      },
      {
        label: 'The seed of Abraham are believers',
        tag: 'new covenant',
        summary: 'Birth made an Israelite; faith makes a child of Abraham.',
        claim: {
          headline: 'Everlasting did not mean unchanged',
          explanation:
            'Circumcision too was called everlasting, and it has ended. Under the gospel Abraham’s children are those who have his faith.',
          evidence: [
            {
              ref: 'Galatians 3:7',
              note: '"they which are of faith, the same are the children of Abraham".',
            },
          ],
          quotations: [
            {
              work: 'deb-cragge-tombes',
              opening: 'everlasting signifyed onely a long time',
            },
          ],
        },
      },
    ],
  },
  {
    verse: 'Acts 15:10',
    topic: 'The yoke upon the neck of the disciples',
    plain:
      'Peter asks why they test God by laying on the disciples a yoke that nobody in Israel could bear.',
    simple:
      'Peter said: do not make it hard for new believers. We could not keep all those rules ourselves.',
    full: 'Some believers who had been Pharisees want the Gentile converts circumcised and kept to the law of Moses. Peter calls this a yoke. In the disputes on baptism the verse had a second life: circumcision was given to infants, and those who would bear the yoke are called "disciples".',
    supporting: [
      {
        ref: 'Acts 15:5',
        note: 'The demand is "to circumcise them, and to command them to keep the law of Moses".',
      },
      {
        ref: 'Galatians 5:3',
        note: 'Whoever is circumcised "is a debtor to do the whole law".',
      },
    ],
    words: [
      {
        strongs: 'G2218',
        split: 'A yoke for cattle; here a burden that is laid on people.',
      },
      {
        strongs: 'G3101',
        split: 'One who learns from a teacher.',
      },
    ],
    stakes: 'Whether infants can be called disciples, whom Christ sends his apostles to baptize.',
    question: 'Does Peter call infants disciples when he speaks of the yoke?',
    lineage: 'The argument was used at Abergavenny in 1653 and again at Portsmouth in 1699.',
    views: [
      {
        label: 'Infants are among the disciples',
        tag: 'infant disciples',
        summary: 'The yoke was circumcision, and circumcision was mostly for infants.',
        claim: {
          headline: 'Those under the yoke are called disciples',
          explanation:
            'The false teachers would have had the Gentiles and their infant sons circumcised. All on whom they would have put this yoke are called disciples, so infants are disciples too.',
          evidence: [
            {
              ref: 'Acts 15:1',
              note: 'They taught, "Except ye be circumcised after the manner of Moses, ye cannot be saved".',
            },
          ],
          quotations: [
            {
              work: 'deb-cragge-tombes',
              opening: 'They upon whom the Pharasies',
            },
          ],
        },
      },
      {
        label: 'The yoke was the law as a way to salvation',
        tag: 'taught disciples',
        summary: 'Peter speaks of a teaching that burdens people who can be taught.',
        claim: {
          headline: 'Infants did bear circumcision',
          explanation:
            'A child of eight days could bear circumcision, and did. What nobody could bear was the whole law as the ground of being right with God, and that cannot be laid on an infant.',
          evidence: [
            {
              ref: 'Acts 15:5',
              note: 'The law of Moses is demanded as well.',
            },
          ],
          quotations: [
            {
              work: 'deb-russel-chandler',
              opening: 'But Circumcision, as it obliged',
            },
            {
              work: 'deb-cragge-tombes',
              opening: 'the Doctrine of Moses was the yoak',
            },
          ],
        },
      },
    ],
  },
];
