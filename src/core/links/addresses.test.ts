import { extractIdFromUrl, youtubeParser } from './addresses';

test.each([
  ['https://youtu.be/abc-123?t=5', 'abc-123'],
  ['https://www.youtube.com/embed/abc?rel=0', 'abc'],
  ['https://www.youtube.com/watch?v=abc&list=x', 'abc'],
  ['https://www.youtube.com/watch?list=x&v=abc#t=5', 'abc'],
  ['https://www.youtube.com/v/abc', 'abc'],
  ['https://video.example.com/abc', 'https://video.example.com/abc'],
])('the video of %s is %s', (url, id) => {
  expect(youtubeParser(url)).toBe(id);
});

test('without an address the app has a video of its own', () => {
  expect(youtubeParser(null)).toMatch(/^example-/);
});

test.each([
  ['https://www.example.com/questions/abc?from=app', 'abc'],
  ['https://www.example.com/questions/abc/', 'abc'],
  ['https://www.example.com/questions/?from=app', ''],
])('the id in %s is "%s"', (url, id) => {
  expect(extractIdFromUrl(url)).toBe(id);
});
