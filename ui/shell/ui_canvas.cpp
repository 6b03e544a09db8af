#include "ui/shell/ui_canvas.h"

#include <algorithm>

#include "ui/shell/ui_manager.h"

namespace Zal {

using Engine::CanvasGroup;
using Engine::Ref;
using Engine::Renderer;
using Engine::Search;
using Engine::Sorted;
using Engine::SortingGroup;
using Engine::SortingLayer;

void UiCanvas::Describe(Engine::Fields& fields) {
  fields("_canvas", _canvas, Engine::OnSameObject{});
  fields("_canvasGroup", _canvasGroup, Engine::OnSameObject{});
}

void UiCanvas::OnCreated() {
  _canvas = Sibling<Engine::Canvas>();
  _canvasGroup = FindSibling<CanvasGroup>();
  _canvas->SetMode(Engine::RenderMode::Camera);
  _canvas->OverridesSorting = true;
  TakeGlobalCamera();
  SetupChildrenComponent();
  RaiseOverOpenCanvases();
  TakeRoom();
  if (UIManager::IsValid()) UIManager::Instance().OpenNode(*this);
}

void UiCanvas::TakeGlobalCamera() {
  if (!_canvas->IsRoot() || !UIManager::IsValid() || !UIManager::Instance().GlobalCamera) return;
  const Ref<Engine::Camera> camera = UIManager::Instance().GlobalCamera;
  if (_canvas->Camera() && _canvas->Camera() != camera) _canvas->Camera()->SetEnabled(false);
  _canvas->SetCamera(camera);
}

void UiCanvas::OnDestroyed() {
  if (UIManager::IsValid()) UIManager::Instance().CloseNode(*this);
  ResetSortingLayerOffsets();
}

void UiCanvas::SetInteractable(bool isInteractable) {
  if (_canvasGroup) _canvasGroup->SetInteractable(isInteractable);
}

void UiCanvas::SetInputActive(bool active) {
  SetInteractable(active);
  FocusChanged.Raise(active);
}

// --- What is drawn in here

void UiCanvas::SetupChildrenComponent() {
  _childCanvases = Owner().GetAllBelow<Engine::Canvas>(Search::All);
  _childRenderers = Owner().GetAllBelow<Renderer>(Search::All);
  _childSortingGroups = Owner().GetAllBelow<SortingGroup>(Search::All);
}

void UiCanvas::ForEachChild(const std::function<void(Sorted&)>& visit) const {
  const auto visitAll = [&](const auto& children) {
    for (const auto& child : children) {
      if (child) visit(*child);
    }
  };
  visitAll(_childCanvases);
  visitAll(_childRenderers);
  visitAll(_childSortingGroups);
}

void UiCanvas::RaiseOverOpenCanvases() {
  const std::map<int32_t, std::multiset<int32_t>>& open = GetWorld().Get<OpenSortingOrders>().HighestOfEach;
  ForEachChild([&open](Sorted& child) {
    const auto layer = open.find(child.SortingLayerId());
    if (layer != open.end() && !layer->second.empty()) child.SortingOrder += *layer->second.rbegin() + 1;
  });
}

// A layer where all orders are negative takes no room.
void UiCanvas::TakeRoom() {
  ForEachChild([this](const Sorted& child) {
    if (child.SortingOrder < 0) return;
    int32_t& highest = _highestSortingOrders[child.SortingLayerId()];
    highest = std::max(highest, child.SortingOrder);
  });
  auto& open = GetWorld().Get<OpenSortingOrders>().HighestOfEach;
  for (const auto& [layer, highest] : _highestSortingOrders) open[layer].insert(highest);
}

void UiCanvas::ResetSortingLayerOffsets() {
  auto& open = GetWorld().Get<OpenSortingOrders>().HighestOfEach;
  for (const auto& [layer, highest] : _highestSortingOrders) open[layer].erase(open[layer].find(highest));
  _highestSortingOrders.clear();
}

void UiCanvas::OverrideSortingLayers(const SortingLayer& layer) {
  _canvas->SetSortingLayer(layer);
  ForEachChild([&](Sorted& child) { child.SetSortingLayer(layer); });
}

void UiCanvas::OverrideAndUpdateSortingLayers(const SortingLayer& layer) {
  ResetSortingLayerOffsets();
  OverrideSortingLayers(layer);
  RaiseOverOpenCanvases();
  if (UIManager::IsValid()) UIManager::Instance().OpenNode(*this);
  SetupChildrenComponent();
  TakeRoom();
}

int32_t UiCanvas::GetHighestSortingOrderInLayerExcludingSelf(const SortingLayer& layer) const {
  int32_t highest = 0;
  const auto lookAt = [&](const auto& found) {
    for (const auto& each : found) {
      const bool isOwn = &each->Owner() == &Owner() || each->Owner().IsBelow(Owner());
      if (!isOwn && each->SortingLayerId() == layer.Id) highest = std::max(highest, each->SortingOrder);
    }
  };
  lookAt(GetWorld().FindAll<Engine::Canvas>());
  lookAt(GetWorld().FindAll<Renderer>());
  lookAt(GetWorld().FindAll<SortingGroup>());
  return highest;
}

void UiCanvas::SetChildrenAboveHighestSortingOrderInLayer(const SortingLayer& layer) {
  const int32_t highest = GetHighestSortingOrderInLayerExcludingSelf(layer);
  SetupChildrenComponent();
  OverrideSortingLayers(layer);
  ForEachChild([&](Sorted& child) {
    if (child.SortingOrder <= highest) child.SortingOrder += highest + 1;
  });
}

}  // namespace Zal
