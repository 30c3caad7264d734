const SHORT_FORMS: [RegExp, string][] = [
  [/\bwon['’]t\b/gi, 'will not'],
  [/\bcan['’]?t\b/gi, 'cannot'],
  // Many leave the sign out, but not where another word would come of it.
  [
    /(?<=[a-z])n['’]t\b|(?<=\b(?:do|does|did|is|was|are|has|have|could|would|should))nt\b/gi,
    ' not',
  ],
  [/(?<=\b(?:i|you|he|she|it|we|they|who))['’](?:m|re|ve|ll|d)\b/gi, ''],
  [/\bim\b/gi, 'I'],
  // The book is never called so.
  [/(?<=\b(?:my|your|our|his|her|their|a|the|which|new|good|this|better) )jobs?\b/g, 'work'],
];

/** "Don't" as the Bible writes it: "do not". */
export function withFullForms(text: string): string {
  return SHORT_FORMS.reduce((all, [short, full]) => all.replace(short, full), text);
}
