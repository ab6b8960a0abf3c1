/*
 * Makes the doctors' blog: six short posts repeated over four rounds, which gives 24 records with
 * ids 1 to 24. Each call returns new objects, so views and thanks counted on one set do not reach
 * the next.
 */
import { location } from '../data/locations';
import { daysAgo } from '../dates';

const posts: [title: string, body: string, icon?: string][] = [
  [
    'قبل زيارة الطبيب',
    '<p>أكثر ما يساعدني في العيادة مريض يأتي ومعه ورقة صغيرة.</p><p>فيها متى بدأت الأعراض، وما الذي يزيدها أو يخففها، وأسماء الأدوية كلها، حتى الفيتامينات والأعشاب.</p><p>وفيها أيضًا أهم 3&nbsp;أسئلة تشغلك، فالوقت في العيادة يمر سريعًا، وكثيرًا ما نتذكر السؤال الأهم ونحن في طريق العودة.</p>',
  ],
  ['غسل اليدين', '<p>عشرون ثانية بالماء والصابون. شاهدوا الطريقة مع أطفالكم.</p>', 'child-care'],
  ['طبق ملون', '<p>كلما تعددت ألوان الخضار في طبقك تنوعت فوائدها.</p>', 'fruits'],
  ['المشي', '<p>أفضل رياضة هي التي تدوم.<br>عشر دقائق اليوم تكفي للبداية.</p>'],
  ['دواء غيرك', '<p>الدواء الذي أفاد جارك قد لا يناسبك. يجب سؤال الطبيب أو الصيدلي أولًا.</p>'],
  ['استراحة للعينين', '<p>ترتاح العينان حين ننظر بين حين وآخر إلى شيء بعيد عن الشاشة.</p>', 'eye'],
];

/**
 * A post without an icon has no media, and its key then drops out of the JSON. The second post, at
 * place 1, gets the video with its icon as thumbnail.
 */
function mediaOf(place: number, icon?: string) {
  if (!icon) return undefined;
  const picture = `/cdn/topics/${icon}.svg`;
  return place === 1
    ? { type: 'video', url: '/cdn/videos/sample.webm', thumbnail: picture }
    : { type: 'image', url: picture };
}

/** Enough for a second page. `likedBy` holds member ids. */
export const sampleBlogs = () =>
  [0, 1, 2, 3].flatMap((round) =>
    posts.map(([title, body, icon], place) => {
      // Ids run on through the rounds: round 1, place 0 gives 7. That post then has 18 likes, 430
      // views and location 2003.
      const id = round * posts.length + place + 1;
      return {
        qvo_blog_id: id,
        title,
        body,
        blog_url: `https://www.example.com/blogs/${id}`,
        created_at: daysAgo(id * 2),
        likes_count: 11 + id,
        view_count: 290 + id * 20,
        likedBy: [] as number[],
        location: location(2001 + (id % 5)),
        media: mediaOf(place, icon),
      };
    }),
  );
