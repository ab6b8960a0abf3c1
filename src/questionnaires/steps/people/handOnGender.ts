import { Constants } from '#/core/settings/constants';
import type { Gender } from '#/ui/choices/QVGenderSelector';

/** Tells the step that completes the patient's facts which gender to start with. Without one it starts with none. */
export function handOnGender(gender?: Gender): void {
  Constants.gender = gender;
}
