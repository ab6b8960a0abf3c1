import { useLayoutEffect, useState } from 'react';
import { LayoutAnimation, ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { trackEvent } from '#/core/analytics';
import { events } from '#/core/events';
import type { SubCategory } from '#/core/records/content';
import type { ScreenProps } from '#/core/routes';
import { currentMember } from '#/core/session/currentMember';
import { matchesTyped } from '#/core/text/matchesTyped';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { toggled } from '#/core/utils/lists';
import { QVTag } from '#/questions/shared/QVTag';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVCheckBox } from '#/ui/choices/QVCheckBox';
import { closeScreen } from '#/ui/frame/closeScreen';
import { useAction } from '#/ui/hooks/useAction';
import { useReply } from '#/ui/hooks/useReply';
import { QVSearchBar3 } from '#/ui/search/QVSearchBar3';
import { ReplyView } from '#/ui/status/ReplyView';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { followedIds, getAllInterests, saveInterests } from '../shared/interests';

const CLEARING_MS = 200;

type Params = {
  userId?: number | string;
  /** For the analytics. */
  source?: string;
};

/** The health topics that a member follows. */
export function QVMyInterests({ navigation, route }: ScreenProps<Params | undefined>) {
  const { userId, source = '' } = route.params ?? {};
  const { bottom } = useSafeAreaInsets();
  const [searchText, setSearchText] = useState('');
  const [chosenIds, setChosenIds] = useState<number[]>([]);
  const reply = useReply(getAllInterests, '', {
    fillsForm: true,
    onData: (all) => setChosenIds(followedIds(all)),
  });
  useLayoutEffect(() => navigation.setOptions({ title: t('interests') }), [navigation]);

  const isChosen = (topic: SubCategory) => chosenIds.includes(topic.sub_category_id);

  const [save, isSaving] = useAction(async () => {
    if (reply.isLoading) return;
    const topics = reply.data ?? [];
    // A guest only narrows the questions down.
    if (!currentMember()) {
      if (chosenIds.length > 0) events.emit('changeInterests', topics.filter(isChosen));
      return closeScreen({ navigation, route });
    }
    const { isSaved, added, held } = await saveInterests(topics, chosenIds, userId);
    // The next save must not repeat a half that the server has taken.
    reply.update(() => held);
    if (!isSaved) return;
    if (added.length > 0) trackEvent('User interest added', { source });
    closeScreen({ navigation, route });
  });

  const toggle = ({ sub_category_id }: SubCategory) => setChosenIds((ids) => toggled(ids, sub_category_id));

  const toggleAll = () => {
    if (isSaving) return;
    LayoutAnimation.configureNext(LayoutAnimation.create(CLEARING_MS, 'linear', 'scaleXY'));
    setChosenIds([]);
  };

  return (
    <View style={styles.screen}>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.body}>
        <Text accessibilityRole="header" style={styles.heading}>
          {t('chooseInterest')}
        </Text>
        <QVSearchBar3 testID="interests_search" onChangeText={setSearchText} styleButton={styles.search} />
        <ReplyView reply={reply}>
          {(all) => <Topics all={all} searchText={searchText} isChosen={isChosen} onToggle={toggle} />}
        </ReplyView>
      </ScrollView>
      <View style={[styles.bar, { paddingBottom: bottom + 12 }]}>
        <QVButton
          secondary
          label={t('daleelFilter_clearFields')}
          onPress={toggleAll}
          containerStyle={styles.button}
          labelStyle={styles.buttonLabel}
        />
        <QVButton
          removeShadow
          label={t('profile_save_btn')}
          loading={isSaving}
          onPress={save}
          containerStyle={styles.button}
          labelStyle={styles.buttonLabel}
        />
      </View>
    </View>
  );
}

type TopicsProps = {
  all: SubCategory[];
  searchText: string;
  isChosen: (topic: SubCategory) => boolean;
  onToggle: (topic: SubCategory) => void;
};

function Topics({ all, searchText, isChosen, onToggle }: TopicsProps) {
  const found = all.filter(({ name }) => matchesTyped(name, searchText));
  if (found.length === 0) return <AnnouncedText style={styles.nothing}>{t('noResultTitle')}</AnnouncedText>;
  return (
    <View>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.chips}
      >
        {all.map(
          (topic, index) =>
            isChosen(topic) && (
              <QVTag
                key={topic.sub_category_id}
                isWithXIcon
                item={topic.name ?? ''}
                index={index}
                onPress={() => onToggle(topic)}
              />
            ),
        )}
      </ScrollView>
      {found.map((topic, index) => (
        <QVCheckBox
          key={topic.sub_category_id}
          testID={`interestItem_${index}`}
          label={topic.name}
          checked={isChosen(topic)}
          valueChanged={() => onToggle(topic)}
          style={[styles.row, index < found.length - 1 && styles.ruled]}
        />
      ))}
    </View>
  );
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  body: { flexGrow: 1, paddingVertical: 16 },
  heading: { marginHorizontal: 16, fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 30 },
  search: { paddingHorizontal: 16, paddingVertical: 12 },
  nothing: { padding: 24, color: '$gray3', fontSize: '$14n', textAlign: 'center' },
  // As high without chips as with them, so that no row moves under the finger.
  chips: { minHeight: 44, gap: 8, paddingHorizontal: 16 },
  row: { minHeight: 54, marginHorizontal: 16 },
  ruled: { borderBottomWidth: 1, borderColor: '$gray7' },
  bar: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: 12,
    paddingHorizontal: 16,
    paddingTop: 12,
    borderTopWidth: 1,
    borderColor: '$gray6',
  },
  button: { flexGrow: 1, minWidth: 120, paddingHorizontal: 8 },
  buttonLabel: { fontSize: '$14n' },
});
