// The catalogue of the web store, where the game's items are sold, too. The game reads it, and keeps it with the others.
#pragma once
#include "base/liveops/glimra_event.h"
#include "data/records/record.h"

namespace Zal {

struct XsollaCatalogItem : Orvex::GlimraObject {
  std::string SKU;  // by which the web store knows the item

  void Describe(Fields& fields) override { fields("sku", SKU); }
};

struct XsollaCatalogEvent : Orvex::GlimraEvent {
  std::vector<Ptr<XsollaCatalogItem>> Catalog;

  std::string GetDescription() const override { return "An event to configure Xsolla catalog"; }
  void Describe(Fields& fields) override { fields("xsolla_catalog", Catalog); }
};

}  // namespace Zal
