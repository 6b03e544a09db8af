// Short profiles of other players: their level, title, team and badges. Each is kept for an hour, except for the
// player's own. Main thread only.
//
//   const Ptr<ShortProfileInfo> profile = co_await ProfileInfoProvider::Get(account);  // none for nobody, or without an answer
#pragma once
#include <map>

#include "commands/social/profile_messages.h"
#include "core/singleton/singleton.h"
#include "engine/tasks/task.h"

namespace Zal {

class ProfileInfoProvider : public Singleton<ProfileInfoProvider> {
 public:
  static Engine::Task<Ptr<ShortProfileInfo>> Get(int64_t account);

 private:
  std::map<int64_t, Ptr<ShortProfileInfo>> _known;
};

}  // namespace Zal
