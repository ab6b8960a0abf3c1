import { Children, Fragment, isValidElement, type ReactNode } from 'react';
import { ScrollView, View } from 'react-native';

import { popToTop } from '#/core/navigation';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { StepFrame } from '#/ui/frame/StepFrame';
import { useGrown } from '#/ui/hooks/useGrown';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { EmptySection } from '#/ui/status/EmptySection';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { orderStyles } from './orderStyles';

/** A screen of cards that scroll above its buttons. */
export function Page({ actions, children }: { actions?: ReactNode; children: ReactNode }) {
  return (
    <View style={[orderStyles.screen, styles.margins]}>
      <StepFrame actions={actions}>
        <View style={[orderStyles.column, styles.content]}>{children}</View>
      </StepFrame>
    </View>
  );
}

type FailedProps = {
  icon: IconName;
  title: string;
  text?: string;
  /** Without one, the only way leads to the menu. */
  onRetry?: () => void;
};

/** What a step of an order shows in place of itself when it can't go on. */
export function Failed({ onRetry, ...message }: FailedProps) {
  return (
    <ScrollView style={orderStyles.screen} contentContainerStyle={styles.whole}>
      <EmptySection {...message} />
      <View style={styles.ways}>
        {onRetry && <QVButton label={t('connectionFailedRetry')} onPress={onRetry} />}
        <QVButton secondary={onRetry !== undefined} label={t('backToMenu')} onPress={popToTop} />
      </View>
    </ScrollView>
  );
}

export function Heading({ text, hint }: { text: string; hint?: string }) {
  return (
    <View>
      <Text accessibilityRole="header" style={orderStyles.heading}>
        {text}
      </Text>
      {hint ? <Text style={orderStyles.text}>{hint}</Text> : null}
    </View>
  );
}

/** A thin line stands between its children. */
export function Lined({ children }: { children: ReactNode }) {
  return Children.toArray(children)
    .filter(isValidElement)
    .map((child, index) => (
      <Fragment key={child.key}>
        {index > 0 && <View style={styles.line} />}
        {child}
      </Fragment>
    ));
}

type FactProps = { label?: string; value?: string; note?: string; isTotal?: boolean };

export function Fact({ label, value, note, isTotal }: FactProps) {
  const minWidth = useGrown(65);
  return (
    <View accessible style={styles.fact}>
      <View style={styles.label}>
        <Text style={isTotal ? orderStyles.title : orderStyles.text}>{label}</Text>
        {note ? <Text style={orderStyles.small}>{note}</Text> : null}
      </View>
      <Text
        style={[isTotal ? orderStyles.strong : [orderStyles.text, styles.dark], styles.value, { minWidth }]}
      >
        {value}
      </Text>
    </View>
  );
}

/** The laboratory's branch; nothing for an order without tests. */
export function branchFact() {
  const branch = Constants.userDataForLabOrder?.selectedBranch;
  return branch && <Fact label={t('branchName')} value={branch.name} />;
}

/** An icon on its tinted square, with a title and what else there is to say. */
export function IconRow({ icon, title, children }: { icon: IconName; title: string; children?: ReactNode }) {
  return (
    <View style={[orderStyles.row, styles.iconRow]}>
      <View style={styles.tile}>
        <QVImage source={icon} tintColor={themeValue('$primaryColor')} style={orderStyles.icon} />
      </View>
      <View style={orderStyles.grow}>
        <Text style={orderStyles.title}>{title}</Text>
        {children}
      </View>
    </View>
  );
}

export function RadioMark({ isChosen }: { isChosen: boolean }) {
  return (
    <QVImage
      source={isChosen ? 'ic_radio_selected_new' : 'ic_radio_unchecked'}
      tintColor={themeValue(isChosen ? '$primaryColor' : '$gray4')}
      style={orderStyles.icon}
    />
  );
}

export function Problem({ text }: { text: string }) {
  return (
    <AnnouncedText accessibilityRole="alert" style={orderStyles.error}>
      {text}
    </AnnouncedText>
  );
}

const styles = createStyles({
  margins: { paddingHorizontal: 20 },
  content: { paddingTop: 16 },
  whole: { flexGrow: 1 },
  ways: { gap: 12, padding: 20, paddingBottom: 36 },
  line: { height: 1, backgroundColor: '$gray6' },
  fact: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 16 },
  label: { maxWidth: '60%' },
  value: { flex: 1, textAlign: '$reverseTextAlign' },
  dark: { color: '$gray1' },
  iconRow: { flexGrow: 1, flexShrink: 1 },
  tile: { padding: 10, borderRadius: 12, backgroundColor: '$componentBackground' },
});
