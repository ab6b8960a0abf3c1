import { useEffect } from 'react';
import { ScrollView, useWindowDimensions, View } from 'react-native';
import { useTopicChoice } from '#/content/shared/InterestTiles';
import { getAllInterests, setProfileInterests } from '#/content/shared/interests';
import { trackEvent } from '#/core/analytics';
import type { SubCategory } from '#/core/records/content';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { TextButton } from '#/ui/buttons/TextButton';
import { useAction } from '#/ui/hooks/useAction';
import { useReply } from '#/ui/hooks/useReply';
import { AnnouncedText } from '#/ui/text/announcements';
import { CardFrame, CardSpinner } from './CardFrame';
import { type CardProps, trackSkip } from './cardList';

/** Of the window's height. */
const TILES_SHARE = 0.7;

export function QVInteresetPopup(card: CardProps) {
  const { data: topics = [], isLoading } = useReply(getAllInterests, '', { fillsForm: true });
  useEffect(() => void trackEvent('Interest Popup Viewed'), []);
  return (
    <CardFrame title={t('whats_your_intereset')}>
      {isLoading ? <CardSpinner /> : <Choice topics={topics} {...card} />}
    </CardFrame>
  );
}

function Choice({ topics, onComplete, onAnswered }: CardProps & { topics: SubCategory[] }) {
  const userId = useAppSelector((state) => state.loggedUser?.userId);
  const { height } = useWindowDimensions();
  const { tiles, save: saveChoice } = useTopicChoice(topics, userId);

  const [save, isSaving] = useAction(async () => {
    const { chosen, added, removed } = await saveChoice();
    // Nothing was answered, so the next waiting room asks again.
    if (added.length + removed.length === 0) return onComplete();
    for (const id of added) trackEvent('Saved Interest', { id: String(id) });
    trackEvent('Waiting Room Interests Submitted');
    setProfileInterests(chosen);
    onAnswered();
  });

  const skip = () => {
    trackSkip('Interest');
    onAnswered();
  };

  if (isSaving) return <CardSpinner />;
  return (
    <>
      <ScrollView nestedScrollEnabled style={{ maxHeight: height * TILES_SHARE }}>
        {tiles || <AnnouncedText style={styles.nothing}>{t('noResultTitle')}</AnnouncedText>}
      </ScrollView>
      <View>
        <QVButton removeShadow label={t('save')} onPress={save} />
        <TextButton label={t('skip')} color={themeValue('$gray3')} onPress={skip} style={styles.skip} />
      </View>
    </>
  );
}

const styles = createStyles({
  nothing: { paddingVertical: 24, color: '$gray3', fontSize: '$13n', textAlign: 'center' },
  skip: { marginTop: 4, marginBottom: -8 },
});
