// The canvas of a screen, a panel or a popup. It is drawn over everything that was opened before it in its
// sorting layer, lets the manager block its input, and tells when it gets the player's attention and when
// another one takes it.
#pragma once
#include <functional>
#include <map>
#include <set>
#include <vector>

#include "engine/interface/canvas.h"
#include "engine/interface/canvas_group.h"
#include "engine/rendering/renderer.h"
#include "engine/rendering/sorting_group.h"

namespace Zal {

// By the id of each sorting layer: the highest order of each canvas that is open in it, over which the next
// one begins. One for the world.
struct OpenSortingOrders {
  std::map<int32_t, std::multiset<int32_t>> HighestOfEach;
};

class UiCanvas : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;

  Engine::Canvas& Canvas() const { return *_canvas; }
  // Buttons and the like in it react only while it is interactable.
  void SetInteractable(bool isInteractable);

  // Gives it the player's attention, or takes it away.
  void SetInputActive(bool active);
  Engine::Event<bool> FocusChanged;

  // --- What is drawn in here: canvases, renderers and sorting groups, also inactive ones. They are looked
  // for once, and anew where it says so.
  void SetupChildrenComponent();
  // Moves everything to a layer, over what is open there. Looks for the parts anew afterwards.
  void OverrideAndUpdateSortingLayers(const Engine::SortingLayer& layer);
  // Moves everything to a layer, and nothing more.
  void OverrideSortingLayers(const Engine::SortingLayer& layer);
  // Moves everything over all that is active in a layer, whoever owns it. Looks for the parts anew.
  void SetChildrenAboveHighestSortingOrderInLayer(const Engine::SortingLayer& layer);
  // At least 0.
  int32_t GetHighestSortingOrderInLayerExcludingSelf(const Engine::SortingLayer& layer) const;
  // Gives back the room that it takes in its layers. Only the first call does.
  void ResetSortingLayerOffsets();

 private:
  void OnCreated() override;
  void OnDestroyed() override;

  void TakeGlobalCamera();
  void ForEachChild(const std::function<void(Engine::Sorted&)>& visit) const;
  void RaiseOverOpenCanvases();
  void TakeRoom();

  Engine::Ref<Engine::Canvas> _canvas;
  Engine::Ref<Engine::CanvasGroup> _canvasGroup;
  std::vector<Engine::Ref<Engine::Canvas>> _childCanvases;
  std::vector<Engine::Ref<Engine::Renderer>> _childRenderers;
  std::vector<Engine::Ref<Engine::SortingGroup>> _childSortingGroups;
  std::map<int32_t, int32_t> _highestSortingOrders;  // by layer: the room that it has taken
};

}  // namespace Zal
