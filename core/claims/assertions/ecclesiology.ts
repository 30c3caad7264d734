/*
 * Holds the claims about the church itself: its elders and deacons, the bonds between
 * congregations, its unity and discipline, and its beginning and membership. Like the other
 * subject lists it is data alone, spread into the combined list, from which the passages for study
 * are collected. The claims on self-government, on men teaching and on the beginning at Pentecost
 * also carry counterevidence, and those texts are collected too. Only the claim about Pentecost
 * has "medium" confidence, and three of its four pieces of evidence are inferences. Related claims
 * stand side by side, and some share a subdomain, such as the three on eldership.
 */
import type { Assertion } from '../assertion';

/**
 * "Revelation 2-3" spans whole chapters, so code that reads `refs` cannot count on a colon, nor on
 * a first element, since the silence about a higher office has none. "Acts 20:17" and "Acts 20:28"
 * stand in one piece of evidence because the argument needs both: the first names the elders, the
 * second calls the same men overseers. "Acts 20:17" and "Philippians 1:1" each support two claims
 * but enter the study set once, whereas "1 Peter 5:1-2", "1 Peter 5:2" and "1 Peter 5:2-3" are
 * three entries. Notes also admit limits, as where the seven of Acts 6 are not called deacons.
 */
export const ECCLESIOLOGY: readonly Assertion[] = [
  {
    id: 'several_elders',
    claim: 'Each congregation was led by several elders together',
    domain: 'ecclesiology',
    subdomain: 'eldership',
    confidence: 'very high',
    evidence: [
      {
        type: 'example',
        refs: ['Acts 14:23'],
        notes: 'Paul and Barnabas "ordained them elders in every church".',
      },
      {
        type: 'explicit',
        refs: ['Titus 1:5'],
        notes: 'Titus is to "ordain elders in every city".',
      },
      {
        type: 'example',
        refs: ['Acts 20:17'],
        notes: 'Paul sends to Ephesus for "the elders of the church".',
      },
      {
        type: 'example',
        refs: ['Philippians 1:1'],
        notes: 'Paul greets the saints at Philippi "with the bishops and deacons".',
      },
      {
        type: 'explicit',
        refs: ['James 5:14'],
        notes: 'The sick are to "call for the elders of the church".',
      },
    ],
    geographic: ['Lystra', 'Crete', 'Ephesus', 'Philippi'],
  },
  {
    id: 'elder_and_bishop',
    claim: 'Elders and bishops held the same office, a shepherd’s',
    domain: 'ecclesiology',
    subdomain: 'eldership',
    confidence: 'high',
    evidence: [
      {
        type: 'explicit',
        refs: ['Acts 20:17', 'Acts 20:28'],
        notes:
          'The elders of Ephesus hear that "the Holy Ghost hath made you overseers, to feed the church of God".',
      },
      {
        type: 'explicit',
        refs: ['1 Peter 5:1-2'],
        notes: 'Peter asks the elders to "Feed the flock of God", "taking the oversight thereof".',
      },
      {
        type: 'necessary_inference',
        refs: ['Titus 1:5-7'],
        notes: 'Paul says what kind of man an elder should be, "For a bishop must be blameless".',
      },
    ],
    geographic: ['Ephesus', 'Crete'],
  },
  {
    id: 'elder_qualities',
    claim: 'Elders must have proved their character and faith',
    domain: 'ecclesiology',
    subdomain: 'eldership',
    confidence: 'very high',
    evidence: [
      {
        type: 'explicit',
        refs: ['1 Timothy 3:1-7'],
        notes:
          'A bishop "must be blameless, the husband of one wife", able to teach, and no new convert.',
      },
      {
        type: 'explicit',
        refs: ['Titus 1:6-9'],
        notes:
          'He must hold fast "the faithful word", so as to exhort and to answer those who speak against it.',
      },
      {
        type: 'explicit',
        refs: ['1 Peter 5:2-3'],
        notes: 'Elders serve willingly, not for money, nor "as being lords over God’s heritage".',
      },
    ],
    geographic: ['Ephesus', 'Crete'],
  },
  {
    id: 'deacons',
    claim: 'Deacons serve the church beside its overseers',
    domain: 'ecclesiology',
    subdomain: 'deacons',
    confidence: 'high',
    evidence: [
      {
        type: 'explicit',
        refs: ['1 Timothy 3:8-13'],
        notes:
          'Deacons are to be "grave, not doubletongued", and first proved; their list follows that of the bishops.',
      },
      {
        type: 'example',
        refs: ['Philippians 1:1'],
        notes: 'Paul names "the bishops and deacons" as two groups.',
      },
      {
        type: 'example',
        refs: ['Acts 6:1-6'],
        notes:
          'Seven men are chosen to care for the widows’ daily share; the text does not call them deacons.',
      },
    ],
    geographic: ['Ephesus', 'Philippi'],
  },
  {
    id: 'self_governing_congregations',
    claim: 'Each congregation ordered its own affairs under Christ',
    domain: 'ecclesiology',
    subdomain: 'organization',
    confidence: 'high',
    evidence: [
      {
        type: 'explicit',
        refs: ['1 Corinthians 5:12-13'],
        notes: 'The church in Corinth is itself to judge "them that are within".',
      },
      {
        type: 'explicit',
        refs: ['1 Peter 5:2'],
        notes: 'Elders have the oversight of "the flock of God which is among you".',
      },
      {
        type: 'pattern',
        refs: ['Revelation 2-3'],
        notes: 'Christ speaks to seven churches of one region one by one, each for its own works.',
      },
      {
        type: 'silence',
        refs: [],
        notes:
          'No standing office over the elders of several congregations is mentioned, apart from the apostles and those they sent.',
      },
    ],
    counterevidence: [
      {
        type: 'example',
        refs: ['Acts 15:1-31'],
        notes:
          'The apostles and elders in Jerusalem settle a question for churches in other lands.',
      },
    ],
    geographic: ['Corinth', 'Asia Minor'],
  },
  {
    id: 'congregations_helped',
    claim: 'Congregations helped one another of their own free will',
    domain: 'ecclesiology',
    subdomain: 'organization',
    confidence: 'high',
    evidence: [
      {
        type: 'example',
        refs: ['Acts 11:27-30'],
        notes:
          'The disciples in Antioch send relief to Judea, "every man according to his ability".',
      },
      {
        type: 'explicit',
        refs: ['2 Corinthians 8:3-4'],
        notes:
          'The churches of Macedonia gave beyond their power and "were willing of themselves".',
      },
      {
        type: 'example',
        refs: ['Romans 15:25-27'],
        notes:
          'Macedonia and Achaia make "a certain contribution for the poor saints which are at Jerusalem".',
      },
      {
        type: 'example',
        refs: ['Philippians 4:15-16'],
        notes:
          'Philippi alone "communicated with me as concerning giving and receiving", and sent to Paul in Thessalonica.',
      },
    ],
    geographic: ['Antioch', 'Macedonia', 'Judea'],
  },
  {
    id: 'men_teaching',
    claim: 'Men, not women, were to teach the gathered church',
    domain: 'ecclesiology',
    subdomain: 'gender_roles',
    confidence: 'high',
    evidence: [
      {
        type: 'explicit',
        refs: ['1 Timothy 2:11-12'],
        notes: 'Paul writes, "I suffer not a woman to teach, nor to usurp authority over the man".',
      },
      {
        type: 'explicit',
        refs: ['1 Corinthians 14:34-35'],
        notes:
          '"Let your women keep silence in the churches: for it is not permitted unto them to speak".',
      },
    ],
    counterevidence: [
      {
        type: 'example',
        refs: ['1 Corinthians 11:5'],
        notes:
          'Paul speaks of a woman who "prayeth or prophesieth", and asks only that her head be covered.',
      },
      {
        type: 'example',
        refs: ['Acts 18:26'],
        notes:
          'Aquila and Priscilla together take Apollos aside and explain "the way of God more perfectly".',
      },
    ],
    geographic: ['Ephesus', 'Corinth'],
  },
  {
    id: 'one_body',
    claim: 'Christians are one body and must not split into parties',
    domain: 'ecclesiology',
    subdomain: 'unity',
    confidence: 'very high',
    evidence: [
      {
        type: 'explicit',
        refs: ['1 Corinthians 1:10-13'],
        notes: 'Paul asks "that there be no divisions among you", and, "Is Christ divided?"',
      },
      {
        type: 'explicit',
        refs: ['Ephesians 4:3-4'],
        notes:
          'They are to keep "the unity of the Spirit in the bond of peace", for "There is one body".',
      },
      {
        type: 'explicit',
        refs: ['John 17:20-21'],
        notes: 'Jesus prays for those who will believe, "That they all may be one".',
      },
      {
        type: 'explicit',
        refs: ['Romans 12:4-5'],
        notes: '"So we, being many, are one body in Christ".',
      },
    ],
    geographic: ['Corinth', 'Ephesus'],
  },
  {
    id: 'all_are_priests',
    claim: 'All Christians are priests, with access to God by Christ',
    domain: 'ecclesiology',
    subdomain: 'priesthood',
    confidence: 'very high',
    evidence: [
      {
        type: 'explicit',
        refs: ['1 Peter 2:5'],
        notes: 'Christians are "an holy priesthood, to offer up spiritual sacrifices".',
      },
      {
        type: 'explicit',
        refs: ['1 Peter 2:9'],
        notes: '"But ye are a chosen generation, a royal priesthood".',
      },
      {
        type: 'explicit',
        refs: ['Revelation 1:5-6'],
        notes: 'Christ "hath made us kings and priests unto God and his Father".',
      },
      {
        type: 'explicit',
        refs: ['Hebrews 10:19-22'],
        notes: 'The readers have "boldness to enter into the holiest by the blood of Jesus".',
      },
    ],
    geographic: ['Asia Minor', 'worldwide'],
  },
  {
    id: 'church_discipline',
    claim: 'The church withdraws from members who go on in open sin',
    domain: 'ecclesiology',
    subdomain: 'discipline',
    confidence: 'very high',
    evidence: [
      {
        type: 'explicit',
        refs: ['1 Corinthians 5:11-13'],
        notes:
          'They are not to eat with a so-called brother who lives in open sin, and to "put away from among yourselves that wicked person".',
      },
      {
        type: 'explicit',
        refs: ['Matthew 18:15-17'],
        notes:
          'A brother who will not hear even the church is to be "as an heathen man and a publican".',
      },
      {
        type: 'explicit',
        refs: ['2 Thessalonians 3:6'],
        notes: '"Withdraw yourselves from every brother that walketh disorderly".',
      },
      {
        type: 'explicit',
        refs: ['Titus 3:10'],
        notes: '"A man that is an heretick after the first and second admonition reject".',
      },
    ],
    geographic: ['Corinth', 'Thessalonica', 'Crete'],
  },
  {
    id: 'called_christians',
    claim: 'The disciples came to be called Christians',
    domain: 'ecclesiology',
    subdomain: 'identity',
    confidence: 'high',
    evidence: [
      {
        type: 'example',
        refs: ['Acts 11:26'],
        notes: '"And the disciples were called Christians first in Antioch."',
      },
      {
        type: 'explicit',
        refs: ['1 Peter 4:16'],
        notes: 'Whoever suffers "as a Christian" is not to be ashamed.',
      },
      {
        type: 'example',
        refs: ['Acts 26:28'],
        notes: 'Agrippa says to Paul, "Almost thou persuadest me to be a Christian".',
      },
    ],
    geographic: ['Antioch', 'Caesarea'],
  },
  {
    id: 'church_began_at_pentecost',
    claim: 'The church began in Jerusalem on the day of Pentecost',
    domain: 'ecclesiology',
    subdomain: 'origin',
    confidence: 'medium',
    evidence: [
      {
        type: 'necessary_inference',
        refs: ['Luke 24:47-49'],
        notes:
          'The preaching is to go to all nations, "beginning at Jerusalem", after power from on high has come.',
      },
      {
        type: 'example',
        refs: ['Acts 2:1-4', 'Acts 2:41'],
        notes:
          'At Pentecost the Spirit comes on the disciples, and some three thousand are added to them.',
      },
      {
        type: 'necessary_inference',
        refs: ['Matthew 16:18'],
        notes: 'Jesus says "I will build my church", so it was still to come.',
      },
      {
        type: 'necessary_inference',
        refs: ['Acts 11:15'],
        notes: 'Peter looks back to the coming of the Spirit "on us at the beginning".',
      },
    ],
    counterevidence: [
      {
        type: 'explicit',
        refs: ['Acts 7:38'],
        notes:
          'Stephen speaks of "the church in the wilderness" in the time of Moses; the word can mean any assembly.',
      },
    ],
    geographic: ['Jerusalem'],
  },
  {
    id: 'added_by_the_lord',
    claim: 'The Lord himself adds the saved to his church',
    domain: 'ecclesiology',
    subdomain: 'membership',
    confidence: 'high',
    evidence: [
      {
        type: 'explicit',
        refs: ['Acts 2:47'],
        notes: '"And the Lord added to the church daily such as should be saved."',
      },
      {
        type: 'explicit',
        refs: ['1 Corinthians 12:18'],
        notes:
          '"But now hath God set the members every one of them in the body, as it hath pleased him."',
      },
      {
        type: 'example',
        refs: ['Acts 5:14'],
        notes: 'Believers "were the more added to the Lord, multitudes both of men and women".',
      },
    ],
    geographic: ['Jerusalem', 'Corinth'],
  },
];
