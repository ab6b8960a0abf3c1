import { loginCallback } from '#/core/session/loginCallback';
import { t } from '#/core/text/translate';
import { openScreens, pass, signIn, store } from '#/testing/app';
import { answerGroup } from '#/testing/community';
import { network, offline, status } from '#/testing/network';
import { alertText, press, show } from '#/testing/screen';
import { AskToJoinGroup, joinGroup, leaveGroup } from './membership';

const JOIN = 'POST groups/{id}/join';

test.each([
  { answer: 'Cancel', server: {}, joins: 0, isDone: false, alert: undefined },
  { answer: 'Join Now', server: {}, joins: 1, isDone: true, alert: undefined },
  {
    answer: 'Join Now',
    server: status(403, { message: 'Closed' }),
    joins: 1,
    isDone: false,
    alert: 'Closed',
  },
])(
  'who does not belong is invited first: $answer, $alert',
  async ({ answer, server, joins, isDone, alert }) => {
    await signIn();
    answerGroup(false);
    network.answer(JOIN, server);
    await show();
    const action = jest.fn();

    AskToJoinGroup(action);
    await pass();
    await press(answer);

    expect(network.sent(JOIN)).toHaveLength(joins);
    expect(action).toHaveBeenCalledTimes(isDone ? 1 : 0);
    expect(Boolean(store.getState().pis.joined)).toBe(isDone);
    expect(alertText()).toBe(alert);
  },
);

test.each([
  ['write', () => AskToJoinGroup(jest.fn())],
  ['leave', leaveGroup],
])('who wants to %s is told that the line is bad', async (_, act) => {
  await signIn();
  for (const request of ['GET groups/{id}', 'POST groups/{id}/leave']) network.answer(request, offline);
  await show();
  act();
  await pass(60_000);
  expect(alertText()).toBe(t('connectionIssue'));
});

test.each([true, false])('a guest who joins signs in first (belongs already: %s)', async (belongs) => {
  answerGroup(belongs);
  network.answer(JOIN, {});
  const action = jest.fn();

  joinGroup(action);
  expect(openScreens()).toMatchObject([{ name: 'QVAuthLandingPage' }]);
  await signIn();
  loginCallback();
  await pass(999);
  expect(network.requests).toEqual([]);
  await pass(1);

  expect(network.sent(JOIN)).toHaveLength(belongs ? 0 : 1);
  expect(action).toHaveBeenCalledTimes(1);
});
