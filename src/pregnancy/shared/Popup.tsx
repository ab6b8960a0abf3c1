import type { ReactNode } from 'react';
import { ScrollView, type StyleProp, View, type ViewStyle } from 'react-native';

import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { IconButton } from '#/ui/buttons/IconButton';
import { OwnWindow } from '#/ui/overlays/OwnWindow';

type Props = {
  /** What a screen reader calls it. */
  label: string;
  close: () => void;
  /** Drawn behind the card's content. */
  background?: ReactNode;
  backdropStyle?: StyleProp<ViewStyle>;
  cardStyle?: StyleProp<ViewStyle>;
  children: ReactNode;
};

/** A white card that fades in over the darkened screen. Its cross and the phone's back button close it. */
export function Popup({ label, close, background, backdropStyle, cardStyle, children }: Props) {
  return (
    <OwnWindow label={label} onClose={close}>
      <View style={[styles.backdrop, backdropStyle]}>
        <View style={[styles.card, cardStyle]}>
          {background}
          <ScrollView tabIndex={0} style={styles.scroll} contentContainerStyle={styles.content}>
            {children}
          </ScrollView>
          <IconButton
            icon="ic_close_reskin"
            label={t('close')}
            onPress={close}
            style={[styles.close, isRTL() ? styles.atEnd : styles.atStart]}
          />
        </View>
      </View>
    </OwnWindow>
  );
}

const styles = createStyles({
  backdrop: { flex: 1, justifyContent: 'center', padding: 20, backgroundColor: 'rgba(0, 0, 0, 0.85)' },
  card: { maxHeight: '90%', overflow: 'hidden', borderRadius: 20, backgroundColor: 'white' },
  scroll: { flexGrow: 0 },
  content: { gap: 12, padding: 20 },
  // The cross stands at the left in both languages.
  close: { position: 'absolute', top: 4 },
  atStart: { start: 4 },
  atEnd: { end: 4 },
});
