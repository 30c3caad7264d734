export const CONTROLS = `a[href], button, input:not([type=hidden]), select, textarea, summary, label,
  [role=button], [role=link], [role=tab], [role=menuitem], [role=menuitemradio], [role=menuitemcheckbox],
  [role=option], [role=checkbox], [role=radio], [role=switch], [role=combobox], [role=slider]`;

export const isShown = (element: Element) =>
  element.checkVisibility({ visibilityProperty: true, opacityProperty: true }) &&
  element.getBoundingClientRect().width > 1;

export const isDisabled = (element: Element) =>
  Boolean(element.closest(':disabled, [aria-disabled=true]'));

/** The page, or the menu or dialog that covers it. */
function front(): Element {
  const covers = [...document.querySelectorAll('.MuiModal-root, dialog:modal')];
  return covers.findLast(isShown) ?? document.body;
}

export function shownElements(selector: string): Element[] {
  return [...front().querySelectorAll(selector)].filter(isShown);
}

/** Texts that are on view, each with the element that holds it. */
export function* shownTexts(): Generator<[Text, Element]> {
  const texts = document.createTreeWalker(front(), NodeFilter.SHOW_TEXT);
  for (let text = texts.nextNode(); text; text = texts.nextNode()) {
    const holder = text.parentElement;
    if (/[\p{L}\p{N}]/u.test(text.nodeValue ?? '') && holder && isShown(holder))
      yield [text as Text, holder];
  }
}

/** What is wrong, at which kind of element, and one of them. */
export interface LookFault {
  kind: string;
  element: string;
  text: string;
  /** Of the window around all screens. */
  isShell: boolean;
}

export function fault(kind: string, element: Element, measure = ''): LookFault {
  const isShell = Boolean(element.closest('#root')) && !element.closest('[data-qm-tab-host]');
  return {
    kind,
    element: describe(element),
    text: `${textOf(element)} ${measure}`.trim(),
    isShell,
  };
}

function textOf(element: Element): string {
  const text =
    element.getAttribute('aria-label') ||
    element.textContent?.trim() ||
    element.getAttribute('placeholder') ||
    element.getAttribute('title') ||
    '';
  return text.replace(/\s+/g, ' ').slice(0, 40);
}

/** Its names in the code, or those of what it stands in. */
function describe(element: Element): string {
  const own = namesOf(element);
  const holder = own ? null : element.parentElement?.closest('[class*="_"], [data-testid]');
  return `${element.localName}${own}${holder ? ` in ${holder.localName}${namesOf(holder)}` : ''}`;
}

function namesOf(element: Element): string {
  const testId = element.getAttribute('data-testid');
  const classes = [...element.classList].filter((name) => !/^css-|^Mui\w+-(?!root)/.test(name));
  return `${classes.map((name) => `.${name}`).join('')}${testId ? `[${testId}]` : ''}`;
}
