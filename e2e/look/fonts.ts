/*
 * Looks at the words in buttons, fields and other controls and reports those whose first font is
 * not Inter. A control, or anything inside or around it, that matches an exception's selector
 * through itself or an ancestor is passed over.
 */
import { fault, type LookFault, shownElements, shownTexts } from './elements';

const CONTROLS = `button, label, input, textarea, select, summary, [role=button], [role=tab],
  [role^=menuitem], [role=option], [role=combobox]`;

/** What may stand in a control in another face, and why. */
const OTHER_FACES = {
  '[data-qm-word]': 'The words of a text open cards.',
  '.qm-card': 'What a card says of a thing is to be read.',
  '[lang=el], [lang=he], [lang=grc], [lang=hbo]': 'Greek and Hebrew words have fonts of their own.',
  '[lang=la], [lang=de], [data-testid=sbs-en]':
    'The words of a verse are a text, though each can be pressed.',
  '[style*="font-family"]': 'The name of a font is written in it.',
  '[data-testid=person-name]': 'Names stand in the list of people as in a book.',
  '[data-testid=doc-title], [aria-label=Title], [aria-label=Text]':
    'A document is written as it is read.',
};

/** Controls whose words are not in the interface's face. */
export function findFontFaults(): LookFault[] {
  const holders = [...shownTexts()].map(([, holder]) => holder);
  // What is typed into a field is not a text node, so shownTexts does not yield it and the fields
  // are added by themselves. Only the first font of the list counts: "Inter, sans-serif" passes,
  // "Georgia, Inter" is reported as in Georgia.
  return [...holders.filter((it) => it.closest(CONTROLS)), ...shownElements('input, textarea')]
    .filter((it) => !it.closest(Object.keys(OTHER_FACES).join()))
    .map((it) => ({ it, face: getComputedStyle(it).fontFamily.split(',')[0] }))
    .filter(({ face }) => face !== 'Inter')
    .map(({ it, face }) => fault(`in ${face}`, it));
}
