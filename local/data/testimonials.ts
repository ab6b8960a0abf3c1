/**
 * Builds the sample testimonials in Arabic and English. The helper takes names and texts as pairs
 * with the Arabic first and spreads them over one field per language. Both halves of a pair are
 * plain strings, so the compiler does not notice a swapped pair.
 */
const testimonial = (names: [string, string], texts: [string, string], face: string, rating: number) => ({
  name_ar: names[0],
  name_en: names[1],
  text_ar: texts[0],
  text_en: texts[1],
  userImage: `https://cdn.example.com/cdn/faces/${face}.svg`,
  rating,
});

export const testimonials = {
  reem: testimonial(
    ['ريم', 'Reem'],
    [
      'ارتفعت حرارة ابني بعد منتصف الليل، وردّ الطبيب خلال دقائق.',
      'My son had a fever after midnight, and a doctor answered within minutes.',
    ],
    'woman-4',
    5,
  ),
  yousef: testimonial(
    ['يوسف', 'Yousef'],
    [
      'شرح لي الطبيب نتائج فحوصاتي بهدوء، دون أن أغادر البيت.',
      'The doctor calmly explained my lab results, and I never left home.',
    ],
    'man-2',
    5,
  ),
  salma: testimonial(
    ['سلمى', 'Salma'],
    [
      'اشتراك واحد يكفي العائلة كلها، والمتابعة ممتازة.',
      'One subscription serves the whole family, and the follow-up is excellent.',
    ],
    'woman-5',
    4,
  ),
};
