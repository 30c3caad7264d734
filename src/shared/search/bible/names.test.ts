/*
 * Measures how the searches cope with names and words in unexpected spellings. The tables become
 * pairs of what is typed and what is meant, which go through `smartSearch`, the library's
 * `correct` or the topic search; word families or topics, not exact letters, decide whether a
 * result fits. Several tests allow a small share of misses, so single words may fail but no large
 * group can. Others are exact, such as those for words that must stay as typed. `smartSearch`
 * answers from what is already in memory, so `initialize` has to finish before the first test.
 */
import { wordFamily } from '@core/search/wordFamily';
import { type WordIndex, writtenIn } from '@core/search/wordIndex';
import { writtenWords } from '@core/search/words';
import { followLibraryWords } from '@services/content/followLibraryWords';
import { beforeAll, expect, test, vi } from 'vitest';
import { corpusIndex } from '../corpusIndex/corpusIndex';
import { initialize, wordIndexOf } from './bibleIndex';
import { smartSearch } from './smartSearch';

// Each row has the name first, then how other languages and translations write it, and slips.
const NAMES = `
  Josiah Josia Josias Josija, Hezekiah Hezekia Hiskia Ezechias, Zedekiah Zedekia Sedecias,
  Methuselah Methusela Methuselach, Hannah Hanna Hana, Rebekah Rebekka Rebecca, Zebedee Zebede Zebedäus,
  Noah Noa Noe, Absalom Absolom Absalon, Isaiah Jesaja Isaias Isiah, Jeremiah Jeremia Jeremie Jerimiah,
  Ezekiel Hesekiel Ezechiel Ezekial, Moses Mose Moises, Solomon Salomo Soloman, Job Hiob, Eve Eva,
  Rachel Rahel Rachael, Samson Simson Sampson, Naomi Noomi, Peter Petrus Pedro, Pilate Pilatus,
  Caiaphas Kaiphas Caiphas, Stephen Stephanus Esteban, Philip Phillip Felipe, Andrew Andreas,
  Bartholomew Bartholomäus Bartholemew, Elijah Elia Elija, Elisha Elisa Eliseus, Jonah Jona Jonas,
  Habakkuk Habakuk Habbakuk, Zephaniah Zefanja Sophonias, Haggai Hagai, Malachi Maleachi Malachy,
  Obadiah Obadja Abdias, Nehemiah Nehemia Nehemias, Mordecai Mordechai Mordicai,
  Nebuchadnezzar Nebukadnezar Nebucadnezzar, Belshazzar Belsazar Belshazar, Jezebel Isebel Jezabel,
  Jehoshaphat Josaphat Jehosaphat, Manasseh Manasse, Naphtali Naftali Napthali, Issachar Isachar,
  Reuben Ruben, Ishmael Ismael Ishmeal, Joshua Josua, Gideon Gidion, Deborah Debora, Delilah Delila,
  Goliath Goliat Golliath, Bathsheba Bathseba Bethsheba, Mephibosheth Mephiboseth, Nicodemus Nikodemus,
  Priscilla Priscila, Bartimaeus Bartimeus, Melchizedek Melchisedek, Phinehas Phineas Pinehas,
  Pharaoh Pharao Pharoah, Sennacherib Sanherib, Nineveh Ninive, Capernaum Kapernaum, Galilee Galilea,
  Abel Hevel, Jael Yael, Terah Terach, Vashti Wasti, Jephthah Jiftach, Clement Klemens,
  Bildad Bildat, Jesse Isai, Samuel Shmuel, Mahlah Machla, Jehoiada Jojada, Ahaz Ahas, Romans Römer,
  Joab Yoav, Jabin Yavin, Laban Lavan, Abner Avner, Hophni Chofni, Huldah Chulda, Hushai Chuschai,
  Hebron Chevron, Hiram Chiram, Korah Korach, Pekah Pekach, Festus Festo, Publius Publio,
  Tychicus Tiquico, Smyrna Esmirna, Tarsus Tarso, Hannah Chana, John Yochanan Johannes, Mark Marc Marek Markus Marcos,
  Zedekiah Sédécias, Leah Léa Lea, Esther Ester, Matthew Matthieu Mateo, Sarah Sara, Isaac Izaak Isaak,
  Jacob Jakob Yaakov, Aaron Aharon, Nathan Natan, Micah Micha, Nahum Nachum, Timothy Timotheus Timoteo,
  Paul Pablo, Thomas Tomas, Barnabas Barnabé, Martha Marthe, Cornelius Kornelius Corneille, Lydia Lidia,
  Zipporah Séphora Zippora Séfora, Balaam Bileam Balaão, Lot Loth, Cain Kain Caïn, Cyrus Kores Ciro Koresch,
  Luke Luc Lukas, Aquila Akwila Akila, Miriam Miryam Mirjam, Ahasuerus Asuero Assuérus, Haman Amán,
  Belshazzar Belschazzar, Bezaleel Betsaleel Besalel, Dathan Datán Datã, Haggai Aggeo Hageo, Keturah Ketura,
  Nebuchadnezzar Nabuchodonosor Nabucodonosor, Rehoboam Roboam Rehabeam, Ahithophel Achitophel Ahitofel,
  Hagar Agar, Jethro Jitro, Athaliah Atalia Athalja, Naboth Nabot, Othniel Otniel, Potiphar Putiphar Putifar,
  Sisera Sísara, Zelophehad Zelofehad Tselophchad, Artaxerxes Artahsasta, Jonah Giona, Judah Giuda, Jezebel Gezabele, Jeroboam Geroboamo,
  Phinehas Pinchas, Zerubbabel Serubbabel, John Jean Giovanni, James Santiago Jacques, Peter Pierre, Stephen Étienne,
  Michael Miguel Michel, Jehoiachin Jojachin Joachin, Melchizedek Melquisedec, Jeroboam Yarovam Jéroboam`;
