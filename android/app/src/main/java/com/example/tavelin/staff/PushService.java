package com.example.tavelin.staff;

import cn.jpush.android.service.JCommonService;

/** The push SDK wants a service of the app's own to live in. */
public class PushService extends JCommonService {}
