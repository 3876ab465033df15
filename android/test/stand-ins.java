// Stand-ins for what the game's activity uses of Android. They write down what is asked of them. Each package line begins
// a file of its own.
package android;
public class Log {
    public static void say(Object... words) {
        System.out.println(String.join(" ", java.util.Arrays.stream(words).map(String::valueOf).toList()));
    }
}

package android.os;
public class Bundle {}

package android.os;
public class Build {
    public static class VERSION { public static int SDK_INT = 34; }
}

package android.os;
public class VibrationEffect {
    String text;
    public static VibrationEffect createOneShot(long milliseconds, int amplitude) {
        VibrationEffect effect = new VibrationEffect();
        effect.text = milliseconds + " ms with " + amplitude;
        return effect;
    }
}

package android.os;
public class Vibrator {
    public void vibrate(VibrationEffect effect) { android.Log.say("vibrate", effect.text); }
    public void vibrate(long milliseconds) { android.Log.say("vibrate", milliseconds, "ms"); }
}

package android.net;
public class Uri {
    java.net.URI uri;
    public static Uri parse(String text) {
        Uri parsed = new Uri();
        parsed.uri = java.net.URI.create(text);
        return parsed;
    }
    public String getHost() { return uri.getHost(); }
    public String getPath() { return uri.getPath(); }
}

package android.content;
public class ActivityNotFoundException extends RuntimeException {}

package android.content;
public class Intent {
    String text;
    android.net.Uri uri;
    public Intent(String action, android.net.Uri uri) {
        text = action;
        this.uri = uri;
    }
}

package android.content.res;
public class AssetManager {
    public static java.util.zip.ZipFile apk;
    public java.io.InputStream open(String name) throws java.io.IOException {
        java.util.zip.ZipEntry entry = apk.getEntry("assets/" + name);
        if (entry == null) throw new java.io.FileNotFoundException(name);
        return apk.getInputStream(entry);
    }
}

package android.content;
public class Context {
    public android.content.res.AssetManager getAssets() { return new android.content.res.AssetManager(); }
    public void startActivity(Intent intent) {
        android.Log.say("start", intent.text);
        if (intent.uri.getHost() == null) throw new ActivityNotFoundException();
    }
}

package android.content;
public class ClipboardManager {
    public static String held;
    public CharSequence getText() { return held; }
}

package android.app;
public class Activity extends android.content.Context {
    protected void onCreate(android.os.Bundle state) {}
    protected void onPause() { android.Log.say("paused"); }
    protected void onResume() { android.Log.say("resumed"); }
    protected void onDestroy() { android.Log.say("destroyed"); }
    public void onWindowFocusChanged(boolean hasFocus) {}
    public void setContentView(android.view.View view) { view.parent = new android.view.ViewGroup(this); }
    public Object getSystemService(String name) {
        return name.equals("vibrator") ? new android.os.Vibrator() : name.equals("clipboard") ? new android.content.ClipboardManager() : null;
    }
    public void runOnUiThread(Runnable act) { act.run(); }
    public boolean moveTaskToBack(boolean always) { android.Log.say("behind the home screen"); return true; }
    public void finish() { android.Log.say("finish"); }
    public void recreate() { android.Log.say("begun anew"); }
}

package android.view;
public interface ViewParent {}

package android.view;
public class View {
    public ViewParent parent;
    final android.content.Context context;
    public View(android.content.Context context) { this.context = context; }
    public android.content.Context getContext() { return context; }
    public ViewParent getParent() { return parent; }
    public static int windowVisibility = 0;
    public int getWindowVisibility() { return windowVisibility; }
    public void setBackgroundColor(int colour) { android.Log.say("colour", Integer.toHexString(colour)); }
    public void setSystemUiVisibility(int flags) { android.Log.say("bars", Integer.toHexString(flags)); }
    public void setKeepScreenOn(boolean on) { android.Log.say("screen stays on:", on); }
}

package android.view;
public class ViewGroup extends View implements ViewParent {
    public ViewGroup(android.content.Context context) { super(context); }
    public void removeView(View view) { view.parent = null; }
}

package android.webkit;
public interface ValueCallback<T> { void onReceiveValue(T value); }

package android.webkit;
public interface WebResourceRequest { android.net.Uri getUrl(); }

package android.webkit;
public class WebResourceResponse {
    public String type;
    public java.io.InputStream content;
    public WebResourceResponse(String type, String encoding, java.io.InputStream content) {
        this.type = type;
        this.content = content;
    }
}

