import { type ConfigPlugin, withAppBuildGradle } from 'expo/config-plugins';

const APPLY = "apply from: '../../config/release.gradle'";

/** Lets the generated Gradle project apply our own script. */
const withReleaseScript: ConfigPlugin = (config) =>
  withAppBuildGradle(config, (project) => {
    const { modResults: script } = project;
    if (!script.contents.includes(APPLY)) script.contents += `\n${APPLY}\n`;
    return project;
  });

export default withReleaseScript;
