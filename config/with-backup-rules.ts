import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import {
  AndroidConfig,
  type ConfigPlugin,
  withAndroidManifest,
  withDangerousMod,
  withPlugins,
} from 'expo/config-plugins';

/** expo-task-manager stores the geofence here, and its centre is the user's last position. */
const EXCLUDE = '<exclude domain="sharedpref" path="TaskManagerModule.xml" />';

const RESOURCES = {
  // Since Android 12
  data_extraction_rules: `<data-extraction-rules>
  <cloud-backup>${EXCLUDE}</cloud-backup>
  <device-transfer>${EXCLUDE}</device-transfer>
</data-extraction-rules>
`,
  // Before
  full_backup_content: `<full-backup-content>${EXCLUDE}</full-backup-content>\n`,
};

const withResources: ConfigPlugin = (config) =>
  withDangerousMod(config, [
    'android',
    (project) => {
      const folder = join(project.modRequest.platformProjectRoot, 'app/src/main/res/xml');
      mkdirSync(folder, { recursive: true });
      for (const [name, content] of Object.entries(RESOURCES))
        writeFileSync(join(folder, `${name}.xml`), content);
      return project;
    },
  ]);

const withAttributes: ConfigPlugin = (config) =>
  withAndroidManifest(config, (project) => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(project.modResults);
    Object.assign(application.$, {
      'android:dataExtractionRules': '@xml/data_extraction_rules',
      'android:fullBackupContent': '@xml/full_backup_content',
    });
    return project;
  });

/** A backup brings the saved places to a new phone, but not where the user was. */
const withBackupRules: ConfigPlugin = (config) => withPlugins(config, [withResources, withAttributes]);

export default withBackupRules;
