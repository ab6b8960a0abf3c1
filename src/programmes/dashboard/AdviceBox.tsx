/*
 * Shows one piece of advice from the first ten on the programme's topic, picked at random.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { getListAdvice } from '#/core/endpoints';
import type { Advice } from '#/core/records/content';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { html2Plain } from '#/core/utils/html';
import { isRTL } from '#/platform/language';
import { useReply } from '#/ui/hooks/useReply';
import { QVImage } from '#/ui/icons/QVImage';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { CardLines } from '../parts/LinkCard';

/** The topic of the advice and the articles that go with the programme. */
export const DIABETES_TOPIC = 2;

/** One advice, drawn anew at each visit among those that exist in the member's language. */
export function AdviceBox() {
  // Math.random is passed uncalled, so React runs it once per mount. Drawing during render would
  // change the advice each time the component renders.
  const [draw] = useState(Math.random);
  const { data = [] } = useReply(
    () => getListAdvice({ filter: { sub_category_id: DIABETES_TOPIC }, 'per-page': 10 }),
    '',
    { onFailure: showAllResponseMessage },
  );
  // Texts missing in the current language are dropped before the pick, so the draw cannot land on
  // a blank.
  const texts = data.map(textOf).filter(Boolean);
  // The draw is below 1, so the index stays within the list: 0.6 with four texts gives 2.4, hence
  // the third. An empty list gives undefined.
  const text = texts[Math.floor(draw * texts.length)];
  if (!text && !isRTL()) return null;

  return (
    <View style={styles.box}>
      <QVImage source="ic_advice" tintColor={themeValue('$blue6')} style={{ size: 28 }} />
      <CardLines title={t('qelvoraAdvice')} text={text} />
    </View>
  );
}

function textOf({ description_clean, description_en }: Advice): string | undefined {
  return isRTL() ? description_clean : html2Plain(description_en);
}

const styles = createStyles({
  box: { flexDirection: 'row', gap: 12, padding: 14, borderRadius: 14, backgroundColor: '$blue5' },
});
