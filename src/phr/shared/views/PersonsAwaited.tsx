import { useNavigation } from '@react-navigation/native';
import { View } from 'react-native';

import { MemberAwaited } from '#/account/shared/MemberAwaited';
import type { Navigation } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { SignInOffer } from '#/ui/status/SignInOffer';
import { NoPerson } from './NoPerson';

/** Stands in until the member's persons have been read, which follows a login. The one that is wanted may be missing. */
export function PersonsAwaited() {
  const member = useAppSelector((state) => state.loggedUser);
  const navigation = useNavigation<Navigation>();
  if (member?.phrs && !member.loading) return <NoPerson navigation={navigation} />;
  return <View style={styles.screen}>{member ? <MemberAwaited /> : <SignInOffer title={t('phr')} />}</View>;
}

const styles = createStyles({ screen: { flex: 1, justifyContent: 'center', backgroundColor: 'white' } });
