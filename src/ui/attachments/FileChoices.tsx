import { View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { IconButton } from '#/ui/buttons/IconButton';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { Text } from '#/ui/text/Text';
import type { FileReaderAction, FileReaderOptions } from './attachments';

type Props = Pick<FileReaderOptions, 'fullLines' | 'showUploadDisclaimer'> & { choices: FileReaderAction[] };

/** The content of the sheet that asks where a file comes from. */
export function FileChoices({ choices, fullLines = false, showUploadDisclaimer = false }: Props) {
  const tileWidth = choices.length === 3 ? '33.3%' : '50%';
  return (
    <View style={styles.sheet}>
      {!fullLines && (
        <IconButton
          icon="ic_close_popup"
          label={t('close')}
          onPress={QVActionSheet.hide}
          style={styles.close}
        />
      )}
      <View style={!fullLines && styles.tiles}>
        {choices.map(({ label, icon, action, iconTint, labelStyle }) => (
          <Pressable
            key={label}
            accessibilityLabel={label}
            onPress={() => action()}
            style={({ pressed }) => [
              fullLines ? styles.line : [styles.tile, { width: tileWidth }],
              pressed && styles.pressed,
            ]}
          >
            <View style={styles.icon}>
              <QVImage
                source={icon}
                tintColor={iconTint ?? themeValue('$primaryColor')}
                style={{ width: 28, height: 28 }}
              />
            </View>
            <Text style={[fullLines ? styles.lineLabel : styles.tileLabel, labelStyle]}>{label}</Text>
          </Pressable>
        ))}
      </View>
      {showUploadDisclaimer && (
        <View style={styles.notice}>
          <QVImage source="ic_warningTow" style={{ width: 20, height: 20 }} />
          <Text style={styles.noticeText}>{t('uploadQADisclaimer')}</Text>
        </View>
      )}
    </View>
  );
}

const styles = createStyles({
  sheet: { paddingHorizontal: 16, paddingBottom: 16, gap: 8 },
  close: { alignSelf: 'flex-end' },
  tiles: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center' },
  tile: { alignItems: 'center', gap: 8, paddingVertical: 12, paddingHorizontal: 6 },
  line: { minHeight: 64, flexDirection: 'row', alignItems: 'center', gap: 16 },
  pressed: { opacity: 0.6 },
  icon: {
    width: 52,
    height: 52,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: '$gray7',
  },
  tileLabel: { fontSize: '$12n', lineHeight: 22, textAlign: 'center' },
  lineLabel: { flex: 1, fontSize: '$14n', lineHeight: 26 },
  notice: { flexDirection: 'row', alignItems: 'center', gap: 10, marginTop: 8 },
  noticeText: { flex: 1, color: '$gray2', fontSize: '$12n', lineHeight: 22 },
});
