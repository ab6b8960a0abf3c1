/*
 * Reads one diet plan and shows its picture, its texts as rows that open and close, a button to
 * its recipes and articles that fit it. `ReferencePage` gets the whole reply and calls the
 * function inside it with the plan. The header colour from the route is not used here but handed
 * on to the recipes.
 */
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
import { QVButton } from '#/ui/buttons/QVButton';
import { useReply } from '#/ui/hooks/useReply';
import { showAllResponseMessage } from '#/ui/overlays/responses';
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
  // The id goes into the request and also stands as the key of the reply, so another plan means
  // another request.
  const { qvo_diet_plan_id: id, headerBgColor } = route.params;
  const reply = useReply(() => getDietPlansPerId({ id, expand: PLAN_EXPANSIONS }), id, {
    onFailure: showAllResponseMessage,
  });

  // What is not taken out by name lands in `texts`, where `SECTIONS` looks up its fields; a
  // section without text is left out, title and all. The default for `name_ar` keeps the word
  // undefined out of the titles. The recipes are passed on as they were loaded, and without any
  // there is no button. Articles are searched by the name of the first term, or by the plan's
  // Arabic name where that is missing or empty.
  return (
    <ReferencePage reply={reply} title="" source="Diet" banner={{ source: 'Diet' }}>
      {({ name_ar = '', imageUrl, recipes, terms, ...texts }) => (
        <>
          <View style={styles.picture}>
            <PagePicture address={imageUrl} generalMark="drug.webp" />
          </View>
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
            arrowTintColor={themeValue('$secondaryColor')}
            params={{ keyword: terms?.[0]?.name || name_ar, 'per-page': 6 }}
            style={styles.similar}
          />
        </>
      )}
    </ReferencePage>
  );
}

const styles = createStyles({ picture: { alignItems: 'center' }, similar: { marginTop: 24 } });
