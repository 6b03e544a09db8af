#include "net/runtime/language_information.h"

#include "net/runtime/device_information.h"

namespace OrvexNet {

LanguageInformation::LanguageInformation(const Engine::Ptr<PlatformInformation>& platform)
    : _deviceLanguage(platform->Language) {}

void LanguageInformation::UpdateLanguage(std::optional<OrvexNet::Language> language) {
  if (language && language == _language) return;
  _language = language;
  RaisePropertyChanged("Language");
}

OrvexNet::Language LanguageInformation::GetLanguage() const {
  const OrvexNet::Language language = _language.value_or(_deviceLanguage);
  return LanguageHelper::IsSupported(language) ? language : Language::English;
}

}  // namespace OrvexNet
