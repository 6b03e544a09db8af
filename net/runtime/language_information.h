// The player's language. Announces "Language". Main thread only.
#pragma once
#include "base/support/notify_property_changed.h"
#include "engine/core/ptr.h"
#include "net/runtime/language.h"

namespace OrvexNet {

class PlatformInformation;

class LanguageInformation : public Orvex::NotifyPropertyChanged {
 public:
  explicit LanguageInformation(const Engine::Ptr<PlatformInformation>& platform);

  // That of the game's texts, once it is known.
  const std::optional<OrvexNet::Language>& Language() const { return _language; }
  OrvexNet::Language DeviceLanguage() const { return _deviceLanguage; }
  std::optional<CountryLanguageVariation> LanguageVariation() const { return std::nullopt; }
  void UpdateLanguage(std::optional<OrvexNet::Language> language);

  // The same, else the device's; English when the servers don't know the game in it.
  OrvexNet::Language GetLanguage() const;
  std::string_view GetISO639_1() const { return LanguageHelper::GetISO639_1(GetLanguage()); }
  std::string_view GetLanguageTag() const {
    return LanguageHelper::GetLanguageTag(GetLanguage(), LanguageVariation());
  }
  std::string_view GetLoginCountryCode() const {
    return LanguageHelper::GetLoginCountryCode(GetLanguage(), LanguageVariation());
  }

 private:
  std::optional<OrvexNet::Language> _language;
  const OrvexNet::Language _deviceLanguage;
};

}  // namespace OrvexNet
