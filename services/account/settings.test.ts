import { expect, test } from 'vitest';
import { readLists } from './settings';

test.each([
  ['QM_BLOCKED_SITES', 'https://Bad.example/ *.bad.example', ['bad.example', 'bad.example']],
  ['QM_BLOCKED_SITES', 'bad.example:80/x; www.bad.example.', ['bad.example', 'www.bad.example']],
  ['QM_MEMBERS', 'church.example, @Church.example', ['@church.example', '@church.example']],
  ['QM_MEMBERS', 'https://church.example/ <Anna@a.org>', ['@church.example', 'anna@a.org']],
  ['QM_MEMBERS', '*@bücher.example', ['@bücher.example']],
  ['QM_ADMINISTRATORS', 'Anna@example.org', ['anna@example.org']],
])('%s as "%s"', (setting, written, expected) => {
  const { complaints, ...lists } = readLists({ [setting]: written });
  expect(Object.values(lists).flat()).toEqual(expected);
  expect(complaints).toEqual([]);
});

test('what cannot be understood is named, and does not open the service to anybody', () => {
  const { complaints, members } = readLists({
    QM_MEMBERS:
      'everyone anna@example.org: ben@@example.org (carl@example.org http://d@example.org',
    QM_ADMINISTRATORS: 'example.org',
    QM_BLOCKED_SITES: 'bad',
  });
  expect(complaints).toEqual([
    'QM_ADMINISTRATORS: "example.org" is not an email address',
    'QM_MEMBERS: "everyone" is not an email address or a domain',
    'QM_MEMBERS: "anna@example.org:" is not an email address or a domain',
    'QM_MEMBERS: "ben@@example.org" is not an email address or a domain',
    'QM_MEMBERS: "(carl@example.org" is not an email address or a domain',
    'QM_MEMBERS: "http://d@example.org" is not an email address or a domain',
    'QM_BLOCKED_SITES: "bad" is not a web site',
  ]);
  expect(members).toHaveLength(5);
  expect(members.filter((member) => member.startsWith('@'))).toEqual([]);
});
