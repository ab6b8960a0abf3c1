import { screen } from '@testing-library/react-native';
import { courseOfPrescription } from '#/core/medicine/course';
import type { PrescribedDrug } from '#/core/records/consultations';
import { keepDraft } from '#/core/store/actions';
import { openScreens, pass, signIn, speak, store } from '#/testing/app';
import { network, offline, status } from '#/testing/network';
import { alertText, pickStart, press, show, showScreen } from '#/testing/screen';
import { QVDrugsAddEdit } from '../drugs/QVDrugsAddEdit';
import { askAboutEnded } from '../shared/askAboutEnded';
import { fits } from './prescribedDrug';
import { QVPhrRecommendationDrug } from './QVPhrRecommendationDrug';
import { QVRecommDrugsAddEdit } from './QVRecommDrugsAddEdit';

const [FATHER, MOTHER] = [4, 5];

const drug = (trade_name: string, generic_name: string, dosage: string, more: PrescribedDrug = {}) => ({
  ...{ fdaDrug: { generic_name, trade_name }, dosage, unit_of_dose: 'mg', frequency: 'Once daily' },
  ...more,
});

const reminder = (id: number, name: string, quantity: string, fields: object = {}) => ({
  ...{ qvo_drug_reminder_id: id, name, phr_id: String(FATHER), frequency: 'daily', end_date: null },
  drugReminderTimes: [{ qvo_drug_reminder_time_id: id * 10, time: '08:00:00', quantity }],
  ...fields,
});

const box = (name: string) => screen.getByRole('checkbox', { name: new RegExp(`^${name},`) });

beforeEach(async () => {
  jest.setSystemTime(new Date(2026, 2, 5, 0, 30));
  await signIn({ myPhr: { phr_id: 1 } });
  const tags = [
    drug('Glucorid', 'Metformin', '850'),
    drug('Glucorid XR', 'Metformin', '500', { frequency: 'Two times daily' }),
    drug('Amlovar', 'Amlodipine', '10'),
    drug('Lipovar', 'Atorvastatin 20 mg', '20'),
    drug('Calmadol', 'Paracetamol 500 mg', '2', { unit_of_dose: 'tablets', frequency: 'Two times daily' }),
    drug('Omecap', 'Omeprazole', '2', { unit_of_dose: 'capsules' }),
    drug('Insuvar', 'Insulin glargine', '24', { unit_of_dose: 'units' }),
    drug('Moxivar', 'Amoxicillin', '250'),
    drug('Zincar', 'Zinc', '1', { frequency: null, special_instructions: null }),
  ];
  network.answer('GET consultations/9', { phr_id: FATHER, recommendationInfo: { fda_drugs: { tags } } });
  // Doctors prescribe by English names, and most reminders have the Arabic one.
  network.answer('GET drug-commercials/search', [
    { id: 1, name_ar: 'غلوكوريد إكس آر', name_en: 'Glucorid XR', drug: { id: 502 } },
    { id: 2, name_ar: '<em>غلوكوريد</em>', name_en: 'Glucorid', drug: { id: 502 } },
    { id: 3, name_ar: 'ستاتور', name_en: 'Stator', drug: { id: 503 } },
  ]);
  network.answer('GET drugs/search', []);
  network.answer('GET consultations', []);
  network.answer('GET drugs/502', { name_en: 'Metformin' });
  network.answer('GET drugs/503', { name_en: 'Atorvastatin' });
});

test('an alarm that has the Arabic name of a prescribed drug is its own', async () => {
  network.answer('GET drug-reminders', [reminder(1, 'غلوكوريد', '850 mg')]);
  await showScreen(QVPhrRecommendationDrug, { consultationId: 9 });
  await pass(100);
  expect(box('Glucorid')).toHaveAccessibleName(/Has a reminder now/);
});

