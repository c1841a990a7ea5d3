
import android.app.AlertDialog;
import android.content.Intent;
import android.graphics.Rect;
import android.os.Build;
import android.os.Bundle;
import android.view.Gravity;
import android.view.View;
import android.view.ViewGroup;
import android.view.WindowManager;
import android.widget.PopupWindow;
import androidx.core.view.ViewCompat;
import androidx.core.view.WindowInsetsCompat;
import com.capacitorjs.plugins.splashscreen.SplashScreenPlugin;
import com.getcapacitor.BridgeActivity;
import com.getcapacitor.JSObject;
import com.getcapacitor.PluginCall;
import ee.forgr.capacitor.social.login.GoogleProvider;
import ee.forgr.capacitor.social.login.ModifiedMainActivityForSocialLoginPlugin;
import ee.forgr.capacitor.social.login.SocialLoginPlugin;
import java.util.regex.Matcher;
import java.util.regex.Pattern;

/**
 * Does what the plugins leave to the app: ignores messages and links that were opened before, asks the user to update
 * an old web view, measures the keyboard, and receives Google's response to a sign-in.
 */
public class MainActivity extends BridgeActivity implements ModifiedMainActivityForSocialLoginPlugin {

    /** The first version in which all pages work. Before version 108, the app shows nothing, or only its logo. */
    private static final int OLDEST_WEB_VIEW = 110;

    /** The bottom of the screen without a keyboard, and the height of the page that is covered now, both in pixels. */
    private int floor;
    private int covered;
    private PopupWindow ruler;

    /**
     * If the user returns through the list of recent apps after Android has ended the app, Android passes the old
     * intent again: a message or link that the user opened long ago. This intent is dropped. New messages and links
     * arrive separately.
     */
    @Override
    protected void onCreate(Bundle savedState) {
        boolean isFromRecentApps = (getIntent().getFlags() & Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0;
        if (isFromRecentApps || savedState != null) setIntent(new Intent(Intent.ACTION_MAIN));
        super.onCreate(savedState);
    }

    /**
     * Measures the keyboard, which covers the page. Before Android 11, the system doesn't tell the page's window how
     * high the keyboard is, but it shortens other windows that ask for it. Therefore, an invisible window without width
     * is used to measure the height. Since Android 11, a plugin reports the height, but only when the keyboard opens.
     */
    @Override
    protected void load() {
        super.load();
        checkWebView();
        View screen = getWindow().getDecorView();
        if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.R) {
            screen.getViewTreeObserver().addOnGlobalLayoutListener(() -> followKeyboard(screen));
            return;
        }
        View content = new View(this);
        content.getViewTreeObserver().addOnGlobalLayoutListener(() -> measureKeyboard(content));
        ruler = new PopupWindow(content, 0, ViewGroup.LayoutParams.MATCH_PARENT);
        ruler.setSoftInputMode(WindowManager.LayoutParams.SOFT_INPUT_ADJUST_RESIZE);
        ruler.setInputMethodMode(PopupWindow.INPUT_METHOD_NEEDED);
        screen.post(() -> {
            // the window is gone if the user has left the app by now
            if (screen.getWindowToken() != null) ruler.showAtLocation(screen, Gravity.NO_GRAVITY, 0, 0);
        });
    }

    /** Asks the user to update a web view that is too old. The store updates it separately from Android and the app. */
    private void checkWebView() {
        String browser = getBridge().getWebView().getSettings().getUserAgentString();
        Matcher version = Pattern.compile("Chrome/(\\d+)").matcher(browser);
        if (!version.find() || Integer.parseInt(version.group(1)) >= OLDEST_WEB_VIEW) return;
        hideLaunchScreen();
        new AlertDialog.Builder(this)
            .setMessage("Supaya Velunda bisa tampil, update dulu Chrome dan Android System WebView di Play Store ya.")
            .setPositiveButton("Oke", null)
            .show();
    }

    /** Hides the launch screen. Otherwise, it covers everything for 15 seconds if the page can't start and hide it. */
    private void hideLaunchScreen() {
        String name = "SplashScreen";
        PluginCall call = new PluginCall(null, name, PluginCall.CALLBACK_ID_DANGLING, "hide", new JSObject()) {
            @Override
            public void resolve() {}
        };
        if (getBridge().getPlugin(name).getInstance() instanceof SplashScreenPlugin plugin) plugin.hide(call);
    }

    /** Notices when the open keyboard changes its height, for example to show a search for emojis. */
    private void followKeyboard(View screen) {
        WindowInsetsCompat insets = ViewCompat.getRootWindowInsets(screen);
        if (insets != null) reportKeyboard(insets.getInsets(WindowInsetsCompat.Type.ime()).bottom);
    }

    private void measureKeyboard(View content) {
        Rect free = new Rect();
        content.getWindowVisibleDisplayFrame(free);
        floor = Math.max(floor, free.bottom);
        View page = getBridge().getWebView();
        int[] corner = new int[2];
        page.getLocationOnScreen(corner);
        reportKeyboard(free.bottom < floor ? Math.max(0, corner[1] + page.getHeight() - free.bottom) : 0);
    }

    private void reportKeyboard(int nowCovered) {
        if (nowCovered == covered) return;
        covered = nowCovered;
        int height = Math.round(covered / getResources().getDisplayMetrics().density);
        getBridge().triggerWindowJSEvent(
            height > 0 ? "keyboardWillShow" : "keyboardWillHide",
            "{ 'keyboardHeight': " + height + " }"
        );
    }

    @Override
    public void onDestroy() {
        if (ruler != null) ruler.dismiss();
        super.onDestroy();
    }

    /**
     * Passes Google's response to the sign-in plugin after Google has asked for the user's consent. Otherwise, the
     * sign-in would wait forever.
     */
    @Override
    public void onActivityResult(int requestCode, int resultCode, Intent data) {
        super.onActivityResult(requestCode, resultCode, data);
        boolean isGoogle =
            requestCode >= GoogleProvider.REQUEST_AUTHORIZE_GOOGLE_MIN &&
            requestCode < GoogleProvider.REQUEST_AUTHORIZE_GOOGLE_MAX;
        if (isGoogle && getBridge().getPlugin("SocialLogin").getInstance() instanceof SocialLoginPlugin plugin) {
            plugin.handleGoogleLoginIntent(requestCode, data);
        }
    }

    @Override
    public void IHaveModifiedTheMainActivityForTheUseWithSocialLoginPlugin() {}
}
