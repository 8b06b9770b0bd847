package com.example.tavelin.staff;

import android.content.ActivityNotFoundException;
import android.content.Context;
import android.content.Intent;
import android.net.Uri;
import android.os.Build;
import android.os.PowerManager;
import android.provider.Settings;
import androidx.activity.result.ActivityResult;
import com.getcapacitor.JSObject;
import com.getcapacitor.Plugin;
import com.getcapacitor.PluginCall;
import com.getcapacitor.PluginMethod;
import com.getcapacitor.annotation.ActivityCallback;
import com.getcapacitor.annotation.CapacitorPlugin;

/** Opens what the user can set for this app. */
@CapacitorPlugin(name = "AppSettings")
public class AppSettingsPlugin extends Plugin {

    /** Where Xiaomi, Huawei, OPPO and vivo keep the list of apps that may start by themselves */
    private static final String[][] AUTO_START = {
        { "com.miui.securitycenter", "com.miui.permcenter.autostart.AutoStartManagementActivity" },
        { "com.huawei.systemmanager", "com.huawei.systemmanager.startupmgr.ui.StartupNormalAppListActivity" },
        { "com.coloros.safecenter", "com.coloros.safecenter.permission.startup.StartupAppListActivity" },
        { "com.vivo.permissionmanager", "com.vivo.permissionmanager.activity.BgStartUpManagerActivity" },
    };

    @PluginMethod
    public void open(PluginCall call) {
        getActivity().startActivity(new Intent(Settings.ACTION_APPLICATION_DETAILS_SETTINGS, app()));
        call.resolve();
    }

    @PluginMethod
    public void openAutoStart(PluginCall call) {
        for (String[] list : AUTO_START) {
            try {
                getActivity().startActivity(new Intent().setClassName(list[0], list[1]));
                call.resolve();
                return;
            } catch (ActivityNotFoundException | SecurityException another) {
                // Another maker's phone, or another version of its system
            }
        }
        open(call);
    }

    @PluginMethod
    public void exemptFromBatterySaving(PluginCall call) {
        if (isExempt()) {
            call.resolve(new JSObject().put("granted", false));
            return;
        }
        try {
            Intent question = new Intent(Settings.ACTION_REQUEST_IGNORE_BATTERY_OPTIMIZATIONS, app());
            startActivityForResult(call, question, "tellExemption");
        } catch (ActivityNotFoundException none) {
            call.resolve(new JSObject().put("granted", false));
        }
    }

    @ActivityCallback
    private void tellExemption(PluginCall call, ActivityResult result) {
        if (call != null) call.resolve(new JSObject().put("granted", isExempt()));
    }

    @PluginMethod
    public void getBrand(PluginCall call) {
        call.resolve(new JSObject().put("brand", Build.BRAND));
    }

    private boolean isExempt() {
        PowerManager power = (PowerManager) getContext().getSystemService(Context.POWER_SERVICE);
        return power.isIgnoringBatteryOptimizations(getContext().getPackageName());
    }

    private Uri app() {
        return Uri.fromParts("package", getContext().getPackageName(), null);
    }
}
