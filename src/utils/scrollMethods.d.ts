/**
 * In newer browsers these return a promise, though the libraries of TypeScript say that they don't.
 * React calls what an effect returns, and a promise breaks the screen: here the compiler finds it.
 */
interface Element {
  scrollIntoView(options?: boolean | ScrollIntoViewOptions): unknown;
  scroll(options?: ScrollToOptions): unknown;
  scroll(x: number, y: number): unknown;
  scrollTo(options?: ScrollToOptions): unknown;
  scrollTo(x: number, y: number): unknown;
  scrollBy(options?: ScrollToOptions): unknown;
  scrollBy(x: number, y: number): unknown;
}
