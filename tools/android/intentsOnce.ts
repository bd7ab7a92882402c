/*
 * Adds three pieces of Kotlin to the main activity while the native project is generated. Each
 * call of `insert` reads the contents that the one before it left, so the pieces add up in one
 * file. An imported class, two checks in `onCreate` and a whole `onNewIntent` method only work
 * together.
 */
import { CodeGenerator, type ConfigPlugin, withMainActivity } from 'expo/config-plugins';

const IMPORTS = `import android.content.Intent
import expo.modules.shareintent.ExpoShareIntentSingleton`;

const ON_CREATE = `    // Android keeps what first opened the app, and brings it along whenever the app comes back from
    // its card: a used invite, an old share. What is new arrives in onNewIntent.
    val cameFromHistory = intent.flags and Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY != 0
    if (savedInstanceState != null || cameFromHistory) intent = Intent(Intent.ACTION_MAIN)`;

const ON_NEW_INTENT = `  override fun onNewIntent(intent: Intent) {
    // Of a link React Native asks only later, once its own code runs.
    setIntent(intent)
    // Without a window the app is just starting: nobody hears of a share yet, so it is laid ready.
    if (intent.type != null && !window.decorView.isAttachedToWindow) {
      ExpoShareIntentSingleton.intent = intent
      ExpoShareIntentSingleton.isPending = true
    }
    super.onNewIntent(intent)
  }
`;

/**
 * The app gets each link, share or notification only once, even if Android has ended it and it is
 * reopened from the recent apps. The build stops if the generated file lacks one of the anchors.
 */
const withIntentsOnce: ConfigPlugin = (config) =>
  withMainActivity(config, (project) => {
    // The tag marks the inserted block, so that generating over an existing project replaces the
    // block and doesn't add it twice.
    const insert = (tag: string, newSrc: string, anchor: RegExp) => {
      const src = project.modResults.contents;
      const merged = CodeGenerator.mergeContents({
        src,
        newSrc,
        tag: `tamiro-${tag}`,
        anchor,
        offset: 0,
        comment: '//',
      });
      project.modResults.contents = merged.contents;
    };
    insert('imports', IMPORTS, /^import android\.os\.Bundle$/);
    insert(
      'new-intent',
      ON_NEW_INTENT,
      /^ {2}override fun onCreate\(savedInstanceState: Bundle\?\)/,
    );
    // Offset 0 puts the code above the matched line. The old intent has to be replaced before
    // `super.onCreate`, from which other code may already read it.
    insert('create', ON_CREATE, /^ {4}super\.onCreate\(/);
    return project;
  });

export default withIntentsOnce;
