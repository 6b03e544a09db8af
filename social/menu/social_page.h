// The page of the main menu where players find one another. Each of its tabs is a feature's own, which brings it with one
// line in its setup.cpp:
//
//   DefineSocialTab<FriendsPage>(world, SocialTab::Friendlist, {"IDS_FRIENDS", {CallToActionId::Friend}});
//
// The tab's component fills the room below the tabs, and is there while its tab is chosen: OnEnabled brings it up to date.
// EventDelegate::FireOpenSocialTab(tab) leads here from any page of the main menu.
#pragma once
#include <array>
#include <map>

#include "engine/interface/image.h"
#include "engine/interface/rect_transform.h"
#include "engine/interface/toggle.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"
#include "events/main_menu_scene.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/shell/ui_canvas.h"
#include "ui/widgets/badges/call_to_action_notification.h"
#include "ui/widgets/tab_group.h"

namespace Zal {

struct SocialTabLabel {
  const char* TextKey;
  std::vector<CallToActionId> Badges = {};
  bool IsForChildren = true;
  const char* Switch = "";  // by which the server takes it away
};

struct SocialTabs {
  struct Definition {
    SocialTabLabel Label;
    Engine::Component& (*Make)(Engine::SceneObject& room);
  };
  std::map<SocialTab, Definition> ByTab;
};

template <class Page>
void DefineSocialTab(Engine::World& world, SocialTab tab, SocialTabLabel label) {
  world.Get<SocialTabs>().ByTab.insert_or_assign(
      tab, SocialTabs::Definition{std::move(label), [](Engine::SceneObject& room) -> Engine::Component& {
                                    return Engine::Instantiate(Engine::Template<Page>(), &room);
                                  }});
}

// Hears where the player wants to go as long as the game runs: on a small device, his page is only loaded when he comes there.
class WayToSocialTab : public Engine::Component {
  void OnCreated() override;
};

class SocialPage : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  static constexpr size_t COUNT = 3;

  void OnCreated() override;
  void OnEnabled() override;
  void OnSceneSelected(MainMenuScene scene, const std::string& entryPoint);

  bool _isOpen = false;
  Engine::Ref<UiCanvas> _canvas;
  Engine::Ref<Engine::Image> _background;
  Engine::Ref<TabGroup<SocialTab>> _tabs;
  std::array<Engine::Ref<Engine::Toggle>, COUNT> _toggles;
  std::array<Engine::Ref<CallToActionNotification>, COUNT> _badges;
  Engine::Ref<Engine::RectTransform> _room;
};

}  // namespace Zal
