// Remembers, across restarts, which version of the game data the device holds, and which build stored it.
#pragma once
#include <cstdint>
#include <string>

#include "engine/core/ptr.h"
#include "net/runtime/preferences.h"

namespace Zal {

class OnlineOptionCache {
 public:
  OnlineOptionCache();

  // 0 when there is none.
  int64_t GetOnlineOptionsCachedVersion() const { return _store->TryGet<int64_t>(OO_VERSION).value_or(0); }
  // Empty when there is none.
  std::string GetCachedGameVersion() const { return _store->TryGet<std::string>(GAME_VERSION).value_or(""); }
  void SaveOnlineOptionsCache(int64_t onlineOptionVersion, const std::string& gameVersion);
  void ClearOnlineOptionsCache();

 private:
  static constexpr const char* OO_VERSION = "ver";
  static constexpr const char* GAME_VERSION = "GameVersion";
  const Engine::Ptr<OrvexNet::Preferences> _store;
};

}  // namespace Zal
