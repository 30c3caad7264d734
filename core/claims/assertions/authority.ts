/*
 * Holds the claims about what has authority over the church: scripture, the new covenant and the
 * teaching of the apostles, with the charge to take the gospel to all nations. It is plain data
 * without logic of its own. The combined list in assertions.ts spreads it in, and the references
 * of its evidence and counterevidence feed the set of passages for study. Confidence is given in
 * words here, "very high" for the mission to the nations and "high" for the rest. A claim with no
 * contrary text leaves counterevidence out, which the code that collects the references reads as
 * an empty list.
 */
import type { Assertion } from '../assertion';

/**
 * References serve as keys in the study set, so their spelling matters: "2 Timothy 3:16-17" here
 * and the disputed "2 Timothy 3:16" are two entries. The silence about creeds has an empty `refs`,
 * which adds nothing to that set, while "Matthew 5:17-19" enters it although it speaks against its
 * claim. One note may cover two references, as with Deuteronomy 4:2 and Proverbs 30:6. Double
 * quotes in the notes mark the Bible's own words, so a change inside them alters a quotation. The
 * subdomain "unity" also occurs under ecclesiology; it names a topic only together with its
 * domain.
 */
export const AUTHORITY: readonly Assertion[] = [
  {
    id: 'scripture_sufficient',
    claim: 'Scripture equips God’s servant, and nothing is to be added',
    domain: 'authority',
    subdomain: 'scripture',
    confidence: 'high',
    evidence: [
      {
        type: 'explicit',
        refs: ['2 Timothy 3:16-17'],
        notes:
          'All scripture is "given by inspiration of God", so that the man of God may be "throughly furnished unto all good works".',
      },
      {
        type: 'explicit',
        refs: ['Revelation 22:18-19'],
        notes:
          'Nobody is to add to or take from "the words of the prophecy of this book", the Revelation.',
      },
      {
        type: 'explicit',
        refs: ['Deuteronomy 4:2', 'Proverbs 30:6'],
        notes: 'Israel too was told not to add to what God had said.',
      },
      {
        type: 'explicit',
        refs: ['2 Peter 1:20-21'],
        notes: 'Prophecy came when "holy men of God spake as they were moved by the Holy Ghost".',
      },
    ],
    geographic: ['worldwide'],
  },
  {
    id: 'no_binding_creeds',
    claim: 'No human rule may be bound on Christians as God’s',
    domain: 'authority',
    subdomain: 'creeds',
    confidence: 'high',
    evidence: [
      {
        type: 'explicit',
        refs: ['Matthew 15:9'],
        notes: 'Worship is vain when people teach "for doctrines the commandments of men".',
      },
      {
        type: 'explicit',
        refs: ['Galatians 1:8-9'],
        notes: 'Whoever preaches "any other gospel", even an angel, is accursed.',
      },
      {
        type: 'explicit',
        refs: ['Colossians 2:20-22'],
        notes: 'Why submit to ordinances "after the commandments and doctrines of men"?',
      },
      {
        type: 'silence',
        refs: [],
        notes: 'No creed beyond faith in Christ is asked of anyone who is baptized.',
      },
    ],
    counterevidence: [
      {
        type: 'example',
        refs: ['1 Corinthians 15:3-5', '1 Timothy 3:16'],
        notes: 'Paul himself hands on short summaries of the faith.',
      },
    ],
    geographic: ['Galatia', 'Colossae'],
  },
  {
    id: 'new_covenant',
    claim: 'Christians live under the new covenant, not Moses’ law',
    domain: 'authority',
    subdomain: 'covenants',
    confidence: 'high',
    evidence: [
      {
        type: 'explicit',
        refs: ['Hebrews 8:6-13'],
        notes: 'Christ is mediator of "a better covenant"; the new one "hath made the first old".',
      },
      {
        type: 'explicit',
        refs: ['Galatians 3:24-25'],
        notes:
          'The law was "our schoolmaster to bring us unto Christ"; now "we are no longer under a schoolmaster".',
      },
      {
        type: 'explicit',
        refs: ['Romans 7:4-6'],
        notes: '"But now we are delivered from the law".',
      },
      {
        type: 'explicit',
        refs: ['Colossians 2:14-17'],
        notes:
          'Nobody is to judge them over food, feasts or sabbaths, "Which are a shadow of things to come".',
      },
    ],
    counterevidence: [
      {
        type: 'explicit',
        refs: ['Matthew 5:17-19'],
        notes: 'Jesus says, "Think not that I am come to destroy the law, or the prophets".',
      },
    ],
    geographic: ['Galatia', 'Rome', 'Colossae'],
  },
  {
    id: 'gospel_to_all',
    claim: 'The gospel is to be taken to all the nations',
    domain: 'authority',
    subdomain: 'mission',
    confidence: 'very high',
    evidence: [
      {
        type: 'explicit',
        refs: ['Matthew 28:19-20'],
        notes: '"Go ye therefore, and teach all nations".',
      },
      {
        type: 'explicit',
        refs: ['Mark 16:15'],
        notes: '"Go ye into all the world, and preach the gospel to every creature."',
      },
      {
        type: 'explicit',
        refs: ['Acts 1:8'],
        notes: 'They are to be witnesses "unto the uttermost part of the earth".',
      },
      {
        type: 'example',
        refs: ['Acts 13:2-3'],
        notes: 'The church in Antioch sends Barnabas and Saul out to the work.',
      },
    ],
    geographic: ['Jerusalem', 'Judea', 'Samaria', 'Antioch', 'worldwide'],
  },
  {
    id: 'apostolic_pattern',
    claim: 'The apostles’ commands and example guide the church',
    domain: 'authority',
    subdomain: 'hermeneutics',
    confidence: 'high',
    evidence: [
      {
        type: 'explicit',
        refs: ['Philippians 4:9'],
        notes: 'What they have learned, heard and "seen in me", they are to do.',
      },
      {
        type: 'explicit',
        refs: ['2 Thessalonians 2:15'],
        notes: 'They are to hold what they were taught, "whether by word, or our epistle".',
      },
      {
        type: 'explicit',
        refs: ['1 Corinthians 14:37'],
        notes: 'What Paul writes to them "are the commandments of the Lord".',
      },
      {
        type: 'pattern',
        refs: ['1 Corinthians 4:17', '1 Corinthians 7:17'],
        notes:
          'Paul teaches the same "every where in every church", and so ordains "in all churches".',
      },
    ],
    geographic: ['Philippi', 'Thessalonica', 'Corinth'],
  },
  {
    id: 'unity_in_teaching',
    claim: 'Unity rests on the apostles’ teaching, held in common',
    domain: 'authority',
    subdomain: 'unity',
    confidence: 'high',
    evidence: [
      {
        type: 'explicit',
        refs: ['Ephesians 2:19-20'],
        notes: 'The household of God is "built upon the foundation of the apostles and prophets".',
      },
      {
        type: 'explicit',
        refs: ['Ephesians 4:11-13'],
        notes: 'Teachers are given "Till we all come in the unity of the faith".',
      },
      {
        type: 'explicit',
        refs: ['Romans 16:17'],
        notes:
          'They are to avoid those who cause divisions "contrary to the doctrine which ye have learned".',
      },
      {
        type: 'explicit',
        refs: ['1 Corinthians 1:10'],
        notes: 'They are all to "speak the same thing".',
      },
    ],
    geographic: ['Ephesus', 'Corinth', 'Rome'],
  },
];
