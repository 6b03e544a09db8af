/*
 * Reads the cooldowns under keys that equal the members' names, so renaming a key breaks existing
 * data. One that is left out stays 0.
 */
#include "data/records/settings/welcome_back_config_data.h"

namespace Zal {

void WelcomeBackConfigData::Describe(Fields& fields) {
  fields("GiftCooldown", GiftCooldown);
  fields("OfferCalendarCooldown", OfferCalendarCooldown);
  fields("DailyLoginCooldown", DailyLoginCooldown);
  fields("NewsRecapCooldown", NewsRecapCooldown);
  fields("NewsGuideCooldown", NewsGuideCooldown);
  fields("ReturnerPassCooldown", ReturnerPassCooldown);
}

}  // namespace Zal
