/*
 * Compares what the build left on disk with what it says of itself: the manifest of hashes, the
 * list of credits, the status file and the outputs that the steps declare. The manifest and the
 * credits are read while the file loads, so without them none of these tests can run.
 */
import { createHash } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { CONTENT_MANIFEST_PATH, CONTENT_STATUS_FILE } from '@contract/contentStatus';
import { CREDITS_FILE, type Dataset } from '@contract/credits';
import { expect, test } from 'vitest';
import { asv, kjv, livingOracles } from '../bibles/sources';
import { crossReferences } from '../crossReferences/step';
import { oshb, sblgnt } from '../originals/sources';
import { covers } from '../runner/contentFolder';
import { listFiles } from '../runner/files';
import { STEPS } from '../steps';
import { FOLDER, readBuilt } from './built';
import { isAllContentRequired } from './hasContent';

const { hashes } = readBuilt<{ hashes: Record<string, string> }>(CONTENT_MANIFEST_PATH);
const credited = readBuilt<Dataset[]>(CREDITS_FILE).map(({ name }) => name);

test('the manifest names every file by the first ten digits of its SHA-1', () => {
  // Files at the top of the folder, whose path has no slash, are not in the manifest. Nor is the
  // manifest itself, which cannot hold its own hash.
  const paths = listFiles(FOLDER)
    .filter((path) => path.includes('/'))
    .map((path) => `/${path}`)
    .filter((path) => path !== CONTENT_MANIFEST_PATH);
  const sha1 = (path: string) =>
    createHash('sha1')
      .update(readFileSync(FOLDER + path))
      .digest('hex');
  // Equality works both ways: a file without an entry fails, and so does an entry without a file.
  expect(hashes).toEqual(Object.fromEntries(paths.map((path) => [path, sha1(path).slice(0, 10)])));
});

test.each([
  ['/data/bibles/KJV/gen.json', kjv],
  ['/data/bibles/ASV/gen.json', asv],
  ['/data/bibles/LO/matt.json', livingOracles],
  ['/data/greekNT/matt_1.json', sblgnt],
  ['/data/hebrewOT/gen_1.json', oshb],
  ['/data/crossRefs.json', crossReferences.required.openBible],
])('the source of %s is credited exactly when it is installed', (path, { credit }) => {
  // Both sides must agree, so a credit without its file fails just as a file without its credit
  // does.
  expect(credited.includes(credit.name)).toBe(path in hashes);
});

test('no folder or file belongs to two steps, but a file may stand in the folder of another', () => {
  const outputs = Object.values(STEPS).flatMap((step) => step.outputs);
  const folders = outputs.filter((path) => path.endsWith('/'));
  // A folder is held against folders only, and a file against equal paths only, which is why a
  // file inside another step's folder passes. Each output meets itself in its list, so only a
  // second match means a clash.
  const shared = outputs.filter((path) => {
    const others = path.endsWith('/') ? folders : outputs.filter((other) => other === path);
    return others.filter((other) => covers(other, path)).length > 1;
  });
  expect(shared).toEqual([]);
});

test.runIf(isAllContentRequired)('every source was had, and all content is built', () => {
  const sources = Object.values(STEPS).flatMap(({ required, optional }) =>
    Object.values({ ...required, ...optional }),
  );
  // Collects the names that lack a credit, so that a failure tells which sources were not had.
  expect(
    sources.map(({ credit }) => credit.name).filter((name) => !credited.includes(name)),
  ).toEqual([]);
  expect(readBuilt(`/${CONTENT_STATUS_FILE}`)).toEqual({ building: [], unavailable: [] });
});
