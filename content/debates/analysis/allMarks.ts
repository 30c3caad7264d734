/*
 * Gathers the marks of all listed debates into one table and hands them out by key. The JSON files
 * are imported statically, so they are loaded together with this module and a lookup needs no file
 * access or waiting. A new debate needs both an import and an entry in the table: with the import
 * alone, marksOf would still return undefined for it.
 */
import type { DebateMarks } from './marks';
import ballouBuckminster from './marks/ballou-buckminster.json';
import ballouKneeland from './marks/ballou-kneeland.json';
import ballouWalton from './marks/ballou-walton.json';
import campionFulke from './marks/campion-fulke.json';
import charlesHenderson from './marks/charles-henderson.json';
import coppinRosewell from './marks/coppin-rosewell.json';
import craggeTombes from './marks/cragge-tombes.json';
import dansonFisher from './marks/danson-fisher.json';
import fieldIngersoll from './marks/field-ingersoll.json';
import fortGrantham from './marks/fort-grantham.json';
import gladstoneIngersoll from './marks/gladstone-ingersoll.json';
import goodwinPowell from './marks/goodwin-powell.json';
import goodwinSimpson from './marks/goodwin-simpson.json';
import gunningDenne from './marks/gunning-denne.json';
import hartRainolds from './marks/hart-rainolds.json';
import ingersollBlack from './marks/ingersoll-black.json';
import ivesDanson from './marks/ives-danson.json';
import ivesSabbatarians from './marks/ives-sabbatarians.json';
import littlejohnStatesman from './marks/littlejohn-statesman.json';
import manningIngersoll from './marks/manning-ingersoll.json';
import menziesDempster from './marks/menzies-dempster.json';
import osborneCoppin from './marks/osborne-coppin.json';
import porterHaggar from './marks/porter-haggar.json';
import prattNewman from './marks/pratt-newman.json';
import robertsVanDerDonckt from './marks/roberts-van-der-donckt.json';
import russelChandler from './marks/russel-chandler.json';
import smithEvans from './marks/smith-evans.json';
import thompsonBreckinridge from './marks/thompson-breckinridge.json';

/**
 * The keys repeat the file names with their hyphens, while the imports are the same names in camel
 * case. The compiler does not compare the two, so a wrong pairing would pass unnoticed and give
 * one debate the marks of another. Values are typed unknown, which spares the compiler from
 * matching each file's inferred shape to DebateMarks.
 */
const files: Record<string, unknown> = {
  'ballou-buckminster': ballouBuckminster,
  'ballou-kneeland': ballouKneeland,
  'ballou-walton': ballouWalton,
  'campion-fulke': campionFulke,
  'charles-henderson': charlesHenderson,
  'coppin-rosewell': coppinRosewell,
  'cragge-tombes': craggeTombes,
  'danson-fisher': dansonFisher,
  'field-ingersoll': fieldIngersoll,
  'fort-grantham': fortGrantham,
  'gladstone-ingersoll': gladstoneIngersoll,
  'goodwin-powell': goodwinPowell,
  'goodwin-simpson': goodwinSimpson,
  'gunning-denne': gunningDenne,
  'hart-rainolds': hartRainolds,
  'ingersoll-black': ingersollBlack,
  'ives-danson': ivesDanson,
  'ives-sabbatarians': ivesSabbatarians,
  'littlejohn-statesman': littlejohnStatesman,
  'manning-ingersoll': manningIngersoll,
  'menzies-dempster': menziesDempster,
  'osborne-coppin': osborneCoppin,
  'porter-haggar': porterHaggar,
  'pratt-newman': prattNewman,
  'roberts-van-der-donckt': robertsVanDerDonckt,
  'russel-chandler': russelChandler,
  'smith-evans': smithEvans,
  'thompson-breckinridge': thompsonBreckinridge,
};

/** What was marked in a debate, by the name of its source. */
export function marksOf(key: string): DebateMarks | undefined {
  // The key must match exactly, hyphens and lower case included; any other name that is not in the
  // table gives undefined, which the caller has to handle. The cast checks nothing, so a malformed
  // file shows up only where its marks are used. Each call returns the same object, not a copy, so
  // a change made by one caller would be seen by the others.
  return files[key] as DebateMarks | undefined;
}
