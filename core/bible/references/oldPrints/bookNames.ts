/** Spelled with j and v; the numbered books without their number. */
const SPELLINGS: Record<string, string> = {
  Genesis: 'Genesis',
  Exodus: 'Exodus',
  Leviticus: 'Leviticus',
  Numbers: 'Numbers Numeri',
  Deuteronomy: 'Deuteronomy Deuteronomie',
  Joshua: 'Joshua Josua Josue',
  Judges: 'Judges Judicum',
  Ruth: 'Ruth',
  Samuel: 'Samuel',
  Kings: 'Kings',
  Chronicles: 'Chronicles Chronicorum',
  Ezra: 'Ezra',
  Nehemiah: 'Nehemiah Nehemias',
  Esther: 'Esther Hester',
  Job: 'Job',
  Psalms: 'Psalms Psalmes',
  Proverbs: 'Proverbs Proverbes',
  Ecclesiastes: 'Ecclesiastes',
  'Song of Solomon': 'Canticles Canticum',
  Isaiah: 'Isaiah Isaias Esaias Esay',
  Jeremiah: 'Jeremiah Jeremie Jeremy',
  Lamentations: 'Lamentations',
  Ezekiel: 'Ezekiel Ezechiel',
  Daniel: 'Daniel',
  Hosea: 'Hosea',
  Joel: 'Joel',
  Amos: 'Amos',
  Obadiah: 'Obadiah',
  Jonah: 'Jonah Jonas',
  Micah: 'Micah Micheas',
  Nahum: 'Nahum',
  Habakkuk: 'Habakkuk Habacuc',
  Zephaniah: 'Zephaniah Zephany',
  Haggai: 'Haggai Aggaeus',
  Zechariah: 'Zechariah Zachariah Zacharie',
  Malachi: 'Malachi Malachie Mallachi',
  Matthew: 'Matthew Mathew Matthaeus',
  Mark: 'Marke Marcus',
  Luke: 'Luke Lucas',
  John: 'John Johannes',
  Acts: 'Acts Actes',
  Romans: 'Romans Romanes',
  Corinthians: 'Corinthians',
  Galatians: 'Galatians Gallatians',
  Ephesians: 'Ephesians',
  Philippians: 'Philippians',
  Colossians: 'Colossians Collossians',
  Thessalonians: 'Thessalonians',
  Timothy: 'Timothy Timothie',
  Titus: 'Titus',
  Philemon: 'Philemon',
  Hebrews: 'Hebrews Hebrewes',
  James: 'James Jas',
  Peter: 'Peter',
  Jude: 'Jude',
  Revelation: 'Revelation Apocalypse',
};
const NUMBERED = new Set(
  'Samuel Kings Chronicles Corinthians Thessalonians Timothy Peter'.split(' '),
);

/** The names of books that a word may begin, by that word. */
const namesByForm = new Map<string, string[]>([
  ['ps', ['Psalms']],
  ['ex', ['Exodus']],
]);
const SHORTEST = 3;

for (const [name, spellings] of Object.entries(SPELLINGS)) {
  for (const spelling of spellings.toLowerCase().split(' ')) {
    for (let length = SHORTEST; length <= spelling.length; length += 1) {
      const form = spelling.slice(0, length);
      const names = namesByForm.get(form) ?? [];
      if (!names.includes(name)) namesByForm.set(form, [...names, name]);
    }
  }
}
// Words of their own; "Can. 8." is a canon.
for (const word of ['hebrew', 'roman', 'judge', 'roma', 'can']) namesByForm.delete(word);

/** The books that a printed name may mean, the likeliest first: "Iohn" after a 1 may also be John. */
export function booksNamed(number: string | undefined, word: string): string[] {
  const form = word.toLowerCase().replace(/^i(?=[aeou])/, 'j');
  // "Leuit." and, where a long s was taken for an f, "Thef."
  const spellings = [form, form.replace(/u(?=[aeio]|$)/g, 'v'), form.replaceAll('f', 's')];
  const names = spellings.map((each) => namesByForm.get(each)).find(Boolean) ?? [];
  const digit = number && (/^\d/.test(number) ? number : String(number.length));
  return names.flatMap((name) => {
    if (NUMBERED.has(name)) return digit ? [`${digit} ${name}`] : [];
    return name === 'John' && digit ? [`${digit} John`, name] : [name];
  });
}
