/*
 * Keeps the one request an entry has made, for a form or for a lemma in a book, and turns it into
 * the dialog that fits. The caller gives the actions to the entry and must render the returned
 * dialog itself; closing sets the request back to null.
 */
import { type ReactNode, useState } from 'react';
import { FormOccurrencesDialog } from '@/shared/corpus/occurrences/FormOccurrencesDialog';
import { LemmaInBookDialog } from '@/shared/corpus/occurrences/LemmaInBookDialog';

/**
 * Only the first shape has a form, and that key decides which dialog is drawn.
 */
type Asked = { lemma: string } & ({ form: string; parse: string } | { bookName: string });

interface OccurrenceDialogs {
  /** The actions of a `GreekEntryCard`. */
  actions: {
    onNavigateToWord(lemma: string, form: string, code: string): void;
    onNavigateToBook(lemma: string, bookName: string): void;
  };
  dialog: ReactNode;
}

/** Where a Greek form stands, or a lemma in one book, as the user asks for it in an entry. */
export function useOccurrenceDialogs(
  openVerse: (book: string, chapter: number, verse: number, form: string) => void,
): OccurrenceDialogs {
  const [asked, setAsked] = useState<Asked | null>(null);
  const close = () => setAsked(null);
  return {
    actions: {
      // A new request replaces the last. The form kept here is also passed to openVerse with the
      // verse that is picked.
      onNavigateToWord: (lemma, form, parse) => setAsked({ lemma, form, parse }),
      onNavigateToBook: (lemma, bookName) => setAsked({ lemma, bookName }),
    },
    dialog:
      asked &&
      ('form' in asked ? (
        <FormOccurrencesDialog
          open
          {...asked}
          onClose={close}
          onNavigateToVerse={(book, chapter, verse) => openVerse(book, chapter, verse, asked.form)}
        />
      ) : (
        <LemmaInBookDialog open {...asked} onClose={close} />
      )),
  };
}
