import { View } from 'react-native';
import { serviceConfig } from '#/core/endpoints';
import { Constants, deployment } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { openWhatsAppChat } from '#/core/utils/contact';
import { openWebAddress } from '#/core/utils/openWebAddress';
import { links } from '#/platform/links';
import { Pressable } from '#/ui/buttons/Pressable';
import { useReply } from '#/ui/hooks/useReply';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { askWhich } from '#/ui/overlays/askFirst';
import { Text } from '#/ui/text/Text';

/** The ways to reach support. WhatsApp shows once the service has named its number. */
export function QVContactWhatsapp() {
  const number = useReply(() => serviceConfig({})).data?.whatsappContactNumber;
  return (
    <View style={styles.ways}>
      <Way
        icon="ic_emailReskin"
        label={t('contact_using_email')}
        onPress={() => links.open(`mailto:${deployment.supportEmail}`)}
      />
      {number ? (
        <Way
          icon="ic_whatsapp_reskin"
          label={t('contact_using_whatapp')}
          hasLine
          onPress={() => contact(number)}
        />
      ) : null}
    </View>
  );
}

async function contact(number: string): Promise<void> {
  const agentPage = Constants.CHAT_AGENT_URL_SA;
  const openSupport = () => openWhatsAppChat(number);
  if (!agentPage) return void openSupport();
  const open = await askWhich<() => unknown>(t('contact_whatsapp_choose_reason'), [
    [t('contact_whatsapp_choose_reason_chat_agent'), () => openWebAddress(agentPage)],
    [t('contact_whatsapp_choose_reason_support'), openSupport],
  ]);
  open?.();
}

type WayProps = { icon: IconName; label: string; hasLine?: boolean; onPress: () => void };

function Way({ icon, label, hasLine, onPress }: WayProps) {
  return (
    <Pressable
      accessibilityRole="link"
      accessibilityLabel={label}
      onPress={onPress}
      style={({ pressed }) => [styles.way, hasLine && styles.line, pressed && styles.pressed]}
    >
      <QVImage source={icon} tintColor={themeValue('$primaryColor')} style={{ size: 26 }} />
      <Text style={styles.label}>{label}</Text>
    </Pressable>
  );
}

const styles = createStyles({
  ways: { flexDirection: 'row' },
  way: { flex: 1, alignItems: 'center', gap: 8, paddingVertical: 16, paddingHorizontal: 8 },
  line: { borderStartWidth: 1, borderColor: '$gray6' },
  pressed: { backgroundColor: '$gray8' },
  label: { fontSize: '$12n', lineHeight: 22, textAlign: 'center' },
});
