// Which files of texts the game loads, and the countries that players choose from.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct LocalizationData : Record {
  static constexpr std::string_view CONFIG_KEY = "LOC_DATA";

  std::vector<std::string> FilePrefixes;  // when there are any, they replace the packaged configuration's
  std::string MainLocalizationPrefix;

  void Describe(Fields& fields) override;
};
using LocalizationDataWrapper = AuthoredObjectWrapper<LocalizationData>;

struct CountryEntry : Record {
  std::string LocId;     // the key of the country's name
  std::string Iso31661;  // its three-letter code

  void Describe(Fields& fields) override;
};

struct CountryCode : Record {
  static constexpr std::string_view CONFIG_KEY = "COUNTRY_CODE";

  std::vector<CountryEntry> Countries;

  void Describe(Fields& fields) override;
};
using CountryCodeWrapper = AuthoredObjectWrapper<CountryCode>;

}  // namespace Zal
