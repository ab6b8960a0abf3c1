import type { RouteScreens } from '#/core/routes';
import { QVDrugsAddEdit } from './drugs/QVDrugsAddEdit';
import { QVPhrDrugs } from './drugs/QVPhrDrugs';
import { QVAddLactationAlarm } from './lactation/QVAddLactationAlarm';
import { QVLactationAlarms } from './lactation/QVLactationAlarms';
import { QVPhrRecommendationDrug } from './prescribed/QVPhrRecommendationDrug';
import { QVRecommDrugsAddEdit } from './prescribed/QVRecommDrugsAddEdit';

export const reminderRoutes = {
  QVPhrDrugs: () => QVPhrDrugs,
  QVDrugsAddEdit: () => QVDrugsAddEdit,
  QVPhrRecommendationDrug: () => QVPhrRecommendationDrug,
  QVRecommDrugsAddEdit: () => QVRecommDrugsAddEdit,
  QVLactationAlarms: () => QVLactationAlarms,
  QVAddLactationAlarm: () => QVAddLactationAlarm,
} satisfies RouteScreens;
