// Tells the leader of an alliance what has become of the name that he has asked for: it is celebrated, or he chooses another
// one. There once, and in every scene; it waits until he is on the map or among people.
#pragma once
#include "core/singleton/component_singleton.h"
#include "engine/core/listeners.h"
#include "events/main_menu_scene.h"
#include "social/alliance/guild_provider.h"

namespace Zal {

class GuildCelebration : public ComponentSingleton<GuildCelebration> {
 public:
  void Describe(Engine::Fields&) override {}
  // Also when he hasn't been there while it was decided.
  void LookAtName();
  // He has just read it elsewhere.
  void ForgetNews();

 private:
  using Status = OrvexNet::AliasInformation::Status;

  void OnCreated() override;
  void OnShutDown() override { _listeners.Clear(); }
  void OnChanged();
  void OnPageSelected(MainMenuScene page);
  bool CanShow() const;

  std::optional<Status> _last;  // none until the player's alliance is known
  bool _isNews = false;
  MainMenuScene _page = MainMenuScene::Radar;
  Engine::Listeners _listeners;
};

}  // namespace Zal
