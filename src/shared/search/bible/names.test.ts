import { wordFamily } from '@core/search/wordFamily';
import { type WordIndex, writtenIn } from '@core/search/wordIndex';
import { writtenWords } from '@core/search/words';
import { followLibraryWords } from '@services/content/followLibraryWords';
import { beforeAll, expect, test, vi } from 'vitest';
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
  Abel Hevel, Jael Yael, Terah Terach, Vashti Wasti, Jephthah Jiftach, Clement Klemens, Marcus Markus Marcos,
  Bildad Bildat, Jesse Isai, Samuel Shmuel, Mahlah Machla, Jehoiada Jojada, Ahaz Ahas, Romans Römer,
  Joab Yoav, Jabin Yavin, Laban Lavan, Abner Avner, Hophni Chofni, Huldah Chulda, Hushai Chuschai,
  Hebron Chevron, Hiram Chiram, Korah Korach, Pekah Pekach, Festus Festo, Publius Publio,
  Tychicus Tiquico, Smyrna Esmirna, Tarsus Tarso`;
const ROWS = NAMES.split(',').map((row) => row.trim().split(/\s+/));
const SPELLINGS = ROWS.flatMap(([name = '', ...others]) => others.map((typed) => [typed, name]));

/** One letter in the middle left out, twice, or in the place of the next. */
const SLIPS = ROWS.filter(([name = '']) => name.length > 5).flatMap(([name = '']) => {
  const at = Math.floor(name.length / 2);
  const [before, letter, after] = [name.slice(0, at), name.charAt(at), name.slice(at + 1)];
  const swapped = before + after.charAt(0) + letter + after.slice(1);
  return [before + after, before + letter + letter + after, swapped].map((typed) => [typed, name]);
});
const TYPED = [...SPELLINGS, ...SLIPS];
const MOST_WRONG = 0.05 * TYPED.length;

beforeAll(async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  await initialize();
});

test('19 of 20 names lead to the right person in the Bible, however they are written', () => {
  const wrong = TYPED.filter(([typed = '', name = '']) => {
    const [best] = smartSearch(typed);
    return !writtenWords(best?.text ?? '').some((word) => wordFamily(word) === wordFamily(name));
  });
  expect(wrong.length, wrong.join(' ')).toBeLessThanOrEqual(MOST_WRONG);
});

test('nor does the library make another person of them', () => {
  const { correct } = followLibraryWords('build/content');
  const wrong = TYPED.filter(([typed = '', name = '']) => {
    const { text, corrections } = correct(typed);
    return corrections.length > 0 && wordFamily(text) !== wordFamily(name);
  });
  expect(wrong.length, wrong.join(' ')).toBeLessThanOrEqual(MOST_WRONG);
});

test('the library searches each word of the Bible as it is written, however rare', () => {
  const { correct } = followLibraryWords('build/content');
  const words = writtenIn(wordIndexOf()?.index as WordIndex);
  expect(words.length).toBeGreaterThan(12_000);
  expect(words.flatMap((word) => correct(word).corrections)).toEqual([]);
});

test('no slip in an English word makes a name of it', () => {
  const slips = `beleive believe, recieve receive, shephard shepherd, heavan heaven,
    satin satan, teh the, prayr prayer, mercey mercy, demond demand, kindnes kindness`;
  for (const [typed = '', meant = ''] of slips.split(',').map((pair) => pair.trim().split(' ')))
    expect(smartSearch(typed).corrections).toEqual([{ typed, meant }]);
  for (const word of ['evil', 'mark', 'teach'])
    expect(smartSearch(word).corrections).toBeUndefined();
});
