// Has the device follow the topics that the server names for the player, which change with his alliance, and tells the
// server by which token it is reached. Topics wait until the device has one. Children get no push messages. There once,
// and in every scene.
#pragma once
#include <string>
#include <vector>

#include "core/singleton/component_singleton.h"
#include "engine/scene/routine.h"

namespace Zal {

class PushTopics : public ComponentSingleton<PushTopics> {
 public:
  // Leaves all topics, and asks the server anew.
  void Renew();

 private:
  void OnCreated() override;
  void OnNewSession();
  void OnTokenReceived(const std::string& token);
  void Follow(std::vector<std::string> topics);
  void FollowWanted() const;
  static Engine::Routine Register(std::string token);
  static Engine::Routine Fetch(PushTopics* self);

  std::vector<std::string> _wanted;
  Engine::RoutineHandle _fetching;
};

}  // namespace Zal
