// A sanctuary on the map. It shows whether it is open, its level, and whether the player has a creature there; a tap
// leads to its close-up, from which he can enter.
#pragma once
#include "commands/sanctuaries/sanctuary_object.h"
#include "core/params/parameter_key.h"
#include "engine/interface/canvas.h"
#include "engine/interface/text.h"
#include "engine/rendering/mesh_renderer.h"
#include "map/world/objects/focusable_map_object.h"
#include "ui/shell/input_block.h"

namespace Zal {

class SanctuaryController : public FocusableMapObject {
 public:
  static constexpr const char* TEMPLATE = "Sanctuary";
  static constexpr Key<Engine::Ref<SanctuaryController>> SANCTUARY_CONTROLLER_PARAM = "SancControlelrParam";

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // None before Init.
  Ptr<Zal::SanctuaryObject> SanctuaryObject;
  // Its place turns and shifts the building, the same for everybody.
  void Init(const Ptr<Zal::SanctuaryObject>& data, const Ptr<RadarCell>& cell,
            const Ptr<PlayableLocationWrapper>& locationEntry);
  void Refresh(const Ptr<Zal::SanctuaryObject>& data);
  // How the building stands at a place.
  struct Stand {
    Engine::Vector3 Position;
    float Turn = 0;  // degrees
  };
  static Stand StandAt(const PlayableLocationWrapper& place);
  bool IsActive() const { return SanctuaryObject && SanctuaryObject->IsActive(); }

  bool IsLayerActive() const override;

 protected:
  void RangeChanged() override;
  void Execute() override;
  MapObjectType Type() const override { return MapObjectType::Sanctuary; }
  void Focus() override;
  void LeaveFocus() override;
  void OnCreated() override;

 private:
  void UpdateVisual();

  Engine::Ref<Engine::MeshRenderer> _garden, _inRangeRing, _contributorFlag;
  Engine::Ref<Engine::Canvas> _textNode;
  Engine::Ref<Engine::Text> _levelText;
  bool _wasActive = false;
  InputBlock _topBar;  // while the player looks at it
};

// The close-up, which looks as the building does. The popup around it says the rest.
class SanctuaryFocusController : public MapObjectControllerBase {
 public:
  static constexpr const char* TEMPLATE = "SanctuaryFocusView";
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnFirstFrame() override;

  Engine::Ref<Engine::MeshRenderer> _garden, _contributorFlag;
  Engine::Ref<Engine::Canvas> _textNode;
  Engine::Ref<Engine::Text> _levelText;
};

}  // namespace Zal
