#include "data/records/creatures/localization_data.h"

namespace Zal {

void LocalizationData::Describe(Fields& fields) {
  fields("fipr", FilePrefixes);
  fields("malp", MainLocalizationPrefix);
}

void CountryEntry::Describe(Fields& fields) {
  fields("lcid", LocId);
  fields("isod", Iso31661);
}

void CountryCode::Describe(Fields& fields) { fields("cce", Countries); }

}  // namespace Zal
