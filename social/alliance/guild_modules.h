// What members find in their alliance's hub, such as its chat. Each is a feature's own, which brings it with one line in its
// setup.cpp:
//
//   DefineGuildModule(world, GuildModulePlace::Chat, {.TextKey = "IDS_CHAT",
//                                                     .Badges = {CallToActionId::Chat},
//                                                     .Open = &PopupGuildChat::Open});
#pragma once
#include <functional>
#include <map>

#include "engine/interface/button.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"
#include "ui/widgets/badges/call_to_action_notification.h"

namespace Zal {

// From left to right. A new one has its names in guild_hub.cpp, too.
enum class GuildModulePlace { Chat, Gifts, Missions, Sanctuaries, Championship, Count };

struct GuildModule {
  std::string TextKey;
  std::vector<CallToActionId> Badges = {};
  std::function<void()> Open;
  std::function<bool()> IsThere = [] { return true; };  // for this player
};

struct GuildModules {
  std::map<GuildModulePlace, GuildModule> ByPlace;
  struct Widget {
    Engine::Component& (*Make)(Engine::SceneObject& parent);
    Engine::Vector2 Size;
    std::function<bool()> IsThere;  // for this player
  };
  std::vector<Widget> Widgets;
};

inline void DefineGuildModule(Engine::World& world, GuildModulePlace place, GuildModule module) {
  world.Get<GuildModules>().ByPlace[place] = std::move(module);
}

// One that shows more than a button, below the buttons: side by side, as far as there is room.
template <class Widget>
void DefineGuildWidget(
    Engine::World& world, Engine::Vector2 size, std::function<bool()> isThere = [] { return true; }) {
  world.Get<GuildModules>().Widgets.push_back({[](Engine::SceneObject& parent) -> Engine::Component& {
                                                 return Engine::Instantiate(Engine::Template<Widget>(),
                                                                            &parent);
                                               },
                                               size, std::move(isThere)});
}

}  // namespace Zal
