/*
 * Supplies a fixed list of disputed Bible verses on punishment, resurrection and the thousand
 * years, as plain data with no logic. Each entry moves from a restatement of the verse, through
 * its setting, related passages and Greek words, to one question, which two opposing views then
 * answer. Each view carries its own claim, and the claim holds the argument, the evidence and the
 * quotations, so a side can be read without the other. Entries share no objects; they touch only
 * through verse references written as text, as when Matthew 25:46 cites Daniel 12:2, which has its
 * own entry further down.
 */
import type { DisputedVerse } from '../disputedVerse';

/**
 * The annotation makes the compiler check every literal against the shared type and bars changes
 * through this name, but nothing is frozen at run time. Job 19:26 and Daniel 12:2 have an empty
 * words list, whereas a claim without a word leaves that property out, so readers must handle both
 * forms. Where a claim has a word, its number also stands in the entry's own words: G2198 and
 * G5507 under Revelation 20:4, one for each view. A work may repeat inside one quotations list, as
 * deb-osborne-coppin does under Daniel 12:2, so only work and opening together tell quotations
 * apart. Openings keep old spellings such as "wormes".
 */
export const LAST_THINGS: readonly DisputedVerse[] = [
  {
    verse: 'Matthew 25:46',
    topic: 'Everlasting punishment',
    plain:
      'Those on the left go away into eternal punishment, and the righteous into eternal life.',
    simple:
      'One day Jesus will judge everyone. Some will be punished, and some will live with God for ever.',
    full: 'The Son of man parts the nations as a shepherd parts sheep from goats, by what they did for the least of his brethren. The last sentence sets two ends side by side. The King James Version has "everlasting" for the one and "eternal" for the other, but the Greek word is the same.',
    supporting: [
      {
        ref: 'Daniel 12:2',
        note: 'Some wake "to everlasting life, and some to shame and everlasting contempt".',
      },
      {
        ref: 'Matthew 25:41',
        note: 'The fire was "prepared for the devil and his angels".',
      },
    ],
    words: [
      {
        strongs: 'G166',
        split: 'Of an age, or without end.',
      },
      {
        strongs: 'G2851',
        split: 'Punishment; some old writers on words say that it corrects.',
      },
    ],
    stakes: 'Whether the punishment of the lost will ever end.',
    question: 'Is the punishment without end?',
    lineage: 'Coppin and his opponents argued over it in 1655, Ballou and Walton in 1810.',
    views: [
      {
        label: 'It has no end',
        tag: 'without end',
        summary: 'One word measures the punishment and the life.',
        claim: {
          headline: 'Both last equally long',
          explanation:
            'If the life of the righteous never ends, neither does the punishment, for the two stand in one sentence and have one adjective. Who shortens the one shortens the other.',
          word: {
            strongs: 'G166',
            note: 'It is the word for the life of the righteous too.',
          },
          evidence: [
            {
              ref: 'Revelation 20:10',
              note: 'The torment is "day and night for ever and ever".',
            },
          ],
          quotations: [
            {
              work: 'wesley-matthew-to-acts',
              opening: 'Either therefore the punishment',
            },
            {
              work: 'barnes-matthew-to-acts',
              opening: 'That the word used here is the same',
            },
          ],
        },
      },
      {
        label: 'It lasts for an age and heals',
        tag: 'for an age',
        summary: 'God punishes to correct, and his purpose is to save.',
        claim: {
          headline: 'The word speaks of ages',
          explanation:
            'In Scripture everlasting covenants and priesthoods have come to an end. How long a thing lasts depends on what it is, and a punishment from a Father aims at the good of the punished.',
          word: {
            strongs: 'G166',
            note: 'It is formed from the word for an age.',
          },
          evidence: [
            {
              ref: 'Exodus 40:15',
              note: 'The priesthood of Aaron’s sons was to be "everlasting", and ended.',
            },
            {
              ref: '1 Timothy 4:10',
              note: 'God is "the Saviour of all men".',
            },
          ],
          quotations: [
            {
              work: 'deb-ballou-walton',
              opening: 'As the word everlasting is very',
            },
            {
              work: 'deb-coppin-rosewell',
              opening: 'the wicked shall have everlasting torment, but',
            },
          ],
        },
      },
    ],
  },
  {
    verse: 'John 5:28',
    topic: 'All that are in the graves',
    plain: 'The time is coming when all who are in the graves will hear the voice of the Son.',
    simple: 'One day Jesus will call, and everyone who has died will hear him.',
    full: 'Jesus has said that the hour "now is" when the dead hear his voice and live. Now he speaks of an hour that is coming, of graves, and of two kinds of resurrection. Most readers see a step from the spiritual to the bodily. In the 1650s some took both of the soul.',
    supporting: [
      {
        ref: 'John 5:25',
        note: '"the hour is coming, and now is, when the dead shall hear the voice of the Son of God".',
      },
      {
        ref: 'John 5:29',
        note: 'Those who did good and those who did evil come out.',
      },
    ],
    words: [
      {
        strongs: 'G3419',
        split: 'A tomb or a memorial.',
      },
      {
        strongs: 'G386',
        split: 'A standing up again.',
      },
    ],
    stakes: 'Whether the body will rise.',
    question: 'Will the dead come out of their graves in their bodies?',
    lineage:
      'John Osborne and Richard Coppin argued over it in a conference that was printed in 1651.',
    views: [
      {
        label: 'The dead will rise bodily',
        tag: 'bodily',
        summary: 'Graves hold bodies, and out of the graves they come.',
        claim: {
          headline: 'Jesus changes his words',
          explanation:
            'Of the first hour he says that it is now, and names no graves. Of this one he says only that it is coming. Those who rise have done good or evil, which is said of people who have lived and died.',
          word: {
            strongs: 'G3419',
            note: 'It is the word for the tomb of Lazarus in John 11:38.',
          },
          evidence: [
            {
              ref: 'John 11:43-44',
              note: 'Lazarus is called by a loud voice, and "came forth".',
            },
          ],
          quotations: [
            {
              work: 'deb-osborne-coppin',
              opening: 'He speaks of an hour to come',
            },
          ],
        },
      },
      {
        label: 'The graves are a state of the soul',
        tag: 'spiritual',
        summary: 'People lie buried in ignorance and sin until Christ’s voice wakes them.',
        claim: {
          headline: 'Scripture calls the living dead',
          explanation:
            'Paul writes to people who were dead in sins and have been raised with Christ. The grave is the darkness in which the soul lies, and Christ calls it out.',
          evidence: [
            {
              ref: 'Ephesians 2:5-6',
              note: 'God "hath raised us up together" with Christ.',
            },
          ],
          quotations: [
            {
              work: 'deb-osborne-coppin',
              opening: 'By grave is meant the state',
            },
          ],
        },
      },
    ],
  },
  {
    verse: 'Job 19:26',
    topic: 'In my flesh shall I see God',
    plain: 'After his skin has been destroyed, Job says, he will see God in his flesh.',
    simple: 'Job trusted that one day he would see God himself.',
    full: 'Job’s friends have given him up. He wishes his words were cut in rock, and then says that he knows that his redeemer lives. The Hebrew is hard: "in my flesh" can also be read as "from" or "without my flesh", and "worms" and "body" are added by the translators.',
    supporting: [
      {
        ref: 'Job 19:25',
        note: '"For I know that my redeemer liveth".',
      },
      {
        ref: 'Job 14:14',
        note: '"If a man die, shall he live again?"',
      },
    ],
    words: [],
    stakes: 'Whether the Old Testament knows of a resurrection.',
    question: 'Did Job expect to rise in his body after death?',
    lineage:
      'Walter Rosewell in 1655, and John Osborne before him, used the verse against Richard Coppin.',
    views: [
      {
        label: 'Job expects to rise',
        tag: 'resurrection',
        summary: 'After the worms have done their work, he will see God with his own eyes.',
        claim: {
          headline: 'He speaks of his body',
          explanation:
            'He says that he himself will see, and not another for him. His body had not yet been destroyed when he spoke, so the seeing lies beyond death.',
          evidence: [
            {
              ref: 'Job 19:27',
              note: '"mine eyes shall behold, and not another".',
            },
          ],
          quotations: [
            {
              work: 'deb-coppin-rosewell',
              opening: 'Though wormes destroy',
            },
            {
              work: 'deb-osborne-coppin',
              opening: 'Worms had not destroyed his body',
            },
          ],
        },
      },
      {
        label: 'Job saw God in this life',
        tag: 'in this life',
        summary: 'What he hoped for came before he died, and he says so himself.',
        claim: {
          headline: 'His own eye has seen God',
          explanation:
            'At the end of the book Job is alive, and tells God that his eye now sees him. So what he foretold in the dark came true in him. What had to be destroyed was his old self, and not a body in a grave.',
          evidence: [
            {
              ref: 'Job 42:5',
              note: '"but now mine eye seeth thee".',
            },
            {
              ref: 'Job 7:9',
              note: '"he that goeth down to the grave shall come up no more".',
            },
          ],
          quotations: [
            {
              work: 'deb-coppin-rosewell',
              opening: 'and the body that must be destroyed',
            },
          ],
        },
      },
    ],
  },
  {
    verse: 'Daniel 12:2',
    topic: 'They that sleep in the dust',
    plain:
      'Many who sleep in the dust of the earth will wake, some to everlasting life and some to everlasting shame.',
    simple: 'God will wake those who have died.',
    full: 'The vision ends with a time of trouble, in which those written in the book are delivered. Then many sleepers wake to two opposite ends. It is the clearest word on resurrection in the Old Testament, and yet it says "many", not all.',
    supporting: [
      {
        ref: 'John 5:28-29',
        note: 'Jesus speaks of two resurrections in like words.',
      },
      {
        ref: 'Isaiah 26:19',
        note: '"Awake and sing, ye that dwell in dust".',
      },
    ],
    words: [],
    stakes: 'Whether the dead will rise in their bodies for judgment.',
    question: 'Is the waking a resurrection of the dead, or an awakening of the living?',
    lineage:
      'John Osborne and Richard Coppin argued over the dust in a conference that was printed in 1651.',
    views: [
      {
        label: 'The dead wake from their graves',
        tag: 'bodily',
        summary: 'Sleep is death, and the dust is where the dead lie.',
        claim: {
          headline: 'Some wake to shame',
          explanation:
            'If the waking were a change of heart, nobody would wake to shame and contempt. The dust is that of the earth, to which Adam was to return.',
          evidence: [
            {
              ref: 'Genesis 3:19',
              note: '"for dust thou art, and unto dust shalt thou return".',
            },
          ],
          quotations: [
            {
              work: 'deb-osborne-coppin',
              opening: 'for some of those that are said here',
            },
            {
              work: 'deb-osborne-coppin',
              opening: 'But dust here cannot signifie man',
            },
          ],
        },
      },
      {
        label: 'People wake from ignorance',
        tag: 'spiritual',
        summary: 'The dust is the low state in which a soul lies until God shows himself.',
        claim: {
          headline: 'The prophets speak in pictures',
          explanation:
            'Isaiah tells Jerusalem to shake herself from the dust, and she was not dead. God wakes people when he shows them what lay hidden in them.',
          evidence: [
            {
              ref: 'Isaiah 52:2',
              note: '"Shake thyself from the dust; arise, and sit down, O Jerusalem".',
            },
          ],
          quotations: [
            {
              work: 'deb-osborne-coppin',
              opening: 'By the dust is meant the earth of mankind, or ignorance, in',
            },
          ],
        },
      },
    ],
  },
  {
    verse: 'Revelation 20:4',
    topic: 'They reigned with Christ a thousand years',
    plain:
      'John sees those who were killed for their witness to Jesus; they come to life and reign with Christ for a thousand years.',
    simple: 'Those who stay true to Jesus will live and be kings with him.',
    full: 'Satan is bound for a thousand years, and for as long the martyrs reign. After that come his last revolt and the judgment. No other chapter speaks of this reign of a thousand years, and how it stands to Christ’s return has divided readers from early times.',
    supporting: [
      {
        ref: 'Revelation 20:5',
        note: '"This is the first resurrection."',
      },
      {
        ref: '1 Corinthians 15:25',
        note: 'Christ "must reign, till he hath put all enemies under his feet".',
      },
    ],
    words: [
      {
        strongs: 'G2198',
        split: 'To live; here to live again.',
      },
      {
        strongs: 'G5507',
        split: 'A thousand; numbers in this book often have a meaning beyond the count.',
      },
    ],
    stakes: 'Whether Christ will reign on earth before the last judgment.',
    question:
      'Will there be a kingdom of a thousand years on earth after the resurrection of the saints?',
    lineage: 'Fausset expects a bodily first resurrection; Clarke takes the period as a picture.',
    views: [
      {
        label: 'The saints will rise and reign on earth',
        tag: 'a kingdom to come',
        summary: 'Christ returns first, and then the thousand years begin.',
        claim: {
          headline: 'Two resurrections, told in one way',
          explanation:
            'The rest of the dead live again after the thousand years, and everyone takes that of bodies. The first resurrection must then be one of bodies too.',
          word: {
            strongs: 'G2198',
            note: 'In the oldest manuscripts the word is the same for the martyrs and for the rest of the dead.',
          },
          evidence: [
            {
              ref: 'Revelation 20:5',
              note: '"But the rest of the dead lived not again until the thousand years were finished."',
            },
          ],
          quotations: [
            {
              work: 'jamieson-fausset-brown',
              opening: 'for as surely as',
            },
          ],
        },
      },
      {
        label: 'The thousand years are a picture',
        tag: 'a spiritual reign',
        summary: 'They stand for the long time in which Christ’s cause prevails.',
        claim: {
          headline: 'A book of symbols, and souls on thrones',
          explanation:
            'John sees souls, not bodies, and the chain and the dragon are no more literal than the number. Elsewhere the good and the bad rise at one hour.',
          word: {
            strongs: 'G5507',
            note: '"A thousand" often means a great number, as in Psalms 50:10.',
          },
          evidence: [
            {
              ref: 'John 5:28-29',
              note: 'There "all that are in the graves" come out in one hour.',
            },
          ],
          quotations: [
            {
              work: 'clarke-mark-to-revelation',
              opening: 'I am satisfied that this period',
            },
          ],
        },
      },
    ],
  },
];