package android.webkit;
public class RenderProcessGoneDetail {}

package android.webkit;
public class WebViewClient {}

package android.webkit;
public class WebSettings {
    public void setJavaScriptEnabled(boolean on) { android.Log.say("JavaScript", on); }
    public void setDomStorageEnabled(boolean on) { android.Log.say("DOM storage", on); }
    public void setDatabaseEnabled(boolean on) { android.Log.say("database", on); }
    public void setUseWideViewPort(boolean on) { android.Log.say("the page's own width", on); }
    public void setMediaPlaybackRequiresUserGesture(boolean on) { android.Log.say("sound waits for a touch", on); }
}

package android.webkit;
public class WebView extends android.view.ViewGroup {
    public static WebView shown;
    public WebViewClient client;
    public Object phone;
    public WebView(android.content.Context context) {
        super(context);
        shown = this;
    }
    public WebSettings getSettings() { return new WebSettings(); }
    public void setWebViewClient(WebViewClient client) { this.client = client; }
    public void addJavascriptInterface(Object object, String name) {
        phone = object;
        android.Log.say("the page knows", name);
    }
    public void loadUrl(String address) { android.Log.say("load", address); }
    public void evaluateJavascript(String script, ValueCallback<String> answer) { android.Log.say("run", script); }
    public void onPause() { android.Log.say("page paused"); }
    public void onResume() { android.Log.say("page resumed"); }
    public void destroy() { android.Log.say("page destroyed,", parent == null ? "taken out before" : "still shown"); }
}

package org.quarnfell.game;
public class Play {
    static android.webkit.WebResourceRequest ask(String address) { return () -> android.net.Uri.parse(address); }

    // Arguments: the package and the folder of the page.
    public static void main(String[] arguments) throws Exception {
        android.content.res.AssetManager.apk = new java.util.zip.ZipFile(arguments[0]);
        MainActivity activity = new MainActivity();
        activity.onCreate(null);
        activity.onResume();
        activity.onWindowFocusChanged(true);

        android.Log.say("-- files");
        android.webkit.WebView web = android.webkit.WebView.shown;
        PageClient client = (PageClient) web.client;
        java.util.Set<String> types = new java.util.TreeSet<>();
        java.nio.file.Path page = java.nio.file.Path.of(arguments[1]);
        for (java.nio.file.Path file : java.nio.file.Files.walk(page).filter(java.nio.file.Files::isRegularFile).toList()) {
            String name = page.relativize(file).toString();
            var answer = client.shouldInterceptRequest(web, ask("https://quarnfell.example/" + name));
            boolean isWhole = java.util.Arrays.equals(answer.content.readAllBytes(), java.nio.file.Files.readAllBytes(file));
            types.add(name.substring(name.lastIndexOf('.')) + " " + answer.type + (isWhole ? "" : ", but " + name + " is another"));
        }
        for (String type : types) android.Log.say(type);
        android.Log.say("missing:", client.shouldInterceptRequest(web, ask("https://quarnfell.example/missing.js")));
        android.Log.say("a server's:", client.shouldInterceptRequest(web, ask("https://server.example/index.html")));

        android.Log.say("-- opened by the page");
        for (String address : new String[] {"https://quarnfell.example/index.html", "https://other.example/", "mailto:a@other.example"})
            android.Log.say(client.shouldOverrideUrlLoading(web, ask(address)) ? "elsewhere" : "here");

        android.Log.say("-- asked by the page");
        activity.vibrate(60, 200);
        android.os.Build.VERSION.SDK_INT = 25;
        activity.vibrate(60, 200);
        activity.keepAwake(true);
        activity.keepAwake(false);
        android.Log.say("clipboard", activity.clipboard());
        android.content.ClipboardManager.held = "SUPPER";
        android.Log.say("clipboard", activity.clipboard());

        android.Log.say("-- back");
        activity.onBackPressed();
        for (String answer : new String[] {"true", "false", "null"}) {
            android.Log.say("answer", answer);
            activity.onReceiveValue(answer);
        }

        android.Log.say("-- the page's process has ended");
        for (int visibility : new int[] {0, 8}) {  // seen, and in the background
            android.view.View.windowVisibility = visibility;
            android.Log.say(client.onRenderProcessGone(web, null) ? "the app goes on" : "the app ends");
        }

        android.Log.say("-- leaving");
        activity.onPause();
        activity.close();
        activity.onDestroy();
    }
}
