/** A method of study that comes with the workbench. */
export interface WorkflowTemplate {
  /** Copies of it store the id: it never changes. */
  id: string;
  name: string;
  author: string;
  category: 'method' | 'topical';
  intro: string;
  phases: TemplatePhase[];
}

interface TemplatePhase {
  title: string;
  steps: { title: string; instruction: string; placeholder: string }[];
}

type Step = [title: string, instruction: string, placeholder: string];

export function phase(title: string, steps: Step[]): TemplatePhase {
  return {
    title,
    steps: steps.map(([title, instruction, placeholder]) => ({ title, instruction, placeholder })),
  };
}
