/*
 * Measures how far the colour of each text on view stands out from its ground, and reports what
 * falls below the limit. Texts that look alike under one parent are measured once, which spares
 * work in long lists. Hints in empty fields go through the same check, with the colour and opacity
 * of the placeholder instead of the field's own.
 */
import { contrastRatio } from '@/kit/nightFilter';
import { fault, isDisabled, type LookFault, shownElements, shownTexts } from './elements';
import { hasPicture, shownLuminance } from './paint';

const LEAST = 4.5;

/** What may be paler, and why. */
const PALE_ON_PURPOSE = {
  '[data-qm-word], li.qm-noinvert': 'Each part of speech has its colour.',
  '[data-collection]': 'A collection without books is faded.',
  '[data-kind] > [aria-hidden]': 'The hint in an empty block is not yet text.',
};

/** Texts, and hints in empty fields, that are hard to read on their ground. */
export function findContrastFaults(): LookFault[] {
  const faults: LookFault[] = [];
  const check = (element: Element, color: string, opacity?: number) => {
    if (isDisabled(element) || element.closest(Object.keys(PALE_ON_PURPOSE).join())) return;
    const contrast = contrastRatio(...shownLuminance(element, color, opacity));
    // The ratio is compared before it is rounded, so one of 4.46 is a fault though the report
    // shows 4.5.
    if (contrast < LEAST && !hasPicture(element))
      faults.push(fault('pale', element, contrast.toFixed(1)));
  };
  const checked = new Map<Element | null, Set<string>>();
  for (const [, holder] of shownTexts()) {
    const { color, backgroundColor } = getComputedStyle(holder);
    const alike = checked.get(holder.parentElement) ?? new Set();
    checked.set(holder.parentElement, alike);
    // The background is part of the look, as the same colour can be readable on one and pale on
    // another.
    const look = `${holder.className} ${color} ${backgroundColor}`;
    if (!alike.has(look)) check(holder, color);
    alike.add(look);
  }
  for (const field of shownElements(':placeholder-shown')) {
    const { color, opacity } = getComputedStyle(field, '::placeholder');
    check(field, color, Number(opacity));
  }
  return faults;
}
