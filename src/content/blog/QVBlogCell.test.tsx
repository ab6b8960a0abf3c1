import { fireEvent, screen } from '@testing-library/react-native';
import { PixelRatio } from 'react-native';

import { openScreens, signIn } from '#/testing/app';
import { network, status } from '#/testing/network';
import { alertText, press, show } from '#/testing/screen';
import { QVBlogCell } from './QVBlogCell';

const post = {
  qvo_blog_id: 3,
  body: '<p>Walk.</p>',
  media: { type: 'video', url: 'https://cdn.example.com/3.mp4' },
};

test('a guest is asked to sign in for a like', async () => {
  await show(<QVBlogCell post={post} />);
  await press('blog_like');
  expect(alertText()).toBe('Please sign in to like this');
});

test('a refused like is not counted, and can be given again', async () => {
  await signIn();
  network.answer('POST blogs/thanks/3', status(422, [{ message: 'Not now' }]), { success: true });
  await show(<QVBlogCell post={post} />);
  for (const name of ['blog_like', 'OK', 'blog_like', 'blog_like']) await press(name);
  expect(screen.getByText('1 like')).toBeTruthy();
  expect(network.sent('POST blogs/thanks/3')).toHaveLength(2);
});

test('every opening of the video counts a view', async () => {
  network.answer('GET blogs/3', post);
  await show(<QVBlogCell post={post} />);
  await press('Play the video');
  await press('Play the video');
  expect(screen.getByText('2 views')).toBeTruthy();
  expect(openScreens().at(-1)).toEqual({ name: 'QVVPlayer', params: { videoUrl: post.media.url } });
});

test.each([
  [100, undefined],
  [101, 3],
])('a text %d points high is cut to %j lines, and stays so', async (first, lines) => {
  jest.spyOn(PixelRatio, 'getFontScale').mockReturnValue(1);
  await show(<QVBlogCell post={post} />);
  for (const height of [first, 75])
    fireEvent(screen.getByTestId('blog_text'), 'layout', { nativeEvent: { layout: { height } } });
  expect(screen.getByTestId('blog_text').props.numberOfLines).toBe(lines);
});
