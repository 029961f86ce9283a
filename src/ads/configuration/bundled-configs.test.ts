const build = vi.hoisted(() => ({ appVariant: undefined as string | undefined }));
vi.mock('@packages/platform/build-extras', async (importOriginal) => {
  const { getBuildExtras } = await importOriginal<typeof import('@packages/platform/build-extras')>();
  return { getBuildExtras: () => ({ ...getBuildExtras(), ...build }) };
});

it.each([
  ['production', false],
  ['dogfood', false],
  [undefined, false],
  ['development', true],
])('the lane %s ships a document with debug logging and overlay: %s', async (appVariant, isDebug) => {
  build.appVariant = appVariant;
  vi.resetModules();
  const { BUNDLED_CONFIGS } = await import('./bundled-configs');
  expect(BUNDLED_CONFIGS.android).toMatchObject({
    otel_logging_enabled: isDebug,
    enable_debug_info_overlay: isDebug,
  });
});
