
import android.content.Intent;
import android.graphics.Rect;
import android.os.Build;
import android.os.Bundle;
import android.view.Gravity;
import android.view.View;
import android.view.ViewGroup;
import android.view.WindowManager;
import android.widget.PopupWindow;
import com.getcapacitor.BridgeActivity;
import ee.forgr.capacitor.social.login.GoogleProvider;
import ee.forgr.capacitor.social.login.ModifiedMainActivityForSocialLoginPlugin;
import ee.forgr.capacitor.social.login.SocialLoginPlugin;

/** Does what the plugins leave to the app: it forgets old messages, measures old keyboards and takes Google's answers. */
public class MainActivity extends BridgeActivity implements ModifiedMainActivityForSocialLoginPlugin {

    /** Where the screen ended when no keyboard was on it, and how much of the page is covered now. In pixels. */
    private int floor;
    private int covered;
    private PopupWindow ruler;

    /**
     * Whoever comes back by the list of recent apps after Android has ended this one is handed what opened it at first: a
     * message or a link that he has followed long ago. A new one arrives by itself.
     */
    @Override
    protected void onCreate(Bundle savedState) {
        boolean isFromRecentApps = (getIntent().getFlags() & Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0;
        if (isFromRecentApps || savedState != null) setIntent(new Intent(Intent.ACTION_MAIN));
        super.onCreate(savedState);
    }

    /**
     * The keyboard lies over the page, and before Android 11 nobody tells a window about that. But the system shortens
     * other windows that ask for it, so one without width serves as a ruler.
     */
    @Override
    protected void load() {
        super.load();
        if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.R) return;
        View content = new View(this);
        content.getViewTreeObserver().addOnGlobalLayoutListener(() -> measureKeyboard(content));
        ruler = new PopupWindow(content, 0, ViewGroup.LayoutParams.MATCH_PARENT);
        ruler.setSoftInputMode(WindowManager.LayoutParams.SOFT_INPUT_ADJUST_RESIZE);
        ruler.setInputMethodMode(PopupWindow.INPUT_METHOD_NEEDED);
        View screen = getWindow().getDecorView();
        screen.post(() -> {
            // who has left by now has no window any more
            if (screen.getWindowToken() != null) ruler.showAtLocation(screen, Gravity.NO_GRAVITY, 0, 0);
        });
    }

    private void measureKeyboard(View content) {
        Rect free = new Rect();
        content.getWindowVisibleDisplayFrame(free);
        floor = Math.max(floor, free.bottom);
        View page = getBridge().getWebView();
        int[] corner = new int[2];
        page.getLocationOnScreen(corner);
        int nowCovered = free.bottom < floor ? Math.max(0, corner[1] + page.getHeight() - free.bottom) : 0;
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

    /** When Google asks for the user's consent, its answer arrives here. Without it the sign-in would wait for ever. */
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
