# The WeChat plugin asks for a pod of this name. Its maker's own is a bare library, which Swift can't import and
# simulators on Apple chips can't run. The same SDK as an XCFramework takes its place.
Pod::Spec.new do |s|
  s.name = 'WechatOpenSDK'
  s.version = '2.0.5'
  s.summary = "WeChat's SDK as an XCFramework"
  s.homepage = 'https://open.weixin.qq.com'
  s.license = 'Copyright'
  s.author = 'Tencent'
  s.source = { :path => '.' }
  s.dependency 'WechatOpenSDK-XCFramework', '~> 2.0'
end
