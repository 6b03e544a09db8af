/*
 * Reads the reminders of the notification manager and finds one by its number.
 */
#include "data/records/settings/notification_manager_config.h"

#include <algorithm>

namespace Zal {

void NotificationManagerConfigEntry::Describe(Fields& fields) {
  fields("id", NotificationId);
  fields("del", DelayInMilliseconds);
  fields("txt", LocalizedTextId);
}

// Searching from the back lets a later entry override an earlier one of the same number. The
// result points into Entries, so it doesn't outlive a change to that vector.
const NotificationManagerConfigEntry* NotificationManagerConfig::Find(int32_t notificationId) const {
  const auto entry = std::find_if(
      Entries.rbegin(), Entries.rend(),
      [&](const NotificationManagerConfigEntry& one) { return one.NotificationId == notificationId; });
  return entry == Entries.rend() ? nullptr : &*entry;
}

void NotificationManagerConfig::Describe(Fields& fields) { fields("ent", Entries); }

}  // namespace Zal