/**
 * Commas part the rows and white space the spellings, so a row may run over a line break. A name
 * may head several rows, as Hannah and Belshazzar do; its slips then count once for each row.
 */
const ROWS = NAMES.split(',').map((row) => row.trim().split(/\s+/));
/**
 * Pairs run from the typed spelling to the name: "Josiah Josia Josias Josija" gives three, from
 * [Josia, Josiah] to [Josija, Josiah].
 */
const SPELLINGS = ROWS.flatMap(([name = '', ...others]) => others.map((typed) => [typed, name]));

/** One letter in the middle left out, twice, or in the place of the next. */
const SLIPS = ROWS.filter(([name = '']) => name.length > 5).flatMap(([name = '']) => {
  // "Josiah" has six letters, so `at` is 3 and the parts are "Jos", "i" and "ah". They make
  // "Josah", "Josiiah" and "Josaih". Where the middle letter equals the next, the swap changes
  // nothing: "Habakkuk" comes out as itself and must simply still be found.
  const at = Math.floor(name.length / 2);
  const [before, letter, after] = [name.slice(0, at), name.charAt(at), name.slice(at + 1)];
  const swapped = before + after.charAt(0) + letter + after.slice(1);
  return [before + after, before + letter + letter + after, swapped].map((typed) => [typed, name]);
});
/**
 * Spellings and slips share one allowance. A slip may repeat a spelling from the table, as
 * "Habakuk" does, and then weighs twice.
 */
const TYPED = [...SPELLINGS, ...SLIPS];
const { searchTopics } = corpusIndex;
/**
 * A share and not a fixed number, so the tests stay as strict when rows are added. It need not be
 * whole, since the number of misses is compared with it by "at most".
 */
const MOST_WRONG = 0.05 * TYPED.length;

/**
 * Here the slip comes first and the intended word second, the reverse of the order in `NAMES`.
 * Each entry between commas must hold exactly these two.
 */
