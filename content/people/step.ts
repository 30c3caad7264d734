import { PEOPLE_FOLDER } from '@contract/people';
import type { Step } from '../step';

export const people = { reads: ['library'], outputs: [PEOPLE_FOLDER] } satisfies Step;
