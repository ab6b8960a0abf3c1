import { View } from 'react-native';
import type { PhrPerson } from '#/core/records/health';
import { useAppDispatch } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { shortName } from '#/phr/shared/shortName';
import { switchToPhr } from '#/phr/shared/switchToPhr';
import { IconButton } from '#/ui/buttons/IconButton';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

/** Congratulates on an added child and leads to the child's pages. */
export function QVChildAdded({ phr, onClose }: { phr: PhrPerson; onClose: () => void }) {
  const dispatch = useAppDispatch();
  return (
    <View style={styles.backdrop}>
      <View accessibilityViewIsModal style={styles.card}>
        <IconButton icon="ic_close" label={t('close')} onPress={onClose} style={styles.close} />
        <View style={[styles.badge, phr.gender === 'female' && styles.girlBadge]}>
          <QVImage source={phr.gender === 'male' ? 'ic_boy_new' : 'ic_girl_new'} style={styles.child} />
        </View>
        <Text
          accessibilityRole="header"
          style={styles.text}
        >{`${t('added_X1')} ${shortName(phr.name ?? phr.first_name) ?? ''} ${t('added_X2')}`}</Text>
        <QVButton
          label={t('congratulationBtnText')}
          onPress={() => {
            switchToPhr(phr, dispatch);
            onClose();
          }}
          containerStyle={styles.wide}
        />
        <QVButton
          secondary
          label={t('back')}
          onPress={onClose}
          containerStyle={[styles.wide, styles.plainButton]}
        />
      </View>
    </View>
  );
}

const styles = createStyles({
  backdrop: {
    flex: 1,
    justifyContent: 'center',
    padding: 24,
    backgroundColor: 'rgba(23, 23, 37, 0.5)',
  },
  card: { alignItems: 'center', gap: 12, padding: 20, borderRadius: 20, backgroundColor: 'white' },
  close: { alignSelf: 'flex-end' },
  badge: {
    width: 96,
    height: 96,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 48,
    backgroundColor: '$blue',
  },
  girlBadge: { backgroundColor: '$pink' },
  child: { width: 64, height: 64 },
  text: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28, textAlign: 'center' },
  wide: { alignSelf: 'stretch' },
  plainButton: { borderColor: 'transparent', backgroundColor: 'transparent' },
});
