/*
 * Checks how pointed Hebrew words sound, first by their letters and points alone, then with the
 * headword and parsing code that tell "o" from "a". The function gives one string for each part
 * between slashes, so these are joined before they are compared.
 */
import { expect, test } from 'vitest';
import { transliterateHebrew } from './transliterateHebrew';

test.each([
  ['רֵאשִׁית', 'reshit'],
  ['שָׁאוּל', 'shaʾul'],
  ['בָּאוּ', 'baʾu'],
  ['צְבָאוֹת', 'tsəvaʾot'],
  ['צִיּוֹן', 'tsiyon'],
  ['עָוֺן', 'ʿawon'],
  ['הוּא', 'hu'],
  ['הִ֑וא', 'hi'],
  ['בָּנָיו', 'banayw'],
  ['מִצְוֺ֥ת', 'mitswot'],
  ['יְרוּשָׁלִַ֔ם', 'yərushalayim'],
  ['יְהוָ֥ה', 'ʾadonay'],
  ['לַ/יהוָ֖ה', 'ladonay'],
  ['יְהוִ֔ה', 'ʾelohim'],
  // A shewa sounds where a syllable begins.
  ['לָ/ךְ', 'lakh'],
  ['וַ/יֵּ֖בְךְּ', 'wayevk'],
  ['בְּנִ֔/י', 'bəni'],
  ['לִ/בְלֹ֥עַ', 'livloaʿ'],
  ['וַ/יְדַבֵּ֥ר', 'wayədaber'],
  ['הָיְתָ֥ה', 'hayəta'],
  ['יָדַ֖עְתִּי', 'yadaʿti'],
])('%s sounds %s', (word, sound) => {
  expect(transliterateHebrew(word).join('')).toBe(sound);
});

// The headword alone does not settle the vowel: two verbs here share one, and only the code,
// imperative with a suffix or perfect, parts "shomreni" from "shaməru".
test.each([
  ['חָכְמָ֣ה', 'חׇכְמָה', 'HNcfsa', 'ḥokhma'],
  ['כָּל־', 'כֹּל', 'HNcmsc', 'kol'],
  ['קָדְשׁ֑/וֹ', 'קֹדֶשׁ', 'HNcmsc/Sp3ms', 'qodsho'],
  ['רָאשִׁ֑ים', 'רֹאשׁ', 'HNcmpa', 'rashim'],
  ['יָדְ/ךָ֔', 'יָד', 'HNcbsc/Sp2ms', 'yadəkha'],
  ['וַ/יָּ֣קָם', 'קוּם', 'HC/Vqw3ms', 'wayaqom'],
  ['וַ/יִּקְרָא־', 'קָרָא', 'HC/Vqw3ms', 'wayiqra'],
  ['שָׁמְרֵ֥/נִי', 'שָׁמַר', 'HVqv2ms/Sp1cs', 'shomreni'],
  ['שָׁמְר֖וּ', 'שָׁמַר', 'HVqp3cp', 'shaməru'],
  ['צָהֳרַ֑יִם', 'צֹהַר', 'HNcmpa', 'tsohorayim'],
])('%s, from %s, sounds %s %s', (word, headword, code, sound) => {
  expect(transliterateHebrew(word, headword, code).join('')).toBe(sound);
});
