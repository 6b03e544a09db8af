#include "ui/shell/ui_manager.h"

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

void UIManager::OnShutDown() { InterfaceInput::Of(GetWorld()).IsBlocked = nullptr; }

void UIManager::OnDataInitialized() {
  EventDelegate::DataInitializedEvent.Remove({this, &UIManager::OnDataInitialized});
  std::vector<LayoutSettings> settings;
  for (const auto& [guid, record] : GetTable<LayoutPatternData>()) settings.push_back(*record);
  LayoutHelper::InitializeFromOnlineOptions(settings);
}

void UIManager::Block(const std::string& blockerId, const std::vector<std::string_view>& layers) {
  for (const std::string_view name : layers) {
    Layer& layer = _layers[GetSortingLayerFromName(name).Id];
    layer.BlockedBy.push_back(blockerId);
    Apply(layer, true);
  }
  if (!layers.empty()) return;
  _allInputsBlockedBy.insert(blockerId);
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

void UIManager::Apply(Layer& layer, bool isBlocked) {
  layer.IsBlocked = isBlocked;
  for (const Ref<UiCanvas>& canvas : layer.Canvases) {
    if (canvas) canvas->SetInteractable(!isBlocked);
  }
}

bool UIManager::IsBlockedInput(std::string_view name) const {
  const auto layer = _layers.find(GetSortingLayerFromName(name).Id);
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
