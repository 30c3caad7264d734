/** Runs in the page: the screen in front has loaded, and stands still. */
export async function settled(): Promise<void> {
  // Some screens go on counting what they index.
  const mostRounds = 20;
  const screen = () => document.querySelector('[aria-hidden=false] > [data-qm-tab-host]');
  const isLoading = () => /^\s*Loading/.test(screen()?.textContent ?? 'Loading');
  // Like the sidebar, that slides away. Other animations may run for ever.
  const isMoving = () => document.getAnimations().some((it) => it instanceof CSSTransition);
  let hasChanged = false;
  const observer = new MutationObserver(() => {
    hasChanged = true;
  });
  observer.observe(document, { subtree: true, childList: true });
  let rounds = 0;
  do {
    hasChanged = false;
    for (let frame = 0; frame < 3; frame += 1) await new Promise(requestAnimationFrame);
    rounds += 1;
  } while (isLoading() || ((hasChanged || isMoving()) && rounds < mostRounds));
  observer.disconnect();
}
