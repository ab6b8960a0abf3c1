import { doNothing, type Samples } from './sample';

const chooseAmman = {
  type: 'general/changeDaleelCountry',
  payload: { country: 'الاردن', countryId: 14, cityId: 1, city: 'عمان', iso2: 'JO' },
};

export const directorySamples = {
  QVDaleelCountry: [{}, { name: 'courier', params: () => ({ onBack: true }) }],
  QVNewDaleelIndex: { action: chooseAmman },
  QVDaleelSearch: { action: chooseAmman, params: () => ({ locationType: '6' }) },
  QVDaleelSearchNew: {},
  QVDaleelFilter: { params: () => ({ filterByClinic: true, update: doNothing }) },
  QVDaleelSpecialtyNew: {},
  QVDaleelDetails: [
    { params: () => ({ locationId: 11002 }) },
    { name: 'hospital', as: 'guest', params: () => ({ contentId: 11200 }) },
  ],
} satisfies Samples;
