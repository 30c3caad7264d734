/*
 * Mirrors the full screen state of the document in React state, so that both the toggle and the
 * browser's own ways out update it.
 */
import { useEffect, useState } from 'react';

/** Follows the window, which leaves full screen by other ways too. */
export function useFullScreen(): [isFullScreen: boolean, toggle: () => void] {
  const [isFullScreen, setFullScreen] = useState(!!document.fullscreenElement);
  useEffect(() => {
    const follow = () => setFullScreen(!!document.fullscreenElement);
    document.addEventListener('fullscreenchange', follow);
    return () => {
      document.removeEventListener('fullscreenchange', follow);
      // Unmounting ends full screen, with the listener already gone.
      if (document.fullscreenElement) document.exitFullscreen();
    };
  }, []);
  const toggle = () =>
    isFullScreen ? document.exitFullscreen() : document.documentElement.requestFullscreen?.();
  return [isFullScreen, toggle];
}
