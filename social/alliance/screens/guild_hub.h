// The player's own alliance: what it has for its members, and who they are.
#pragma once
#include <array>

#include "social/alliance/guild_modules.h"
#include "social/alliance/screens/guild_member_list.h"

namespace Zal {

class GuildHub : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  static constexpr size_t COUNT = static_cast<size_t>(GuildModulePlace::Count);

  void OnCreated() override;
  void OnEnabled() override;
  void PlaceModules();
  void PlaceWidgets(float top);
  void Refresh();
  void ShowFacts();
  Engine::Routine ShowModule(std::function<void()> open);

  Engine::Ref<GuildIcon> _icon;
  Engine::Ref<Engine::Text> _name, _facts;
  Engine::Ref<Engine::Button> _profileButton;
  std::array<Engine::Ref<Engine::Button>, COUNT> _buttons;
  std::array<Engine::Ref<CallToActionNotification>, COUNT> _badges;
  std::vector<Engine::Ref<Engine::RectTransform>> _widgets;
  Engine::Ref<GuildMemberList> _members;
  Engine::RoutineHandle _module;  // runs while one of them covers the page
};

}  // namespace Zal
