/*
 * Lists the screens on offer in a menu and opens the chosen one. Where it goes depends on the
 * panel and on the kind of click: a quadrant of its own, another tab of the panel, or whatever the
 * router does with a plain request. The choice is handed to closeThen together with onClose.
 */
import { ListItemIcon, ListSubheader, Menu, MenuItem } from '@mui/material';
import { closeThen } from '@/kit/closeThen';
import { offeredScreens } from '../moduleRegistry';
import { useWorkbench } from './context';
import { newTab } from './list/panels';
import { addTab, openInNewQuadrant } from './routing/routes';

interface Props {
  anchor: HTMLElement;
  /** Without a panel, the screen gets a quadrant of its own. */
  panelId?: string;
  onClose(): void;
}

export default function AddMenu({ anchor, panelId, onClose }: Props) {
  const { store, router } = useWorkbench();

  // The modifier matters only where there is a panel. Without one, plain and Ctrl-click alike put
  // a new tab in a new quadrant.
  const open = (key: string, another: boolean) => {
    if (!panelId) store.change((workspace) => openInNewQuadrant(workspace, newTab(key)));
    else if (another) store.change((workspace) => addTab(workspace, panelId, newTab(key)));
    else router.open(panelId, key);
  };
  const choose = (key: string, another: boolean) => closeThen(onClose, () => open(key, another));

  return (
    <Menu
      open
      anchorEl={anchor}
      onClose={onClose}
      slotProps={{ list: { 'aria-label': 'Screens' } }}
    >
      {panelId && <ListSubheader>⌘/Ctrl-click opens another one</ListSubheader>}
      {offeredScreens().map(({ key, icon, label }) => (
        <MenuItem
          key={key}
          // As for a link: a plain click goes to the tab that is open already.
          onClick={({ ctrlKey, metaKey }) => choose(key, ctrlKey || metaKey)}
          onAuxClick={({ button }) => button === 1 && choose(key, true)}
        >
          <ListItemIcon>{icon}</ListItemIcon>
          {label}
        </MenuItem>
      ))}
    </Menu>
  );
}
