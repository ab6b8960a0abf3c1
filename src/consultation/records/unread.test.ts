import { begunHere } from '#/core/session/begunHere';
import { isRecommendationUnread, readHere } from './unread';

test('a recommendation that another phone has read is still new where it was asked for', () => {
  begunHere.add(5);
  const areNew = () =>
    [5, 6].map((consultation_id) =>
      isRecommendationUnread({ consultation_id, recommended: 1, seen_recommendation: 1 }),
    );
  expect(areNew()).toEqual([true, false]);
  readHere.add(5);
  expect(areNew()).toEqual([false, false]);
});
