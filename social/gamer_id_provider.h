// Knows under which names players are shown. Main thread only.
#pragma once
#include "core/singleton/singleton.h"
#include "social/gamer_info.h"

namespace Zal {

class GamerIdProvider : public Singleton<GamerIdProvider> {
 public:
  static constexpr char TAG_SEPARATOR = '#';

  // The name without its "#" and digits; "Guest" for somebody who has none.
  static std::string GetPseudoFromGamerId(const std::string& gamerId);
  // The rest of it, with the "#".
  static std::string GetTagFromGamerId(const std::string& gamerId);

  // The player's own, under his account.
  GamerInfos GetMyGamerInfo() const;
};

}  // namespace Zal
