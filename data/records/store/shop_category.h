// The parts of the store's page, to which links, offers and buttons lead.
#pragma once
#include "data/framework/record.h"
#include "ui/forward.h"

namespace Zal {

enum class ShopCategory : int32_t {
  Top,
  SpecialOffer,
  Incubator,
  HardCash,
  SoftCash,
  AEP,
  Gears,
  AEPResetToken,
  Brawl,
  Ftci
};
EnumerationNames NamesOf(ShopCategory);

}  // namespace Zal
