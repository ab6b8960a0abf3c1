import { View } from 'react-native';
import type { LabPanel } from '#/core/records/encyclopedia';
import { createStyles, themeValue } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

/** From this many letters on, the two names of a test get a line each. */
const TOO_LONG_FOR_A_LINE = 35;

type PanelProps = { panel: LabPanel; isOpen: boolean; onToggle: () => void; onOpenLab: (id: number) => void };

export function PanelRow({ panel, isOpen, onToggle, onOpenLab }: PanelProps) {
  const labs = panel.labs ?? [];
  return (
    <View style={styles.panel}>
      <Pressable
        testID={`panel_${panel.panel_id}`}
        aria-expanded={isOpen}
        onPress={onToggle}
        style={({ pressed }) => [styles.heading, !isRTL() && styles.fromRight, pressed && styles.pressed]}
      >
        <Text style={styles.panelName}>{panel.arabic_name}</Text>
        <QVImage
          source={isOpen ? 'ic_minus' : 'ic_eCom_plus'}
          tintColor={themeValue('$primaryColor')}
          style={styles.sign}
        />
      </Pressable>
      {isOpen &&
        labs.map(({ qvo_lab_id, name_ar, name_en }, place) => (
          <LabRow
            key={qvo_lab_id}
            id={qvo_lab_id}
            name={name_ar ?? ''}
            englishName={name_en ? `( ${name_en} )` : ''}
            isStacked={`${name_ar ?? ''}${name_en ?? ''}`.length >= TOO_LONG_FOR_A_LINE}
            isUnderlined={place < labs.length - 1}
            onOpen={onOpenLab}
          />
        ))}
    </View>
  );
}

type LabProps = {
  id: number;
  name: string;
  englishName: string;
  isStacked: boolean;
  isUnderlined: boolean;
  onOpen: (id: number) => void;
};

/** The Arabic name stands at the right in both languages. */
export function LabRow({ id, name, englishName, isStacked, isUnderlined, onOpen }: LabProps) {
  return (
    <Pressable
      testID={`lab_${id}`}
      onPress={() => onOpen(id)}
      style={({ pressed }) => [styles.lab, pressed && styles.pressed]}
    >
      <View
        style={[
          styles.names,
          !isStacked && [styles.inLine, !isRTL() && styles.fromRight],
          isUnderlined && styles.underlined,
        ]}
      >
        <Text style={styles.name}>{name}</Text>
        {englishName ? <Text style={styles.englishName}>{englishName}</Text> : null}
      </View>
    </Pressable>
  );
}

const styles = createStyles({
  panel: {
    marginTop: 10,
    marginHorizontal: 16,
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 14,
  },
  heading: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 10,
    backgroundColor: '$gray8',
  },
  fromRight: { flexDirection: 'row-reverse' },
  pressed: { backgroundColor: '$gray7' },
  panelName: {
    flex: 1,
    fontFamily: '$fontBoldNew',
    fontSize: '$14n',
    lineHeight: 26,
    textAlign: '$forceRightAlign',
  },
  sign: { width: 20, height: 20 },
  lab: { paddingHorizontal: 16 },
  names: { paddingVertical: 12 },
  inLine: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 6 },
  underlined: { borderBottomWidth: 1, borderColor: '$gray7' },
  name: { fontSize: '$14n', lineHeight: 26, textAlign: '$forceRightAlign' },
  englishName: {
    color: '$gray3',
    fontSize: '$11n',
    lineHeight: 22,
    textAlign: '$forceRightAlign',
    writingDirection: 'ltr',
  },
});
