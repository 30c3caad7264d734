import { readdirSync, readFileSync } from 'node:fs';
import { rowOf } from '@contract/storedKeys';
import { expect, test } from 'vitest';

const TABLE = 'contract/storedKeys.ts';

const LITERAL = /(?:'([^'\n]+)'|`([^`$]+))/.source;
/** A text that can only be a key. */
const KEY_NAME = new RegExp(`(?<=^|[^\\w.])${LITERAL}`, 'g');
/** What the page's stores are asked for: a text, or a constant. */
const ACCESS = new RegExp(
  `\\b(?:kvStore|workspaceStorage|localStorage)\\.\\w+(?:<[^>]*>)?\\((?:${LITERAL}|(\\w+))`,
  'g',
);

/** These look like keys, and are a field of a note's file and one of the page's address. */
const OTHER_NAMES = ['qm_format:', 'qm_dock'];

/** The keys that a file stores, as far as their names stand in it. */
function keysIn(code: string): string[] {
  const names = [...code.matchAll(KEY_NAME)].map(([, text, start]) => text ?? start ?? '');
  const accessed = [...code.matchAll(ACCESS)].map(([, text, start, constant]) => {
    return text ?? start ?? new RegExp(`const ${constant} = '(.+)';`).exec(code)?.[1] ?? '';
  });
  return [
    ...names.filter((name) => /^(qm[_.]|quillMeridian|quillmeridian_)\S*$/.test(name)),
    ...accessed,
  ];
}

test('the keys of a file are found by their names and by their use', () => {
  const code = [
    "const NAME = 'plain';",
    "kvStore.getJSON<Settings>('theme', {});",
    'localStorage.setItem(NAME, text);',
    `on('qm-changed', () => read(\`qm_tour:\${name}\`));`,
  ];
  expect(keysIn(code.join('\n')).sort()).toEqual(['plain', 'qm_tour:', 'theme']);
});

test('every key that the product stores has a row in the table', () => {
  const files = ['contract', 'host', 'src'].flatMap((folder) =>
    readdirSync(folder, { recursive: true }).map((name) => `${folder}/${name}`),
  );
  const missing = files
    .filter((file) => /(?<!\.test)\.tsx?$/.test(file) && file !== TABLE)
    .flatMap((file) => keysIn(readFileSync(file, 'utf8')).map((key) => ({ file, key })))
    .filter(({ key }) => key && !rowOf(key) && !OTHER_NAMES.includes(key));
  expect(missing).toEqual([]);
});
