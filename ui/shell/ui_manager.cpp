#include "ui/shell/ui_manager.h"

#include <algorithm>

#include "base/values/text.h"
#include "core/device/layout_helper.h"
#include "data/framework/assets_manager.h"
#include "data/records/configuration/layout_pattern_data.h"
#include "engine/device/afterimage.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/interface_input.h"
#include "engine/interface/touches.h"
#include "events/game_state.h"
#include "events/game_state_events.h"
#include "events/reward_events.h"
#include "events/shell_events.h"
#include "events/start_up_events.h"
#include "ui/shell/open_panel.h"
#include "ui/shell/ui_canvas.h"

namespace Zal {

using Engine::CanvasGroup;
using Engine::InterfaceInput;
using Engine::Ref;
using Engine::SortingLayer;

void UIManager::OnCreated() {
  GetWorld().Scenes.KeepAcrossScenes(Owner());
  if (!GlobalCamera) GlobalCamera = Owner().AddChild("Camera").Add<Engine::Camera>();
  Engine::Touches::Of(GetWorld()).AllowsMany = false;
  InterfaceInput::Of(GetWorld()).IsBlocked = [this] { return IsInputsAllBlocked(); };
  _listeners.Add(EventDelegate::GameStateChangeTriggeredEvent, [](GameState, GameState next) {
    // The campaign and tours are pages of the main menu.
    const bool isPage =
        next == GameState::MainMenu || next == GameState::CampaignMap || next == GameState::TourMap;
    if (!isPage && next != GameState::Bootstrap) OpenPanel::CloseAll();
  });
  // One scene fades into the next.
  _listeners.Add(GetWorld().Scenes.Loaded,
                 [this](const auto&...) { GetWorld().Get<Engine::Afterimage>().Leave(); });
  _listeners.Add(GetWorld().Scenes.Unloaded,
                 [this](const auto&...) { GetWorld().Get<Engine::Afterimage>().Leave(); });
  _listeners.Add(EventDelegate::DataInitializedEvent, this, &UIManager::OnDataInitialized);
  _listeners.Add(EventDelegate::OrvexNetInitializedEvent, &LayoutHelper::InitializeFromPrefs);
}

void UIManager::OnShutDown() {
  _listeners.Clear();
  InterfaceInput::Of(GetWorld()).IsBlocked = nullptr;
}

void UIManager::OnDataInitialized() {
  EventDelegate::DataInitializedEvent.Remove({this, &UIManager::OnDataInitialized});
  std::vector<LayoutSettings> settings;
  for (const auto& [guid, record] : GetTable<LayoutPatternData>()) settings.push_back(*record);
  LayoutHelper::InitializeFromOnlineOptions(settings);
}

void UIManager::SetInputsAllBlocked(bool isBlocked, const std::string& blockerId) {
  if (isBlocked) {
    _allInputsBlockedBy.insert(blockerId);
  } else {
    _allInputsBlockedBy.erase(blockerId);
  }
  EventDelegate::FireBlockAllInputsChanged();
}

void UIManager::FreeAllInputs() {
  _allInputsBlockedBy.clear();
  EventDelegate::FireBlockAllInputsChanged();
}

void UIManager::Unblock(const std::string& blockerId) {
  if (_allInputsBlockedBy.erase(blockerId) > 0) EventDelegate::FireBlockAllInputsChanged();
  for (auto& [id, layer] : _layers) {
    if (std::erase(layer.BlockedBy, blockerId) > 0 && layer.BlockedBy.empty()) Apply(layer, false);
  }
}

void UIManager::SetAsideBlocks(int32_t change) {
  _blocksSetAside += change;
  EventDelegate::FireBlockAllInputsChanged();
}

// --- Layers

void UIManager::OpenNode(UiCanvas& node) {
  const int32_t layerId = node.Canvas().SortingLayerId();
  Layer& layer = _layers[layerId];
  layer.Canvases.emplace_back(node);
  node.SetInteractable(!layer.IsBlocked);
}

void UIManager::CloseNode(UiCanvas& node) {
  for (auto& [id, layer] : _layers) std::erase(layer.Canvases, Ref(node));
}

void UIManager::SetBlockedInput(int32_t layerId, bool isBlocked, const std::string& blockerId) {
  Layer& layer = _layers[layerId];
  std::vector<std::string>& blockers = layer.BlockedBy;
  if (isBlocked) {
    if (std::ranges::find(blockers, blockerId) == blockers.end()) blockers.push_back(blockerId);
    return Apply(layer, true);
  }
  RemoveBlocker(layerId, blockerId);
  if (blockers.empty()) return Apply(layer, false);
  LogWrapper::LogWarningFormat(
      LogGroup::All, "Warning : Attempted to enable inputs on layer with ID :{0} but it has blockers : {1},",
      layerId, Orvex::Join(blockers, ","));
}

void UIManager::RemoveBlocker(int32_t layerId, const std::string& blockerId) {
  std::vector<std::string>& blockers = _layers[layerId].BlockedBy;
  if (blockers.empty()) {
    LogWrapper::LogWarningFormat(
        LogGroup::All,
        "Error : Tried to remove a blocker from the list of objects that request the "
        "given layer with ID : {0} but could not find any entry for that layer",
        layerId);
  } else if (std::erase(blockers, blockerId) == 0) {
    LogWrapper::LogWarningFormat(
        LogGroup::All,
        "Error : Could not find a blocker with ID :{0} in the list of blockers for layer with Layer ID :{1}",
        blockerId, layerId);
  }
}

void UIManager::Apply(Layer& layer, bool isBlocked) {
  layer.IsBlocked = isBlocked;
  for (const Ref<UiCanvas>& canvas : layer.Canvases) {
    if (canvas) canvas->SetInteractable(!isBlocked);
  }
}

void UIManager::BlockAllLayerInput(bool isBlocked, const std::string& blockerId) {
  for (const SortingLayer& layer : SortingLayer::All()) SetBlockedInput(layer.Id, isBlocked, blockerId);
}

bool UIManager::IsBlockedInput(int32_t layerId) const {
  const auto layer = _layers.find(layerId);
  return layer != _layers.end() && layer->second.IsBlocked;
}

void UIManager::ClearAllBlockedInputs() {
  for (auto& [id, layer] : _layers) {
    layer.BlockedBy.clear();
    Apply(layer, false);
  }
  FreeAllInputs();
  EventDelegate::FireSetInventoryButtonInteractable(true);
  EventDelegate::FireSetMailNewsButtonInteractable(true);
}

// --- Small questions

bool UIManager::IsPointerOverUiObject() {
  return InterfaceInput::Of(Engine::World::Current()).IsPointerOverInterface();
}

Ref<CanvasGroup> UIManager::IgnoreParentCanvas(Engine::SceneObject& target) {
  if (target.Get<CanvasGroup>()) return nullptr;
  CanvasGroup& group = target.Add<CanvasGroup>();
  group.IgnoresParentGroups = true;
  return group;
}

}  // namespace Zal
