/** What a person is read with: the records of every kind, with what they name, and the current pregnancy. */
export const recordExpansions = [
  'phrDrugs.drug',
  'phrDrugs.drugCommercial',
  'phrSurgeries.term',
  'phrAllergies.term',
  'phrLabs.lab',
  'phrLabs.phrLabResults',
  'phrFamilyHistories.term',
  'phrDiseases.term',
  'phrPregnancy',
];
