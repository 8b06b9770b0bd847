package com.example.tavelin.staff;

import android.Manifest;
import android.os.Build;
import cn.jpush.android.api.JPushInterface;
import com.getcapacitor.JSObject;
import com.getcapacitor.PermissionState;
import com.getcapacitor.Plugin;
import com.getcapacitor.PluginCall;
import com.getcapacitor.PluginMethod;
import com.getcapacitor.annotation.CapacitorPlugin;
import com.getcapacitor.annotation.Permission;
import com.getcapacitor.annotation.PermissionCallback;
import java.util.concurrent.atomic.AtomicReference;

/** The Android side of src/platform/push.ts. */
@CapacitorPlugin(
    name = "Push",
    permissions = @Permission(alias = PushPlugin.NOTIFICATIONS, strings = Manifest.permission.POST_NOTIFICATIONS)
)
public class PushPlugin extends Plugin {

    static final String NOTIFICATIONS = "notifications";

    /** What the notification that the user has just tapped carries. Another app on the phone may have made it up. */
    static final AtomicReference<String> openedExtras = new AtomicReference<>();

    /** The running app, if any, for the receiver, which Android creates on its own. */
    static PushPlugin running;

    @Override
    public void load() {
        running = this;
    }

    @Override
    protected void handleOnDestroy() {
        // Android may have started the next one already.
        if (running == this) running = null;
    }

    @Override
    protected void handleOnResume() {
        String extras = openedExtras.getAndSet(null);
        if (extras != null) notifyListeners("opened", new JSObject().put("extras", extras), true);
    }

    @PluginMethod
    public void setAlias(PluginCall call) {
        if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.TIRAMISU && getPermissionState(NOTIFICATIONS) == PermissionState.PROMPT) {
            requestPermissionForAlias(NOTIFICATIONS, call, "register");
        } else {
            register(call);
        }
    }

    @PermissionCallback
    private void register(PluginCall call) {
        // Only now, as the SDK may not start before the user has agreed to the privacy policy at the login.
        JPushInterface.init(getContext());
        PushReceiver.setAlias(getContext(), call.getString("alias"));
        call.resolve();
    }

    @PluginMethod
    public void deleteAlias(PluginCall call) {
        PushReceiver.setAlias(getContext(), null);
        call.resolve();
    }

    void tellOfArrival() {
        notifyListeners("received", new JSObject());
    }
}