test('whether a drug takes the place of one that rings, the patient says', async () => {
  const pressure = reminder(2, 'حبوب الضغط', '1');
  network.answer('GET drug-reminders', offline, [
    reminder(1, 'Glucorid (Metformin)', '850 mg'),
    pressure,
    reminder(4, 'Calmadol', '2', { end_date: '2026-03-04' }),
    reminder(5, 'Glucorid XR', '500 mg', { phr_id: MOTHER }),
  ]);
  await showScreen(QVPhrRecommendationDrug, { consultationId: 9 });
  expect(screen.queryByRole('checkbox')).toBeNull();
  await press('btn_connectionFailedRetry');
  await pass(100);

  expect(box('Glucorid')).toHaveAccessibleName(/Has a reminder now\s08:00 AM · 850 mg each time · Daily/);
  expect(box('Glucorid XR')).not.toHaveAccessibleName(/reminder/);
  for (const name of ['Calmadol', 'Lipovar']) {
    await press(box(name).props.accessibilityLabel);
    await press('No, it is taken as well');
    await pass(500);
  }
  await press('Next');
  expect(openScreens().at(-1)?.params).toMatchObject({
    selectedList: ['Calmadol (Paracetamol 500 mg)', 'Lipovar (Atorvastatin 20 mg)'],
    phr_id: FATHER,
  });
  screen.unmount();
  await showScreen(QVPhrRecommendationDrug, { consultationId: 9 });
  await pass(100);
  await press(box('Amlovar').props.accessibilityLabel);
  await press(screen.getByText(/^Yes, instead of.*حبوب الضغط/s).props.children);
  expect(openScreens().at(-1)).toMatchObject({
    name: 'QVDrugsAddEdit',
    params: { mode: 'edit', item: pressure, medicine: 'Amlovar (Amlodipine)' },
  });
});

test.each([
  ['Bisovar (Bisoprolol 2.5 mg)', 'Bisovar', 'Bisoprolol 5 mg'],
  ['Bisovar 2.5', 'Bisovar', 'Bisoprolol 5 mg'],
  ['Bisovar 2.5 mg (Bisoprolol)', 'Bisovar 5 mg', 'Bisoprolol'],
  // No search knows this brand.
  ['Coumavar 5 mg', 'Coumavar 3 mg', 'Warfarin'],
])('a raised strength takes the place of %s in its alarm', async (known, brand, substance) => {
  const raised = drug(brand, substance, '1', { unit_of_dose: 'tablets' });
  network.answer('GET consultations/9', {
    phr_id: FATHER,
    recommendationInfo: { fda_drugs: { tags: [raised] } },
  });
  network.answer('GET drug-commercials/search', [{ name_en: 'Bisovar', drug: { id: 504 } }]);
  network.answer('GET drugs/504', { name_en: 'Bisoprolol' });
  const concor = reminder(2, known, '1');
  network.answer('GET drug-reminders', [reminder(3, 'Lipovar', '1'), concor]);
  await showScreen(QVPhrRecommendationDrug, { consultationId: 9 });
  await pass(100);
  expect(screen.getByRole('checkbox')).not.toBeChecked();
  await press(screen.getByRole('checkbox').props.accessibilityLabel);
  expect(alertText()).toMatch(/both together are too much.*from today on/s);
  // It stands before the others.
  await press('alert_action_0');
  await pass(500);
  const { params } = openScreens().at(-1) ?? {};
  screen.unmount();

  network.answer('GET drug-reminders/2', concor);
  network.answer('PUT drug-reminders/2', {});
  network.answer('PUT drug-reminders/update-time/20', {});
  network.answer(`GET phrs/${FATHER}`, { phr_id: FATHER, phrDrugs: [] });
  await showScreen(QVDrugsAddEdit, params as never);
  await press('Save');
  expect(network.sent('PUT drug-reminders/2')).toMatchObject([{ name: `${brand} (${substance})` }]);
});

