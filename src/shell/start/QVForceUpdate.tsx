import type { ReactElement } from 'react';
import { ScrollView } from 'react-native';
import { isOccupied, openScreens } from '#/consultation/shared/running';
import { isWebAddress } from '#/core/links/addresses';
import { openWebAddress } from '#/core/links/openWebAddress';
import { storePage } from '#/core/links/storePage';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { tinyStore, useTinyStore } from '#/ui/hooks/tinyStore';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

const demanded = tinyStore<ReactElement | null>(null);

/** The service refuses this version, and names the address of the new one. */
export const demandUpdate = (link?: string): void => demanded.set(<QVForceUpdate forceLink={link} />);

/** It waits while somebody is with a doctor, pays or writes: after the update nobody could go on with that. */
export function useForcedUpdate(): ReactElement | null {
  const view = useTinyStore(demanded);
  const screens = useTinyStore(openScreens);
  const request = useAppSelector((state) => state.consultation);
  return isOccupied(screens, request) ? null : view;
}

/** Stands over an app that is too old for the service, and leads to the new one. */
function QVForceUpdate({ forceLink }: { forceLink?: string }) {
  return (
    <ScrollView style={styles.screen} contentContainerStyle={styles.content}>
      <QVImage source="out_of_service" style={styles.picture} />
      <Text accessibilityRole="header" style={styles.title}>
        {t('pleaseUpdate')}
      </Text>
      <QVButton
        label={t('updateNow')}
        onPress={() => openWebAddress(forceLink && isWebAddress(forceLink) ? forceLink : storePage())}
      />
    </ScrollView>
  );
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  content: { paddingTop: 150, paddingBottom: 24, paddingHorizontal: 24 },
  picture: { width: 130, height: 130, alignSelf: 'center' },
  title: {
    marginTop: 32,
    marginBottom: 40,
    fontFamily: '$fontBoldNew',
    fontSize: 30,
    lineHeight: 44,
    textAlign: 'center',
  },
});
