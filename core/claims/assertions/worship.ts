/*
 * Lists the claims about what Christians did when they met: singing, assembling, giving, praying
 * and teaching. Each record pairs a statement with typed evidence, and evaluate turns that
 * evidence into an earned level which must hold up the level the record states. The references are
 * also the way back from a verse to its claims, through claimsForVerse, whichever side of the
 * argument they stand on. Editing a reference can thus change both the weight of a claim and the
 * result of a verse search.
 */
import type { Assertion } from '../assertion';

/**
 * The tests depend on single entries here. Acts 2:46 must stay in the counterevidence of
 * first_day_meeting, since the verse search expects it there. All three sayings of
 * orderly_assembly come from 1 Corinthians 14, and it states 'high': in the test table two sayings
 * from one chapter earn high, while a second chapter lifts the level to very_high. In
 * singing_alone silence stands on both sides, with empty refs each time, and geographic is empty
 * too, so code that reads these arrays must not count on a first element.
 */
export const WORSHIP: readonly Assertion[] = [
  {
    id: 'singing_together',
    claim: 'Christians sang psalms, hymns and spiritual songs',
    domain: 'worship',
    subdomain: 'singing',
    confidence: 'very high',
    evidence: [
      {
        type: 'explicit',
        refs: ['Ephesians 5:19'],
        notes: 'They speak to one another "in psalms and hymns and spiritual songs".',
      },
      {
        type: 'explicit',
        refs: ['Colossians 3:16'],
        notes:
          'They teach and admonish one another by singing, "with grace in your hearts to the Lord".',
      },
      {
        type: 'explicit',
        refs: ['1 Corinthians 14:15'],
        notes: '"I will sing with the spirit, and I will sing with the understanding also."',
      },
      {
        type: 'example',
        refs: ['Acts 16:25'],
        notes: 'Paul and Silas "prayed, and sang praises unto God" in prison.',
      },
    ],
    geographic: ['Ephesus', 'Colossae', 'Corinth', 'Philippi'],
  },
  {
    id: 'singing_alone',
    claim: 'The church’s music was singing, without instruments',
    domain: 'worship',
    subdomain: 'singing',
    confidence: 'medium',
    evidence: [
      {
        type: 'pattern',
        refs: ['Ephesians 5:19', 'Colossians 3:16', '1 Corinthians 14:15', 'James 5:13'],
        notes: 'Wherever Christians are told of music, they are told to sing.',
      },
      {
        type: 'necessary_inference',
        refs: ['Hebrews 13:15'],
        notes:
          'The sacrifice of praise is "the fruit of our lips", and so an offering of the voice.',
      },
      {
        type: 'silence',
        refs: [],
        notes: 'No instrument is mentioned in any account of a congregation’s worship.',
      },
    ],
    counterevidence: [
      {
        type: 'silence',
        refs: [],
        notes: 'Nor does any passage of the New Testament forbid instruments.',
      },
      {
        type: 'example',
        refs: ['Revelation 5:8', 'Revelation 14:2-3'],
        notes: 'In the visions of heaven there are harps beside the new song.',
      },
    ],
    geographic: [],
  },
  {
    id: 'first_day_meeting',
    claim: 'Christians met on the first day of the week',
    domain: 'worship',
    subdomain: 'assembly',
    confidence: 'medium',
    evidence: [
      {
        type: 'example',
        refs: ['Acts 20:7'],
        notes:
          'At Troas "upon the first day of the week" the disciples "came together to break bread".',
      },
      {
        type: 'necessary_inference',
        refs: ['1 Corinthians 16:1-2'],
        notes:
          'Everyone in Corinth is to lay money by "Upon the first day of the week", as in Galatia; a meeting on that day would explain it.',
      },
      {
        type: 'pattern',
        refs: ['John 20:19', 'John 20:26'],
        notes:
          'The risen Jesus comes to his gathered disciples on the first day, and again "after eight days".',
      },
    ],
    counterevidence: [
      {
        type: 'example',
        refs: ['Acts 2:46'],
        notes: 'The first believers were "daily with one accord in the temple".',
      },
    ],
    geographic: ['Troas', 'Corinth', 'Galatia'],
  },
  {
    id: 'keep_meeting',
    claim: 'Christians are not to give up meeting together',
    domain: 'worship',
    subdomain: 'assembly',
    confidence: 'high',
    evidence: [
      {
        type: 'explicit',
        refs: ['Hebrews 10:24-25'],
        notes: '"Not forsaking the assembling of ourselves together, as the manner of some is".',
      },
      {
        type: 'example',
        refs: ['Acts 2:42'],
        notes:
          'The first converts "continued stedfastly in the apostles’ doctrine and fellowship".',
      },
      {
        type: 'pattern',
        refs: ['Acts 11:26', 'Acts 14:27', '1 Corinthians 14:23'],
        notes: 'The church in Antioch and the church in Corinth come together.',
      },
    ],
    geographic: ['Jerusalem', 'worldwide'],
  },
  {
    id: 'orderly_assembly',
    claim: 'All in the assembly is to be orderly and to build up',
    domain: 'worship',
    subdomain: 'assembly',
    confidence: 'high',
    evidence: [
      {
        type: 'explicit',
        refs: ['1 Corinthians 14:26'],
        notes:
          'Of all that each one brings to the meeting: "Let all things be done unto edifying."',
      },
      {
        type: 'explicit',
        refs: ['1 Corinthians 14:40'],
        notes: '"Let all things be done decently and in order."',
      },
      {
        type: 'explicit',
        refs: ['1 Corinthians 14:27-33'],
        notes: 'Speakers take turns, "For God is not the author of confusion, but of peace".',
      },
    ],
    geographic: ['Corinth'],
  },
  {
    id: 'free_giving',
    claim: 'Christians give freely, each as he is able',
    domain: 'worship',
    subdomain: 'giving',
    confidence: 'very high',
    evidence: [
      {
        type: 'explicit',
        refs: ['2 Corinthians 9:7'],
        notes:
          'Each gives as he has decided in his heart, "not grudgingly, or of necessity: for God loveth a cheerful giver".',
      },
      {
        type: 'explicit',
        refs: ['1 Corinthians 16:2'],
        notes: 'Everyone lays by in store "as God hath prospered him".',
      },
      {
        type: 'explicit',
        refs: ['2 Corinthians 8:12'],
        notes:
          'A gift is accepted "according to that a man hath, and not according to that he hath not".',
      },
      {
        type: 'example',
        refs: ['Acts 11:29'],
        notes: 'The disciples in Antioch send relief, "every man according to his ability".',
      },
    ],
    geographic: ['Corinth', 'Macedonia', 'Antioch'],
  },
  {
    id: 'common_prayer',
    claim: 'The church prayed together, and for all people',
    domain: 'worship',
    subdomain: 'prayer',
    confidence: 'very high',
    evidence: [
      {
        type: 'explicit',
        refs: ['1 Timothy 2:1-2'],
        notes:
          'Prayers and thanks are to be made "for all men; For kings, and for all that are in authority".',
      },
      {
        type: 'example',
        refs: ['Acts 4:24-31'],
        notes:
          'The company lifts its voice to God "with one accord" after the threats of the council.',
      },
      {
        type: 'example',
        refs: ['Acts 12:5'],
        notes:
          'While Peter is in prison, "prayer was made without ceasing of the church unto God for him".',
      },
      {
        type: 'example',
        refs: ['Acts 2:42'],
        notes: 'The first converts continue in the apostles’ teaching "and in prayers".',
      },
    ],
    geographic: ['Jerusalem', 'Ephesus'],
  },
  {
    id: 'reading_and_teaching',
    claim: 'Reading and teaching belong to the meetings of the church',
    domain: 'worship',
    subdomain: 'teaching',
    confidence: 'very high',
    evidence: [
      {
        type: 'explicit',
        refs: ['1 Timothy 4:13'],
        notes: 'Timothy is to "give attendance to reading, to exhortation, to doctrine".',
      },
      {
        type: 'explicit',
        refs: ['Colossians 4:16'],
        notes: 'Paul’s letter is to be "read also in the church of the Laodiceans".',
      },
      {
        type: 'explicit',
        refs: ['1 Thessalonians 5:27'],
        notes: 'The letter is to "be read unto all the holy brethren".',
      },
      {
        type: 'example',
        refs: ['Acts 20:7'],
        notes: 'When the disciples met at Troas, "Paul preached unto them".',
      },
    ],
    geographic: ['Ephesus', 'Colossae', 'Thessalonica', 'Troas'],
  },
];
