/*
 * Turns lists of words, written as plain text, into lookup tables that lead from an old, irregular
 * or differently spelt form to one chosen word. Each list is a string whose rows are split by
 * commas, and the first word of a row is the one that the row leads to. The tables are built once,
 * when the module loads. One of them joins an imported table of irregular verbs with the rows of
 * forms and of nouns; where a form comes twice the later source wins, so nouns overrule forms, and
 * forms overrule verbs. Which forms share a word is answered by searching that same table
 * backwards.
 */
import { IRREGULAR_VERBS } from '../bible/irregularVerbs';

// Words that are formed or spelt in a way of their own, each row with the form of today first. What
// rules can tell, such as "honour", "loveth" or "baptise", is no row here.

const FORMS = `
  be am is are was were been being art wast wert beest, have has had hath hast hadst having,
  do does did done doth dost doest doeth didst doing, will wilt, would wouldest wouldst, shall shalt,
  should shouldest shouldst, can canst, could couldest couldst, may mayest mayst, might mightest,
  say says said saith sayest saidst, speak spake spoke spoken, break brake broke broken,
  add adds added adding, bear bare bore borne born, swear sware swore sworn, get gat got gotten, beget begat begot begotten,
  build builded built, dig digged dug, help holpen holp helped, hang hanged hung, cleave clave clove,
  know knew known wist wot wotteth wit, understand understood understanded,   strike struck stricken, die dies died diest dieth dying, lie lain lien liest lieth lying, see seest seeth,
  flee fleeth fleeing, eat ate eaten, drive drave drove driven, write writ wrote written,
  shine shined shone, awake awaked awoke, catch catched caught, show shew showed shewed shown shewn,
  sow sowed sown, go goes went gone goest goeth wentest, stand standeth stood,
  you thou thee ye, your yours thy thine, yourself thyself yourselves, to unto, my mine,
  what whatever whatsoever, who whoever whosoever whoso, where wherever wheresoever,
  no nay, yes yea, here hither, there thither, where whither, from whence,
  drunk drunken drunkard drunkards drunkenness,
  man men, woman women, child children, brother brethren, foot feet, tooth teeth, ox oxen, mouse mice,
  goose geese, wife wives, life lives, thief thieves, wolf wolves, calf calves, loaf loaves,
  sheaf sheaves, half halves, staff staves, knife knives, cow kine`;

/** Verbs and their nouns. */
const NOUNS = `
  baptize baptism, pray prayer, prophesy prophecy prophecies, tempt temptation,
  crucify crucifixion, resurrect resurrection, ascend ascension, marry marriage, bury burial,
  betray betrayal, deny denial, believe belief, obey obedience, redeem redemption, justify justification,
  sanctify sanctification, reconcile reconciliation, destroy destruction, circumcise circumcision,
  anoint anointing, assemble assembly assemblies, convert conversion, confess confession, transfigure transfiguration`;

/**
 * A lookup in these rows takes one step, and the word it yields is not looked up again. So
 * "theeves" becomes "thieves" and not "thief", which is why a plural or past form with an old
 * spelling needs a row beside that of its base word. Leading "thieves" on to "thief" is left to
 * `SAME_WORDS`; likewise "writen" is "written" here, and "written" is "write" there. A word that
 * stands in two rows takes the first word of the later one.
 */
