package com.example.tavelin.staff;

import android.app.NotificationManager;
import android.content.Context;
import android.content.Intent;
import android.content.SharedPreferences;
import cn.jpush.android.api.JPushInterface;
import cn.jpush.android.api.NotificationMessage;
import cn.jpush.android.service.JPushMessageReceiver;

/** What the push service tells of, whether the app runs or not. */
public class PushReceiver extends JPushMessageReceiver {

    /** The alias of a phone whose user has left */
    private static final String NOBODY = "";

    /** Sets the alias, or deletes it together with the notifications that stand on the phone. */
    static void setAlias(Context context, String alias) {
        kept(context).edit().putString("alias", alias == null ? NOBODY : alias).apply();
        if (alias == null) clearNotifications(context);
        tellAlias(context);
    }

    /** Each connection tells it anew, as the push service hears nothing without a network, or from a phone that it doesn't know yet. */
    private static void tellAlias(Context context) {
        String alias = wantedAlias(context);
        if (alias == null || JPushInterface.getRegistrationID(context).isEmpty()) return;
        if (alias.equals(NOBODY)) JPushInterface.deleteAlias(context, 0);
        else JPushInterface.setAlias(context, 0, alias);
    }

    private static String wantedAlias(Context context) {
        return kept(context).getString("alias", null);
    }

    private static SharedPreferences kept(Context context) {
        return context.getSharedPreferences("push", Context.MODE_PRIVATE);
    }

    private static void clearNotifications(Context context) {
        context.getSystemService(NotificationManager.class).cancelAll();
    }

    @Override
    public void onRegister(Context context, String registrationId) {
        tellAlias(context);
    }

    @Override
    public void onConnected(Context context, boolean isConnected) {
        if (isConnected) tellAlias(context);
    }

    @Override
    public void onNotifyMessageArrived(Context context, NotificationMessage message) {
        // What was on its way to somebody who has left isn't for the next one.
        if (NOBODY.equals(wantedAlias(context))) clearNotifications(context);
        else if (PushPlugin.running != null) PushPlugin.running.tellOfArrival();
    }

    @Override
    public void onNotifyMessageOpened(Context context, NotificationMessage message) {
        PushPlugin.openedExtras.set(message.notificationExtras);
        context.startActivity(new Intent(context, MainActivity.class).setFlags(Intent.FLAG_ACTIVITY_NEW_TASK));
    }
}
