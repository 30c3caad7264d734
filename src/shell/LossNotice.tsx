import { LOSSES_KEY } from '@/store/damage';
import { storedValue, useStored } from '@/store/storedValue';
import { StandingWarning } from './StandingWarning';

const losses = storedValue(LOSSES_KEY, { fallback: [] });

/** Says what a damaged file has cost, until the user has read it. */
export function LossNotice() {
  const labels = useStored(losses);
  if (labels.length === 0) return null;
  return (
    <StandingWarning action={{ label: 'OK', run: losses.remove }}>
      A file on this device was damaged, and some of your work could not be recovered:{' '}
      {new Intl.ListFormat('en').format(labels)}.
    </StandingWarning>
  );
}
