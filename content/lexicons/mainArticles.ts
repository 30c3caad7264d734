const SENT_ON =
  /(?:\bv\. ?s\.|\bv\.|=|\bform of|\bRec\. for|\b(?:acc|compar|superl|aor)\. of|\bsee) ?,? ?((?:\p{Script=Greek}|\p{M})+-?)/u;

interface ReadArticle {
  lemma: string;
  /** As it is printed. */
  text: string;
  hasMeaning: boolean;
}

/**
 * "ἱερόν, v.s. ἱερός": for each article without a meaning of its own that names another word, the
 * article on that word. "ἐγκόπτω, v.s. ἐνκ-" names only its beginning.
 */
export function findMainArticles<Article>(
  articles: Article[],
  read: (article: Article) => ReadArticle,
): (article: Article) => Article | undefined {
  const byLemma = new Map<string, Article>();
  for (const article of articles) {
    const { lemma } = read(article);
    for (const key of [lemma, plain(lemma)]) if (!byLemma.has(key)) byLemma.set(key, article);
  }

  function mainOf(article: Article): Article | undefined {
    const { lemma, text, hasMeaning } = read(article);
    if (hasMeaning) return undefined;
    const [, named = ''] = SENT_ON.exec(text.replace(/\[[^\]]*\]/g, '')) ?? [];
    const word = named.endsWith('-') ? continued(named.slice(0, -1), lemma) : named;
    const main = byLemma.get(word) ?? byLemma.get(plain(word));
    return main === article ? undefined : main;
  }

  return (article) => {
    const main = mainOf(article);
    // A comparative leads to the adverb, and that to its adjective.
    const further = main && mainOf(main);
    return further === article ? main : (further ?? main);
  };
}

/** "ἐνκόπτω" for "ἐνκ" and "ἐγκόπτω". */
function continued(beginning: string, lemma: string): string {
  const last = plain(beginning).at(-1) ?? '';
  return beginning + lemma.slice(plain(lemma).lastIndexOf(last, plain(beginning).length) + 1);
}

function plain(word: string): string {
  return word.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase();
}
