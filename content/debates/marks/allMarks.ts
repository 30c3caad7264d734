/*
 * Gathers what was marked in the debates, one imported JSON file for each, into a table and looks
 * it up by key. The imports are static, so a new file needs both an import and an entry in the
 * table. Nothing checks the shape of a file when it is loaded, so a mistake in one shows only
 * where its fields are used. Callers have to be ready for undefined, as propositionsOf is with its
 * empty defaults.
 */
import type { DebateMarks } from './marks';
import ballouBuckminster from './records/ballou-buckminster.json';
import ballouKneeland from './records/ballou-kneeland.json';
import ballouWalton from './records/ballou-walton.json';
import campionFulke from './records/campion-fulke.json';
import charlesHenderson from './records/charles-henderson.json';
import coppinRosewell from './records/coppin-rosewell.json';
import craggeTombes from './records/cragge-tombes.json';
import dansonFisher from './records/danson-fisher.json';
import fieldIngersoll from './records/field-ingersoll.json';
import fortGrantham from './records/fort-grantham.json';
import gladstoneIngersoll from './records/gladstone-ingersoll.json';
import goodwinPowell from './records/goodwin-powell.json';
import goodwinSimpson from './records/goodwin-simpson.json';
import gunningDenne from './records/gunning-denne.json';
import hartRainolds from './records/hart-rainolds.json';
import ingersollBlack from './records/ingersoll-black.json';
import ivesDanson from './records/ives-danson.json';
import ivesSabbatarians from './records/ives-sabbatarians.json';
import littlejohnStatesman from './records/littlejohn-statesman.json';
import manningIngersoll from './records/manning-ingersoll.json';
import menziesDempster from './records/menzies-dempster.json';
import osborneCoppin from './records/osborne-coppin.json';
import porterHaggar from './records/porter-haggar.json';
import prattNewman from './records/pratt-newman.json';
import robertsVanDerDonckt from './records/roberts-van-der-donckt.json';
import russelChandler from './records/russel-chandler.json';
import smithEvans from './records/smith-evans.json';
import thompsonBreckinridge from './records/thompson-breckinridge.json';

/**
 * The values are unknown so that the types inferred from the JSON, where a verdict is just a
 * string, need not fit DebateMarks. The keys have to be spelt as in RECORDS, from which
 * propositionsOf gets its key. One that differs raises no error: the debate is catalogued with
 * NOT_STATED and without claims.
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
  // The cast checks nothing. Each call for a key returns the same object, so callers must not
  // change it; propositionsOf sorts only the new array that its flatMap has made.
  return files[key] as DebateMarks | undefined;
}
