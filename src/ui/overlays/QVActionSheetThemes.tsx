import { type ReactNode, use } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { type ActionSheetItem, QVActionSheetContext } from './QVActionSheet';
import { QVActionSheetButton } from './QVActionSheetButton';

/** A list of rows, or the caller's own view. */
export function QVActionSheetThemeDefault() {
  const { title, showUploadDisclaimer, customView, buttons } = use(QVActionSheetContext);
  return (
    <>
      {title ? (
        <Text accessibilityRole="header" style={[styles.title, styles.rowsTitle]}>
          {title}
        </Text>
      ) : null}
      {showUploadDisclaimer && <Text style={styles.disclaimer}>{t('uploadQADisclaimer')}</Text>}
      {customView}
      {buttons.map((item, index) => (
        <QVActionSheetButton key={keyOf(item, index)} item={item} />
      ))}
    </>
  );
}

/** A card with its buttons under each other. */
export function QVActionSheetTheme1() {
  const { buttons, innerHide } = use(QVActionSheetContext);
  return (
    <Card>
      {buttons.map((item, index) => (
        <QVButton
          key={keyOf(item, index)}
          label={item.label}
          secondary={item.secondary}
          onPress={() => item.action?.(innerHide)}
        />
      ))}
    </Card>
  );
}

/** A centred card whose buttons can have icons and can stand in one row. */
export function QVActionSheetTheme2() {
  const { icon, iconTintColor, buttons, verticalButtons, innerHide } = use(QVActionSheetContext);
  const share = `${Math.floor(100 / Math.max(buttons.length, 1)) - 2}%` as const;
  return (
    <Card centered iconTint={iconTintColor ?? themeValue('$teal1')} spaceAbove={icon ? 50 : 28}>
      <View style={verticalButtons ? styles.column : styles.row}>
        {buttons.map((item, index) => (
          <View key={keyOf(item, index)} style={!verticalButtons && { width: share }}>
            {item.icon ? (
              <IconRow item={item} filled />
            ) : (
              <QVButton
                label={item.label}
                secondary={item.secondary}
                disablePressedEffect
                onPress={() => item.action?.(innerHide)}
              />
            )}
          </View>
        ))}
      </View>
    </Card>
  );
}

/** A question with its two answers side by side. */
export function QVActionSheetTheme3() {
  const { buttons, innerHide } = use(QVActionSheetContext);
  const width = useWindowDimensions().width / 2 - 40;
  return (
    <Card>
      <View style={styles.row}>
        {buttons.map((item, index) => (
          <QVButton
            key={keyOf(item, index)}
            label={item.label}
            secondary={item.secondary}
            oldStyle={!item.secondary}
            onPress={() => item.action?.(innerHide)}
            containerStyle={[styles.answer, { width }]}
            labelStyle={styles.regularLabel}
          />
        ))}
      </View>
    </Card>
  );
}

/** A card whose choices are plain rows with icons. */
export function QVActionSheetTheme4() {
  const { buttons, innerHide } = use(QVActionSheetContext);
  return (
    <Card>
      {buttons.map((item, index) =>
        item.icon ? (
          <IconRow key={keyOf(item, index)} item={item} />
        ) : (
          <QVButton
            key={keyOf(item, index)}
            label={item.label}
            secondary={item.secondary}
            disablePressedEffect
            onPress={() => item.action?.(innerHide)}
            labelStyle={[styles.regularLabel, styles.smallLabel]}
          />
        ),
      )}
    </Card>
  );
}

type CardProps = { children: ReactNode; centered?: boolean; iconTint?: string; spaceAbove?: number };

function Card({ children, centered, iconTint, spaceAbove = 28 }: CardProps) {
  const { icon, iconSize, title, body, align } = use(QVActionSheetContext);
  const textAlign = centered ? 'center' : align;
  const alignSelf = textAlign === 'center' ? 'center' : 'flex-start';
  return (
    <View style={[styles.card, { paddingTop: spaceAbove - HANDLE_HEIGHT }]}>
      {icon ? (
        <View style={{ alignSelf }}>
          <QVImage source={icon} tintColor={iconTint} style={iconSize ?? styles.icon} />
        </View>
      ) : null}
      {title ? (
        <Text
          testID="action_sheet_title"
          accessibilityRole="header"
          style={[styles.title, textAlign && { textAlign }]}
        >
          {title}
        </Text>
      ) : null}
      {body ? (
        <Text testID="action_sheet_body" style={[styles.body, textAlign && { textAlign }]}>
          {body}
        </Text>
      ) : null}
      <View style={styles.choices}>{children}</View>
    </View>
  );
}

function IconRow({ item, filled = false }: { item: ActionSheetItem; filled?: boolean }) {
  const { innerHide } = use(QVActionSheetContext);
  return (
    <Pressable
      testID="action_sheet_btn1"
      accessibilityRole="button"
      accessibilityLabel={item.label}
      onPress={() => item.action?.(innerHide)}
      style={({ pressed }) => [
        styles.iconRow,
        filled && styles.filledRow,
        item.showBorderBottom && styles.underlined,
        pressed && styles.pressed,
      ]}
    >
      <QVImage source={item.icon} tintColor={filled ? 'white' : '#18A8AA'} style={styles.rowIcon} />
      <Text style={[styles.rowLabel, filled && styles.filledLabel]}>{item.label}</Text>
    </Pressable>
  );
}

/** The items of a shown sheet never move. */
function keyOf(item: ActionSheetItem, index: number): string {
  return item.testID ?? `${index}`;
}

/** The strip at the top of a panel by which it is dragged away; it is part of the space above the content. */
export const HANDLE_HEIGHT = 20;

const styles = createStyles({
  title: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  rowsTitle: { paddingHorizontal: 16, paddingBottom: 12, textAlign: 'center' },
  disclaimer: {
    paddingHorizontal: 16,
    paddingBottom: 12,
    color: '$red4',
    fontSize: '$12n',
    textAlign: 'center',
  },
  card: { paddingHorizontal: 20, paddingBottom: 20 },
  icon: { width: 72, height: 69, marginBottom: 16 },
  body: { marginTop: 8, color: '$gray2', fontSize: '$14n', lineHeight: 26 },
  choices: { marginTop: 24, gap: 12 },
  column: { gap: 12 },
  row: { flexDirection: 'row', justifyContent: 'space-between' },
  answer: { minHeight: 48, borderRadius: 7 },
  regularLabel: { fontFamily: '$fontRegularNew' },
  smallLabel: { fontSize: '$14n' },
  iconRow: { minHeight: 52, flexDirection: 'row', alignItems: 'center', gap: 12, borderRadius: 12 },
  filledRow: { justifyContent: 'center', paddingHorizontal: 16, backgroundColor: '$primaryColor' },
  underlined: { borderRadius: 0, borderBottomWidth: 1, borderColor: '$gray6' },
  pressed: { opacity: 0.7 },
  rowIcon: { width: 20, height: 20 },
  rowLabel: { flexShrink: 1, fontSize: '$14n' },
  filledLabel: { color: 'white', fontFamily: '$fontBoldNew' },
});
