import type { Samples } from './sample';

export const lookupSamples = {
  QVTermsList: [
    { params: () => ({ termTypeId: '11', title: 'الأعراض' }) },
    { name: 'drugs', params: () => ({ termTypeId: '10', title: 'الأدوية' }) },
  ],
  QVTermDetailsVC: { params: () => ({ termId: 20699 }) },
  QVDrugDetailsVC: { params: () => ({ drugId: 7001, drugType: 'commercial' }) },
  QVLaboratories: { params: () => ({ title: 'المختبرات الطبية' }) },
  QVLabDetailsVC: { params: () => ({ labId: 305 }) },
  QVSearch: {},
  QVSearchDetails: { params: () => ({ keyword: '' }) },
} satisfies Samples;
