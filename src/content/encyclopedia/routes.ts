import type { RouteScreens } from '#/core/routes';
import { QVLabDetailsVC } from '../labs/QVLabDetailsVC';
import { QVLaboratories } from '../labs/QVLaboratories';
import { QVDrugDetailsVC } from './QVDrugDetailsVC';
import { QVTermDetailsVC } from './QVTermDetailsVC';
import { QVTermsList } from './QVTermsList';

export const encyclopediaRoutes = {
  QVTermsList: () => QVTermsList,
  QVTermDetailsVC: () => QVTermDetailsVC,
  QVDrugDetailsVC: () => QVDrugDetailsVC,
  QVLaboratories: () => QVLaboratories,
  QVLabDetailsVC: () => QVLabDetailsVC,
} satisfies RouteScreens;
