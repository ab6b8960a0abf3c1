Pod::Spec.new do |s|
  s.name = 'ScreenAtEar'
  s.version = '1.0.0'
  s.summary = 'Switches the screen off at the ear'
  s.license = 'Proprietary'
  s.author = 'Qelvora'
  s.homepage = 'https://example.com'
  s.platforms = { :ios => '16.4' }
  s.swift_version = '5.9'
  s.source = { :path => '.' }
  s.static_framework = true
  s.dependency 'ExpoModulesCore'
  s.source_files = '**/*.swift'
end
