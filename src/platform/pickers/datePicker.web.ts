import type { ComponentType } from 'react';

import type { DateDialog, DateWheelProps } from './datePicker';

export type { DateDialog, DateLimits, DateMode, DateWheelProps } from './datePicker';

// A browser's own date field speaks the browser's language, not the app's.
export const PhoneDateWheel: ComponentType<DateWheelProps> | undefined = undefined;
export const openDateDialog: ((dialog: DateDialog) => void) | undefined = undefined;
export function closeDateDialog(): void {}