test.each([
  [
    'a newer prescription of it',
    '2026-02-01 12:00:00',
    drug('Amlovar', 'Amlodipine', '5', { duration: 5 }),
    /newer.* 1 March 2026/,
    /5 mg.*Duration: 5 days/,
  ],
  ['one of another brand', '2026-02-01 12:00:00', drug('Norvar', 'Amlodipine', '5'), /newer.* 1 March 2026/],
  ['one of another medicine', '2026-02-01 12:00:00', drug('Lipovar', 'Atorvastatin', '5'), undefined],
  ['none, and its days are over', '2026-02-01 12:00:00', undefined, /are over/],
  ['none, and its days run', '2026-03-03 12:00:00', undefined, undefined],
])(
  'an older prescription of 10 mg, where there is %s',
  async (_, recommended_at, newer, says, whole = /./) => {
    const tags = [drug('Amlovar', 'Amlodipine', '10', { duration: newer ? 90 : 5 })];
    network.answer('GET consultations/9', {
      ...{ phr_id: FATHER, recommended_at, recommendationInfo: { fda_drugs: { tags } } },
    });
    const later = {
      recommended_at: '2026-03-01 12:00:00',
      recommendationInfo: { fda_drugs: { tags: [newer] } },
    };
    network.answer('GET consultations', newer ? [later] : []);
    network.answer('GET drug-reminders', []);
    await showScreen(QVPhrRecommendationDrug, { consultationId: 9 });
    await pass(100);
    await press(box('Amlovar').props.accessibilityLabel);
    if (!says) return expect(box('Amlovar')).toBeChecked();
    expect(alertText()).toMatch(says);
    expect(alertText()).toMatch(whole);
    await press('Back');
    await pass(500);
    expect(box('Amlovar')).not.toBeChecked();
    expect(box('Amlovar')).toHaveAccessibleName(says);
  },
);

test('of a dose that is lessened step by step, no entry is over before the last may be', async () => {
  const tags = ['4', '3', '2', '1'].map((dosage) =>
    drug('Cortimed', 'Prednisolone', dosage, { duration: 5 }),
  );
  const recommendationInfo = { fda_drugs: { tags } };
  network.answer('GET drug-reminders', []);
  for (const [recommended_at, count] of [
    ['2026-02-17 12:00:00', 0],
    ['2026-01-17 12:00:00', 4],
  ] as const) {
    network.answer('GET consultations/9', { phr_id: FATHER, recommended_at, recommendationInfo });
    await showScreen(QVPhrRecommendationDrug, { consultationId: 9 });
    await pass(100);
    expect(screen.queryAllByRole('checkbox', { name: /are over/ })).toHaveLength(count);
    screen.unmount();
  }
});

test.each([
  ['Nasal', false],
  ['Inhalation', true],
])(
  'a spray that is prescribed anew, %s, takes the place of an inhaler of its substance: %s',
  async (way, isSo) => {
    const spray = (name: string, route_of_administration: string) =>
      drug(name, 'Fluticasone', '2', { unit_of_dose: 'puffs', route_of_administration, duration: 90 });
    const consultation = (recommended_at: string, ...tags: object[]) => ({
      ...{ phr_id: FATHER, recommended_at, recommendationInfo: { fda_drugs: { tags } } },
    });
    const old = consultation('2026-02-20 12:00:00', spray('Flutivar', 'Inhalation'));
    const now = consultation('2026-03-01 12:00:00', spray('Nasivar', way));
    network.answer('GET consultations', [now, old]);
    network.answer('GET consultations/8', old);
    network.answer('GET consultations/9', now);
    network.answer('GET drug-reminders', []);
    const read = async (consultationId: number, name: string) => {
      await showScreen(QVPhrRecommendationDrug, { consultationId });
      await pass(100);
      const said = box(name).props.accessibilityLabel;
      screen.unmount();
      return said;
    };
    expect(/newer prescription/i.test(await read(8, 'Flutivar'))).toBe(isSo);
  },
);

test.each([
  ['10 مل', 'ml', false],
  ['5 مل', 'ml', true],
  ['10 IU', 'units', false],
  ['5-10 units', 'units', false],
  ['5 1/2 tablets', 'tablets', false],
  // As earlier versions have kept it.
  ['5 tablets, then one', 'tablets', false],
])('an alarm for %s is compared with 5 %s', (quantity, unit_of_dose, isSame) => {
  speak('ar');
  expect(fits(reminder(1, 'Moxivar', quantity), drug('Moxivar', '', '5', { unit_of_dose }))).toBe(isSame);
});

