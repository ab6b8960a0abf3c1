/*
 * Draws the controls above the question list and keeps no state of its own. The current filter and
 * the callbacks come from useQuestionFilter through the parent: typing goes to `type`, a tab to
 * `selectTab` and the chosen chips to `chooseChips`. The selected tab decides which extra row
 * follows the tabs, and 'all' has none.
 */
import { View } from 'react-native';
import { trackEvent } from '#/core/analytics';
import { navigate } from '#/core/navigation';
import { useAppSelector } from '#/core/store/store';
import { type TextKey, t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { IconButton } from '#/ui/buttons/IconButton';
import { Pressable } from '#/ui/buttons/Pressable';
import { Tabs } from '#/ui/choices/Tabs';
import { ForwardArrow } from '#/ui/icons/ForwardArrow';
import { QVImage } from '#/ui/icons/QVImage';
import { QVSearchBar3 } from '#/ui/search/QVSearchBar3';
import { Text } from '#/ui/text/Text';
import { QVMemberInterest } from './QVMemberInterest';
import type { TabId } from './questionFilter';
import type { useQuestionFilter } from './useQuestionFilter';

/**
 * In the order of display. The ids are compared with `filter.tab` and also form the test ids, such
 * as questions_all. The labels stay keys here and are translated on rendering, so they follow the
 * language of that moment.
 */
const TABS: [TabId, TextKey][] = [
  ['all', 'All'],
  ['classification', 'byClassification'],
  ['interests', 'byMyInterests'],
];

/** The search field, the tabs, and what the selected tab offers to narrow the list by. */
export function FilterBox({
  filter,
  interests,
  selectTab,
  chooseChips,
  type,
}: ReturnType<typeof useQuestionFilter>) {
  const userId = useAppSelector((state) => state.loggedUser?.userId);
  // Belongs to the plus button. The classification row opens the same screen, but without
  // parameters and without an event.
  const editInterests = () => {
    trackEvent('Update My Interest Clicked');
    navigate('QVMyInterest', { source: 'free Q&A', userId });
  };

  // The keyword is passed as a default value, not as a controlled one: the field keeps its own
  // text while the member types, and the filter may lag behind it.
  return (
    <View style={styles.box}>
      <QVSearchBar3
        testID="questionSearch"
        placeholder={t('latest_question_search_bar')}
        defaultValue={filter.keyword}
        onChangeText={type}
        styleButton={styles.search}
        searchBarInnerContainer={styles.searchField}
      />
      <Tabs
        scrolls
        tabs={TABS.map(([id, label]) => ({ id, label: t(label), testID: `questions_${id}` }))}
        selected={filter.tab}
        onSelect={selectTab}
        style={styles.tabs}
      />
      {filter.tab === 'classification' && (
        <Pressable onPress={() => navigate('QVMyInterest')} style={[styles.row, styles.filter]}>
          <QVImage source="ic_filter_reskin" tintColor={themeValue('$pressedButton')} style={styles.icon} />
          <Text style={[styles.rowLabel, styles.wide]}>{t('filterByClassification')}</Text>
          <ForwardArrow color={themeValue('$gray3')} />
        </Pressable>
      )}
      {filter.tab === 'interests' && (
        <View style={styles.row}>
          <IconButton
            icon="ic_plus_new"
            label={t('myInterests')}
            tintColor={themeValue('$pressedButton')}
            onPress={editInterests}
            style={styles.plus}
          />
          <Text style={[styles.rowLabel, styles.whole]}>{t('myInterests')}</Text>
          <QVMemberInterest interests={interests} sub_category_id={filter.chipIds} onPress={chooseChips} />
        </View>
      )}
    </View>
  );
}

/**
 * In the classification row `wide` lets the label take the free space, which moves the arrow to
 * the far end. In the interests row `whole` keeps the label from being squeezed by the chips. The
 * plus button's end margin of -12 outweighs the gap of 10, so the label starts 2 points inside the
 * button's box.
 */
const styles = createStyles({
  box: { borderBottomWidth: 1, borderColor: '$gray6', backgroundColor: 'white' },
  search: { marginHorizontal: 16, marginTop: 12 },
  searchField: { minHeight: 48, boxShadow: 'none', backgroundColor: '$gray7' },
  // The box draws the line under its last row.
  tabs: { borderBottomWidth: 0 },
  row: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    borderTopWidth: 1,
    borderColor: '$gray7',
  },
  filter: { paddingHorizontal: 16 },
  icon: { width: 20, height: 20 },
  plus: { marginStart: 4, marginEnd: -12 },
  rowLabel: { color: '$gray2', fontFamily: '$fontBoldNew', fontSize: '$12n' },
  wide: { flex: 1 },
  whole: { flexShrink: 0 },
});
