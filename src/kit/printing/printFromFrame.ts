const SETTLING_MS = 350;
const HAND_OFF_MS = 1000;

/** Without a host the page prints the document itself, from a frame that nobody sees. */
export async function printFromFrame(html: string): Promise<void> {
  const frame = document.createElement('iframe');
  frame.ariaHidden = 'true';
  frame.style.cssText = 'position:fixed;left:-10000px;width:850px;height:1100px;border:0';
  frame.srcdoc = html;
  await new Promise((loaded) => {
    frame.addEventListener('load', loaded);
    document.body.append(frame);
  });
  try {
    await frame.contentDocument?.fonts?.ready;
    await new Promise((settled) => setTimeout(settled, SETTLING_MS));
    frame.contentWindow?.focus();
    frame.contentWindow?.print();
  } catch (error) {
    console.error('print failed', error);
  }
  setTimeout(() => frame.remove(), HAND_OFF_MS);
}
