// Live events that change the store: an offer that is there for a while, and other sections.
#pragma once
#include "data/records/events/special_offer_object.h"

namespace Zal {

struct SpecialOfferEventV2 : Orvex::GlimraEvent {
  Ptr<SpecialOfferObject> SpecialOffer;

  std::string GetDescription() const override { return "A special offer of the store"; }
  void Describe(Fields& fields) override;
};

struct StoreConfigEventV2 : Orvex::GlimraEvent {
  Ptr<StoreConfigObject> ConfigToUse;

  StoreFront GetStoreFront() const { return ConfigToUse ? ConfigToUse->StoreFrontType : StoreFront::Base; }
  std::string GetDescription() const override { return "The sections that a store front has"; }
  void Describe(Fields& fields) override;
};

}  // namespace Zal
