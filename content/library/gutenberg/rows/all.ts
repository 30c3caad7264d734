/*
 * Joins the rows of the imported subjects into one flat list, in the order of the array below; a
 * further subject has to be both imported and listed there to appear.
 */
import { apologetics } from './apologetics';
import { biography } from './biography';
import { commentaries } from './commentaries';
import { earlySermons } from './earlySermons';
import { exegesis } from './exegesis';
import { fathers } from './fathers';
import { history } from './history';
import { periodicals } from './periodicals';
import { sermons } from './sermons';
import { theology } from './theology';
import { worship } from './worship';

export const ROWS = [
  apologetics,
  biography,
  commentaries,
  earlySermons,
  exegesis,
  fathers,
  history,
  periodicals,
  sermons,
  theology,
  worship,
].flat();
