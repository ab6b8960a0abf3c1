import { useEffect, useState } from 'react';
import { ScrollView, useWindowDimensions, View } from 'react-native';
import { InterestTiles } from '#/content/shared/InterestTiles';
import { followedIds, getAllInterests, saveInterests, setProfileInterests } from '#/content/shared/interests';
import { trackEvent } from '#/core/analytics';
import type { SubCategory } from '#/core/records/content';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { shuffleArray, toggled } from '#/core/utils/lists';
import { QVButton } from '#/ui/buttons/QVButton';
import { TextButton } from '#/ui/buttons/TextButton';
import { useAction } from '#/ui/hooks/useAction';
import { useReply } from '#/ui/hooks/useReply';
import { AnnouncedText } from '#/ui/text/announcements';
import { CardFrame, CardSpinner } from './CardFrame';
import { type CardProps, trackSkip } from './cardList';

const numItemsToDisplay = 9;
/** Of the window's height. */
const TILES_SHARE = 0.7;

/** A few health topics, drawn by lot, to follow or to drop. */
export function QVInteresetPopup({ onComplete, onAnswered }: CardProps) {
  const userId = useAppSelector((state) => state.loggedUser?.userId);
  const { height } = useWindowDimensions();
  const [displayedItems, setDisplayedItems] = useState<SubCategory[]>([]);
  const [chosenIds, setChosenIds] = useState<number[]>([]);
  const { data: allInterests = [], isLoading } = useReply(getAllInterests, '', {
    fillsForm: true,
    onData(all) {
      setDisplayedItems(shuffleArray(all).slice(0, numItemsToDisplay));
      setChosenIds(followedIds(all));
    },
  });

  useEffect(() => void trackEvent('Interest Popup Viewed'), []);

  const [save, isSaving] = useAction(async () => {
    const { chosen, added, removed } = await saveInterests(allInterests, chosenIds, userId);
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

  return (
    <CardFrame title={t('whats_your_intereset')}>
      {isLoading || isSaving ? (
        <CardSpinner />
      ) : (
        <>
          <ScrollView nestedScrollEnabled style={{ maxHeight: height * TILES_SHARE }}>
            {displayedItems.length === 0 && (
              <AnnouncedText style={styles.nothing}>{t('noResultTitle')}</AnnouncedText>
            )}
            <InterestTiles
              topics={displayedItems}
              chosenIds={chosenIds}
              onToggle={(id) => setChosenIds(toggled(chosenIds, id))}
            />
          </ScrollView>
          <View>
            <QVButton removeShadow label={t('save')} onPress={save} />
            <TextButton label={t('skip')} color={themeValue('$gray3')} onPress={skip} style={styles.skip} />
          </View>
        </>
      )}
    </CardFrame>
  );
}

const styles = createStyles({
  nothing: { paddingVertical: 24, color: '$gray3', fontSize: '$13n', textAlign: 'center' },
  skip: { marginTop: 4, marginBottom: -8 },
});
