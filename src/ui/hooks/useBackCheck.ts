import { useNavigation, usePreventRemove } from '@react-navigation/native';

/** Asks who goes back from a form. What else closes it, such as a message, waits for no answer. */
export function useBackCheck(hasChanges: boolean, ask: (leave: () => void) => void): void {
  const navigation = useNavigation();
  usePreventRemove(hasChanges, ({ data: { action } }) => {
    const leave = () => navigation.dispatch(action);
    const isWayBack = action.type === 'GO_BACK' || (action.type === 'POP' && action.source !== undefined);
    if (isWayBack) ask(leave);
    else leave();
  });
}
