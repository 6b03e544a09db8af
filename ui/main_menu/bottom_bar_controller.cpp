#include "ui/main_menu/bottom_bar_controller.h"

#include "core/tween/animate.h"
#include "engine/interface/pointer_trigger.h"
#include "engine/interface/toggle_group.h"
#include "events/shell_events.h"
#include "session/states/game_state_controller.h"
#include "ui/main_menu/main_menu_pager.h"
#include "ui/main_menu/main_menu_scene_manager.h"
#include "ui/main_menu/over_tabs.h"
#include "ui/main_menu/tab_actions.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/shell/ui_manager.h"

namespace Zal {

namespace {

constexpr float HEIGHT = 196, SLIDE_SECONDS = 0.25f;
constexpr float ABOVE = 80;  // the banners on its edge
constexpr float SHOWN = 0, HIDDEN = -HEIGHT - ABOVE;

struct Tab {
  const char* Page;
  std::vector<CallToActionId> Badges;
};
const Tab TABS[] = {
    {MainMenuSceneManager::SHOP_SCENE_NAME, {CallToActionId::Store}},
    {MainMenuSceneManager::ROSTER_SCENE_NAME, {CallToActionId::Roster}},
    {MainMenuSceneManager::MAP_SCENE_NAME, {}},
    {MainMenuSceneManager::BATTLE_SCENE_NAME, {CallToActionId::Battle, CallToActionId::LiveopsTournament}},
    {MainMenuSceneManager::GUILD_SCENE_NAME,
     {CallToActionId::Guild, CallToActionId::GuildJoinRequest, CallToActionId::GuildDonation,
      CallToActionId::ClaimableGuildDonation, CallToActionId::GuildMissions,
      CallToActionId::ChampionshipReward, CallToActionId::SharedSanctuary, CallToActionId::Friend,
      CallToActionId::Referral}}};
constexpr float TAB_COUNT = std::size(TABS);

}  // namespace

void BottomBarController::Describe(Engine::Fields& fields) {
  fields("_tabPlate", _tabPlate);
  fields("_plate", _plate);
  fields("_bottomBarToggleSnapping", _bottomBarToggleSnapping, Engine::Count{std::size(TABS)});
}

void BottomBarController::ArrangeTemplate() {
  Sibling<Engine::Image>().SetAlpha(0);  // touches don't go through the bar
  Engine::RectTransform& bar = Engine::RectOf(*this);
  bar.SetAnchors({0, 0}, {1, 0});
  bar.SetPivot({0.5f, 0});
  bar.SetSizeDelta({0, HEIGHT});
  // Its rounded corners lie beyond the screen.
  _plate->Rect().SetAnchors({0, 0}, {1, 1});
  _plate->Rect().SetOffsetMin({-30, -40});
  _plate->Rect().SetOffsetMax({30, 0});
  _tabPlate->Rect().SetAnchors({0, 0}, {1 / TAB_COUNT, 1});
  _tabPlate->Rect().SetOffsetMin({8, 14});
  _tabPlate->Rect().SetOffsetMax({-8, 20});

  auto& group = Sibling<Engine::ToggleGroup>();
  for (size_t i = 0; i < _bottomBarToggleSnapping.size(); i++) {
    ToggleSnaping& tab = *_bottomBarToggleSnapping[i];
    tab.SetPage(static_cast<int32_t>(i), TABS[i].Page, TABS[i].Badges);
    tab.GetToggle().Group = group;
    Engine::RectTransform& place = Engine::RectOf(tab);
    place.SetAnchors({float(i) / TAB_COUNT, 0}, {float(i + 1) / TAB_COUNT, 1});
    place.SetSizeDelta({});
  }
}

void BottomBarController::AddPartsOfFeatures() {
  for (const auto& [tab, addTo] : GetWorld().Get<TabActions>().All) addTo(GetToggle(tab)->Owner());
  for (const auto& [tab, addTo] : GetWorld().Get<OverTabs>().All) {
    Engine::RectTransform& part = addTo(Owner());
    const float middle = (tab + 0.5f) / TAB_COUNT;
    part.SetAnchors({middle, 1}, {middle, 1});
    part.SetAnchoredPosition({0, 6});  // on the edge, so that it covers little and hides with the bar
    const Engine::Ref<ToggleSnaping> whole = _bottomBarToggleSnapping[static_cast<size_t>(tab)];
    whole->SetTimer(part.FindSibling<TabTimer>());
    // Whoever taps it means the tab, which may be lit already.
    auto& trigger = part.Owner().Add<Engine::PointerTrigger>();
    trigger.On(Engine::PointerEventKind::Down).Add([whole](const Engine::PointerEvent& press) {
      whole->OnPointerDown(press);
    });
    trigger.On(Engine::PointerEventKind::Click).Add([whole](const Engine::PointerEvent& tap) {
      whole->GetToggle().OnPointerClick(tap);
      whole->OnPointerClick(tap);
    });
  }
}

void BottomBarController::OnCreated() {
  // They are written on as other tabs are.
  for (const auto& tab : _bottomBarToggleSnapping)
    Engine::RectOf(*tab).Automatic.Role = Engine::PartRole::Tab;
  AddPartsOfFeatures();
  _listeners.Add(EventDelegate::HideBottomHud, this, &BottomBarController::OnHideBottomBar);
  _listeners.Add(EventDelegate::ShowBottomHud, this, &BottomBarController::OnShowBottomBar);
  _listeners.Add(EventDelegate::ToggleButtonBar, [this](bool) { LeaveWhatCoversPage(); });
  // Whoever turns to a page wants to see it.
  _listeners.Add(EventDelegate::SnapToElement, [this](int32_t, const std::string& entryPoint) {
    if (entryPoint != ScrollRectSnap::ENTRY_POINT_ARRIVAL) LeaveWhatCoversPage();
  });
}

void BottomBarController::OnEnabled() {
  _listeners.Add(EventDelegate::BottomToggleValueChangedEvent, [this](bool) { LeaveWhatCoversPage(); });
  _listeners.Add(GetWorld().Scenes.Loaded,
                 [this](const Engine::Scene& scene, auto) { MarkLayeredScene(scene.Name(), true); });
  _listeners.Add(GetWorld().Scenes.Unloaded,
                 [this](const std::string& scene) { MarkLayeredScene(scene, false); });
  if (ScrollRectSnap::IsValid()) {
    _listeners.Add(ScrollRectSnap::Instance().Swiped, [this](int32_t index) {
      const auto tab = GetToggle(index);
      if (tab && !tab->IsOn()) tab->OnPointerClick({});
    });
  }
  if (HasRewardsToShow() || !_hiders.empty()) Hide();
}

void BottomBarController::OnShutDown() { _whileHidden = {}; }

// The light moves with the strip of pages.
void BottomBarController::OnFrame() {
  if (!ScrollRectSnap::IsValid()) return;
  const float place = ScrollRectSnap::Instance().Place();
  if (_tabPlate->Rect().AnchorMin().X == place / TAB_COUNT) return;
  _tabPlate->Rect().SetAnchors({place / TAB_COUNT, 0}, {(place + 1) / TAB_COUNT, 1});
}

Engine::Ref<Engine::Toggle> BottomBarController::GetToggle(int32_t index) const {
  for (const auto& tab : _bottomBarToggleSnapping) {
    if (tab->SnapIndex == index) return tab->GetToggle();
  }
  return nullptr;
}

// --- Hiding

void BottomBarController::OnHideBottomBar(const std::string& blockerId) {
  AddHider(blockerId);
  if (Owner().IsActive()) Hide();
}

void BottomBarController::Hide() {
  SlideTo(HIDDEN, &Easing::Linear);
  if (UIManager::IsValid()) _whileHidden = InputBlock("Hidden bottom bar", {"BottomBar"});
}

void BottomBarController::OnShowBottomBar(const std::string& blockerId) {
  RemoveHider(blockerId);
  if (!Owner().IsActive() || !_hiders.empty()) return;
  SlideTo(SHOWN, &Easing::QuadEaseOut);
  _whileHidden = {};
}

void BottomBarController::AddHider(const std::string& blockerId) {
  if (blockerId.empty() || _hiders.insert(blockerId).second) return;
  LogWrapper::LogError(
      "Warning : Tried to add a Hider to the set, but it was already contained in the set.\n"
      "This would indicate the hider ID does not match or was never released.");
}

void BottomBarController::RemoveHider(const std::string& blockerId) {
  if (blockerId.empty() || _hiders.erase(blockerId) > 0) return;
  LogWrapper::LogWarning(
      "Warning : The bottom bar was asked by something with blockerID : " + blockerId +
      "to show itself, but the hiders list already didn't contain the entry with that name");
}

void BottomBarController::SlideTo(float position, EasingFunction easing) {
  _slide.Stop();
  Engine::RectTransform& bar = Engine::RectOf(*this);
  const float start = bar.AnchoredPosition().Y;
  _slide = Start(Animate(SLIDE_SECONDS, easing, [&bar, start, position](float progress) {
    bar.SetAnchoredY(start + (position - start) * progress);
  }));
}

// --- What covers a page

void BottomBarController::LeaveWhatCoversPage() {
  if (!_isLayeredSceneLoaded || !GameStateController::IsValid()) return;
  const GameState state = GameStateController::Instance().GetState();
  if (state == GameState::ArenaInfo || state == GameState::CharacterSheet) {
    GameStateController::GoToRadar(false).Forget();
  }
}

void BottomBarController::MarkLayeredScene(const std::string& scene, bool isLoaded) {
  const bool isSheet = MainMenuSceneManager::IsCharacterSheet(scene) || MainMenuSceneManager::IsFusion(scene);
  if (!isSheet && !MainMenuSceneManager::IsArenaInfo(scene)) return;
  const int32_t page = isSheet ? MainMenuIndexes::ROSTER_INDEX : MainMenuIndexes::BATTLE_INDEX;
  _bottomBarToggleSnapping[page]->SetCloseMark(isLoaded);
  _isLayeredSceneLoaded = isLoaded;
}

}  // namespace Zal
