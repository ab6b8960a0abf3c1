/*
 * Lists diet plans page by page and opens the details of the one pressed. The route's filter
 * decides which plans are fetched, what stands above them, what an empty list says and whether a
 * row names a person. The outer component sets the header and gives the list a key made from the
 * filter, so another filter starts a new list. The header colour only passes through, on to the
 * details.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { navigate } from '#/core/navigation';
import type { DietPlan } from '#/core/records/diets';
import type { PhrId, PhrPerson } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { SectionTitle } from '#/home/shared/SectionTitle';
import { isOwnPerson } from '#/phr/shared/relations';
import { shortName } from '#/phr/shared/shortName';
import { Pressable } from '#/ui/buttons/Pressable';
import { ForwardArrow } from '#/ui/icons/ForwardArrow';
import { QVImage } from '#/ui/icons/QVImage';
import { QVPaginatedList } from '#/ui/lists/QVPaginatedList';
import { QVNoResult } from '#/ui/status/QVNoResult';
import { leftToRight } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';
import { type PlanFilter, planPages } from './planPages';
import { type HeaderParams, useDietHeader } from './useDietHeader';

/** The member's plans are those of the whole family, whichever person an opener names. */
type Params = PlanFilter & HeaderParams & { phr_id?: PhrId; phr?: PhrPerson };

/** Diet plans: all of them, those proposed to the member's family, or those on one topic. */
export function QVDiet({ navigation, route }: ScreenProps<Params>) {
  // The screen can be opened without params, and then it shows all plans under the default header.
  // Taking the fields from undefined would throw, hence the empty object.
  const { filterByUser, filterTerm, headerBgColor } = route.params ?? {};
  useDietHeader(navigation, '', headerBgColor);
  return <Plans key={`${filterByUser} ${filterTerm}`} {...route.params} />;
}

function Plans({ filterByUser, filterTerm, headerBgColor }: Params) {
  const { bottom } = useSafeAreaInsets();
  // Made once per mount, so the list gets the same function at every render. The initial function
  // is not run again when the props change; the key set by `QVDiet` covers that, since a new
  // filter or term mounts a new `Plans`.
  const [fetchData] = useState(() => planPages({ filterByUser, filterTerm }));
  // Only the unfiltered list begins with the calorie card; a filtered one gets a gap of 16. A
  // person is named only among the family's own plans, and it is the first in `phrs` even where a
  // plan has several. The bottom inset keeps the last row clear of the system's bar.
  return (
    <QVPaginatedList<DietPlan>
      fetchData={fetchData}
      idField="qvo_diet_plan_id"
      ListHeaderComponent={filterByUser || filterTerm ? <View style={styles.top} /> : <CalorieCard />}
      emptyView={<QVNoResult title={t(filterByUser ? 'dietsNoResultForUser' : 'dietsNoResult')} />}
      contentContainerStyle={{ paddingBottom: bottom + 4 }}
      renderItem={({ item }) => (
        <PlanRow
          plan={item}
          person={filterByUser ? item.phrs?.[0] : undefined}
          onPress={() =>
            navigate('QVDietDetails', { qvo_diet_plan_id: item.qvo_diet_plan_id, headerBgColor })
          }
        />
      )}
    />
  );
}

function CalorieCard() {
  // The calculator is a web page, opened inside the app from the configured base address.
  const open = () =>
    navigate('QVWebView', { url: `${Constants.WEBVIEW_LINK}/landing-pages/food-estimation` });
  // The heading over the plans belongs to this header too, so it is missing from the filtered
  // lists along with the card.
  return (
    <View style={styles.head}>
      <Pressable onPress={open} style={({ pressed }) => [styles.card, pressed && styles.pressed]}>
        <QVImage source="ic_food_estimation" tintColor={themeValue('$primaryColor')} style={{ size: 44 }} />
        <View style={styles.words}>
          <Text style={styles.name}>{t('sectionItmTitleCalorieCalculator')}</Text>
          <Text style={styles.note}>{t('sectionItmDescCalorieCalc')}</Text>
          <View style={styles.badge}>
            <Text style={styles.badgeText}>{t('freeLimitedTime')}</Text>
          </View>
        </View>
        <ForwardArrow color={themeValue('$primaryColor')} />
      </Pressable>
      <SectionTitle>{t('chooseDiets')}</SectionTitle>
    </View>
  );
}

function PlanRow({ plan, person, onPress }: { plan: DietPlan; person?: PhrPerson; onPress: () => void }) {
  // The Arabic name is the title in either language, and the English one follows only where there
  // is one. It is marked as left to right because its brackets would otherwise be misplaced in a
  // right-to-left layout. The member's own plans say `phr_me` in place of a name.
  return (
    <Pressable onPress={onPress} style={({ pressed }) => [styles.row, pressed && styles.pressed]}>
      <View style={styles.words}>
        <Text style={styles.name}>{plan.name_ar}</Text>
        {plan.name_en ? <Text style={styles.note}>{leftToRight(`(${plan.name_en})`)}</Text> : null}
      </View>
      {person && (
        <View style={styles.chip}>
          <QVImage source="ic_profile_skin" tintColor={themeValue('$gray2')} style={{ size: 14 }} />
          <Text style={styles.note}>{(!isOwnPerson(person) && shortName(person.name)) || t('phr_me')}</Text>
        </View>
      )}
      <ForwardArrow color={themeValue('$gray4')} />
    </Pressable>
  );
}

/**
 * `words` takes the width that icon, chip and arrow leave, and its `flex-start` keeps the badge as
 * narrow as its text. The last row's margin of 12 and the list's extra 4 add up to 16 at the
 * bottom, the same as at the sides.
 */
const styles = createStyles({
  top: { height: 16 },
  head: { gap: 20, padding: 16, paddingBottom: 12 },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 16,
    borderRadius: 16,
    backgroundColor: '$componentBackground',
  },
  pressed: { opacity: 0.7 },
  words: { flex: 1, alignItems: 'flex-start' },
  name: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  note: { color: '$gray2', fontSize: '$11n', lineHeight: 22 },
  badge: { marginTop: 6, paddingHorizontal: 10, borderRadius: 12, backgroundColor: '$teal1' },
  badgeText: { color: 'white', fontFamily: '$fontBoldNew', fontSize: '$10n', lineHeight: 24 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    marginHorizontal: 16,
    marginBottom: 12,
    padding: 14,
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 16,
  },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 10,
    paddingVertical: 2,
    borderRadius: 14,
    backgroundColor: '$gray7',
  },
});