const SPELLINGS = `
  plow plough, show shew, gray grey, jail gaol, judgment judgement, acknowledgment acknowledgement,
  draft draught, cloak cloke, soap sope, spew spue, veil vail, subtle subtil, basin bason, wagon waggon,
  steadfast stedfast, steadfastness stedfastness, steadfastly stedfastly, loathe lothe, jubilee jubile,
  assuage asswage, thoroughly throughly, always alway, always alway, example ensample, mortar morter,
  graft graff, wrestle wrastle, establish stablish, entreat intreat, enclose inclose, inquire enquire,
  increase encrease, astonished astonied, aught ought, sycamore sycomore, practice practise,
  defense defence, offense offence, pretense pretence, license licence, recompense recompence,
  counselor counseller counsellor, caterpillar caterpiller, fullness fulness, skillful skilful,
  willful wilful, fulfill fulfil, enroll enrol, installment instalment, jewelry jewellery,
  sulfur sulphur, check cheque, story storey, story storeys, program programme, skeptic sceptic,
  naught nought, burned burnt, learned learnt, spelled spelt, dreamed dreamt, blessed blest,
  Zion Sion, Elijah Elias, Elisha Eliseus, Isaiah Esaias, Jeremiah Jeremias Jeremy, Hosea Osee,
  Jonah Jonas Jona, Noah Noe, Korah Core, Boaz Booz, Haran Charran, Shem Sem, Zebulun Zabulon,
  Naphtali Nephthalim, Manasseh Manasses, Uriah Urias, Hezekiah Ezekias, Josiah Josias, Ahaz Achaz,
  Rehoboam Roboam, Judah Juda, Messiah Messias, Timothy Timotheus, Balak Balac, Midian Madian,
  Rahab Rachab, Gideon Gedeon, Jephthah Jephthae, Hagar Agar, Rebekah Rebecca, Sarah Sara, Sinai Sina,
  Sodom Sodoma, Gomorrah Gomorrha, Canaan Chanaan, Phoebe Phebe, Phoenicia Phenicia Phenice,
  Nebuchadnezzar Nebuchadrezzar, Joshua Jehoshua, Barabbas Barrabas, Micah Micha, Nahum Naum,
  Rachel Rahel, Jehoshaphat Josaphat, Methuselah Mathusala, Asher Aser, Tamar Thamar, Sharon Saron,
  Melchizedek Melchisedec, Zidon Sidon, Pharez Phares Perez, Terah Thara, Abijah Abia, Enosh Enos,
  Shechem Sychem, Zerubbabel Zorobabel, Shealtiel Salathiel, Uzziah Ozias, Jotham Joatham,
  Nahshon Naasson, Nineveh Nineve, Eber Heber, Zerah Zara, Jeconiah Jechonias, Silas Silvanus,
  household houshold, believe beleeve, belief beleef, unbelief unbeleef, believer beleever,
  unbeliever unbeleever, receive receave, answer aunswer, truth trueth, author autor autour,
  authority autority, duty duety, month moneth, blood bloud, wisdom wisedom, acknowledge acknowlege,
  knowledge knowlege, falsehood falshood, business busines, holiness holines, likeness likenes,
  godliness godlines, sense sence, speech speach, scholar scholer, enemy enimy, year yeer,
  allege alledge alleadge, complete compleat, clear cleer, appear appeer, supreme supreame supream,
  privilege priviledge, college colledge, tongue toong toung, enough inough, perfect perfit,
  doubt dout, maintain maintein mantain, obtain obtein, contain contein, ordain ordein, choose chuse,
  ancient antient auncient, suspicion suspition, apostasy apostacy, ecstasy ecstacy, expense expence,
  passover passeover, marriage mariage, written writen, prove proove, engage ingage, enjoy injoy,
  enforce inforce, entitle intitle, threatening threatning, offering offring, atonement attonement,
  shepherd shepheard, murder murther, manner maner, little litle, cross crosse, wolf woolfe,
  wolves woolves, monk moonke, fellow felow, follow folow, fellowship felowship, challenge chalenge,
  penance pennance, pattern paterne, work woorke, together togither,
  council councell councel, publicly publikely, patriarch patriarke, persuade perswade,
  sovereign soveraine, sovereignty soveraintie, virtue vertue, thief theefe, thieves theeves,
  choice choise, pillar piller, profane prophane, precious pretious, soldier souldier,
  friar frier, oil oyle, yoke yoak, confessed confest, expressed exprest, master maister,
  fancy fansie fansy, parliament parlament, reign raigne, power powre, money mony, country countrey,
  Melanchthon Melancthon, Zwingli Zuinglius Zuingle, Wycliffe Wyclif Wycliff Wickliffe Wickliff Wiclif Wicliffe,
  Tyndale Tyndal Tindal Tindale, Tetzel Tezel, Muhammad Mohammed Mohammad Mahomet Mohamet Mahomed`;

