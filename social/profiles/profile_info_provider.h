// Short profiles of other players: their level, title, team and badges. Each is kept for an hour, except for the
// player's own. All who are asked for in one frame share a request. Main thread only.
//
//   const Ptr<ShortProfileInfo> profile = co_await ProfileInfoProvider::Get(account);  // none for nobody, or without an answer
#pragma once
#include <map>
#include <optional>
#include <vector>

#include "commands/social/profile_messages.h"
#include "core/singleton/singleton.h"
#include "engine/tasks/task.h"

namespace Zal {

class ProfileInfoProvider : public Singleton<ProfileInfoProvider> {
 public:
  static Engine::Task<Ptr<ShortProfileInfo>> Get(int64_t account);

 private:
  using Profiles = std::map<int64_t, Ptr<ShortProfileInfo>>;
  static Engine::Task<Profiles> FetchMissing();

  Profiles _known;
  std::vector<int64_t> _missing;                                      // whom the next request asks for
  std::map<int64_t, std::optional<Engine::Task<Profiles>>> _fetches;  // the last one for each
};

}  // namespace Zal
