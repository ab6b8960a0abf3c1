/*
 * Turns compact tables of titles, topics and icons into the articles, news and videos of the
 * content pages. Hand-written pieces are joined by generated ones, which multiply a few subjects
 * by towns or by parts to fill long lists. All pieces pass through one function that adds
 * addresses, dates, view counts, topic and writer; tags are added afterwards. This happens once at
 * load, from top to bottom, so the lookup tables must stand above the three exported lists, or
 * loading fails with a reference error.
 */
import { momentAgo } from '../dates';
import { bodyOf } from '../reading/bodies';
import { arabicOnly } from '../reply';
import { location } from './locations';
import { subCategory } from './subCategories';

type Names = [arabic: string, english: string];
/** All is written in Arabic. The English title is only there to be searched. */
type Piece = [id: number, title: Names, brief: string, topic: number, icon: string];

/**
 * The position matters: it sets the date and the view count, so a new entry at the top makes all
 * the others older. Ids are written by hand, must be unique, and also choose the body text. The
 * feeding articles in the middle are generated from an id and a stretch of age in both languages.
 */
const articlePieces: Piece[] = [
  [
    4001,
    ['خمس عادات تضبط السكر', 'Five habits that keep blood sugar steady'],
    'وجبات منتظمة وحركة بعد الأكل ونوم كافٍ.',
    39,
    'diabetes-measure',
  ],
  [
    4002,
    ['كيف يُقاس الضغط في البيت؟', 'How to measure your blood pressure at home'],
    'جلوس لخمس دقائق، وذراع مسنودة، وقياس مرتين.',
    57,
    'blood-pressure-monitor',
  ],
  [
    4003,
    ['حرارة طفلك: متى تقلقين؟', "Your child's fever: when to worry"],
    'العمر والخمول أهم من الرقم وحده.',
    20,
    'thermometer',
  ],
  [
    4004,
    ['غذاؤكِ في الثلث الثاني', 'What to eat in the second trimester'],
    'بروتين في كل وجبة وحديد وكالسيوم.',
    17,
    'nutrition',
  ],
  [
    4005,
    ['نوم الرضيع في أشهره الأولى', "A baby's sleep in the first months"],
    'على الظهر دائمًا، وفي سرير خالٍ.',
    13,
    'sleepy',
  ],
  [
    4006,
    ['القلق: تمرين تنفس يساعدك الآن', 'Anxiety: a breathing exercise that helps now'],
    'شهيق أربع ثوانٍ وزفير ست.',
    56,
    'calm',
  ],
  [
    4007,
    ['ثلاثون يومًا نحو حياة أصح', 'Thirty days to a healthier life'],
    'خطوة صغيرة في كل يوم.',
    86,
    'exercise',
  ],
  [
    4008,
    ['حين يطول ضغط العمل', 'When stress at work goes on'],
    'الاستراحات القصيرة والحديث مع شخص قريب منك يخففان الضغط.',
    58,
    'mental-health',
  ],
  [
    4009,
    ['طبق رمضاني يناسب مريض السكري', 'A Ramadan plate with diabetes'],
    'مراجعة الطبيب قبل الصيام، والماء أول الإفطار.',
    39,
    'nutrition',
  ],
  [
    4010,
    ['العناية بالقدمين مع السكري', 'Foot care with diabetes'],
    'فحص القدمين كل مساء وتجفيفهما جيدًا.',
    39,
    'diabetes',
  ],
  [
    4011,
    ['الملح الخفي في طعامك', 'The hidden salt in your food'],
    'قراءة الملصق تكشفه، فمعظم الملح يأتي من الأطعمة الجاهزة.',
    57,
    'heart-organ',
  ],
  [
    4012,
    ['حقيبة الولادة: ماذا تضعين فيها؟', 'What to pack for the birth'],
    'أوراقكِ وملابس مريحة لكِ ولطفلكِ.',
    17,
    'pregnant',
  ],
  [
    4013,
    ['فرشاة أسنان طفلك الأولى', "Your child's first toothbrush"],
    'ابدئي مع ظهور أول سن، بفرشاة صغيرة ناعمة.',
    93,
    'tooth',
  ],
  [4014, ['بشرتك في الشتاء', 'Your skin in winter'], 'ماء فاتر ومرطب بعد الاستحمام.', 14, 'allergies'],
  [
    4015,
    ['كيف نبدأ المشي ونستمر عليه؟', 'How to start walking and keep it up'],
    'حذاء مريح وموعد ثابت ورفيق.',
    33,
    'running',
  ],
  [
    4016,
    ['فطور يكفيك حتى الظهر', 'A breakfast that lasts until noon'],
    'حبوب كاملة وبروتين وثمرة فاكهة.',
    9,
    'fruits',
  ],
  [
    4017,
    ['الفحوص الدورية للمرأة', 'Regular check-ups for women'],
    'اسألي طبيبتكِ عما يناسب عمركِ.',
    66,
    'gynecology',
  ],
  [
    4018,
    ['صيدلية البيت: ترتيبها مرتين في السنة', 'Tidy your medicine cabinet twice a year'],
    'مراجعة تواريخ الصلاحية وإبعاد الأدوية عن الأطفال.',
    86,
    'medicines',
  ],
  [4880, ['الرضاعة بالزجاجة', 'Bottle feeding'], 'التعقيم والكمية ودرجة الحرارة.', 74, 'baby-formula'],
  ...(
    [
      [6850, 'في الشهر الأول', 'in the first month'],
      [6847, 'في الشهرين الثاني والثالث', 'in the second and third months'],
      [6854, 'في الشهرين الرابع والخامس', 'in the fourth and fifth months'],
      [6865, 'من الشهر السادس إلى السنة', 'from the sixth month to a year'],
      [6862, 'في السنة الثانية', 'in the second year'],
    ] as const
  ).map(
    ([id, arabic, english]): Piece => [
      id,
      [`الرضاعة ${arabic}`, `Feeding ${english}`],
      'كم مرة وكم دقيقة، وعلامات الشبع.',
      74,
      'lactation',
    ],
  ),
  [
    4090,
    ['فقدان الحمل المبكر وفقدان الجنين: طريق التعافي', 'Recovering after a miscarriage'],
    'ما حدث ليس ذنبكِ، ولجسمكِ وقلبكِ الحق في الوقت.',
    17,
    'mental-health',
  ],
  // The four classes of the body mass index, by whose names the calculator looks for articles.
  [
    4019,
    ['كيف نبقى ضمن الوزن الطبيعي؟', 'How to stay within normal weight'],
    'طبق متوازن وحركة كل يوم وميزان مرة في الأسبوع.',
    9,
    'nutrition',
  ],
  [
    4020,
    ['زيادة في الوزن: من أين نبدأ؟', 'Overweight: where to begin'],
    'من المشروبات المحلاة وحجم الطبق.',
    9,
    'fruits',
  ],
  [
    4021,
    ['السمنة: متى تحتاج إلى طبيب؟', 'Obesity: when to see a doctor'],
    'الخطة الآمنة بطيئة، ويتابعها طبيب.',
    33,
    'running',
  ],
  [
    4022,
    ['نقص الوزن: كيف نزيده بما يفيد؟', 'Underweight: how to gain in a healthy way'],
    'وجبات صغيرة متكررة ومكسرات وزيت زيتون.',
    9,
    'fruits',
  ],
];