/** Their stem is also that of other words, which mean something else. */
const OF_THEIR_OWN = `
  authority authorities authoritative authoritatively authorize authorizes authorized authorizing
    authorization authorise authorises authorised authorising authorisation,
  general generals generally generality, generous generously generosity,
  divination divinations diviner diviners, community communities, university universities,
  universe universes, organ organs organist organists, pattern patterns patterned,
  temperance temperate temperately, ordination ordinations,
  Judas, Ecclesiastes, nativity nativities, animal animals, hospital hospitals, international,
  severe severely severer severest severity severities, supper suppers, latter latterly,
  wound wounds wounded wounding, judicious judiciously, propitious propitiously,
  successive successively, liberal liberally liberality, import imports imported importing,
  us, on, at, or, but, below, beings, quite, amen, belle belles, coven covens, dais, herring
  herrings, agony agonies agonize agonizes agonized agonizing, levitate levitates levitation, urban,
  literature literary literate literacy, marinate marinated marinade, poster posters, ski skis
  skiing, likely, merely mere merest, literal literally, news, grateful gratefully gratefulness
  gratitude, habit habits habitual habitually, toy toys, parade parades paraded, revel revels
  revelled reveled revelling reveling reveler revellers revelry, Assur, Dishon, Meres, Anim,
  Levi, Easter, Protestant Protestants Protestantism, amenable amenity amenities, apartment
  apartments, caste castes, consummate consummated consummation, communicate communicates
  communicated communicating communication communications, communism communist communists, customer
  customers, deference, department departments, farthing farthings, harness harnessed, homely,
  ignore ignores ignored ignoring, imperial, incur incurs incurred incurring, infinitive
  infinitives, informal informally, ironic ironical ironically irony, leasing, miser misers miserly,
  momentous, ordinal ordinals, planet planets planetary, ponderous, privation privations, respective
  respectively, sever severs severed severing severance, singly, stocking stockings, tentative
  tentatively, tide tides, utterly, wick wicks, wilderness wildernesses, Adam Adams, adamant,
  Ar, Areli, Azur, Beeri, Bunni, Colosse, Cushi, Ebed, Eleph, Er, Eri, Ethan, Ether, Gad,
  Galeed, Gob, Hai, Haggi, Ham, Hareth, Ir, Iri, Mushi, Nathan, Nod, Nun, Oded, Pai, Pelet,
  Phallu, Punites, Pur, Salamis, Saphir, Sered, Shage, Shimi, Sirah, Tidal, Toi, score
  scores scored, solely`;

/** From each form to the one of today. */
export const SAME_WORDS: ReadonlyMap<string, string> = new Map([
  ...[...IRREGULAR_VERBS].flatMap(([verb, { past, participle }]) => [
    [participle, verb] as const,
    [past, verb] as const,
  ]),
  ...readRows(FORMS),
  ...readRows(NOUNS).flatMap(([word, today]): [string, string][] => [
    [word, today],
    [`${word}s`, today],
  ]),
]);

/** The other forms of a word that no ending tells: "wept" of "weep". */
export function irregularForms(word: string): string[] {
  // A word that is no key stands for itself. This covers words that no row has, and also the base
  // of a verb that comes only from `IRREGULAR_VERBS`, because that source adds the past and the
  // participle as keys but not the verb. Both "men" and "man" give "man", since a row leads its
  // first word to itself too. The rows are in lowercase, so the word must be as well.
  const today = SAME_WORDS.get(word) ?? word;
  // The map leads only from form to word, so the way back is a pass over all its keys, on every
  // call. Comparing with `today` and not with `word` is what finds the siblings: for "went" it is
  // "go" that "goes", "gone" and "goeth" have in common. The noun rows bring forms with an added
  // "s", so "pray" finds "prays", "prayer" and "prayers".
  const others = [...SAME_WORDS.keys()].filter((form) => SAME_WORDS.get(form) === today);
  // `today` is put in by hand because the base of a verb may be missing among the keys, and so it
  // comes first. Where it is a key as well, the set drops the second one. The word asked about is
  // taken out last: "men" gathers "man" and "men", and only "man" is left. A word without
  // irregular forms gathers just itself and ends as an empty list.
  return [...new Set([today, ...others])].filter((form) => form !== word);
}

/** From each such word to the first of its row. */
export const WORDS_OF_THEIR_OWN: ReadonlyMap<string, string> = new Map(readRows(OF_THEIR_OWN));

/** From each spelling to the one of today. Regular forms are made of either. */
export const SAME_SPELLINGS: ReadonlyMap<string, string> = new Map(readRows(SPELLINGS));

/**
 * Gives one pair for each word, in the order of the text, which a map takes as key and value. It
 * has to stay a function declaration: the maps above call it while the module loads, when a
 * `const` down here would not be set yet and would throw. Repeated words are kept, as the map
 * settles them by its last pair.
 */
function readRows(rows: string): [word: string, today: string][] {
  // Lowercase comes before the splitting, so that keys and values both get it: the row "Zion Sion"
  // leads "zion" and "sion" to "zion". Names can keep their capitals in the lists, but a lookup of
  // "Sion" finds nothing.
  return rows
    .toLowerCase()
    .split(',')
    .flatMap((row) => {
      // Spaces and line breaks part words alike, so a long row can go on in the next line, and
      // only a comma ends it. The trim is needed because rows begin with the space or line break
      // after the comma. Without it the split would put an empty text first, and the whole row
      // would lead to that.
      const words = row.trim().split(/\s+/);
      // The first word is paired with itself, so a row of one word, such as "Judas", still gets an
      // entry. The fallback only satisfies the type checker, as the split gives at least one part.
      return words.map((word): [string, string] => [word, words[0] ?? word]);
    });
}
