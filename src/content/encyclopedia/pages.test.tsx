import { screen } from '@testing-library/react-native';
import { Constants } from '#/core/settings/constants';
import { network, status } from '#/testing/network';
import { alertText, press, showScreen } from '#/testing/screen';
import { QVLabDetailsVC } from '../labs/QVLabDetailsVC';
import { QVDrugDetailsVC } from './QVDrugDetailsVC';
import { QVTermDetailsVC } from './QVTermDetailsVC';

beforeEach(() => {
  Constants.COUNTRY_CODE = 'JO';
  for (const path of ['medical-calculators', 'articles/search', 'questions/latest']) {
    network.answer(`GET ${path}`, []);
  }
  network.answer('GET banners', [{ ads_banner_id: 1, imageUrl: 'https://cdn.example.com/ad.png' }]);
});

afterEach(() => {
  Constants.AB_BAANER_HEADER_CTA = undefined;
});

test.each([
  [17, true],
  [39, false],
  [undefined, false],
])('a term of topic %s has a calculator in place of the ad: %s', async (topic, hasCalculator) => {
  network.answer('GET terms/5', { name: 'Flu', subCategory: topic && { sub_category_id: topic } });
  await showScreen(QVTermDetailsVC, { termId: 5 });
  expect(screen.queryAllByTestId('calculator_banner')).toHaveLength(hasCalculator ? 1 : 0);
  expect(network.sent('GET banners')).toHaveLength(hasCalculator ? 0 : 1);
  expect(network.sent('GET questions/latest')).toEqual([
    { q: 'Flu', 'per-page': '10', sub_category_id: topic?.toString() },
  ]);
});

test('without a definition no section is open', async () => {
  network.answer('GET terms/5', { name: 'Flu', contentTexts: { causes: { content_text: 'A virus' } } });
  await showScreen(QVTermDetailsVC, { termId: 5 });
  expect(screen.queryByText(/virus/)).toBeNull();
  await press('Causes Flu');
  expect(screen.getByText(/virus$/)).toBeOnTheScreen();
});

test.each([
  ['A', true],
  ['b', false],
])('with the variant %s the floating banner stands in for the cards: %s', async (variant, floats) => {
  Constants.AB_BAANER_HEADER_CTA = variant;
  network.answer('GET drugs/5', { name_ar: 'Sedamol' });
  await showScreen(QVDrugDetailsVC, { drugId: 5, drugType: 'other' });
  expect(Boolean(screen.queryByTestId('question_banner'))).toBe(floats);
  expect(Boolean(screen.queryByTestId('header_medium_GSM'))).toBe(!floats);
});

test('a brand without a drug tells of itself, and its form is no markup', async () => {
  network.answer('GET drug-commercials/5', {
    name_ar: 'Sedamol',
    shape_medical_concentration: 'pH <a 7, >5',
  });
  await showScreen(QVDrugDetailsVC, { drugId: 5, drugType: 'commercial' });
  await press('what is the dosage form and the concentration of Sedamol');
  expect(screen.getByText(/pH <a 7, >5/)).toBeOnTheScreen();
});

test('a lab test that was refused is asked for again, and shows no range without its unit', async () => {
  const lab = { name: 'Iron', man_normal_range: '60 - 170', labSpecimen: { specimen: 'Blood' } };
  network.answer('GET labs/5', status(403, { message: 'Not here' }), lab);
  await showScreen(QVLabDetailsVC, { labId: 5 });
  expect(alertText()).toContain('Not here');

  await press('alert_action_0');
  await press('connectionFailedRetry');
  expect(screen.getByTestId('page_name')).toHaveTextContent('Iron');
  expect(screen.queryByText(/60 - 170/)).toBeNull();
});
