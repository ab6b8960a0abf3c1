import { View } from 'react-native';

import { openContentLink } from '#/content/shared/openContentLink';
import { PagePicture } from '#/content/shared/PagePicture';
import { QVTermExpandableRow } from '#/content/shared/QVTermExpandableRow';
import { ReferencePage } from '#/content/shared/ReferencePage';
import { getDietPlansPerId } from '#/core/endpoints';
import type { ScreenProps } from '#/core/routes';
import { pregnancyValue } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { QVSimilarArticlesComponent } from '#/home/shared/QVSimilarArticlesComponent';
import { useOwnPerson } from '#/phr/shared/useOwnPerson';
import { mayReachChild } from '#/pregnancy/shared/isPregnant';
import { useIsExpecting } from '#/pregnancy/shared/usePregnancy';
import { QVButton } from '#/ui/buttons/QVButton';
import { useReply } from '#/ui/hooks/useReply';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { Text } from '#/ui/text/Text';
import { PLAN_EXPANSIONS } from './planPages';
import type { HeaderParams } from './useDietHeader';

/** Each is a field of the plan and the key of its title. The first is always open. */
const SECTIONS = [
  'description',
  'avoid_food',
  'diet_goal',
  'disadvantages',
  'expected_effort',
  'expected_result',
] as const;

/** One diet plan, with the way to its recipes. */
export function QVDietDetails({
  navigation,
  route,
}: ScreenProps<HeaderParams & { qvo_diet_plan_id: number | string }>) {
  const { qvo_diet_plan_id: id, headerBgColor } = route.params;
  const reply = useReply(() => getDietPlansPerId({ id, expand: PLAN_EXPANSIONS }), id, {
    onFailure: showAllResponseMessage,
  });

  const isExpecting = useIsExpecting();
  const mayNurse = mayReachChild(useOwnPerson());

  return (
    <ReferencePage reply={reply} title="" source="Diet" banner={{ source: 'Diet' }}>
      {({ name_ar = '', imageUrl, recipes, terms, ...texts }) => (
        <>
          <View style={styles.picture}>
            <PagePicture address={imageUrl} generalMark="drug.webp" />
          </View>
          <Text style={styles.note}>
            {[(isExpecting || mayNurse) && t('noWeightLossNow'), t('eatingLessWithInsulin')]
              .filter(Boolean)
              .join('\n')}
          </Text>
          {SECTIONS.map((key, index) =>
            texts[key] ? (
              <QVTermExpandableRow
                key={key}
                index={index}
                title={`${t(key)} ${name_ar}`}
                value={texts[key]}
                onLinkPress={openContentLink}
              />
            ) : null,
          )}
          {recipes?.length ? (
            <QVButton
              label={t('recipesForDiet')}
              icon="ic_healthy_food"
              iconTintColor="white"
              onPress={() => navigation.navigate('QVRecipes', { recipes, headerBgColor })}
              containerStyle={{ backgroundColor: themeValue(pregnancyValue('$primaryColor2', '$teal1')) }}
            />
          ) : null}
          <QVSimilarArticlesComponent
            title={t('SimilarArticles')}
            params={{ keyword: terms?.[0]?.name || name_ar, 'per-page': 6 }}
            style={styles.similar}
          />
        </>
      )}
    </ReferencePage>
  );
}

const styles = createStyles({
  picture: { alignItems: 'center' },
  note: {
    marginVertical: 16,
    padding: 12,
    borderRadius: 12,
    backgroundColor: '$gray8',
    fontSize: '$14n',
    lineHeight: 26,
  },
  similar: { marginTop: 24 },
});
