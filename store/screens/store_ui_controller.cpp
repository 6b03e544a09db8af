#include "store/screens/store_ui_controller.h"

#include <algorithm>

#include "analytics/hub/analytics_utilities.h"
#include "core/logging/log_wrapper.h"
#include "engine/device/device.h"
#include "engine/interface/automatic_layout.h"
#include "engine/interface/layout.h"
#include "engine/interface/layout_group.h"
#include "engine/interface/size_fitter.h"
#include "events/game_state_events.h"
#include "events/main_menu_scene.h"
#include "events/reward_events.h"
#include "events/shell_events.h"
#include "events/store_events.h"

namespace Zal {

namespace {

constexpr float MARGIN = 32, GAP = 36;

}  // namespace

std::string WayToStoreItem::Take() { return IsValid() ? std::exchange(Instance()._wanted, "") : ""; }

void WayToStoreItem::OnCreated() {
  _listeners.Add(EventDelegate::OnOpenStoreItem, [this](const std::string& itemId) { _wanted = itemId; });
}

void StoreUiController::Describe(Engine::Fields& fields) {
  fields("_canvas", _canvas, Engine::OnSameObject{});
  fields("_background", _background);
  fields("_list", _list);
}

void StoreUiController::ArrangeTemplate() {
  _canvas->Canvas().SetSortingLayer("Menu");
  Engine::RectTransform& list = Engine::RectOf(*_list);
  list.SetAnchors({0, Engine::BOTTOM_BAR_SHARE}, {1, 1 - Engine::TOP_BAR_SHARE});
  list.SetOffsetMin({MARGIN, 0});
  list.SetOffsetMax({-MARGIN, 0});
  _list->ScrollsHorizontally = false;
  Engine::SceneObject& content = _list->Content->Owner();
  content.Add<Engine::SizeFitter>();
  auto& column = content.Add<Engine::VerticalLayoutGroup>();
  column.Spacing = GAP;
  column.Padding = {.Top = 24, .Bottom = 48};
  column.ControlsChildHeight = column.ControlsChildWidth = column.ExpandsChildWidth = true;
}

void StoreUiController::OnCreated() {
  _list->Content->Automatic.ArrangesChildren = false;
  _list->Content->SetAnchors({0, 1}, {1, 1});
  _list->Content->SetPivot({0.5f, 1});
  _list->Content->SetSizeDelta({0, 0});
  _list->Content->SetAnchoredPosition({0, 0});
  // He may have been led here before the page was there.
  _wantedCategory = std::exchange(EventDelegate::RequestedShopCategory, {});
  _listeners.Add(EventDelegate::ScrollShop, [this](ShopCategory category) {
    _wantedCategory = category;
    EventDelegate::RequestedShopCategory = {};  // the next page has nothing to do with it
  });
  _listeners.Add(
      EventDelegate::SceneSelected, [](MainMenuScene scene, bool isSwitched, const std::string& entryPoint) {
        if (scene != MainMenuScene::Store || !isSwitched) return;
        const std::string from = entryPoint == "bottom_bar" ? TrackingContextType::Market : entryPoint;
        AnalyticsUtilities::LogEvent(&TrackingConfiguration::MarketOpen,
                                     {{"transformation_context", from}, {"transformation_subcontext", from}});
      });
}

void StoreUiController::OnEnabled() {
  const auto refresh = [this](const auto&...) { _hasChanged = true; };
  _listeners.Add(EventDelegate::OnStoreRebuilt, refresh);
  _listeners.Add(EventDelegate::SubscriptionStatusCheckDone, refresh);
  _listeners.Add(EventDelegate::UpdateRealMoneyItemsAvailability, refresh);
  _listeners.Add(EventDelegate::RewardCollectFinished, refresh);
  EventDelegate::FireWarmUpStore();  // what couldn't be fetched before may be there now
  Refresh();
  EventDelegate::FireCloseInventoryPopup();
  _isJustOpened = true;
}

// Once for all that has changed in a frame.
void StoreUiController::OnFrame() {
  // Not yet when the page is only made, and hidden behind another one at once.
  if (std::exchange(_isJustOpened, false)) ExchangeCrests();
  if (std::exchange(_hasChanged, false)) Refresh();
  if (const auto category = std::exchange(_wantedCategory, std::nullopt)) ScrollTo(*category);
  if (const std::string item = WayToStoreItem::Take(); !item.empty()) OpenStoreItem(item);
}

void StoreUiController::ExchangeCrests() {
  const bool isPlayerThere = GetWorld().Get<Engine::Device>().IsPlayerThere();
  const bool sellsForCrests = std::ranges::any_of(
      _sections, [](const Shown& shown) { return shown.Data->RedirectCategory == ShopCategory::Brawl; });
  if (isPlayerThere && sellsForCrests) _crests.Begin();
}

void StoreUiController::Refresh() {
  const std::vector<StoreSection> sections = StoreManager::Instance().GetStoreSections(_storeFront);
  if (!std::ranges::equal(_sections, sections, {}, &Shown::Data, &StoreSection::Data)) MakeSections(sections);
  for (size_t i = 0; i < sections.size(); i++) {
    const auto& view = _sections[i].View;
    if (view) view->Owner().SetActive(view->Show(sections[i], _storeFront));
  }
  EventDelegate::FireOnStoreSectionRefresh();
}

void StoreUiController::MakeSections(const std::vector<StoreSection>& sections) {
  for (const Shown& former : _sections)
    if (former.View) GetWorld().Destroy(former.View->Owner());
  _sections.clear();
  const auto& makers = GetWorld().Get<StoreParts>().Sections;
  for (const StoreSection& section : sections) {
    Shown& shown = _sections.emplace_back(Shown{section.Data, {}});
    const auto maker = makers.find(section.Data->SectionType);
    if (maker != makers.end()) shown.View = maker->second(_list->Content->Owner());
  }
}

// The first section that is there for it comes to the upper edge.
void StoreUiController::ScrollTo(ShopCategory category) {
  const auto section = std::ranges::find_if(_sections, [category](const Shown& shown) {
    return shown.View && shown.View->Owner().IsActive() && shown.Data->RedirectCategory == category;
  });
  const bool isTop = category == ShopCategory::Top || section == _sections.end();
  Engine::Layout::Rebuild(*_list->Content);
  _list->StopMovement();
  if (isTop) return _list->SetVerticalPosition(1);
  const Engine::RectTransform& place = Engine::RectOf(*section->View);
  const float hidden = _list->Content->Size().Y - _list->Viewport().Size().Y;
  const float above = -place.AnchoredPosition().Y - (1 - place.Pivot().Y) * place.Size().Y;
  if (hidden > 0) _list->SetVerticalPosition(std::clamp(1 - above / hidden, 0.0f, 1.0f));
}

// Offers first: one may sell what stands in another section, too.
void StoreUiController::OpenStoreItem(const std::string& itemId) const {
  for (const bool isOffer : {true, false}) {
    for (const Shown& shown : _sections) {
      const bool isOfTurn = (shown.Data->SectionType == StoreSectionType::SpecialOffer) == isOffer;
      if (isOfTurn && shown.View && shown.View->Owner().IsActive() && shown.View->Press(itemId)) return;
    }
  }
  LogWrapper::LogWarning("The specified Store Item either doesn't exist or hasn't been loaded yet.");
}

}  // namespace Zal