const SLIPS_IN_WORDS = `
  eunich eunuch, beleive believe, recieve receive, shephard shepherd, heavan heaven, prayr prayer,
  mercey mercy, demond demand, kindnes kindness, rightousness righteousness,
  forgivness forgiveness, sacrafice sacrifice, tabernacal tabernacle, covenent covenant,
  commandmant commandment, judgemant judgment, resurection resurrection, salvasion salvation,
  redemtion redemption, grase grace, faithfull faithful, mercyful merciful, gentlness gentleness,
  pashence patience, temptasion temptation, wildernes wilderness, mountin mountain, rivver river,
  vinyard vineyard, harvist harvest, shepard shepherd, cammel camel, donky donkey, lyon lion,
  serpant serpent, eagel eagle, sparow sparrow, locst locust, froggs frogs, garmant garment,
  sandels sandals, sworde sword, sheild shield, helmit helmet, brestplate breastplate,
  armer armour, soldeir soldier, captin captain, preist priest, profet prophet, apostel apostle,
  disiple disciple, elderes elders, deecon deacon, bishup bishop, servent servant, kingdum kingdom,
  croun crown, septre sceptre, pallace palace, tempel temple, ofering offering, bloood blood,
  unclen unclean, lepper leper, hypocrit hypocrite, farisee pharisee, publicin publican,
  sinnor sinner, theif thief, murderor murderer, adultry adultery, fornicasion fornication,
  idolitry idolatry, witchcraf witchcraft, sorcerey sorcery, drunkeness drunkenness,
  gluton glutton, slothfull slothful, hummble humble, meakness meekness, wisdum wisdom,
  knowlege knowledge, understandin understanding, foolishnes foolishness, stuborn stubborn,
  transgresion transgression, iniquety iniquity, abominasion abomination, vengance vengeance,
  wrathe wrath, angur anger, jelous jealous, envey envy, covetousnes covetousness,
  generousity generosity, hospitalty hospitality, neighbur neighbour, strangr stranger,
  widdow widow, orfan orphan, fatherles fatherless, brotherin brethren, dauhgter daughter,
  huzband husband, marrage marriage, virgen virgin, barran barren, concieve conceive,
  travale travail, sukling suckling, childern children, trumpit trumpet, sinbal cymbal, harpe harp,
  tamborine tambourine, psalmes psalms, himns hymns, singin singing, dansing dancing,
  rejoyce rejoice, gladnes gladness, weaping weeping, greif grief, sorow sorrow,
  comferter comforter, parabel parable, miracel miracle, levened leavened, hunny honey, oliv olive,
  pomegranit pomegranate, cedir cedar, thorms thorns, thisles thistles, erthquake earthquake,
  litening lightning, thundr thunder, rainbo rainbow, buriel burial, nales nails, speer spear,
  vinegur vinegar, baptisim baptism, repentence repentance, conscence conscience,
  sanctificashun sanctification, justificasion justification, propitiasion propitiation,
  adopsion adoption, inheritence inheritance, tresure treasure, silvar silver, merchent merchant,
  scurge scourge, teh the`;

/**
 * These have no intended word beside them, for the right answer is that nothing is corrected.
 * White space alone parts them.
 */
const MODERN_WORDS = `
  pizza sugar jessica internet dinosaur computer tomato potato banana chocolate coffee tobacco
  telephone television bicycle tractor airplane helicopter kangaroo giraffe penguin zebra panda
  yoga karma samurai ninja taxi cinema opera piano guitar saxophone jazz hockey soccer tennis golf
  vaccine virus bacteria oxygen hydrogen plastic rubber nylon diesel petrol laser radio camera
  video email website podcast hashtag emoji mango sushi lasagna ketchup vodka hamburger robot
  tsunami volcano casino bikini pyjamas kayak toyota jacuzzi salsa cola avatar drone vegan selfie
  barbecue tango koala lego cobra alibi ebola`;

// `initialize` logs its progress with `console.info`, which is silenced here. It also loads the
// names that the correction of a query draws on.
beforeAll(async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  await initialize();
});

// Just the first result counts, and its text must hold a word of the name's family. "Petrus"
// passes when the best verse has "Peter" in it, whichever verse that is.
test('19 of 20 names lead to the right person in the Bible, however they are written', () => {
  // A search without results gives an empty text, which has no words, and so counts as a miss.
  const wrong = TYPED.filter(([typed = '', name = '']) => {
    const [best] = smartSearch(typed);
    return !writtenWords(best?.text ?? '').some((word) => wordFamily(word) === wordFamily(name));
  });
  // The second argument is the message on failure: it lists the pairs that missed, as
  // "typed,name".
  expect(wrong.length, wrong.join(' ')).toBeLessThanOrEqual(MOST_WRONG);
});

test('nor does the library make another person of them', () => {
  const { correct } = followLibraryWords('build/content');
  // A spelling that the library leaves alone passes, even if it is not the Bible's. A miss is a
  // change that leads into another family, so this test guards against wrong corrections and not
  // against absent ones.
  const wrong = TYPED.filter(([typed = '', name = '']) => {
    const { text, corrections } = correct(typed);
    return corrections.length > 0 && wordFamily(text) !== wordFamily(name);
  });
  expect(wrong.length, wrong.join(' ')).toBeLessThanOrEqual(MOST_WRONG);
});

