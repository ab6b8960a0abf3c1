import { doNothing, type Samples } from './sample';

export const pregnancySamples = {
  QVPregnancyDetails: [
    { name: 'expecting', edition: 'pregnancy', isOneWay: true },
    { name: 'guest', edition: 'pregnancy', as: 'guest', isOneWay: true },
  ],
  QVPregnancyCalculator: {},
  QVPhrPregnancy: {},
  QVPickDate: { params: () => ({ onPress: doNothing }) },
  QVPregnancyDueDateTool: { as: 'guest' },
  QVTrendingNames: { edition: 'pregnancy' },
  QVFavoriteNameList: { edition: 'pregnancy' },
  QVCheckListTool: { edition: 'pregnancy' },
  QVWhiteNoise: { edition: 'pregnancy' },
  QVWhiteNoisePlayer: {
    edition: 'pregnancy',
    params: ({ url }) => ({
      item: { id: 3, title: 'صوت المطر', audioMedia: { url: `${url}/cdn/sounds/rain.wav` } },
    }),
  },
} satisfies Samples;
