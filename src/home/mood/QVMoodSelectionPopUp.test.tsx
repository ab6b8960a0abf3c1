/*
 * Walks through the mood sheet once, including a step back, and compares the stored entry and the
 * tracked event with what was pressed.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { TextInput } from 'react-native';

import { pass, speak, tracked } from '#/testing/app';
import { press, show } from '#/testing/screen';
import { homeEmojisData, storedMood } from './moods';
import { showMoodSelection } from './QVMoodSelectionPopUp';

// At 2000 ms the sheet has already turned to the handed-over mood; at 500 ms the carousel isn't
// even there, and confirming has to pick that mood by itself.
test.each([2000, 500])(
  'going on after %i ms and back keeps the mood and the reason, empties the note and takes a new date',
  async (wait) => {
    speak('en');
    await show();
    act(() => showMoodSelection('Home Banner', { selectedItem: homeEmojisData[3] }));
    await pass(wait);
    await press('Continue');
    await press('Games');
    await press('Sleep');
    fireEvent.changeText(screen.UNSAFE_getByType(TextInput), 'A long night');
    await press('Back');
    await press('Continue');
    // The minute that passes next would show in the entry if the date were taken at saving.
    const confirmedAt = new Date().toISOString();
    await pass(60_000);
    await press('Continue');

    expect(await storedMood()).toEqual({
      moodItem: homeEmojisData[3],
      dateAdded: confirmedAt,
      note: '',
      reason: { reasonIcon: 'ic_mood_sleep', reasonLbl: 'moodReasonSleep' },
    });
    expect(tracked('Mood Logged')).toMatchObject([{ mood: 'Sad', reason: 'moodReasonSleep' }]);
    expect(tracked('Mood Logged')[0]).not.toHaveProperty('note');
  },
);
