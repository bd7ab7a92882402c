import { type ConfigPlugin, withAppBuildGradle } from 'expo/config-plugins';

/** A release that Gradle builds for people has its own key and version, or stops. */
const withReleaseForPeople: ConfigPlugin = (config) =>
  withAppBuildGradle(config, (project) => {
    const line = "apply from: '../../tools/android/release.gradle'";
    const { contents } = project.modResults;
    if (!contents.includes(line)) project.modResults.contents = `${contents}\n${line}\n`;
    return project;
  });

export default withReleaseForPeople;
