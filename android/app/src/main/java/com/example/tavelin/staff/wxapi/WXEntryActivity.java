package com.example.tavelin.staff.wxapi;

import ee.forgr.plugin.capacitor_wechat.WechatResponseActivity;

/** WeChat answers to a class of this name. */
public class WXEntryActivity extends WechatResponseActivity {}
