/*
 * Explains an empty search: one paragraph for each reason, then a chip for each nearby search that
 * does find something. Choosing a chip hands its whole entry to onTry. The heading for the chips
 * is left out while tries is undefined and also when it is empty.
 */
import { ChoiceChip } from '../../ChoiceChip';
import { ChoiceRow } from '../../GuideStep';
import styles from './ZeroResults.module.css';

interface Try {
  /**
   * Also serves as the React key of the chip, so labels must differ within one list.
   */
  label: string;
  n: number;
}

/**
 * Generic so that onTry gets back the caller's own type, with whatever it carries beyond label and
 * count.
 */
interface Props<T extends Try> {
  reasons: string[];
  /** Undefined while they are looked for. */
  tries?: T[];
  onTry(chosen: T): void;
}

/** Why a search found nothing, and what would find something. */
export function ZeroResults<T extends Try>({ reasons, tries, onTry }: Props<T>) {
  return (
    <section data-testid="morph-zero" className={styles.zero}>
      <h3>No results — here is why</h3>
      {reasons.map((reason) => (
        <p key={reason} data-testid="morph-zero-reason">
          {reason}
        </p>
      ))}
      {tries && tries.length > 0 && (
        <>
          <h4>The nearest searches that find something:</h4>
          <ChoiceRow>
            {tries.map((it) => (
              <ChoiceChip
                key={it.label}
                testid="morph-zero-try"
                on={false}
                plain={it.label}
                count={it.n}
                onClick={() => onTry(it)}
              />
            ))}
          </ChoiceRow>
        </>
      )}
    </section>
  );
}