test('the form of an alarm that goes on by a new prescription holds its dose and its days', async () => {
  const renewed = drug('Amlovar', 'Amlodipine', '2.5', { duration: 20 });
  const recommended_at = '2026-03-03 12:00:00';
  const known = reminder(2, 'Amlovar (Amlodipine)', '5 mg', { end_date: '2026-03-08' });
  network.answer('GET drug-reminders', [known]);
  network.answer('PUT drug-reminders/2', {});
  network.answer('PUT drug-reminders/update-time/20', {});
  network.answer(`GET phrs/${FATHER}`, { phr_id: FATHER, phrDrugs: [] });
  const prescribed = courseOfPrescription(renewed, { recommended_at: recommended_at as never });
  await showScreen(QVDrugsAddEdit, { mode: 'edit', item: known as never, prescribed: [prescribed] });
  // Since when the new dose is taken, an alarm for the old one doesn't tell.
  await press('Save');
  expect(network.operations().filter((one) => one.startsWith('PUT'))).toEqual([]);
  await press('hasBegun');
  await press('Yes, since 4 March');
  await press('Save');
  expect(network.sent('PUT drug-reminders/update-time/20')).toMatchObject([{ quantity: '2.5 mg' }]);
  expect(network.sent('PUT drug-reminders/2')).toMatchObject([{ end_date: '2026-03-23' }]);
});

test('another dose of a medicine for life, of which a box is prescribed, gives its alarm no end', async () => {
  const known = reminder(2, 'Amlovar (Amlodipine)', '5 mg');
  network.answer('GET drug-reminders', [known]);
  network.answer('PUT drug-reminders/update-time/20', {});
  network.answer(`GET phrs/${FATHER}`, { phr_id: FATHER, phrDrugs: [] });
  const prescribed = courseOfPrescription(drug('Amlovar', 'Amlodipine', '10', { duration: 30 }), {});
  await showScreen(QVDrugsAddEdit, { mode: 'edit', item: known as never, prescribed: [prescribed] });
  await press('Save');
  expect(alertText()).toMatch(/10 mg each time · Daily\nNo stop date/);
  expect(network.operations().filter((one) => one.startsWith('PUT'))).toEqual([
    'PUT drug-reminders/update-time/20',
  ]);
});

test.each([
  [{ frequency: 'upon need' }, /As needed\s.* needed or not/],
  [{ frequency: 'Every 6 months' }, /Every 6 months\sIf the alarm rings on days without a dose/],
  [{ frequency: 'Every 8 hours', special_instructions: 'عند الحاجة فقط، 6 في اليوم' }, / needed or not/],
  [{ frequency: 'Every 8 hours', special_instructions: 'يُؤخذ عند اللزوم' }, / needed or not/],
  [{ frequency: null, special_instructions: 'One tablet if needed' }, / needed or not/],
  // What is added when needed leaves the usual doses as they are.
  [{ frequency: 'Two times daily', special_instructions: 'Plus one puff when needed' }, undefined],
  [{ frequency: 'Two times daily', special_instructions: 'وبخّة عند الحاجة' }, undefined],
])('an alarm comes unasked only where it fits: %j', async (more, says) => {
  const tags = [drug('Calmadol', 'Paracetamol', '2', more)];
  network.answer('GET consultations/9', { phr_id: FATHER, recommendationInfo: { fda_drugs: { tags } } });
  network.answer('GET drug-reminders', []);
  await showScreen(QVPhrRecommendationDrug, { consultationId: 9 });
  await pass(100);
  await press(box('Calmadol').props.accessibilityLabel);
  if (says) {
    expect(alertText()).toMatch(says);
    await press('Continue anyway');
    await pass(500);
  }
  expect(box('Calmadol')).toBeChecked();
});

test.each([
  ['3 tablets', 'Prednisolone', '2 tablets', 'Prednisolone'],
  ['1 tablet', 'Prednisolone 20 mg', '1 tablet', 'Prednisolone 10 mg'],
])(
  'of a dose that is lessened from %s of %s, the second step gets no alarm of today by a mere tick',
  async (...[first, substance, second, lessened]) => {
    const tags = [
      [first, substance],
      [second, lessened],
    ].map(([amount = '', name = '']) =>
      drug('Cortimed', name, amount.slice(0, 1), { unit_of_dose: 'tablets', duration: 7 }),
    );
    network.answer('GET consultations/9', { phr_id: FATHER, recommendationInfo: { fda_drugs: { tags } } });
    network.answer('GET drug-reminders', []);
    await showScreen(QVPhrRecommendationDrug, { consultationId: 9 });
    await pass(100);
    for (const place of [0, 1]) await press(screen.getAllByRole('checkbox')[place]?.props.accessibilityLabel);
    expect(alertText()).toMatch(/Cortimed.\s+A new alarm begins today/);
    await press('Back');
    await pass(500);
    expect(screen.getAllByRole('checkbox', { checked: true })).toHaveLength(1);
  },
);

