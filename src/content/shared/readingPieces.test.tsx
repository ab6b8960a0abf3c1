import { screen } from '@testing-library/react-native';

import type { Member } from '#/core/records/member';
import { Constants } from '#/core/settings/constants';
import { keyValue } from '#/platform/storage/keyValue';
import { openScreens, pass, signIn, tracked } from '#/testing/app';
import { press, show } from '#/testing/screen';
import { articleHtml } from './articleHtml';
import { headerCards } from './headerCards';
import { QVCalculatorBanner } from './QVCalculatorBanner';
import { QVCallDoctorCTA } from './QVCallDoctorCTA';
import { QVIsUsefulContentCTA } from './QVIsUsefulContentCTA';
import { QVTermExpandableRow } from './QVTermExpandableRow';
import { storedAnswer, withAnswer } from './usefulAnswers';

test("an article loses its first table of contents and the site's placeholders", () => {
  const contents = '<div id="a" class="mce-toc">\n<p>Contents</p></div>';
  expect(articleHtml({ body: `${contents}Feed {ad} often{Banner}{1}${contents}` })).toBe(
    `Feed often{1}${contents}`,
  );
  expect(articleHtml({ body: '', bodyBrief: 'Short' })).toBe('Short');
});

describe('the header', () => {
  const plan = (...names: string[]) =>
    ({
      canAccessService: true,
      subscription: { subscriptionPlan: { conferenceTypes: names.map((name) => ({ name })) } },
    }) as Member;
  const both = { gsm: 1, chat: 1 } as const;

  test.each([
    ["in the plan's order", true, plan('Chat', 'Video', 'GSM'), both, ['Chat', 'GSM']],
    ['none that the country has closed', true, plan('GSM'), { gsm: 0, chat: 1 } as const, []],
    ['none for an empty plan', true, plan(), both, []],
    ["the country's without a plan", true, null, both, ['GSM', 'Chat']],
    ['none for a guest abroad', false, null, both, []],
    ["a subscriber's also abroad", false, plan('GSM'), both, ['GSM']],
  ])('offers cards: %s', (_, isSupported, member, open, types) => {
    expect(headerCards(isSupported, member, open).map(({ type }) => type)).toEqual(types);
  });
});

test('the first section stays open, and the others open and close', async () => {
  await show(
    <>
      <QVTermExpandableRow index={0} title="Definition" value="<p>What it is</p>" />
      <QVTermExpandableRow title="Causes" value="<p>Why it comes</p>" />
    </>,
  );
  expect(screen.queryByText('Why it comes')).toBeNull();
  await press('What it is');
  await press('Causes');
  await press('Why it comes');
  expect(screen.queryByText('Why it comes')).toBeNull();
  expect(screen.getByText('What it is')).toBeTruthy();
});

describe('was it useful', () => {
  test('an answer belongs to its own item only', () => {
    const before = '-y_article_4880--n_article_7--y_news_48-';
    expect(storedAnswer(before, 'article_48')).toBe('notSet');
    const after = withAnswer(withAnswer(before, 'article_48', false), 'article_7', true);
    const items = ['article_4880', 'article_48', 'article_7', 'news_48'];
    expect(items.map((item) => storedAnswer(after, item))).toEqual([
      'isUseful',
      'notUseful',
      'isUseful',
      'isUseful',
    ]);
  });

  test('only a changed answer is stored and reported', async () => {
    await keyValue.set('usefulContent', '-y_Drug Scientific_9-');
    await show(<QVIsUsefulContentCTA contentID="9" contentType="Drug Scientific" />);
    for (const answer of ['isUseful', 'notUseful', 'notUseful']) await press(`answer_${answer}`);
    expect(await keyValue.get('usefulContent')).toBe('-n_Drug Scientific_9-');
    expect(tracked('Useful Content')).toMatchObject([{ Useful: false, 'Content Id': '9' }]);
  });
});

test.each([
  [86, 0.1, 'QVWaterCalculator'],
  ['17', 0.1, 'QVPregnancyDueDateTool'],
  [17, 0.9, 'QVOvulationCalculator'],
  [33, 0.9, 'QVCalorieIntake'],
])('topic %j with the lot %d offers %s', async (category, lot, name) => {
  const random = jest.spyOn(Math, 'random').mockReturnValue(lot);
  await show(<QVCalculatorBanner category={category} source="term" />);
  random.mockRestore();
  await press('Calculate Now');
  expect(openScreens()).toMatchObject([{ name }]);
});

describe('the way to the plans', () => {
  test('a member goes there at once', async () => {
    await signIn();
    Constants.IN_READ_QA_CLICKED = 'B';
    await show(<QVCallDoctorCTA ABTest />);
    expect(screen.queryByTestId('call_doctor_row')).toBeNull();
    await press('Chat with a doctor');
    expect(openScreens()).toMatchObject([{ name: 'QVSubscriptionOverview' }]);
    expect(tracked('Inread Qa Clicked')).toMatchObject([{ version: 'B' }]);
  });

  test('a guest gets there after the sign-in', async () => {
    await show(<QVCallDoctorCTA ABTest />);
    await press('Chat with a doctor');
    expect(openScreens()).not.toContainEqual(expect.objectContaining({ name: 'QVSubscriptionOverview' }));
    Constants.postLoginAction?.();
    await pass(200);
    expect(openScreens().at(-1)?.name).toBe('QVSubscriptionOverview');
  });
});
