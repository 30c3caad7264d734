/*
 * Holds a fixed table of Bible verses about the church, its worship and its offices, each set out
 * as a dispute with two or three rival readings. An entry moves from retellings of the verse and
 * its context, through related passages and Greek words, to the question at issue, and then gives
 * each view a claim with its own evidence and quotations. Nothing is computed here: the module
 * exports one array, and the type import is erased on compiling, so loading it pulls in no other
 * module. Its strings use curly apostrophes, since a straight one would end a single-quoted
 * literal.
 */
import type { DisputedVerse } from '../disputedVerse';

/**
 * Entries don't follow Bible order (Acts 20:28 precedes Acts 20:7), so don't search them as a
 * sorted list. A claim may omit "word", but where present its Strong's number also stands in the
 * entry's "words": G1510 under Matthew 26:26 is in both. Leviticus 18:18 has an empty "words" and
 * no claim word. "work" alone doesn't pick out a quotation, because opposing views may share one,
 * as with deb-campion-fulke; "opening" tells them apart. "on" appears where the quoted comment
 * belongs to another verse, as Colossians 3:16 under Ephesians 5:19. The readonly type bars push
 * at compile time but freezes nothing at run time.
 */
export const CHURCH: readonly DisputedVerse[] = [
  {
    verse: 'Matthew 16:18',
    topic: 'Upon this rock',
    plain: 'Jesus calls Simon Peter, a rock, and says that on this rock he will build his church.',
    simple: 'Jesus said that he would build his church, and that nothing would ever beat it.',
    full: 'Peter has just confessed Jesus as the Christ, the Son of the living God. The answer plays on his name, which means a rock. The rock has been taken as Peter himself, as his confession, and as Christ.',
    supporting: [
      {
        ref: 'Ephesians 2:20',
        note: 'The church is built on "the apostles and prophets, Jesus Christ himself being the chief corner stone".',
      },
      {
        ref: '1 Corinthians 3:11',
        note: '"For other foundation can no man lay than that is laid, which is Jesus Christ."',
      },
    ],
    words: [
      {
        strongs: 'G4074',
        split: 'The apostle’s name; as a common word, a stone or a rock.',
      },
      {
        strongs: 'G4073',
        split: 'Rock or cliff; this is the word for what the church is built on.',
      },
    ],
    stakes: 'Whether the whole church has one visible head on earth.',
    question: 'Is Peter the rock on which the church is built?',
    lineage:
      'John Hart argued from this promise against John Rainolds in a conference that was printed in 1584.',
    views: [
      {
        label: 'The rock is Peter',
        tag: 'Peter’s primacy',
        summary: 'Christ gave Peter a name and an office, and the office lives on.',
        claim: {
          headline: 'The play on the name makes sense only so',
          explanation:
            'Jesus spoke Aramaic, in which the name and the rock are one word. He goes on to give Peter the keys. What Christ promised he also did, and a church that lasts needs a head that lasts.',
          word: {
            strongs: 'G4074',
            note: 'John 1:42 gives the Aramaic form of the name, Cephas.',
          },
          evidence: [
            {
              ref: 'John 21:17',
              note: 'Jesus tells Peter, "Feed my sheep."',
            },
          ],
          quotations: [
            {
              work: 'deb-hart-rainolds',
              opening: 'Christ did promise Peter',
            },
          ],
        },
      },
      {
        label: 'The rock is Christ, whom Peter confessed',
        tag: 'Christ alone',
        summary: 'The church rests on the Son of God, and on nobody else.',
        claim: {
          headline: 'No man can be the foundation',
          explanation:
            'A few verses later Jesus calls the same Peter "Satan". Peter himself calls Christ the living stone, and all the apostles receive the power to bind and loose.',
          word: {
            strongs: 'G4073',
            note: 'The word for the rock is not the form of Peter’s name.',
          },
          evidence: [
            {
              ref: 'Matthew 18:18',
              note: 'All the disciples hear, "Whatsoever ye shall bind on earth shall be bound in heaven".',
            },
            {
              ref: '1 Peter 2:4',
              note: 'Peter writes of Christ as "a living stone".',
            },
          ],
          quotations: [
            {
              work: 'henry-new-testament',
              opening: 'Let the architect do his part',
            },
          ],
        },
      },
    ],
  },
  {
    verse: 'Matthew 26:26',
    topic: 'This is my body',
    plain:
      'At supper Jesus takes bread, blesses and breaks it, and gives it to the disciples with the words: this is my body.',
    simple: 'Jesus shared bread with his friends, so that they would always remember him.',
    full: 'It is the night of his arrest. Jesus gives the bread and the cup of the Passover meal a new meaning in a few words. What he meant by "is" has divided churches that agree on much else.',
    supporting: [
      {
        ref: '1 Corinthians 10:16',
        note: 'The bread is "the communion of the body of Christ".',
      },
      {
        ref: 'Luke 22:19',
        note: 'Luke adds, "this do in remembrance of me".',
      },
    ],
    words: [
      {
        strongs: 'G4983',
        split: 'The body that is given and broken.',
      },
      {
        strongs: 'G1510',
        split: '"Is", which Greek can also use where we say "stands for".',
      },
    ],
    stakes: 'Whether Christ’s body is present in the bread.',
    question:
      'Does the bread become the body of Christ, does faith receive it there, or does the bread stand for it?',
    lineage:
      'Edmund Campion and William Fulke disputed over the sacrament in the Tower of London in 1581.',
    views: [
      {
        label: 'It is truly his body',
        tag: 'real presence',
        summary: 'Christ says what it is, and his word does what it says.',
        claim: {
          headline: 'The words are plain',
          explanation:
            'On the night before his death he was making a testament, and a testament is not written in riddles. He had said before that his flesh is food indeed, and let those go who could not bear it.',
          evidence: [
            {
              ref: 'John 6:55',
              note: '"For my flesh is meat indeed, and my blood is drink indeed."',
            },
          ],
          quotations: [
            {
              work: 'deb-campion-fulke',
              opening: 'I say there is really present',
            },
          ],
        },
      },
      {
        label: 'Whoever eats in faith receives him',
        tag: 'spiritual presence',
        summary:
          'So the Reformed churches teach: the bread stays bread, and with it Christ gives himself to faith.',
        claim: {
          headline: 'More than a picture, and yet no change of the bread',
          explanation:
            'Paul does not say that the bread is the body, nor that it only recalls it, but that it is a sharing in it. His body is in heaven, and the Spirit joins us to him there: the mouth receives bread, and faith receives Christ.',
          evidence: [
            {
              ref: '1 Corinthians 10:16',
              note: '"The bread which we break, is it not the communion of the body of Christ?"',
            },
          ],
          quotations: [
            {
              work: 'jamieson-fausset-brown',
              on: '1 Corinthians 10:16',
              opening: 'He who with faith partakes',
            },
            {
              work: 'deb-campion-fulke',
              opening: 'I proue there remaineth the substance',
            },
          ],
        },
      },
      {
        label: 'It stands for his body',
        tag: 'sign',
        summary: 'He sat before them in his body, and gave them bread.',
        claim: {
          headline: 'Scripture often speaks so',
          explanation:
            'He also said that he was a door and a vine. Paul goes on calling it bread when it is eaten, and it is taken in remembrance of one who is absent.',
          word: {
            strongs: 'G1510',
            note: 'In Matthew 13:38 it is used to explain a parable: "The field is the world".',
          },
          evidence: [
            {
              ref: '1 Corinthians 11:26',
              note: 'Paul says "as often as ye eat this bread".',
            },
          ],
          quotations: [
            {
              work: 'wesley-matthew-to-acts',
              opening: 'This bread is, that is, signifies',
            },
            {
              work: 'barnes-matthew-to-acts',
              opening: 'It is not meant that his body would be literally broken',
            },
          ],
        },
      },
    ],
  },
  {
    verse: '2 Timothy 3:16',
    topic: 'All scripture is inspired',
    plain:
      'All Scripture is breathed out by God and is useful for teaching and for training in what is right.',
    simple: 'The Bible comes from God, and it teaches us how to live.',
    full: 'Timothy has known the holy writings since he was a child. Paul says what they are and what they are good for. The Greek has no "is", and it can stand in two places: "all scripture is inspired and useful", or "all scripture that is inspired is also useful".',
    supporting: [
      {
        ref: '2 Timothy 3:15',
        note: 'Timothy has "known the holy scriptures" from a child.',
      },
      {
        ref: '2 Peter 1:21',
        note: '"holy men of God spake as they were moved by the Holy Ghost".',
      },
    ],
    words: [
      {
        strongs: 'G2315',
        split: '"God-breathed"; only here in the New Testament.',
      },
      {
        strongs: 'G1124',
        split: 'A writing; in the New Testament always of Scripture.',
      },
    ],
    stakes: 'Whether the verse says that every part of the Bible is inspired.',
    question: 'Does Paul say that all Scripture is inspired, or that what is inspired is useful?',
    lineage: 'Fausset keeps the common translation; Clarke changes it.',
    views: [
      {
        label: 'All Scripture is inspired',
        tag: 'all inspired',
        summary: 'Paul makes a statement about the whole of Scripture.',
        claim: {
          headline: 'The two words belong together',
          explanation:
            '"Inspired" and "useful" are joined by "and", so both are said of Scripture in the same way. To take one as a mere description is harsh Greek.',
          word: {
            strongs: 'G2315',
            note: 'It stands after the noun, side by side with "profitable".',
          },
          evidence: [
            {
              ref: 'Romans 15:4',
              note: '"whatsoever things were written aforetime were written for our learning".',
            },
          ],
          quotations: [
            {
              work: 'jamieson-fausset-brown',
              opening: 'All Scripture is God-inspired and therefore',
            },
          ],
        },
      },
      {
        label: 'Inspired Scripture is useful',
        tag: 'use in view',
        summary: 'Paul takes inspiration for granted and speaks of its use.',
        claim: {
          headline: 'Timothy needed no proof of inspiration',
          explanation:
            'He had learned that as a child. The sentence tells him what to do with the writings he has, which were those of the Old Testament.',
          word: {
            strongs: 'G1124',
            note: 'Without the article it can be "every writing".',
          },
          evidence: [
            {
              ref: '2 Timothy 3:17',
              note: 'The aim is that the man of God may be "furnished unto all good works".',
            },
          ],
          quotations: [
            {
              work: 'clarke-mark-to-revelation',
              opening: 'Every writing Divinely inspired',
            },
          ],
        },
      },
    ],
  },
  {
    verse: 'Acts 20:28',
    topic: 'Elders who are overseers',
    plain:
      'The elders are to watch over themselves and the whole flock, over which the Holy Spirit has made them overseers.',
    simple: 'Leaders should look after God’s people as a shepherd looks after his sheep.',
    full: 'On his way to Jerusalem Paul sends for the elders of the church in Ephesus and takes leave of them. Luke calls them elders; Paul tells them that they are overseers, which is the word for bishops. From this both sides of the long dispute on church government have argued.',
    supporting: [
      {
        ref: 'Titus 1:5-7',
        note: 'Paul passes from "elders" to "a bishop" in one sentence.',
      },
      {
        ref: 'Philippians 1:1',
        note: 'Paul greets "the bishops and deacons".',
      },
    ],
    words: [
      {
        strongs: 'G1985',
        split: 'One who watches over others; elsewhere the translators say "bishop".',
      },
      {
        strongs: 'G4245',
        split: 'An older man, and then the holder of an office.',
      },
    ],
    stakes: 'Whether the church should have bishops over its other ministers.',
    question: 'Are bishops and elders one office, or two?',
    lineage:
      'King Charles and Alexander Henderson exchanged papers on the question at Newcastle in 1646.',
    views: [
      {
        label: 'One office with two names',
        tag: 'elders alone',
        summary: 'The apostles knew no bishop who stood above the elders.',
        claim: {
          headline: 'The same men have both names',
          explanation:
            'Paul calls the elders of one city its overseers, and there are several of them. Peter and the letter to Titus speak in the same way. Any difference of rank came later.',
          word: {
            strongs: 'G1985',
            note: 'Paul says it to the elders whom he sent for in verse 17.',
          },
          evidence: [
            {
              ref: '1 Peter 5:1-2',
              note: 'Elders are to feed the flock, "taking the oversight thereof".',
            },
          ],
          quotations: [
            {
              work: 'deb-charles-henderson',
              opening: 'that Presbyter and Bishop are',
            },
            {
              work: 'barnes-matthew-to-acts',
              opening: 'This passage proves that the name',
            },
          ],
        },
      },
      {
        label: 'The office of bishop is more than the name',
        tag: 'bishops over elders',
        summary:
          'The names were shared at first, but the oversight of many was there from the start.',
        claim: {
          headline: 'Timothy and Titus stood above elders',
          explanation:
            'The apostles had charge of many churches, and handed it on. Titus ordained elders in every city, and Timothy received complaints against them. The church everywhere soon kept the name of bishop for those who did this work.',
          evidence: [
            {
              ref: 'Titus 1:5',
              note: 'Titus is to "ordain elders in every city".',
            },
            {
              ref: '1 Timothy 5:19',
              note: 'Timothy is told when to "receive" an accusation against an elder.',
            },
          ],
          quotations: [
            {
              work: 'deb-charles-henderson',
              opening: 'My taske, being to shew',
            },
          ],
        },
      },
    ],
  },
  {
    verse: 'Acts 20:7',
    topic: 'The breaking of bread on the first day',
    plain:
      'On the first day of the week the disciples at Troas come together to break bread, and Paul speaks to them until midnight.',
    simple: 'The Christians met on Sunday to share bread and to hear Paul.',
    full: 'Paul has waited seven days in Troas. On the last evening the disciples meet to break bread, and he talks through the night. Luke does not say how often they met so, or whether the breaking of bread was the Lord’s supper, a meal, or both.',
    supporting: [
      {
        ref: 'Acts 2:42',
        note: 'The first converts continued "in breaking of bread, and in prayers".',
      },
      {
        ref: '1 Corinthians 16:2',
        note: 'Money is laid by "Upon the first day of the week".',
      },
    ],
    words: [
      {
        strongs: 'G2806',
        split: 'To break bread: an ordinary meal, or the Lord’s supper.',
      },
      {
        strongs: 'G4521',
        split: 'Here the word for sabbath means "week".',
      },
    ],
    stakes: 'Whether the Lord’s supper belongs to every Sunday.',
    question: 'Does the verse show that the Lord’s supper was held every first day?',
    lineage:
      'Barnes and Clarke both think a weekly supper probable; Clarke adds that a common meal may have gone with it. Littlejohn, who kept the seventh day, sees a farewell that Paul had called.',
    views: [
      {
        label: 'It was the weekly Lord’s supper',
        tag: 'every week',
        summary: 'To break bread was the purpose of the meeting, and the day its usual day.',
        claim: {
          headline: 'The purpose is named',
          explanation:
            'Luke does not say that they happened to eat, but that they met for it. Paul had hurried on his journey and yet stayed seven days, which fits a meeting that came once a week.',
          word: {
            strongs: 'G2806',
            note: 'Paul uses the word for the Lord’s supper in 1 Corinthians 10:16.',
          },
          evidence: [
            {
              ref: 'Acts 20:6',
              note: 'At Troas "we abode seven days".',
            },
          ],
          quotations: [
            {
              work: 'barnes-matthew-to-acts',
              opening: 'It is probable that the apostles and early',
            },
            {
              work: 'clarke-mark-to-revelation',
              opening: 'To break bread—To break',
            },
          ],
        },
      },
      {
        label: 'It was one evening before a journey',
        tag: 'no rule',
        summary: 'Luke tells what happened once, and gives no rule.',
        claim: {
          headline: 'One case is not a command',
          explanation:
            'The church met that night because Paul was leaving in the morning. In Jerusalem bread was broken from house to house every day, and Paul writes "as often as", without naming a day.',
          word: {
            strongs: 'G2806',
            note: 'In Acts 27:35 Paul breaks bread at a meal on a ship.',
          },
          evidence: [
            {
              ref: 'Acts 2:46',
              note: 'They were "breaking bread from house to house".',
            },
            {
              ref: '1 Corinthians 11:26',
              note: '"For as often as ye eat this bread".',
            },
          ],
          quotations: [
            {
              work: 'deb-littlejohn-statesman',
              opening: 'To our mind, the inference',
            },
          ],
        },
      },
    ],
  },
  {
    verse: '1 Corinthians 14:34',
    topic: 'Women in the meetings of the church',
    plain: 'Women are to be silent in the churches, for they are not allowed to speak.',
    simple: 'Paul told the women to be quiet in the meeting.',
    full: 'The chapter brings order into meetings where many spoke at once. Speakers in tongues and prophets are told when to be silent, and then the women. Three chapters earlier Paul had spoken of women who pray and prophesy, and asked only that they cover their heads.',
    supporting: [
      {
        ref: '1 Corinthians 11:5',
        note: 'Paul speaks of "every woman that prayeth or prophesieth".',
      },
      {
        ref: '1 Timothy 2:12',
        note: '"But I suffer not a woman to teach, nor to usurp authority over the man".',
      },
    ],
    words: [
      {
        strongs: 'G4601',
        split:
          'The same word silences the speakers in tongues and the prophets in verses 28 and 30.',
      },
      {
        strongs: 'G2980',
        split: 'To speak; whether any speech or a certain kind is the question.',
      },
    ],
    stakes: 'Whether women may preach and pray aloud in church.',
    question: 'Does Paul forbid women all speaking in the meeting, or one kind of it?',
    lineage:
      'Henry’s Exposition would have women silent, and tells that some except those who are inspired. Clarke holds that only questioning and disputing are forbidden.',
    views: [
      {
        label: 'Women do not speak in the meeting',
        tag: 'silence',
        summary: 'The command is general and holds in all churches.',
        claim: {
          headline: 'Paul gives reasons that do not change',
          explanation:
            'He names the law, and the custom of all the churches of the saints. He sends women to their husbands with their questions, so that not even these are asked in the meeting.',
          word: {
            strongs: 'G4601',
            note: 'The speakers in tongues who are silenced are to say nothing at all.',
          },
          evidence: [
            {
              ref: '1 Corinthians 14:33-35',
              note: 'It is so "as in all churches of the saints".',
            },
          ],
          quotations: [
            {
              work: 'henry-new-testament',
              opening: 'For this reason women must be silent',
            },
          ],
        },
      },
      {
        label: 'Women are not to interrupt',
        tag: 'good order',
        summary: 'Paul stops a disorder and does not take back what he allowed.',
        claim: {
          headline: 'He has allowed women to prophesy',
          explanation:
            'Prophecy is for the church, and women prophesied. What he forbids is calling out questions and disputing, as the mention of husbands at home shows.',
          word: {
            strongs: 'G4601',
            note: 'The prophets too are silenced only while another speaks.',
          },
          evidence: [
            {
              ref: 'Acts 2:17',
              note: '"your sons and your daughters shall prophesy".',
            },
          ],
          quotations: [
            {
              work: 'clarke-mark-to-revelation',
              opening: 'It is evident from the context that the apostle',
            },
          ],
        },
      },
    ],
  },
  {
    verse: 'Ephesians 5:19',
    topic: 'Melody in the heart',
    plain:
      'Christians speak to one another in psalms, hymns and spiritual songs, singing and making music to the Lord in their hearts.',
    simple: 'Sing to God together, and mean it.',
    full: 'The readers are not to be drunk with wine but filled with the Spirit, and song is the first thing that follows. No instrument is mentioned. The verb for making melody once meant to pluck a string, and in the Greek Psalms it often goes with a harp.',
    supporting: [
      {
        ref: 'Colossians 3:16',
        note: 'They sing "with grace in your hearts to the Lord".',
      },
      {
        ref: 'James 5:13',
        note: '"Is any merry? let him sing psalms."',
      },
    ],
    words: [
      {
        strongs: 'G5567',
        split: 'First to pluck a string, then to play, then to sing praise.',
      },
      {
        strongs: 'G5568',
        split: 'A song of praise, and the name of the book of Psalms.',
      },
    ],
    stakes: 'Whether instruments belong in Christian worship.',
    question: 'Does making melody leave room for instruments?',
    lineage:
      'Clarke, on Colossians 3:16, complains of instruments in church. Spurgeon did without them, and did not call them unlawful.',
    views: [
      {
        label: 'The voice and the heart are the instruments',
        tag: 'singing only',
        summary: 'Paul asks for singing, and names where the music is made.',
        claim: {
          headline: 'He says what he wants',
          explanation:
            'The church is told to sing, here and in Colossians, and never to play. The strings that are to be touched are those of the heart.',
          word: {
            strongs: 'G5567',
            note: 'By Paul’s time the word was used of singing without a harp, as in James 5:13.',
          },
          evidence: [
            {
              ref: 'Hebrews 13:15',
              note: 'The sacrifice of praise is "the fruit of our lips".',
            },
          ],
          quotations: [
            {
              work: 'clarke-mark-to-revelation',
              opening: 'Melody, which is allowed to be the most proper',
              on: 'Colossians 3:16',
            },
          ],
        },
      },
      {
        label: 'Playing is not shut out',
        tag: 'instruments free',
        summary: 'Psalms were sung to instruments, and Paul asks for psalms.',
        claim: {
          headline: 'The words come from the Psalter',
          explanation:
            'The book of Psalms calls for harp and trumpet. In a letter that tells Christians to sing psalms, a ban on all that would have to be spoken.',
          word: {
            strongs: 'G5567',
            note: 'In the Greek Old Testament the word often stands beside a harp.',
          },
          evidence: [
            {
              ref: 'Psalms 150:3',
              note: '"praise him with the psaltery and harp".',
            },
          ],
          quotations: [
            {
              work: 'spurgeon-treasury-of-david',
              opening: 'We who do not believe these things to be expedient',
              on: 'Psalms 33:2',
            },
          ],
        },
      },
    ],
  },
  {
    verse: 'John 1:9',
    topic: 'The light that lights every man',
    plain: 'The true light, which gives light to everyone, was coming into the world.',
    simple: 'Jesus is like a light that shines for everyone.',
    full: 'John the Baptist was not the light but a witness to it. The true light "lighteth every man". The Quakers found their chief teaching here: that Christ gives every person a light that can lead him to God. Others read it of reason and conscience, or of the gospel.',
    supporting: [
      {
        ref: 'John 8:12',
        note: '"I am the light of the world".',
      },
      {
        ref: 'John 1:10',
        note: '"and the world knew him not".',
      },
    ],
    words: [
      {
        strongs: 'G5461',
        split: 'To give light, or to bring to light.',
      },
      {
        strongs: 'G5457',
        split: 'Light; in this Gospel a name for Christ.',
      },
    ],
    stakes: 'Whether people can come to God without the Bible.',
    question: 'Has every person a saving light from Christ within?',
    lineage: 'Richard Hubberthorn and Thomas Danson disputed over it in 1659.',
    views: [
      {
        label: 'Everyone has the light of Christ within',
        tag: 'inner light',
        summary:
          'Christ gives a measure of his light to every soul, and it leads to him if it is obeyed.',
        claim: {
          headline: 'The text says every man',
          explanation:
            'It does not say every Christian. The light shows a person his sin and draws him to God, also where no book or preacher has come.',
          evidence: [
            {
              ref: 'Titus 2:11',
              note: '"the grace of God that bringeth salvation hath appeared to all men".',
            },
          ],
          quotations: [
            {
              work: 'deb-danson-fisher',
              opening: 'The Scripture saies every man, and thou',
            },
          ],
        },
      },
      {
        label: 'Christ lights all who are enlightened',
        tag: 'light through the word',
        summary: 'Whoever has light has it from Christ, but not all have the light that saves.',
        claim: {
          headline: 'The next verses speak of darkness',
          explanation:
            'The world did not know him. So the light is that of reason and conscience, which all have, or that of the gospel, which shines on people of every nation.',
          evidence: [
            {
              ref: 'John 3:19',
              note: '"men loved darkness rather than light".',
            },
          ],
          quotations: [
            {
              work: 'deb-danson-fisher',
              opening: 'it must be either that Christ',
            },
          ],
        },
      },
    ],
  },
  {
    verse: '1 Timothy 3:2',
    topic: 'The husband of one wife',
    plain:
      'An overseer must be above reproach, the husband of one wife, sober, hospitable and able to teach.',
    simple: 'A church leader should be good, kind, faithful at home and able to teach.',
    full: 'Paul lists what a bishop must be. The third item is in Greek "a man of one woman". It has been read against having several wives, against a second marriage, and as a demand for faithfulness; and it was quoted in the debate on polygamy at Salt Lake City.',
    supporting: [
      {
        ref: 'Titus 1:6',
        note: 'An elder too is to be "the husband of one wife".',
      },
      {
        ref: '1 Timothy 5:9',
        note: 'A widow on the list has been "the wife of one man".',
      },
    ],
    words: [
      {
        strongs: 'G435',
        split: 'A man or a husband.',
      },
      {
        strongs: 'G1135',
        split: 'A woman or a wife.',
      },
    ],
    stakes: 'Who may be an elder: a widower who has married again, or one who was divorced?',
    question: 'Does Paul shut out men with several wives at once, or men who have married twice?',
    lineage: 'Clarke reads it against polygamy; Fausset against a second marriage.',
    views: [
      {
        label: 'One wife at a time',
        tag: 'no polygamy',
        summary: 'A bishop may not have more than one wife.',
        claim: {
          headline: 'It was a fault of the time',
          explanation:
            'Several wives, and easy divorce with a new marriage, were known among Jews and Gentiles. A second marriage after a death is nowhere called a fault.',
          evidence: [
            {
              ref: 'Romans 7:2',
              note: 'If the husband is dead, the wife "is loosed from the law of her husband".',
            },
          ],
          quotations: [
            {
              work: 'clarke-mark-to-revelation',
              opening: 'He should be a married man',
            },
          ],
        },
      },
      {
        label: 'Married only once',
        tag: 'no second marriage',
        summary: 'A bishop is to have been married no more than one time.',
        claim: {
          headline: 'The widow’s rule explains it',
          explanation:
            'She must have been "the wife of one man", and no woman had several husbands at once. So the same words about a man mean one marriage in a lifetime.',
          evidence: [
            {
              ref: '1 Timothy 5:9',
              note: 'The widow is to be "the wife of one man".',
            },
          ],
          quotations: [
            {
              work: 'jamieson-fausset-brown',
              opening: 'implies a woman married but once',
            },
          ],
        },
      },
    ],
  },
  {
    verse: 'Leviticus 18:18',
    topic: 'A wife to her sister',
    plain: 'A man must not marry his wife’s sister as a rival while his wife is alive.',
    simple: 'A man must not marry his wife’s sister while his wife is alive.',
    full: 'The chapter lists the relatives whom nobody may marry. This verse forbids to take "a wife to her sister". The words "a woman to her sister" can also be an idiom for "one to another", and the margin of the King James Version has "one wife to another".',
    supporting: [
      {
        ref: 'Genesis 29:30',
        note: 'Jacob, before this law, married two sisters.',
      },
      {
        ref: 'Genesis 2:24',
        note: '"and they shall be one flesh".',
      },
    ],
    words: [],
    stakes: 'Whether the law of Moses allowed a man more than one wife.',
    question: 'Does the verse forbid two sisters as wives, or any second wife?',
    lineage: 'It was the centre of the debate between Orson Pratt and J. P. Newman in 1870.',
    views: [
      {
        label: 'It forbids two sisters only',
        tag: 'sisters',
        summary: 'The text speaks of a sister, and the law allowed other second wives.',
        claim: {
          headline: 'The whole list is about kin',
          explanation:
            'Every verse before it in the list names a relative. Elsewhere the law gives rules for a man who has two wives, which it would not do if it forbade them.',
          evidence: [
            {
              ref: 'Deuteronomy 21:15',
              note: 'The law speaks of a man who "have two wives".',
            },
          ],
          quotations: [
            {
              work: 'deb-pratt-newman',
              opening: 'this, when literally translated',
            },
          ],
        },
      },
      {
        label: 'It forbids any second wife',
        tag: 'one wife',
        summary: 'The idiom means "one woman to another".',
        claim: {
          headline: 'The phrase is used of things that are joined',
          explanation:
            'Curtains and wings are coupled "a woman to her sister" in Hebrew, and nobody thinks of sisters. The reason given, that she would be vexed, holds of every rival wife.',
          evidence: [
            {
              ref: 'Exodus 26:3',
              note: 'The curtains are coupled "one to another", with the same idiom.',
            },
          ],
          quotations: [
            {
              work: 'deb-pratt-newman',
              opening: 'According to Dr. Edwards, the words',
            },
          ],
        },
      },
    ],
  },
];
