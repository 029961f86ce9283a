import { type ConfigPlugin, withMainActivity } from 'expo/config-plugins';

/** Code of Expo's project template, and what to insert before it. */
const INSERTIONS = [
  [
    '    super.onCreate(null)\n',
    `    // Recreated, restored, or reopened from Recents: the intent was handled when it first came.
    if (savedInstanceState != null || (intent.flags and Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0) {
      intent = Intent(Intent.ACTION_MAIN)
    }
`,
  ],
  [
    '  /**\n   * Returns the name of the main component',
    `  /** A link or a notification can arrive before React has loaded, which then reads the activity's intent. */
  override fun onNewIntent(intent: Intent) {
    setIntent(intent)
    super.onNewIntent(intent)
  }

`,
  ],
  ['import android.os.Build\n', 'import android.content.Intent\n'],
] as const;

function insert(source: string, [anchor, code]: (typeof INSERTIONS)[number]): string {
  if (source.includes(code)) return source; // From an earlier prebuild
  const parts = source.split(anchor);
  if (parts.length !== 2) {
    throw new Error(`with-fresh-intents: the template's MainActivity no longer has one "${anchor.trim()}"`);
  }
  return parts.join(code + anchor);
}

/**
 * React reads the launch link and the tapped notification from the activity's intent. Android hands a new activity its
 * old intent again, and leaves it to the activity to keep a new one.
 */
const withFreshIntents: ConfigPlugin = (config) =>
  withMainActivity(config, ({ modResults, ...rest }) => ({
    ...rest,
    modResults: { ...modResults, contents: INSERTIONS.reduce(insert, modResults.contents) },
  }));

export default withFreshIntents;
