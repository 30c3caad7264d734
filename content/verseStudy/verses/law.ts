/*
 * Supplies a fixed list of disputed verses on whether the sabbath and the law of Moses bind
 * Christians, again as data with no logic. Each entry poses one question and lets two views answer
 * it, each with its own argument, evidence and quotations. One debate, deb-ives-sabbatarians, is
 * quoted in every entry and often on both sides, so the work alone does not show which view a
 * quotation supports; its place under a view does. The type import is erased on compiling and
 * leaves only the array at run time.
 */
import type { DisputedVerse } from '../disputedVerse';

/**
 * The order of views carries no fixed side: Colossians 2:16 opens with "not binding", Exodus 20:10
 * with "binds everyone", so the tag and not the index tells the position. Glosses belong to their
 * verse: G4521 may mean other days of rest or the week under Colossians 2:16, but only the weekly
 * day under Mark 2:27, so merging them by number would lose meaning. Under Matthew 5:17 both views
 * use G4137 with opposite notes. Each verse names a single verse, while a ref may be a range such
 * as Leviticus 23:37-38. Curly apostrophes inside the text keep these single-quoted strings from
 * ending early.
 */
export const LAW: readonly DisputedVerse[] = [
  {
    verse: 'Colossians 2:16',
    topic: 'Judged over sabbath days',
    plain:
      'Nobody is to judge the Colossians over food and drink, or over a feast, a new moon or a sabbath.',
    simple: 'Do not let people judge you about food or special days.',
    full: 'Teachers in Colossae press rules about food and days on the church. Paul calls them a shadow, and Christ the body that throws it. Is the weekly sabbath one of these shadows, or only the yearly feast days that had the same name?',
    supporting: [
      {
        ref: 'Colossians 2:17',
        note: 'They are "a shadow of things to come; but the body is of Christ".',
      },
      {
        ref: 'Galatians 4:10',
        note: '"Ye observe days, and months, and times, and years."',
      },
    ],
    words: [
      {
        strongs: 'G4521',
        split: 'The weekly sabbath, other days of rest, or the week.',
      },
      {
        strongs: 'G4639',
        split: 'A shadow, as against the body that casts it.',
      },
    ],
    stakes: 'Whether Christians must keep the seventh day.',
    question: 'Does Paul set Christians free from the weekly sabbath?',
    lineage: 'Jeremiah Ives argued from it against Matthew Coppinger in 1659.',
    views: [
      {
        label: 'The weekly sabbath is among the shadows',
        tag: 'not binding',
        summary: 'Feasts, new moons and sabbaths are the whole Jewish calendar.',
        claim: {
          headline: 'The three always go together',
          explanation:
            'Wherever the Old Testament names feasts, new moons and sabbaths in one breath, the sabbath is the weekly one. Paul calls it a shadow, and nobody is bound to a shadow when the body has come.',
          evidence: [
            {
              ref: '1 Chronicles 23:31',
              note: 'Burnt offerings are brought "in the sabbaths, in the new moons, and on the set feasts".',
            },
          ],
          quotations: [
            {
              work: 'deb-ives-sabbatarians',
              opening: 'Wheresoever this word sabbaths is mentioned',
            },
          ],
        },
      },
      {
        label: 'Paul means the ceremonial sabbaths',
        tag: 'still binding',
        summary: 'Israel had yearly sabbaths, and these are the shadows.',
        claim: {
          headline: 'The weekly sabbath is older than the shadows',
          explanation:
            'It was given at the creation, before there was sin or sacrifice, and stands in the Ten Commandments. Leviticus keeps the Lord’s sabbaths apart from the feast days, which were called sabbaths as well.',
          word: {
            strongs: 'G4521',
            note: '"Days" is added by the translators; the Greek has "sabbaths".',
          },
          evidence: [
            {
              ref: 'Leviticus 23:37-38',
              note: 'The feasts are kept "Beside the sabbaths of the LORD".',
            },
          ],
          quotations: [
            {
              work: 'deb-ives-sabbatarians',
              opening: 'the word days is put in',
            },
            {
              work: 'jamieson-fausset-brown',
              opening: 'The weekly sabbath rests on a more',
            },
          ],
        },
      },
    ],
  },
  {
    verse: 'Romans 14:5',
    topic: 'One day above another',
    plain:
      'One person thinks one day more important than another, and another thinks all days alike; each should be sure in his own mind.',
    simple: 'Some people keep special days, and some do not. Be kind to each other about it.',
    full: 'The Christians in Rome differ over food and days. Paul does not settle who is right: each is to act for the Lord, and nobody is to despise the other. He does not say which days he means.',
    supporting: [
      {
        ref: 'Romans 14:6',
        note: '"He that regardeth the day, regardeth it unto the Lord".',
      },
      {
        ref: 'Colossians 2:16',
        note: 'Nobody is to judge them over such days.',
      },
    ],
    words: [
      {
        strongs: 'G2250',
        split: 'Any day; the sabbath is not named.',
      },
      {
        strongs: 'G2919',
        split: 'To judge one thing better than another.',
      },
    ],
    stakes: 'Whether keeping a weekly day of rest is a matter of conscience.',
    question: 'Is the weekly sabbath among the days that each may treat as he thinks right?',
    lineage: 'Jeremiah Ives and Thomas Tillam read the verse against each other in 1659.',
    views: [
      {
        label: 'Every day is left free',
        tag: 'free conscience',
        summary: 'What is left to each one’s mind cannot be a command.',
        claim: {
          headline: 'Paul makes no exception',
          explanation:
            'If some may hold every day alike, nobody is bound to hold one above the others. Where God has set no limit to general words, we have no right to set one.',
          evidence: [
            {
              ref: 'Galatians 4:9-10',
              note: 'Paul is troubled when Gentile converts begin to observe "days".',
            },
          ],
          quotations: [
            {
              work: 'deb-ives-sabbatarians',
              opening: 'But believing Gentiles, by an Apostolical',
            },
          ],
        },
      },
      {
        label: 'Only common days are meant',
        tag: 'sabbath excepted',
        summary:
          'The question was about fasts and feasts, not about a day of the Ten Commandments.',
        claim: {
          headline: 'Every day can mean every ordinary day',
          explanation:
            'Israel gathered manna "every day", and yet not on the sabbath. If no day were excepted, the first day of the week would fall as well, which most who use this verse would not grant.',
          evidence: [
            {
              ref: 'Exodus 16:4-5',
              note: 'The people gather "every day", and on the sixth day for two.',
            },
          ],
          quotations: [
            {
              work: 'deb-ives-sabbatarians',
              opening: 'the 7th day is not included',
            },
          ],
        },
      },
    ],
  },
  {
    verse: 'Mark 2:27',
    topic: 'The sabbath was made for man',
    plain: 'The sabbath was made for people, and not people for the sabbath.',
    simple: 'God gave us a day of rest to help us.',
    full: 'The disciples pick ears of corn on the sabbath, and the Pharisees object. Jesus reminds them of David, who ate the holy bread when he was hungry, and adds what the sabbath is for. Is "man" the whole of mankind, so that the day is for everybody?',
    supporting: [
      {
        ref: 'Mark 2:28',
        note: '"Therefore the Son of man is Lord also of the sabbath."',
      },
      {
        ref: 'Genesis 2:3',
        note: '"And God blessed the seventh day, and sanctified it".',
      },
    ],
    words: [
      {
        strongs: 'G444',
        split: 'A human being; with the article it can mean mankind.',
      },
      {
        strongs: 'G4521',
        split: 'The weekly day of rest.',
      },
    ],
    stakes: 'Whether the sabbath was for Israel only.',
    question: 'Does Jesus say that the sabbath was given to all mankind?',
    lineage:
      'Thomas Tillam, Peter Chamberlen and Jeremiah Ives argued over the word "man" in 1659.',
    views: [
      {
        label: 'It was made for all mankind',
        tag: 'for everyone',
        summary: 'Jesus does not say that it was made for the Jew.',
        claim: {
          headline: 'Man means man',
          explanation:
            'The sabbath goes back to the creation, when there was no Jew or Gentile. What was made for man remains as long as there are men.',
          word: {
            strongs: 'G444',
            note: 'It is the common word for a human being of any nation.',
          },
          evidence: [
            {
              ref: 'Genesis 2:2-3',
              note: 'God rested on the seventh day and blessed it, long before Israel.',
            },
          ],
          quotations: [
            {
              work: 'deb-ives-sabbatarians',
              opening: 'the word in Greek is',
            },
          ],
        },
      },
      {
        label: 'Jesus tells what it is for, not who must keep it',
        tag: 'a gift, not a command',
        summary: 'The day serves people’s need, and that is the whole point.',
        claim: {
          headline: 'There is no command in the verse',
          explanation:
            'Jesus defends hungry men against a hard rule. That the day was a benefit does not tell who was bound to it, and it was to Israel that it was given as a sign.',
          evidence: [
            {
              ref: 'Exodus 31:16-17',
              note: '"It is a sign between me and the children of Israel for ever".',
            },
          ],
          quotations: [
            {
              work: 'deb-ives-sabbatarians',
              opening: 'there is neither a command to all men',
            },
          ],
        },
      },
    ],
  },
  {
    verse: 'Hebrews 4:9',
    topic: 'A rest for the people of God',
    plain: 'So there is still a rest for the people of God.',
    simple: 'God has a rest waiting for his people.',
    full: 'Israel came into the land under Joshua, and yet David long afterwards still speaks of a rest to enter. So a rest remains, the writer says, and for this rest he takes a word made from "sabbath". Is it a day to keep, or what the day pointed to?',
    supporting: [
      {
        ref: 'Hebrews 4:10',
        note: 'Whoever enters God’s rest "hath ceased from his own works, as God did from his".',
      },
      {
        ref: 'Psalms 95:11',
        note: 'God swore "that they should not enter into my rest".',
      },
    ],
    words: [
      {
        strongs: 'G4520',
        split: 'Only here in the New Testament: a sabbath rest, or the keeping of a sabbath.',
      },
    ],
    stakes: 'Whether the New Testament commands the sabbath.',
    question: 'Does the writer leave Christians a sabbath day to keep?',
    lineage: 'Matthew Coppinger and Jeremiah Ives disputed over the word in 1659.',
    views: [
      {
        label: 'A sabbath remains to be kept',
        tag: 'a day to keep',
        summary: 'He could have said "rest" again, and chose a word for keeping the sabbath.',
        claim: {
          headline: 'The change of word is deliberate',
          explanation:
            'Before this verse he has another word for rest. Now he says that a keeping of sabbath is left for God’s people, and he has just recalled the seventh day of the creation.',
          word: {
            strongs: 'G4520',
            note: 'The margin of the King James Version has "keeping of a sabbath".',
          },
          evidence: [
            {
              ref: 'Hebrews 4:4',
              note: '"And God did rest the seventh day from all his works."',
            },
          ],
          quotations: [
            {
              work: 'deb-ives-sabbatarians',
              opening: 'there remaineth a keeping of a sabbath',
            },
          ],
        },
      },
      {
        label: 'The rest is God’s own, in Christ and in heaven',
        tag: 'heavenly rest',
        summary: 'It is a rest that Joshua could not give, and the weekly sabbath Israel had.',
        claim: {
          headline: 'Israel kept the seventh day and lacked this rest',
          explanation:
            'If the weekly sabbath were meant, it would not still be to come in David’s time. The rest is entered by faith, and fully when our work is done.',
          evidence: [
            {
              ref: 'Hebrews 4:8',
              note: 'If Joshua had given them rest, David would not "have spoken of another day".',
            },
          ],
          quotations: [
            {
              work: 'deb-ives-sabbatarians',
              opening: 'the rest here spoken of',
            },
          ],
        },
      },
    ],
  },
  {
    verse: 'James 2:10',
    topic: 'Guilty of all',
    plain: 'Whoever keeps the whole law but fails in one point is guilty of breaking all of it.',
    simple: 'If we break even one of God’s rules, we have broken his law.',
    full: 'The readers give the rich man the good seat and the poor man the floor. That breaks the royal law of love for one’s neighbour, and James will not let it pass as a small thing, for one lawgiver stands behind every command. He names two of the Ten Commandments.',
    supporting: [
      {
        ref: 'James 2:8',
        note: 'The royal law is, "Thou shalt love thy neighbour as thyself".',
      },
      {
        ref: 'James 2:12',
        note: 'They will be judged "by the law of liberty".',
      },
    ],
    words: [
      {
        strongs: 'G3551',
        split: 'The law of Moses, the Ten Commandments, or the law of liberty.',
      },
      {
        strongs: 'G3650',
        split: 'The whole, with all its parts.',
      },
    ],
    stakes: 'Whether Christians are under all Ten Commandments, the sabbath included.',
    question: 'Does James bind Christians to the whole of the Ten Commandments?',
    lineage: 'Peter Chamberlen and Jeremiah Ives argued over it in London in 1659.',
    views: [
      {
        label: 'All ten stand together',
        tag: 'ten commandments',
        summary: 'Whoever is bound to the whole is bound to each part.',
        claim: {
          headline: 'He quotes from the Ten',
          explanation:
            'James takes his examples from the Ten Commandments and calls the law whole. Nobody can take the fourth out and still call it so.',
          evidence: [
            {
              ref: 'James 2:11',
              note: 'He that said "Do not commit adultery, said also, Do not kill".',
            },
          ],
          quotations: [
            {
              work: 'deb-ives-sabbatarians',
              opening: 'If the ten Commandments are contained',
            },
          ],
        },
      },
      {
        label: 'James shows how the law works, not who is under it',
        tag: 'not under Moses',
        summary: 'Whoever wants to live by the law must keep all of it.',
        claim: {
          headline: 'The argument would prove too much',
          explanation:
            'The whole law has circumcision and sacrifices in it, and nobody binds Christians to these. James does not command the Ten; he speaks of the royal law, and of a law of liberty.',
          evidence: [
            {
              ref: 'Galatians 5:3',
              note: 'Whoever is circumcised "is a debtor to do the whole law".',
            },
          ],
          quotations: [
            {
              work: 'deb-ives-sabbatarians',
              opening: 'yet I do deny that they are required',
            },
          ],
        },
      },
    ],
  },
  {
    verse: 'Matthew 5:17',
    topic: 'Not to destroy the law, but to fulfil it',
    plain: 'Jesus has not come to do away with the law or the prophets, but to fulfil them.',
    simple: 'Jesus did not come to throw away God’s rules. He came to do all that they were about.',
    full: 'On the mountain Jesus teaches with an authority of his own, and so he first says where he stands towards the law. He fulfils it: he keeps it, or brings out its depth, or brings what it foretold. What this means for Christians and the law of Moses depends on the word.',
    supporting: [
      {
        ref: 'Matthew 5:18',
        note: 'No jot or tittle passes "till all be fulfilled".',
      },
      {
        ref: 'Romans 10:4',
        note: '"For Christ is the end of the law for righteousness to every one that believeth."',
      },
    ],
    words: [
      {
        strongs: 'G4137',
        split: 'To make full: to do, to complete, or to bring about what was promised.',
      },
      {
        strongs: 'G2647',
        split: 'To pull down, as one does a house.',
      },
    ],
    stakes: 'Whether the law of Moses, or a part of it, binds Christians.',
    question: 'Does the law stay in force after Christ has fulfilled it?',
    lineage:
      'It was quoted for the sabbath in the disputes of 1659; Wesley refers it to the moral law.',
    views: [
      {
        label: 'The moral law stands for ever',
        tag: 'still in force',
        summary: 'Christ confirms the commandments and shows how deep they go.',
        claim: {
          headline: 'He makes the commands stricter',
          explanation:
            'Jesus goes on to forbid anger as well as murder. He who destroys nothing cannot have set aside the Ten Commandments; what ended are the sacrifices, which he was himself.',
          word: {
            strongs: 'G4137',
            note: 'To fulfil a law is to do what it says.',
          },
          evidence: [
            {
              ref: 'Matthew 5:19',
              note: 'Whoever breaks "one of these least commandments" will be called least.',
            },
          ],
          quotations: [
            {
              work: 'wesley-matthew-to-acts',
              opening: 'I am not come to destroy',
            },
          ],
        },
      },
      {
        label: 'What is fulfilled has reached its end',
        tag: 'fulfilled in Christ',
        summary: 'The law was to last until all was fulfilled, and he fulfilled it.',
        claim: {
          headline: 'Every jot, or none',
          explanation:
            'The verse makes no difference between moral and ceremonial law. If it keeps the sabbath in force, it keeps every jot, and sacrifices too; but Christ has done what it asked and brought what it promised.',
          word: {
            strongs: 'G4137',
            note: 'Matthew says it of prophecies that have come true.',
          },
          evidence: [
            {
              ref: 'Luke 24:44',
              note: 'All that is written in the law "must be fulfilled" concerning him.',
            },
          ],
          quotations: [
            {
              work: 'deb-ives-sabbatarians',
              opening: 'both which texts have been denyed',
            },
          ],
        },
      },
    ],
  },
  {
    verse: 'Exodus 20:10',
    topic: 'The seventh day is the sabbath',
    plain:
      'The seventh day is a sabbath to the LORD, on which neither you nor your household, your cattle or the stranger with you may work.',
    simple: 'Rest on the seventh day, and let everyone who works for you rest too.',
    full: 'The fourth commandment gives a whole household its rest and names the stranger within the gates. Its ground is God’s own rest after the creation. In Deuteronomy another ground stands in its place: that Israel had been a slave in Egypt.',
    supporting: [
      {
        ref: 'Deuteronomy 5:15',
        note: 'Israel is to "remember that thou wast a servant in the land of Egypt".',
      },
      {
        ref: 'Genesis 2:3',
        note: 'God blessed the seventh day.',
      },
    ],
    words: [],
    stakes: 'Whether all people are to keep the seventh day.',
    question: 'Does the commandment bind Gentiles?',
    lineage:
      'Chamberlen and Ives argued over the stranger in 1659, Littlejohn and an editor over the day in 1873.',
    views: [
      {
        label: 'It was commanded to strangers too',
        tag: 'binds everyone',
        summary: 'God did not give the sabbath to Israel alone.',
        claim: {
          headline: 'The stranger is a Gentile',
          explanation:
            'The stranger within the gates had to rest as well, so Gentiles were under the commandment from the first. Its ground is the creation, and that concerns everybody.',
          evidence: [
            {
              ref: 'Isaiah 56:6',
              note: '"the sons of the stranger" are promised a blessing if they keep the sabbath.',
            },
          ],
          quotations: [
            {
              work: 'deb-ives-sabbatarians',
              opening: 'That which is commanded for Strangers',
            },
          ],
        },
      },
      {
        label: 'It was given to Israel and those who joined it',
        tag: 'given to Israel',
        summary: 'The stranger within the gates had come to live under Israel’s law.',
        claim: {
          headline: 'He was a proselyte',
          explanation:
            'The old Greek version has the word "proselyte" here. Of Gentiles outside the gates nothing is said, and when the apostles wrote to Gentile Christians they did not lay the sabbath on them.',
          evidence: [
            {
              ref: 'Acts 15:28-29',
              note: '"no greater burden than these necessary things", and the sabbath is not one of them.',
            },
          ],
          quotations: [
            {
              work: 'deb-ives-sabbatarians',
              opening: 'If by stranger, you mean only',
            },
          ],
        },
      },
    ],
  },
];
