// Knows the country that the player is in, as the status service sees the connection, and answers what is
// meant for some countries only. Main thread only.
#pragma once
#include <string>
#include <vector>

#include "core/singleton/component_singleton.h"

namespace Zal {

class CountryCodeManager final : public ComponentSingleton<CountryCodeManager> {
 public:
  // Two capital letters; empty until the country is known.
  const std::string& CountryCode() const { return _countryCode; }
  bool HasCountryCode() const { return !_countryCode.empty(); }
  // Reads it anew, as happens with each connection. A failed read keeps the code.
  void LoadCountryCode();

  // Whether the country is on a list: codes with commas between them, or code by code. An empty list lets all
  // through, and every list lets a country through that isn't known yet.
  bool CheckCountryCode(const std::string& whiteList) const;
  bool CheckCountryCode(const std::vector<std::string>& countries) const;

  // From the table of countries that players choose from; empty for what it doesn't hold.
  static std::string GetCountryCodeAtIndex(int32_t index);
  static std::string GetCountryNameWithCode(const std::string& iso31661Code);

 protected:
  void OnCreated() override;

 private:
  std::string _countryCode;
};

}  // namespace Zal
