package com.example.tavelin.staff;

import android.Manifest;
import android.content.Intent;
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

/** The Android side of src/platform/push.ts. */
@CapacitorPlugin(
    name = "Push",
    permissions = @Permission(alias = PushPlugin.NOTIFICATIONS, strings = Manifest.permission.POST_NOTIFICATIONS)
)
public class PushPlugin extends Plugin {

    static final String NOTIFICATIONS = "notifications";
    static final String EXTRAS = "notificationExtras";

    /** The running app, if any, for the receiver, which Android creates on its own. */
    static PushPlugin running;

    @Override
    public void load() {
        running = this;
        tellIfOpenedBy(getActivity().getIntent());
    }

    @Override
    protected void handleOnDestroy() {
        running = null;
    }

    @Override
    protected void handleOnNewIntent(Intent intent) {
        tellIfOpenedBy(intent);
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

    private void tellIfOpenedBy(Intent intent) {
        String extras = intent.getStringExtra(EXTRAS);
        if (extras == null) return;
        intent.removeExtra(EXTRAS);
        notifyListeners("opened", new JSObject().put("extras", extras), true);
    }
}
