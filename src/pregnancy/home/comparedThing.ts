import { t } from '#/core/text/translate';

/** The thing alone out of the server's sentence about the baby's size; nothing when it is worded otherwise. */
export function comparedThing(sentence: string): string | undefined {
  const [sizeEquals, lengthEquals] = [t('pregnancyWeek_x1'), t('pregnancyWeek_x2')];
  if (!sentence.includes(sizeEquals) && !sentence.includes(lengthEquals)) return undefined;
  // The longer phrase about the size goes before the shorter one that it begins with.
  const filling = [
    t('pregnancyWeek_x3'),
    t('pregnancyWeek_x4'),
    sizeEquals,
    lengthEquals,
    t('pregnancyWeek_x5'),
    '.',
    '،',
  ];
  return filling.reduce((rest, words) => rest.replace(words, ''), sentence).trim();
}
