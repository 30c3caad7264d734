/**
 * The glosses of the trees were made for another edition. Here they are missing, render a reading
 * that this text does not have, or have slipped to a neighbour: a verse, the place of the first
 * word, and what the words from there on mean.
 */
const CORRECTIONS: [verse: string, from: number, glosses: string][] = [
  ['40007025', 15, 'upon the/house/that'],
  ['40007027', 15, 'upon the/house/that'],
  ['40009008', 5, 'were afraid'],
  ['40011002', 13, 'through'],
  ['40011016', 14, 'which'],
  ['40013033', 21, 'when'],
  ['40015006', 14, 'word'],
  ['40017022', 1, 'Gathering'],
  ['40021030', 11, 'Not/I will/later/having regretted it/he went'],
  ['41002016', 7, 'that'],
  ['41005009', 7, 'And/he says/to him'],
  ['41010012', 3, 'she'],
  ['41010037', 9, 'of You'],
  ['41012029', 4, '-/[The] foremost'],
  ['41015008', 2, 'having come up'],
  [
    '41016099',
    1,
    'All/now/that/had been commanded/-/to those with/-/Peter/briefly/they reported/After/then/these things/also/Himself/-/Jesus/from/[the] east/and/as far as/[the] west/sent out/through/them/the/sacred/and/imperishable/proclamation/-/of eternal/salvation',
  ],
  ['42002036', 22, 'virginity'],
  ['42003018', 4, 'also/other things'],
  ['42003015', 15, 'whether'],
  ['42012027', 6, 'does it spin'],
  ['42012050', 9, 'when'],
  ['42013021', 13, 'when'],
  ['42015008', 22, 'when'],
  ['42021011', 7, 'pestilences/and/famines'],
  ['42023039', 8, 'not/you/are'],
  ['43007026', 9, 'can it be that'],
  ['43008007', 7, 'He said/to/them'],
  ['43014005', 10, 'know we'],
  ['43018015', 10, '-'],
  ['43019011', 6, 'against/Me/any'],
  ['44001002', 2, 'which'],
  ['44002026', 12, 'still/-/also'],
  [
    '44023001',
    5,
    'at the/Council/he said/Men/brothers/I/in all/conscience/good/have lived as a citizen/-/to God/unto/this/-/day',
  ],
  ['44011011', 12, 'we were'],
  ['44027005', 2, '-/open sea'],
  ['45001016', 15, 'to [the] Jew'],
  ['45001016', 19, 'to [the] Greek'],
  ['45014006', 7, 'And'],
  ['46003004', 14, 'men'],
  ['46007037', 28, 'of himself'],
  ['46011031', 2, 'however'],
  ['46013003', 15, 'I will be burned'],
  ['46015002', 5, 'with what'],
  ['46016022', 9, 'our Lord'],
  ['47004014', 10, 'with'],
  ['48002019', 10, 'with Christ/I have been crucified'],
  ['48002020', 10, 'What/however'],
  ['50002025', 16, 'minister'],
  ['51001022', 3, 'you were reconciled'],
  ['53003006', 24, 'they received'],
  ['55002025', 6, 'if perhaps'],
  ['59004014', 12, 'you are'],
  ['60003016', 12, 'you are slandered'],
  ['61001019', 18, 'when'],
  ['66013004', 5, 'because'],
  ['66022005', 5, 'any longer'],
  // A capital for God or Jesus, where someone else is meant: "the soul of me" is Mary's.
  ['40009018', 15, 'of me'],
  ['40022004', 16, 'of me'],
  ['40024048', 13, 'of me'],
  ['40027032', 8, 'him'],
  ['41005009', 12, 'to me'],
  ['42001046', 7, 'of me'],
  ['42012045', 14, 'of me'],
  ['43020028', 8, 'of me'],
  ['46016024', 3, 'of me'],
  ['59002001', 2, 'of me'],
  ['59003010', 12, 'of me'],
  ['59005019', 2, 'of me'],
];

/** By the ids of the trees. */
export const CORRECTED_GLOSSES: ReadonlyMap<string, string> = new Map(
  CORRECTIONS.flatMap(([verse, from, glosses]) =>
    glosses
      .split('/')
      .map((gloss, index) => [`n${verse}${String(from + index).padStart(3, '0')}`, gloss] as const),
  ),
);

/** Words that the trees lack or spell as another word, by lemma. */
export const MISSING_GLOSSES: Readonly<Record<string, string>> = {
  δεκαοκτώ: 'eighteen',
  θά: 'come',
  Ἰωβήλ: 'of Obed',
  νουμηνία: 'of a new moon',
  ὁμοιάζω: 'resembles',
  ῥυπαρεύω: 'let him be filthy',
};

/** Forms that stand only where the trees have another word, by lemma and parsing. */
export const MISSING_FORMS: Readonly<Record<string, string>> = {
  'ἀναγγέλλω V-AAI-3S': 'reported',
  'ἀναστρέφω V-AAI-3S': 'overturned',
  'ἀποβάλλω V-AMS-1P': 'let us cast off',
  'ἀποκυλίω V-XPI-3S': 'has been rolled away',
  'ἀπολαμβάνω V-AAS-3S': 'should receive',
  'αὐξάνω V-PAI-3S': 'it grows',
  'βαπτίζω V-AMS-3P': 'they wash themselves',
  'βασιλεύω V-AAI-3P': 'they reigned',
  'εὔχομαι V-PDM-2P': 'pray',
  'ἐφίστημι V-PMI-3S': 'comes upon',
  'ἥκω V-IAI-3P': 'came',
  'ἥκω V-XAI-3P': 'have come',
  'ἰατρός N-DPM': 'on physicians',
  'κλίνη N-GPF': 'of beds',
  'κοπιάω V-PAI-3S': 'does it toil',
  'ὀνειδίζω V-PPI-1P': 'we are insulted',
  'πενθέω V-AAM-2P': 'mourn',
  'πνίγω V-AAI-3P': 'choked',
  'πυνθάνομαι V-ADN': 'to inquire',
  'φανερόω V-PPP-NSN': 'being revealed',
};
