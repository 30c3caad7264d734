/*
 * Joins the two lists into one for lookup by id, and keeps them apart under headings as well.
 */
import { methods } from './methods';
import type { WorkflowTemplate } from './template';
import { topicalWorkflows } from './topicalWorkflows';

export const WORKFLOW_TEMPLATES: WorkflowTemplate[] = [...methods, ...topicalWorkflows];

export const TEMPLATE_GROUPS = [
  { title: 'NAMED METHODS', templates: methods },
  { title: 'TOPICAL WORKFLOWS', templates: topicalWorkflows },
];

export function findTemplate(id: string): WorkflowTemplate | null {
  // Methods are searched first, so they win a shared id.
  return WORKFLOW_TEMPLATES.find((template) => template.id === id) ?? null;
}
