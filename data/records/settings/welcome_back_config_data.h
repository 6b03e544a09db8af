// How many days pass until players who come back are welcomed with each part again.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct WelcomeBackConfigData : Record {
  static constexpr std::string_view CONFIG_KEY = "WELCOMEBACK_CFG";

  int32_t GiftCooldown = 0;
  int32_t OfferCalendarCooldown = 0;
  int32_t DailyLoginCooldown = 0;
  int32_t NewsRecapCooldown = 0;
  int32_t NewsGuideCooldown = 0;
  int32_t ReturnerPassCooldown = 0;

  void Describe(Fields& fields) override;
};
using WelcomeBackConfigDataWrapper = AuthoredObjectWrapper<WelcomeBackConfigData>;

}  // namespace Zal
