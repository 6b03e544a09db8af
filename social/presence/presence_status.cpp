#include "social/presence/presence_status.h"

#include <algorithm>
#include <array>

#include "base/values/text.h"
#include "core/util/localize.h"

namespace Zal {

namespace {

constexpr std::array<const char*, 6> NETWORK_STRINGS = {"A", "B", "AFB", "RBI", "BL", "O"};

}  // namespace

std::string ToNetworkString(PresenceStatus status) { return NETWORK_STRINGS.at(static_cast<size_t>(status)); }

PresenceStatus PresenceFromNetworkString(const std::string& text) {
  const auto known = std::ranges::find_if(
      NETWORK_STRINGS, [&text](const char* name) { return Orvex::EqualsIgnoringCase(name, text); });
  return known == NETWORK_STRINGS.end() ? PresenceStatus::Offline
                                        : static_cast<PresenceStatus>(known - NETWORK_STRINGS.begin());
}

std::string DescribePresence(PresenceStatus status) {
  if (status == PresenceStatus::Offline)
    return "<color=#C3CFE0>" + Localize("IDS_OFFLINE_GENERIC") + "</color>";
  if (status == PresenceStatus::Battle)
    return "<color=#FFE07A>" + Localize("IDS_IN_BATTLE_GENERIC") + "</color>";
  if (IsBusy(status)) return "<color=#FFE07A>" + Localize("IDS_BUSY_GENERIC") + "</color>";
  return "<color=#8CFFA0>" + Localize("IDS_ONLINE_GENERIC") + "</color>";
}

}  // namespace Zal
