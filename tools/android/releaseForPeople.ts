import { type ConfigPlugin, withAppBuildGradle } from 'expo/config-plugins';

/** A release build needs its own signing key and version, otherwise Gradle stops. */
const withReleaseForPeople: ConfigPlugin = (config) =>
  withAppBuildGradle(config, (project) => {
    const line = "apply from: '../../tools/android/release.gradle'";
    const { contents } = project.modResults;
    if (!contents.includes(line)) project.modResults.contents = `${contents}\n${line}\n`;
    return project;
  });

export default withReleaseForPeople;
