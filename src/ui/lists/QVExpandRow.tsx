import { useState } from 'react';
import { View } from 'react-native';

import { pregnancyValue } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVCheckBox } from '#/ui/choices/QVCheckBox';
import { QVTextField } from '#/ui/fields/QVTextField';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

export type ExpandRowRecord = {
  /** The first of these three that has a text heads the row. */
  title?: string;
  innerTitle?: string;
  reason_category_text?: string;
  description?: string;
  subReasons?: { reasonId: number; reasonText: string }[];
  reason_id?: number;
};

type Props = {
  testID: string;
  row: ExpandRowRecord;
  isFreeText: boolean;
  selectedReasons: number[];
  onTick: (reasonId: number, isTicked: boolean) => void;
  onText: (text: string) => void;
};

export function QVExpandRow({ testID, row, isFreeText, selectedReasons, onTick, onText }: Props) {
  const [expanded, setExpanded] = useState(false);
  const title = row.title || row.innerTitle || row.reason_category_text;

  if (isFreeText) {
    return (
      <View>
        <Text style={styles.freeTitle}>{title}</Text>
        <QVTextField
          testID={testID}
          placeholder={t('notesAndRessons')}
          removePlaceHolder
          multiline
          disableAutoHeight
          textStyle={styles.freeText}
          onChangeText={onText}
        />
      </View>
    );
  }

  return (
    <View style={pregnancyValue<object>(styles.framed, styles.shaded)}>
      <Pressable
        testID={`${testID}_header`}
        aria-expanded={expanded}
        onPress={() => setExpanded(!expanded)}
        style={styles.header}
      >
        <Text style={styles.title}>{title}</Text>
        <QVImage
          source={expanded ? 'up' : 'down'}
          tintColor={themeValue('$primaryColor')}
          style={styles.arrow}
        />
      </Pressable>
      {expanded && (
        <View style={styles.body}>
          {row.subReasons?.map(({ reasonId, reasonText }) => (
            <QVCheckBox
              key={reasonId}
              label={reasonText}
              checked={selectedReasons.includes(reasonId)}
              valueChanged={(isTicked) => onTick(reasonId, isTicked)}
            />
          )) ?? (
            <Text testID={testID} style={styles.description}>
              {row.description?.trim()}
            </Text>
          )}
        </View>
      )}
    </View>
  );
}

const styles = createStyles({
  framed: { paddingHorizontal: 12, borderRadius: 12, borderWidth: 1, borderColor: '$gray6' },
  shaded: { paddingHorizontal: 12, borderRadius: 12, backgroundColor: '$gray8' },
  header: { minHeight: 52, flexDirection: 'row', alignItems: 'center', gap: 12 },
  title: { flex: 1, fontFamily: '$fontBoldNew', fontSize: '$13n', lineHeight: 24 },
  arrow: { width: 18, height: 18 },
  body: { paddingBottom: 8 },
  description: { color: '$gray2', fontSize: '$13n', lineHeight: 24 },
  freeTitle: {
    marginVertical: 8,
    fontFamily: '$fontBoldNew',
    fontSize: '$14n',
    textTransform: 'capitalize',
  },
  freeText: { minHeight: 110, paddingTop: 12, textAlignVertical: 'top' },
});
