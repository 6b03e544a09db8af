// When friends and members of the player's alliance were last there. It is asked once for each, and again
// when the line was away; meanwhile it follows who goes. There once, and in every scene; main thread only.
#pragma once
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "core/singleton/component_singleton.h"
#include "engine/tasks/task.h"
#include "social/presence/presence_status.h"

namespace Zal {

class LastLoginProvider : public ComponentSingleton<LastLoginProvider> {
 public:
  // Such as "Online 3d ago"; empty when nobody knows it.
  std::string Describe(int64_t account) const;
  std::optional<int64_t> GetLastLogin(int64_t account) const;
  // Of those who aren't known yet. Changed says that there is something new.
  static Engine::Task<> Request(std::vector<int64_t> accounts);
  Engine::Event<> Changed;

  // As players read times that have passed, in days at least.
  static std::string Format(int64_t lastLogin);

 private:
  void OnEnabled() override;
  static Engine::Task<> Fetch(std::vector<int64_t> accounts);

  std::map<int64_t, int64_t> _logins;
};

// What somebody does, or when he was last there.
std::string DescribePresence(int64_t account, PresenceStatus presence);

}  // namespace Zal