test.each(['a new alarm', 'the alarm that is there'])(
  'the form of a lessened dose does not go on with that of the step before, in %s',
  async (alarm) => {
    const item = reminder(2, 'Cortimed', '5');
    network.answer('GET drug-reminders', alarm === 'a new alarm' ? [] : [item]);
    for (const dosage of ['3', '2']) {
      const step = drug('Cortimed', 'Prednisolone', dosage, { unit_of_dose: 'tablets' });
      const courses = [courseOfPrescription(step, {})];
      if (alarm === 'a new alarm')
        await showScreen(QVRecommDrugsAddEdit, {
          ...{ selectedList: ['Cortimed'], phr_id: FATHER, consultationId: 9, courses },
        });
      else await showScreen(QVDrugsAddEdit, { mode: 'edit', item: item as never, prescribed: courses });
      expect(screen.getByTestId('quantity_0')).toHaveTextContent(`${dosage} tablets`);
      await pickStart('time_0', 12);
      screen.unmount();
    }
  },
);

test.each([
  ['Cortimed', 'Prednisolone', 'Prednisolone'],
  ['كورتيمد', 'Prednisolone', 'Prednisolone'],
  ['Cortimed (Prednisolone 4 mg)', 'Prednisolone 4 mg', 'Prednisolone 2 mg'],
])(
  'whoever says that %s is still taken reads all steps of its prescription in the form',
  async (name, ...substances) => {
    const item = reminder(2, name, '4 mg', { end_date: '2026-03-04' });
    network.answer('GET drug-commercials/search', [{ id: 1, name_ar: 'كورتيمد', name_en: 'Cortimed' }]);
    const steps = ['4', '2'].map((dosage, step) =>
      drug('Cortimed', substances[step] ?? '', dosage, { duration: 3 }),
    );
    const others = [drug('Amlovar', 'Amlodipine', '10')];
    const recommended_at = '2026-03-02 12:00:00';
    network.answer('GET drug-reminders', [item]);
    network.answer(
      'GET consultations',
      [others, steps].map((tags) => ({ recommended_at, recommendationInfo: { fda_drugs: { tags } } })),
    );
    await showScreen(QVDrugsAddEdit, { mode: 'edit', item: item as never, isTaken: true });
    await pass(100);
    expect(screen.getByTestId('prescribed')).toHaveTextContent(/4 mg.*3 days.*2 mg.*3 days/);
    expect(screen.getByTestId('prescribed')).not.toHaveTextContent(/10 mg/);
    expect(network.sent('GET consultations')).toMatchObject([{ 'filter[phr_id]': String(FATHER) }]);
  },
);

/** Opens the form of an alarm that has ended, from the question whether it is still taken. */
async function extendEnded(): Promise<void> {
  await show();
  askAboutEnded();
  await pass(1000);
  await press('Yes, extend the alarm');
  await pass(1000);
  await showScreen(QVDrugsAddEdit, openScreens().at(-1)?.params as never);
  await pass(100);
}

test.each([
  [
    'a step that is over',
    false,
    [
      ['4', 3],
      ['3', 3],
    ],
  ],
  ['a short course, over the usual dose', false, [['2', 5]], [['1', 30]]],
  ['the usual dose, prescribed once more', true, [['2', 30]], [['2', 30]], [['1', 5]]],
] as [string, boolean, ...[string, number][][]][])(
  'whoever extends an alarm that held the dose of %s finds it in the form: %s',
  async (_, isKept, ...prescriptions) => {
    const [[[dosage] = ['']] = []] = prescriptions;
    const ended = reminder(2, 'Cortimed', `${dosage} mg`, { end_date: '2026-03-04' });
    network.answer('GET drug-reminders', [ended]);
    network.answer('GET drug-reminders/2', ended);
    const tagsOf = (entries: [string, number][]) =>
      entries.map(([amount, duration]) => drug('Cortimed', 'Prednisolone', amount, { duration }));
    const consultations = prescriptions.map((one) => ({
      recommendationInfo: { fda_drugs: { tags: tagsOf(one) } },
    }));
    network.answer('GET consultations', consultations);
    await extendEnded();
    const field = expect(screen.getByTestId('quantity_0'));
    await (isKept ? field : field.not).toHaveTextContent(/ mg/);
  },
);

