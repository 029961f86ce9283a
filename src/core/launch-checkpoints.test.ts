/*
 * Checks the launch checkpoints through the calls they leave in the fake phone's log.
 */
import { markLaunchCheckpoint } from './launch-checkpoints';

it('records each checkpoint once, with its details', () => {
  markLaunchCheckpoint('location_permission_resolved', { status: 'granted', can_ask_again: true });
  markLaunchCheckpoint('location_permission_resolved', { status: 'denied' });
  markLaunchCheckpoint('first_visible_weather_rendered');

  const log = globalThis.phone!.log;
  // The "denied" call adds nothing, because its name is already marked.
  expect(log.map((entry) => entry.call)).toEqual(['addBreadcrumb', 'addBreadcrumb', 'addSessionProperty']);
  expect(JSON.stringify(log[0])).toMatch(
    /launch\.location_permission_resolved \+\d+ms status=granted can_ask_again=true"/,
  );
  // Breadcrumb and session property must carry the same elapsed time.
  const elapsed = /\+(\d+)ms/.exec(JSON.stringify(log[1]))![1];
  expect(JSON.stringify(log[2])).toContain(`"${elapsed}"`);
});
