#include "features/inventory/popup_inventory.h"

#include <algorithm>

#include "base/values/text.h"
#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "creatures/growth/popup_reset_token_info.h"
#include "data/framework/data_constants.h"
#include "data/framework/running_game.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/store/shop_category.h"
#include "engine/interface/layout_group.h"
#include "engine/scene/template.h"
#include "events/reward_events.h"
#include "events/shell_events.h"
#include "features/inventory/inventory_manager.h"
#include "features/inventory/resource_popups.h"
#include "features/unlocks/unlock_manager.h"
#include "map/scents/pheromone_manager.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/template_parts.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

constexpr std::array SECTIONS = {"IDS_INVENTORY_SCENTS",     "IDS_INVENTORY_CARE",   "IDS_INVENTORY_BOOSTS",
                                 "IDS_INVENTORY_CURRENCIES", "IDS_INVENTORY_RESETS", "IDS_INVENTORY_DNA"};

size_t SectionOf(const Ptr<ResourceTypeData>& resource) {
  if (resource.As<PheromoneResourceData>()) return 0;
  if (resource.As<CaringResourceData>()) return 1;
  if (resource.As<AEPResourceData>()) return 2;
  if (resource.As<AEPResetTokenResourceData>()) return 4;
  return resource.As<GenericDNAResourceData>() ? 5 : 3;
}

// Supply drops bring food, toys and brushes before there is anybody to care for.
std::string TitleOf(const std::string& section) {
  const auto sanctuaries = UnlockManager::Instance().DataOf(Unlockable::Sanctuaries);
  const bool isLater = section == "IDS_INVENTORY_CARE" && sanctuaries &&
                       !UnlockManager::Instance().IsUnlocked(Unlockable::Sanctuaries);
  return isLater ? Localize("IDS_INVENTORY_CARE_LATER", {sanctuaries->RequiredLevel}) : Localize(section);
}

}  // namespace

// --- One item

void InventoryItemUiController::Describe(Fields& fields) {
  fields("_ground", _ground, Engine::OnSameObject{});
  fields("_button", _button, Engine::OnSameObject{});
  fields("_light", _light);
  fields("_icon", _icon);
  fields("_name", _name);
  fields("_amount", _amount);
}

void InventoryItemUiController::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().Prefer({WIDTH, HEIGHT});
  MakeSurface(*_ground, Engine::Hex(0x24476E));
  _ground->IsRaycastTarget = true;
  constexpr float ICON = 130, LIGHT = 210;
  PlacePart(*_icon, {(WIDTH - ICON) / 2, 106, ICON, ICON});
  PlacePart(*_light, {0, 106 + (ICON - LIGHT) / 2, WIDTH, LIGHT});
  _light->Colour = Engine::Hex(0x8FF0C8);
  PlacePart(*_name, {8, 50, WIDTH - 16, 54});
  PlacePart(*_amount, {8, 10, WIDTH - 16, 42});
  StyleLabel(*_name, 28, Engine::TextAlignment::Centre);
  StyleLabel(*_amount, 32, Engine::TextAlignment::Centre);
  _icon->Owner().Get<Engine::Image>()->IsRaycastTarget = false;
}

void InventoryItemUiController::OnEnabled() {
  _listeners.Add(_button->Clicked, this, &InventoryItemUiController::OnButtonClicked);
}

void InventoryItemUiController::Initialize(const Ptr<InventoryItem>& item) {
  _item = item;
  _data = item->ItemData.Get();
  _name->SetText(Localize(_data->GetResourceLocalizeKeyName()));
  _icon->LoadResourcePreviewImage(*_data, IconStyle::NoBackground);
  ShowAmount();
}

void InventoryItemUiController::ShowAmount() {
  const int64_t amount = ResourceManager::Instance().GetCurrencyAmount(_data->TypeId);
  const int64_t most = _data->GetVisualMax();
  const std::string shown = most < amount ? TextOfNumber(most) + "+" : TextOfNumber(amount);
  const int64_t limit = _data->GetGameplayMax();
  const bool isLimited = limit < DataConstants::DATA_MAX_LONG_SAFE;
  _amount->SetText(isLimited ? shown + "/" + TextOfNumber(limit) : shown);
  _amount->Colour = _data->GetColor();
  _button->SetInteractable(LeadsSomewhere());
  _light->Owner().SetActive(IsAtWork());
}

