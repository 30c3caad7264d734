import { readFileSync } from 'node:fs';
import { SPEAKERS_FILE, type Speakers } from '@contract/speakers';
import { expect, test } from 'vitest';
import { hasContent } from '../checks/hasContent';

const isBuilt = hasContent(SPEAKERS_FILE, '/data/bibles/BSB/');
const speakers: Speakers = isBuilt
  ? JSON.parse(readFileSync(`build/content${SPEAKERS_FILE}`, 'utf8'))
  : {};

test.runIf(isBuilt).each([
  ['named after the speech, which goes on in the next verse', 'gen 3:4 3:5', 'serpent'],
  ['a reply', 'gen 3:10', 'man'],
  ['two speeches', 'gen 3:13', 'God woman'],
  ['an earlier verb', 'exod 5:1', 'Moses Aaron LORD'],
  ['over chapters', 'job 5:7', 'Eliphaz'],
  ['a wife', 'job 2:9', 'wife'],
  ['in a song', 'ps 110:1', 'LORD'],
  ['a dialogue', 'matt 26:34', 'Jesus'],
  ['its other side', 'matt 26:35', 'Peter'],
  ['a parable', 'luke 18:11', 'Jesus Pharisee'],
  ['in a letter', 'rom 10:16', 'Isaiah'],
  ['marked by another version', 'rev 3:20', 'Jesus'],
  ['after another speech', 'luke 19:8', 'Zacchaeus'],
  ['with more about him', 'john 11:49 11:50', 'Caiaphas'],
  ['named in the clause before', 'gen 9:25', 'Noah'],
  ['whose word came', 'ezek 36:26', 'LORD'],
  ['by another than it names', 'acts 11:3 24:10', ''],
  ['“he” of another verse', 'john 18:38', 'Pilate'],
  ['“she”', 'luke 10:40', 'Martha'],
  ['“they”', 'matt 20:33', 'men'],
  ['one of several, who is named', 'acts 5:35', 'Gamaliel'],
  ['who was just named', 'gen 27:22', 'Isaac'],
  ['through a prophet', 'judg 6:8', 'prophet LORD'],
  ['a man in a parable', 'luke 12:19', 'Jesus man'],
  ['“he” in Hebrew', 'gen 28:16', 'Jacob'],
  ['not whoever stands nearby', 'onekgs 17:12', ''],
  ['not whom a clause names', 'isa 29:24', 'God'],
  ['“I” of a prophet', 'jer 1:6', 'Jeremiah'],
  ['what another is to say', 'lev 19:18', 'LORD'],
  ['only “My” tells it', 'isa 51:8', 'God'],
])('%s: %s', (_, places, expected) => {
  const [book = '', ...verses] = places.split(' ');
  for (const verse of verses) {
    expect(new Set(speakers[book]?.[verse])).toEqual(new Set(expected.split(' ')));
  }
});
