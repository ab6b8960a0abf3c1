import {
  Button,
  Dimensions,
  InputAccessoryView,
  Keyboard,
  type KeyboardEvent,
  Platform,
  TextInput,
  View,
} from 'react-native';

/** iOS tells as the keyboard starts to move, Android only once it has moved. */
const [SHOWN, HIDDEN] =
  Platform.OS === 'ios'
    ? (['keyboardWillShow', 'keyboardWillHide'] as const)
    : (['keyboardDidShow', 'keyboardDidHide'] as const);

/** Tells the keyboard's height whenever it opens or closes; 0 is closed. Returns the end of the subscription. */
export function onKeyboardHeight(listener: (height: number) => void): () => void {
  const subscriptions = [
    Keyboard.addListener(SHOWN, (event) => listener(coveredHeight(event))),
    Keyboard.addListener(HIDDEN, () => listener(0)),
  ];
  return () => {
    for (const subscription of subscriptions) subscription.remove();
  };
}

/** The app also draws behind Android's navigation bar, which the keyboard's own height leaves out. */
function coveredHeight({ endCoordinates: { height, screenY } }: KeyboardEvent): number {
  return Platform.OS === 'android' ? Math.max(height, Dimensions.get('window').height - screenY) : height;
}

/** Tells where on the screen the field with the focus begins and ends. A browser keeps it in sight by itself. */
export function measureFocusedField(listener: (top: number, bottom: number) => void): void {
  TextInput.State.currentlyFocusedInput()?.measureInWindow((_x, y, _width, height) =>
    listener(y, y + height),
  );
}

/** The bar over the keyboard, for iPhones: their number pads have no key that closes them. */
export function KeyboardBar({ id, doneLabel }: { id: string; doneLabel: string }) {
  if (Platform.OS !== 'ios') return null;
  return (
    <InputAccessoryView nativeID={id} backgroundColor="#F3F3F4">
      <View style={{ direction: 'ltr', alignItems: 'flex-end', paddingHorizontal: 8 }}>
        <Button title={doneLabel} onPress={Keyboard.dismiss} />
      </View>
    </InputAccessoryView>
  );
}
