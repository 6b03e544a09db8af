// Tells the leader of an alliance what has become of the name that he has asked for: it is celebrated, or he chooses another
// one. Of a description he only hears when it is refused. There once, and in every scene; it waits until he is on the map or
// among people.
#pragma once
#include "core/singleton/component_singleton.h"
#include "events/main_menu_scene.h"
#include "social/alliance/guild_provider.h"

namespace Zal {

class GuildCelebration : public ComponentSingleton<GuildCelebration> {
 public:
  // Also when he hasn't been there while it was decided. As the main menu opens, it waits for its turn among the steps.
  void LookAtNews();
  // He has just read it elsewhere.
  void ForgetNews();
  // He has sent one, and may leave before it is decided; or he knows how it ended.
  void AwaitDescription();
  void ForgetDescription();

 private:
  using Status = OrvexNet::AliasInformation::Status;

  void OnCreated() override;
  void OnChanged();
  void LookAtName();
  bool CanShow() const;
  void LookAtDescription();
  Engine::Routine TellOfDescription();

  std::optional<Status> _last;  // none until the player's alliance is known
  bool _isNews = false;
  bool _isMenuOpening = false;
  Engine::RoutineHandle _description;
  MainMenuScene _page = MainMenuScene::Radar;
};

}  // namespace Zal
