// The root of the interface: the camera that it is drawn through, and who may be used: all of it, or the
// canvases of one sorting layer. Main thread only.
//
// Who must not be disturbed blocks all input, or single layers, with an InputBlock (input_block.h), which ends in any
// case. Input is free again once nobody blocks it.
#pragma once
#include <map>
#include <set>
#include <string>
#include <vector>

#include "core/singleton/component_singleton.h"
#include "engine/interface/forward.h"
#include "engine/rendering/camera.h"
#include "engine/rendering/sorting_layer.h"

namespace Zal {

class UiCanvas;

class UIManager : public ComponentSingleton<UIManager> {
 public:
  void Describe(Engine::Fields& fields) override { fields("_globalUiCamera", GlobalCamera); }

  // Each UiCanvas without a canvas above it is drawn through it.
  Engine::Ref<Engine::Camera> GlobalCamera;
  // Raised every frame.
  Engine::Event<> UiUpdateEvent;

  // --- All input, whatever the layers say.
  bool IsInputsAllBlocked() const { return _blocksSetAside == 0 && !_allInputsBlockedBy.empty(); }
  // Also those that are set aside.
  bool HasBlocks() const { return !_allInputsBlockedBy.empty(); }
  // For what the player must answer now: takes back all these blocks, whoever made them.
  void FreeAllInputs();

  // --- The input of single layers
  bool IsBlockedInput(std::string_view layer) const;
  // Takes back every block, whoever made it.
  void ClearAllBlockedInputs();

  // --- For InputBlock and FreeInput
  void Block(const std::string& blockerId,
             const std::vector<std::string_view>& layers);  // all input without layers
  void Unblock(const std::string& blockerId);               // wherever it still is
  void SetAsideBlocks(int32_t change);

  // --- Small questions
  static bool IsPointerOverUiObject();
  // The first layer when there is none of this name or number.
  static const Engine::SortingLayer& GetSortingLayerFromName(std::string_view name) {
    return Engine::SortingLayer::Find(name);
  }
  static const Engine::SortingLayer& GetSortingLayerFromId(int32_t id) {
    return Engine::SortingLayer::Find(id);
  }
  // Keeps an object usable while the groups above it are not. Answers the group that does this, for the
  // caller to remove; none when the object has one already, which stays as it is.
  static Engine::Ref<Engine::CanvasGroup> IgnoreParentCanvas(Engine::SceneObject& target);

  // --- For UiCanvas: a canvas is known to its layer from when it opens until it is closed.
  void OpenNode(UiCanvas& node);
  void CloseNode(UiCanvas& node);

 private:
  struct Layer {
    std::vector<Engine::Ref<UiCanvas>> Canvases;
    bool IsBlocked = false;
    std::vector<std::string> BlockedBy;
  };

  void OnCreated() override;
  void OnFrame() override { UiUpdateEvent.Raise(); }
  void OnShutDown() override;
  void OnDataInitialized();

  static void Apply(Layer& layer, bool isBlocked);

  int32_t _blocksSetAside = 0;
  std::set<std::string> _allInputsBlockedBy;
  std::map<int32_t, Layer> _layers;
};

}  // namespace Zal
