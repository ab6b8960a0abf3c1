import { type Samples, type Setting, sentPerson } from './sample';

const HUDAS_BABY = 1054;
const SARAS_DAUGHTER = 1013;

const huda = { as: 'huda', edition: 'pregnancy' } as const;
const baby = { ...huda, params: (setting: Setting) => sentPerson(setting, HUDAS_BABY) };

export const childSamples = {
  QVChooseChild: [
    { name: 'children', ...huda },
    { name: 'pregnant', edition: 'pregnancy' },
  ],
  QVPregnancyPersona: baby,
  // A tab's screen, which has no way back.
  QVPregnancyTools: { ...huda, isOneWay: true },
  QVDevelopmentalMilestones: baby,
  QVVaccinationBook: [
    { name: 'baby', ...baby },
    { name: 'notice', edition: 'main', params: () => ({ notificationPhrID: SARAS_DAUGHTER }) },
  ],
  QVLactationGuide: baby,
  QVLactationGuideArticle: baby,
  QVFAQLactationGuide: huda,
} satisfies Samples;
