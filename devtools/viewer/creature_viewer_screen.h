// The viewer's interface: lists of all creatures and surroundings, the kinds of creatures, the cameras, the motions, and what
// checks find. All of it can be hidden for a picture; a tap on the screen brings it back. The arrow keys lead to the next
// creature and the next motion, too.
#pragma once
#include "devtools/viewer/asset_validation_controller.h"
#include "devtools/viewer/creature_viewer_animation_controller.h"
#include "devtools/viewer/creature_viewer_camera_controller.h"
#include "devtools/viewer/creature_viewer_mediator.h"
#include "devtools/viewer/dino_size_selector.h"
#include "devtools/viewer/validation_display.h"
#include "engine/device/arrow_keys.h"
#include "engine/interface/button.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/dropdown.h"
#include "engine/interface/recycling_list.h"
#include "engine/interface/slider.h"
#include "engine/interface/text.h"
#include "engine/interface/toggle.h"
#include "engine/rendering/mesh_renderer.h"
#include "ui/shell/open_panel.h"
#include "ui/shell/ui_canvas.h"

namespace Zal {

class ViewerListButton : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  Engine::Ref<Engine::Button> Button;
};

// What can be picked, by name. "None" comes before the creatures.
class ViewerList : public Engine::Component, public Engine::RecyclingListSource {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override { _list->UseCells<ViewerListButton>(); }

  struct Item {
    std::string Guid, Label;
  };
  void Show(AssetType type, std::vector<Item> items);
  AssetType Type() const { return _type; }
  int32_t GetCount() const { return static_cast<int32_t>(_items.size()); }
  const std::string& GuidAt(int32_t index) const { return _items.at(static_cast<size_t>(index)).Guid; }
  // As if it had been pressed.
  void Press(int32_t index) const;
  void PressAll() const;

  int32_t GetItemCount() override { return GetCount(); }
  void SetCell(Engine::SceneObject& cell, int32_t index) override;

 private:
  Engine::Ref<Engine::RecyclingList> _list;
  AssetType _type = AssetType::Creature;
  std::vector<Item> _items;
};

class CreatureViewerScreen : public Engine::Component {
 public:
  static constexpr const char* SCENE = "CreatureViewerStartup";

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void OnFirstFrame() override;
  void OnDisabled() override { _openList = {}; }
  void BindCameras();
  void BindMotions();
  void BindChecks();
  void FillLists();
  // None closes both.
  void ShowList(std::optional<AssetType> type);
  void ShowNames();
  // There are none without a creature.
  void ShowMotions(bool areThere);
  // The parts of the creature that know other shapes of themselves.
  std::vector<Engine::Ref<Engine::SkinnedRenderer>> ShapedBodies() const;
  void OnArrow(Engine::Arrow arrow);
  void Step(int32_t way);
  void ShowNextOf(const std::string& size);

  Engine::Ref<UiCanvas> _canvas;
  Engine::Ref<Engine::CanvasGroup> _group;
  Engine::Ref<CreatureViewerMediator> _mediator;
  Engine::Ref<CreatureViewerCameraController> _cameras;
  Engine::Ref<CreatureViewerAnimationController> _animations;
  Engine::Ref<AssetValidationController> _checks;

  Engine::Ref<Engine::Text> _creatureSelectedLabel, _environmentSelectedLabel, _animationLabel;
  Engine::Ref<Engine::Button> _creatureButton, _environmentButton, _hideButton, _backButton;
  Engine::Ref<Engine::Button> _upButton, _downButton;
  Engine::Ref<Engine::Button> _prevButton, _nextButton, _playButton, _stopButton;
  Engine::Ref<Engine::Toggle> _sceneCameraToggle, _autoCameraToggle, _validationToggle;
  Engine::Ref<Engine::Button> _allValidationButton;
  Engine::Ref<AlertIndicator> _alertIndicator;
  Engine::Ref<LogViewer> _logViewer;
  Engine::Ref<Engine::Dropdown> _creatureDropDown;
  Engine::Ref<DinoSizeSelector> _sizes;
  Engine::Ref<Engine::Slider> _shape;  // how far the model takes on its other shape, where it has one
  Engine::Ref<ViewerList> _creatureScrollView, _environmentScrollView;
  OpenPanel _openList;
};

}  // namespace Zal
