/*
 * Holds the claims about Christ's own place, as head of the church and as mediator between God and
 * people. The combined list spreads these records in, and their references go into the set of
 * passages for study. Both claims rest on direct statements alone and name no counterevidence, in
 * keeping with their "very high" confidence.
 */
import type { Assertion } from '../assertion';

/**
 * Each of the eight pieces of evidence has one reference, so this list offers eight strings to the
 * study set. A text found to speak against a claim belongs in `counterevidence`, from which it
 * reaches the set just the same. "worldwide" stands among the places as a value like "Ephesus".
 */
export const CHRISTOLOGY: readonly Assertion[] = [
  {
    id: 'christ_the_head',
    claim: 'Christ alone is the head of the church',
    domain: 'christology',
    subdomain: 'headship',
    confidence: 'very high',
    evidence: [
      {
        type: 'explicit',
        refs: ['Ephesians 1:22-23'],
        notes: 'God "gave him to be the head over all things to the church, Which is his body".',
      },
      {
        type: 'explicit',
        refs: ['Colossians 1:18'],
        notes: '"And he is the head of the body, the church".',
      },
      {
        type: 'explicit',
        refs: ['Ephesians 5:23'],
        notes: '"Christ is the head of the church: and he is the saviour of the body".',
      },
      {
        type: 'explicit',
        refs: ['Matthew 23:8-10'],
        notes: '"For one is your Master, even Christ; and all ye are brethren."',
      },
    ],
    geographic: ['Ephesus', 'Colossae'],
  },
  {
    id: 'one_mediator',
    claim: 'Christ is the one mediator between God and people',
    domain: 'christology',
    subdomain: 'mediation',
    confidence: 'very high',
    evidence: [
      {
        type: 'explicit',
        refs: ['1 Timothy 2:5'],
        notes:
          '"For there is one God, and one mediator between God and men, the man Christ Jesus".',
      },
      {
        type: 'explicit',
        refs: ['John 14:6'],
        notes: '"No man cometh unto the Father, but by me."',
      },
      {
        type: 'explicit',
        refs: ['Hebrews 7:25'],
        notes:
          'Christ saves those "that come unto God by him", and always lives to intercede for them.',
      },
      {
        type: 'explicit',
        refs: ['Hebrews 9:15'],
        notes: '"And for this cause he is the mediator of the new testament".',
      },
    ],
    geographic: ['Ephesus', 'worldwide'],
  },
];