bool InventoryItemUiController::IsAtWork() const {
  const auto scent = _data.As<PheromoneResourceData>();
  return scent && PheromoneManager::GetRemainingTime() > 0 &&
         PlayerSave::Instance().Get<PheromoneSave>().Id == scent->PheromoneData.Guid;
}

bool InventoryItemUiController::IsSoldOut() const {
  return _item->IsGeneric && ResourceManager::Instance().GetCurrencyAmount(_data->TypeId) == 0;
}

// What creatures are cared for with is used in their sanctuary.
bool InventoryItemUiController::LeadsSomewhere() const {
  if (_data.As<CaringResourceData>()) return false;
  return IsSoldOut() || _data.As<AEPResetTokenResourceData>() || _data.As<GenericDNAResourceData>() ||
         _data.As<PheromoneResourceData>();
}

void InventoryItemUiController::OnButtonClicked() {
  const auto parameters = Engine::New<Parameters>();
  const auto token = _data.As<AEPResetTokenResourceData>();
  if (token && !IsSoldOut()) {
    parameters->addParam(PopupAEPResetTokenInfo::AEP_RESET_TOKEN_RESOURCE, token);
    PopupManager::Instance().Show(PopupAEPResetTokenInfo::POPUP_ID, parameters);
  } else if (const auto dna = _data.As<GenericDNAResourceData>()) {
    if (RunningGame::Current().IsSwitchedOff("generic_dna"))
      return ToasterNotificationCenter::Instance().Post("IDS_FEATURE_UNAVAILABLE", ToasterLevel::Error);
    parameters->addParam(PopupGenericDnaInventoryInfo::GDNA_RESOURCE, dna);
    PopupManager::Instance().Show(PopupGenericDnaInventoryInfo::POPUP_ID, parameters);
  } else if (_data.As<PheromoneResourceData>() && !IsSoldOut()) {
    PopupManager::Instance().Close(PopupInventory::POPUP_ID);
    PheromoneManager::Instance().ShowPheromoneDescPopup(
        _item, [] { PopupManager::Instance().Show(PopupInventory::POPUP_ID); });
  } else {
    // The store has what he lacks. This ends the popup.
    EventDelegate::OnSnapToElement(0, "inventory");
    EventDelegate::OnScrollShop(ShopCategory::Gears);
    EventDelegate::FireCloseInventoryPopup();
  }
}

// --- A section

void InventorySection::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_grid", _grid);
}

void InventorySection::ArrangeTemplate() {
  Engine::GridLayoutGroup::AddTo(
      *_grid, {InventoryItemUiController::WIDTH, InventoryItemUiController::HEIGHT}, {12, 12}, 3);
}

void InventorySection::Show(const Ptr<InventoryItem>& item) {
  Owner().SetActive(true);
  if (std::ranges::any_of(_items, [&](const auto& shown) { return shown->Item() == item; })) return;
  auto& added = Engine::Instantiate(Engine::Template<InventoryItemUiController>(), _grid.Get());
  LeaveToGroup(added.Owner());
  added.Initialize(item);
  _items.push_back(added);
}

void InventorySection::RefreshAmounts() {
  for (const auto& item : _items) item->ShowAmount();
}

// --- All of them

void PopupInventory::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_sections", _sections, Engine::Count{SECTIONS.size()});
  fields("_closeButton", _closeButton);
}

void PopupInventory::OnEnabled() {
  Popup::OnEnabled();
  EventDelegate::OnHideBottomHud(std::string(POPUP_ID));
  _title->SetText(Localize("IDS_INVENTORY"));
  CloseOnClick(_closeButton);
  for (size_t i = 0; i < SECTIONS.size(); i++) {
    _sections[i]->SetTitle(TitleOf(SECTIONS[i]));
    _sections[i]->Owner().SetActive(false);
  }
  OnInventoryItemsUpdated();
  _listeners.Add(EventDelegate::CloseInventoryPopup, [this] { ClosePopup(); });
  _listeners.Add(EventDelegate::InventoryItemsUpdatedEvent, this, &PopupInventory::OnInventoryItemsUpdated);
}

void PopupInventory::OnDisabled() { EventDelegate::OnShowBottomHud(std::string(POPUP_ID)); }

void PopupInventory::OnInventoryItemsUpdated() {
  for (const auto& section : _sections) section->RefreshAmounts();
  for (const Ptr<InventoryItem>& item : InventoryManager::Instance().ShownItems())
    _sections[SectionOf(item->ItemData.Get())]->Show(item);
}

}  // namespace Zal
