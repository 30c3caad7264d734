/*
 * Holds two claims about the last things as plain data, each with the passages it rests on.
 * Nothing is computed here: evaluate weighs the evidence of a claim under a profile and compares
 * the result with the confidence that the claim states, and claimsForVerse finds claims by the
 * references they cite. Both claims therefore depend on their type, refs and confidence values
 * being right, while notes give a reader the wording behind each reference. The import is of a
 * type only, so it is erased when the code is compiled and the list loads without any other
 * module.
 */
import type { Assertion } from '../assertion';

/**
 * Both claims state 'very high', the level that one explicit saying does not earn: in the tests a
 * single verse under acts_and_epistles gives high, and a claim stating more comes out weakened.
 * Here the evidence is spread over several books, for instance Acts 1, Matthew 24, 1 Thessalonians
 * 4 and Revelation 1 for the return, so cutting references may cost a claim its level. The order
 * test expects return before judgment with one claim each, and has to be changed along with the
 * list when a claim is added.
 */
export const ESCHATOLOGY: readonly Assertion[] = [
  {
    id: 'return_of_christ',
    claim: 'Christ will come back openly, at a time nobody knows',
    domain: 'eschatology',
    subdomain: 'return',
    confidence: 'very high',
    evidence: [
      {
        type: 'explicit',
        refs: ['Acts 1:11'],
        notes: 'Jesus "shall so come in like manner as ye have seen him go into heaven".',
      },
      {
        type: 'explicit',
        refs: ['Matthew 24:36'],
        notes: '"But of that day and hour knoweth no man".',
      },
      {
        type: 'explicit',
        refs: ['1 Thessalonians 4:16-17'],
        notes:
          '"For the Lord himself shall descend from heaven with a shout", and the dead in Christ rise first.',
      },
      {
        type: 'explicit',
        refs: ['Revelation 1:7'],
        notes: '"Every eye shall see him".',
      },
    ],
    geographic: ['worldwide'],
  },
  {
    id: 'judgment_of_all',
    claim: 'All the dead will be raised, and all will be judged',
    domain: 'eschatology',
    subdomain: 'judgment',
    confidence: 'very high',
    evidence: [
      {
        type: 'explicit',
        refs: ['John 5:28-29'],
        notes:
          '"All that are in the graves shall hear his voice", and come out to life or to damnation.',
      },
      {
        type: 'explicit',
        refs: ['2 Corinthians 5:10'],
        notes: '"For we must all appear before the judgment seat of Christ".',
      },
      {
        type: 'explicit',
        refs: ['Acts 17:31'],
        notes: 'God "hath appointed a day, in the which he will judge the world in righteousness".',
      },
      {
        type: 'explicit',
        refs: ['Revelation 20:12-13'],
        notes: 'The dead are judged "every man according to their works".',
      },
      {
        type: 'explicit',
        refs: ['Acts 24:15'],
        notes: 'Paul hopes for "a resurrection of the dead, both of the just and unjust".',
      },
    ],
    geographic: ['Athens', 'Corinth', 'worldwide'],
  },
];
