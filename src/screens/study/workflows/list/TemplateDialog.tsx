/*
 * Shows the built-in templates by group, each with its author and number of steps, and hands the
 * clicked one to the owner. It keeps no state and changes no workflow.
 */
import { plural } from '@core/text/plural';
import {
  Button,
  Dialog,
  DialogActions,
  DialogContent,
  DialogContentText,
  DialogTitle,
  List,
  ListItemButton,
  ListItemText,
  ListSubheader,
} from '@mui/material';
import { countSteps } from '../store/editing';
import type { WorkflowTemplate } from '../templates/template';
import { TEMPLATE_GROUPS } from '../templates/templates';

/**
 * onPick receives the shared template itself, not a copy. The caller has to make the copy that the
 * dialog's text promises, as WorkflowList does with workflowFromTemplate before it opens the
 * builder.
 */
interface Props {
  onPick(template: WorkflowTemplate): void;
  onClose(): void;
}

/**
 * It is open for as long as it is rendered, so the owner closes it by no longer rendering it;
 * Cancel and the dialog's own closing both just call onClose.
 */
export function TemplateDialog({ onPick, onClose }: Props) {
  return (
    <Dialog open fullWidth maxWidth="sm" data-testid="wf-template-dialog" onClose={onClose}>
      <DialogTitle>Start from a template</DialogTitle>
      <DialogContent>
        <DialogContentText variant="body2">
          A copy of the method becomes your own workflow: rename it, change its steps, add tools.
          The original stays as it is.
        </DialogContentText>
        {TEMPLATE_GROUPS.map(({ title, templates }) => (
          <List
            key={title}
            component="div"
            dense
            subheader={
              <ListSubheader component="div" disableSticky>
                {title}
              </ListSubheader>
            }
          >
            {templates.map((template) => (
              <ListItemButton
                key={template.id}
                data-testid="wf-template"
                data-wf-id={template.id}
                onClick={() => onPick(template)}
              >
                <ListItemText
                  primary={template.name}
                  secondary={`${template.author} · ${plural(countSteps(template), 'step')}`}
                />
              </ListItemButton>
            ))}
          </List>
        ))}
      </DialogContent>
      <DialogActions>
        <Button onClick={onClose}>Cancel</Button>
      </DialogActions>
    </Dialog>
  );
}
