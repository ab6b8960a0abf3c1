/*
 * Lets the user pick or type a search and sends it to the results screen. The header reports the
 * typed text into state, and that text decides what the column offers: type rows while there is
 * some, otherwise recent searches and popular topics. Rows lead into one function that saves the
 * text and then navigates. The stored history is read again on focus and on an event, so the
 * recent searches follow what was saved elsewhere.
 */
import { useFocusEffect } from '@react-navigation/native';
import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { useEvent } from '#/core/events';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { Pressable } from '#/ui/buttons/Pressable';
import { KeyboardScrollView } from '#/ui/fields/KeyboardScrollView';
import { QVImage } from '#/ui/icons/QVImage';
import { QVSearchHeader } from '#/ui/search/QVSearchHeader';
import { Text } from '#/ui/text/Text';
import { FloatingConsultationBox } from './FloatingConsultationBox';
import { getHistory, saveHistory } from './searchHistory';
import type { HitType } from './searchTypes';

// What can be found is Arabic, and so are these in both languages.
const popular = [
  'الصحة الجنسية',
  'الحمل والولادة',
  'صحة المرأة',
  'صحة الرجل',
  'أمراض نسائية',
  'تغذية',
  'أمراض المسالك البولية والتناسلية',
];

/**
 * The order here is the order on screen, and it also numbers the test ids: 'article' is
 * `searchedText0` and 'question' is `searchedText7`.
 */
const searchCategory: [type: HitType, suffix: string][] = [
  ['article', 'في مقالات'],
  ['video', 'في فيديوهات'],
  ['location', 'في شبكة طبية'],
  ['drug', 'في الأدوية'],
  ['term', 'في مصطلحات'],
  ['lab', 'في مختبرات'],
  ['news', 'في أخبار'],
  ['question', 'في أسئلة وأجوبة'],
];

/** Where a search begins: recent and popular ones, or the types in which the typed text can be searched. */
export function QVSearch({ navigation }: ScreenProps) {
  // Empty until the first read resolves, which keeps the box of recent searches hidden until then.
  // The texts serve as React keys, so they have to differ from one another.
  const [history, setHistory] = useState<string[]>([]);
  const [typed, setTyped] = useState('');

  // `void` drops the promise, because a focus effect may return nothing but a cleanup function.
  const readHistory = () => void getHistory().then(setHistory);
  useFocusEffect(readHistory);
  useEvent('loadSearchHistory', readHistory);

  // Without a type the key is left out of the params altogether, and the results screen then
  // searches in 'all'. For example, 'iron' with 'lab' navigates with both values, while a recent
  // 'iron' carries the keyword alone.
  const search = (keyword: string, type?: HitType) => {
    saveHistory(keyword);
    navigation.navigate('QVSearchDetails', { keyword, ...(type && { type }) });
  };

  // The type rows do not filter anything here; they repeat the typed text with a suffix, and a
  // press sends that text along with the row's type. Clearing the field brings the history and the
  // topics back.
  return (
    <View style={styles.screen}>
      <QVSearchHeader close showClear title={t('searchInQelvora')} onSearch={setTyped} onSubmit={search} />
      <KeyboardScrollView contentContainerStyle={styles.column}>
        {typed ? (
          <Box>
            {searchCategory.map(([type, suffix], place) => (
              <Row key={type} testID={`searchedText${place}`} onPress={() => search(typed, type)}>
                <Text style={styles.typed}>{`${typed} `}</Text>
                {suffix}
              </Row>
            ))}
          </Box>
        ) : (
          <>
            {history.length > 0 && (
              <Box title={t('recent_searches')}>
                {history.map((text, place) => (
                  <Row key={text} testID={`historyItem${place}`} onPress={() => search(text)}>
                    {text}
                  </Row>
                ))}
              </Box>
            )}
            <Box title={t('popular_topics')}>
              {popular.map((topic, place) => (
                <Row key={topic} isTopic testID={`popularItem${place}`} onPress={() => search(topic)}>
                  {topic}
                </Row>
              ))}
            </Box>
          </>
        )}
      </KeyboardScrollView>
      <FloatingConsultationBox />
    </View>
  );
}

/**
 * The title is optional because the box of type rows has none; without it no header is announced
 * to screen readers either.
 */
function Box({ title, children }: { title?: string; children: ReactNode }) {
  return (
    <View style={styles.box}>
      {title && (
        <Text accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
      )}
      {children}
    </View>
  );
}

/**
 * `isTopic` changes the icon alone: an arrow for popular topics, a magnifier name for the other
 * rows.
 */
type RowProps = { testID: string; isTopic?: boolean; onPress: () => void; children: ReactNode };

/**
 * The content is Arabic, so the icon belongs at the right in both languages. A right-to-left
 * layout already mirrors a plain row; in the other direction `fromRight` has to reverse it, and
 * must come after `row` to win.
 */
function Row({ testID, isTopic, onPress, children }: RowProps) {
  return (
    <Pressable
      testID={testID}
      onPress={onPress}
      style={({ pressed }) => [styles.row, !isRTL() && styles.fromRight, pressed && styles.pressed]}
    >
      <QVImage
        source={isTopic ? 'ic_arrow_left_navi' : 'ic_search_reskin'}
        tintColor={themeValue('$primaryColor')}
        style={styles.icon}
      />
      <Text numberOfLines={2} style={styles.label}>
        {children}
      </Text>
    </Pressable>
  );
}

/**
 * `typed` is nested inside the bold `label`, so the typed text appears in the regular face and the
 * suffix after it stays bold.
 */
const styles = createStyles({
  screen: { flex: 1, backgroundColor: '$componentBackground' },
  // Room for the floating box below the last row.
  column: { padding: 16, paddingBottom: 130 },
  box: {
    marginBottom: 12,
    paddingVertical: 6,
    overflow: 'hidden',
    borderRadius: 16,
    backgroundColor: 'white',
  },
  title: {
    paddingHorizontal: 16,
    paddingVertical: 6,
    color: '$gray3',
    fontSize: '$13n',
    lineHeight: 24,
    textAlign: '$forceRightAlign',
  },
  row: { minHeight: 48, flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 16 },
  fromRight: { flexDirection: 'row-reverse' },
  pressed: { backgroundColor: '$gray8' },
  icon: { width: 18, height: 18 },
  label: {
    flex: 1,
    fontFamily: '$fontBoldNew',
    fontSize: '$13n',
    lineHeight: 24,
    textAlign: '$forceRightAlign',
    writingDirection: 'rtl',
  },
  typed: { fontFamily: '$fontRegularNew' },
});
