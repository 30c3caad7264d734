/** Letters, what they sound like ("$": like themselves), and whether that is a vowel. The first that fits counts. */
export type Sound = [letters: RegExp, sound: string, isVowel?: 'vowel'];

/** "principio" as "prin-chee-pee-oh". The stress hangs on more than the spelling, and is left out. */
export function respell(word: string, sounds: Sound[]): string {
  const heard = soundsOf(word.toLowerCase().normalize(), sounds);
  const syllables: string[] = [];
  let between: string[] = [];
  for (const { sound, isVowel } of heard) {
    if (!isVowel) {
      between.push(sound);
      continue;
    }
    const opening = syllables.length === 0 ? between.length : openingLength(between);
    const closing = between.splice(0, between.length - opening).join('');
    if (syllables.length > 0) syllables.push(`${syllables.pop()}${closing}`);
    syllables.push(between.join('') + sound);
    between = [];
  }
  return `${syllables.join('-')}${between.join('')}`;
}

function soundsOf(word: string, sounds: Sound[]) {
  const heard: { sound: string; isVowel: boolean }[] = [];
  for (let at = 0; at < word.length; ) {
    let length = 1;
    for (const [letters, sound, isVowel] of sounds) {
      const pattern = new RegExp(letters.source, 'y');
      pattern.lastIndex = at;
      const found = pattern.exec(word)?.[0];
      if (!found) continue;
      length = found.length;
      if (sound) heard.push({ sound: sound.replace('$', found.charAt(0)), isVowel: !!isVowel });
      break;
    }
    at += length;
  }
  return heard;
}

/** How many of the consonants between two vowels open the second syllable. */
function openingLength(consonants: string[]): number {
  const [before = '', last = ''] = consonants.slice(-2);
  return /^[lr]$/.test(last) && /^(?:[bcdfgkpt]|kh)$/.test(before)
    ? 2
    : Math.min(1, consonants.length);
}
