import type { PhrRecordKind } from '#/phr/types';

/** The kinds of record that a person can have, in the order in which they are listed. */
export const phrRecordKinds: readonly PhrRecordKind[] = [
  {
    key: 'labs',
    api_key: 'labs',
    api_key2: 'lab',
    icon: 'ic_lab3',
    addEditTitle: 'pre_question_labs_question',
    addEditSubTitle: 'insertLabAndInfo',
  },
  {
    key: 'surgery',
    api_key: 'surgeries',
    api_key2: 'surgery',
    icon: 'ic_surgey',
  },
  {
    key: 'disease',
    api_key: 'diseases',
    api_key2: 'disease',
    icon: 'ic_disease',
  },
  {
    key: 'drugs',
    api_key: 'DrugsCommerical',
    api_key2: 'drug',
    icon: 'ic_drugs_section',
  },
  {
    key: 'allergy',
    api_key: 'allergies',
    api_key2: 'allergy',
    icon: 'ic_allergy',
  },
  {
    key: 'family_history_disease',
    api_key: 'family_history_disease',
    api_key2: 'family_history_disease',
    icon: 'ic_family_history',
    addEditTitle: 'pre_question_family_history_disease_question',
    addEditSubTitle: 'EnterTheDiseasesHeSuffers',
  },
];
