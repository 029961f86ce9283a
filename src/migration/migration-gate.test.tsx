import { act, render } from '@testing-library/react';
import { StrictMode } from 'react';
import { useHasMigrated, useMigrationComplete, useMigrationResult } from '@/core/migration';
import { stubStore } from '@/core/storage/testing';
import { MigrationGate } from './migration-gate';

it('renders its children at once, and migrates once across remounts', async () => {
  const store = stubStore();
  vi.spyOn(console, 'log').mockImplementation(() => {});
  const states: unknown[] = [];
  function Reader() {
    states.push([useMigrationComplete(), useMigrationResult()?.ran, useHasMigrated()]);
    return null;
  }
  const start = async () => {
    states.length = 0;
    const { unmount } = render(
      <StrictMode>
        <MigrationGate>
          <Reader />
        </MigrationGate>
      </StrictMode>,
    );
    await act(async () => {});
    unmount();
    return [states[0], states.at(-1)];
  };
  const waitingThenDone = [
    [false, undefined, false],
    [true, true, false],
  ];

  expect(await start()).toEqual(waitingThenDone);
  expect(await start()).toEqual(waitingThenDone);
  expect(store.writes()).toEqual(['{"version":1}', '0']);

  render(<Reader />);
  expect(states.at(-1)).toEqual([true, undefined, false]);
});
