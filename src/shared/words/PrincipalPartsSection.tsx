/*
 * Shows the stems of a Greek verb as a row of buttons, marks the one that the given form is built
 * on and opens the occurrences of a stem when it is clicked. The lemma selects the verb from a
 * fixed table, and tense and voice select the stem; the two lookups are independent, so a verb can
 * be shown without a marked stem. The only state is the stem whose occurrences are open.
 */
import { PRINCIPAL_PARTS } from '@core/morphology/principalParts';
import { principalPartFor, VERB_STEMS } from '@core/morphology/verbStems';
import Tooltip from '@mui/material/Tooltip';
import { type CSSProperties, useState } from 'react';
import {
  PART_COLORS,
  PrincipalPartOccurrences,
} from '@/shared/corpus/occurrences/PrincipalPartOccurrences';
import { ReadAhead } from '@/shared/corpus/occurrences/ReadAhead';
import { CardSection } from './CardSection';
import styles from './PrincipalPartsSection.module.css';

interface Props {
  /**
   * With or without accents; it is also handed on unchanged to the list of occurrences.
   */
  lemma: string;
  /** The letters of the form's parsing code. */
  tense: string | undefined;
  voice: string | undefined;
}

/** In place of a form that a deponent verb does not have. */
const DEPONENT = '-';

/** The stems of a verb, with the one that this form is made from. */
export function PrincipalPartsSection({ lemma, tense, voice }: Props) {
  // Undefined while no list is open. The hook stands before the early return, because React needs
  // the same hooks in every render.
  const [shown, setShown] = useState<{ partNumber: number; partForm: string }>();
  const verb = findVerb(lemma);
  if (!verb) return null;
  // Nothing comes back where the letters lead to no stem; then no button is marked and the
  // explanation below is left out.
  const own = principalPartFor(tense, voice);
  const ownColor = own && PART_COLORS[own.partNumber];

  return (
    <CardSection
      title={
        <>
          Principal Parts
          {verb.irregular && <span className={styles.irregular}>Irregular</span>}
          {verb.deponent && <span className={styles.deponent}>Deponent</span>}
        </>
      }
    >
      <div className={styles.parts}>
        {VERB_STEMS.map(({ number, name, tenses }) => {
          // Stems are numbered from 1 and the array from 0: stem 6 of ἀποστέλλω, ἀπεστάλην, is
          // parts[5].
          const form = verb.parts[number - 1];
          // Three cases follow. A real form is shown and can be clicked, the deponent mark becomes
          // "(dep.)", and a missing or empty form becomes a dash.
          const hasForm = Boolean(form) && form !== DEPONENT;
          // The button is aria-disabled and not disabled, since a disabled button fires no pointer
          // events and its tooltip would not appear. For that reason onClick checks hasForm once
          // more.
          return (
            <Tooltip
              key={number}
              title={
                <>
                  <b>{name}</b>
                  <br />
                  {tenses}
                  {hasForm && (
                    <>
                      <br />
                      Click to see all NT occurrences
                    </>
                  )}
                </>
              }
            >
              <button
                type="button"
                aria-disabled={!hasForm}
                aria-current={own?.partNumber === number || undefined}
                className={styles.part}
                style={{ '--part': PART_COLORS[number] } as CSSProperties}
                onClick={() => form && hasForm && setShown({ partNumber: number, partForm: form })}
              >
                <small>{number}</small>
                {hasForm ? (
                  <span lang="grc">{form}</span>
                ) : (
                  <i data-deponent={form === DEPONENT || undefined}>
                    {form === DEPONENT ? '(dep.)' : '—'}
                  </i>
                )}
              </button>
            </Tooltip>
          );
        })}
      </div>
      {own && (
        <p className={styles.own} style={{ borderColor: ownColor }}>
          <b style={{ color: ownColor }}>This form uses stem {own.partNumber}:</b> {own.explanation}
        </p>
      )}
      {verb.notes && <p className={styles.notes}>{verb.notes}</p>}
      <ReadAhead />
      {shown && (
        <PrincipalPartOccurrences
          open
          onClose={() => setShown(undefined)}
          lemma={lemma}
          {...shown}
        />
      )}
    </CardSection>
  );
}

/**
 * Tries the exact spelling first and only then goes through the whole table without accents. So
 * "αποστελλω" still finds ἀποστέλλω, and an unknown word gives undefined, which hides the section.
 */
function findVerb(lemma: string) {
  // Own keys only: a lemma such as "constructor" would otherwise return something that the object
  // inherits.
  if (Object.hasOwn(PRINCIPAL_PARTS, lemma)) return PRINCIPAL_PARTS[lemma];
  const plain = withoutAccents(lemma);
  // If two verbs differed in nothing but their accents, the first in the table would win; the
  // exact match above keeps them apart when the accents are given.
  return Object.entries(PRINCIPAL_PARTS).find(([verb]) => withoutAccents(verb) === plain)?.[1];
}

/**
 * NFD splits a letter from its marks, and the range then removes them: ἀ becomes α. Breathings and
 * the iota subscript go as well, so both sides of a comparison must pass through here.
 */
const withoutAccents = (text: string) => text.normalize('NFD').replace(/[\u0300-\u036f]/g, '');
