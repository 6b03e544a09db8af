#include "social/menu/social_page.h"

#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "engine/interface/label.h"
#include "engine/interface/text.h"
#include "events/friend_events.h"
#include "events/game_state_events.h"
#include "events/shell_events.h"
#include "ui/main_menu/main_menu_pager.h"

namespace Zal {

namespace {

constexpr const char* ENTRY_POINT = "social_tab";  // of whoever is led to one of the tabs
constexpr float TOP = 180, HEIGHT = 100, SIDE = 36, GAP = 16, BOTTOM = 220;

// From left to right.
struct Place {
  SocialTab Tab;
  const char *Toggle, *Badge;
};
constexpr Place PLACES[] = {{SocialTab::Friendlist, "_friendsTab", "_friendsBadge"},
                            {SocialTab::Alliance, "_allianceTab", "_allianceBadge"},
                            {SocialTab::Referral, "_referralTab", "_referralBadge"}};

// Those that somebody has brought, that the server has left on, and that the player is old enough for.
std::map<SocialTab, SocialTabs::Definition> OfferedTabs() {
  auto tabs = Engine::World::Current().Get<SocialTabs>().ByTab;
  const RunningGame& game = RunningGame::Current();
  std::erase_if(tabs, [&game](const auto& tab) {
    const SocialTabLabel& label = tab.second.Label;
    return (game.IsChild() && !label.IsForChildren) || (*label.Switch && game.IsSwitchedOff(label.Switch));
  });
  return tabs;
}

}  // namespace

void WayToSocialTab::OnCreated() {
  _listeners.Add(EventDelegate::OnOpenSocialTab, [](SocialTab tab) {
    if (!OfferedTabs().contains(tab)) return;
    Navigation_Persistent_Datas::Instance().SocialTabToOpen = tab;
    if (ScrollRectSnap::IsValid())
      ScrollRectSnap::Instance().GoToScreen(MainMenuIndexes::SOCIAL_INDEX, ENTRY_POINT);
  });
}

void SocialPage::Describe(Engine::Fields& fields) {
  fields("_canvas", _canvas, Engine::OnSameObject{});
  fields("_tabs", _tabs, Engine::OnSameObject{});
  fields("_background", _background);
  for (size_t i = 0; i < COUNT; i++) {
    fields(PLACES[i].Toggle, _toggles[i]);
    fields(PLACES[i].Badge, _badges[i]);
  }
  fields("_room", _room);
}

void SocialPage::ArrangeTemplate() {
  _canvas->Canvas().SetSortingLayer("Menu");
  _room->Stretch();
  _room->SetOffsetMin({0, BOTTOM});
  _room->SetOffsetMax({0, -TOP - HEIGHT - GAP});
}

void SocialPage::OnCreated() {
  const auto defined = OfferedTabs();
  const auto count = static_cast<float>(defined.size());
  float number = 0;
  for (size_t i = 0; i < COUNT; i++) {
    const auto tab = defined.find(PLACES[i].Tab);
    _toggles[i]->Owner().SetActive(tab != defined.end());
    _badges[i]->Owner().SetActive(tab != defined.end());
    if (tab == defined.end()) continue;
    Engine::RectTransform& place = Engine::RectOf(*_toggles[i]);
    place.SetAnchors({number / count, 1}, {(number + 1) / count, 1});
    place.SetOffsetMin({number == 0 ? SIDE : GAP / 2, -TOP - HEIGHT});
    place.SetOffsetMax({number + 1 == count ? -SIDE : -GAP / 2, -TOP});
    number++;
    _badges[i]->PutOn(*_toggles[i], tab->second.Label.Badges);
    Engine::Component& page = tab->second.Make(_room->Owner());
    Engine::RectOf(page).Stretch();
    _tabs->AddTab(tab->first, *_toggles[i], page.Owner());
  }
  // Also while he is turning here.
  _listeners.Add(EventDelegate::OnOpenSocialTab, [this](SocialTab tab) {
    if (OfferedTabs().contains(tab)) _tabs->Select(tab);
  });
  _listeners.Add(EventDelegate::SceneSelected,
                 [this](MainMenuScene scene, bool, const std::string& entryPoint) {
                   OnSceneSelected(scene, entryPoint);
                 });
}

void SocialPage::OnEnabled() {
  const auto defined = OfferedTabs();
  for (size_t i = 0; i < COUNT; i++) {
    const auto tab = defined.find(PLACES[i].Tab);
    if (tab != defined.end()) SetLabel(*_toggles[i], Localize(tab->second.Label.TextKey));
  }
  _listeners.Add(_tabs->Selected, [](SocialTab tab) {
    Navigation_Persistent_Datas::Instance().SocialTabToOpen = tab;
    EventDelegate::OnSocialTabSelected(tab);
  });
  const SocialTab last = Navigation_Persistent_Datas::Instance().SocialTabToOpen;
  if (defined.contains(last)) _tabs->Select(last);
}

// Whoever leads here by name wants one of the tabs.
void SocialPage::OnSceneSelected(MainMenuScene scene, const std::string& entryPoint) {
  const bool wasOpen = std::exchange(_isOpen, scene == MainMenuScene::Guild);
  if (wasOpen && !_isOpen) EventDelegate::FireSocialMenuPopupClosedEvent(_tabs->Current());
  if (!_isOpen) return;
  if (entryPoint == ENTRY_POINT) _tabs->Select(Navigation_Persistent_Datas::Instance().SocialTabToOpen);
  if (entryPoint == "FriendlistTabStart") _tabs->Select(SocialTab::Friendlist);
  for (const char* const module :
       {"GuildHub", "MissionStart", "ChampionshipStart", "DonationStart", "SanctuaryStart"})
    if (entryPoint == module) _tabs->Select(SocialTab::Alliance);
}

}  // namespace Zal
