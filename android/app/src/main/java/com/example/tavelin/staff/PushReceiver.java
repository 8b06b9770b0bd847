package com.example.tavelin.staff;

import android.content.Context;
import android.content.Intent;
import cn.jpush.android.api.JPushInterface;
import cn.jpush.android.api.NotificationMessage;
import cn.jpush.android.service.JPushMessageReceiver;

/** What the push service tells of, whether the app runs or not. */
public class PushReceiver extends JPushMessageReceiver {

    private static String wantedAlias;

    /** Sets the alias, or deletes it. A phone that the push service doesn't know yet gets it once it is registered. */
    static void setAlias(Context context, String alias) {
        wantedAlias = alias;
        if (JPushInterface.getRegistrationID(context).isEmpty()) return;
        if (alias == null) JPushInterface.deleteAlias(context, 0);
        else JPushInterface.setAlias(context, 0, alias);
    }

    @Override
    public void onRegister(Context context, String registrationId) {
        if (wantedAlias != null) setAlias(context, wantedAlias);
    }

    @Override
    public void onNotifyMessageArrived(Context context, NotificationMessage message) {
        if (PushPlugin.running != null) PushPlugin.running.tellOfArrival();
    }

    @Override
    public void onNotifyMessageOpened(Context context, NotificationMessage message) {
        PushPlugin.openedExtras.set(message.notificationExtras);
        context.startActivity(new Intent(context, MainActivity.class).setFlags(Intent.FLAG_ACTIVITY_NEW_TASK));
    }
}
