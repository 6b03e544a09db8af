// The hints and questions that the player never wants to see again. It is kept on the device. Main thread
// only.
//
//   if (!DontShowAgainCache::HasEntry(DontShowAgainCache::GENERIC_DNA_INFO)) ShowInformation();
#pragma once
#include <string_view>

namespace Zal {

struct DontShowAgainCache {
  static constexpr std::string_view OMEGA_STAT_AUTO_ASSIGN_TOGGLE_CONFIRM = "osaatc";
  static constexpr std::string_view OMEGA_STAT_LEAVE_CONFIRM = "oslc";
  static constexpr std::string_view GENERIC_DNA_INFO = "gdi";
  static constexpr std::string_view GENERIC_DNA_CONVERSION_CANCEL = "gdcc";
  static constexpr std::string_view ARENA_INFO_FIRST_TIME = "aift";
  static constexpr std::string_view ARENA_INFO_ELITE_ARENA = "area";
  static constexpr std::string_view PLAYER_ROSTER_IS_CAPPED = "pric";

  static bool HasEntry(std::string_view id);
  static void SetEntry(std::string_view id);
  static void RemoveEntry(std::string_view id);
};

}  // namespace Zal
