/** With which a verb may be put together. */
const PREFIX =
  /^(?:υπερ|παρα?|περι|κατα?|καθ|μετα?|μεθ|αντι?|ανθ|ανα?|δια?|απο?|αφ|επι?|εφ|εισ|εκ|εξ|εν|εμ|εγ|ελ|συν|συμ|συγ|συλ|συ|υπο?|υφ|προσ|προ|α|ευ|δυσ)$/;
const LONGEST_PREFIX = 4;

/** Verbs whose tenses come from other words, by the end of the lemma. */
const OTHER_STEMS: [lemma: RegExp, form: RegExp][] = [
  [/φερω$/, /οισ|ενεγκ|ηνεγκ|ε?νηνεχ|ενεχθ|ενηνοχ/],
  [/οραω$/, /οψ|ειδ|ιδ|οφθ|ωφθ|εωρα/],
  [/ερχομαι$/, /ελθ|ηλθ|ελευσ|εληλυθ/],
  [/(?:ερω|λεγω|επω)$/, /ειπ|ερ|ειρ|ρηθ/],
  [/αιρεω$/, /ειλ|ελ/],
  [/εσθιω$/, /φαγ|εδ/],
  [/τρεχω$/, /δραμ/],
  [/εχω$/, /σχ|εξ/],
  [/πασχω$/, /παθ|πονθ|πεισ/],
];

/** By the place in the mouth: they change with what follows. */
const SOUNDS = new Map(
  [...'πβφψ', ...'τδθζ', ...'κγχξ'].map((it, at) => [it, 'πτκ'[at >> 2] ?? it]),
);

/** Whether a form may belong to the lemma: apart from prefixes both begin with the same sound. Without accents. */
export function isAkin(form: string, lemma: string): boolean {
  // "To" has one form alone, which the New Testament has.
  if (PREFIX.test(lemma)) return false;
  if (form.slice(0, 2) === lemma.slice(0, 2)) return true;
  if (OTHER_STEMS.some(([verb, stem]) => verb.test(lemma) && stem.test(form))) return true;
  const sounds = new Set(stemsOf(lemma).map(firstSound));
  return stemsOf(form).some((stem) => sounds.has(firstSound(stem)));
}

/** With and without one or two prefixes, which leave at least a letter. */
function stemsOf(word: string): string[] {
  const without = (it: string) =>
    Array.from({ length: LONGEST_PREFIX }, (_, at) => at + 1)
      .filter((length) => length < it.length && PREFIX.test(it.slice(0, length)))
      .map((length) => it.slice(length));
  const once = without(word);
  return [word, ...once, ...once.flatMap(without)].filter((it) => /[^αειουηω]/.test(it));
}

function firstSound(stem: string): string {
  const [first = ''] = /[^αειουηω]/.exec(stem) ?? [];
  return SOUNDS.get(first) ?? first;
}
