import type { DrugReminder } from '../../src/core/records/reminders';
import type { Samples } from './sample';

const SARAS_FATHER = 1014;
const HUDAS_BABY = 1054;
const prescription = { consultationId: 3001, phr_id: SARAS_FATHER };

export const reminderSamples = {
  QVPhrDrugs: [
    { name: 'own' },
    { name: 'none', as: 'lina', edition: 'main' },
    {
      name: 'children',
      as: 'huda',
      edition: 'pregnancy',
      params: () => ({ phrId: HUDAS_BABY, showSwap: true }),
    },
  ],
  QVDrugsAddEdit: [
    { name: 'add' },
    {
      name: 'edit',
      as: 'sara',
      params: ({ world }) => ({
        mode: 'edit',
        item: world.drugReminders.find(({ phr_id }) => phr_id === SARAS_FATHER) as unknown as DrugReminder,
      }),
    },
  ],
  QVPhrRecommendationDrug: { as: 'sara', params: () => prescription },
  QVRecommDrugsAddEdit: {
    as: 'sara',
    params: () => ({
      ...prescription,
      prescription: [
        {
          fdaDrug: { generic_name: 'Metformin' },
          dosage: '1',
          unit_of_dose: 'tablets',
          frequency: 'Two times daily',
          duration: 5,
        },
      ],
      stepper: 3,
      selectedList: ['Metformin', 'Vitamin B12 1000 mcg', 'Amlodipine'],
    }),
  },
  QVLactationAlarms: [
    { name: 'baby', as: 'huda', edition: 'pregnancy', params: () => ({ phr_id: HUDAS_BABY }) },
    { name: 'none' },
  ],
  QVAddLactationAlarm: { as: 'huda', params: () => ({ phr_id: HUDAS_BABY }) },
} satisfies Samples;