/**
 * These stand before the campaigns in the finished list and are therefore the three newest items.
 */
const newsPieces: Piece[] = [
  [
    4101,
    ['حملة فحص مجاني للسكري هذا الأسبوع', 'Free diabetes screening this week'],
    'في المراكز الصحية كافة.',
    39,
    'blood-drop',
  ],
  [
    4102,
    ['دراسة: المشي السريع يحمي القلب', 'Study: brisk walking protects the heart'],
    'عشر دقائق يوميًا تكفي للبداية.',
    57,
    'running',
  ],
  [
    4103,
    ['توصيات جديدة للقاح الإنفلونزا', 'New advice on the flu vaccine'],
    'للحوامل وكبار السن أولًا.',
    86,
    'syringe-vaccine',
  ],
];

/**
 * A title here is only the first half; the town is added to it in each language. Because ids are
 * counted through this list, a sixth campaign would change the ids of every town but the first.
 */
const campaigns: [title: Names, topic: number, icon: string][] = [
  [['يوم مفتوح لقياس ضغط الدم', 'An open day for blood pressure checks'], 57, 'blood-pressure-monitor'],
  [['ورشة للأمهات عن الرضاعة', 'A breastfeeding workshop for mothers'], 74, 'lactation'],
  [['مسيرة للتشجيع على المشي', 'A walk for all'], 33, 'running'],
  [['فحص أسنان لطلبة المدارس', 'Dental checks for pupils'], 93, 'tooth'],
  [['لقاء للحوامل عن الاستعداد للولادة', 'A meeting on preparing for birth'], 17, 'pregnant'],
];
/**
 * Five campaigns in four towns make 20 pieces with the ids 4110 to 4129. The dental checks in
 * Irbid, campaign 3 of town 1, get 4110 + 5 + 3 = 4118.
 */
