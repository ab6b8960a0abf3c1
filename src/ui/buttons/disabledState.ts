/**
 * Tells screen readers that a control is off while it still hears presses. In the browser a `Pressable`
 * overwrites the first of the two.
 */
export function disabledState(disabled: boolean) {
  return { 'aria-disabled': disabled, accessibilityDisabled: disabled };
}
