/**
 * Makes elements with their attributes and children. Strings become text, not markup, so a file's
 * name can be passed as it is.
 */
export function element<K extends keyof HTMLElementTagNameMap>(
  tag: K,
  attributes: Record<string, string> = {},
  ...children: (Node | string)[]
): HTMLElementTagNameMap[K] {
  const made = document.createElement(tag);
  for (const [name, value] of Object.entries(attributes)) made.setAttribute(name, value);
  made.append(...children);
  return made;
}

export function button(
  label: string,
  press: () => void,
  attributes: Record<string, string> = {},
): HTMLButtonElement {
  // Without this type the button would submit the form around it. The given attributes come later
  // and may replace it.
  const made = element('button', { type: 'button', ...attributes }, label);
  made.addEventListener('click', press);
  return made;
}
