// The layouts of the store's offers, where its own don't do.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct SpecialOfferEventConfiguration : Record {
  static constexpr std::string_view CONFIG_KEY = "SPEC_OFF_EVENT_CFG";

  TemplateLink PrefabSmallOffer, PrefabBigOffer;
  TemplateLink PrefabWelcomeBackExclusiveOffer, PrefabWelcomeBackFreeOffer;

  void Describe(Fields& fields) override;
};
using SpecialOfferEventConfigurationWrapper = AuthoredObjectWrapper<SpecialOfferEventConfiguration>;

}  // namespace Zal
