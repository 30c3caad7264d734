/**
 * Turns a plain list of English verbs into a map from the base form to its past and past
 * participle, built once when the module loads. A comma ends each row and single spaces part its
 * three words, so a row must not run over a line break, and a comma after the last row would add
 * an entry under an empty key. Lookups need the lower-case base form: "go" gives went and gone,
 * while "went" finds nothing. "lay" is a key of its own with laid and laid, though it is also the
 * past of "lie".
 */
const IRREGULAR = `
  abide abode abode, arise arose arisen, awake awoke awoken, be was been, bear bore borne,
  beat beat beaten, become became become, beget begot begotten, begin began begun,
  behold beheld beheld, bend bent bent, beseech besought besought, bid bade bidden,
  bind bound bound, bite bit bitten, bleed bled bled, bless blessed blessed, blow blew blown,
  break broke broken, breed bred bred, bring brought brought, build built built,
  burn burned burned, burst burst burst, buy bought bought, cast cast cast, catch caught caught,
  choose chose chosen, cleave clove cloven, cling clung clung, come came come, cost cost cost,
  creep crept crept, cut cut cut, deal dealt dealt, dig dug dug, do did done, draw drew drawn,
  dream dreamed dreamed, drink drank drunk, drive drove driven, dwell dwelt dwelt, eat ate eaten,
  fall fell fallen, feed fed fed, feel felt felt, fight fought fought, find found found,
  flee fled fled, fling flung flung, fly flew flown, forbid forbade forbidden, foreknow foreknew foreknown,
  foresee foresaw foreseen, foretell foretold foretold,
  forget forgot forgotten, forgive forgave forgiven, forsake forsook forsaken,
  freeze froze frozen, get got gotten, give gave given, go went gone, grind ground ground,
  grow grew grown, hang hung hung, have had had, hear heard heard, hide hid hidden, hit hit hit,
  hold held held, hurt hurt hurt, keep kept kept, kneel knelt knelt, know knew known,
  lay laid laid, lead led led, leap leaped leaped, learn learned learned, leave left left,
  lend lent lent, let let let, lie lay lain, light lit lit, lose lost lost, make made made,
  mean meant meant, meet met met, mislead misled misled, overcome overcame overcome,
  overlay overlaid overlaid, repay repaid repaid,
  pay paid paid, put put put, quit quit quit, read read read, rend rent rent, rid rid rid,
  ride rode ridden, ring rang rung, rise rose risen, run ran run, say said said, see saw seen,
  seek sought sought, sell sold sold, send sent sent, set set set, shake shook shaken,
  shed shed shed, shine shone shone, shoot shot shot, show showed shown, shrink shrank shrunk,
  shut shut shut, sing sang sung, sink sank sunk, sit sat sat, slay slew slain,
  sleep slept slept, slide slid slid, smite smote smitten, sow sowed sown, speak spoke spoken,
  spell spelled spelled, spend spent spent, spin spun spun, spit spat spat, split split split,
  spread spread spread, spring sprang sprung, stand stood stood, steal stole stolen,
  stick stuck stuck, sting stung stung, stink stank stunk, stretch stretched stretched,
  strike struck struck, strive strove striven, swear swore sworn, sweep swept swept,
  swell swelled swollen, swim swam swum, swing swung swung, take took taken, teach taught taught,
  tear tore torn, tell told told, think thought thought, throw threw thrown,
  thrust thrust thrust, tread trod trodden, understand understood understood, undo undid undone,
  uphold upheld upheld, wake woke woken, wear wore worn, weave wove woven, weep wept wept,
  win won won, wind wound wound, withdraw withdrew withdrawn, withhold withheld withheld,
  withstand withstood withstood, wring wrung wrung, write wrote written`;

/** Each verb with its past and its past participle. */
export const IRREGULAR_VERBS = new Map(
  IRREGULAR.split(',').map((row) => {
    // Trimming takes off the line break and indent before a row that opens a line, so that "beat
    // beat beaten" splits into exactly three words. A missing word would become an empty string
    // without an error, and a fourth would be dropped.
    const [verb = '', past = '', participle = ''] = row.trim().split(' ');
    // A verb listed twice would keep only its later row, since a Map overwrites an equal key.
    return [verb, { past, participle }];
  }),
);
