import { screen } from '@testing-library/react-native';

import { VideoView } from '#/platform/views/videoView';
import { press, show } from '#/testing/screen';
import { QVMediaViewer } from './QVMediaViewer';

test.each([
  ['video/mp4', true],
  ['image/png', false],
  [undefined, false],
])('the type %s plays at once: %s', async (type, plays) => {
  const onClose = jest.fn();
  await show(<QVMediaViewer showMedia={{ url: '/m', type }} onClose={onClose} />);
  expect(Boolean(screen.UNSAFE_queryByType(VideoView)?.props.autoPlay)).toBe(plays);
  expect(screen.queryByRole('image') === null).toBe(plays);

  await press('Close');
  expect(onClose).toHaveBeenCalledTimes(1);
});
