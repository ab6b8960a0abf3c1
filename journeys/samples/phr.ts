import { doNothing, type Samples, type Setting, sentPerson } from './sample';

const SARAS_FATHER = 1014;
const HUDAS_BABY = 1054;

const ownDrugs = (setting: Setting) =>
  ({
    ...sentPerson(setting),
    isMe: true,
    key: 'drugs',
    api_key: 'DrugsCommerical',
    api_key2: 'drug',
    api_key_v2: 'phrDrugs',
    icon: 'ic_drugs_section',
    itemIdKey: 'phr_drug_id',
    addRequest: doNothing,
    deleteRequest: doNothing,
  }) as const;

export const phrSamples = {
  QVPHRHome: { params: sentPerson },
  QVPHRList: { after: 'QVPHRHome', params: ownDrugs },
  QVPHRAddEdit: { params: ownDrugs },
  QVPHRFamilyList: {},
  QVAddEditPHRPerson: [
    { name: 'new' },
    { name: 'father', as: 'sara', params: (setting) => sentPerson(setting, SARAS_FATHER) },
  ],
  QVPhrProfile: { params: sentPerson },
  QVProfileVcNewPregnancy: [
    { name: 'mother', edition: 'pregnancy', params: sentPerson },
    { name: 'baby', edition: 'pregnancy', as: 'huda', params: (setting) => sentPerson(setting, HUDAS_BABY) },
  ],
  QVPersonalInformation: { params: sentPerson },
  QVPhrPregnancyHistory: { as: 'huda', params: sentPerson },
} satisfies Samples;
