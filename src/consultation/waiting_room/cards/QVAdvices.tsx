import { useEffect, useEffectEvent, useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import { getTips } from '#/core/endpoints';
import type { ConsultationRequest } from '#/core/records/consultations';
import type { Advice } from '#/core/records/content';
import { pregnancyValue } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { TextButton } from '#/ui/buttons/TextButton';
import { useReply } from '#/ui/hooks/useReply';
import { QVImage } from '#/ui/icons/QVImage';
import { CarouselIndexView } from '#/ui/lists/CarouselIndexView';
import { SnapList } from '#/ui/lists/SnapList';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { CardSpinner } from './CardFrame';
import { type CardProps, trackSkip } from './cardList';

const SHOWN_ADVICES = 3;
/** How much narrower than the window a slide is: the waiting room's two margins. */
const SLIDE_INSET = 40;

type Props = CardProps & Pick<ConsultationRequest, 'consultationCategoryId'>;

/** A few short advices on what the question seems to be about. */
export function QVAdvices({ consultationCategoryId, onComplete, onAnswered }: Props) {
  const [hasNoTopic] = useState(consultationCategoryId?.length === 0);
  const complete = useEffectEvent(onComplete);
  useEffect(() => {
    if (hasNoTopic) complete();
  }, [hasNoTopic]);

  const skip = () => {
    trackSkip('Advice');
    onAnswered();
  };

  if (hasNoTopic) return null;
  return (
    <View style={styles.card}>
      <AnnouncedText accessibilityRole="header" style={styles.title}>
        {t('advicesTitle')}
      </AnnouncedText>
      <Advices topic={consultationCategoryId?.[0]?.sub_category_id} />
      <TextButton label={t('skip')} onPress={skip} style={styles.skip} />
    </View>
  );
}

function Advices({ topic }: { topic?: number }) {
  const { width } = useWindowDimensions();
  const [index, setIndex] = useState(0);
  const { data = [] } = useReply(
    () => getTips({ sort: '-advice_id', 'filter[sub_category_id]': topic }),
    '',
    {
      onFailure: showAllResponseMessage,
    },
  );
  const advices = data.slice(0, SHOWN_ADVICES);

  if (advices.length === 0) return <CardSpinner />;
  return (
    <View style={styles.edgeToEdge}>
      <SnapList
        testID="advices"
        items={advices}
        index={index}
        onChange={setIndex}
        slideWidth={width - SLIDE_INSET}
        renderItem={renderTips}
      />
      <View style={styles.foot}>
        <QVImage source={pregnancyValue('preg_logo_part1', 'qelvora_logo_part1')} style={styles.logo} />
        <CarouselIndexView count={advices.length} index={index} />
      </View>
    </View>
  );
}

function renderTips({ description_clean }: Advice) {
  return (
    <View style={styles.bubble}>
      <Text style={styles.advice}>{description_clean}</Text>
      <View style={styles.pointer}>
        <Svg width={24} height={13}>
          <Path d="M0 0L12 12L24 0" fill="white" stroke={themeValue('$borderColor')} strokeLinejoin="round" />
        </Svg>
      </View>
    </View>
  );
}

const styles = createStyles({
  card: { gap: 12 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  edgeToEdge: { marginHorizontal: -SLIDE_INSET / 2 },
  bubble: {
    flexGrow: 1,
    minHeight: 190,
    justifyContent: 'center',
    marginBottom: 14,
    padding: 24,
    borderWidth: 1,
    borderColor: '$borderColor',
    borderRadius: 16,
    backgroundColor: 'white',
  },
  advice: { fontSize: '$16n', lineHeight: 32, textAlign: 'center' },
  pointer: { position: 'absolute', bottom: -12, start: 24 },
  foot: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', marginHorizontal: 36 },
  logo: { width: 40, height: 40 },
  skip: { alignSelf: 'center', minWidth: 120, marginTop: -12 },
});
