/*
 * Draws a grid of boxes, each leading to one part of the medical content. The boxes are constants
 * holding text keys and an `open` function, so texts are translated while drawing and destinations
 * are worked out on the press. One place in the grid depends on a setting.
 */
import { View } from 'react-native';
import { navigate, selectTab } from '#/core/navigation';
import { Constants } from '#/core/settings/constants';
import { type TextKey, t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { look } from '#/home/look';
import { SectionTitle } from '#/home/shared/SectionTitle';
import { Pressable } from '#/ui/buttons/Pressable';
import { useGrown } from '#/ui/hooks/useGrown';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { Text } from '#/ui/text/Text';

/**
 * `title` also serves as the React key and `picture` as part of the test id, so both must differ
 * between boxes shown together.
 */
type Box = { title: TextKey; description: TextKey; picture: IconName; open: () => void };

const calculators: Box = {
  title: 'sectionItmTitleCalc',
  description: 'sectionItmDescCalc',
  picture: 'homeCalculatorsSection',
  open: () => navigate('QVCalculatorsList'),
};
const calories: Box = {
  title: 'sectionItmTitleCalorieCalculator',
  description: 'sectionItmDescCalorieCalc',
  picture: 'homeCalorieSection',
  // `WEBVIEW_LINK` is read on the press, so the address uses the value it has then and not the one
  // at import.
  open: () => navigate('QVWebView', { url: `${Constants.WEBVIEW_LINK}/landing-pages/food-estimation` }),
};
const quizzes: Box = {
  title: 'quizTitle',
  description: 'sectionItmDescQuiz',
  picture: 'homeQuizSection',
  open: () => navigate('QVQuizzes'),
};
const questions: Box = {
  title: 'sectionItmTitleQuestion',
  description: 'sectionItmDescQuestion',
  picture: 'homeQuestionsSection',
  // The questions have a tab of their own, so that tab is selected where the other boxes navigate
  // to a screen.
  open: () => selectTab('QVQuestionsTab'),
};
const medications: Box = {
  title: 'sectionItmTitleMeds',
  description: 'sectionItmDescMeds',
  picture: 'homeMedsSection',
  // The title is translated here and handed over as finished text, unlike the box's own title,
  // which is a key.
  open: () => navigate('QVTermsList', { termTypeId: '10', title: t('drugs_section') }),
};

/** Four ways into the medical content. */
export function QVHomeContentBoxes() {
  // Calories and quizzes share the second place, so the grid has four boxes either way.
  const boxes = [calculators, Constants.FOOD_ESTIMATION_SECTION ? calories : quizzes, questions, medications];
  const flexBasis = useGrown(120);
  // The label joins title and description, so a screen reader reads a box as one button.
  return (
    <View style={[look.section, look.inset]}>
      <SectionTitle>{t('newContentSectionTitle')}</SectionTitle>
      <View style={styles.grid}>
        {boxes.map(({ title, description, picture, open }) => (
          <Pressable
            key={title}
            testID={`box_${picture}`}
            accessibilityLabel={`${t(title)}, ${t(description)}`}
            onPress={open}
            style={({ pressed }) => [look.card, styles.box, { flexBasis }, pressed && look.pressed]}
          >
            <Text style={[look.name, look.centred]}>{t(title)}</Text>
            <QVImage source={picture} style={{ size: 88 }} />
            <Text style={[look.note, look.centred]}>{t(description)}</Text>
          </Pressable>
        ))}
      </View>
    </View>
  );
}

/**
 * The boxes wrap by their basis and then grow. With a basis of 120 and a gap of 10, a grid 340
 * wide holds two in a row (250) but not three (380), and each grows to 165.
 */
const styles = createStyles({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  box: { flexGrow: 1, alignItems: 'center', gap: 4, padding: 12 },
});
