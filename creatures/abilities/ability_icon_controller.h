// The icon of an ability with its marks: when it acts, what makes it act, what it gets past.
//
//   fields("_icon", _icon);        // a Ref<AbilityIconController>
//   _icon->SetIcon(*model);
#pragma once
#include "creatures/abilities/ability_icon_applier.h"
#include "creatures/abilities/ability_model.h"
#include "data/records/creatures/creature_milestone_data.h"

namespace Zal {

class AbilityIconController : public Engine::Component {
 public:
  enum class Marker {
    ActFirst,
    ActLast,
    SwapIn,
    OnEscape,
    CounterAttack,
    BypassTinyThreshold,
    Precise,
    Revenge,
    Threshold,
    Prestige,
    Targets
  };
  // Whether icons are composed is said by each ability, unless this does.
  enum class Bypass { NoBypass, ForceGenerated, ForceLegacyIcon };
  enum class MiniIconSize { Normal, Big };

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

  Bypass ForcedBypass = Bypass::NoBypass;

  void SetIcon(const AbilityModel& model);
  // One more than the ability has by itself.
  void AddMarker(Marker marker);
  // Until the next icon.
  void Dim(Marker marker);
  // What keeps the creature from having the ability.
  void SetState(const LockedDetails& details);
  void SetAvailable() { _applier->SetAvailable(); }
  void SetMiniIconsSize(MiniIconSize size);
  void Reset();

 private:
  void LoadIcon(const AbilityModel& model);
  void ShowAbility(const AbilityModel& model, const AbilityStaticData& ability);
  void Mark(Marker marker, bool isShown);
  void MarkReach(const AbilityModel& model, const AbilityStaticData& ability);
  void AddToRow(Engine::SceneObject& icon);

  Engine::Ref<AbilityIconApplier> _applier;
  Engine::Ref<PreviewImageLoader> _reactiveSmallIcon;
  Engine::Ref<Engine::SceneObject> _miniIconRoot;
  std::vector<Engine::Ref<Engine::Image>> _markers;
};

}  // namespace Zal
