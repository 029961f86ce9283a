import { emitZALog, ZALog } from './diagnostics';

it('delivers entries at or above the minimum level to every handler, even after one throws', () => {
  const messages: string[] = [];
  ZALog.addHandler(() => {
    throw new Error('broken handler');
  });
  const stop = ZALog.addHandler(({ message }) => messages.push(message));
  const report = () => {
    for (const level of ['debug', 'warning', 'error'] as const)
      emitZALog({ level, tag: 'test', message: level });
  };

  report();
  ZALog.setMinLevel('warning');
  report();
  stop();
  stop();
  report();
  expect(messages).toEqual(['debug', 'warning', 'error', 'warning', 'error']);
});
