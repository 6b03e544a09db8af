// What the device tells an absent player, by the numbers of its reminders (features/notifications/reminders.h).
#pragma once
#include "base/values/units_of_time.h"
#include "data/records/record.h"

namespace Zal {

struct NotificationManagerConfigEntry : Record {
  // How long after the player has declined he may be asked again whether he wants any.
  static constexpr int32_t ASK_PUSH_NOTIFICATION = std::numeric_limits<int32_t>::min();
  static constexpr int64_t SHORTEST_DELAY = Orvex::MS_PER_MINUTE;

  int32_t NotificationId = 2;
  int64_t DelayInMilliseconds = SHORTEST_DELAY;  // it doesn't come earlier
  std::string LocalizedTextId;

  void Describe(Fields& fields) override;
};

struct NotificationManagerConfig : Record {
  static constexpr const char* GUID = "notification_manager_config";
  std::vector<NotificationManagerConfigEntry> Entries;

  // The last one of a number counts. None for one that isn't listed.
  const NotificationManagerConfigEntry* Find(int32_t notificationId) const;

  void Describe(Fields& fields) override;
};

}  // namespace Zal
