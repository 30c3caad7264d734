/** Runs in the page: the screen in front has loaded, and stands still. */
export async function settled(): Promise<void> {
  // Some screens go on counting what they index.
  const mostRounds = 20;
  const screen = () => document.querySelector('[aria-hidden=false] > [data-qm-tab-host]');
  const isLoading = () => /^\s*Loading/.test(screen()?.textContent ?? 'Loading');
  // Animations may run for ever; a transition, like that of the sidebar, ends.
  const transitions = () => document.getAnimations().filter((it) => it instanceof CSSTransition);
  let hasChanged = true;
  const observer = new MutationObserver(() => {
    hasChanged = true;
  });
  observer.observe(document, { subtree: true, childList: true });
  for (let round = 0; isLoading() || (hasChanged && round < mostRounds); round += 1) {
    hasChanged = false;
    for (let frame = 0; frame < 3; frame += 1) await new Promise(requestAnimationFrame);
    await Promise.all(transitions().map(({ finished }) => finished.catch(() => {})));
  }
  observer.disconnect();
}
