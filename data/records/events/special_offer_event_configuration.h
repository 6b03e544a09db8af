// Layouts for special offers. The store has its own, and doesn't use these.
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
