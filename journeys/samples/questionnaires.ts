import { doNothing, type Samples } from './sample';

export const questionnaireSamples = {
  QVPHRQuestions: { params: () => ({ callback: doNothing }) },
} satisfies Samples;
