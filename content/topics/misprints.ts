/*
 * Corrects known misprints in a text. The table is read once into a map from the wrong word to the
 * right one, and its keys are joined into one pattern; mendMisprints then looks up whatever the
 * pattern finds. The keys must be in small letters, because the found word is lowered before the
 * lookup.
 */
import { capitalize } from '@core/text/capitalize';
import { escapeRegExp } from '@core/text/escapeRegExp';

/**
 * Words that the topical Bible misprints, with what is meant. A reader who makes the same slip would
 * otherwise be led to its line alone, and not to the man.
 */
const ROWS = `
  absolom absalom, adminstration administration, apointed appointed, aramathaea arimathaea,
  archaelaus archelaus, bablonian babylonian, beause because, benjamim benjamin,
  beseiged besieged, caananites canaanites, conerstone cornerstone, containi contain,
  diblathairn diblathaim, eastem eastern, eiashama elishama, eleazer eleazar, eliezar eliezer,
  ensalve enslave, ephaimite ephraimite, ephramite ephraimite, eqypt egypt,
  estblishes establishes, exfle exile, fatber father, forgetfulnesss forgetfulness,
  fortells foretells, fradulently fraudulently, garnient garment, gergasenes gergesenes,
  gesher geshur, govenor governor, herodius herodias, identied identified, imiah isaiah,
  iraelitish israelitish, israilites israelites, jehoida jehoiada, jeremah jeremiah,
  leasees lessees, lysius lysias, manseiah maaseiah, mephiboseth mephibosheth,
  miraculousiy miraculously, namaan naaman, naphthali naphtali, nashon nahshon,
  nebucbadnezzar nebuchadnezzar, nebuchadnezzer nebuchadnezzar, perscuted persecuted,
  pharoah pharaoh, philstines philistines, phycial physical, preists priests,
  proclaimimg proclaiming, rachael rachel, retumed returned, returing returning,
  righteousnfss righteousness, rigteousness righteousness, s h) aron sharon, sacrafice sacrifice,
  sarifices sacrifices, shalmanezer shalmaneser, shemalah shemaiah, shemish shemesh,
  trepass trespass, virgns virgins, visted visited, worldy worldly, zerak zerah,
  zerephath zarephath`;

const MISPRINTS = new Map(
  ROWS.split(',').map((row): [string, string] => {
    // Splits at the last space, so a misprint may hold spaces but its correction may not: "s h)
    // aron sharon" gives "s h) aron" and "sharon".
    const [, misprint = '', meant = ''] = /^(.+) (\S+)$/.exec(row.trim()) ?? [];
    return [misprint, meant];
  }),
);
/**
 * The letters on either side are checked so that a misprint inside a longer word stays. Without
 * the escaping, the bracket in "s h) aron" would close the group too early.
 */
const ANY_MISPRINT = new RegExp(
  String.raw`(?<!\p{L})(?:${[...MISPRINTS.keys()].map(escapeRegExp).join('|')})(?!\p{L})`,
  'giu',
);

export const mendMisprints = (text: string): string =>
  text.replace(ANY_MISPRINT, (word) => {
    const meant = MISPRINTS.get(word.toLowerCase()) ?? word;
    // The first letter decides: "Pharoah" becomes "Pharaoh", and "pharoah" becomes "pharaoh".
    return /^\p{Lu}/u.test(word) ? capitalize(meant) : meant;
  });
