import { doNothing, type Samples } from './sample';

export const directorySamples = {
  QVDaleelCountry: [{}, { name: 'courier', params: () => ({ onBack: true }) }],
  QVNewDaleelIndex: {},
  // Without a chosen city the list gives way to the chooser; the directory's journey goes on from there.
  QVDaleelSearch: { params: () => ({ locationType: '6' }) },
  QVDaleelSearchNew: {},
  QVDaleelFilter: { params: () => ({ filterByClinic: true, update: doNothing }) },
  QVDaleelSpecialtyNew: {},
  QVDaleelDetails: [
    { params: () => ({ locationId: 11002, newAppointment: true }) },
    { name: 'hospital', as: 'guest', params: () => ({ contentId: 11200 }) },
  ],
} satisfies Samples;