test.each([
  ['an hour to choose', ['2'], 2],
  ['none that another alarm rings for', ['2', '3'], 1],
])(
  'the form of an alarm that is extended has, for the second dose of the next step, %s',
  async (_, ids, hours) => {
    const ended = ids.map((id) => reminder(Number(id), 'Lamorix', '25 mg', { end_date: '2026-03-04' }));
    network.answer('GET drug-reminders', ended);
    network.answer('GET drug-reminders/{id}', ended[0] ?? {});
    const tags = ['Once daily', 'Two times daily'].map((frequency) =>
      drug('Lamorix', 'Lamotrigine', '25', { duration: 14, frequency }),
    );
    network.answer('GET consultations', [{ recommendationInfo: { fda_drugs: { tags } } }]);
    await extendEnded();
    expect(screen.getAllByTestId(/^item_/)).toHaveLength(hours);
  },
);

test('a short course of another dose leaves the alarm of a medicine for life as it is', async () => {
  const tags = [
    drug('Lasivar', 'Furosemide', '2', { unit_of_dose: 'tablets', duration: 5 }),
    drug('Amlovar', 'Amlodipine', '2', { unit_of_dose: 'tablets', duration: 30 }),
  ];
  network.answer('GET consultations/9', { phr_id: FATHER, recommendationInfo: { fda_drugs: { tags } } });
  network.answer('GET drug-reminders', [reminder(1, 'Amlovar', '1'), reminder(2, 'Lasivar', '1')]);
  await showScreen(QVPhrRecommendationDrug, { consultationId: 9 });
  await pass(100);
  await press(box('Lasivar').props.accessibilityLabel);
  expect(alertText()).toContain('from today on');
  await press(screen.getByText(/^Change its alarm/).props.children);
  await pass(500);
  expect(alertText()).toMatch(/2 tablets.*5 days.*keeps its dose/s);
  await press('Back');
  expect(openScreens().map(({ name }) => name)).not.toContain('QVDrugsAddEdit');
  await pass(500);
  await press(box('Amlovar').props.accessibilityLabel);
  await press(screen.getByText(/^Change its alarm/).props.children);
  expect(openScreens().at(-1)).toMatchObject({ name: 'QVDrugsAddEdit' });
});

test("each drug keeps the doctor's dose, and all doses of its own course though it was fetched later", async () => {
  network.answer(`GET phrs/${FATHER}`, { phr_id: FATHER });
  network.answer('POST drug-reminders', { qvo_drug_reminder_id: 1 });
  const syrup = drug('Calmadol Junior', 'Paracetamol', '2.5', { unit_of_dose: 'ml', duration: 3 });
  const tablets = drug('Amlovar', 'Amlodipine', '2', {
    unit_of_dose: 'tablets',
    frequency: 'Two times daily',
  });
  await showScreen(QVRecommDrugsAddEdit, {
    ...{ selectedList: ['Calmadol Junior', 'Amlovar'], phr_id: FATHER, consultationId: 9 },
    courses: [syrup, tablets].map((one) =>
      courseOfPrescription(one, { recommended_at: '2026-03-03 12:00:00' as never }),
    ),
  });
  await pickStart('time_0');
  await press('Add to reminder');
  expect(network.operations()).toEqual([]);
  await press('hasBegun');
  await press('No, it starts now');
  await press('Add to reminder');
  await press('OK');
  await pickStart('time_0');
  await pickStart('time_1');
  await press('Add to reminder');
  expect(alertText()).toMatch(/^Two doses are set for/);
  await press('OK');
  await pickStart('time_1', 12);
  await press('Add to reminder');
  await press('OK');
  expect(network.sent('POST drug-reminders')).toMatchObject([
    { name: 'Calmadol Junior', frequency: 'daily', end_date: '2026-03-08', times: [{ quantity: '2.5 ml' }] },
    { name: 'Amlovar', end_date: null, times: [{ quantity: '2' }, { quantity: '2' }] },
  ]);
});

