const { style } = document.documentElement;

/**
 * A reference that keeps its element's height in a style variable of the page. Where the usual height
 * proves right, the page need not be styled again before it is first drawn.
 */
export function publishHeight(variable: string, usual = '0px') {
  return (element: HTMLElement) => {
    style.setProperty(variable, usual);
    const observer = new ResizeObserver(() =>
      style.setProperty(variable, `${element.offsetHeight}px`),
    );
    observer.observe(element, { box: 'border-box' });
    return () => {
      observer.disconnect();
      style.removeProperty(variable);
    };
  };
}
