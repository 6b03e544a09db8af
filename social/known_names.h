// Names and badges for lists of players: those that are known at once, and the others as soon as they come, which
// EventDelegate::ChatMissingInfoFetched says. Main thread only.
#pragma once
#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "commands/social/gamer_info.h"
#include "core/singleton/singleton.h"
#include "engine/tasks/task.h"

namespace Zal {

class KnownNames : public Singleton<KnownNames> {
 public:
  // Without its "#" and digits. Empty until it has come.
  std::string Of(int64_t account);
  // Of his badge, which comes with the name.
  int64_t IconOf(int64_t account);

 private:
  // None until it has come.
  std::optional<GamerInfo> Find(int64_t account);
  static Engine::Task<> Fetch();

  std::map<int64_t, GamerInfo> _known;
  std::set<int64_t> _missing;
  bool _isFetching = false;
};

}  // namespace Zal