const towns: Names[] = [
  ['عمّان', 'Amman'],
  ['إربد', 'Irbid'],
  ['الزرقاء', 'Zarqa'],
  ['العقبة', 'Aqaba'],
];

/** Each campaign in each town: enough for a second page. */
const campaignPieces = towns.flatMap(([arabicTown, englishTown], town) =>
  campaigns.map(
    ([[arabic, english], topic, icon], place): Piece => [
      4110 + town * campaigns.length + place,
      [`${arabic} في ${arabicTown}`, `${english} in ${englishTown}`],
      'الدعوة عامة والمشاركة مجانية، ولا حاجة إلى حجز مسبق.',
      topic,
      icon,
    ],
  ),
);

/**
 * These three play a local sample file, while the series further down point to an embedded player.
 */
const videoPieces: Piece[] = [
  [4201, ['طريقة استخدام بخاخ الربو', 'How to use an asthma inhaler'], 'خطوة بخطوة.', 86, 'asthma-inhaler'],
  [4202, ['تمارين آمنة للحامل', 'Safe exercises in pregnancy'], 'عشر دقائق في البيت.', 17, 'exercise-yoga'],
  [4203, ['حمّام الرضيع الأول', "The baby's first bath"], 'ما تحتاجينه وكيف تمسكينه.', 13, 'child-care'],
];

/**
 * The series ids use a fixed step of 4 per part, which must equal the number of subjects here.
 * Part 1 of the first series is 4304 and part 12 of the last is 4351; with a fifth subject, its
 * part 1 would get 4308, the id already held by part 2 of the first.
 */
const seriesSubjects: [title: Names, topic: number, icon: string][] = [
  [['حركة كل يوم', 'Moving every day'], 33, 'exercise'],
  [['طبق متوازن', 'A balanced plate'], 9, 'fruits'],
  [['نوم أهدأ', 'Calmer sleep'], 56, 'sleepy'],
  [['قلب سليم', 'A healthy heart'], 57, 'heart-organ'],
];

/** Four series of twelve parts, which take turns: enough for a list of several pages. */
const seriesPieces = Array.from({ length: 12 }, (_, place) => place + 1).flatMap((part) =>
  seriesSubjects.map(
    ([[arabic, english], topic, icon], series): Piece => [
      4300 + part * 4 + series,
      [`${arabic}: الحلقة ${part}`, `${english}: part ${part}`],
      'من سلسلة الحياة الصحية.',
      topic,
      icon,
    ],
  ),
);

/**
 * The path segment for each kind of content. Its keys are also the only kinds that the publishing
 * function accepts, so a new kind starts here.
 */
const paths = { article: 'مقالات-طبية', news: 'اخبار-طبية', video: 'فيديوهات-طبية' };

/** The doctor of the directory who writes about a topic. What belongs to no specialty comes from the editors. */
const writerOf: Record<number, number> = {
  17: 2001,
  66: 2001,
  39: 2002,
  9: 2002,
  33: 2002,
  13: 2003,
  20: 2003,
  74: 2003,
  57: 2004,
  56: 2005,
  58: 2005,
  14: 2006,
};

