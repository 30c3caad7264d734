import { ListItemIcon, Menu, MenuItem } from '@mui/material';
import { closeThen } from '@/kit/closeThen';
import { offeredScreens } from '../moduleRegistry';
import { useWorkbench } from './context';
import { newTab } from './list/panels';
import { openInNewQuadrant } from './routing/openInPanel';

interface Props {
  anchor: HTMLElement;
  /** Without a panel, the screen gets a quadrant of its own. */
  panelId?: string;
  onClose(): void;
}

export default function AddMenu({ anchor, panelId, onClose }: Props) {
  const { store, router } = useWorkbench();

  const open = (key: string) => {
    if (panelId) router.open(panelId, key);
    else store.change((workspace) => openInNewQuadrant(workspace, newTab(key)));
  };

  return (
    <Menu
      open
      anchorEl={anchor}
      onClose={onClose}
      slotProps={{ list: { 'aria-label': 'Screens' } }}
    >
      {offeredScreens().map(({ key, icon, label }) => (
        <MenuItem key={key} onClick={() => closeThen(onClose, () => open(key))}>
          <ListItemIcon>{icon}</ListItemIcon>
          {label}
        </MenuItem>
      ))}
    </Menu>
  );
}
