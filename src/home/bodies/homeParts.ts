import { checkCurrentAndLatest } from '#/consultation/shared/checkCurrentAndLatest';
import { QVLastConsultationBanners } from '#/consultation/shared/QVLastConsultationBanners';
import { QVHomeLogged } from './QVHomeLogged';
import { QVHomeNotLogged } from './QVHomeNotLogged';
import { QVHomeSubscribed } from './QVHomeSubscribed';

/** The home takes these from `laterParts`: an import would bring them into the app's start. */
export const homeParts = {
  checkCurrentAndLatest,
  QVLastConsultationBanners,
  QVHomeSubscribed,
  QVHomeLogged,
  QVHomeNotLogged,
};
