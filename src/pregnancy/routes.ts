import type { RouteScreens } from '#/core/routes';
import { QVPregnancyDueDateTool } from './due_date/QVPregnancyDueDateTool';
import { QVPregnancyDetails } from './home/QVPregnancyDetails';
import { QVPickDate } from './outcome/QVPickDate';
import { QVCheckListTool } from './preparing/QVCheckListTool';
import { QVFavoriteNameList } from './preparing/QVFavoriteNameList';
import { QVTrendingNames } from './preparing/QVTrendingNames';
import { QVPhrPregnancy } from './record/QVPhrPregnancy';
import { QVPregnancyCalculator } from './record/QVPregnancyCalculator';
import { QVWhiteNoise } from './white_noise/QVWhiteNoise';
import { QVWhiteNoisePlayer } from './white_noise/QVWhiteNoisePlayer';

export const pregnancyRoutes = {
  QVPregnancyDetails: () => QVPregnancyDetails,
  QVPregnancyCalculator: () => QVPregnancyCalculator,
  QVPhrPregnancy: () => QVPhrPregnancy,
  QVPickDate: () => QVPickDate,
  QVPregnancyDueDateTool: () => QVPregnancyDueDateTool,
  QVTrendingNames: () => QVTrendingNames,
  QVFavoriteNameList: () => QVFavoriteNameList,
  QVCheckListTool: () => QVCheckListTool,
  QVWhiteNoise: () => QVWhiteNoise,
  QVWhiteNoisePlayer: () => QVWhiteNoisePlayer,
} satisfies RouteScreens;
