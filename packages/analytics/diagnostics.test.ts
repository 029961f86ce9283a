import { emitZALog, ZALog } from './diagnostics';

it('entries of the wanted levels reach every handler, also after one that fails', () => {
  const heard: string[] = [];
  ZALog.addHandler(() => {
    throw new Error('broken handler');
  });
  const stop = ZALog.addHandler(({ message }) => heard.push(message));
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
  expect(heard).toEqual(['debug', 'warning', 'error', 'warning', 'error']);
});
