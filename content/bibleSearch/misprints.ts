/**
 * Words that the topical Bible misprints, with what is meant. A reader who makes the same slip would
 * otherwise be led to its line alone, and not to the man.
 */
const ROWS = `
  Absolom Absalom, Apointed Appointed, apointed appointed, Archaelaus Archelaus, Beseiged Besieged,
  beseiged besieged, Caananites Canaanites, Eleazer Eleazar, Eliezar Eliezer, Ephramite Ephraimite,
  Eqypt Egypt, fatber father, forgetfulnesss forgetfulness, fortells foretells, Fortells Foretells,
  Fradulently Fraudulently, Gergasenes Gergesenes, Herodius Herodias, Jehoida Jehoiada,
  Jeremah Jeremiah, Lysius Lysias, Mephiboseth Mephibosheth, Namaan Naaman, Naphthali Naphtali,
  Nashon Nahshon, Nebucbadnezzar Nebuchadnezzar, Nebuchadnezzer Nebuchadnezzar, Pharoah Pharaoh,
  Philstines Philistines, Rachael Rachel, Visted Visited, visted visited, Zerephath Zarephath`;

const MISPRINTS = new Map(
  ROWS.split(',').map((row): [string, string] => {
    const [misprint = '', meant = ''] = row.trim().split(' ');
    return [misprint, meant];
  }),
);

export const mendMisprints = (text: string): string =>
  text.replace(/\p{L}+/gu, (word) => MISPRINTS.get(word) ?? word);
