import { useNavigation } from '@react-navigation/native';
import { act, screen } from '@testing-library/react-native';
import { logoutAction } from '#/core/session/session';
import { logoutFunction } from '#/core/session/tokens';
import { updateUserInfo } from '#/core/store/actions';
import { openScreens, pass, signIn, store } from '#/testing/app';
import { alertText, fill, press, pressBack, showScreen } from '#/testing/screen';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVTextField } from '#/ui/fields/QVTextField';
import { useAction } from './useAction';
import { useFormDraft } from './useDraft';

const SEND_MS = 5000;

function Report({ route }: { route: { params?: { about?: number } } }) {
  const navigation = useNavigation();
  const { draft, change, drop } = useFormDraft('communityReport', route.params?.about, { text: '' });
  const [send] = useAction(async () => {
    await new Promise((resolve) => setTimeout(resolve, SEND_MS));
    drop();
    navigation.goBack();
  });
  return (
    <>
      <QVTextField testID="report" value={draft.text} onChangeText={(text) => change({ text })} />
      <QVButton label="Send" onPress={send} />
    </>
  );
}

async function reopen(about: number): Promise<string> {
  screen.unmount();
  await showScreen(Report, { about });
  return screen.getByTestId('report').props.value;
}

beforeEach(async () => {
  await signIn();
  await showScreen(Report, { about: 2 });
  await fill('report', 'It hurts');
});

test('who leaves a half-filled form is asked, and finds it again unless they gave it up', async () => {
  await pressBack();
  expect(alertText()).toBe('What you wrote is not sent or saved yet');
  await press('Keep writing');
  expect(openScreens()).toHaveLength(1);
  expect([await reopen(1), await reopen(2)]).toEqual(['', 'It hurts']);

  await pressBack();
  await press('Discard');
  expect(openScreens()).toEqual([]);
  expect(await reopen(2)).toBe('');
});

test('nobody is asked about what was sent, or is on its way', async () => {
  await press('Send');
  await pass(SEND_MS);
  expect([alertText(), openScreens()]).toEqual([undefined, []]);

  expect(await reopen(2)).toBe('');
  await fill('report', 'Again');
  await press('Send');
  await pressBack();
  expect([alertText(), openScreens()]).toEqual([undefined, []]);
});

test('a draft waits for its member when the session has run out, and goes when they log out', async () => {
  const enter = (userId: number) => act(async () => void store.dispatch(updateUserInfo({ userId })));
  await act(async () => logoutFunction());
  expect(await reopen(2)).toBe('');
  await enter(8);
  expect(await reopen(2)).toBe('');
  await enter(7);
  expect(await reopen(2)).toBe('It hurts');

  await act(async () => logoutAction(store.dispatch));
  await enter(7);
  expect(await reopen(2)).toBe('');
});