describe('of insulin that is prescribed for the morning and for the evening,', () => {
  const insulin = (dosage: string, frequency: string) =>
    drug('Insuvar', 'Insulin glargine', dosage, { unit_of_dose: 'units', frequency });
  const prescribe = (...tags: PrescribedDrug[]) =>
    network.answer('GET consultations/9', { phr_id: FATHER, recommendationInfo: { fda_drugs: { tags } } });

  test.each([
    ['one alarm for both, each hour', ['8:00', '20:00'], ['12 units', '22 units']],
    ['the alarm of the evening, which alone', ['20:00'], ['22 units']],
  ])('%s gets its own new dose', async (_, hours, doses) => {
    prescribe(insulin('12', 'At morning'), insulin('22', 'At evening'));
    const drugReminderTimes = hours.map((time, place) => ({
      ...{ qvo_drug_reminder_time_id: place, time, quantity: '9 units' },
    }));
    const alarm = reminder(2, 'Insuvar', '', { drugReminderTimes });
    const ofMorning = reminder(3, 'Insuvar', '9 units');
    network.answer('GET drug-reminders', hours.length > 1 ? [alarm] : [ofMorning, alarm]);
    network.answer('GET drug-reminders/2', alarm);
    await showScreen(QVPhrRecommendationDrug, { consultationId: 9 });
    await pass(100);
    await press(screen.getByRole('checkbox', { name: /22 units/ }).props.accessibilityLabel);
    // Whoever is in a hurry presses the first.
    await press('alert_action_0');
    const { params } = openScreens().at(-1) ?? {};
    screen.unmount();
    await showScreen(QVDrugsAddEdit, params as never);
    const quantities = screen.getAllByTestId(/^quantity_\d$/);
    expect(quantities).toHaveLength(doses.length);
    for (const [place, dose] of doses.entries()) expect(quantities[place]).toHaveTextContent(dose);
  });

  test('both get an alarm without a question', async () => {
    prescribe(insulin('10', 'At morning'), insulin('20', 'At evening'));
    network.answer('GET drug-reminders', []);
    await showScreen(QVPhrRecommendationDrug, { consultationId: 9 });
    await pass(100);
    for (const dose of [/10 units/, /20 units/])
      await press(screen.getByRole('checkbox', { name: dose }).props.accessibilityLabel);
    expect(alertText()).toBeUndefined();
    expect(screen.getAllByRole('checkbox', { checked: true })).toHaveLength(2);
  });
});

test('the last day that was chosen in an earlier version of the form stands there', async () => {
  store.dispatch(
    keepDraft({ key: 'reminder/9 Amlovar 1 tablets', content: { end_date: '2026-05-01' }, writtenAt: 5 }),
  );
  const box = drug('Amlovar', '', '1', { unit_of_dose: 'tablets', duration: 30 });
  await showScreen(QVRecommDrugsAddEdit, {
    ...{ selectedList: ['Amlovar'], phr_id: FATHER, consultationId: 9 },
    courses: [courseOfPrescription(box, {})],
  });
  expect(screen.getByTestId('stopDate')).toBeOnTheScreen();
});

test('a drug whose alarm the other parent has set meanwhile is asked about, and may take its place', async () => {
  network.answer(`GET phrs/${FATHER}`, { phr_id: FATHER });
  network.answer('POST drug-reminders', { qvo_drug_reminder_id: 1 });
  await showScreen(QVRecommDrugsAddEdit, {
    ...{ selectedList: ['Calmadol'], phr_id: FATHER, consultationId: 9 },
    courses: [courseOfPrescription(drug('Calmadol', '', '1', { unit_of_dose: 'tablets' }), {})],
  });
  const old = reminder(3, 'Calmadol 250', '2 tablets');
  network.answer('GET drug-reminders', [reminder(2, 'Calmadol', '1 tablets'), old]);
  network.answer('GET drug-reminders/3', old);
  network.answer(
    'POST drug-reminders/create-time',
    status(422),
    status(201, { qvo_drug_reminder_time_id: 7 }),
  );
  network.answer('DELETE drug-reminders/delete-time/{id}', status(204));
  network.answer('PUT drug-reminders/3', {});
  await pickStart('time_0');
  await press('Add to reminder');
  expect(alertText()).toMatch(/^Calmadol.* has a reminder already/);
  await press(screen.getByText(/^Yes, instead of.*Calmadol 250/).props.children);
  await press('alert_action_0');
  await press('Add to reminder');
  expect(alertText()).toMatch(/^Submitted Successfully/);
  expect(network.sent('PUT drug-reminders/3')).toMatchObject([{ name: 'Calmadol' }]);
  expect(network.sent('POST drug-reminders')).toEqual([]);
});