test('the topics find them, too', async () => {
  // The works have some names in other spellings, and none of some.
  const wrong: string[] = [];
  // Takes the pairs at 0, 4, 8 and so on, which covers spellings and slips alike, as both are in
  // `TYPED`. The searches run pair after pair, under a time limit of one minute.
  const some = TYPED.filter((_, at) => at % 4 === 0);
  for (const [typed = '', name = ''] of some) {
    // The name as the Bible has it is the yardstick: both spellings must lead to the same first
    // topic. If neither finds one, they agree and the pair passes; if just one does, it is a miss.
    const [meant, found] = await Promise.all([name, typed].map((it) => searchTopics(it, 1)));
    if (meant?.[0]?.topic !== found?.[0]?.topic) wrong.push(`${typed} ${found?.[0]?.topic}`);
  }
  // The share is taken of the sample, not of `TYPED`, and is wider than `MOST_WRONG` allows.
  expect(wrong.length, wrong.join(', ')).toBeLessThanOrEqual(0.08 * some.length);
}, 60_000);

// Each row runs as its own test, with its two spellings filled into the title in order.
test.each([
  ['Melanchthon', 'melancthon'],
  ['Zuingle', 'zwingli'],
  ['Wycliffe', 'wiclif'],
  ['Tyndal', 'tyndale'],
])('the library finds %s also as %s', (typed, other) => {
  // The list may hold more spellings than this one. The expected ones are in lower case, though
  // the typed ones have a capital.
  expect(followLibraryWords('build/content').spellingsOf(typed)).toContain(other);
});

test('the library searches each word of the Bible as it is written, however rare', () => {
  const { correct } = followLibraryWords('build/content');
  // Without an argument this is the KJV's index. It is undefined until `initialize` is done, which
  // the cast passes over.
  const words = writtenIn(wordIndexOf()?.index as WordIndex);
  // An empty list would satisfy the next expectation without testing anything, so the size is
  // checked first.
  expect(words.length).toBeGreaterThan(12_000);
  // No share of misses is allowed here: one corrected word would mean that a word of the Bible
  // cannot be searched as it stands.
  expect(words.flatMap((word) => correct(word).corrections)).toEqual([]);
});

test('no slip in an English word makes a name of it', () => {
  const slips = SLIPS_IN_WORDS.split(',').map((pair) => pair.trim().split(/\s+/));
  const wrong = slips.filter(([typed = '', word = '']) => {
    // `corrections` is undefined when nothing was changed, and the default then puts the typed
    // word in its place. So "beleive" is judged by "believe", while a slip that was left alone
    // passes just when it already belongs to the right family.
    const [{ meant } = { meant: typed }] = smartSearch(typed).corrections ?? [];
    return wordFamily(meant) !== wordFamily(word);
  });
  expect(wrong.length, wrong.join(' ')).toBeLessThanOrEqual(0.05 * slips.length);
  // Correct words have to stay as they are, "mark" too, though it is also a name in the table
  // above. Undefined is expected here and not an empty list.
  for (const word of ['evil', 'mark', 'teach'])
    expect(smartSearch(word).corrections).toBeUndefined();
});

test('a name that the Bible does not have becomes no other word', () => {
  // Any correction of any of these fails the test, however near a biblical name may be.
  const names =
    'Mohammed Dismas Longinus Swindoll Stott Schreiner Luther Wesley Confucius Sirach Tobit Ecclesiasticus';
  expect(names.split(' ').flatMap((name) => smartSearch(name).corrections ?? [])).toEqual([]);
  // A slip beside a name is still mended. Were nothing corrected, `meant` would be empty and the
  // expectation would fail.
  const [{ meant } = { meant: '' }] = smartSearch('Baptisim of John').corrections ?? [];
  expect(meant).toBe('baptism');
});

test('a word of today’s English stays what it is', () => {
  // The text begins with a line break, so without `trim` the first word would be an empty one.
  const words = MODERN_WORDS.trim().split(/\s+/);
  const wrong = words.flatMap((typed) => smartSearch(typed).corrections ?? []);
  // With 85 words the bound is 4.25, so four corrections pass and a fifth fails. The message shows
  // what each word was turned into.
  expect(wrong.length, JSON.stringify(wrong)).toBeLessThanOrEqual(0.05 * words.length);
  // A capital must not make the word pass for a misspelled name, and this one has no allowance.
  expect(smartSearch('Pizza').corrections).toBeUndefined();
});
