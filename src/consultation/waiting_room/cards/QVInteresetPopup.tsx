import { useEffect, useState } from 'react';
import { Image, ScrollView, useWindowDimensions, View } from 'react-native';
import { followedIds, getAllInterests, saveInterests, setProfileInterests } from '#/content/shared/interests';
import { trackEvent } from '#/core/analytics';
import type { SubCategory } from '#/core/records/content';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { shuffleArray, toggled } from '#/core/utils/lists';
import { serviceUrl } from '#/platform/network/http';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVButton } from '#/ui/buttons/QVButton';
import { TextButton } from '#/ui/buttons/TextButton';
import { useAction } from '#/ui/hooks/useAction';
import { useGrown } from '#/ui/hooks/useGrown';
import { useReply } from '#/ui/hooks/useReply';
import { QVImage } from '#/ui/icons/QVImage';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { CardFrame, CardSpinner } from './CardFrame';
import { type CardProps, markAnswered, trackSkip } from './cardList';

const numItemsToDisplay = 9;
/** Of the window's height. */
const TILES_SHARE = 0.7;

type Props = CardProps & {
  /** The analytics event of a save that changes something. */
  trackEvent: string;
};

/** A few health topics, drawn by lot, to follow or to drop. */
export function QVInteresetPopup({ trackEvent: event, onComplete }: Props) {
  const member = useAppSelector((state) => state.loggedUser);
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

  const finish = () => {
    markAnswered('interest', member?.member_id);
    onComplete();
  };

  const [save, isSaving] = useAction(async () => {
    const { chosen, added, removed } = await saveInterests(allInterests, chosenIds, member?.userId);
    // Nothing was answered, so the next waiting room asks again.
    if (added.length + removed.length === 0) return onComplete();
    for (const id of added) trackEvent('Saved Interest', { id: String(id) });
    trackEvent(event);
    setProfileInterests(chosen);
    finish();
  });

  const skip = () => {
    trackSkip('Interest');
    finish();
  };

  return (
    <CardFrame title={t('whats_your_intereset')}>
      {isLoading || isSaving ? (
        <CardSpinner />
      ) : (
        <>
          <ScrollView
            nestedScrollEnabled
            style={{ maxHeight: height * TILES_SHARE }}
            contentContainerStyle={styles.tiles}
          >
            {displayedItems.length === 0 && (
              <AnnouncedText style={styles.nothing}>{t('noResultTitle')}</AnnouncedText>
            )}
            {displayedItems.map((topic, place) => (
              <Tile
                key={topic.sub_category_id}
                topic={topic}
                place={place}
                isOn={chosenIds.includes(topic.sub_category_id)}
                onPress={() => setChosenIds(toggled(chosenIds, topic.sub_category_id))}
              />
            ))}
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

type TileProps = { topic: SubCategory; place: number; isOn: boolean; onPress: () => void };

function Tile({ topic, place, isOn, onPress }: TileProps) {
  const minWidth = useGrown(60);
  return (
    <Pressable
      testID={`interestItem_${place}`}
      accessibilityRole="checkbox"
      accessibilityLabel={topic.name}
      aria-checked={isOn}
      onPress={onPress}
      style={[styles.tile, { minWidth }]}
    >
      <View style={[styles.ring, isOn && styles.chosenRing]}>
        <Image
          source={topic.imageUrl ? { uri: serviceUrl(topic.imageUrl) } : undefined}
          style={styles.picture}
        />
        <View style={[styles.box, !isOn && styles.emptyBox]}>
          {isOn && <QVImage source="ic_checkbox_checked" style={styles.tick} />}
        </View>
      </View>
      <Text numberOfLines={2} style={styles.name}>
        {topic.name}
      </Text>
    </Pressable>
  );
}

const styles = createStyles({
  tiles: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', rowGap: 12 },
  nothing: { paddingVertical: 24, color: '$gray3', fontSize: '$13n', textAlign: 'center' },
  tile: { width: '33%', alignItems: 'center', gap: 4, paddingHorizontal: 2 },
  ring: { padding: 2, borderWidth: 2, borderColor: 'transparent', borderRadius: 39 },
  chosenRing: { borderColor: '$primaryColor' },
  picture: { width: 70, height: 70, borderRadius: 35, backgroundColor: '$gray7' },
  box: {
    position: 'absolute',
    bottom: 0,
    end: 0,
    width: 22,
    height: 22,
    borderRadius: 5,
    backgroundColor: 'white',
  },
  emptyBox: { borderWidth: 1, borderColor: '$gray4' },
  tick: { width: 22, height: 22 },
  name: { color: '$gray2', fontSize: '$11n', lineHeight: 20, textAlign: 'center' },
  skip: { marginTop: 4, marginBottom: -8 },
});
