// Knows under which names players are shown. Main thread only.
#pragma once
#include <vector>

#include "commands/social/gamer_info.h"
#include "core/singleton/singleton.h"
#include "engine/core/event.h"
#include "engine/tasks/task.h"

namespace Zal {

class GamerIdProvider : public Singleton<GamerIdProvider> {
 public:
  static constexpr char TAG_SEPARATOR = '#';

  // The name without its "#" and digits; "Guest" for somebody who has none.
  static std::string GetPseudoFromGamerId(const std::string& gamerId);
  // The rest of it, with the "#".
  static std::string GetTagFromGamerId(const std::string& gamerId);

  // The player's own, under his account. Without a name until the server has told it, which OwnChanged says.
  GamerInfos GetMyGamerInfo() const;
  Engine::Event<> OwnChanged;
  Engine::Task<> FetchMyGamerInfo();
  // Those of others. Who isn't known, or can't be asked for, has none.
  Engine::Task<GamerInfos> GetGamerIds(std::vector<int64_t> accounts) const;
  // The name of the player or of another one, without its "#" and digits. Empty for somebody who isn't known.
  Engine::Task<std::string> GetPseudo(int64_t account) const;

 private:
  GamerInfo _own;
};

}  // namespace Zal
