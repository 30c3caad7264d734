/*
 * Corrects slips of the electronic texts from a table keyed by edition and verse. The entries of
 * one edition are grouped by verse reference, then each verse is looked up as the walk through the
 * Bible reaches it and passed through its entries one after another. A mended verse is a new
 * object with its other fields kept. An entry whose printed words are not in its verse stops the
 * run with an error, so the table and the source text have to agree.
 */
import { groupBy } from '@core/groupBy';
import { type Bible, mapVerses } from '../formats/bible';
import type { EditionVerse } from './editions';

/**
 * The reference is the book's abbreviation, chapter and verse with dots between, as in
 * "1Cor.14.34", and has to be spelled just as mendMisprints builds it.
 */
type Misprint = [verse: string, printed: string, meant: string];

/** What was misread or mistyped when the old editions became electronic texts. */
const MISPRINTS: Record<string, Misprint[]> = {
  ANDERSON: [
    ['Matt.1.5', 'Boa of', 'Boaz of'],
    ['Matt.3.7', 'coining', 'coming'],
    ['Matt.12.31', 'shad be', 'shall be'],
    ['Matt.26.45', 'Bleep', 'Sleep'],
    ['Mark.7.37', 'Las done', 'has done'],
    ['Mark.9.45', 'to Be', 'to be'],
    ['Luke.12.18', 'ail my', 'all my'],
    ['Luke.14.15', 'cat bread', 'eat bread'],
    ['John.1.48', 'Be hold', 'Behold'],
    ['John.2.10', 'wino', 'wine'],
    ['John.8.39', 'Abra ham', 'Abraham'],
    ['John.16.17', 'Be cause', 'Because'],
    ['John.16.21', 'be cause', 'because'],
    ['Acts.2.9', 'Modes', 'Medes'],
    ['Acts.7.53', 'kepi,', 'kept'],
    ['Acts.12.15', 'said hey', 'said they'],
    ['Acts.13.50', 'in cited', 'incited'],
    ['Acts.15.3', 'con ducted', 'conducted'],
    ['Acts.15.18', 'bis works', 'his works'],
    ['Acts.16.15', 'con strained', 'constrained'],
    ['Acts.17.23', 'dis covered', 'discovered'],
    ['Acts.22.28', 'Bum', 'sum'],
    ['Rom.16.14', 'Hernias', 'Hermas'],
    ['1Cor.1.6', 'con firmed', 'confirmed'],
    ['1Cor.14.34', 'ire not', 'are not'],
    ['Gal.2.14', 'Gen tiles', 'Gentiles'],
    ['Eph.2.11', 'Gen tiles', 'Gentiles'],
    ['Eph.3.19', 'aft the', 'all the'],
    ['1Thess.2.5', 'nattering', 'flattering'],
    ['2Tim.4.5', '.?', '.'],
    ['Titus.1.2', 'be fore', 'before'],
    ['Heb.7.12', 'priest hood', 'priesthood'],
    ['Heb.11.31', 'Rabab', 'Rahab'],
    ['Heb.12.8', 'par takers', 'partakers'],
    ['Jas.2.11', 'transgresssor', 'transgressor'],
    ['1Pet.3.16', 'con duct', 'conduct'],
  ],
  ROTHERHAM: [
    ['Mark.13.15', 'louse', 'house'],
    ['Mark.14.10', 'And,Judas', 'And, Judas'],
    ['Luke.13.6', 'canto', 'came'],
    ['Luke.18.36', 'And.', 'And,'],
    ['Acts.10.11', 'corning', 'coming'],
    ['Acts.16.35', 'And. when day came.', 'And, when day came,'],
    ['1Tim.2.1', 'thankgivings', 'thanksgivings'],
  ],
  LO: [
    ['Matt.15.3', 'saud', 'said'],
    ['Matt.15.8', 'lips.', 'lips,'],
    ['Matt.27.17', 'Therefore.', 'Therefore,'],
    ['Matt.27.29', 'mockery.', 'mockery,'],
    ['Mark.5.19', 'jas done', 'has done'],
    ['Mark.6.48', 'water.', 'water,'],
    ['Mark.7.3', 'have have', 'have'],
    ['Mark.8.17', 'hat you', 'that you'],
    ['Mark.8.18', 'no us of', 'no use of'],
    ['Mark.10.29', 'his his', 'his'],
    ['John.4.18', 'have have', 'have'],
    ['John.20.12', 'angles', 'angels'],
    ['Acts.3.25', 'your see', 'your seed'],
    ['Acts.5.41', 'Sanhedrim.', 'Sanhedrim,'],
    ['Acts.11.15', 'as as', 'as'],
    ['Acts.12.19', 'execution.', 'execution,'],
    ['Acts.18.14', 'the the', 'the'],
    ['Rom.13.10', 'the the', 'is the'],
    ['1Cor.1.11', 'been been', 'been'],
    ['2Cor.9.7', 'to to', 'to'],
    ['1Thess.5.9', 'has appointed', 'has not appointed'],
    ['2Tim.4.18', 'whom ne', 'whom be'],
    ['Heb.2.1', 'left them', 'let them'],
    ['Heb.12.20', 'shall shall', 'shall'],
    ['1Pet.3.18', 'alice', 'alive'],
    ['1Pet.5.12', 'in in', 'in'],
    ['1John.5.6', 'is her', 'is he'],
    ['Rev.2.2', 'pateince', 'patience'],
    ['Rev.2.8', 'Symrna', 'Smyrna'],
    ['Rev.2.17', 'mann;', 'manna;'],
    ['Rev.3.17', 'wreatched', 'wretched'],
    ['Rev.5.3', 'one one', 'no one'],
    ['Rev.9.7', 'and and', 'and'],
  ],
};

export function mendMisprints(id: string, bible: Bible<EditionVerse>): Bible<EditionVerse> {
  // An edition without a list gets an empty map, and its verses pass through unchanged.
  const misprints = groupBy(MISPRINTS[id] ?? [], ([verse]) => verse);
  return mapVerses(bible, (verse, { book, chapter, verse: num }) => {
    const found = misprints.get(`${book.abbrev}.${chapter}.${num}`) ?? [];
    // The entries are applied in the order of the table, each to the outcome of the one before;
    // with none, reduce gives back the verse itself.
    return found.reduce((mended, misprint) => mend(id, mended, misprint), verse);
  });
}

function mend(id: string, verse: EditionVerse, [ref, printed, meant]: Misprint): EditionVerse {
  // Checked first, because replace would quietly leave the text alone where nothing matches.
  if (!verse.text.includes(printed)) throw new Error(`${id} ${ref} has no "${printed}"`);
  // A string pattern replaces the first match alone, wherever it stands, even within a longer
  // word. An entry therefore needs a neighbour where the wrong letters could match too early: "the
  // the" in Rom.13.10 becomes "is the", and "ire not" in 1Cor.14.34 becomes "are not".
  return { ...verse, text: verse.text.replace(printed, meant) };
}
