/*
 * Holds, as plain data with no logic, a set of Bible verses on salvation whose meaning is
 * disputed, each with the opposing readings side by side. An entry moves from the verse in plain
 * words to its background, related verses and key Greek words, then to the question at stake and
 * the views that answer it. Each view carries its own claim, backed by verses and by quotations
 * that name a work and give opening words. The import is type-only, so it is erased when compiled:
 * the shape is checked at build time and nothing is loaded from that module at run time.
 */
import type { DisputedVerse } from '../disputedVerse';

/**
 * Entries do not follow Bible order, and no verse appears twice. Where a claim has a "word", its
 * Strong’s number is also in that entry’s "words": G2889 under John 3:16 is one case. Meanings in
 * "split" belong to their verse, so G3956 is worded differently in 1 Timothy 2:4, Hebrews 2:9 and
 * 1 Corinthians 15:22. "on" appears where a quotation is tied to a verse other than the entry’s,
 * as Romans 9:12 under Romans 9:13. Apostrophes in the text are curly, since a straight one would
 * end the single-quoted string. "readonly" stops changes to the array at compile time, but freezes
 * nothing at run time.
 */
export const SALVATION: readonly DisputedVerse[] = [
  {
    verse: 'John 3:16',
    topic: 'God’s love for the world',
    plain:
      'God loved the world so much that he gave his only Son, so that everyone who believes in him has eternal life.',
    simple:
      'God loves us so much that he sent Jesus. If we trust him, we will live with God for ever.',
    full: 'Jesus has compared his own lifting up with the bronze serpent, which healed all who looked at it. Now the reason is given: God’s love for the world. Whether the world is every person or God’s people out of every nation has been argued since the Reformation.',
    supporting: [
      {
        ref: 'John 3:17',
        note: 'The Son came "that the world through him might be saved".',
      },
      {
        ref: '1 John 4:9',
        note: '"God sent his only begotten Son into the world, that we might live through him".',
      },
    ],
    words: [
      {
        strongs: 'G2889',
        split: 'Everybody without exception, or people of every kind and nation.',
      },
      {
        strongs: 'G25',
        split: 'A love that is willing to save everybody, or a love that does save its own.',
      },
    ],
    stakes: 'Whether the gospel can say to anyone at all, "Christ died for you".',
    question: 'Did God give his Son out of love for every person, or for the elect?',
    lineage:
      'John Goodwin and Vavasor Powell disputed over the verse in London at the end of 1649.',
    views: [
      {
        label: 'The world is every person',
        tag: 'for all',
        summary: 'God’s love is as wide as the world that needs it.',
        claim: {
          headline: 'The word has its common meaning',
          explanation:
            'The verse divides the world into those who believe and those who perish. If the world were only the elect, some of the elect would perish.',
          word: {
            strongs: 'G2889',
            note: 'In the next verses the same world could be condemned, and contains people who are.',
          },
          evidence: [
            {
              ref: 'John 3:18',
              note: 'In this world there is one who "believeth not" and "is condemned already".',
            },
          ],
          quotations: [
            {
              work: 'deb-goodwin-powell',
              opening: 'Evangelist expresly affirms',
            },
          ],
        },
      },
      {
        label: 'The world is the elect of all nations',
        tag: 'for the elect',
        summary: 'God’s greatest love does not fail to save those on whom it rests.',
        claim: {
          headline: 'The gift reaches its end',
          explanation:
            'Such a love, which gives the only Son, must give faith as well. John often says "world" where not every person can be meant; here it tells a Jewish teacher that God’s people are found among the Gentiles too.',
          word: {
            strongs: 'G2889',
            note: 'In John 12:19 "the world" that follows Jesus is a crowd.',
          },
          evidence: [
            {
              ref: 'John 12:19',
              note: '"behold, the world is gone after him".',
            },
            {
              ref: 'John 10:15',
              note: 'Jesus says, "I lay down my life for the sheep".',
            },
          ],
          quotations: [
            {
              work: 'deb-goodwin-powell',
              opening: 'I say by the word',
            },
          ],
        },
      },
    ],
  },
  {
    verse: '1 Timothy 2:4',
    topic: 'God’s will that all should be saved',
    plain: 'God wants all people to be saved and to come to know the truth.',
    simple: 'God wants everyone to know him and be saved.',
    full: 'Paul asks for prayers for all people, and first for kings and those in power. The reason is God’s will that all should be saved. If God wants it, why are not all saved? One side says that he wills it and does not force it, one that he means all kinds of people, and one that all will be saved indeed.',
    supporting: [
      {
        ref: '2 Peter 3:9',
        note: 'God is "not willing that any should perish".',
      },
      {
        ref: '1 Timothy 2:1-2',
        note: 'Prayer is asked for "all men; for kings".',
      },
    ],
    words: [
      {
        strongs: 'G2309',
        split: 'To want or to will; the debate is whether God’s will here is a wish or a decree.',
      },
      {
        strongs: 'G3956',
        split: 'Every person, or every kind of person.',
      },
    ],
    stakes: 'Whether anyone is outside the saving will of God.',
    question: 'Does God want every single person to be saved?',
    lineage:
      'Richard Coppin and Walter Rosewell argued over the little word "all" at Rochester in 1655.',
    views: [
      {
        label: 'All means every person',
        tag: 'every person',
        summary: 'The God who is to be prayed to for all wants the salvation of all.',
        claim: {
          headline: 'We may not make all into some',
          explanation:
            'Paul asks for prayer for all, names God’s will for all, and says that Christ gave himself for all. The same word cannot shrink in the middle.',
          word: {
            strongs: 'G3956',
            note: 'Christ "gave himself a ransom for all" two verses later.',
          },
          evidence: [
            {
              ref: '1 Timothy 2:6',
              note: 'Christ "gave himself a ransom for all".',
            },
          ],
          quotations: [
            {
              work: 'deb-coppin-rosewell',
              opening: 'The Apostle saith all, and you say some',
            },
            {
              work: 'clarke-mark-to-revelation',
              opening: 'Because he wills the salvation',
            },
          ],
        },
      },
      {
        label: 'All means people of all kinds',
        tag: 'all sorts',
        summary: 'God saves people of every rank, kings among them.',
        claim: {
          headline: 'Paul has just named the ranks',
          explanation:
            'He asks for prayers for kings and rulers, whom poor Christians might have left out. God’s will is always done; had he willed to save every single person, every one would be saved.',
          evidence: [
            {
              ref: '1 Timothy 2:2',
              note: 'Prayer is to be made "For kings, and for all that are in authority".',
            },
          ],
          quotations: [
            {
              work: 'deb-coppin-rosewell',
              opening: 'now this is meant, he will save',
            },
          ],
        },
      },
    ],
  },
  {
    verse: 'Romans 9:13',
    topic: 'Jacob have I loved, but Esau have I hated',
    plain: 'God says through Malachi that he loved Jacob and hated Esau.',
    simple: 'God chose Jacob’s family for a special task. He did not choose Esau’s.',
    full: 'Paul asks whether God’s word to Israel has failed. It has not, for God has always chosen freely: Isaac and not Ishmael, Jacob and not Esau, before they had done anything. Does he speak of the eternal fate of two men, or of the place of two peoples in God’s plan?',
    supporting: [
      {
        ref: 'Malachi 1:2-3',
        note: 'The words quoted speak of Esau’s "mountains and his heritage".',
      },
      {
        ref: 'Genesis 25:23',
        note: '"Two nations are in thy womb".',
      },
    ],
    words: [
      {
        strongs: 'G3404',
        split: 'To hate; set against love, it can mean to love less or to pass over.',
      },
      {
        strongs: 'G25',
        split: 'The other half of the pair.',
      },
    ],
    stakes:
      'Whether God chooses some people for salvation, and passes others by, before they are born.',
    question: 'Does Paul speak of two persons, or of the peoples that came from them?',
    lineage:
      'Walter Rosewell took the verse of persons in 1655; Clarke takes it of the two nations.',
    views: [
      {
        label: 'God chose the one man and not the other',
        tag: 'persons',
        summary: 'God’s choice of people is free and rests on nothing in them.',
        claim: {
          headline: 'They had done nothing yet',
          explanation:
            'Paul stresses that the children were not yet born, so that the choice should stand by him who calls. He goes on to speak of mercy, hardening and vessels of wrath, and these are said of persons.',
          evidence: [
            {
              ref: 'Romans 9:11',
              note: 'They were "not yet born, neither having done any good or evil".',
            },
          ],
          quotations: [
            {
              work: 'deb-coppin-rosewell',
              opening: 'there are some said to be beloved',
            },
          ],
        },
      },
      {
        label: 'God chose a people for his work',
        tag: 'nations',
        summary: 'The two names stand for Israel and Edom.',
        claim: {
          headline: 'Malachi speaks of countries',
          explanation:
            'The prophet speaks of two peoples, long after the two brothers were dead. God gave the one the covenant and not the other; whether a man is saved is a different question.',
          word: {
            strongs: 'G3404',
            note: 'Jesus asks his followers to "hate" father and mother in Luke 14:26, where he means to love them less than him.',
          },
          evidence: [
            {
              ref: 'Genesis 25:23',
              note: '"the elder shall serve the younger" is said of two nations.',
            },
          ],
          quotations: [
            {
              work: 'clarke-mark-to-revelation',
              opening: 'if the prophet speaks neither',
              on: 'Romans 9:12',
            },
          ],
        },
      },
    ],
  },
  {
    verse: 'Hebrews 2:9',
    topic: 'Christ tasted death for every man',
    plain:
      'Jesus was made a little lower than the angels and is now crowned, because by God’s grace he tasted death for everyone.',
    simple: 'Jesus became a man and died for us. Now he is king.',
    full: 'Psalm 8 puts everything under the feet of man. That is not yet seen, says the writer; but Jesus is seen, crowned after his suffering, which he bore "for every man". The next verse speaks of the "many sons" whom he brings to glory, and there the dispute begins.',
    supporting: [
      {
        ref: '1 John 2:2',
        note: 'Christ is the propitiation "for the sins of the whole world".',
      },
      {
        ref: 'Hebrews 2:10',
        note: 'God is "bringing many sons unto glory".',
      },
    ],
    words: [
      {
        strongs: 'G3956',
        split: '"Every" stands alone in the Greek; "man" is added by the translators.',
      },
      {
        strongs: 'G5228',
        split: 'On behalf of someone, or in his place.',
      },
    ],
    stakes: 'Whether Christ’s death was meant for those who are never saved.',
    question: 'Is "every man" everyone who lives, or every one of the sons?',
    lineage:
      'Hosea Ballou built on the verse in his letters of 1809 and 1810; Thomas Danson had narrowed it in 1659.',
    views: [
      {
        label: 'He died for everyone',
        tag: 'for all',
        summary: 'The words leave nobody out.',
        claim: {
          headline: 'Every one means every one',
          explanation:
            'The psalm is about mankind. Jesus took mankind’s lowly place and mankind’s death, so his death is for all who must die.',
          evidence: [
            {
              ref: '1 Timothy 2:6',
              note: 'He "gave himself a ransom for all".',
            },
          ],
          quotations: [
            {
              work: 'deb-ballou-buckminster',
              opening: 'that Jesus Christ, by the grace of God',
            },
            {
              work: 'clarke-mark-to-revelation',
              opening: 'he cheerfully drank it in the place',
            },
          ],
        },
      },
      {
        label: 'He died for every one of his sons',
        tag: 'for the elect',
        summary: 'The sentence that follows says who they are.',
        claim: {
          headline: 'The many sons explain the every',
          explanation:
            'Those for whom he tasted death are those whom he brings to glory: sons, brethren, the children whom God has given him. General words in Scripture often have a limit from what stands round them.',
          evidence: [
            {
              ref: 'Hebrews 2:13',
              note: '"Behold I and the children which God hath given me."',
            },
          ],
          quotations: [
            {
              work: 'deb-danson-fisher',
              opening: 'Those whom Christ brings to glory',
            },
          ],
        },
      },
    ],
  },
  {
    verse: 'Ephesians 2:8',
    topic: 'The gift of God',
    plain: 'We are saved by grace through faith, and this is not our own doing but God’s gift.',
    simple: 'God saves us because he is kind. It is a present, and we take it by trusting him.',
    full: 'The readers were dead in sins, and God made them alive. It is all grace, received "through faith". Nobody in this debate doubts that salvation is a gift. The question is whether "that" points to faith as well: whether God gives the very faith by which we take his gift.',
    supporting: [
      {
        ref: 'Ephesians 2:9',
        note: '"Not of works, lest any man should boast."',
      },
      {
        ref: 'Philippians 1:29',
        note: 'To the Philippians it is given "to believe on him".',
      },
    ],
    words: [
      {
        strongs: 'G5485',
        split: 'Favour that has not been earned.',
      },
      {
        strongs: 'G4102',
        split: 'Trust; here what takes hold of the gift.',
      },
    ],
    stakes: 'Whether people can believe of themselves, or only when God makes them able.',
    question: 'What is the gift of God: faith, or salvation through faith?',
    lineage:
      'Fausset refers the gift to faith. Clarke refers it to salvation, and says that God gives the power to believe, but that believing is a man’s own act.',
    views: [
      {
        label: 'Faith itself is the gift',
        tag: 'God gives faith',
        summary: 'Dead people cannot begin to believe until God makes them alive.',
        claim: {
          headline: 'That it is not of yourselves must be said of faith',
          explanation:
            'That grace does not come from us needs no saying. What people might claim as their own part is their faith, and Paul takes that from them too.',
          evidence: [
            {
              ref: 'Ephesians 2:5',
              note: 'God acted "when we were dead in sins".',
            },
          ],
          quotations: [
            {
              work: 'jamieson-fausset-brown',
              opening: 'namely, the act of believing',
            },
          ],
        },
      },
      {
        label: 'Salvation is the gift, and faith receives it',
        tag: 'faith is our answer',
        summary: 'God gives salvation, and we are called to believe.',
        claim: {
          headline: 'The grammar points to the whole',
          explanation:
            'In Greek "that" is neuter and "faith" is feminine, so the word takes up the whole thought of being saved by grace. People are commanded to believe, and blamed when they do not.',
          word: {
            strongs: 'G4102',
            note: 'The noun is feminine, and the pronoun does not agree with it.',
          },
          evidence: [
            {
              ref: 'Acts 16:31',
              note: '"Believe on the Lord Jesus Christ, and thou shalt be saved".',
            },
          ],
          quotations: [
            {
              work: 'clarke-mark-to-revelation',
              opening: 'this salvation is in no sense',
            },
          ],
        },
      },
    ],
  },
  {
    verse: 'James 2:24',
    topic: 'Justified by works, and not by faith only',
    plain: 'A person is justified by what he does, and not by faith alone.',
    simple: 'If you really trust God, you will do what is right. Just saying it is not enough.',
    full: 'James writes against a faith that has words for the hungry and no bread. Abraham offered Isaac, and so his faith was made complete. Paul had written that a man is justified "by faith without the deeds of the law". How the two agree has been asked ever since.',
    supporting: [
      {
        ref: 'Romans 3:28',
        note: '"a man is justified by faith without the deeds of the law".',
      },
      {
        ref: 'James 2:22',
        note: 'Faith "wrought with his works, and by works was faith made perfect".',
      },
    ],
    words: [
      {
        strongs: 'G1344',
        split: 'To declare righteous, or to show to be righteous.',
      },
      {
        strongs: 'G2041',
        split: 'Acts of mercy and obedience; Paul speaks of works of the law.',
      },
    ],
    stakes: 'Whether good works have a part in being right with God.',
    question: 'Do works count when God justifies a person, or do they only show his faith?',
    lineage: 'Thomas Danson held in 1659 that Paul and James use one word in two senses.',
    views: [
      {
        label: 'Works show that faith is real',
        tag: 'faith alone, never lonely',
        summary: 'Paul tells how a sinner is pardoned, James how a believer is proved.',
        claim: {
          headline: 'Two questions, two answers',
          explanation:
            'Abraham was counted righteous in Genesis 15, when he believed. He offered Isaac many years later, and that showed his faith to be alive.',
          word: {
            strongs: 'G1344',
            note: 'Luke 7:35 says that "wisdom is justified of all her children", that is, proved right.',
          },
          evidence: [
            {
              ref: 'James 2:18',
              note: '"I will shew thee my faith by my works."',
            },
          ],
          quotations: [
            {
              work: 'deb-danson-fisher',
              opening: 'In Pauls sense a sinner is absolved',
            },
            {
              work: 'deb-campion-fulke',
              opening: 'We holde therefore that we are',
            },
          ],
        },
      },
      {
        label: 'Works belong to being justified',
        tag: 'faith and works',
        summary: 'James says that faith alone does not justify, and he means it.',
        claim: {
          headline: 'The only "faith only" in the Bible is denied',
          explanation:
            'Paul shuts out the works of the law of Moses, and a claim upon God, not the obedience of faith. At the judgment God will ask what we have done.',
          evidence: [
            {
              ref: 'Matthew 25:35',
              note: 'The righteous hear, "For I was an hungred, and ye gave me meat".',
            },
            {
              ref: 'Galatians 5:6',
              note: 'What avails is "faith which worketh by love".',
            },
          ],
          quotations: [
            {
              work: 'deb-campion-fulke',
              opening: 'Therefore it is not true that God',
            },
          ],
        },
      },
    ],
  },
  {
    verse: 'Hebrews 6:4',
    topic: 'Those who fall away',
    plain:
      'People who were once enlightened and shared in the Holy Spirit, and then fall away, cannot be brought back to repentance.',
    simple: 'Do not turn your back on Jesus after you have known him.',
    full: 'The writer wants his readers to go on to maturity, and warns them. He describes people who were enlightened, tasted the heavenly gift, shared in the Spirit, and fell away: it is impossible to renew them. Then he says that he is persuaded of better things of his readers.',
    supporting: [
      {
        ref: 'Hebrews 6:9',
        note: '"we are persuaded better things of you, and things that accompany salvation".',
      },
      {
        ref: 'Hebrews 10:26-27',
        note: 'A like warning to those who "sin wilfully".',
      },
    ],
    words: [
      {
        strongs: 'G5461',
        split: 'To give light; early Christians soon used it of baptism.',
      },
      {
        strongs: 'G3895',
        split: 'To fall aside; only here in the New Testament.',
      },
    ],
    stakes: 'Whether someone who is truly saved can be lost.',
    question: 'Does the writer speak of true believers who fall away?',
    lineage: 'Jeremiah Ives and Thomas Danson disputed on falling from grace in 1672.',
    views: [
      {
        label: 'True believers can fall away',
        tag: 'can be lost',
        summary: 'Nothing more could be said of a Christian than is said here.',
        claim: {
          headline: 'The words describe Christians',
          explanation:
            'Nobody shares in the Holy Ghost who is not Christ’s. A warning against what cannot happen would be no warning.',
          evidence: [
            {
              ref: 'Hebrews 3:12',
              note: '"Brethren" are told to take heed of "departing from the living God".',
            },
          ],
          quotations: [
            {
              work: 'deb-ives-danson',
              opening: 'and if these might fall away',
            },
            {
              work: 'clarke-mark-to-revelation',
              opening: 'to show the Hebrews that apostasy',
            },
          ],
        },
      },
      {
        label: 'They never truly belonged to Christ',
        tag: 'never truly saved',
        summary: 'One can come very near, and taste much, without saving faith.',
        claim: {
          headline: 'The field shows what it was',
          explanation:
            'Rain falls on two fields, and one bears only thorns. The writer then expects better things of his readers, things that go with salvation, and so the others had not had them.',
          evidence: [
            {
              ref: 'Hebrews 6:7-8',
              note: 'The same rain brings "herbs" here, and "thorns and briers" there.',
            },
            {
              ref: '1 John 2:19',
              note: '"They went out from us, but they were not of us".',
            },
          ],
          quotations: [
            {
              work: 'scofield-reference-notes',
              opening: 'presents the case of Jewish professed',
            },
          ],
        },
      },
    ],
  },
  {
    verse: 'John 10:28',
    topic: 'They shall never perish',
    plain:
      'Jesus gives his sheep eternal life; they will never perish, and nobody will snatch them out of his hand.',
    simple: 'Jesus holds on to us, and nobody can pull us away from him.',
    full: 'At the feast of dedication Jesus is asked whether he is the Christ. Those who ask do not believe, he says, because they are not his sheep. His sheep hear his voice and follow him, and he holds them. Is the promise for all who ever believed, or for those who go on following?',
    supporting: [
      {
        ref: 'John 10:27',
        note: '"My sheep hear my voice, and I know them, and they follow me".',
      },
      {
        ref: 'Romans 8:38-39',
        note: 'Nothing "shall be able to separate us from the love of God".',
      },
    ],
    words: [
      {
        strongs: 'G622',
        split: 'To be lost or destroyed.',
      },
      {
        strongs: 'G726',
        split: 'To seize and carry off, as the wolf does in verse 12.',
      },
    ],
    stakes: 'Whether a Christian can be certain of his final salvation.',
    question: 'Can one of Christ’s sheep be lost?',
    lineage:
      'Barnes takes the promise of all who are ever Christ’s; Wesley ties it to abiding in his love.',
    views: [
      {
        label: 'No sheep of Christ is ever lost',
        tag: 'kept for ever',
        summary: 'The safety of the sheep rests on the shepherd’s hand.',
        claim: {
          headline: 'The promise has no condition',
          explanation:
            'The life that he gives is eternal now. A life that could end would not be eternal, and a sheep that could wander out of his hand would not be safe in it.',
          evidence: [
            {
              ref: 'John 10:29',
              note: '"no man is able to pluck them out of my Father’s hand".',
            },
          ],
          quotations: [
            {
              work: 'barnes-matthew-to-acts',
              opening: 'This is spoken of all Christians',
            },
          ],
        },
      },
      {
        label: 'His sheep are those who follow him',
        tag: 'while they follow',
        summary: 'Nobody can take them from him, but they can cease to follow.',
        claim: {
          headline: 'The promise belongs to those who hear and follow',
          explanation:
            'No enemy is strong enough to steal a sheep. That none will leave is not said, and elsewhere Jesus tells his disciples to abide in him.',
          evidence: [
            {
              ref: 'John 15:6',
              note: '"If a man abide not in me, he is cast forth as a branch".',
            },
          ],
          quotations: [
            {
              work: 'wesley-matthew-to-acts',
              opening: 'Those whom, I know truly to love',
            },
          ],
        },
      },
    ],
  },
  {
    verse: '1 John 3:9',
    topic: 'Whosoever is born of God doth not commit sin',
    plain: 'Nobody who is born of God goes on sinning, because God’s seed stays in him.',
    simple: 'God’s children do not want to keep doing wrong.',
    full: 'John gives marks by which the children of God and those of the devil can be told apart. He has also written that whoever says he has no sin deceives himself. So what does he mean when he says that one born of God "cannot sin"?',
    supporting: [
      {
        ref: '1 John 1:8',
        note: '"If we say that we have no sin, we deceive ourselves".',
      },
      {
        ref: '1 John 5:18',
        note: '"whosoever is born of God sinneth not".',
      },
    ],
    words: [
      {
        strongs: 'G4160',
        split: 'To do or to practise; the Greek tense is one of going on.',
      },
      {
        strongs: 'G4690',
        split: 'God’s life, or his word, in the believer.',
      },
    ],
    stakes: 'Whether Christians can be free from sin in this life.',
    question: 'Can a child of God live without sin?',
    lineage:
      'Richard Hubberthorn and Thomas Danson disputed over it in 1659, Coppin and Rosewell in 1655.',
    views: [
      {
        label: 'God’s children can be free from sin',
        tag: 'free from sin',
        summary: 'The new birth takes away the power of sin, and John says so plainly.',
        claim: {
          headline: 'He does not say that they sin less',
          explanation:
            'Christ was shown to take away our sins. If his life rules in a person, sin does not; to plead for sin till death is to make the devil’s work stronger than God’s.',
          evidence: [
            {
              ref: '1 John 3:5',
              note: '"he was manifested to take away our sins; and in him is no sin".',
            },
          ],
          quotations: [
            {
              work: 'clarke-mark-to-revelation',
              opening: 'But the letter and spirit of God’s word',
              on: '1 John 3:3',
            },
          ],
        },
      },
      {
        label: 'God’s children do not live in sin',
        tag: 'no habit of sin',
        summary: 'They fall and are forgiven, but sin is no longer their trade.',
        claim: {
          headline: 'John speaks of a way of life',
          explanation:
            'He has told the same readers that they have sin, and an advocate when they sin. What a child of God cannot do is to go on in it as before.',
          word: {
            strongs: 'G4160',
            note: 'John speaks of one who does sin as others do a trade.',
          },
          evidence: [
            {
              ref: '1 John 2:1',
              note: '"And if any man sin, we have an advocate with the Father".',
            },
          ],
          quotations: [
            {
              work: 'deb-coppin-rosewell',
              opening: 'He that is born of God sineth not',
            },
          ],
        },
      },
    ],
  },
  {
    verse: 'Acts 13:48',
    topic: 'Ordained to eternal life',
    plain: 'The Gentiles are glad, and as many as were appointed to eternal life believe.',
    simple: 'Many people who were not Jews were happy to hear about Jesus, and believed.',
    full: 'In Antioch of Pisidia many Jews contradict Paul, and he turns to the Gentiles. They rejoice, and Luke adds who believed: as many as were "ordained to eternal life". Who ordained them, and when, he does not say.',
    supporting: [
      {
        ref: 'Acts 13:46',
        note: 'Those who refused "judge yourselves unworthy of everlasting life".',
      },
      {
        ref: 'Acts 16:14',
        note: 'The Lord opened Lydia’s heart, "that she attended".',
      },
    ],
    words: [
      {
        strongs: 'G5021',
        split: 'To put in order or to appoint; some take it here as "disposed".',
      },
      {
        strongs: 'G4100',
        split: 'What they did when they heard.',
      },
    ],
    stakes:
      'Whether people believe because God has chosen them, or are chosen because they believe.',
    question: 'Did they believe because God had ordained them, or because they were ready?',
    lineage: 'David Brown finds God’s decree in the verse; Wesley and Clarke do not.',
    views: [
      {
        label: 'God’s appointment comes first',
        tag: 'election',
        summary: 'Luke names the cause of their faith, not its result.',
        claim: {
          headline: 'The words cannot be turned round',
          explanation:
            'He does not say that those who believed were appointed, but that those who had been appointed believed.',
          word: {
            strongs: 'G5021',
            note: 'The form is passive, so someone else had appointed them.',
          },
          evidence: [
            {
              ref: 'Romans 8:30',
              note: '"whom he did predestinate, them he also called".',
            },
          ],
          quotations: [
            {
              work: 'jamieson-fausset-brown',
              opening: 'a very remarkable statement',
            },
          ],
        },
      },
      {
        label: 'Those who were set on eternal life believed',
        tag: 'readiness',
        summary: 'Luke sets willing hearers against others who thrust the word away.',
        claim: {
          headline: 'Nothing is said of a decree before time',
          explanation:
            'The word is not "foreordained". Two verses earlier others judge themselves unworthy of eternal life; these were set upon it, and believed.',
          word: {
            strongs: 'G5021',
            note: 'It is also used of people who set themselves to something, as in 1 Corinthians 16:15.',
          },
          evidence: [
            {
              ref: '1 Corinthians 16:15',
              note: 'A family "have addicted themselves to the ministry of the saints", with the same verb.',
            },
          ],
          quotations: [
            {
              work: 'wesley-matthew-to-acts',
              opening: 'He is not speaking of what was done',
            },
            {
              work: 'clarke-mark-to-revelation',
              opening: 'which includes no idea of pre-ordination',
            },
          ],
        },
      },
    ],
  },
  {
    verse: '1 Corinthians 15:22',
    topic: 'In Christ shall all be made alive',
    plain: 'As everyone dies in Adam, so everyone will be made alive in Christ.',
    simple: 'Everyone dies. Because of Jesus, the dead will live again.',
    full: 'Some in Corinth deny the resurrection. Paul answers with Christ, the first of the harvest. Adam brought death, and Christ brings life; each has his all. Whether the second all is as wide as the first, and what being made alive includes, is disputed.',
    supporting: [
      {
        ref: 'Romans 5:18',
        note: 'By one the free gift came "upon all men unto justification of life".',
      },
      {
        ref: '1 Corinthians 15:23',
        note: '"afterward they that are Christ’s at his coming".',
      },
    ],
    words: [
      {
        strongs: 'G2227',
        split: 'To give life; of raising the dead, and of the life that Christ gives.',
      },
      {
        strongs: 'G3956',
        split: 'Twice in one verse: the same people, or not?',
      },
    ],
    stakes: 'Whether in the end everyone will be saved.',
    question: 'Does Paul promise salvation to all who died in Adam?',
    lineage:
      'Coppin in 1655 and Ballou in 1810 found everyone’s salvation here; Fort kept it to the resurrection.',
    views: [
      {
        label: 'All who are lost in Adam are saved in Christ',
        tag: 'all are saved',
        summary: 'The cure is as wide as the disease.',
        claim: {
          headline: 'One all is as large as the other',
          explanation:
            'Nobody limits the first half of the sentence. Christ would have done less good than Adam did harm, if he did not win back all that Adam lost.',
          evidence: [
            {
              ref: 'Romans 5:20',
              note: '"where sin abounded, grace did much more abound".',
            },
          ],
          quotations: [
            {
              work: 'deb-coppin-rosewell',
              opening: 'then as in Adam all die',
            },
          ],
        },
      },
      {
        label: 'All are raised, or all who are in Christ',
        tag: 'resurrection',
        summary: 'Paul speaks of bodies that rise, and not of everyone’s bliss.',
        claim: {
          headline: 'The chapter is about resurrection',
          explanation:
            'The question was whether the dead rise. They will, and then comes judgment; Paul goes on to speak only of those who are Christ’s.',
          evidence: [
            {
              ref: 'John 5:29',
              note: 'Some rise "unto the resurrection of life" and some "unto the resurrection of damnation".',
            },
          ],
          quotations: [
            {
              work: 'deb-fort-grantham',
              opening: 'for he speaks here only of the resurrection',
            },
          ],
        },
      },
    ],
  },
];
