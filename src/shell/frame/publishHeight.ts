const { style } = document.documentElement;

/** A reference that keeps its element's height in a style variable of the page. */
export function publishHeight(variable: string) {
  return (element: HTMLElement) => {
    style.setProperty(variable, '0px');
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
