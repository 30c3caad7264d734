/** What a site's own code asks of the browser, as `../siteCalls.ts` passes it on. */
export type SiteCall = 'view-copy' | 'view-picker';

/** Only while the user is at work in the page. The handler prevents what the browser would do. */
export function onSiteCall(type: SiteCall, handler: (event: CustomEvent) => void): void {
  window.addEventListener(
    type,
    (event) => {
      if (navigator.userActivation.isActive) handler(event as CustomEvent);
      else event.preventDefault();
    },
    true,
  );
}
