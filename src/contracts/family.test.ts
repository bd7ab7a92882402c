/*
 * Checks which profile edits are refused, and with what message.
 */
import { updateSelfRequestSchema } from './family';
import { issuesOf } from './issuesOf';

/**
 * The text before the colon is the field's path. It is empty here because the rule concerns the
 * whole edit, not one field.
 */
const quietRule = ': Тихие часы задаются обеими границами или полным сбросом (null, null)';

// An unknown key such as `nickname` is dropped before the rules run, so that edit counts as empty.
test.each([
  [{}, [': Передайте хотя бы одно поле профиля']],
  [{ nickname: 'Аня' }, [': Передайте хотя бы одно поле профиля']],
  [{ timezoneSource: 'device' }, [': timezoneSource передаётся вместе с timezone']],
  [{ timezoneSource: 'family', timezone: 'Europe/Moscow' }, ['timezoneSource: invalid_value']],
  [{ quietHoursStartMinute: 1320, quietHoursEndMinute: 420 }, []],
  [{ quietHoursStartMinute: null, quietHoursEndMinute: null }, []],
  [{ quietHoursStartMinute: 1320 }, [quietRule]],
  [{ quietHoursStartMinute: null, quietHoursEndMinute: 420 }, [quietRule]],
])('validation of the profile edit %o', (edit, issues) => {
  expect(issuesOf(updateSelfRequestSchema, edit)).toEqual(issues);
});
