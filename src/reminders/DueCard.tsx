import { View } from 'react-native';

import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

type Props = {
  heading: string;
  name: string;
  when: string;
  doneLabel: string;
  onAnswer: (isDone: boolean) => void;
};

/** Asks about the dose or the feeding that comes next. */
export function DueCard({ heading, name, when, doneLabel, onAnswer }: Props) {
  return (
    <View testID="due_card" style={styles.card}>
      <View style={styles.heading}>
        <QVImage source="ic_bell_new" tintColor={themeValue('$iconColor')} style={{ size: 20 }} />
        <Text style={styles.text}>{heading}</Text>
      </View>
      <Text style={styles.name}>{name}</Text>
      <Text style={styles.text}>{when}</Text>
      <View style={styles.buttons}>
        <QVButton
          oldStyle
          removeShadow
          label={doneLabel}
          containerStyle={styles.done}
          labelStyle={styles.label}
          onPress={() => onAnswer(true)}
        />
        <QVButton
          oldStyle
          secondary
          label={t('skip')}
          labelStyle={styles.label}
          onPress={() => onAnswer(false)}
        />
      </View>
    </View>
  );
}

const styles = createStyles({
  card: { marginBottom: 8, padding: 16, borderRadius: 12, backgroundColor: '$componentBackground' },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 8, marginBottom: 4 },
  name: { fontFamily: '$fontBoldNew', fontSize: '$18n', lineHeight: 32 },
  text: { color: '$gray2', fontSize: '$12n', lineHeight: 24 },
  buttons: { flexDirection: 'row', gap: 10, marginTop: 12 },
  done: { flex: 1, paddingHorizontal: 8 },
  label: { fontSize: '$14n' },
});
