/** Adds a style element to the page unless one with this id is there. */
export function addStyleOnce(id: string, rules: string): void {
  if (document.getElementById(id)) return;
  const style = document.createElement('style');
  style.id = id;
  style.textContent = rules;
  document.head.append(style);
}