/**
 * Gives each piece its full record. Age grows by four days per place, beginning at one: article
 * 4006, at place 5, is 21 days old. Views fall by 130 per place and start again after 14, which
 * keeps them between 150 and 1840; the same article has 1190. Several fields repeat one value
 * under different names, so they have to be changed together. A topic without an entry among the
 * writers, such as 86 or 93, asks for location 0.
 */
const published = (kind: keyof typeof paths, pieces: Piece[]) =>
  pieces.map(([id, title, brief, topic, icon], place) =>
    arabicOnly({
      id,
      content_type: kind,
      title: title[0],
      name_ar: title[0],
      name_en: title[1],
      body: bodyOf(id, brief),
      bodyBrief: `<p>${brief}</p>`,
      imageUrl: `/cdn/topics/${icon}.svg`,
      image_url: `/cdn/topics/${icon}.svg`,
      url: `https://www.example.com/${paths[kind]}/${id}`,
      link: `${paths[kind]}/${id}`,
      date_added: momentAgo(place * 4 + 1),
      date_modified: momentAgo(place * 4 + 1),
      viewCount: 1840 - (place % 14) * 130,
      view_counter: 1840 - (place % 14) * 130,
      view_count: 1840 - (place % 14) * 130,
      views: 1840 - (place % 14) * 130,
      sub_category_id: topic,
      sub_category_ids: [topic],
      subCategory: subCategory(topic),
      location: location(writerOf[topic] ?? 0),
    }),
  );

/**
 * The general tag that closes the tag list of every article and news item, and is the only tag of
 * a video.
 */
const tags = [{ tag_id: 1, tag_name: 'نصائح', content_id: '' }];

/** The terms of the encyclopedia that go with a topic. */
const termsOfTopic: Record<number, [id: number, name: string][]> = {
  39: [[20699, 'السكري']],
  57: [
    [20701, 'ارتفاع ضغط الدم'],
    [20705, 'الكوليسترول'],
  ],
  20: [[20713, 'الحمى']],
  17: [[20704, 'فقر الدم']],
  74: [[23846, 'حليب الأم']],
};

/**
 * Terms of the topic come first and the general tag last. Topic 57 gives the tag ids 20701, 20705
 * and 1; a topic without terms gives just 1. The content_id of a term is its id as a string.
 */
const tagsOf = (topic: number) => [
  ...(termsOfTopic[topic] ?? []).map(([id, tag_name]) => ({
    tag_id: id,
    tag_name,
    content_id: String(id),
  })),
  ...tags,
];

/**
 * Articles carry their tags twice, as objects and as a bare list of ids in the same order.
 */
export const articles = published('article', articlePieces).map((piece) => ({
  ...piece,
  article_id: piece.id,
  articleTags: tagsOf(piece.sub_category_id),
  tag_id: tagsOf(piece.sub_category_id).map(({ tag_id }) => tag_id),
}));

/**
 * The hand-written news and the campaigns are joined before publishing, so the dates run on: the
 * first campaign has place 3 and is 13 days old.
 */
export const news = published('news', [...newsPieces, ...campaignPieces]).map((piece) => ({
  ...piece,
  newsTags: tagsOf(piece.sub_category_id),
}));

/**
 * The topic id that the series videos get in addition to their own.
 */
const DIABETES = 39;

/**
 * The two groups are published separately, so places, and with them ages and views, start again at
 * the first series part. Each series video is listed under two topics through sub_category_ids,
 * while its sub_category_id and subCategory stay with its own. A part on sleep has 56 there and
 * [56, 39] in the list.
 */
export const videos = [
  ...published('video', videoPieces).map((piece) => ({ ...piece, tags, embed: '/cdn/videos/sample.webm' })),
  ...published('video', seriesPieces).map((piece) => ({
    ...piece,
    tags,
    sub_category_ids: [piece.sub_category_id, DIABETES],
    embed: `https://video.example.com/embed/series-${piece.id}`,
  })),
];
