const SHORT_FORMS: [RegExp, string][] = [
  [/\bwon['’]t\b/gi, 'will not'],
  [/\bcan['’]t\b/gi, 'cannot'],
  [/(?<=[a-z])n['’]t\b/gi, ' not'],
  [/(?<=\b(?:i|you|he|she|it|we|they|who))['’](?:m|re|ve|ll|d)\b/gi, ''],
];

/** "Don't" as the Bible writes it: "do not". */
export function withFullForms(text: string): string {
  return SHORT_FORMS.reduce((all, [short, full]) => all.replace(short, full), text);
}
