import { useEffect, useState } from 'react';
import { launchModule } from './launchModule';
import { createNavigation, type Navigation, type Place } from './navigation';
import { handleNavigationEvents } from './requests';

/** Where the shell is, and the ways to move on; these stay the same for its whole life. */
export function useNavigation(onDesktopOnly: (label: string) => void): [Place, Navigation] {
  const [moved, onMove] = useState<Place>();
  const [navigation] = useState(() => createNavigation(launchModule(), { onMove, onDesktopOnly }));
  const [first] = useState(navigation.place);
  useEffect(() => handleNavigationEvents(navigation), [navigation]);
  return [moved ?? first, navigation];
}
